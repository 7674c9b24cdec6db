/*
 * Holds the mail records: a brief row for mailbox lists, one detail record for each kind of mail,
 * and the gift campaign. The detail records repeat the uid, type and state fields but share no
 * base class here, so code that handles mails alike must know the concrete type. Type, state and
 * result are plain ints read through the enums at the end, and mail_type has to be known before
 * result_type means anything. Nested records and lists start as null.
 */
namespace Tavrin.Packet;

/// <summary>One row of a mailbox list.</summary>
public partial class MAIL_BRIEF_INFO
{
    public ulong mailbox_uid;
    public int mail_type;
    public int mail_state;
    /// <summary>
    /// The number alone is ambiguous, as three result enums start at 0: 1 is ATTACK_LOSE for a
    /// battle, KILL for a monster and FAIL_PROTECTED for spying. Read it together with mail_type.
    /// </summary>
    public int result_type;
    public DOMINION_BRIEF_INFO? from;
    public string from_system = "";
    public ulong sent_datetime;
    public string subject = "";
    public LOCATION_INFO? location;
}

/// <summary>A player's letter.</summary>
public partial class MAIL_NORMAL_INFO
{
    public ulong mailbox_uid;
    public int mail_type;
    public int mail_state;
    public DOMINION_BRIEF_INFO? from;
    public string from_system = "";
    public ulong sent_datetime;
    public string subject = "";
    public string content = "";
}

/// <summary>A battle report; the attackers are the first team.</summary>
public partial class MAIL_BATTLE_INFO
{
    public ulong mailbox_uid;
    public int mail_type;
    public int mail_state;
    public int result_type;
    public string from_system = "";
    public LOCATION_INFO? location;
    public ulong sent_datetime;
    public string subject = "";
    /// <summary>
    /// The array exists from the start with length 2, but both entries are null until filled.
    /// Indexes 0 and 1 match the numbers of BATTLE_TEAM_TYPE, so keep the order when building a
    /// report.
    /// </summary>
    public MAIL_BATTLE_TEAM_INFO?[] teams = new MAIL_BATTLE_TEAM_INFO?[2];
}

/// <summary>One side of a battle.</summary>
public partial class MAIL_BATTLE_TEAM_INFO
{
    public List<MAIL_BATTLE_DOMINION_INFO>? dominions;
    public List<HERO_BRIEF_INFO>? heroes;
    public List<HERO_BRIEF_INFO>? prisoners;
    public float wall_durability_before;
    public float wall_durability_after;
    public DOMINION_BOOST_INFO? boost_info;
    /// <summary>
    /// Starts as 0, which is BATTLE_TEAM_TYPE_ATTACK; the defending team must be set to 1
    /// explicitly.
    /// </summary>
    public int team_type;
}

/// <summary>One dominion on one side of a battle.</summary>
public partial class MAIL_BATTLE_DOMINION_INFO
{
    public DOMINION_BRIEF_INFO? dominion;
    public LOCATION_INFO? location;
    public List<MAIL_TROOPS_INFO>? troops;
    public WEALTH_INFO? resources;
}

/// <summary>What became of the troops of one code in a battle.</summary>
public partial class MAIL_TROOPS_INFO
{
    public int troop_code;
    public int total;
    public int survived;
    /// <summary>
    /// Stored as given: nothing here derives the three counts from one another or checks that they
    /// fit within total.
    /// </summary>
    public int wounded;
}

/// <summary>A gathering report.</summary>
public partial class MAIL_GATHERING_INFO
{
    public ulong mailbox_uid;
    public int mail_type;
    public int mail_state;
    public FIELD_OBJECT_INFO? field_object;
    public ulong sent_datetime;
    public WEALTH_INFO? obtain_resources;
    public List<ITEM_BRIEF_INFO>? obtain_items;
}

/// <summary>A report of an attack on a monster.</summary>
public partial class MAIL_MONSTER_ATTACK_INFO
{
    public ulong mailbox_uid;
    public int mail_type;
    public int mail_state;
    public int result_type;
    public FIELD_OBJECT_INFO? field_object;
    public int delta_monster_hp;
    public ulong sent_datetime;
    public List<ITEM_BRIEF_INFO>? obtain_items;
    public List<MAIL_MONSTER_ATTACK_HERO_INFO>? heroes;
}

/// <summary>One hero before and after an attack on a monster.</summary>
public partial class MAIL_MONSTER_ATTACK_HERO_INFO
{
    public HERO_BRIEF_INFO? before;
    /// <summary>
    /// What the hero gained is found by comparing with before: level 4 before and 5 after is one
    /// level. Either side can be null.
    /// </summary>
    public HERO_BRIEF_INFO? after;
    public int damage;
    public int damage_taken;
}

/// <summary>A report of the player's own spying.</summary>
public partial class MAIL_SPYING_INFO
{
    public ulong mailbox_uid;
    public int mail_type;
    public int mail_state;
    public int result_type;
    public DOMINION_BRIEF_INFO? dominion;
    public LOCATION_INFO? location;
    public ulong start_datetime;
    /// <summary>
    /// This record has a start and a finish but no sent_datetime, so sorting mixed reports by time
    /// needs a case for it, or the brief row's sent_datetime.
    /// </summary>
    public ulong finish_datetime;
    public int remnant_spy;
}

