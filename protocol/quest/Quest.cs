/*
 * Holds the quest record, which achievements share, and the messages to list, claim and update
 * main quests. A claim names a quest by uid and gets its record back.
 */
namespace Tavrin.Packet;

/// <summary>One quest or achievement.</summary>
public partial class QUEST_INFO
{
    public ulong quest_uid;
    public uint quest_code;
    public float quest_value;
    public int state;
}

/// <summary>
/// Does not match BONUS_STATE: 1 is COMPLETED here but PROGRESS there, and 2 is CLAIMED here but
/// COMPLETED there.
/// </summary>
public enum QUEST_STATE
{
    QUEST_STATE_NORMAL = 0,
    QUEST_STATE_COMPLETED = 1,
    QUEST_STATE_CLAIMED = 2,
}

/// <summary>
/// The numbers leave gaps and start at 101, so use a dictionary or a switch rather than an array
/// index.
/// </summary>
public enum QUEST_TYPE
{
    QUEST_TYPE_BUILDING = 101,
    QUEST_TYPE_RESEARCH = 102,
    QUEST_TYPE_GOLD_USE = 201,
    QUEST_TYPE_RESOURCH_GAIN = 202,
    QUEST_TYPE_TROOPS_TRAINING = 203,
    QUEST_TYPE_RESEARCH_COMPLETE_AMOUNT = 204,
    QUEST_TYPE_QUEST_COMPLETE_AMOUNT = 205,
    QUEST_TYPE_MONSTER_CATCH_AMOUNT = 206,
    QUEST_TYPE_TROOPS_HEALING_AMOUNT = 207,
    QUEST_TYPE_TROOPS_CATCH_AMOUNT = 208,
    QUEST_TYPE_SPY_SUC_AMOUNT = 209,
    QUEST_TYPE_VIP_LEVEL = 210,
    QUEST_TYPE_MONEY = 211,
}

public partial class GET_MY_MAIN_QUEST_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_MAIN_QUEST_LIST_RES : IProtocol
{
    public int err;
    public List<QUEST_INFO>? recommend_quests;
    public List<QUEST_INFO>? quests;
}

public partial class CLAIM_QUEST_REQ : IProtocol
{
    public string authToken = "";
    public ulong quest_uid;
}

public partial class CLAIM_QUEST_RES : IProtocol
{
    public int err;
    public QUEST_INFO? quest_info;
}

public partial class GET_RECOMMEND_QUEST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_RECOMMEND_QUEST_RES : IProtocol
{
    public int err;
    /// <summary>
    /// A single quest, null until set, unlike the recommend_quests list in the main quest reply.
    /// </summary>
    public QUEST_INFO? recommend_quest;
}

public partial class UPDATE_QUEST_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public QUEST_INFO? quest_info;
}
