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

    void OnGetContinentInfoRes(uint cmd, byte[] stream)
    {
        if (!Take(stream, out GET_CONTINENT_INFO_RES m) || m.continent_info is not { } continent || !IsInWorld(continent.world_x, continent.world_y)) return;
        AddContinent(continent);
        Network.instance?.AddContinentNetwork(continent);
    }
}
