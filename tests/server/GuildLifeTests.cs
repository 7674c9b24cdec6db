/*
 * Plays a guild's daily life against a TestServer, with a leader and a mate who talk to it as
 * clients do. Each test starts its own town and lets Together sign both in and join them in one
 * guild. From there Ask sends a request and gives back the awaited message, while WaitFor picks up
 * notices that nobody asked for. Gold, items and points are set straight on the castles inside
 * Server.Do, so that the amounts are known when the refusals and prices are checked.
 */
namespace Tests.ServerSide;

/// <summary>What a guild is for once it is founded: its board, its gifts and its store.</summary>
public class GuildLifeTests
{
    [Fact]
    public async Task The_leader_changes_the_guild_and_every_member_wears_the_new_badge()
    {
        using var town = new TestServer();
        var (leader, mate) = await Together(town);
        using var _ = leader;
        using var __ = mate;
        // Nobody has been given the item for the change yet, and still the error is about the
        // right to do it: rank is judged before the means.
        Assert.Equal((int)ERRCODE.FAIL_NO_GUILD_AUTH, (await mate.Ask<CHANGE_GUILD_NAME_RES>(new CHANGE_GUILD_NAME_REQ { name = "Wolves" })).err);
        // The means are just enough for two changes: the item pays for the name and the gold for
        // the emblem. The tag then finds too little left.
        await town.Server.Do(turn =>
        {
            Server.Inventory.Give(turn.CastleOf(leader.Session.uid), ItemCode.GuildNameChange, 1, turn);
            turn.CastleOf(leader.Session.uid).Wealth.gold = 1000;
        });
        Assert.Equal(0, (await leader.Ask<CHANGE_GUILD_NAME_RES>(new CHANGE_GUILD_NAME_REQ { name = "Grey-Wolves" })).err);
        // The mate has asked for nothing here; the new name reaches him as a notice.
        Assert.Equal("Grey-Wolves", (await mate.WaitFor<UPDATE_MY_GUILD_NOTI>()).guild_info!.name);
        // One code has four digits where the accepted one has six, the other three have six digits
        // but refused values. These refusals come while the gold is still needed for the valid
        // code below.
        foreach (string bad in (string[])["999999", "0101", "010107", "000101"])
            Assert.Equal((int)ERRCODE.FAIL_INVALID_PARAMETER,
                (await leader.Ask<CHANGE_GUILD_EMBLEM_RES>(new CHANGE_GUILD_EMBLEM_REQ { emblem_code = bad })).err);
        Assert.Equal(0, (await leader.Ask<CHANGE_GUILD_EMBLEM_RES>(new CHANGE_GUILD_EMBLEM_REQ { emblem_code = "211606" })).err);
        // The item went first, then all the gold.
        Assert.Equal((int)ERRCODE.FAIL_NO_GOLD, (await leader.Ask<CHANGE_GUILD_TAG_RES>(new CHANGE_GUILD_TAG_REQ { tag = "WLF" })).err);

        // The leader reads the mate's card, so the new name and emblem must show on another
        // member. The tag is still RAV because the refused change left it alone.
        var seen = (await leader.Ask<GET_CASTLE_PROFILE_RES>(new GET_CASTLE_PROFILE_REQ { target_dominion_uid = mate.Session.uid })).profile!.dominion_info!;
        Assert.Equal(("Grey-Wolves", "RAV", "211606"), (seen.guild_name, seen.guild_tag, seen.guild_emblem_code));
    }

