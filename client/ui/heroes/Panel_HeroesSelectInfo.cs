/*
 * Draws one hero of the player and opens the panels and sends the requests that concern him.
 * SetHeroesSelectInfo chooses the hero, and OnRefresh reads him anew through Hero and fills the
 * common part. After that a captive gets the prison box, while a free hero gets skills, equipment
 * and the forecast of his next rank from ShowTabs. Level and rank are remembered between
 * refreshes, so that Celebrate can tell a rise from a mere redraw.
 */
namespace Tavrin;

/// <summary>
/// One of the player's heroes in the hall: what he can do, what he wears and what his next rank brings; of a captive, who holds him.
/// </summary>
public sealed class Panel_HeroesSelectInfo : Panel_Base
{
    [FromTemplate]
    Node _widget = null!, _widgetNone = null!, _boxFree = null!, _srpRankupLock = null!, _boxNextRank = null!,
        _goPlusHP = null!, _lblHighest = null!;
    [FromTemplate] UIHeroesPartyInfo _uiHeroesInfo = null!;
    [FromTemplate] UILabel _lblHeroLevel = null!, _lblHeroRank = null!, _lblNextRank = null!;
    [FromTemplate] UIProgressBar _barExp = null!, _barHp = null!;
    [FromTemplate] UIHeroStats _stats = null!, _nextStats = null!;
    [FromTemplate] UIExtendButton _btnRankup = null!;
    [FromTemplate] UIHeroesEquip[] _equips = null!;
    [FromTemplate] SKILLINFO[] _SkillInfo = null!;
    [FromTemplate] PRISONINFO _prisonInfo = null!;
    [FromTemplate] UITween _burst = null!;

    ulong shown;
    /// <summary>
    /// What the last refresh saw of this hero; 0 means nothing seen yet, which keeps Celebrate
    /// quiet.
    /// </summary>
    int levelBefore, rankBefore;

    HERO_INFO? Hero => DataManager.instance!.GetHeroInfo(shown);

    /// <summary>Part of the hall, so no back step closes it alone.</summary>
    protected override void OnStart() { }

    /// <param name="hero_uid">0 for nobody.</param>
    public void SetHeroesSelectInfo(ulong hero_uid)
    {
        // Without this reset, switching from a hero of level 5 to one of level 20 would be
        // celebrated as a rise.
        if (hero_uid != shown) levelBefore = rankBefore = 0;
        shown = hero_uid;
        if (Running) OnRefresh();
    }

    protected override void OnRefresh()
    {
        var hero = Hero;
        (_widget.Active, _widgetNone.Active) = (hero != null, hero == null);
        // The boxes for somebody and nobody are already switched by now, so leaving here for
        // nobody still shows the right one.
        if (hero == null || ScriptManager.GetHeroes(hero.hero_code, hero.rank, hero.level) is not { } row) return;
        Celebrate(hero);
        _uiHeroesInfo.SetheroesPartyinfo(hero, false, null, null);
        _lblHeroRank.Text = Common.GetRankName((HERO_RANK)hero.rank);
        _lblHeroLevel.Text = $"{Common.ConvertLevel(hero.level)}/{Common.GetHeroMaxLevel((HERO_RANK)hero.rank)}";
        ShowExperience(hero, row);
        var now = DataManager.instance!.GetHeroStat(hero);
        _stats.Set(now, now);
        int hp = DataManager.instance.GetHeroHp(hero);
        _barHp.Label?.Text = $"{Common.ConvertCommaNumber((long)hp)}/{Common.ConvertCommaNumber((long)now.MaxHp)}";
        // A maximum of 0 gives an empty bar instead of a division by zero.
        _barHp.Value = now.MaxHp > 0 ? (float)hp / now.MaxHp : 0;
        _goPlusHP.Active = hp < now.MaxHp;
        bool captive = hero.state == (int)HERO_STATE.HERO_STATE_PRISONER;
        (_boxFree.Active, _prisonInfo.Node.Active) = (!captive, captive);
        // Only the first prisoner entry is used; a captive without one passes null.
        if (captive) _prisonInfo.SetPrison(hero.prisoners is [var first, ..] ? first : null);
        else ShowTabs(hero, row, now);
    }

