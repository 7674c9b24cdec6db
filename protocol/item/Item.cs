/*
 * Carries the inventory and the requests to use items, buy them, or do both in one step. The three
 * replies to those requests hold just an err code; item lists travel in the inventory reply and in
 * the two notices.
 */
namespace Tavrin.Packet;

/// <summary>One item of the inventory.</summary>
public partial class ITEM_INFO
{
    public ulong item_uid;
    public int item_code;
    public int item_amount;
    public int item_state;
}

public enum ITEM_CATEGORY_TYPE
{
    ITEM_CATEGORY_TYPE_RESOURCE = 1,
    ITEM_CATEGORY_TYPE_SPEEDUP = 2,
    ITEM_CATEGORY_TYPE_BATTLE = 3,
    ITEM_CATEGORY_TYPE_CHEST = 4,
    ITEM_CATEGORY_TYPE_OTHERS = 5,
    ITEM_CATEGORY_TYPE_PACKAGE = 6,
}

/// <summary>
/// Overlaps in number with ITEM_CATEGORY_TYPE without matching it: 1 is NORMAL here but RESOURCE
/// there, and 4 is PACKAGET here but CHEST there. Never cast one to the other.
/// </summary>
public enum ITEM_TYPE
{
    ITEM_TYPE_RESOURCE = 0,
    ITEM_TYPE_NORMAL = 1,
    ITEM_TYPE_BUFF = 2,
    ITEM_TYPE_RANDOM_BOX = 3,
    ITEM_TYPE_PACKAGET = 4,
}

public partial class USE_ITEM_REQ : IProtocol
{
    public string authToken = "";
    public int item_code;
    public int item_amount;
    public ulong param_value;
}

public partial class USE_ITEM_RES : IProtocol
{
    public int err;
}

public partial class BUY_ITEM_REQ : IProtocol
{
    public string authToken = "";
    public int item_code;
    public int item_amount;
}

public partial class BUY_ITEM_RES : IProtocol
{
    public int err;
}

public partial class BUY_AND_USE_ITEM_REQ : IProtocol
{
    public string authToken = "";
    public int item_code;
    public int item_amount;
    /// <summary>
    /// Present in both requests that use an item and absent from BUY_ITEM_REQ. Left unset, it goes
    /// out as 0.
    /// </summary>
    public ulong param_value;
}

public partial class BUY_AND_USE_ITEM_RES : IProtocol
{
    public int err;
}

public partial class GET_MY_INVENTORY_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_INVENTORY_RES : IProtocol
{
    public int err;
    public List<ITEM_INFO>? items;
}

public partial class UPDATE_ITEM_NOTI : IProtocol
{
    public int err;
    public ulong uid;
    public List<ITEM_INFO>? items;
    /// <summary>
    /// Separate from items because equipment has its own record with a uint code. Either list can
    /// be null on its own, so check each before looping.
    /// </summary>
    public List<EQUIP_INFO>? equips;
    public int from_chest;
}

public partial class GAIN_ITEMS_NOTI : IProtocol
{
    public int err;
    public ulong uid;
    public List<ITEM_BRIEF_INFO>? items;
}
