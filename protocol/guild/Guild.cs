namespace Tavrin.Packet;

/// <summary>A guild in full.</summary>
public partial class GUILD_INFO
{
    public ulong guild_uid;
    public string name = "";
    public string tag = "";
    public string emblem_code = "";
    public int num_member;
    public int max_member;
    public string lang_code = "";
    public ulong power;
    public string guild_desc = "";
    public ulong exp;
    public int level;
    public int state;
    public DOMINION_BRIEF_INFO? leader_dominion;
    public int continent_code;
    public int join_type;
    public string nation_code = "";
    public ulong chat_channel_uid;
}

/// <summary>The card of a guild in a list.</summary>
public partial class GUILD_BRIEF_INFO
{
    public ulong guild_uid;
    public string name = "";
    public string tag = "";
    public string emblem_code = "";
    public int num_member;
    public int max_member;
    public string lang_code = "";
    public ulong power;
    public int level;
    public int continent_code;
    public string nation_code = "";
}

/// <summary>One member of a guild.</summary>
public partial class GUILD_MEMBER_INFO
{
    public DOMINION_BRIEF_INFO? brief_info;
    public int rank;
    public int online;
    public long last_login_datetime;
}

public enum GUILD_STATE
{
    GUILD_STATE_LIVE = 0,
    GUILD_STATE_DISMISSED = 99,
}

public enum GUILD_JOIN_TYPE
{
    GUILD_JOIN_TYPE_JOIN = 0,
    GUILD_JOIN_TYPE_APPROVE = 1,
}

public enum GUILD_MEMBER_STATE
{
    GUILD_MEMBER_STATE_REQUEST = 0,
    GUILD_MEMBER_STATE_MEMBER = 1,
}

public partial class GET_GUILD_REQ : IProtocol
{
    public string authToken = "";
    public ulong guild_uid;
}

public partial class GET_GUILD_RES : IProtocol
{
    public int err;
    public GUILD_INFO? guild;
}

public partial class GET_MY_GUILD_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_GUILD_RES : IProtocol
{
    public int err;
    public GUILD_INFO? my_guild;
    public List<GUILD_MEMBER_INFO>? guild_members;
}

public partial class GET_GUILD_LIST_REQ : IProtocol
{
    public string authToken = "";
    public string search_txt = "";
    public int num_page;
}

public partial class GET_GUILD_LIST_RES : IProtocol
{
    public int err;
    public string search_txt = "";
    public int num_page;
    public List<GUILD_BRIEF_INFO>? guilds;
}

public partial class GET_GUILD_MEMBERS_REQ : IProtocol
{
    public string authToken = "";
    public ulong guild_uid;
}

public partial class GET_GUILD_MEMBERS_RES : IProtocol
{
    public int err;
    public List<GUILD_MEMBER_INFO>? guild_members;
}

public partial class GET_MY_GUILD_MEMBERS_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_GUILD_MEMBERS_RES : IProtocol
{
    public int err;
    public List<GUILD_MEMBER_INFO>? guild_members;
}

public partial class UPDATE_GUILD_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public GUILD_INFO? guild;
}

public partial class UPDATE_MY_GUILD_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public ulong dominion_uid;
    public GUILD_INFO? guild_info;
    public int[] num = new int[5];
}

public partial class UPDATE_GUILD_POINT_NOTI : IProtocol
{
    public int err;
    public ulong uid;
    public ulong guild_point;
}

public partial class UPDATE_GUILDMEMBER_ONOFF_NOTI : IProtocol
{
    public int err;
    public ulong dominion_uid;
    public int online;
}
