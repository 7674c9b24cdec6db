namespace Tavrin;

/// <summary>Another guild from outside: what it tells of itself, who is in it, and its board.</summary>
public sealed class Panel_GuildWithJoin : Panel_Base, TavrinEventSystem.Listener
{
    public enum TABTYPE { TAB_PRFILE, TAB_MEMBER, TAB_BOARD }

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] UIGuildProfile _uiGuildProfile = null!;
    [FromTemplate] UIGuildRanks _ranks = null!;
    [FromTemplate] UIGuildBoard _board = null!;

    /// <summary>As it was when the screen opened.</summary>
    GUILD_INFO _guildInfo = new();
    /// <summary>None before the server has answered.</summary>
    List<GUILD_MEMBER_INFO>? _guildMember;
    Action? eventClick;

    /// <summary>To be called before the screen starts.</summary>
    /// <param name="eventClick">Runs when the player has applied and goes back.</param>
    public void SetDataGuild(GUILD_INFO guild, Action? eventClick = null) => (_guildInfo, this.eventClick) = (guild, eventClick);

    protected override void OnStart()
    {
        TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.GUILD);
        _uiGuildProfile.SetDescEvent(OnSendChangeMyGuildDescriptionReq, () => GuildLinks.Write(_guildInfo.leader_dominion!.name));
        OnTab();
    }

    protected override void OnDestroy()
    {
        TavrinEventSystem.Handler.RemoveListner(this);
        base.OnDestroy();
    }

    public bool OnEvent(TavrinEventSystem.Message msg) => !Panel_GuildWithout.HasJoined(msg);

    void OnTab()
    {
        var tab = _tabs.Chosen<TABTYPE>();
        if (tab == TABTYPE.TAB_BOARD) _board.OnSendGetGuildBoardReq(_guildInfo.guild_uid);
        else if (tab == TABTYPE.TAB_MEMBER && _guildMember == null)
            Ask<GET_GUILD_MEMBERS_RES>(new GET_GUILD_MEMBERS_REQ { guild_uid = _guildInfo.guild_uid }, answer => _guildMember = answer.guild_members ?? []);
    }

    bool IsMine => DataManager.instance!.mMyGuild.guild_uid == _guildInfo.guild_uid;

    void OnSendChangeMyGuildDescriptionReq(string description) =>
        Ask<CHANGE_MY_GUILD_DESCRIPTION_RES>(new CHANGE_MY_GUILD_DESCRIPTION_REQ { description = description });

    protected override void OnRefresh()
    {
        bool canJoin = DataManager.instance!.mMyGuild.guild_uid == 0 && _guildInfo.num_member < _guildInfo.max_member;
        // The ranking shows the player his own guild too, which he may lead.
        _uiGuildProfile.SetGuildInfo(IsMine ? DataManager.instance.mMyGuild : _guildInfo);
        _uiGuildProfile.ShowButton(canJoin ? OnSendJoinGuildReq : null);
        if (_tabs.Chosen<TABTYPE>() == TABTYPE.TAB_MEMBER) _ranks.Show(_guildMember ?? [], MebmerPopUpShow);
    }

    void MebmerPopUpShow(GUILD_MEMBER_INFO member)
    {
        var who = member.brief_info!;
        Stage.Templates.Create<Panel_GuildMemberPopup>("Panel_GuildMemberPopup", GetInstantPanel())?
            .SetEvent(-1, who, member.rank, () => GuildLinks.Visit(who.uid), () => GuildLinks.Write(who.name));
    }

    void OnSendJoinGuildReq() => Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = _guildInfo.guild_uid }, answer =>
    {
        // The record of a guild that takes everybody in has come before the answer.
        if (DataManager.instance!.mMyGuild.guild_uid != 0) Panel_GuildWithout.OpenOwn();
        else ShowMessageNotice(Game.Text("943", Tags.Escape(answer.my_guild?.name ?? "")), Panel_MessageDialog.MessageType.OK, () =>
        {
            PopUpManager.GoBack();
            eventClick?.Invoke();
        });
    });
}
