/*
 * Lets the player pick an amount and then uses or buys that many. SetItemData must be called
 * first: it sets the mode, the limits and which button is shown. From then on each change of the
 * amount runs OnRefresh, which works out the price again. Using and buying from the item store
 * send a request and close the dialog on success; a purchase with eventBuy is left to the caller.
 */
namespace Tavrin;

/// <summary>How many of an item to use, or to buy for gold or guild points.</summary>
public sealed class Panel_ItemUseNBuyDialog : Panel_Base
{
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UILabel _lblTitle = null!, _lblDesc = null!, _lblOwned = null!, _lblPrice = null!;
    [FromTemplate] UIAmountInput AmountEntry = null!;
    [FromTemplate] UIExtendButton _btnUse = null!, _btnBuy = null!;
    [FromTemplate] UISprite _sprCurrency = null!;

    Common.ITEMPOPUPTYPE _type;
    int _itemCode;
    Action<int>? eventBuy;
    int _curAmount => (int)AmountEntry.Amount;

    /// <param name="eventBuy">Buys in place of the item store, and closes the dialog.</param>
    public void SetItemData(Common.ITEMPOPUPTYPE type, int itemCode, int maxAmount, Action<int>? eventBuy)
    {
        (_type, _itemCode, this.eventBuy) = (type, itemCode, eventBuy);
        var item = ScriptManager.GetItem(itemCode);
        bool uses = type == Common.ITEMPOPUPTYPE.ITEM_USE;
        // An item marked as not for multiple use goes one at a time, however many are owned.
        // Buying is not limited by this.
        if (uses && item?.Int("multiuse") == 0) maxAmount = 1;
        AmountEntry.Set(1, Math.Min(maxAmount, ItemRules.MostAtOnce));
        AmountEntry.Changed = OnRefresh;
        (_btnUse.Node.Active, _btnBuy.Node.Active) = (uses, !uses);
        _btnBuy.SpendsGold = type == Common.ITEMPOPUPTYPE.ITEM_BUY;
        if (type == Common.ITEMPOPUPTYPE.GUILDSTORE_BUY) _sprCurrency.SpriteName = "guild_point";
        _texIcon.MainTexture = Common.GetItemTexture(itemCode);
        _lblTitle.Text = Common.GetItemName(itemCode) ?? "";
        _lblDesc.Text = item == null ? "" : Game.Text(item.Text("desc_code"));
        OnRefresh();
    }

    public override bool StandsAlone => true;

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, OnClose);
    }

    protected override void OnFrame()
    {
        // Gold is not spent by a key. The overlay only keeps fingers off while one is on its way.
        if (Stage.Pointer.Confirm && _btnUse.Node.Active && _goPopupCur == this && !EventManager.IsAsking(this, USE_ITEM_RES.GetKey())) OnClickUse();
    }

    protected override void OnRefresh()
    {
        // Guild purchases are priced in guild points from the guild store's table, everything else
        // by the item's cost. A missing row counts as 0.
        long price = _type == Common.ITEMPOPUPTYPE.GUILDSTORE_BUY
            ? ScriptManager.GetGuildStore(_itemCode)?.Int("guild_point") ?? 0
            : ScriptManager.GetItem(_itemCode)?.Int("cost") ?? 0;
        // Gold may come while the dialog is open: this is where a player learns that he lacks it.
        if (_type == Common.ITEMPOPUPTYPE.ITEM_BUY && Affordable(price) is var most && most != AmountEntry.Max) AmountEntry.Set(_curAmount, most);
        // The price is a long, so the product is too and a large amount does not overflow an int.
        _lblPrice.Text = Common.ConvertCommaNumber(price * _curAmount);
        _lblOwned.Text = Game.Text("items_owned", Common.ConvertCommaNumber((long)DataManager.instance!.GetItemAmount(_itemCode)));
    }

    /// <summary>
    /// With 1000 gold and a price of 300 this is 3, and never above the limit for one request. A
    /// price of 0 gives 0, not an endless amount.
    /// </summary>
    static long Affordable(long price) => price == 0 ? 0 : Math.Min(DataManager.instance!.mMyWealth.gold / price, ItemRules.MostAtOnce);

    public void OnClickUse()
    {
        // Taken before the question, so that the amount used is the one the player had entered
        // when he clicked.
        int amount = _curAmount;
        // If the item's boost is already running, the player has to agree before another is used.
        if (DataManager.instance!.GetBoostBuff(ScriptManager.GetBoostCodeFromItemCode(_itemCode)) == null) Use(amount);
        else ShowMessageNotice(Game.Text("1584"), Panel_MessageDialog.MessageType.YESNO, () => Use(amount));
    }

    void Use(int amount) => Ask<USE_ITEM_RES>(new USE_ITEM_REQ { item_code = _itemCode, item_amount = amount }, _ => OnClose());

    public void OnClickBuy()
    {
        // The answer comes later, and the amount shown as gained must be the one that was asked
        // for.
        int amount = _curAmount;
        if (eventBuy != null) eventBuy(amount);
        else Ask<BUY_ITEM_RES>(new BUY_ITEM_REQ { item_code = _itemCode, item_amount = amount }, _ => Bought(amount));
    }

    void Bought(int amount)
    {
        // The dialog goes first, so the gained item is not shown with it still open.
        OnClose();
        Panel_ItemGet.Show(_itemCode, amount);
    }
}