    /// <summary>Light breaks out behind a hero who has just risen.</summary>
    void Celebrate(HERO_INFO hero)
    {
        bool learnt = levelBefore != 0 && hero.level > levelBefore, risen = rankBefore != 0 && hero.rank > rankBefore;
        (levelBefore, rankBefore) = (hero.level, hero.rank);
        // The remembered values are already updated above, so one rise is celebrated once. From
        // level 4 to 5 at the same rank, learnt is true and risen is false.
        if (!learnt && !risen) return;
        // A rise in rank gets no sound here, since OnClickRankUp plays its own when the answer
        // arrives.
        if (!risen) GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_levelup);
        // Rewinding first lets a second rise play the burst from its start.
        _burst.ResetToBeginning();
        _burst.PlayForward();
    }

    /// <summary>
    /// The xp column is the total at which a level begins. With 1000 for this level, 1500 for the
    /// next and 1200 earned, the bar reads 200/500 and stands at 0.4.
    /// </summary>
    void ShowExperience(HERO_INFO hero, DesignRow row)
    {
        bool last = hero.level >= Common.GetHeroMaxLevel((HERO_RANK)hero.rank);
        // At the rank's last level the span is measured back to the level below, hence Math.Abs,
        // and shown as full. A missing neighbour row makes the span 0, which also fills the bar.
        long from = row.Long("xp"), to = ScriptManager.GetHeroes(hero.hero_code, hero.rank, hero.level + (last ? -1 : 1))?.Long("xp") ?? from;
        long need = Math.Abs(to - from), have = last ? need : (long)hero.exp - from;
        _barExp.Label?.Text = $"{Common.ConvertCommaNumber(have)}/{Common.ConvertCommaNumber(need)}";
        _barExp.Value = need > 0 ? (float)have / need : 1;
    }

    void ShowTabs(HERO_INFO hero, DesignRow row, HeroStats now)
    {
        for (int i = 0; i < _SkillInfo.Length; i++)
        {
            int code = row.Int("skill_", i + 1), level = row.Int("skill_level_", i + 1);
            // A box without a skill row for its code and level is hidden.
            _SkillInfo[i].Node.Active = ScriptManager.GetHeroSkill(code, level) != null;
            if (ScriptManager.GetHeroSkill(code, level) is { } skill) _SkillInfo[i].SetInfo(skill, level, hero.hero_code);
            // The code is declared inside the loop, so each box opens its own skill.
            _SkillInfo[i].SetSelect(() => Stage.Templates.Create<Panel_HeroSkill>("Panel_HeroSkill", GetInstantPanel())?.Set(hero.hero_uid, code));
        }
        for (int slot = 0; slot < _equips.Length; slot++)
        {
            // A for loop has one slot variable for all its passes, so the tap needs this copy;
            // otherwise each box would pass the final value, _equips.Length.
            int at = slot, piece = row.Int("equip_", slot + 1);
            _equips[slot].Node.Active = piece != 0;
            _equips[slot].SetHeroesEquipItem(hero, slot, piece, () => OpenPiece(at, piece));
        }
        // Ranking up needs a piece in each entry of the hero's equips; a single 0 locks the
        // button.
        bool complete = hero.equips.All(static piece => piece != 0), highest = hero.rank >= Common.Const.MAX_HERO_RANK;
        _srpRankupLock.Active = !complete;
        _btnRankup.isEnabled = complete;
        _boxNextRank.Active = _btnRankup.Node.Active = !highest;
        _lblHighest.Active = highest;
        // The highest rank has nothing to forecast, and its box is hidden already.
        if (highest) return;
        var risen = HeroForecast.Risen(hero);
        _lblNextRank.Text = $"{Common.GetRankName((HERO_RANK)risen.rank)} {Common.ConvertLevel(risen.level)}/{Common.GetHeroMaxLevel((HERO_RANK)risen.rank)}";
        // Puts the present stats beside those forecast for the risen hero.
        _nextStats.Set(now, HeroForecast.StatsOf(risen, hero));
    }

    void OpenPiece(int slot, int piece) =>
        Stage.Templates.Create<Panel_HeroeEquipSelectInfo>("Panel_HeroeEquipSelectInfo", GetInstantPanel())?.SetHeroEquipSelectInfo(piece, shown, slot);

    public void OnClickPlusXP(Node button) => OpenItems(Panel_HeroesItemUse.TYPE.HERO_XP, 0, button);
    public void OnClickPlusHP(Node button)
    {
        // Passes the health still missing: a maximum of 900 with 650 left gives 250. Experience
        // passes 0 instead.
        if (Hero is { } hero)
            OpenItems(Panel_HeroesItemUse.TYPE.HERO_HP, DataManager.instance!.GetHeroStat(hero).MaxHp - DataManager.instance.GetHeroHp(hero), button);
    }

    void OpenItems(Panel_HeroesItemUse.TYPE type, int missing, Node button)
    {
        if (Stage.Templates.Create<Panel_HeroesItemUse>("Panel_HeroesItemUse", GetInstantPanel()) is not { } items) return;
        items.SetInfo(shown, type, missing);
        items.SetPosition(button.Position);
    }

    /// <summary>
    /// The answer only plays the sound here; the burst comes from Celebrate once a refresh sees the
    /// higher rank.
    /// </summary>
    public void OnClickRankUp() =>
        Ask<HERO_RANK_UP_RES>(new HERO_RANK_UP_REQ { hero_uid = shown }, static _ => GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_rankup));

    public void OnClickRescue()
    {
        // Nothing happens without a hero, without a prisoner entry, or when the first entry has no
        // location.
        if (Hero?.prisoners is not [{ from_location: { } place }, ..]) return;
        PopUpManager.CloseAllPopUp();
        GameManagerContainer.GoLocation(place);
    }

    public void OnClickGetBack()
    {
        if (Hero?.prisoners is [var first, ..]) Ask<GET_BACK_PRISONER_RES>(new GET_BACK_PRISONER_REQ { prisoner_uid = first.prisoner_uid });
    }
}
