/*
 * Keeps the set of ticked mails and carries out deleting, marking as read, saving and unsaving.
 * The buttons only send requests; the listed mails change when the answers arrive, through Remove
 * or SetState. Check, _bMenuOpen and all belong together, and OnClickMenuClose resets the three of
 * them along with the toggle.
 */
namespace Tavrin;

/// <summary>What is done with ticked mails, and saving one.</summary>
public sealed partial class Panel_Mail
{
    [FromTemplate] Node _goMailMenu = null!;
    [FromTemplate] UILabel _lblDeleteAmount = null!, _lblOpenedAmount = null!;
    [FromTemplate] UIToggle _toggleAllcheck = null!;

    readonly HashSet<ulong> Check = [];
    /// <summary>
    /// The field all holds the last handled value of the toggle, so that OnClickAllCheck can tell a
    /// real change from a mere report.
    /// </summary>
    bool _bMenuOpen, all;

    void ListenToActions()
    {
        // Saving and unsaving both move the mail to another mailbox, so it leaves the list shown.
        Listen<SAVE_MAIL_RES>(answer => Remove([answer.mailbox_uid]));
        Listen<UNSAVE_MAIL_RES>(answer => Remove([answer.mailbox_uid]));
        Listen<DELETE_MAIL_RES>(DELETE_MAIL_RES);
        Listen<MARK_AS_READ_MAIL_RES>(answer => SetState(answer.mailboxs ?? []));
    }

    /// <summary>The ticked ones in the order of the list.</summary>
    List<ulong> Ticked => [.. mails.Select(static m => m.mailbox_uid).Where(Check.Contains)];

    void RefreshMenu()
    {
        _goMailMenu.Active = _bMenuOpen && _goList.Active;
        if (!_bMenuOpen) return;
        string count = $" ({Common.ConvertCommaNumber((long)Check.Count)})";
        _lblDeleteAmount.Text = Game.Text("1179") + count;
        _lblOpenedAmount.Text = Game.Text("1716") + count;
    }

    void OnClickCheck(ulong uid, bool check)
    {
        if (!check) Check.Remove(uid);
        else if (Check.Add(uid)) _bMenuOpen = true;
    }

    public void OnClickAllCheck()
    {
        // It also reports when it is shown first.
        if (_toggleAllcheck.Value == all) return;
        all = !all;
        Check.Clear();
        // Ticks only the mails loaded so far; those of later pages stay unticked.
        if (_toggleAllcheck.Value) Check.UnionWith(mails.Select(static m => m.mailbox_uid));
    }

    public void OnClickMenuClose()
    {
        Check.Clear();
        _bMenuOpen = all = false;
        _toggleAllcheck.Set(false, notify: false);
    }

    public void OnClickDelete() => Send(new DELETE_MAIL_REQ { mailboxs = Ticked });

    public void OnClickOpen() => Send(new MARK_AS_READ_MAIL_REQ { mailboxs = Ticked });

    void DELETE_MAIL_RES(DELETE_MAIL_RES answer)
    {
        Remove(answer.mailboxs ?? []);
        // Falls together with the toggle. Were it still true, the next tick of the box would equal
        // it and be ignored.
        all = false;
        _toggleAllcheck.Set(false, notify: false);
        // The server spares mails whose gift is still to be taken.
        if (Check.Count > 0) Common.Notification(Common.NOTIFICATION_TYPE.NOTIFICATION_MID, Game.Text("mail_gift_stays"), "", 2);
    }

    /// <summary>
    /// Whatever is gone also loses its tick, so uids left in Check after a deletion are mails that
    /// were not deleted. The page that follows the last remaining mail is then requested: if 7 goes
    /// from 9, 8, 7, the request starts after 8.
    /// </summary>
    void Remove(List<ulong> gone)
    {
        mails.RemoveAll(m => gone.Contains(m.mailbox_uid));
        Check.ExceptWith(gone);
        footer?.Restart();
        if (_tabType != TABTYPE.TAB_COMPOSE) MailRefresh();
    }

    void SetState(List<ulong> read)
    {
        // Changes the listed copies only and sends nothing; uids that are not in the list are
        // passed over.
        foreach (var mail in mails.Where(m => read.Contains(m.mailbox_uid))) mail.mail_state = (int)MAIL_STATE.MAIL_STATE_READ;
    }

    void OnSendMailSaveReq(ulong mailbox_uid)
    {
        Send(_eMailBox_Type == MAILBOX_TYPE.MAILBOX_TYPE_SAVED
            ? new UNSAVE_MAIL_REQ { mailbox_uid = mailbox_uid } : new SAVE_MAIL_REQ { mailbox_uid = mailbox_uid });
        if (GetHistory() > 0) OnBack();
    }
}
