/*
 * Carries chat lines, chat logs, the number of players online and the list of private
 * conversations. Channels are named by channel_uid throughout, and a CHAT_INFO is the same whether
 * it arrives alone in CHAT_NOTI or in a log.
 */
namespace Tavrin.Packet;

/// <summary>One line of a chat, or of the guild board.</summary>
public partial class CHAT_INFO
{
    public DOMINION_BRIEF_INFO? from_dominion;
    public string msg = "";
    public ulong time;
}

/// <summary>One private conversation of the player.</summary>
public partial class CHAT_PERSONAL_INFO
{
    /// <summary>
    /// The value to put into CHAT_REQ or GET_CHAT_LOG_REQ to write in or read this conversation.
    /// </summary>
    public ulong channel_uid;
    public DOMINION_BRIEF_INFO? dominion_info;
    public string last_message = "";
    public ulong last_update_datetime;
}

/// <summary>
/// The messages here carry a channel_uid and no type, so these values can't stand in for it.
/// </summary>
public enum CHANNEL_TYPE
{
    CHANNEL_TYPE_WORLD = 0,
    CHANNEL_TYPE_CONTINENT = 1,
    CHANNEL_TYPE_GUILD = 2,
    CHANNEL_TYPE_ROOM = 3,
    CHANNEL_TYPE_PRIVATE = 4,
    CHANNEL_TYPE_GUILD_BOARD = 5,
}

public partial class CHAT_REQ : IProtocol
{
    public string authToken = "";
    public ulong channel_uid;
    public string msg = "";
}

public partial class CHAT_NOTI : IProtocol
{
    public int err;
    public ulong channel_uid;
    public CHAT_INFO? chat_info;
}

public partial class GET_CHAT_LOG_REQ : IProtocol
{
    public string authToken = "";
    public ulong channel_uid;
}

public partial class GET_CHAT_LOG_RES : IProtocol
{
    public int err;
    /// <summary>
    /// CHAT_INFO doesn't name its channel, so this tells which log the lines belong to.
    /// </summary>
    public ulong channel_uid;
    public List<CHAT_INFO>? chats;
}

public partial class GET_NUM_ONLINE_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_NUM_ONLINE_RES : IProtocol
{
    public int err;
    public int num_online;
}

public partial class GET_PERSONAL_CHAT_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_PERSONAL_CHAT_LIST_RES : IProtocol
{
    public int err;
    /// <summary>
    /// Null until filled, so test it before walking through.
    /// </summary>
    public List<CHAT_PERSONAL_INFO>? chat_personals;
}
