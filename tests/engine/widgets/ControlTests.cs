/*
 * Drives toggles, inputs, sliders, buttons, tweens and anchors through a test stage, as a player
 * or a screen's code would. Nodes are added under Root, T.Step lets time pass, and Tap, Press,
 * Move and the keyboard stand for the player. Callbacks write into _heard, and Heard returns and
 * empties it, so each check sees only what was reported since the one before.
 */
namespace Tests.Widgets;

public class ControlTests : WidgetTest
{
    private readonly List<string> _heard = [];
    private string Heard()
    {
        string all = string.Join(' ', _heard);
        _heard.Clear();
        return all;
    }

    [Fact]
    public void Toggles_report_once_when_they_start_and_are_on_one_at_a_time()
    {
        UIToggle Tab(string name, int group)
        {
            var t = Add(Root, name, _heard.Count).Add<UIToggle>();
            t.Group = group;
            t.Shows = Root.AddChild(name + "-pane");
            t.Change.Add(() => _heard.Add(name + (t.Value ? "+" : "-")));
            return t;
        }
        var (a, b, other) = (Tab("a", 1), Tab("b", 1), Tab("other", 2));
        (a.StartsActive, other.StartsActive) = (true, true);
        // b is switched on before the first step, so it beats a, which was to start active in the
        // same group. a therefore reports "-", and other is untouched in its own group.
        b.Value = true;
        Assert.True(b.Value);
        Assert.False(a.Value);
        T.Step();
        Assert.Equal("a- b+ other+", Heard());
        Assert.Equal((false, true), (a.Shows!.Active, b.Shows!.Active));
        b.Value = true;
        Assert.Equal("", Heard());
        a.Value = true;
        // The toggle that goes off reports before the one that comes on, so a listener never hears
        // of two being on.
        Assert.Equal("b- a+", Heard());
        // With false as its second argument Set reports nothing, not even for a, which still goes
        // off.
        b.Set(true, false);
        Assert.Equal("", Heard());
        Assert.Equal((false, true, true), (a.Value, b.Value, other.Value));
    }

    [Fact]
    public void The_next_text_is_the_next_one_in_sight()
    {
        UIInput Field(string name, float x, float y) => Add(Root, name, x, y).Add<UIInput>();
        // The fields are created out of order, so the tree can't supply the answer. second lies 3
        // higher than first but counts as the same row, where the left one comes first. covered
        // would be the topmost, but the node in front of it takes it out.
        var (last, second, first, covered) = (Field("last", 0, -200), Field("second", 200, 3), Field("first", 0, 0), Field("covered", -400, 300));
        Add(Root, "cover", -400, 300, depth: 5);
        T.Step();
        first.IsSelected = true;
        foreach (var next in (UIInput[])[second, last, first])
        {
            T.Stage.UI.SelectNextInput(false);
            Assert.True(next.IsSelected);
        }
        // true goes backwards, from first round to last.
        T.Stage.UI.SelectNextInput(true);
        Assert.True(last.IsSelected);
        Assert.False(covered.IsSelected);
    }

    [Fact]
    public void Bars_keep_to_their_range_and_sliders_follow_the_finger()
    {
        var slider = Add(Root, "slider", width: 200).Add<UISlider>();
        slider.Change.Add(() => _heard.Add($"{slider.Value:0.##}"));
        slider.Set(0.5f, false);
        T.Step();
        Assert.Equal("0.5", Heard());
        // Setting 0.5 again is silent, 2 is held to 1, 7 changes nothing after that, and -3 is
        // held to 0. NaN must not show up as a value.
        foreach (float v in (float[])[0.5f, 2, 7, float.NaN, -3]) slider.Value = v;
        Assert.Equal("1 0", Heard());
        // The bar is 200 wide around 0, so -50 is a quarter of the way and 50 three quarters; 500
        // is held to the end.
        Press(-50, 0);
        Move(50, 0);
        Move(500, 0);
        T.Release();
        Assert.Equal("0.25 0.75 1", Heard());

        var thumb = slider.Node.AddChild("thumb");
        thumb.Add<UITouchArea>().Enabled = false;
        slider.Thumb = thumb;
        // With this thumb set, a tap on the bar no longer moves the value; without it, -50 gave
        // 0.25.
        Tap(-50, 0);
        Assert.Equal(1, slider.Value);
    }

