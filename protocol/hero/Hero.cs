/*
 * Holds the hero record, the number sets used with it, and the requests, replies and notices that
 * carry it. The classes here declare public fields with no checks on them, so whoever fills or
 * reads a message must keep its values in range. Each request carries an authToken, and each reply
 * or notice an err code. State, rank and kind travel as plain ints, so comparing them with one of
 * the enums takes a cast.
 */
namespace Tavrin.Packet;

/// <summary>One hero with equipment, skills and prisoners.</summary>
public partial class HERO_INFO
{
    public ulong hero_uid;
    public int hero_code;
    public ulong dominion_uid;
    public ulong exp;
    public int level;
    public int rank;
    /// <summary>
    /// A new record already has six zeros here, at indexes 0 to 5. The codes are int, while
    /// EQUIP_INFO and the equip messages use uint, so moving a code across takes a cast; an
    /// unchecked one turns 3000000000 into -1294967296.
    /// </summary>
    public int[] equips = new int[6];
    public int state;
    public int[] skills = new int[3];
    public ulong last_check_datetime;
    /// <summary>
    /// Null until set, unlike skills, which starts as three zeros; test it before reading the
    /// running times.
    /// </summary>
    public HERO_ACTIVE_SKILL_INFO? active_skill;
    public List<PRISONER_BRIEF_INFO>? prisoners;
    public int hp;
}

/// <summary>A hero's active skill and its running times.</summary>
public partial class HERO_ACTIVE_SKILL_INFO
{
    public int skill_code;
    public int skill_level;
    public ulong last_use_datetime;
    public ulong start_datetime;
    /// <summary>
    /// Unsigned like start_datetime, so subtract the earlier from the later: 5 - 8 wraps round to a
    /// huge number instead of giving -3.
    /// </summary>
    public ulong end_datetime;
}

/// <summary>A prisoner as the hero's record carries it.</summary>
public partial class PRISONER_BRIEF_INFO
{
    public ulong prisoner_uid;
    public DOMINION_BRIEF_INFO? from_dominion;
    public LOCATION_INFO? from_location;
    public ulong prison_start_datetime;
    public ulong release_able_datetime;
}

/// <summary>A hero as reports show it.</summary>
public partial class HERO_BRIEF_INFO
{
    public ulong hero_uid;
    public int hero_code;
    public ulong exp;
    public int level;
    public int rank;
}

/// <summary>An equipment code and how many of it.</summary>
public partial class EQUIP_INFO
{
    public uint equip_code;
    public int amount;
}

/// <summary>
/// LIST is 0, so a HERO_INFO whose state was not filled in reads as a hero in the list.
/// </summary>
public enum HERO_STATE
{
    HERO_STATE_LIST = 0,
    HERO_STATE_PARTY = 1,
    HERO_STATE_PRISONER = 2,
}

/// <summary>
/// Starts at 1, so the 0 of an unfilled rank matches no member.
/// </summary>
public enum HERO_RANK
{
    HERO_RANK_NORMAL = 1,
    HERO_RANK_MAGIC = 2,
    HERO_RANK_RARE = 3,
    HERO_RANK_EPIC = 4,
    HERO_RANK_LEGENDARY = 5,
}

public enum HERO_SKILL_TYPE
{
    HERO_SKILL_TYPE_PASSIVE = 1,
    HERO_SKILL_TYPE_ACTIVE = 2,
}

/// <summary>
/// Has the same two numbers as HERO_SKILL_TYPE but is a separate type, so comparing the two takes a
/// cast, and a change to one does not reach the other.
/// </summary>
public enum SKILL_TYPE
{
    SKILL_TYPE_PASSIVE = 1,
    SKILL_TYPE_ACTIVE = 2,
}

public enum EQUIPMENT_STATE
{
    EQUIPMENT_STATE_NORMAL = 0,
}

public partial class SET_PARTY_ADD_REQ : IProtocol
{
    public string authToken = "";
    public ulong hero_uid;
}

public partial class SET_PARTY_ADD_RES : IProtocol
{
    public int err;
    public List<HERO_INFO>? party;
    public List<HERO_INFO>? heroes;
}

public partial class SET_PARTY_REMOVE_REQ : IProtocol
{
    public string authToken = "";
    public ulong hero_uid;
}

public partial class SET_PARTY_REMOVE_RES : IProtocol
{
    public int err;
    public List<HERO_INFO>? party;
    public List<HERO_INFO>? heroes;
}

public partial class HERO_EQUIP_SET_REQ : IProtocol
{
    public string authToken = "";
    public ulong hero_uid;
    /// <summary>
    /// A signed int that is not checked on assignment, while HERO_INFO.equips starts with six
    /// places.
    /// </summary>
    public int equip_slot;
    public uint equip_code;
}

public partial class HERO_EQUIP_SET_RES : IProtocol
{
    public int err;
    public HERO_INFO? hero;
    public int equip_slot;
    public uint equip_code;
}

public partial class EQUIP_COMBINE_REQ : IProtocol
{
    public string authToken = "";
    public uint equip_code;
}

public partial class EQUIP_COMBINE_RES : IProtocol
{
    public int err;
}

public partial class HERO_RANK_UP_REQ : IProtocol
{
    public string authToken = "";
    public ulong hero_uid;
}

public partial class HERO_RANK_UP_RES : IProtocol
{
    public int err;
    public HERO_INFO? hero;
}

public partial class USE_HERO_ACTIVE_SKILL_REQ : IProtocol
{
    public string authToken = "";
    public ulong hero_uid;
}

public partial class USE_HERO_ACTIVE_SKILL_RES : IProtocol
{
    public int err;
}

public partial class RESET_SKILL_COOLTIME_REQ : IProtocol
{
    public string authToken = "";
    public ulong hero_uid;
}

public partial class RESET_SKILL_COOLTIME_RES : IProtocol
{
    public int err;
}

public partial class UPDATE_HERO_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public ulong dominion_uid;
    public HERO_INFO? hero_info;
}

public partial class UPDATE_PARTY_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public ulong dominion_uid;
    public List<HERO_INFO>? party;
}

public partial class UPDATE_HERO_PARTY_NOTI : IProtocol
{
    public int err;
    public int hero_in_dominion;
}
