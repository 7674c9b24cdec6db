using Rules;
using static Bake.Tables.Wares;

namespace Bake.Tables;

/// <summary>What can be done each day, the points it brings and the gifts they lead to.</summary>
internal static class DailyQuests
{
    private static readonly (int Type, int Count, int Point)[] s_quests =
    [
        (DailyQuest.Build, 3, 20), (DailyQuest.Research, 2, 20), (DailyQuest.Train, 200, 20), (DailyQuest.HuntMonsters, 5, 20),
        (DailyQuest.Gather, 3, 20), (DailyQuest.UseSpeedUps, 5, 10), (DailyQuest.HelpGuild, 10, 20), (DailyQuest.FinishBonusQuests, 5, 20),
        (DailyQuest.SpinWheel, 1, 10), (DailyQuest.ClaimStatueGifts, 3, 10), (DailyQuest.FitEquipment, 1, 10), (DailyQuest.Heal, 50, 20),
    ];

    // 200 points are to be had; the last gift leaves room for a day without a guild, and for a town where nothing is left to build or find out.
    private static readonly (int Point, (int Item, int Amount)[] Gift)[] s_gifts =
    [
        (20, [(FiveMinutes, 3), (Food1, 5), (Wood1, 5)]),
        (45, [(QuarterHour, 3), (Food2, 2), (Wood2, 2), (Bread, 3)]),
        (75, [(HalfHour, 2), (Stone2, 2), (Iron2, 2), (Deeds2, 2), (ItemCode.NormalWheelTicket, 1)]),
        (105, [(Hour, 2), (ItemCode.EquipmentChest1, 1), (VipPoints10, 3), (VipHour, 4)]),
        (140, [(ThreeHours, 1), (SupplyChest1, 2), (Deeds3, 1), (ItemCode.DailyBonusRefresh, 1)]),
        (160, [(EightHours, 1), (WanderersLetter, 1), (VipPoints100, 1), (ItemCode.Gold, 100)]),
    ];

    public static TableWriter Points()
    {
        var table = new TableWriter(TableNames.DailyQuestPoint);
        foreach (var (type, count, point) in s_quests)
            table.Add().Set("type", type).Set("count", count).Set("point", point).Set("name_code", $"daily_{type}");
        return table;
    }

    public static TableWriter Gifts()
    {
        var table = new TableWriter(TableNames.DailyQuestGift);
        for (int level = 1; level <= s_gifts.Length; level++)
        {
            var (point, gift) = s_gifts[level - 1];
            table.Add().Set("level", level).Set("point", point).Pairs("reward_", "count_", 10, gift.Select(line => (line.Item, (long)line.Amount)));
        }
        return table;
    }
}
