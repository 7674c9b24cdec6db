namespace Tavrin;

/// <summary>One skill of a hero in the hall: to read, to set off, and how it grows with him.</summary>
public sealed class Panel_HeroSkill : Panel_Base
{
    [FromTemplate] Panel_HeroesSkillSelectInfo _detail = null!;
    [FromTemplate] UITable _tableLevels = null!;

    public override bool StandsAlone => true;

    ulong heroUid;
    int skillCode;

    public void Set(ulong hero_uid, int skill_code)
    {
        (heroUid, skillCode) = (hero_uid, skill_code);
        _detail.SetSkillSelectInfo(hero_uid, skill_code);
    }

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, OnClose);
    }

    protected override void OnRefresh()
    {
        if (DataManager.instance!.GetHeroInfo(heroUid) is not { } hero) return;
        // The first level, and what he has at the last level of each rank.
        int learnt = ScriptManager.GetRequireSkillLevel(hero.hero_code, skillCode, 1);
        int[] steps = [learnt, .. Enumerable.Range((int)HERO_RANK.HERO_RANK_NORMAL, Common.Const.MAX_HERO_RANK).Select(PlayerRules.HeroMaxLevel)
            .Where(level => level > learnt)];
        _tableLevels.Show("UIHeroesSelectSkillInfo", steps, static level => level,
            (UIHeroesSelectSkillInfo line, int level) => line.SetInfo(hero, level, skillCode));
    }
}

/// <summary>What a skill gives from one of its hero's levels on.</summary>
public sealed class UIHeroesSelectSkillInfo : Component
{
    [FromTemplate] UIHeroesSkill _skill = null!;
    [FromTemplate] UILabel _lblDesc = null!, _lblFrom = null!;
    [FromTemplate] Node _sprLock = null!;

    public void SetInfo(HERO_INFO hero, int heroLevel, int skillCode)
    {
        int level = ScriptManager.GetSkillLevel(hero.hero_code, heroLevel, skillCode);
        _skill.SetHeroesSkillInfo(skillCode, level);
        if (ScriptManager.GetHeroSkill(skillCode, level) is { } skill)
            _lblDesc.Text = ScriptManager.GetAbilityDesc(skill.Int("ability_1"), skill.Int("type_1"), (float)skill.Real("value_1"));
        _lblFrom.Text = Game.Text("skill_from_level", heroLevel);
        _sprLock.Active = hero.level < heroLevel;
    }
}

/// <summary>The picture of a skill with a level.</summary>
public sealed class UIHeroesSkill : Component
{
    [FromTemplate] UITexture _sprSkillIcon = null!;
    [FromTemplate] UILabel _lblLevel = null!;

    public void SetHeroesSkillInfo(int skillCode, int level) =>
        (_sprSkillIcon.MainTexture, _lblLevel.Text) = (Common.GetSkillTexture(skillCode), Common.ConvertLevel(level));
}
