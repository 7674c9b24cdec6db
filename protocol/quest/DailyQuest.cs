/*
 * Carries the progress of daily quests and the points that unlock gifts, which are claimed by
 * level, not by quest.
 */
namespace Tavrin.Packet;

/// <summary>One daily quest and its progress.</summary>
public partial class DAILY_QUEST_INFO
{
    public int daily_quest_code;
    public int current;
    /// <summary>
    /// Both counts start at 0, so an unfilled record passes a test of current &gt;= max.
    /// </summary>
    public int max;
}

/// <summary>The points of the day and the gift levels reached.</summary>
public partial class DAILY_QUEST_POINT_INFO
{
    public int completed_level;
    /// <summary>
    /// May be null. With completed_level 3 and 1 and 2 listed here, level 3 is reached but
    /// unclaimed.
    /// </summary>
    public List<int>? claimed_level;
    public int current_point;
}

public partial class GET_MY_DAILY_QUEST_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_DAILY_QUEST_LIST_RES : IProtocol
{
    public int err;
    public DAILY_QUEST_POINT_INFO? daily_quest_point;
    public List<DAILY_QUEST_INFO>? daily_quests;
}

public partial class CLAIM_DAILY_QUEST_REQ : IProtocol
{
    public string authToken = "";
    public int level;
}

public partial class CLAIM_DAILY_QUEST_RES : IProtocol
{
    public int err;
}

public partial class UPDATE_DAILY_QUEST_POINT_NOTI : IProtocol
{
    public int err;
    public DAILY_QUEST_POINT_INFO? daily_quest_point;
}
