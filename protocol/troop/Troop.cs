/*
 * Holds the messages for training, dismissing and healing troops, and for asking how many there
 * are. Each request carries an authToken and is answered by the response declared after it, and
 * the action responses return only err. New amounts therefore come from the two GET responses or
 * from UPDATE_TROOP_NOTI.
 */
namespace Tavrin.Packet;

public enum TRAIN_TYPE
{
    TRAIN_TYPE_NORMAL = 0,
    TRAIN_TYPE_NOW = 1,
}

public enum HEAL_TYPE
{
    HEAL_TYPE_NORMAL = 0,
    HEAL_TYPE_NOW = 1,
}

public partial class TRAIN_TROOP_REQ : IProtocol
{
    public string authToken = "";
    public uint troop_code;
    /// <summary>
    /// An int, while TROOP_INFO counts in long: one request can name at most 2,147,483,647
    /// soldiers, and an amount taken from a TROOP_INFO needs a cast.
    /// </summary>
    public int amount;
    public int type;
}

public partial class TRAIN_TROOP_RES : IProtocol
{
    public int err;
}

public partial class DISMISS_TROOP_REQ : IProtocol
{
    public string authToken = "";
    public uint troop_code;
    public int amount;
}

public partial class DISMISS_TROOP_RES : IProtocol
{
    public int err;
}

public partial class DISMISS_TROOP_IN_HOSPITAL_REQ : IProtocol
{
    public string authToken = "";
    public uint troop_code;
    public int amount;
}

public partial class DISMISS_TROOP_IN_HOSPITAL_RES : IProtocol
{
    public int err;
}

public partial class GET_HOSPITAL_WOUNDED_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_HOSPITAL_WOUNDED_RES : IProtocol
{
    public int err;
    public List<TROOP_INFO>? wounded_troops;
}

public partial class HEAL_WOUNDED_REQ : IProtocol
{
    public string authToken = "";
    public int type;
    public List<TROOP_INFO>? heal_troops;
}

public partial class HEAL_WOUNDED_RES : IProtocol
{
    public int err;
}

public partial class GET_TROOPS_INFO_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_TROOPS_INFO_RES : IProtocol
{
    public int err;
    public List<TROOP_INFO>? troops;
}

public partial class UPDATE_TROOP_NOTI : IProtocol
{
    public int err;
    public ulong uid;
    public List<TROOP_INFO>? troopsAll;
    public List<TROOP_INFO>? troopsInDominion;
}

public partial class UPDATE_WOUNDED_NOTI : IProtocol
{
    public int err;
    /// <summary>
    /// Tells no codes or amounts; those come with GET_HOSPITAL_WOUNDED_RES.
    /// </summary>
    public int have_wounded;
}
