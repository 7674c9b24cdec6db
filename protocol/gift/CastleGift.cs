namespace Tavrin.Packet;

/// <summary>The next gift of the castle and when it is due.</summary>
public partial class DOMINION_GIFT_INFO
{
    public int next_gift_index;
    public ulong next_gift_datetime;
    public ITEM_BRIEF_INFO? item_brief_info;
}

/// <summary>One day of the daily gift table.</summary>
public partial class DAILY_GIFT_INFO
{
    public int day;
    public int today;
    public ITEM_BRIEF_INFO? item_brief_info;
    public int claimed;
}

/// <summary>The seasonal gift; without a uid there is none.</summary>
public partial class JULY_GIFT_INFO
{
    public ulong july_gift_uid;
    public ITEM_BRIEF_INFO? item_brief_info;
    public ulong expire_datetime;
}

public partial class CLAIM_DOMINION_GIFT_REQ : IProtocol
{
    public string authToken = "";
}

public partial class CLAIM_DOMINION_GIFT_RES : IProtocol
{
    public int err;
}

public partial class UPDATE_DOMINION_GIFT_NOTI : IProtocol
{
    public int err;
    public DOMINION_GIFT_INFO? dominion_gift_info;
}

public partial class GET_DAILY_GIFT_TABLE_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_DAILY_GIFT_TABLE_RES : IProtocol
{
    public int err;
    public List<DAILY_GIFT_INFO>? daily_gifts;
}

public partial class CLAIM_DAILY_GIFT_REQ : IProtocol
{
    public string authToken = "";
}

public partial class CLAIM_DAILY_GIFT_RES : IProtocol
{
    public int err;
}

public partial class CLAIM_JULY_GIFT_REQ : IProtocol
{
    public string authToken = "";
}

public partial class CLAIM_JULY_GIFT_RES : IProtocol
{
    public int err;
}

public partial class UPDATE_JULY_GIFT_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public JULY_GIFT_INFO? july_gift_info;
}
