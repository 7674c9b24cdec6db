namespace Rules;

/// <summary>What one soldier is worth in a battle.</summary>
/// <param name="Siege">Points he takes off a wall in each round.</param>
public readonly record struct TroopStats(float Attack, float Defense, float Hp, float Siege);

/// <summary>Soldiers of one kind and one castle in a battle.</summary>
public sealed class Fighters(int code, long amount, TroopStats stats)
{
    public int Code => code;
    public long Amount => amount;
    public TroopStats Stats => stats;
    public long Fallen => (long)(amount - Left);
    internal double Left { get; set; } = amount;
}

/// <summary>A wall in a battle. Its strength counts as far as it still stands.</summary>
/// <param name="Attack">What the defenders' attack is multiplied by behind a whole wall.</param>
public readonly record struct WallStats(float Durability, float Most, float Attack, float Defense);

/// <summary>
/// Two armies strike at each other round by round, all at the same moment, until one gives up. Nothing is left to
/// chance.
/// </summary>
public static class Battle
{
    private const int Rounds = 40;
    /// <summary>An army gives up when no more than this share of it stands.</summary>
    private const double Courage = 0.3;
    /// <summary>A hero strikes like that many soldiers of his attack.</summary>
    private const int HeroStrength = 5;

    /// <param name="attackingHeroes">Attack of all heroes on that side.</param>
    /// <returns>Whether the attackers have won, and what the wall has lost.</returns>
    public static (bool AttackersWon, float WallDamage) Fight(
        IReadOnlyCollection<Fighters> attackers, IReadOnlyCollection<Fighters> defenders, WallStats wall, long attackingHeroes = 0, long defendingHeroes = 0)
    {
        double durability = wall.Durability;
        for (int round = 0; round < Rounds; round++)
        {
            double standing = wall.Most > 0 ? durability / wall.Most : 0;
            double onDefenders = Strike(attackers, attackingHeroes, 1, defenders, 1 + (wall.Defense - 1) * standing);
            double onAttackers = Strike(defenders, defendingHeroes, 1 + (wall.Attack - 1) * standing, attackers, 1);
            durability = Math.Max(0, durability - attackers.Sum(one => one.Left * one.Stats.Siege));
            Suffer(defenders, onDefenders);
            Suffer(attackers, onAttackers);
            if (HasGivenUp(attackers)) break;
            if (HasGivenUp(defenders)) return (true, Lost());
        }
        return (false, Lost());

        // A wall breaks by whole points, as the player reads and mends them.
        float Lost() => MathF.Min(MathF.Ceiling((float)(wall.Durability - durability)), wall.Durability);
    }

    // The harder a blow is against the armour it meets, the more of it gets through.
    private static double Strike(IReadOnlyCollection<Fighters> side, long heroes, double strength, IReadOnlyCollection<Fighters> enemies, double cover)
    {
        double standing = enemies.Sum(one => one.Left);
        if (standing <= 0) return 0;
        double armour = enemies.Sum(one => one.Left * one.Stats.Defense) / standing * cover;
        return side.Sum(one => one.Left * Through(one.Stats.Attack * strength, armour)) + HeroStrength * Through(heroes * strength, armour);
    }

    internal static double Through(double attack, double armour) => attack > 0 ? attack * attack / (attack + armour) : 0;

    private static void Suffer(IReadOnlyCollection<Fighters> side, double damage)
    {
        double standing = side.Sum(one => one.Left);
        foreach (var one in side.Where(one => one.Left > 0))
            one.Left = Math.Max(0, one.Left - damage * one.Left / standing / Math.Max(one.Stats.Hp, 1));
    }

    private static bool HasGivenUp(IReadOnlyCollection<Fighters> side) => side.Sum(one => one.Left) <= Courage * side.Sum(one => one.Amount);
}
