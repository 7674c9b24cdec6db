/*
 * Checks the gifts that depend on time: the statue's, the daily one, the one for July, and offers
 * that expire. Each test starts its own server and moves that server's clock forward instead of
 * waiting, then claims as a client would. Claims are mostly tried twice, so that the second error
 * proves a gift is paid once. Where the server reacts to the clock by itself, the test waits for
 * its notice before going on.
 */
namespace Tests.ServerSide;

public class GiftTests
{
    [Fact]
    public async Task The_statue_gives_each_gift_once_and_only_after_its_time()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        var gift = (await player.Enter()).dominion_gift_info!;
        var claim = new CLAIM_DOMINION_GIFT_REQ();
        Assert.Equal((int)ERRCODE.FAIL_NO_DOMINION_GIFT, (await player.Ask<CLAIM_DOMINION_GIFT_RES>(claim)).err);

        // The distance is measured from the server's own time, so the clock lands exactly on the
        // gift's moment. That is still too early; the claim succeeds one second later.
        town.Server.Clock.Advance(TimeSpan.FromSeconds(gift.next_gift_datetime - (await player.Enter()).dbTime));
        Assert.Equal((int)ERRCODE.FAIL_NO_DOMINION_GIFT, (await player.Ask<CLAIM_DOMINION_GIFT_RES>(claim)).err);
        town.Server.Clock.Advance(TimeSpan.FromSeconds(1));
        // The notice about the next gift is awaited first and the answer to the same claim is
        // collected after it.
        var next = (await player.Ask<UPDATE_DOMINION_GIFT_NOTI>(claim)).dominion_gift_info!;
        Assert.Equal(0, (await player.WaitFor<CLAIM_DOMINION_GIFT_RES>()).err);
        Assert.Equal((int)ERRCODE.FAIL_NO_DOMINION_GIFT, (await player.Ask<CLAIM_DOMINION_GIFT_RES>(claim)).err);

        var after = await player.Enter();
        // The exact amount also shows that the refused claims gave nothing.
        Assert.Equal(gift.item_brief_info!.item_amount, after.items!.Single(item => item.item_code == gift.item_brief_info.item_code).item_amount);
        Assert.True(next.next_gift_datetime > after.dbTime);
    }

    [Fact]
    public async Task A_day_brings_one_gift_and_days_in_a_row_bring_more_vip_points()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        int points = 0;
        for (int day = 1; day <= 9; day++)
        {
            var state = await player.Enter();
            // The VIP points of the days add up: after day 3 the total is the bonuses of days 1, 2
            // and 3.
            points += TestServer.Tables.VipLoginBonus(day);
            Assert.Equal((day, points), (state.dominion!.continuous_login, state.dominion.vip_exp));
            var today = state.daily_gifts!.Single(gift => gift.today == 1);
            Assert.Equal((day, 0), (today.day, today.claimed));
            var claim = new CLAIM_DAILY_GIFT_REQ();
            Assert.Equal(0, (await player.Ask<CLAIM_DAILY_GIFT_RES>(claim)).err);
            Assert.Equal((int)ERRCODE.FAIL_ALREADY_CLAIMED_DAILY_GIFT, (await player.Ask<CLAIM_DAILY_GIFT_RES>(claim)).err);
            Assert.Equal(1, (await player.Enter()).daily_gifts!.Single(gift => gift.today == 1).claimed);
            town.Server.Clock.Advance(TimeSpan.FromDays(1));
            // Without waiting for the day change, the next round might read the state of the old
            // day.
            await player.WaitFor<UPDATE_DAY_CHANGE_NOTI>();
        }
        player.Dispose();
        town.KillAndRestart();
        // Two days without a sign-in break the row, so the count begins again at 1 instead of
        // going on from nine.
        town.Server.Clock.Advance(TimeSpan.FromDays(2));
        using var again = await Player.SignIn(town.Server, "device-1");
        Assert.Equal(1, (await again.Enter()).dominion!.continuous_login);
    }

    [Fact]
    public async Task July_greets_who_plays_at_its_first_midnight()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        var state = await player.Enter();
        Assert.Equal(0ul, state.july_gift!.july_gift_uid);
        // A default offset is zero, so this is midnight in UTC. The clock moves by the difference
        // to the server's time and stops exactly on it.
        town.Server.Clock.Advance(new DateTimeOffset(2027, 7, 1, 0, 0, 0, default) - DateTimeOffset.FromUnixTimeSeconds((long)state.dbTime));
        Assert.NotEqual(0ul, (await player.WaitFor<UPDATE_JULY_GIFT_NOTI>()).july_gift_info!.july_gift_uid);
        Assert.Equal(0, (await player.Ask<CLAIM_JULY_GIFT_RES>(new CLAIM_JULY_GIFT_REQ())).err);
        Assert.Equal((int)ERRCODE.FAIL_NO_JULY_GIFT, (await player.Ask<CLAIM_JULY_GIFT_RES>(new CLAIM_JULY_GIFT_REQ())).err);
        // The statue gives it, and the gift of the day as well.
        Assert.Equal(0, (await player.Ask<CLAIM_DAILY_GIFT_RES>(new CLAIM_DAILY_GIFT_REQ())).err);
        // The two successful claims count as 2 in a single quest; the refused second July claim
        // adds nothing.
        var done = Assert.Single((await player.Ask<GET_MY_DAILY_QUEST_LIST_RES>(new GET_MY_DAILY_QUEST_LIST_REQ())).daily_quests!);
        Assert.Equal((DailyQuest.ClaimStatueGifts, 2), (done.daily_quest_code, done.current));
    }

    [Fact]
    public async Task What_came_meanwhile_is_new_and_what_is_on_offer_ends()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        Assert.Equal(0, (await player.Enter()).num_inventory!.num[0]);
        using var absent = await Player.SignIn(town.Server, "device-2");
        // The item arrives before this player first enters, so it must be reported as new, both in
        // the count and on the item itself.
        await town.Server.Do(turn => global::Server.Inventory.Give(turn.CastleOf(absent.Session.uid), 10101001, 1, turn));
        var state = await absent.Enter();
        Assert.Equal((1, 1), (state.num_inventory!.num[0], Assert.Single(state.items!, item => item.item_code == 10101001).item_state));

        // The offers that stand on the screen all the time are those with an end: one for new lords and others that come again.
        ulong now = state.dbTime;
        // Keeps offers that end later than now and are not sold out. It reads the variable itself,
        // so now has to be moved along whenever the clock is.
        string[] Timed(List<GOLD_PACKAGE_INFO>? offers) =>
            [.. offers!.Where(offer => offer.expire_datetime > now && offer.num_remain_total > 0).Select(offer => offer.gold_package_code)];
        Assert.Equal(["starter", "builder", "crown"], Timed(state.gold_packages));
        // What greets a new lord is made for him.
        Assert.Equal("starter", Assert.Single(state.gold_packages!, offer => offer is { type: 1, num_remain_total: > 0 }).gold_package_code);
        town.Server.Clock.Advance(TimeSpan.FromDays(7));
        now += 7 * 86400;
        // After seven days the starter offer has run out, while the other two still carry an end
        // that lies ahead.
        Assert.Equal(["builder", "crown"], Timed((await player.Ask<GET_GOLD_PACKAGES_RES>(new GET_GOLD_PACKAGES_REQ())).gold_packages));
    }
}
