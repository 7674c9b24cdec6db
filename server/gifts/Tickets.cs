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
        var today = castle.Tickets.Day == Days.Today(turn) ? castle.Tickets : new(Days.Today(turn), 0);
        turn.Require(today.Collected < turn.RulesOf(castle).Ability(AbilityCode.LimitTicketAmount), ERRCODE.FAIL_EXCEED_COLLECT_TICKET);
        castle.Tickets = today with { Collected = today.Collected + 1 };
        relation.HasTicket = false;
        Inventory.Give(castle, ItemCode.NormalWheelTicket, 1, turn);
        return new();
    }

    /// <summary>The friends to whom a ticket was sent yesterday can get another.</summary>
    public static void Renew(DayChanged changed, Turn turn)
    {
        foreach (var castle in turn.Game.Players.Playing.Select(turn.CastleOf))
            foreach (ulong friend in Friends.Of(castle).Where(friend => castle.Relations[friend].TicketDay + 1 == Days.Today(turn)))
                Friends.Tell(castle, friend, turn);
    }
}

/// <summary>The tickets collected in one day.</summary>
public readonly record struct TicketCount(ulong Day, int Collected);
