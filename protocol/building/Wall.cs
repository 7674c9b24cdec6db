/*
 * Carries the state of the castle wall, the request to repair it and the push about damage. The
 * wall comes as a list with one WALL_INFO for an ability, not as one object.
 */
namespace Tavrin.Packet;

/// <summary>One ability of the castle wall.</summary>
public partial class WALL_INFO
{
    public int wall_ability_code;
    public float max_value;
    public float value;
}

public enum REPAIR_TYPE
{
    REPAIR_TYPE_NORMAL = 0,
    REPAIR_TYPE_NOW = 1,
}

/// <summary>
/// These start at 36, so look a WALL_INFO up by its code and not by its place in the list.
/// </summary>
public enum WALL_ABILITY_CODE
{
    WALL_ABILITY_CODE_DURABILITY = 36,
    WALL_ABILITY_CODE_ATTACK = 37,
    WALL_ABILITY_CODE_DEFENSE = 38,
}

public partial class GET_DOMINION_WALL_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_DOMINION_WALL_RES : IProtocol
{
    public int err;
    public List<WALL_INFO>? walls;
}

public partial class REPAIR_WALL_REQ : IProtocol
{
    public string authToken = "";
    public int repair_type;
    public int repair_value;
}

public partial class REPAIR_WALL_RES : IProtocol
{
    public int err;
}

public partial class UPDATE_WALL_NOTI : IProtocol
{
    public int err;
    /// <summary>
    /// Damage comes as a bare number without an ability code, unlike the entries of
    /// GET_DOMINION_WALL_RES.
    /// </summary>
    public float wall_dmg;
}
