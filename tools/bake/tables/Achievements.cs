/*
 * Writes one row for each step of each goal, then the tutorial's row under its reserved code.
 * Table hands out codes in the order of s_all, Reward picks what a step brings, and Write fills
 * the columns for both sorts of row.
 */
using Rules;
using static Bake.Tables.Wares;

namespace Bake.Tables;

/// <summary>Long-running goals with one reward each. Codes are counted through; the tutorial keeps its own.</summary>
internal static class Achievements
{
    /// <summary>
    /// Codes follow from position alone, so a goal or step put in anywhere but at the end shifts
    /// the codes of those after it.
    /// </summary>
    private const int First = 72100001;
    /// <summary>The icon of a kind of quest is this plus the kind.</summary>
    public const int FirstIcon = 72000000;

    /// <summary>
    /// Object is the building meant, or 0 where the kind says it all. Steps rise, and the last one
    /// earns the letter, so a step added at the end turns the former last reward into gold.
    /// </summary>
    private static readonly (int Kind, int Object, string Text, int[] Steps)[] s_all =
    [
        (QuestKind.Building, BuildingCode.Castle, "upgrade", [5, 8, 10, 12, 14, 16, 18, 20]),
        (QuestKind.Building, BuildingCode.Wall, "upgrade", [5, 10, 15, 20]),
        (QuestKind.Building, BuildingCode.Academy, "upgrade", [5, 10, 15, 20]),
        (QuestKind.ResearchesDone, 0, "researches", [5, 20, 50, 100, 200, 350]),
        (QuestKind.TroopsTrained, 0, "train", [500, 5000, 25000, 100000, 500000]),
        (QuestKind.MonstersCaught, 0, "hunt", [10, 50, 200, 1000, 3000]),
        (QuestKind.ResourcesGained, 0, "gather", [100000, 1000000, 10000000, 100000000, 1000000000]),
        (QuestKind.TroopsHealed, 0, "heal", [100, 1000, 10000, 100000]),
        (QuestKind.TroopsBeaten, 0, "beat", [100, 1000, 10000, 100000]),
        (QuestKind.SpyingsDone, 0, "spy", [5, 25, 100, 300]),
        (QuestKind.QuestsDone, 0, "quests", [10, 30, 60, 100, 150]),
        (QuestKind.GoldUsed, 0, "gold", [1000, 10000, 100000, 500000]),
        (QuestKind.VipLevel, 0, "vip", [2, 4, 6, 8, 10]),
        (QuestKind.MoneySpent, 0, "packages", [5, 20, 50]),
    ];

    public static int IconOf(int kind) => FirstIcon + kind;

    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.Achievement);
        int code = First;
        foreach (var (kind, about, text, steps) in s_all)
        {
            for (int i = 0; i < steps.Length; i++)
            {
                // Steps over the tutorial's code, which would otherwise appear twice in the table.
                if (code == QuestKind.TutorialAchievement)
                    code++;
                // Gold grows with the square of the step: 40, 160, 360 and so on.
                Write(table.Add(), code++, kind, about, steps[i], text, Reward(kind, i, i == steps.Length - 1));
            }
        }
        Write(table.Add(), QuestKind.TutorialAchievement, QuestKind.QuestsDone, 0, 1, "tutorial", (WanderersLetter, 1));
        return table;
    }

    /// <summary>
    /// A building goal shows the building itself as its asset, others the icon of their kind.
    /// </summary>
    private static void Write(Row row, int code, int kind, int about, int value, string text, (int Code, int Value) reward) => row
        .Set("code", code).Set("type", kind).Set("object", about).Set("value", value).Set("asset", kind == QuestKind.Building ? about : IconOf(kind))
        .Set("desc_code", $"quest_{text}").Set("desc_value_1", value).Set("desc_value_2", 0).Set("desc_value_3", 0).Set("desc_vaule", $"{value:#,0}")
        .Set("reward_code", reward.Code).Set("reward_value", reward.Value);

    // Gold on the way; the last step brings a hero.
    private static (int, int) Reward(int kind, int step, bool last) =>
        last ? (kind % 2 == 0 ? LegendsLetter : KnightsLetter, 1) : (ItemCode.Gold, 40 * (step + 1) * (step + 1));
}
