namespace Engine;

public enum UIMovement { Horizontal, Vertical, Unrestricted, Custom }

/// <summary>Lets the player drag what lies below it inside its panel's clip, with momentum, and springs back at the ends.</summary>
public partial class UIScrollView : UIControl
{
    private UIPanel? _panel;

    public UIPanel Panel => _panel ??= Node.GetOrAdd<UIPanel>();
    public UIMovement Movement { get; set; } = UIMovement.Vertical;
    public Vector2 CustomMovement { get; set; }
    public Vector3 Momentum { get; set; }
    public float WheelAmount { get; set; }
    /// <summary>Called while the player drags; one listener.</summary>
    public Action? OnDragMove { get; set; }
    /// <summary>Called when a drag and its glide have ended; one listener.</summary>
    public Action? OnDragFinished { get; set; }
    /// <summary>Called when a drag reaches the end of the content.</summary>
    public Action? OnScrollEnd { get; set; }

    /// <summary>When set, this child alone is kept over the clip, instead of the whole content.</summary>
    public Node? _restriction { get; set; }
    /// <summary>Added to that child's width and height before it is kept.</summary>
    public float boundExtend { get; set; }

    public bool CanMoveHorizontally => Movement is UIMovement.Horizontal or UIMovement.Unrestricted || (Movement == UIMovement.Custom && CustomMovement.X != 0);
    public bool CanMoveVertically => Movement is UIMovement.Vertical or UIMovement.Unrestricted || (Movement == UIMovement.Custom && CustomMovement.Y != 0);

    /// <summary>Moves the content at once.</summary>
    public void MoveRelative(Vector3 offset)
    {
        Node.LocalPosition += offset;
        Panel.ClipOffset -= new Vector2(offset.X, offset.Y);
    }

    /// <summary>Brings the content back to its start.</summary>
    public void ResetPosition() => MoveRelative(new(Panel.ClipOffset, 0));

    /// <summary>Moves the child to the middle at once, as far as the ends allow.</summary>
    public void SetCenterChild(Node child)
    {
        var to = Node.ToLocal(child.Position) - new Vector3(Panel.FinalClip.Centre, 0);
        MoveRelative(new(CanMoveHorizontally ? -to.X : 0, CanMoveVertically ? -to.Y : 0, 0));
    }
}
