namespace Tavrin;

/// <summary>
/// What players say to each other: the continent, the guild, rooms and friends one by one, and beside it who is there. A channel is
/// current, and can be written to, only while its own lines are on the screen.
/// </summary>
public sealed partial class Panel_Chat : Panel_Base
{
    public enum TABTYPE { TAB_CONTINENT, TAB_GUILD, TAB_ROOM, TAB_PERSONAL, TAB_REQUEST, TAB_BLOCK }

    const int RequestBadge = 2;
    const float OnlineSeconds = 30;

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] UILabel _lblTitle = null!, _lblNumOnline = null!;
    [FromTemplate] BoxNew _boxNew = null!;
    [FromTemplate] Node _goChat = null!, _boxNoneGuild = null!;
    [FromTemplate] UITable _wrapChatLogTable = null!;
    [FromTemplate] UIScrollView _ScrollViewLines = null!;
    [FromTemplate] UIInput _inputChat = null!;
    [FromTemplate("_inputChat")] KeepsDraft _draft = null!;

    readonly Translations translations = new();
    /// <summary>0 for none.</summary>
    ulong channel_uid
    {
        get;
        set => _draft.To = field = value;
    }

    /// <summary>A room's or a friend's name while his chat is open.</summary>
    string? partner;

    TABTYPE _tabType => _tabs.Chosen<TABTYPE>();
    static DataManager Me => DataManager.instance!;
    static bool HasGuild => Me.mMyGuild is { guild_uid: not 0 };

    public void SetTabType(TABTYPE tab) => _tabs.Choose(tab);

    protected override void OnStart()
    {
        ListenToRooms();
        OnTab();
        CallRepeatedly(() => Ask<GET_NUM_ONLINE_RES>(new GET_NUM_ONLINE_REQ(),
            answer => _lblNumOnline.Text = $"({Common.ConvertCommaNumber((long)answer.num_online)})", wait: false), 0, OnlineSeconds);
    }

    void OnTab()
    {
        ClearHistory();
        (channel_uid, partner, _nextRelationsInfo) = (0, null, null);
        switch (_tabType)
        {
            case TABTYPE.TAB_CONTINENT: ShowChannel(Me.mContinentChannelUID); break;
            case TABTYPE.TAB_GUILD: ShowChannel(0); break;
            case TABTYPE.TAB_ROOM: ChangeTabRoom(); break;
            case TABTYPE.TAB_PERSONAL: ChangeTabPersonal(); break;
            case TABTYPE.TAB_REQUEST: ChangeGui(_goChatRequestFriends); break;
            case TABTYPE.TAB_BLOCK: ChangeGui(_goChatBlock); break;
        }
    }

    void ShowChannel(ulong uid)
    {
        channel_uid = uid;
        ChangeGui(_goChat);
        _ScrollViewLines.ResetPosition();
    }

    /// <summary>Opens the chat of a room or a friend when its lines are there, if the player still waits for them.</summary>
    void Join(ulong uid, string name)
    {
        var tab = _tabType;
        Ask<GET_CHAT_LOG_RES>(new GET_CHAT_LOG_REQ { channel_uid = uid }, answer =>
        {
            if (tab != _tabType || answer.channel_uid != uid) return;
            partner = name;
            ShowChannel(uid);
        });
    }

    protected override void OnRefresh()
    {
        _lblTitle.Text = $"{Game.Text("1173")} - {partner ?? _tabs.Title}";
        _boxNew.SetNew(Me.mNumChatInfo.num[RequestBadge]);
        // Guilds are joined and left while the screen is open.
        if (_tabType == TABTYPE.TAB_GUILD) channel_uid = HasGuild ? Me.mMyGuild.chat_channel_uid : 0;
        bool without = _tabType == TABTYPE.TAB_GUILD && !HasGuild;
        _boxNoneGuild.Active = without;
        // A scroll view takes the touches of what it covers.
        _ScrollViewLines.Node.Active = !without;
        // Nobody would hear what is said to a friend who is none any more.
        _goChatInput.Active = !without && (_tabType != TABTYPE.TAB_PERSONAL || Me.Friends.Any(friend => friend.channel_uid == channel_uid));
        IReadOnlyList<CHAT_INFO> lines = channel_uid == 0 ? [] : Me.GetChatList(channel_uid);
        if (_goChat.Active)
            _wrapChatLogTable.Show("boxChatLogItem", lines, static line => line,
                (BoxChatLogItem row, CHAT_INFO line) => row.SetChatInfo(line, translations, OpenLine));
        RefreshLists();
    }

    [FromTemplate] Node _goChatInput = null!;

    void OpenLine(CHAT_INFO line) => Stage.Templates.Create<Panel_ChattingPopup>("Panel_ChattingPopup", SceneBase.FindInstantPanel())?.SetChattingPopop(line);

    /// <summary>The line shows up when the server sends it round.</summary>
    public void OnClickSend()
    {
        if (channel_uid == 0 || _inputChat.Value is not { Length: > 0 } text) return;
        _inputChat.Value = "";
        Send(new CHAT_REQ { channel_uid = channel_uid, msg = text }, wait: false);
    }

    public void OnClickGoGuild() => PopUpManager.CreatePopUp(HasGuild ? "Panel_Guild" : "Panel_GuildWithout", true, 1);

    /// <summary>Back from a room or a friend to the list of them.</summary>
    public override void OnEventBack()
    {
        (channel_uid, partner) = (0, null);
        if (_tabType == TABTYPE.TAB_PERSONAL) AskPersonals();
        if (_tabType != TABTYPE.TAB_ROOM) return;
        _inputSearchRoomKeyword.Value = "";
        OnSendSearchChatRoomReq("");
    }
}
