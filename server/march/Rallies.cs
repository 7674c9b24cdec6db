/*
 * Carries a guild's joint attack from its call to its battle. Start checks a request and hands it
 * to Call, which stores the rally, puts the leader's march in first and schedules a RallyDue for
 * its departure. Joiners travel to the leader's castle and reach Wait through Arrive. SetOut, run
 * by that event or by Hurry, sends those present against the target or disbands the rally, and
 * Together ends it when its marches are wanted for the battle. While Rally.Ends is 0 the rally
 * gathers, and only then can it be joined, cancelled or hurried.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What members of a guild order of their rallies.</summary>
public static class Rallies
{
    /// <summary>
    /// Counts the leader's own march, so at most five others can join him.
    /// </summary>
    private const int MostMarches = 6;

    /// <summary>A rally waits for those who join it.</summary>
    public sealed record Called(Rally Rally) : IEvent;

    public static START_RALLY_RES Start(START_RALLY_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // The upper bound guards the index into March.RallyTimes, which Call uses without a check
        // of its own. With four entries, say, 0 to 3 would pass.
        turn.Require(request.march_type == (int)MARCH_TYPE.MARCH_TYPE_ATTACK && request.rally_time_type >= 0
            && request.rally_time_type < March.RallyTimes.Count, ERRCODE.FAIL_INVALID_PARAMETER);
        turn.Require(request.target?.empire_code == castle.Dominion.location!.empire_code, ERRCODE.FAIL_NO_CONTINENT);
        var target = Field.At(request.target!.Cell(), turn) ?? throw new RefusedException(ERRCODE.FAIL_NO_FIELD_OBJECT);
        MarchOrders.CastleOn(target, turn);
        Call(castle, target, request.rally_time_type, request.troops, request.include_hero == 1, turn);
        return new();
    }

    /// <exception cref="RefusedException">The castle has no guild, or may not attack there.</exception>
    internal static Rally Call(Castle castle, FIELD_OBJECT_INFO target, int timeType, List<TROOP_INFO>? troops, bool withHeroes, Turn turn)
    {
        var guild = Guilds.Of(castle, turn) ?? throw new RefusedException(ERRCODE.FAIL_NO_GUILD);
        Battles.Check(castle, turn.CastleOf(target.field_object_uid), turn);
        var rally = new Rally
        {
            Uid = turn.NewUid(), Guild = guild.Uid, Leader = castle.Uid, Target = target.field_object_uid, TimeType = timeType,
            Place = castle.Dominion.location!, Goal = target.location!, Since = turn.Now, SetsOut = turn.Now + (ulong)March.RallyTimes[timeType],
        };
        turn.Game.Rallies.Add(rally.Uid, rally);
        // The leader's march is already where the rally gathers, so it goes straight to Wait and
        // skips the journey that joiners make. It has to join first, because later code takes the
        // first entry of rally.Marches for the leader's.
        Wait(Join(castle, rally, target, troops, withHeroes, turn), rally, turn);
        turn.Schedule(rally.SetsOut, new RallyDue(rally.Uid));
        GuildHistory.Note(guild, GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_CREATE_RALLY, castle.Uid, turn);
        GuildWars.Tell(rally, NOTI_TYPE.NOTI_TYPE_NEW, turn);
        turn.Raise(new Called(rally));
        return rally;
    }

    public static JOIN_RALLY_RES Join(JOIN_RALLY_REQ request, Turn turn)
    {
        Join(turn.Castle, request.rally_uid, request.troops, request.include_hero == 1, turn);
        return new();
    }

    /// <exception cref="RefusedException">The rally is not one of his guild, has set out, or is full.</exception>
    internal static void Join(Castle castle, ulong uid, List<TROOP_INFO>? troops, bool withHeroes, Turn turn)
    {
        var rally = Find(uid, castle, turn);
        turn.Require(rally.Place.empire_code == castle.Dominion.location!.empire_code, ERRCODE.FAIL_NO_CONTINENT);
        // For now the march is bound for what stands at the leader's place; SetOut replaces this
        // with the real target.
        var march = Join(castle, rally, Field.At(rally.Place.Cell(), turn)!, troops, withHeroes, turn);
        Marches.Begin(march, MARCH_STATE.MARCH_STATE_TO_RALLY, castle, turn);
        GuildHistory.Note(Guilds.Of(castle, turn)!, GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_JOIN_RALLY, castle.Uid, turn);
        GuildWars.Tell(rally, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    /// <summary>How many soldiers may join yet.</summary>
    internal static long RoomIn(Rally rally, Turn turn)
    {
        // Takes the leader's ability and subtracts the troops of all marches, those still on the
        // way included: an ability of 50,000 with marches of 20,000 and 12,500 leaves 17,500. The
        // result can fall below zero if the ability drops later, so RoomWith cuts it off at 0.
        var marches = MarchesOf(rally, turn);
        return marches.Count >= MostMarches ? 0 : (long)turn.RulesOf(turn.CastleOf(rally.Leader)).Ability(AbilityCode.RallyAttackSize)
            - marches.SelectMany(one => one.troops!).Sum(one => one.amount);
    }

    /// <summary>The same for the rally that a lord gathers now; 0 when he has none.</summary>
    internal static long RoomWith(ulong leader, Turn turn) =>
        turn.CastleOf(leader).Guild is { } guild && GuildWars.RalliesOf(guild.Uid, turn).Find(rally => rally.Gathers && rally.Leader == leader) is { } own
            ? Math.Max(RoomIn(own, turn), 0) : 0;

    private static MARCH_INFO Join(Castle castle, Rally rally, FIELD_OBJECT_INFO goal, List<TROOP_INFO>? troops, bool withHeroes, Turn turn)
    {
        var marches = MarchesOf(rally, turn);
        turn.Require(marches.Count < MostMarches && !marches.Exists(one => one.start_dominion_info!.uid == castle.Uid), ERRCODE.FAIL_MAX_MARCH_IN_RALLY);
        Marches.RequireSlot(castle, turn);
        Marches.CheckTroops(castle, troops, turn);
        if (withHeroes) Marches.CheckHeroes(castle, turn);
        // Summed as decimal, so that huge amounts in a request cannot overflow the total before it
        // is compared.
        turn.Require(troops!.Sum(one => (decimal)one.amount) <= RoomIn(rally, turn), ERRCODE.FAIL_MAX_TROOPS_IN_RALLY);
        // Protection is given up only after the checks above, so a castle that they refuse keeps
        // it.
        Protection.GiveUp(castle, turn);
        var march = Marches.Muster(castle, goal, MARCH_TYPE.MARCH_TYPE_ATTACK, troops!, withHeroes, turn);
        (march.rally_uid, march.target_march_uid) = (rally.Uid, rally.Marches.FirstOrDefault());
        // Added after target_march_uid was set from the first entry: the leader's own march finds
        // the list empty and gets 0, each later one gets the uid at its head.
        rally.Marches.Add(march.march_uid);
        return march;
    }

    public static CANCEL_RALLY_RES Cancel(CANCEL_RALLY_REQ request, Turn turn)
    {
        var rally = LedByAsker(request.rally_uid, turn);
        Disband(rally, NOTI_TYPE.NOTI_TYPE_CANCEL, turn);
        return new() { rally_uid = rally.Uid };
    }

    public static INSTANT_RALLY_START_RES Hurry(INSTANT_RALLY_START_REQ request, Turn turn)
    {
        var rally = LedByAsker(request.rally_uid, turn);
        turn.Require(turn.RulesOf(turn.Castle).Ability(AbilityCode.InstantRallyMarch) != 0, ERRCODE.FAIL_NO_AUTH_VIP);
        // Nobody pays for a rally that could not set out. It waits on: the castle may be open again in time.
        var target = turn.CastleOf(rally.Target);
        turn.Require(IsThere(target, rally), ERRCODE.FAIL_NO_FIELD_OBJECT);
        Battles.Check(turn.Castle, target, turn);
        Stores.Pay(turn.Castle, new() { gold = March.InstantRallyPrice }, turn);
        SetOut(rally, turn);
        return new();
    }

    public static GET_RALLY_LIST_RES List(GET_RALLY_LIST_REQ request, Turn turn) =>
        new() { rallies = turn.Castle.Guild is { } guild ? GuildWars.RalliesOf(guild.Uid, turn).ConvertAll(rally => Show(rally, turn)) : [] };

    /// <summary>
    /// Filters the guild's list by who marches, so a rally that the player leads is included
    /// through his own march.
    /// </summary>
    public static GET_MY_RALLY_LIST_RES Mine(GET_MY_RALLY_LIST_REQ request, Turn turn) => new()
    {
        rallies = [.. List(new GET_RALLY_LIST_REQ(), turn).rallies!.Where(rally => rally.marches!.Exists(march => march.start_dominion_info!.uid == turn.Uid))],
    };

    public static void SetOut(RallyDue due, Turn turn)
    {
        // Does nothing when the rally was disbanded or has already set out, so an event left over
        // after Hurry has no effect.
        if (turn.Game.Rallies.Find(due.Rally) is { Gathers: true } rally && rally.SetsOut <= turn.Now) SetOut(rally, turn);
    }

    private static void SetOut(Rally rally, Turn turn)
    {
        var target = turn.CastleOf(rally.Target);
        var present = MarchesOf(rally, turn);
        // Marches still on the way are taken off both lists, so that neither the attack nor
        // Disband below deals with them again. FindAll makes a list of its own, which lets the
        // loop remove from present.
        foreach (var late in present.FindAll(march => march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_RALLY))
        {
            present.Remove(late);
            rally.Marches.Remove(late.march_uid);
            Marches.SendHomeInVain(late, turn);
        }
        if (!IsThere(target, rally) || Protection.Covers(target, turn) || Guilds.AreTogether(rally.Leader, target.Uid, turn))
        {
            present.ForEach(march => Marches.TellInVain(march, rally.Goal, turn));
            Disband(rally, NOTI_TYPE.NOTI_TYPE_CANCEL, turn);
            return;
        }
        // The slowest march sets the pace for all, so that they arrive together: of 1.5, 1.2 and
        // 2.0 it is 1.2.
        float speed = present.Min(march => Marches.SpeedOf(march, turn.CastleOf(march.start_dominion_info!.uid), turn));
        foreach (var march in present)
        {
            (march.target_field_object_uid, march.target_dominion_info, march.start_loc, march.target_loc) =
                (target.Uid, target.Card(), rally.Place, rally.Goal);
            Marches.Begin(march, MARCH_STATE.MARCH_STATE_TO_TARGET, turn.CastleOf(march.start_dominion_info!.uid), turn, speed, NOTI_TYPE.NOTI_TYPE_UPDATE);
        }
        (rally.Since, rally.SetsOut, rally.Ends) = (turn.Now, turn.Now, present[0].end_datetime);
        // A nonzero Ends has just switched Gathers off, which closes the rally to joining,
        // cancelling and hurrying. The first march present is the leader's, and it alone raises
        // the alarm for the whole rally.
        Alarms.Raise(present[0], turn);
        GuildWars.Tell(rally, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    /// <summary>The castle has not moved since the rally was called.</summary>
    private static bool IsThere(Castle target, Rally rally) => target.Dominion.location!.Cell() == rally.Goal.Cell();

    /// <summary>A march is where its rally gathers, or has come too late.</summary>
    internal static void Arrive(MARCH_INFO march, Turn turn)
    {
        var rally = turn.Game.Rallies.Find(march.rally_uid)!;
        march.start_loc = march.target_loc;
        Wait(march, rally, turn);
        GuildWars.Tell(rally, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    private static void Wait(MARCH_INFO march, Rally rally, Turn turn)
    {
        // Read before the state is overwritten. Only the leader's march comes here without a
        // journey, straight from Call; a joiner's comes through Arrive and is an update. That is
        // why the heroes of a new march are those of rally.Leader.
        bool isNew = march.march_state == (int)MARCH_STATE.MARCH_STATE_NONE;
        march.march_state = (int)MARCH_STATE.MARCH_STATE_IN_RALLY;
        (march.start_datetime, march.last_update_datetime, march.end_datetime) = (turn.Now, turn.Now, rally.SetsOut);
        Marches.Store(march, turn);
        if (isNew && march.with_hero == 1) Marches.TellHeroes(turn.CastleOf(rally.Leader), turn);
        Marches.Tell(march, isNew ? NOTI_TYPE.NOTI_TYPE_NEW : NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    /// <summary>All that march with this one to the same battle, the leader's first. The rally has done its work then.</summary>
    internal static List<MARCH_INFO> Together(MARCH_INFO march, Turn turn)
    {
        // A march without a rally fights alone. For a rally this works once: End removes it, and a
        // lookup for another of its marches would then find nothing.
        if (march.rally_uid == 0) return [march];
        var rally = turn.Game.Rallies.Find(march.rally_uid)!;
        var marches = MarchesOf(rally, turn);
        End(rally, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
        return marches;
    }

    /// <summary>
    /// Adds up the rally's troops by kind: 300 and 200 of one code in two marches become one entry
    /// of 500. Without a rally the march's own list is returned, not a copy, so changing it changes
    /// the march.
    /// </summary>
    internal static List<TROOP_INFO> TroopsWith(MARCH_INFO march, Turn turn) => march.rally_uid != 0 && turn.Game.Rallies.Look(march.rally_uid) is { } rally
        ? [.. MarchesOf(rally, turn).SelectMany(one => one.troops!).GroupBy(one => one.troop_code)
            .Select(kind => new TROOP_INFO { troop_code = kind.Key, amount = kind.Sum(one => one.amount) })]
        : march.troops!;

    /// <summary>
    /// Used only before the rally has set out, so the leader's march is still at home and simply
    /// ends, while the others have a way back, even those who had not arrived yet.
    /// </summary>
    private static void Disband(Rally rally, NOTI_TYPE change, Turn turn)
    {
        var marches = MarchesOf(rally, turn);
        End(rally, change, turn);
        foreach (var march in marches)
        {
            if (march.start_dominion_info!.uid == rally.Leader) Marches.End(march, turn);
            else Marches.SendHome(march, turn);
        }
    }

    private static void End(Rally rally, NOTI_TYPE change, Turn turn)
    {
        GuildWars.Tell(rally, change, turn);
        turn.Game.Rallies.Remove(rally.Uid);
    }

    /// <summary>Nobody leaves his guild while he marches with it.</summary>
    public static void Hear(Membership.Leaving leaving, Turn turn) =>
        turn.Require(!Marches.Of(leaving.Castle.Uid, turn).Exists(march => march.rally_uid != 0), ERRCODE.FAIL_CANNOT_LEAVE_GUILD_IN_RALLY);

    /// <summary>
    /// Keeps the order of rally.Marches and drops uids whose march no longer exists, so the result
    /// can be shorter than that list.
    /// </summary>
    internal static List<MARCH_INFO> MarchesOf(Rally rally, Turn turn) =>
        rally.Marches.ConvertAll(uid => Marches.Find(uid, turn)!).FindAll(march => march != null);

    internal static RALLY_INFO Show(Rally rally, Turn turn) => new()
    {
        rally_uid = rally.Uid, rally_time_type = rally.TimeType,
        rally_state = (int)(rally.Gathers ? RALLY_STATE.RALLY_STATE_RALLY : RALLY_STATE.RALLY_STATE_MARCH),
        march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK, start_dominion_info = turn.CardOf(rally.Leader), target_dominion_info = turn.CardOf(rally.Target),
        target_field_object_uid = rally.Target, march_datetime = rally.SetsOut, last_update_datetime = rally.Since, end_datetime = rally.Ends,
        start_loc = rally.Place, target_loc = rally.Goal, marches = MarchesOf(rally, turn),
    };

    /// <exception cref="RefusedException">There is none that still gathers in his guild.</exception>
    private static Rally Find(ulong uid, Castle castle, Turn turn) => turn.Game.Rallies.Find(uid) is { Gathers: true } rally && rally.Guild == castle.Guild?.Uid
        ? rally : throw new RefusedException(ERRCODE.FAIL_NO_RALLY);

    private static Rally LedByAsker(ulong uid, Turn turn)
    {
        var rally = Find(uid, turn.Castle, turn);
        turn.Require(rally.Leader == turn.Uid, ERRCODE.FAIL_NO_GUILD_AUTH);
        return rally;
    }
}
