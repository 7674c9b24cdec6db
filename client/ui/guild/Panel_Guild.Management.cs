/*
 * Runs the management tab, from its menu to the pages for invitations, applicants, ranks, history
 * and settings. A click opens a page through OpenPage and, where the page needs data, asks the
 * server; the answer fills a list field, and ShowManagement draws from these fields at the next
 * refresh. It fills the tables of the pages whether they are open or not. Accepting, declining and
 * inviting ask for their list again afterwards, so the rows follow the server's answer. The row
 * components keep the callbacks they are given and send nothing themselves.
 */
namespace Tavrin;

/// <summary>The management tab: a menu for the player's rank, and its pages.</summary>
public sealed partial class Panel_Guild
{
    [FromTemplate]
    Node _goManagementMneu = null!, _goContentAuthority = null!, _goContentInvite = null!, _goContentRequest = null!,
        _goContentHistory = null!, _goContentSetting = null!;
    [FromTemplate]
    Node _goRequestManage = null!, _goInviteManage = null!, _goLeave = null!, _goDismiss = null!, _goSettingManage = null!,
        _golblNoRequest = null!, _lblNoInvite = null!;
    [FromTemplate] UIInput _inputSearchInviteDominion = null!;
    [FromTemplate] UITable _wrapInviteTable = null!, _wrapRequestTable = null!, _wrapHistoryTable = null!;

    const int Holders = 4;

    /// <summary>Faces of those who hold each rank, the lowest first.</summary>
    [FromTemplate] UITable[] _holders = null!;

    /// <summary>Each is none before the server has answered.</summary>
    List<DOMINION_BRIEF_INFO>? invitable, applicants;
    List<GUILD_HISTORY_INFO>? histories;
    [FromTemplate] UIGuildGreen _ownGreen = null!;

    void ChangeTabManageMent() => ChangeGui(_goManagementMneu);

    void OpenPage(Node page, string title)
    {
        ChangeGui(page);
        _lblTitle.Text = Game.Text(title);
    }

    /// <summary>
    /// Which entries the menu offers hangs on _myRank, which comes from the member list and is 0
    /// until that has arrived. The leader can dismiss the guild but not leave it; the others can
    /// leave.
    /// </summary>
    void ShowManagement()
    {
        bool leads = _myRank == GuildRank.Leader;
        _goSettingManage.Active = _goRequestManage.Active = _goDismiss.Active = leads;
        (_goLeave.Active, _goInviteManage.Active) = (!leads, _myRank >= GuildRank.Recruiter);
        _ownGreen.Show(_MyGuildInfo);

        _wrapInviteTable.Show("UIGuildInviteAndGive", invitable ?? [], static d => d.uid,
            (UIGuildInviteAndGive row, DOMINION_BRIEF_INFO who) => row.SetInvite(who, () => OnSendInviteDominionReq(who.uid)));
        // Both decisions fetch the applicants anew once answered, and it is this that takes the
        // lord out of the table.
        _wrapRequestTable.Show("UIMyGuildRequest", applicants ?? [], static d => d.uid, (UIMyGuildRequest row, DOMINION_BRIEF_INFO who) => row.SetGuildInfo(who,
            () => Ask<ACCEPT_MY_GUILD_JOIN_REQUEST_RES>(new ACCEPT_MY_GUILD_JOIN_REQUEST_REQ { dominion_uid = who.uid },
                _ => OnSendGetMyGuildJoinRequestlistReq()),
            () => Ask<DECLINE_MY_GUILD_JOIN_REQUEST_RES>(new DECLINE_MY_GUILD_JOIN_REQUEST_REQ { dominion_uid = who.uid },
                _ => OnSendGetMyGuildJoinRequestlistReq())));
        // The row key joins kind, lord and time, since one lord can stand in the history many
        // times.
        _wrapHistoryTable.Show("UIGuildHistory", histories ?? [], static h => (h.type, h.dominion!.uid, h.history_time),
            static (UIGuildHistory row, GUILD_HISTORY_INFO line) => row.SetHistroy(line));
        // The rank less the lowest rank is the index, so _holders needs a table for each rank from
        // Lowest to Leader, in that order. Of seven members with one rank, the first four are
        // shown.
        for (int rank = GuildRank.Lowest; rank <= GuildRank.Leader; rank++)
            _holders[rank - GuildRank.Lowest].Show("UIGuildFace", [.. _guildMemberInfo.Where(m => m.rank == rank).Take(Holders)],
                static m => m.brief_info!.uid, static (UIGuildFace face, GUILD_MEMBER_INFO m) => face.Set(m.brief_info!));
        (_lblNoInvite.Active, _golblNoRequest.Active) = (invitable is { Count: 0 }, applicants is { Count: 0 });
    }

    public void OnClickInvite()
    {
        OpenPage(_goContentInvite, "1053");
        // The search reads this box, so it is emptied first; otherwise the text of the last visit
        // would be searched for again.
        _inputSearchInviteDominion.Value = "";
        OnClickSearchInviteDominion();
    }

    public void OnClickSearchInviteDominion() => Ask<SEARCH_DOMINION_FOR_INVITE_RES>(
        new SEARCH_DOMINION_FOR_INVITE_REQ { search_text = _inputSearchInviteDominion.Value ?? "" }, answer => invitable = answer.dominions ?? []);

    /// <summary>
    /// Repeats the search with the text now in the box, so that the list shows how things stand
    /// after the invitation.
    /// </summary>
    void OnSendInviteDominionReq(ulong uid) => Ask<INVITE_FROM_GUILD_RES>(new INVITE_FROM_GUILD_REQ { dominion_uid = uid }, _ => OnClickSearchInviteDominion());

