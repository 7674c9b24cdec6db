namespace Engine;

/// <summary>Keeps its object at a side of a container, also of one in the world that another camera shows.</summary>
public class UIAnchor : Component
{
    /// <summary>None is all that the window shows.</summary>
    public Node? Container { get; set; }
    public UIPivot Side { get; set; } = UIPivot.Centre;
    /// <summary>In the units of the object's parent.</summary>
    public Vector2 PixelOffset { get; set; }
    /// <summary>In parts of the container's size.</summary>
    public Vector2 RelativeOffset { get; set; }
    /// <summary>Places it once and rests.</summary>
    public bool RunsOnce { get; set; }

    protected override void OnStart() => Apply();

    protected override void OnLateFrame()
    {
        if (!RunsOnce) Apply();
    }

    public void Apply()
    {
        var part = UIWidget.PivotPart(Side) + RelativeOffset;
        Vector2 onCanvas;
        if (Container == null) onCanvas = PointOf(Stage.Canvas.Window, part);
        else if (Container.Destroyed || Stage.World.ToCanvas(Container, BoxOf(Container)) is not { Width: > 0 } box) return;
        else onCanvas = PointOf(box, part);
        if (Node.Parent is not { } parent || Stage.World.ToLocal(parent, onCanvas) is not { } at) return;
        Node.LocalPosition = new(at + PixelOffset, Node.LocalPosition.Z);
    }

    private static Vector2 PointOf(in Rect box, Vector2 part) => new(box.X + part.X * box.Width, box.Y + (1 - part.Y) * box.Height);

    private static Rect BoxOf(Node n)
    {
        if (UIRect.Of(n) is { } r) return r.LocalRect;
        if (n.GetInChildren<Renderer>()?.PaintedBounds is not { IsEmpty: false } b) return new(0, 0, 0.001f, 0.001f);
        return new(b.Min.X, b.Min.Y, b.Size.X, b.Size.Y);
    }
}
