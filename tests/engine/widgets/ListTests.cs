/*
 * Checks tables and scroll views together: where rows go, how dragging and jumping move the view,
 * and what a frame costs. AddList builds the usual setup, a view 400 by 200 with a table of equal
 * rows, so a list of 10 rows is 500 high and can scroll by 300. Layout mostly happens in T.Step,
 * so tests step before they read positions. Counted widgets only count their paints and draw
 * nothing.
 */
namespace Tests.Widgets;

[Collection(Garbage.Quiet)]
public class ListTests : WidgetTest
{
    private sealed class Counted : UIWidget
    {
        public static int Painted;
        protected override void Paint(UIBrush brush) => Painted++;
    }

    private (UIScrollView View, UITable Table) AddList(int rows, int rowHeight = 50)
    {
        var scroll = Root.AddChild("scroll");
        var view = scroll.Add<UIScrollView>();
        // The clip lies around the view's middle, so its top is at 100 and its foot at -100.
        scroll.Get<UIPanel>()!.ClipSize = new(400, 200);
        scroll.Add<UITouchArea>();
        var table = scroll.AddChild("table").Add<UITable>();
        for (int i = 0; i < rows; i++) AddRow(table, $"row{i}", rowHeight);
        return (view, table);
    }

    private static Node AddRow(Component table, string name, int height)
    {
        var n = table.Node.AddChild(name);
        (n.Add<Counted>().Width, n.Get<UIWidget>()!.Height) = (300, height);
        return n;
    }

    /// <summary>
    /// The row's upper edge as the table sees it. Y points up, so rows further down have lower
    /// values.
    /// </summary>
    private static float Top(Node row) => row.LocalPosition.Y + row.Get<UIWidget>()!.LocalRect.Top;

    [Fact]
    public void Tables_place_shown_rows_in_order_and_skip_what_is_leaving()
    {
        var table = Root.AddChild("table").Add<UITable>();
        table.Gap = new(0, 10);
        AddRow(table, "old", 70);
        // A destroyed row may still be among the children when Reposition runs, and must take up
        // no room.
        foreach (var old in table.Node.Children.ToArray()) old.Destroy();
        AddRow(table, "a", 50);
        AddRow(table, "hidden", 500).Active = false;
        AddRow(table, "b", 90);
        AddRow(table, "c", 30).Index = 0;
        table.Reposition();
        Assert.Equal(["c", "a", "b"], table.Rows.Select(static r => r.Name));
        // c is 30 high, so a begins at -(30 + 10) = -40 and b at -(40 + 50 + 10) = -100. The
        // hidden row of 500 adds nothing.
        Assert.Equal([0, -40, -100], table.Rows.Select(Top));

        table.Columns = 2;
        table.Reposition();
        // With two columns c and a share a row. Its tallest cell is 50, so b begins at -(50 + 10)
        // = -60.
        Assert.Equal([0, 0, -60], table.Rows.Select(Top));
        Assert.Equal(300, table.Rows[1].LocalPosition.X - table.Rows[0].LocalPosition.X);
    }

    [Fact]
    public void A_list_whose_rows_grow_by_lists_of_their_own_begins_at_its_top()
    {
        var (view, outer) = AddList(0);
        outer.ResetsScrollView = true;
        outer.Node.Add<UIWidget>();
        T.Step();
        for (int i = 0; i < 4; i++)
        {
            var card = outer.Node.AddChild($"card{i}");
            var box = card.Add<UIWidget>();
            (box.Width, box.AutoHeight) = (300, true);
            card.Add<UIFlow>().Kind = UIFlowKind.Column;
            var inner = card.AddChild("inner");
            inner.Add<UIWidget>();
            AddRow(inner.Add<UITable>(), "row", 150);
        }
        outer.RepositionNow = true;
        T.Step();
        // Four cards of 150 make 600. One step has to lay out the inner tables, then the cards,
        // then the outer table, and only then reset the view, or the view would be placed by cards
        // without their height.
        Assert.Equal(600, view.ContentBounds.Height);
        Assert.Equal(view.Panel.LocalRect.Top, view.ContentBounds.Top);
    }

    [Fact]
    public void Lists_inside_rows_lay_out_before_the_list_around_them()
    {
        var outer = Root.AddChild("outer").Add<UITable>();
        var first = outer.Node.AddChild("first");
        first.Add<UIWidget>();
        var inner = first.Add<UITable>();
        AddRow(outer, "second", 40);
        T.Step();
        AddRow(inner, "x", 80);
        AddRow(inner, "y", 80);
        (outer.RepositionNow, inner.RepositionNow) = (true, true);
        T.Step();
        Assert.Equal(-160, Top(outer.Node.Find("second")!));
        AddRow(inner, "z", 40);
        // Only the inner table is laid out here; the outer one has to notice by itself that its
        // row grew to 200.
        inner.Reposition();
        T.Step();
        Assert.Equal(-200, Top(outer.Node.Find("second")!));
    }

