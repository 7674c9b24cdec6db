/*
 * Lays out the research trees as plans and writes a table row for each level of each research. A
 * plan has no code of its own: its tree's place in Trees and its place in that tree, both counted
 * from 1, make the code through CodeOf. Needs name other plans of the same tree by that number,
 * and the quests ask for researches by tree and number as well. Inserting or moving a plan
 * therefore changes codes, needs and quests together, so new plans belong at the end of a tree.
 */
using Rules;

namespace Bake.Tables;

/// <summary>
/// Four trees of research: economy, troops, command, heroes and defence. A research stands one column
/// to the right of what it needs; rows are counted upwards from the middle of the tree.
/// </summary>
internal static class Researches
{
    /// <summary>
    /// Three apart, to agree with RowOf, which yields these same four values for the troop types 1
    /// to 4.
    /// </summary>
    private const int Top = 5, Upper = 2, Lower = -1, Bottom = -4;

    /// <param name="Academy">Academy level of the first step; later steps need about one level more each.</param>
    /// <param name="Step">What one level adds; 0 opens something.</param>
    private sealed record Plan(int Column, int Row, int Academy, int Ability, int Type, double Step, int Levels, params (int Number, int Level)[] Needs)
    {
        /// <summary>Further abilities of the same kind that it raises too.</summary>
        public int Span { get; init; } = 1;
    }

    /// <summary>
    /// The numbers in the margin are what the needs at the end of each line refer to: (3, 2) asks
    /// for level 2 of number 3. Production runs along the top and gathering along the bottom row
    /// used here, one resource after another. Span widens a plan to neighbouring abilities: number
    /// 9 raises five from FoodCapacity on, and number 15 covers FoodGatheringSpeed + 4 and + 5.
    /// </summary>
    private static readonly Plan[] s_economy =
    [
        /* 1 */ Percent(1, Upper, 1, AbilityCode.FoodProduction, 3, 10),
        /* 2 */ Percent(2, Top, 2, AbilityCode.FoodProduction + 1, 3, 10, (1, 1)),
        /* 3 */ Percent(2, Upper, 2, AbilityCode.ConstructionSpeed, 3, 10, (1, 2)),
        /* 4 */ Percent(2, Lower, 2, AbilityCode.FoodGatheringSpeed, 4, 10, (1, 1)),
        /* 5 */ Percent(3, Top, 4, AbilityCode.FoodProduction + 2, 3, 10, (2, 3)),
        /* 6 */ Percent(3, Upper, 4, AbilityCode.ResearchSpeed, 3, 10, (3, 2)),
        /* 7 */ Percent(3, Lower, 4, AbilityCode.FoodGatheringSpeed + 1, 4, 10, (4, 2)),
        /* 8 */ Percent(4, Top, 7, AbilityCode.FoodProduction + 3, 3, 10, (5, 3)),
        /* 9 */ Percent(4, Upper, 6, AbilityCode.FoodCapacity, 4, 10, (6, 2)) with { Span = 5 },
        /* 10 */ Percent(4, Lower, 7, AbilityCode.FoodGatheringSpeed + 2, 4, 10, (7, 3)),
        /* 11 */ Percent(5, Top, 10, AbilityCode.FoodProduction + 4, 3, 10, (8, 3)),
        /* 12 */ new(5, Upper, 8, AbilityCode.FoodProtect, AbilityType.Plus, 20000, 10, (9, 3)) { Span = 5 },
        /* 13 */ Percent(5, Lower, 10, AbilityCode.FoodGatheringSpeed + 3, 4, 10, (10, 3)),
        /* 14 */ new(6, Upper, 11, AbilityCode.TransportTax, AbilityType.Plus, 2, 10, (12, 2)),
        /* 15 */ Percent(6, Lower, 13, AbilityCode.FoodGatheringSpeed + 4, 4, 10, (13, 3)) with { Span = 2 },
    ];

