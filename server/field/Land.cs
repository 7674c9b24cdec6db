using System.Text;
using Rules;

namespace Server;

/// <summary>The fixed scenery that clients draw by themselves, the same on every continent: nothing else stands on a cell of woods, rock or water.</summary>
public sealed class Land(string map)
{
    private readonly BaseMap _map = new(Encoding.ASCII.GetBytes(map));

    public static Land Open { get; } = new("");

    public bool IsOpen(MapCell cell) => _map.At(cell) == 0;

    /// <summary>Open or wooded.</summary>
    public bool CanBeCleared(MapCell cell) => _map.At(cell) < FieldObjectCode.FirstRock;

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

    private bool IsRock(MapCell cell) => FieldObjectCode.IsRock(_map.At(cell));
}
