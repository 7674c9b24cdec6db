/*
 * Lists the heroes whose active skill can be set off and shows the chosen one in the detail panel
 * below the same node. Each refresh builds the list anew with Able, settles who is chosen, then
 * fills the rows and the detail. A tap on a row comes back through its callback to SKillSelect,
 * which stores the choice for the next refresh.
 */
namespace Tavrin;

/// <summary>The skills that the player sets off himself: one of each hero who is not a captive.</summary>
public sealed class Panel_Skills : Panel_Base
{
    const int Highest = 150;

    [FromTemplate] UITable _wrapSkillListTable = null!;
    [FromTemplate] Node _goLblSkillListNone = null!;
    [FromTemplate] Panel_HeroesSkillSelectInfo _detail = null!;

    /// <summary>
    /// The uid of the chosen hero, or 0 when the list is empty.
    /// </summary>
    ulong selectedHero;

    protected override void OnStart()
    {
        base.OnStart();
        ShowClose(Highest);
    }

    /// <summary>
    /// Keeps heroes with an active skill whose code is not 0 and who are not captives, sorted by
    /// the skill's order column. A skill without a row has a null order and sorts first.
    /// </summary>
    static List<HERO_INFO> Able() =>
        [.. DataManager.instance!.mMyHeroes
            .Where(static hero => hero.active_skill is { skill_code: not 0 } && hero.state != (int)HERO_STATE.HERO_STATE_PRISONER)
            .OrderBy(static hero => SkillOf(hero)?.Int("order"))];

    /// <summary>
    /// The hero must have an active skill; Able filters before it sorts, so the ! holds there.
    /// </summary>
    static DesignRow? SkillOf(HERO_INFO hero) => ScriptManager.GetHeroSkill(hero.active_skill!.skill_code, hero.active_skill.skill_level);

    protected override void OnRefresh()
    {
        var able = Able();
        // The choice is kept while that hero is still in the list. If he has dropped out, for
        // example as a captive, the first hero takes his place, or nobody when the list is empty.
        var chosen = able.Find(hero => hero.hero_uid == selectedHero) ?? able.FirstOrDefault();
        // Written back before the rows are drawn, since each row compares its hero with this field
        // to mark itself.
        selectedHero = chosen?.hero_uid ?? 0;
        _goLblSkillListNone.Active = able.Count == 0;
        _detail.Node.Active = chosen != null;
        _wrapSkillListTable.Show("UIHeroesActiveSkill", able, static hero => hero.hero_uid,
            (UIHeroesActiveSkill row, HERO_INFO hero) => row.SetActiveSkill(hero, hero.hero_uid == selectedHero, () => SKillSelect(hero.hero_uid)));
        if (chosen != null) _detail.SetSkillSelectInfo(chosen.hero_uid, chosen.active_skill!.skill_code);
    }

    public void SKillSelect(ulong hero_uid) => selectedHero = hero_uid;
}

/// <summary>One of them: whose it is, and whether it is ready.</summary>
public sealed class UIHeroesActiveSkill : Component
{
    [FromTemplate] UITexture _texHeroIcon = null!, _sprIcon = null!;
    [FromTemplate] UISprite _sprFrame = null!, _sprIconCoolTime = null!;
    [FromTemplate] UILabel _lblName = null!, _lblLevel = null!, _lblState = null!;
    [FromTemplate] Node _goSelected = null!;

    Action? eventSelect;

    public void SetActiveSkill(HERO_INFO hero, bool selected, Action eventSelect)
    {
        this.eventSelect = eventSelect;
        // Relies on the caller to pass a hero with an active skill, as Able does.
        var skill = hero.active_skill!;
        _goSelected.Active = selected;
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(hero.hero_code);
        _sprFrame.SpriteName = Common.NewGetHeroRankSpriteSmallFrameName(hero.rank);
        _sprIcon.MainTexture = Common.GetSkillTexture(skill.skill_code);
        _lblName.Text = Game.Text(ScriptManager.GetHeroSkill(skill.skill_code, skill.skill_level)?.Text("name_code") ?? "");
        _lblLevel.Text = Common.ConvertLevel(skill.skill_level);
        var clock = SkillClock.Of(skill);
        bool rests = clock.Phase == SkillPhase.Resting;
        // Set on each call in both directions, so a row drawn grey earlier regains its colour when
        // the rest is over.
        Common.SetGray(_sprIcon.Material, rests);
        // The overlay covers the share of the rest still to come: 900 of 3600 seconds left fills
        // 0.25. Outside the rest it is 0, even while the skill runs and the clock has a share of
        // its own.
        _sprIconCoolTime.FillAmount = rests ? clock.Share : 0;
        _lblState.Text = clock.Phase switch
        {
            SkillPhase.Running => Common.COLOR_GREEN + Common.ConvertSecToTimeString2(clock.Left) + Common.COLOR_END,
            SkillPhase.Resting => Common.ConvertSecToTimeString(clock.Left),
            _ => Common.COLOR_YELLOW + Game.Text("skill_ready") + Common.COLOR_END,
        };
    }

    public void OnClickSelect() => eventSelect?.Invoke();
}
