/*
 * Runs three tabs for a lord without a guild: a searchable list loaded page by page, the
 * invitations, and the form for founding. OnTab and the click handlers send requests, the answers
 * fill the two lists, and OnRefresh draws from those. Accepting an invitation or founding a guild
 * ends in OpenOwn, while a GuildMessage closes the pop-ups through HasJoined. Panel_GuildWithJoin
 * shares both of these helpers.
 */
namespace Tavrin;

/// <summary>For a lord without a guild: the guilds there are, those that invite him, and a form to found his own.</summary>
public sealed class Panel_GuildWithout : Panel_Base, TavrinEventSystem.Listener
{
    public enum TABTYPE { TAB_JOIN, TAB_REQUEST, TAB_CREATEGUILD }

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] UITable _wrapTable = null!, _wrapRequestTable = null!;
    [FromTemplate] UIInput _inputSearch = null!;
    [FromTemplate] Node _btnSearch = null!, _goNone = null!, paneFind = null!, paneFound = null!;
    [FromTemplate] BoxNew _boxNew = null!;
    [FromTemplate] UILabel _lblNone = null!;

    /// <summary>None before the server has answered.</summary>
    List<GUILD_BRIEF_INFO>? _GuildBriefInfos, _GuildInvites;
    /// <summary>
    /// Made on the first visit to its tab and then kept, so what was entered survives a change of
    /// tabs.
    /// </summary>
    UIGuildCreate? _uiGuildCreate;
    UIScrollLoad? footer;
    /// <summary>What the guilds in the list were searched by, and the last page that came.</summary>
    string _Search_txt = "";
    /// <summary>
    /// Moves only when an answer is accepted, so the end of the list asks for the same page again
    /// if the last request brought nothing back.
    /// </summary>
    int _Num_Page;
    /// <summary>
    /// Set when a page comes back null or empty. It goes by the raw answer: a page holding only
    /// guilds already listed adds no row, yet leaves this false so that the next page can still be
    /// asked for.
    /// </summary>
    bool allShown;

    TABTYPE _tabType => _tabs.Chosen<TABTYPE>();

    protected override void OnStart()
    {
        TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.GUILD);
        // Reloads only while the invitations are on view; otherwise OnTab fetches them when their
        // tab is opened.
        Listen<UPDATE_MY_GUILD_NOTI>(_ => { if (_tabType == TABTYPE.TAB_REQUEST) OnGetGuildinvitationListReq(wait: false); });
        footer = Stage.Templates.Create<UIScrollLoad>("UIScrollLoad", paneFind);
        footer?.SetText(Game.Text("1149"), OnScrollEnd);
        OnTab();
    }

    protected override void OnDestroy()
    {
        TavrinEventSystem.Handler.RemoveListner(this);
        base.OnDestroy();
    }

    /// <summary>A guild has taken the player in while he was looking at others.</summary>
    public bool OnEvent(TavrinEventSystem.Message msg) => !HasJoined(msg);

    /// <summary>
    /// Returns true when it has dealt with the message. Both listeners negate this, so their
    /// OnEvent gives false for a GuildMessage and true for others.
    /// </summary>
    internal static bool HasJoined(TavrinEventSystem.Message msg)
    {
        if (msg is not TavrinEventSystem.GuildMessage) return false;
        PopUpManager.CloseAllPopUp();
        SceneBase.Instance?.ShowNotice(Game.Text("1660"));
        return true;
    }

    void OnTab()
    {
        var tab = _tabType;
        // The box and the stored text are cleared together. An answer still on its way for another
        // search no longer matches and is dropped.
        _inputSearch.Value = _Search_txt = "";
        if (tab == TABTYPE.TAB_JOIN) OnGetGuildListReq(1);
        else if (tab == TABTYPE.TAB_REQUEST) OnGetGuildinvitationListReq();
        else if (_uiGuildCreate == null) (_uiGuildCreate = Stage.Templates.Create<UIGuildCreate>("UIGuildCreate", paneFound))?.SetEvent(OnCreateGuildReq);
    }

    public void OnClickFindGuild()
    {
        // The text is fixed at the click, so typing on without searching does not change what the
        // following pages are asked for.
        _Search_txt = _inputSearch.Value ?? "";
        OnGetGuildListReq(1);
    }

    void OnScrollEnd()
    {
        if (!allShown) OnGetGuildListReq(_Num_Page + 1);
    }

    void OnGetGuildListReq(int page) => Ask<GET_GUILD_LIST_RES>(new GET_GUILD_LIST_REQ { search_txt = _Search_txt, num_page = page }, answer =>
    {
        // The answer has to echo the current search, or guilds from two searches would mix in one
        // list.
        if (answer.search_txt != _Search_txt) return;
        // Page 1 starts afresh and later pages are appended. If 7 and 9 are known and a page
        // brings 9 and 12, only 12 is added; guilds without members are left out.
        var known = page == 1 ? [] : _GuildBriefInfos ?? [];
        // Guilds change places between two pages as they grow.
        var more = answer.guilds?.Where(g => g.num_member > 0 && !known.Exists(k => k.guild_uid == g.guild_uid)).ToList() ?? [];
        if (page == 1) footer?.Restart();
        (_GuildBriefInfos, _Num_Page, allShown) = ([.. known, .. more], page, answer.guilds is not { Count: > 0 });
    });

    /// <summary>
    /// Asks for the first page only. A null list becomes an empty one, so that null keeps meaning
    /// "not answered yet".
    /// </summary>
    void OnGetGuildinvitationListReq(bool wait = true) =>
        Ask<GET_GUILD_INVITATION_LIST_RES>(new GET_GUILD_INVITATION_LIST_REQ { num_page = 1 }, answer => _GuildInvites = answer.guilds ?? [], wait: wait);

    /// <summary>
    /// The rows hold only brief records, so the full one is fetched before the screen opens. After
    /// the player has applied there and gone back, the list is loaded again from page 1.
    /// </summary>
    void OnSendGetGuildReq(GUILD_BRIEF_INFO guild) => Ask<GET_GUILD_RES>(new GET_GUILD_REQ { guild_uid = guild.guild_uid }, answer =>
        PopUpManager.CreatePopUp<Panel_GuildWithJoin>("Panel_GuildWithJoin", true, 2)?.SetDataGuild(answer.guild!, () => OnGetGuildListReq(1)));

    void OnAcceptGuildinvitationReq(ulong guild_uid) =>
        Ask<ACCEPT_GUILD_INVITATION_RES>(new ACCEPT_GUILD_INVITATION_REQ { guild_uid = guild_uid }, _ => OpenOwn());

    /// <summary>
    /// The declined row goes away only through the reload, as nothing is removed locally.
    /// </summary>
    void OnDeclineGuildinvitationReq(ulong guild_uid) =>
        Ask<DECLINE_GUILD_INVITATION_RES>(new DECLINE_GUILD_INVITATION_REQ { guild_uid = guild_uid }, _ => OnGetGuildinvitationListReq());

    void OnCreateGuildReq(string guildName, string guildTag, string emblem_code, string lang_code, string nation_code) =>
        Ask<CREATE_GUILD_RES>(new CREATE_GUILD_REQ
        {
            guild_name = guildName, guild_tag = guildTag, emblem_code = emblem_code, lang_code = lang_code, nation_code = nation_code,
        }, _ => OpenOwn());

    /// <summary>The guild's record has come before the answer.</summary>
    internal static void OpenOwn()
    {
        PopUpManager.CloseAllPopUp();
        // If the record still shows no guild, the pop-ups are closed and none is opened in their
        // place.
        if (DataManager.instance!.mMyGuild.guild_uid != 0) PopUpManager.CreatePopUp("Panel_Guild", true, 1);
    }

    protected override void OnRefresh()
    {
        _boxNew.SetNew(DataManager.instance!.mNumGuildInfo.num[4]);
        _inputSearch.Node.Active = _btnSearch.Active = _tabType == TABTYPE.TAB_JOIN;
        _wrapTable.Show("UIGuildList", _GuildBriefInfos ?? [], static g => g.guild_uid,
            (UIGuildList row, GUILD_BRIEF_INFO guild) => row.SetGuildInfo(guild, () => OnSendGetGuildReq(guild)));
        _wrapRequestTable.Show("UIGuildRequest", _GuildInvites ?? [], static g => g.guild_uid, (UIGuildRequest row, GUILD_BRIEF_INFO guild) =>
            row.SetGuildInfo(guild, () => OnAcceptGuildinvitationReq(guild.guild_uid), () => OnDeclineGuildinvitationReq(guild.guild_uid)));
        var (list, none) = _tabType == TABTYPE.TAB_REQUEST ? (_GuildInvites, "guild_no_invitations") : (_GuildBriefInfos, "guild_none_found");
        // A null list does not match Count: 0, so the note stays hidden until the server has
        // answered.
        _goNone.Active = _tabType != TABTYPE.TAB_CREATEGUILD && list is { Count: 0 };
        _lblNone.Text = Game.Text(none);
    }
}
