/*
 * Recognises packages that hold a worker item and fills a row for them. Fits sorts them out for
 * the shop, and SetData uses the same search to work out the days, then lists the remaining items
 * as pictures.
 */
namespace Tavrin;

/// <summary>Days of the second builder, with what comes with them, as one low row.</summary>
public sealed class UIGoldPackage_10 : Component
{
    const int WorkerItems = 5, SecondsADay = 86400;

    /// <summary>The items that put him to work, the one for the shortest time first.</summary>
    public static IEnumerable<int> Workers => Enumerable.Range(ItemCode.AdvancedWorker1, WorkerItems);

    [FromTemplate] UITexture _texWorker = null!;
    [FromTemplate] UILabel _lblWorker = null!, _lblGold = null!, _lblPrice = null!;
    [FromTemplate] UITable _tblPackageItems = null!;
    [FromTemplate] UIExtendButton _btnPurchase = null!;

    GOLD_PACKAGE_INFO? _goldPackage;
    Action<GOLD_PACKAGE_INFO>? _eventPurchase;

    /// <summary>Whether the package is about him.</summary>
    public static bool Fits(GOLD_PACKAGE_INFO package) => WorkerOf(package) != null;

    /// <summary>
    /// Gives the first match in the package's own order, or null when there are no items or none
    /// lies in the range of Workers.
    /// </summary>
    static ITEM_BRIEF_INFO? WorkerOf(GOLD_PACKAGE_INFO package) => package.items?.Find(static item => Workers.Contains(item.item_code));

    public void SetData(GOLD_PACKAGE_INFO goldPackage, Action<GOLD_PACKAGE_INFO>? eventPurchase)
    {
        (_goldPackage, _eventPurchase) = (goldPackage, eventPurchase);
        var worker = WorkerOf(goldPackage);
        // Whole days in one item, times how many: 259200 seconds / 86400 = 3, and two of them make
        // 6. A missing item or value gives 0.
        int days = (ScriptManager.GetItem(worker?.item_code ?? 0)?.Int("value_1") ?? 0) / SecondsADay * (worker?.item_amount ?? 0);
        _texWorker.MainTexture = GameManagerContainer.Instance.ResourceManager.LoadTexturePackage(goldPackage.icon);
        _lblWorker.Text = Game.Text(days == 1 ? "1992" : "1980", days);
        _lblGold.Text = "+ " + Common.ConvertCommaNumber((long)goldPackage.gold);
        _lblPrice.Text = Common.Dollars(goldPackage.cash_real);
        _btnPurchase.isGrayEnabled = !DataManager.instance!.CanPay(goldPackage);
        // The table is not cleared first, so a row takes SetData once; the shop makes new rows
        // whenever it lists.
        foreach (var item in goldPackage.items ?? [])
            if (item != worker) Stage.Templates.Create<UIGoldPackageItem>("UIGoldPackageItem", _tblPackageItems.Node)?.Set(item);
        _tblPackageItems.Reposition();
    }

    void OnClickPurchase()
    {
        if (_goldPackage != null) _eventPurchase?.Invoke(_goldPackage);
    }
}
