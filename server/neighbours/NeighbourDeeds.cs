using Rules;

namespace Server;

/// <summary>What neighbouring lords have done out of sight, so that the boards are full and a place on them is earned.</summary>
internal static class NeighbourDeeds
{
    /// <summary>Days of such deeds that a lord of each level has behind him.</summary>
    private const int DaysALevel = 6;

    public static void Found(Castle lord, Turn turn) => Add(lord, lord.Card().level * DaysALevel, turn);

    /// <param name="days">How many of them to make up for.</param>
    public static void Add(Castle lord, int days, Turn turn)
    {
        int level = lord.Card().level;
        // Some like to fight, others to hunt.
        double temper = 0.5 + lord.Uid % 11 / 10.0;
        int Some(double aDay) => (int)(days * aDay * (0.7 + 0.6 * turn.Random.NextDouble()));
        void Count(int kind, int amount) => lord.Deeds[kind] = lord.Deeds.GetValueOrDefault(kind) + amount;
        int won = Some(0.25 * temper), lost = Some(0.15 * temper), force = level * level * 4;
        Count(QuestKind.TroopsBeaten, won * force);
        Count(QuestKind.MonstersCaught, Some(1.5 / temper));
        lord.BattlesWon += won;
        lord.BattlesLost += lost;
        lord.SoldiersLost += lost * force;
        lord.HeroesCaught += Some(0.02 * level * temper / 10);
        lord.HeroesPutToWork += Some(0.01 * level * temper / 10);
    }
}
