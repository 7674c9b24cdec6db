using Rules;

namespace Bake.Tables;

/// <summary>
/// A hero has one active skill of his own, which the player sets off, and two passive ones that work while he is in
/// the party. Passive skills are shared.
/// </summary>
internal static class Skills
{
    private const int MaxLevel = 30, FirstPassive = 50300001, FirstActive = 50300101;

    private sealed record Effect(int Ability, int Type, double First, double Last);

    private static readonly Effect[] s_passive =
    [
        new(AbilityCode.TroopsAttackWithHero, AbilityType.Percent, 1, 20),
        new(AbilityCode.TroopsDefenseWithHero, AbilityType.Percent, 1, 20),
        new(AbilityCode.TroopsHpWithHero, AbilityType.Percent, 1, 20),
        new(AbilityCode.TroopsSpeedWithHero, AbilityType.Percent, 1, 25),
        new(AbilityCode.TroopsStorageWithHero, AbilityType.Percent, 2, 40),
        new(AbilityCode.HeroAttack, AbilityType.Percent, 1, 20),
        new(AbilityCode.HeroDefense, AbilityType.Percent, 1, 20),
        new(AbilityCode.HeroSpeed, AbilityType.Percent, 1, 20),
        new(AbilityCode.MonsterXp, AbilityType.Percent, 2, 30),
        new(AbilityCode.MarchSize, AbilityType.Percent, 0.5, 10),
        new(AbilityCode.ResearchSpeed, AbilityType.Percent, 0.5, 10),
        new(AbilityCode.ConstructionSpeed, AbilityType.Percent, 0.5, 10),
    ];

    // Two passive skills and one active effect to choose from for each kind of hero, taken in turn.
    private static readonly int[][] s_passiveOfKind = [[1, 2, 3, 6, 7, 10], [1, 4, 5, 8, 9, 6], [3, 11, 9, 1, 7, 11], [12, 5, 2, 10, 12, 4]];

    private static readonly (Effect Effect, int Minutes, int Hours)[] s_active =
    [
        (new(AbilityCode.TroopAttack, AbilityType.Percent, 5, 35), 30, 12),
        (new(AbilityCode.TroopDefense, AbilityType.Percent, 5, 35), 30, 12),
        (new(AbilityCode.TroopHp, AbilityType.Percent, 5, 35), 30, 12),
        (new(AbilityCode.TroopsSpeed, AbilityType.Percent, 10, 60), 20, 8),
        (new(AbilityCode.GatheringSpeed, AbilityType.Percent, 10, 80), 60, 12),
        (new(AbilityCode.CarryLimit, AbilityType.Percent, 10, 60), 60, 12),
        (new(AbilityCode.FoodProduction, AbilityType.Percent, 20, 120), 60, 16),
        (new(AbilityCode.FoodProduction + 1, AbilityType.Percent, 20, 120), 60, 16),
        (new(AbilityCode.ResearchSpeed, AbilityType.Percent, 5, 30), 60, 20),
        (new(AbilityCode.ConstructionSpeed, AbilityType.Percent, 5, 30), 60, 20),
        // Several heroes can drill at once: all of them together still leave the troops something to learn.
        (new(AbilityCode.TrainingSpeed, AbilityType.MinusPercent, 3, 20), 60, 16),
        (new(AbilityCode.EnergyRegen, AbilityType.Percent, 20, 150), 60, 20),
        (new(AbilityCode.NoUpkeep, AbilityType.Unlock, 1, 1), 240, 20),
    ];

    private static readonly int[][] s_activeOfKind = [[0, 1, 2, 10], [3, 4, 5, 11, 3, 4, 5, 12], [8, 6, 7, 2, 11], [9, 5, 10, 7]];

    /// <summary>The active skill first, then the two passive ones.</summary>
    public static int[] OfHero(int hero)
    {
        int number = hero % 100, kind = Heroes.KindOf(hero) - 1;
        int[] passive = s_passiveOfKind[kind];
        return [FirstActive + number - 1, FirstPassive + passive[number % 3 * 2] - 1, FirstPassive + passive[number % 3 * 2 + 1] - 1];
    }

    private static int ActiveOf(int hero)
    {
        int[] choice = s_activeOfKind[Heroes.KindOf(hero) - 1];
        return choice[hero % 100 % choice.Length];
    }

    /// <summary>Every skill with the number of its effect: 1 and up for active ones, -1 and down for passive ones.</summary>
    public static IEnumerable<(int Code, int Effect)> Pictures =>
        [.. s_passive.Select((_, i) => (FirstPassive + i, -i - 1)), .. Heroes.Codes.Select(hero => (OfHero(hero)[0], ActiveOf(hero) + 1))];

    /// <summary>Skills come one by one and reach their last level with the hero; 0 = not learnt yet.</summary>
    public static int LevelAt(int slot, int heroLevel)
    {
        int first = slot switch { 1 => 1, 2 => 5, _ => 12 };
        return heroLevel < first ? 0 : 1 + (heroLevel - first) * (MaxLevel - 1) / (Heroes.MaxLevel - first);
    }

    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.HeroesSkill);
        for (int i = 0; i < s_passive.Length; i++)
            Write(table, FirstPassive + i, 1, $"skill_passive_{i + 1}", s_passive[i], 0, 0);
        foreach (int hero in Heroes.Codes)
        {
            int active = ActiveOf(hero);
            var (effect, minutes, hours) = s_active[active];
            Write(table, OfHero(hero)[0], 2, $"skill_active_{active + 1}", effect, minutes * 60, hours * 3600);
        }
        return table;
    }

    private static void Write(TableWriter table, int code, int kind, string name, Effect effect, int duration, int cooltime)
    {
        for (int level = 1; level <= MaxLevel; level++)
        {
            double value = Math.Round(effect.First + (effect.Last - effect.First) * (level - 1) / (MaxLevel - 1), 1);
            table.Add().Set("code", code).Set("level", level).Set("name_code", name).Set("order", code % 1000).Set("skill_type", kind)
                .Set("duration", duration).Set("cooltime", cooltime)
                .Set("ability_1", effect.Ability).Set("type_1", effect.Type).Set("value_1", value)
                .Set("ability_2", 0).Set("type_2", 0).Set("value_2", 0);
        }
    }
}
