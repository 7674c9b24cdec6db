/*
 * Fills the building table with one row for each building and level. Table walks the plans and
 * their levels, and Write turns each pair into a row. Times and costs are the castle's from
 * Curves, scaled by the plan's share, and power follows the same share. Needs puts the buildings
 * and items asked for in front of the resources, while the gifts are functions of the level that
 * Write evaluates row by row. The castle and the other buildings wait for each other, so their
 * needs have to stay a level apart.
 */
using Rules;

namespace Bake.Tables;

/// <summary>The buildings: what each level needs, takes and gives.</summary>
internal static class Buildings
{
    /// <summary>
    /// Past this level the storage takes the place of the building from s_turns, and hammers are
    /// asked for as well.
    /// </summary>
    private const int LastWithoutHammer = 15;

    /// <summary>
    /// Value takes the building's level and is called anew for each row. A gift's position in its
    /// plan decides its reward column, so reordering gifts moves values between columns.
    /// </summary>
    private sealed record Gift(int Ability, int Type, Func<int, double> Value);

    /// <param name="Share">Cost and time against the castle's.</param>
    private sealed record Plan(int Code, double Share, params Gift[] Gifts)
    {
        /// <summary>
        /// Curves holds times and costs for twenty levels and reads them at level - 1, so a higher
        /// count would run past its arrays.
        /// </summary>
        public int Levels { get; init; } = BuildingCode.MaxLevel;
    }

    /// <summary>
    /// Gifts with whole-number division rise in steps: 1 + l / 5 stays 1 up to level 4 and becomes
    /// 2 at level 5. The 2.0 in the labor camp keeps the halves, so level 3 gives 5.5.
    /// </summary>
    private static readonly Plan[] s_plans =
    [
        new(BuildingCode.Castle, 1,
            Plus(AbilityCode.MarchSize, l => Curves.Steep(l, 200, 60000)),
            Plus(AbilityCode.MarchLimit, l => 1 + l / 5),
            Plus(AbilityCode.FreeComplete, _ => 300)),
        new(BuildingCode.Academy, 0.35, Percent(AbilityCode.ResearchSpeed, l => 2 * l)),
        new(BuildingCode.Storage, 0.3,
            Plus(AbilityCode.FoodCapacity, l => Capacity(l, 1)),
            Plus(AbilityCode.FoodCapacity + Resource.Wood, l => Capacity(l, 1)),
            Plus(AbilityCode.FoodCapacity + Resource.Stone, l => Capacity(l, 0.5)),
            Plus(AbilityCode.FoodCapacity + Resource.Iron, l => Capacity(l, 0.3)),
            Plus(AbilityCode.FoodCapacity + Resource.Silver, l => Capacity(l, 0.2))),
        new(BuildingCode.HallOfHeroes, 0.35,
            Plus(AbilityCode.MaxEnergy, l => 18 + 2 * l),
            Percent(AbilityCode.HeroHpRegen, l => 5 * l),
            Percent(AbilityCode.HeroAttack, l => l),
            Percent(AbilityCode.EnergyRegen, l => 6 * l)),
        new(BuildingCode.WatchTower, 0.25,
            Plus(AbilityCode.SpyLimit, l => 3 + l / 3),
            Plus(AbilityCode.SpyCooltime, l => 2700 - 90 * (l - 1)),
            Plus(AbilityCode.ObserveDuration, l => 300 + 60 * l),
            Plus(AbilityCode.SpyProbability, l => 48 + 2 * l)),
        new(BuildingCode.HallOfGuild, 0.3,
            // Holds more than one march even where the hall is some levels behind the castle.
            Plus(AbilityCode.RallyAttackSize, l => Curves.Steep(l, 8000, 300000)),
            Plus(AbilityCode.SupportTroopsLimit, l => Curves.Steep(l, 400, 240000)),
            Plus(AbilityCode.GuildBonusCount, l => 3 + l / 5)),
        // The bank's screen reads the rates of the three terms from the second to the fourth gift.
        new(BuildingCode.Bank, 0.3,
            Plus(AbilityCode.DepositLimit, l => 20000 + 20000 * (l - 1)),
            Plus(AbilityCode.Rate7Days, l => Curves.Even(l, 3, 12)),
            Plus(AbilityCode.Rate14Days, l => Curves.Even(l, 7, 28)),
            Plus(AbilityCode.Rate30Days, l => Curves.Even(l, 16, 70))),
        new(BuildingCode.Prison, 0.25,
            Plus(AbilityCode.PrisonCapacity, l => 1 + l / 3),
            Plus(AbilityCode.HoldingTime, l => 3600 * (6 + l)),
            Plus(AbilityCode.CaptureHeroRate, l => 5 + l)),
        new(BuildingCode.LaborCamp, 0.25,
            Plus(AbilityCode.LaborCapacity, l => 1 + l / 5),
            Plus(AbilityCode.LaborBuffDuration, l => 3600 * (4 + l)),
            Plus(AbilityCode.LaborBuffValue, l => 4 + l / 2.0)),
        new(BuildingCode.Statue, 0.2,
            Plus(AbilityCode.LimitTicketAmount, l => 2 + l),
            Plus(AbilityCode.NormalBonusCount, l => 4 + l / 5)),
        new(BuildingCode.Wall, 0.45,
            Plus(AbilityCode.WallDurability, l => Curves.Steep(l, 500, 200000)),
            Percent(AbilityCode.WallAttack, l => 2 * l),
            Percent(AbilityCode.WallDefense, l => 2 * l)),
        new(BuildingCode.Barrack, 0.28, Plus(AbilityCode.TrainingAmount, TrainedAtOnce)),
        new(BuildingCode.Market, 0.24,
            Plus(AbilityCode.FoodProduction + Resource.Silver, l => Curves.Round(Curves.Production(l) * 0.5)),
            Plus(AbilityCode.TransportLimit, l => Curves.Steep(l, 1000, 400000))),
        new(BuildingCode.Hospital, 0.26, Plus(AbilityCode.HospitalCapacity, l => Curves.Steep(l, 100, 15000))),
        new(BuildingCode.Farm, 0.14, Made(Resource.Food, 1)),
        new(BuildingCode.LumberMill, 0.14, Made(Resource.Wood, 1)),
        new(BuildingCode.Quarry, 0.17, Made(Resource.Stone, 0.6)),
        new(BuildingCode.Mine, 0.2, Made(Resource.Iron, 0.35)),
    ];

