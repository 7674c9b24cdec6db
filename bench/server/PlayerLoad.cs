/*
 * Measures answer times of a real server over TCP while 500 simulated players use it at once. Run
 * starts the server on a temporary folder and one Play task for each player. Play signs in, enters
 * its castle, sends troops out and gets into a guild, then waits on s_coming until all the others
 * are as far. Only then does it time its requests, each through Ask. Run merges the times of all
 * players and prints the median and the 99th percentile.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Net.Sockets;
using Bake.Tables;
using Rules;
using Server;
using Tavrin.Packet;

namespace Bench;

/// <summary>500 connected players in ten guilds with troops on the way, each sending two requests a second: how long does an answer take?</summary>
internal static class PlayerLoad
{
    /// <summary>
    /// Also the start of the countdown and the divisor that spreads the players over the pause.
    /// </summary>
    private const int Players = 500;
    private const int Rounds = 20, Guilds = 10;
    /// <summary>Everybody is there and has troops on the way.</summary>
    private static readonly CountdownEvent s_coming = new(Players);
    /// <summary>
    /// The time from one request of a player to his next, and the span over which the players
    /// begin: number 237 starts 237 ms after number 0.
    /// </summary>
    private static readonly TimeSpan s_pause = TimeSpan.FromMilliseconds(500);

    public static async Task Run()
    {
        // Keeps functions by table name, which are called when Load asks for a table. A name found
        // in both sources would throw here.
        var made = DesignData.All(new Bake.Repository().Root).Concat(DesignData.ForServer()).ToDictionary(table => table.Name, table => table.Json);
        string folder = Directory.CreateTempSubdirectory("players").FullName;
        using var server =
            new GameServer(new() { File = Path.Combine(folder, "castles.db"), Tables = DesignTables.Load(name => made[name](), forServer: true) });
        // The players run in the same process as the server, so they compete with it for the
        // processor, and the times include that.
        double[][] times = await Task.WhenAll(Enumerable.Range(0, Players).Select(number => Play(server, number)));
        int marches = 0;
        await server.Do(turn => marches = (int)turn.Database.Value<long>($"SELECT count(*) FROM march"));
        // The server ends before its folder is deleted, because its database lies there.
        server.Stop();
        Directory.Delete(folder, true);
        // Ascending order makes an index a percentile: of 500 × 20 = 10000 times, the median is at
        // 5000 and the 99 % mark at 9900.
        double[] all = [.. times.SelectMany(one => one).Order()];
        Console.WriteLine($"{Players} players, {marches} marches, {all.Length} answers: "
            + $"median {all[all.Length / 2]:0.00} ms, 99 % below {all[all.Length * 99 / 100]:0.00} ms");
    }

    private static async Task<double[]> Play(GameServer server, int number)
    {
        // NoDelay keeps small frames from being held back to be joined with later ones, which
        // would distort the times.
        using var world = new TcpClient("127.0.0.1", server.WorldPort) { NoDelay = true };
        var session = (await Ask(world, new AUTH_REQ { id = $"player-{number}" })).Read<AUTH_RES>();
        // The answer to the sign-in names the address for everything that follows; the first
        // connection only serves that one request.
        using var client = new TcpClient(session.continent_info!.server_ip, session.continent_info.server_port) { NoDelay = true };
        var state = (await Ask(client, new ENTER_DOMINION_REQ { authToken = session.authToken })).Read<ENTER_DOMINION_RES>();

        await SendGatherers(server, client, session, state.location!);

        string token = session.authToken;
        // Players 0 to 9 found GU0 to GU9; the others join the guild of their last digit, so 237
        // goes to GU7.
        if (number < Guilds)
            await Ask(client, new CREATE_GUILD_REQ
            {
                authToken = token, guild_name = $"Guild{number}", guild_tag = $"GU{number}",
                emblem_code = "010101", lang_code = "en"
            });
        ulong guild = 0;
        // The founder may not be done yet, so the search is repeated until the guild turns up.
        // Founders search too, as this is where they learn its uid.
        while (guild == 0)
        {
            var found = (await Ask(client, new GET_GUILD_LIST_REQ { authToken = token, search_txt = $"GU{number % Guilds}", num_page = 1 }))
                .Read<GET_GUILD_LIST_RES>().guilds!;
            guild = found.FirstOrDefault()?.guild_uid ?? 0;
        }
        if (number >= Guilds) await Ask(client, new JOIN_GUILD_REQ { authToken = token, guild_uid = guild });

        // What changes the castle or tells the guild, and looks at the map and at the others.
        IProtocol[] requests =
        [
            new BUILD_REQ { authToken = token, position_code = (uint)Town.FirstFreePlot, building_code = BuildingCode.Market },
            new GET_FIELD_REQ { authToken = token, location = state.location },
            new GET_MY_GUILD_HELP_LIST_REQ { authToken = token },
            new GET_MY_GUILD_REQ { authToken = token },
            new HELP_ALL_REQ { authToken = token },
            new WRITE_GUILD_BOARD_REQ { authToken = token, guild_uid = guild, msg = "Good evening!" },
            new GET_GUILD_BOARD_REQ { authToken = token, guild_uid = guild },
        ];
        // Each player must signal exactly once, or the others wait on. They poll with Delay
        // because CountdownEvent.Wait would block a thread for each of them.
        s_coming.Signal();
        while (!s_coming.IsSet) await Task.Delay(50);
        // Spread over the half second, as people are.
        await Task.Delay(s_pause * number / Players);
        double[] times = new double[Rounds];
        for (int round = 0; round < Rounds; round++)
        {
            long start = Stopwatch.GetTimestamp();
            // Twenty rounds over seven requests send the first six three times and the last one
            // twice.
            await Ask(client, requests[round % requests.Length]);
            var taken = Stopwatch.GetElapsedTime(start);
            times[round] = taken.TotalMilliseconds;
            // An answer after 30 ms leaves 470 ms to wait. After one slower than the pause the
            // next request goes out at once, and a player never has two under way.
            if (taken < s_pause)
                await Task.Delay(s_pause - taken);
        }
        return times;
    }

    /// <summary>To a free site in sight, whatever it holds.</summary>
    private static async Task SendGatherers(GameServer server, TcpClient client, AUTH_RES session, LOCATION_INFO home)
    {
        // Puts the 50 troops straight into the castle inside a server turn, awaited so that they
        // are there before the march is ordered. Both lists need them: all that he has, and those
        // at home.
        await server.Do(turn =>
        {
            var castle = turn.CastleOf(session.uid);
            castle.Troops = [new() { troop_code = (uint)TroopCode.Make(1, 1), amount = 50 }];
            castle.TroopsAtHome = [new() { troop_code = (uint)TroopCode.Make(1, 1), amount = 50 }];
        });
        var field = (await Ask(client, new GET_FIELD_REQ { authToken = session.authToken, location = home })).Read<GET_FIELD_RES>();
        foreach (var site in field.field_objects!.Where(one => FieldObjectCode.IsResource(one.object_code)
            && one.state == (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL))
        {
            var order = new START_MARCH_REQ
            {
                authToken = session.authToken, march_type = (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, target = site.location, wealth = [],
                troops = [new() { troop_code = (uint)TroopCode.Make(1, 1), amount = 50 }],
            };
            // A refusal, for instance of a site no longer free, leads to the next one. If every
            // site refuses, the player goes on without a march.
            if ((await Ask(client, order)).Read<START_MARCH_RES>().err == 0) return;
        }
    }

    /// <summary>
    /// Sends one request and returns the whole frame of its answer, recognised by the request's
    /// number plus 2. Frames with other numbers are read and dropped, so two calls must not share a
    /// connection at the same time.
    /// </summary>
    private static async Task<byte[]> Ask(TcpClient client, IProtocol request)
    {
        var stream = client.GetStream();
        byte[] sent = Frames.Write(request)!;
        uint answer = BinaryPrimitives.ReadUInt32LittleEndian(sent.AsSpan(4)) + 2;
        await stream.WriteAsync(sent);
        while (true)
        {
            byte[] length = new byte[4];
            await stream.ReadExactlyAsync(length);
            // The length counts its own four bytes: for a frame of 20, 16 more are read, and the
            // number stands at offset 4.
            byte[] frame = new byte[BinaryPrimitives.ReadInt32LittleEndian(length)];
            length.CopyTo(frame, 0);
            await stream.ReadExactlyAsync(frame.AsMemory(4));
            if (BinaryPrimitives.ReadUInt32LittleEndian(frame.AsSpan(4)) == answer)
                return frame;
        }
    }
}
