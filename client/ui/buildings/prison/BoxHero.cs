namespace Tavrin;

/// <summary>A hero's portrait in the frame of his rank; captives sit behind bars.</summary>
public sealed class BoxHero : Component
{
    [FromTemplate] UITexture _texHeroesIcon = null!;
    [FromTemplate] UISprite _sprHeroFrame = null!, _sprHeroBG = null!;
    [FromTemplate] Node _sprEquip = null!, _goBoxCage = null!;

    HERO_INFO? _heroInfo;
    Action<HERO_INFO>? eventSelect;

    public void SetInfo(HERO_INFO hero, Action<HERO_INFO>? eventSelect)
    {
        (_heroInfo, this.eventSelect) = (hero, eventSelect);
        _texHeroesIcon.MainTexture = Common.GetHeroesTexture(hero.hero_code);
        _sprHeroFrame.SpriteName = Common.NewGetHeroRankSpriteSmallFrameName(hero.rank);
        _sprHeroBG.SpriteName = Common.GetHeroRankSpriteSmallBGName(hero.rank);
        _sprEquip.Active = hero.state == (int)HERO_STATE.HERO_STATE_PARTY;
        _goBoxCage.Active = hero.state == (int)HERO_STATE.HERO_STATE_PRISONER;
    }

    public void OnClickSelect()
    {
        if (_heroInfo != null) eventSelect?.Invoke(_heroInfo);
    }
}
