/*
 * Keeps relations, chat lines and unread mail in step with the server. ListenToSocial subscribes
 * the handlers, and each folds one message into the fields that screens read. Relations are keyed
 * by the other dominion's uid, and their badge is counted again from the whole dictionary after a
 * change, while the mail badge is moved up and down by single pushes.
 */
namespace Tavrin;

// Friends, chat and mail.
public sealed partial class DataManager
{
    public void SetRelations(List<DOMINION_RELATIONS_INFO> relations)
    {
        mRelations.Clear();
        foreach (var r in relations) Keep(r);
        CountInvitations();
    }

    /// <summary>
    /// A relation without dominion_brief has no key and is dropped. A second one for the same uid
    /// replaces the first.
    /// </summary>
    void Keep(DOMINION_RELATIONS_INFO relation)
    {
        if (relation.dominion_brief is { } other) mRelations[other.uid] = relation;
    }

    /// <summary>
    /// Evaluated anew at each enumeration, so it follows mRelations; adding a relation inside such
    /// a loop makes the loop throw.
    /// </summary>
    public IEnumerable<DOMINION_RELATIONS_INFO> Friends =>
        mRelations.Values.Where(static r => r.state == (int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND);

    void CountInvitations() => mNumChatInfo.num[2] = mRelations.Values.Count(r => r.state == (int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITED);

    void ListenToSocial()
    {
        this.Listen<UPDATE_DOMINION_RELATION_NOTI>(OnUpdateDominionRelationNoti);
        this.Listen<UPDATE_FRIEND_ONOFF_NOTI>(OnUpdateFriendOnOffNoti);
        this.Listen<GET_CHAT_LOG_RES>(OnGetChatLogRes);
        this.Listen<CHAT_NOTI>(OnChatNoti);
        this.Listen<UPDATE_MAIL_NOTI>(OnUpdateMailNoti);
        this.Listen<GET_MY_MAILBOX_RES>(OnReports);
    }

    void OnUpdateDominionRelationNoti(UPDATE_DOMINION_RELATION_NOTI m)
    {
        if (m.relation_info is not { dominion_brief: { } other } relation) return;
        // Other kinds of push leave the dictionary as it is.
        if ((NOTI_TYPE)m.noti_type is NOTI_TYPE.NOTI_TYPE_NEW or NOTI_TYPE.NOTI_TYPE_UPDATE) Keep(relation);
        else if ((NOTI_TYPE)m.noti_type == NOTI_TYPE.NOTI_TYPE_FINISH) mRelations.Remove(other.uid);
        CountInvitations();
        if (relation.state == (int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_INVITE && (NOTI_TYPE)m.noti_type != NOTI_TYPE.NOTI_TYPE_FINISH)
            Common.Notification(Common.NOTIFICATION_TYPE.NOTIFICATION_MID, Game.Text("chat_friend_asked"), "", 2);
    }

    void OnUpdateFriendOnOffNoti(UPDATE_FRIEND_ONOFF_NOTI m)
    {
        // Someone who is not among the relations is ignored. The time is stamped here from the
        // server clock, on going offline as on coming online.
        if (GetRelationInfo(m.dominion_uid) is not { } friend) return;
        (friend.online, friend.last_login_datetime) = (m.online, (long)GetDBTimestamp());
    }

    void OnGetChatLogRes(GET_CHAT_LOG_RES m)
    {
        if (m.chats is not { } lines) return;
        foreach (var line in lines) line.msg = Common.ReadLine(line.msg);
        // Screens hold on to the list of their channel.
        var kept = GetChatList(m.channel_uid);
        kept.Clear();
        kept.AddRange(lines);
    }

    void OnChatNoti(CHAT_NOTI m)
    {
        if (m.chat_info is not { } line) return;
        line.msg = Common.ReadLine(line.msg);
        // The newest line goes to index 0, so the others move down by one.
        GetChatList(m.channel_uid).Insert(0, line);
    }

    void OnUpdateMailNoti(UPDATE_MAIL_NOTI m)
    {
        // The type is used as an index into num below, so a value outside the known mailboxes must
        // be turned away first.
        if (m.mailbox_type is < (int)MAILBOX_TYPE.MAILBOX_TYPE_INBOX or > (int)MAILBOX_TYPE.MAILBOX_TYPE_SYSTEM) return;
        // A reference into the array: both branches change the stored counter itself. A FINISH at
        // 0 leaves it at 0.
        ref int unread = ref mNumMailInfo.num[m.mailbox_type];
        if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_NEW)
        {
            unread++;
            // An open mailbox lists it too.
            Ask(new GET_MY_MAILBOX_REQ { mailbox_type = m.mailbox_type });
            // Reports tell of the player's own marches, which he follows himself.
            if (m.mailbox_type != (int)MAILBOX_TYPE.MAILBOX_TYPE_REPORTS && Common.instance.MAILALARM == 1)
                TavrinNotificationManager.instance?.SetLocalNoti(TavrinNotificationManager.Letter, 0, Game.Text("mail_arrived"),
                    Game.Text("mail_arrived_text"));
        }
        else if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_FINISH) unread = Math.Max(unread - 1, 0);
    }
}
