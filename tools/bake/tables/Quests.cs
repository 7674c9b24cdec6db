using Rules;
using static Bake.Tables.Wares;

namespace Bake.Tables;

/// <summary>
/// The main quests: a road that leads a new player from task to task up to the last castle, and side strands
/// that are open beside it. In a strand each quest opens the next. What is done beyond the walls is a strand of its own
/// along the road, so that a town never waits for a battle.
/// </summary>
internal static class Quests
{
    private const int First = 71000001;
    /// <summary>Quests from this order on are never the recommended one.</summary>
    private const int Aside = 100000;

    /// <param name="Stage">The castle level at which it comes, which sets the reward.</param>
    private sealed record Step(int Kind, int Object, int Value, int Stage, string Text, int Icon);

    private static readonly Step[] s_road = [.. Evening(), .. Growth()];

    // The first evening, one thing after the other; most of it is done in minutes.
    private static IEnumerable<Step> Evening() =>
    [
        Build(BuildingCode.Castle, 2, 1), Build(BuildingCode.Barrack, 1, 1), Train(20, 1), Build(BuildingCode.LumberMill, 2, 1),
        Learn(1, 1, 1, 1), Build(BuildingCode.Farm, 2, 1), Hunt(1, 1), Build(BuildingCode.Academy, 2, 2), Build(BuildingCode.Wall, 2, 2),
        Build(BuildingCode.Castle, 3, 2), Build(BuildingCode.Quarry, 1, 2), Train(20, 2), Learn(1, 1, 2, 2), Build(BuildingCode.Storage, 2, 2),
        Gather(3000, 2), Build(BuildingCode.Barrack, 3, 3), Build(BuildingCode.Wall, 3, 3), Build(BuildingCode.Castle, 4, 3),
        Hunt(2, 3), Build(BuildingCode.Hospital, 1, 3), Build(BuildingCode.Storage, 3, 3), Learn(2, 1, 2, 3), Build(BuildingCode.Mine, 1, 3),
        Build(BuildingCode.HallOfHeroes, 4, 4), Build(BuildingCode.Wall, 4, 4), Build(BuildingCode.Castle, 5, 4), Train(60, 5),
        Build(BuildingCode.Market, 1, 5), Learn(2, 5, 1, 5), Hunt(3, 5), Build(BuildingCode.Farm, 5, 5),
    ];

    // From then on each castle level: what it asks for, the castle, and something to fight for.
    private static IEnumerable<Step> Growth()
    {
        for (int level = 6; level <= BuildingCode.MaxLevel; level++)
        {
            yield return Build(BuildingCode.Storage, level - 2, level - 1);
            yield return Build(Buildings.AskedForBy(level), level - 1, level - 1);
            yield return Build(BuildingCode.Wall, level - 1, level - 1);
            yield return Build(BuildingCode.Castle, level, level - 1);
            // Three orders of one barrack.
            yield return Train(3 * (int)Buildings.TrainedAtOnce(level - 1), level);
            yield return Hunt(2 + level / 2, level);
            yield return Gather(Curves.Cost(level, 0.3)[0].Value, level);
        }
    }

