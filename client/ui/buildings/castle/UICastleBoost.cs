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
            Stage.Templates.Create<UIAbilityCategoryTitle>("UIAbilityCategoryTitle", _wrapTable.Node)?.SetCategoryTitle(Game.Text(category.Text("name_code")));
            if (Stage.Templates.Create<UITable>("UICastleBoostList", _wrapTable.Node) is not { } list) continue;
            SetCategory(list, category.Int("category"), Common.ABILITY_TYPE.ABILITY_TYPE_PLUS);
            SetCategory(list, category.Int("category"), Common.ABILITY_TYPE.ABILITY_TYPE_PLUS_MULTI);
            list.Reposition();
        }
        _wrapTable.RepositionNow = true;
    }

    void SetCategory(UITable list, int category, Common.ABILITY_TYPE type)
    {
        foreach (var entry in DataManager.instance!.GetAbility(type, category).OrderBy(a => a.order))
            Stage.Templates.Create<UICastleBoostItem>("UICastleBoostItem", list.Node)?.SetBoostInfo(
                Game.Text(entry.jsonAbility?.Text("name_code") ?? ""), Value(entry, type));
    }

    static string Value(Game_ABILITY_INFO entry, Common.ABILITY_TYPE type)
    {
        string sign = entry.value > 0 ? "+" : "";
        int kind = type == Common.ABILITY_TYPE.ABILITY_TYPE_PLUS_MULTI ? IsPercent : entry.jsonAbility?.Int("type") ?? 0;
        if (kind == IsDuration) return sign + Common.ConvertSecToTimeStringLast((long)entry.value);
        return sign + Common.ConvertCommaNumber((double)entry.value) + (kind == IsPercent ? "%" : "");
    }
}

/// <summary>One bonus.</summary>
public sealed class UICastleBoostItem : Component
{
    [FromTemplate] UILabel _lblKey = null!, _lblValue = null!;

    public void SetBoostInfo(string key, string value) => (_lblKey.Text, _lblValue.Text) = (key, value);
}

public sealed class UIAbilityCategoryTitle : Component
{
    [FromTemplate] UILabel _lblCategoryTitle = null!;

    public void SetCategoryTitle(string title) => _lblCategoryTitle.Text = title;
}
