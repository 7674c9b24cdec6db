using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Marches on their way and at work. Their records are stored as they travel; of troops that march, the castle keeps the number only.</summary>
public static partial class Marches
{
    /// <summary>A march has reached its target; whoever knows its type lets it work there or sends it home.</summary>
    public sealed record Arrived(MARCH_INFO March) : IEvent;

    /// <summary>A march is home; its troops and what it carries are with the castle again.</summary>
    public sealed record CameHome(MARCH_INFO March) : IEvent;

    /// <summary>Sends troops, and the hero party if wanted, from one castle to another. Whether it may is asked before.</summary>
    internal static MARCH_INFO SetOut(Castle from, ulong targetCastle, MARCH_TYPE type, List<TROOP_INFO> troops, bool withHeroes, Turn turn)
    {
        var target = turn.CastleOf(targetCastle);
        var march = new MARCH_INFO
        {
            march_uid = turn.NewUid(), march_type = (int)type, start_dominion_info = from.Card(), target_dominion_info = target.Card(),
            target_field_object_uid = targetCastle, start_loc = from.Dominion.location, target_loc = target.Dominion.location,
            troops = troops, resources = new(), reward_items = [], with_hero = withHeroes ? 1 : 0,
        };
        Army.Change(from, turn, () => troops.ForEach(one => Army.Add(from.TroopsAtHome, (int)one.troop_code, -one.amount)));
        Leave(march, MARCH_STATE.MARCH_STATE_TO_TARGET, from, turn);
        Tell(march, NOTI_TYPE.NOTI_TYPE_NEW, turn);
        return march;
    }

    /// <summary>Turns a march back from where it is now.</summary>
    internal static void SendHome(MARCH_INFO march, Turn turn)
    {
        (march.start_loc, march.target_loc) = (march.target_loc, march.start_loc);
        Leave(march, MARCH_STATE.MARCH_STATE_RETURN, turn.CastleOf(march.start_dominion_info!.uid), turn);
        Tell(march, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    public static void Arrive(MarchDue due, Turn turn)
    {
        if (Find(due.March, turn) is not { } march || march.end_datetime > turn.Now) return;
        if (march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET) turn.Raise(new Arrived(march));
        else if (march.march_state == (int)MARCH_STATE.MARCH_STATE_RETURN) ComeHome(march, turn);
    }

    private static void ComeHome(MARCH_INFO march, Turn turn)
    {
        var castle = turn.CastleOf(march.start_dominion_info!.uid);
        turn.Database.Execute($"DELETE FROM march WHERE uid = {march.march_uid}");
        march.march_state = (int)MARCH_STATE.MARCH_STATE_FINISHED;
        Army.Change(castle, turn, () => march.troops!.ForEach(one => Army.Add(castle.TroopsAtHome, (int)one.troop_code, one.amount)));
        Tell(march, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
        turn.Raise(new CameHome(march));
    }

    private static void Leave(MARCH_INFO march, MARCH_STATE state, Castle owner, Turn turn)
    {
        var (from, to) = (march.start_loc!, march.target_loc!);
        march.march_state = (int)state;
        march.speed = turn.RulesOf(owner).TroopsSpeed(march.troops!.Select(one => new Troop((int)one.troop_code, one.amount)), march.with_hero == 1);
        long time = March.Time(March.Distance(from.tile_x, from.tile_y, to.tile_x, to.tile_y), march.speed);
        march.start_datetime = march.last_update_datetime = turn.Now;
        march.end_datetime = turn.Now + (ulong)Math.Max(time, 1);
        Store(march, turn);
        turn.Schedule(march.end_datetime, new MarchDue(march.march_uid));
    }

    private static void Tell(MARCH_INFO march, NOTI_TYPE change, Turn turn)
    {
        turn.Push(march.start_dominion_info!.uid, new UPDATE_MY_MARCH_NOTI { noti_type = (int)change, march = march });
        turn.PushToAll(new UPDATE_MARCH_NOTI { noti_type = (int)change, march = march });
    }
}

/// <summary>A march may have come to the end of its way; it has not when it was turned back or hurried.</summary>
public sealed record MarchDue(ulong March) : IEvent;
