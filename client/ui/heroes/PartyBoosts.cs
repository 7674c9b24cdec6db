/*
 * Collects the passive skills at work in a party and draws them one to a row. PartyBoosts.Of reads
 * each hero's design row for his rank and level and pairs him with each learnt passive skill;
 * UIHeroesPartyBoost.Set then shows one such pair.
 */
namespace Tavrin;

/// <summary>What one skill of a party's hero does all the time.</summary>
public readonly record struct PartyBoost(HERO_INFO Hero, DesignRow Skill);

public static class PartyBoosts
{
    /// <summary>In the order of the party and of each hero's skills.</summary>
    public static List<PartyBoost> Of(List<HERO_INFO> party)
    {
        var boosts = new List<PartyBoost>();
        foreach (var hero in party)
        {
            // A hero without a design row adds nothing, and the others still count.
            if (ScriptManager.GetHeroes(hero.hero_code, hero.rank, hero.level) is not { } row) continue;
            for (int n = 1; n <= 3; n++)
            {
                // Level 0 stands for a skill not learnt yet, which is passed over before any
                // lookup.
                int level = row.Int("skill_level_", n);
                // Active skills and those with an empty ability_1 are left out, so Set has an
                // ability to describe in each boost from this list.
                if (level > 0 && ScriptManager.GetHeroSkill(row.Int("skill_", n), level) is { } skill
                    && skill.Int("skill_type") == (int)HERO_SKILL_TYPE.HERO_SKILL_TYPE_PASSIVE && skill.Int("ability_1") != 0) boosts.Add(new(hero, skill));
            }
        }
        return boosts;
    }
}

/// <summary>One such boost: whose it is and what it gives.</summary>
public sealed class UIHeroesPartyBoost : Component
{
    [FromTemplate] UITexture _texHeroIcon = null!, _texSkill = null!;
    [FromTemplate] UISprite _sprFrame = null!;
    [FromTemplate] UILabel _lblSkill = null!, _lblBoost = null!;

    public void Set(PartyBoost boost)
    {
        var skill = boost.Skill;
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(boost.Hero.hero_code);
        _sprFrame.SpriteName = Common.NewGetHeroRankSpriteSmallFrameName(boost.Hero.rank);
        _texSkill.MainTexture = Common.GetSkillTexture(skill.Int("code"));
        _lblSkill.Text = Game.Text(skill.Text("name_code"));
        _lblBoost.Text = ScriptManager.GetAbilityDesc(skill.Int("ability_1"), skill.Int("type_1"), (float)skill.Real("value_1"));
    }
}
