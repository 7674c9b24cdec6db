/*
 * Picks and starts construction in the simulated lord's castle, and shortens work already running.
 * Build is the entrance: it deals with a running task first, then gathers wishes from Wishes, and
 * on leaving also from Any, and tries them in order until Begin gets one accepted. Castle state is
 * read through world.See, while changes go through the shared Hand, which charges time and reports
 * a refusal as false. The diary feeds back as well as records, since its Wanted resource steers
 * which producer is raised. State is read afresh after changes, because a finished task or an
 * opened pack alters what the next step may do.
 */
using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>Keeps the builders at work: what the next castle asks for comes first, and something long for the time away.</summary>
internal sealed class Builder(World world, Diary diary, Hand hand)
{
    /// <summary>
    /// The heading under which Hand books the time spent and the resources gained by building.
    /// </summary>
    private const string Field = "town";
    private static readonly int[] s_useful = [BuildingCode.Academy, BuildingCode.Barrack, BuildingCode.HallOfHeroes, BuildingCode.Hospital,
        BuildingCode.WatchTower, BuildingCode.HallOfGuild, BuildingCode.Statue, BuildingCode.Bank, BuildingCode.Prison,
        BuildingCode.LaborCamp, BuildingCode.Market];

    /// <param name="IsRoad">Whether the next castle waits for it.</param>
    private readonly record struct Wish(int Plot, int Code, int Level, bool IsRoad);

    /// <param name="absence">Seconds he will be away, once he is about to leave.</param>
    public void Build(double absence)
    {
        // Hand.Do would refuse without time anyway; leaving here saves working out the wishes.
        if (!hand.IsFree) return;
        bool isLeaving = absence > 0;
        if (world.See(turn => turn.Castle.Tasks.Find(Buildings.IsBuilding)) is { } task)
        {
            // While he plays, items and gold may be spent on the task; when he is leaving, just
            // the free finish is tried, as the work can run on in his absence.
            Hurry(task, !isLeaving);
            if (world.See(turn => turn.Castle.Works(TASK_TYPE.TASK_TYPE_BUILD))) return;
        }
        // The wish lists are lazy iterators over the castle, so ToList runs them inside See. The
        // loop below then works on a fixed list while Begin changes the buildings.
        var wishes = world.See(turn => (isLeaving ? [.. Wishes(turn), .. Any(turn)] : Wishes(turn)).ToList());
        // Ranks work for an absence: the longest below one and a half times the absence wins, and
        // anything longer counts as 0. For an absence of 36000 seconds the limit is 54000, so
        // 50000 goes ahead of 20000, and 60000 goes last but is still tried. The sort is stable,
        // so equal times keep the order of the wishes.
        long Fits(Wish one) => world.Tables.Building(one.Code, one.Level)!.Int("time") is var time && time < absence * 1.5 ? time : 0;
        bool isShort = false;
        // What is too dear for now makes room for smaller things.
        foreach (var wish in isLeaving ? wishes.OrderByDescending(Fits) : wishes.AsEnumerable())
        {
            if (!hand.IsFree) return;
            if (Begin(wish))
            {
                // A short task may already lie within the free time, so it is hurried at once. One
                // start ends the call; Lord repeats his round while there is time and something
                // was done.
                if (world.See(turn => turn.Castle.Tasks.Find(Buildings.IsBuilding)) is { } begun) Hurry(begun, !isLeaving);
                return;
            }
            if (wish.IsRoad && !isShort)
            {
                // The first road wish that fails is reported and later ones are not, so one call
                // notes at most one shortage.
                isShort = true;
                diary.Short(Missing(wish), isRoad: true);
            }
        }
    }

