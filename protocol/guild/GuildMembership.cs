namespace Tavrin.Packet;

public partial class CREATE_GUILD_REQ : IProtocol
{
    public string authToken = "";
    public string guild_name = "";
    public string guild_tag = "";
    public string emblem_code = "";
    public string lang_code = "";
    public string nation_code = "";
}

public partial class CREATE_GUILD_RES : IProtocol
{
    public int err;
}

public partial class JOIN_GUILD_REQ : IProtocol
{
    public string authToken = "";
    public ulong guild_uid;
}

public partial class JOIN_GUILD_RES : IProtocol
{
    public int err;
    public GUILD_INFO? my_guild;
}

public partial class LEAVE_GUILD_REQ : IProtocol
{
    public string authToken = "";
}

public partial class LEAVE_GUILD_RES : IProtocol
{
    public int err;
}

public partial class DISMISS_GUILD_REQ : IProtocol
{
    public string authToken = "";
}

public partial class DISMISS_GUILD_RES : IProtocol
{
    public int err;
}

public partial class FIRE_GUILD_MEMBER_REQ : IProtocol
{
    public string authToken = "";
    public ulong dominion_uid;
}

public partial class FIRE_GUILD_MEMBER_RES : IProtocol
{
    public int err;
}

public partial class CHANGE_MY_GUILD_RANK_UP_REQ : IProtocol
{
    public string authToken = "";
    public ulong dominion_uid;
}

public partial class CHANGE_MY_GUILD_RANK_UP_RES : IProtocol
{
    public int err;
}

public partial class CHANGE_MY_GUILD_RANK_DOWN_REQ : IProtocol
{
    public string authToken = "";
    public ulong dominion_uid;
}

public partial class CHANGE_MY_GUILD_RANK_DOWN_RES : IProtocol
{
    public int err;
}

public partial class GET_GUILD_INVITATION_LIST_REQ : IProtocol
{
    public string authToken = "";
    public int num_page;
}

public partial class GET_GUILD_INVITATION_LIST_RES : IProtocol
{
    public int err;
    public int num_page;
    public List<GUILD_BRIEF_INFO>? guilds;
}

public partial class ACCEPT_GUILD_INVITATION_REQ : IProtocol
{
    public string authToken = "";
    public ulong guild_uid;
}

public partial class ACCEPT_GUILD_INVITATION_RES : IProtocol
{
    public int err;
}

public partial class DECLINE_GUILD_INVITATION_REQ : IProtocol
{
    public string authToken = "";
    public ulong guild_uid;
}

public partial class DECLINE_GUILD_INVITATION_RES : IProtocol
{
    public int err;
}

public partial class SEARCH_DOMINION_FOR_INVITE_REQ : IProtocol
{
    public string authToken = "";
    public string search_text = "";
}

public partial class SEARCH_DOMINION_FOR_INVITE_RES : IProtocol
{
    public int err;
    public List<DOMINION_BRIEF_INFO>? dominions;
}

public partial class INVITE_FROM_GUILD_REQ : IProtocol
{
    public string authToken = "";
    public ulong dominion_uid;
}

public partial class INVITE_FROM_GUILD_RES : IProtocol
{
    public int err;
}

public partial class GET_MY_GUILD_JOIN_REQUEST_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_GUILD_JOIN_REQUEST_LIST_RES : IProtocol
{
    public int err;
    public List<DOMINION_BRIEF_INFO>? dominions;
}

public partial class ACCEPT_MY_GUILD_JOIN_REQUEST_REQ : IProtocol
{
    public string authToken = "";
    public ulong dominion_uid;
}

public partial class ACCEPT_MY_GUILD_JOIN_REQUEST_RES : IProtocol
{
    public int err;
}

public partial class DECLINE_MY_GUILD_JOIN_REQUEST_REQ : IProtocol
{
    public string authToken = "";
    public ulong dominion_uid;
}

public partial class DECLINE_MY_GUILD_JOIN_REQUEST_RES : IProtocol
{
    public int err;
}
