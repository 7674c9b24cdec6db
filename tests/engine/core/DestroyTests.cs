/*
 * Pins down what destroying means for nodes and components, at once and deferred. DestroyNow has
 * finished when it returns, whereas Destroy hides the node immediately and leaves hook and removal
 * to the coming step. Noted components write their hooks into a list and run the actions that a
 * test hangs on them, such as Dying. The stage is a TestStage, so an exception in a hook fails the
 * test.
 */
namespace Tests.Core;

public class DestroyTests
{
    private readonly TestStage _t = new();
    private readonly List<string> _notes = [];

    [Fact]
    public void Destroying_at_once_has_run_every_hook_when_it_returns()
    {
        var parent = _t.Stage.NewNode("parent");
        var node = parent.AddChild("a");
        node.LocalPosition = new(3, 0, 0);
        parent.LocalPosition = new(1, 0, 0);
        var c = Noted.On(node, "", _notes);
        Noted.On(node.AddChild("child"), "child-", _notes);
        float seen = 0;
        c.Dying = () => seen = node.Position.X;
        _notes.Clear();
        node.DestroyNow();
        // Disabling goes from the parent down, destroying from the children up, so a parent's
        // destroy hook runs after those of its children.
        Assert.Equal(["disable", "child-disable", "child-destroy", "destroy"], _notes);
        // 3 of its own and 1 from the parent: the node still hangs in its place while the hook
        // runs.
        Assert.Equal(4, seen);
        Assert.False(node.Alive());
        Assert.False(((object)c).Alive());
        Assert.Empty(parent.Children);
    }

    [Fact]
    public void A_deferred_destroy_hides_the_object_from_everything_but_runs_its_hook_at_the_frames_end()
    {
        var list = _t.Stage.NewNode("list");
        var c = Noted.On(list.AddChild("row"), "", _notes);
        bool hookRan = false;
        c.Dying = () => hookRan = true;
        _t.Step();
        c.Node.Destroy();
        Assert.Empty(list.Children);
        Assert.Null(_t.Stage.Find("row"));
        Assert.Null(_t.Stage.FindFirst<Noted>());
        Assert.False(hookRan);
        // Until the step the node counts as alive to those who hold it, though no search finds it
        // any more.
        Assert.True(c.Node.Alive());
        _t.Step();
        Assert.True(hookRan);
        Assert.False(c.Node.Alive());
    }

    [Fact]
    public void An_object_may_destroy_itself_and_its_neighbours_from_any_hook()
    {
        foreach (string hook in new[] { "wake", "start", "frame", "dying" })
        {
            var a = _t.Stage.NewNode("a");
            var b = Noted.On(_t.Stage.NewNode("b"), "", []);
            // Destroys the same node twice and in both ways; the repeats must do nothing, as the
            // single "destroy" note below shows.
            void End()
            {
                a.DestroyNow();
                a.Destroy();
                b.Node.DestroyNow();
            }
            var c = new Noted();
            if (hook == "wake") c.Waking = End;
            if (hook == "start") c.Starting = End;
            if (hook == "frame") c.Framing = End;
            if (hook == "dying") c.Dying = End;
            // The actions are set before this because the wake hook already runs inside Add.
            a.Add(c);
            // Here End runs in the middle of this very call and asks for the same node to be
            // destroyed again.
            if (hook == "dying") a.DestroyNow();
            _t.Step(2);
            Assert.False(a.Alive(), hook);
            Assert.False(b.Alive(), hook);
            Assert.Equal(1, c.Notes.Count(n => n == "destroy"));
        }
        Assert.Empty(_t.Stage.Roots);
    }

    [Fact]
    public void A_component_can_leave_alone()
    {
        var node = _t.Stage.NewNode("a");
        var c = Noted.On(node, "", _notes);
        c.RemoveLater();
        // Unlike a destroyed node, a component that is to leave can still be found until the step.
        Assert.NotNull(node.Get<Noted>());
        _t.Step();
        Assert.Null(node.Get<Noted>());
        Assert.True(node.Alive());
    }

    [Fact]
    public void Closing_the_game_says_so_to_the_destroy_hooks()
    {
        bool quitting = false;
        Noted.On(_t.Stage.NewNode("a"), "", _notes).Dying = () => quitting = _t.Stage.Quitting;
        _t.Stage.Quit();
        // No step follows Quit, so the hooks must have run before it returned, with Quitting
        // already set.
        Assert.True(quitting);
    }
}
