/*
 * Asks for the chat screen's lists, keeps the answers in fields and draws them. ChangeTabRoom and
 * ChangeTabPersonal send the requests when a tab opens, and RefreshLists later draws whichever
 * list is active from the fields. Choosing a room or a chat goes through Join, which fetches its
 * lines before it is shown. Creating or joining a room takes a detour: the server's answer reaches
 * Enter, which puts the room on the list and then opens it.
 */
namespace Tavrin;

/// <summary>Rooms, private chats, requests for friendship and blocked players.</summary>
public sealed partial class Panel_Chat
{
    /// <summary>So many rooms a player can be in.</summary>
    const int Slots = 3;

    [FromTemplate] Node _goChatRoomList = null!, _goChatPersonalList = null!, _goChatRequestFriends = null!, _goChatBlock = null!;
    [FromTemplate]
    UITable _wrapChatRoomTable = null!, _wrapFoundRoomTable = null!, _wrapChatPersonalTable = null!,
        _wrapChatRequestFriendsTable = null!, _wrapChatBlockTable = null!;
    [FromTemplate] UIInput _inputSearchRoomKeyword = null!;
    [FromTemplate] Node _goNonePersonal = null!, _goNoneRequestFriends = null!, _goNoneBlock = null!;
    [FromTemplate] UILabel _lblNoneRooms = null!;

    List<CHAT_ROOM_INFO> _chatRooms = [], _searchChatRooms = [];
    /// <summary>
    /// Null while the answer is awaited, empty when there are no chats; the note for an empty list
    /// depends on the difference.
    /// </summary>
    List<CHAT_PERSONAL_INFO>? _chatPersonals;
    /// <summary>A friend whose chat opens when the list of chats has come.</summary>
    DOMINION_RELATIONS_INFO? _nextRelationsInfo;

    void ListenToRooms()
    {
        Listen<SEARCH_CHAT_ROOM_RES>(answer => _searchChatRooms = answer.chat_rooms ?? []);
        Listen<CREATE_CHAT_ROOM_RES>(answer => Enter(answer.chat_room));
        Listen<JOIN_CHAT_ROOM_RES>(answer => Enter(answer.chat_room));
        Listen<EXIT_CHAT_ROOM_RES>(answer => _chatRooms.RemoveAll(room => room.channel_uid == answer.channel_uid));
        // A friend writes while the player looks at the list of chats.
        Listen<CHAT_NOTI>(line =>
        {
            // Only a friend's channel triggers it, so lines in rooms, the guild or the continent
            // don't reload the list.
            if (_goChatPersonalList.Active && Me.Friends.Any(friend => friend.channel_uid == line.channel_uid)) AskPersonals(wait: false);
        });
    }

    void RefreshLists()
    {
        // Free places fill the list up to Slots: one joined room gives two empty records. With
        // more rooms than Slots the count stays at 0, since Range throws on a negative one.
        if (_goChatRoomList.Active)
        {
            // An empty record is a free place.
            List<CHAT_ROOM_INFO> places =
                [.. _chatRooms, .. Enumerable.Range(0, Math.Max(0, Slots - _chatRooms.Count)).Select(static _ => new CHAT_ROOM_INFO())];
            // Free places all have channel_uid 0, so the position is part of the key. With one
            // room 7 the keys are (7, 0), (0, 1) and (0, 2).
            _wrapChatRoomTable.Show("boxChatRoomItem", [.. places.Index()], static place => (place.Item2.channel_uid, place.Item1),
                (BoxChatRoomItem row, (int Index, CHAT_ROOM_INFO Room) place) =>
                    row.SetJoiningChatRoomInfo(place.Room, room => { if (room.channel_uid == 0) CreateRoom(); else JoinChatRoom(room); }, Leave));
            _wrapFoundRoomTable.Show("boxChatRoomItem", _searchChatRooms, static room => room.channel_uid,
                (BoxChatRoomItem row, CHAT_ROOM_INFO room) => row.SetSearchChatRoomInfo(room, JoinFound));
            _lblNoneRooms.Node.Active = _searchChatRooms.Count == 0;
        }
        if (_goChatPersonalList.Active)
            _wrapChatPersonalTable.Show("boxChatPersonalItem", _chatPersonals ?? [], static chat => chat.channel_uid,
                (BoxChatPersonalItem row, CHAT_PERSONAL_INFO chat) =>
                    row.SetChatPersonalInfo(chat, () => Join(chat.channel_uid, Common.GetDominionName(chat.dominion_info ?? new()))));
        // Null doesn't match, so the note stays away until the answer is there.
        _goNonePersonal.Active = _chatPersonals is { Count: 0 };
        if (_goChatRequestFriends.Active)
            ShowRelations(_wrapChatRequestFriendsTable, _goNoneRequestFriends, DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITED);
        if (_goChatBlock.Active) ShowRelations(_wrapChatBlockTable, _goNoneBlock, DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_BLOCKED);
    }

