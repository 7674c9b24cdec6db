/*
 * Turns the coming and going of players into a time on their castle and messages to others. Both
 * events run through Note, which stamps LastSeen and then lets Tell push to friends and guild.
 */
using Tavrin.Packet;

namespace Server;

/// <summary>Friends and guild members hear when a lord comes and goes.</summary>
public static class Presence
{
    public static void Hear(PlayerCame came, Turn turn) => Note(came.Uid, true, turn);
    public static void Hear(PlayerLeft left, Turn turn) => Note(left.Uid, false, turn);

    /// <summary>Now, for who is here.</summary>
    internal static ulong LastSeen(ulong uid, Turn turn)
    {
        // The uid must belong to a known castle; a null here fails on the next line.
        var castle = turn.Game.Castles.Look(uid)!;
        return castle.IsNeighbour ? Watches.LastSeen(castle, turn.Now) : turn.IsPlaying(uid) ? turn.Now : castle.LastSeen;
    }

    private static void Note(ulong uid, bool isHere, Turn turn)
    {
        var castle = turn.CastleOf(uid);
        castle.LastSeen = turn.Now;
        Tell(castle, isHere, turn);
    }

    internal static void Tell(Castle castle, bool isHere, Turn turn)
    {
        int online = isHere ? 1 : 0;
        turn.Push(Friends.Of(castle), new UPDATE_FRIEND_ONOFF_NOTI { dominion_uid = castle.Uid, online = online });
        // Without a guild, or when it is not found, only the friends hear.
        if (castle.Guild is { } badge && turn.Game.Guilds.Look(badge.Uid) is { } guild)
            turn.Push(guild.Ranks.Keys.Where(member => member != castle.Uid), new UPDATE_GUILDMEMBER_ONOFF_NOTI { dominion_uid = castle.Uid, online = online });
    }
}
