namespace Rules;

/// <summary>Woods, rock and water, the same on every continent. The server sends none of it: client and server read it from one text.</summary>
/// <param name="text">
/// A sign for each tile, row by row: "0" open ground, "1" to "5" woods, "6" to "8" mountains, "9" a lake, "a" a pond. Anything else,
/// like line ends, is skipped. A text that ends early leaves the rest of the land open.
/// </param>
public sealed class BaseMap(ReadOnlySpan<byte> text)
{
    // One more than a continent is wide: rows carry an end tile.
    private const int RowLength = WorldMap.Width + 1;
    private const int Columns = WorldMap.Width / 2;

    private readonly short[] _cells = Read(text);

    /// <summary>The code of what fills a cell, counted from the corner of any continent; 0 on open ground.</summary>
    public int At(MapCell cell) => _cells[(cell.Row & WorldMap.Height - 1) * Columns + (cell.Column & Columns - 1)];

    private static short[] Read(ReadOnlySpan<byte> text)
    {
        var cells = new short[Columns * WorldMap.Height];
        int tile = 0;
        foreach (byte sign in text)
        {
            if (sign is not ((>= (byte)'0' and <= (byte)'9') or (byte)'a')) continue;
            int x = tile % RowLength, y = tile / RowLength;
            if (y == WorldMap.Height) break;
            tile++;
            if (sign != '0' && x < WorldMap.Width) cells[y * Columns + x / 2] = (short)CodeOf(sign);
        }
        return cells;
    }

    private static int CodeOf(byte sign) => sign switch
    {
        <= (byte)'5' => FieldObjectCode.FirstWood + sign - '1',
        <= (byte)'8' => FieldObjectCode.FirstRock + sign - '6',
        (byte)'9' => FieldObjectCode.Lake,
        _ => FieldObjectCode.Pond,
    };
}
