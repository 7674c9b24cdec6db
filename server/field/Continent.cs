using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// A part of the world with a map, a chat and an address of its own; this server holds them all. In messages a place
/// counts from its continent's corner; here all cells count from the corner of the first continent, so that what lies on
/// both sides of a border lies together.
/// </summary>
public sealed record Continent(int Code, string Name, int WorldX, int WorldY)
{
    /// <summary>Players begin on the first. One more line is one more continent.</summary>
    public static IReadOnlyList<Continent> All { get; } =
    [
        new(1, "Aurelon", 50, 50),
        new(2, "Veskarin", 51, 50),
    ];

    public static Continent First => All[0];

    public ulong ChatChannel => (ulong)Code;

    /// <summary>A cell of this continent, counted from its own corner, in the whole world.</summary>
    internal MapCell InWorld(MapCell cell) => new(Left + cell.Column, Top + cell.Row);

    private int Left => (WorldX - First.WorldX) * WorldMap.Width / 2;
    private int Top => (WorldY - First.WorldY) * WorldMap.Height;

    public static GET_CONTINENT_INFO_RES Find(GET_CONTINENT_INFO_REQ request, Turn turn) => new()
    {
        continent_info = All.FirstOrDefault(one => (one.WorldX, one.WorldY) == (request.world_x, request.world_y))?.Show(turn)
            // There to be known, not to be reached.
            ?? new() { continent_code = 100 + request.world_y * 100 + request.world_x, world_x = request.world_x, world_y = request.world_y },
    };

    public static GET_ALL_CONTINENT_RES List(GET_ALL_CONTINENT_REQ request, Turn turn) => new() { continents = [.. All.Select(one => one.Show(turn))] };

    /// <exception cref="RefusedException">There is none with that code.</exception>
    internal static Continent Of(int code) => All.FirstOrDefault(one => one.Code == code) ?? throw new RefusedException(ERRCODE.FAIL_NO_CONTINENT);

    internal static Continent Of(Castle castle) => Of(castle.Dominion.location!.empire_code);

    /// <exception cref="RefusedException">There is no such place.</exception>
    internal static MapCell CellOf(LOCATION_INFO? place)
    {
        if (place is not { tile_x: >= 0 and < WorldMap.Width, tile_y: >= 0 and < WorldMap.Height }) throw new RefusedException(ERRCODE.FAIL_NO_CONTINENT);
        return Of(place.empire_code).InWorld(MapCell.Of(place.tile_x, place.tile_y));
    }

    /// <summary>Null beyond the known world.</summary>
    internal static LOCATION_INFO? PlaceOf(MapCell cell)
    {
        foreach (var one in All)
        {
            var own = new MapCell(cell.Column - one.Left, cell.Row - one.Top);
            if (own.IsOnMap) return new() { empire_code = one.Code, tile_x = own.X, tile_y = own.Y };
        }
        return null;
    }

    /// <summary>With the address by which this very client reaches the server.</summary>
    internal CONTINENT_INFO Show(Turn turn) => new()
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
}
