/*
 * Plays one simulated lord through a number of days against a World and records the results in a
 * Diary. Live sleeps from one session of the Habit to the next and hands each to Play, which
 * repeats the same round of chores every minute until the acts of that minute are spent or nothing
 * more succeeds. The chores look at the state through world.See and change it mostly through Act,
 * which counts successes only, so they can simply try things and let a refusal pass. The shared
 * fields are _acts, refilled each minute, and _absence, which Live must set before Play because
 * Build picks its last work by it. Marches against monsters and to resource sites are worked out
 * in Wilds.
 */
using System.Text.Json;
using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <param name="Sessions">When he plays in a day: the hour, and for how many minutes.</param>
/// <param name="First">Minutes of his first evening.</param>
internal sealed record Habit(string Name, int First, params (double Hour, int Minutes)[] Sessions);

/// <summary>A sensible player: takes what is offered, raises what the next castle asks for, and leaves the longest work for the time away.</summary>
internal sealed class Lord(World world, Diary diary, Habit habit)
{
    /// <summary>What somebody gets done in a minute who also looks around.</summary>
    private const int ActsAMinute = 6;
    /// <summary>
    /// Seconds in an hour; world time, task times and _absence are all reckoned in seconds.
    /// </summary>
    private const int Hour = 3600;
    /// <summary>
    /// Wishes raises the three lowest of these when nothing more pressing can be started. A
    /// building that does not stand yet is put up at level 1.
    /// </summary>
    private static readonly int[] s_useful = [BuildingCode.Academy, BuildingCode.Barrack, BuildingCode.HallOfHeroes, BuildingCode.Hospital, BuildingCode.WatchTower, BuildingCode.HallOfGuild, BuildingCode.Statue, BuildingCode.Bank, BuildingCode.Prison, BuildingCode.LaborCamp, BuildingCode.Market];

    /// <summary>
    /// Acts left in the current minute. Play refills it and Act takes one off for each success, so
    /// a chore that finds it at zero can do nothing more.
    /// </summary>
    private int _acts;
    /// <summary>
    /// Seconds between the end of this session and the start of the next. A session at hour 0 of 12
    /// minutes, followed by one at hour 11, gives 39600 - 720 = 38880.
    /// </summary>
    private double _absence;

    /// <summary>
    /// Runs the days in order, each from its first session to a minute before midnight. World time
    /// only moves forward, so the sessions of a habit must be listed by rising hour.
    /// </summary>
    public void Live(int days)
    {
        for (int day = 0; day < days; day++)
        {
            // The first day opens at hour 0 with the long first evening and drops the sessions
            // that would begin within an hour of its end. With First = 40 a session must start
            // after minute 100, so one at hour 0 falls out and one at hour 11 stays.
            var sessions = day == 0 ? [(0, habit.First), .. habit.Sessions.Where(one => one.Hour * 60 > habit.First + 60)] : habit.Sessions;
            for (int n = 0; n < sessions.Length; n++)
            {
                var (hour, minutes) = sessions[n];
                Sleep(world.Start + (ulong)((day * 24 + hour) * Hour));
                // After the last session of the day, the next one is tomorrow's first, hence the
                // 24 hours on top. From hour 11 to hour 0 that makes 13 hours.
                double next = n + 1 < sessions.Length ? sessions[n + 1].Hour : 24 + habit.Sessions[0].Hour;
                _absence = (next - hour) * Hour - minutes * 60;
                Play(minutes);
            }
            // The day is closed a minute early, so that the diary takes its figures before a
            // session at hour 0 of the next day begins.
            Sleep(world.Start + (ulong)((day + 1) * 24 * Hour - 60));
            diary.EndDay(day + 1);
        }
    }

    /// <summary>
    /// Lets time pass in steps of at most an hour, and tells the diary of each step before the
    /// world moves on. Nothing happens when the moment has already gone by, as when a session
    /// starts right at the current time.
    /// </summary>
    private void Sleep(ulong until)
    {
        while (world.Now < until)
        {
            double step = Math.Min(until - world.Now, Hour);
            diary.Pass(step, false);
            world.Wait(step);
        }
    }

    /// <summary>
    /// One session, between world.Come and world.Go. Each minute is played out in full before the
    /// world waits 60 seconds, so everything done in it happens at the same world time.
    /// </summary>
    private void Play(int minutes)
    {
        world.Come();
        // Shop runs before the first minute has refilled the acts, so it needs a budget of its
        // own. What it spends is not taken from minute 0.
        _acts = ActsAMinute;
        if (world.Day > 0.3) Shop();
        for (int minute = 0; minute < minutes; minute++)
        {
            _acts = ActsAMinute;
            // In the last two minutes Build stops spending on speed and looks for work that fills
            // the absence.
            bool leaving = minute >= minutes - 2;
            int before;
            // One success can make another possible, such as a reward that pays for a building, so
            // the round is repeated. It ends when the acts are gone or a whole round has used
            // none; without the second test a minute with nothing to do would never end.
            do
            {
                before = _acts;
                Take();
                Build(leaving);
                Study();
                Train();
                Hunt();
                if (minute == 2) Attack();
                if (_acts > 0) Gather();
                Groom();
                Serve();
            }
            while (_acts > 0 && _acts < before);
            // True when the minute went by without a single act.
            diary.Minute(_acts == ActsAMinute);
            diary.Pass(60, true);
            world.Wait(60);
        }
        world.Go();
    }

