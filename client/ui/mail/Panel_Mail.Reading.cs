/*
 * Turns the answer to a read request into an opened mail. OpenMail sends the uid, and the listener
 * for the type of the answer calls Open with two functions: one reduces the mail to a
 * MAIL_BRIEF_INFO, the other fills the body. Open builds a fresh UIMailInboxItem under _anchor,
 * gives it the brief and then the body, and changes the view. Reply and OnSendComposeMailReq lead
 * on to writing.
 */
namespace Tavrin;

/// <summary>Opening a mail. Each type has an answer of its own, and a body.</summary>
public sealed partial class Panel_Mail
{
    [FromTemplate] UITable _anchor = null!;

    void ListenToMails()
    {
        // A refusal comes under a name that no mail has.
        Listen<READ_MAIL_RES>();
        // The only type here with a sender, so its brief carries from and subject, and its body
        // gets an action for replying.
        Listen<READ_MAIL_NORMAL_RES>(answer => Open(answer.mail_info,
            static m => new()
            {
                mailbox_uid = m.mailbox_uid, mail_type = m.mail_type, from = m.from, from_system = m.from_system,
                sent_datetime = m.sent_datetime, subject = m.subject
            },
            (head, mail) => head.SetNormalMail(mail, () => Reply(mail.from))));
        Listen<READ_MAIL_BATTLE_RES>(answer => Open(answer.mail_info,
            static m => Brief(m.mailbox_uid, m.mail_type, m.sent_datetime, m.location, m.result_type), static (head, mail) => head.SetBattelMail(mail)));
        Listen<READ_MAIL_GATHERING_RES>(answer => Open(answer.mail_info,
            static m => Brief(m.mailbox_uid, m.mail_type, m.sent_datetime, m.field_object?.location),
            static (head, mail) => head.SetGathringResourceMail(mail)));
        Listen<READ_MAIL_MONSTER_ATTACK_RES>(answer => Open(answer.mail_info,
            static m => Brief(m.mailbox_uid, m.mail_type, m.sent_datetime, m.field_object?.location, m.result_type),
            static (head, mail) => head.SetMonsterAttackMail(mail)));
        // A spying mail takes its start as the time sent.
        Listen<READ_MAIL_SPYING_RES>(answer => Open(answer.mail_info,
            static m => Brief(m.mailbox_uid, m.mail_type, m.start_datetime, m.location, m.result_type), static (head, mail) => head.SetSpy(mail)));
        Listen<READ_MAIL_SPY_DETECTED_RES>(answer => Open(answer.mail_info,
            static m => Brief(m.mailbox_uid, m.mail_type, m.sent_datetime, m.location, m.result_type), static (head, mail) => head.SetSpyDetected(mail)));
        Listen<READ_MAIL_EVENT_POINT_RES>(answer => Open(answer.mail_info,
            static m => Brief(m.mailbox_uid, m.mail_type, m.sent_datetime), static (head, mail) => head.SetEventMail(mail)));
        Listen<READ_MAIL_EVENT_RANKING_RES>(answer => Open(answer.mail_info,
            static m => Brief(m.mailbox_uid, m.mail_type, m.sent_datetime), static (head, mail) => head.SetEventMail(mail)));
        Listen<READ_MAIL_EVENT_GIFT_RES>(answer => Open(answer.mail_info,
            static m => new() { mailbox_uid = m.mailbox_uid, mail_type = m.mail_type, sent_datetime = m.sent_datetime, subject = m.mail_subject },
            static (head, mail) => head.SetGiftMail(mail)));
    }

    /// <summary>
    /// The brief of a report, with no sender or subject. Types without a place or a result leave
    /// them at null and 0.
    /// </summary>
    static MAIL_BRIEF_INFO Brief(ulong uid, int type, ulong sent, LOCATION_INFO? place = null, int result = 0) =>
        new() { mailbox_uid = uid, mail_type = type, sent_datetime = sent, location = place, result_type = result };

    /// <summary>
    /// Only asks. Nothing is shown until the answer comes, and its type decides which listener
    /// takes it.
    /// </summary>
    void OpenMail(MAIL_BRIEF_INFO mail) => Send(new READ_MAIL_REQ { mailbox_uid = mail.mailbox_uid });

    /// <param name="briefly">The mail as a list would show it, which is what stands above it.</param>
    void Open<T>(T? mail, Func<T, MAIL_BRIEF_INFO> briefly, Action<UIMailInboxItem, T> fill) where T : class
    {
        // The player may have gone on to write one himself, or reads it in a window over this one.
        if (mail == null || _tabType == TABTYPE.TAB_COMPOSE || !Node.ActiveInTree) return;
        // The mail opened before must go first, or both would stand under the anchor.
        _anchor.Node.ClearChildren();
        var brief = briefly(mail);
        // Marks the mail in the list as read without asking again, so its row is right when the
        // player goes back.
        SetState([brief.mailbox_uid]);
        if (Stage.Templates.Create<UIMailInboxItem>("UIMailInboxItem", _anchor.Node) is not { } head) return;
        head.SetDetailMail(brief, _eMailBox_Type, () => OnSendMailSaveReq(brief.mailbox_uid), OnBack);
        fill(head, mail);
        ChangeGui(_goMailContents);
        // Asked for last, once the body is filled and visible, since the layout depends on what
        // the mail contains.
        _anchor.RepositionNow = true;
    }

    void Reply(DOMINION_BRIEF_INFO? to)
    {
        // Must be set before OnTab, which hands the names to the form and then empties the list.
        // Without a sender the form opens with whatever recipients holds.
        if (to != null) recipients = [to.name];
        // Chosen before OnTab, which reads the tab to decide what to show.
        _tabs.Choose(TABTYPE.TAB_COMPOSE);
        OnTab();
    }

    /// <summary>
    /// The form is emptied when COMPOSE_MAIL_RES arrives and not on sending, so the text stands
    /// until then.
    /// </summary>
    void OnSendComposeMailReq(List<string> to_ids, string subject, string contents) =>
        Ask<COMPOSE_MAIL_RES>(new COMPOSE_MAIL_REQ { to_ids = to_ids, subject = subject, content = contents }, _ =>
        {
            _uiMailCompose.InitCompose();
            Common.Notification(Common.NOTIFICATION_TYPE.NOTIFICATION_MID, Game.Text("mail_sent"), "", 2);
        });
}
