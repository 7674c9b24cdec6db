/*
 * Checks how server messages are folded into the player's state. A test makes a PlayerState,
 * passes messages to Receive, and then reads the DataManager or what listeners noted down. The
 * numbers expected build on PlayerState.Snapshot, for example energy 5, gold 50 and the time Now,
 * and on seconds stepped by hand. Besides whole snapshots and single pushes, the tests cover
 * reminders, the lifetime of listeners, and refused, wild or cut frames.
 */
using global::Rules;
using Tavrin;
using Tests.Journeys;
using Tests.Wire;

namespace Tests.State;

[Collection(Journey.OneAtATime)]
public class FoldTests
{
    private static HERO_INFO Hero(ulong uid, HERO_STATE state, int rank, int level = 1) =>
        new() { hero_uid = uid, state = (int)state, rank = rank, level = level };

    [Fact]
    public void A_snapshot_fills_the_whole_state()
    {
        using var own = new PlayerState();
        var m = PlayerState.Snapshot();
        // The expected order is 4, 1, 2, 3: the party comes first with the higher rank leading,
        // then the listed hero, then the prisoner, although the last two have the highest rank.
        m.heroes = [Hero(1, HERO_STATE.HERO_STATE_PARTY, 2), Hero(2, HERO_STATE.HERO_STATE_LIST, 5), Hero(3, HERO_STATE.HERO_STATE_PRISONER, 5),
            Hero(4, HERO_STATE.HERO_STATE_PARTY, 3)];
        m.abilities =
        [
            new() { ability_code = 2, type = 1, value = 100 }, new() { ability_code = 7, type = 1, value = 5000 },
            new() { ability_code = 8, type = 1, value = 1000 },
            new() { ability_code = 3, type = 1, value = 50 }, new() { ability_code = 249, type = 1, value = 10 },
            new() { ability_code = 9, type = 99, value = 1 },
        ];
        // Today's gift is the second and it is claimed, so no gift is waiting, even though the
        // third is still unclaimed.
        m.daily_gifts = [new() { day = 1, claimed = 1 }, new() { day = 2, today = 1, claimed = 1 }, new() { day = 3 }];
        // Only the invitation is counted in mNumChatInfo.num[2]; the friend adds nothing.
        m.relations = [Relation(8, DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITED),
            Relation(9, DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND)];
        // Needs a row that names a second item code, so that two buffs can belong to one boost.
        var boost = ScriptManager.GetBoostData().Rows.First(row => row.Int(2) != 0);
        // Two of these three are expected to stay, and the lookup by the boost's own code must
        // give the one with the first item code, value 1.
        m.dominion_buffs = [new() { buff_item_code = boost.Int(1), value = 1 }, new() { buff_item_code = boost.Int(2), value = 2 }, new()];
        // The first package has no daily remainder and is left out. The two with an end time are
        // listed before the plain one, the earlier end first.
        m.gold_packages =
        [
            new() { gold_package_code = "gone", type = 2, num_remain_total = 1 },
            new() { gold_package_code = "plain", num_remain_total = 1, num_remain_daily = 1, banner = "b" },
            new() { gold_package_code = "late", type = 2, category = 1, icon = "i", num_remain_total = 1, num_remain_daily = 1,
                expire_datetime = PlayerState.Now + 9, order = 1 },
            new() { gold_package_code = "soon", type = 2, category = 1, icon = "i", num_remain_total = 1, num_remain_daily = 1,
                expire_datetime = PlayerState.Now + 5, order = 2 },
        ];
        own.Receive(m);

        var player = own.Player;
        Assert.Equal([4ul, 1, 2, 3], player.mMyHeroes.Select(h => h.hero_uid));
        Assert.Equal((false, 10, 5, 50), (player.mHaveDailyGift, player.mMaxEnergy, player.mEnergy, player.mMyWealth.gold));
        Assert.Equal(1, player.mNumChatInfo.num[2]);
        Assert.Equal((2, 1f), (player.mDominionBuffsList.Count, player.GetBoostBuff(boost.Int("code"))!.value));
        Assert.Equal(["soon", "late", "plain"], player.mGoldPackages.Select(p => p.gold_package_code));
        Assert.Equal("plain", player.mRecommendGoldPackages[^1].gold_package_code);
        Assert.Equal(("soon", "plain"), (player.mBanner[0]!.gold_package_code, player.mBanner[1]!.gold_package_code));
        // World position 1, 2 is the one PlayerState sent with AUTH_RES, so the very same object
        // must come back; an unknown position gives null.
        Assert.Same(player.mContinentInfo, player.GetContinent(1, 2));
        Assert.Null(player.GetContinent(100, 5));

        // An hour later the stores have grown up to their caps, energy by three points, and one offer a second runs out.
        own.Screen.Step(1, 3600);
        // Food goes from 1000 to 1100, well under 5000. Wood would go from 990 to 1040 but is held
        // at 1000. Gold does not grow.
        Assert.Equal((1100, 1000, 50), (player.mMyWealth.food, player.mMyWealth.wood, player.mMyWealth.gold));
        Assert.Equal((8, PlayerState.Now + 3600), (player.mEnergy, player.mLastEnergyCheckDateTime));
        // Both timed offers ended within the first nine seconds, yet a single long frame removes
        // just one of them. The next step takes the other.
        Assert.Equal(2, player.mGoldPackages.Count);
        own.Screen.Step(1, 1);
        Assert.Equal("plain", Assert.Single(player.mGoldPackages).gold_package_code);
    }