    /// <summary>One thing done, if there is time for it and the server agrees.</summary>
    private bool Act(Action<Turn> act)
    {
        // A refusal costs no act, which lets callers try one choice after another. With no acts
        // left the server is not asked at all.
        if (_acts <= 0 || !world.Try(act)) return false;
        _acts--;
        return true;
    }

    // Rewards and gifts of every kind, and the chests among them.
    private void Take()
    {
        // The finished quests are gathered in a list before the first claim, so the loop does not
        // walk a collection that claiming may change. Quests, achievements and bonuses are all
        // handled this way.
        foreach (var quest in world.See(turn => Quests.List(new(), turn)) is var list ? list.recommend_quests!.Concat(list.quests!).Where(IsDone).ToList() : [])
            if (Act(turn => diary.Gold("quests", turn, () => Quests.Claim(new() { quest_uid = quest.quest_uid }, turn)))) diary.QuestsDone++;
        foreach (var one in world.See(turn => Achievements.List(new(), turn)).achievements!.Where(IsDone).ToList())
            Act(turn => diary.Gold("achievements", turn, () => Achievements.Claim(new() { quest_uid = one.quest_uid }, turn)));
        if (world.See(turn => turn.Castle.DailyGiftDay != Days.Today(turn))) Act(turn => DailyGifts.Claim(new(), turn));
        if (world.See(turn => turn.Castle.StatueGift.next_gift_datetime < turn.Now)) Act(turn => StatueGifts.Claim(new(), turn));
        // Tries the levels 1 to 6 until one claim is accepted, then looks again whether more are
        // waiting. The break is needed when all six are refused, since the number waiting would
        // stay above zero and no act would be used up.
        while (world.See(turn => DailyQuests.Waiting(turn.Castle, turn)) > 0 && _acts > 0)
            if (!Enumerable.Range(1, 6).Any(level => Act(turn => diary.Gold("daily quests", turn, () => DailyQuests.Claim(new() { level = level }, turn))))) break;
        // A bonus quest is ready when it is in progress and its end time has come. These are
        // claimed before the next loop, which starts a new one only if none of its kind is still
        // in progress.
        foreach (var bonus in world.See(turn => turn.Castle.Bonuses.Where(one => one.state == (int)BONUS_STATE.BONUS_STATE_PROGRESS && one.end_datetime <= turn.Now).ToList()))
            Act(turn => diary.Gold("bonus quests", turn, () => BonusQuests.Claim(new() { bonus_uid = bonus.bonus_uid }, turn)));
        foreach (int kind in (int[])[0, 2])
        {
            // One bonus quest of a kind runs at a time, and kind 2 needs an active VIP time as
            // well. Of those open to start, the one that takes longest is chosen.
            if (world.See(turn => turn.Castle.Bonuses.Exists(one => one.bonus_type == kind && one.state == (int)BONUS_STATE.BONUS_STATE_PROGRESS) || (kind == 2 && !VipRules.IsActive(turn.Castle.Dominion.vip_end_datetime, turn.Now)))) continue;
            if (world.See(turn => turn.Castle.Bonuses.Where(one => one.bonus_type == kind && one.state == (int)BONUS_STATE.BONUS_STATE_NORMAL).MaxBy(one => one.time)) is { } best)
                Act(turn => BonusQuests.Start(new() { bonus_uid = best.bonus_uid }, turn));
        }
        if (Owned(ItemCode.NormalWheelTicket) > 0) Act(turn => LuckyWheels.Spin(new(), turn));
        if (Owned(ItemCode.EpicWheelTicket) > 0) Act(turn => LuckyWheels.Spin(new() { wheel_type = 1 }, turn));
        // Uses up a whole stack in one act, for items of type 3 or 4 and those that give VIP
        // points or VIP time.
        foreach (var item in world.See(turn => turn.Castle.Items.Where(one => turn.Tables.Item(one.item_code)!.Int("item_type") is 3 or 4 || turn.Tables.Item(one.item_code)!.Int("ability_1") is AbilityCode.VipPoint or AbilityCode.VipActivationTime).ToList()))
            Act(turn => Items.Use(new() { item_code = item.item_code, item_amount = item.item_amount }, turn));
    }

