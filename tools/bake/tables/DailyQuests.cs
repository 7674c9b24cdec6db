using Rules;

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

    // 200 points are to be had; the last gift leaves room for a day without a guild.
    private static readonly (int Point, (int Item, int Amount)[] Gift)[] s_gifts =
    [
        (20, [(10101002, 3), (10101011, 5), (10101016, 5)]),
        (45, [(10101003, 3), (10101012, 2), (10101017, 2), (10101081, 3)]),
        (75, [(10101004, 2), (10101022, 2), (10101027, 2), (10101069, 2), (ItemCode.NormalWheelTicket, 1)]),
        (105, [(10101005, 2), (ItemCode.EquipmentChest1, 1), (10101089, 3), (10101093, 4)]),
        (140, [(10101006, 1), (10101098, 2), (10101070, 1), (ItemCode.DailyBonusRefresh, 1)]),
        (170, [(10101007, 1), (10101101, 1), (10101090, 1), (ItemCode.Gold, 100)]),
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
