/*
 * Lists the friends with a button to send a ticket and one to collect theirs. The panel's
 * OnRefresh calls ShowFriends with the current relations; each row only passes its friend's uid
 * back to SendTicket or CollectTicket. These ask the server and, once it answers, change the
 * stored relation, from which the next ShowFriends sets the buttons.
 */
namespace Tavrin;

// Friends give each other a ticket a day.
public sealed partial class Panel_StatueWheel
{
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] Node _boxFriends = null!, _lblNoFriends = null!;

    /// <summary>Friends whose tickets waited since the screen opened.</summary>
    readonly HashSet<ulong> givers = [];

    void ShowFriends(List<DOMINION_RELATIONS_INFO> friends)
    {
        (_boxFriends.Active, _lblNoFriends.Active) = (friends.Count > 0, friends.Count == 0);
        // A row stays where it is once its ticket is taken.
        givers.UnionWith(friends.Where(static f => f.collect_ticket > 0).Select(static f => f.dominion_brief!.uid));
        // OrderBy is stable, so within givers and within the others the order of the list is kept:
        // A, B, C with only C a giver becomes C, A, B.
        friends = [.. friends.OrderBy(f => givers.Contains(f.dominion_brief!.uid) ? 0 : 1)];
        _wrapTable.Show("UIStatueFriend", friends, static f => f.dominion_brief!.uid,
            (UIStatueFriend row, DOMINION_RELATIONS_INFO f) => row.SetNickName(f, SendTicket, CollectTicket));
    }

    void SendTicket(ulong friend) =>
        Ask<SEND_TICKET_RES>(new SEND_TICKET_REQ { friend_dominion_uid = friend }, _ => DataManager.instance!.GetRelationInfo(friend)?.sent_ticket = 1);

    /// <summary>
    /// The count is cleared only on the answer; until then the row's button and the tab's mark
    /// still go by the old count.
    /// </summary>
    void CollectTicket(ulong friend) => Ask<COLLECT_TICKET_RES>(new COLLECT_TICKET_REQ { friend_dominion_uid = friend }, _ =>
    {
        DataManager.instance!.GetRelationInfo(friend)?.collect_ticket = 0;
        Panel_ItemGet.Show(ItemCode.NormalWheelTicket, 1);
    });

    public void OnClickInviteFriend() => Panel_MailCompose.SearchFriend();
}

/// <summary>A friend, a ticket for him and one from him.</summary>
public sealed class UIStatueFriend : Component
{
    [FromTemplate] UILordRow lord = null!;
    [FromTemplate] UIExtendButton _btnSend = null!, _btnCollect = null!;

    Action<ulong>? eventSend, eventCollect;

    public ulong DominionUID { get; private set; }

    /// <summary>
    /// Needs a relation with its dominion_brief filled in; the uid taken from it is what both
    /// clicks report.
    /// </summary>
    public void SetNickName(DOMINION_RELATIONS_INFO relations, Action<ulong> eventSend, Action<ulong> eventCollect)
    {
        lord.Set(relations.dominion_brief!);
        DominionUID = relations.dominion_brief!.uid;
        (this.eventSend, this.eventCollect) = (eventSend, eventCollect);
        _btnSend.isEnabled = relations.sent_ticket != 1;
        _btnCollect.isEnabled = relations.collect_ticket != 0;
    }

    public void OnClickSend() => eventSend?.Invoke(DominionUID);
    public void OnClickCollect() => eventCollect?.Invoke(DominionUID);
}
