namespace Tavrin;

// The server's clock, and what grows with it between two reports.
public sealed partial class DataManager
{
    ulong shownSecond;

    /// <summary>The server's time now, in seconds since 1970.</summary>
    public ulong GetDBTimestamp() => (ulong)ServerTime;

    /// <summary>The same with its fractions, for what moves.</summary>
    public double ServerTime => mDBTime + Math.Max((Stage.Clock.Now - mStartDateTime).TotalSeconds, 0);

    /// <summary>0 for what lies ahead.</summary>
    public ulong SecondsSince(ulong time) => GetDBTimestamp() is var now && now > time ? now - time : 0;

    public static float GetHeroRegenSpeed() => instance?.Rules.EnergyRegenSpeed ?? 1;

    /// <summary>Countdowns go on with the server's second.</summary>
    protected override void OnFrame()
    {
        if (GetDBTimestamp() is var now && now == shownSecond) return;
        shownSecond = now;
        Stage.Refresh();
    }

    /// <summary>Seconds for one point of hero energy; endless when none comes back.</summary>
    public float regenSpeed() => Common.Const.TIME_ENERGY_REGEN / GetHeroRegenSpeed();

    public void SetWealth(WEALTH_INFO wealth)
    {
        mMyWealthOrigin = Copy(wealth);
        mMyWealth = Copy(wealth);
    }

    static WEALTH_INFO Copy(WEALTH_INFO w) => new() { food = w.food, wood = w.wood, stone = w.stone, iron = w.iron, silver = w.silver, gold = w.gold };

    public void SetTroopsInDominion(List<TROOP_INFO> troops) => mMyTroopsInDominion = ByCode(troops);
    public void SetTroopsAll(List<TROOP_INFO> troops) => mMyTroopsAll = ByCode(troops);

    static Dictionary<int, TROOP_INFO> ByCode(List<TROOP_INFO> troops)
    {
        var all = new Dictionary<int, TROOP_INFO>(troops.Count);
        foreach (var t in troops) all[(int)t.troop_code] = t;
        return all;
    }

    /// <summary>Counts anew what the troops eat in an hour.</summary>
    public float GetTotalUpKeep() => mMyTotalUpKeep = Rules.TotalUpkeep(Counted(mMyTroopsAll?.Values ?? (IEnumerable<TROOP_INFO>)[]));
}