    // Strength first, then the next tier, kind by kind in rows of their own.
    private static readonly Plan[] s_troops =
    [
        .. Kinds(type => Percent(1, RowOf(type), 1 + type / 2, AttackOf(type), 2, 10)),
        .. Kinds(type => Unlock(2, RowOf(type), 3 + type / 2, AbilityCode.UnlockOf(2, type), (type, 2))),
        .. Kinds(type => Percent(3, RowOf(type), 5 + type / 2, AbilityCode.InfantryDefense + type - 1, 2, 10, (4 + type, 1))),
        .. Kinds(type => Unlock(4, RowOf(type), 9 + type / 2, AbilityCode.UnlockOf(3, type), (8 + type, 3))),
        .. Kinds(type => Unlock(5, RowOf(type), 13 + type / 2, AbilityCode.UnlockOf(4, type), (12 + type, 1))),
        .. Kinds(type => Unlock(6, RowOf(type), 18 + type / 2, AbilityCode.UnlockOf(5, type), (16 + type, 1))),
    ];

    /// <summary>
    /// List order and place on the screen are separate: numbers 14 to 17 form a chain along the
    /// bottom from column 2 on, yet come after column 6 in the list. Sorting the plans by column
    /// would change their codes.
    /// </summary>
    private static readonly Plan[] s_command =
    [
        /* 1 */ Percent(1, Upper, 2, AbilityCode.TroopsSpeed, 2, 10),
        /* 2 */ Percent(2, Top, 3, AbilityCode.MarchSize, 2, 10, (1, 1)),
        /* 3 */ Percent(2, Lower, 3, AbilityCode.CarryLimit, 3, 10, (1, 1)),
        /* 4 */ new(3, Top, 6, AbilityCode.MarchLimit, AbilityType.Plus, 1, 2, (2, 3)),
        /* 5 */ Percent(3, Upper, 5, AbilityCode.TroopAttack, 2, 10, (2, 2)),
        /* 6 */ Percent(3, Lower, 5, AbilityCode.GatheringSpeed, 2, 10, (3, 2)),
        /* 7 */ Percent(4, Top, 9, AbilityCode.RallyAttackSize, 3, 10, (4, 1)),
        /* 8 */ Percent(4, Upper, 8, AbilityCode.TroopDefense, 2, 10, (5, 3)),
        /* 9 */ Less(4, Lower, 8, AbilityCode.TroopsUpkeep, 2, 10, (6, 3)),
        /* 10 */ Percent(5, Top, 11, AbilityCode.SupportTroopsLimit, 3, 10, (7, 2)),
        /* 11 */ Percent(5, Upper, 11, AbilityCode.TroopHp, 2, 10, (8, 3)),
        /* 12 */ Less(5, Lower, 10, AbilityCode.TrainingSpeed, 2, 10, (9, 3)),
        /* 13 */ Percent(6, Lower, 13, AbilityCode.TrainingAmount, 3, 10, (12, 3)),
        /* 14 */ Percent(2, Bottom, 4, AbilityCode.InfantrySpeed, 2, 10, (1, 2)),
        /* 15 */ Percent(3, Bottom, 6, AbilityCode.InfantrySpeed + 1, 2, 10, (14, 2)),
        /* 16 */ Percent(4, Bottom, 9, AbilityCode.InfantrySpeed + 2, 2, 10, (15, 2)),
        /* 17 */ Percent(5, Bottom, 11, AbilityCode.InfantrySpeed + 3, 3, 10, (16, 2)),
        /* 18 */ Less(6, Upper, 13, AbilityCode.TrainingCost, 1, 10, (12, 2)),
    ];

