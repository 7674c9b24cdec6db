/*
 * Measures that stepping a running stage allocates no memory. Fifty components keep a routine, a
 * repeated call, a tween and a frame hook busy, and fifty more sit in a hidden group. It runs in
 * the quiet collection, apart from other tests.
 */
namespace Tests.Core;

[Collection(Garbage.Quiet)]
public class FrameCostTests
{
    private sealed class Busy : Component
    {
        protected override void OnStart()
        {
            StartRoutine(Each());
            CallRepeatedly(Nothing, 0, 0.05f);
            Stage.Tweens.MoveLocal(Node, Vector3.One, 100);
        }

        private void Nothing() { }
        protected override void OnFrame() => Node.LocalPosition += new Vector3(0.01f, 0, 0);

        private static IEnumerator<Wait> Each()
        {
            while (true) yield return Wait.Frame;
        }
    }

    [Fact]
    public void A_running_frame_allocates_nothing()
    {
        var t = new TestStage();
        for (int i = 0; i < 50; i++) t.Stage.NewNode("busy").Add<Busy>();
        var group = t.Stage.NewNode("group");
        for (int i = 0; i < 50; i++) group.AddChild("waiting").Add<Busy>();
        group.Active = false;
        // Starting up may allocate, so sixty frames pass before anything is measured.
        t.Step(60);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 50; i++) t.Stage.Step(TestStage.Tick);
        }));
    }
}
