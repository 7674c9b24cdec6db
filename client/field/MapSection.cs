using Rules;

namespace Tavrin;

/// <summary>
/// A part of the world, 16 by 32 tiles, as the map asks for it and lays it. Counted from the upper left of the player's
/// continent; those of its neighbours follow beyond its edges.
/// </summary>
public readonly record struct MapSection(int Column, int Row)
{
    const int Across = WorldMap.SectionsAcross, Down = WorldMap.Height / WorldMap.SectionHeight;

    /// <summary>The section itself and those around it, the nearest first.</summary>
    static readonly (int X, int Y)[] block = [(0, 0), (-1, 0), (1, 0), (0, -1), (0, 1), (-1, -1), (1, -1), (-1, 1), (1, 1)];

    public static MapSection Of(int x, int y) => new(x >> 4, y >> 5);

    /// <summary>The upper left tile of its continent.</summary>
    public (int X, int Y) Continent => (Floor(Column, Across) * WorldMap.Width, Floor(Row, Down) * WorldMap.Height);

    public IEnumerable<MapSection> Block => block.Select(Beside);

    public bool Touches(MapSection other) => Math.Abs(Column - other.Column) <= 1 && Math.Abs(Row - other.Row) <= 1;

    public IEnumerable<MapCell> Cells
    {
        get
        {
            for (int y = 0; y < WorldMap.SectionHeight; y++)
                for (int x = 0; x < WorldMap.SectionWidth / 2; x++) yield return new(Column * WorldMap.SectionWidth / 2 + x, Row * WorldMap.SectionHeight + y);
        }
    }

    MapSection Beside((int X, int Y) step) => new(Column + step.X, Row + step.Y);

    static int Floor(int a, int by) => a >= 0 ? a / by : -1 - (-1 - a) / by;
}
