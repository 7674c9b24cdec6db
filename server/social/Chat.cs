using System.Text.Json;
using Tavrin.Packet;

namespace Server;

/// <summary>The channels of the continent, of guilds, rooms and friends. A line comes back to its writer like to everybody else.</summary>
public static class Chat
{
    private const int LogLength = 50, LongestLine = 600, MostTalks = 150;

    /// <summary>A player has said something that the others of the channel can read.</summary>
    public sealed record Said(Castle Castle, ulong Channel) : IEvent;

    public static void Say(CHAT_REQ request, Turn turn)
    {
        string line = KeyedText.Plain(PlayerText.Cut(request.msg, LongestLine)).Trim();
        if (line.Length == 0 || !Hears(request.channel_uid, turn.Castle, turn, out var hearers)) return;
        Spread(request.channel_uid, turn.Castle, line, hearers, turn);
        turn.Raise(new Said(turn.Castle, request.channel_uid));
    }

    internal static void Spread(ulong channel, Castle writer, string line, IEnumerable<ulong> hearers, Turn turn) =>
        turn.Push(hearers, new CHAT_NOTI { channel_uid = channel, chat_info = Keep(channel, writer, line, turn) });

    /// <summary>The newest line first. Players without a guild ask for channel 0, which nobody writes to.</summary>
    public static GET_CHAT_LOG_RES Log(GET_CHAT_LOG_REQ request, Turn turn) => new()
    {
        channel_uid = request.channel_uid,
        chats = Hears(request.channel_uid, turn.Castle, turn, out _) ? Lines(request.channel_uid, turn) : [],
    };

    public static GET_NUM_ONLINE_RES Count(GET_NUM_ONLINE_REQ request, Turn turn) =>
        new() { num_online = turn.Game.Players.Playing.Count() + Watches.CountPresent(Continent.Of(turn.Castle), turn) };

    /// <summary>Friends with whom something was said, the latest talk first.</summary>
    public static GET_PERSONAL_CHAT_LIST_RES ListPersonal(GET_PERSONAL_CHAT_LIST_REQ request, Turn turn)
    {
        var talks = new List<CHAT_PERSONAL_INFO>();
        foreach (ulong friend in Friends.Of(turn.Castle))
        {
            ulong channel = turn.Castle.Relations[friend].Channel;
            if (turn.Database.Value<string>($"SELECT doc FROM chat WHERE channel = {channel} ORDER BY id DESC LIMIT 1") is not { } doc) continue;
            var last = JsonSerializer.Deserialize(doc, Documents.Default.CHAT_INFO)!;
            talks.Add(new() { channel_uid = channel, dominion_info = turn.CardOf(friend), last_message = last.msg, last_update_datetime = last.time });
        }
        // So many fit into one answer, however long their last lines are.
        return new() { chat_personals = [.. talks.OrderByDescending(talk => talk.last_update_datetime).Take(MostTalks)] };
    }

    /// <summary>Stores a line; the oldest go.</summary>
    internal static CHAT_INFO Keep(ulong channel, Castle writer, string line, Turn turn)
    {
        var said = new CHAT_INFO { from_dominion = writer.Card(), msg = line, time = turn.Now };
        turn.Database.Execute($"INSERT INTO chat (channel, doc) VALUES ({channel}, {JsonSerializer.Serialize(said, Documents.Default.CHAT_INFO)})");
        turn.Database.Execute($"""
            DELETE FROM chat WHERE channel = {channel}
            AND id <= (SELECT id FROM chat WHERE channel = {channel} ORDER BY id DESC LIMIT 1 OFFSET {LogLength})
            """);
        return said;
    }

    /// <summary>What was kept of a channel, the newest first.</summary>
    internal static List<CHAT_INFO> Lines(ulong channel, Turn turn) =>
        turn.Database.Query($"SELECT doc FROM chat WHERE channel = {channel} ORDER BY id DESC LIMIT {LogLength}",
            row => JsonSerializer.Deserialize(row.GetString(0), Documents.Default.CHAT_INFO)!);

    /// <summary>Nobody uses the channel any more.</summary>
    internal static void Clear(ulong channel, Turn turn) => turn.Database.Execute($"DELETE FROM chat WHERE channel = {channel}");

    /// <param name="hearers">All who belong to it, whether they are there or not; of a continent only who is there.</param>
    /// <returns>Whether a castle belongs to the channel.</returns>
    internal static bool Hears(ulong channel, Castle castle, Turn turn, out IEnumerable<ulong> hearers)
    {
        if (channel == 0) hearers = [];
        else if (channel == Continent.Of(castle).ChatChannel)
        {
            hearers = turn.Game.Players.Playing.Where(one => Continent.Of(turn.Game.Castles.Look(one)!).ChatChannel == channel);
            return true;
        }
        else if (castle.Guild?.Uid == channel) hearers = Guilds.Of(castle, turn)!.Ranks.Keys;
        else if (castle.Relations.FirstOrDefault(one => one.Value.Channel == channel) is { Key: not 0 and var friend }) hearers = [castle.Uid, friend];
        else hearers = ChatRooms.Players(channel, turn);
        return hearers.Contains(castle.Uid);
    }
}
