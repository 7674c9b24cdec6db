/*
 * Covers the life of routines and delayed calls: how long waits last, what stops them and what a
 * failure does. The constructor makes an owner and steps once, so that its beginning is over
 * before a test counts frames. Routines put their progress into _notes, which is new for each test
 * because xUnit makes a new instance per test.
 */
namespace Tests.Core;

public class RoutineTests
{
    private readonly TestStage _t = new();
    private readonly List<string> _notes = [];
    private readonly Noted _owner;

    public RoutineTests()
    {
        _owner = Noted.On(_t.Stage.NewNode("owner"), "", []);
        _t.Step();
    }

    /// <summary>
    /// Runs a routine with this one wait and counts the steps until it goes on. The routine reaches
    /// its wait inside StartRoutine, before the first step. A wait that doesn't end gives 100
    /// instead of hanging the test.
    /// </summary>
    private int FramesOf(Wait wait)
    {
        bool done = false;
        IEnumerator<Wait> Run()
        {
            yield return wait;
            done = true;
        }
        _owner.StartRoutine(Run());
        int frames = 0;
        for (; !done && frames < 100; frames++) _t.Step();
        return frames;
    }

    [Fact]
    public void Each_wait_lasts_as_long_as_it_says()
    {
        Assert.Equal(1, FramesOf(Wait.Frame));
        Assert.Equal(1, FramesOf(Wait.FrameEnd));
        Assert.Equal(1, FramesOf(Wait.FixedStep));
        Assert.Equal(1, FramesOf(Wait.Seconds(0)));
        // With steps of 0.02 seconds, 0.1 seconds take 5 frames; at half clock speed they take 10,
        // while real seconds still take 5.
        Assert.Equal(5, FramesOf(Wait.Seconds(0.1f)));
        _t.Stage.Clock.Scale = 0.5f;
        Assert.Equal(10, FramesOf(Wait.Seconds(0.1f)));
        Assert.Equal(5, FramesOf(Wait.RealSeconds(0.1f)));
        long until = _t.Stage.Clock.Frame + 7;
        Assert.Equal(7, FramesOf(Wait.Until(() => _t.Stage.Clock.Frame >= until)));
    }

    /// <summary>
    /// Runs without end, so a test must stop it or drop its stage; the last number noted tells how
    /// far it came.
    /// </summary>
    private IEnumerator<Wait> Count(string name)
    {
        for (int i = 0; ; i++)
        {
            _notes.Add(name + i);
            yield return Wait.Frame;
        }
    }

    private IEnumerator<Wait> Other()
    {
        yield return _owner.StartRoutine(Short());
        _notes.Add("other");
    }

    private IEnumerator<Wait> Short()
    {
        yield return Wait.Frame;
        _notes.Add("short");
    }

    [Fact]
    public void Routines_begin_at_once_and_stop_by_name_or_with_their_object()
    {
        _owner.StartRoutine(Count("a"));
        _owner.StartRoutine(Count("b"));
        Assert.Equal(["a0", "b0"], _notes);
        _owner.StartRoutine(Other());
        // The name is that of the iterator method, so this stops both a and b but leaves Other and
        // the Short it waits for.
        _owner.StopRoutine(nameof(Count));
        _t.Step(3);
        Assert.Equal(["a0", "b0", "short", "other"], _notes);

        _owner.StartRoutine(Count("c"));
        _owner.Node.Active = false;
        Assert.Null(_owner.StartRoutine(Count("d")));
        _owner.Node.Active = true;
        _t.Step(3);
        // Hiding ended c for good, since showing the owner again adds no c1, and a start while
        // hidden gives null without even noting d0.
        Assert.Equal("c0", _notes[^1]);
    }

    [Fact]
    public void A_routine_that_stops_itself_runs_to_its_next_wait_and_cleans_up()
    {
        IEnumerator<Wait> Run()
        {
            try
            {
                yield return Wait.Frame;
                _owner.StopAllRoutines();
                _notes.Add("still here");
                yield return Wait.Frame;
                _notes.Add("never");
            }
            finally { _notes.Add("cleaned"); }
        }
        var r = _owner.StartRoutine(Run())!;
        _t.Step(3);
        // The stop takes hold at the next yield: the code up to there still runs, then the finally
        // block, but nothing after the yield.
        Assert.Equal(["still here", "cleaned"], _notes);
        Assert.True(r.Ended);
    }

    [Fact]
    public void Delayed_calls_go_on_while_hidden_and_end_with_the_object()
    {
        int once = 0, often = 0;
        _owner.CallLater(() => once++, 0.1f);
        _owner.CallRepeatedly(() => often++, 0, 0.1f);
        _t.Step();
        Assert.Equal((0, 1), (once, often));
        _owner.Node.Active = false;
        _t.Step(10);
        // Eleven steps make 0.22 seconds: the repeated call ran at the start, after 0.1 and after
        // 0.2, the single one after 0.1.
        Assert.Equal((1, 3), (once, often));
        _owner.Node.Destroy();
        _t.Step(10);
        Assert.Equal(3, often);
    }

    [Fact]
    public void A_failing_routine_ends_alone()
    {
        // A stage of its own, told to expect failures, which it collects in Failures.
        var t = new TestStage { ExpectsFailures = true };
        var owner = Noted.On(t.Stage.NewNode("owner"), "", []);
        IEnumerator<Wait> Fail()
        {
            yield return Wait.Frame;
            throw new InvalidOperationException("broken");
        }
        var bad = owner.StartRoutine(Fail())!;
        var good = owner.StartRoutine(Count("a"))!;
        t.Step(3);
        Assert.True(bad.Ended);
        Assert.False(good.Ended);
        Assert.Single(t.Failures);
    }
}
