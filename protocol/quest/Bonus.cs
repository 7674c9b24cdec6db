/*
 * Lists, starts, claims and refreshes bonus quests. Starting or claiming returns the bonus record,
 * while a refresh returns just an err code, so the new lists must come from another request.
 */
namespace Tavrin.Packet;

/// <summary>One bonus quest.</summary>
public partial class BONUS_INFO
{
    public ulong bonus_uid;
    public int bonus_code;
    public int bonus_type;
    public int state;
    public ulong start_datetime;
    public ulong end_datetime;
    public List<ITEM_BRIEF_INFO>? rewards;
    public int time;
}

public enum BONUS_TYPE
{
    BONUS_TYPE_DAILY = 0,
    BONUS_TYPE_GUILD = 1,
    BONUS_TYPE_VIP = 2,
    /// <summary>
    /// Not a kind but the count of kinds, usable as the end of a loop from 0. A new kind takes 3
    /// and moves this to 4, and also needs a list of its own in GET_MY_BONUS_LIST_RES.
    /// </summary>
    MAX_BONUS_TYPE = 3,
}

public enum BONUS_STATE
{
    BONUS_STATE_NORMAL = 0,
    BONUS_STATE_PROGRESS = 1,
    BONUS_STATE_COMPLETED = 2,
    BONUS_STATE_CLAIMED = 3,
}

public partial class GET_MY_BONUS_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_BONUS_LIST_RES : IProtocol
{
    public int err;
    public ulong refresh_time;
    public List<BONUS_INFO>? daily_bonus;
    public List<BONUS_INFO>? guild_bonus;
    public List<BONUS_INFO>? vip_bonus;
}

public partial class START_BONUS_REQ : IProtocol
{
    public string authToken = "";
    public ulong bonus_uid;
}

public partial class START_BONUS_RES : IProtocol
{
    public int err;
    public BONUS_INFO? bonus_info;
}

public partial class CLAIM_BONUS_REQ : IProtocol
{
    public string authToken = "";
    public ulong bonus_uid;
}

public partial class CLAIM_BONUS_RES : IProtocol
{
    public int err;
    public BONUS_INFO? bonus_info;
}

public partial class REFRESH_BONUS_REQ : IProtocol
{
    public string authToken = "";
    /// <summary>
    /// Left unset, it is 0 and asks for the daily bonuses.
    /// </summary>
    public int bonus_type;
}

public partial class REFRESH_BONUS_RES : IProtocol
{
    public int err;
}
