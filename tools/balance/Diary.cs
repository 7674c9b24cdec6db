using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>What a month was like: a line a day, and what was new on it.</summary>
internal sealed class Diary(World world, string name)
{
    private readonly Dictionary<int, int> _short = [];
    private readonly Dictionary<string, long> _in = [], _out = [];
    private readonly HashSet<string> _known = [];
    private readonly Dictionary<int, int> _store = [];
    private readonly HashSet<int> _heroes = [];
    private readonly List<long> _keeps = [];
    private readonly List<string> _new = [], _lines = [];
    private double _passed, _idle;
    private int _minutes, _waited;
    private long _loot;
    private string _gathered = "";

    public int QuestsDone { get; set; }
    public int Attacks { get; set; }
    public int TooWeak { get; set; }
    public int Gifts { get; set; }
    public int Rallies { get; set; }
    public long Hurried { get; set; }
    /// <summary>The resource the next castle waited for last.</summary>
    public int Wanted { get; private set; }

    public void Minute(bool waited) { _minutes++; if (waited) _waited++; }

    public void Pass(double seconds, bool isThere)
    {
        double busy = world.See(turn => turn.Castle.Tasks.Find(Buildings.IsBuilding) is { } task ? Math.Min(seconds, task.task_finish_time - turn.Now) : 0);
        _passed += seconds;
        _idle += seconds - busy;
    }

    public void Short(int resource)
    {
        if (resource < 0) return;
        Wanted = resource;
        _short[resource] = _short.GetValueOrDefault(resource) + 1;
    }

    public void Gold(string why, Turn turn, Action act)
    {
        long before = turn.Castle.Wealth.gold;
        act();
        long change = turn.Castle.Wealth.gold - before;
        var side = change > 0 ? _in : _out;
        if (change != 0) side[why] = side.GetValueOrDefault(why) + Math.Abs(change);
    }

    public void Opened(int building, int level)
    {
        if (building == BuildingCode.Castle) Note($"castle {level}");
        else if (level == 1) Note(Name(building));
    }

    public void Spend(int item, int points) => _store[item] = _store.GetValueOrDefault(item) + points;

    public void Note(string what, bool again = false) { if (_known.Add(what) || again) _new.Add(what); }

    public void Hero(HERO_INFO hero) { if (_heroes.Add(hero.hero_code)) _new.Add($"hero {_heroes.Count}"); }

    public void EndDay(int day)
    {
        var (keep, power, gold, party, troops, lost, won) = world.See(turn => (Buildings.LevelOf(turn.Castle, BuildingCode.Castle), turn.Castle.Dominion.power, turn.Castle.Wealth.gold,
            Heroes.PartyOf(turn.Castle).Select(hero => $"{hero.level}/{hero.rank}"), turn.Castle.Troops.Sum(one => one.amount), turn.Castle.BattlesLost, turn.Castle.BattlesWon));
        _keeps.Add(keep);
        _loot = world.See(turn => Wilds.PlunderOf(turn.Castle));
        _gathered = string.Join(' ', Enumerable.Range(0, 6).Select(r => world.See(turn => Wilds.GatheredBy(turn.Castle, r))));
        string scarce = string.Concat(_short.OrderByDescending(one => one.Value).Take(2).Select(one => "FWSIv"[one.Key]));
        _lines.Add($"{day,3} {keep,4} {_idle / Math.Max(_passed, 1),5:0%} {_waited * 100 / Math.Max(_minutes, 1),5}% {scarce,-3} {QuestsDone,3} {Hurried / 3600,5}h {gold,7} {troops,7} {string.Join(' ', Enumerable.Range(1, 5).Select(level => world.See(turn => Wilds.BeatenBy(turn.Castle, level)))),-18} {won}:{lost} {string.Join(' ', party),-30} {string.Join(", ", _new.Distinct().Take(9))}");
        (_passed, _idle, _minutes, _waited, QuestsDone, Hurried) = (0, 0, 0, 0, 0, 0);
        _new.Clear();
        _short.Clear();
    }

    public void Print(int[] days)
    {
        Console.WriteLine($"\n{name}\nday keep idle nothing short quests haste gold troops monsters(1-5) raids party(level/rank) new");
        foreach (int day in days.Where(day => day <= _lines.Count)) Console.WriteLine(_lines[day - 1]);
        Console.WriteLine($"castle at the end of each day: {string.Join(' ', _keeps)}");
        Console.WriteLine($"gold in: {string.Join(", ", _in.Select(one => $"{one.Key} {one.Value}"))}; out: {string.Join(", ", _out.Select(one => $"{one.Key} {one.Value}"))}");
        Console.WriteLine($"gathered {_gathered}, attacks {Attacks}, loot {_loot:#,0}, too weak to hunt {TooWeak}");
        Console.WriteLine($"guild: gifts {Gifts}, rallies {Rallies}, points spent {string.Join(", ", _store.Select(one => $"{one.Key} {one.Value}"))}");
    }

    private string Name(int code) => typeof(BuildingCode).GetFields().First(field => (int)field.GetValue(null)! == code).Name;
}
