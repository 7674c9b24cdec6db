namespace Tests.Widgets;

/// <summary>A stage with a widget root, and short ways to put widgets on it. Screen points have their origin at the lower left.</summary>
public abstract class WidgetTest
{
    protected readonly TestStage T = new(new RecordingCanvas());
    protected readonly Node Root;

    protected WidgetTest() => Root = UIRoot.Create(T.Stage).Node;

    /// <summary>A touchable widget by its middle and size in widget units.</summary>
    protected static Node Add(Node parent, string name, float x = 0, float y = 0, int width = 100, int height = 100, int depth = 0)
    {
        var n = parent.AddChild(name);
        n.LocalPosition = new(x, y, 0);
        var w = n.Add<UIWidget>();
        (w.Width, w.Height, w.Depth) = (width, height, depth);
        n.Add<UITouchArea>();
        return n;
    }

    protected static Node AddPanel(Node parent, string name, int depth)
    {
        var n = parent.AddChild(name);
        n.Add<UIPanel>().Depth = depth;
        return n;
    }

    protected void Tap(float x, float y) => T.Tap(960 + x, 540 + y);
    protected void Press(float x, float y) => T.Press(960 + x, 540 + y);
    protected void Move(float x, float y) => T.Move(960 + x, 540 + y);
}
