/*
 * Fills one large hero card, either as a place of the party or as a gallery picture, depending on
 * which SetheroesPartyinfo overload is called. Both store _heroInfo and the handlers before they
 * draw, because Show reads _heroInfo to decide on level, rank number and shine. It holds a hero
 * only for a filled party place and is null for an empty place and for the gallery, which also
 * keeps ActiveMinus from showing the button there.
 */
namespace Tavrin;

/// <summary>A hero's large card: one of the five places of the party, or a picture of the gallery.</summary>
public sealed class UIHeroesPartyInfo : UIControl
{
    [FromTemplate]
    Node _goHas = null!, _goEmpty = null!, _btnMinus = null!, _goPartyLeader = null!, _goSelected = null!,
        _goRankNumberFrame = null!, _goLevel = null!, _goShine = null!;
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate] UILabel _lblLevel = null!, _lblName = null!;
    [FromTemplate] UISprite _sprFrame = null!, _sprBG = null!, _sprRankNumber = null!;
    [FromTemplate] UIHeroMarks _marks = null!;

    Action? eventClick;
    Action<HERO_INFO?>? eventSelect;
    HERO_INFO? _heroInfo;

    /// <summary>A place of the party.</summary>
    /// <param name="heroInfo">None leaves the place empty.</param>
    /// <param name="eventClick">Takes the hero out of the party.</param>
    public void SetheroesPartyinfo(HERO_INFO? heroInfo, bool leader, Action? eventClick, Action<HERO_INFO?>? eventSelect)
    {
        (_heroInfo, this.eventClick, this.eventSelect) = (heroInfo, eventClick, eventSelect);
        (_goHas.Active, _goEmpty.Active) = (heroInfo != null, heroInfo == null);
        if (heroInfo == null)
        {
            // Show is skipped for an empty place, so only the minus button and the marks are reset
            // here.
            Mark(false, HeroChance.None);
            return;
        }
        Show(heroInfo.hero_code, heroInfo.rank, heroInfo.level, true);
        _goPartyLeader.Active = leader;
        _lblLevel.Text = Common.ConvertLevel(heroInfo.level);
        _marks.Show(UIHeroMarks.Of(heroInfo, anyLevel: true));
    }

    /// <summary>A picture of the gallery: every hero as he looks at his best, grey until the player has him.</summary>
    public void SetheroesPartyinfo(DesignRow row, Action? eventSelect)
    {
        int code = row.Int("code");
        (_heroInfo, eventClick, this.eventSelect) = (null, null, _ => eventSelect?.Invoke());
        (_goHas.Active, _goEmpty.Active, _goPartyLeader.Active) = (true, false, false);
        // Level 1 serves only to look up the name, since the level node stays hidden while
        // _heroInfo is null.
        Show(code, Common.Const.MAX_HERO_RANK, 1, DataManager.instance!.IsHeroes(code));
        Mark(false, HeroChance.None);
    }

    void Show(int code, int rank, int level, bool own)
    {
        _texHeroIcon.MainTexture = Common.GetHeroesBigTexture(code);
        Common.SetGray(_texHeroIcon.Material, !own);
        _sprFrame.SpriteName = Common.NewGetHeroRankSpriteFrameName(rank);
        _sprFrame.GrayScale(!own);
        _sprBG.SpriteName = Common.GetHeroRankSpriteBGName(rank);
        _sprRankNumber.SpriteName = Common.GetHeroRankSpriteNumber(rank);
        // A hero the player lacks gets the name colour of rank 1, while frame, background and
        // number still follow the rank passed in.
        _lblName.Text = Common.GetRankColor((HERO_RANK)(own ? rank : 1)) + ScriptManager.GetHeroes(code, rank, level)?.Text("name") + Common.COLOR_END;
        _goRankNumberFrame.Active = _goLevel.Active = _heroInfo != null;
        // A gallery picture is drawn at the highest rank, so without the check of _heroInfo an
        // owned hero could shine there too.
        _goShine.Active = own && rank >= (int)HERO_RANK.HERO_RANK_EPIC && _heroInfo != null;
    }

    void Mark(bool minus, HeroChance chance)
    {
        _btnMinus.Active = minus;
        _marks.Show(chance);
    }

    public void ActiveMinus(bool active) => _btnMinus.Active = active && _heroInfo != null;
    public void ActiveSelected(bool active) => _goSelected.Active = active;

    public void OnClickMinus() => eventClick?.Invoke();
    protected override void OnDoubleClick() => eventClick?.Invoke();
    public void OnClickSelect() => eventSelect?.Invoke(_heroInfo);
}
