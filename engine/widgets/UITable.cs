namespace Engine;

/// <summary>What tables and grids share: when to lay out, and what happens around it.</summary>
public abstract class UILayoutGroup : Component
{
    /// <summary>The ordinary layout puts the enclosing scroll view back to its start.</summary>
    public bool ResetsScrollView { get; set; }
    /// <summary>Moves the whole group so that it lies inside the panel's clip.</summary>
    public bool KeepsWithinPanel { get; set; }
    /// <summary>Keeps the enclosing scroll view's content in bounds after the layout.</summary>
    public bool RestrictsScrollView { get; set; } = true;
    /// <summary>Called after each layout.</summary>
    public UIHandlers Repositioned { get; } = new();

    /// <summary>Lays out now.</summary>
    public void Reposition()
    {
        _pending = _pendingStill = false;
        Arrange();
        Repositioned.Run(Node);
    }

    /// <summary>Lays out with this frame's layout; asked for twice it still runs once.</summary>
    public bool RepositionNow { set { if (value) _pending = true; } }

    /// <summary>The same without moving the enclosing scroll view.</summary>
    public bool repositionNowNotScrollView { set { if (value) _pendingStill = true; } }

    private bool _pending, _pendingStill;

    protected override void OnLateFrame()
    {
        if (_pending || _pendingStill) Reposition();
    }

    protected override void OnStart() => RepositionNow = true;

    protected abstract void Arrange();

    /// <summary>The shown children in order.</summary>
    public List<Node> Rows => Node.Children.Where(static c => c.Active).ToList();
}

/// <summary>Lays out children of different sizes, line by line.</summary>
public class UITable : UILayoutGroup
{
    /// <summary>0 for any number.</summary>
    public int Columns { get; set; } = 1;
    public Vector2 Padding { get; set; }

    protected override void Arrange()
    {
        float y = 0;
        foreach (var row in Rows)
        {
            if (!UIBounds.Of(row, row, out var b)) continue;
            row.LocalPosition = new(-b.X + Padding.X, y - b.Top - Padding.Y, row.LocalPosition.Z);
            y -= b.Height + 2 * Padding.Y;
        }
    }
}

/// <summary>Lays out children in equal cells.</summary>
public class UIGrid : UILayoutGroup
{
    /// <summary>Cells in a line before the next begins; 0 for any number.</summary>
    public int MaxPerLine { get; set; }
    /// <summary>Fills columns first.</summary>
    public bool Vertical { get; set; }
    public float CellWidth { get; set; } = 200;
    public float CellHeight { get; set; } = 200;

    protected override void Arrange()
    {
        int i = 0;
        foreach (var cell in Rows)
        {
            int a = MaxPerLine > 0 ? i % MaxPerLine : i, b = MaxPerLine > 0 ? i / MaxPerLine : 0;
            var (x, y) = Vertical ? (b, a) : (a, b);
            cell.LocalPosition = new(x * CellWidth, -y * CellHeight, cell.LocalPosition.Z);
            i++;
        }
    }
}
