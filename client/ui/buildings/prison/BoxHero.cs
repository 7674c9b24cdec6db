namespace Tavrin;

/// <summary>A hero's small card: in the party he has a tick, and captives sit behind bars.</summary>
public sealed class BoxHero : UIHeroesInfo
{
    public void SetInfo(HERO_INFO hero, Action<HERO_INFO>? eventSelect)
    {
        SetHeroesInfo(hero, null, null, eventSelect);
        ActiveEquip(hero.state == (int)HERO_STATE.HERO_STATE_PARTY);
    }
}
