using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The watch tower sees attacks on their way; how much it tells of the troops depends on its level.</summary>
public static class Alarms
{
    public static GET_ALARM_LIST_RES List(GET_ALARM_LIST_REQ request, Turn turn)
    {
        var marches = Show(Coming(turn.Castle, turn), turn.Castle, turn);
        return new() { marches = marches, rallies = RalliesOf(marches, turn) };
    }

    // What a player is told before the answer is lost on him: he is not in his castle yet.
    public static void Greet(Entering entering, Turn turn)
    {
        if (Coming(entering.Castle, turn).Count > 0 || entering.Castle.MissedAttack != null) turn.Schedule(turn.Now, new AlarmDue(entering.Castle.Uid));
    }

    public static void Greet(AlarmDue due, Turn turn)
    {
        var castle = turn.CastleOf(due.Castle);
        var coming = Coming(castle, turn);
        if (castle.MissedAttack is { } missed) Tell(castle, NOTI_TYPE.NOTI_TYPE_UPDATE, coming, [missed], turn);
        castle.MissedAttack = null;
        if (coming.Count > 0) Tell(castle, NOTI_TYPE.NOTI_TYPE_NEW, coming, coming, turn);
    }

    /// <summary>An attack has set out, or comes earlier than it did.</summary>
    internal static void Raise(MARCH_INFO march, Turn turn)
    {
        if (!Marches.IsAttackOnWay(march) || Marches.Misses(march, turn)) return;
        var castle = turn.CastleOf(march.target_field_object_uid);
        Tell(castle, NOTI_TYPE.NOTI_TYPE_NEW, Coming(castle, turn), [march], turn);
        GuildWars.Tell(castle, march, NOTI_TYPE.NOTI_TYPE_NEW, turn);
    }

    /// <summary>An attack is over or was called off.</summary>
    internal static void Lower(MARCH_INFO march, bool hasArrived, Turn turn)
    {
        var castle = turn.CastleOf(march.target_field_object_uid);
        var coming = Coming(castle, turn);
        // The alarm counts down to the next attack.
        Tell(castle, coming.Count == 0 ? NOTI_TYPE.NOTI_TYPE_FINISH : NOTI_TYPE.NOTI_TYPE_NEW, coming, [march], turn);
        GuildWars.Tell(castle, march, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
        if (hasArrived && !castle.IsNeighbour && !turn.IsPlaying(castle.Uid) && !Protection.Covers(castle, turn)) castle.MissedAttack = Marches.Seen(march, []);
    }

    internal static List<MARCH_INFO> Coming(Castle castle, Turn turn) =>
        Marches.At(castle.Uid, turn).FindAll(march => Marches.IsAttackOnWay(march) && !Marches.Misses(march, turn));

    private static void Tell(Castle castle, NOTI_TYPE change, List<MARCH_INFO> coming, List<MARCH_INFO> changed, Turn turn)
    {
        var marches = Show(changed, castle, turn);
        turn.Push(castle.Uid, new UPDATE_ALARM_NOTI
        {
            noti_type = (int)change, dominion_uid = castle.Uid, finish_time = coming.Select(march => march.end_datetime).DefaultIfEmpty().Min(),
            marches = marches, rallies = RalliesOf(marches, turn),
        });
    }

    /// <summary>The rallies among the marches as they are shown.</summary>
    private static List<RALLY_INFO> RalliesOf(List<MARCH_INFO> marches, Turn turn)
    {
        var rallies = new List<RALLY_INFO>();
        foreach (var march in marches)
        {
            if (turn.Game.Rallies.Look(march.rally_uid) is not { } rally) continue;
            rallies.Add(Rallies.Show(rally, turn));
            rallies[^1].marches = [march];
        }
        return rallies;
    }

    private static List<MARCH_INFO> Show(List<MARCH_INFO> marches, Castle castle, Turn turn) =>
        [.. marches.OrderBy(march => march.end_datetime).Take(Marches.MostShown).Select(march => Show(march, castle, turn))];

    /// <summary>A rally shows as the march of its leader with the troops of all.</summary>
    internal static MARCH_INFO Show(MARCH_INFO march, Castle castle, Turn turn)
    {
        var troops = Rallies.TroopsWith(march, turn);
        long level = Buildings.LevelOf(castle, BuildingCode.WatchTower);
        return Marches.Seen(march, level >= WatchTower.KnowsTroops ? troops : level >= WatchTower.CountsTroops
            ? [new() { amount = troops.Sum(one => one.amount) }] : []);
    }
}

/// <summary>A player is in his castle now and hears who is on the way to it.</summary>
public sealed record AlarmDue(ulong Castle) : IEvent;
