/*
 * Fixes the order in which a component's hooks run: wake and enable when it first becomes visible,
 * then start, fixed steps, frame and late within the stage's step. Noted components write each
 * hook into the shared list, and Taken reads and empties it, so each check sees only what happened
 * since the last. Later tests cover hidden groups, trees built in one go, fixed steps and hooks
 * that throw.
 */
namespace Tests.Core;

public class HookTests
{
    private readonly TestStage _t = new();
    private readonly List<string> _notes = [];

    private string Taken()
    {
        string all = string.Join(' ', _notes);
        _notes.Clear();
        return all;
    }

    [Fact]
    public void The_creator_sets_up_before_the_start_hook()
    {
        var c = Noted.On(_t.Stage.NewNode("a"), "", _notes);
        Assert.Equal("wake enable", Taken());
        _t.Step();
        Assert.Equal("start step frame late", Taken());
        _t.Step();
        Assert.Equal("step frame late", Taken());
        c.Node.Active = false;
        _t.Step();
        c.Node.Active = true;
        // Too short for a fixed step, which is why "step" is missing below. The start hook does
        // not run a second time either.
        _t.Step(1, 0.001f);
        Assert.Equal("disable enable frame late", Taken());
        // The disable note comes from here or from the removal, but only once: removing a disabled
        // component does not disable it again.
        c.Enabled = false;
        c.RemoveNow();
        Assert.Equal("disable destroy", Taken());
        Assert.Null(c.Node.Get<Noted>());
    }

    [Fact]
    public void An_object_in_a_hidden_group_wakes_and_starts_when_first_shown()
    {
        var group = _t.Stage.NewNode("group");
        group.Active = false;
        var c = Noted.On(group.AddChild("a"), "", _notes);
        _t.Step();
        Assert.Equal("", Taken());
        group.Active = true;
        Assert.Equal("wake enable", Taken());
        // Hidden again before its start was due: it starts when it is shown the next time.
        group.Active = false;
        _t.Step();
        Assert.Equal("disable", Taken());
        group.Active = true;
        _t.Step(1, 0.001f);
        Assert.Equal("enable start frame late", Taken());
        Assert.True(c.Started);
    }

    [Fact]
    public void A_whole_tree_stands_before_any_of_it_wakes()
    {
        // Assemble holds the wake hooks back until the whole tree is built. Otherwise top would
        // wake as soon as its component was added, before the child exists.
        _t.Stage.Assemble(() =>
        {
            var top = _t.Stage.NewNode("top");
            Noted.On(top, "top-", _notes).Waking = () => Assert.NotNull(top.Find("child")!.Get<Noted>());
            Noted.On(top.AddChild("child"), "child-", _notes);
            return top;
        });
        Assert.Equal("top-wake top-enable child-wake child-enable", Taken());
    }

    [Fact]
    public void Hiding_an_object_from_its_wake_hook_leaves_it_and_its_children_hidden()
    {
        _t.Stage.Assemble(() =>
        {
            var top = _t.Stage.NewNode("top");
            // Hidden during its own wake, top gets no enable hook, and the child does not even
            // wake.
            Noted.On(top, "top-", _notes).Waking = () => top.Active = false;
            Noted.On(top.AddChild("child"), "child-", _notes);
            return top;
        });
        _t.Step();
        Assert.Equal("top-wake", Taken());
    }

    [Fact]
    public void Fixed_steps_catch_up_but_never_more_than_ten()
    {
        var c = Noted.On(_t.Stage.NewNode("a"), "", _notes);
        int steps = 0;
        c.Stepping = () => steps++;
        // A fixed step takes 0.02 seconds and the rest is carried over: 0.01 gives none, another
        // 0.01 makes one, 0.05 makes two and leaves 0.01 for the next. Of 5 seconds only ten steps
        // are made and the backlog is dropped, or the last 0.02 would give ten again instead of
        // one.
        foreach (var (seconds, expected) in new[] { (0.01f, 0), (0.01f, 1), (0.05f, 2), (0.01f, 1), (5f, 10), (0.02f, 1) })
        {
            steps = 0;
            _t.Step(1, seconds);
            Assert.Equal(expected, steps);
        }
    }

    [Fact]
    public void A_failing_hook_ends_only_itself()
    {
        var t = new TestStage { ExpectsFailures = true };
        var a = Noted.On(t.Stage.NewNode("a"), "a-", _notes);
        Noted.On(t.Stage.NewNode("b"), "b-", _notes);
        a.Framing = () => throw new InvalidOperationException("broken");
        // The hook throws in both steps, so a failure does not switch it off. The late hook of the
        // same component and the hooks of its neighbour still run each time.
        t.Step();
        t.Step();
        Assert.Equal(2, t.Failures.Count);
        Assert.Equal(2, _notes.Count(n => n == "b-frame"));
        Assert.Equal(2, _notes.Count(n => n == "a-late"));
    }
}
