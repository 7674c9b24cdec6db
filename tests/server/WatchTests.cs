/*
 * Plays two neighbouring castles against each other on a test server and checks what each learns
 * of the other. Each test opens its own world with Begin, whose two numbers are the soldiers of
 * One and of Other, sets castles up through world.Change, and then acts through client requests.
 * Time stands under the test's control: world.Pass moves the server's clock to the moment a march
 * or a spy is due. The steps of a test build on each other, as an alarm is taken with WaitFor
 * before the next one is caused.
 */
using static Tests.ServerSide.Neighbourhood;

namespace Tests.ServerSide;

/// <summary>What castles see of each other: the watch tower's alarm, and spies.</summary>
public class WatchTests
{
    /// <summary>
    /// The same attack of 40 soldiers is seen at three levels: at 1 neither number nor kind is
    /// told, so the sum is 0, at 8 the number 40 is told without a kind, at 12 both are.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(8, 40, 0)]
    [InlineData(12, 40, 1)]
    public async Task The_watch_tower_tells_of_an_attack_as_much_as_its_level_allows(uint level, long soldiers, int kinds)
    {
        using var world = await Begin(40, 0);
        await world.Change(world.Other, castle => castle.Buildings.Find(one => one.building_code == BuildingCode.WatchTower)!.level = level);
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 40));
        var map = (await world.Other.WaitFor<UPDATE_MARCH_NOTI>()).march!;
        // Anybody sees that soldiers are coming, and no more.
        Assert.All(map.troops!, one => Assert.Equal((0u, 0L), (one.troop_code, one.amount)));
        // The alarm has to name the same moment of arrival as the march on the map, since the
        // client counts down to it.
        var alarm = await world.Other.WaitFor<UPDATE_ALARM_NOTI>();
        Assert.Equal(((int)NOTI_TYPE.NOTI_TYPE_NEW, map.end_datetime), (alarm.noti_type, alarm.finish_time));
        Check(alarm.marches!);
        // The list that is asked for must tell as much, and hide as much, as the alarm that came
        // by itself.
        Check((await world.Other.Ask<GET_ALARM_LIST_RES>(new GET_ALARM_LIST_REQ())).marches!);

        // Who comes back in the meantime hears of it too.
        await world.Other.Enter();
        Check((await world.Other.WaitFor<UPDATE_ALARM_NOTI>()).marches!);

        // This goes exactly to the moment of arrival. The attack is then over, so the alarm ends
        // although the march still exists on its way home.
        world.Pass(map.end_datetime - world.Town.Server.Clock.Now);
        alarm = await world.Other.WaitFor<UPDATE_ALARM_NOTI>();
        Assert.Equal(((int)NOTI_TYPE.NOTI_TYPE_FINISH, (int)MARCH_STATE.MARCH_STATE_RETURN), (alarm.noti_type, Assert.Single(alarm.marches!).march_state));
        Assert.Empty((await world.Other.Ask<GET_ALARM_LIST_RES>(new GET_ALARM_LIST_REQ())).marches!);

        // A hidden kind comes as troop code 0 and a hidden number as amount 0. At level 8 the
        // entries add up to 40, but none has a code, which gives (40, 0).
        void Check(List<MARCH_INFO> marches)
        {
            var march = Assert.Single(marches);
            Assert.Equal((world.One.Session.uid, soldiers, kinds),
                (march.start_dominion_info!.uid, march.troops!.Sum(one => one.amount), march.troops!.Count(one => one.troop_code != 0)));
        }
    }

    [Fact]
    public async Task The_alarm_counts_down_to_the_next_attack()
    {
        using var world = await Begin(40, 100);
        // Two attacks are on their way at once here, and a castle as Begin leaves it has no slot
        // for a second march, as the monster test in WildTests shows.
        await world.Change(world.One, castle => castle.Buildings.Find(one => one.building_code == BuildingCode.Castle)!.level = 10);
        var ends = new List<ulong>();
        for (int attack = 0; attack < 2; attack++)
        {
            Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 20));
            var alarm = await world.Other.WaitFor<UPDATE_ALARM_NOTI>();
            // The alarm's first march is the one just sent, while finish_time belongs to the
            // nearest arrival. So the second round adds a later end to the list, but finish_time
            // still has to be ends[0].
            ends.Add(alarm.marches![0].end_datetime);
            Assert.Equal(ends[0], alarm.finish_time);
            world.Pass(5);
        }
        // The second attack set out 5 later than the first, so at this moment it is still on its
        // way.
        world.Pass(ends[0] - world.Town.Server.Clock.Now);
        var left = await world.Other.WaitFor<UPDATE_ALARM_NOTI>();
        // The alarm is not finished but goes on as NEW with the time of the remaining attack.
        Assert.Equal(((int)NOTI_TYPE.NOTI_TYPE_NEW, ends[1]), (left.noti_type, left.finish_time));
    }

    [Fact]
    public async Task Who_moves_away_from_an_attack_hears_of_it_as_of_one_that_turned_back_on_its_way()
    {
        using var world = await Begin(40, 0);
        await world.Change(world.Other, castle => castle.Wealth.gold = 100_000);
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 40));
        // The alarm of the attack itself is taken first, so that the next one is that which the
        // move brings about.
        await world.Other.WaitFor<UPDATE_ALARM_NOTI>();
        var alarm = await world.Other.Ask<UPDATE_ALARM_NOTI>(new TELEPORT_INTERCONTINENTAL_REQ { continentCode = 2 });
        var march = Assert.Single(alarm.marches!);
        // A march that reached its target goes home with start_offset 0, as the monster test in
        // WildTests checks. This one turned before it got there and carries 1.
        Assert.Equal(((int)NOTI_TYPE.NOTI_TYPE_FINISH, (int)MARCH_STATE.MARCH_STATE_RETURN, 1f), (alarm.noti_type, march.march_state, march.start_offset));
    }

    [Fact]
    public async Task A_castle_is_open_as_long_as_a_spy_is_in_it()
    {
        using var world = await Begin(0, 30);
        await world.Change(world.One, castle => castle.Dominion.num_spy = 0);
        Assert.Equal((int)ERRCODE.FAIL_NO_SPY, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_SPY));
        Assert.Equal(0, await Recharge());
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_FULL_SPY, await Recharge());
        // Change only reads here: the first recharge filled up to 3 spies, and the refused second
        // one must not have cost gold.
        await world.Change(world.One, castle => Assert.Equal((3, 3500), (castle.Dominion.num_spy, castle.Wealth.gold)));
        await Open(ERRCODE.FAIL_NOT_SPIED);

        // Research makes sure that he is not caught.
        await world.Change(world.One, castle => castle.Buildings.Find(one => one.building_code == BuildingCode.WatchTower)!.level = 20);
        await world.Change(world.One, castle => castle.Researches.Add(new() { research_code = 30104009, research_level = 10 }));
        await world.Change(world.One, castle => castle.Buildings.Find(one => one.building_code == BuildingCode.Castle)!.level = 5);
        // The target gets a binding with an address, so that Open can prove that a spy is not
        // shown it. With an empty list that check would prove nothing.
        await world.Change(world.Other, castle => castle.Dominion.bindings = [new() { account_type = 1, email = "lord@castle" }]);
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_SPY));
        // Two spies are still at home, so the refusal comes from the first one being on his way to
        // the same castle.
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_SPYING, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_SPY));
        var way = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        world.Pass(way.end_datetime - way.start_datetime);
        var spying = await world.One.WaitFor<UPDATE_SPYING_NOTI>();
        Assert.Equal(((int)NOTI_TYPE.NOTI_TYPE_NEW, world.Other.Session.uid), (spying.noti_type, spying.spying_info!.target_dominion_uid));
        // Who signs in again gets the running spying with the same end.
        Assert.Equal(spying.spying_info.end_datetime, Assert.Single((await world.One.Enter()).spyings!).end_datetime);
        await Open(ERRCODE.SUCCESS);
        // The castle that is spied on finds nothing about it in its alarm list.
        Assert.Empty((await world.Other.Ask<GET_ALARM_LIST_RES>(new GET_ALARM_LIST_REQ())).marches!);

        world.Pass((ulong)(spying.spying_info.end_datetime - spying.spying_info.start_datetime));
        Assert.Equal((int)NOTI_TYPE.NOTI_TYPE_FINISH, (await world.One.WaitFor<UPDATE_SPYING_NOTI>()).noti_type);
        await Open(ERRCODE.FAIL_NOT_SPIED);

        async Task<int> Recharge() => (await world.One.Ask<RECHARGE_SPY_RES>(new RECHARGE_SPY_REQ())).err;

        // Asks for all three views of the other castle, which must open and close together. Only
        // on success is there content to look at: the 30 soldiers from Begin, and bindings that
        // are left empty.
        async Task Open(ERRCODE expected)
        {
            ulong target = world.Other.Session.uid;
            var battle = await world.One.Ask<GET_CASTLE_BATTLE_RES>(new GET_CASTLE_BATTLE_REQ { target_dominion_uid = target });
            var economy = await world.One.Ask<GET_CASTLE_ECONOMY_RES>(new GET_CASTLE_ECONOMY_REQ { target_dominion_uid = target });
            var castle = await world.One.Ask<OBSERVE_DOMINION_RES>(new OBSERVE_DOMINION_REQ { target_dominion_uid = target });
            Assert.Equal([(int)expected, (int)expected, (int)expected], (int[])[battle.err, economy.err, castle.err]);
            if (expected != ERRCODE.SUCCESS) return;
            Assert.Equal((30ul, target), (battle.battle!.total_troops, castle.dominion_uid));
            Assert.Empty(castle.dominion_info!.bindings!);
        }
    }

    /// <summary>
    /// Both items keep the spy from seeing anything, but the march ends differently: with the first
    /// it is finished at once, with the second it turns home.
    /// </summary>
    [Theory]
    [InlineData(10101052, (int)MARCH_STATE.MARCH_STATE_FINISHED)]
    [InlineData(10101038, (int)MARCH_STATE.MARCH_STATE_RETURN)]
    public async Task Spies_see_nothing_of_a_castle_that_keeps_them_out(int boost, int state)
    {
        using var world = await Begin(0, 0);
        await world.Change(world.One, castle => castle.Dominion.num_spy = 2);
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_SPY));
        // The item is used only after the spy has set out, so the outcome shows that the castle's
        // state on his arrival counts, not that at his start.
        await world.Change(world.Other, castle => castle.Items.Add(new() { item_uid = 1, item_code = boost, item_amount = 1 }));
        Assert.Equal(0, (await world.Other.Ask<USE_ITEM_RES>(new USE_ITEM_REQ { item_code = boost, item_amount = 1 })).err);
        var way = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        Assert.Equal(state, (await world.Follow(world.One, way)).march_state);
        Assert.Empty((await world.One.Enter()).spyings!);
    }
}
