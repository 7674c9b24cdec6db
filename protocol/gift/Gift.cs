namespace Tavrin.Packet;

/// <summary>One gift chest of the player's guild.</summary>
public partial class GUILD_GIFT_INFO
{
    public ulong guild_gift_uid;
    public int state;
    public int guild_gift_type;
    public int chest_code;
    public int chest_amount;
    public ITEM_BRIEF_INFO? item_brief_info;
    public DOMINION_BRIEF_INFO? from_dominion;
    public ulong expire_datetime;
}

/// <summary>One gift to one player, from a guild or from the system.</summary>
public partial class GIFT_INFO
{
    public ulong gift_uid;
    public ulong dominion_uid;
    public int state;
    public ulong sender_dominion_uid;
    public string sender_name = "";
    public int type;
    public ulong expire_datetime;
    public ulong receive_datetime;
    public List<ITEM_BRIEF_INFO>? items;
}

public enum GUILD_GIFT_STATE
{
    GUILD_GIFT_STATE_RECEIVE = 0,
    GUILD_GIFT_STATE_CLAIMED = 99,
}

public enum GUILD_GIFT_TYPE
{
    GUILD_GIFT_TYPE_PURCHASE = 0,
    GUILD_GIFT_TYPE_MONSTER_HUNTING = 10,
}

public enum GIFT_STATE
{
    GIFT_STATE_RECEIVED = 0,
    GIFT_STATE_CLAIMED = 1,
    GIFT_STATE_EXPIRED = 2,
    GIFT_STATE_DELETED = 99,
}

public enum GIFT_TYPE
{
    GIFT_TYPE_GUILD = 1,
    GIFT_TYPE_SYSTEM = 2,
}

public partial class GET_GUILD_GIFT_LIST_REQ : IProtocol
{
    public string authToken = "";
    public ulong last_guild_gift_uid;
    public int num_gift;
}

public partial class GET_GUILD_GIFT_LIST_RES : IProtocol
{
    public int err;
    public List<GUILD_GIFT_INFO>? guild_gifts;
}

public partial class CLAIM_GUILD_GIFT_REQ : IProtocol
{
    public string authToken = "";
    public ulong guild_gift_uid;
}

public partial class CLAIM_GUILD_GIFT_RES : IProtocol
{
    public int err;
    public GUILD_GIFT_INFO? guild_gift_info;
}

public partial class DELETE_GUILD_GIFT_REQ : IProtocol
{
    public string authToken = "";
    public ulong guild_gift_uid;
}

public partial class DELETE_GUILD_GIFT_RES : IProtocol
{
    public int err;
}

public partial class DELETE_EXPIRED_OR_CLAIMED_GUILD_GIFT_REQ : IProtocol
{
    public string authToken = "";
}

public partial class DELETE_EXPIRED_OR_CLAIMED_GUILD_GIFT_RES : IProtocol
{
    public int err;
}

public partial class UPDATE_GUILD_GIFT_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public GUILD_GIFT_INFO? guild_gift_info;
}

public partial class GET_MY_GUILD_GIFT_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_GUILD_GIFT_LIST_RES : IProtocol
{
    public int err;
    public List<GIFT_INFO>? gifts;
}

public partial class CLAIM_GIFT_REQ : IProtocol
{
    public string authToken = "";
    public ulong gift_uid;
}

public partial class CLAIM_GIFT_RES : IProtocol
{
    public int err;
    public GIFT_INFO? gift;
}
