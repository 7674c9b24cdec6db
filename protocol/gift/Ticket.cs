namespace Tavrin.Packet;

public partial class SEND_TICKET_REQ : IProtocol
{
    public string authToken = "";
    public ulong friend_dominion_uid;
}

public partial class SEND_TICKET_RES : IProtocol
{
    public int err;
}

public partial class COLLECT_TICKET_REQ : IProtocol
{
    public string authToken = "";
    public ulong friend_dominion_uid;
}

public partial class COLLECT_TICKET_RES : IProtocol
{
    public int err;
}
