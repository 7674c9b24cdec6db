/*
 * Shows one speed-up item for one task and sends the request to use it, or to buy and use it. A
 * click sends the request and puts up the wait message, and either kind of answer takes it down.
 * The new amount comes separately in UPDATE_ITEM_NOTI, which fills the row again through
 * SetItemInfo.
 */
namespace Tavrin;

/// <summary>A speed-up item: what it saves, how many there are, and a button to use one, or to buy one and use it at once.</summary>
public sealed class UIAccelItemUse : UI_Base
{
    [FromTemplate] UITexture _texItem = null!;
    [FromTemplate] UILabel _lblGain = null!;
    [FromTemplate] UILabel _lblCount = null!;
    [FromTemplate] UILabel _lblPrice = null!;
    [FromTemplate] Node _btnUse = null!;
    [FromTemplate] Node _btnBuy = null!;

    ulong _task_uid;
    int _itemCode, _nbg;

    /// <param name="nbg">1 hides the background.</param>
    public void SetItemInfo(ulong task_uid, int itemCode, int itemAmount, int nbg)
    {
        (_task_uid, _itemCode, _nbg) = (task_uid, itemCode, nbg);
        var item = ScriptManager.GetItem(itemCode);
        _texItem.MainTexture = Common.GetItemTexture(itemCode);
        _lblGain.Text = Game.Text(item?.Text("amount_name_code") ?? "");
        _lblPrice.Text = Common.ConvertCommaNumber(item?.Int("cost") ?? 0);
        // Only one of the two buttons shows: when the amount falls to 0 the count goes blank and
        // use gives way to buy.
        bool owned = itemAmount > 0;
        _lblCount.Text = owned ? $"x {itemAmount}" : "";
        _btnUse.Active = owned;
        _btnBuy.Active = !owned;
        Node.Get<UISprite>()?.Enabled = nbg != 1;
    }

    protected override void OnStart()
    {
        EventManager.StartListening<USE_ITEM_RES>(this, OnAnswer);
        EventManager.StartListening<BUY_AND_USE_ITEM_RES>(this, OnAnswer);
        EventManager.StartListening<UPDATE_ITEM_NOTI>(this, OnUpdateItem);
    }

    /// <summary>
    /// Otherwise the event manager would go on calling a row that is gone.
    /// </summary>
    protected override void OnDestroy() => EventManager.StopListening(this);

    /// <summary>
    /// The answer is not read, so it ends the wait whatever it says, and in each row that listens.
    /// </summary>
    void OnAnswer(uint cmd, byte[] stream) => ShowWaitMessage(false, Node);

    void OnUpdateItem(uint cmd, byte[] stream)
    {
        var m = stream.Read<UPDATE_ITEM_NOTI>();
        // The notice must be for this player and list this item. Task and background are passed on
        // as they were, so that only the amount changes.
        if (m.uid == DataManager.instance?.mUID && m.items?.Find(i => i.item_code == _itemCode) is { } item) SetItemInfo(_task_uid, _itemCode, item.item_amount, _nbg);
    }

    public void OnClickUse()
    {
        Network.instance?.Send(new USE_ITEM_REQ { authToken = DataManager.instance!.mAuthToken, item_code = _itemCode, item_amount = 1, param_value = _task_uid });
        ShowWaitMessage(true, _btnUse);
    }

    public void OnClickBuy()
    {
        Network.instance?.Send(new BUY_AND_USE_ITEM_REQ { authToken = DataManager.instance!.mAuthToken, item_code = _itemCode, item_amount = 1, param_value = _task_uid });
        ShowWaitMessage(true, _btnBuy);
    }
}
