/*
 * Fills one hero card for the party table of Panel_MonsterAttack; the picture comes from
 * hero_code, while frame, background, number and name colour all follow the rank.
 */
namespace Tavrin;

/// <summary>A hero who marches: face, rank, level and name.</summary>
public sealed class UIMonAttackHeroesInfo : Component
{
    [FromTemplate] UITexture _texHero = null!;
    [FromTemplate] UILabel _lblLevel = null!, _lblName = null!;
    [FromTemplate] UISprite _sprFrame = null!, _sprBg = null!, _sprRank = null!;

    public void SetHeroesInfo(HERO_INFO hero)
    {
        _texHero.MainTexture = Common.GetHeroesTexture(hero.hero_code);
        _sprFrame.SpriteName = Common.NewGetHeroRankSpriteSmallFrameName(hero.rank);
        _sprBg.SpriteName = Common.GetHeroRankSpriteSmallBGName(hero.rank);
        _sprRank.SpriteName = Common.GetHeroRankSpriteNumber(hero.rank);
        _lblLevel.Text = Common.ConvertLevel(hero.level);
        // GetRankColor opens a colour that COLOR_END closes after the name. A hero_code that Find
        // does not know gives an empty text key instead of failing on null.
        _lblName.Text = Common.GetRankColor((HERO_RANK)hero.rank)
            + Game.Text(ScriptManager.GetHeroes().Find(hero.hero_code)?.Text("name_code") ?? "") + Common.COLOR_END;
    }
}
