/*
 * Describes a dominion and carries the messages behind the tabs of a castle's window: profile,
 * battle, economy and boost. The first three come in two pairs of request and answer, one for the
 * player's own castle and one that names another by target_dominion_uid, and both answers use the
 * same info class, so one view can show either. Boost is there for the player's own castle. The
 * info classes hold data without checking it, and their object and list fields are null until
 * filled.
 */
namespace Tavrin.Packet;

/// <summary>The player's own dominion.</summary>
public partial class DOMINION_INFO
{
    public string name = "";
    public ulong power;
    /// <summary>
    /// The level, the points and vip_end_datetime also travel together in UPDATE_VIP_NOTI, so a
    /// receiver can refresh the three without a whole DOMINION_INFO.
    /// </summary>
    public int vip_level;
    public int vip_exp;
    public string nation_code = "";
    public string comment = "";
    public ulong vip_end_datetime;
    public ulong last_check_datetime;
    public int face_code;
    public ulong guild_point;
    public int continuous_login;
    public int num_spy;
    public ulong last_spy_check_datetime;
    public LOCATION_INFO? location;
    public int fire_type;
    public ulong fire_end_datetime;
    public List<ACCOUNT_BINDING_INFO>? bindings;
    /// <summary>
    /// Energy, its maximum and the last check also arrive together in UPDATE_ENERGY_NOTI; replace
    /// the three as one, or they describe different moments.
    /// </summary>
    public int energy;
    public int max_energy;
    public ulong last_energy_check_datetime;
}

/// <summary>What a castle's profile tab shows.</summary>
public partial class DOMINION_PROFILE_INFO
{
    /// <summary>
    /// Nested and nullable: the profile can arrive without it, so test it before reading.
    /// </summary>
    public DOMINION_BRIEF_INFO? dominion_info;
    public string continent_name = "";
    public int face_code;
    public string message = "";
    public int vip_level;
    public int win;
    public int lose;
    public ulong kill;
    public ulong death;
    public LOCATION_INFO? location;
}

/// <summary>What a castle's battle tab shows.</summary>
public partial class DOMINION_BATTLE_INFO
{
    public ulong total_troops;
    public int march_limit;
    public ulong march_size;
    public ulong upkeeps;
    public ulong rally_attack_size;
    public ulong support_troops_capacity;
    /// <summary>
    /// Null until filled, like the two lists below, so test before counting.
    /// </summary>
    public List<TROOP_INFO>? troopsAll;
    public List<TROOP_INFO>? troopsInDominion;
    public List<STATION_TROOPS_INFO>? station_troops;
}

/// <summary>What a castle's production tab shows: food, wood, stone, iron, silver.</summary>
public partial class DOMINION_ECONOMY_INFO
{
    /// <summary>
    /// The three arrays share one order, so an index means the same goods in each: index 3 is iron
    /// in products, capacity and amount. They start as five zeros and not as null.
    /// </summary>
    public ulong[] products = new ulong[5];
    public ulong[] capacity = new ulong[5];
    public ulong[] amount = new ulong[5];
    public ulong upkeep;
}

/// <summary>The abilities in force for a dominion.</summary>
public partial class DOMINION_BOOST_INFO
{
    public List<ABILITY_INFO>? boosts;
}

/// <summary>One ability entry and how it combines with the base value.</summary>
public partial class ABILITY_INFO
{
    public int ability_code;
    /// <summary>
    /// Tells how value is to be combined, so value can't be used without it.
    /// </summary>
    public int type;
    public float value;
}

/// <summary>One timed buff started by an item.</summary>
public partial class DOMINION_BUFF_INFO
{
    public int buff_item_code;
    public int duration_time;
    /// <summary>
    /// Start, end and duration_time are stored side by side and nothing here keeps them in step.
    /// </summary>
    public ulong start_datetime;
    public ulong end_datetime;
    public int ability_code;
    public float value;
    /// <summary>
    /// Plays the part that type plays in ABILITY_INFO; mind the different name when copying from
    /// one to the other.
    /// </summary>
    public int ability_type;
}

public enum ABILITY_CATEGORY
{
    ABILITY_CATEGORY_GENERAL = 0,
    ABILITY_CATEGORY_BATTLE = 1,
}

public partial class GET_MY_CASTLE_PROFILE_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_CASTLE_PROFILE_RES : IProtocol
{
    public int err;
    public DOMINION_PROFILE_INFO? profile;
}

public partial class GET_CASTLE_PROFILE_REQ : IProtocol
{
    public string authToken = "";
    public ulong target_dominion_uid;
}

public partial class GET_CASTLE_PROFILE_RES : IProtocol
{
    public int err;
    public DOMINION_PROFILE_INFO? profile;
}

public partial class GET_MY_CASTLE_BATTLE_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_CASTLE_BATTLE_RES : IProtocol
{
    public int err;
    public DOMINION_BATTLE_INFO? battle;
}

public partial class GET_CASTLE_BATTLE_REQ : IProtocol
{
    public string authToken = "";
    public ulong target_dominion_uid;
}

public partial class GET_CASTLE_BATTLE_RES : IProtocol
{
    public int err;
    /// <summary>
    /// Neither this answer nor DOMINION_BATTLE_INFO names the castle, so the receiver has to
    /// remember which target it asked for.
    /// </summary>
    public DOMINION_BATTLE_INFO? battle;
}

public partial class GET_MY_CASTLE_ECONOMY_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_CASTLE_ECONOMY_RES : IProtocol
{
    public int err;
    public DOMINION_ECONOMY_INFO? economy;
}

public partial class GET_CASTLE_ECONOMY_REQ : IProtocol
{
    public string authToken = "";
    public ulong target_dominion_uid;
}

public partial class GET_CASTLE_ECONOMY_RES : IProtocol
{
    public int err;
    /// <summary>
    /// As with the battle answer, no field tells whose economy this is.
    /// </summary>
    public DOMINION_ECONOMY_INFO? economy;
}

public partial class GET_MY_CASTLE_BOOST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_CASTLE_BOOST_RES : IProtocol
{
    public int err;
    public DOMINION_BOOST_INFO? boost;
}
