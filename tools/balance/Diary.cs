/*
 * Collects what one lord does and lacks through a run and turns it into a report. Callers book
 * single events as they happen, Minute closes each minute of play, and Pass accounts for stretches
 * of game time. EndDay writes a line from the day's counters and clears them, while the totals run
 * on until Report. Report needs at least one minute and one ended day, since it divides by the
 * minutes and reads the last castle level. The state of the game itself is read through world.See.
 */
using System.Text;
using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>What a month was like: a line a day, what was new on it, and what it all came to.</summary>
internal sealed class Diary(World world, string name)
{
    /// <summary>
    /// Indexed by resource, with gold as a sixth name. The worths below have no entry for gold, so
    /// it never counts as food.
    /// </summary>
    private static readonly string[] s_resources = ["food", "wood", "stone", "iron", "silver", "gold"];
    /// <summary>What a unit of each resource is worth in food, as buildings cost less of the dearer ones.</summary>
    private static readonly int[] s_worth = [1, 1, 2, 4, 7];
    private readonly HashSet<string> _known = [];
    private readonly HashSet<int> _heroes = [];
    private readonly List<long> _keeps = [], _said = [], _written = [];
    private readonly List<string> _new = [], _lines = [];
    private readonly Dictionary<int, int> _store = [];
    private readonly Dictionary<string, long> _in = [], _out = [], _seconds = [], _lacked = [], _gained = [], _spent = [];
    private readonly HashSet<string> _lacking = [];
    /// <summary>
    /// A set, so a resource that is short for several reasons still counts once a minute.
    /// </summary>
    private readonly HashSet<int> _shortNow = [];
    private readonly int[] _short = new int[Resource.Count], _shortToday = new int[Resource.Count];
    /// <summary>
    /// One place more than there are resources, for gold.
    /// </summary>
    private readonly long[] _gathered = new long[Resource.Count + 1];
    private readonly double[] _full = new double[Resource.Count];
    private double _passed, _idle;
    private int _minutes, _waited, _allMinutes, _allWaited;
    /// <summary>What a lord is given to begin with was not earned.</summary>
    private readonly long _goldAtFirst = world.See(turn => turn.Castle.Wealth.gold);
    /// <summary>
    /// Read when the diary is made, so make it before the lord earns or spends anything. Sources
    /// takes it off the final stock.
    /// </summary>
    private readonly long _stockAtFirst = world.See(Hand.Held);

    public int QuestsDone { get; set; }
    public int OwnRallies { get; set; }
    public int Rallies { get; set; }
    public int Helps { get; set; }
    public int Gifts { get; set; }
    public long Hurried { get; set; }
    public long Loot { get; set; }
    /// <summary>What the resource packs hold that monsters left behind.</summary>
    public long Spoils { get; set; }
    /// <summary>Level of the monster he set out for last.</summary>
    public int Prey { get; set; } = 1;
    /// <summary>
    /// Level 1 is at index 0, so Prey must stay within 1 to 5.
    /// </summary>
    public int[] Beaten { get; } = new int[5];
    /// <summary>Attacks on him and by him: won, lost.</summary>
    public int[] Raids { get; } = new int[2];
    public int[] Battles { get; } = new int[2];
    /// <summary>The resource the next castle waited for last.</summary>
    public int Wanted { get; private set; }

    /// <summary>
    /// 100 food and 10 silver are worth 100 * 1 + 10 * 7 = 170.
    /// </summary>
    public static long Worth(Func<int, long> amount) => Enumerable.Range(0, Resource.Count).Sum(r => s_worth[r] * amount(r));

    public void Did(string field, int seconds) => _seconds[field] = _seconds.GetValueOrDefault(field) + seconds;

    /// <summary>Resources that something he did has brought at once, or has cost.</summary>
    public void Gained(string field, long amount)
    {
        // Costs come in as negative amounts and are kept as positive sums: -300 adds 300 to what
        // was spent.
        if (amount > 0) _gained[field] = _gained.GetValueOrDefault(field) + amount;
        else _spent[field] = _spent.GetValueOrDefault(field) - amount;
    }

    /// <summary>Why he did not do something that he would have liked to do.</summary>
    public void Lacked(string what) => _lacking.Add(what);
    public bool IsLacking(string what) => _lacking.Contains(what);

    public void Short(int resource, bool isRoad = false)
    {
        // A negative index stands for no resource and is passed over.
        if (resource < 0) return;
        if (isRoad) Wanted = resource;
        _shortNow.Add(resource);
    }

    public void Gathered(long[] amounts)
    {
        for (int r = 0; r < amounts.Length; r++) _gathered[r] += amounts[r];
    }

