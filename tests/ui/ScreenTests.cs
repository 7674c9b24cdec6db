/*
 * Checks how screens are stacked, walked back through, closed and covered while an answer is
 * awaited. Each test builds its own Desk, acts on a screen made from a template, and steps frames
 * until the effect can be read from the node tree. Some state is static, such as
 * Panel_Base._goPopupCur, so the class belongs to the collection Journey.OneAtATime, whose classes
 * xUnit does not run in parallel with each other. Two tests leave the plain screen aside and look
 * at the gain lines of a building and the hero tick of the march panel.
 */
using Tavrin;
using Tests.Journeys;

namespace Tests.Ui;

[Collection(Journey.OneAtATime)]
public class ScreenTests
{
    /// <summary>
    /// The three views start inactive, so whatever is active later was shown by the screen. The
    /// panel on inner lets a test see that nested depths move along with the screen's own.
    /// </summary>
    private static readonly (string, string) s_plain = ("Plain",
        "PlainScreen panel fill\n  object views\n    object a inactive\n    object b inactive\n    object d inactive\n  object inner\n    + UIPanel depth=1");

    private static PlainScreen Add(Desk desk, string name = "Plain")
    {
        // The step after creation gives the new screen a frame to start before a test acts on it.
        var screen = desk.Stage.Templates.Create<PlainScreen>(name, desk.Layer)!;
        desk.Step();
        return screen;
    }

    private static int DepthOf(Node n) => n.Get<UIPanel>()!.Depth;

    [Fact]
    public void A_shown_screen_stands_above_all_but_the_overlays()
    {
        // The highest ordinary panel is at 40 and the one at 100000 must not count. The background
        // then takes 41, the screen 44 and its inner panel 47, so the order is background, screen,
        // inner.
        using var desk = new Desk(templates: s_plain);
        desk.Layer.AddChild("highest").Add<UIPanel>().Depth = 40;
        desk.Layer.AddChild("overlay").Add<UIPanel>().Depth = 100_000;
        var screen = Add(desk);
        screen.Open(background: true);
        Assert.Equal((44, 47, 41), (DepthOf(screen.Node), DepthOf(screen.Node.Find("inner")!), DepthOf(desk.Layer.Find("UIBackground(Clone)")!)));
        screen.Hide(destroy: true);
        // Closing takes some frames, and the background has to go together with its screen.
        desk.Step(20);
        Assert.True(screen.Destroyed);
        Assert.Null(desk.Layer.Find("UIBackground(Clone)"));
    }

    [Fact]
    public void What_a_building_gains_is_written_as_large_as_its_values()
    {
        using var desk = new Desk();
        var lines = ((string, string, string)[])[("Tickets von Freunden pro Tag", "3", "4"), ("Tickets", "", "12")];
        var shown = lines.Select(line =>
        {
            var gain = desk.Stage.Templates.Create<UIBuildGain>("UIBuildGain", desk.Layer)!;
            gain.Set(line.Item1, line.Item2, line.Item3);
            return gain;
        }).ToArray();
        UIBuildGain.LineUp(shown);
        desk.Step(2);
        // A label whose layout size is below its font size was shrunk to fit. The long first
        // caption would show this, so the gains are lined up before the sizes are compared.
        Assert.All(shown, static gain => Assert.All(gain.Node.GetAllInChildren<UILabel>(), static l => Assert.Equal(l.FontSize, l.Layout.Size)));
    }

    [Fact]
    public void Heroes_who_come_home_while_an_attack_is_planned_go_along_only_when_told()
    {
        using var desk = new Desk();
        desk.Player.mMyParty.Add(new() { hero_uid = 1, hero_code = 50200001 });
        desk.Player.isHeroInDominion = false;
        var march = PopUpManager.CreatePopUp<Panel_March>("Panel_March", false, 1)!;
        march.SetTileInfo(new() { location = new() }, MARCH_TYPE.MARCH_TYPE_ATTACK, 0, 0, false);
        // The hero is away at first. His coming home must leave the tick off, only the click sets
        // it, and an emptied party takes it away again.
        Assert.Equal("ui_check_off", Tick());
        desk.Player.isHeroInDominion = true;
        Assert.Equal("ui_check_off", Tick());
        march.OnClickHeroParty();
        Assert.Equal("ui_check_on", Tick());
        desk.Player.mMyParty.Clear();
        Assert.Equal("ui_check_off", Tick());

        string? Tick()
        {
            // The panel redraws its tick on a refresh, so each reading refreshes and steps before
            // it looks at the sprite.
            desk.Stage.Refresh();
            desk.Step(2);
            return march.Node.FindDeep("_sprCheck")!.Get<UISprite>()!.SpriteName;
        }
    }

