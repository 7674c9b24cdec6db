namespace Server;

/// <summary>Whoever was beaten in his own castle does no favours to the one who did it, until he has got over it.</summary>
public static class Grudges
{
    private const ulong Lasts = 7 * Days.Length;

    public static void Hear(Battles.Over battle, Turn turn)
    {
        if (!battle.AttackerWon || !battle.Defender.IsNeighbour || battle.Attacker.IsNeighbour) return;
        foreach (ulong old in battle.Defender.Grudges.Keys.Where(one => !Holds(battle.Defender, one, turn)).ToList()) battle.Defender.Grudges.Remove(old);
        battle.Defender.Grudges[battle.Attacker.Uid] = turn.Now;
    }

    internal static bool Holds(Castle lord, ulong player, Turn turn) => lord.Grudges.TryGetValue(player, out ulong since) && since + Lasts > turn.Now;
}
