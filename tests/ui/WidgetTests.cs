/*
 * Tests single parts of the interface in small layouts written as template text: windows, bars,
 * prints, buttons, scrolling lists and cost rows. Each test builds a Desk with its layout, changes
 * one thing or moves a finger, steps enough frames for movement to settle, and then reads sizes,
 * alpha values or counted calls. Input comes from the robot, or from a TouchFeed where single
 * frames of a drag matter. The class shares the collection Journey.OneAtATime with other tests
 * that use a Desk.
 */
using Tavrin;
using Tests.Journeys;

namespace Tests.Ui;

[Collection(Journey.OneAtATime)]
public class WidgetTests
{
    [Fact]
    public void A_window_is_as_high_as_its_list_and_hides_the_print_behind_its_rows()
    {
        // Least is the lowest height the window may shrink to, and the 800 of the template is its
        // upper limit.
        using var desk = new Desk("desk", ("Listing", """
            object panel fill
              include Window name=_window print=etching_town anchor=centre width=1300 height=800
                ScrollView list grow=1
                  + FitsWindow Window=_window Least=300
                  Table rows gap=0,4
            """), ("Row", "Sprite row sprite=ui_card width=1200 height=80"));
        var screen = desk.Stage.Templates.Create("Listing", desk.Layer)!;
        var (window, print, rows) = (screen.FindDeep("_window")!.Get<UIWidget>()!, screen.FindDeep("print")!.Get<UIWidget>()!, screen.FindDeep("rows")!);
        List<(int Height, bool Printed)> seen = [];
        foreach (int count in (int[])[1, 5, 40])
        {
            while (rows.Children.Count < count) desk.Stage.Templates.Create("Row", rows);
            rows.Get<UITable>()!.Reposition();
            desk.Step(30);
            seen.Add((window.Height, print.Alpha > 0));
        }
        Assert.Equal(300, seen[0].Height);
        // A row takes 80 and its gap 4, so five need at least 420 and still fit. Forty would need
        // 3360, so the window stops at 800 and the print behind the rows is hidden.
        Assert.InRange(seen[1].Height, 5 * 84, 799);
        Assert.Equal((800, false), seen[2]);
        // With the list switched off nothing lies over the print, so it must return to full
        // strength.
        window.Node.Find("list")!.Active = false;
        desk.Step(30);
        Assert.Equal(1, print.Alpha);
    }

    [Fact]
    public void A_bar_fades_away_while_a_window_lies_over_part_of_it()
    {
        using var desk = new Desk("desk",
            ("Bar", "object panel=40 fill\n  box bar width=400 height=100 anchor=bottom\n    + MakesWay"),
            ("Low", "object panel=90 fill\n  include Window anchor=bottom at=0,60 width=900 height=600"),
            ("High", "object panel=90 fill\n  include Window anchor=bottom at=0,140 width=900 height=600"));
        var bar = desk.Stage.Templates.Create("Bar", desk.Layer)!.FindDeep("bar")!.Get<UIWidget>()!;
        float With(string window)
        {
            var node = desk.Stage.Templates.Create(window, desk.Layer)!;
            desk.Step(30);
            // The alpha is kept before the window is destroyed. The frames after that let the bar
            // come back, so the next window starts from a visible bar.
            float alpha = bar.Alpha;
            node.DestroyNow();
            desk.Step(30);
            return alpha;
        }
        // The tuple is evaluated from left to right, so bar.Alpha is read after the low window has
        // gone and must be 1 again.
        Assert.Equal((0, 1), (With("Low"), bar.Alpha));
        Assert.Equal(1, With("High"));
    }

    [Theory]
    [InlineData(300, 300)]
    [InlineData(230, 218)]
    [InlineData(120, 0)]
    public void A_print_shrinks_below_what_hangs_over_it_until_it_is_not_worth_looking_at(int room, int height)
    {
        // The card hangs with its lower edge at room. At 300 it just clears the print, which keeps
        // its full height. At 230 the print shrinks to about 218, 12 below the card, and at 120 it
        // is hidden.
        using var desk = new Desk("desk", ("Wall", $"""
            object panel fill
              box sheet width=1300 height=800 anchor=centre
                Sprite print sprite=etching_town size=1180x300 anchor=bottom
                  + UIPrint
                Sprite above sprite=ui_card width=600 height=100 anchor=bottom at=0,{room}
            """));
        var print = desk.Stage.Templates.Create("Wall", desk.Layer)!.FindDeep("print")!.Get<UIWidget>()!;
        desk.Step(30);
        Assert.Equal(height > 0, print.Alpha > 0);
        if (height == 0) return;
        Assert.InRange(print.Height, height - 2, height + 2);
        // Width and height shrink together: at a height of 218 the width is about 857, still 1180
        // to 300.
        Assert.Equal(1180 / 300f, print.Width / (float)print.Height, 0.05f);
    }

