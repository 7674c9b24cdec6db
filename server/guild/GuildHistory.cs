/*
 * Keeps a log of a guild's events in guild.History, newest first and at most 100 long. Note writes
 * an entry, called by the Hear methods here and by Membership when a rank changes. List shows the
 * log to a member of the guild.
 */
using Tavrin.Packet;

namespace Server;

/// <summary>Who came, went, rose, fell, marched out or just looked in.</summary>
public static class GuildHistory
{
    private const int Longest = 100;

    public static GET_GUILD_HISTORY_RES List(GET_GUILD_HISTORY_REQ request, Turn turn) => new()
    {
        histories = [.. Guilds.OfAsker(turn).History.Select(deed =>
            new GUILD_HISTORY_INFO { type = deed.Type, dominion = turn.CardOf(deed.Castle), history_time = deed.Time })],
    };

    internal static void Note(Guild guild, GUILD_HISTORY_TYPE type, ulong castle, Turn turn)
    {
        // New entries go in at the front, so the cut at the end takes the oldest.
        guild.History.Insert(0, new((int)type, castle, turn.Now));
        if (guild.History.Count > Longest) guild.History.RemoveRange(Longest, guild.History.Count - Longest);
    }

    public static void Hear(Membership.Joined joined, Turn turn) => Note(joined.Guild, GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_JOIN, joined.Castle.Uid, turn);
    public static void Hear(Membership.Leaving leaving, Turn turn) =>
        Note(leaving.Guild, GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_LEAVE, leaving.Castle.Uid, turn);

    /// <summary>One line a day for each member.</summary>
    public static void Hear(PlayerCame came, Turn turn)
    {
        const int Login = (int)GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_LOGIN;
        if (Guilds.Of(turn.CastleOf(came.Uid), turn) is not { } guild) return;
        // Dividing by Days.Length turns the time into a day number, so a second visit on the same
        // day finds the first one's entry and adds nothing.
        if (guild.History.Exists(deed => deed.Type == Login && deed.Castle == came.Uid && deed.Time / Days.Length == Days.Today(turn))) return;
        Note(guild, GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_LOGIN, came.Uid, turn);
    }
}
