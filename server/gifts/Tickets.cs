using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Every day a player can send each friend a ticket for the lucky wheel.</summary>
public static class Tickets
{
    public static SEND_TICKET_RES Send(SEND_TICKET_REQ request, Turn turn)
    {
        var relation = Friends.RequireFriend(request.friend_dominion_uid, turn);
        turn.Require(relation.TicketDay != Days.Today(turn), ERRCODE.FAIL_ALREADY_SENT_TICKET);
        relation.TicketDay = Days.Today(turn);
        var friend = turn.CastleOf(request.friend_dominion_uid);
        friend.Relations[turn.Uid].HasTicket = true;
        Friends.Tell(friend, turn.Uid, turn);
        return new();
    }

    public static COLLECT_TICKET_RES Collect(COLLECT_TICKET_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var relation = Friends.RequireFriend(request.friend_dominion_uid, turn);
        turn.Require(relation.HasTicket, ERRCODE.FAIL_NO_COLLECT_TICKET);
        turn.Require(CanCollect(castle, turn), ERRCODE.FAIL_EXCEED_COLLECT_TICKET);
        castle.Tickets = new(Days.Today(turn), CollectedToday(castle, turn) + 1);
        relation.HasTicket = false;
        if (!CanCollect(castle, turn)) TellWaiting(castle, turn);
        Inventory.Give(castle, ItemCode.NormalWheelTicket, 1, turn);
        return new();
    }

    /// <summary>Tickets beyond the day's limit wait; nobody is called to the statue for them.</summary>
    internal static bool CanCollect(Castle castle, Turn turn) => CollectedToday(castle, turn) < turn.RulesOf(castle).Ability(AbilityCode.LimitTicketAmount);

    private static int CollectedToday(Castle castle, Turn turn) => castle.Tickets.Day == Days.Today(turn) ? castle.Tickets.Collected : 0;

    private static void TellWaiting(Castle castle, Turn turn)
    {
        foreach (ulong friend in Friends.Of(castle).Where(friend => castle.Relations[friend].HasTicket)) Friends.Tell(castle, friend, turn);
    }

    /// <summary>The friends to whom a ticket was sent yesterday can get another, and tickets that waited can be collected.</summary>
    public static void Renew(DayChanged changed, Turn turn)
    {
        foreach (var castle in turn.Game.Players.Playing.Select(turn.CastleOf))
            foreach (ulong friend in Friends.Of(castle).Where(friend => castle.Relations[friend] is var relation
                && (relation.HasTicket || relation.TicketDay + 1 == Days.Today(turn))))
                Friends.Tell(castle, friend, turn);
    }
}

/// <summary>The tickets collected in one day.</summary>
public readonly record struct TicketCount(ulong Day, int Collected);
