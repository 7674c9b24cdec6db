using Tavrin.Packet;

namespace Server;

/// <summary>The continent this server holds, in the middle of the world grid. The others are there to be seen, not to be reached.</summary>
public static class Continent
{
    public const int Code = 1;
    public const string Name = "Aurelon";
    private const int WorldX = 50;
    private const int WorldY = 50;

    public static GET_CONTINENT_INFO_RES Find(GET_CONTINENT_INFO_REQ request, Turn turn) => new()
    {
        continent_info = (request.world_x, request.world_y) is (WorldX, WorldY)
            ? Home(turn)
            : new() { continent_code = 100 + request.world_y * 100 + request.world_x, world_x = request.world_x, world_y = request.world_y },
    };

    /// <summary>With the address by which this very client reaches the server.</summary>
    internal static CONTINENT_INFO Home(Turn turn) => new()
    {
        continent_code = Code,
        name = Name,
        channel_uid = ChatChannel,
        server_ip = turn.Caller!.LocalAddress.ToString(),
        server_port = turn.Game.ContinentPort,
        is_online = 1,
        world_x = WorldX,
        world_y = WorldY,
    };

    public const ulong ChatChannel = 1;
}
