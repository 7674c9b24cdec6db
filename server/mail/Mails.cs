/*
 * Answers a player's requests about his stored mails: to list, read, save, delete or claim them.
 * Two columns carry the state: is_new drives the counts and notices, gift_until holds back the
 * deletion of a gift. Whatever opens, moves or claims a mail calls Find first, which refuses a
 * mail that is not the player's own; the updates after it rely on that and name only the uid.
 * MarkAsRead and Delete check the owner in their own SQL and pass over what does not match.
 */
using Tavrin.Packet;

namespace Server;

/// <summary>
/// The mailboxes. A mail is stored as it travels: a row for the lists and the whole record. Its number tells its place:
/// the higher, the newer.
/// </summary>
public static partial class Mails
{
    private const int PageLength = 30;

    public static void Show(Entering entering, Turn turn)
    {
        entering.Answer.num_mail = new();
        // Mailboxes without new mail give no row here, so their entries in num stay as they were
        // created.
        var counts = turn.Database.Query($"SELECT mailbox, count(*) FROM mail WHERE castle = {entering.Castle.Uid} AND is_new = 1 GROUP BY mailbox",
            row => (row.GetInt32(0), row.GetInt32(1)));
        foreach (var (mailbox, count) in counts)
            entering.Answer.num_mail.num[mailbox] = count;
    }

    /// <summary>
    /// Takes the castle as an argument because Correspondence asks about the player a letter is
    /// going to.
    /// </summary>
    internal static long CountNew(Castle castle, MAILBOX_TYPE mailbox, Turn turn) =>
        turn.Database.Value<long>($"SELECT count(*) FROM mail WHERE castle = {castle.Uid} AND mailbox = {(int)mailbox} AND is_new = 1");

    public static GET_MY_MAILBOX_RES List(GET_MY_MAILBOX_REQ request, Turn turn)
    {
        turn.Require(Enum.IsDefined((MAILBOX_TYPE)request.mailbox_type), ERRCODE.FAIL_INVALID_PARAMETER);
        // 0 asks for the first page. Numbers beyond long.MaxValue are treated alike, as the cast
        // would turn them negative and match nothing. With 500 the page starts at the newest uid
        // below 500, so the last mail seen is not repeated.
        long before = request.last_mailbox_uid is 0 or > long.MaxValue ? long.MaxValue : (long)request.last_mailbox_uid;
        return new()
        {
            mailbox_type = request.mailbox_type,
            mails = turn.Database.Query($"""
                SELECT brief, is_new FROM mail WHERE castle = {turn.Uid} AND mailbox = {request.mailbox_type} AND uid < {before}
                ORDER BY uid DESC LIMIT {PageLength}
                """, row =>
            {
                var brief = Records.Read<MAIL_BRIEF_INFO>(row.GetFieldValue<byte[]>(0));
                // Put stores the brief without a state; it is filled in from is_new at each
                // listing, so reading a mail need not rewrite the brief.
                brief.mail_state = (int)(row.GetBoolean(1) ? MAIL_STATE.MAIL_STATE_NEW : MAIL_STATE.MAIL_STATE_READ);
                return brief;
            }),
        };
    }

    /// <summary>The answer depends on the mail: each type has its own.</summary>
    public static IProtocol Read(READ_MAIL_REQ request, Turn turn)
    {
        var (type, _, record) = Find(request.mailbox_uid, turn);
        MarkAsRead(request.mailbox_uid, turn);
        // The arms must match the record type that Write stored for each mail type. A type without
        // an arm is read as a normal letter.
        return type switch
        {
            MAIL_TYPE.MAIL_TYPE_BATTLE => new READ_MAIL_BATTLE_RES { mail_info = Records.Read<MAIL_BATTLE_INFO>(record) },
            MAIL_TYPE.MAIL_TYPE_GATHERING => new READ_MAIL_GATHERING_RES { mail_info = Records.Read<MAIL_GATHERING_INFO>(record) },
            MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK => new READ_MAIL_MONSTER_ATTACK_RES { mail_info = Records.Read<MAIL_MONSTER_ATTACK_INFO>(record) },
            MAIL_TYPE.MAIL_TYPE_SPY => new READ_MAIL_SPYING_RES { mail_info = Records.Read<MAIL_SPYING_INFO>(record) },
            MAIL_TYPE.MAIL_TYPE_SPY_DETECTED => new READ_MAIL_SPY_DETECTED_RES { mail_info = Records.Read<MAIL_SPY_DETECTED_INFO>(record) },
            MAIL_TYPE.MAIL_TYPE_EVENT_POINT_REWARD => new READ_MAIL_EVENT_POINT_RES { mail_info = Records.Read<MAIL_EVENT_POINT_INFO>(record) },
            MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD => new READ_MAIL_EVENT_RANKING_RES { mail_info = Records.Read<MAIL_EVENT_RANKING_INFO>(record) },
            MAIL_TYPE.MAIL_TYPE_GIFT => new READ_MAIL_EVENT_GIFT_RES { mail_info = Records.Read<MAIL_EVENT_GIFT_INFO>(record) },
            _ => new READ_MAIL_NORMAL_RES { mail_info = Records.Read<MAIL_NORMAL_INFO>(record) },
        };
    }

    /// <summary>
    /// The filter does the marking itself, and the answer names only mails that were new until now.
    /// Unknown, foreign and already read ones drop out without an error.
    /// </summary>
    public static MARK_AS_READ_MAIL_RES MarkAsRead(MARK_AS_READ_MAIL_REQ request, Turn turn) =>
        new() { mailboxs = [.. (request.mailboxs ?? []).Distinct().Where(uid => MarkAsRead(uid, turn))] };

