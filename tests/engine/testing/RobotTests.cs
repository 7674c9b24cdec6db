/*
 * Tries out the Robot, which works the interface as a player would, and ScreenCheck, which looks
 * for visible faults. The constructor sets up a stage with a UI root, and Widget hangs touchable
 * squares under it. The robot steps the stage itself, so a test needs no loop of its own to get a
 * tap or typed text through.
 */
namespace Tests;

public class RobotTests
{
    private readonly Stage _stage = new();
    private readonly Robot _robot;
    private readonly Node _root;

    public RobotTests()
    {
        _robot = new(_stage);
        _root = UIRoot.Create(_stage).Node;
    }

    /// <summary>
    /// The place is relative to the root and the size holds for both directions, so two widgets at
    /// the same x lie over each other.
    /// </summary>
    private Node Widget<T>(string name, int x, int size) where T : Component, new()
    {
        var n = _root.AddChild(name);
        n.LocalPosition = new(x, 0, 0);
        n.Add<UIWidget>().SetSize(size, size);
        n.Add<UITouchArea>();
        n.Add<T>();
        return n;
    }

    [Fact]
    public void It_taps_what_a_finger_could_and_says_what_is_in_the_way()
    {
        int clicks = 0;
        UIEvents.Of(Widget<UIButton>("btn", 300, 50)).Click += _ => clicks++;
        _robot.Tap("btn");
        Assert.Equal(1, clicks);

        var cover = Widget<UIButton>("cover", 300, 200);
        // The cover is larger, at the same place and higher in depth, so it would get the touch.
        // The robot must give up and name it rather than click the button behind it.
        cover.Get<UIWidget>()!.Depth = 5;
        Assert.Contains("cover to uncover", Assert.Throws<TimeoutException>(() => _robot.Tap("btn", 5)).Message);
        cover.DestroyNow();
        Widget<UIButton>("far", 3000, 50);
        Assert.Contains("on the screen", Assert.Throws<TimeoutException>(() => _robot.Tap("far", 5)).Message);
        // Neither failed tap may have reached a button.
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void It_types_into_an_input()
    {
        var input = Widget<UIInput>("name", 0, 60).Get<UIInput>()!;
        input.Node.AddChild("label").Add<UILabel>();
        _robot.Type("name", "Karl");
        // Goes to the input that the typing before left in use, so Karl becomes Kar.
        _robot.Press(EditKey.Backspace);
        Assert.Equal("Kar", input.Value);
        Assert.Throws<InvalidOperationException>(() => { Widget<UIButton>("btn", 300, 50); _robot.Type("btn", "x"); });
    }

    [Fact]
    public void Faults_on_a_screen_are_found()
    {
        Widget<UIButton>("frame", 0, 100).Add<UISprite>().SpriteName = "no such picture";
        var label = _root.AddChild("label").Add<UILabel>();
        label.SetSize(80, 30);
        (label.Overflow, label.Text) = (UIOverflow.Clamp, "much too long for its place");
        _root.AddChild("off").Add<UILabel>().Text = "x";
        _root.Find("off")!.LocalPosition = new(990, 0, 0);
        var tiny = _root.AddChild("tiny").Add<UILabel>();
        tiny.SetSize(100, 30);
        (tiny.MaxLines, tiny.Text) = (1, "too much to be read");
        // One step comes before the check, so that it looks at a screen that has been through a
        // frame.
        _robot.Step();
        var found = ScreenCheck.Problems(_stage);
        // Four widgets have one fault each: a missing picture, text cut off by its box, a place
        // off the screen, and text shrunk too far to fit one line. The exact count also catches a
        // fault reported twice or a false one.
        Assert.Equal(4, found.Count);
        Assert.Contains(found, p => p.StartsWith("frame: there is no picture"));
        Assert.Contains(found, p => p.StartsWith("label") && p.EndsWith("is cut off"));
        Assert.Contains(found, p => p.StartsWith("tiny") && p.EndsWith("too small to read"));
        Assert.Contains("off lies outside the screen", found);
    }
}