    /// <summary>Spends his purse on the welcome pack, then saves for the builder's.</summary>
    private void Shop()
    {
        foreach (string code in (string[])["starter", "builder"])
        {
            // Skips a package that is not on offer or has no purchases left, in total or for
            // today.
            if (world.See(turn => GoldShop.List(new(), turn)).gold_packages!.Find(one => one.gold_package_code == code) is not { num_remain_total: not 0, num_remain_daily: not 0 } offer) continue;
            // GoldShop.Begin returns the payload that goes into the receipt for GoldShop.Claim, so
            // both run in the same turn and count as one act.
            Act(turn => diary.Gold("purse", turn, () => GoldShop.Claim(new VERIFY_AND_CLAIM_BILLING_REQ
            {
                market = "google",
                receipt = JsonSerializer.Serialize(new { productId = StoreProduct.Codes[offer.cash_type], developerPayload = GoldShop.Begin(new() { gold_package_info = offer }, turn).payload }),
            }, turn)));
        }
    }

    /// <summary>
    /// Passes only the completed state, so neither running quests nor those in another state are
    /// claimed.
    /// </summary>
    private static bool IsDone(QUEST_INFO quest) => quest.state == (int)QUEST_STATE.QUEST_STATE_COMPLETED;
    private int Owned(int item) => world.See(turn => Inventory.Count(turn.Castle, item));

    /// <summary>
    /// Starts at most one building per call, after dealing with the one under way. When leaving,
    /// only the free finish is used, because a task that keeps running is just what the absence is
    /// for.
    /// </summary>
    private void Build(bool leaving)
    {
        if (world.See(turn => turn.Castle.Tasks.Find(Buildings.IsBuilding)) is { } task)
        {
            Hurry(task, !leaving);
            // Hurry may have finished the task, so the state is read again. Only a builder who is
            // still busy ends the call here.
            if (world.See(turn => turn.Castle.Works(TASK_TYPE.TASK_TYPE_BUILD))) return;
        }
        // Wishes come in order of importance, and that order is kept during a session. When
        // leaving, anything that may grow is added, and the loop below sorts by building time,
        // longest first. Times of one and a half absences or more count as 0 and go last: with
        // 38880 seconds away, the limit is 58320.
        var wishes = world.See(turn => (leaving ? [.. Wishes(turn), .. Any(turn)] : Wishes(turn)).ToList());
        // The way to the next castle first; what is too dear for now makes room for smaller things.
        foreach (var (plot, code, level, isRoad) in leaving ? wishes.OrderByDescending(one => world.Tables.Building(one.Code, one.Level)!.Int("time") < _absence * 1.5 ? world.Tables.Building(one.Code, one.Level)!.Int("time") : 0) : wishes.AsEnumerable())
        {
            if (_acts <= 0) return;
            // Packs are opened before the attempt, since the building is paid from the stores.
            Unpack(world.Tables.Building(code, level)!, 8);
            // Level 1 means an empty plot and needs Build with a code; higher levels need only the
            // plot. Require turns an error in the answer into a failed act, so that the loop goes
            // on to the next wish and no act is lost.
            if (!Act(turn => turn.Require((level == 1 ? Buildings.Build(new() { position_code = (uint)plot, building_code = (uint)code }, turn).err : Buildings.Upgrade(new() { position_code = (uint)plot }, turn).err) == 0, ERRCODE.FAIL_NO_WORKER)))
            {
                // A castle above level 15 needs level - 15 hammers, three for level 18. One is
                // bought for each failed attempt, so several missing hammers take several rounds.
                if (code == BuildingCode.Castle && level > 15 && Owned(ItemCode.MasterHammer) < level - 15)
                    Act(turn => diary.Gold("hammers", turn, () => Items.Buy(new() { item_code = ItemCode.MasterHammer, item_amount = 1 }, turn)));
                // Only a wish on the way to the next castle reports its shortage; a side wish that
                // is too dear leaves the diary alone.
                if (isRoad) diary.Short(world.See(turn => Missing(world.Tables.Building(code, level)!, turn)));
                continue;
            }
            diary.Opened(code, level);
            // A short task may be finished at once, and the next round of the same minute can then
            // start another.
            if (world.See(turn => turn.Castle.Tasks.Find(Buildings.IsBuilding)) is { } begun) Hurry(begun, !leaving);
            return;
        }
    }

    /// <summary>
    /// Gives the resource with the largest weighted shortage, or -1 when the stores cover the cost.
    /// Dividing by less than 1 makes the later resources weigh more: 1000 missing of resource 1
    /// counts as 1000, but 300 missing of resource 3 counts as 1200 and wins.
    /// </summary>
    private static int Missing(DesignRow row, Turn turn)
    {
        var cost = Needs.Cost(row).Amounts();
        var stock = Stores.Count(turn.Castle, turn);
        return Enumerable.Range(0, Resource.Count).Where(r => cost[r] > stock[r]).DefaultIfEmpty(-1).MaxBy(r => r < 0 ? 0 : (cost[r] - stock[r]) / (r == 2 ? 0.52 : r == 3 ? 0.25 : r == 4 ? 0.15 : 1));
    }

