namespace Tavrin.Packet;

/// <summary>One relation of the player with another dominion.</summary>
public partial class DOMINION_RELATIONS_INFO
{
    public DOMINION_BRIEF_INFO? dominion_brief;
    public int online;
    public long last_login_datetime;
    public int state;
    public ulong channel_uid;
    public int sent_ticket;
    public int collect_ticket;
}

public enum DOMINION_RELATIONS_STATE
{
    DOMINION_RELATIONS_STATE_INVITE = 0,
    DOMINION_RELATIONS_STATE_FRIEND = 1,
    DOMINION_RELATIONS_STATE_INVITED = 2,
    DOMINION_RELATIONS_STATE_BLOCKED = 3,
    NUM_DOMINION_RELATIONS_STATE = 4,
}

public partial class ADD_FRIEND_REQ : IProtocol
{
    public string authToken = "";
    public string friend_dominion_name = "";
}

public partial class ADD_FRIEND_RES : IProtocol
{
    public int err;
}

public partial class ACCEPT_FRIEND_REQ : IProtocol
{
    public string authToken = "";
    public ulong target_dominion_uid;
}

public partial class ACCEPT_FRIEND_RES : IProtocol
{
    public int err;
}

public partial class DECLINE_FRIEND_REQ : IProtocol
{
    public string authToken = "";
    public ulong target_dominion_uid;
    public int is_block;
}

public partial class DECLINE_FRIEND_RES : IProtocol
{
    public int err;
}

public partial class DELETE_FRIEND_REQ : IProtocol
{
    public string authToken = "";
    public ulong friend_dominion_uid;
}

public partial class DELETE_FRIEND_RES : IProtocol
{
    public int err;
}

public partial class UNBLOCK_USER_REQ : IProtocol
{
    public string authToken = "";
    public ulong target_dominion_uid;
}

public partial class UNBLOCK_USER_RES : IProtocol
{
    public int err;
}

public partial class GET_DOMINION_RELATIONS_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_DOMINION_RELATIONS_RES : IProtocol
{
    public int err;
    public List<DOMINION_RELATIONS_INFO>? relations;
}

public partial class UPDATE_DOMINION_RELATION_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public DOMINION_RELATIONS_INFO? relation_info;
}

public partial class UPDATE_FRIEND_ONOFF_NOTI : IProtocol
{
    public int err;
    public ulong dominion_uid;
    public int online;
}
