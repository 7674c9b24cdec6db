/*
 * Stores mails of each kind and limits how many a mailbox keeps. A Write overload stamps the
 * caller's own record through Head, picks out the fields that the lists show and passes both to
 * Put. Put inserts the row, tells the castle and drops an old mail if there are too many. Head has
 * to come first, because Put serializes the record and files it under the uid that Head gave.
 */
using Tavrin.Packet;

namespace Server;

// One call for each kind of mail. Whoever writes fills in what it tells; uid, type, state and date are set here.
public static partial class Mails
{
    /// <summary>Beyond that many the oldest of a mailbox makes room. Saved mails and waiting gifts stay.</summary>
    private const int MostKept = 3000;

    public static void Write(Castle to, MAIL_NORMAL_INFO letter, Turn turn)
    {
        (letter.mailbox_uid, letter.mail_type, letter.mail_state, letter.sent_datetime) = Head(MAIL_TYPE.MAIL_TYPE_NORMAL, turn);
        // The brief repeats sender and subject because List reads only that column, not the
        // record.
        Put(to, letter, new() { from = letter.from, from_system = letter.from_system, subject = letter.subject }, letter.mailbox_uid,
            MAIL_TYPE.MAIL_TYPE_NORMAL, turn);
    }

    public static void Write(Castle to, MAIL_BATTLE_INFO report, Turn turn)
    {
        (report.mailbox_uid, report.mail_type, report.mail_state, report.sent_datetime) = Head(MAIL_TYPE.MAIL_TYPE_BATTLE, turn);
        // Results up to ATTACK_LOSE take the other side from teams[1], later ones from teams[0],
        // so this leans on the order of the enum. An empty team leaves the sender null, but the
        // list itself must be there and reach that index.
        var other = report.teams[report.result_type <= (int)BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_ATTACK_LOSE ? 1 : 0]?.dominions?.FirstOrDefault()?.dominion;
        Put(to, report, new() { from = other, result_type = report.result_type, location = report.location }, report.mailbox_uid,
            MAIL_TYPE.MAIL_TYPE_BATTLE, turn);
    }

    public static void Write(Castle to, MAIL_GATHERING_INFO report, Turn turn)
    {
        (report.mailbox_uid, report.mail_type, report.mail_state, report.sent_datetime) = Head(MAIL_TYPE.MAIL_TYPE_GATHERING, turn);
        Put(to, report, new() { location = report.field_object?.location }, report.mailbox_uid, MAIL_TYPE.MAIL_TYPE_GATHERING, turn);
    }

    public static void Write(Castle to, MAIL_MONSTER_ATTACK_INFO report, Turn turn)
    {
        (report.mailbox_uid, report.mail_type, report.mail_state, report.sent_datetime) = Head(MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK, turn);
        Put(to, report, new() { result_type = report.result_type, location = report.field_object?.location }, report.mailbox_uid,
            MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK, turn);
    }

    /// <summary>Its date is that on which the spying began.</summary>
    public static void Write(Castle to, MAIL_SPYING_INFO report, Turn turn)
    {
        (report.mailbox_uid, report.mail_type, report.mail_state, report.start_datetime) = Head(MAIL_TYPE.MAIL_TYPE_SPY, turn);
        // This record keeps the time in start_datetime; the brief still gets its sent_datetime in
        // Put.
        Put(to, report, new() { from = report.dominion, result_type = report.result_type, location = report.location }, report.mailbox_uid,
            MAIL_TYPE.MAIL_TYPE_SPY, turn);
    }

    public static void Write(Castle to, MAIL_SPY_DETECTED_INFO report, Turn turn)
    {
        (report.mailbox_uid, report.mail_type, report.mail_state, report.sent_datetime) = Head(MAIL_TYPE.MAIL_TYPE_SPY_DETECTED, turn);
        Put(to, report, new() { from = report.from_dominion, result_type = report.result_type, location = report.location }, report.mailbox_uid,
            MAIL_TYPE.MAIL_TYPE_SPY_DETECTED, turn);
    }

    /// <summary>A notice only: the reward has been given.</summary>
    public static void Write(Castle to, MAIL_EVENT_POINT_INFO notice, Turn turn)
    {
        (notice.mailbox_uid, notice.mail_type, notice.mail_state, notice.sent_datetime) = Head(MAIL_TYPE.MAIL_TYPE_EVENT_POINT_REWARD, turn);
        // The brief can be empty: Put fills in uid, type and date. Without a giftUntil the mail
        // can be deleted at once.
        Put(to, notice, new(), notice.mailbox_uid, MAIL_TYPE.MAIL_TYPE_EVENT_POINT_REWARD, turn);
    }

