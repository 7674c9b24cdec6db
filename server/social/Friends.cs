/*
 * Keeps friendships, requests and blocks as entries in the Relations of each castle, under the uid
 * of the other. A request or a friendship is a pair of entries, one on each side, while a block
 * stands only with the one who blocks. The public methods check the present state first, then
 * change it through Befriend, End, Set or Remove. Set and Remove touch one side and tell its
 * player at once, so whatever concerns both must be done twice.
 */
using Tavrin.Packet;

namespace Server;

/// <summary>What one player is to another, seen from his castle. Both sides keep theirs.</summary>
public sealed class Relation
{
    /// <summary>
    /// INVITE stands with the one who asked and INVITED with the one who was asked; FRIEND stands
    /// with both.
    /// </summary>
    public DOMINION_RELATIONS_STATE State { get; set; }
    /// <summary>Their private chat; both sides have the same.</summary>
    public ulong Channel { get; set; }
    /// <summary>The day on which this side last sent the other a ticket.</summary>
    public ulong TicketDay { get; set; }
    /// <summary>A ticket of the other's waits here. There is one at most, however many days he sends one.</summary>
    public bool HasTicket { get; set; }
}

/// <summary>Asking for friendship, answering and ending it.</summary>
public static class Friends
{
    /// <summary>
    /// Counts entries of every state, so open requests and blocks take up room as well as friends.
    /// </summary>
    private const int MostRelations = 500;

    public static void Show(Entering entering, Turn turn) => entering.Answer.relations = List(entering.Castle, turn);

    public static GET_DOMINION_RELATIONS_RES List(GET_DOMINION_RELATIONS_REQ request, Turn turn) => new() { relations = List(turn.Castle, turn) };

    public static ADD_FRIEND_RES Ask(ADD_FRIEND_REQ request, Turn turn)
    {
        var asker = turn.Castle;
        var other = CastleSearch.Named(request.friend_dominion_name, turn) ?? throw new RefusedException(ERRCODE.FAIL_NO_DOMINION);
        turn.Require(other != asker, ERRCODE.FAIL_MY_DOMINION);
        // This is the other's block. The asker's own block of him is found in the switch below and
        // answered with a different error.
        turn.Require(!HasBlocked(other, asker.Uid), ERRCODE.FAIL_BLOCKED);
        // Without an entry the state is null, no case fits, and a new request follows.
        switch (StateOf(asker, other.Uid))
        {
            case DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND: throw new RefusedException(ERRCODE.FAIL_ALREADY_FRIEND);
            case DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITE: throw new RefusedException(ERRCODE.FAIL_ALREADY_INVITE);
            case DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_BLOCKED: throw new RefusedException(ERRCODE.FAIL_ALREADY_BLOCKED);
            // Both want it.
            case DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITED: Befriend(asker, other, turn); return new();
        }
        // All of them must fit into what a player gets on entering his castle.
        turn.Require(asker.Relations.Count < MostRelations && other.Relations.Count < MostRelations, ERRCODE.FAIL_INVALID_PARAMETER);
        Set(asker, other, new() { State = DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITE }, turn);
        Set(other, asker, new() { State = DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITED }, turn);
        // Raised once both entries are set, so IsAsked already holds for whoever hears of it.
        turn.Raise(new Asked(other, asker));
        return new();
    }

    /// <summary>Somebody wants to be a lord's friend.</summary>
    public sealed record Asked(Castle Castle, Castle By) : IEvent;

    /// <summary>
    /// True only while the request is open: accepting, declining or a block replaces or removes the
    /// entry.
    /// </summary>
    internal static bool IsAsked(Castle castle, Castle by) => StateOf(castle, by.Uid) == DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITED;

    public static ACCEPT_FRIEND_RES Accept(ACCEPT_FRIEND_REQ request, Turn turn)
    {
        RequireState(request.target_dominion_uid, DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITED, ERRCODE.FAIL_NOT_INVITED, turn);
        Befriend(turn.Castle, turn.CastleOf(request.target_dominion_uid), turn);
        return new();
    }

    public static DECLINE_FRIEND_RES Decline(DECLINE_FRIEND_REQ request, Turn turn)
    {
        RequireState(request.target_dominion_uid, DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITED, ERRCODE.FAIL_NOT_INVITED, turn);
        // Removes the request on both sides first. A block is then a new entry on this side only,
        // so this player is told FINISH and then NEW, the other just FINISH.
        var other = End(request.target_dominion_uid, turn);
        if (request.is_block != 0) Set(turn.Castle, other, new() { State = DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_BLOCKED }, turn);
        return new();
    }

    public static DELETE_FRIEND_RES Delete(DELETE_FRIEND_REQ request, Turn turn)
    {
        // Must come before End, which reads the entry without checking that there is one.
        RequireFriend(request.friend_dominion_uid, turn);
        End(request.friend_dominion_uid, turn);
        return new();
    }

    public static UNBLOCK_USER_RES Unblock(UNBLOCK_USER_REQ request, Turn turn)
    {
        RequireState(request.target_dominion_uid, DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_BLOCKED, ERRCODE.FAIL_NOT_BLOCKED, turn);
        // Only this side has an entry for a block, so there is nothing to remove or tell on the
        // other.
        Remove(turn.Castle, turn.CastleOf(request.target_dominion_uid), turn);
        return new();
    }

