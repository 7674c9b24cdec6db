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

    /// <summary>What he is worth then. In the party his own skills strengthen him, and they grow with him.</summary>
    public static HeroStats StatsOf(HERO_INFO risen, HERO_INFO now)
    {
        var me = DataManager.instance!;
        return me.mMyParty.Exists(h => h.hero_uid == now.hero_uid)
            ? new PlayerRules(ScriptManager.instance!.mData, new GrownSkills(me, now, risen)).HeroStat(risen.hero_code, risen.rank, risen.level, risen.equips)
            : me.GetHeroStat(risen);
    }

    /// <summary>The player's abilities with the skills of one hero as they will be.</summary>
    sealed class GrownSkills(IAbilities abilities, HERO_INFO now, HERO_INFO then) : IAbilities
    {
        public bool TryGet(int type, int code, out float value)
        {
            bool known = abilities.TryGet(type, code, out value);
            float gain = Given(then, type, code) - Given(now, type, code);
            value += gain;
            return known || gain != 0;
        }

        static float Given(HERO_INFO hero, int type, int code) => PartyBoosts.Of([hero])
            .Where(boost => boost.Skill.Int("type_1") == type && boost.Skill.Int("ability_1") == code).Sum(static boost => (float)boost.Skill.Real("value_1"));
    }

    /// <summary>With the piece of that place on.</summary>
    public static HERO_INFO Wearing(HERO_INFO hero, int slot)
    {
        int[] equips = [.. hero.equips];
        equips[slot] = 1;
        return new() { hero_code = hero.hero_code, rank = hero.rank, level = hero.level, equips = equips };
    }
}
