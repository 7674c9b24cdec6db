/*
 * Describes rallies and the guild's fights, with the messages to start, join, cancel, hurry and
 * list them. A RALLY_INFO holds its marches as full MARCH_INFO records, and each of those has a
 * rally_uid to lead back to the rally. GUILD_WAR_INFO covers both a rally and a defense, told
 * apart by guild_war_type.
 */
namespace Tavrin.Packet;

/// <summary>One rally and the marches that take part in it.</summary>
public partial class RALLY_INFO
{
    public ulong rally_uid;
    public int rally_time_type;
    public int rally_state;
    public int march_type;
    public DOMINION_BRIEF_INFO? start_dominion_info;
    public DOMINION_BRIEF_INFO? target_dominion_info;
    public ulong target_field_object_uid;
    /// <summary>
    /// A target can be given as a dominion, a field object or a march; the two uids start at 0 and
    /// the dominion as null.
    /// </summary>
    public ulong target_march_uid;
    public float start_offset;
    public ulong march_datetime;
    public ulong last_update_datetime;
    public ulong end_datetime;
    public LOCATION_INFO? start_loc;
    public LOCATION_INFO? target_loc;
    public float update_offset;
    public float speed;
    public List<MARCH_INFO>? marches;
}

/// <summary>One fight of the guild: its own rally, or an attack on one of its members.</summary>
public partial class GUILD_WAR_INFO
{
    public int guild_war_type;
    public List<RALLY_INFO>? start_rallies;
    public List<MARCH_INFO>? start_marches;
    public DOMINION_BRIEF_INFO? defense_dominion_info;
    /// <summary>
    /// Null until set, as are the other lists here, so check each one whatever guild_war_type says.
    /// </summary>
    public List<STATION_TROOPS_INFO>? station_troops;
}

/// <summary>
/// A rally can end in two ways, FINISH at 2 or CANCEL at 99, so a test for a running rally must
/// rule out both.
/// </summary>
public enum RALLY_STATE
{
    RALLY_STATE_RALLY = 0,
    RALLY_STATE_MARCH = 1,
    RALLY_STATE_FINISH = 2,
    RALLY_STATE_CANCEL = 99,
}

public enum GUILD_WAR_TYPE
{
    GUILD_WAR_TYPE_RALLY = 0,
    GUILD_WAR_TYPE_DEFENSE = 1,
}

public partial class START_RALLY_REQ : IProtocol
{
    public string authToken = "";
    public int rally_time_type;
    public LOCATION_INFO? target;
    public int march_type;
    /// <summary>
    /// Unlike START_MARCH_REQ, this request has no field for wealth.
    /// </summary>
    public List<TROOP_INFO>? troops;
    public int include_hero;
}

public partial class START_RALLY_RES : IProtocol
{
    public int err;
}

public partial class JOIN_RALLY_REQ : IProtocol
{
    public string authToken = "";
    public ulong rally_uid;
    public List<TROOP_INFO>? troops;
    /// <summary>
    /// An int, not a bool, so C# needs a comparison such as != 0 before it can stand in a
    /// condition.
    /// </summary>
    public int include_hero;
}

public partial class JOIN_RALLY_RES : IProtocol
{
    public int err;
}

public partial class CANCEL_RALLY_REQ : IProtocol
{
    public string authToken = "";
    public ulong rally_uid;
}

public partial class CANCEL_RALLY_RES : IProtocol
{
    public int err;
    /// <summary>
    /// Tells the caller which rally the reply is about; the replies to starting, joining and
    /// hurrying have no such field.
    /// </summary>
    public ulong rally_uid;
}

public partial class INSTANT_RALLY_START_REQ : IProtocol
{
    public string authToken = "";
    public ulong rally_uid;
}

public partial class INSTANT_RALLY_START_RES : IProtocol
{
    public int err;
}

public partial class GET_RALLY_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_RALLY_LIST_RES : IProtocol
{
    public int err;
    public List<RALLY_INFO>? rallies;
}

public partial class GET_MY_RALLY_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_RALLY_LIST_RES : IProtocol
{
    public int err;
    /// <summary>
    /// The same shape as GET_RALLY_LIST_RES, so keep the message type at hand when storing the
    /// result.
    /// </summary>
    public List<RALLY_INFO>? rallies;
}

public partial class GET_GUILD_WAR_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_GUILD_WAR_LIST_RES : IProtocol
{
    public int err;
    public List<GUILD_WAR_INFO>? guild_wars;
}

public partial class UPDATE_GUILD_WAR_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public GUILD_WAR_INFO? guild_war_info;
}
