/*
 * Carries the mailbox traffic: listing, reading, marking, deleting, saving, writing and claiming
 * gifts. A client lists a mailbox to get brief rows, then asks for one mail by its mailbox_uid.
 * READ_MAIL_REQ does not say which kind of mail it wants, and the content has nine typed replies,
 * one for each MAIL_TYPE, so the reader must be ready for whichever fits the mail.
 */
namespace Tavrin.Packet;

public partial class READ_MAIL_NORMAL_RES : IProtocol
{
    public int err;
    public MAIL_NORMAL_INFO? mail_info;
}

public partial class READ_MAIL_BATTLE_RES : IProtocol
{
    public int err;
    public MAIL_BATTLE_INFO? mail_info;
}

public partial class READ_MAIL_GATHERING_RES : IProtocol
{
    public int err;
    public MAIL_GATHERING_INFO? mail_info;
}

public partial class READ_MAIL_MONSTER_ATTACK_RES : IProtocol
{
    public int err;
    public MAIL_MONSTER_ATTACK_INFO? mail_info;
}

public partial class READ_MAIL_SPYING_RES : IProtocol
{
    public int err;
    public MAIL_SPYING_INFO? mail_info;
}

public partial class READ_MAIL_SPY_DETECTED_RES : IProtocol
{
    public int err;
    public MAIL_SPY_DETECTED_INFO? mail_info;
}

public partial class READ_MAIL_EVENT_POINT_RES : IProtocol
{
    public int err;
    public MAIL_EVENT_POINT_INFO? mail_info;
}

public partial class READ_MAIL_EVENT_RANKING_RES : IProtocol
{
    public int err;
    public MAIL_EVENT_RANKING_INFO? mail_info;
}

public partial class READ_MAIL_EVENT_GIFT_RES : IProtocol
{
    public int err;
    public MAIL_EVENT_GIFT_INFO? mail_info;
}

public partial class GET_MY_MAILBOX_REQ : IProtocol
{
    public string authToken = "";
    public int mailbox_type;
    /// <summary>
    /// Goes out as 0 when no earlier mail is named.
    /// </summary>
    public ulong last_mailbox_uid;
}

public partial class GET_MY_MAILBOX_RES : IProtocol
{
    public int err;
    /// <summary>
    /// Repeats the mailbox asked for, so a reply can be put in the right list when several requests
    /// are open.
    /// </summary>
    public int mailbox_type;
    public List<MAIL_BRIEF_INFO>? mails;
}

public partial class READ_MAIL_REQ : IProtocol
{
    public string authToken = "";
    public ulong mailbox_uid;
}

public partial class READ_MAIL_RES : IProtocol
{
    /// <summary>
    /// Has room for an err code but no mail; the content fields are in the typed replies above.
    /// </summary>
    public int err;
}

public partial class MARK_AS_READ_MAIL_REQ : IProtocol
{
    public string authToken = "";
    public List<ulong>? mailboxs;
}

public partial class MARK_AS_READ_MAIL_RES : IProtocol
{
    public int err;
    public List<ulong>? mailboxs;
}

public partial class DELETE_MAIL_REQ : IProtocol
{
    public string authToken = "";
    public List<ulong>? mailboxs;
}

public partial class DELETE_MAIL_RES : IProtocol
{
    public int err;
    /// <summary>
    /// A list of its own rather than a bare err, so the caller can remove the uids named here
    /// instead of those it asked for. It may be null.
    /// </summary>
    public List<ulong>? mailboxs;
}

public partial class SAVE_MAIL_REQ : IProtocol
{
    public string authToken = "";
    public ulong mailbox_uid;
}

public partial class SAVE_MAIL_RES : IProtocol
{
    public int err;
    public ulong mailbox_uid;
}

public partial class UNSAVE_MAIL_REQ : IProtocol
{
    public string authToken = "";
    public ulong mailbox_uid;
}

public partial class UNSAVE_MAIL_RES : IProtocol
{
    public int err;
    public ulong mailbox_uid;
}

public partial class COMPOSE_MAIL_REQ : IProtocol
{
    public string authToken = "";
    /// <summary>
    /// Strings, not the ulong uids used elsewhere in these messages, and several can go in one
    /// request, though the reply has room for a single brief row.
    /// </summary>
    public List<string>? to_ids;
    public string subject = "";
    public string content = "";
}

public partial class COMPOSE_MAIL_RES : IProtocol
{
    public int err;
    public MAIL_BRIEF_INFO? new_mail_brief_info;
}

public partial class SEARCH_DOMINION_FOR_MAIL_REQ : IProtocol
{
    public string authToken = "";
    public string search_text = "";
}

public partial class SEARCH_DOMINION_FOR_MAIL_RES : IProtocol
{
    public int err;
    public List<DOMINION_BRIEF_INFO>? dominions;
}

public partial class CLAIM_SYSTEM_GIFT_REQ : IProtocol
{
    public string authToken = "";
    /// <summary>
    /// Takes the uid of the mail, not the system_gift_uid that stands beside it in
    /// MAIL_EVENT_GIFT_INFO.
    /// </summary>
    public ulong mailbox_uid;
}

public partial class CLAIM_SYSTEM_GIFT_RES : IProtocol
{
    public int err;
}

public partial class UPDATE_MAIL_NOTI : IProtocol
{
    public int err;
    public int noti_type;
    /// <summary>
    /// Names the mailbox but carries no mail, so the receiver has to ask for the list again to see
    /// the rows.
    /// </summary>
    public int mailbox_type;
}
