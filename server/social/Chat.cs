using System.Text.Json;
using Tavrin.Packet;

namespace Server;

/// <summary>The continent's chat. A line comes back to its writer like to everybody else.</summary>
public static class Chat
{
    private const int LogLength = 50, LongestLine = 600;

    public static void Say(CHAT_REQ request, Turn turn)
    {
        string line = PlayerText.Cut(request.msg, LongestLine).Trim();
        if (line.Length == 0 || request.channel_uid != Continent.ChatChannel) return;
        var said = new CHAT_INFO { from_dominion = turn.Castle.Card(), msg = line, time = turn.Now };
        turn.Database.Execute($"INSERT INTO chat (channel, doc) VALUES ({request.channel_uid}, {JsonSerializer.Serialize(said, Documents.Default.CHAT_INFO)})");
        turn.PushToAll(new CHAT_NOTI { channel_uid = request.channel_uid, chat_info = said });
    }

    /// <summary>The newest line first. Players without a guild ask for channel 0, which nobody writes to.</summary>
    public static GET_CHAT_LOG_RES Log(GET_CHAT_LOG_REQ request, Turn turn) => new()
    {
        channel_uid = request.channel_uid,
        chats = turn.Database.Query($"SELECT doc FROM chat WHERE channel = {request.channel_uid} ORDER BY id DESC LIMIT {LogLength}",
            row => JsonSerializer.Deserialize(row.GetString(0), Documents.Default.CHAT_INFO)!),
    };
}
