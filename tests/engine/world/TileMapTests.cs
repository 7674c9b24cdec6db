/*
 * Checks the staggered grid of the map in both directions, from cell to place and from place to
 * cell. Rows lie 0.64 apart and odd ones are shifted by half a cell of 2.56.
 */
namespace Tests.World;

public class TileMapTests : WorldTest
{
    [Fact]
    public void Every_cell_finds_itself_inside_and_outside_the_map()
    {
        var map = Stage.NewNode("map").Add<TileMap>();
        Near(new Vector3(2 * 2.56f, 6 * 0.64f, 0), map.CellPosition(2, 6));
        Near(new Vector3(2.5f * 2.56f, 7 * 0.64f, 0), map.CellPosition(2, 7));
        // Row -3 counts as odd too, so column -1 begins at -0.5 cells.
        Near(new Vector3(-0.5f * 2.56f, -3 * 0.64f, 0), map.CellPosition(-1, -3));
        foreach (int row in new[] { 0, 1, 6, 127, 500, -1, -2, -895, -896 })
            foreach (int column in new[] { 0, 3, 255, -1, -7, 300 })
            {
                var p = map.CellPosition(column, row);
                // The middle of the view on a cell, and an object that stands on it, are both read back as that cell.
                foreach (float up in new[] { 0f, 0.64f, 0.3f })
                    Assert.Equal((column, row), map.CellAt(p + new Vector3(1.28f, up, 0)));
                Assert.Equal((column, row), map.CellAt(p + new Vector3(0.1f, 0.32f, 0)));
                Assert.Equal((column, row), map.CellAt(p + new Vector3(2.46f, 0.32f, 0)));
                // Near its side the cell is narrow: 0.32 up is still inside, 0.64 up belongs to a
                // neighbour.
                Assert.NotEqual((column, row), map.CellAt(p + new Vector3(0.1f, 0.64f, 0)));
            }
        // Places outside the map still get a cell number, so Contains has to be asked separately.
        Assert.True(map.Contains(0, 127) && !map.Contains(0, 128) && !map.Contains(-1, 0));
    }
}
