/*
 * Shows a hero with one of his skills, and for his active skill also its clock and the buttons to
 * use it or reset its rest. Panel_HeroSkill and Panel_Skills hold it as their detail and choose
 * hero and skill through SetSkillSelectInfo. OnRefresh works out the skill's level from the hero's
 * and calls ShowClock only for the active skill.
 */
namespace Tavrin;

/// <summary>A hero with one of his skills. One that the player sets off is set off here, and shows how long it works and rests.</summary>
public sealed class Panel_HeroesSkillSelectInfo : Panel_Base
{
    [FromTemplate] UIHeroesPartyInfo _hero = null!;
    [FromTemplate] SKILLINFO _skill = null!;
    [FromTemplate] Node _boxReady = null!, lasts = null!, _boxInUse = null!, _boxInCooldown = null!;
    [FromTemplate] UIProgressBar _barInUse = null!, _barInCooldown = null!;
    [FromTemplate] UILabel _lblInUseTime = null!, _lblCooldownCost = null!, _lblResetCost = null!, _lblLasts = null!, _lblRests = null!;

    ulong heroUid;
    int skillCode;

    /// <summary>Part of another screen, so no back step closes it alone.</summary>
    protected override void OnStart() => _lblResetCost.Text = Common.ConvertCommaNumber((long)PlayerRules.SkillResetCost);

    public void SetSkillSelectInfo(ulong hero_uid, int skill_code)
    {
        (heroUid, skillCode) = (hero_uid, skill_code);
        if (Running) OnRefresh();
    }

    protected override void OnRefresh()
    {
        if (DataManager.instance!.GetHeroInfo(heroUid) is not { } hero) return;
        _hero.SetheroesPartyinfo(hero, false, null, null);
        int level = ScriptManager.GetSkillLevel(hero.hero_code, hero.level, skillCode);
        if (ScriptManager.GetHeroSkill(skillCode, level) is { } skill) _skill.SetInfo(skill, level, hero.hero_code);
        // The clock needs a learnt skill that is also the hero's active one; for any other the
        // three state boxes are hidden.
        if (level > 0 && hero.active_skill is { } own && own.skill_code == skillCode) ShowClock(own);
        else _boxReady.Active = _boxInUse.Active = _boxInCooldown.Active = false;
    }

    void ShowClock(HERO_ACTIVE_SKILL_INFO skill)
    {
        // A skill without a row or duration counts as 0 seconds, which hides the box for how long
        // it works.
        int duration = ScriptManager.GetHeroSkill(skill.skill_code, skill.skill_level)?.Int("duration") ?? 0;
        lasts.Active = duration > 0;
        _lblLasts.Text = Common.ConvertSecToTimeString(duration);
        _lblRests.Text = Common.ConvertSecToTimeString(DataManager.instance!.GetSkillCooltime(skill.skill_code, skill.skill_level));
        // Taken once, so that boxes, bars and times describe the same moment. One phase holds at a
        // time, so just one of the three boxes is shown.
        var clock = SkillClock.Of(skill);
        _boxReady.Active = clock.Phase == SkillPhase.Ready;
        _boxInUse.Active = clock.Phase == SkillPhase.Running;
        _boxInCooldown.Active = clock.Phase == SkillPhase.Resting;
        // Both bars can share the value because at most one is visible. It falls towards 0: with
        // 150 of 600 seconds left it is 0.25.
        _barInUse.Value = _barInCooldown.Value = clock.Share;
        _lblInUseTime.Text = Common.ConvertSecToTimeString2(clock.Left);
        _lblCooldownCost.Text = Common.ConvertSecToTimeString(clock.Left);
    }

    /// <summary>
    /// The request names only the hero, which suffices because the state boxes appear just for his
    /// active skill.
    /// </summary>
    public void OnClickUse() =>
        Ask<USE_HERO_ACTIVE_SKILL_RES>(new USE_HERO_ACTIVE_SKILL_REQ { hero_uid = heroUid },
            static _ => GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_skill));

    public void OnClickWaiting()
    {
        // The copy ties the question to the hero it was asked for, even if the panel is set to
        // another before the player answers.
        ulong hero = heroUid;
        ShowMessageNotice(Game.Text("1758", PlayerRules.SkillResetCost), Panel_MessageDialog.MessageType.YESNO,
            () => Ask<RESET_SKILL_COOLTIME_RES>(new RESET_SKILL_COOLTIME_REQ { hero_uid = hero }));
    }
}