    [Fact]
    public void Sub_views_are_remembered_once_each()
    {
        using var desk = new Desk(templates: s_plain);
        var screen = Add(desk);
        var views = screen.Node.Find("views")!;
        foreach (string name in (string[])["a", "b", "a", "d"]) screen.ChangeGui(views.Find(name)!);
        // Joins the names of all active views, so two views shown at once would read as "ad" and
        // fail the comparison.
        string Shown() => string.Concat(views.Children.Where(v => v.Active).Select(v => v.Name));
        // After a, b, a, d the history holds two entries, not three. Going back from d leads to b,
        // then a, then to no view at all, so the second visit to a added nothing.
        Assert.Equal((2, "d"), (screen.GetHistory(), Shown()));
        screen.OnBack();
        Assert.Equal("b", Shown());
        screen.OnBack();
        Assert.Equal("a", Shown());
        screen.OnBack();
        Assert.Equal("", Shown());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Instant_screens_close_one_by_one_wherever_one_was_destroyed(bool tutorial)
    {
        using var desk = new Desk("dominion", s_plain);
        desk.Player.mIsTutorial = tutorial;
        if (tutorial) desk.Stage.Templates.Create("Panel_Tutorial", desk.Layer);
        var (x, dead, y) = (Add(desk), Add(desk), Add(desk));
        // Destroyed directly and without being closed, so going back must step over it from y to
        // x.
        dead.Node.DestroyNow();
        y.ShowItem();
        Assert.True(Panel_Base.GoBack());
        // The first call is answered within y, which stays current. The second closes y and the
        // third x, and the fourth finds nothing left and returns false.
        Assert.Equal((1, y), (y.Backs, Panel_Base._goPopupCur));
        Assert.True(Panel_Base.GoBack());
        Assert.Equal(x, Panel_Base._goPopupCur);
        Assert.True(Panel_Base.GoBack());
        Assert.False(Panel_Base.GoBack());
        desk.Step();
        Assert.True(x.Destroyed && y.Destroyed);
    }

    [Fact]
    public void A_screen_that_waits_is_uncovered_by_no_earlier_answer()
    {
        using var desk = new Desk(templates: s_plain);
        var screen = Add(desk);
        // Only the second question puts up the wait panel, so the answer to the first must leave
        // it standing.
        screen.Question<GET_TROOPS_INFO_RES>(new GET_TROOPS_INFO_REQ(), wait: false);
        screen.Question<START_MARCH_RES>(new START_MARCH_REQ(), wait: true);
        desk.Receive(new GET_TROOPS_INFO_RES());
        Assert.Single(desk.Stage.FindAll<Panel_Wait>());
        desk.Receive(new START_MARCH_RES());
        Assert.Empty(desk.Stage.FindAll<Panel_Wait>());
    }

    [Fact]
    public void One_wait_overlay_stands_at_a_time()
    {
        using var desk = new Desk(templates: s_plain);
        var screen = Add(desk);
        screen.ShowWaitMessage(true);
        // A repeated call must leave a single panel that follows the latest arguments, here
        // without the loading sign and next below another parent. Two calls to hide it also end
        // with none.
        screen.ShowWaitMessage(true, hideLoading: true);
        Assert.False(Assert.Single(desk.Stage.FindAll<Panel_Wait>()).ShowsLoading);
        screen.ShowWaitMessage(true, screen.Node.Find("inner"));
        Assert.Equal(screen.Node.Find("inner"), Assert.Single(desk.Stage.FindAll<Panel_Wait>()).Node.Parent);
        screen.ShowWaitMessage(false);
        screen.ShowWaitMessage(false);
        Assert.Empty(desk.Stage.FindAll<Panel_Wait>());
    }
}
