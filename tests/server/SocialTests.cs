/*
 * Tests what players do with one another: friendship and wheel tickets, chat rooms, searches by
 * name, and gift codes. Each test has its own TestServer, sends requests as one or two players and
 * checks the error code or the content of the answer. What the other side learns unasked is read
 * with WaitFor. The order of requests is part of each test, since many steps are first tried too
 * early or a second time to see them refused.
 */
namespace Tests.ServerSide;

public class SocialTests
{
    [Fact]
    public async Task Friends_send_each_other_one_ticket_a_day_and_a_ticket_turns_the_wheel_once()
    {
        using var town = new TestServer();
        using var one = await town.Enter("one");
        using var other = await Player.SignIn(town.Server, "other");
        string name = (await other.Enter()).dominion!.name;
        // The request objects are made once and sent several times, so a repeated step differs
        // from the first in nothing but the state of the server.
        SEND_TICKET_REQ send = new() { friend_dominion_uid = other.Session.uid };
        COLLECT_TICKET_REQ collect = new() { friend_dominion_uid = one.Session.uid };
        PICK_FROM_WHEEL_REQ spin = new();
        ACCEPT_FRIEND_REQ Accept(Player whom) => new() { target_dominion_uid = whom.Session.uid };

        Assert.Equal((int)ERRCODE.FAIL_NO_FRIEND, (await one.Ask<SEND_TICKET_RES>(send)).err);
        Assert.Equal(0, (await one.Ask<ADD_FRIEND_RES>(new ADD_FRIEND_REQ { friend_dominion_name = name })).err);
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_INVITE, (await one.Ask<ADD_FRIEND_RES>(new ADD_FRIEND_REQ { friend_dominion_name = name })).err);
        // Nobody accepts his own request.
        Assert.Equal((int)ERRCODE.FAIL_NOT_INVITED, (await one.Ask<ACCEPT_FRIEND_RES>(Accept(other))).err);
        // The invited side is told without asking. This notice has to be taken here, before the
        // wait for the ticket's notice further down, which is of the same type.
        Assert.Equal((int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITED,
            (await other.WaitFor<UPDATE_DOMINION_RELATION_NOTI>()).relation_info!.state);
        Assert.Equal(0, (await other.Ask<ACCEPT_FRIEND_RES>(Accept(one))).err);

        Assert.Equal(0, (await one.Ask<SEND_TICKET_RES>(send)).err);
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_SENT_TICKET, (await one.Ask<SEND_TICKET_RES>(send)).err);
        // The ticket now lies ready to be collected but is not yet in hand, which is why the spin
        // in the next step is still refused.
        Assert.Equal(1, (await other.WaitFor<UPDATE_DOMINION_RELATION_NOTI>()).relation_info!.collect_ticket);
        Assert.Equal((int)ERRCODE.FAIL_NO_WHEEL_TICKET, (await other.Ask<PICK_FROM_WHEEL_RES>(spin)).err);
        town.KillAndRestart();
        using var again = await Player.SignIn(town.Server, "other");
        // The waiting ticket must have been stored, as the server was killed between sending and
        // collecting.
        Assert.Equal(1, (await again.Enter()).relations!.Single().collect_ticket);
        (collect.authToken, spin.authToken) = (again.Token, again.Token);
        Assert.Equal(0, (await again.Ask<COLLECT_TICKET_RES>(collect)).err);
        Assert.Equal((int)ERRCODE.FAIL_NO_COLLECT_TICKET, (await again.Ask<COLLECT_TICKET_RES>(collect)).err);

