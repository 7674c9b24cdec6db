namespace Engine;

/// <summary>Keeps its object at a side of a container, also of one in the world seen by another camera.</summary>
public class UIAnchor : Component
{
    /// <summary>None is the whole screen.</summary>
    public Node? Container { get; set; }
    public UIPivot Side { get; set; } = UIPivot.Centre;
    public Vector2 PixelOffset { get; set; }
    /// <summary>In parts of the container's size.</summary>
    public Vector2 RelativeOffset { get; set; }
    /// <summary>Places it once and rests.</summary>
    public bool RunsOnce { get; set; }

    protected override void OnStart() => Apply();

    protected override void OnFrame()
    {
        if (!RunsOnce) Apply();
    }

    public void Apply()
    {
        var r = Container is { Destroyed: false } c ? UIRect.Of(c)?.LocalRect ?? default : new Rect(-UIRoot.Width / 2, -UIRoot.Height / 2, UIRoot.Width, UIRoot.Height);
        var part = UIWidget.PivotPart(Side) + RelativeOffset;
        var at = new Vector3(r.X + r.Width * part.X + PixelOffset.X, r.Y + r.Height * part.Y + PixelOffset.Y, 0);
        Node.Position = Container is { Destroyed: false } n ? n.ToWorld(at) : at;
    }
}