    private static DOMINION_RELATIONS_INFO Relation(ulong uid, DOMINION_RELATIONS_STATE state) =>
        new() { dominion_brief = new() { uid = uid }, state = (int)state };

    [Fact]
    public void Pushes_change_what_they_name_before_any_screen_hears_them()
    {
        using var own = new PlayerState();
        own.Receive(PlayerState.Snapshot());
        var player = own.Player;
        // Notes the number of tasks at the moment it hears of a push, which shows whether the
        // state was changed before or after.
        var screen = own.Stage.NewNode("screen").Add<Screen>();
        void Task(NOTI_TYPE type, ulong uid, ulong owner = PlayerState.Uid) =>
            own.Receive(new UPDATE_TASK_NOTI
            {
                uid = owner, task_noti_type = (int)type,
                task_info = new() { task_uid = uid, task_type = 5, task_param = "[50100101,20][50100202,5]" }
            });
        Task(NOTI_TYPE.NOTI_TYPE_NEW, 1);
        Task(NOTI_TYPE.NOTI_TYPE_NEW, 2, owner: 99);
        // The first 1 means the new task was already in the state when the screen heard of it. The
        // second push belongs to owner 99: it is heard, but its task is not added.
        Assert.Equal([1, 1], screen.Tasks);
        // task_param holds pairs of code and amount, and a code in the second pair must be found
        // as well.
        Assert.NotNull(player.GetHealingTaskType(50100202));
        Assert.Null(player.GetHealingTaskType(50100203));
        Task(NOTI_TYPE.NOTI_TYPE_FINISH, 1);
        Assert.Empty(player.mMyTasks);

        // The amount is a change, not a new total, so it may be negative.
        void Equip(int change) =>
            own.Receive(new UPDATE_ITEM_NOTI
            {
                uid = PlayerState.Uid, items = [new() { item_code = 10101001, item_amount = 1 }],
                equips = [new() { equip_code = 60100101, amount = change }]
            });
        Equip(-1);
        // Taking one from nothing leaves 0 instead of -1, and the item in the same message is
        // still received.
        Assert.Equal((0, 1, 1), (player.GetEquipmentAmount(60100101), player.mNumInventoryInfo.num[0], player.mMyInventory.Count));
        Equip(2);
        // Two minus three would be -1; the entry disappears instead of staying with a negative
        // amount.
        Equip(-3);
        Assert.Empty(player.mMyEquipment);

        void Prisoner(NOTI_TYPE type, PRISONER_STATE state) => own.Receive(new UPDATE_PRISONER_NOTI { noti_type = (int)type, prisoner_state = (int)state });
        Prisoner(NOTI_TYPE.NOTI_TYPE_NEW, PRISONER_STATE.PRISONER_STATE_PRISONER);
        Prisoner(NOTI_TYPE.NOTI_TYPE_UPDATE, PRISONER_STATE.PRISONER_STATE_LABOR);
        // The update moves the prisoner from one counter to the other rather than counting him
        // twice.
        Assert.Equal((0, 1), (player.mNumPrisoners, player.mNumSlaves));
        Prisoner(NOTI_TYPE.NOTI_TYPE_FINISH, PRISONER_STATE.PRISONER_STATE_RELEASED);
        // A repeated release must not take the counter below zero.
        Prisoner(NOTI_TYPE.NOTI_TYPE_FINISH, PRISONER_STATE.PRISONER_STATE_RELEASED);
        Assert.Equal(0, player.mNumSlaves);
    }

