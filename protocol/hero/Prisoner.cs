/*
 * Carries captured heroes through their stages: two list requests return full PRISONER_INFO
 * records, three others name one prisoner by uid and get back just an err code, and a notice
 * reports a new state.
 */
namespace Tavrin.Packet;

/// <summary>A captured hero and the stages of captivity.</summary>
public partial class PRISONER_INFO
{
    public ulong prisoner_uid;
    /// <summary>
    /// The hero inside may have prisoners of its own, but those are PRISONER_BRIEF_INFO, which
    /// holds no hero, so the nesting ends there.
    /// </summary>
    public HERO_INFO? prisoner;
    public DOMINION_BRIEF_INFO? dominion_brief;
    public int state;
    public ulong prison_start_datetime;
    public ulong release_able_datetime;
    public ulong labor_able_datetime;
    public ulong labor_start_datetime;
    public ulong labor_end_datetime;
    public int boost_code;
    public float boost_value;
    public int boost_type;
}

/// <summary>
/// RELEASED stands apart at 99, so the number of members is no upper bound for a loop or an array.
/// </summary>
public enum PRISONER_STATE
{
    PRISONER_STATE_PRISONER = 0,
    PRISONER_STATE_RELEASE_ABLE = 1,
    PRISONER_STATE_LABOR_ABLE = 2,
    PRISONER_STATE_LABOR = 3,
    PRISONER_STATE_RELEASED = 99,
}

public partial class GET_MY_PRISONER_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_PRISONER_LIST_RES : IProtocol
{
    public int err;
    public List<PRISONER_INFO>? prisoners;
}

public partial class GET_MY_SLAVE_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_SLAVE_LIST_RES : IProtocol
{
    public int err;
    /// <summary>
    /// The same element type as in the prisoner list, so the message type alone tells the two lists
    /// apart.
    /// </summary>
    public List<PRISONER_INFO>? prisoners;
}

public partial class ENSLAVE_PRISONER_REQ : IProtocol
{
    public string authToken = "";
    public ulong prisoner_uid;
}

public partial class ENSLAVE_PRISONER_RES : IProtocol
{
    public int err;
}

public partial class RELEASE_PRISONER_REQ : IProtocol
{
    public string authToken = "";
    public ulong prisoner_uid;
}

public partial class RELEASE_PRISONER_RES : IProtocol
{
    public int err;
}

public partial class GET_BACK_PRISONER_REQ : IProtocol
{
    public string authToken = "";
    public ulong prisoner_uid;
}

public partial class GET_BACK_PRISONER_RES : IProtocol
{
    public int err;
}

public partial class UPDATE_PRISONER_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public ulong uid;
    public ulong prisoner_uid;
    /// <summary>
    /// Comes with uids but no PRISONER_INFO, so the receiver applies it to a record it already
    /// holds. Left unset, it reads as PRISONER_STATE_PRISONER.
    /// </summary>
    public int prisoner_state;
}