    private static readonly Step[][] s_aside =
    [
        [.. Levels(BuildingCode.Farm)], [.. Levels(BuildingCode.LumberMill)], [.. Levels(BuildingCode.Quarry)], [.. Levels(BuildingCode.Mine)],
        [.. Levels(BuildingCode.Academy)], [.. Levels(BuildingCode.Barrack)],
        // Open the tiers and the stronger monsters.
        [.. Enumerable.Range(0, 4).SelectMany(tier => Enumerable.Range(1, 4).Select(type => Learn(2, TierNumber(tier, type), 1, 4 + 4 * tier)))],
        [.. ((int[])[3, 6, 10, 14]).Select((number, i) => Learn(4, number, 1, 4 + 4 * i))],
        [.. ((int[])[30, 200, 1000, 5000, 20000]).Select((amount, i) => Count(QuestKind.TroopsHealed, amount, 3 + 3 * i, "heal", SmallDraught))],
        // For the days on which no castle is finished; each counts from the moment the one before is done.
        [.. ((int[])[10, 15, 20, 25, 30, 35, 40, 50, 60, 80]).Select((amount, i) => Hunt(amount, 4 + i))],
        [.. Enumerable.Range(5, 11).Select(stage => Gather(Curves.Cost(stage, 0.5)[0].Value, stage))],
        [.. ((int[])[30, 100, 250, 600, 1200, 2500, 5000, 10000]).Select((amount, i) => Count(QuestKind.TroopsBeaten, amount, 6 + i, "beat", AttackBanner))],
        [.. ((int[])[1, 3, 10, 30]).Select((amount, i) => Count(QuestKind.SpyingsDone, amount, 4 + 3 * i, "spy", SpyNet))],
        [.. Enumerable.Range(2, 8).Select(level => Count(QuestKind.VipLevel, level, 2 + 2 * level, "vip", VipPoints100))],
    ];

    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.Quest);
        int code = First, order = 0;
        int previous = 0, previousOutside = 0;
        // Whoever is asked for the same level twice reads it twice in his list. The code stays free, as castles remember theirs.
        var asked = new HashSet<(int, int, int)>();
        bool IsNew(Step step) => step.Object == 0 || asked.Add((step.Kind, step.Object, step.Value));
        foreach (var step in s_road)
        {
            order++;
            if (IsOutside(step))
            {
                Write(table.Add(), step, code, Aside + order, previousOutside);
                previousOutside = code++;
                continue;
            }
            if (IsNew(step))
            {
                Write(table.Add(), step, code, order, previous);
                previous = code;
            }
            code++;
        }
        foreach (var strand in s_aside)
        {
            previous = 0;
            foreach (var step in strand)
            {
                order++;
                if (IsNew(step))
                {
                    Write(table.Add(), step, code, Aside + order, previous);
                    previous = code;
                }
                code++;
            }
        }
        return table;
    }

    private static bool IsOutside(Step step) => step.Kind is QuestKind.MonstersCaught or QuestKind.ResourcesGained;

    private static void Write(Row row, Step step, int code, int order, int previous)
    {
        row.Set("code", code).Set("type", step.Kind).Set("object", step.Object).Set("value", step.Value).Set("recommend", order)
            .Set("previous", previous).Set("asset", step.Icon).Set("desc_code", $"quest_{step.Text}")
            .Set("desc_value_1", step.Value).Set("desc_value_2", 0).Set("desc_value_3", 0).Set("desc_vaule", $"{step.Value:#,0}")
            .Pairs("reward_code_", "reward_value_", 8, Reward(step, order));
    }

    // Resources for a good part of the next step, and something to hurry it up with. Later a town has to make and fetch
    // most of what it needs.
    private static IEnumerable<(int Code, long Value)> Reward(Step step, int order)
    {
        foreach (var (code, value) in Curves.Cost(Math.Min(step.Stage + 1, BuildingCode.MaxLevel), Share(step)))
            yield return (code, value);
        yield return (Minute + Math.Min(step.Stage / 3, 3) + (order % 3 == 0 ? 1 : 0), order < Aside ? 2 : 1);
        if (step.Object == BuildingCode.Castle)
            yield return (ItemCode.Gold, 30 * step.Value);
        else if (step.Kind == QuestKind.MonstersCaught)
            yield return (ItemCode.EquipmentChest1, 1 + step.Stage / 6);
    }

    private static double Share(Step step) => step.Object == BuildingCode.Castle ? step.Stage < 6 ? 0.4 : 0.1 : step.Stage < 6 ? 0.33 : 0.03;

    private static Step Build(int building, int level, int stage) =>
        new(QuestKind.Building, building, level, stage, level == 1 ? "build" : "upgrade", building);

    private static Step Learn(int tab, int number, int level, int stage) =>
        new(QuestKind.Research, Researches.CodeOf(tab, number), level, stage, "learn", Researches.CodeOf(tab, number));

    private static Step Train(int amount, int stage) => Count(QuestKind.TroopsTrained, amount, stage, "train", TroopCode.Make(1 + stage % 4, 1));
    private static Step Hunt(int amount, int stage) => Count(QuestKind.MonstersCaught, amount, stage, "hunt", Achievements.IconOf(QuestKind.MonstersCaught));
    private static Step Gather(long amount, int stage) => Count(QuestKind.ResourcesGained, (int)amount, stage, "gather", ItemCode.Food);
    private static Step Count(int kind, int amount, int stage, string text, int icon) =>
        new(kind, 0, amount, Math.Min(stage, BuildingCode.MaxLevel), text, icon);

    private static IEnumerable<Step> Levels(int building) =>
        ((int[])[3, 5, 7, 9, 11, 13, 15, 17, 20]).Select(level => Build(building, level, level - 1));

    private static int TierNumber(int tier, int type) => type + (tier == 0 ? 4 : 8 + 4 * tier);
}