    [Fact]
    public void Dragging_stops_at_the_ends_and_springs_back()
    {
        var (view, table) = AddList(10);
        int moves = 0, ends = 0, finished = 0;
        (view.OnDragMove, view.OnScrollEnd, view.OnDragFinished) = (() => moves++, () => ends++, () => finished++);
        T.Step(2);
        float start = view.Node.LocalPosition.Y;
        // Adds up the offsets of row, table and view, so it gives the place under Root, where the
        // clip's top is 100.
        float FirstRow() => Top(table.Rows[0]) + table.Node.LocalPosition.Y + view.Node.LocalPosition.Y;
        Assert.Equal(100, FirstRow());
        Press(0, 0);
        Move(0, -80);
        // Beyond its end the list follows only in part: the full 80 would have brought the row to
        // 20.
        Assert.InRange(FirstRow(), 40, 90);
        T.Release();
        Assert.Equal((1, 1, 0), (moves, finished, ends));
        T.Step(60);
        Assert.Equal(100, FirstRow(), 0.5f);

        Press(0, -50);
        // The finger travels 480 but the list can go only 300, so it reaches its end once and
        // settles there.
        for (int i = 1; i <= 8; i++) Move(0, -50 + i * 60);
        T.Release();
        Assert.Equal(1, ends);
        T.Step(100);
        Assert.Equal(start + 300, view.Node.LocalPosition.Y, 0.5f);
        // The clip moves against the node, so the window stays put while the rows pass behind it.
        Assert.Equal((new Vector2(0, 0), new Vector2(400, 200)),
            (view.Panel.FinalClip.Centre + new Vector2(0, view.Node.LocalPosition.Y), view.Panel.FinalClip.Size));
        view.ResetPosition();
        Assert.Equal(100, FirstRow(), 0.5f);
    }

