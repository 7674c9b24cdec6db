namespace Tavrin;

/// <summary>The shop in which gold is bought for money, by tabs, for certain items only, or as recommended.</summary>
public sealed class Panel_GoldPackage : Panel_Base
{
    /// <summary>As the packages count their categories.</summary>
    public enum TABTYPE { TAB_GOLD = 1, TAB_PACKAGE, TAB_WORKER }

    const int FullHeight = 860, HeightAround = 216, CardHeight = 424, RowHeight = 132, WorkerHeight = 204;

    [FromTemplate] UIScrollView _ScrollView = null!;
    [FromTemplate] UITable _tblPackages = null!;
    [FromTemplate] UITabs? _tabs;
    [FromTemplate] Node _goNone = null!, _goPurse = null!;
    [FromTemplate] Node? _goSmith;
    [FromTemplate] UILabel _lblPurse = null!;
    [FromTemplate] UIWidget sheet = null!;

    /// <summary>When not empty, only packages that hold one of these items are listed.</summary>
    public List<int> mFilterItemCode = [];
    public bool mRecommend, mShort;

    /// <summary>The list of packages over what is open now.</summary>
    public static Panel_GoldPackage? Open() => PopUpManager.CreatePushBackPopUp("Panel_GoldPackage_List", true)?.Get<Panel_GoldPackage>();

    protected override void OnStart()
    {
        base.OnStart();
        if (!PopUpManager.ContainsPopup(Node)) Show(true, false, true, OnClose);
        Stage.Services.Social.Count("added payment info");
        // Offers change while the player looks at them: his tab stays.
        Listen<GET_GOLD_PACKAGES_RES>(_ => ShowFrom(_tabs?.Chosen<TABTYPE>() ?? TABTYPE.TAB_GOLD));
        Listen<BUY_PACKAGE_RES>(_ => OnClose());
        Listen<VERIFY_AND_CLAIM_BILLING_RES>(_ => OnClose());
        Send(new GET_GOLD_PACKAGES_REQ());
        TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.ColliderMessage(false));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (!Stage.Quitting) TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.ColliderMessage(true));
    }

    void OnTab() => ShowFrom(_tabs!.Chosen<TABTYPE>());

    /// <summary>Shows that tab, or the next in which there is something.</summary>
    void ShowFrom(TABTYPE tab)
    {
        _tabs?.Choose(tab);
        _tblPackages.Node.ClearChildren();
        var player = DataManager.instance!;
        bool wasCard = false;
        List<GOLD_PACKAGE_INFO> listed = [.. (mRecommend ? player.mRecommendGoldPackages : player.mGoldPackages)
            .Where(package => IsListed(package, tab, player.GetDBTimestamp()))];
        for (int i = 0; i < listed.Count; i++)
        {
            var package = listed[i];
            bool isCard = IsCard(package);
            // Low rows and high cards stand in lines of their own.
            if (isCard != wasCard && _tblPackages.Node.Children.Count % 2 != 0) _tblPackages.Node.AddChild("gap");
            wasCard = isCard;
            if (UIGoldPackage_10.Fits(package))
                Stage.Templates.Create<UIGoldPackage_10>("UIGoldPackage_10", _tblPackages.Node)?.SetData(package, Common.PurchaseGoldPackage);
            else if (!isCard) Stage.Templates.Create<UIGoldPackage_0>("UIGoldPackage_0", _tblPackages.Node)?.SetData(package, Common.PurchaseGoldPackage);
            else if (Stage.Templates.Create<UIGoldPackage_1>("UIGoldPackage_1", _tblPackages.Node) is { } card)
            {
                card.SetData(package, false, Common.PurchaseGoldPackage, mFilterItemCode);
                bool hasNeighbour = _tblPackages.Node.Children.Count % 2 == 0 || (i + 1 < listed.Count && IsCard(listed[i + 1]));
                if (hasNeighbour) continue;
                card.Widen();
                // Keeps the second column open where no other line does.
                _tblPackages.Node.AddChild("gap").Add<UIWidget>().Width = card.Node.Get<UIWidget>()!.Width;
            }
        }
        // Few offers need no large sheet.
        int Lines(Func<GOLD_PACKAGE_INFO, bool> kind) => (listed.Count(kind) + 1) / 2;
        int height = HeightAround + Lines(IsCard) * CardHeight + Lines(UIGoldPackage_10.Fits) * WorkerHeight + Lines(static p => p.type == 0) * RowHeight;
        sheet.Height = _tabs != null || listed.Count == 0 ? FullHeight : Math.Min(FullHeight, height);
        _goSmith?.Active = listed.Count % 2 != 0 && listed.TrueForAll(UIGoldPackage_10.Fits);
        _tblPackages.Reposition();
        _ScrollView.ResetPosition();
        _goNone.Active = listed.Count == 0;
        if (listed.Count == 0 && _tabs != null && tab < TABTYPE.TAB_WORKER) ShowFrom(tab + 1);
    }

    static bool IsCard(GOLD_PACKAGE_INFO package) => package.type != 0 && !UIGoldPackage_10.Fits(package);

    protected override void OnRefresh()
    {
        var purse = DataManager.instance!.mPurse;
        _goPurse.Active = purse != null;
        if (purse is { } money) _lblPurse.Text = Common.PurseText(money);
    }

    /// <summary>Whether the player's purse is enough for a package with that item.</summary>
    public static bool CanPayFor(int item)
    {
        var me = DataManager.instance!;
        return me.mGoldPackages.Exists(package => me.CanPay(package) && IsOnSale(package, me.GetDBTimestamp())
            && package.items?.Exists(i => i.item_code == item) == true);
    }

    bool IsListed(GOLD_PACKAGE_INFO package, TABTYPE tab, ulong now)
    {
        if (_tabs != null && package.category != (int)tab) return false;
        if (mFilterItemCode.Count > 0 && package.items?.Exists(i => mFilterItemCode.Contains(i.item_code)) != true) return false;
        return IsOnSale(package, now);
    }

    static bool IsOnSale(GOLD_PACKAGE_INFO package, ulong now)
    {
        if (package.expire_datetime != 0 && package.expire_datetime < now) return false;
        return package.num_remain_total != 0 && (package.regen_type != (int)GP_REGEN_TYPE.GP_REGEN_TYPE_DAILY || package.num_remain_daily != 0);
    }
}
