namespace Tavrin;

/// <summary>A box with a hero's skill: silver for one that always works, copper for one the player sets off.</summary>
public sealed class SKILLINFO : Component
{
    [FromTemplate] UITexture _sprIcon = null!;
    [FromTemplate] UISprite _sprFrame = null!;
    [FromTemplate] UILabel _lblName = null!, _lblDesc = null!, _lblLevel = null!, _lblDuration = null!, _lblCoolTime = null!;
    [FromTemplate] Node _boxActive = null!, _sprDuration = null!, _sprLock = null!, _goLevel = null!;

    Action? eventSelect;

    /// <summary>What a tap on the box does, where it takes any.</summary>
    public void SetSelect(Action select) => eventSelect = select;

    public void OnClickSelect() => eventSelect?.Invoke();

    /// <summary>A skill of one of the player's heroes.</summary>
    /// <param name="level">0 when he has not learnt it yet.</param>
    public void SetInfo(DesignRow skill, int level, int heroCode)
    {
        Show(skill);
        _goLevel.Active = level > 0;
        _lblLevel.Text = Common.ConvertLevel(level);
        bool locked = _sprLock.Active = level <= 0;
        Common.SetGray(_sprIcon.Material, locked);
        if (!locked) return;
        _lblDesc.Text = Game.Text("skill_from_level", ScriptManager.GetRequireSkillLevel(heroCode, skill.Int("code"), 1));
        _boxActive.Active = false;
    }

    /// <summary>A skill as it begins; a hero without it shows no box.</summary>
    public void SetData(int skillCode)
    {
        var skill = ScriptManager.GetHeroSkill(skillCode, 1);
        Node.Active = skill != null;
        if (skill == null) return;
        Show(skill);
        _goLevel.Active = _sprLock.Active = false;
    }

    void Show(DesignRow skill)
    {
        bool active = skill.Int("skill_type") != (int)HERO_SKILL_TYPE.HERO_SKILL_TYPE_PASSIVE;
        _sprIcon.MainTexture = Common.GetSkillTexture(skill.Int("code"));
        _sprFrame.SpriteName = active ? "120120frame_copper" : "120120frame_silver";
        _lblName.Text = Game.Text(skill.Text("name_code"));
        _lblDesc.Text = ScriptManager.GetAbilityDesc(skill.Int("ability_1"), skill.Int("type_1"), (float)skill.Real("value_1"));
        int duration = skill.Int("duration");
        _boxActive.Active = active;
        _sprDuration.Active = _lblDuration.Node.Active = duration != 0;
        _lblDuration.Text = Common.ConvertSecToTimeString2(duration);
        _lblCoolTime.Text = Common.ConvertSecToTimeString(DataManager.instance!.GetSkillCooltime(skill.Int("code"), skill.Int("level")));
    }
}
