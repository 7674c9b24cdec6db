namespace Rules;

// Gold for finishing at once: whole items while they fit, one more of the smallest for the rest.
public sealed partial class PlayerRules
{
    /// <summary>Said when no item could cover what is missing: a price nobody can pay.</summary>
    public const int Unaffordable = int.MaxValue;

    public int InstantFinishCost(int seconds) =>
        (int)Math.Min(PriceOf(tables.SpeedUpItems, seconds), Unaffordable);

    /// <summary>Gold that ends a task now. Of construction only what is left before its free seconds is paid for.</summary>
    public int FinishNowCost(int secondsLeft, bool isConstruction) =>
        InstantFinishCost(isConstruction ? Math.Max(secondsLeft - FreeTaskTime, 0) : secondsLeft);

    /// <summary>Gold for what is short of a need; 0 for codes that are no resource.</summary>
    public long InstantResourceCost(int needCode, long need, in Wealth stock)
    {
        int resource = ItemCode.ResourceOf(needCode);
        return resource < 0 ? 0 : PriceOf(tables.ResourceItems(resource), need - stock[resource]);
    }

    private static long PriceOf(IReadOnlyList<DesignRow> items, long missing)
    {
        if (missing < 1)
            return 0;
        long sum = 0;
        int smallest = Unaffordable;
        for (int i = 0; i < items.Count; i++)
        {
            long value = items[i].Int("value_1");
            if (value < 1)
                continue;
            smallest = items[i].Int("cost");
            sum += missing / value * smallest;
            missing %= value;
            if (missing < 1)
                return sum;
        }
        return sum + smallest;
    }

    /// <summary>The free seconds are taken off first.</summary>
    public long InstantBuildingCost(int code, int level, in Wealth stock)
    {
        if (tables.Building(code, level) is not { } row)
            return 0;
        return FinishNowCost(BuildingTime(code, level), isConstruction: true) + ShortfallCost(row, 8, stock);
    }

    public long InstantResearchCost(int code, int level, in Wealth stock) =>
        tables.Research(code, level) is not { } row
            ? 0
            : InstantFinishCost(ResearchTime(code, level)) + ShortfallCost(row, 5, stock);

    public long InstantTrainingCost(int troop, int amount, in Wealth stock)
    {
        if (tables.Unit(troop) == null)
            return 0;
        long gold = InstantFinishCost(TrainingTime(troop, amount));
        for (int i = 0; i < Resource.Count; i++)
            gold += InstantResourceCost(ItemCode.Food + i, TrainingCost(troop, i, amount), stock);
        return gold;
    }

    private long ShortfallCost(DesignRow row, int pairs, in Wealth stock)
    {
        long gold = 0;
        for (int n = 1; n <= pairs; n++)
        {
            int code = row.Int("need_code_", n);
            if (code == 0)
                break;
            gold += InstantResourceCost(code, row.Long("need_value_", n), stock);
        }
        return gold;
    }
}
