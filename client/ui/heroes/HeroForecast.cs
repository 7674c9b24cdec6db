namespace Tavrin;

/// <summary>A hero as he would be after what the player is about to do.</summary>
public static class HeroForecast
{
    /// <summary>One rank higher: what he wears is used up, and what he has learnt beyond his last level counts.</summary>
    public static HERO_INFO Risen(HERO_INFO hero) => new()
    {
        hero_code = hero.hero_code, rank = hero.rank + 1,
        level = ScriptManager.instance!.mData.HeroLevelAt(hero.hero_code, hero.rank + 1, (int)Math.Min(hero.exp, int.MaxValue)),
    };

    /// <summary>With the piece of that place on.</summary>
    public static HERO_INFO Wearing(HERO_INFO hero, int slot)
    {
        int[] equips = [.. hero.equips];
        equips[slot] = 1;
        return new() { hero_code = hero.hero_code, rank = hero.rank, level = hero.level, equips = equips };
    }
}