    /// <summary>
    /// Numbers 3, 6, 10 and 14 are the chain that opens stronger monsters, and a side strand of the
    /// quests asks for exactly these numbers. Each needs level 1 of the one before, the only level
    /// an Unlock has.
    /// </summary>
    private static readonly Plan[] s_heroes =
    [
        /* 1 */ Percent(1, Top, 2, AbilityCode.HeroAttack, 2, 10),
        /* 2 */ Percent(1, Lower, 2, AbilityCode.WallDurability, 4, 10),
        /* 3 */ Unlock(2, Top, 3, AbilityCode.MonsterLevel2Unlock, (1, 1)),
        /* 4 */ Percent(2, Upper, 3, AbilityCode.HeroDefense, 2, 10, (1, 2)),
        /* 5 */ Percent(2, Lower, 3, AbilityCode.HospitalCapacity, 4, 10, (2, 1)),
        /* 6 */ Unlock(3, Top, 6, AbilityCode.MonsterLevel2Unlock + 1, (3, 1)),
        /* 7 */ Percent(3, Upper, 5, AbilityCode.EnergyRegen, 3, 10, (4, 2)),
        /* 8 */ Percent(3, Lower, 5, AbilityCode.WallAttack, 2, 10, (5, 2)),
        /* 9 */ new(3, Bottom, 4, AbilityCode.SpyProbability, AbilityType.Plus, 1, 10, (5, 1)),
        /* 10 */ Unlock(4, Top, 9, AbilityCode.MonsterLevel2Unlock + 2, (6, 1)),
        /* 11 */ Percent(4, Upper, 8, AbilityCode.MonsterXp, 4, 10, (7, 3)),
        /* 12 */ Percent(4, Lower, 9, AbilityCode.WallDefense, 2, 10, (8, 3)),
        /* 13 */ Less(4, Bottom, 7, AbilityCode.SpyCooltime, 3, 10, (9, 2)),
        /* 14 */ Unlock(5, Top, 15, AbilityCode.MonsterLevel2Unlock + 3, (10, 1)),
        /* 15 */ Percent(5, Upper, 11, AbilityCode.HeroSpeed, 3, 10, (11, 2)),
        /* 16 */ new(5, Bottom, 11, AbilityCode.SpyLimit, AbilityType.Plus, 1, 3, (13, 3)),
        /* 17 */ Less(5, Lower, 11, AbilityCode.HeroSkillCooltimeDecrease, 2, 10, (11, 2)),
    ];

    /// <summary>
    /// The order decides the tab: economy is 1, troops 2, command 3, heroes 4. The outer array is
    /// built anew at each call, which is why Table keeps it in a local.
    /// </summary>
    private static Plan[][] Trees => [s_economy, s_troops, s_command, s_heroes];

    /// <summary>
    /// One code for each research, not for each level, numbered the same way as in Table.
    /// </summary>
    public static IEnumerable<int> Codes => Trees.SelectMany((tree, i) => tree.Select((_, n) => CodeOf(i + 1, n + 1)));

