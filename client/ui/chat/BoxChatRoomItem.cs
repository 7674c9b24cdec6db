/*
 * Holds the rows for the lists of the chat screen: rooms, private chats, and friend requests or
 * blocked players. A panel fills a row through its setter, which stores the record or its uid
 * together with the callbacks and then writes the widgets. A click hands the stored value back to
 * the panel, which does the actual work. The rows send nothing themselves.
 */
namespace Tavrin;

/// <summary>A chat room: one the player is in, one he may join, or a place for a new one.</summary>
public sealed class BoxChatRoomItem : Component
{
    public enum STATE { CREATE, JOINING, SEARCH }

    [FromTemplate] Node _boxCreate = null!, _boxRoom = null!, _btnLeave = null!, _sprLock = null!;
    [FromTemplate] UILabel _lblName = null!, _lblNum = null!;

    CHAT_ROOM_INFO _chatRoomInfo = new();
    Action<CHAT_ROOM_INFO>? _eventClick, _eventDelete;

    /// <summary>
    /// A channel_uid of 0 marks a free place, which is drawn as an offer to create a room.
    /// </summary>
    public void SetJoiningChatRoomInfo(CHAT_ROOM_INFO room, Action<CHAT_ROOM_INFO> eventClick, Action<CHAT_ROOM_INFO> eventDelete) =>
        Set(room, room.channel_uid != 0 ? STATE.JOINING : STATE.CREATE, eventClick, eventDelete);

    /// <summary>
    /// A found room can't be left from here: the leave button is hidden and there is no callback
    /// for it.
    /// </summary>
    public void SetSearchChatRoomInfo(CHAT_ROOM_INFO room, Action<CHAT_ROOM_INFO> eventClick) => Set(room, STATE.SEARCH, eventClick, null);

    /// <summary>
    /// The state decides which box is seen: CREATE shows the create box, the other two the room
    /// box, and only JOINING the leave button.
    /// </summary>
    void Set(CHAT_ROOM_INFO room, STATE state, Action<CHAT_ROOM_INFO> eventClick, Action<CHAT_ROOM_INFO>? eventDelete)
    {
        (_chatRoomInfo, _eventClick, _eventDelete) = (room, eventClick, eventDelete);
        (_boxCreate.Active, _boxRoom.Active, _btnLeave.Active) = (state == STATE.CREATE, state != STATE.CREATE, state == STATE.JOINING);
        // Every type other than public shows the lock.
        _sprLock.Active = room.chat_room_type != (int)CHAT_ROOM_TYPE.CHAT_ROOM_TYPE_PUBLIC;
        _lblName.Text = Tags.Escape(room.name);
        _lblNum.Text = $"{room.num_join}/{room.max_join}";
    }

    public void OnClick() => _eventClick?.Invoke(_chatRoomInfo);
    public void OnClickDelete() => _eventDelete?.Invoke(_chatRoomInfo);
}

/// <summary>A private chat and what was said last.</summary>
public sealed class BoxChatPersonalItem : Component
{
    [FromTemplate] UILabel _lblName = null!, _lblLastMessage = null!, _lblTime = null!;
    [FromTemplate] UITexture _texFace = null!;

    Action? _eventClick;

    public void SetChatPersonalInfo(CHAT_PERSONAL_INFO chat, Action eventClick)
    {
        _eventClick = eventClick;
        // A chat without partner data gets an empty record, so name and face are still written and
        // nothing stays from an earlier fill.
        var partner = chat.dominion_info ?? new();
        _lblName.Text = Common.GetDominionName(partner);
        // The message is read first and escaped afterwards, so the escaping applies to the text
        // that is shown.
        _lblLastMessage.Text = Tags.Escape(Common.ReadLine(chat.last_message));
        ulong now = DataManager.instance!.GetDBTimestamp();
        // Unsigned times again: a last update at 60 with the clock at 50 gives 0, not a wrapped
        // number.
        _lblTime.Text = Common.ConvertSecToTimeStringBoard(now > chat.last_update_datetime ? now - chat.last_update_datetime : 0);
        _texFace.MainTexture = Common.GetHeroesTexture(partner.face_code);
    }

    public void OnClick() => _eventClick?.Invoke();
}

/// <summary>Somebody who wants to be a friend, or who is blocked.</summary>
public sealed class UIFriendRequest : Component
{
    [FromTemplate] UILordRow lord = null!;
    [FromTemplate] Node buttons = null!;

    ulong uid;
    Action<ulong>? _eventAccept, _eventDecline;

    public void SetData(DOMINION_RELATIONS_INFO relation, Action<ulong> eventAccept, Action<ulong> eventDecline)
    {
        var other = relation.dominion_brief ?? new();
        (uid, _eventAccept, _eventDecline) = (other.uid, eventAccept, eventDecline);
        lord.Set(other);
        // Only an invitation can be accepted or declined; a blocked player's row has no buttons.
        buttons.Active = relation.state == (int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITED;
    }

    public void OnClickAccept() => _eventAccept?.Invoke(uid);
    public void OnClickDecline() => _eventDecline?.Invoke(uid);
}