    void ShowRelations(UITable table, Node none, DOMINION_RELATIONS_STATE state)
    {
        // Requests and blocked players come from the same relations and differ only in the state.
        List<DOMINION_RELATIONS_INFO> shown = [.. Me.mRelations.Values.Where(r => r.state == (int)state)];
        none.Active = shown.Count == 0;
        table.Show("UIFriendRequest", shown, static r => r.dominion_brief!.uid, (UIFriendRequest row, DOMINION_RELATIONS_INFO relation) => row.SetData(relation,
            uid => Ask<ACCEPT_FRIEND_RES>(new ACCEPT_FRIEND_REQ { target_dominion_uid = uid }),
            uid => Ask<DECLINE_FRIEND_RES>(new DECLINE_FRIEND_REQ { target_dominion_uid = uid })));
    }

    void ChangeTabRoom()
    {
        ChangeGui(_goChatRoomList);
        Ask<GET_JOIN_CHAT_ROOM_LIST_RES>(new GET_JOIN_CHAT_ROOM_LIST_REQ(), answer => _chatRooms = answer.chat_rooms ?? []);
        // An empty keyword fills the list of found rooms before the player has searched.
        OnSendSearchChatRoomReq("");
    }

    void OnSendSearchChatRoomReq(string keyword)
    {
        // The note is chosen when the search is sent, because the answer is handled without
        // knowing the keyword.
        _lblNoneRooms.Text = Game.Text(keyword.Length > 0 ? "chat_no_rooms" : "chat_no_rooms_yet");
        Send(new SEARCH_CHAT_ROOM_REQ { search_txt = keyword }, wait: false);
    }

    public void OnClickSearch() => OnSendSearchChatRoomReq(_inputSearchRoomKeyword.Value ?? "");

    void JoinChatRoom(CHAT_ROOM_INFO room) => Join(room.channel_uid, Tags.Escape(room.name));

    /// <summary>One may have found a room in which one is already.</summary>
    void Enter(CHAT_ROOM_INFO? room)
    {
        if (room == null) return;
        // FindIndex gives -1 for an unknown room. A known one is replaced in its place, so it
        // isn't listed twice and keeps its position.
        if (_chatRooms.FindIndex(r => r.channel_uid == room.channel_uid) is >= 0 and var known) _chatRooms[known] = room;
        else _chatRooms.Add(room);
        // If the player has gone to another tab meanwhile, the room is only put on the list.
        if (_tabType == TABTYPE.TAB_ROOM) JoinChatRoom(room);
    }

    Panel_MessageDialog? Dialog() => Stage.Templates.Create<Panel_MessageDialog>("Panel_MessageDialog", SceneBase.FindInstantPanel());

    void CreateRoom() => Dialog()?.SetCreateRoom(Game.Text("1177"), Panel_MessageDialog.MessageType.CREATEROOM, request => Send(request));

    void JoinFound(CHAT_ROOM_INFO room)
    {
        // Hides the panel's own Ask within this method, so that the password dialog can call it
        // with what was typed.
        void Ask(string password) => Send(new JOIN_CHAT_ROOM_REQ { channel_uid = room.channel_uid, password = password });
        // A public room is joined at once with an empty password.
        if (room.chat_room_type == (int)CHAT_ROOM_TYPE.CHAT_ROOM_TYPE_PUBLIC) Ask("");
        else Dialog()?.SetEnterRoom(Tags.Escape(room.name), Panel_MessageDialog.MessageType.NEED_PASSWORD, Ask);
    }

    /// <summary>
    /// The room stays on the list until the answer to this request removes it.
    /// </summary>
    void Leave(CHAT_ROOM_INFO room) =>
        ShowMessageWarning(Game.Text("1219"), Panel_MessageDialog.MessageType.YESNO, () => Send(new EXIT_CHAT_ROOM_REQ { channel_uid = room.channel_uid }));

    void ChangeTabPersonal()
    {
        // Forgets the old chats first, so that they aren't shown while the new ones are on their
        // way.
        _chatPersonals = null;
        ChangeGui(_goChatPersonalList);
        AskPersonals();
    }

    void AskPersonals(bool wait = true) => Ask<GET_PERSONAL_CHAT_LIST_RES>(new GET_PERSONAL_CHAT_LIST_REQ(), answer =>
    {
        _chatPersonals = answer.chat_personals ?? [];
        // The tab is the private one here, so GoPersonal joins the chat directly and doesn't ask
        // for the list again.
        if (_nextRelationsInfo is { } friend) GoPersonal(friend);
        _nextRelationsInfo = null;
    }, _ => _nextRelationsInfo = null, wait);

    /// <summary>Opens the private chat with a friend, from whatever tab.</summary>
    public void GoPersonal(DOMINION_RELATIONS_INFO friend)
    {
        if (_tabType == TABTYPE.TAB_PERSONAL)
        {
            Join(friend.channel_uid, Common.GetDominionName(friend.dominion_brief ?? new()));
            return;
        }
        _tabs.Choose(TABTYPE.TAB_PERSONAL);
        OnTab();
        // Has to come after OnTab, which clears this field. The list OnTab has just asked for
        // opens the friend's chat when it arrives.
        _nextRelationsInfo = friend;
    }
}
