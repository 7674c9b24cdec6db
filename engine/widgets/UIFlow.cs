namespace Engine;

public enum UIFlowKind
{
    /// <summary>Children stay where they are; only pinned ones are placed.</summary>
    Free,
    Row, Column, Grid,
}

/// <summary>Across the flow's direction. Only children without a size of their own are stretched.</summary>
public enum UICross { Stretch, Start, Centre, End }

/// <summary>Where children go when there is room left along the flow's direction.</summary>
public enum UISpread { Start, Centre, End, Between }

/// <summary>How one rectangle is treated by the flow around it.</summary>
public sealed class UISlot
{
    /// <summary>Its share of the room left over.</summary>
    public float Grow { get; set; }
    public UICross? Align { get; set; }

    /// <summary>Distances to the container's edges. With any of them set the flow passes over it; two opposite ones stretch it.</summary>
    public float? Left { get; set; }
    public float? Right { get; set; }
    public float? Top { get; set; }
    public float? Bottom { get; set; }
    /// <summary>Added to a pinned place, x right and y up.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>Pinned to the container's middle where no edge is given.</summary>
    public bool Pinned { get; set; }

    public bool IsPinned => Pinned || Left != null || Right != null || Top != null || Bottom != null;
}

/// <summary>
/// Places the children of a widget in a row, a column or a grid, and sizes the widget by them where it has no size of its
/// own. Runs with the frame's layout whenever a text or a child changed its size, came or went.
/// </summary>
public sealed partial class UIFlow : Component
{
    internal bool Waiting;

    public UIFlowKind Kind { get; set; }
    public Border Padding { get; set; }
    /// <summary>Between children; y between the lines of a grid.</summary>
    public Vector2 Gap { get; set; }
    /// <summary>Of a grid.</summary>
    public int Columns { get; set; } = 2;
    /// <summary>A row that goes on in the next line when it is full.</summary>
    public bool Wraps { get; set; }
    /// <summary>None stretches the children of columns and grids and centres those of rows.</summary>
    public UICross? Align { get; set; }
    public UISpread Spread { get; set; }

    private UIRect Box => UIRect.Of(Node)!;

    protected override void OnEnable() => Stage.UI.Flow(this);

    /// <summary>Lays out now instead of with the frame.</summary>
    public void LayOut()
    {
        if (UIRect.Of(Node) is not { } box) return;
        var r = box.LocalRect;
        Stage.UI.Arranging++;
        try
        {
            SetWidths(box.AutoWidth ? ContentWidth() : r.Width);
            Arrange(box.AutoHeight ? ContentHeight() : box.LocalRect.Height);
        }
        finally { Stage.UI.Arranging--; }
        if (box.LocalRect != r) Stage.UI.RowChanged(Node);
    }
}
