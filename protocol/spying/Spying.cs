/*
 * Tells a player about his own spyings and about the marches and rallies that raise an alarm.
 * Lists are asked for with GET_ALARM_LIST_REQ, while the NOTI messages report changes.
 */
namespace Tavrin.Packet;

/// <summary>One running spying of the player.</summary>
public partial class SPYING_INFO
{
    public ulong target_dominion_uid;
    public long start_datetime;
    public long end_datetime;
}

public enum SPYING_STATE
{
    SPYING_STATE_LIVE = 0,
    SPYING_STATE_FINISHED = 99,
}

public partial class RECHARGE_SPY_REQ : IProtocol
{
    public string authToken = "";
}

public partial class RECHARGE_SPY_RES : IProtocol
{
    public int err;
}

public partial class UPDATE_SPYING_NOTI : IProtocol
{
    public int err;
    /// <summary>
    /// Holds a NOTI_TYPE number: 1 means finished, and an unset field is 0 and reads as new.
    /// </summary>
    public int noti_type;
    public SPYING_INFO? spying_info;
}

public partial class GET_ALARM_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_ALARM_LIST_RES : IProtocol
{
    public int err;
    public List<MARCH_INFO>? marches;
    public List<RALLY_INFO>? rallies;
}

public partial class UPDATE_ALARM_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public ulong dominion_uid;
    public ulong finish_time;
    public List<MARCH_INFO>? marches;
    public List<RALLY_INFO>? rallies;
}
