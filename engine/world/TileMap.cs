namespace Engine;

/// <summary>
/// A staggered map of diamond cells. Rows grow upward and lie one cell size above each other; odd rows are shifted right by
/// half a cell. Every question is also answered for cells outside the map.
/// </summary>
public sealed class TileMap : Component
{
    public int Width { get; set; } = 256;
    public int Height { get; set; } = 128;
    /// <summary>Width of a column and height of a row in world units. A cell's diamond is two rows high.</summary>
    public Vector2 TileSize { get; set; } = new(2.56f, 0.64f);

    /// <summary>
    /// The left end of the cell's middle line, half a row below it. So the point half a cell to the right, and the one a row above that, both lie well
    /// inside the cell: things put on either find their cell again.
    /// </summary>
    public Vector3 CellPosition(int column, int row) =>
        Node.ToWorld(new((column + (row & 1) * 0.5f) * TileSize.X, row * TileSize.Y, 0));

    /// <summary>The cell whose diamond holds the point.</summary>
    public (int Column, int Row) CellAt(Vector3 world)
    {
        var p = Node.ToLocal(world);
        // Along the two diagonals every diamond is a unit square.
        float x = p.X / TileSize.X - 0.5f, y = (p.Y / TileSize.Y - 0.5f) / 2;
        int a = (int)MathF.Floor(x + y + 0.5f), b = (int)MathF.Floor(y - x + 0.5f);
        int row = a + b;
        return ((a - b - (row & 1)) / 2, row);
    }

    public bool Contains(int column, int row) => column >= 0 && row >= 0 && column < Width && row < Height;
}
