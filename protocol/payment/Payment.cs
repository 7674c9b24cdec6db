/*
 * Carries the gold shop: its packages, the steps of a purchase, and the notices that follow a
 * change. For a purchase, GENERATE_PAYLOAD_REQ comes first, because BUY_PACKAGE_REQ has a payload
 * field to hand back what that reply returned. VERIFY_AND_CLAIM_BILLING_REQ takes a receipt and a
 * market instead and needs no payload.
 */
namespace Tavrin.Packet;

/// <summary>One package of the gold shop.</summary>
public partial class GOLD_PACKAGE_INFO
{
    public string gold_package_code = "";
    public int category;
    public int type;
    public int order;
    public string name_code = "";
    public string desc_code = "";
    public float cash_show;
    /// <summary>
    /// A float, so compare prices with a tolerance or as float: 4.99f == 4.99 is false, because the
    /// literal on the right is a double.
    /// </summary>
    public float cash_real;
    public int gold;
    public int bonus;
    public int bonus_gold;
    public int value_num;
    public ulong expire_datetime;
    /// <summary>
    /// Starts at 0, as does the daily count, so an unfilled record looks the same as one with none
    /// left.
    /// </summary>
    public int num_remain_total;
    public int num_remain_daily;
    public List<ITEM_BRIEF_INFO>? items;
    public int weight;
    public int cash_type;
    public string next = "";
    public int level;
    public int android;
    public int iOS;
    public int onestore;
    public int type2;
    public int regen_type;
    public int regen_time;
    public string icon = "";
    public string banner = "";
    public string bg = "";
    public string onestore_code = "";
}

/// <summary>
/// Starts at 1 while GP_REGEN_TYPE starts at 0, so an unset type2 matches no member but an unset
/// regen_type reads as NONE.
/// </summary>
public enum GP_TYPE2
{
    GP_TYPE2_ALWAYS = 1,
    GP_TYPE2_ALLTIMES_INFINITE = 2,
    GP_TYPE2_ALLTIMES_FINITE = 3,
    GP_TYPE2_INFINITE = 4,
    GP_TYPE2_FINITE = 5,
    GP_TYPE2_INFINITE_REGEN = 6,
}

public enum GP_REGEN_TYPE
{
    GP_REGEN_TYPE_NONE = 0,
    GP_REGEN_TYPE_DAILY = 1,
    GP_REGEN_TYPE_WEEKEND = 2,
    GP_REGEN_TYPE_TIME = 3,
}

public partial class GET_GOLD_PACKAGES_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_GOLD_PACKAGES_RES : IProtocol
{
    public int err;
    public List<GOLD_PACKAGE_INFO>? gold_packages;
}

public partial class GENERATE_PAYLOAD_REQ : IProtocol
{
    public string authToken = "";
    public GOLD_PACKAGE_INFO? gold_package_info;
}

public partial class GENERATE_PAYLOAD_RES : IProtocol
{
    public int err;
    public string payload = "";
    public GOLD_PACKAGE_INFO? gold_package_info;
}

public partial class VERIFY_AND_CLAIM_BILLING_REQ : IProtocol
{
    public string authToken = "";
    public string receipt = "";
    public string market = "";
}

public partial class VERIFY_AND_CLAIM_BILLING_RES : IProtocol
{
    public int err;
    public string gold_package_code = "";
    public float total_pay;
}

public partial class BUY_PACKAGE_REQ : IProtocol
{
    public string authToken = "";
    public string package_code = "";
    public string billing_token = "";
    public string order_id = "";
    public string payload = "";
    public string original_json = "";
}

public partial class BUY_PACKAGE_RES : IProtocol
{
    public int err;
}

public partial class GOLD_UPDATE_NOTI : IProtocol
{
    public int err;
    public ulong uid;
    /// <summary>
    /// Unsigned, while the gold of a package is int; C# will not add the two without a cast. Check
    /// the balance before subtracting, since going below zero wraps round.
    /// </summary>
    public ulong gold;
}

public partial class UPDATE_GOLD_PACKAGE_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public GOLD_PACKAGE_INFO? gold_package_info;
}

/// <summary>What a player who pays with play money has left to spend. A server without such money never says it.</summary>
public partial class UPDATE_PURSE_NOTI : IProtocol
{
    public int err;
    /// <summary>
    /// As this notice may never come, a client should keep "not told" apart from 0, which means
    /// nothing left to spend.
    /// </summary>
    public float money;
}