    /// <summary>Everything that may grow: for a night a player takes what lasts.</summary>
    private static IEnumerable<(int Plot, int Code, int Level, bool IsRoad)> Any(Turn turn) =>
        turn.Castle.Buildings.Where(one => one.level < Buildings.LevelOf(turn.Castle, BuildingCode.Castle)).Select(one => ((int)one.position_code, (int)one.building_code, (int)one.level + 1, false));

    /// <summary>What to build next: plot, building, level, and whether the next castle waits for it.</summary>
    private IEnumerable<(int Plot, int Code, int Level, bool IsRoad)> Wishes(Turn turn)
    {
        // The wishes are added in order of importance, and Build takes the first that the server
        // accepts. Nothing but the castle itself may rise above the castle's level.
        var castle = turn.Castle;
        int keep = (int)Buildings.LevelOf(castle, BuildingCode.Castle);
        (int, int, int, bool)? Next(int code, bool isRoad)
        {
            // Of several buildings of one kind the highest is raised, as requirements are checked
            // against a single level. Null means it is at the maximum or has caught up with the
            // castle. If none stands, the first empty plot that allows this kind is taken for
            // level 1.
            if (castle.Buildings.Where(one => one.building_code == code).MaxBy(one => one.level) is { } known)
                return known.level < BuildingCode.MaxLevel && (code == BuildingCode.Castle || known.level < keep) ? ((int)known.position_code, code, (int)known.level + 1, isRoad) : null;
            int plot = Enumerable.Range(1, 124).First(plot => Town.MayStandOn(code, plot) && !castle.Buildings.Exists(one => one.position_code == plot));
            return (plot, code, 1, isRoad);
        }
        var wishes = new List<(int, int, int, bool)?>();
        if (keep < BuildingCode.MaxLevel)
        {
            // The row of the next castle level lists up to eight needs, and those that name a
            // building still too low become wishes. The castle is wished for only when this adds
            // none.
            var row = turn.Tables.Building(BuildingCode.Castle, keep + 1)!;
            for (int n = 1; n <= 8; n++)
                if (ItemCode.ClassOf(row.Int("need_code_", n)) == ItemClass.Building && Buildings.LevelOf(castle, row.Int("need_code_", n)) < row.Int("need_value_", n)) wishes.Add(Next(row.Int("need_code_", n), true));
            if (wishes.Count == 0) wishes.Add(Next(BuildingCode.Castle, true));
        }
        // The recommended quest counts only if it asks for a building level that is not reached
        // yet.
        if (Quests.Recommend(new(), turn).recommend_quest is { } quest && turn.Tables.Quest((int)quest.quest_code) is { } wanted && wanted.Int("type") == QuestKind.Building && Buildings.LevelOf(castle, wanted.Int("object")) < wanted.Int("value"))
            wishes.Add(Next(wanted.Int("object"), false));
        // More of what is short.
        int maker = diary.Wanted == Resource.Silver ? BuildingCode.Market : BuildingCode.Farm + diary.Wanted;
        // Adding the wanted resource to the farm's code relies on the makers' codes following in
        // the order of the resources; silver comes from the market instead. No new building is
        // placed here: without one below the castle's level the wish is left out.
        if (castle.Buildings.Where(one => one.building_code == maker && one.level < keep).MaxBy(one => one.level) is { } source)
            wishes.Add(((int)source.position_code, maker, (int)source.level + 1, false));
        // A town that feeds itself: more plots as it grows, the lowest first.
        int plots = Math.Min(6 + 3 * keep, 24), taken = castle.Buildings.Count(one => BuildingCode.IsResourceBuilding((int)one.building_code));
        // Offsets from the farm's code, repeated every six plots: two each of the first two kinds
        // and one each of the others. With 7 plots taken the next is mix[1], the second kind. The
        // number of plots grows with the castle, 15 at level 3 and 24 from level 6.
        int[] mix = [0, 1, 2, 0, 1, 3];
        // FirstOrDefault gives 0 when no outer plot is empty, and the pattern then drops the wish.
        if (taken < plots && Enumerable.Range(Town.FirstOuterPlot, 24).FirstOrDefault(plot => !castle.Buildings.Exists(one => one.position_code == plot)) is not 0 and var free)
            wishes.Add((free, BuildingCode.Farm + mix[taken % mix.Length], 1, false));
        // Raising the two lowest keeps the fields at about the same level.
        foreach (var field in castle.Buildings.Where(one => BuildingCode.IsResourceBuilding((int)one.building_code) && one.level < keep).OrderBy(one => one.level).Take(2))
            wishes.Add(((int)field.position_code, (int)field.building_code, (int)field.level + 1, false));
        // The inner plots fill in this order, with a second market in every four. At castle level
        // 5 with 4 plots built, the fifth gets trades[0], a barrack.
        int[] trades = [BuildingCode.Barrack, BuildingCode.Market, BuildingCode.Hospital, BuildingCode.Market];
        int inner = castle.Buildings.Count(one => one.position_code is >= Town.FirstFreePlot and <= Town.LastInnerPlot);
        // The count is tested first because First throws when no plot is empty. The town gets at
        // most one such building per castle level, up to 16.
        if (inner < Math.Min(keep, 16) && Enumerable.Range(Town.FirstFreePlot, 16).First(plot => !castle.Buildings.Exists(one => one.position_code == plot)) is var room)
            wishes.Add((room, trades[inner % trades.Length], 1, false));
        foreach (var house in castle.Buildings.Where(one => one.position_code is >= Town.FirstFreePlot and <= Town.LastInnerPlot && one.level < keep).OrderBy(one => one.level).Take(1))
            wishes.Add(((int)house.position_code, (int)house.building_code, (int)house.level + 1, false));
        // The sort puts buildings that are missing or lowest first, so the levels stay close
        // together.
        foreach (int code in s_useful.OrderBy(code => Buildings.LevelOf(castle, code)).Take(3)) wishes.Add(Next(code, false));
        // Drops the kinds that cannot grow and repeated wishes, keeping the first of each and so
        // the order. A building wished for both on and off the road stays in twice, as isRoad is
        // part of the comparison.
        return wishes.Where(one => one != null).Select(one => one!.Value).Distinct();
    }