    [Theory]
    [InlineData(10, 0, 12)]
    // The list can't go there, or has nowhere to go.
    [InlineData(10, 20, 0)]
    [InlineData(2, 0, 20)]
    public void A_finger_that_trembles_on_a_row_presses_it(int rows, int x, int y)
    {
        int clicks = 0;
        var row = AddList(rows).Table.Rows[0];
        row.Add<UITouchArea>();
        UIEvents.Of(row).Click += _ => clicks++;
        T.Step(2);
        // The first row reaches from 50 to 100, so the finger stays on it in each case and only
        // the drag could spoil the click.
        Press(0, 60);
        Move(x, 60 + y);
        T.Release();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Only_the_ordinary_layout_resets_the_scroll_view()
    {
        var (view, table) = AddList(20);
        table.ResetsScrollView = true;
        // The layout at the start must be over before counting begins.
        T.Step(2);
        int layouts = 0;
        table.Repositioned.Add(() => layouts++);
        view.SetDragAmount(0, 0.5f);
        float at = view.Node.LocalPosition.Y;
        // Setting false asks for nothing. Setting true twice in one frame, as below, gives one
        // layout and leaves the view where it is.
        table.repositionNowNotScrollView = false;
        T.Step();
        Assert.Equal(0, layouts);
        (table.repositionNowNotScrollView, table.repositionNowNotScrollView) = (true, true);
        T.Step();
        Assert.Equal((1, at), (layouts, view.Node.LocalPosition.Y));
        table.RepositionNow = true;
        T.Step();
        // The list can scroll by 20 * 50 - 200 = 800, and the view stood at half of that, so a
        // reset moves it by 400, or 0.5.
        Assert.Equal((2, 0.5f), (layouts, MathF.Round((at - view.Node.LocalPosition.Y) / 800, 1)));
    }

    [Fact]
    public void Rows_added_below_leave_the_others_where_they_are()
    {
        var (view, table) = AddList(20);
        table.Node.Add<UIWidget>();
        T.Step(2);
        view.SetDragAmount(0, 0.5f);
        float at = table.Rows[10].Position.Y;
        for (int i = 0; i < 10; i++) AddRow(table, "more", 50);
        table.repositionNowNotScrollView = true;
        T.Step();
        // The list grew from 20 to 30 rows, but the view keeps its place and not its share of the
        // way, so row 10 doesn't move.
        Assert.Equal(at, table.Rows[10].Position.Y);
    }

    [Fact]
    public void A_child_is_centred_or_kept_over_the_clip()
    {
        var (view, table) = AddList(10);
        T.Step(2);
        // A sideways offset that centring must leave alone, as this list scrolls only up and down.
        view.Node.LocalPosition += new Vector3(7, 0, 0);
        view.SetCenterChild(table.Rows[5]);
        Assert.Equal(0, table.Rows[5].Position.Y, 0.01f);
        Assert.Equal(7, view.Node.LocalPosition.X);
        view.SetCenterChild(table.Rows[9]);
        // The last row can't reach the middle. The list stops at its end, with the row's foot at
        // -100 and its centre 25 higher.
        Assert.Equal(-75, table.Rows[9].Position.Y, 0.01f);

        var map = Add(view.Node, "map", width: 600, height: 600);
        view.Movement = UIMovement.Unrestricted;
        var centre = view.Panel.FinalClip.Centre;
        map.LocalPosition = new(centre + new Vector2(150, 0), 0);
        Assert.True(view.restriction(map));
        // A map of 600 over a clip of 400 may be off centre by (600 - 400) / 2 = 100. At 150 it
        // left a gap, so restriction moved it and returned true; a second call finds nothing to
        // do.
        Assert.Equal(100, map.LocalPosition.X - view.Panel.FinalClip.Centre.X, 0.01f);
        Assert.False(view.restriction(map));
        view.boundExtend = 100;
        // This opens a gap of 50 again, which is within the 100 that boundExtend allows.
        view.MoveRelative(new(50, 0, 0));
        Assert.False(view.restriction(map));
    }

    [Fact]
    public void A_scrolling_frame_allocates_nothing()
    {
        // A stage of its own is used because the canvas of T.Stage records clips and quads, which
        // would count as well.
        var stage = new Stage();
        var view = UIRoot.Create(stage).Node.AddChild("scroll").Add<UIScrollView>();
        var table = view.Node.AddChild("table").Add<UITable>();
        for (int i = 0; i < 100; i++) AddRow(table, "row", 50).Add<UILabel>().Text = "text";
        float way = 5;
        void Frame()
        {
            // The sign changes on each call, so the view moves in every frame but never leaves its
            // place by more than 5.
            view.MoveRelative(new(0, way = -way, 0));
            stage.Step(TestStage.Tick);
            stage.Draw();
        }
        // These frames let everything that is built once or grows to its size settle before
        // measuring.
        for (int i = 0; i < 60; i++) Frame();
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 50; i++) Frame();
        }));
    }

    /// <summary>The frame round a chosen row is a little wider than the row.</summary>
    [Fact]
    public void Marks_may_reach_over_the_sides_of_a_list_but_not_over_its_ends()
    {
        AddList(10);
        T.Step();
        var canvas = (RecordingCanvas)T.Stage.Canvas;
        canvas.Clips.Clear();
        T.Stage.Draw();
        var clip = canvas.Clips[0];
        Assert.InRange(clip.Width, 410, 430);
        Assert.Equal(200, clip.Height);
    }

    [Fact]
    public void A_bar_tells_how_much_there_is_and_where_the_player_is_in_it()
    {
        var pictures = new AtlasFile("art", 1, [new("bar", 0, new(0, 0, 1, 1), Vector2.One, default, default, default, 1, false)], []);
        T.Stage.Assets.Add("art", Bundle.Open(Bundle.Write([(AssetKind.Atlas, "art", pictures.Write())])));
        var (view, table) = AddList(16);
        view.Bar = "bar";
        (float From, float To)? Bar()
        {
            var canvas = (RecordingCanvas)T.Stage.Canvas;
            T.Step(2);
            canvas.Quads.Clear();
            T.Stage.Draw();
            // The rows paint nothing, so any quad is the bar's; none at all means that no bar is
            // shown.
            return canvas.Quads.Count == 0 ? null : (canvas.Quads[^1].A.Y, canvas.Quads[^1].D.Y);
        }
        Bar();
        var scale = Root.LocalScale;
        // Drawing once at scale zero must not spoil the bar for later frames.
        Root.LocalScale = default;
        T.Stage.Refresh();
        Bar();
        Root.LocalScale = scale;
        // The view reaches from 440 to 640 and shows a quarter of the rows.
        Assert.Equal((440, 490), Bar());
        view.SetDragAmount(0, 1);
        Assert.Equal((590, 640), Bar());
        for (int i = 0; i < 4; i++) AddRow(table, "more", 50);
        // 20 rows are 1000 high, so the bar shrinks to 200 * 200 / 1000 = 40. The view is still
        // 600 down, which puts it at 440 + 120 = 560.
        Assert.Equal((560, 600), Bar());
        // Four rows fill the view exactly, so there is nothing to scroll and no bar.
        foreach (var row in table.Rows.Skip(4)) row.Destroy();
        Assert.Null(Bar());
    }

    [Fact]
    public void Long_lists_draw_what_is_in_view()
    {
        var (view, _) = AddList(1000);
        T.Step(2);
        for (int i = 0; i < 5; i++)
        {
            view.SetDragAmount(0, i / 4f);
            Counted.Painted = 0;
            T.Stage.Draw();
            // Four rows of 50 fill the view; a few more may be painted at its edges, but not the
            // rest of the 1000.
            Assert.InRange(Counted.Painted, 4, 8);
        }
    }
}
