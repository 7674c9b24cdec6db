namespace Engine;

/// <summary>Draws the widgets below it (down to the next panel) as one sheet, above panels of lower depth; can cut them off at a rectangle.</summary>
public sealed partial class UIPanel : UIRect
{
    private int _depth;

    public int Depth
    {
        get => _depth;
        set
        {
            if (_depth == value) return;
            _depth = value;
            Stage.UI.PanelsChanged();
        }
    }

    /// <summary>For a panel in the world: its place among the sprites there.</summary>
    public int SortingOrder
    {
        get => Sheet?.SortingOrder ?? _sortingOrder;
        set
        {
            _sortingOrder = value;
            Sheet?.SortingOrder = value;
        }
    }

    /// <summary>For a panel in the world: the layer that its order counts in.</summary>
    public string SortingLayer
    {
        get => Sheet?.SortingLayer ?? _sortingLayer;
        set
        {
            _sortingLayer = value;
            Sheet?.SortingLayer = value;
        }
    }

    private int _sortingOrder;
    private string _sortingLayer = SortingLayers.Standard;

    /// <summary>Drawn and touched also beside the screen, where the window has another shape; so are the panels below it.</summary>
    public bool Beyond { get; set; }

    /// <summary>Cuts off what reaches over the clip rectangle.</summary>
    public bool Clips { get; set; }
    public Vector2 ClipCentre { get; set; }
    public Vector2 ClipSize { get; set; } = new(UIRoot.Width, UIRoot.Height);
    /// <summary>How far the rectangle has been moved against the panel; scroll views move both, so that it stands still.</summary>
    public Vector2 ClipOffset { get; set; }
    /// <summary>Moves what lies on it.</summary>
    internal UIScrollView? Scrolled { get; set; }
    /// <summary>How far before its upper and lower edge content fades, because more of it follows there.</summary>
    internal Vector2 Fade { get; set; }
    /// <summary>How far marks may reach over the edges to which nothing is scrolled.</summary>
    internal Vector2 Room { get; set; }
    /// <summary>Kept free at the edges when content is brought inside.</summary>
    public Vector2 ClipSoftness { get; set; }

    /// <summary>The rectangle drawn in, by centre and size in the panel's units.</summary>
    public (Vector2 Centre, Vector2 Size) FinalClip => (ClipCentre + ClipOffset, ClipSize);

    public override Rect LocalRect
    {
        get
        {
            var (c, s) = FinalClip;
            return new(c.X - s.X / 2, c.Y - s.Y / 2, s.X, s.Y);
        }
    }

    internal override void Resize(float width, float height) => ClipSize = new(width, height);

    /// <summary>The way a rectangle (in the panel's units) must move to lie inside the clip; a larger one must cover it.</summary>
    public Vector2 ConstrainOffset(Vector2 min, Vector2 max)
    {
        var r = LocalRect;
        return new(
            Constrain(min.X, max.X, r.X + ClipSoftness.X, r.Right - ClipSoftness.X),
            Constrain(min.Y, max.Y, r.Y + ClipSoftness.Y, r.Top - ClipSoftness.Y));
    }

    private static float Constrain(float min, float max, float from, float to)
    {
        if (max - min > to - from) return min > from ? from - min : max < to ? to - max : 0;
        return min < from ? from - min : max > to ? to - max : 0;
    }

    /// <summary>Moves an object so that its widgets lie inside the clip; true when it had to move.</summary>
    public bool ConstrainTarget(Node target)
    {
        if (!UIBounds.Of(Node, target, out var b)) return false;
        var o = ConstrainOffset(new(b.X, b.Y), new(b.Right, b.Top));
        if (o.LengthSquared() < 0.01f) return false;
        target.Position += Vector3.TransformNormal(new(o, 0), Node.World);
        return true;
    }
}
