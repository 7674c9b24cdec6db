namespace Tavrin;

/// <summary>
/// Beside a button: the items that help with one thing. The player chooses one and uses it, or buys one and uses it at once; it
/// stays open for several uses.
/// </summary>
public abstract class Panel_OneItemUse : Panel_Base
{
    /// <summary>Beside the treasurer.</summary>
    static readonly Vector3 middle = new(110, 0, 0);
    const float Apart = 16, ArrowInset = 60, Margin = 26;

    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UILabel _lblTitle = null!, _lblItemName = null!, _lblItemDesc = null!, _lblItemAmount = null!, _lblGold = null!;
    [FromTemplate] UIExtendButton _goBtnUse = null!, _goBtnBuy = null!;
    [FromTemplate] Node _trans = null!, _transArrow = null!, _downTransArrow = null!, _speaker = null!;
    [FromTemplate] UIPanel panelRegion = null!;

    IReadOnlyList<int> items = [];
    Vector3? position;
    float height;
    bool waits;

    protected int _selectItemCode { get; private set; }

    /// <summary>What the item is used on; 0 for the castle as a whole.</summary>
    protected virtual ulong UsedOn => 0;

    /// <summary>The server has used one.</summary>
    protected virtual void OnUsed() { }

    /// <summary>Asks the player first, if there is reason to.</summary>
    protected virtual void Confirm(Action use) => use();

    protected void SetItems(string title, IReadOnlyList<int> items, int selected)
    {
        _lblTitle.Text = title;
        (this.items, _selectItemCode) = (items, selected);
        if (Running) OnRefresh();
    }

    /// <summary>All items with an ability, under its name, in the order of the table.</summary>
    protected void SetItemsWith(int ability, Func<List<DesignRow>, DesignRow?> choose)
    {
        List<DesignRow> rows = [.. ScriptManager.GetItem().Rows.Where(row => row.Int("use") != 0 && row.Int("ability_1") == ability)
            .OrderBy(static row => row.Int("order"))];
        SetItems(Game.Text(ScriptManager.GetAbility(ability)?.Text("name_code") ?? ""), rows.ConvertAll(static row => row.Int("code")),
            choose(rows)?.Int("code") ?? 0);
    }

    /// <summary>Where the button is that it belongs to; without it, or alone, the pop-up stands in the middle.</summary>
    /// <param name="position">The button's middle in the world.</param>
    public void SetPosition(Vector3 position, float height = 64) => (this.position, this.height) = (position, height);

    protected override void OnStart()
    {
        base.OnStart();
        panelRegion.ClipSoftness = new(Margin);
        Show(true, false, true, OnClose);
    }

    protected override void OnRefresh()
    {
        var me = DataManager.instance!;
        _wrapTable.Show("UIHeroItemUse", items, static code => code,
            (UIHeroItemUse cell, int code) => cell.SetItem(code, me.GetItemAmount(code), code == _selectItemCode, SelectItem));
        int owned = me.GetItemAmount(_selectItemCode);
        _lblItemName.Text = Common.GetItemName(_selectItemCode) ?? "";
        _lblItemDesc.Text = Game.Text(ScriptManager.GetItem(_selectItemCode)?.Text("desc_code") ?? "");
        _lblItemAmount.Text = Game.Text("items_owned", Common.ConvertCommaNumber((long)owned));
        _lblGold.Text = Common.GetItemCost(_selectItemCode);
        if (owned <= 0) _goBtnBuy.Replace(_goBtnUse.Node);
        else (_goBtnUse.Node.Active, _goBtnBuy.Node.Active) = (true, false);
        _goBtnUse.isEnabled = _goBtnBuy.isEnabled = !waits && _selectItemCode != 0;
    }

    public void SelectItem(int code)
    {
        _selectItemCode = code;
        OnRefresh();
    }

    public void OnClickItemUse()
    {
        int code = _selectItemCode;
        Confirm(() => Order<USE_ITEM_RES>(new USE_ITEM_REQ { item_code = code, item_amount = 1, param_value = UsedOn }));
    }

    public virtual void OnClickItemBuy()
    {
        int code = _selectItemCode;
        Confirm(() => Order<BUY_AND_USE_ITEM_RES>(new BUY_AND_USE_ITEM_REQ { item_code = code, item_amount = 1, param_value = UsedOn }));
    }

    /// <summary>One at a time: a second tap on the way would be a second item.</summary>
    void Order<T>(IProtocol request) where T : IProtocol, IKeyed, new()
    {
        if (waits) return;
        waits = true;
        void Answered(bool done)
        {
            waits = false;
            if (done) OnUsed();
        }
        Ask<T>(request, _ => Answered(true), _ => Answered(false), wait: false);
        OnRefresh();
    }

    protected override void OnLateFrame()
    {
        bool beside = !StandsAlone && position != null;
        _speaker.Active = !beside;
        if (!beside) _trans.LocalPosition = middle;
        else if (UIRect.Of(_trans) is { } box) Place(_trans.Parent!.ToLocal(position!.Value), box.LocalRect);
    }

    void Place(Vector3 at, in Rect box)
    {
        var region = panelRegion.LocalRect;
        float way = (height + box.Height) / 2 + Apart;
        bool below = at.Y - way - box.Height / 2 >= region.Y + Margin;
        _trans.LocalPosition = at with { Y = below ? at.Y - way : at.Y + way };
        panelRegion.ConstrainTarget(_trans);
        (_transArrow.Active, _downTransArrow.Active) = (below, !below);
        var arrow = below ? _transArrow : _downTransArrow;
        float side = box.Width / 2 - ArrowInset;
        arrow.LocalPosition = arrow.LocalPosition with { X = Math.Clamp(at.X - _trans.LocalPosition.X, -side, side) };
    }
}
