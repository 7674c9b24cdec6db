using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Neighbouring lords as friends: most say yes after a while, unless the asker has just plundered them, and every day they send a
/// ticket for the wheel.
/// </summary>
public static class NeighbourFriends
{
    private const int Soonest = 20, Latest = 180;
    /// <summary>One lord of so many wants to be left alone.</summary>
    private const int Hermits = 5;

    public static void Hear(Friends.Asked asked, Turn turn)
    {
        if (asked.Castle.IsNeighbour)
            turn.Schedule(turn.Now + (ulong)turn.Random.Next(Soonest, Latest), new FriendshipConsidered(asked.Castle.Uid, asked.By.Uid));
    }

    public static void Answer(FriendshipConsidered considered, Turn turn)
    {
        var (lord, asker) = (turn.CastleOf(considered.Lord), turn.CastleOf(considered.Asker));
        if (!Friends.IsAsked(lord, asker)) return;
        if (lord.Uid % Hermits == 0 || Grudges.Holds(lord, asker.Uid, turn)) Friends.Part(lord, asker, turn);
        else
        {
            Friends.Befriend(lord, asker, turn);
            Send(lord, asker, turn);
        }
    }

    public static void Hear(PlayerCame came, Turn turn) => SendAll(turn.CastleOf(came.Uid), turn);

    public static void Hear(DayChanged changed, Turn turn)
    {
        foreach (ulong uid in turn.Game.Players.Playing) SendAll(turn.CastleOf(uid), turn);
    }

    private static void SendAll(Castle player, Turn turn)
    {
        foreach (ulong uid in Friends.Of(player).ToList())
            if (turn.Game.Castles.Look(uid) is { IsNeighbour: true } lord && lord.Relations[player.Uid].TicketDay != Days.Today(turn))
                Send(turn.CastleOf(uid), player, turn);
    }

    private static void Send(Castle lord, Castle player, Turn turn)
    {
        lord.Relations[player.Uid].TicketDay = Days.Today(turn);
        player.Relations[lord.Uid].HasTicket = true;
        Friends.Tell(player, lord.Uid, turn);
    }
}

/// <summary>A lord has thought about it.</summary>
public sealed record FriendshipConsidered(ulong Lord, ulong Asker) : IEvent;
