/*
 * Counts OnRefresh calls to show that a refresh is asked for by an event and does not happen in
 * every frame.
 */
namespace Tests.Core;

public class RefreshTests
{
    private sealed class View : Component
    {
        public int Refreshed;
        protected override void OnRefresh() => Refreshed++;
    }

    [Fact]
    public void What_is_shown_refreshes_when_it_begins_comes_back_or_something_changed()
    {
        var t = new TestStage();
        var (seen, hidden) = (t.Stage.NewNode("seen").Add<View>(), t.Stage.NewNode("hidden").Add<View>());
        t.Step(3);
        Assert.Equal((1, 1), (seen.Refreshed, hidden.Refreshed));
        hidden.Node.Active = false;
        t.Stage.Refresh();
        t.Stage.Refresh();
        t.Step(3);
        // Two requests before one step make a single refresh, and the hidden view gets none until
        // it is shown again.
        Assert.Equal((2, 1), (seen.Refreshed, hidden.Refreshed));
        hidden.Node.Active = true;
        t.Step(3);
        Assert.Equal((2, 2), (seen.Refreshed, hidden.Refreshed));
    }
}
