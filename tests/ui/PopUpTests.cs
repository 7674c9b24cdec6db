/*
 * Covers the stack of pop-up screens: the layers they take, what closing or stepping back reveals,
 * the blind beneath them and the camera flight to a target. Tests open small template screens
 * through PopUpManager, or create them directly on the layer where a window outside the stack is
 * needed. They then step the desk and check depth, activity and destruction. The manager and its
 * current panel are static, so a screen's effect is read there as well as on its own node.
 */
using Tavrin;
using Tests.Journeys;

namespace Tests.Ui;

[Collection(Journey.OneAtATime)]
public class PopUpTests
{
    /// <summary>
    /// "Plain" carries a PlainScreen, needed for OnClose, Finish and the history, and an inner
    /// panel to check nested depths. "Bare" is a panel without such a component.
    /// </summary>
    private static readonly (string, string)[] s_templates =
        [("Plain", "PlainScreen panel fill\n  object inner\n    + UIPanel depth=5"), ("Bare", "object panel fill")];

    private static int Depth(Node? n) => n!.Get<UIPanel>()!.Depth;

    [Fact]
    public void Screens_take_layers_and_give_them_back()
    {
        using var desk = new Desk(templates: s_templates);
        Assert.Null(PopUpManager.CreatePopUp("Plain", false, 10));
        // Layers run from 1 to 9 in these tests; 10 and -1 are refused with null.
        Assert.Null(PopUpManager.CreatePopUp("Plain", false, -1));
        var first = PopUpManager.CreatePopUp("Plain", false, 1)!;
        Assert.Null(PopUpManager.CreatePopUp("Unknown", false, 2));
        // An unknown template must leave the open screen untouched, even though another layer was
        // asked for.
        Assert.Equal(first, PopUpManager.curPanel);
        Assert.True(first.Active);

        var blind = PopUpManager.instance!.GetPopup();
        var second = PopUpManager.CreatePopUp("Plain", false, 1)!;
        Assert.True(first.Destroyed);
        Assert.NotEqual(blind, PopUpManager.instance.GetPopup());
        // A screen's depth is its layer times 10 plus 60, so layer 1 gives 70. Taking an occupied
        // layer destroys the screen that was there and renews the blind.
        Assert.Equal(70, Depth(second));

        var third = PopUpManager.CreatePushBackPopUp("Plain", false)!;
        // Pushing goes one layer up and hides the screen below. The inner panel moves along with
        // its screen, to 86, and so stays above the 80 of its parent.
        Assert.Equal((80, 86, false), (Depth(third), Depth(third.Find("inner")), second.Active));
        for (int layer = 3; layer <= 9; layer++) Assert.Equal(layer * 10 + 60, Depth(PopUpManager.CreatePushBackPopUp("Plain", false)));
        var top = PopUpManager.curPanel!;
        // With layer 9 taken there is no higher one, so the push replaces the top screen at 150
        // and does not go on to 160.
        Assert.Equal(150, Depth(PopUpManager.CreatePushBackPopUp("Plain", false)));
        Assert.True(top.Destroyed);

        // A screen that closes itself shows the one below, too.
        PopUpManager.curPanel!.Get<PlainScreen>()!.OnClose();
        Assert.Equal((140, true), (Depth(PopUpManager.curPanel), PopUpManager.curPanel!.Active));
        PopUpManager.CloseAllPopUp();
        Assert.Null(PopUpManager.curPanel);
        Assert.False(PopUpManager.instance.IsPopUp());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_came_up_meanwhile_outlives_the_screens_that_are_done_with(bool somethingCameUp)
    {
        using var desk = new Desk(templates: s_templates);
        var lower = PopUpManager.CreatePopUp<PlainScreen>("Plain", true, 1)!;
        var upper = PopUpManager.CreatePopUp<PlainScreen>("Plain", true, 2)!;
        // Created directly on the layer, outside the manager's stack, like a message that arrives
        // while the player is busy.
        var news = somethingCameUp ? desk.Stage.Templates.Create<PlainScreen>("Plain", desk.Layer) : null;
        desk.Step();
        upper.Finish();
        desk.Step();
        // Finish ends the whole stack when nothing else came up. Otherwise only the upper screen
        // goes, the lower one stays, and the newcomer remains the current pop-up.
        Assert.Equal((true, !somethingCameUp, news), (upper.Destroyed, lower.Destroyed, Panel_Base._goPopupCur));
    }

    [Fact]
    public void The_list_beside_a_button_goes_with_the_screen_of_that_button()
    {
        using var desk = new Desk(templates: s_templates);
        var lower = PopUpManager.CreatePopUp<PlainScreen>("Plain", true, 1)!;
        var upper = PopUpManager.CreatePopUp<PlainScreen>("Plain", true, 2)!;
        Panel_ItemsBeside List()
        {
            var list = desk.Stage.Templates.Create<Panel_ItemUse>("Panel_ItemUse", desk.Layer)!;
            // The list belongs to the screen that holds this node, and that link decides when the
            // list is closed.
            list._goPos = upper.Node.AddChild("button");
            desk.Step();
            return list;
        }
        var first = List();
        upper.OnClose();
        desk.Step();
        // OnClose ends just the upper screen and its list, whereas Finish, tested next, takes the
        // lower screen along too.
        Assert.True(first.Destroyed && !lower.Destroyed);
        upper = PopUpManager.CreatePopUp<PlainScreen>("Plain", true, 2)!;
        var second = List();
        upper.Finish();
        desk.Step();
        Assert.True(second.Destroyed && upper.Destroyed && lower.Destroyed);

        // The bar of resources stays above every screen.
        var third = desk.Stage.Templates.Create<Panel_ItemUse>("Panel_ItemUse", desk.Layer)!;
        third._goPos = desk.Layer;
        desk.Step(2);
        Assert.False(third.Destroyed);
        // The list hangs on the layer itself, so no closing screen would take it away; opening a
        // screen has to do it.
        PopUpManager.CreatePopUp<PlainScreen>("Plain", true, 1);
        desk.Step();
        Assert.True(third.Destroyed);
    }

    [Theory]
    [InlineData("CloudLoadingIn")]
    [InlineData("CloudLoadingOut")]
    [InlineData("Panel_Wait")]
    [InlineData("Panel_Reconnect")]
    [InlineData("UIPopUpBlind")]
    [InlineData("UIPopUpBlindWithBuilding")]
    public void What_keeps_touches_away_reaches_to_the_edges_of_any_window(string cover)
    {
        using var desk = new Desk(templates: ("Corner", "object panel=1 fill\n  + UIWindowRect\n  Button corner width=60 height=60 anchor=bottomright"));
        desk.Canvas.ShowBeside(320, 180);
        var corner = desk.Stage.Templates.Create("Corner", desk.Root)!.FindDeep("corner")!;
        desk.Step(2);
        // Proves that the corner can be reached at first, so that the refusal below can only come
        // from the cover.
        Assert.True(desk.Robot.CanTap(corner));
        desk.Stage.Templates.Create(cover, desk.Root);
        desk.Step(2);
        Assert.False(desk.Robot.CanTap(corner));
    }

    [Fact]
    public void The_back_key_steps_out_of_everything_before_it_asks_to_quit()
    {
        using var desk = new Desk(templates: s_templates);
        int asked = 0;
        // GoBack returns true while something is left to go back to. It returns false both when it
        // closes the last screen and when nothing was open, and only in the latter case is the
        // callback called.
        bool Back() => PopUpManager.GoBack(() => asked++);
        var lower = PopUpManager.CreatePopUp<PlainScreen>("Plain", true, 1)!;
        var upper = PopUpManager.CreatePopUp<PlainScreen>("Plain", true, 2)!;
        upper.ChangeGui(upper.Node.AddChild("a"));
        upper.ChangeGui(upper.Node.AddChild("b"));
        upper.ShowItem();
        // Makes the item view refuse to leave, so the third step back changes nothing visible and
        // the fourth has to close the screen all the same.
        upper.TakesItemsOff = false;
        var instant = desk.Stage.Templates.Create<PlainScreen>("Plain", desk.Layer)!;
        desk.Step();

        // A small window goes before the page behind it.
        Assert.True(Back());
        Assert.Equal((true, 1), (instant.Destroyed, upper.GetHistory()));
        Assert.True(Back());
        Assert.Equal(0, upper.GetHistory());
        // An item view that is never taken off the history does not hold the player.
        Assert.True(Back());
        Assert.True(Back());
        Assert.True(upper.Destroyed && lower.Node.Active);
        Assert.False(Back());
        Assert.Equal((true, 0), (lower.Destroyed, asked));
        Assert.False(Back());
        Assert.Equal(1, asked);
    }

    [Fact]
    public void Back_closes_the_screen_that_is_seen_on_whatever_layer_it_stands()
    {
        using var desk = new Desk(templates: s_templates);
        Node[] behind = [.. Enumerable.Range(1, 3).Select(layer => PopUpManager.CreatePopUp("Plain", true, layer)!)];
        // Takes layer 1 again, replacing behind[0], and is the screen seen although layers 2 and 3
        // are occupied. Going back must therefore follow what is visible and not the highest
        // layer.
        var seen = PopUpManager.CreatePopUp("Plain", true, 1)!;
        Assert.True(PopUpManager.GoBack());
        Assert.Equal((true, behind[2], true, false), (seen.Destroyed, PopUpManager.curPanel, behind[2].Active, behind[1].Active));
        Assert.True(PopUpManager.GoBack());
        Assert.Equal((true, behind[1], true), (behind[2].Destroyed, PopUpManager.curPanel, behind[1].Active));
        Assert.False(PopUpManager.GoBack());
    }

    [Theory]
    [InlineData("dominion", 0, 3)]
    [InlineData("dominion", 0, 0)]
    [InlineData("field", 5, 0)]
    public void The_camera_flies_to_its_target_and_always_returns(string scene, float x, float y)
    {
        using var desk = new Desk(scene, s_templates);
        bool map = scene == "field";
        var camera = desk.Camera.Node;
        var home = camera.Position = new(x, y, -10);
        var target = desk.Stage.NewNode("target");
        target.Position = new(10, 20, 0);
        PopUpManager.CreatePopUp("Bare", true, 1, target);
        desk.Step(15);
        // Both views stop to the right of and above the target at (10, 20). In the town the camera
        // moves closer, from z -10 to -7.3; on the field z stays and the visible size shrinks to
        // 2.5.
        Assert.Equal(map ? new(13.11f, 20.5f, -10) : new Vector3(14.08f, 21, -7.3f), camera.Position);
        Assert.False(desk.Camera.PanAndZoom);
        if (map) Assert.Equal(2.5f, camera.Get<Camera>()!.OrthographicSize);
        // A second target on top must not replace the remembered home, or closing would return the
        // camera to the first target.
        PopUpManager.CreatePushBackPopUp("Bare", true, desk.Stage.NewNode("other"));
        desk.Step(15);
        PopUpManager.CloseAllPopUp();
        // Five steps leave the camera on its way, since a flight is given 15 elsewhere; home must
        // not be taken from this halfway point.
        desk.Step(5);
        // Opened again on the way back, it still knows where it came from.
        PopUpManager.CreatePopUp("Bare", true, 1, target);
        desk.Step(15);
        PopUpManager.CloseAllPopUp();
        desk.Step(15);
        Assert.Equal((home, true), (camera.Position, desk.Camera.PanAndZoom));
        Assert.Equal(5.4f, camera.Get<Camera>()!.OrthographicSize, 3);
    }

    /// <summary>What stands at the edge of the town is shown without what lies beyond.</summary>
    [Fact]
    public void The_camera_stays_over_the_ground()
    {
        using var desk = new Desk("dominion", s_templates);
        // The ground reaches from -50 to 50 both ways. Unlimited, the camera would stop about 4 to
        // the right of the target, near x 53, so it must be held back to 45 or less. Its height
        // needs no limit and keeps the usual 1 above the target.
        desk.Camera.Boundaries = new(-50, -50, 100, 100);
        desk.Camera.Node.Position = new(0, 0, -10);
        var target = desk.Stage.NewNode("target");
        target.Position = new(49, 0, 0);
        PopUpManager.CreatePopUp("Bare", true, 1, target);
        desk.Step(15);
        Assert.InRange(desk.Camera.Node.Position.X, 30, 45);
        Assert.Equal(1, desk.Camera.Node.Position.Y);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_blind_lies_below_the_newest_backdrop(bool newestFirst)
    {
        using var desk = new Desk(templates: s_templates);
        Node Backdrop(int depth)
        {
            var n = desk.Stage.Templates.Create("UIBackground", desk.Layer)!;
            n.Get<UIPanel>()!.Depth = depth;
            desk.Step();
            return n;
        }
        // A backdrop that has come and gone before any screen opens.
        Backdrop(30).DestroyNow();
        PopUpManager.CreatePopUp("Plain", false, 1);
        var blind = PopUpManager.instance!.GetPopup();
        int before = Depth(blind);
        var (a, b) = (Backdrop(300), Backdrop(400));
        // The blind goes one below the newest backdrop, 400 - 1 = 399, so that it does not cover
        // it.
        Assert.Equal(399, Depth(blind));
        (newestFirst ? b : a).DestroyNow();
        // Without the newest the blind falls back to 299, below the one left; when the older goes
        // first, it stays at 399.
        Assert.Equal(newestFirst ? 299 : 399, Depth(blind));
        (newestFirst ? a : b).DestroyNow();
        Assert.Equal(before, Depth(blind));
    }
}
