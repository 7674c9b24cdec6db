using Rules;

namespace Server;

/// <summary>The fixed scenery that clients draw by themselves: nothing else stands on a cell of woods, rock or water.</summary>
/// <param name="map">A sign a tile and a line a row; "0" is open ground.</param>
public sealed class Land(string map)
{
    private readonly string[] _rows = map.Split('\n');

    public static Land Open { get; } = new("");

    public bool IsOpen(MapCell cell) => IsOpen(2 * cell.Column, cell.Row) && IsOpen(2 * cell.Column + 1, cell.Row);

    /// <summary>Room for a castle and its fields.</summary>
    public bool HasRoom(int x, int y)
    {
        for (int i = -1; i <= 1; i++)
            for (int j = -2; j <= 2; j++)
                if (!IsOpen(MapCell.Of(x + i, y + j))) return false;
        return true;
    }

    private bool IsOpen(int x, int y) => y < 0 || y >= _rows.Length || x < 0 || x >= _rows[y].Length || _rows[y][x] == '0';
}
