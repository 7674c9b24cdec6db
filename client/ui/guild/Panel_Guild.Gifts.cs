/*
 * Holds the gifts for the gift tab and asks the server for no more than 20 at a time. Opening the
 * tab runs ChangeTabGift, which starts a new list and sends the first request; OnRefresh then runs
 * ShowGifts, which asks again when there is room and redraws the rows. Notices from the server
 * change the same list in between. The list object itself tells which request an answer belongs
 * to, so it is compared by reference and must be replaced, not emptied, to begin anew. UIGuildGift
 * draws a chest and passes its touches back to the panel.
 */
namespace Tavrin;

/// <summary>Chests that the members' purchases and hunts have brought. The screen holds so many; others follow as these go.</summary>
public sealed partial class Panel_Guild
{
    const int MostGifts = 20;

    [FromTemplate] UITable _wrapGiftTable = null!;
    [FromTemplate] Node _golblNoGift = null!, _btnClearGifts = null!;

    List<GUILD_GIFT_INFO> gifts = [];
    /// <summary>The list whose next gifts have been asked for, and the one after which there are none.</summary>
    List<GUILD_GIFT_INFO>? asked, whole;
    /// <summary>The last gift that was listed; what comes later has a higher number.</summary>
    ulong _lastGuildGiftUID;

    /// <summary>Begins anew. Answers to what was asked for the old list are dropped with it.</summary>
    void ChangeTabGift()
    {
        (gifts, _lastGuildGiftUID) = ([], 0);
        OnSendGetGuildGiftListReq();
    }

    void OnSendGetGuildGiftListReq()
    {
        var list = gifts;
        int room = MostGifts - list.Count;
        // Nothing is sent while the list is full, while its last request is unanswered, or once
        // its end was seen. With 18 gifts held, room is 2 and two more are asked for after the
        // last number.
        if (room <= 0 || asked == list || whole == list) return;
        asked = list;
        Ask<GET_GUILD_GIFT_LIST_RES>(new GET_GUILD_GIFT_LIST_REQ { last_guild_gift_uid = _lastGuildGiftUID, num_gift = room }, answer =>
        {
            // This return must stand before asked is cleared, since by now asked may name the new
            // list, whose own answer is still awaited.
            if (gifts != list) return;
            asked = null;
            foreach (var gift in answer.guild_gifts ?? []) Add(gift);
            // Fewer gifts than asked for mean the end: 3 for a room of 5 end the list, while a
            // full 5 leave it open.
            if (answer.guild_gifts is not { } come || come.Count < room) whole = list;
        }, wait: list.Count == 0);
    }

    void Add(GUILD_GIFT_INFO gift)
    {
        // Gifts must come with rising numbers. After number 7, a 7 or a 5 is skipped, so what
        // comes both by notice and by answer is listed once.
        if (gift.guild_gift_uid <= _lastGuildGiftUID) return;
        gifts.Add(gift);
        _lastGuildGiftUID = gift.guild_gift_uid;
    }

    void OnUpdateGuildGiftNoti(UPDATE_GUILD_GIFT_NOTI news)
    {
        if (news.guild_gift_info is not { } gift) return;
        int at = gifts.FindIndex(g => g.guild_gift_uid == gift.guild_gift_uid);
        switch ((NOTI_TYPE)news.noti_type)
        {
            // Before the end of the list has been seen, others come first.
            case NOTI_TYPE.NOTI_TYPE_NEW when whole == gifts:
                // With 20 listed the newcomer is left out. Clearing whole reopens the list, so
                // that a later request fetches him by number once a row has gone.
                if (gifts.Count < MostGifts) Add(gift);
                else whole = null;
                break;
            case NOTI_TYPE.NOTI_TYPE_UPDATE when at >= 0:
                gifts[at] = gift;
                break;
            case NOTI_TYPE.NOTI_TYPE_FINISH when at >= 0:
                gifts.RemoveAt(at);
                break;
        }
    }