    /// <summary>Finishes free, or with items or gold when that is worth it.</summary>
    private void Hurry(TASK_INFO task, bool atAnyPrice)
    {
                // The free finish is tried first, so that nothing is spent on a task that is
                // already short enough. Without atAnyPrice it is also the last step.
                if (Act(turn => Tasks.FinishFree(new() { task_uid = task.task_uid }, turn)) || !atAnyPrice) return;
        // Goes from the highest item code to the lowest and measures the time left anew for each,
        // as the items before it have shortened the task.
        for (int item = 10101009; item >= 10101001 && _acts > 0; item--)
        {
            int count = Owned(item), value = world.Tables.Item(item)!.Int("value_1");
            long left = world.See(turn => Left(task, turn));
            if (left <= 0) break;
            // Takes as many as fit, and one more if the rest would use over 70 percent of it. With
            // 5000 seconds left and an item of 3600, the rest of 1400 is below 2520, so one is
            // used and smaller items follow. The last item always adds one, to cover the
            // remainder.
            int use = (int)Math.Min(count, left / value + (item == 10101001 || left % value > value * 0.7 ? 1 : 0));
            if (use > 0) Act(turn => { Items.SpeedUp(new() { item_code = (uint)item, item_amount = use, task_uid = task.task_uid }, turn); diary.Hurried += (long)use * value; });
        }
        // The items may have brought the task within the free time, so this comes before any gold
        // is spent.
        if (Act(turn => Tasks.FinishFree(new() { task_uid = task.task_uid }, turn))) return;
        // Pays gold only if the task still runs and the price is at most an eighth of what he has:
        // with 800 gold, up to 100.
        if (world.See(turn => turn.Castle.Tasks.Exists(one => one.task_uid == task.task_uid) && turn.RulesOf(turn.Castle).InstantFinishCost((int)Left(task, turn)) <= turn.Castle.Wealth.gold / 8))
            Act(turn => diary.Gold("haste", turn, () => Tasks.FinishForGold(new() { task_uid = task.task_uid }, turn)));
    }

    /// <summary>
    /// Seconds until the task can be finished free, not until it ends. It is 0 when the task is
    /// gone and negative once the free time is reached; the times are cast to long first, because
    /// unsigned ones would wrap around.
    /// </summary>
    private static long Left(TASK_INFO task, Turn turn) =>
        turn.Castle.Tasks.Find(one => one.task_uid == task.task_uid) is { } running ? (long)running.task_finish_time - (long)turn.Now - turn.RulesOf(turn.Castle).FreeTaskTime : 0;

    /// <summary>Opens resource packs as far as something needs them.</summary>
    private void Unpack(DesignRow row, int most)
    {
        var cost = Needs.Cost(row).Amounts();
        for (int r = 0; r < Resource.Count && most > 0; r++)
        {
            long missing = cost[r] - world.See(turn => Stores.Count(turn.Castle, turn))[r];
            if (missing <= 0) continue;
            // Each resource has five pack codes in a row, so resource 2 starts at 10101021. They
            // are tried from the highest code down.
            int[] packs = [.. Enumerable.Range(10101011 + 5 * r, 5).Reverse()];
            // If the packs cannot cover this shortage, opening them would not make the building
            // affordable, so the rest are left closed. Packs opened for an earlier resource stay
            // opened.
            if (packs.Sum(pack => (long)Owned(pack) * world.Tables.Item(pack)!.Int("value_1")) < missing) return;
            foreach (int pack in packs)
            {
                // Rounds up so that the shortage is covered: 2500 missing with packs of 1000 takes
                // three. When missing falls to zero or below, the remaining packs are skipped.
                int value = world.Tables.Item(pack)!.Int("value_1"), use = (int)Math.Min(Owned(pack), (missing + value - 1) / value);
                if (use < 1 || missing <= 0) continue;
                if (Act(turn => Items.Use(new() { item_code = pack, item_amount = use }, turn))) missing -= (long)use * value;
            }
        }
    }

