namespace Tavrin.Packet;

/// <summary>One continent, with the address of its game server.</summary>
public partial class CONTINENT_INFO
{
    public int continent_code;
    public string name = "";
    public ulong emperor_dominion_uid;
    public ulong channel_uid;
    public string server_ip = "";
    public int server_port;
    public int is_online;
    public int world_x;
    public int world_y;
}

/// <summary>One object on a continent's map: castle, resource field, monster or terrain.</summary>
public partial class FIELD_OBJECT_INFO
{
    public ulong field_object_uid;
    public string name = "";
    public int level;
    public LOCATION_INFO? location;
    public int object_code;
    public string param = "";
    public DOMINION_BRIEF_INFO? occupy_dominion_info;
    public ulong occupied_start_datetime;
    public ulong occupied_end_datetime;
    public ulong create_datetime;
    public int value;
    public int state;
    public int max_value;
    public int is_protected;
}

public enum FIELD_OBJECT_STATE
{
    FIELD_OBJECT_STATE_WAIT_FOR_RESPAWN = 0,
    FIELD_OBJECT_STATE_NORMAL = 1,
    FIELD_OBJECT_STATE_OCCUPIED = 2,
}

/// <summary>The look in which a burning castle is drawn.</summary>
public enum FIRE_TYPE
{
    FIRE_TYPE_NONE = 0,
    FIRE_TYPE_1 = 1,
    FIRE_TYPE_2 = 2,
    FIRE_TYPE_3 = 3,
}

public enum SERVER_STATE
{
    SERVER_STATE_REVIEW = 0,
    SERVER_STATE_LIVE = 1,
}

public partial class GET_CONTINENT_INFO_REQ : IProtocol
{
    public string authToken = "";
    public int world_x;
    public int world_y;
}

public partial class GET_CONTINENT_INFO_RES : IProtocol
{
    public int err;
    public CONTINENT_INFO? continent_info;
}

public partial class GET_ALL_CONTINENT_REQ : IProtocol
{
    public string authToken = "";
    public int continentCode;
}

public partial class GET_ALL_CONTINENT_RES : IProtocol
{
    public int err;
    public List<CONTINENT_INFO>? continents;
}

public partial class GET_FIELD_REQ : IProtocol
{
    public string authToken = "";
    public LOCATION_INFO? location;
}

public partial class GET_FIELD_RES : IProtocol
{
    public int err;
    public List<FIELD_OBJECT_INFO>? field_objects;
    public List<MARCH_INFO>? marches;
}

public partial class GET_FIELD_OBJECT_REQ : IProtocol
{
    public string authToken = "";
    public LOCATION_INFO? location;
}

public partial class GET_FIELD_OBJECT_RES : IProtocol
{
    public int err;
    public FIELD_OBJECT_INFO? field_object;
    public List<MARCH_INFO>? occupied_marches;
}

public partial class CLICK_FIELD_OBJECT_REQ : IProtocol
{
    public string authToken = "";
    public int continent_code;
    public int tile_x;
    public int tile_y;
}

public partial class CLICK_FIELD_OBJECT_RES : IProtocol
{
    public int err;
    public FIELD_OBJECT_INFO? field_object_info;
}

public partial class EXIT_FIELD_REQ : IProtocol
{
    public string authToken = "";
}

public partial class UPDATE_FIELD_OBJECT_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public FIELD_OBJECT_INFO? field_obejct;
}

public partial class TELEPORT_DOMINION_REQ : IProtocol
{
    public string authToken = "";
    public LOCATION_INFO? target_location;
}

public partial class TELEPORT_DOMINION_RES : IProtocol
{
    public int err;
    public LOCATION_INFO? target_location;
}

public partial class TELEPORT_INTERCONTINENTAL_REQ : IProtocol
{
    public string authToken = "";
    public int continentCode;
}

public partial class TELEPORT_INTERCONTINENTAL_RES : IProtocol
{
    public int err;
    public int continentCode;
}

public partial class SEARCH_NEARBY_MONSTER_REQ : IProtocol
{
    public string authToken = "";
    public int monster_code;
    public int monster_level;
}

public partial class SEARCH_NEARBY_MONSTER_RES : IProtocol
{
    public int err;
    public LOCATION_INFO? location;
}
