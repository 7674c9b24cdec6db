/*
 * Sends malformed bytes over a bare connection to the continent port and expects it to end without
 * an answer, while a player who signed in beforehand can still enter.
 */
using System.Net;

namespace Tests.ServerSide;

public class RubbishTests
{
    /// <summary>
    /// Spaces only part the fields for the eye and are removed before decoding. The last entry
    /// takes its key from AUTH_REQ, so it follows a change there.
    /// </summary>
    public static TheoryData<string> Rubbish =>
    [
        "00000000",
        "FFFFFFFF",
        "01800200 00000000",
        "474554202F20485454502F312E310D0A0D0A",
        "0E000000 01020304 0000 00000000",
        // A sign-in that stops in the middle of its texts.
        $"10000000 {Convert.ToHexString(BitConverter.GetBytes(AUTH_REQ.Key))} 00000000 0100 41 00",
    ];

    [Theory]
    [MemberData(nameof(Rubbish))]
    public async Task Who_sends_rubbish_is_cut_off_and_nobody_else(string bytes)
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        using var stranger = await Line.Open(town.Server.ContinentPort, IPAddress.Loopback);

        await stranger.Send(Convert.FromHexString(bytes.Replace(" ", "", StringComparison.Ordinal)));

        Assert.Null(await stranger.ReadFrame());
        Assert.Equal(0, (await player.Enter()).err);
    }
}