    /// <summary>A minute at the game is over.</summary>
    public void Minute(bool wasBusy)
    {
        _minutes++;
        _allMinutes++;
        // Shortages count in every minute, busy or not, but the reasons in _lacking only in
        // minutes when he did nothing.
        foreach (int resource in _shortNow)
        {
            _short[resource]++;
            _shortToday[resource]++;
        }
        if (!wasBusy)
        {
            _waited++;
            _allWaited++;
            foreach (string what in _lacking) _lacked[what] = _lacked.GetValueOrDefault(what) + 1;
        }
        // Both sets belong to one minute, so IsLacking answers only for what was reported since
        // the last call.
        _shortNow.Clear();
        _lacking.Clear();
    }

    public void Pass(double seconds)
    {
        // Looks ahead from turn.Now: if 60 seconds pass and the building task has 20 left, 20 are
        // busy and 40 idle. With no such task all 60 are idle.
        double busy = world.See(turn => turn.Castle.Tasks.Find(Buildings.IsBuilding) is { } task ? Math.Min(seconds, task.task_finish_time - turn.Now) : 0);
        _passed += seconds;
        _idle += seconds - busy;
        // The stock is looked at once, and a full store counts as full for the whole stretch.
        var full = world.See(turn => (Stock: Stores.Count(turn.Castle, turn), Rules: turn.RulesOf(turn.Castle)));
        for (int r = 0; r < Resource.Count; r++)
            if (full.Stock[r] >= full.Rules.Capacity(r)) _full[r] += seconds;
    }

    public void Gold(string why, Turn turn, Action act)
    {
        // Books the difference that act makes to the gold, so act must finish its work before it
        // returns. Calls inside one another would book the same change twice.
        long before = turn.Castle.Wealth.gold;
        act();
        Book(why, turn.Castle.Wealth.gold - before);
    }

    private void Book(string why, long change)
    {
        // Losses are kept as positive sums under _out, and no change leaves no entry.
        var side = change > 0 ? _in : _out;
        if (change != 0) side[why] = side.GetValueOrDefault(why) + Math.Abs(change);
    }

    public void Opened(int building, int level)
    {
        // Every castle level is news, other buildings only when they first stand. Their name is
        // that of the BuildingCode field with this value, and First throws if there is none.
        if (building == BuildingCode.Castle) Note($"castle {level}");
        else if (level == 1) Note(typeof(BuildingCode).GetFields().First(field => (int)field.GetValue(null)! == building).Name);
    }

    public void Spend(int item, int points) => _store[item] = _store.GetValueOrDefault(item) + points;

    /// <summary>
    /// Something known is left out for the rest of the run, unless again is set.
    /// </summary>
    public void Note(string what, bool again = false) { if (_known.Add(what) || again) _new.Add(what); }

    /// <summary>
    /// Numbers the heroes by how many different ones he has had: the third new code gives "hero 3".
    /// </summary>
    public void Hero(HERO_INFO hero) { if (_heroes.Add(hero.hero_code)) _new.Add($"hero {_heroes.Count}"); }

    public void EndDay(int day)
    {
        var (keep, gold, party, troops) = world.See(turn => (Buildings.LevelOf(turn.Castle, BuildingCode.Castle), turn.Castle.Wealth.gold,
            Heroes.PartyOf(turn.Castle).Select(hero => $"{hero.level}/{hero.rank}"), turn.Castle.Troops.Sum(one => one.amount)));
        _keeps.Add(keep);
        _said.Add(Heard("say_"));
        _written.Add(Heard("mail_"));
        // The two resources that were short for the most minutes today, worst first: food 30,
        // stone 12 and wood 5 give "FS".
        string scarce = string.Concat(Enumerable.Range(0, Resource.Count).Where(r => _shortToday[r] > 0).OrderByDescending(r => _shortToday[r])
            .Take(2).Select(r => "FWSIv"[r]));
        // Max keeps an empty day from dividing by zero. Beaten, Raids and Battles are not cleared
        // below, so their columns show totals up to this day, while quests and haste are the day's
        // own.
        _lines.Add($"{day,3} {keep,4} {_idle / Math.Max(_passed, 1),5:0%} {_waited * 100 / Math.Max(_minutes, 1),6}% {scarce,-5} {QuestsDone,6} "
            + $"{Hurried / 3600,4}h {gold,6} {troops,7} {string.Join(' ', Beaten),-19} {Raids[0],2}:{Raids[1],-3} {Battles[0],3}:{Battles[1],-3} "
            + $"{string.Join(' ', party),-30} {string.Join(", ", _new.Distinct().Take(9))}");
        (_passed, _idle, _minutes, _waited, QuestsDone, Hurried) = (0, 0, 0, 0, 0, 0);
        _new.Clear();
        Array.Clear(_shortToday);
    }

    /// <summary>What neighbours have said or written to him since yesterday.</summary>
    private long Heard(string beginning) => world.See(turn => Voices.Count(beginning, world.Uid, turn.Now - Days.Length, turn));