    /// <summary>A notice only: the reward has been given.</summary>
    public static void Write(Castle to, MAIL_EVENT_RANKING_INFO notice, Turn turn)
    {
        (notice.mailbox_uid, notice.mail_type, notice.mail_state, notice.sent_datetime) = Head(MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD, turn);
        Put(to, notice, new(), notice.mailbox_uid, MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD, turn);
    }

    /// <summary>Items that the player takes by himself until they expire. Subject and content are keys of the client's texts.</summary>
    public static void Write(Castle to, MAIL_EVENT_GIFT_INFO gift, Turn turn)
    {
        (gift.mailbox_uid, gift.mail_type, gift.mail_state, gift.sent_datetime) = Head(MAIL_TYPE.MAIL_TYPE_GIFT, turn);
        (gift.system_gift_uid, gift.system_gift_type) = (gift.mailbox_uid, (int)SYSTEM_GIFT_TYPE.SYSTEM_GIFT_TYPE_NORMAL);
        // The expiry also goes into the gift_until column, which keeps the row from being deleted
        // while the gift waits. The system_gift_uid set above marks it as unclaimed until Claim
        // sets it to 0.
        Put(to, gift, new() { subject = gift.mail_subject }, gift.mailbox_uid, MAIL_TYPE.MAIL_TYPE_GIFT, turn, gift.expire_datetime);
    }

    /// <summary>
    /// The second arm compares numbers, so a new type numbered at or below SPY_DETECTED lands among
    /// the reports and a higher one in the system mailbox. TakeOut relies on this too, to find
    /// where a saved mail belongs.
    /// </summary>
    private static MAILBOX_TYPE MailboxOf(MAIL_TYPE type) => type switch
    {
        MAIL_TYPE.MAIL_TYPE_NORMAL => MAILBOX_TYPE.MAILBOX_TYPE_INBOX,
        <= MAIL_TYPE.MAIL_TYPE_SPY_DETECTED => MAILBOX_TYPE.MAILBOX_TYPE_REPORTS,
        _ => MAILBOX_TYPE.MAILBOX_TYPE_SYSTEM,
    };

    /// <summary>The record is read only when it is opened, so it is stored as read.</summary>
    private static (ulong Uid, int Type, int State, ulong Now) Head(MAIL_TYPE type, Turn turn) =>
        (turn.NewUid(), (int)type, (int)MAIL_STATE.MAIL_STATE_READ, turn.Now);

    private static void Put(Castle to, IRecord record, MAIL_BRIEF_INFO brief, ulong uid, MAIL_TYPE type, Turn turn, ulong giftUntil = 0)
    {
        // Nobody opens their mail.
        if (to.IsNeighbour) return;
        int mailbox = (int)MailboxOf(type);
        (brief.mailbox_uid, brief.mail_type, brief.sent_datetime) = (uid, (int)type, turn.Now);
        // The values go by position and must follow the order of the table's columns. The 1 is
        // is_new: this column, not the state in the record, says whether the mail is unread.
        turn.Database.Execute($"""
            INSERT INTO mail VALUES ({uid}, {to.Uid}, {mailbox}, {(int)type}, 1, {giftUntil}, {Records.Write(brief)}, {Records.Write(record)})
            """);
        Tell(to.Uid, mailbox, NOTI_TYPE.NOTI_TYPE_NEW, turn);
        // Newest first, the offset skips 3000 mails and picks the next: with 3001 that is the
        // oldest, with 3000 there is none and nothing is deleted. If a gift still waits at that
        // place, nothing goes this time.
        var dropped = turn.Database.Query($"""
            DELETE FROM mail WHERE uid = (SELECT uid FROM mail WHERE castle = {to.Uid} AND mailbox = {mailbox} ORDER BY uid DESC LIMIT 1 OFFSET {MostKept})
            AND gift_until < {turn.Now} RETURNING is_new
            """, row => row.GetBoolean(0));
        // An unread mail that is dropped no longer counts as new, so the castle is told just as
        // when a mail is read.
        if (dropped.Contains(true)) Tell(to.Uid, mailbox, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
    }
}
