namespace Tavrin.Packet;

/// <summary>A dominion's card, as other players see it.</summary>
public partial class DOMINION_BRIEF_INFO
{
    public ulong uid;
    public string name = "";
    public int level;
    public ulong power;
    public int face_code;
    public ulong guild_uid;
    public string guild_tag = "";
    public string guild_name = "";
    public string guild_emblem_code = "";
    public int fire_type;
    public ulong fire_end_datetime;
}

/// <summary>A tile of one continent's map.</summary>
public partial class LOCATION_INFO
{
    public int empire_code;
    public int tile_x;
    public int tile_y;
}

/// <summary>An item code and how many of it.</summary>
public partial class ITEM_BRIEF_INFO
{
    public int item_code;
    public int item_amount;
}

/// <summary>A troop code and how many soldiers of it.</summary>
public partial class TROOP_INFO
{
    public uint troop_code;
    public long amount;
}

/// <summary>The five resources and the gold.</summary>
public partial class WEALTH_INFO
{
    public long food;
    public long wood;
    public long stone;
    public long iron;
    public long silver;
    public long gold;
}

/// <summary>Badge counts of the quest screens.</summary>
public partial class NUM_QUEST_INFO
{
    public int[] num = new int[6];
}

/// <summary>Badge count of the inventory.</summary>
public partial class NUM_INVENTORY_INFO
{
    public int[] num = new int[1];
}

/// <summary>Badge counts of the guild screens.</summary>
public partial class NUM_GUILD_INFO
{
    public int[] num = new int[5];
}

/// <summary>Unread mails by mailbox.</summary>
public partial class NUM_MAIL_INFO
{
    public int[] num = new int[4];
}

/// <summary>Badge counts of the chat.</summary>
public partial class NUM_CHAT_INFO
{
    public int[] num = new int[3];
}

public enum NOTI_TYPE
{
    NOTI_TYPE_NEW = 0,
    NOTI_TYPE_FINISH = 1,
    NOTI_TYPE_CANCEL = 2,
    NOTI_TYPE_UPDATE = 3,
}
