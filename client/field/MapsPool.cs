using Rules;

namespace Tavrin;

/// <summary>Keeps the scenery of the continents, which no server sends.</summary>
public sealed class MapsPool : Component
{
    BaseMap? map;

    /// <summary>What fills a cell; every continent has the same land. 0 on open ground.</summary>
    public int At(MapCell cell) => map?.At(cell) ?? 0;

    /// <summary>Reads the map once.</summary>
    public void CreateBaseMap()
    {
        if (map == null && Node.Get<ResourceManager>()?.LoadMapDataAsset() is { } text) map = new(text.Span);
    }
}
