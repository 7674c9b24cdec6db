/*
 * Holds the messages for signing in, entering a dominion and managing its accounts, notification
 * settings and codes. AUTH_REQ comes first and is the only request here without an authToken;
 * AUTH_RES has the field for it, and the later requests send it along. ENTER_DOMINION_REQ is
 * answered by ENTER_DOMINION_RES, the other requests by the response declared after them. The
 * classes only keep data between Frames and the code that handles a message.
 */
namespace Tavrin.Packet;

/// <summary>A maintenance notice; without a uid there is none.</summary>
public partial class MAINTENANCE_INFO
{
    public ulong maintenance_uid;
    public int remain_time;
    public string desc_code = "";
}

/// <summary>One sign-in account bound to the dominion.</summary>
public partial class ACCOUNT_BINDING_INFO
{
    public int account_type;
    public string id = "";
    public string name = "";
    public string email = "";
}

/// <summary>Which push notifications the player wants, 1 for yes.</summary>
public partial class NOTI_SETTING_INFO
{
    public int attack;
    public int development;
    public int mail;
    public int reward;
}

public enum ACCOUNT_TYPE
{
    ACCOUNT_TYPE_DEVICE_ID = 0,
    ACCOUNT_TYPE_FB = 1,
    ACCOUNT_TYPE_GOOGLE = 2,
    ACCOUNT_TYPE_GAMECENTER = 3,
}

public enum PLATFORM_TYPE
{
    PLATFORM_TYPE_ANDROID = 0,
    PLATFORM_TYPE_IOS = 1,
    PLATFORM_TYPE_ONESTORE = 2,
}

public partial class AUTH_REQ : IProtocol
{
    /// <summary>
    /// Holds an ACCOUNT_TYPE as a plain number, so 2 is a Google account. Left unset it is 0 and
    /// reads as a device id, just as an unset platform_type reads as Android.
    /// </summary>
    public int account_type;
    public string id = "";
    public string name = "";
    public string email = "";
    public string device = "";
    public string os = "";
    public string version = "";
    public string nation_code = "";
    public int platform_type;
}

public partial class AUTH_RES : IProtocol
{
    public int err;
    public string authToken = "";
    public ulong uid;
    public CONTINENT_INFO? continent_info;
    public MAINTENANCE_INFO? maintenance_info;
}

public partial class ENTER_DOMINION_REQ : IProtocol
{
    public string authToken = "";
    public string nation_code = "";
    public string ad_id = "";
    public string fcm_token = "";
    public string apn_token = "";
    public int platform_type;
    public int is_tutorial;
}

public partial class BIND_ACCOUNT_REQ : IProtocol
{
    public string authToken = "";
    public int account_type;
    public string id = "";
    public string name = "";
    public string email = "";
    public int force;
}

public partial class BIND_ACCOUNT_RES : IProtocol
{
    public int err;
    public int account_type;
    public string id = "";
    public string name = "";
    public string email = "";
    public DOMINION_BRIEF_INFO? conflicted_dominion_info;
}

public partial class UNBIND_ACCOUNT_REQ : IProtocol
{
    public string authToken = "";
    public int account_type;
}

public partial class UNBIND_ACCOUNT_RES : IProtocol
{
    public int err;
}

public partial class CHANGE_NOTI_SETTING_REQ : IProtocol
{
    public string authToken = "";
    /// <summary>
    /// Carries the four settings together, not just the changed one. A field left at 0 means no, so
    /// fill in the current values before changing one.
    /// </summary>
    public NOTI_SETTING_INFO? noti_setting_info;
}

public partial class CHANGE_NOTI_SETTING_RES : IProtocol
{
    public int err;
}

public partial class REDEEM_CODE_REQ : IProtocol
{
    public string authToken = "";
    public string code = "";
}

public partial class REDEEM_CODE_RES : IProtocol
{
    public int err;
}