        // The wheel has to be read before the spin, because wheel_idx points into this list and
        // the spin's answer brings eight new items.
        var wheel = (await again.Ask<GET_WHEEL_RES>(new GET_WHEEL_REQ())).items!;
        var won = await again.Ask<PICK_FROM_WHEEL_RES>(spin);
        Assert.Equal((8, 8, wheel[won.wheel_idx].item_code), (wheel.Count, won.new_items!.Count, won.picked_item_info!.item_code));
        Assert.Equal((int)ERRCODE.FAIL_NO_WHEEL_TICKET, (await again.Ask<PICK_FROM_WHEEL_RES>(spin)).err);
        // The amount held equals the amount won only if the castle had none of this item before
        // the spin.
        var held = (await again.Ask<GET_MY_INVENTORY_RES>(new GET_MY_INVENTORY_REQ())).items!.Single(item => item.item_code == won.picked_item_info!.item_code);
        Assert.Equal((won.picked_item_info.item_code, won.picked_item_info.item_amount), (held.item_code, held.item_amount));
    }

    [Fact]
    public async Task What_is_said_in_a_room_stays_in_it()
    {
        using var town = new TestServer();
        using var host = await town.Enter("host");
        using var guest = await town.Enter("guest");
        // The line break at the end of the name is dropped by the server, and giving a password is
        // what makes the room private.
        var room = (await host.Ask<CREATE_CHAT_ROOM_RES>(new CREATE_CHAT_ROOM_REQ { name = "Plans\n", password = "oak" })).chat_room!;
        Assert.Equal("Plans", room.name);
        Assert.Equal((int)CHAT_ROOM_TYPE.CHAT_ROOM_TYPE_PRIVATE, room.chat_room_type);
        // The speaker receives his own words as a CHAT_NOTI, so waiting for it makes sure they
        // were handled before the guest looks for them.
        await host.Ask<CHAT_NOTI>(new CHAT_REQ { channel_uid = room.channel_uid, msg = "At dawn" });

        GET_CHAT_LOG_REQ log = new() { channel_uid = room.channel_uid };
        JOIN_CHAT_ROOM_REQ join = new() { channel_uid = room.channel_uid, password = "elm" };
        Assert.Equal((int)ERRCODE.FAIL_INCORRECT_PASSWORD, (await guest.Ask<JOIN_CHAT_ROOM_RES>(join)).err);
        // Someone outside the room gets an empty log, not a missing one, and the same request
        // shows the message once he has joined.
        Assert.Empty((await guest.Ask<GET_CHAT_LOG_RES>(log)).chats!);
        join.password = "oak";
        // The host counts as well, so the first guest makes two.
        Assert.Equal(2, (await guest.Ask<JOIN_CHAT_ROOM_RES>(join)).chat_room!.num_join);
        Assert.Equal("At dawn", (await guest.Ask<GET_CHAT_LOG_RES>(log)).chats!.Single().msg);

        foreach (var player in (Player[])[guest, host])
            Assert.Equal(0, (await player.Ask<EXIT_CHAT_ROOM_RES>(new EXIT_CHAT_ROOM_REQ { channel_uid = room.channel_uid })).err);
        // The room is gone once its last member has left; a search without a text would list it
        // otherwise.
        Assert.Empty((await host.Ask<SEARCH_CHAT_ROOM_RES>(new SEARCH_CHAT_ROOM_REQ())).chat_rooms!);
    }

    /// <summary>
    /// The searches match a part of the name with the case turned round, and " OWA " also has its
    /// outer spaces ignored. SQLite's own LIKE folds only ASCII letters, so it would miss the first
    /// two names.
    /// </summary>
    [Theory]
    [InlineData("Иван", "иВ"), InlineData("Özlem", "özlem"), InlineData("Rowan", " OWA ")]
    public async Task Names_are_found_in_capitals_and_small_letters_of_every_alphabet(string name, string search)
    {
        using var town = new TestServer();
        using var host = await town.Enter("host");
        using var guest = await town.Enter("guest");
        // The name is set straight on the castle in a turn, so no rule for choosing names stands
        // between the test and the search.
        await town.Server.Do(turn => turn.CastleOf(host.Session.uid).Dominion.name = name);
        Assert.Equal(name, Assert.Single((await guest.Ask<SEARCH_DOMINION_FOR_MAIL_RES>(new SEARCH_DOMINION_FOR_MAIL_REQ { search_text = search })).dominions!).name);
        await host.Ask<CREATE_CHAT_ROOM_RES>(new CREATE_CHAT_ROOM_REQ { name = name });
        Assert.Equal(name, Assert.Single((await guest.Ask<SEARCH_CHAT_ROOM_RES>(new SEARCH_CHAT_ROOM_REQ { search_txt = search })).chat_rooms!).name);
    }

    [Fact]
    public async Task A_room_of_an_earlier_build_keeps_its_password()
    {
        using var town = new TestServer();
        using var guest = await town.Enter("guest");
        // Stored form that must stay readable: PBKDF2 with SHA-256, 10,000 rounds and 32 bytes,
        // salted with the eight bytes of the room's number. The number here and the uid in the
        // inserted row must therefore be the same, or even the right password fails.
        byte[] kept = System.Security.Cryptography.Rfc2898DeriveBytes.Pbkdf2("oak", BitConverter.GetBytes(9_000_000UL), 10000,
            System.Security.Cryptography.HashAlgorithmName.SHA256, 32);
        await town.Server.Do(turn => turn.Database.Execute($"INSERT INTO chat_room (uid, name, password) VALUES (9000000, 'Old plans', {kept})"));
        async Task<int> Join(string password) =>
            (await guest.Ask<JOIN_CHAT_ROOM_RES>(new JOIN_CHAT_ROOM_REQ { channel_uid = 9_000_000, password = password })).err;
        Assert.Equal((int)ERRCODE.FAIL_INCORRECT_PASSWORD, await Join("elm"));
        Assert.Equal(0, await Join("oak"));
    }

    [Fact]
    public async Task A_code_is_worth_something_once()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        int before = (await player.Enter()).items!.Count;
        async Task<int> Redeem(string code) => (await player.Ask<REDEEM_CODE_RES>(new REDEEM_CODE_REQ { code = code })).err;
        Assert.Equal((int)ERRCODE.FAIL_INVALID_CODE, await Redeem(""));
        // Small letters and a space at the end are accepted, and the spelling in capitals that
        // follows counts as the same code, already used.
        Assert.Equal(0, await Redeem("firststone "));
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_USED_CODE, await Redeem("FIRSTSTONE"));
        // The code brings three entries to the inventory, and the refused attempts add none.
        Assert.Equal(before + 3, (await player.Enter()).items!.Count);
    }
}
