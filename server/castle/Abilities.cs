/*
 * Sums a castle's abilities from its present state on each call and stores no total. Code that
 * alters a source of them does so inside Change, which settles stores and energy, runs the change
 * and then pushes the newly summed list. Altering a source outside it would let the new rates
 * count for time already past.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What buildings, research, heroes, captives at work, VIP and boosts give a castle.</summary>
internal static class Abilities
{
    public static AbilityTotals Of(Castle castle, Turn turn)
    {
        var totals = new AbilityTotals(turn.Tables);
        foreach (var building in castle.Buildings)
            totals.AddBuilding((int)building.building_code, (int)building.level);
        foreach (var research in castle.Researches)
            totals.AddResearch(research.research_code, research.research_level);
        // End times are not looked at: a buff counts until it is off the list. Boosts.End removes
        // it through Change, so the time before is still settled with it.
        foreach (var buff in castle.Buffs)
            totals.AddBoostItem(buff.buff_item_code);
        foreach (var hero in Heroes.PartyOf(castle))
        {
            var row = turn.Tables.Hero(hero.hero_code, hero.rank, hero.level);
            // Only passive skills are taken from the three slots. Active ones are added below
            // while they run, whether or not the hero is in the party.
            for (int n = 1; row != null && n <= 3; n++)
                if (turn.Tables.HeroSkill(row.Int("skill_", n), row.Int("skill_level_", n))?.Int("skill_type") == (int)HERO_SKILL_TYPE.HERO_SKILL_TYPE_PASSIVE)
                    totals.AddSkill(row.Int("skill_", n), row.Int("skill_level_", n));
        }
        foreach (var hero in castle.Heroes.Where(hero => ActiveSkills.Works(hero, turn)))
            totals.AddSkill(hero.active_skill!.skill_code, hero.active_skill.skill_level);
        foreach (var captive in castle.Captives.Where(one => one.Works))
            totals.Add(captive.BoostCode, AbilityType.Percent, captive.BoostValue);
        if (VipRules.IsActive(castle.Dominion.vip_end_datetime, turn.Now))
            totals.AddVip(castle.Dominion.vip_level);
        return totals;
    }

    /// <summary>
    /// Changes something that gives abilities. What was produced so far, and the energy that came back, is settled by the
    /// old ones first; the player gets the new ones.
    /// </summary>
    public static void Change(Castle castle, Turn turn, Action change)
    {
        // Both must run before the change, as they reckon with whatever Of finds at that moment.
        Stores.Settle(castle, turn);
        Energy.Update(castle, turn);
        change();
        turn.Push(castle.Uid, new UPDATE_ABILITY_NOTI
        {
            uid = castle.Uid,
            dominion = castle.Dominion,
            wealth = castle.Wealth,
            abilities = List(castle, turn),
        });
    }

    public static List<ABILITY_INFO> List(Castle castle, Turn turn) =>
        [.. Of(castle, turn).Entries.Select(entry => new ABILITY_INFO { ability_code = entry.Code, type = entry.Type, value = entry.Value })];
}
