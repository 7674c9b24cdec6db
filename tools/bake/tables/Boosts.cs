/*
 * Writes one row for each boost with the items that start it, and lists those same item codes
 * through ItemCodes, both from s_all.
 */
using Rules;
using static Bake.Tables.Wares;

namespace Bake.Tables;

/// <summary>The timed effects over a whole castle and the items that start them.</summary>
internal static class Boosts
{
    /// <summary>
    /// Items counts consecutive codes from FirstItem. Each resource takes two: the first FoodBoost
    /// and FoodBoost + 1, the next + 2 and + 3.
    /// </summary>
    private static readonly (int Boost, int FirstItem, int Items)[] s_all =
    [
        (BoostCode.Protection, Protection8Hours, 4),
        (BoostCode.TroopsAttack, AttackBanner, 2),
        (BoostCode.TroopsDefense, DefenceBanner, 2),
        (BoostCode.TroopsSpeed, MarchingBoots, 2),
        (BoostCode.MarchSize, WarHorn, 2),
        (BoostCode.SpyingDetection, SpyNet, 2),
        .. Enumerable.Range(0, Resource.Count).Select(i => (BoostCode.FoodProduction + i, FoodBoost + 2 * i, 2)),
        (BoostCode.UpkeepReduction, FieldRations, 2),
        (BoostCode.GatheringSpeed, GatheringTools, 2),
    ];

    public static IEnumerable<int> ItemCodes => s_all.SelectMany(boost => Enumerable.Range(boost.FirstItem, boost.Items));

    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.BoostData);
        foreach (var (boost, item, count) in s_all)
        {
            var row = table.Add().Set("code", boost).Set("name_code", $"boost_{boost}");
            // The table has four item columns, "1" to "4"; those a boost does not need hold 0.
            for (int n = 0; n < 4; n++)
                row.Set($"{n + 1}", n < count ? item + n : 0);
        }
        return table;
    }
}
