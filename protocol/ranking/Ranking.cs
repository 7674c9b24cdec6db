/*
 * Carries ranking lists: GET_RANKING_REQ asks for one type and category, and GET_RANKING_RES has
 * fields for the same two numbers, so a client can match the answer to the list it asked for.
 */
namespace Tavrin.Packet;

/// <summary>One place of a ranking.</summary>
public partial class RANKING_INFO
{
    public ulong uid;
    public int ranking;
    public string face_code = "";
    public string name = "";
    public long point;
}

public enum RANKING_TYPE
{
    RANKING_TYPE_PERSONAL = 0,
    RANKING_TYPE_GUILD = 1,
}

public enum RANKING_CATEGORY
{
    RANKING_CATEGORY_POWER = 0,
    RANKING_CATEGORY_KILL_TROOPS = 1,
    RANKING_CATEGORY_KILL_MONSTERS = 2,
    RANKING_CATEGORY_BATTLE = 3,
    RANKING_CATEGORY_CAPTURE_HERO = 4,
    RANKING_CATEGORY_ENSLAVE_HERO = 5,
}

public partial class GET_RANKING_REQ : IProtocol
{
    public string authToken = "";
    public int type;
    public int category;
}

public partial class GET_RANKING_RES : IProtocol
{
    public int err;
    public int type;
    public int category;
    public List<RANKING_INFO>? rankings;
    /// <summary>
    /// Held apart from rankings, so it can be filled whether or not that list contains the same
    /// place.
    /// </summary>
    public RANKING_INFO? myRanking;
}
