using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Now and then a neighbour marches on a player's castle. Only on one who is there to hear of it, once a day at
/// most, and with so few that an army and a wall in fair order stand against them.
/// </summary>
public static class Raids
{
    /// <summary>Until then a castle has been asked to build wall, barracks and hospital.</summary>
    private const int FirstLevel = 6;
    /// <summary>Seconds a raid is seen coming: enough to train, to mend the wall or to call for protection.</summary>
    private const int Warning = 600;
    private const int Hour = 3600;
    /// <summary>
    /// Strength of a raid against the whole army, also the part that is away: who calls his men home in time wins, who
    /// leaves the walls empty may not. And the least part of his men a lord sets out with.
    /// </summary>
    private const float Timid = 0.25f, Bold = 0.7f, FewestMen = 0.05f;

    public static void Plan(PlayerCame came, Turn turn)
    {
        var castle = turn.CastleOf(came.Uid);
        if (turn.Game.Neighbours && castle.NextRaid <= turn.Now) PlanWithin(300, Hour / 2, castle, turn);
    }

    public static void SetOut(RaidDue due, Turn turn)
    {
        var castle = turn.CastleOf(due.Castle);
        // Who comes back later is given a new time then.
        if (!turn.Game.Neighbours || castle.NextRaid != turn.Now || !turn.IsPlaying(castle.Uid)) return;
        if (Buildings.LevelOf(castle, BuildingCode.Castle) < FirstLevel || Protection.Covers(castle, turn) || FindRaider(castle, turn) is not { } raider)
        {
            PlanWithin(2 * Hour, 4 * Hour, castle, turn);
            return;
        }
        var (from, to) = (raider.Dominion.location!, castle.Dominion.location!);
        float speed = March.SpeedFor(March.Distance(from.tile_x, from.tile_y, to.tile_x, to.tile_y), Warning);
        Marches.SetOut(raider, Field.At(to.Cell(), turn)!, MARCH_TYPE.MARCH_TYPE_ATTACK, Muster(raider, castle, turn),
            withHeroes: raider.Party.Count > 0, turn, topSpeed: speed);
        PlanWithin(20 * Hour, 30 * Hour, castle, turn);
    }

    private static void PlanWithin(int soonest, int latest, Castle castle, Turn turn)
    {
        castle.NextRaid = turn.Now + (ulong)turn.Random.Next(soonest, latest);
        turn.Schedule(castle.NextRaid, new RaidDue(castle.Uid));
    }

    /// <summary>One of the strongest whose castles do not stand above the player's.</summary>
    private static Castle? FindRaider(Castle castle, Turn turn)
    {
        int level = castle.Card().level;
        Castle[] able = [.. Neighbours.All(turn).Where(one => Continent.Of(one) == Continent.Of(castle) && !Guilds.AreTogether(one.Uid, castle.Uid, turn)
            && one.Card().level <= level && one.TroopsAtHome.Count > 0 && Marches.Of(one.Uid, turn).Count == 0)
            .OrderByDescending(one => one.Card().level).Take(4)];
        return able.Length > 0 ? turn.CastleOf(able[turn.Random.Next(able.Length)].Uid) : null;
    }

    private static List<TROOP_INFO> Muster(Castle raider, Castle castle, Turn turn)
    {
        // The first one teaches.
        double boldness = castle.BattlesWon + castle.BattlesLost == 0 ? Timid : Timid + (Bold - Timid) * turn.Random.NextDouble();
        double share = Math.Clamp(boldness * Power.Of(castle.Troops, turn) / Power.Of(raider.TroopsAtHome, turn), FewestMen, 1);
        return raider.TroopsAtHome.ConvertAll(one => new TROOP_INFO { troop_code = one.troop_code, amount = (long)Math.Ceiling(one.amount * share) });
    }
}

/// <summary>A raid on that castle was planned for now.</summary>
public sealed record RaidDue(ulong Castle) : IEvent;
