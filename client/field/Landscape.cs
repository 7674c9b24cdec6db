using Rules;

namespace Tavrin;

/// <summary>What fills each cell of the world, on every continent and in the sea between them.</summary>
sealed class Landscape
{
    public const int Sea = FieldObjectCode.Lake;

    static MapsPool Land => GameManagerContainer.Instance.ResourceManager.GetMapsPool();

    // The continent of the cell asked for last; most questions are about neighbours.
    (int X, int Y) last = (int.MinValue, 0);
    bool open;

    /// <summary>Continents have come or gone.</summary>
    public void Forget() => last = (int.MinValue, 0);

    /// <summary>0 on open ground. Where no continent is open there is sea.</summary>
    public int At(MapCell cell)
    {
        var section = MapSection.Of(cell.X, cell.Y);
        if (section.Continent != last) (last, open) = (section.Continent, IsOpen(section));
        return open ? Land.At(cell) : Sea;
    }

    static readonly Dictionary<int, string> names = FieldObjectCode.Kinds.SelectMany(static kind => kind.Codes)
        .ToDictionary(static code => code, static code => $"fo_{code}");

    /// <summary>The template and the picture of woods, rock and water.</summary>
    public static string NameOf(int code) => names[code];

    public static bool IsOpen(MapSection section) => GameFieldManager.ContinentOf(section) is { is_online: 1 };

    public static bool IsWater(int code) => code >= Sea;
    public static bool IsWood(int code) => code is >= FieldObjectCode.FirstWood and < FieldObjectCode.FirstRock;
    public static bool IsRock(int code) => FieldObjectCode.IsRock(code);

    /// <summary>How many of the eight cells around one are like it.</summary>
    public int CountAround(MapCell cell, Func<int, bool> like)
    {
        int n = 0;
        foreach (var (x, y) in s_around) if (like(At(MapCell.Of(cell.X + x, cell.Y + y)))) n++;
        return n;
    }

    public static readonly (int X, int Y)[] s_around = [(-1, -1), (1, -1), (-1, 1), (1, 1), (-2, 0), (2, 0), (0, -2), (0, 2)];

    /// <summary>The same number from 0 to 1 for a cell in every game.</summary>
    public static float Chance(MapCell cell, int salt = 0)
    {
        uint h = (uint)cell.Column * 73856093u ^ (uint)cell.Row * 19349663u ^ (uint)salt * 83492791u;
        h ^= h >> 16;
        h *= 0x7feb352d;
        h ^= h >> 15;
        h *= 0x846ca68b;
        return ((h ^ h >> 16) & 0xffffff) / 16777216f;
    }
}
