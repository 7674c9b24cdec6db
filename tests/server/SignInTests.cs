/*
 * Tests how players get to their castles: by device, by session token and by a bound account. Each
 * test starts its own TestServer, signs players in through Player.SignIn and judges the answers to
 * their requests. Where no request can bring about a state, the test changes the database inside a
 * server turn with Server.Do. Nothing is shared between the tests, so device names may repeat from
 * one to the next.
 */
using System.Net;
using System.Net.NetworkInformation;

namespace Tests.ServerSide;

public class SignInTests
{
    [Fact]
    public async Task A_new_player_gets_a_castle_and_finds_it_again_after_a_kill()
    {
        using var town = new TestServer();
        // Both values are declared out here because they are compared after the first connection
        // has been closed and the server killed.
        ENTER_DOMINION_RES first;
        ulong uid;
        // Not every machine has IPv6.
        bool hasIPv6 = NetworkInterface.GetAllNetworkInterfaces().SelectMany(static one => one.GetIPProperties().UnicastAddresses)
            .Any(static one => one.Address.Equals(IPAddress.IPv6Loopback));
        using (var player = await Player.SignIn(town.Server, "device-1", hasIPv6 ? IPAddress.IPv6Loopback : IPAddress.Loopback))
        {
            uid = player.Session.uid;
            first = await player.Enter();
        }
        Assert.Equal((0, 0), (first.err, first.is_tutorial));
        // Exact equality holds only because the clock of the test server does not move between the
        // answer and this line.
        Assert.Equal(town.Server.Clock.Now, first.dbTime);
        Assert.Contains(first.buildings!, building => building is { building_code: BuildingCode.Castle, level: 1 });
        Assert.True(first.wealth!.food > 0);

        town.KillAndRestart();

        using var again = await Player.SignIn(town.Server, "device-1");
        var second = await again.Enter();
        Assert.Equal(uid, again.Session.uid);
        Assert.Equal(first.dominion!.name, second.dominion!.name);
        // No game time is passed between the two entries, so the food must match to the unit and
        // not merely be close.
        Assert.Equal(first.wealth.food, second.wealth!.food);
        using var other = await Player.SignIn(town.Server, "device-2");
        Assert.NotEqual(uid, other.Session.uid);
    }

    [Fact]
    public async Task The_castle_stands_on_the_map_among_resources_and_monsters()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        var entered = await player.Enter();

        var map = await player.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = entered.location });

        // There is one player and no neighbours were asked for, so a second castle on this part of
        // the map would be an error.
        var castle = Assert.Single(map.field_objects!, one => one.object_code == FieldObjectCode.Castle);
        Assert.Equal(player.Session.uid, castle.occupy_dominion_info!.uid);
        Assert.Contains(map.field_objects!, one => FieldObjectCode.IsResource(one.object_code));
        Assert.Contains(map.field_objects!, one => FieldObjectCode.IsMonster(one.object_code));
    }

    [Fact]
    public async Task A_token_is_good_only_while_its_owner_is_signed_in()
    {
        using var town = new TestServer();
        string token;
        using (var player = await Player.SignIn(town.Server, "device-1"))
            token = player.Token;
        using var other = await Player.SignIn(town.Server, "device-2");
        // The server hears of the closed connection in its own time.
        int err;
        // Asks with the dead session's token until it is first refused; an answer of 0 means that
        // the server still counts its owner as signed in.
        do
            err = (await other.Ask<ENTER_DOMINION_RES>(new ENTER_DOMINION_REQ { authToken = token })).err;
        while (err == 0);
        Assert.Equal((int)ERRCODE.FAIL_NO_AUTH, err);
        Assert.Equal((int)ERRCODE.FAIL_NO_AUTH, (await other.Ask<ENTER_DOMINION_RES>(new ENTER_DOMINION_REQ { authToken = "nobody" })).err);
        // The refusals concerned the foreign tokens, so the same connection still works with its
        // own.
        Assert.Equal(0, (await other.Enter()).err);
    }

    [Fact]
    public async Task No_castle_loses_its_last_account()
    {
        const int Google = (int)ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE;
        using var town = new TestServer();
        using var one = await Player.SignIn(town.Server, "device-1");
        using var other = await Player.SignIn(town.Server, "device-2");
        await one.Enter();
        await other.Enter();
        // Both players bind the same id, which makes the second one run into the first. Force 0
        // only reports whose castle holds the account, force 1 takes it over.
        Task<BIND_ACCOUNT_RES> Bind(Player player, int force) =>
            player.Ask<BIND_ACCOUNT_RES>(new BIND_ACCOUNT_REQ { account_type = Google, id = "g-1", name = "Ada", force = force });
        Assert.Equal(0, (await Bind(one, 0)).err);
        // Removes the device account behind the server's back, which leaves the bound account as
        // the only way into this castle. Taking it would lock the castle for good, hence the
        // refusal of force 1 below.
        await town.Server.Do(turn => turn.Database.Execute($"DELETE FROM account WHERE type = 0 AND uid = {one.Session.uid}"));
        Assert.Equal(one.Session.uid, (await Bind(other, 0)).conflicted_dominion_info!.uid);
        Assert.NotEqual(0, (await Bind(other, 1)).err);
        // With another way in it may be taken.
        Assert.Equal(0, (await one.Ask<BIND_ACCOUNT_RES>(new BIND_ACCOUNT_REQ { id = "device-3" })).err);
        Assert.Equal(0, (await Bind(other, 1)).err);
    }
}