    /// <summary>
    /// True once the server has accepted the order. False means that resources are lacking, his
    /// time is used up or the server refused, and Build then goes on to the next wish.
    /// </summary>
    private bool Begin(Wish wish)
    {
        // Packs have to be opened before the stores are compared with the cost, or a wish that the
        // bag could pay for would be dropped.
        Unpack(world.Tables.Building(wish.Code, wish.Level)!);
        if (Missing(wish) >= 0) return false;
        // Castle levels above 15 are checked against level minus 15 hammers, so level 17 against
        // 2. At most one is bought per attempt, and the result is not checked here: if he still
        // has too few, the order below decides.
        if (wish is { Code: BuildingCode.Castle, Level: > 15 } && hand.Owned(ItemCode.MasterHammer) < wish.Level - 15)
            hand.Do(Field, Hand.Order, turn => diary.Gold("hammers", turn,
                () => Items.Buy(new() { item_code = ItemCode.MasterHammer, item_amount = 1 }, turn)));
        // Level 1 means an empty plot and a new building; anything higher upgrades what stands on
        // the plot. The returned error code goes through Require, so that an error counts as a
        // refusal and not as a start.
        if (!hand.Do(Field, Hand.Order, turn => turn.Require((wish.Level == 1
            ? Buildings.Build(new() { position_code = (uint)wish.Plot, building_code = (uint)wish.Code }, turn).err
            : Buildings.Upgrade(new() { position_code = (uint)wish.Plot }, turn).err) == 0, ERRCODE.FAIL_NO_WORKER))) return false;
        diary.Opened(wish.Code, wish.Level);
        return true;
    }

    /// <summary>
    /// The resource that is scarcest against the cost, or -1 when the stores cover everything.
    /// </summary>
    private int Missing(Wish wish) => hand.Missing(Needs.Cost(world.Tables.Building(wish.Code, wish.Level)!));

    /// <summary>Everything that may grow: for a night a player takes what lasts.</summary>
    private static IEnumerable<Wish> Any(Turn turn) =>
        turn.Castle.Buildings.Where(one => one.level < Buildings.LevelOf(turn.Castle, BuildingCode.Castle))
            .Select(one => new Wish((int)one.position_code, (int)one.building_code, (int)one.level + 1, false));

    /// <summary>
    /// The order is the priority while he plays: an academy that holds back an unlock, the road to
    /// the next castle, food and materials, then the inner town.
    /// </summary>
    private IEnumerable<Wish> Wishes(Turn turn)
    {
        var castle = turn.Castle;
        int keep = (int)Buildings.LevelOf(castle, BuildingCode.Castle);
        // An unlock counts only if it asks for more than the academy has and less than the castle
        // has. With academy 4 and castle 7, a research asking for 6 puts the academy first, and
        // one asking for 7 does not.
        Wish? academy = IsAcademyTooLow(turn) ? Next(castle, keep, BuildingCode.Academy, false) : null;
        return [.. academy is { } first ? [first] : Array.Empty<Wish>(), .. Road(turn, keep), .. Makers(castle, keep), .. Houses(castle, keep)];
    }

    /// <summary>What the next castle asks for, and then the castle; and what the recommended quest names.</summary>
    private static IEnumerable<Wish> Road(Turn turn, int keep)
    {
        var castle = turn.Castle;
        var wishes = new List<Wish?>();
        // There is no row above the highest level, so a finished castle leaves only the quest's
        // wish.
        if (keep < BuildingCode.MaxLevel)
        {
            var row = turn.Tables.Building(BuildingCode.Castle, keep + 1)!;
            for (int n = 1; n <= 8; n++)
                if (ItemCode.ClassOf(row.Int("need_code_", n)) == ItemClass.Building
                    && Buildings.LevelOf(castle, row.Int("need_code_", n)) < row.Int("need_value_", n))
                    wishes.Add(Next(castle, keep, row.Int("need_code_", n), true));
            // A need for which Next returned null still counts in the list, so the castle itself
            // is wished for only when no building need is open.
            if (wishes.Count == 0) wishes.Add(Next(castle, keep, BuildingCode.Castle, true));
        }
        if (Quests.Recommend(new(), turn).recommend_quest is { } quest && turn.Tables.Quest((int)quest.quest_code) is { } wanted
            && wanted.Int("type") == QuestKind.Building && Buildings.LevelOf(castle, wanted.Int("object")) < wanted.Int("value"))
            wishes.Add(Next(castle, keep, wanted.Int("object"), false));
        return wishes.OfType<Wish>();
    }

    /// <summary>Something new waits there, such as stronger soldiers or monsters.</summary>
    private static bool IsAcademyTooLow(Turn turn) => turn.Tables[TableNames.Research].Rows.Any(row => row.Int("type_1") == AbilityType.Unlock
        && Researches.LevelOf(turn.Castle, row.Int("code")) == 0
        && row.Int("buildinglevel_1") > Buildings.LevelOf(turn.Castle, BuildingCode.Academy)
        && row.Int("buildinglevel_1") < Buildings.LevelOf(turn.Castle, BuildingCode.Castle));

