using System.Net;
using System.Net.Sockets;

namespace Tavrin;

public enum ConnectionState { NotConnected, AttemptingConnect, Connected }

/// <summary>One connection to a game server. It frames what it is given and delivers every frame it receives by its key.</summary>
public sealed class NetworkConnection
{
    public const int LongestFrame = 163840;
    const int waitTimeForConnect = 2;

    FrameSocket? socket;

    public ConnectionState connectState { get; private set; }

    /// <summary>A connected server has gone; the registry then starts over.</summary>
    public bool IsLost => connectState == ConnectionState.Connected && socket is not { Lost: false };

    /// <summary>Connects, and answers when that has succeeded or failed.</summary>
    public void StartConnect(string serverIP, int serverPort, Action? eventConnected, Action? eventConnectFailed)
    {
        Disconnect();
        if (Connect(serverIP, serverPort))
        {
            connectState = ConnectionState.Connected;
            Log.Info("Client connected");
            eventConnected?.Invoke();
            return;
        }
        CloseSocket();
        eventConnectFailed?.Invoke();
    }

    bool Connect(string serverIP, int serverPort)
    {
        if (Resolve(serverIP) is not { } address) return false;
        connectState = ConnectionState.AttemptingConnect;
        try
        {
            socket = new(address.AddressFamily);
            if (socket.Connect(new(address, serverPort), TimeSpan.FromSeconds(waitTimeForConnect))) return true;
            Log.Error("Client unable to connect. Failed");
        }
        catch (Exception e) when (e is SocketException or ArgumentException or InvalidOperationException)
        {
            Log.Error($"Client exception on beginconnect: {e.Message}");
        }
        return false;
    }

    /// <summary>The first IPv6 address of a server, else its last IPv4 address.</summary>
    static IPAddress? Resolve(string server)
    {
        try
        {
            var all = Dns.GetHostAddresses(server);
            return Array.Find(all, a => a.AddressFamily == AddressFamily.InterNetworkV6) ?? Array.FindLast(all, a => a.AddressFamily == AddressFamily.InterNetwork);
        }
        catch (Exception e) when (e is SocketException or ArgumentException) { return null; }
    }

    public void Disconnect()
    {
        CloseSocket();
        connectState = ConnectionState.NotConnected;
    }

    void CloseSocket()
    {
        socket?.Dispose();
        socket = null;
    }

    /// <summary>False when the message was dropped. Nothing is kept for later.</summary>
    public bool Send(IProtocol packet)
    {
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

    /// <summary>Hands every frame that has arrived to the error display and to its listeners, in order of arrival.</summary>
    public void Deliver()
    {
        // A listener may close this connection; what is left of its frames is then dropped.
        while (connectState != ConnectionState.NotConnected && socket?.TryTake(out var token) == true)
        {
            string received = $"receive : {token.cmd}, err : {token.err}";
            if (token.err == 0) Log.Detail(received);
            else Log.Info(received);
            var afterwards = Network.AfterError(token.cmd);
            var dialog = Common.IsToldInPlace(token.cmd) ? null : Common.SetMessageError(token.err, afterwards);
            if (afterwards != null) Network.instance!.Refusal = dialog;
            EventManager.TriggerEvent(EventManager.NameOf(token.cmd), token.cmd, token.stream);
        }
    }
}