    [Fact]
    public void What_is_out_of_reach_looks_like_what_is_switched_off()
    {
        using var desk = new Desk("desk", ("Holder", "object panel fill\n  ExtendButton buy style=gold_button\n    Label price text=5"));
        var button = desk.Stage.Templates.Create<UIExtendButton>("Holder", desk.Layer)!;
        var face = button.Node.Get<UISprite>()!;
        var price = button.Node.GetInChildren<UILabel>()!;
        desk.Step(2);
        // Sprite, gray flag and price colour are compared together, so a change of look in any of
        // them is noticed.
        var coloured = (face.SpriteName, face.isGray, price.Colour);
        button.isEnabled = false;
        desk.Step(2);
        var off = (face.SpriteName, face.isGray, price.Colour);
        Assert.NotEqual(coloured, off);
        // Either reason is enough.
        foreach (var (enabled, gray) in new[] { (true, true), (false, true), (false, false) })
        {
            (button.isEnabled, button.isGrayEnabled) = (enabled, gray);
            desk.Step(2);
            Assert.Equal(off, (face.SpriteName, face.isGray, price.Colour));
        }
        // The last pair of the loop left isGrayEnabled at false, so isEnabled was the one reason
        // remaining and setting it brings the colours back.
        button.isEnabled = true;
        desk.Step(2);
        Assert.Equal(coloured, (face.SpriteName, face.isGray, price.Colour));
    }

    [Theory]
    [InlineData("OnPress", true)]
    [InlineData("OnClick", false)]
    public void A_held_button_repeats_ever_faster_while_the_finger_is_on_it(string trigger, bool repeats)
    {
        using var desk = new Desk("desk", ("Holder", $"object panel fill\n  ExtendButton plus triggerType={trigger} width=100 height=100"));
        var button = desk.Stage.Templates.Create<UIExtendButton>("Holder", desk.Layer)!;
        var calls = new List<double>();
        // Notes the stage time of each call, so that the gaps between calls can be measured.
        button.onContinuePress.Add(() => calls.Add(desk.Stage.Clock.Time));
        desk.Step(2);
        desk.Robot.Hold("plus");
        desk.Robot.Step(150);
        if (!repeats)
        {
            Assert.Empty(calls);
            return;
        }
        // The first gap is about 0.3, and by the end of 150 frames the gaps must have dropped
        // below 0.25.
        Assert.Equal(0.3, calls[1] - calls[0], 0.03);
        Assert.True(calls[^1] - calls[^2] < 0.25);
        // The finger is still down here, so switching the button off must itself stop the
        // repeating.
        button.isEnabled = false;
        int before = calls.Count;
        desk.Robot.Step(60);
        Assert.Equal(before, calls.Count);
    }

    [Theory]
    [InlineData(-400, 20, 0, 1)]
    [InlineData(-400, 2, 0, 0)]
    [InlineData(-400, 20, 400, 0)]
    public void A_list_loads_more_when_held_past_its_end(float pull, int heldFrames, float back, int loads)
    {
        using var desk = new Desk("desk", ("Pages",
            "object panel fill\n  ScrollView list width=400 height=300 anchor=centre dragsWhenItFits\n    Table rows gap=0,4"),
            ("Row", "box width=380 height=80 touch"));
        var list = desk.Stage.Templates.Create("Pages", desk.Layer)!.FindDeep("list")!;
        for (int i = 0; i < 6; i++) desk.Stage.Templates.Create("Row", list.Find("rows"));
        int loaded = 0;
        desk.Stage.Templates.Create<UIScrollLoad>("UIScrollLoad", list)!.SetText("more", () => loaded++);
        desk.Step(3);
        // Six rows with their gaps are 500 high in a view of 300. The list starts at its very end,
        // so that any further pull goes past it.
        list.Get<UIScrollView>()!.SetDragAmount(0, 1);
        var finger = new TouchFeed();
        // Each frame applies the finger to the pointer before it steps, so the stage sees the
        // finger in every frame, even when it rests.
        void Do(Action act, int frames = 1)
        {
            act();
            for (int i = 0; i < frames; i++)
            {
                finger.Apply(desk.Stage.Pointer);
                desk.Step();
            }
        }
        Do(() => finger.Press(0, new(960, 540)));
        // The finger moves in four parts, for a pull of -400 from 540 over 640, 740 and 840 to
        // 940.
        for (int i = 1; i <= 4; i++) Do(() => finger.Move(0, new(960, 540 - pull * i / 4)));
        Assert.True(list.FindDeep("_goWindow")!.Active);
        Do(() => { }, heldFrames);
        // A way back of 400 returns the finger to 540 before it lets go, which must cancel the
        // load although it was held long enough.
        if (back != 0) Do(() => finger.Move(0, new(960, 540 - pull - back)), 2);
        Do(() => finger.Release(0, new(960, 540 - pull - back)), 3);
        // Holding for 2 frames is too short and loads nothing, while 20 frames load once. The
        // notice is hidden after the release in each case.
        Assert.Equal((loads, false), (loaded, list.FindDeep("_goWindow")!.Active));
        // Let go, the list springs back to its last row.
        desk.Step(90);
        var panel = list.Get<UIScrollView>()!.Panel;
        // Skipped when the finger went back, as the list was then not let go beyond its end.
        // Otherwise the rows' edge must meet the panel's, allowing for its soft border.
        if (back == 0) Assert.Equal(panel.LocalRect.Y + panel.ClipSoftness.Y, list.Find("rows")!.Get<UIWidget>()!.RectInParent.Y, 1f);
    }