    /// <summary>
    /// Starts one research if none is running. Its cost is not checked here; a refusal just leads
    /// to the next candidate.
    /// </summary>
    private void Study()
    {
        if (_acts <= 0) return;
        if (world.See(turn => turn.Castle.Tasks.Find(one => one.task_type == (int)TASK_TYPE.TASK_TYPE_RESEARCH)) is { } task)
        {
            if (world.See(turn => turn.Castle.Works(TASK_TYPE.TASK_TYPE_BUILD))) return;
            return;
        }
        // A candidate is exactly one level above what he knows, fits his academy and has its
        // prerequisites met, where code 0 means none. Unlocks come first and then the shortest;
        // the five best are tried.
        var plan = world.See(turn => turn.Tables[Tables.Research].Rows.Where(row => Researches.LevelOf(turn.Castle, row.Int("code")) == row.Int("level") - 1 && row.Int("buildinglevel_1") <= Buildings.LevelOf(turn.Castle, BuildingCode.Academy)
            && Enumerable.Range(1, 4).All(n => row.Int("pre_", n) == 0 || Researches.LevelOf(turn.Castle, row.Int("pre_", n)) >= row.Int($"pre_{n}_level"))).OrderBy(row => row.Int("type_1") == AbilityType.Unlock ? 0 : row.Int("time")).Take(5).ToList());
        foreach (var row in plan)
            if (Act(turn => Researches.Learn(new() { research_code = row.Int("code") }, turn)))
            {
                // Turns the ability code into a level for the diary: 87 gives troops 2 and 104
                // gives troops 3. Monster unlocks are tested first because they are counted from
                // their own starting code.
                if (row.Int("type_1") == AbilityType.Unlock) diary.Note(row.Int("ability_1") >= AbilityCode.MonsterLevel2Unlock ? $"monsters {row.Int("ability_1") - AbilityCode.MonsterLevel2Unlock + 2}" : $"troops {2 + (row.Int("ability_1") - 87) / 17}");
                return;
            }
    }

    /// <summary>
    /// Heals first, then trains the kind he has least of, at the highest tier unlocked. Healing
    /// comes before the food test, so it goes on even when upkeep forbids new soldiers.
    /// </summary>
    private void Train()
    {
        if (_acts <= 0 || world.See(turn => turn.Castle.Works(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS) || !turn.Castle.Buildings.Exists(one => one.building_code == BuildingCode.Barrack && one.level > 0))) return;
        if (world.See(turn => turn.Castle.Wounded.Count > 0)) Act(turn => Hospital.Heal(new() { heal_troops = [.. turn.Castle.Wounded] }, turn));
        // Food that grows is not eaten up by soldiers.
        if (world.See(turn => Stores.Upkeep(turn.Castle, turn.RulesOf(turn.Castle)) > 0.5 * turn.RulesOf(turn.Castle).Ability(AbilityCode.FoodProduction))) return;
        // Type 4 counts double, so the army settles at about half as many of it: 50 of type 4
        // weigh the same as 100 of another.
        int type = world.See(turn => Enumerable.Range(1, 4).MinBy(kind => turn.Castle.Troops.Where(one => TroopCode.TypeOf((int)one.troop_code) == kind).Sum(one => one.amount) * (kind == 4 ? 2 : 1)));
        int tier = world.See(turn => Enumerable.Range(1, 5).Last(tier => turn.RulesOf(turn.Castle).IsTroopUnlocked(TroopCode.Make(type, tier))));
        int code = TroopCode.Make(type, tier);
        // A full batch first, then a third of it if the full one is refused.
        foreach (int part in (int[])[1, 3])
            if (Act(turn => Army.Train(new() { troop_code = (uint)code, amount = Math.Max(1, turn.RulesOf(turn.Castle).TrainingAmount(code) / part) }, turn))) return;
    }

