using Rules;

namespace Tavrin;

/// <summary>The scenery of a continent: woods, mountains and waters, which no server sends. Kept by map section.</summary>
public sealed class MapsPool : Component
{
    public readonly record struct MAP_DATA(int x, int y, int code);

    // One more than a continent is wide: the rows of the file carry an end tile.
    const int RowLength = 513;
    const int Columns = WorldMap.Width / 2;

    readonly Dictionary<int, List<MAP_DATA>> map_datas = [];
    // The same by cell, to look around from one.
    readonly short[] cells = new short[Columns * WorldMap.Height];

    /// <summary>None when nothing stands in that section.</summary>
    public List<MAP_DATA>? GetBaseMap(int section) => map_datas.GetValueOrDefault(section);

    /// <summary>What fills a cell; every continent has the same land. 0 on open ground.</summary>
    public int At(MapCell cell) => cells[(cell.Row & WorldMap.Height - 1) * Columns + (cell.Column & Columns - 1)];

    /// <summary>Reads the map once. A text that ends early leaves the rest of the land empty.</summary>
    public void CreateBaseMap()
    {
        if (map_datas.Count > 0 || Node.Get<ResourceManager>()?.LoadMapDataAsset() is not { } text) return;
        int tile = 0;
        foreach (byte c in text.Span)
        {
            if (c is not ((>= (byte)'0' and <= (byte)'9') or (byte)'a')) continue;
            int x = tile % RowLength, y = tile / RowLength;
            if (y == WorldMap.Height) return;
            tile++;
            if (CodeOf(c) is var code and not 0) Add(new(x, y, code));
        }
    }

    void Add(MAP_DATA data)
    {
        int section = WorldMap.SectionOf(data.x, data.y);
        if (!map_datas.TryGetValue(section, out var list)) map_datas[section] = list = new(WorldMap.SectionWidth * WorldMap.SectionHeight / 2);
        list.Add(data);
        if (data.x < WorldMap.Width) cells[data.y * Columns + data.x / 2] = (short)data.code;
    }

    static int CodeOf(byte c) => (char)c switch
    {
        '0' => 0,
        <= '5' => (int)Common.FIELD_OBJECT_CODE.FIELD_OBJECT_CODE_FOREST_1 + c - '1',
        <= '8' => (int)Common.FIELD_OBJECT_CODE.FIELD_OBJECT_CODE_MOUNTAIN_1 + c - '6',
        '9' => (int)Common.FIELD_OBJECT_CODE.FIELD_OBJECT_CODE_WATER_1,
        _ => (int)Common.FIELD_OBJECT_CODE.FIELD_OBJECT_CODE_WATER_2,
    };
}