    /// <summary>After a start, a speed-up and a move to another castle.</summary>
    [Fact]
    public void The_player_is_told_when_what_goes_on_in_his_castle_is_done()
    {
        using var own = new PlayerState();
        own.Stage.NewNode("reminders").Add<TavrinNotificationManager>();
        var told = new List<string>();
        own.Stage.Services.Notifications.Due += (title, _) => told.Add(title);
        // The uid is derived from the type, so a later message about the same type of task hits
        // the task already known. Adding 1 keeps it from being 0.
        TASK_INFO Task(TASK_TYPE type, ulong seconds) => new() { task_uid = (ulong)type + 1, task_type = (int)type, task_finish_time = PlayerState.Now + seconds };
        void Enter(params TASK_INFO[] tasks)
        {
            var castle = PlayerState.Snapshot();
            (castle.noti_setting_info, castle.tasks) = (new() { development = 1, reward = 1 }, [.. tasks]);
            // The bonus ends at 30 seconds, between the research at 20 and the healing moved to
            // 40, so the order of the titles can be checked.
            if (tasks.Length > 0) castle.daily_bonus = [new() { state = (int)BONUS_STATE.BONUS_STATE_PROGRESS, end_datetime = PlayerState.Now + 30 }];
            own.Receive(castle);
        }
        Enter(Task(TASK_TYPE.TASK_TYPE_RESEARCH, 20), Task(TASK_TYPE.TASK_TYPE_HEAL_TROOPS, 600), Task(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS, 100));
        // The speed-up moves the healing from 600 to 40 seconds, which must replace the reminder
        // already planned.
        own.Receive(new UPDATE_TASK_NOTI
        {
            uid = PlayerState.Uid, task_noti_type = (int)NOTI_TYPE.NOTI_TYPE_UPDATE,
            task_info = Task(TASK_TYPE.TASK_TYPE_HEAL_TROOPS, 40)
        });
        // Fifty seconds cover the ends at 20, 30 and 40, but not the training at 100.
        own.Screen.Step(50, 1);
        Assert.Equal([Tavrin.Game.Text("1779"), Tavrin.Game.Text("1787"), Tavrin.Game.Text("1783")], told);
        // A castle without tasks must withdraw the training reminder left over from the first one;
        // the next hundred seconds would otherwise bring it.
        Enter();
        own.Screen.Step(100, 1);
        Assert.Equal(3, told.Count);
        // The snapshot carries dbTime = Now, so 20 and 30 seconds count from here again, although
        // 150 were stepped before.
        Enter(Task(TASK_TYPE.TASK_TYPE_RESEARCH, 20));
        // Changed after Enter because the snapshot brings its own setting with development on. The
        // research then stays silent and only the bonus is announced.
        Common.instance.DEVELOPMENTALARM = 0;
        Common.instance.SaveSetting();
        own.Screen.Step(50, 1);
        Assert.Equal([Tavrin.Game.Text("1787")], told.Skip(3));
    }

