using System.Diagnostics;
using System.Net.Sockets;
using Bake;
using Bake.Tables;
using Server;

namespace Tests.ServerSide;

/// <summary>A server over a file of its own, on a clock that stands still until a test moves it.</summary>
internal sealed class TestServer : IDisposable
{
    private const ulong Start = 1_800_000_000;
    private static readonly Dictionary<string, Func<byte[]>> s_made =
        DesignData.All(new Repository().Root).Concat(DesignData.ForServer()).ToDictionary(table => table.Name, table => table.Json);
    internal static DesignTables Tables { get; } = DesignTables.Load(name => s_made[name](), forServer: true);
    // A player's folder may have any name.
    private readonly string _folder = Directory.CreateTempSubdirectory("my%41 town").FullName;

    /// <param name="assets">What the asset server gives out; a folder of its own when not given.</param>
    /// <param name="neighbours">Castles of others, and their raids.</param>
    public TestServer(string? assets = null, bool neighbours = false)
    {
        Options = new()
        {
            Tables = Tables,
            File = Path.Combine(_folder, "castles.db"),
            Assets = assets ?? _folder,
            Seed = 1,
            Neighbours = neighbours,
            Clock = ServerClock.StandingAt(Start),
            Strict = true,
        };
        Server = new(Options);
    }

    /// <summary>For the next start.</summary>
    public ServerOptions Options { get; set; }

    public GameServer Server { get; private set; }

    public string Folder => _folder;

    /// <summary>A player who has signed in and entered his castle.</summary>
    public async Task<Player> Enter(string id)
    {
        var player = await Player.SignIn(Server, id);
        await player.Enter();
        return player;
    }

    /// <summary>Lets time pass and everything happen in it, however long this machine takes for that.</summary>
    public Task Pass(TimeSpan time)
    {
        Server.Clock.Advance(time);
        return Server.Do(static _ => { });
    }

    /// <summary>Kills the server and starts another on the same file.</summary>
    public void KillAndRestart()
    {
        Server.Kill();
        Server = new(Options);
    }

    /// <summary>Starts it again where the players know it to be, after it was stopped or killed.</summary>
    public void StartAgain()
    {
        var there = Options with { WorldPort = Server.WorldPort, ContinentPort = Server.ContinentPort, AssetPort = Server.AssetPort };
        for (var since = Stopwatch.StartNew(); ; Thread.Sleep(100))
        {
            try
            {
                Server = new(there);
                return;
            }
            catch (SocketException) when (since.Elapsed < TimeSpan.FromMinutes(1))
            {
                // Another test has been given one of its ports meanwhile, and needs it for some seconds.
            }
        }
    }

    public static void WriteTables(string folder)
    {
        foreach (var (name, json) in s_made)
            File.WriteAllBytes(Path.Combine(folder, name + ".json"), json());
        File.WriteAllText(Path.Combine(folder, "base_map.txt"), Bake.Continent.Draw());
    }

    public void Dispose()
    {
        Server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
