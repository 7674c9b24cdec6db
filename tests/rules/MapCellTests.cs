/*
 * Pins down how tiles map to cells and cells to sections of a continent.
 */
using global::Rules;

namespace Tests.Rules;

public class MapCellTests
{
    [Fact]
    public void Two_tiles_share_a_cell_and_one_of_them_names_it()
    {
        Assert.Equal(MapCell.Of(4, 1), MapCell.Of(5, 1));
        Assert.Equal((4, 1), (MapCell.Of(5, 1).X, MapCell.Of(5, 1).Y));
        // Rounding towards zero would put -1 and 0 into one cell.
        Assert.NotEqual(MapCell.Of(-1, 0), MapCell.Of(0, 0));
        Assert.Equal([(11, 20), (12, 21), (10, 21), (11, 22)], MapCell.Of(10, 20).Footprint(FieldObjectCode.Castle).Select(cell => (cell.X, cell.Y)));
        Assert.All(MapCell.Of(10, 20).Footprint(FieldObjectCode.Castle), cell => Assert.Contains(MapCell.Of(11, 20), cell.CastlesOver));
    }

    /// <summary>
    /// Sections are 16 by 32 tiles, 32 in a row: (511, 1023) gives 31 * 32 + 31 + 1 = 1024. Places
    /// outside go to the nearest section.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(16, 0, 2)]
    [InlineData(0, 32, 33)]
    [InlineData(511, 1023, 1024)]
    [InlineData(-5, -5, 1)]
    [InlineData(0, 2000, 1024)]
    public void A_continent_has_1024_sections(int x, int y, int section) => Assert.Equal(section, WorldMap.SectionOf(x, y));

    /// <summary>
    /// A cell is two tiles wide, hence Width / 2.
    /// </summary>
    [Fact]
    public void Sections_share_out_every_cell_once() =>
        Assert.Equal(WorldMap.Width / 2 * WorldMap.Height, Enumerable.Range(1, WorldMap.Sections)
            .SelectMany(section => WorldMap.CellsOf(section).Where(cell => cell.Section == section)).Distinct().Count());
}
