/*
 * Lists, claims and updates achievements, using the same QUEST_INFO record as quests.
 */
namespace Tavrin.Packet;

public partial class GET_MY_ACHIEVEMENT_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_ACHIEVEMENT_RES : IProtocol
{
    public int err;
    public List<QUEST_INFO>? achievements;
}

public partial class CLAIM_ACHIEVEMENT_REQ : IProtocol
{
    public string authToken = "";
    /// <summary>
    /// Taken from QUEST_INFO.quest_uid, as achievements have no uid field of their own.
    /// </summary>
    public ulong quest_uid;
}

public partial class CLAIM_ACHIEVEMENT_RES : IProtocol
{
    public int err;
    public QUEST_INFO? achievement_info;
}

public partial class UPDATE_ACHIEVEMENT_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    public QUEST_INFO? quest_info;
}