    /// <summary>Troops that a barrack of that level adds to each order.</summary>
    public static double TrainedAtOnce(int level) => Curves.Steep(level, 20, 1200);

    /// <summary>Takes turns as the second building a new castle level asks for.</summary>
    private static readonly int[] s_turns =
    [
        BuildingCode.Academy, BuildingCode.Barrack, BuildingCode.HallOfHeroes, BuildingCode.Hospital,
        BuildingCode.Academy, BuildingCode.WatchTower, BuildingCode.Barrack, BuildingCode.HallOfGuild, BuildingCode.Market,
    ];

    /// <summary>The building, beside the wall, that a castle level from 3 on needs at the level below.</summary>
    public static int AskedForBy(int castle) => castle > LastWithoutHammer ? BuildingCode.Storage : s_turns[(castle - 3) % s_turns.Length];

    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.Building);
        foreach (var plan in s_plans)
        {
            for (int level = 1; level <= plan.Levels; level++)
                Write(table.Add(), plan, level);
        }
        return table;
    }

    private static void Write(Row row, Plan plan, int level)
    {
        // Eight pairs are just enough: a castle from level 4 on has three needs, and Cost returns
        // five resources, those not yet asked for with 0. Power for castle level 10 is 20 *
        // 10^2.2, about 3170, rounded to 3200.
        row.Set("building_code", plan.Code).Set("code", plan.Code).Set("level", level)
            .Set("name_code", $"building_{plan.Code}").Set("desc_code", $"building_{plan.Code}_desc")
            .Set("time", Curves.Time(level, plan.Share))
            .Set("power", Curves.Round(plan.Share * 20 * Math.Pow(level, 2.2)))
            .Pairs("need_code_", "need_value_", 8, [.. Needs(plan, level), .. Curves.Cost(level, plan.Share)]);
        // There are five reward slots, and a sixth gift would be left out without an error. Slots
        // beyond a plan's gifts get 0 for code, type and value.
        for (int n = 1; n <= 5; n++)
        {
            var gift = n <= plan.Gifts.Length ? plan.Gifts[n - 1] : null;
            row.Set($"reward_code_{n}", gift?.Ability ?? 0).Set($"reward_type_{n}", gift?.Type ?? 0).Set($"reward_value_{n}", gift?.Value(level) ?? 0);
        }
    }

    /// <summary>
    /// The value is a level for a building and a count for an item. Castle level 7 asks for wall 6,
    /// for academy 6 as s_turns[(7 - 3) % 9], and for storage 5.
    /// </summary>
    private static IEnumerable<(int Code, long Value)> Needs(Plan plan, int level)
    {
        if (plan.Code != BuildingCode.Castle)
        {
            // Level 1 waits for nothing, so the farm that castle level 2 asks for can be built
            // beforehand.
            if (level > 1)
                yield return (BuildingCode.Castle, level);
            yield break;
        }
        if (level == 2)
            yield return (BuildingCode.Farm, 1);
        // AskedForBy counts from level 3; level 2 would give it the index -1.
        if (level < 3)
            yield break;
        // One level below, because the wall's own next level waits for the castle to reach it.
        // Asking for the same level would block both for good.
        yield return (BuildingCode.Wall, level - 1);
        yield return (AskedForBy(level), level - 1);
        // Or the next castle would cost more than fits into the stores.
        if (level is > 3 and <= LastWithoutHammer)
            yield return (BuildingCode.Storage, level - 2);
        // Level 16 takes 1 hammer, level 20 takes 5. AskedForBy has already yielded the storage
        // here, which is why the line above stops at the limit and does not name it twice.
        if (level > LastWithoutHammer)
            yield return (ItemCode.MasterHammer, level - LastWithoutHammer);
    }

    /// <summary>
    /// Plus and Percent differ only in the type code; the number is stored as it is, so 2 * l at
    /// level 10 is written as 20.
    /// </summary>
    private static Gift Plus(int ability, Func<int, double> value) => new(ability, AbilityType.Plus, value);
    private static Gift Percent(int ability, Func<int, double> value) => new(ability, AbilityType.Percent, value);

    /// <summary>
    /// Relies on the production abilities following food's in the order of Resource. The share is
    /// taken from a figure already rounded: for a quarry at level 2, 1625 becomes 1600, and 0.6 of
    /// that is 960.
    /// </summary>
    private static Gift Made(int resource, double share) =>
        Plus(AbilityCode.FoodProduction + resource, l => Curves.Round(Curves.Production(l) * share));

    // Always enough for the next castle, with room to save up for a second building.
    private static double Capacity(int level, double share) =>
        Curves.Round(Math.Max(Curves.Cost(Math.Min(level + 2, BuildingCode.MaxLevel), 2.5)[0].Value, 16000 + 4000 * level)
            * (1 + 0.2 * Math.Max(0, level + 2 - BuildingCode.MaxLevel)) * share);
}