    /// <summary>
    /// Walks the relations themselves and not a copy, so none may be added before the caller is
    /// through.
    /// </summary>
    internal static IEnumerable<ulong> Of(Castle castle) =>
        castle.Relations.Where(one => one.Value.State == DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND).Select(one => one.Key);

    internal static bool HasBlocked(Castle castle, ulong other) => StateOf(castle, other) == DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_BLOCKED;

    /// <returns>What the friend is to the player who asks.</returns>
    internal static Relation RequireFriend(ulong uid, Turn turn) =>
        RequireState(uid, DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND, ERRCODE.FAIL_NO_FRIEND, turn);

    /// <summary>Tells a player how he stands to another now.</summary>
    internal static void Tell(Castle castle, ulong other, Turn turn, NOTI_TYPE change = NOTI_TYPE.NOTI_TYPE_UPDATE) =>
        turn.Push(castle.Uid, new UPDATE_DOMINION_RELATION_NOTI
        {
            noti_type = (int)change,
            relation_info = Show(castle, other, castle.Relations.GetValueOrDefault(other) ?? new(), turn)
        });

    /// <summary>
    /// Checks the player whose turn it is. A missing entry has the state null, which equals no
    /// state asked for, so the lookup below finds its entry. What comes back is the entry itself,
    /// and changes to it stay.
    /// </summary>
    private static Relation RequireState(ulong other, DOMINION_RELATIONS_STATE state, ERRCODE otherwise, Turn turn)
    {
        turn.Require(StateOf(turn.Castle, other) == state, otherwise);
        return turn.Castle.Relations[other];
    }

    /// <summary>
    /// Null means no entry at all, which is different from the first value of the enum.
    /// </summary>
    private static DOMINION_RELATIONS_STATE? StateOf(Castle castle, ulong other) => castle.Relations.GetValueOrDefault(other)?.State;

    /// <summary>
    /// Replaces whatever entries the two had. Both get the same new channel, because Chat finds the
    /// friend by looking for that number in the writer's own relations.
    /// </summary>
    internal static void Befriend(Castle one, Castle other, Turn turn)
    {
        ulong channel = turn.NewUid();
        foreach (var (side, friend) in ((Castle, Castle)[])[(one, other), (other, one)])
            Set(side, friend, new() { State = DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND, Channel = channel }, turn);
    }

    private static void Set(Castle castle, Castle other, Relation relation, Turn turn)
    {
        // Must be asked before the entry is written; afterwards it would be there in any case and
        // each change would go out as UPDATE.
        bool isNew = !castle.Relations.ContainsKey(other.Uid);
        castle.Relations[other.Uid] = relation;
        Tell(castle, other.Uid, turn, isNew ? NOTI_TYPE.NOTI_TYPE_NEW : NOTI_TYPE.NOTI_TYPE_UPDATE);
    }

    /// <summary>
    /// The player must have an entry for this uid, or the lookup throws; the callers have checked
    /// its state before.
    /// </summary>
    private static Castle End(ulong uid, Turn turn)
    {
        var other = turn.CastleOf(uid);
        // The channel is known only from the entry, so the lines go before Part removes it. A mere
        // request has channel 0 and no lines to clear.
        if (turn.Castle.Relations[uid].Channel is not 0 and var channel) Chat.Clear(channel, turn);
        Part(turn.Castle, other, turn);
        return other;
    }

    /// <summary>Neither is anything to the other from now on.</summary>
    internal static void Part(Castle one, Castle other, Turn turn)
    {
        Remove(one, other, turn);
        Remove(other, one, turn);
    }

    /// <summary>
    /// Told after the removal, so the message carries an empty relation with channel 0 and no
    /// tickets.
    /// </summary>
    private static void Remove(Castle castle, Castle other, Turn turn)
    {
        castle.Relations.Remove(other.Uid);
        Tell(castle, other.Uid, turn, NOTI_TYPE.NOTI_TYPE_FINISH);
    }

    private static List<DOMINION_RELATIONS_INFO> List(Castle castle, Turn turn) => [.. castle.Relations.Select(one => Show(castle, one.Key, one.Value, turn))];

    /// <summary>
    /// The other counts as online when last seen exactly now, which is what Presence answers for
    /// someone playing. A waiting ticket is shown as collectable only if this castle can collect
    /// one.
    /// </summary>
    private static DOMINION_RELATIONS_INFO Show(Castle castle, ulong other, Relation relation, Turn turn) => new()
    {
        dominion_brief = turn.CardOf(other), online = Presence.LastSeen(other, turn) == turn.Now ? 1 : 0,
        last_login_datetime = (long)Presence.LastSeen(other, turn),
        state = (int)relation.State, channel_uid = relation.Channel, sent_ticket = relation.TicketDay == Days.Today(turn) ? 1 : 0,
        collect_ticket = relation.HasTicket && Tickets.CanCollect(castle, turn) ? 1 : 0,
    };
}
