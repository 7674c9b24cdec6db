/*
 * Turns up to four edge anchors into a new size and position for the rectangle. Reading an anchor
 * property creates the edge and registers this rectangle with the stage's UI; UpdateAnchors then
 * works out the edges in the parent's units.
 */
namespace Engine;

/// <summary>Edge anchors: a followed edge snaps back every frame until it is released.</summary>
public abstract partial class UIRect
{
    private UIEdge? _left, _right, _bottom, _top;

    public UIEdge LeftAnchor => _left ??= Follow(0);
    public UIEdge RightAnchor => _right ??= Follow(1);
    public UIEdge BottomAnchor => _bottom ??= Follow(0);
    public UIEdge TopAnchor => _top ??= Follow(1);

    public bool IsAnchored => _left?.Target != null || _right?.Target != null || _bottom?.Target != null || _top?.Target != null;

    private UIEdge Follow(float relative)
    {
        Stage.UI.Anchored(this);
        return new() { Relative = relative };
    }

    public void ReleaseAnchors() => _left = _right = _bottom = _top = null;

    /// <summary>Applies the anchors at once instead of with the frame's layout.</summary>
    public void UpdateAnchors()
    {
        if (!IsAnchored) return;
        var own = RectInParent;
        float l = Edge(_left, own.X, false), r = Edge(_right, own.Right, false);
        float b = Edge(_bottom, own.Y, true), t = Edge(_top, own.Top, true);
        // Edges that cross give a size of 0, not a negative one, starting at the left or bottom
        // edge.
        var next = new Rect(l, b, MathF.Max(0, r - l), MathF.Max(0, t - b));
        if (next == own) return;
        // The size goes first, because PutAt reads LocalRect, which Resize may change.
        Resize(next.Width, next.Height);
        PutAt(next.X, next.Y);
    }

    private float Edge(UIEdge? edge, float present, bool upright)
    {
        // An edge without a living target stays where it is.
        if (edge?.Target is not { Destroyed: false } target) return present;
        var r = Of(target)?.LocalRect ?? default;
        var p = target.ToWorld(new(r.X + r.Width * edge.Relative, r.Y + r.Height * edge.Relative, 0));
        if (Node.Parent != null) p = Node.Parent.ToLocal(p);
        // Only the target's place is rounded: 49.6 with Absolute 10 gives 60.
        return MathF.Round(upright ? p.Y : p.X) + edge.Absolute;
    }
}