    /// <summary>
    /// Sends the heroes against the highest monster level they can manage, unless they need a
    /// potion or energy first.
    /// </summary>
    private void Hunt()
    {
        if (_acts <= 0 || world.See(turn => !Marches.HasHeroesAtHome(turn.Castle, turn) || !HasSlot(turn))) return;
        // Manageable means at most three fights to kill it and less than 90 percent of the party's
        // health lost in one. The result is 0 if no unlocked level passes, which includes having
        // no such monster in reach.
        int level = world.See(turn => Enumerable.Range(1, 5).Where(turn.RulesOf(turn.Castle).IsMonsterUnlocked).Where(one => Wilds.Look(one, turn) is { Fights: <= 3, Health: < 0.9 }).DefaultIfEmpty(0).Max());
        // Below 30 percent health he drinks instead of hunting; the act is spent and a later round
        // looks again.
        if (world.See(turn => Wilds.Health(turn)) < 0.3) { Act(turn => turn.Require(Wilds.Drink(turn), ERRCODE.FAIL_NO_ITEM)); return; }
        if (level == 0) { diary.TooWeak++; return; }
        world.Do(turn => Energy.Add(turn.Castle, 0, turn));
        // A hunt needs as much energy as the monster's level. One drink is taken at a time, and if
        // that is not enough, the next round may take another.
        if (world.See(turn => turn.Castle.Dominion.energy) < level)
        {
            int drink = ((int[])[10101083, 10101082, 10101081]).FirstOrDefault(item => Owned(item) > 0);
            if (drink == 0 || !Act(turn => Items.Use(new() { item_code = drink, item_amount = 1 }, turn))) return;
            if (world.See(turn => turn.Castle.Dominion.energy) < level) return;
        }
        Act(turn => Wilds.Hunt(level, turn));
    }

    private void Gather()
    {
        // Wilds.Gather answers false when there is nothing to send or nowhere to go, and Require
        // makes that a failed act, so it costs nothing.
        if (world.See(HasSlot)) Act(turn => turn.Require(Wilds.Gather(diary.Wanted, turn), ERRCODE.FAIL_INVALID_TROOPS));
    }

    private static bool HasSlot(Turn turn) => Marches.Of(turn.Uid, turn).Count < (int)turn.RulesOf(turn.Castle).Ability(AbilityCode.MarchLimit);

    /// <summary>Marches on the richest neighbour who is clearly weaker.</summary>
    private void Attack()
    {
        // He attacks only with no march out. This also stops a second attack when the round is
        // repeated within the same minute.
        if (world.See(turn => Marches.Of(world.Uid, turn).Count > 0)) return;
        var request = world.See(turn =>
        {
            var castle = turn.Castle;
            // Clearly weaker means that twice the neighbour's power at home is still below his
            // own. Those with a higher castle, burning or under protection are passed over.
            var victim = Neighbours.All(turn).Where(one => one.Card().level <= castle.Card().level && one.Dominion.fire_end_datetime < turn.Now && !Protection.Covers(one, turn) && Power.Of(one.TroopsAtHome, turn) * 2 < Power.Of(castle.TroopsAtHome, turn)).MaxBy(one => one.Card().level);
            // The same share of each troop kind, so that the whole fits into one march: room for
            // 5000 with 20000 at home sends a quarter. Amounts are rounded down, and kinds that
            // come to 0 are left out.
            double share = Math.Min(1, turn.RulesOf(castle).Ability(AbilityCode.MarchSize) / Math.Max(1, castle.TroopsAtHome.Sum(one => one.amount)));
            return victim == null ? null : new START_MARCH_REQ
            {
                march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK, target = victim.Dominion.location,
                troops = [.. castle.TroopsAtHome.Select(one => new TROOP_INFO { troop_code = one.troop_code, amount = (long)(one.amount * share) }).Where(one => one.amount > 0)],
            };
        });
        if (request != null && Act(turn => MarchOrders.Start(request, turn))) diary.Attacks++;
    }

    /// <summary>What a member of a guild does for it, and what he has for it.</summary>
    private void Serve()
    {
        // Guild life starts after the first day. Without a guild he must first get into one that
        // anybody may join; if that fails, nothing below is tried.
        if (world.Day < 1 || _acts <= 0) return;
        if (world.See(turn => turn.Castle.Guild == null))
        {
            ulong open = world.See(turn => Guilds.List(new(), turn).guilds!.Select(one => one.guild_uid).FirstOrDefault(uid => Guilds.Find(uid, turn).JoinType == (int)GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_JOIN));
            if (!Act(turn => Membership.Join(new() { guild_uid = open }, turn))) return;
            diary.Note("guild");
        }
        if (world.See(turn => GuildHelp.List(new(), turn).helps!.Exists(one => one.dominion_uid != turn.Uid))) Act(turn => GuildHelp.All(new(), turn));
        foreach (var gift in world.See(turn => GuildGifts.List(new() { num_gift = 20 }, turn)).guild_gifts!.Where(one => one.state == (int)GUILD_GIFT_STATE.GUILD_GIFT_STATE_RECEIVE))
            if (Act(turn => GuildGifts.Claim(new() { guild_gift_uid = gift.guild_gift_uid }, turn))) diary.Gifts++;
        // Run outside Act, so clearing the list costs no act.
        world.Do(turn => GuildGifts.Clear(new(), turn));
        Rally();
        // He saves for heroes.
        const int CommonHero = 10101101;
        // Tried each round, since a refusal for lack of points costs nothing. The diary is told
        // the price only after a purchase.
        if (Act(turn => GuildPoints.Buy(new() { item_code = CommonHero, item_amount = 1 }, turn))) diary.Spend(CommonHero, world.Tables.GuildStore(CommonHero)!.Int("guild_point"));
    }

