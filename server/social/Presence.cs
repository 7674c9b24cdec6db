using Tavrin.Packet;

namespace Server;

/// <summary>Friends and guild members hear when a player comes and goes.</summary>
public static class Presence
{
    public static void Hear(PlayerCame came, Turn turn) => Tell(came.Uid, true, turn);
    public static void Hear(PlayerLeft left, Turn turn) => Tell(left.Uid, false, turn);

    /// <summary>Now, for who is here.</summary>
    internal static ulong LastSeen(ulong uid, Turn turn) =>
        turn.Game.Castles.Look(uid)! is { IsNeighbour: false } castle ? turn.IsPlaying(uid) ? turn.Now : castle.LastSeen : GuildLords.LastSeen(uid, turn);

    private static void Tell(ulong uid, bool isHere, Turn turn)
    {
        var castle = turn.CastleOf(uid);
        castle.LastSeen = turn.Now;
        int online = isHere ? 1 : 0;
        foreach (ulong friend in Friends.Of(castle)) turn.Push(friend, new UPDATE_FRIEND_ONOFF_NOTI { dominion_uid = uid, online = online });
        if (Guilds.Of(castle, turn) is not { } guild) return;
        foreach (ulong member in guild.Ranks.Keys.Where(member => member != uid)) turn.Push(member, new UPDATE_GUILDMEMBER_ONOFF_NOTI { dominion_uid = uid, online = online });
    }
}
