/*
 * Describes marches and the messages that start, recall, speed up and list them. The replies to
 * the commands hold just an err code, while the march itself arrives whole in the list reply and
 * the two update notices. Since a later record replaces an earlier one with the same uid, a sender
 * has to fill in the full MARCH_INFO and not just what changed.
 */
namespace Tavrin.Packet;

/// <summary>One march; the latest record with a uid replaces every earlier one.</summary>
public partial class MARCH_INFO
{
    public ulong march_uid;
    public DOMINION_BRIEF_INFO? start_dominion_info;
    public DOMINION_BRIEF_INFO? target_dominion_info;
    public ulong target_field_object_uid;
    public ulong target_march_uid;
    /// <summary>
    /// TakesSlot compares this with MARCH_TYPE_SPY alone: 1 gives true, 7 gives false, and an unset
    /// 0 gives true. It ignores march_state, so a finished march still answers true and a count of
    /// busy slots must filter by state itself.
    /// </summary>
    public int march_type;
    public int march_state;
    public float start_offset;
    public ulong last_update_datetime;
    public ulong start_datetime;
    public ulong end_datetime;
    public float speed;
    public float capacity;
    public LOCATION_INFO? start_loc;
    public LOCATION_INFO? target_loc;
    public List<TROOP_INFO>? troops;
    public WEALTH_INFO? resources;
    public int with_hero;
    public float update_offset;
    public List<ITEM_BRIEF_INFO>? reward_items;
    public ulong rally_uid;

    /// <summary>Spies have a limit of their own.</summary>
    public bool TakesSlot() => march_type != (int)MARCH_TYPE.MARCH_TYPE_SPY;
}

/// <summary>The troops one support march keeps stationed in a castle.</summary>
public partial class STATION_TROOPS_INFO
{
    /// <summary>
    /// The same uid as the march's own record, which is what RECALL_MARCH_REQ asks for.
    /// </summary>
    public ulong march_uid;
    public DOMINION_BRIEF_INFO? from_dominion_info;
    public List<TROOP_INFO>? troops;
}

/// <summary>
/// The number 2 is not used, so do not treat the values as a run from 1 to 7.
/// </summary>
public enum MARCH_TYPE
{
    MARCH_TYPE_ATTACK = 1,
    MARCH_TYPE_GATHERING_RESOURCES = 3,
    MARCH_TYPE_MONSTER = 4,
    MARCH_TYPE_SUPPORT_TROOPS = 5,
    MARCH_TYPE_TRANSPORT = 6,
    MARCH_TYPE_SPY = 7,
}

public enum MARCH_STATE
{
    MARCH_STATE_NONE = 0,
    MARCH_STATE_TO_TARGET = 1,
    MARCH_STATE_RETURN = 2,
    MARCH_STATE_WORK = 3,
    MARCH_STATE_TO_RALLY = 4,
    MARCH_STATE_IN_RALLY = 5,
    MARCH_STATE_FINISHED = 99,
}

public partial class START_MARCH_REQ : IProtocol
{
    public string authToken = "";
    public LOCATION_INFO? target;
    public int march_type;
    public List<TROOP_INFO>? troops;
    /// <summary>
    /// A list here, whereas MARCH_INFO.resources is a single WEALTH_INFO, so one cannot be assigned
    /// to the other.
    /// </summary>
    public List<WEALTH_INFO>? wealth;
    public int include_hero;
}

public partial class START_MARCH_RES : IProtocol
{
    public int err;
}

public partial class RECALL_MARCH_REQ : IProtocol
{
    public string authToken = "";
    public ulong march_uid;
}

public partial class RECALL_MARCH_RES : IProtocol
{
    public int err;
}

public partial class RECALL_MARCH_IN_FIELD_OBJECT_REQ : IProtocol
{
    public string authToken = "";
    /// <summary>
    /// Names the field object instead of the march; MARCH_INFO ties the two together through
    /// target_field_object_uid.
    /// </summary>
    public ulong field_object_uid;
}

public partial class RECALL_MARCH_IN_FIELD_OBJECT_RES : IProtocol
{
    public int err;
}

public partial class SPEED_UP_MARCH_REQ : IProtocol
{
    public string authToken = "";
    public ulong march_uid;
    /// <summary>
    /// Unsigned, unlike ITEM_INFO.item_code, so a code taken from the inventory needs a cast.
    /// </summary>
    public uint item_code;
    public int item_amount;
}

public partial class SPEED_UP_MARCH_RES : IProtocol
{
    public int err;
}

public partial class GET_MY_MARCH_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_MARCH_LIST_RES : IProtocol
{
    public int err;
    public List<MARCH_INFO>? marches;
}

public partial class UPDATE_MARCH_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public MARCH_INFO? march;
}

public partial class UPDATE_MY_MARCH_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public MARCH_INFO? march;
}
