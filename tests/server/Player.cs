/*
 * Plays the client side of the protocol for the tests. A Player signs in over one Line to the
 * world port, learns from the answer where its continent listens, and opens a second Line there
 * for everything that follows. A Line writes frames and reads them one after another, dropping
 * those that are not of the awaited kind. Reads must therefore be made in the order in which the
 * server sends, and by one caller at a time.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Server;

namespace Tests.ServerSide;

/// <summary>A player as the server sees one: two sockets, frames sent and frames waited for.</summary>
internal sealed class Player : IDisposable
{
    /// <summary>
    /// Used for the sign-in alone and then held open until Dispose.
    /// </summary>
    private readonly Line _world;
    private readonly Line _continent;

    private Player(Line world, Line continent, AUTH_RES session)
    {
        _world = world;
        _continent = continent;
        Session = session;
    }

    public AUTH_RES Session { get; }

    public string Token => Session.authToken;

    public static Task<Player> SignIn(GameServer server, string id, IPAddress? address = null) => SignIn(server.WorldPort, id, address);

    public static async Task<Player> SignIn(int worldPort, string id, IPAddress? address = null)
    {
        var world = await Line.Open(worldPort, address ?? IPAddress.Loopback);
        var session = await world.Ask<AUTH_RES>(new AUTH_REQ { id = id });
        Assert.Equal(0, session.err);
        var continent = session.continent_info!;
        // The continent's address and port are known only from the sign-in answer, so this
        // connection has to come second.
        return new(world, await Line.Open(continent.server_port, IPAddress.Parse(continent.server_ip)), session);
    }

    public Task<ENTER_DOMINION_RES> Enter() => Ask<ENTER_DOMINION_RES>(new ENTER_DOMINION_REQ());

    /// <summary>Sends a request and waits for a message of that kind; pushes before it are passed over.</summary>
    public Task<T> Ask<T>(IProtocol request) where T : IProtocol, IKeyed, new()
    {
        // Fills in the session's token where the request has none. A request that brings its own
        // token keeps it, so a test can send a different one.
        if (request is ISigned { Token: "" } own) own.Token = Token;
        return _continent.Ask<T>(request);
    }

    public Task<T> WaitFor<T>() where T : IProtocol, IKeyed, new() => _continent.WaitFor<T>();

    /// <summary>Founds a guild that takes everybody.</summary>
    /// <returns>Its number.</returns>
    public async Task<ulong> FoundGuild(string name = "Oakwood", string tag = "OAK")
    {
        // The guild notice arrives before the answer to the request. Waiting for CREATE_GUILD_RES
        // first would drop the notice, and the guild's number with it.
        ulong guild = (await Ask<UPDATE_GUILD_NOTI>(Founding(name, tag))).guild!.guild_uid;
        Assert.Equal(0, (await WaitFor<CREATE_GUILD_RES>()).err);
        return guild;
    }

    public static CREATE_GUILD_REQ Founding(string name, string tag) => new() { guild_name = name, guild_tag = tag, emblem_code = "010101", lang_code = "en" };

    public void Dispose()
    {
        _continent.Dispose();
        _world.Dispose();
    }
}

/// <summary>One connection to the server.</summary>
internal sealed class Line : IDisposable
{
    private readonly TcpClient _client;
    private readonly NetworkStream _stream;

    private Line(TcpClient client)
    {
        _client = client;
        _stream = client.GetStream();
    }

    public static async Task<Line> Open(int port, IPAddress address)
    {
        var client = new TcpClient(address.AddressFamily) { NoDelay = true };
        await client.ConnectAsync(address, port);
        return new(client);
    }

    public ValueTask Send(byte[] bytes) => _stream.WriteAsync(bytes);

    public async Task<T> Ask<T>(IProtocol request) where T : IProtocol, IKeyed, new()
    {
        await Send(Frames.Write(request)!);
        return await WaitFor<T>();
    }

    public async Task<T> WaitFor<T>() where T : IProtocol, IKeyed, new()
    {
        while (true)
        {
            byte[] frame = await ReadFrame() ?? throw new EndOfStreamException("The server has closed the connection.");
            // The kind of a message stands in bytes 4 to 7, right behind the length. Frames of
            // another kind are lost, not kept for a later wait.
            if (BinaryPrimitives.ReadUInt32LittleEndian(frame.AsSpan(4)) == T.GetKey())
                return frame.Read<T>();
        }
    }

    /// <summary>The next frame, or null when the server has closed the connection.</summary>
    public async Task<byte[]?> ReadFrame()
    {
        // Twenty seconds for one whole frame, after which the read is cancelled with an exception.
        // Each frame starts anew, so WaitFor can last longer while other messages keep coming.
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(20));
        byte[] length = new byte[4];
        if (await _stream.ReadAtLeastAsync(length, 4, throwOnEndOfStream: false, patience.Token) < 4)
            return null;
        // The length counts its own four bytes: for 12, the array holds 12 bytes and 8 more are
        // read behind the length. A connection that ends in the middle throws instead of giving
        // null.
        byte[] frame = new byte[BinaryPrimitives.ReadInt32LittleEndian(length)];
        length.CopyTo(frame, 0);
        await _stream.ReadExactlyAsync(frame.AsMemory(4), patience.Token);
        return frame;
    }

    public void Dispose() => _client.Dispose();
}
