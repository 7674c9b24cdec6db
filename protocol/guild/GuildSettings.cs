namespace Tavrin.Packet;

public partial class CHANGE_GUILD_NAME_REQ : IProtocol
{
    public string authToken = "";
    public string name = "";
}

public partial class CHANGE_GUILD_NAME_RES : IProtocol
{
    public int err;
}

public partial class CHANGE_GUILD_TAG_REQ : IProtocol
{
    public string authToken = "";
    public string tag = "";
}

public partial class CHANGE_GUILD_TAG_RES : IProtocol
{
    public int err;
}

public partial class CHANGE_GUILD_EMBLEM_REQ : IProtocol
{
    public string authToken = "";
    public string emblem_code = "";
}

public partial class CHANGE_GUILD_EMBLEM_RES : IProtocol
{
    public int err;
}

public partial class CHANGE_GUILD_LANG_CODE_REQ : IProtocol
{
    public string authToken = "";
    public string lang_code = "";
}

public partial class CHANGE_GUILD_LANG_CODE_RES : IProtocol
{
    public int err;
}

public partial class CHANGE_GUILD_NATION_REQ : IProtocol
{
    public string authToken = "";
    public string nation_code = "";
}

public partial class CHANGE_GUILD_NATION_RES : IProtocol
{
    public int err;
}

public partial class CHANGE_GUILD_JOIN_TYPE_REQ : IProtocol
{
    public string authToken = "";
    public int join_type;
}

public partial class CHANGE_GUILD_JOIN_TYPE_RES : IProtocol
{
    public int err;
}

public partial class CHANGE_MY_GUILD_DESCRIPTION_REQ : IProtocol
{
    public string authToken = "";
    public string description = "";
}

public partial class CHANGE_MY_GUILD_DESCRIPTION_RES : IProtocol
{
    public int err;
}

public partial class CHECK_VALID_GUILD_NAME_REQ : IProtocol
{
    public string authToken = "";
    public string guild_name = "";
}

public partial class CHECK_VALID_GUILD_NAME_RES : IProtocol
{
    public int err;
}

public partial class CHECK_VALID_GUILD_TAG_REQ : IProtocol
{
    public string authToken = "";
    public string guild_tag = "";
}

public partial class CHECK_VALID_GUILD_TAG_RES : IProtocol
{
    public int err;
}
