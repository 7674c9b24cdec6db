namespace Tavrin;

/// <summary>A package of gold and items: a card of the gold shop, or a screen of its own.</summary>
public sealed class UIGoldPackage_1 : Panel_Base
{
    const int ItemsOnCard = 8, ItemsInLine = 4;
    /// <summary>Of the offer that stands alone: what is around its items, one line of them, and at least.</summary>
    const int HeightAround = 250, HeightOfLine = 108, LeastHeight = 552;
    /// <summary>What a card without a neighbour gains: the neighbour's place and the gap before it.</summary>
    const int RoomBeside = 688;
    const float AloneInLine = 1.85f, LargeItems = 1.4f, OneLine = 1.1f;

    [FromTemplate] UILabel _lblName = null!, _lblGold = null!, _lblBonusLine = null!, _lblBonus = null!, _lblCount = null!;
    [FromTemplate] UILabel _lblTime = null!, _lblDesc = null!, _lblPriceShow = null!, _lblPrice = null!;
    [FromTemplate] UITable _tblPackageItems = null!;
    [FromTemplate] UITexture _texBG = null!, _texPack = null!;
    [FromTemplate] UIExtendButton _btnPurchase = null!;
    [FromTemplate] Node _goTime = null!;
    [FromTemplate] UIWidget? sheet, card;

    GOLD_PACKAGE_INFO? _goldPackage;
    Action<GOLD_PACKAGE_INFO>? _eventPurchase;
    List<int>? _firstShowItemCode;
    bool _full;

    /// <summary>How many can still be bought; empty without a limit.</summary>
    public static string CountText(GOLD_PACKAGE_INFO package) =>
        package.num_remain_daily != -1 ? Game.Text("1670", package.num_remain_daily)
        : package.num_remain_total != -1 ? Game.Text("1671", package.num_remain_total) : "";

    /// <param name="full">It stands alone and shows all it holds.</param>
    /// <param name="firstShowItemCode">Items to list before the others.</param>
    public void SetData(GOLD_PACKAGE_INFO goldPackage, bool full, Action<GOLD_PACKAGE_INFO>? eventPurchase, List<int>? firstShowItemCode = null)
    {
        (_goldPackage, _full, _eventPurchase, _firstShowItemCode) = (goldPackage, full, eventPurchase, firstShowItemCode);
        Refresh(goldPackage);
    }

    /// <summary>Takes the place beside it too.</summary>
    public void Widen()
    {
        card?.Slot.Right = -RoomBeside;
        _tblPackageItems.Columns = 2 * ItemsInLine;
        // With few items there is room to show them larger.
        if (_tblPackageItems.Node.Children.Count <= ItemsInLine) _tblPackageItems.Node.LocalScale = new(AloneInLine, AloneInLine, 1);
        Node.Get<UIFlow>()?.LayOut();
    }

    protected override void OnStart()
    {
        if (!_full) return;
        Listen<BUY_PACKAGE_RES>(_ => OnClose());
        Listen<VERIFY_AND_CLAIM_BILLING_RES>(_ => OnClose());
        Show(true, false, false, null);
    }

    void Refresh(GOLD_PACKAGE_INFO package)
    {
        _texBG.MainTexture = GameManagerContainer.Instance.ResourceManager.LoadTexturePackage(package.bg);
        _texPack.MainTexture = GameManagerContainer.Instance.ResourceManager.LoadTexturePackage(package.icon);
        _lblName.Text = Game.Text(package.name_code);
        _lblGold.Text = $"{Game.Text("21")} + {Common.ConvertCommaNumber((long)package.gold)}";
        _lblBonusLine.Text = Game.Text("1667", Common.ConvertCommaNumber((long)package.value_num));
        _lblBonus.Text = package.bonus + "%";
        _lblCount.Text = CountText(package);
        _goTime.Active = _lblCount.Text.Length > 0;
        _lblDesc.Text = Game.Text(package.desc_code);
        _lblPrice.Text = Common.Dollars(package.cash_real);
        _btnPurchase.isGrayEnabled = !DataManager.instance!.CanPay(package);
        _lblPriceShow.Text = $"[s]{Common.Dollars(package.cash_show)}[-]";
        RefreshTime();
        ListItems(package.items ?? []);
    }

    void ListItems(List<ITEM_BRIEF_INFO> items)
    {
        _tblPackageItems.Node.ClearChildren();
        bool IsFirst(ITEM_BRIEF_INFO item) => _firstShowItemCode?.Contains(item.item_code) == true;
        int shown = 0;
        foreach (var item in items.Where(IsFirst).Concat(items.Where(i => !IsFirst(i))))
        {
            if (!_full && shown >= ItemsOnCard && !IsFirst(item)) break;
            var picture = Stage.Templates.Create<UIGoldPackageItem>("UIGoldPackageItem", _tblPackageItems.Node);
            picture?.Set(item);
            // It lies over the card's own button.
            if (!_full) picture?.Node.Add<UIButton>().Click.Add(OnClickDetail);
            shown++;
        }
        // Five and six stand better as two lines of three.
        int inLine = _tblPackageItems.Columns = shown is 5 or 6 ? ItemsInLine - 1 : ItemsInLine;
        float scale = sheet != null ? LargeItems : shown <= ItemsInLine ? OneLine : 1;
        _tblPackageItems.Node.LocalScale = new(scale, scale, 1);
        sheet?.Height = Math.Max(LeastHeight, HeightAround + (int)(HeightOfLine * LargeItems) * ((shown + inLine - 1) / inLine));
        _tblPackageItems.Reposition();
    }

    protected override void OnRefresh() => RefreshTime();

    void RefreshTime()
    {
        if (_goldPackage is not { expire_datetime: not 0 and var end })
        {
            _lblTime.Text = "";
            return;
        }
        ulong now = DataManager.instance!.GetDBTimestamp();
        _btnPurchase.isEnabled = now < end;
        _lblTime.Text = now < end ? Common.ConvertSecToTimeString(end - now) : "00:00:00";
    }

    void OnClickPurchase()
    {
        if (_goldPackage != null) _eventPurchase?.Invoke(_goldPackage);
    }

    void OnClickDetail()
    {
        if (_full || _goldPackage == null) return;
        var alone = Stage.Templates.Create<UIGoldPackage_1>("Panel_GoldPackageFull", GetInstantPanel());
        alone?.SetData(_goldPackage, true, _eventPurchase);
        alone?.AddPupList();
    }

    void OnClickClose() => Node.DestroyNow();
}

/// <summary>An item of a package: its picture and how many; its name on request.</summary>
public sealed class UIGoldPackageItem : Component
{
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UILabel _lblAmount = null!;

    public void Set(ITEM_BRIEF_INFO item)
    {
        (_texIcon.MainTexture, _lblAmount.Text) = (Common.GetItemTexture(item.item_code), Common.ConvertTimes(item.item_amount));
        Node.Get<Hint>()?.Text = Common.GetItemName(item.item_code) ?? "";
    }
}
