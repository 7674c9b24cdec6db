namespace Tavrin;

/// <summary>The reward of an event, which has been given already, or a gift to be taken while there is time.</summary>
public sealed class UIMailEventDetail : Panel_Base
{
    [FromTemplate] UITable _wrapItemTable = null!;
    [FromTemplate] Node _goItem = null!, _goCollect = null!, _goClock = null!;
    /// <summary>Of the painting over a gift: its letter needs more room than a prize.</summary>
    const int GiftHeight = 256;

    [FromTemplate] UISprite _sprScene = null!;
    [FromTemplate] UILabel _lblParam = null!, _lblRemainTime = null!;
    [FromTemplate] UIExtendButton _btnClaim = null!;

    MAIL_EVENT_GIFT_INFO? _obj;
    bool asking;

    public void SetItemAmount(string param, List<ITEM_BRIEF_INFO>? items)
    {
        _lblParam.Text = param;
        _goItem.Active = items is { Count: > 0 };
        _wrapItemTable.SetItems(items);
    }

    public void SetGift(MAIL_EVENT_GIFT_INFO gift, string content)
    {
        _obj = gift;
        (_sprScene.SpriteName, _sprScene.Height) = ("report_gift", GiftHeight);
        SetItemAmount(content, gift.reward_items);
    }

    /// <summary>Lies inside a screen: nothing to close by itself.</summary>
    protected override void OnStart() { }

    protected override void OnRefresh()
    {
        _goCollect.Active = _obj != null;
        if (_obj == null) return;
        long left = (long)_obj.expire_datetime - (long)DataManager.instance!.GetDBTimestamp();
        bool claimed = _obj.system_gift_uid == 0;
        (_goClock.Active, _btnClaim.isEnabled) = (!claimed, !claimed && !asking && left >= 0);
        _lblRemainTime.Text = claimed ? Game.Text("1695") : left < 0 ? Game.Text("mail_gift_expired") : Common.ConvertSecToTimeString(left);
    }

    public void OnClickReceipt()
    {
        if (_obj is not { system_gift_uid: not 0 } gift || asking) return;
        asking = true;
        Ask<CLAIM_SYSTEM_GIFT_RES>(new CLAIM_SYSTEM_GIFT_REQ { mailbox_uid = gift.mailbox_uid },
            _ => (gift.system_gift_uid, asking) = (0, false), _ => asking = false);
    }
}

/// <summary>One item that a mail brings, and how many.</summary>
public sealed class UIMailItem : Component
{
    [FromTemplate] UITexture _texItemIcon = null!;
    [FromTemplate] UILabel _lblAmount = null!;

    public void SetItemData(int itemCode, int amount)
    {
        (_texItemIcon.MainTexture, _lblAmount.Text) = (Common.GetItemTexture(itemCode), Common.ConvertTimes(amount));
        Node.Get<Hint>()?.Text = Common.GetItemName(itemCode) ?? "";
    }
}

static class MailItems
{
    public static void SetItems(this UITable table, List<ITEM_BRIEF_INFO>? items) =>
        table.Show("UIMailItem", items ?? [], static item => item.item_code,
            static (UIMailItem cell, ITEM_BRIEF_INFO item) => cell.SetItemData(item.item_code, item.item_amount));
}
