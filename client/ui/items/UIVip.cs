/*
 * Lists the abilities of one VIP level as rows of picture, name and value. Both public methods
 * lead to Show, which reads the level's abilities from ScriptManager, leaves out those worth
 * nothing and fills a UIVipLabel for each of the rest.
 */
namespace Tavrin;

/// <summary>What one VIP level gives.</summary>
public sealed class UIVip : Component
{
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] Node _goLblComingsoon = null!, _goCurrentLevel = null!;

    /// <summary>The lower of the two levels shown also names what only the higher one gives.</summary>
    public void SetDownLevelVipInfo(int currentLevel, int level) => Show(currentLevel, level, ScriptManager.GetVIP(level + 1));

    /// <summary>
    /// Passes no next level, so only abilities with a value of their own are listed.
    /// </summary>
    public void SetUpLevelVipInfo(int currentLevel, int level) => Show(currentLevel, level, null);

    void Show(int currentLevel, int level, ScriptManager.VIP_ABILITY[]? next)
    {
        _goCurrentLevel.Active = level == currentLevel;
        var abilities = ScriptManager.GetVIP(level);
        _goLblComingsoon.Active = abilities == null;
        // Abilities of the two levels are matched by position, so both arrays must have the same
        // order. One worth 0 here and 5 at the next level is listed; one worth 0 at both is not.
        ScriptManager.VIP_ABILITY[] listed = [.. (abilities ?? []).Where((a, i) => a.value > 0 || next?[i].value > 0)];
        // The last row has no line under it. listed[^1] is read only while a row is filled, so an
        // empty list does not reach it.
        _wrapTable.Show("UIVipLabel", listed, static a => a.ability, (UIVipLabel line, ScriptManager.VIP_ABILITY a) => line.SetVipDesc(
            AbilityPicture.Of(a.ability, ScriptManager.GetAbility(a.ability)?.Int("category") ?? 0),
            Game.Text(ScriptManager.GetAbility(a.ability)?.Text("name_code") ?? ""),
            Common.OnParchment(ScriptManager.GetAbilityVipDesc(a.ability, a.type, a.value)), a != listed[^1]));
    }
}

/// <summary>One thing a VIP level gives.</summary>
public sealed class UIVipLabel : Component
{
    [FromTemplate] UISprite _sprIcon = null!;
    [FromTemplate] UILabel _lblKey = null!, _lblValue = null!;
    [FromTemplate] Node _line = null!;

    public void SetVipDesc(string picture, string key, string value, bool line) =>
        (_sprIcon.SpriteName, _lblKey.Text, _lblValue.Text, _line.Active) = (picture, key, value, line);
}
