/*
 * Draws one icon from several overlapping sprites and a texture by switching on those that fit.
 * SetQuestCode picks them by the asset number in the design row, SetBonusQuestCode takes ready
 * sprite names, and SetActivityItemIcon shows a boost whose grey state SetActivity can change
 * later.
 */
namespace Tavrin;

/// <summary>The picture of a quest, an achievement, a bonus quest's grade or a boost.</summary>
public sealed class BoxQuestIcon : Component
{
    /// <summary>
    /// An asset number divided by ClassSize gives its kind: 30,000,012 gives 3, which is research.
    /// </summary>
    const int Research = 3, Building = 4, ClassSize = 10_000_000;

    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UISprite _sprBonusIcon = null!, _sprBg = null!, _sprResearchIcon = null!;
    /// <summary>
    /// This and _goAchievement may be missing from a template, so they are reached through a null
    /// check.
    /// </summary>
    [FromTemplate] UISprite? _sprFrame;
    [FromTemplate] Node? _goAchievement;

    public int mQuestCode { get; private set; }

    public void SetQuestCode(int questCode)
    {
        mQuestCode = questCode;
        _sprBonusIcon.Node.Active = false;
        var achievement = ScriptManager.GetAchievement(questCode);
        // Achievements are looked up before quests. Without a row in either, the rest of the icon
        // stays as it was, though mQuestCode already holds the new code.
        if ((achievement ?? ScriptManager.GetQuest(questCode))?.Int("asset") is not { } asset) return;
        int kind = asset / ClassSize;
        // Buildings stand in the open.
        _sprBg.SpriteName = kind == Building ? "clearing_yard" : "quest icon";
        _sprResearchIcon.Node.Active = kind == Research;
        _texIcon.Node.Active = kind != Research;
        // Research icons are sprites named after the whole asset number, such as icon_30000012;
        // other kinds are loaded as textures.
        if (kind == Research) _sprResearchIcon.SpriteName = $"icon_{asset}";
        else _texIcon.MainTexture = Common.GetTexture(asset);
        _goAchievement?.Active = achievement != null;
        _sprFrame?.SpriteName = achievement != null ? "120120frame_gold" : "quest frame";
    }

    public void SetBonusQuestCode(string spriteName, string bgSpriteName)
    {
        _goAchievement?.Active = false;
        _texIcon.Node.Active = _sprResearchIcon.Node.Active = false;
        _sprBonusIcon.Node.Active = true;
        _sprBonusIcon.SpriteName = spriteName;
        _sprBg.SpriteName = bgSpriteName;
    }

    public void SetActivityItemIcon(int itemCode, bool activity)
    {
        _goAchievement?.Active = false;
        _texIcon.MainTexture = Common.GetBoostTexture(itemCode);
        SetActivity(activity);
    }

    /// <summary>Grey while it does not work.</summary>
    public void SetActivity(bool activity) => Common.SetGray(_texIcon.Material, !activity);
}