    [Fact]
    public async Task Posts_and_deeds_are_kept_in_order()
    {
        using var town = new TestServer();
        var (leader, mate) = await Together(town);
        using var _ = leader;
        using var __ = mate;
        using var stranger = await town.Enter("stranger");
        ulong guild = (await leader.Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ())).my_guild!.guild_uid;
        // All four posts are answered with 0, even those that are not kept. The stranger shows
        // that one need not be a member to write or to read.
        foreach (var (writer, text) in ((Player, string)[])[(leader, "Welcome"), (stranger, new string('x', 5000)), (mate, ""), (mate, " \n")])
            Assert.Equal(0, (await writer.Ask<WRITE_GUILD_BOARD_RES>(new WRITE_GUILD_BOARD_REQ { guild_uid = guild, msg = text })).err);
        var posts = (await stranger.Ask<GET_GUILD_BOARD_RES>(new GET_GUILD_BOARD_REQ { guild_uid = guild })).chats!;
        // Oldest first: 7 letters of the leader, then the stranger's 5000 cut down to 600. The
        // mate's empty post and the one of mere white space are dropped without an error.
        Assert.Equal([("Welcome".Length, leader.Session.uid), (600, stranger.Session.uid)],
            posts.Select(post => (post.msg.Length, post.from_dominion!.uid)));
        // The board is not the guild's chat.
        Assert.Empty((await leader.Ask<GET_CHAT_LOG_RES>(new GET_CHAT_LOG_REQ { channel_uid = guild })).chats!);

