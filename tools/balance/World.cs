using System.Net;
using System.Net.Sockets;
using Bake.Tables;
using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>The real server with a clock of its own and one lord, who acts through the very requests a client sends.</summary>
internal sealed class World : IDisposable
{
    private readonly ServerClock _clock = ServerClock.StandingAt(1_800_057_600);
    private readonly Game _game;
    private readonly Connection _connection;

    public World(int seed, string root)
    {
        var json = DesignData.All(root).Concat(DesignData.ForServer()).ToDictionary(table => table.Name, table => table.Json);
        Tables = DesignTables.Load(name => json[name](), forServer: true);
        _game = new(new() { File = "", Tables = Tables, Clock = _clock, Seed = seed }, new(":memory:", null));
        using var listener = new Socket(SocketType.Stream, ProtocolType.Tcp);
        listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        listener.Listen();
        // Nobody reads what the server tells this lord; he looks at his castle instead.
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        socket.Connect(listener.LocalEndPoint!);
        _connection = new(socket);
        Do(turn => turn.Raise(new ServerStarted()));
        Do(turn => Uid = SignIn.Authenticate(new() { account_type = (int)ACCOUNT_TYPE.ACCOUNT_TYPE_DEVICE_ID, id = "balance", nation_code = "en" }, turn).uid);
        Start = _clock.Now;
    }

    public DesignTables Tables { get; }
    public ulong Uid { get; private set; }
    public ulong Start { get; }
    public ulong Now => _clock.Now;
    public double Day => (Now - Start) / 86400.0;

    public void Wait(double seconds)
    {
        // In steps: what is due on the way happens at its time in any case, but a month at once is a long turn.
        _clock.Advance(TimeSpan.FromSeconds(Math.Round(seconds)));
        Do(_ => { });
    }

    public void Come() => Do(turn => Entrance.Enter(new(), turn));

    public void Go() => _game.Leave(_connection).GetAwaiter().GetResult();

    public void Do(Action<Turn> act)
    {
        _game.Do(turn => act(TurnAt(turn.Now))).GetAwaiter().GetResult();
        // What the act has brought about at once is done as well when this returns.
        _game.Do(_ => { }).GetAwaiter().GetResult();
    }

    private Turn TurnAt(ulong now) => new(_game, now, Uid, _connection);

    /// <summary>False when the server refuses.</summary>
    public bool Try(Action<Turn> act)
    {
        try
        {
            Do(act);
            return true;
        }
        catch (RefusedException)
        {
            return false;
        }
    }

    /// <summary>
    /// Looks without a change. The clock stands while he looks, so the server's thread has nothing to do, and it would
    /// take much longer to ask it.
    /// </summary>
    public T See<T>(Func<Turn, T> look)
    {
        T seen = look(TurnAt(_clock.Now));
        _game.Castles.EndTurn();
        return seen;
    }

    public void Dispose() => _game.End(kill: true);
}
