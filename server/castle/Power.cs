/*
 * Keeps a castle's stored power equal to the sum of the "power" values in the design rows of its
 * buildings, researches and troops. It is counted anew each time, never adjusted by a difference.
 * Events for a building or a research go through Update, which stores and pushes only a changed
 * figure; entering stores it without a push.
 */
using Tavrin.Packet;

namespace Server;

/// <summary>The power of a castle: what its buildings, its knowledge and its troops are worth.</summary>
public static class Power
{
    public static void Count(Buildings.Built built, Turn turn) => Update(built.Castle, turn);
    public static void Count(Researches.Learned learned, Turn turn) => Update(learned.Castle, turn);
    public static void Count(Entering entering, Turn turn) => entering.Castle.Dominion.power = Of(entering.Castle, turn);

    internal static void Update(Castle castle, Turn turn)
    {
        ulong power = Of(castle, turn);
        if (castle.Dominion.power == power) return;
        castle.Dominion.power = power;
        turn.Push(castle.Uid, new UPDATE_POWER_NOTI { uid = castle.Uid, power = power });
    }

    /// <summary>
    /// A level without a design row adds 0, and buildings at level 0 are not looked up.
    /// </summary>
    private static ulong Of(Castle castle, Turn turn) => (ulong)(
        castle.Buildings.Where(one => one.level > 0).Sum(one => turn.Tables.Building((int)one.building_code, (int)one.level)?.Long("power") ?? 0)
        + castle.Researches.Sum(one => turn.Tables.Research(one.research_code, one.research_level)?.Long("power") ?? 0)
        + Of(castle.Troops, turn));

    /// <summary>
    /// A unit's power counts per soldier: 100 soldiers of power 3 add 300.
    /// </summary>
    internal static long Of(List<TROOP_INFO> troops, Turn turn) => troops.Sum(one => (turn.Tables.Unit((int)one.troop_code)?.Long("power") ?? 0) * one.amount);
}
