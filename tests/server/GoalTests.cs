/*
 * Checks quests and their rewards: bonus quests, daily points, the main quests with the tutorial,
 * and achievements. Each test has its own server and brings about progress directly, by editing
 * the castle or raising an event inside a server turn, so that no building or training has to be
 * waited for. It then lists and claims as a client. Claims before completion and after payment
 * must fail with different errors, and moving the clock by a day shows what midnight clears and
 * what it keeps.
 */
namespace Tests.ServerSide;

public class GoalTests
{
    [Fact]
    public async Task One_bonus_quest_of_a_kind_runs_and_pays_once_after_its_time()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        var daily = (await player.Enter()).daily_bonus!;
        // Two quests are needed: one to run and another whose start must be refused meanwhile.
        Assert.True(daily.Count >= 2);
        START_BONUS_REQ Start(int index) => new() { bonus_uid = daily[index].bonus_uid };
        var claim = new CLAIM_BONUS_REQ { bonus_uid = daily[0].bonus_uid };

        // A quest that was never started gives the same error as one still running.
        Assert.Equal((int)ERRCODE.FAIL_NOT_COMPLETED_YET, (await player.Ask<CLAIM_BONUS_RES>(claim)).err);
        var running = (await player.Ask<START_BONUS_RES>(Start(0))).bonus_info!;
        // The quest's time is its length in seconds, counted from the moment it is started.
        Assert.Equal((ulong)daily[0].time, running.end_datetime - running.start_datetime);
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_BONUS, (await player.Ask<START_BONUS_RES>(Start(1))).err);
        Assert.Equal((int)ERRCODE.FAIL_NOT_COMPLETED_YET, (await player.Ask<CLAIM_BONUS_RES>(claim)).err);

        // A quest under way outlives the night, in which the others are drawn anew.
        town.Server.Clock.Advance(TimeSpan.FromDays(1));
        var list = (await player.Ask<GET_MY_BONUS_LIST_RES>(new GET_MY_BONUS_LIST_REQ())).daily_bonus!;
        // Of yesterday's uids only the running quest's is left. The others come back under new
        // uids, and the list keeps its length.
        Assert.Equal([daily[0].bonus_uid], list.Select(bonus => bonus.bonus_uid).Intersect(daily.Select(bonus => bonus.bonus_uid)));
        Assert.Equal(daily.Count, list.Count);
        Assert.Equal(0, (await player.Ask<CLAIM_BONUS_RES>(claim)).err);
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_CLAIMED, (await player.Ask<CLAIM_BONUS_RES>(claim)).err);
        var state = await player.Enter();
        // A claimed quest stays in the list but moves to its end.
        Assert.Equal(daily[0].bonus_uid, state.daily_bonus![^1].bonus_uid);
        // Resources and gold go to the castle's wealth and not to the bag, so they are left out
        // here. ResourceOf gives a negative number for an item that is no resource. Equal amounts
        // also show that the second claim paid nothing.
        Assert.All(daily[0].rewards!.Where(reward => ItemCode.ResourceOf(reward.item_code) < 0 && reward.item_code != ItemCode.Gold),
            reward => Assert.Equal(reward.item_amount, state.items!.Single(item => item.item_code == reward.item_code).item_amount));
    }

    [Fact]
    public async Task Vip_that_comes_back_brings_new_quests_beside_the_one_under_way()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        // The item is looked up by its ability, so the test holds no item code. Two are given
        // because Begin uses one at each call.
        int hour = TestServer.Tables[TableNames.Item].Rows.First(row => row.Int("ability_1") == AbilityCode.VipActivationTime).Int("code");
        await town.Server.Do(turn => Server.Inventory.Give(turn.CastleOf(player.Session.uid), hour, 2, turn));
        async Task<List<BONUS_INFO>> Begin()
        {
            Assert.Equal(0, (await player.Ask<USE_ITEM_RES>(new USE_ITEM_REQ { item_code = hour, item_amount = 1 })).err);
            return (await player.Ask<GET_MY_BONUS_LIST_RES>(new GET_MY_BONUS_LIST_REQ())).vip_bonus!;
        }
        var before = await Begin();
        Assert.Equal(0, (await player.Ask<START_BONUS_RES>(new START_BONUS_REQ { bonus_uid = before[0].bonus_uid })).err);
        await town.Pass(TimeSpan.FromDays(1));
        // After a day the VIP time is over and only the quest that was started remains. Using the
        // second item must fill the list up to its former length, with the running quest counted
        // in.
        Assert.Single((await player.Enter()).vip_bonus!);
        Assert.Equal(before.Count, (await Begin()).Count);
    }

    [Fact]
    public async Task Bonus_quests_pay_by_the_level_of_the_castle()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Buildings.Find(one => one.building_code == BuildingCode.Castle)!.level = 15);
        // Midnight draws new quests, so those read below were drawn for a castle of level 15.
        town.Server.Clock.Advance(TimeSpan.FromDays(1));
        var daily = (await player.Ask<GET_MY_BONUS_LIST_RES>(new GET_MY_BONUS_LIST_REQ())).daily_bonus!;
        Assert.All(daily, bonus => Assert.True(bonus.rewards!.Single(reward => reward.item_code == ItemCode.Food).item_amount >= 20_000));
    }

    [Fact]
    public async Task Daily_points_open_gifts_until_midnight()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        var claim = new CLAIM_DAILY_QUEST_REQ { level = 1 };
        Assert.Equal((int)ERRCODE.FAIL_NOT_COMPLETED_YET, (await player.Ask<CLAIM_DAILY_QUEST_RES>(claim)).err);

        // Raising the event counts 200 trained soldiers without any training. That is enough
        // points for the first gift.
        await town.Server.Do(turn => turn.Raise(new Server.Army.Trained(turn.CastleOf(player.Session.uid), TroopCode.Make(1, 1), 200)));
        Assert.Equal(1, (await player.WaitFor<UPDATE_DAILY_QUEST_POINT_NOTI>()).daily_quest_point!.completed_level);
        // The count at index 1 tells the client that a daily gift is waiting.
        Assert.Equal(1, (await player.Enter()).num_quest!.num[1]);
        Assert.Equal(0, (await player.Ask<CLAIM_DAILY_QUEST_RES>(claim)).err);
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_CLAIMED, (await player.Ask<CLAIM_DAILY_QUEST_RES>(claim)).err);

        town.Server.Clock.Advance(TimeSpan.FromDays(1));
        var list = await player.Ask<GET_MY_DAILY_QUEST_LIST_RES>(new GET_MY_DAILY_QUEST_LIST_REQ());
        // Midnight clears the quests, the points and the record of gifts taken, so the new day
        // starts from nothing.
        Assert.Equal((0, 0, 0), (list.daily_quests!.Count, list.daily_quest_point!.current_point, list.daily_quest_point.claimed_level!.Count));
    }

    [Fact]
    public async Task One_deed_completes_one_quest_of_a_strand()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        await town.Server.Do(turn => turn.Raise(new Server.Hospital.Healed(turn.CastleOf(player.Session.uid), 1000)));
        int taken = 0;
        // The condition fetches the lists anew each time, since claiming a reward can open the
        // next quest of the strand. It looks in both lists for a completed quest about healing,
        // state 1, and ends the loop when there is none. If the same 1,000 healed counted again
        // for the following quest, more than one reward would be taken.
        while ((await player.Ask<GET_MY_MAIN_QUEST_LIST_RES>(new GET_MY_MAIN_QUEST_LIST_REQ())) is var list
            && list.quests!.Concat(list.recommend_quests!).FirstOrDefault(quest => quest.state == 1
                && TestServer.Tables.Quest((int)quest.quest_code)!.Int("type") == QuestKind.TroopsHealed) is { } done)
        {
            await player.Ask<CLAIM_QUEST_RES>(new CLAIM_QUEST_REQ { quest_uid = done.quest_uid });
            taken++;
        }
        Assert.Equal(1, taken);
    }

    /// <summary>The tutorial has it all done before the first reward is taken.</summary>
    [Fact]
    public async Task What_is_done_counts_for_the_quest_behind_an_untaken_reward()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        // Everything happens in one turn, before any reward is claimed, so the training is over
        // while later quests still wait behind the first.
        await town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(player.Session.uid);
            castle.Buildings.Find(building => building.building_code == BuildingCode.Castle)!.level = 2;
            castle.Buildings.Add(new() { position_code = 12, building_code = BuildingCode.Barrack, level = 1 });
            turn.Raise(new Server.Army.Trained(castle, TroopCode.Make(1, 1), 20));
        });
        for (int taken = 0; taken < 3; taken++)
        {
            // The recommended quest is asked for again each time, because claiming one moves the
            // recommendation on. An error of 0 means it was already complete, though nothing was
            // done since the last claim.
            var quest = (await player.Ask<GET_RECOMMEND_QUEST_RES>(new GET_RECOMMEND_QUEST_REQ())).recommend_quest!;
            Assert.Equal(0, (await player.Ask<CLAIM_QUEST_RES>(new CLAIM_QUEST_REQ { quest_uid = quest.quest_uid })).err);
        }
    }

    [Fact]
    public async Task The_first_reward_ends_the_tutorial_and_its_achievement_is_paid_once()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        var claim = new CLAIM_ACHIEVEMENT_REQ { quest_uid = QuestKind.TutorialAchievement };
        Assert.Equal((int)ERRCODE.FAIL_NOT_COMPLETED_YET, (await player.Ask<CLAIM_ACHIEVEMENT_RES>(claim)).err);

        // Level 2 completes the quest recommended at the start. Claiming its reward, not the
        // building itself, is what makes the achievement claimable.
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Buildings.Find(building => building.building_code == BuildingCode.Castle)!.level = 2);
        var quest = (await player.Ask<GET_RECOMMEND_QUEST_RES>(new GET_RECOMMEND_QUEST_REQ())).recommend_quest!;
        Assert.Equal(0, (await player.Ask<CLAIM_QUEST_RES>(new CLAIM_QUEST_REQ { quest_uid = quest.quest_uid })).err);
        var state = await player.Enter();
        // The tutorial flag is set, and the count at index 4 shows one thing waiting before the
        // achievement is claimed.
        Assert.Equal((1, 1), (state.is_tutorial, state.num_quest!.num[4]));
        Assert.Equal((int)QUEST_STATE.QUEST_STATE_CLAIMED, (await player.Ask<CLAIM_ACHIEVEMENT_RES>(claim)).achievement_info!.state);
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_CLAIMED, (await player.Ask<CLAIM_ACHIEVEMENT_RES>(claim)).err);
    }

    [Fact]
    public async Task A_level_to_reach_counts_as_one_thing_and_vip_quests_are_heard_of_at_once()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        var quests = TestServer.Tables[TableNames.Quest];
        // A quest may stand in either list, so both are joined. Single then also makes sure that
        // it does not appear twice.
        async Task<List<QUEST_INFO>> Open()
        {
            var list = await player.Ask<GET_MY_MAIN_QUEST_LIST_RES>(new GET_MY_MAIN_QUEST_LIST_REQ());
            return [.. list.recommend_quests!, .. list.quests!];
        }
        // Takes a quest for a farm of level 3 with no predecessor, so that it is open from the
        // beginning.
        int farm = quests.Rows.First(row => row.Int("type") == QuestKind.Building && row.Int("object") == BuildingCode.Farm && row.Int("value") == 3
            && row.Int("previous") == 0).Int("code");
        // The value shown is 0 or 1, not the level: a farm below level 3 reads 0 and not a part of
        // 3, and reaching it reads 1.
        Assert.Equal((0f, 0), (await Open()).Where(quest => quest.quest_code == farm).Select(quest => (quest.quest_value, quest.state)).Single());
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Buildings.Find(one => one.building_code == BuildingCode.Farm)!.level = 3);
        Assert.Equal((1f, 1), (await Open()).Where(quest => quest.quest_code == farm).Select(quest => (quest.quest_value, quest.state)).Single());

        const int VipPoints = 10101092;
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Items.Add(new() { item_code = VipPoints, item_amount = 10 }));
        await player.Ask<UPDATE_VIP_NOTI>(new USE_ITEM_REQ { item_code = VipPoints, item_amount = 10 });
        // Nobody asks for the quest list here; the notice has to come by itself once the points
        // raise the VIP level.
        var vip = (await player.WaitFor<UPDATE_QUEST_NOTI>()).quest_info!;
        Assert.Equal((QuestKind.VipLevel, 1), (quests.Find((int)vip.quest_code)!.Int("type"), vip.state));
    }
}