    /// <summary>Comes along when the lords march.</summary>
    private void Rally()
    {
        if (!world.See(HasSlot)) return;
        // Only rallies still gathering can be joined. He sends at most half of his troops at home
        // and at most half a march: with room for 4000 and 10000 at home, the share is 0.2.
        foreach (var rally in world.See(turn => Rallies.List(new GET_RALLY_LIST_REQ(), turn)).rallies!.Where(one => one.rally_state == (int)RALLY_STATE.RALLY_STATE_RALLY))
        {
            if (Act(turn => Rallies.Join(new JOIN_RALLY_REQ
            {
                rally_uid = rally.rally_uid,
                troops = [.. turn.Castle.TroopsAtHome.Select(one => new TROOP_INFO { troop_code = one.troop_code, amount = (long)(one.amount * Math.Min(0.5, turn.RulesOf(turn.Castle).Ability(AbilityCode.MarchSize) / 2 / turn.Castle.TroopsAtHome.Sum(all => all.amount))) }).Where(one => one.amount > 0)],
            }, turn))) diary.Rallies++;
        }
    }

    // Heroes join, wear, combine, rise and learn.
    private void Groom()
    {
        if (_acts <= 0) return;
        foreach (var hero in world.See(turn => turn.Castle.Heroes.ToList()))
        {
            diary.Hero(hero);
            // The party holds at most five, filled in the order of the hero list. Heroes outside
            // it are noted in the diary but get no equipment or experience.
            if (world.See(turn => !turn.Castle.Party.Contains(hero.hero_uid) && turn.Castle.Party.Count < 5)) Act(turn => Heroes.Join(new() { hero_uid = hero.hero_uid }, turn));
            if (!world.See(turn => turn.Castle.Party.Contains(hero.hero_uid))) continue;
            for (int slot = 0; slot < 6; slot++)
            {
                // The row for the hero's code, rank and level names the piece for each slot,
                // counted from 1 there and from 0 in equips.
                int piece = world.Tables.Hero(hero.hero_code, hero.rank, hero.level)!.Int("equip_", slot + 1), at = slot;
                if (hero.equips[slot] != 0) continue;
                // A piece is combined only when the bag lacks it and CanCombine confirms that the
                // parts are there; Combine depends on that check.
                if (world.See(turn => Inventory.CountPieces(turn.Castle, piece)) == 0 && world.See(turn => turn.RulesOf(turn.Castle).CanCombine(piece, 1, one => Inventory.CountPieces(turn.Castle, one)))) Combine(piece);
                if (world.See(turn => Inventory.CountPieces(turn.Castle, piece)) > 0) Act(turn => Heroes.Equip(new() { hero_uid = hero.hero_uid, equip_slot = at, equip_code = (uint)piece }, turn));
            }
            // Rank rises only with every slot filled, so this follows the equipping and may
            // succeed in the same round.
            if (hero.equips.All(piece => piece != 0) && hero.rank < 5 && Act(turn => Heroes.RankUp(new() { hero_uid = hero.hero_uid }, turn))) diary.Note($"hero to rank {hero.rank}", true);
            // Uses up to five of an item per act, from the highest code down, as long as the hero
            // is below the top level of his rank.
            for (int item = 10101072; item >= 10101068; item--)
                if (Owned(item) is > 0 and var count && hero.level < PlayerRules.HeroMaxLevel(hero.rank)) Act(turn => Items.Use(new() { item_code = item, item_amount = Math.Min(count, 5), param_value = hero.hero_uid }, turn));
        }
    }

    /// <summary>
    /// Makes the missing parts first, by calling itself, and then the piece. CanCombine must have
    /// agreed beforehand, because the inner loop ends only when the parts are there or the acts are
    /// used up. If the acts run out midway, the parts already made stay in the bag for a later
    /// minute.
    /// </summary>
    private void Combine(int piece)
    {
        var row = world.Tables.Equipment(piece)!;
        for (int n = 1; n <= 3; n++)
            while (row.Int("requirement_", n) != 0 && _acts > 0 && world.See(turn => Inventory.CountPieces(turn.Castle, row.Int("requirement_", n))) < row.Int("amount_", n)) Combine(row.Int("requirement_", n));
        Act(turn => Heroes.Combine(new() { equip_code = (uint)piece }, turn));
    }
}
