namespace Tavrin.Packet;

/// <summary>One line of the guild history.</summary>
public partial class GUILD_HISTORY_INFO
{
    public int type;
    public DOMINION_BRIEF_INFO? dominion;
    public ulong history_time;
}

/// <summary>One guild research.</summary>
public partial class GUILD_RESEARCH_INFO
{
    public int code;
    public int level;
    public int exp;
    public int state;
    public ulong start_datetime;
    public ulong end_datetime;
}

public enum GUILD_HISTORY_TYPE
{
    GUILD_HISTORY_TYPE_JOIN = 0,
    GUILD_HISTORY_TYPE_LEAVE = 1,
    GUILD_HISTORY_TYPE_CREATE_RALLY = 2,
    GUILD_HISTORY_TYPE_JOIN_RALLY = 3,
    GUILD_HISTORY_TYPE_LOGIN = 4,
    GUILD_HISTORY_TYPE_CHANGE_RANK_UP = 5,
    GUILD_HISTORY_TYPE_CHANGE_RANK_DOWN = 6,
}

public partial class GET_GUILD_BOARD_REQ : IProtocol
{
    public string authToken = "";
    public ulong guild_uid;
}

public partial class GET_GUILD_BOARD_RES : IProtocol
{
    public int err;
    public List<CHAT_INFO>? chats;
}

public partial class WRITE_GUILD_BOARD_REQ : IProtocol
{
    public string authToken = "";
    public ulong guild_uid;
    public string msg = "";
}

public partial class WRITE_GUILD_BOARD_RES : IProtocol
{
    public int err;
}

public partial class GET_GUILD_HISTORY_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_GUILD_HISTORY_RES : IProtocol
{
    public int err;
    public List<GUILD_HISTORY_INFO>? histories;
}

public partial class BUY_ITEM_IN_GUILD_STORE_REQ : IProtocol
{
    public string authToken = "";
    public int item_code;
    public int item_amount;
}

public partial class BUY_ITEM_IN_GUILD_STORE_RES : IProtocol
{
    public int err;
}

public partial class GET_GUILD_RESEARCH_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_GUILD_RESEARCH_RES : IProtocol
{
    public int err;
    public List<GUILD_RESEARCH_INFO>? researches;
}

public partial class DONATE_GUILD_RESEARCH_REQ : IProtocol
{
    public string authToken = "";
    public int code;
    public int type;
}

public partial class DONATE_GUILD_RESEARCH_RES : IProtocol
{
    public int err;
}
