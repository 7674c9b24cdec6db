/*
 * Checks two sides of depth: the numbers UIDepth works out for putting something in front, and the
 * order in which the stage really draws. For the second, Dot widgets write their node's name into
 * a shared static list when painted, so a drawn frame reads as a string of digits. Each name is
 * the place its dot should have in the first frame.
 */
namespace Tests.Widgets;

public class DepthTests : WidgetTest
{
    private sealed class Dot : UIWidget
    {
        public static readonly List<string> Order = [];
        protected override void Paint(UIBrush brush) => Order.Add(Node.Name);
    }

    [Fact]
    public void Next_depths_and_raising_follow_what_is_shown()
    {
        Assert.Equal(0, UIDepth.NextWidgetDepth(Root.AddChild("empty")));
        var screen = AddPanel(Root, "screen", 210);
        var overlay = AddPanel(Root, "overlay", 100_000);
        Add(screen, "a", depth: 4);
        Add(screen, "hidden", depth: 9).Active = false;
        var inner = AddPanel(screen, "inner", 215);
        Add(inner, "b", depth: 2);
        // The highest shown widget of screen is a at 4; the inactive one at 9 doesn't count.
        Assert.Equal(5, UIDepth.NextWidgetDepth(screen));
        Assert.Equal(100_001, UIDepth.NextPanelDepth(Root));
        // The limit itself is left out: overlay at 100,000 is passed over and inner at 215 gives
        // 216. With 215 as the limit inner goes too, and where no panel is below it the answer is
        // 0.
        Assert.Equal(216, UIDepth.NextPanelDepth(Root, 100_000));
        Assert.Equal(211, UIDepth.NextPanelDepth(Root, 215));
        Assert.Equal(0, UIDepth.NextPanelDepth(overlay, 1000));

        inner.Active = false;
        Assert.Equal(1, UIDepth.Raise(screen, 10));
        // Both panels move by 10, the inactive one too, which keeps the distance between them.
        Assert.Equal((220, 225), (screen.Get<UIPanel>()!.Depth, inner.Get<UIPanel>()!.Depth));
        var part = screen.Find("a")!;
        Add(part, "c", depth: 1);
        Assert.Equal(2, UIDepth.Raise(part, 10));
        // There is no panel at or below part, so its widgets move instead. a was still at 4, so
        // raising the panel had left it alone.
        Assert.Equal((14, 11), (part.Get<UIWidget>()!.Depth, part.Find("c")!.Get<UIWidget>()!.Depth));
        Assert.Equal(0, UIDepth.Raise(T.Stage.NewNode("elsewhere"), 10));
    }

    /// <summary>Panels by depth, widgets by depth inside them, the tree where depths are equal; fixed queues go by their number.</summary>
    [Fact]
    public void Drawing_follows_depth()
    {
        void Put(Node parent, string name, int depth = 0) => parent.AddChild(name).Add<Dot>().Depth = depth;
        var high = AddPanel(Root, "high", 9);
        Put(high, "5");
        var low = AddPanel(Root, "low", 3);
        Put(low, "3", 2);
        Put(low, "1");
        Put(low, "2");
        Put(AddPanel(low, "same", 3), "4");
        var effects = AddPanel(Root, "effects", 0);
        effects.Get<UIPanel>()!.FixedQueue = 3200;
        Put(effects, "6");
        string Draw()
        {
            // The list is static and outlives a draw, so without this the names of earlier frames
            // would add up.
            Dot.Order.Clear();
            T.Step();
            T.Stage.Draw();
            return string.Join("", Dot.Order);
        }
        Assert.Equal("123456", Draw());
        // At equal depth the tree decides, and 3 was added first; moving it to index 2 puts it
        // last again.
        low.Find("3")!.Get<UIWidget>()!.Depth = 0;
        Assert.Equal("312456", Draw());
        low.Find("3")!.Index = 2;
        Assert.Equal("123456", Draw());
        // Lifted in front of all for a while, with the sheet around it drawn anew meanwhile.
        var lifted = low.Find("2")!.Add<UIPanel>();
        lifted.Depth = 99;
        low.Find("3")!.Get<UIWidget>()!.Depth = 1;
        // 2 now belongs to a panel at 99 and comes after 5, but still before the fixed queue.
        // Removing that panel gives it back to low.
        Assert.Equal("134526", Draw());
        lifted.RemoveNow();
        Assert.Equal("123456", Draw());
        low.Get<UIPanel>()!.Alpha = 0;
        low.Find("1")!.SetParent(high, false);
        // Alpha 0 on low hides 2 and 3 and also 4 in the panel inside it. 1 has moved to high and
        // is drawn there, after 5.
        Assert.Equal("516", Draw());
    }
}
