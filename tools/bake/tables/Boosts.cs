using Rules;

namespace Bake.Tables;

/// <summary>The timed effects over a whole castle and the items that start them.</summary>
internal static class Boosts
{
    private static readonly (int Boost, int FirstItem, int Items)[] s_all =
    [
        (BoostCode.Protection, 10101038, 4),
        (BoostCode.TroopsAttack, 10101042, 2),
        (BoostCode.TroopsDefense, 10101044, 2),
        (BoostCode.TroopsSpeed, 10101046, 2),
        (BoostCode.MarchSize, 10101050, 2),
        (BoostCode.SpyingDetection, 10101052, 2),
        .. Enumerable.Range(0, Resource.Count).Select(i => (BoostCode.FoodProduction + i, 10101054 + 2 * i, 2)),
        (BoostCode.UpkeepReduction, 10101064, 2),
        (BoostCode.GatheringSpeed, 10101066, 2),
    ];

    public static IEnumerable<int> ItemCodes => s_all.SelectMany(boost => Enumerable.Range(boost.FirstItem, boost.Items));

    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.BoostData);
        foreach (var (boost, item, count) in s_all)
        {
            var row = table.Add().Set("code", boost).Set("name_code", $"boost_{boost}");
            for (int n = 0; n < 4; n++)
                row.Set($"{n + 1}", n < count ? item + n : 0);
        }
        return table;
    }
}
