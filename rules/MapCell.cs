namespace Rules;

/// <summary>
/// A place on a continent that players can tell from others. Rows are staggered and two tiles of a row share each
/// cell, so places are compared by cell, never by tile.
/// </summary>
/// <param name="Column">Counted from the left edge of the continent; beyond its edges the count goes on.</param>
/// <param name="Row">The tile's y, counted downward.</param>
public readonly record struct MapCell(int Column, int Row)
{
    public static MapCell Of(int x, int y) => new(x >> 1, y);

    /// <summary>The tile alone: some properties are cells themselves, and would be told without end.</summary>
    public override string ToString() => $"{X}:{Y}";

    /// <summary>The tile that names the cell: of its two, the one on which <see cref="X"/> + <see cref="Y"/> is odd.</summary>
    public int X => 2 * Column + (~Row & 1);
    public int Y => Row;

    /// <summary>The number of the map section, 1 to 1024.</summary>
    public int Section => WorldMap.SectionOf(X, Y);

    public bool IsOnMap => Column is >= 0 and < WorldMap.Width / 2 && Row is >= 0 and < WorldMap.Height;

    /// <summary>The cells that an object on this one covers: a castle four, anything else its own.</summary>
    public MapCell[] Footprint(int objectCode) => objectCode == FieldObjectCode.Castle ? [this, Step(1, 1), Step(-1, 1), Step(0, 2)] : [this];

    /// <summary>Whether a castle can stand here: on four cells that are all free.</summary>
    public bool HoldsCastle(Predicate<MapCell> isFree) => Array.TrueForAll(Footprint(FieldObjectCode.Castle), isFree);

    /// <summary>Where a castle may stand that covers this cell.</summary>
    public CellsBeside CastlesOver => new(this, s_castlesOver);

    /// <summary>
    /// Those whose pictures would hide what stands here, and those that a picture on this cell would hide. Both hold the cells
    /// to its left and right: walls and crowns are broader than a cell.
    /// </summary>
    public CellsBeside InFront => new(this, s_inFront);
    /// <inheritdoc cref="InFront"/>
    public CellsBeside Behind => new(this, s_behind);

    private static readonly (int X, int Y)[] s_castlesOver = [(0, 0), (-1, -1), (1, -1), (0, -2)],
        s_inFront = [(-1, 1), (1, 1), (0, 2), (-2, 0), (2, 0)], s_behind = [(-1, -1), (1, -1), (0, -2), (-2, 0), (2, 0)];

    /// <summary>The upper left cell of the section it lies in.</summary>
    public MapCell SectionCorner => new(Column & -WorldMap.SectionWidth / 2, Row & -WorldMap.SectionHeight);

    /// <summary>The corners of that section and of those around it.</summary>
    public IEnumerable<MapCell> SectionsAround()
    {
        var middle = SectionCorner;
        return from x in Enumerable.Range(-1, 3)
               from y in Enumerable.Range(-1, 3)
               select new MapCell(middle.Column + x * WorldMap.SectionWidth / 2, middle.Row + y * WorldMap.SectionHeight);
    }

    /// <summary>Every cell of the section it lies in, also beyond the first continent.</summary>
    public IEnumerable<MapCell> SectionCells
    {
        get
        {
            const int Across = WorldMap.SectionWidth / 2;
            var corner = SectionCorner;
            return Enumerable.Range(0, Across * WorldMap.SectionHeight).Select(n => new MapCell(corner.Column + n % Across, corner.Row + n / Across));
        }
    }

    public float DistanceTo(MapCell other) => March.Distance(X, Y, other.X, other.Y);

    internal MapCell Step(int x, int y) => Of(X + x, Y + y);
}
