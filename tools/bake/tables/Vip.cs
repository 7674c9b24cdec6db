/*
 * Turns constant arrays into three tables: the gifts of each level, the points each level begins
 * at, and the login points of each day. Levels and days count from 1 while the arrays start at 0,
 * hence the - 1 at each read. The three table methods change no shared state and can run in any
 * order.
 */
using Rules;

namespace Bake.Tables;

/// <summary>Ten VIP levels: the points they begin at and what they give while VIP is active.</summary>
internal static class Vip
{
    /// <summary>
    /// Levels takes the number of levels from the length of this array, but Table takes it from
    /// VipRules.MaxLevel, so a further level has to be added to both and to the Values of each
    /// gift.
    /// </summary>
    private static readonly int[] s_points = [0, 200, 1000, 3000, 8000, 20000, 50000, 120000, 250000, 500000];
    private static readonly int[] s_login = [10, 15, 20, 30, 40, 60, 100];

    /// <summary>
    /// Values are the whole amount at a level, not the gain over the one before: FreeComplete at
    /// level 3 is written as 300, not 60 + 180 + 300. An ability may stand here only once, since
    /// its number is the column name and a second entry would replace the first.
    /// </summary>
    private static readonly (int Ability, int Type, int[] Values)[] s_gifts =
    [
        // Seconds on top of the five minutes that everybody has free.
        (AbilityCode.FreeComplete, AbilityType.Plus, [60, 180, 300, 420, 600, 780, 960, 1200, 1500, 2100]),
        (AbilityCode.ConstructionSpeed, AbilityType.Percent, [0, 0, 5, 5, 10, 10, 15, 15, 20, 25]),
        (AbilityCode.ResearchSpeed, AbilityType.Percent, [0, 0, 0, 5, 5, 10, 10, 15, 20, 25]),
        .. Enumerable.Range(AbilityCode.FoodProduction, Resource.Count)
            .Select(code => (code, AbilityType.Percent, (int[])[5, 5, 10, 10, 15, 20, 25, 30, 35, 40])),
        (AbilityCode.GatheringSpeed, AbilityType.Percent, [0, 5, 5, 10, 10, 15, 20, 25, 30, 35]),
        (AbilityCode.TroopsSpeed, AbilityType.Percent, [0, 0, 0, 5, 5, 10, 10, 15, 15, 20]),
        (AbilityCode.EnergyRegen, AbilityType.Percent, [0, 10, 10, 20, 20, 30, 40, 50, 60, 80]),
        (AbilityCode.VipBonusCount, AbilityType.Plus, [2, 3, 4, 5, 6, 7, 8, 9, 10, 12]),
        (AbilityCode.RecallMarch, AbilityType.Unlock, [0, 1, 1, 1, 1, 1, 1, 1, 1, 1]),
        (AbilityCode.MonsterAutoSearch, AbilityType.Unlock, [0, 0, 1, 1, 1, 1, 1, 1, 1, 1]),
        (AbilityCode.BonusAutoClaim, AbilityType.Unlock, [0, 0, 0, 0, 1, 1, 1, 1, 1, 1]),
        (AbilityCode.InstantRallyMarch, AbilityType.Unlock, [0, 0, 0, 0, 0, 1, 1, 1, 1, 1]),
        (AbilityCode.MarchLimit, AbilityType.Plus, [0, 0, 0, 0, 0, 0, 0, 1, 1, 1]),
        (AbilityCode.TroopAttack, AbilityType.Percent, [0, 0, 0, 0, 0, 0, 5, 5, 10, 15]),
    ];

    // Rows are levels and columns are abilities, with one more row for the types.
    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.Vip);
        var types = table.Add().Set("ability", "type");
        foreach (var gift in s_gifts)
            types.Set($"{gift.Ability}", gift.Type);
        // A Values list shorter than MaxLevel throws here, while extra values at the end of a
        // longer one are silently left out.
        for (int level = 1; level <= VipRules.MaxLevel; level++)
        {
            var row = table.Add().Set("ability", $"vip_{level}");
            foreach (var gift in s_gifts)
                row.Set($"{gift.Ability}", gift.Values[level - 1]);
        }
        return table;
    }

    public static TableWriter Levels()
    {
        var table = new TableWriter(TableNames.VipLevel);
        for (int level = 1; level <= s_points.Length; level++)
            table.Add().Set("vip_level", level).Set("vip_point", s_points[level - 1]);
        return table;
    }

    public static TableWriter Bonus()
    {
        var table = new TableWriter(TableNames.VipBonus);
        // The length of s_login sets the number of days: day 1 gives 10 points and day 7, the
        // last, 100.
        for (int day = 1; day <= s_login.Length; day++)
            table.Add().Set("day", day).Set("login_point", s_login[day - 1]);
        return table;
    }
}
