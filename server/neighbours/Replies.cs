using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// A player who says something is not left without an answer for ever. Lords don't understand what he said, so they only let
/// him know that they heard it, or pass on something useful.
/// </summary>
public static class Replies
{
    private const int Soonest = 30, Latest = 240;
    /// <summary>Seconds before a lord answers in the same channel again: a friend, and one of many.</summary>
    private const ulong FriendRests = 1200, CrowdRests = 3 * 3600;

    public static void Hear(Chat.Said said, Turn turn)
    {
        if (turn.Game.Neighbours && FindSpeaker(said.Castle, said.Channel, turn) is { } lord)
            turn.Schedule(turn.Now + (ulong)turn.Random.Next(Soonest, Latest), new ReplyDue(lord.Uid, said.Castle.Uid, said.Channel));
    }

    public static void Answer(ReplyDue due, Turn turn)
    {
        var (lord, player) = (turn.CastleOf(due.Lord), turn.CastleOf(due.Player));
        // He may have left the guild meanwhile, or lost the friend.
        if (!Chat.Hears(due.Channel, player, turn, out var hearers) || !Chat.Hears(due.Channel, lord, turn, out _)) return;
        ulong rests = player.Relations.GetValueOrDefault(lord.Uid)?.Channel == due.Channel ? FriendRests : CrowdRests;
        var lines = Chat.Lines(due.Channel, turn);
        if (lines.Exists(line => line.time + rests > turn.Now && IsReply(line, lines))) return;
        if (turn.Random.Next(4) > 0 || GoodPlaces.Find(player, turn) is not { } place || !Chatter.Say("say_place", lord, due.Channel, hearers, 0, turn, place))
            Chatter.Say("say_reply", lord, due.Channel, hearers, 0, turn);
    }

    /// <summary>Lords also name places unasked: that is an answer only soon after a player's own words.</summary>
    private static bool IsReply(CHAT_INFO line, List<CHAT_INFO> lines) => KeyedText.TryRead(line.msg, out string key, out _)
        && (key.StartsWith("say_reply", StringComparison.Ordinal) || key.StartsWith("say_place", StringComparison.Ordinal)
            && lines.Exists(asked => asked.time + Soonest <= line.time && line.time < asked.time + Latest && !KeyedText.TryRead(asked.msg, out _, out _)));

    /// <summary>The friend himself, or in a larger company somebody who is there.</summary>
    private static Castle? FindSpeaker(Castle player, ulong channel, Turn turn)
    {
        if (player.Relations.FirstOrDefault(one => one.Value.Channel == channel) is { Key: not 0 and var friend })
            return turn.Game.Castles.Look(friend) is { IsNeighbour: true } lord && !Grudges.Holds(lord, player.Uid, turn) ? lord : null;
        if (channel == player.Guild?.Uid) return Chatter.FindMate(player, turn);
        return channel == Continent.Of(player).ChatChannel ? Chatter.FindNeighbour(player, turn) : null;
    }
}

/// <summary>A lord has read what a player said in a channel.</summary>
public sealed record ReplyDue(ulong Lord, ulong Player, ulong Channel) : IEvent;
