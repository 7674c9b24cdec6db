using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tests.Journeys;

/// <summary>
/// Stands between the client and its servers, which know nothing of it, and hands on what the servers say one message at a time,
/// some frames of the game apart.
/// </summary>
internal sealed class SlowLine : IDisposable
{
    private static readonly HashSet<uint> s_answers = [.. Wire.WireClasses.Messages.Where(static type => type.Name.EndsWith("_RES", StringComparison.Ordinal))
        .Select(static type => (uint)type.GetMethod("GetKey")!.Invoke(null, null)!)];

    private readonly ConcurrentDictionary<Call, bool> _calls = [];
    private readonly TcpListener _world = TcpListener.Create(0);
    private readonly TcpListener _continent = TcpListener.Create(0);
    private readonly Func<byte[], int> _pause;
    private readonly Func<Server.GameServer> _server;

    /// <param name="pace">How many frames a message takes: "12", or "0-30" for any number between. "answers 12" lets pushes through at once.</param>
    public SlowLine(string pace, Func<Server.GameServer> server)
    {
        bool onlyAnswers = pace.StartsWith("answers ", StringComparison.Ordinal);
        int[] frames = [.. pace.Split(' ')[^1].Split('-').Select(int.Parse)];
        var chance = new Random(1);
        _pause = message => onlyAnswers && !s_answers.Contains(KeyOf(message)) ? 0 : chance.Next(frames[0], frames[^1] + 1);
        _server = server;
        _ = Accept(_world, static server => server.WorldPort);
        _ = Accept(_continent, static server => server.ContinentPort);
    }

    /// <summary>A file of the asset server, with this line's address for the world where that stands.</summary>
    public byte[] Readdress(byte[] file)
    {
        file = [.. file];
        Replace(file, "127.0.0.1:00000"u8, Encoding.ASCII.GetBytes($"127.0.0.1:{PortOf(_world):00000}"));
        return file;
    }

    /// <summary>Before each frame of the game.</summary>
    public void Step()
    {
        foreach (var call in _calls.Keys) if (!call.Step(_pause)) _calls.TryRemove(call, out _);
    }

    public void Dispose()
    {
        _world.Dispose();
        _continent.Dispose();
        foreach (var call in _calls.Keys) call.End();
    }

    private static int PortOf(TcpListener listener) => ((IPEndPoint)listener.LocalEndpoint).Port;

    private static uint KeyOf(byte[] message) => BinaryPrimitives.ReadUInt32LittleEndian(message.AsSpan(4));

    private static void Replace(Span<byte> data, ReadOnlySpan<byte> old, ReadOnlySpan<byte> other)
    {
        for (int at; (at = data.IndexOf(old)) >= 0; data = data[(at + old.Length)..]) other.CopyTo(data[at..]);
    }

    private async Task Accept(TcpListener listener, Func<Server.GameServer, int> port)
    {
        listener.Start();
        while (true)
        {
            Socket client;
            try { client = await listener.AcceptSocketAsync(); }
            catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException) { return; }
            _ = Connect(client, port(_server()));
        }
    }

    private async Task Connect(Socket client, int port)
    {
        var address = ((IPEndPoint)client.LocalEndPoint!).Address is { IsIPv4MappedToIPv6: true } mapped ? mapped.MapToIPv4() : IPAddress.IPv6Loopback;
        var server = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        client.NoDelay = server.NoDelay = true;
        var call = new Call(client, server);
        try
        {
            await server.ConnectAsync(address, port);
            _calls[call] = true;
            byte[] text = Encoding.ASCII.GetBytes(address.ToString());
            await call.Listen(message => Replace(message, [.. text, .. BitConverter.GetBytes(_server().ContinentPort)],
                [.. text, .. BitConverter.GetBytes(PortOf(_continent))]));
        }
        catch (SocketException)
        {
            // Nobody is there.
            call.End();
        }
    }

    /// <summary>One connection of the client, passed on to the server.</summary>
    private sealed class Call(Socket client, Socket server)
    {
        private const int Apart = 3;
        /// <summary>An empty one stands for the end.</summary>
        private readonly ConcurrentQueue<byte[]> _waiting = [];
        private int? _rest;

        public async Task Listen(Action<byte[]> readdress)
        {
            _ = PassRequestsOn();
            try
            {
                using var stream = new NetworkStream(server);
                byte[] length = new byte[4];
                while (await stream.ReadAtLeastAsync(length, 4, throwOnEndOfStream: false) == 4)
                {
                    byte[] message = new byte[BinaryPrimitives.ReadInt32LittleEndian(length)];
                    length.CopyTo(message, 0);
                    await stream.ReadExactlyAsync(message.AsMemory(4));
                    readdress(message);
                    _waiting.Enqueue(message);
                }
            }
            catch (IOException)
            {
                // The server has gone.
            }
            _waiting.Enqueue([]);
        }

        private async Task PassRequestsOn()
        {
            try
            {
                byte[] buffer = new byte[Frames.Longest];
                while (await client.ReceiveAsync(buffer) is > 0 and int count) await server.SendAsync(buffer.AsMemory(0, count));
                server.Shutdown(SocketShutdown.Both);
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // One of them has gone; the other will be told.
            }
        }

        /// <summary>False when it is over.</summary>
        public bool Step(Func<byte[], int> pause)
        {
            while (_waiting.TryPeek(out var message))
            {
                // The more there are on the way, the closer they follow each other, but never in one frame.
                _rest ??= message.Length == 0 || pause(message) is not (> 0 and var frames) ? 0 : Math.Max(1, frames * Apart / Math.Max(Apart, _waiting.Count));
                if (_rest-- > 0) return true;
                _rest = null;
                _waiting.TryDequeue(out _);
                if (message.Length == 0 || !Pass(message))
                {
                    End();
                    return false;
                }
            }
            return true;
        }

        private bool Pass(byte[] message)
        {
            try { return client.Send(message) == message.Length; }
            catch (Exception e) when (e is SocketException or ObjectDisposedException) { return false; }
        }

        public void End()
        {
            client.Dispose();
            server.Dispose();
        }
    }
}