    [Fact]
    public void Inputs_type_within_their_limits()
    {
        var input = Add(Root, "input", width: 300).Add<UIInput>();
        input.Node.AddChild("label").Add<UILabel>();
        Assert.Null(input.Value);
        (input.Limit, input.Takes) = (6, static letter => letter.Value != ' ');
        input.Change.Add(() =>
        {
            _heard.Add(input.Value!);
            // Setting the value inside its own callback must not report again, or this would never
            // end.
            input.Value = input.Value!.ToUpperInvariant();
        });
        input.Submit.Add(() => _heard.Add("done"));
        T.Step();
        // Nothing is selected yet, so these letters go nowhere.
        T.Stage.Keyboard.Type("lost");
        Tap(0, 0);
        T.Stage.Keyboard.Type("a b");
        T.Stage.Keyboard.Compose("ㅎ", 1);
        // "AB" leaves room for four of the limit's six letters, so "!y" is dropped. The composed ㅎ
        // before it is never reported.
        T.Stage.Keyboard.Type("한글_x!y");
        T.Step();
        Assert.Equal("AB한글_X", input.Value);
        T.Stage.Keyboard.Press(EditKey.Enter);
        Assert.Equal("ab AB한글_x done", Heard());
        Assert.False(input.IsSelected);
        T.Stage.Keyboard.Type("z");
        Assert.Equal("AB한글_X", input.Value);
    }

    [Fact]
    public void A_double_click_marks_the_number_that_the_next_one_replaces()
    {
        var input = Add(Root, "input", width: 300).Add<UIInput>();
        input.Node.AddChild("label").Add<UILabel>();
        input.Value = "477";
        T.Step();
        // Two taps on one spot without a step between them count as a double click.
        Tap(0, 0);
        Tap(0, 0);
        T.Stage.Keyboard.Type("12");
        Assert.Equal("12", input.Value);
    }

    [Fact]
    public void What_is_marked_right_after_a_click_stays_marked()
    {
        var input = Add(Root, "input", width: 300).Add<UIInput>();
        input.Node.AddChild("label").Add<UILabel>().Width = 300;
        input.Value = "one two";
        T.Step();
        Tap(0, 0);
        // This press follows the tap at once but must start a drag. The blank in the marked text
        // shows that it spans both words.
        Press(-140, 0);
        Move(140, 0);
        string marked = T.Stage.Keyboard.Entry!.Marked;
        T.Release();
        Assert.Equal(marked, T.Stage.Keyboard.Entry.Marked);
        Assert.Contains(' ', marked);
    }

    [Fact]
    public void A_button_colour_holds_in_every_state()
    {
        var n = Add(Root, "blind");
        var button = n.Add<UIButtonColor>();
        T.Step();
        button.AlldefaultColor = Colour.Black;
        // The new colour fades in, so after 3 steps it is still on its way.
        T.Step(3);
        Assert.InRange(n.Get<UIWidget>()!.Colour.R, 0.1f, 0.9f);
        T.Step(10);
        Press(0, 0);
        T.Step(10);
        Assert.Equal(Colour.Black, n.Get<UIWidget>()!.Colour);
    }

    [Fact]
    public void Tweens_run_from_what_is_now_and_call_back_once()
    {
        var n = Add(Root, "n");
        n.LocalPosition = new(10, 0, 0);
        var t = UITweens.Move(n, 0.2f, new(20, 0, 0));
        t.Delay = 0.1f;
        t.Finished.Add(() => _heard.Add("done"));
        T.Step(5);
        // The delay is not over yet, so the node hasn't moved. It then runs from the 10 it stands
        // at, and going back calls Finished once more.
        Assert.Equal(10, n.LocalPosition.X, 0.01f);
        T.Step(6);
        Assert.InRange(n.LocalPosition.X, 14, 17);
        T.Step(20);
        Assert.Equal((20, "done"), (n.LocalPosition.X, Heard()));
        t.PlayReverse();
        T.Step(20);
        Assert.Equal((10, "done"), (n.LocalPosition.X, Heard()));
    }

    [Fact]
    public void Edges_follow_until_released()
    {
        var target = Add(Root, "target", 100, 0, 200, 60);
        var line = Add(Root, "line", 0, 0, 10, 4);
        var w = line.Get<UIWidget>()!;
        w.LeftAnchor.Set(target, 0, -4);
        w.RightAnchor.Set(target, 1, 4);
        w.UpdateAnchors();
        // The target spans 0 to 200, so the line spans -4 to 204: 208 wide around 100. Its height
        // has no anchor and stays 4.
        Assert.Equal((208, 4, 100f), (w.Width, w.Height, line.LocalPosition.X));
        target.Get<UIWidget>()!.Width = 100;
        line.LocalPosition = default;
        T.Step();
        // The target now spans 50 to 150, which gives 46 to 154. The step also puts back the
        // position that was overwritten.
        Assert.Equal((108, 100f), (w.Width, line.LocalPosition.X));
        w.ReleaseAnchors();
        line.LocalPosition = default;
        T.Step();
        Assert.Equal(0, line.LocalPosition.X);
    }
}