    /// <summary>
    /// Raises the highest building of this kind, or founds one on the first free plot that allows
    /// it. Null means that it has reached the top level or, for anything but the castle, the
    /// castle's level. First throws if no plot is left.
    /// </summary>
    private static Wish? Next(Castle castle, int keep, int code, bool isRoad)
    {
        if (castle.Buildings.Where(one => one.building_code == code).MaxBy(one => one.level) is { } known)
            return known.level < BuildingCode.MaxLevel && (code == BuildingCode.Castle || known.level < keep)
                ? new((int)known.position_code, code, (int)known.level + 1, isRoad) : null;
        return new(Enumerable.Range(1, 124).First(plot => Town.MayStandOn(code, plot) && !castle.Buildings.Exists(one => one.position_code == plot)), code, 1,
            isRoad);
    }

    /// <summary>A town that feeds itself: more of what was short, then more plots as it grows, the lowest first.</summary>
    private IEnumerable<Wish> Makers(Castle castle, int keep)
    {
        // The diary's wanted resource is an offset from the farm's code, except silver, which
        // comes from the market.
        int maker = diary.Wanted == Resource.Silver ? BuildingCode.Market : BuildingCode.Farm + diary.Wanted;
        if (castle.Buildings.Where(one => one.building_code == maker && one.level < keep).MaxBy(one => one.level) is { } source)
            yield return new((int)source.position_code, maker, (int)source.level + 1, false);
        // The allowance grows by three plots per castle level: 9 at level 1, and the full 24 from
        // level 6 on.
        int plots = Math.Min(6 + 3 * keep, 24), taken = castle.Buildings.Count(one => BuildingCode.IsResourceBuilding((int)one.building_code));
        // Offsets from the farm's code, repeated every six plots: with 7 taken, 7 % 6 = 1 picks
        // the second entry, Farm + 1.
        int[] mix = [0, 1, 2, 0, 1, 3];
        if (taken < plots && Enumerable.Range(Town.FirstOuterPlot, 24)
            .FirstOrDefault(plot => !castle.Buildings.Exists(one => one.position_code == plot)) is not 0 and var free)
            yield return new(free, BuildingCode.Farm + mix[taken % mix.Length], 1, false);
        foreach (var field in castle.Buildings.Where(one => BuildingCode.IsResourceBuilding((int)one.building_code) && one.level < keep)
            .OrderBy(one => one.level).Take(2))
            yield return new((int)field.position_code, (int)field.building_code, (int)field.level + 1, false);
    }

    /// <summary>
    /// Yields at most five wishes: one new house, the lowest inner house, and three from the useful
    /// list.
    /// </summary>
    private static IEnumerable<Wish> Houses(Castle castle, int keep)
    {
        int[] trades = [BuildingCode.Barrack, BuildingCode.Market, BuildingCode.Hospital, BuildingCode.Market];
        int inner = castle.Buildings.Count(one => one.position_code is >= Town.FirstFreePlot and <= Town.LastInnerPlot);
        // The count is tested first, so First does not search once sixteen plots are taken. With 5
        // houses, 5 % 4 = 1 makes the next one a market.
        if (inner < Math.Min(keep, 16) && Enumerable.Range(Town.FirstFreePlot, 16)
            .First(plot => !castle.Buildings.Exists(one => one.position_code == plot)) is var room)
            yield return new(room, trades[inner % trades.Length], 1, false);
        foreach (var house in castle.Buildings.Where(one => one.position_code is >= Town.FirstFreePlot and <= Town.LastInnerPlot && one.level < keep)
            .OrderBy(one => one.level).Take(1))
            yield return new((int)house.position_code, (int)house.building_code, (int)house.level + 1, false);
        foreach (int code in s_useful.OrderBy(code => Buildings.LevelOf(castle, code)).Take(3))
            if (Next(castle, keep, code, false) is { } wish) yield return wish;
    }

