/*
 * Carries the messages that list a player's researches, start one and push a changed one. The list
 * and the push share RESEARCH_INFO, which pairs a research with its level.
 */
namespace Tavrin.Packet;

/// <summary>A research and the level reached in it.</summary>
public partial class RESEARCH_INFO
{
    public int research_code;
    public int research_level;
}

public enum RESEARCH_TYPE
{
    RESEARCH_TYPE_NORMAL = 0,
    RESEARCH_TYPE_NOW = 1,
}

public partial class GET_RESEARCH_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_RESEARCH_RES : IProtocol
{
    public int err;
    public List<RESEARCH_INFO>? researches;
}

public partial class LEARN_RESEARCH_REQ : IProtocol
{
    public string authToken = "";
    public int research_code;
    public int type;
}

public partial class LEARN_RESEARCH_RES : IProtocol
{
    public int err;
    /// <summary>
    /// The answer repeats a type but no research_code, so a receiver that needs the code has to
    /// remember what it asked for.
    /// </summary>
    public int type;
}

public partial class UPDATE_RESEARCH_NOTI : IProtocol
{
    public int err;
    public ulong uid;
    public RESEARCH_INFO? research;
}
