using System.Collections.Concurrent;
using System.Net.Sockets;

namespace Server;

/// <summary>World, continent and asset server in one, running from its construction until it is stopped.</summary>
public sealed class GameServer : IDisposable
{
    private readonly ConcurrentDictionary<Connection, bool> _connections = [];
    private readonly Game _game;
    private readonly LoopbackListener _world;
    private readonly LoopbackListener _continent;
    private readonly LoopbackListener? _assets;
    private bool _ended;

    /// <exception cref="UnusableFileException">The castles cannot be opened.</exception>
    public GameServer(ServerOptions options)
    {
        Clock = options.Clock;
        _game = Open(options);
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
            throw;
        }
    }

    public int WorldPort => _world.Port;

    public int ContinentPort => _continent.Port;

    /// <summary>0 without a folder to give out.</summary>
    public int AssetPort => _assets?.Port ?? 0;

    public ServerClock Clock { get; }

    /// <summary>Ends when the file of the castles is found damaged while they are played.</summary>
    public Task<UnusableFileException> Damaged => _game.Damaged;

    /// <summary>Looks at the world or changes it, between two requests.</summary>
    public Task Do(Action<Turn> act) => _game.Do(act);

    /// <summary>Ends after the request at hand.</summary>
    public void Stop() => End(kill: false);

    /// <summary>Ends as if the process had been killed: the request at hand is neither stored nor answered.</summary>
    public void Kill() => End(kill: true);

    public void Dispose() => Stop();

    private static Game Open(ServerOptions options)
    {
        var copies = new SpareCopies(options.File);
        try
        {
            try
            {
                return Start(options);
            }
            catch (Exception e) when ((options.Restore != null || options.Anew) && UnusableFileException.ReasonOf(e) == UnusableFileException.Damaged)
            {
                // Only now: the file may be sound again, or another server may have restored it and play on.
                var putBack = options.Restore is { } made ? copies.Restore(made) : copies.SetAllAside();
                try
                {
                    return Start(options);
                }
                catch (Exception again) when (UnusableFileException.ReasonOf(again) != UnusableFileException.InUse)
                {
                    // That did not help, so the file may not have been at fault.
                    putBack();
                    throw;
                }
            }
        }
        catch (Exception e) when (e is not UnusableFileException)
        {
            string reason = UnusableFileException.ReasonOf(e);
            throw new UnusableFileException(reason, reason == UnusableFileException.Damaged ? copies.Newest(options.Restore) : null, e);
        }
    }

    private static Game Start(ServerOptions options)
    {
        var game = new Game(options);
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