    /// <summary>Whose gift still waits stays.</summary>
    public static DELETE_MAIL_RES Delete(DELETE_MAIL_REQ request, Turn turn)
    {
        var answer = new DELETE_MAIL_RES { mailboxs = [] };
        foreach (ulong uid in (request.mailboxs ?? []).Distinct())
        {
            // Mails without a gift, and claimed ones, have gift_until 0 and can go at once. A gift
            // that expires at 1000 stays through 1000 and can go from 1001, just when Claim starts
            // to refuse it. What is not deleted is simply missing from the answer.
            var gone = turn.Database.Query($"DELETE FROM mail WHERE uid = {uid} AND castle = {turn.Uid} AND gift_until < {turn.Now} RETURNING mailbox, is_new",
                row => (row.GetInt32(0), row.GetBoolean(1)));
            foreach (var (mailbox, wasNew) in gone)
            {
                answer.mailboxs.Add(uid);
                if (wasNew) Tell(turn.Uid, mailbox, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
            }
        }
        return answer;
    }

    /// <summary>A saved mail has been seen: only the other mailboxes count what is new.</summary>
    public static SAVE_MAIL_RES Save(SAVE_MAIL_REQ request, Turn turn)
    {
        turn.Require(Find(request.mailbox_uid, turn).Mailbox != MAILBOX_TYPE.MAILBOX_TYPE_SAVED, ERRCODE.FAIL_NO_MAIL);
        // This must come before the move: the notice names the mailbox the row is in, and that has
        // to be the one whose count goes down.
        MarkAsRead(request.mailbox_uid, turn);
        turn.Database.Execute($"UPDATE mail SET mailbox = {(int)MAILBOX_TYPE.MAILBOX_TYPE_SAVED} WHERE uid = {request.mailbox_uid}");
        return new() { mailbox_uid = request.mailbox_uid };
    }

    public static UNSAVE_MAIL_RES TakeOut(UNSAVE_MAIL_REQ request, Turn turn)
    {
        var (type, mailbox, _) = Find(request.mailbox_uid, turn);
        turn.Require(mailbox == MAILBOX_TYPE.MAILBOX_TYPE_SAVED, ERRCODE.FAIL_NO_MAIL);
        // The row does not remember where it was saved from, so its mailbox is worked out from the
        // type again: a normal letter returns to the inbox.
        turn.Database.Execute($"UPDATE mail SET mailbox = {(int)MailboxOf(type)} WHERE uid = {request.mailbox_uid}");
        return new() { mailbox_uid = request.mailbox_uid };
    }

    public static CLAIM_SYSTEM_GIFT_RES Claim(CLAIM_SYSTEM_GIFT_REQ request, Turn turn)
    {
        var (type, _, record) = Find(request.mailbox_uid, turn);
        turn.Require(type == MAIL_TYPE.MAIL_TYPE_GIFT, ERRCODE.FAIL_NO_SYSTEM_GIFT);
        var gift = Records.Read<MAIL_EVENT_GIFT_INFO>(record);
        // A uid of 0 means the gift was claimed before. The second of expiry itself still counts.
        turn.Require(gift.system_gift_uid != 0 && gift.expire_datetime >= turn.Now, ERRCODE.FAIL_NO_SYSTEM_GIFT);
        gift.system_gift_uid = 0;
        // The record is written back with the uid cleared, so a second claim fails the check
        // above. With gift_until 0 the mail can be deleted from now on.
        turn.Database.Execute($"UPDATE mail SET gift_until = 0, record = {Records.Write(gift)} WHERE uid = {request.mailbox_uid}");
        Gains.Give(turn.Castle, [.. gift.reward_items!.Select(one => (one.item_code, one.item_amount))], turn);
        return new();
    }

    private static (MAIL_TYPE Type, MAILBOX_TYPE Mailbox, byte[] Record) Find(ulong uid, Turn turn)
    {
        var found = turn.Database.Query($"SELECT type, mailbox, record FROM mail WHERE uid = {uid} AND castle = {turn.Uid}",
            row => ((MAIL_TYPE)row.GetInt32(0), (MAILBOX_TYPE)row.GetInt32(1), row.GetFieldValue<byte[]>(2)));
        // A mail that does not exist and one of another castle get the same refusal.
        turn.Require(found.Count == 1, ERRCODE.FAIL_NO_MAIL);
        return found[0];
    }

    /// <returns>Whether it was new until now.</returns>
    private static bool MarkAsRead(ulong uid, Turn turn)
    {
        // The condition on is_new lets only the first call change the row, so the notice goes out
        // once however often a mail is opened.
        var changed = turn.Database.Query($"UPDATE mail SET is_new = 0 WHERE uid = {uid} AND castle = {turn.Uid} AND is_new = 1 RETURNING mailbox",
            row => row.GetInt32(0));
        changed.ForEach(mailbox => Tell(turn.Uid, mailbox, NOTI_TYPE.NOTI_TYPE_FINISH, turn));
        return changed.Count > 0;
    }

    /// <summary>
    /// The notice carries only the mailbox and the kind of change, neither a count nor the mail.
    /// </summary>
    private static void Tell(ulong castle, int mailbox, NOTI_TYPE change, Turn turn) =>
        turn.Push(castle, new UPDATE_MAIL_NOTI { noti_type = (int)change, mailbox_type = mailbox });
}
