using Rules;

namespace Server;

/// <summary>The fixed scenery that clients draw by themselves, the same on every continent: nothing else stands on a cell of woods, rock or water.</summary>
/// <param name="map">A sign a tile and a line a row; "0" is open ground, "1" to "5" are woods.</param>
public sealed class Land(string map)
{
    private readonly string[] _rows = map.Split('\n');

    public static Land Open { get; } = new("");

    public bool IsOpen(MapCell cell) => Holds(cell, '0');

    /// <summary>Open or wooded.</summary>
    public bool CanBeCleared(MapCell cell) => Holds(cell, '5');

    /// <summary>Room for a castle and its fields, and no mountain in front that would hide it.</summary>
    public bool HasRoom(int x, int y)
    {
        for (int i = -1; i <= 1; i++)
            for (int j = -2; j <= 2; j++)
                if (!IsOpen(MapCell.Of(x + i, y + j))) return false;
        return !IsRockBefore(x, y, 2, 6);
    }

    /// <summary>No mountain in front hides what stands there.</summary>
    public bool IsInSight(MapCell cell) => !IsRockBefore(cell.X, cell.Y, 1, 4);

    private bool IsRockBefore(int x, int y, int aside, int rows)
    {
        for (int i = -aside; i <= aside; i++)
            for (int j = 1; j <= rows; j++)
                if (IsRock(MapCell.Of(x + i, y + j))) return true;
        return false;
    }

    private bool IsRock(MapCell cell) => !CanBeCleared(cell) && Holds(cell, '8');

    private bool Holds(MapCell cell, char last)
    {
        int x = 2 * cell.Column & (WorldMap.Width - 1), y = cell.Row & (WorldMap.Height - 1);
        return SignOf(x, y) <= last && SignOf(x + 1, y) <= last;
    }

    private char SignOf(int x, int y) => y < _rows.Length && x < _rows[y].Length ? _rows[y][x] : '0';
}
