/*
 * Collects rows of named cells in memory and turns them into the UTF-8 bytes of a JSON array of
 * objects. A table builder calls Add for an empty row and fills it through Set and Pairs, which
 * return the row so that calls can be chained. The row is already in the table when Add returns
 * it, so cells set later still count until ToJson runs.
 */
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Bake.Tables;

/// <summary>A design table in the making: rows of named cells, written as JSON with one row a line.</summary>
public sealed class TableWriter(string name)
{
    private readonly List<Row> _rows = [];

    public string Name => name;

    public Row Add()
    {
        var row = new Row();
        _rows.Add(row);
        return row;
    }

    public byte[] ToJson()
    {
        using var memory = new MemoryStream();
        memory.Write("[\n"u8);
        for (int i = 0; i < _rows.Count; i++)
        {
            if (i > 0)
                memory.Write(",\n"u8);
            // Each row has a writer of its own, disposed at the end of the pass; that flushes the
            // row into memory before the next comma or the closing bracket is written.
            using var json = new Utf8JsonWriter(memory, new JsonWriterOptions { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping });
            _rows[i].Write(json);
        }
        memory.Write("\n]\n"u8);
        return memory.ToArray();
    }
}

/// <summary>Cells in the order they are set; setting one again replaces it.</summary>
public sealed class Row
{
    private readonly List<string> _names = [];
    /// <summary>
    /// Runs parallel to _names and holds only long, double or string, which Write relies on when it
    /// picks the JSON form.
    /// </summary>
    private readonly List<object> _values = [];

    public Row Set(string column, long value) => Put(column, value);
    public Row Set(string column, double value) => Put(column, Math.Round(value, 4));
    public Row Set(string column, string value) => Put(column, value);

    /// <summary>Numbered pairs such as need_code_1 and need_value_1, filled up with zeros.</summary>
    public Row Pairs(string codes, string values, int count, params IEnumerable<(int Code, long Value)> pairs)
    {
        int n = 0;
        foreach (var (code, value) in pairs)
        {
            if (value == 0)
                continue;
            if (++n > count)
                throw new InvalidDataException($"more than {count} pairs of {codes}");
            Set(codes + n, code).Set(values + n, value);
        }
        // Costs of 30, 10, 0, 4, 0 with a count of 5 fill numbers 1 to 3 without a gap, and this
        // loop sets 4 and 5 to zero.
        while (++n <= count)
            Set(codes + n, 0).Set(values + n, 0);
        return this;
    }

    private Row Put(string column, object value)
    {
        int at = _names.IndexOf(column);
        if (at >= 0)
        {
            // The column keeps its first place in the row.
            _values[at] = value;
            return this;
        }
        _names.Add(column);
        _values.Add(value);
        return this;
    }

    internal void Write(Utf8JsonWriter json)
    {
        json.WriteStartObject();
        for (int i = 0; i < _names.Count; i++)
        {
            switch (_values[i])
            {
                case long value: json.WriteNumber(_names[i], value); break;
                case double value: json.WriteNumber(_names[i], value); break;
                default: json.WriteString(_names[i], (string)_values[i]); break;
            }
        }
        json.WriteEndObject();
    }
}
