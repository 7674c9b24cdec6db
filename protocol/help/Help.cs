namespace Tavrin.Packet;

/// <summary>One help request of the guild, for a running castle task.</summary>
public partial class HELP_INFO
{
    public ulong help_uid;
    public ulong guild_uid;
    public ulong dominion_uid;
    public TASK_INFO? task;
    public int num_help;
    public int max_help;
}

public partial class GET_MY_GUILD_HELP_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_GUILD_HELP_LIST_RES : IProtocol
{
    public int err;
    public List<HELP_INFO>? helps;
}

public partial class HELP_REQ : IProtocol
{
    public string authToken = "";
    public ulong task_uid;
}

public partial class HELP_RES : IProtocol
{
    public int err;
    public HELP_INFO? help;
}

public partial class HELP_ALL_REQ : IProtocol
{
    public string authToken = "";
}

public partial class HELP_ALL_RES : IProtocol
{
    public int err;
}

public partial class ADD_GUILD_HELP_REQ : IProtocol
{
    public string authToken = "";
    public ulong task_uid;
}

public partial class ADD_GUILD_HELP_RES : IProtocol
{
    public int err;
}

public partial class UPDATE_HELP_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public HELP_INFO? help;
    public ulong from_uid;
    public string from_name = "";
}
