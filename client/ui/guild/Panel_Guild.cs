namespace Tavrin;

/// <summary>The player's own guild. Each tab has a chapter of its own.</summary>
public sealed partial class Panel_Guild : Panel_Base
{
    public enum TABTYPE { TAB_PRFILE, TAB_BOARD, TAB_STORE, TAB_GIFT, TAB_RESEARCH, TAB_WAR, TAB_HELP, TAB_MEMBER, TAB_MANAGEMENT }

    const int Applicants = 1, ApplicantsAgain = 4;

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] UILabel _lblTitle = null!;
    /// <summary>Help to give, applicants, gifts and wars, and the applicants once more where they are listed.</summary>
    [FromTemplate] BoxNew[] _boxNews = null!;
    [FromTemplate] UIGuildProfile _uiGuildProfile = null!;
    [FromTemplate] UIGuildBoard _board = null!;

    bool lost;
    /// <summary>Another screen lay over this one since the guild was last seen here.</summary>
    bool covered;

    TABTYPE _tabType => _tabs.Chosen<TABTYPE>();
    static DataManager Me => DataManager.instance!;
    static GUILD_INFO _MyGuildInfo => Me.mMyGuild;

    protected override void OnStart()
    {
        Listen<UPDATE_GUILDMEMBER_ONOFF_NOTI>(OnUpdateGuildMemberOnOffNoti);
        // Ranks, and who is a member at all, come only with the list.
        Listen<UPDATE_MY_GUILD_NOTI>(_ =>
        {
            OnSendGetMyGuildMembersReq(wait: false);
            if (_goContentRequest.ActiveInTree) OnSendGetMyGuildJoinRequestlistReq(wait: false);
        });
        Listen<UPDATE_GUILD_GIFT_NOTI>(OnUpdateGuildGiftNoti);
        _uiGuildProfile.SetDescEvent(OnSendChangeMyGuildDescriptionReq, () => GuildLinks.Write(_MyGuildInfo.leader_dominion!.name));
        Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ(), answer => _guildMemberInfo = answer.guild_members ?? [], wait: false);
        OnTab();
    }

    void OnTab()
    {
        ClearHistory();
        _lblTitle.Text = _tabs.Title;
        switch (_tabType)
        {
            case TABTYPE.TAB_BOARD: _board.OnSendGetGuildBoardReq(_MyGuildInfo.guild_uid); break;
            case TABTYPE.TAB_GIFT: ChangeTabGift(); break;
            case TABTYPE.TAB_WAR: ChangeTabWar(); break;
            case TABTYPE.TAB_HELP: OnSendGetMyGuildHelpListReq(); break;
            case TABTYPE.TAB_MEMBER: OnSendGetMyGuildMembersReq(); break;
            case TABTYPE.TAB_MANAGEMENT: ChangeTabManageMent(); break;
        }
    }

    /// <summary>Back from a page of the management tab.</summary>
    public override void OnEventBack() => _lblTitle.Text = _tabs.Title;

    public void OnClickAcademy() => PopUpManager.CreatePushBackPopUp("Panel_Academy", true);

    void OnSendChangeMyGuildDescriptionReq(string description) =>
        Ask<CHANGE_MY_GUILD_DESCRIPTION_RES>(new CHANGE_MY_GUILD_DESCRIPTION_REQ { description = description });

    protected override void OnDisable() => covered = true;

    protected override void OnRefresh()
    {
        if (lost) return;
        if (_MyGuildInfo.guild_uid == 0)
        {
            lost = true;
            // Under another screen the player was told in passing.
            bool knows = covered;
            PopUpManager.CloseAllPopUp();
            if (!knows) SceneBase.Instance?.ShowNotice(Game.Text("1659"));
            return;
        }
        covered = false;
        for (int i = 0; i < _boxNews.Length; i++) _boxNews[i].SetNew(Me.mNumGuildInfo.num[i == ApplicantsAgain ? Applicants : i]);
        switch (_tabType)
        {
            case TABTYPE.TAB_PRFILE: _uiGuildProfile.SetGuildInfo(_MyGuildInfo); break;
            case TABTYPE.TAB_STORE: ShowStore(); break;
            case TABTYPE.TAB_GIFT: ShowGifts(); break;
            case TABTYPE.TAB_WAR: ShowWars(); break;
            case TABTYPE.TAB_HELP: ShowHelps(); break;
            case TABTYPE.TAB_MEMBER: _ranks.Show(_guildMemberInfo, MebmerPopUpShow); break;
            case TABTYPE.TAB_MANAGEMENT: ShowManagement(); break;
        }
    }
}
