/*
 * Shows either friends or guild members in one table, with counts of who is online. Each refresh
 * first lets AskForMembers check whether the guild or its size has changed, then sorts and draws
 * the chosen list. Friends are read from DataManager each time, while the members are kept here
 * and updated by pushes between requests. Clicking a friend leads to the surrounding Panel_Chat,
 * which opens the private chat.
 */
namespace Tavrin;

/// <summary>Beside the chat: friends and members of the guild, those who are there first.</summary>
public sealed class Panel_ChatFriends : Panel_Base
{
    public enum LIST { LIST_FRIENDS, LIST_GUILD }

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] UILabel _lblNumFriend = null!, _lblNumGuild = null!;
    [FromTemplate] UITable _wrapFriendTable = null!;
    [FromTemplate] UIScrollView _scroll = null!;
    [FromTemplate] Node _btnDelete = null!, _btnCancel = null!, friendButtons = null!, _lblNone = null!;

    List<GUILD_MEMBER_INFO> _guildMembers = [];
    /// <summary>Whose members they are, and how many there were.</summary>
    (ulong, int) membersOf;
    bool deleteMode;

    static DataManager Me => DataManager.instance!;

    /// <summary>Lies inside the chat screen and is no step of its own on the way back.</summary>
    protected override void OnStart() => Listen<UPDATE_GUILDMEMBER_ONOFF_NOTI>(UPDATE_GUILDMEMBER_ONOFF_NOTI);

    /// <summary>Players join guilds, leave them and take others in while they chat.</summary>
    void AskForMembers()
    {
        // Guild and size together are the key: a member joining turns (7, 20) into (7, 21) and
        // asks anew. Without a guild both are 0.
        var now = (guild: Me.mMyGuild?.guild_uid ?? 0, Me.mMyGuild?.num_member ?? 0);
        // This runs at each refresh, so without the comparison each one would send a request.
        if (now == membersOf) return;
        // Stored before the answer comes, so that refreshes in between don't ask again.
        membersOf = now;
        if (now.guild == 0) _guildMembers = [];
        else Ask<GET_MY_GUILD_MEMBERS_RES>(new GET_MY_GUILD_MEMBERS_REQ(), answer => _guildMembers = answer.guild_members ?? [], wait: false);
    }

    void UPDATE_GUILDMEMBER_ONOFF_NOTI(UPDATE_GUILDMEMBER_ONOFF_NOTI push)
    {
        // Somebody who isn't on the list is ignored; the next full answer brings him.
        if (_guildMembers.Find(m => m.brief_info?.uid == push.dominion_uid) is not { } member) return;
        (member.online, member.last_login_datetime) = (push.online, (long)Me.GetDBTimestamp());
    }

    void OnTab() => _scroll.ResetPosition();

    protected override void OnRefresh()
    {
        AskForMembers();
        bool showsGuild = _tabs.Chosen<LIST>() == LIST.LIST_GUILD;
        // False sorts before true, so those online come first. The sort is stable and leaves the
        // order within each group as it was.
        List<DOMINION_RELATIONS_INFO> friends = [.. Me.Friends.OrderBy(static r => r.online == 0)];
        _lblNumFriend.Text = $"{friends.Count(static f => f.online != 0)}/{friends.Count}";
        _lblNumGuild.Text = $"{_guildMembers.Count(static m => m.online != 0)}/{_guildMembers.Count}";
        (_btnDelete.Active, _btnCancel.Active, friendButtons.Active) = (!deleteMode, deleteMode, !showsGuild);
        // The same trick twice: the player himself stands at the top, then those online, then the
        // rest.
        if (showsGuild)
            _wrapFriendTable.Show("boxFriendInChat", [.. _guildMembers.OrderBy(static m => m.brief_info?.uid != Me.mUID).ThenBy(static m => m.online == 0)],
                static m => m.brief_info?.uid ?? 0,
                (BoxFriendInChat row, GUILD_MEMBER_INFO member) => row.SetGuildMemberInfo(member, OpenCastle));
        else
            _wrapFriendTable.Show("boxFriendInChat", friends, static f => f.dominion_brief!.uid,
                (BoxFriendInChat row, DOMINION_RELATIONS_INFO friend) => row.SetFriendInfo(friend, deleteMode,
                    () => Node.GetInParents<Panel_Chat>()?.GoPersonal(friend),
                    uid => Send(new DELETE_FRIEND_REQ { friend_dominion_uid = uid }, wait: false), OpenCastle));
        // Only an empty list of friends gets the note.
        _lblNone.Active = !showsGuild && friends.Count == 0;
    }

    static void OpenCastle(ulong uid) => PopUpManager.CreatePopUp("Panel_Castle", true, 1)?.Get<Panel_Castle>()?.SetTileInfo(uid);

    /// <summary>
    /// Only sets the flag; the buttons and rows follow at the next refresh and stay so until the
    /// player cancels.
    /// </summary>
    public void OnClickDeleteFriend() => deleteMode = true;
    public void OnClickCancelDelete() => deleteMode = false;

    public void OnClickAddFriend() => Panel_MailCompose.SearchFriend();
}

/// <summary>A friend or a member of the guild, and whether he is there.</summary>
public sealed class BoxFriendInChat : Component
{
    [FromTemplate] UITexture _texFace = null!;
    [FromTemplate] UILabel _lblName = null!, _lblTime = null!;
    [FromTemplate] Node _online = null!, _btnDelete = null!, _btnChat = null!;

    /// <summary>
    /// 0 when the player's data is missing.
    /// </summary>
    ulong uid;
    Action? _eventClick;
    Action<ulong>? _eventDelete, _eventInfo;

    public void SetFriendInfo(DOMINION_RELATIONS_INFO friend, bool deleteMode, Action eventClick, Action<ulong> eventDelete, Action<ulong> eventInfo)
    {
        (_eventClick, _eventDelete, _eventInfo) = (eventClick, eventDelete, eventInfo);
        (_btnDelete.Active, _btnChat.Active) = (deleteMode, !deleteMode);
        // Whether he is online and when he was last seen come from the relation, not from the
        // player's data.
        Show(friend.dominion_brief, friend.online != 0, friend.last_login_datetime);
    }

    public void SetGuildMemberInfo(GUILD_MEMBER_INFO member, Action<ulong> eventInfo)
    {
        (_eventClick, _eventDelete, _eventInfo) = (null, null, eventInfo);
        // A member can't be deleted or written to from here, so both buttons go and their
        // callbacks are null; only the info click works.
        _btnDelete.Active = _btnChat.Active = false;
        Show(member.brief_info, member.online != 0, member.last_login_datetime);
    }

    void Show(DOMINION_BRIEF_INFO? player, bool online, long lastLogin)
    {
        uid = player?.uid ?? 0;
        _texFace.MainTexture = Common.GetHeroesTexture(player?.face_code ?? 0);
        _lblName.Text = player == null ? "" : Common.GetDominionName(player);
        (_online.Active, _lblTime.Node.Active) = (online, !online);
        // Reckoned with signs and held at 0 before the cast: a login at 1005 with the clock at
        // 1000 would give -5, which as unsigned would be enormous.
        _lblTime.Text = Common.ConvertSecToTimeStringBoard((ulong)Math.Max((long)DataManager.instance!.GetDBTimestamp() - lastLogin, 0));
    }

    public void OnClick() => _eventClick?.Invoke();
    public void OnClickDelete() => _eventDelete?.Invoke(uid);
    public void OnClickInfo() => _eventInfo?.Invoke(uid);
}