    /// <summary>
    /// Listens from its waking until its node is destroyed, and records how many tasks the
    /// DataManager holds at each push.
    /// </summary>
    private sealed class Screen : Component
    {
        public readonly List<int> Tasks = [];
        protected override void OnWake() => this.Listen<UPDATE_TASK_NOTI>(_ => Tasks.Add(DataManager.instance!.mMyTasks.Count));
    }

    [Fact]
    public void A_scene_hears_with_one_line_until_it_ends()
    {
        using var own = new PlayerState();
        var (scene, other) = (own.Stage.NewNode("scene").Add<Screen>(), own.Stage.NewNode("other").Add<Screen>());
        // Taken after both screens woke, so it includes their two task listeners but not the chat
        // listeners added next. Destroying both nodes must therefore end at two less.
        int before = EventManager.instance!.Listeners, refused = 0;
        CHAT_NOTI? first = null, second = null;
        // The second callback receives refusals. A message with err 5 raises the count and leaves
        // the last good message in place.
        scene.Listen<CHAT_NOTI>(said => first = said, _ => refused++);
        // Destroys the other listener's node while a message is still being handed out. The scene
        // has already heard channel 2 and must miss channel 3, while this listener goes on.
        other.Listen<CHAT_NOTI>(said =>
        {
            second = said;
            if (said.channel_uid == 2) scene.Node.DestroyNow();
        });
        own.Receive(new CHAT_NOTI { channel_uid = 1 });
        Assert.NotNull(first);
        Assert.Same(first, second);
        own.Receive(new CHAT_NOTI { err = 5 });
        Assert.Equal((1, 1ul), (refused, first.channel_uid));

        own.Receive(new CHAT_NOTI { channel_uid = 2 });
        own.Receive(new CHAT_NOTI { channel_uid = 3 });
        Assert.Equal((2ul, 3ul), (first.channel_uid, second!.channel_uid));
        other.Node.DestroyNow();
        // Both had heard of tasks too.
        Assert.Equal(before - 2, EventManager.instance.Listeners);
    }

