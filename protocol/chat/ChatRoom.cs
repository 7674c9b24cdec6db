namespace Tavrin.Packet;

/// <summary>One chat room.</summary>
public partial class CHAT_ROOM_INFO
{
    public ulong channel_uid;
    public string name = "";
    public int num_join;
    public int max_join;
    public int chat_room_type;
}

public enum CHAT_ROOM_TYPE
{
    CHAT_ROOM_TYPE_PUBLIC = 0,
    CHAT_ROOM_TYPE_PRIVATE = 1,
}

public partial class GET_JOIN_CHAT_ROOM_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_JOIN_CHAT_ROOM_LIST_RES : IProtocol
{
    public int err;
    public List<CHAT_ROOM_INFO>? chat_rooms;
}

public partial class SEARCH_CHAT_ROOM_REQ : IProtocol
{
    public string authToken = "";
    public string search_txt = "";
}

public partial class SEARCH_CHAT_ROOM_RES : IProtocol
{
    public int err;
    public List<CHAT_ROOM_INFO>? chat_rooms;
}

public partial class CREATE_CHAT_ROOM_REQ : IProtocol
{
    public string authToken = "";
    public string name = "";
    public string password = "";
}

public partial class CREATE_CHAT_ROOM_RES : IProtocol
{
    public int err;
    public CHAT_ROOM_INFO? chat_room;
}

public partial class JOIN_CHAT_ROOM_REQ : IProtocol
{
    public string authToken = "";
    public ulong channel_uid;
    public string password = "";
}

public partial class JOIN_CHAT_ROOM_RES : IProtocol
{
    public int err;
    public CHAT_ROOM_INFO? chat_room;
}

public partial class EXIT_CHAT_ROOM_REQ : IProtocol
{
    public string authToken = "";
    public ulong channel_uid;
}

public partial class EXIT_CHAT_ROOM_RES : IProtocol
{
    public int err;
    public ulong channel_uid;
}

public partial class UPDATE_JOIN_CHAT_ROOM_NOTI : IProtocol
{
    public int err;
    public ulong channel_uid;
    public DOMINION_BRIEF_INFO? brief_info;
}

public partial class UPDATE_EXIT_CHAT_ROOM_NOTI : IProtocol
{
    public int err;
    public ulong channel_uid;
    public DOMINION_BRIEF_INFO? brief_info;
}
