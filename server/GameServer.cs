using System.Collections.Concurrent;
using System.Net.Sockets;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>World, continent and asset server in one, running from its construction until it is stopped.</summary>
public sealed class GameServer : IDisposable
{
    private readonly ConcurrentDictionary<Connection, bool> _connections = [];
    /// <summary>Whoever holds it is the only one to touch the castles' file, its copies and what takes its place.</summary>
    private readonly IDisposable _lock;
    private readonly Game _game;
    private readonly LoopbackListener _world;
    private readonly LoopbackListener _continent;
    private readonly LoopbackListener? _assets;
    private bool _ended;

    /// <exception cref="UnusableFileException">The castles cannot be opened.</exception>
    public GameServer(ServerOptions options)
    {
        Clock = options.Clock;
        (_lock, _game) = Open(options);
        try
        {
            _continent = new(options.ContinentPort, Serve);
            _game.ContinentPort = _continent.Port;
            _world = new(options.WorldPort, Serve);
            _assets = options.Assets is { } folder ? new(options.AssetPort, new AssetServer(folder, new(_world.Port), options.Support).Serve) : null;
            _game.AssetPort = AssetPort;
        }
        catch
        {
            _continent?.Dispose();
            _world?.Dispose();
            _game.End(kill: false);
            _lock.Dispose();
            throw;
        }
    }

    public int WorldPort => _world.Port;

    public int ContinentPort => _continent.Port;

    /// <summary>0 without a folder to give out.</summary>
    public int AssetPort => _assets?.Port ?? 0;

    public ServerClock Clock { get; }

    /// <summary>Ends when the castles are found damaged while they are played. The next start says what helps.</summary>
    public Task Damaged => _game.Damaged;

    /// <summary>Looks at the world or changes it, between two requests.</summary>
    public Task Do(Action<Turn> act) => _game.Do(act);

    /// <summary>Ends after the request at hand.</summary>
    public void Stop() => End(kill: false);

    /// <summary>Ends as if the process had been killed: the request at hand is neither stored nor answered.</summary>
    public void Kill() => End(kill: true);

    public void Dispose() => Stop();

    private static (IDisposable Lock, Game Game) Open(ServerOptions options)
    {
        IDisposable? taken = null;
        try
        {
            taken = Database.Lock(options.File);
            return (taken, Open(options, new(options)));
        }
        catch (Exception e)
        {
            taken?.Dispose();
            if (e is UnusableFileException)
                throw;
            string reason = UnusableFileException.ReasonOf(e);
            // What would take the file's place has started in memory, or nothing does: the file was not at fault.
            throw new UnusableFileException(reason == UnusableFileException.Damaged ? UnusableFileException.Unknown : reason, null, e);
        }
    }

    private static Game Open(ServerOptions options, SpareCopies copies)
    {
        try
        {
            return Start(options, new(options.File, copies));
        }
        catch (Exception e) when (UnusableFileException.ReasonOf(e) == UnusableFileException.Damaged)
        {
            var remedy = copies.FindRemedy();
            if (remedy.Name != options.Remedy)
                throw new UnusableFileException(UnusableFileException.Damaged, remedy, e);
            copies.Take(remedy);
            return Start(options, new(options.File, copies));
        }
    }

    /// <summary>
    /// Starts a game in memory, at the time at which the castles stood still. They are sound when that goes well; nothing else
    /// decides it.
    /// </summary>
    /// <param name="castles">Null for a new world.</param>
    /// <returns>The time to which they go back.</returns>
    internal static DateTimeOffset Rehearse(ServerOptions options, SqliteConnection? castles)
    {
        var clock = ServerClock.StandingAt(castles == null ? options.Clock.Now : 0);
        Start(options with { Clock = clock }, new(":memory:", null, castles)).End(kill: true);
        return DateTimeOffset.FromUnixTimeSeconds((long)clock.Now);
    }

    private static Game Start(ServerOptions options, Database database)
    {
        var game = new Game(options, database);
        try
        {
            game.Do(turn =>
            {
                turn.Raise(new ServerStarted());
                if (options.Owner is { } owner) SignIn.Admit(owner, turn);
            }).GetAwaiter().GetResult();
            game.Do(_ => game.HasStarted = true).GetAwaiter().GetResult();
            return game;
        }
        catch
        {
            game.End(kill: true);
            throw;
        }
    }

    private void End(bool kill)
    {
        if (_ended)
            return;
        _ended = true;
        _world.Dispose();
        _continent.Dispose();
        _assets?.Dispose();
        _game.End(kill);
        _lock.Dispose();
        foreach (var connection in _connections.Keys)
            connection.Close();
    }

    private async Task Serve(Socket socket)
    {
        var connection = new Connection(socket);
        _connections[connection] = true;
        await connection.Serve(frame => _game.Answer(connection, frame));
        _connections.TryRemove(connection, out _);
        await _game.Leave(connection);
    }
}
