namespace Engine;

public enum UIMovement { Horizontal, Vertical, Unrestricted, Custom }

/// <summary>
/// Lets the player drag what lies below it inside its panel's clip, with momentum, and springs back at the ends. The panel
/// moves with the content while its clip stands still.
/// </summary>
public partial class UIScrollView : UIControl
{
    private UIPanel? _panel;

    private const float LongestFade = 28, RoomForMarks = 10;
    private bool _edgesChanged = true;

    public UIPanel Panel => _panel ??= Node.GetOrAdd<UIPanel>();
    public UIMovement Movement { get; set; } = UIMovement.Vertical;
    public Vector2 CustomMovement { get; set; }

    /// <summary>Lets content that fits into the clip be dragged too; it springs back.</summary>
    public bool DragsWhenItFits { get; set; }
    /// <summary>Where smaller content and the start lie: 0 is left and top, 1 right and bottom.</summary>
    public Vector2 StartAt { get; set; }

    /// <summary>Called while the player drags; one listener.</summary>
    public Action? OnDragMove { get; set; }
    /// <summary>Called when the player lets go; one listener.</summary>
    public Action? OnDragFinished { get; set; }
    /// <summary>Called when the player lets go beyond the end of the content.</summary>
    public Action? OnScrollEnd { get; set; }
    /// <summary>Called when the player turns the wheel on at the end of the content.</summary>
    public Action? OnWheelEnd { get; set; }

    /// <summary>When set, this child alone is kept over the clip, instead of the whole content.</summary>
    public Node? _restriction { get; set; }
    /// <summary>Added to that child's width and height before it is kept.</summary>
    public float boundExtend { get; set; }

    public bool CanMoveHorizontally => Movement is UIMovement.Horizontal or UIMovement.Unrestricted || (Movement == UIMovement.Custom && CustomMovement.X != 0);
    public bool CanMoveVertically => Movement is UIMovement.Vertical or UIMovement.Unrestricted || (Movement == UIMovement.Custom && CustomMovement.Y != 0);

    /// <summary>Around the shown widgets, in the view's own units.</summary>
    public Rect ContentBounds => UIBounds.Of(Node, Node, out var b, inside: true) ? b : default;

    /// <summary>True when the content is larger than the clip.</summary>
    public bool ShouldMove
    {
        get
        {
            var (b, clip) = (ContentBounds, Panel.LocalRect);
            return (CanMoveHorizontally && b.Width > clip.Width + 0.5f) || (CanMoveVertically && b.Height > clip.Height + 0.5f);
        }
    }

    /// <summary>Moves the content at once.</summary>
    public void MoveRelative(Vector3 offset)
    {
        Node.LocalPosition += offset;
        Panel.ClipOffset -= new Vector2(offset.X, offset.Y);
        _edgesChanged = true;
    }

    protected override void OnRefresh() => _edgesChanged = true;

    /// <summary>Rows came or went, or have other sizes.</summary>
    internal void ContentChanged() => _edgesChanged = true;

    /// <summary>Shows by a fading edge and a bar that the content goes on there. Only once for all changes of a frame.</summary>
    internal void ShowEdges()
    {
        // Pictures that are pulled in all directions end at the edge of the screen.
        if (!_edgesChanged || Movement == UIMovement.Unrestricted) return;
        Panel.Room = new(CanMoveHorizontally ? 0 : RoomForMarks, CanMoveVertically ? 0 : RoomForMarks);
        var (b, clip) = (ContentBounds, Panel.LocalRect);
        // A screen that pops in has no size at first.
        _edgesChanged = b.Width <= 0;
        if (!CanMoveVertically) return;
        Panel.Fade = new(Math.Clamp(b.Top - clip.Top, 0, LongestFade), Math.Clamp(clip.Y - b.Y, 0, LongestFade));
        PlaceBar(b, clip);
    }

    private Vector3 Allowed(Vector2 o) => new(CanMoveHorizontally ? o.X : 0, CanMoveVertically ? o.Y : 0, 0);

    /// <summary>Brings the content's start to the clip's.</summary>
    public void ResetPosition() => SetDragAmount(StartAt.X, StartAt.Y);

    /// <summary>Shows the content at a part of its way, 0 to 1; 0 is left and top.</summary>
    public void SetDragAmount(float x, float y)
    {
        StopMoving();
        var (b, clip) = (ContentBounds, Panel.LocalRect);
        if (b.Width <= 0 && b.Height <= 0) return;
        // Smaller content has no way to go; it rests at its start.
        float left = b.Width > clip.Width ? x : StartAt.X, top = b.Height > clip.Height ? y : StartAt.Y;
        var soft = Panel.ClipSoftness;
        MoveRelative(Allowed(new(
            clip.X + soft.X - b.X - (b.Width - clip.Width + 2 * soft.X) * left,
            clip.Top - soft.Y - b.Top + (b.Height - clip.Height + 2 * soft.Y) * top)));
    }

    /// <summary>Moves the child to the middle at once, as far as the ends allow.</summary>
    public void SetCenterChild(Node child)
    {
        var to = Node.ToLocal(child.Position);
        var centre = Panel.LocalRect.Centre;
        MoveRelative(Allowed(new(centre.X - to.X, centre.Y - to.Y)));
        RestrictWithinBounds(true);
    }

    /// <summary>Keeps a child (the content when none is given) over the clip, at once; true when it had to move.</summary>
    public bool restriction(Node? child)
    {
        if (!UIBounds.Of(Node, child ?? Node, out var b, inside: child == null)) return false;
        if (child != null && boundExtend != 0) b = new(b.X - boundExtend / 2, b.Y - boundExtend / 2, b.Width + boundExtend, b.Height + boundExtend);
        var by = Allowed(Panel.ConstrainOffset(new(b.X, b.Y), new(b.Right, b.Top)));
        if (by.LengthSquared() <= 0.1f) return false;
        MoveRelative(by);
        Momentum = new(MathF.Abs(by.X) > 0.01f ? 0 : Momentum.X, MathF.Abs(by.Y) > 0.01f ? 0 : Momentum.Y, 0);
        WheelAmount = 0;
        return true;
    }

    /// <summary>Brings the content back inside its ends, at once or by a spring; true when it has to move.</summary>
    public bool RestrictWithinBounds(bool atOnce)
    {
        if (_restriction.Alive()) return restriction(_restriction);
        var by = WayBack();
        if (by.LengthSquared() <= 0.1f) return false;
        if (atOnce)
        {
            StopMoving();
            MoveRelative(by);
        }
        else SpringTo(by);
        return true;
    }

    /// <summary>From where the content is to where it may rest.</summary>
    private Vector3 WayBack()
    {
        var (b, clip, soft) = (ContentBounds, Panel.LocalRect, Panel.ClipSoftness);
        if (b.Width <= 0 && b.Height <= 0) return default;
        var by = Panel.ConstrainOffset(new(b.X, b.Y), new(b.Right, b.Top));
        if (b.Width <= clip.Width - 2 * soft.X) by.X = clip.X + soft.X - b.X + (clip.Width - 2 * soft.X - b.Width) * StartAt.X;
        if (b.Height <= clip.Height - 2 * soft.Y) by.Y = clip.Top - soft.Y - b.Top - (clip.Height - 2 * soft.Y - b.Height) * StartAt.Y;
        return Allowed(by);
    }
}
