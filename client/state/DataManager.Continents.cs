namespace Tavrin;

// Every continent learned so far. The first record of a code stays; its connection keeps that record up to date.
public sealed partial class DataManager
{
    const int WorldSize = 100;

    static bool IsInWorld(int x, int y) => x is >= 0 and < WorldSize && y is >= 0 and < WorldSize;

    public void AddContinent(CONTINENT_INFO continent)
    {
        if (!IsInWorld(continent.world_x, continent.world_y)) return;
        mWorldMap[continent.world_y][continent.world_x] = continent.continent_code;
        mMapContinents.TryAdd(continent.continent_code, continent);
    }

    public CONTINENT_INFO? GetContinent(int continent_code) => mMapContinents.GetValueOrDefault(continent_code);

    public CONTINENT_INFO? GetContinent(int world_x, int world_y) => IsInWorld(world_x, world_y) ? GetContinent(mWorldMap[world_y][world_x]) : null;

    /// <summary>
    /// The same place counted from the corner of the player's own continent, as the map draws all of them; null while its continent
    /// is unknown.
    /// </summary>
    public LOCATION_INFO? ToLocal(LOCATION_INFO place)
    {
        if (GetContinent(place.empire_code) is not { } there || mContinentInfo is not { } own) return null;
        return new()
        {
            empire_code = place.empire_code,
            tile_x = place.tile_x + (there.world_x - own.world_x) * WorldMap.Width,
            tile_y = place.tile_y + (there.world_y - own.world_y) * WorldMap.Height,
        };
    }

    /// <summary>The other way round: as the server names it, and players read it.</summary>
    public LOCATION_INFO ToContinent(LOCATION_INFO shown) => ToContinent(shown.tile_x, shown.tile_y) ?? shown;

    /// <summary>A tile of the map as the server names it; null while its continent is unknown.</summary>
    public LOCATION_INFO? ToContinent(int x, int y)
    {
        if (mContinentInfo is not { } own) return null;
        int across = (int)MathF.Floor((float)x / WorldMap.Width), down = (int)MathF.Floor((float)y / WorldMap.Height);
        return GetContinent(own.world_x + across, own.world_y + down) is { } there
            ? new() { empire_code = there.continent_code, tile_x = x - across * WorldMap.Width, tile_y = y - down * WorldMap.Height }
            : null;
    }

    void ListenToContinents()
    {
        this.Listen<GET_CONTINENT_INFO_RES>(OnGetContinentInfoRes);
        this.Listen<GET_ALL_CONTINENT_RES>(OnGetAllContinentRes);
    }

    void OnGetAllContinentRes(GET_ALL_CONTINENT_RES m) => m.continents?.ForEach(Learn);

    void OnGetContinentInfoRes(GET_CONTINENT_INFO_RES m)
    {
        if (m.continent_info is { } continent) Learn(continent);
    }

    void Learn(CONTINENT_INFO continent)
    {
        if (!IsInWorld(continent.world_x, continent.world_y)) return;
        AddContinent(continent);
        Network.instance?.AddContinentNetwork(continent);
    }
}