    public string Report(int[] days)
    {
        static string List<T>(IEnumerable<KeyValuePair<string, T>> all) => string.Join(", ", all.Select(one => $"{one.Key} {one.Value:#,0}"));
        string Resources(Func<int, string> amount, int count = Resource.Count) =>
            string.Join(", ", Enumerable.Range(0, count).Select(r => $"{s_resources[r]} {amount(r)}"));
        var report = new StringBuilder($"\n{name}\n"
            + "day keep  idle nothing short quests haste gold  troops monsters 1-5        raids  battles party (level/rank)             new\n");
        // Days count from 1, and those the run did not reach are left out.
        foreach (int day in days.Where(day => day <= _lines.Count)) report.AppendLine(_lines[day - 1]);
        report.AppendLine(null, $"castle at the end of each day: {string.Join(' ', _keeps)}");
        report.AppendLine(null, $"nothing to do in {100 * _allWaited / _allMinutes}% of {_allMinutes:#,0} minutes, for want of (minutes): {List(_lacked)}");
        report.AppendLine(null, $"minutes spent on: {List(_seconds.Select(one => KeyValuePair.Create(one.Key, one.Value / 60)))}");
        // What came without a claim: prizes of contests, gold mines and chests.
        long rest = world.See(turn => turn.Castle.Wealth.gold) - _goldAtFirst - _in.Values.Sum() + _out.Values.Sum();
        // With 100 gold at first, 500 now, 600 booked in and 250 out, the rest is 500 - 100 - 600
        // + 250 = 50.
        report.AppendLine(null, $"gold in: {List(_in)}, contests and finds {rest:#,0}; out: {List(_out)}");
        report.AppendLine(null, $"minutes in which something was short: {Resources(r => $"{100 * _short[r] / _allMinutes}%")}");
        // Seconds with a full store as a share of all game time, not of the minutes played.
        report.AppendLine(null, $"time in which the store was full: {Resources(r => $"{_full[r] / (world.Now - world.Start):0%}")}");
        report.AppendLine(null, $"gathered: {Resources(r => $"{_gathered[r]:#,0}", Resource.Count + 1)}; loot {Loot:#,0}");
        report.AppendLine(null, $"resources came from: {Sources()}");
        report.AppendLine(null, $"resources given: {List(_gained)}; spent: {List(_spent)}");
        // The level after the last day's castle, held at MaxLevel, so a finished castle is
        // measured against its own last level.
        var (next, stock, trained, lost) = world.See(turn => (
            Needs.Cost(turn.Tables.Building(BuildingCode.Castle, Math.Min((int)_keeps[^1] + 1, BuildingCode.MaxLevel))!).Amounts(),
            Stores.Count(turn.Castle, turn), turn.Castle.Deeds.GetValueOrDefault(QuestKind.TroopsTrained), turn.Castle.SoldiersLost));
        // Max lets a resource that the castle does not need go without a division by zero. Stocks
        // above the cost show more than 100%.
        string left = Resources(r => $"{100.0 * stock[r] / Math.Max(next[r], 1):0}%");
        report.AppendLine(null, $"stores at the end, against the next castle: {left}; soldiers trained {trained:#,0}, dead {lost:#,0}");
        ulong points = world.See(turn => turn.Castle.Dominion.guild_point);
        string bought = string.Join(", ", _store.Select(one => $"{one.Key}: {one.Value}"));
        report.AppendLine(null, $"guild: helps {Helps}, gifts {Gifts}, rallies joined {Rallies}, called {OwnRallies}, points left {points}, spent on {bought}");
        report.AppendLine(null, $"neighbours said, day by day: {string.Join(' ', _said)}; wrote: {string.Join(' ', _written)}");
        return report.ToString();
    }

    /// <summary>What the town made is what remains of all he has used: the food of the soldiers is off it already.</summary>
    private string Sources()
    {
        // Spoils grows when a march comes home, packs only when their content is booked as gained.
        // The smaller of the two keeps "other packs" from falling below zero.
        double given = _gained.Values.Sum(), quests = _gained.GetValueOrDefault("quests"), packs = given - quests, spoils = Math.Min(Spoils, packs),
            gathered = Worth(r => _gathered[r]);
        // With 9,000 spent, 2,000 held and 1,000 at first, 10,000 came in. If 3,000 were given,
        // 1,500 gathered and 500 looted, the town made 5,000, or 50%.
        double all = _spent.Values.Sum() + world.See(Hand.Held) - _stockAtFirst, made = all - given - gathered - Loot;
        (string Name, double Amount)[] sources =
            [("town", made), ("quests", quests), ("gathering", gathered), ("raids", Loot), ("hunting", spoils), ("other packs", packs - spoils)];
        // The six amounts add up to all, because the town is whatever the others leave over.
        return string.Join(", ", sources.Select(one => $"{one.Name} {one.Amount / all:0%}")) + $" of what {all:#,0} food are worth";
    }
}
