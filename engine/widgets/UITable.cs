namespace Engine;

/// <summary>Lays out children of different sizes, line by line.</summary>
public class UITable : UILayoutGroup
{
    private readonly List<(Node Row, Rect Size)> _cells = [];
    private readonly List<float> _widths = [], _heights = [];
    private UIRows? _rows;

    /// <summary>0 for any number: a single line.</summary>
    public int Columns { get; set; } = 1;
    /// <summary>Between columns and between lines.</summary>
    public Vector2 Gap { get; set; }

    /// <summary>
    /// Shows one row for each item, in place of what it showed before. A row stays with its item as long as the list has it, and
    /// what the player looks at stays where it is when items come and go above. Inside a scroll view only the rows in sight are
    /// there, so that a list may be as long as it likes.
    /// </summary>
    /// <param name="key">What makes an item the same one when it comes again.</param>
    /// <param name="fill">
    /// Sets all that a row shows: a row that was scrolled away comes back as another item's. It runs for every row in sight.
    /// </param>
    public void Show<TItem, TKey, TRow>(string template, IReadOnlyList<TItem> items, Func<TItem, TKey> key, Action<TRow, TItem> fill)
        where TKey : notnull where TRow : class
    {
        if (_rows is not UIRows<TItem, TKey, TRow> rows || rows.Template != template)
        {
            if (_rows == null) Stage.UI.Add(this);
            Node.ClearChildren();
            _rows = rows = new(this, template);
        }
        rows.Show(items, key, fill);
        rows.Make();
        repositionNowNotScrollView = true;
    }

    /// <summary>Lays out again when other rows have come into sight.</summary>
    internal void FollowScrollView()
    {
        if (_rows is { HasOthersInSight: true }) repositionNowNotScrollView = true;
    }

    protected override void MakeRows() => _rows?.Make();

    protected override Vector2 Measure()
    {
        if (_rows != null) return _rows.Size;
        _cells.Clear();
        _widths.Clear();
        _heights.Clear();
        foreach (var row in Node.ChildList)
        {
            if (!row.Active) continue;
            var size = SizeOf(row);
            int i = _cells.Count, column = Columns > 0 ? i % Columns : i;
            _cells.Add((row, size));
            if (column == _widths.Count) _widths.Add(0);
            if (column == 0) _heights.Add(0);
            _widths[column] = MathF.Max(_widths[column], size.Width);
            _heights[^1] = MathF.Max(_heights[^1], size.Height);
        }
        return new(Total(_widths, Gap.X), Total(_heights, Gap.Y));
    }

    internal static float Total(List<float> parts, float gap)
    {
        float sum = gap * Math.Max(0, parts.Count - 1);
        foreach (float p in parts) sum += p;
        return sum;
    }

    protected override void Arrange(Vector2 corner)
    {
        _rows?.Arrange(corner);
        float x = corner.X, y = corner.Y;
        for (int i = 0, line = 0; i < _cells.Count; i++)
        {
            int column = Columns > 0 ? i % Columns : i;
            if (column == 0 && i > 0)
            {
                x = corner.X;
                y -= _heights[line++] + Gap.Y;
            }
            var (row, size) = _cells[i];
            Put(row, size, x, y);
            x += _widths[column] + Gap.X;
        }
        _cells.Clear();
    }
}

/// <summary>Lays out children in the middle of equal cells.</summary>
public class UIGrid : UILayoutGroup
{
    private readonly List<(Node Row, Rect Size)> _cells = [];
    private Vector2 _cell;

    /// <summary>Cells in a line before the next begins; 0 for any number.</summary>
    public int MaxPerLine { get; set; }
    /// <summary>Fills columns first.</summary>
    public bool Vertical { get; set; }
    /// <summary>0 takes the widest child's.</summary>
    public float CellWidth { get; set; }
    public float CellHeight { get; set; }

    protected override Vector2 Measure()
    {
        _cells.Clear();
        var most = Vector2.Zero;
        foreach (var row in Node.ChildList)
        {
            if (!row.Active) continue;
            var size = SizeOf(row);
            _cells.Add((row, size));
            most = Vector2.Max(most, new(size.Width, size.Height));
        }
        _cell = new(CellWidth > 0 ? CellWidth : most.X, CellHeight > 0 ? CellHeight : most.Y);
        int along = MaxPerLine > 0 ? Math.Min(MaxPerLine, _cells.Count) : _cells.Count;
        int lines = along == 0 ? 0 : (_cells.Count + along - 1) / along;
        return Vertical ? new(lines * _cell.X, along * _cell.Y) : new(along * _cell.X, lines * _cell.Y);
    }

    protected override void Arrange(Vector2 corner)
    {
        for (int i = 0; i < _cells.Count; i++)
        {
            int along = MaxPerLine > 0 ? i % MaxPerLine : i, line = MaxPerLine > 0 ? i / MaxPerLine : 0;
            var (x, y) = Vertical ? (line, along) : (along, line);
            var (row, size) = _cells[i];
            Put(row, size, corner.X + x * _cell.X + (_cell.X - size.Width) / 2, corner.Y - y * _cell.Y - (_cell.Y - size.Height) / 2);
        }
        _cells.Clear();
    }
}
