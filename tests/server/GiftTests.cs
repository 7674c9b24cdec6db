using Tavrin.Packet;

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

        town.Server.Clock.Advance(TimeSpan.FromSeconds(gift.next_gift_datetime - (await player.Enter()).dbTime));
        Assert.Equal((int)ERRCODE.FAIL_NO_DOMINION_GIFT, (await player.Ask<CLAIM_DOMINION_GIFT_RES>(claim)).err);
        town.Server.Clock.Advance(TimeSpan.FromSeconds(1));
        var next = (await player.Ask<UPDATE_DOMINION_GIFT_NOTI>(claim)).dominion_gift_info!;
        Assert.Equal(0, (await player.WaitFor<CLAIM_DOMINION_GIFT_RES>()).err);
        Assert.Equal((int)ERRCODE.FAIL_NO_DOMINION_GIFT, (await player.Ask<CLAIM_DOMINION_GIFT_RES>(claim)).err);

        var after = await player.Enter();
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
            points += TestServer.Tables.VipLoginBonus(day);
            Assert.Equal((day, points), (state.dominion!.continuous_login, state.dominion.vip_exp));
            var today = state.daily_gifts!.Single(gift => gift.today == 1);
            Assert.Equal((day, 0), (today.day, today.claimed));
            var claim = new CLAIM_DAILY_GIFT_REQ();
            Assert.Equal(0, (await player.Ask<CLAIM_DAILY_GIFT_RES>(claim)).err);
            Assert.Equal((int)ERRCODE.FAIL_ALREADY_CLAIMED_DAILY_GIFT, (await player.Ask<CLAIM_DAILY_GIFT_RES>(claim)).err);
            Assert.Equal(1, (await player.Enter()).daily_gifts!.Single(gift => gift.today == 1).claimed);
            town.Server.Clock.Advance(TimeSpan.FromDays(1));
            await player.WaitFor<UPDATE_DAY_CHANGE_NOTI>();
        }
        player.Dispose();
        town.KillAndRestart();
        town.Server.Clock.Advance(TimeSpan.FromDays(2));
        using var again = await Player.SignIn(town.Server, "device-1");
        Assert.Equal(1, (await again.Enter()).dominion!.continuous_login);
    }
}