    [Fact]
    public void The_wheel_loads_more_at_the_last_row_once_for_each_page()
    {
        using var desk = new Desk("desk", ("Pages", "object panel fill\n  ScrollView list width=400 height=300 anchor=centre\n    Table rows gap=0,4"),
            ("Row", "box UIWidget width=380 height=80 touch"));
        var list = desk.Stage.Templates.Create("Pages", desk.Layer)!.FindDeep("list")!;
        int rows = 6, loaded = 0;
        void Fill() => list.Find("rows")!.Get<UITable>()!.Show("Row", Enumerable.Range(0, rows).ToArray(), static i => i, static (UIWidget _, int _) => { });
        Fill();
        desk.Stage.Templates.Create<UIScrollLoad>("UIScrollLoad", list)!.SetText("more", () =>
        {
            loaded++;
            // The first load brings the rows from 6 to 12 and the second brings none. Twenty turns
            // of the wheel must therefore load twice, because a load without new rows is not
            // repeated.
            rows = Math.Min(rows + 6, 12);
            Fill();
        });
        for (int i = 0; i < 20; i++) desk.Robot.Turn(new(960, 540), -2);
        Assert.Equal((2, 12), (loaded, rows));
    }

    [Fact]
    public void Every_button_clicks_but_the_ground_beside_a_window()
    {
        using var desk = new Desk("desk", ("Clicker",
            "object panel fill\n  Button loud width=100 height=100 anchor=centre\n  Button quiet quiet width=100 height=100 anchor=left"));
        int heard = 0;
        desk.Stage.UI.Clicked += () => heard++;
        desk.Stage.Templates.Create("Clicker", desk.Layer);
        desk.Step(2);
        desk.Robot.Tap("loud");
        desk.Robot.Tap("quiet");
        // Both buttons were tapped, so a count of one shows that the one marked quiet raised no
        // Clicked event.
        Assert.Equal(1, heard);
    }

    [Fact]
    public void Costs_list_only_what_is_needed_and_tell_whether_the_stores_pay()
    {
        using var desk = new Desk();
        desk.Player.SetWealth(new() { food = 100, wood = 24 });
        var list = desk.Stage.Templates.Create<UICostList>("CostList", desk.Layer)!;
        // Looks only at active cost rows, since a row that is not needed may stay in the list
        // switched off. The cost is the part after the last slash of its text.
        string Shown() => string.Join(' ', list.Node.Children.Where(static row => row.Active && row.Get<UICostRow>() != null)
            .Select(static row => row.Find("lblValue")!.Get<UILabel>()!.Text.Split('/')[^1]));

        // For 48 pieces the food is 2 * 48 = 96 and the wood 0.5 * 48 = 24, exactly what is in
        // store, and that still pays.
        Assert.True(list.Show([2, 0.5f, 0, 0, 0], 48));
        Assert.Equal("96 24", Shown());
        // For 49 the wood comes to 24.5 and is shown as 25, more than the 24 there are. Food costs
        // nothing this time and its row disappears.
        Assert.False(list.Show([0, 0.5f, 0, 0, 0], 49));
        Assert.Equal("25", Shown());
        list.Show([2, 0.5f, 0, 0, 0], 0);
        Assert.False(list.Node.Active);
    }
}
