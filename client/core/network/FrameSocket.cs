using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Tavrin;

/// <summary>
/// The socket of one connect attempt with everything received on it. What ends late for an attempt that was given up
/// touches nothing of the next one.
/// </summary>
sealed class FrameSocket : IDisposable
{
    const int ShortestFrame = 12;
    // Decoders may read past the end of a short frame; they find zeros there.
    const int ShortestArray = 256;

    readonly TcpClient m_clientSocket;
    /// <summary>What came in one piece is given out in one frame of the game: news, and the answer they belong to.</summary>
    readonly ConcurrentQueue<Queue<ProcessToken>> arrived = new();
    Queue<ProcessToken> taken = new();
    readonly byte[] m_readBuffer = new byte[Frames.Longest];
    int m_readBufferOffset;
    bool damaged;
    volatile bool lost;

    FrameSocket(AddressFamily family) => m_clientSocket = new(family);

    /// <summary>The server has gone, or sends what is no frame.</summary>
    public bool Lost => lost;

    public bool Connected => m_clientSocket.Connected;

    /// <summary>Returns once the server has taken the connection, which can take minutes.</summary>
    /// <param name="givenUp">Closes it, connected or not.</param>
    /// <exception cref="SocketException">It refuses, or nobody is there.</exception>
    public static FrameSocket Connect(IPAddress server, int port, CancellationToken givenUp)
    {
        var made = new FrameSocket(server.AddressFamily);
        givenUp.Register(made.Dispose);
        made.m_clientSocket.Connect(server, port);
        made.m_clientSocket.NoDelay = true;
        _ = Task.Run(made.Receive, CancellationToken.None);
        return made;
    }

    public bool TryTake(out ProcessToken token)
    {
        while (!taken.TryDequeue(out token))
        {
            if (!arrived.TryDequeue(out var next)) return false;
            taken = next;
        }
        return true;
    }

    /// <summary>Starts writing a whole frame; frames leave in the order of the calls.</summary>
    public void Send(byte[] frame)
    {
        try { _ = Finish(m_clientSocket.GetStream().WriteAsync(frame)); }
        catch (Exception e) when (IsLoss(e)) { lost = true; }
    }

    // A write that fails later needs no answer: reading finds the loss too.
    static async Task Finish(ValueTask write)
    {
        try { await write; }
        catch (Exception e) when (IsLoss(e)) { }
    }

    async Task Receive()
    {
        try
        {
            var stream = m_clientSocket.GetStream();
            while (await stream.ReadAsync(m_readBuffer.AsMemory(m_readBufferOffset)) is > 0 and var count)
            {
                m_readBufferOffset += count;
                var whole = new Queue<ProcessToken>();
                while (ProcessData(whole)) { }
                if (whole.Count > 0) arrived.Enqueue(whole);
                if (damaged) break;
            }
        }
        catch (Exception e) when (IsLoss(e)) { }
        lost = true;
    }

    /// <summary>Cuts one frame off the front of what was received; false when none is whole.</summary>
    bool ProcessData(Queue<ProcessToken> whole)
    {
        var received = m_readBuffer.AsSpan(0, m_readBufferOffset);
        if (received.Length < 8) return false;
        int length = BinaryPrimitives.ReadInt32LittleEndian(received);
        if (length is < ShortestFrame or > Frames.Longest)
        {
            damaged = true;
            return false;
        }
        if (received.Length < length) return false;
        var stream = new byte[Math.Max(length, ShortestArray)];
        received[..length].CopyTo(stream);
        whole.Enqueue(new(BinaryPrimitives.ReadUInt32LittleEndian(received[4..]), BinaryPrimitives.ReadInt32LittleEndian(received[8..]), stream));
        received[length..].CopyTo(m_readBuffer);
        m_readBufferOffset -= length;
        return true;
    }

    static bool IsLoss(Exception e) => e is IOException or SocketException or ObjectDisposedException or InvalidOperationException;

    /// <summary>The server hears of it at once. Letting go of the socket waits for its reader, which must not hold up a frame.</summary>
    public void Dispose()
    {
        try { m_clientSocket.Client?.Shutdown(SocketShutdown.Both); }
        catch (Exception e) when (IsLoss(e)) { }
        _ = Task.Run(m_clientSocket.Dispose);
    }
}
