namespace Tavrin;

/// <summary>Everything that makes the player better, by category.</summary>
public sealed class UICastleBoost : Component
{
    const int IsDuration = 1, IsPercent = 2;

    [FromTemplate] UITable _wrapTable = null!;

    public void SetCastleBoost()
    {
        foreach (var category in ScriptManager.GetAbilityCategory().Rows)
        {
            Stage.Templates.Create<UIAbilityCategoryTitle>("UIAbilityCategoryTitle", _wrapTable.Node)
                ?.SetCategoryTitle(Game.Text(category.Text("name_code")), category.Int("category"));
            if (Stage.Templates.Create<UITable>("UICastleBoostList", _wrapTable.Node) is not { } list) continue;
            SetCategory(list, category.Int("category"), AbilityType.Plus);
            SetCategory(list, category.Int("category"), AbilityType.Percent);
            list.Reposition();
        }
        _wrapTable.RepositionNow = true;
    }

    void SetCategory(UITable list, int category, int type)
    {
        foreach (var entry in DataManager.instance!.GetAbilities(type, category).OrderBy(a => a.order))
            Stage.Templates.Create<UICastleBoostItem>("UICastleBoostItem", list.Node)?.SetBoostInfo(
                PictureOf(entry.jsonAbility?.Int("code") ?? 0, category), Game.Text(entry.jsonAbility?.Text("name_code") ?? ""), Value(entry, type));
    }

    static readonly string[] resources = ["Icon_Food", "Icon_Wood", "Icon_Stone", "Icon_Iron", "Icon_Silver2"];
    /// <summary>For what has no picture of its own, in the order of the categories.</summary>
    static readonly string[] categories = ["menu_items", "ui_icon_hammer", "ui_icon_person", "ui_icon_flag", "menu_heroes", "ui_icon_defence", "ui_icon_gift"];

    static string PictureOf(int ability, int category)
    {
        foreach (int first in (ReadOnlySpan<int>)[AbilityCode.FoodProduction, AbilityCode.FoodCapacity, AbilityCode.FoodProtect,
            AbilityCode.FoodGatheringSpeed, AbilityCode.Food])
            if (ability >= first && ability < first + resources.Length) return resources[ability - first];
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

    static string Value(Game_ABILITY_INFO entry, int type)
    {
        string sign = entry.value > 0 ? "+" : "";
        int kind = type == AbilityType.Percent ? IsPercent : entry.jsonAbility?.Int("type") ?? 0;
        if (kind == IsDuration) return sign + Common.ConvertSecToTimeStringLast((long)entry.value);
        return sign + Common.ConvertCommaNumber((double)entry.value) + (kind == IsPercent ? "%" : "");
    }
}

/// <summary>One bonus.</summary>
public sealed class UICastleBoostItem : Component
{
    [FromTemplate] UISprite _sprIcon = null!;
    [FromTemplate] UILabel _lblKey = null!, _lblValue = null!;

    public void SetBoostInfo(string picture, string key, string value) => (_sprIcon.SpriteName, _lblKey.Text, _lblValue.Text) = (picture, key, value);
}

public sealed class UIAbilityCategoryTitle : Component
{
    /// <summary>In the order of the categories, each with how far down what matters stands in it.</summary>
    static readonly (string Name, float Down)[] paintings = [("work_fields", 0.6f), ("room_library", 1), ("work_drill", 0.6f), ("battle_won", 0.5f),
        ("room_heroes", 0.72f), ("room_prison", 1), ("work_picnic", 0.8f)];

    [FromTemplate] UILabel _lblCategoryTitle = null!;
    [FromTemplate] UISprite picture = null!;

    public void SetCategoryTitle(string title, int category)
    {
        _lblCategoryTitle.Text = title;
        var (name, down) = paintings[Math.Clamp(category, 1, paintings.Length) - 1];
        (picture.SpriteName, picture.Focus) = (name, new(0.5f, down));
    }
}