/// <summary>A report that the player's castle was spied on.</summary>
public partial class MAIL_SPY_DETECTED_INFO
{
    public ulong mailbox_uid;
    public int mail_type;
    public int mail_state;
    public int result_type;
    public DOMINION_BRIEF_INFO? from_dominion;
    public LOCATION_INFO? location;
    public ulong sent_datetime;
}

/// <summary>A notice of the reward for reaching a point level of an event.</summary>
public partial class MAIL_EVENT_POINT_INFO
{
    public ulong mailbox_uid;
    public int mail_type;
    public int mail_state;
    public EVENT_INFO? event_info;
    public int point_level;
    public List<ITEM_BRIEF_INFO>? reward_items;
    public ulong sent_datetime;
}

/// <summary>A notice of the reward for a rank reached in an event.</summary>
public partial class MAIL_EVENT_RANKING_INFO
{
    public ulong mailbox_uid;
    public int mail_type;
    public int mail_state;
    public EVENT_INFO? event_info;
    public int ranking;
    public List<ITEM_BRIEF_INFO>? reward_items;
    public ulong sent_datetime;
}

/// <summary>A mail with items to claim.</summary>
public partial class MAIL_EVENT_GIFT_INFO
{
    public ulong mailbox_uid;
    public int mail_type;
    public int mail_state;
    /// <summary>
    /// Matches the uid field of SYSTEM_GIFT_INFO, while mailbox_uid names this one mail. Both are
    /// ulong, so the compiler will not notice a swap.
    /// </summary>
    public ulong system_gift_uid;
    public int system_gift_type;
    public ulong expire_datetime;
    public List<ITEM_BRIEF_INFO>? reward_items;
    public ulong sent_datetime;
    public string mail_subject = "";
    public string mail_content = "";
}

/// <summary>One gift campaign.</summary>
public partial class SYSTEM_GIFT_INFO
{
    public ulong system_gift_uid;
    public int continent_code;
    public int type;
    public List<ulong>? dominions;
    public ulong start_datetime;
    public ulong end_datetime;
    public ulong expire_datetime;
    public List<ITEM_BRIEF_INFO>? items;
    /// <summary>
    /// Holds ulongs like dominions, and may be null as well as empty. A List keeps duplicates, so
    /// check for a uid before adding it.
    /// </summary>
    public List<ulong>? claimed_dominions;
    public string mail_subject = "";
    public string mail_content = "";
    public string country_code = "";
}

/// <summary>
/// Nine kinds, matched by nine detail records above; a new kind needs a record here and a typed
/// read reply too. An unset mail_type is 0 and passes for a normal letter.
/// </summary>
public enum MAIL_TYPE
{
    MAIL_TYPE_NORMAL = 0,
    MAIL_TYPE_BATTLE = 1,
    MAIL_TYPE_GATHERING = 2,
    MAIL_TYPE_MONSTER_ATTACK = 3,
    MAIL_TYPE_SPY = 4,
    MAIL_TYPE_SPY_DETECTED = 5,
    MAIL_TYPE_EVENT_POINT_REWARD = 6,
    MAIL_TYPE_EVENT_RANKING_REWARD = 7,
    MAIL_TYPE_GIFT = 8,
}

/// <summary>
/// Has no value for a saved mail; that is expressed by MAILBOX_TYPE_SAVED instead.
/// </summary>
public enum MAIL_STATE
{
    MAIL_STATE_NEW = 0,
    MAIL_STATE_READ = 1,
    MAIL_STATE_DELETED = 99,
}

public enum MAILBOX_TYPE
{
    MAILBOX_TYPE_INBOX = 0,
    MAILBOX_TYPE_REPORTS = 1,
    MAILBOX_TYPE_SYSTEM = 2,
    MAILBOX_TYPE_SAVED = 3,
}

/// <summary>
/// Joins side and outcome in one number: dividing by 2 gives the side as in BATTLE_TEAM_TYPE, and
/// the remainder is 0 for a win and 1 for a loss. So 3 gives side 1, defense, and a loss.
/// Renumbering either enum breaks this match.
/// </summary>
public enum BATTLE_RESULT_TYPE
{
    BATTLE_RESULT_TYPE_ATTACK_WIN = 0,
    BATTLE_RESULT_TYPE_ATTACK_LOSE = 1,
    BATTLE_RESULT_TYPE_DEFENSE_WIN = 2,
    BATTLE_RESULT_TYPE_DEFENSE_LOSE = 3,
}

public enum BATTLE_TEAM_TYPE
{
    BATTLE_TEAM_TYPE_ATTACK = 0,
    BATTLE_TEAM_TYPE_DEFENSE = 1,
}

public enum MONSTER_ATTACK_RESULT
{
    MONSTER_ATTACK_RESULT_ATTACK = 0,
    MONSTER_ATTACK_RESULT_KILL = 1,
}

public enum SPY_RESULT
{
    SPY_RESULT_SUCCESS = 0,
    SPY_RESULT_FAIL_PROTECTED = 1,
    SPY_RESULT_FAIL_DETECTED = 2,
}

/// <summary>
/// Starts at 1, so an unset type of 0 matches no member.
/// </summary>
public enum SYSTEM_GIFT_TYPE
{
    SYSTEM_GIFT_TYPE_NORMAL = 1,
}

public enum MAIL_USER_TYPE
{
    MAIL_USER_TYPE_FROM = 0,
    MAIL_USER_TYPE_TO = 1,
}