        // Two more deeds for the history, done in this order so that the list can be checked for
        // its own.
        await leader.Ask<CHANGE_MY_GUILD_RANK_UP_RES>(new CHANGE_MY_GUILD_RANK_UP_REQ { dominion_uid = mate.Session.uid });
        await mate.Ask<LEAVE_GUILD_RES>(new LEAVE_GUILD_REQ());
        // Newest first, the other way round from the board. The leader's founding stands at the
        // end as a join.
        Assert.Equal([(GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_LEAVE, mate.Session.uid), (GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_CHANGE_RANK_UP, mate.Session.uid),
            (GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_JOIN, mate.Session.uid), (GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_JOIN, leader.Session.uid)],
            (await leader.Ask<GET_GUILD_HISTORY_RES>(new GET_GUILD_HISTORY_REQ())).histories!.Select(deed =>
                ((GUILD_HISTORY_TYPE)deed.type, deed.dominion!.uid)));
    }

    [Fact]
    public async Task A_gift_is_opened_once_and_also_found_later()
    {
        using var town = new TestServer();
        var (leader, mate) = await Together(town);
        using var _ = leader;
        // The mate must be gone before the gift comes, so that he can only learn of it from what
        // was stored.
        mate.Dispose();
        // The sale is told to GuildGifts directly, which makes the gift without going through a
        // purchase.
        await town.Server.Do(turn => Server.GuildGifts.Hear(new Server.GoldShop.Sold(turn.CastleOf(leader.Session.uid), 4.99), turn));
        Assert.Equal((ulong)Server.GuildPoints.ForGift, (await leader.WaitFor<UPDATE_GUILD_POINT_NOTI>()).guild_point);
        Assert.Equal((int)NOTI_TYPE.NOTI_TYPE_NEW, (await leader.WaitFor<UPDATE_GUILD_GIFT_NOTI>()).noti_type);

        town.KillAndRestart();
        using var later = await town.Enter("mate");
        // num[2] counts the gifts he has not opened yet: 1 here, and 0 further down once the chest
        // is claimed.
        Assert.Equal(1, (await later.Enter()).num_guild!.num[2]);
        var gift = (await later.Ask<GET_GUILD_GIFT_LIST_RES>(new GET_GUILD_GIFT_LIST_REQ { num_gift = 20 })).guild_gifts!.Single();
        // While the chest is closed its content is told as item code 0.
        Assert.Equal(0, gift.item_brief_info!.item_code);
        // The list goes on after the uid named here. Behind the one and only gift there is nothing
        // more.
        var next = new GET_GUILD_GIFT_LIST_REQ { num_gift = 20, last_guild_gift_uid = gift.guild_gift_uid };
        Assert.Empty((await later.Ask<GET_GUILD_GIFT_LIST_RES>(next)).guild_gifts!);
        // A gift that is neither claimed nor expired cannot be thrown away.
        Assert.Equal((int)ERRCODE.FAIL_INVALID_PARAMETER,
            (await later.Ask<DELETE_GUILD_GIFT_RES>(new DELETE_GUILD_GIFT_REQ { guild_gift_uid = gift.guild_gift_uid })).err);
        // The same chest among the gifts of every kind, still closed.
        var told = (await later.Ask<GET_MY_GUILD_GIFT_LIST_RES>(new GET_MY_GUILD_GIFT_LIST_REQ())).gifts!.Single();
        Assert.Equal((gift.guild_gift_uid, leader.Session.uid, gift.chest_code, (int)GIFT_STATE.GIFT_STATE_RECEIVED),
            (told.gift_uid, told.sender_dominion_uid, told.items!.Single().item_code, told.state));
        // The time of receipt must be set, and the gift must last at least 3600 beyond it.
        Assert.InRange(told.receive_datetime, 1UL, told.expire_datetime - 3600);
        var claim = new CLAIM_GUILD_GIFT_REQ { guild_gift_uid = gift.guild_gift_uid };
        // The chest is opened through the general list. That uses it up for the guild's own
        // request as well, and each way then refuses with its own error.
        var got = (await later.Ask<CLAIM_GIFT_RES>(new CLAIM_GIFT_REQ { gift_uid = gift.guild_gift_uid })).gift!.items!.Single();
        Assert.Equal((int)ERRCODE.FAIL_NO_GIFT, (await later.Ask<CLAIM_GIFT_RES>(new CLAIM_GIFT_REQ { gift_uid = gift.guild_gift_uid })).err);
        Assert.Equal((int)ERRCODE.FAIL_NO_GUILD_GIFT, (await later.Ask<CLAIM_GUILD_GIFT_RES>(claim)).err);
        var state = await later.Enter();
        // This holds only because the young castle had none of this item before: what it owns is
        // exactly what the chest gave.
        Assert.Equal(got.item_amount, state.items!.Single(item => item.item_code == got.item_code).item_amount);
        Assert.Equal(0, state.num_guild!.num[2]);
        // Now that it is claimed, the same gift may be cleared away.
        Assert.Equal(0, (await later.Ask<DELETE_EXPIRED_OR_CLAIMED_GUILD_GIFT_RES>(new DELETE_EXPIRED_OR_CLAIMED_GUILD_GIFT_REQ())).err);
        Assert.Empty((await later.Ask<GET_GUILD_GIFT_LIST_RES>(new GET_GUILD_GIFT_LIST_REQ { num_gift = 20 })).guild_gifts!);
    }

    [Fact]
    public async Task The_store_takes_points_that_are_there()
    {
        using var town = new TestServer();
        var (leader, mate) = await Together(town);
        using var _ = leader;
        using var __ = mate;
        // The price shows from both sides: 199 points are too few for two pieces, and one piece
        // leaves 99, so it costs 100. The refusals before it must have taken nothing.
        await town.Server.Do(turn => turn.CastleOf(mate.Session.uid).Dominion.guild_point = 199);
        async Task<int> Buy(int item, int amount) =>
            (await mate.Ask<BUY_ITEM_IN_GUILD_STORE_RES>(new BUY_ITEM_IN_GUILD_STORE_REQ { item_code = item, item_amount = amount })).err;
        Assert.Equal((int)ERRCODE.FAIL_NO_ITEM_IN_GUILD_STORE, await Buy(ItemCode.GuildNameChange, 1));
        Assert.Equal((int)ERRCODE.FAIL_INVALID_PARAMETER, await Buy(10101004, 0));
        Assert.Equal((int)ERRCODE.FAIL_NO_GUILD_POINT, await Buy(10101004, 2));
        Assert.Equal(0, await Buy(10101004, 1));
        var state = await mate.Enter();
        Assert.Equal(99UL, state.dominion!.guild_point);
        Assert.Contains(state.items!, item => item.item_code == 10101004);
    }

    /// <summary>
    /// Founds the guild Ravens with the tag RAV and lets the mate join it by a plain request. Both
    /// players belong to the caller, who has to dispose them.
    /// </summary>
    private static async Task<(Player Leader, Player Mate)> Together(TestServer town)
    {
        var (leader, mate) = (await town.Enter("leader"), await town.Enter("mate"));
        ulong guild = await leader.FoundGuild("Ravens", "RAV");
        Assert.Equal(0, (await mate.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild })).err);
        return (leader, mate);
    }
}
