using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The strength of the heroes' party for fights with monsters; it comes back by itself.</summary>
internal static class Energy
{
    public static void Add(Castle castle, int points, Turn turn)
    {
        Settle(castle, turn);
        castle.Dominion.energy += points;
        Tell(castle, turn);
    }

    /// <exception cref="RefusedException">There is too little.</exception>
    public static void Take(Castle castle, int points, Turn turn)
    {
        Settle(castle, turn);
        turn.Require(castle.Dominion.energy >= points, ERRCODE.FAIL_NO_ENERGY);
        castle.Dominion.energy -= points;
        Tell(castle, turn);
    }

    /// <summary>What has come back until now stays, however fast it comes from here on.</summary>
    internal static void Update(Castle castle, Turn turn)
    {
        Settle(castle, turn);
        Tell(castle, turn);
    }

    private static void Settle(Castle castle, Turn turn)
    {
        var rules = turn.RulesOf(castle);
        int most = (int)rules.Ability(AbilityCode.MaxEnergy);
        var (energy, check) = rules.Energy(castle.Dominion.energy, most, castle.Dominion.last_energy_check_datetime, turn.Now);
        (castle.Dominion.energy, castle.Dominion.max_energy) = (energy, most);
        // A full store counts from the moment something is taken.
        castle.Dominion.last_energy_check_datetime = energy >= most ? turn.Now : check;
    }

    private static void Tell(Castle castle, Turn turn) => turn.Push(castle.Uid, new UPDATE_ENERGY_NOTI
    {
        energy = castle.Dominion.energy, max_energy = castle.Dominion.max_energy, last_energy_check_datetime = castle.Dominion.last_energy_check_datetime,
    });
}
