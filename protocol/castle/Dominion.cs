/*
 * Carries the requests that change a dominion's face, name and profile message or observe another
 * dominion, and the pushes that keep the player's copy current. The change answers hold err alone,
 * so the new value is not repeated in them. The pushes range from a whole DOMINION_INFO to a few
 * of its fields, such as energy, power or VIP.
 */
namespace Tavrin.Packet;

public partial class CHANGE_DOMINION_FACE_REQ : IProtocol
{
    public string authToken = "";
    public int face_code;
}

public partial class CHANGE_DOMINION_FACE_RES : IProtocol
{
    public int err;
}

public partial class CHANGE_DOMINION_NAME_REQ : IProtocol
{
    public string authToken = "";
    public string name = "";
}

public partial class CHANGE_DOMINION_NAME_RES : IProtocol
{
    public int err;
}

public partial class CHANGE_PROFILE_MESSAGE_REQ : IProtocol
{
    public string authToken = "";
    public string message = "";
}

public partial class CHANGE_PROFILE_MESSAGE_RES : IProtocol
{
    public int err;
}

public partial class OBSERVE_DOMINION_REQ : IProtocol
{
    public string authToken = "";
    public ulong target_dominion_uid;
}

public partial class OBSERVE_DOMINION_RES : IProtocol
{
    public int err;
    public DOMINION_INFO? dominion_info;
    public List<BUILDING_INFO>? buildings;
    /// <summary>
    /// DOMINION_INFO has no uid, so this is what tells which dominion was observed.
    /// </summary>
    public ulong dominion_uid;
}

public partial class UPDATE_ABILITY_NOTI : IProtocol
{
    public int err;
    public ulong uid;
    public DOMINION_INFO? dominion;
    public WEALTH_INFO? wealth;
    public List<ABILITY_INFO>? abilities;
    /// <summary>
    /// A second list beside abilities; a reader has to pick the one it needs and not add them up,
    /// as the name says it is the same set without the hero.
    /// </summary>
    public List<ABILITY_INFO>? abilitiesWithoutHero;
}

public partial class UPDATE_DAY_CHANGE_NOTI : IProtocol
{
    public int err;
}

public partial class UPDATE_DOMINION_BUFF_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    /// <summary>
    /// Null until filled; noti_type has to be read with it to know what the push says about these
    /// buffs.
    /// </summary>
    public List<DOMINION_BUFF_INFO>? dominion_buffs;
}

public partial class UPDATE_DOMINION_NOTI : IProtocol
{
    public int err;
    public DOMINION_INFO? dominion;
}

public partial class UPDATE_ENERGY_NOTI : IProtocol
{
    public int err;
    /// <summary>
    /// The same three fields as in DOMINION_INFO, to be copied over together.
    /// </summary>
    public int energy;
    public int max_energy;
    public ulong last_energy_check_datetime;
}

public partial class UPDATE_POWER_NOTI : IProtocol
{
    public int err;
    public ulong uid;
    public ulong power;
}

public partial class UPDATE_PROTECTION_COOLDOWN_NOTI : IProtocol
{
    public int err;
    public int remain_time;
}

public partial class UPDATE_VIP_NOTI : IProtocol
{
    public int err;
    /// <summary>
    /// Called uid in the power, ability and wealth pushes.
    /// </summary>
    public ulong dominion_uid;
    public int vip_level;
    public int vip_exp;
    public ulong vip_end_datetime;
}

public partial class WEALTH_UPDATE_NOTI : IProtocol
{
    public int err;
    public ulong uid;
    /// <summary>
    /// Belongs to the wealth below: keep both from the same push, or amounts reckoned from this
    /// moment start at the wrong figure.
    /// </summary>
    public ulong last_check_datetime;
    public WEALTH_INFO? wealth;
}
