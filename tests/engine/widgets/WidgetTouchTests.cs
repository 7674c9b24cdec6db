/*
 * Checks which widget gets a touch and what it is told, from single presses to clicks that destroy
 * their own screen. Tests put touch areas on the root with Add, step the stage, and then tap or
 * drag at points measured from the middle of the screen. Handlers write into local lists, strings
 * or counters, and the assertions compare these with the expected order. Time matters for double
 * clicks, long presses and blocked repeats, so steps between touches are part of what is tested.
 */
namespace Tests.Widgets;

public class WidgetTouchTests : WidgetTest
{
    /// <summary>
    /// Writes down each call as a word in the order it comes. Hovering is overridden to do nothing,
    /// which keeps it out of the expected strings.
    /// </summary>
    private sealed class Told : UIControl
    {
        public readonly List<string> All = [];
        protected override void OnHover(bool over) { }
        protected override void OnPress(bool pressed) => All.Add(pressed ? "press" : "release");
        protected override void OnClick() => All.Add("click");
        protected override void OnDoubleClick() => All.Add("double");
        protected override void OnLongPress() => All.Add("long");
        protected override void OnDragStart() => All.Add("dragstart");
        protected override void OnDrag(Vector2 delta) => All.Add("drag");
        protected override void OnDragEnd() => All.Add("dragend");
        protected override void OnDragOver() => All.Add("over");
        protected override void OnDragOut() => All.Add("out");
        protected override void OnSelect(bool selected) => All.Add(selected ? "select" : "deselect");
    }

    [Fact]
    public void A_finger_is_told_in_order()
    {
        var told = Add(Root, "a").Add<Told>();
        Add(Root, "b", 300);
        T.Step();
        Tap(0, 0);
        Tap(0, 0);
        // The second tap brings no second "select", because the widget is still selected, and
        // "double" follows its click.
        Assert.Equal("press select release click press release click double", string.Join(' ', told.All));
        told.All.Clear();
        Press(0, 0);
        Move(30, 0);
        // The widget reaches 50 to each side, so 30 is inside, 90 is outside and gives "out", and
        // 20 is inside again and gives "over".
        Move(90, 0);
        Move(20, 0);
        T.Release();
        Tap(300, 0);
        // The finger is let go over the widget, so a click follows even after a drag. The tap on b
        // then takes the selection away.
        Assert.Equal("press dragstart drag out drag over drag dragend release click deselect", string.Join(' ', told.All));
        told.All.Clear();
        Press(0, 0);
        T.Step(40);
        Assert.Equal("press select long", string.Join(' ', told.All));
    }

    [Fact]
    public void A_second_quick_click_does_not_reach_what_came_up_under_the_finger()
    {
        T.Stage.Pointer.DoubleClickSeconds = 0.35f;
        int again = 0, next = 0, once = 0;
        var shop = Add(Root, "shop").Add<UIButton>();
        var step = Add(Root, "step", 300).Add<UIButton>();
        var buy = Add(Root, "buy", 600).Add<UIButton>();
        // Lets only the first of two quick clicks through; the button works again later.
        buy.Once = true;
        // The first click puts a new button on top at the same place, where the second tap of the
        // pair then lands.
        shop.Click.Add(() => Add(Root, "over", depth: 9).Add<UIButton>().Click.Add(() => next++));
        step.Click.Add(() => again++);
        buy.Click.Add(() => once++);
        T.Step();
        foreach (int x in (int[])[0, 300, 600])
        {
            Tap(x, 0);
            Tap(x, 0);
        }
        // The plain button counts both taps, the one that came up under the finger none, and the
        // Once button one.
        Assert.Equal((2, 0, 1), (again, next, once));
        // After these steps a tap counts as a new click, both for the covering button and for the
        // Once button.
        T.Step(30);
        Tap(0, 0);
        Tap(600, 0);
        Assert.Equal((1, 2), (next, once));
    }

