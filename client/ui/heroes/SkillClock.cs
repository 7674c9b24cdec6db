namespace Tavrin;

public enum SkillPhase { Ready, Running, Resting }

/// <summary>Whether a hero's active skill works, rests or can be set off, and how much of that time is left.</summary>
public readonly record struct SkillClock(SkillPhase Phase, long Left, long Total)
{
    public float Share => Total > 0 ? (float)Left / Total : 0;

    public static SkillClock Of(HERO_ACTIVE_SKILL_INFO skill)
    {
        var me = DataManager.instance!;
        long now = (long)me.GetDBTimestamp(), rest = me.GetSkillCooltime(skill.skill_code, skill.skill_level), rested = (long)skill.last_use_datetime + rest;
        if (now < (long)skill.end_datetime)
        {
            long duration = ScriptManager.GetHeroSkill(skill.skill_code, skill.skill_level)?.Long("duration") ?? 0;
            return new(SkillPhase.Running, Math.Min((long)skill.end_datetime - now, duration), duration);
        }
        return now < rested ? new(SkillPhase.Resting, Math.Min(rested - now, rest), rest) : default;
    }
}
