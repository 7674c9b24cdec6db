namespace Rules;

/// <summary>The measures of a continent, in tiles, and its sections, which are numbered row by row from the upper left.</summary>
public static class WorldMap
{
    public const int Width = 512;
    public const int Height = 1024;
    public const int SectionWidth = 16;
    public const int SectionHeight = 32;
    public const int SectionsAcross = Width / SectionWidth;
    public const int Sections = SectionsAcross * (Height / SectionHeight);

    /// <summary>1 to 1024; tiles beyond the continent get the number of one on it.</summary>
    public static int SectionOf(int x, int y) => Math.Clamp(y / SectionHeight * SectionsAcross + x / SectionWidth + 1, 1, Sections);

    /// <summary>Every cell of a section.</summary>
    public static IEnumerable<MapCell> CellsOf(int section) =>
        MapCell.Of((section - 1) % SectionsAcross * SectionWidth, (section - 1) / SectionsAcross * SectionHeight).SectionCells;
}
