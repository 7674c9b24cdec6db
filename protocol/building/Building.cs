/*
 * Carries the messages that build, upgrade, demolish and look up buildings on the lots of a
 * castle. Requests name the lot by position_code. The answers to build, upgrade and look-up bring
 * the lot as a BUILDING_INFO, as does the update push, while demolishing answers with err alone.
 */
namespace Tavrin.Packet;

/// <summary>One lot of the castle; building code 0 is an empty lot.</summary>
public partial class BUILDING_INFO
{
    public uint position_code;
    public uint building_code;
    public uint state;
    public uint level;
}

/// <summary>
/// BUILDING_INFO.state is a uint, so comparing it with these values needs a cast.
/// </summary>
public enum BUILDING_STATE
{
    BUILDING_STATE_PROGRESS = 0,
    BUILDING_STATE_FINISHED = 1,
    BUILDING_STATE_DEPOSIT_FINISHED = 2,
}

public enum BUILD_TYPE
{
    BUILD_TYPE_NORMAL = 0,
    BUILD_TYPE_NOW = 1,
}

public partial class BUILD_REQ : IProtocol
{
    public string authToken = "";
    public uint position_code;
    public uint building_code;
    public int type;
}

public partial class BUILD_RES : IProtocol
{
    public int err;
    public BUILDING_INFO? building;
}

public partial class UPGRADE_REQ : IProtocol
{
    public string authToken = "";
    public uint position_code;
    public int type;
}

public partial class UPGRADE_RES : IProtocol
{
    public int err;
    public BUILDING_INFO? building;
}

public partial class DEMOLISH_BUILDING_REQ : IProtocol
{
    public string authToken = "";
    /// <summary>
    /// An int here but a uint in BUILDING_INFO and the other requests, so a lot's code has to be
    /// cast when it is passed on.
    /// </summary>
    public int position_code;
}

public partial class DEMOLISH_BUILDING_RES : IProtocol
{
    public int err;
}

public partial class GET_BUILDING_INFO_REQ : IProtocol
{
    public string authToken = "";
    public uint position_code;
}

public partial class GET_BUILDING_INFO_RES : IProtocol
{
    public int err;
    public BUILDING_INFO? building;
}

public partial class BUILDING_UPDATE_NOTI : IProtocol
{
    public int err;
    /// <summary>
    /// BUILDING_INFO has no owner of its own, so this uid travels beside it.
    /// </summary>
    public ulong uid;
    public BUILDING_INFO? building;
}
