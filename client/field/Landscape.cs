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
        return open ? Land.At(cell) : IsCape(cell, section) ? 0 : Sea;
    }

    /// <summary>How far land reaches out into the sea, in world units.</summary>
    const float Capes = 6;

    /// <summary>
    /// Continents are cut straight, their coasts are not: here and there some land lies before them. It is only to be seen, as
    /// nobody can settle beyond a continent's edge.
    /// </summary>
    static bool IsCape(MapCell cell, MapSection section)
    {
        var (left, top) = section.Continent;
        var (aside, x) = Beyond(cell.X - left, WorldMap.Width, 1.28f);
        var (along, y) = Beyond(cell.Y - top, WorldMap.Height, 0.64f);
        if (x == 0 && y == 0) return false;
        float reach = (Countryside.Wave(cell.X / 5f, cell.Y / 10f, 71) - 0.3f) * Capes / 0.7f;
        return x != 0 && aside < reach && IsLand(x, 0) || y != 0 && along < reach && IsLand(0, y)
            || x != 0 && y != 0 && aside * aside + along * along < reach * reach && IsLand(x, y);

        bool IsLand(int x, int y) => IsOpen(MapSection.Of(left + x * WorldMap.Width, top + y * WorldMap.Height));
    }

    /// <summary>How far a tile lies from the nearer edge of its continent, and on which side the next one is; 0 when that is far.</summary>
    static (float Far, int Side) Beyond(int tile, int size, float unit)
    {
        bool first = tile < size / 2;
        float far = (first ? tile : size - 1 - tile) * unit;
        return (far, far >= Capes ? 0 : first ? -1 : 1);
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

    /// <summary>
    /// Keeps a picture of another size in the middle of its cell: pictures shrink towards where they stand, which is below it.
    /// </summary>
    public static Vector3 Raised(float size) => new(0, 0.96f * (1 - size), 0);
}
