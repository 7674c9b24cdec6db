/*
 * Makes three tables for the contests: the ways to earn points, the contests themselves and the
 * rewards. The contest number ties a way in s_ways to its row in Data. Rewards name no contest, so
 * the same set serves all of them.
 */
using Rules;
using static Bake.Tables.Wares;

namespace Bake.Tables;

/// <summary>Timed contests: their names, the ways to earn points, and what the points are worth.</summary>
internal static class Events
{
    /// <summary>
    /// Training earns 1, 3, 5 and so on from the first tier up, with way codes that follow
    /// TrainFirstTier one by one.
    /// </summary>
    private static readonly (int Way, int Event, int Point)[] s_ways =
    [
        (EventPoint.BuildingMinute, 1, 5), (EventPoint.BuildingPower, 1, 1),
        (EventPoint.ResearchMinute, 2, 5), (EventPoint.ResearchPower, 2, 1),
        .. Enumerable.Range(0, TroopCode.Tiers).Select(tier => (EventPoint.TrainFirstTier + tier, 3, 1 + 2 * tier)),
    ];

    private static readonly int[] s_points = [500, 2500, 10000, 40000, 150000];

    public static TableWriter Types()
    {
        var table = new TableWriter(TableNames.EventType);
        foreach (var (way, contest, point) in s_ways)
            table.Add().Set("type", way).Set("name_code", $"event_way_{way}").Set("event", contest).Set("point", point);
        return table;
    }

    public static TableWriter Data()
    {
        var table = new TableWriter(TableNames.EventData);
        // The bound has to cover each contest number used in s_ways.
        for (int contest = 1; contest <= 3; contest++)
            table.Add().Set("code", contest).Set("name_code", $"event_{contest}").Set("asset", $"event_{contest}").Set("hours", 48);
        return table;
    }

    /// <summary>Rewards for points, by level, and for places, by band.</summary>
    public static TableWriter Rewards()
    {
        var table = new TableWriter(ServerTables.EventReward);
        for (int level = 1; level <= s_points.Length; level++)
        {
            // Counts on item codes that follow each other. Level 5 gives FiveMinutes + 5, three of
            // SupplyChest1 + 1 and 500 gold.
            table.Add().Set("code", level).Set("point", s_points[level - 1]).Set("min_ranking", 0).Set("max_ranking", 0)
                .Pairs("reward_", "count_", 3, (FiveMinutes + level, 1), (SupplyChest1 + level / 3, 1 + level / 2), (ItemCode.Gold, 20 * level * level));
        }
        (int Min, int Max, int Chest, int Gold)[] places = [(1, 1, KnightsLetter, 1000), (2, 3, WanderersLetter, 600), (4, 10, ItemCode.EquipmentChest2, 300),
            (11, 30, ItemCode.EquipmentChest1, 150), (31, 100, SupplyChest1, 50)];
        // Adding 100 keeps these codes clear of the levels: 101, 102, 104, 111, 131. Places after
        // 100 get no row.
        foreach (var (min, max, chest, gold) in places)
            table.Add().Set("code", 100 + min).Set("point", 0).Set("min_ranking", min).Set("max_ranking", max)
                .Pairs("reward_", "count_", 3, (chest, 1), (ItemCode.Gold, gold));
        return table;
    }
}
