namespace Tavrin;

/// <summary>The four mailboxes, the opened mail and the form for a new one.</summary>
public sealed partial class Panel_Mail : Panel_Base
{
    public enum TABTYPE { TAB_INBOX, TAB_REPORTS, TAB_SYSTEM, TAB_SAVED, TAB_COMPOSE }

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] BoxNew[] _boxNews = null!;
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UIScrollView _ScrollViewMails = null!;
    [FromTemplate] Node _goList = null!, _goMailContents = null!, _goNone = null!;
    [FromTemplate] UIMailCompose _uiMailCompose = null!;

    /// <summary>As the list shows them, the newest first.</summary>
    readonly List<MAIL_BRIEF_INFO> mails = [];
    List<string> recipients = [];
    /// <summary>The first page is there.</summary>
    bool listed;
    UIScrollLoad? footer;

    /// <summary>Tabs and mailboxes have the same numbers. While a mail is written the last one stays.</summary>
    MAILBOX_TYPE _eMailBox_Type = MAILBOX_TYPE.MAILBOX_TYPE_REPORTS;

    TABTYPE _tabType => _tabs.Chosen<TABTYPE>();

    /// <summary>Reports, unless only other mailboxes have something new.</summary>
    static TABTYPE FirstTab()
    {
        var unread = DataManager.instance?.mNumMailInfo.num ?? [];
        TABTYPE[] tabs = [TABTYPE.TAB_REPORTS, TABTYPE.TAB_INBOX, TABTYPE.TAB_SYSTEM];
        return tabs.FirstOrDefault(tab => unread.ElementAtOrDefault((int)tab) > 0, TABTYPE.TAB_REPORTS);
    }

    /// <summary>The tab to begin with; to be called before the screen starts.</summary>
    public Panel_Mail SetTabType(TABTYPE tabType)
    {
        _tabs.Choose(tabType);
        return this;
    }

    /// <summary>Whom to write to when the screen opens on its form.</summary>
    public void SetMailRecipients(List<string> recipients) => this.recipients = [.. recipients];

    protected override void OnWake() => _tabs.Choose(FirstTab());

    protected override void OnStart()
    {
        Listen<GET_MY_MAILBOX_RES>(GET_MY_MAILBOX_RES);
        ListenToMails();
        ListenToActions();
        _uiMailCompose.SetMail(OnSendComposeMailReq);
        footer = Stage.Templates.Create<UIScrollLoad>("UIScrollLoad", _ScrollViewMails.Node);
        footer?.SetText(Game.Text("1149"), MailRefresh);
        OnTab();
    }

    void OnTab()
    {
        var tab = _tabType;
        ClearHistory();
        mails.Clear();
        listed = false;
        footer?.Restart();
        OnClickMenuClose();
        if (tab == TABTYPE.TAB_COMPOSE)
        {
            _uiMailCompose.SetRecipients(recipients);
            recipients = [];
            ChangeGui(_uiMailCompose.Node);
            return;
        }
        _eMailBox_Type = (MAILBOX_TYPE)tab;
        ChangeGui(_goList);
        _ScrollViewMails.ResetPosition();
        MailRefresh();
    }

    /// <summary>Asks for what follows the last row, which is the first page of an empty list.</summary>
    void MailRefresh() => Send(new GET_MY_MAILBOX_REQ { mailbox_type = (int)_eMailBox_Type, last_mailbox_uid = mails.Count > 0 ? mails[^1].mailbox_uid : 0 });

    void GET_MY_MAILBOX_RES(GET_MY_MAILBOX_RES answer)
    {
        // A page may come after the player has gone to another mailbox.
        if (_tabType == TABTYPE.TAB_COMPOSE || answer.mailbox_type != (int)_eMailBox_Type) return;
        listed = true;
        foreach (var mail in answer.mails ?? [])
            if (!mails.Exists(m => m.mailbox_uid == mail.mailbox_uid)) mails.Add(mail);
        // New reports come while older ones are listed.
        mails.Sort(static (a, b) => b.mailbox_uid.CompareTo(a.mailbox_uid));
    }

    protected override void OnRefresh()
    {
        for (int i = 0; i < _boxNews.Length; i++) _boxNews[i].SetNew(DataManager.instance!.mNumMailInfo.num[i]);
        _goNone.Active = listed && mails.Count == 0;
        _wrapTable.Show("UIMailboxItem", mails, static mail => mail.mailbox_uid, (UIMailboxItem row, MAIL_BRIEF_INFO mail) => row.SetMail(
            mail, _eMailBox_Type, Check.Contains(mail.mailbox_uid), () => OpenMail(mail), () => OnSendMailSaveReq(mail.mailbox_uid),
            check => OnClickCheck(mail.mailbox_uid, check)));
        RefreshMenu();
    }
}
