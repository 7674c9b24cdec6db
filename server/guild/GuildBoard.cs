using Tavrin.Packet;

namespace Server;

/// <summary>The board of a guild: whoever visits the guild can read it and write on it.</summary>
public static class GuildBoard
{
    private const int LongestPost = 600;

    /// <summary>The oldest first.</summary>
    public static GET_GUILD_BOARD_RES Read(GET_GUILD_BOARD_REQ request, Turn turn)
    {
        var posts = Chat.Lines(ChannelOf(Guilds.Find(request.guild_uid, turn)), turn);
        posts.Reverse();
        return new() { chats = posts };
    }

    public static WRITE_GUILD_BOARD_RES Write(WRITE_GUILD_BOARD_REQ request, Turn turn)
    {
        var guild = Guilds.Find(request.guild_uid, turn);
        if (request.msg.Trim() is { Length: > 0 } text) Post(guild, turn.Castle, text, turn);
        return new();
    }

    internal static void Post(Guild guild, Castle writer, string text, Turn turn) =>
        Chat.Keep(ChannelOf(guild), writer, PlayerText.Cut(text, LongestPost), turn);

    /// <summary>What was written after a time, the newest first.</summary>
    internal static IEnumerable<string> Since(ulong time, Guild guild, Turn turn) =>
        Chat.Lines(ChannelOf(guild), turn).Where(line => line.time > time).Select(line => line.msg);

    internal static void Clear(Guild guild, Turn turn) => Chat.Clear(ChannelOf(guild), turn);

    /// <summary>Kept like the chat, under a number that no uid ever reaches: the guild's own uid is its chat channel.</summary>
    private static ulong ChannelOf(Guild guild) => ~guild.Uid;
}