    /// <summary>Finishes free, or with items or gold when that is worth it.</summary>
    private void Hurry(TASK_INFO task, bool atAnyPrice)
    {
        // Free comes before anything that costs, and again after the items, which may have brought
        // the task within the free time.
        if (FinishFree(task) || !atAnyPrice) return;
        for (int item = 10101009; item >= 10101001 && hand.IsFree; item--)
        {
            int count = hand.Owned(item), value = world.Tables.Item(item)!.Int("value_1");
            // Read anew for each item, since those used before have shortened the task.
            long left = world.See(turn => Left(task, turn));
            if (left <= 0) break;
            // Rounds down unless the rest is more than 70% of the item's value. At value 300, 800
            // seconds take 2 and leave 200 to other items, while 820 take 3. The last item code
            // adds one in any case, to cover the rest.
            int use = (int)Math.Min(count, left / value + (item == 10101001 || left % value > value * 0.7 ? 1 : 0));
            if (use > 0)
                hand.Do(Field, Hand.Touch, turn =>
                {
                    Items.SpeedUp(new() { item_code = (uint)item, item_amount = use, task_uid = task.task_uid }, turn);
                    diary.Hurried += (long)use * value;
                });
        }
        if (FinishFree(task)) return;
        // Left gives 0 for a task that is gone, so its existence is checked first. Gold goes out
        // only up to an eighth of what he can spare: with 8000 to spare, at most 1000.
        if (world.See(turn => turn.Castle.Tasks.Exists(one => one.task_uid == task.task_uid)
            && turn.RulesOf(turn.Castle).InstantFinishCost((int)Left(task, turn)) <= Spare(turn.Castle) / 8))
            hand.Do(Field, Hand.Touch, turn => diary.Gold("haste", turn, () => Tasks.FinishForGold(new() { task_uid = task.task_uid }, turn)));
    }

    /// <summary>Gold that he can do without: from castle 15 on he saves for the next hammer.</summary>
    private static long Spare(Castle castle) => castle.Wealth.gold - (castle.Card().level < 15 ? 0 : 5000);

    /// <summary>
    /// True only if the server finished it; time still left or a refusal gives false.
    /// </summary>
    private bool FinishFree(TASK_INFO task) =>
        world.See(turn => Left(task, turn)) <= 0 && hand.Do(Field, Hand.Touch, turn => Tasks.FinishFree(new() { task_uid = task.task_uid }, turn));

    /// <summary>
    /// Seconds to go before the free finish applies, so 400 seconds with 300 free give 100. The
    /// casts come before the subtraction because unsigned numbers would wrap where this may go
    /// below zero.
    /// </summary>
    private static long Left(TASK_INFO task, Turn turn) =>
        turn.Castle.Tasks.Find(one => one.task_uid == task.task_uid) is { } running
            ? (long)running.task_finish_time - (long)turn.Now - turn.RulesOf(turn.Castle).FreeTaskTime : 0;

    /// <summary>Opens resource packs, but only if there are enough for everything.</summary>
    private void Unpack(DesignRow row)
    {
        var (cost, stock) = (Needs.Cost(row).Amounts(), world.See(turn => Stores.Count(turn.Castle, turn)));
        int[] lacking = [.. Enumerable.Range(0, Resource.Count).Where(r => cost[r] > stock[r])];
        // All or nothing: if the packs cannot close even one gap, none is opened, as the building
        // could not begin anyway.
        if (lacking.Length == 0 || !Array.TrueForAll(lacking, r => stock[r] + PacksOf(r).Sum(pack => (long)hand.Owned(pack) * Value(pack)) >= cost[r])) return;
        foreach (int r in lacking)
        {
            long missing = cost[r] - stock[r];
            foreach (int pack in PacksOf(r))
            {
                // Rounds up: 2500 missing at 1000 a pack takes 3. With only 2 owned, 500 stay
                // missing for the next kind of pack.
                int use = (int)Math.Min(hand.Owned(pack), (missing + Value(pack) - 1) / Value(pack));
                if (missing > 0 && use > 0 && hand.Use(Field, pack, use)) missing -= (long)use * Value(pack);
            }
        }
    }

    /// <summary>
    /// Five consecutive codes per resource, highest first: resource 1 gives 10101020 down to
    /// 10101016.
    /// </summary>
    private static IEnumerable<int> PacksOf(int resource) => Enumerable.Range(10101011 + 5 * resource, 5).Reverse();
    private int Value(int pack) => world.Tables.Item(pack)!.Int("value_1");
}
