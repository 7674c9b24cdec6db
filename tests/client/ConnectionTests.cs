using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Engine;
using Tavrin;
using Tavrin.Packet;
using Tests.Journeys;

namespace Tests.Client;

/// <summary>One connection against a socket that behaves as servers do on bad days.</summary>
[Collection(Journey.OneAtATime)]
public sealed class ConnectionTests : IDisposable
{
    private const uint Key = 77;
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);
    private readonly NetworkConnection _client = new();
    private readonly Stage _stage = new();
    private readonly List<byte[]> _heard = [];
    private readonly Socket _line;

    public ConnectionTests()
    {
        _stage.NewNode("events").Add<EventManager>();
        EventManager.StartListening(this, EventManager.NameOf(Key), Hear);
        _server.Start();
        _client.StartConnect("127.0.0.1", Port, null, null);
        _line = _server.AcceptSocket();
    }

    private int Port => ((IPEndPoint)_server.LocalEndpoint).Port;

    private void Hear(uint key, byte[] frame) => _heard.Add(frame);

    private static byte[] Frame(int length, byte fill, int? claimed = null)
    {
        var frame = new byte[length];
        Array.Fill(frame, fill);
        BinaryPrimitives.WriteInt32LittleEndian(frame, claimed ?? length);
        BinaryPrimitives.WriteUInt32LittleEndian(frame.AsSpan(4), Key);
        BinaryPrimitives.WriteInt32LittleEndian(frame.AsSpan(8), 0);
        return frame;
    }

    private void DeliverUntil(Func<bool> holds)
    {
        Assert.True(SpinWait.SpinUntil(() =>
        {
            _client.Deliver();
            return holds();
        }, TimeSpan.FromSeconds(10)));
    }

    [Fact]
    public void Frames_arrive_whole_and_in_order_however_they_are_cut()
    {
        byte[][] frames = [Frame(12, 1), Frame(20, 2), Frame(300, 3), Frame(NetworkConnection.LongestFrame, 4), Frame(20, 5)];
        byte[] all = [.. frames.SelectMany(f => f)];
        foreach (var part in new Range[] { ..7, 7..30, 30..100, 100.. })
        {
            _line.Send(all[part]);
            _client.Deliver();
        }
        DeliverUntil(() => _heard.Count == frames.Length);
        for (int i = 0; i < frames.Length; i++) Assert.Equal([.. frames[i], .. new byte[Math.Max(0, 256 - frames[i].Length)]], _heard[i]);
    }

    [Theory]
    [InlineData(11), InlineData(0), InlineData(-5), InlineData(NetworkConnection.LongestFrame + 1)]
    public void What_is_no_frame_ends_the_connection_after_the_ones_before_it(int length)
    {
        _line.Send([.. Frame(20, 1), .. Frame(20, 2, length), .. Frame(20, 3)]);
        DeliverUntil(() => _client.IsLost);
        _client.Deliver();
        Assert.Single(_heard);
    }

    [Fact]
    public void A_line_cut_in_the_middle_of_a_frame_is_lost_and_its_late_end_does_not_harm_the_next()
    {
        _line.Send(Frame(20, 1).AsSpan(0, 15));
        _line.Close();
        DeliverUntil(() => _client.IsLost);
        Assert.Empty(_heard);

        _client.StartConnect("127.0.0.1", Port, null, null);
        using var next = _server.AcceptSocket();
        next.Send(Frame(20, 2));
        DeliverUntil(() => _heard.Count == 1);
        Assert.False(_client.IsLost);
    }

    [Fact]
    public void Requests_travel_framed_and_only_while_connected()
    {
        Assert.True(_client.Send(new UNBIND_ACCOUNT_REQ { authToken = "token", account_type = 2 }));
        var sent = new byte[19];
        for (int got = 0; got < sent.Length;) got += _line.Receive(sent, got, sent.Length - got, SocketFlags.None);
        Assert.Equal((19, UNBIND_ACCOUNT_REQ.GetKey()), (BinaryPrimitives.ReadInt32LittleEndian(sent), BinaryPrimitives.ReadUInt32LittleEndian(sent.AsSpan(4))));
        Assert.Equal([5, 0, .. "token"u8, 2, 0, 0, 0], sent[8..]);

        _client.Disconnect();
        Assert.False(_client.Send(new UNBIND_ACCOUNT_REQ()));
    }

    [Fact]
    public void A_refusal_is_told_once_and_at_once()
    {
        int port = Port, failed = 0;
        _server.Stop();
        _client.StartConnect("127.0.0.1", port, () => failed += 100, () => failed++);
        Assert.Equal((1, ConnectionState.AttemptingConnect), (failed, _client.connectState));
        _client.StartConnect("no such name.invalid", port, null, () => failed++);
        Assert.Equal(2, failed);
    }

    public void Dispose()
    {
        _client.Disconnect();
        _line.Dispose();
        _server.Dispose();
        _stage.Quit();
    }
}
