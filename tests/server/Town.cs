using Server;

namespace Tests.ServerSide;

/// <summary>A server over a file of its own, on a clock that stands still until a test moves it.</summary>
internal sealed class Town : IDisposable
{
    private const ulong Start = 1_800_000_000;
    private readonly string _folder = Directory.CreateTempSubdirectory("town").FullName;

    public Town()
    {
        Options = new() { File = Path.Combine(_folder, "castles.db"), Assets = _folder, Seed = 1, Clock = ServerClock.StandingAt(Start) };
        Server = new(Options);
    }

    public ServerOptions Options { get; }

    public GameServer Server { get; private set; }

    public string Folder => _folder;

    /// <summary>Kills the server and starts another on the same file.</summary>
    public void KillAndRestart()
    {
        Server.Kill();
        Server = new(Options);
    }

    public void Dispose()
    {
        Server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
