using System.Globalization;

namespace Rules;

/// <summary>
/// One row of a design table. Columns are read by name; an absent column, or a cell of a kind
/// that cannot be read as asked, gives the neutral value instead of stopping the game.
/// </summary>
public sealed class DesignRow
{
    private readonly Columns _columns;
    private readonly Cell[] _cells;

    internal DesignRow(Columns columns, Cell[] cells)
    {
        _columns = columns;
        _cells = cells;
    }

    /// <summary>Column names in the order of the file.</summary>
    public IReadOnlyList<string> ColumnNames => _columns.Names;

    public bool Has(string column) => Find(column).Kind != CellKind.None;
    public bool Has(string prefix, int number) => Find(prefix, number).Kind != CellKind.None;

    public int Int(string column) => Find(column).ToInt();
    /// <summary>The cell of a numbered column, such as "need_code_" 3.</summary>
    public int Int(string prefix, int number) => Find(prefix, number).ToInt();
    /// <summary>The cell of a column named by a number alone, such as an ability code.</summary>
    public int Int(int column) => Find("", column).ToInt();

    public long Long(string column) => Find(column).ToLong();
    public long Long(string prefix, int number) => Find(prefix, number).ToLong();

    public double Real(string column) => Find(column).ToReal();
    public double Real(string prefix, int number) => Find(prefix, number).ToReal();

    public string Text(string column) => Find(column).ToText();
    public string Text(string prefix, int number) => Find(prefix, number).ToText();

    /// <summary>A copy with text columns added or replaced.</summary>
    public DesignRow With(params ReadOnlySpan<(string Column, string Text)> added)
    {
        var row = new RowBuilder(this);
        foreach (var (column, text) in added)
            row.Set(column, Cell.Of(text));
        return row.Build();
    }

    internal Cell CellAt(int index) => _cells[index];

    internal Cell Find(ReadOnlySpan<char> column) =>
        _columns.TryFind(column, out int index) ? _cells[index] : default;

    private Cell Find(string prefix, int number)
    {
        Span<char> name = stackalloc char[64];
        return name.TryWrite(CultureInfo.InvariantCulture, $"{prefix}{number}", out int length)
            ? Find(name[..length])
            : default;
    }
}

/// <summary>The column names that rows of one table share.</summary>
internal sealed class Columns
{
    private readonly Dictionary<string, int> _indexes = [];
    private readonly Dictionary<string, int>.AlternateLookup<ReadOnlySpan<char>> _lookup;

    public Columns(string[] names)
    {
        Names = names;
        for (int i = 0; i < names.Length; i++)
            _indexes[names[i]] = i;
        _lookup = _indexes.GetAlternateLookup<ReadOnlySpan<char>>();
    }

    public string[] Names { get; }

    public bool TryFind(ReadOnlySpan<char> name, out int index) => _lookup.TryGetValue(name, out index);
}

/// <summary>Puts a row together from the columns of others.</summary>
internal sealed class RowBuilder
{
    private readonly List<string> _names;
    private readonly List<Cell> _cells = [];

    public RowBuilder(DesignRow start)
    {
        _names = [.. start.ColumnNames];
        for (int i = 0; i < _names.Count; i++)
            _cells.Add(start.CellAt(i));
    }

    public void Set(string column, Cell cell)
    {
        int index = _names.IndexOf(column);
        if (index >= 0)
        {
            _cells[index] = cell;
            return;
        }
        _names.Add(column);
        _cells.Add(cell);
    }

    public DesignRow Build() => new(new Columns([.. _names]), [.. _cells]);
}
