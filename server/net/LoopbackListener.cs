/*
 * Accepts TCP connections on the loopback addresses and hands each socket to a callback. The
 * constructor opens the sockets through Open, reads the port really in use from the first, and
 * starts one Accept loop per socket without awaiting it. Disposing closes the listening sockets,
 * which ends those loops; connections already handed over are not touched.
 */
using System.Net;
using System.Net.Sockets;

namespace Server;

/// <summary>Takes connections on one port of this machine, over IPv4 and IPv6.</summary>
internal sealed class LoopbackListener : IDisposable
{
    private readonly List<Socket> _sockets;

    /// <summary>Listens on a free port when none is given.</summary>
    /// <exception cref="SocketException">The port is taken.</exception>
    public LoopbackListener(int port, Func<Socket, Task> serve)
    {
        _sockets = Open(port);
        Port = ((IPEndPoint)_sockets[0].LocalEndPoint!).Port;
        foreach (var socket in _sockets)
            _ = Accept(socket, serve);
    }

    public int Port { get; }

    public void Dispose() => _sockets.ForEach(socket => socket.Dispose());

    private static List<Socket> Open(int port)
    {
        var first = Listen(IPAddress.Loopback, port);
        if (!Socket.OSSupportsIPv6)
            return [first];
        try
        {
            // IPv6 has to take the very port that IPv4 got, which with port 0 is known only after
            // the first bind.
            return [first, Listen(IPAddress.IPv6Loopback, ((IPEndPoint)first.LocalEndPoint!).Port)];
        }
        catch (SocketException e)
        {
            if (e.SocketErrorCode == SocketError.AddressNotAvailable)
                return [first];
            first.Dispose();
            if (port != 0)
                throw;
            // Only a port of the system's choosing can be exchanged for another; a given one has
            // thrown above.
            return Open(port);
        }
    }

    private static Socket Listen(IPAddress address, int port)
    {
        var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            socket.Bind(new IPEndPoint(address, port));
            socket.Listen(512);
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    private static async Task Accept(Socket listener, Func<Socket, Task> serve)
    {
        while (true)
        {
            try
            {
                // The callback's task is not awaited, so a long connection does not hold up the
                // next client.
                _ = serve(await listener.AcceptAsync());
            }
            catch (Exception e) when (e is ObjectDisposedException or SocketException { SocketErrorCode: SocketError.OperationAborted })
            {
                return;
            }
            catch (SocketException)
            {
                // This one client gave up, or the machine is out of sockets for a moment.
                await Task.Delay(10);
            }
        }
    }
}
