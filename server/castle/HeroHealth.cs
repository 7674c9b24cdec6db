using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Monsters wound heroes, and the wounds heal by themselves. Only wounds are kept, so that a hero who was whole stays so
/// when he grows stronger.
/// </summary>
public static class HeroHealth
{
    public static void Show(Entering entering, Turn turn) => Show(entering.Castle, entering.Castle.Heroes, turn);

    /// <summary>The record tells how the hero was when he was last hurt or mended; players count on from there.</summary>
    internal static void Show(Castle castle, IEnumerable<HERO_INFO> heroes, Turn turn)
    {
        // What a castle can do takes long to sum up.
        var rules = turn.RulesOf(castle);
        foreach (var hero in heroes)
        {
            int most = rules.HeroStat(hero.hero_code, hero.rank, hero.level, hero.equips).MaxHp;
            bool isHurt = castle.Wounds.TryGetValue(hero.hero_uid, out var wound);
            hero.hp = isHurt ? Left(most, wound.Lost) : most;
            if (isHurt) hero.last_check_datetime = wound.At;
        }
    }

    /// <summary>Hit points at this moment.</summary>
    internal static int Of(Castle castle, HERO_INFO hero, Turn turn) => Left(Stats(castle, hero, turn).MaxHp, LostBy(castle, hero, turn));

    private static int Left(int most, double lost) => Math.Max(most - (int)lost, Math.Min(most, 1));

    internal static void Hurt(Castle castle, HERO_INFO hero, int points, Turn turn) => Set(castle, hero, LostBy(castle, hero, turn) + points, turn);

    /// <exception cref="RefusedException">The hero is whole.</exception>
    internal static void Mend(Castle castle, HERO_INFO hero, long points, Turn turn)
    {
        double lost = LostBy(castle, hero, turn);
        turn.Require(lost >= 1, ERRCODE.FAIL_HERO_MAX_HP);
        Set(castle, hero, lost - points, turn);
        Heroes.Tell(castle, hero, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    private static void Set(Castle castle, HERO_INFO hero, double lost, Turn turn)
    {
        // Nobody is worse off than without strength.
        lost = Math.Min(lost, Stats(castle, hero, turn).MaxHp);
        if (lost > 0) castle.Wounds[hero.hero_uid] = new(lost, turn.Now);
        else castle.Wounds.Remove(hero.hero_uid);
    }

    private static double LostBy(Castle castle, HERO_INFO hero, Turn turn) => castle.Wounds.TryGetValue(hero.hero_uid, out var wound)
        ? Math.Max(wound.Lost - PlayerRules.Elapsed(wound.At, turn.Now) * turn.RulesOf(castle).HpAnHour(Stats(castle, hero, turn)) / 3600, 0) : 0;

    internal static Hunter AsHunter(Castle castle, HERO_INFO hero, Turn turn)
    {
        var stats = Stats(castle, hero, turn);
        return new(Of(castle, hero, turn), stats.Attack, stats.Defense);
    }

    private static HeroStats Stats(Castle castle, HERO_INFO hero, Turn turn) =>
        turn.RulesOf(castle).HeroStat(hero.hero_code, hero.rank, hero.level, hero.equips);
}

/// <summary>Hit points a hero had lost at a moment.</summary>
public readonly record struct Wound(double Lost, ulong At);
