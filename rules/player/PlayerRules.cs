namespace Rules;

/// <summary>
/// What things cost, take, give and hold for one player. The client shows these numbers and the
/// server charges them. A missing row or column counts as 0.
/// </summary>
public sealed partial class PlayerRules(DesignTables tables, IAbilities abilities)
{
    public float Ability(int code, float initial = 0) => abilities.Value(code, initial);

    /// <summary>Seconds of a building task that are finished free.</summary>
    public int FreeTaskTime => (int)Ability(AbilityCode.FreeComplete);

    public int BuildingTime(int code, int level) =>
        Divided(tables.Building(code, level), AbilityCode.ConstructionSpeed);

    public int ResearchTime(int code, int level) =>
        Divided(tables.Research(code, level), AbilityCode.ResearchSpeed);

    // Speed is a divisor: 1.25 makes the work take 80 % of its time.
    private int Divided(DesignRow? row, int speedAbility)
    {
        int time = row?.Int("time") ?? 0;
        float speed = Ability(speedAbility);
        return speed == 0 ? time : (int)(time / speed);
    }

    /// <summary>How much of a resource or item a row asks for.</summary>
    public static float NeedValue(DesignRow row, int code) => Paired(row, "need_code_", "need_value_", code);

    public static float HealNeedValue(DesignRow row, int code) => Paired(row, "heal_code_", "heal_value_", code);

    private static float Paired(DesignRow row, string codes, string values, int code)
    {
        for (int n = 1; n <= 30 && row.Has(codes, n); n++)
        {
            if (row.Int(codes, n) == code)
                return row.Long(values, n);
        }
        return 0;
    }
}
