/*
 * Walks the JSON once, token by token, and builds a DesignRow for each object of the outer array.
 * Two lists collect the names and cells of the current row and are reused for the next, while the
 * last Columns object is carried on, so neighbours with equal columns share one index.
 */
using System.Text.Json;

namespace Rules;

/// <summary>Turns the JSON text of a table into rows that share their column names.</summary>
internal static class RowReader
{
    public static List<DesignRow> Read(ReadOnlySpan<byte> json)
    {
        var reader = new Utf8JsonReader(json, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        if (!reader.Read() || reader.TokenType != JsonTokenType.StartArray)
            throw new JsonException("A design table must be an array of rows.");

        var rows = new List<DesignRow>();
        var columns = new Columns([]);
        var names = new List<string>();
        var cells = new List<Cell>();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            if (reader.TokenType != JsonTokenType.StartObject)
                throw new JsonException("A row of a design table must be an object.");
            names.Clear();
            cells.Clear();
            while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
            {
                // Neighbouring rows nearly always have the same columns: compare before making a new text.
                bool known = names.Count < columns.Names.Length && reader.ValueTextEquals(columns.Names[names.Count]);
                names.Add(known ? columns.Names[names.Count] : reader.GetString()!);
                reader.Read();
                cells.Add(ReadCell(ref reader));
            }
            // Also catches a shorter row: after columns a and b, a row with only a matches by
            // position but has 1 name, not 2.
            if (!names.SequenceEqual(columns.Names))
                columns = new Columns([.. names]);
            rows.Add(new DesignRow(columns, [.. cells]));
        }
        return rows;
    }

    private static Cell ReadCell(ref Utf8JsonReader reader)
    {
        switch (reader.TokenType)
        {
            case JsonTokenType.String:
                return Cell.Of(reader.GetString()!);
            case JsonTokenType.Number:
                // A number written as 1.0 is refused by TryGetInt64 and becomes Real, so ToInt
                // gives 0 for it while ToLong gives 1.
                return reader.TryGetInt64(out long integer) ? Cell.Of(integer) : Cell.Of(reader.GetDouble());
            default:
                // Moves past a nested object or array, whose inner tokens would otherwise be read
                // as columns of this row.
                reader.Skip();
                return default;
        }
    }
}
