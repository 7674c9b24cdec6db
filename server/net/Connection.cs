using System.Buffers;
using System.Buffers.Binary;
using System.IO.Pipelines;
using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// One client's socket. The next frame is read when the last is answered, so a client that floods the server
/// only waits for itself; one that sends rubbish or does not read is cut off.
/// </summary>
internal sealed class Connection(Socket socket)
{
    private const int MostUnsent = 8 << 20;
    private readonly List<byte[]> _said = [];
    private readonly Channel<byte[]> _unsent = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    private int _unsentBytes;

    /// <summary>The server's own address as this client reaches it.</summary>
    public IPAddress LocalAddress { get; } = ((IPEndPoint)socket.LocalEndPoint!).Address;

    /// <summary>Runs until either side ends the connection. The answerer returns false for a frame that is rubbish.</summary>
    public async Task Serve(Func<byte[], Task<bool>> answer)
    {
        socket.NoDelay = true;
        var sending = SendAll();
        var reader = PipeReader.Create(new NetworkStream(socket));
        try
        {
            while (await ReadFrame(reader) is { } frame && await answer(frame))
            {
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or OperationCanceledException)
        {
            // The client has gone, or the server ends.
        }
        Close();
        await sending;
        await reader.CompleteAsync();
        socket.Dispose();
    }

    /// <summary>Keeps a frame until <see cref="Flush"/>.</summary>
    public void Say(byte[] frame) => _said.Add(frame);

    /// <summary>Sends all that was said since the last time, in one piece.</summary>
    public void Flush()
    {
        byte[] all = new byte[_said.Sum(static frame => frame.Length)];
        int end = 0;
        foreach (byte[] frame in _said)
        {
            frame.CopyTo(all, end);
            end += frame.Length;
        }
        _said.Clear();
        if (Interlocked.Add(ref _unsentBytes, all.Length) > MostUnsent)
            Close();
        _unsent.Writer.TryWrite(all);
    }

    public void Close()
    {
        _unsent.Writer.TryComplete();
        try
        {
            socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // Closed by the client already.
        }
    }

    private static async ValueTask<byte[]?> ReadFrame(PipeReader reader)
    {
        var start = await reader.ReadAtLeastAsync(4);
        if (start.Buffer.Length < 4)
            return null;
        int length = LengthOf(start.Buffer);
        reader.AdvanceTo(start.Buffer.Start);
        if (length is < Frame.Shortest or > Frames.Longest)
            return null;
        var whole = await reader.ReadAtLeastAsync(length);
        if (whole.Buffer.Length < length)
            return null;
        var frame = whole.Buffer.Slice(0, length);
        byte[] bytes = frame.ToArray();
        reader.AdvanceTo(frame.End);
        return bytes;
    }

    private static int LengthOf(in ReadOnlySequence<byte> buffer)
    {
        Span<byte> length = stackalloc byte[4];
        buffer.Slice(0, 4).CopyTo(length);
        return BinaryPrimitives.ReadInt32LittleEndian(length);
    }

    private async Task SendAll()
    {
        try
        {
            await foreach (byte[] frame in _unsent.Reader.ReadAllAsync())
            {
                for (int sent = 0; sent < frame.Length;)
                    sent += await socket.SendAsync(frame.AsMemory(sent));
                Interlocked.Add(ref _unsentBytes, -frame.Length);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            Close();
        }
    }
}
