/*
 * Writes the table of abilities and the table of their categories. Table walks s_groups from top
 * to bottom and makes one row for each code, with the category and kind of its group. The place of
 * a code in the list is therefore data: moving it changes its order and that of the codes it
 * passes. Categories stands apart and only numbers the headings.
 */
using Rules;
using static Rules.AbilityCode;

namespace Bake.Tables;

/// <summary>Every ability that buildings, research, heroes, VIP or items change, in the order the castle screen lists them.</summary>
internal static class Abilities
{
    /// <summary>How a plain value reads: as a number, a duration in seconds or a percentage.</summary>
    private const int Number = 0, Duration = 1, Percent = 2;

    /// <summary>
    /// Kind is Number, Duration or Percent, and a category may come back in several groups when its
    /// kinds alternate. Each Enumerable.Range names its first code and a count, so it relies on
    /// those codes following one another without a gap in AbilityCode. The unlocks run through
    /// tiers 2 to 5 with types 1 to 4 in each, 16 codes in all.
    /// </summary>
    private static readonly (int Category, int Kind, int[] Codes)[] s_groups =
    [
        // 1 economy
        (1, Number, [.. Enumerable.Range(FoodProduction, 5), .. Enumerable.Range(FoodCapacity, 5), .. Enumerable.Range(FoodProtect, 5)]),
        (1, Percent, [GatheringSpeed, .. Enumerable.Range(FoodGatheringSpeed, 6)]),
        (1, Number, [DepositLimit]),
        (1, Percent, [Rate7Days, Rate14Days, Rate30Days]),
        (1, Number, [TransportLimit]),
        (1, Percent, [TransportTax]),
        // 2 building and research
        (2, Number, [ConstructionSpeed, ResearchSpeed]),
        (2, Duration, [FreeComplete, AdvancedWorker]),
        // 3 army
        (3, Number, [TrainingAmount, TrainingSpeed, TrainingCost, TroopsUpkeep, NoUpkeep, HospitalCapacity]),
        (3, Percent, [TroopAttack, TroopDefense, TroopHp, TroopSiegeAttack]),
        (3, Percent, [.. Enumerable.Range(InfantryAttack, 3), InfantrySiegeAttack + 3, .. Enumerable.Range(InfantryDefense, 4),
            .. Enumerable.Range(InfantryHp, 4)]),
        (3, Number, [.. from tier in Enumerable.Range(2, 4) from type in Enumerable.Range(1, 4) select UnlockOf(tier, type)]),
        // 4 marches
        (4, Number, [MarchSize, MarchLimit, RallyAttackSize, SupportTroopsLimit, TroopsSpeed, .. Enumerable.Range(InfantrySpeed, 4), CarryLimit, MarchSpeedUp]),
        (4, Number, [RecallMarch, InstantRallyMarch]),
        // 5 heroes
        (5, Number, [HeroAttack, HeroDefense, HeroSpeed, HeroHpRegen, HeroSkillCooltimeDecrease, MonsterXp, MaxEnergy, EnergyRegen]),
        (5, Percent, [TroopsAttackWithHero, TroopsDefenseWithHero, TroopsHpWithHero, TroopsSpeedWithHero, TroopsStorageWithHero]),
        (5, Number, [.. Enumerable.Range(MonsterLevel2Unlock, 4), MonsterAutoSearch]),
        (5, Number, [AddHeroXp, RestoreHeroHp, Energy]),
        // 6 defence
        (6, Number, [WallDurability]),
        (6, Percent, [WallAttack, WallDefense]),
        (6, Number, [SpyLimit]),
        (6, Duration, [SpyCooltime, ObserveDuration]),
        (6, Percent, [SpyProbability, CaptureHeroRate]),
        (6, Number, [PrisonCapacity, LaborCapacity]),
        (6, Duration, [HoldingTime, LaborBuffDuration]),
        (6, Percent, [LaborBuffValue]),
        // 7 rewards
        (7, Number, [LimitTicketAmount, NormalBonusCount, GuildBonusCount, VipBonusCount, BonusAutoClaim, VipPoint]),
        (7, Duration, [VipActivationTime]),
        (7, Number, [.. Enumerable.Range(Food, 5)]),
        (7, Duration, [SpeedUp]),
    ];

    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.Ability);
        // Counts on across groups and categories: the first group fills 1 to 15, so GatheringSpeed
        // gets 16.
        int order = 0;
        foreach (var (category, kind, codes) in s_groups)
        {
            foreach (int code in codes)
                table.Add().Set("ability", code).Set("code", code).Set("name_code", $"ability_{code}").Set("category", category)
                    .Set("order", ++order).Set("type", kind);
        }
        return table;
    }

    public static TableWriter Categories()
    {
        var table = new TableWriter(TableNames.AbilityCategory);
        // The 7 has to match the highest category in s_groups; a new category there needs a row
        // here too.
        for (int category = 1; category <= 7; category++)
            table.Add().Set("category", category).Set("name_code", $"ability_category_{category}");
        return table;
    }
}