    [Fact]
    public void Guild_quests_and_counters_follow_the_server()
    {
        using var own = new PlayerState();
        own.Receive(PlayerState.Snapshot());
        var player = own.Player;
        own.Receive(new UPDATE_GUILD_NOTI { guild = new() { guild_uid = 4 } });
        // Only the request of another dominion counts as one to help with; the player's own does
        // not.
        own.Receive(new GET_MY_GUILD_HELP_LIST_RES
        {
            helps = [new() { help_uid = 1, dominion_uid = PlayerState.Uid },
            new() { help_uid = 2, dominion_uid = 9 }]
        });
        GUILD_WAR_INFO War(ulong rally) => new() { start_rallies = rally == 0 ? [] : [new() { rally_uid = rally }], start_marches = [new() { march_uid = 5 }] };
        own.Receive(new GET_GUILD_WAR_LIST_RES { guild_wars = [War(1)] });
        // The same war again must not be counted twice. War(2) has a different rally and brings
        // the number to 2.
        own.Receive(new UPDATE_GUILD_WAR_NOTI { noti_type = (int)NOTI_TYPE.NOTI_TYPE_UPDATE, guild_war_info = War(1) });
        own.Receive(new UPDATE_GUILD_WAR_NOTI { guild_war_info = War(2) });
        // No gift was counted before, so finishing one must leave 0 and not a negative number.
        own.Receive(new UPDATE_GUILD_GIFT_NOTI { noti_type = (int)NOTI_TYPE.NOTI_TYPE_FINISH });
        Assert.Equal([1, 0, 0, 2, 0], player.mNumGuildInfo.num);
        // Leaving the guild clears its counters along with the guild itself.
        own.Receive(new UPDATE_GUILD_NOTI { noti_type = (int)NOTI_TYPE.NOTI_TYPE_FINISH, guild = new() { guild_uid = 4 } });
        Assert.Equal([0, 0, 0, 0, 0], player.mNumGuildInfo.num);
        Assert.Equal(0ul, player.mMyGuild.guild_uid);

        // The two quests with the lowest recommend value. They are sent in reverse below, so
        // taking the first one received would give the wrong quest.
        uint[] ranked = [.. ScriptManager.instance!.mData[TableNames.Quest].Rows.OrderBy(row => row.Int("recommend")).Take(2)
            .Select(row => (uint)row.Int("code"))];
        own.Receive(new GET_MY_MAIN_QUEST_LIST_RES
        {
            recommend_quests = [new() { quest_uid = 2, quest_code = ranked[1] }, new() { quest_uid = 1, quest_code = ranked[0], state = 1 }],
            quests = [new() { quest_uid = 3 }, new() { quest_uid = 4, state = 1 }],
        });
        // Two quests have state 1, one in each list, which makes the counter 2. In the normal list
        // the one with state 1 moves to the front.
        Assert.Equal((1ul, 2, 4ul), (player.mRecommendQuest!.quest_uid, player.mNumQuestInfo.num[0], player.mNormalQuests[0].quest_uid));
        // Five levels claimed of four completed would give -1; the counter must show 0.
        own.Receive(new UPDATE_DAILY_QUEST_POINT_NOTI { daily_quest_point = new() { completed_level = 4, claimed_level = [1, 2, 3, 4, 5] } });
        Assert.Equal(0, player.mNumQuestInfo.num[1]);

        own.Receive(new CHAT_NOTI { channel_uid = 6, chat_info = new() { msg = "first" } });
        own.Receive(new CHAT_NOTI { channel_uid = 6, chat_info = new() { msg = "second" } });
        // The newest line stands first.
        Assert.Equal(["second", "first"], player.GetChatList(6).Select(line => line.msg));
    }

    /// <summary>Whatever a server sends: a refusal changes nothing, and neither wild values nor a cut frame break the game.</summary>
    [Fact]
    public void Refusals_change_nothing_and_no_frame_breaks_the_game()
    {
        using var own = new PlayerState();
        own.Receive(PlayerState.Snapshot());
        // The fixed seed repeats the same values in each run, so a failure can be reproduced.
        var random = new Random(5);
        var known = WireClasses.Messages.Where(m => m.Name is var name && (name.EndsWith("_RES") || name.EndsWith("_NOTI"))).ToArray();
        for (int round = 0; round < 20; round++)
        {
            // Every known message is sent as a refusal between the two dumps, so any difference
            // names state that a refusal has touched.
            var before = StateDump.Of(own.Player);
            foreach (var type in known) own.Receive(Wild(type, err: 5));
            string changed = StateDump.Difference(before, StateDump.Of(own.Player));
            Assert.True(changed.Length == 0, changed);
            foreach (var type in known)
            {
                byte[] frame = Frames.Write(Wild(type, err: 0))!;
                // Even rounds send whole frames. Odd rounds keep 12 bytes up to the full length
                // and add 256 zero bytes in place of the rest. Keeping at least 12 leaves the key
                // intact, which Deliver reads from bytes 4 to 7.
                own.Deliver(round % 2 == 0 ? frame : [.. frame[..random.Next(12, frame.Length + 1)], .. new byte[256]]);
            }
            // Lets a second pass so that whatever runs on time also meets the wild values.
            own.Screen.Step(1, 1);
        }

        IProtocol Wild(Type type, int err)
        {
            var message = (IProtocol)WireClasses.Filled(type, random);
            // Not every message has these fields. The player's own uid is put in because messages
            // about somebody else may be passed over, and would then test little.
            type.GetField("err")?.SetValue(message, err);
            (type.GetField("uid") ?? type.GetField("dominion_uid"))?.SetValue(message, own.Player.mUID);
            return message;
        }
    }
}