    public void OnClickRequest()
    {
        OpenPage(_goContentRequest, "1052");
        OnSendGetMyGuildJoinRequestlistReq();
    }

    /// <summary>
    /// Called without waiting when news of the guild comes while the page of applicants is open, so
    /// that the player is not held up. An answer without a list counts as an empty one, which
    /// brings up the notice that there are none.
    /// </summary>
    void OnSendGetMyGuildJoinRequestlistReq(bool wait = true) => Ask<GET_MY_GUILD_JOIN_REQUEST_LIST_RES>(
        new GET_MY_GUILD_JOIN_REQUEST_LIST_REQ(), answer => applicants = answer.dominions ?? [], wait: wait);

    public void OnClickAuthority() => OpenPage(_goContentAuthority, "1054");

    public void OnClickHistory()
    {
        OpenPage(_goContentHistory, "1056");
        Ask<GET_GUILD_HISTORY_RES>(new GET_GUILD_HISTORY_REQ(), answer => histories = answer.histories ?? []);
    }

    public void OnClickSetting() => OpenPage(_goContentSetting, "1055");

    public void OnClickLeave() =>
        ShowMessage(Game.Text("913"), Game.Text("917"), Panel_MessageDialog.MessageType.YESNO, () => Ask<LEAVE_GUILD_RES>(new LEAVE_GUILD_REQ(), Left));

    public void OnClickDismiss()
    {
        // A guild with others in it cannot be dismissed from here: with 2 members the player gets
        // a mere notice, with 1 the question whose yes sends the request.
        if (_MyGuildInfo.num_member > 1) ShowMessageNotice(Game.Text("1528"), Panel_MessageDialog.MessageType.OK);
        else ShowMessageWarning(Game.Text("1527"), Panel_MessageDialog.MessageType.YESNO, () => Ask<DISMISS_GUILD_RES>(new DISMISS_GUILD_REQ(), Left));
    }

    /// <summary>
    /// Ends both leaving and dismissing, once the server has answered. The screen goes back before
    /// LeaveGuild runs; OnRefresh takes a guild number of 0 for a guild lost unawares, closes the
    /// pop-ups and may show a notice.
    /// </summary>
    void Left(IProtocol answer)
    {
        PopUpManager.GoBack();
        Me.LeaveGuild();
    }

    /// <summary>
    /// The player himself is left out of the recipients. The names go over as they are, without
    /// Tags.Escape, because they address the letter and are not drawn as marked-up text here.
    /// </summary>
    public void OnClickMail() => GuildLinks.Write([.. _guildMemberInfo.Where(static m => m.brief_info!.uid != Me.mUID).Select(static m => m.brief_info!.name)]);
}

/// <summary>A lord without a guild.</summary>
public sealed class UIGuildInviteAndGive : Component
{
    [FromTemplate] UILordRow _lord = null!;

    Action? eventInvite;

    public void SetInvite(DOMINION_BRIEF_INFO who, Action eventInvite)
    {
        _lord.Set(who);
        this.eventInvite = eventInvite;
    }

    public void OnClickInvite() => eventInvite?.Invoke();
}

/// <summary>A lord who wants to be taken in.</summary>
public sealed class UIMyGuildRequest : Component
{
    [FromTemplate] UILordRow _lord = null!;

    Action? eventAccept, eventDecline;

    public void SetGuildInfo(DOMINION_BRIEF_INFO who, Action eventAccept, Action eventDecline)
    {
        _lord.Set(who);
        (this.eventAccept, this.eventDecline) = (eventAccept, eventDecline);
    }

    public void OnClickAccept() => eventAccept?.Invoke();
    public void OnClickDecline() => eventDecline?.Invoke();
}

/// <summary>The face of a member; a touch opens his castle.</summary>
public sealed class UIGuildFace : Component
{
    [FromTemplate] UITexture _texHeroIcon = null!;

    public void Set(DOMINION_BRIEF_INFO who)
    {
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(who.face_code);
        Common.LinkPortraitProfile(_texHeroIcon, who, false);
    }
}

/// <summary>One deed of the guild's history.</summary>
public sealed class UIGuildHistory : Component
{
    /// <summary>The name is what the eye looks for.</summary>
    const string Quiet = "[7a5840]";

    [FromTemplate] UISprite _sprDeed = null!;
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate] UILabel _lblHistory = null!, _lblTime = null!;

    public void SetHistroy(GUILD_HISTORY_INFO line)
    {
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(line.dominion?.face_code ?? 0);
        // A kind that has no picture here gets the person, though its text is still looked up by
        // its own number below.
        _sprDeed.SpriteName = (GUILD_HISTORY_TYPE)line.type switch
        {
            GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_JOIN => "menu_guild",
            GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_LEAVE => "ui_icon_cross",
            GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_CREATE_RALLY => "ui_icon_flag",
            GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_JOIN_RALLY => "ui_icon_attack",
            GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_CHANGE_RANK_UP => "ui_icon_star",
            GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_CHANGE_RANK_DOWN => "ui_icon_star_off",
            _ => "ui_icon_person",
        };
        // The whole line is in the quiet colour. The name first ends that colour and then begins
        // it again, so that it stands out and the words after it are quiet once more. The tags
        // stay paired because the line opens with Quiet and closes with COLOR_END.
        string name = $"{Common.COLOR_END}{Tags.Escape(line.dominion?.name ?? "")}{Quiet}";
        _lblHistory.Text = Quiet + Game.Text($"guild_history_{line.type}", name) + Common.COLOR_END;
        _lblTime.Text = Common.ConvertSecToTimeStringBoard(DataManager.instance!.SecondsSince(line.history_time));
    }
}
