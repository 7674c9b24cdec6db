/*
 * Each called rally starts a chain of LordRallies events: Plan schedules one, and Join lets at
 * most one lord in before it plans the next. The chain ends as soon as the rally no longer
 * gathers, is full, or no lord of the guild fits. Call works the other way and opens a rally for a
 * lord. Both take their troops from Muster, which only builds a new list and leaves the castle's
 * own troops unchanged.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Neighbouring lords march with the rallies of their guild, and call one themselves now and then.</summary>
public static class RallyingLords
{
    /// <summary>Five minutes or half an hour.</summary>
    private const int TimeTypes = 2;
    /// <summary>The leader among them.</summary>
    private const int MostTogether = 4;

    public static void Hear(Rallies.Called called, Turn turn) => Plan(called.Rally, turn);

    private static void Plan(Rally rally, Turn turn) => turn.Schedule(turn.Now + (ulong)turn.Random.Next(15, 60), new LordRallies(rally.Uid));

    /// <summary>The nearest who gets there in time comes along with a part of his men.</summary>
    public static void Join(LordRallies rallies, Turn turn)
    {
        if (turn.Game.Rallies.Find(rallies.Rally) is not { Gathers: true } rally || rally.Marches.Count >= MostTogether
            || turn.Game.Guilds.Find(rally.Guild) is not { } guild)
            return;
        long room = Rallies.RoomIn(rally, turn);
        // Men are chosen before the way is timed, since the travel time depends on which troops
        // go. Each lord may fill half of the room left, so that one alone does not take it all.
        var ready = from lord in GuildLords.Of(guild, turn)
                    where lord.Uid != rally.Leader && lord.Dominion.location!.empire_code == rally.Place.empire_code && Marches.Of(lord.Uid, turn).Count == 0
                    let men = Muster(lord, room / 2, turn)
                    where men.Count > 0
                    let way = TimeTo(rally.Place, lord, men, turn)
                    where turn.Now + (ulong)way < rally.SetsOut
                    orderby way
                    select (lord.Uid, men);
        // With no lord ready the default tuple has uid 0, which fails the pattern; nothing more is
        // planned for this rally then.
        if (ready.FirstOrDefault() is not (not 0 and var uid, var troops)) return;
        var joined = turn.CastleOf(uid);
        Rallies.Join(joined, rally.Uid, troops, withHeroes: false, turn);
        if (turn.Game.Castles.Look(rally.Leader) is { IsNeighbour: false } leader) Chatter.SayToGuild("say_join", joined, turn, leader.Dominion.name);
        Plan(rally, turn);
    }

    /// <summary>Against a weaker castle nearby that belongs to nobody's friends.</summary>
    internal static void Call(Castle lord, Guild guild, Turn turn)
    {
        var men = Muster(lord, (long)turn.RulesOf(lord).Ability(AbilityCode.RallyAttackSize), turn);
        if (men.Count == 0 || Marches.Of(lord.Uid, turn).Count > 0 || GuildWars.RalliesOf(guild.Uid, turn).Count > 0) return;
        var from = lord.Dominion.location!;
        // The caller's own men must outweigh the troops at the target's home, without counting on
        // anybody to join.
        var target = Neighbours.All(turn).Where(one => one.Guild?.Uid != guild.Uid && one.Dominion.location!.empire_code == from.empire_code
            && !Protection.Covers(one, turn) && Power.Of(one.TroopsAtHome, turn) < Power.Of(men, turn))
            .MinBy(one => March.Distance(from.tile_x, from.tile_y, one.Dominion.location!.tile_x, one.Dominion.location.tile_y));
        if (target != null) Rallies.Call(lord, Field.At(target.Dominion.location!.Cell(), turn)!, turn.Random.Next(TimeTypes), men, withHeroes: false, turn);
    }

    private static List<TROOP_INFO> Muster(Castle lord, long most, Turn turn)
    {
        most = Math.Min(most, (long)turn.RulesOf(lord).Ability(AbilityCode.MarchSize));
        // At most 40% leave: of 1000 men at home, a limit of 300 gives a share of 0.3, a limit of
        // 900 only 0.4. The 1 avoids dividing by zero in an empty castle.
        double share = Math.Min(0.4, (double)most / Math.Max(1, lord.TroopsAtHome.Sum(one => one.amount)));
        // Rounding down keeps the sum within the limit; two men at 0.4 become none and are
        // dropped.
        return [.. lord.TroopsAtHome.Select(one => new TROOP_INFO { troop_code = one.troop_code, amount = (long)(one.amount * share) })
            .Where(one => one.amount > 0)];
    }

    private static long TimeTo(LOCATION_INFO place, Castle lord, List<TROOP_INFO> men, Turn turn)
    {
        var from = lord.Dominion.location!;
        return March.Time(March.Distance(from.tile_x, from.tile_y, place.tile_x, place.tile_y), turn.RulesOf(lord).TroopsSpeed(men.Counted(), false));
    }
}

/// <summary>A lord looks whether he can join that rally.</summary>
public sealed record LordRallies(ulong Rally) : IEvent;