    void ShowGifts()
    {
        // Asking at each refresh is what fills the places of removed gifts; the checks in the
        // request keep it from being sent twice.
        OnSendGetGuildGiftListReq();
        _wrapGiftTable.Show("UIGuildGift", gifts, static g => g.guild_gift_uid, (UIGuildGift row, GUILD_GIFT_INFO gift) => row.SetData(gift,
            () => Ask<CLAIM_GUILD_GIFT_RES>(new CLAIM_GUILD_GIFT_REQ { guild_gift_uid = gift.guild_gift_uid }),
            () => Ask<DELETE_GUILD_GIFT_RES>(new DELETE_GUILD_GIFT_REQ { guild_gift_uid = gift.guild_gift_uid })));
        // An empty list alone may still be waiting for its answer, so the end must have been seen
        // too.
        _golblNoGift.Active = gifts.Count == 0 && whole == gifts;
        _btnClearGifts.Active = gifts.Exists(static g => !UIGuildGift.IsOpen(g));
    }

    public void OnSendDeleteExpiredOrClaimedGuildGiftReq() =>
        Ask<DELETE_EXPIRED_OR_CLAIMED_GUILD_GIFT_RES>(new DELETE_EXPIRED_OR_CLAIMED_GUILD_GIFT_REQ(), _ => ChangeTabGift());
}

/// <summary>A chest, or what was in it.</summary>
public sealed class UIGuildGift : Component
{
    [FromTemplate] UITexture _texItem = null!;
    [FromTemplate] UISprite _sprFrame = null!;
    [FromTemplate] UILabel _lblName = null!, _lblDesc = null!, _lblTime = null!;
    [FromTemplate] Node _goClaim = null!, _goDelete = null!;

    Action? _eventClaim, _eventDelete;

    static bool IsClaimed(GUILD_GIFT_INFO gift) => gift.state != (int)GUILD_GIFT_STATE.GUILD_GIFT_STATE_RECEIVE;

    /// <summary>
    /// The second of expiry itself still counts as open.
    /// </summary>
    internal static bool IsOpen(GUILD_GIFT_INFO gift) => !IsClaimed(gift) && gift.expire_datetime >= DataManager.instance!.GetDBTimestamp();

    public void SetData(GUILD_GIFT_INFO gift, Action eventClaim, Action eventDelete)
    {
        (_eventClaim, _eventDelete) = (eventClaim, eventDelete);
        bool claimed = IsClaimed(gift), open = IsOpen(gift);
        string chest = Common.GetItemName(gift.chest_code) ?? "";
        // A claimed gift shows what was in it, an unclaimed one the chest; a claimed gift without
        // item data falls back to code 0.
        int item = claimed ? gift.item_brief_info?.item_code ?? 0 : gift.chest_code;
        _texItem.MainTexture = Common.GetItemTexture(item);
        _lblName.Text = claimed ? $"{Common.GetItemName(item)} x{gift.item_brief_info?.item_amount} ({chest})" : chest;
        _lblDesc.Text = Game.Text(gift.guild_gift_type == (int)GUILD_GIFT_TYPE.GUILD_GIFT_TYPE_MONSTER_HUNTING ? "1737" : "1736");
        _sprFrame.SpriteName = open ? "selection_frame2" : "frame3";
        (_goClaim.Active, _goDelete.Active) = (open, !open);
        // Both times are unsigned, so they are cast before subtracting: 100 less 130 gives -30 and
        // not a huge number.
        long left = (long)gift.expire_datetime - (long)DataManager.instance!.GetDBTimestamp();
        _lblTime.Text = claimed ? Common.COLOR_BLUE + Game.Text("1735") + Common.COLOR_END
            : open ? $"{Common.COLOR_GREY}{Game.Text("1724")} {Common.ConvertSecToTimeString3(left)}{Common.COLOR_END}"
            : UICostRow.LackingOnDark + Game.Text("1738") + Common.COLOR_END;
    }

    public void OnClickClaim() => _eventClaim?.Invoke();
    public void OnClickDelete() => _eventDelete?.Invoke();
}
