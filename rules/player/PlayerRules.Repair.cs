namespace Rules;

// The hospital and the wall price whole selections, and round only at the end.
public sealed partial class PlayerRules
{
    public int HealingTime(IEnumerable<Troop> troops)
    {
        float time = 0;
        foreach (var (code, amount) in troops)
            time += (float)(tables.Unit(code)?.Real("healing time") ?? 0) * amount;
        return (int)time;
    }

    public float HealingCost(IEnumerable<Troop> troops, int resource)
    {
        float cost = 0;
        foreach (var (code, amount) in troops)
            cost += HealNeedOf(code, resource) * amount;
        return cost;
    }

    /// <summary>Gold to heal at once: each row's shortfall against the whole stock, and the time.</summary>
    public long InstantHealingCost(IReadOnlyCollection<Troop> troops, in Wealth stock)
    {
        long gold = InstantFinishCost(HealingTime(troops));
        foreach (var (code, amount) in troops)
        {
            for (int i = 0; i < Resource.Count; i++)
                gold += InstantResourceCost(ItemCode.Food + i, (long)MathF.Ceiling(HealNeedOf(code, i) * amount), stock);
        }
        return gold;
    }

    private float HealNeedOf(int troop, int resource) =>
        tables.Unit(troop) is { } row ? HealNeedValue(row, ItemCode.Food + resource) : 0;

    /// <summary>Seconds to repair a number of points of a wall of that level.</summary>
    public int WallRepairTime(int wallLevel, int points) =>
        (int)MathF.Ceiling((float)(tables.WallRepair(wallLevel)?.Real("time") ?? 0) * points);

    public long WallRepairCost(int wallLevel, int points, int resource) =>
        (long)MathF.Ceiling((float)(tables.WallRepair(wallLevel)?.Real("need_value_", resource + 1) ?? 0) * points);

    public long InstantWallRepairCost(int wallLevel, int points, in Wealth stock)
    {
        long gold = InstantFinishCost(WallRepairTime(wallLevel, points));
        for (int i = 0; i < Resource.Count; i++)
            gold += InstantResourceCost(ItemCode.Food + i, WallRepairCost(wallLevel, points, i), stock);
        return gold;
    }
}
