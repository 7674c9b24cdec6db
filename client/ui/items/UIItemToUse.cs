namespace Tavrin;

/// <summary>An item in a short list: what it gives, how many there are, and a button to use one, or to buy one and use it at once.</summary>
public abstract class UIItemToUse : UI_Base
{
    [FromTemplate] UITexture _texItem = null!;
    [FromTemplate] UILabel _lblGain = null!, _lblCount = null!, _lblPrice = null!, _lblMany = null!;
    [FromTemplate] Node _btnUse = null!, _btnMany = null!;
    [FromTemplate] UIExtendButton _btnBuy = null!;

    /// <summary>Every other row is a shade darker.</summary>
    static readonly Colour shaded = new(0.94f, 0.9f, 0.84f);

    int _itemCode, many;

    /// <summary>What it is used on; 0 for the castle as a whole.</summary>
    protected virtual ulong UsedOn => 0;

    /// <summary>How much is missing of what the items give.</summary>
    protected abstract long Lack { get; }

    protected abstract string GainOf(DesignRow item);

    /// <param name="background">1 shades the row's ground.</param>
    protected void Fill(int itemCode, int owned, int background)
    {
        _itemCode = itemCode;
        var item = ScriptManager.GetItem(itemCode);
        _texItem.MainTexture = Common.GetItemTexture(itemCode);
        _lblGain.Text = item == null ? "" : GainOf(item);
        _lblPrice.Text = Common.GetItemCost(itemCode);
        ShowOwned(owned);
        Node.Get<UISprite>()?.Colour = background == 1 ? shaded : Colour.White;
    }

    void ShowOwned(int owned)
    {
        _lblCount.Text = owned > 0 ? Common.ConvertTimes(owned) : "";
        if (owned <= 0) _btnBuy.Replace(_btnUse);
        else (_btnUse.Active, _btnBuy.Node.Active) = (true, false);
    }

    protected override void OnStart()
    {
        this.Listen<USE_ITEM_RES>(EndWait, EndWait);
        this.Listen<BUY_AND_USE_ITEM_RES>(EndWait, EndWait);
    }

    /// <summary>As many as are of use, at once; the last one would give too much.</summary>
    protected override void OnRefresh()
    {
        int owned = DataManager.instance!.GetItemAmount(_itemCode);
        long value = ScriptManager.GetItem(_itemCode)?.Long("value_1") ?? 0;
        ShowOwned(owned);
        many = value > 0 ? (int)Math.Clamp(Lack / value, 0, Math.Min(owned, ItemRules.MostAtOnce)) : 0;
        _btnMany.Active = many > 1;
        _lblMany.Text = Common.ConvertTimes(many);
    }

    void EndWait(IProtocol answer) => ShowWaitMessage(false, Node);

    public void OnClickUse() => Use(1);
    public void OnClickMany() => Use(many);

    void Use(int amount)
    {
        Network.instance?.Send(new USE_ITEM_REQ { item_code = _itemCode, item_amount = amount, param_value = UsedOn });
        ShowWaitMessage(true, _btnUse);
    }

    public void OnClickBuy()
    {
        Network.instance?.Send(new BUY_AND_USE_ITEM_REQ { item_code = _itemCode, item_amount = 1, param_value = UsedOn });
        ShowWaitMessage(true, _btnBuy.Node);
    }
}
