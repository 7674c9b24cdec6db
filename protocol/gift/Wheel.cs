namespace Tavrin.Packet;

public enum WHEEL_TYPE
{
    WHEEL_TYPE_NORMAL = 0,
    WHEEL_TYPE_EPIC = 1,
}

public partial class GET_WHEEL_REQ : IProtocol
{
    public string authToken = "";
    public int wheel_type;
}

public partial class GET_WHEEL_RES : IProtocol
{
    public int err;
    public int wheel_type;
    public List<ITEM_BRIEF_INFO>? items;
    public ulong refresh_datetime;
}

public partial class PICK_FROM_WHEEL_REQ : IProtocol
{
    public string authToken = "";
    public int wheel_type;
}

public partial class PICK_FROM_WHEEL_RES : IProtocol
{
    public int err;
    public int wheel_type;
    public int wheel_idx;
    public ITEM_BRIEF_INFO? picked_item_info;
    public List<ITEM_BRIEF_INFO>? new_items;
    public ulong refresh_datetime;
}
