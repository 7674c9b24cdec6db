/*
 * Runs the timed skill kept on each hero as a code, a level and its times. Use checks that it has
 * rested, sets the times and schedules a SkillDue, which End answers by closing the effect.
 * Abilities.Of asks Works whether the skill counts, so start and end both go through
 * Abilities.Change. Learn refreshes code and level from the tables before a skill is shown, used
 * or reset.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The skill each hero has that works only for a while after the player sets it off, and then rests.</summary>
public static class ActiveSkills
{
    public static void Show(Entering entering, Turn turn) => entering.Castle.Heroes.ForEach(hero => Learn(hero, turn));

    public static USE_HERO_ACTIVE_SKILL_RES Use(USE_HERO_ACTIVE_SKILL_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var hero = Heroes.Find(castle, request.hero_uid);
        turn.Require(hero.state != (int)HERO_STATE.HERO_STATE_PRISONER, ERRCODE.FAIL_PRISONER_CANNOT_USE_SKILL);
        var skill = SkillOf(hero, turn);
        turn.Require(!IsResting(castle, skill, turn), ERRCODE.FAIL_SKILL_IN_COOLTIME);
        int duration = turn.Tables.HeroSkill(skill.skill_code, skill.skill_level)!.Int("duration");
        Abilities.Change(castle, turn, () =>
        {
            // The rest counts from the start of the effect, not its end. Used at 1000 with a
            // duration of 600 and a cooltime of 3600, it works until 1600 and is ready again at
            // 4600.
            skill.last_use_datetime = skill.start_datetime = turn.Now;
            skill.end_datetime = turn.Now + (ulong)duration;
        });
        turn.Schedule(skill.end_datetime, new SkillDue(castle.Uid, hero.hero_uid));
        Heroes.Tell(castle, hero, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
        return new();
    }

    public static RESET_SKILL_COOLTIME_RES Reset(RESET_SKILL_COOLTIME_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var hero = Heroes.Find(castle, request.hero_uid);
        var skill = SkillOf(hero, turn);
        turn.Require(IsResting(castle, skill, turn), ERRCODE.FAIL_ALREADY_RESET_SKILL);
        Stores.Pay(castle, new() { gold = PlayerRules.SkillResetCost }, turn);
        // Wipes only the rest. The end time stays, so an effect that still runs goes on.
        skill.last_use_datetime = 0;
        Heroes.Tell(castle, hero, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
        return new();
    }

    public static void End(SkillDue due, Turn turn)
    {
        var castle = turn.CastleOf(due.Castle);
        // After a reset the skill can be used again while it runs, which leaves an older event
        // behind. If the end moved from 1600 to 1800, the event at 1600 finds a later end and does
        // nothing.
        if (castle.Heroes.Find(hero => hero.hero_uid == due.Hero) is not { active_skill: { } skill } hero || skill.end_datetime > turn.Now) return;
        // It counts up to this second, so the time is taken back only once that is settled.
        Abilities.Change(castle, turn, () => skill.end_datetime = turn.Now - 1);
        Heroes.Tell(castle, hero, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    /// <summary>
    /// The end second itself still counts, which is why End sets the time to one before now.
    /// Without a skill the comparison with null is false.
    /// </summary>
    internal static bool Works(HERO_INFO hero, Turn turn) => hero.active_skill?.end_datetime >= turn.Now;

    /// <summary>Brings the skill to what the hero's rank and level give.</summary>
    internal static void Learn(HERO_INFO hero, Turn turn)
    {
        hero.active_skill ??= new();
        var row = turn.Tables.Hero(hero.hero_code, hero.rank, hero.level);
        // Without a table row the skill stays as it was; if several slots hold an active skill,
        // the last one wins.
        for (int n = 1; row != null && n <= 3; n++)
        {
            int code = row.Int("skill_", n), level = row.Int("skill_level_", n);
            if (level > 0 && turn.Tables.HeroSkill(code, level)?.Int("skill_type") == (int)HERO_SKILL_TYPE.HERO_SKILL_TYPE_ACTIVE)
                (hero.active_skill.skill_code, hero.active_skill.skill_level) = (code, level);
        }
    }

    private static HERO_ACTIVE_SKILL_INFO SkillOf(HERO_INFO hero, Turn turn)
    {
        Learn(hero, turn);
        // A code of 0 means that Learn has found no active skill for this hero.
        turn.Require(hero.active_skill!.skill_code != 0, ERRCODE.FAIL_NO_HERO_SKILL);
        return hero.active_skill;
    }

    private static bool IsResting(Castle castle, HERO_ACTIVE_SKILL_INFO skill, Turn turn) =>
        skill.last_use_datetime + (ulong)turn.RulesOf(castle).SkillCooltime(skill.skill_code, skill.skill_level) > turn.Now;
}

/// <summary>The effect of a hero's skill may have run out.</summary>
public sealed record SkillDue(ulong Castle, ulong Hero) : IEvent;
