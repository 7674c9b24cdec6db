/*
 * Maps an ability code to a sprite name in three steps: runs of codes for the resources, then
 * single codes and ranges with a fitting icon, and last the category's general picture.
 */
namespace Tavrin;

/// <summary>The small picture beside what makes a player better.</summary>
static class AbilityPicture
{
    /// <summary>
    /// The order is that of the codes within each resource run, as the offset from the run's first
    /// code is the index: AbilityCode.FoodCapacity + 3 gives "Icon_Iron".
    /// </summary>
    static readonly string[] resources = ["Icon_Food", "Icon_Wood", "Icon_Stone", "Icon_Iron", "Icon_Silver2"];
    /// <summary>For what has no picture of its own, in the order of the categories.</summary>
    static readonly string[] categories = ["menu_items", "ui_icon_hammer", "ui_icon_person", "ui_icon_flag", "menu_heroes", "ui_icon_defence", "ui_icon_gift"];

    public static string Of(int ability, int category)
    {
        foreach (int first in (ReadOnlySpan<int>)[AbilityCode.FoodProduction, AbilityCode.FoodCapacity, AbilityCode.FoodProtect,
            AbilityCode.FoodGatheringSpeed, AbilityCode.Food])
            if (ability >= first && ability < first + resources.Length) return resources[ability - first];
        // The ranges rely on the infantry codes rising from Hp through Defense and Attack to
        // Speed. Each leaves out its upper end, so InfantryDefense itself gets the defence icon.
        // Categories count from 1 and are clamped: 0 gives "menu_items", 9 gives "ui_icon_gift".
        return ability switch
        {
            (>= AbilityCode.InfantryHp and < AbilityCode.InfantryDefense) or AbilityCode.TroopHp or AbilityCode.TroopsHpWithHero
                or AbilityCode.HospitalCapacity => "ui_icon_heart",
            (>= AbilityCode.InfantryDefense and < AbilityCode.InfantryAttack) or AbilityCode.TroopDefense or AbilityCode.TroopsDefenseWithHero
                or AbilityCode.HeroDefense => "ui_icon_defence",
            (>= AbilityCode.InfantryAttack and < AbilityCode.InfantrySpeed) or AbilityCode.TroopAttack or AbilityCode.TroopsAttackWithHero
                or AbilityCode.HeroAttack or AbilityCode.WallAttack => "ui_icon_attack",
            >= AbilityCode.DepositLimit and <= AbilityCode.Rate30Days => "Icon_GoldCoin",
            AbilityCode.ResearchSpeed => "ui_icon_book",
            AbilityCode.FreeComplete or AbilityCode.TrainingSpeed => "ui_icon_hourglass",
            AbilityCode.TroopsSpeed or AbilityCode.MarchSpeedUp => "ui_icon_speed",
            _ => categories[Math.Clamp(category, 1, categories.Length) - 1],
        };
    }
}
