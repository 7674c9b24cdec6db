using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Tavrin;

public enum ConnectionState { NotConnected, AttemptingConnect, Connected }

/// <summary>One connection to a game server. It frames what it is given and gives out every frame it receives.</summary>
public sealed class NetworkConnection
{
    static readonly TimeSpan waitTimeForConnect = TimeSpan.FromSeconds(2);

    readonly List<IProtocol> early = [];
    FrameSocket? socket;
    Task<FrameSocket>? attempt;
    CancellationTokenSource givenUp = new();
    long begun;
    Action? _eventConnected, _eventConnectFailed;

    public ConnectionState connectState { get; private set; }

    /// <summary>A connected server has gone; the registry then starts over.</summary>
    public bool IsLost => connectState == ConnectionState.Connected && socket is not { Lost: false };

    /// <summary>Begins to connect while the game goes on. What is sent meanwhile leaves once the connection stands.</summary>
    public void StartConnect(string serverIP, int serverPort, Action? eventConnected, Action? eventConnectFailed)
    {
        Disconnect();
        connectState = ConnectionState.AttemptingConnect;
        (_eventConnected, _eventConnectFailed, begun) = (eventConnected, eventConnectFailed, Stopwatch.GetTimestamp());
        var until = givenUp.Token;
        // On a thread of its own: the pool may be busy with pictures.
        attempt = Task.Factory.StartNew(() => FrameSocket.Connect(Resolve(serverIP), serverPort, until), CancellationToken.None,
            TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }

    /// <summary>Goes on when an attempt to connect has ended. False when messages that waited for it are lost.</summary>
    public bool Step()
    {
        if (attempt is not { } ended || !ended.IsCompleted && Stopwatch.GetElapsedTime(begun) < waitTimeForConnect) return true;
        if (ended.IsCompletedSuccessfully)
        {
            (attempt, socket, connectState, givenUp) = (null, ended.Result, ConnectionState.Connected, new());
            Log.Info("Client connected");
            _eventConnected?.Invoke();
            foreach (var packet in early) Send(packet);
            early.Clear();
            return true;
        }
        Log.Error(ended.Exception is { InnerException: { } e } ? $"Client exception on beginconnect: {e.Message}" : "Client unable to connect. Failed");
        bool kept = early.Count == 0;
        GiveUp();
        _eventConnectFailed?.Invoke();
        return kept;
    }

    /// <summary>The first IPv6 address of a server, else its last IPv4 address.</summary>
    static IPAddress Resolve(string server)
    {
        var all = Dns.GetHostAddresses(server);
        return Array.Find(all, a => a.AddressFamily == AddressFamily.InterNetworkV6) ?? Array.FindLast(all, a => a.AddressFamily == AddressFamily.InterNetwork)
            ?? throw new SocketException((int)SocketError.HostNotFound);
    }

    public void Disconnect()
    {
        GiveUp();
        CloseSocket();
        connectState = ConnectionState.NotConnected;
    }

    void GiveUp()
    {
        if (attempt == null) return;
        attempt = null;
        early.Clear();
        givenUp.Cancel();
        givenUp = new();
    }

    void CloseSocket()
    {
        socket?.Dispose();
        socket = null;
    }

    /// <summary>False when the message was dropped.</summary>
    public bool Send(IProtocol packet)
    {
        if (attempt != null)
        {
            early.Add(packet);
            return true;
        }
        if (connectState != ConnectionState.Connected)
        {
            Log.Info("AddFailPacket");
            return false;
        }
        if (socket is not { Connected: true })
        {
            Log.Error("client.connected----->>false");
            CloseSocket();
            return false;
        }
        if (Frames.Write(packet) is not { } frame)
        {
            Log.Error($"{packet.GetType().Name} is too long to be sent");
            return false;
        }
        socket.Send(frame);
        return true;
    }

    /// <summary>The oldest frame that nobody has taken yet. After a disconnect there is none.</summary>
    public bool TryTake(out ProcessToken token)
    {
        token = default;
        return socket?.TryTake(out token) == true;
    }
}