    /// <summary>
    /// Rows come out by tree, then number, then level. A research of ten levels gives ten rows with
    /// the same code, told apart by the level column.
    /// </summary>
    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.Research);
        var trees = Trees;
        // Tab and number count from 1 because they go into the codes, hence the - 1 at each array
        // access.
        for (int tab = 1; tab <= trees.Length; tab++)
        {
            for (int number = 1; number <= trees[tab - 1].Length; number++)
            {
                var plan = trees[tab - 1][number - 1];
                for (int level = 1; level <= plan.Levels; level++)
                    Write(table.Add(), plan, CodeOf(tab, number), tab, level);
            }
        }
        return table;
    }

    /// <summary>
    /// Tree 2, number 13 gives 30102013. Numbers have to stay below 1000, or they would run into
    /// the next tree.
    /// </summary>
    public static int CodeOf(int tab, int number) => 30100000 + tab * 1000 + number;

    /// <summary>
    /// Value is the total at that level, not the gain over the one before: with a Step of 3, level
    /// 4 writes 12. An Unlock has a Step of 0, so it writes 1 instead.
    /// </summary>
    private static void Write(Row row, Plan plan, int code, int tab, int level)
    {
        // Each level asks for one academy level more, up to the highest there is. A plan that
        // starts at 13 would reach 22 at its tenth level if the cap did not hold it. Time, power
        // and cost are reckoned from the capped figure, so levels beyond the cap no longer grow
        // dearer.
        int academy = Math.Min(plan.Academy + level - 1, BuildingCode.MaxLevel);
        // An Unlock is paid for once, where most others spread over several levels, and weighs
        // more than twice as much in both time and cost.
        double share = plan.Type == AbilityType.Unlock ? 1.1 : 0.45;
        // The plan's Column goes to locr and its Row to locc. Power follows from the academy
        // level, not from the research's own level: 12 before rounding at academy 1, about 757 at
        // 10.
        row.Set("code", code).Set("level", level).Set("maxlevel", plan.Levels)
            .Set("name_code", $"research_{code}").Set("asset", $"icon_{code}")
            .Set("locr", plan.Column).Set("locc", plan.Row)
            .Set("time", Curves.Time(academy, share)).Set("power", Curves.Round(12 * Math.Pow(academy, 1.8)))
            .Set("building_1", BuildingCode.Academy).Set("buildinglevel_1", academy);
        // The four pairs of columns are written even when a plan has fewer needs; there is no room
        // for a fifth.
        for (int n = 1; n <= 4; n++)
        {
            // A missing need becomes (0, 0). Number 0 must be caught before CodeOf, which would
            // otherwise turn it into a code such as 30101000 that belongs to no research.
            var need = n <= plan.Needs.Length ? plan.Needs[n - 1] : default;
            row.Set($"pre_{n}", need.Number == 0 ? 0 : CodeOf(tab, need.Number)).Set($"pre_{n}_level", need.Level);
        }
        row.Pairs("need_code_", "need_value_", 5, Curves.Cost(academy, share));
        // Screens read the first ability; the others only count for the castle.
        for (int n = 1; n <= plan.Span; n++)
            row.Set($"ability_{n}", plan.Ability + n - 1).Set($"type_{n}", plan.Type)
                .Set($"value_{n}", plan.Type == AbilityType.Unlock ? 1 : plan.Step * level);
    }

    /// <summary>
    /// Makes one plan for each troop type, in the order 1 to 4, so each use fills a block of four
    /// numbers. In the troop tree tier 2 gets 5 to 8, tier 3 gets 13 to 16, tier 4 gets 17 to 20
    /// and tier 5 gets 21 to 24. The needs there, such as 8 + type, and TierNumber in the quests
    /// count on these blocks.
    /// </summary>
    private static IEnumerable<Plan> Kinds(Func<int, Plan> make) => Enumerable.Range(1, 4).Select(make);
    /// <summary>
    /// Types 1 to 4 give 5, 2, -1 and -4.
    /// </summary>
    private static int RowOf(int type) => Top - 3 * (type - 1);
    /// <summary>
    /// The first three types follow one another from InfantryAttack on; the fourth takes its code
    /// from the run that begins at InfantrySiegeAttack.
    /// </summary>
    private static int AttackOf(int type) => type < 4 ? AbilityCode.InfantryAttack + type - 1 : AbilityCode.InfantrySiegeAttack + 3;

    /// <summary>
    /// Step is in percentage points for each level, so 3 over 10 levels ends at 30.
    /// </summary>
    private static Plan Percent(int column, int row, int academy, int ability, double step, int levels, params (int, int)[] needs) =>
        new(column, row, academy, ability, AbilityType.Percent, step, levels, needs);

    /// <summary>
    /// The step stays positive; MinusPercent alone says that it is taken off. TroopsUpkeep with 2
    /// over 10 levels is written as 20.
    /// </summary>
    private static Plan Less(int column, int row, int academy, int ability, double step, int levels, params (int, int)[] needs) =>
        new(column, row, academy, ability, AbilityType.MinusPercent, step, levels, needs);

    /// <summary>
    /// The Unlock type is what makes Write use the larger share and the fixed value of 1.
    /// </summary>
    private static Plan Unlock(int column, int row, int academy, int ability, params (int, int)[] needs) =>
        new(column, row, academy, ability, AbilityType.Unlock, 0, 1, needs);
}