    [Fact]
    public void Touches_go_to_what_is_drawn_last()
    {
        string hit = "";
        void Hear(Node n) => UIEvents.Of(n).Click += x => hit = x.Name;
        var low = AddPanel(Root, "low", 1);
        // The panel's depth goes first: this widget has depth 0 in panel 2 and still beats depth 5
        // in panel 1.
        Hear(Add(AddPanel(Root, "high", 2), "high"));
        Hear(Add(low, "front", depth: 5));
        Hear(Add(low, "back", x: 20, depth: 3));
        Hear(Add(low, "later", x: 300));
        // Same place and same depth as "later", so the one added last wins.
        Hear(Add(low, "equal", x: 300));
        T.Step();
        Tap(0, 0);
        Assert.Equal("high", hit);
        T.Stage.Find("high")!.Active = false;
        Tap(0, 0);
        Assert.Equal("front", hit);
        // The node stays active, but without its touch area the touch goes through to "back",
        // which lies 20 to the side and still covers the point.
        T.Stage.Find("front")!.Get<UITouchArea>()!.Enabled = false;
        Tap(0, 0);
        Assert.Equal("back", hit);
        Tap(300, 0);
        Assert.Equal("equal", hit);
    }

    /// <summary>A click that closes its screen: later handlers still run, and the world behind never sees the touch.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_click_may_destroy_its_own_screen(bool atOnce)
    {
        var screen = AddPanel(Root, "screen", 5);
        var button = Add(screen, "button").Add<UIButton>();
        var heard = new List<string>();
        button.Click.Add(() => { if (atOnce) screen.DestroyNow(); else screen.Destroy(); });
        // Runs after the screen was destroyed by the handler before it, and must still find its
        // own button as the current one.
        button.Click.Add(() => heard.Add(T.Stage.UI.CurrentButton == button ? "second" : "no current button"));
        T.Step();
        Press(0, 0);
        Assert.False(T.Stage.Pointer.IsOnWidget(1));
        var seen = new List<bool>();
        T.Stage.NewNode("game").Add<Asker>().Ask = () => seen.Add(T.Stage.UI.IsOverWidget);
        T.Step();
        T.Release();
        Assert.Equal(["second"], heard);
        Assert.Null(T.Stage.UI.CurrentButton);
        Assert.True(screen.Destroyed);
        // In the step of the release the game node must still be told that a widget is under the
        // finger, though the screen is gone.
        Assert.True(seen[^1]);
        T.Step(10);
        Assert.False(seen[^1]);
    }

    /// <summary>
    /// Runs a given action in its frame call, so that a test can ask questions at the moment game
    /// code would.
    /// </summary>
    private sealed class Asker : Component
    {
        public Action Ask = () => { };
        protected override void OnFrame() => Ask();
    }

    [Fact]
    public void Handlers_keep_their_order_and_names()
    {
        var button = Add(Root, "button").Add<UIButton>();
        var heard = new List<string>();
        void First() => heard.Add("first");
        // Removes a handler while the list is being run, which must neither throw nor skip the
        // ones that follow.
        void Second() { heard.Add("second"); button.Click.Remove(First); }
        button.Click.Add(First);
        button.Click.Add(Second);
        button.Click.Add(First);
        button.Click.Add(new UIHandler(this, nameof(Note), 7));
        T.Step();
        Tap(0, 0);
        Tap(0, 0);
        // First is heard once though it was added twice, and not at all on the second tap, because
        // Second had removed it.
        Assert.Equal(["first", "second", "second"], heard);
        Assert.Equal([7, 7], _noted);
        Assert.NotNull(button.Click.Find(nameof(Note)));
        Assert.True(button.Click.Remove(nameof(Note)));
        button.isEnabled = false;
        Tap(0, 0);
        Assert.Equal(3, heard.Count);
    }

    private readonly List<int> _noted = [];
    /// <summary>
    /// Called through the UIHandler by its name with the stored 7, so its parameter has to stay an
    /// int.
    /// </summary>
    private void Note(int n) => _noted.Add(n);
}
