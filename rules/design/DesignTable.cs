using System.Globalization;
using System.Text.Json;

namespace Rules;

/// <summary>
/// The rows of one table under their key texts, in the order of the file. A key is the decimal text
/// of a code, or a code and a level joined by a bar ("40100101|3").
/// </summary>
public sealed class DesignTable
{
    private readonly Dictionary<string, int> _indexes = [];
    private readonly Dictionary<string, int>.AlternateLookup<ReadOnlySpan<char>> _lookup;
    private readonly List<string> _keys = [];
    private readonly List<DesignRow> _rows = [];

    private DesignTable() => _lookup = _indexes.GetAlternateLookup<ReadOnlySpan<char>>();

    public IReadOnlyList<string> Keys => _keys;
    public IReadOnlyList<DesignRow> Rows => _rows;

    public DesignRow? Find(ReadOnlySpan<char> key) => _lookup.TryGetValue(key, out int index) ? _rows[index] : null;

    public DesignRow? Find(int code)
    {
        Span<char> key = stackalloc char[16];
        code.TryFormat(key, out int length, provider: CultureInfo.InvariantCulture);
        return Find(key[..length]);
    }

    public DesignRow? Find(int code, int level)
    {
        Span<char> key = stackalloc char[32];
        code.TryFormat(key, out int bar, provider: CultureInfo.InvariantCulture);
        key[bar] = '|';
        level.TryFormat(key[(bar + 1)..], out int length, provider: CultureInfo.InvariantCulture);
        return Find(key[..(bar + 1 + length)]);
    }

    /// <summary>Reads a JSON array of row objects. Rows without their key cells are left out.</summary>
    /// <exception cref="JsonException">The text is no array of objects.</exception>
    public static DesignTable Read(ReadOnlySpan<byte> json, TableKey key)
    {
        var table = new DesignTable();
        foreach (var row in RowReader.Read(json))
            table.Add(row, key);
        return table;
    }

    private void Add(DesignRow row, TableKey key)
    {
        if (!row.Has(key.First) || (key.Second != null && !row.Has(key.Second)))
            return;
        string text = key.Second == null ? row.Text(key.First) : $"{row.Text(key.First)}|{row.Text(key.Second)}";
        if (!_indexes.TryGetValue(text, out int index))
        {
            _indexes.Add(text, _rows.Count);
            _keys.Add(text);
            _rows.Add(row);
        }
        else if (key.Second != null)
        {
            // Tables with levels let a later row correct an earlier one; the others keep the first.
            _rows[index] = row;
        }
    }
}

/// <summary>The column, or the two columns, whose texts name a row.</summary>
public readonly record struct TableKey(string First, string? Second = null);
