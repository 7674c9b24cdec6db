/*
 * Checks when tweens start, which clock they follow and when their completion is called.
 */
namespace Tests.Core;

public class TweenTests
{
    private readonly TestStage _t = new();

    [Fact]
    public void Tweens_run_after_their_delay_on_their_clock_and_complete_once()
    {
        var n = _t.Stage.NewNode("a");
        int done = 0;
        _t.Stage.Tweens.MoveLocal(n, new(10, 0, 0), 0.1f).Delay(0.04f).OnDone(() => done++);
        _t.Step(2);
        Assert.Equal(0, n.LocalPosition.X, 3);
        // Two steps just use up the delay. The tween takes its starting point when it begins to
        // move, so it now runs from 5 to 10 instead of jumping back towards 0.
        n.LocalPosition = new(5, 0, 0);
        _t.Step(3);
        Assert.InRange(n.LocalPosition.X, 5.5f, 9.5f);
        _t.Step(10);
        Assert.Equal(10, n.LocalPosition.X, 3);
        Assert.Equal(1, done);

        _t.Stage.Clock.Scale = 0;
        _t.Stage.Tweens.Scale(n, new(2), 0.1f).RealTime();
        _t.Stage.Tweens.MoveLocalY(n, 4, 0.1f);
        _t.Step(8);
        // The stage's clock stands still: the real-time tween reaches 2 and the other one stays at
        // 0.
        Assert.Equal((2, 0), (n.LocalScale.X, n.LocalPosition.Y));
    }

    [Fact]
    public void Completion_may_destroy_the_object_and_cancelling_is_silent()
    {
        var a = _t.Stage.NewNode("a");
        var b = _t.Stage.NewNode("b");
        var c = _t.Stage.NewNode("c");
        bool called = false;
        // A duration of 0 completes during the steps, and the callback removes the very node being
        // tweened, which the running update must bear.
        _t.Stage.Tweens.Scale(a, default, 0).OnDone(a.DestroyNow);
        _t.Stage.Tweens.MoveLocal(b, Vector3.One, 0.02f).OnDone(() => called = true);
        _t.Stage.Tweens.MoveLocal(c, Vector3.One, 0.02f).OnDone(() => called = true);
        _t.Stage.Tweens.CancelAll(b);
        c.Destroy();
        _t.Step(3);
        Assert.False(a.Alive());
        Assert.False(called);
    }
}
