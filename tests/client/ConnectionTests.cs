/*
 * Runs the client against a loopback listener and raw bytes, to see how it cuts frames, loses a
 * line and sends requests. The constructor connects once; _line is the server's end, and _heard
 * gathers what the client hands out, in order. Step lets the client work and empties its queue,
 * and StepUntil repeats that for at most 20 seconds until a condition holds.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Bake;
using Bake.Tables;
using Tavrin;
using Tests.Journeys;

namespace Tests.Client;

/// <summary>One connection against a socket that behaves as servers do on bad days.</summary>
[Collection(Journey.OneAtATime)]
public sealed class ConnectionTests : IDisposable
{
    private const uint Key = 77;
    /// <summary>
    /// Port 0 lets the system choose a free one, which is known only after Start.
    /// </summary>
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);
    private readonly NetworkConnection _client = new();
    private readonly List<byte[]> _heard = [];
    private readonly Socket _line;

    public ConnectionTests()
    {
        _server.Start();
        _line = Connect();
    }

    private int Port => ((IPEndPoint)_server.LocalEndpoint).Port;

    /// <summary>
    /// StartConnect does not wait for the connection, so the accept can follow on the same thread;
    /// the callback is then awaited by stepping.
    /// </summary>
    private Socket Connect()
    {
        bool connected = false;
        _client.StartConnect("127.0.0.1", Port, () => connected = true, null);
        var line = _server.AcceptSocket();
        StepUntil(() => connected);
        return line;
    }

    /// <summary>
    /// The header has twelve bytes, little-endian: length, key and a zero. They overwrite the fill,
    /// so length must be at least 12; claimed puts another length into the header than the frame
    /// really has.
    /// </summary>
    private static byte[] Frame(int length, byte fill, int? claimed = null)
    {
        var frame = new byte[length];
        Array.Fill(frame, fill);
        BinaryPrimitives.WriteInt32LittleEndian(frame, claimed ?? length);
        BinaryPrimitives.WriteUInt32LittleEndian(frame.AsSpan(4), Key);
        BinaryPrimitives.WriteInt32LittleEndian(frame.AsSpan(8), 0);
        return frame;
    }

    private void StepUntil(Func<bool> holds)
    {
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Step();
            return holds();
        }, TimeSpan.FromSeconds(20)));
    }

    private void Step()
    {
        _client.Step();
        while (_client.TryTake(out var token)) _heard.Add(token.stream);
    }

    [Fact]
    public void Frames_arrive_whole_and_in_order_however_they_are_cut()
    {
        byte[][] frames = [Frame(12, 1), Frame(20, 2), Frame(300, 3), Frame(Frames.Longest, 4), Frame(20, 5)];
        byte[] all = [.. frames.SelectMany(f => f)];
        // The first cut falls in the header of the first frame, the second two bytes before the
        // end of the second frame, which covers 12 to 32, and the third inside the frame of 300.
        foreach (var part in new Range[] { ..7, 7..30, 30..100, 100.. })
        {
            _line.Send(all[part]);
            Step();
        }
        StepUntil(() => _heard.Count == frames.Length);
        // Short frames are handed out in 256 bytes, the rest zero.
        for (int i = 0; i < frames.Length; i++) Assert.Equal([.. frames[i], .. new byte[Math.Max(0, 256 - frames[i].Length)]], _heard[i]);
    }

    /// <summary>
    /// A length of 11 is one byte less than the header. The frame before the bad one is still
    /// heard; the good one after it is not, since a wrong length no longer tells where the next
    /// frame begins.
    /// </summary>
    [Theory]
    [InlineData(11), InlineData(0), InlineData(-5), InlineData(Frames.Longest + 1)]
    public void What_is_no_frame_ends_the_connection_after_the_ones_before_it(int length)
    {
        _line.Send([.. Frame(20, 1), .. Frame(20, 2, length), .. Frame(20, 3)]);
        StepUntil(() => _client.IsLost);
        Step();
        Assert.Single(_heard);
    }

    [Fact]
    public void A_line_cut_in_the_middle_of_a_frame_is_lost_and_its_late_end_does_not_harm_the_next()
    {
        // Fifteen of 20 bytes arrive. Were they kept, the first bytes of the next connection would
        // be taken for the missing five.
        _line.Send(Frame(20, 1).AsSpan(0, 15));
        _line.Close();
        StepUntil(() => _client.IsLost);
        Assert.Empty(_heard);

        using var next = Connect();
        next.Send(Frame(20, 2));
        StepUntil(() => _heard.Count == 1);
        Assert.False(_client.IsLost);
    }

    [Fact]
    public void Requests_travel_framed_and_only_while_connected()
    {
        Assert.True(_client.Send(new UNBIND_ACCOUNT_REQ { authToken = "token", account_type = 2 }));
        // Requests have a header of 8 bytes, not 12: with 2 for the string's length, 5 letters and
        // 4 for the number that makes 19.
        var sent = new byte[19];
        for (int got = 0; got < sent.Length;) got += _line.Receive(sent, got, sent.Length - got, SocketFlags.None);
        Assert.Equal((19, UNBIND_ACCOUNT_REQ.GetKey()),
            (BinaryPrimitives.ReadInt32LittleEndian(sent), BinaryPrimitives.ReadUInt32LittleEndian(sent.AsSpan(4))));
        Assert.Equal([5, 0, .. "token"u8, 2, 0, 0, 0], sent[8..]);

        _client.Disconnect();
        Assert.False(_client.Send(new UNBIND_ACCOUNT_REQ()));
    }

    [Fact]
    public void Connecting_holds_nobody_up_and_what_is_sent_meanwhile_follows()
    {
        // The callback's request goes out ahead of the one that was already waiting.
        _client.StartConnect("127.0.0.1", Port, () => _client.Send(new AUTH_REQ()), null);
        Assert.Equal(ConnectionState.AttemptingConnect, _client.connectState);
        Assert.True(_client.Send(new WITHDRAW_REQ()));
        using var line = _server.AcceptSocket();
        StepUntil(() => _client.connectState == ConnectionState.Connected);
        uint[] keys = [.. Enumerable.Range(0, 2).Select(_ =>
        {
            var head = new byte[8];
            for (int got = 0; got < head.Length;) got += line.Receive(head, got, head.Length - got, SocketFlags.None);
            // The body is read away so that the next head begins where a frame does.
            for (int left = BinaryPrimitives.ReadInt32LittleEndian(head) - head.Length; left > 0;) left -= line.Receive(new byte[left]);
            return BinaryPrimitives.ReadUInt32LittleEndian(head.AsSpan(4));
        })];
        Assert.Equal([AUTH_REQ.GetKey(), WITHDRAW_REQ.GetKey()], keys);
    }

    /// <summary>Nobody answers here over IPv6, as on machines that have it switched off or closed.</summary>
    [Fact]
    public void The_address_of_the_games_own_server_needs_no_IPv6()
    {
        var address = new DesignData().Assets(new Repository().Root).Single(static asset => asset.Name == "server");
        // Only the host is taken from the asset; with the listener's port it has to lead to this
        // machine's IPv4 loopback.
        string server = Encoding.UTF8.GetString(address.Make()).Split(':')[0];
        bool connected = false;
        _client.StartConnect(server, Port, () => connected = true, null);
        StepUntil(() => connected);
        Assert.True(IPAddress.TryParse(server, out _), "whether a name leads to IPv6 depends on the machine");
    }

    [Fact]
    public void A_refusal_is_told_once_and_what_waited_is_lost()
    {
        // The port is read before Stop, while the listener still has its endpoint.
        int port = Port, failed = 0;
        _server.Stop();
        foreach (string server in (string[])["127.0.0.1", "no such name.invalid"])
        {
            failed = 0;
            // Success would add 100, so a count of 1 proves one refusal and no success.
            _client.StartConnect(server, port, () => failed += 100, () => failed++);
            _client.Send(new WITHDRAW_REQ());
            Assert.True(SpinWait.SpinUntil(() => !_client.Step(), TimeSpan.FromSeconds(20)));
            // Step returns false once for the failure and then true again.
            Assert.True(_client.Step());
            Assert.Equal((1, ConnectionState.AttemptingConnect, false), (failed, _client.connectState, _client.Send(new WITHDRAW_REQ())));
        }
    }

    public void Dispose()
    {
        _client.Disconnect();
        _line.Dispose();
        _server.Dispose();
    }
}
