/*
 * Shows the bag or one store category as a grid, with the selected item described beside it. A tab
 * change, a click on a cell and a refresh all lead to OnRefresh, which builds the list, lets
 * Choose settle the selection, and only then draws cells and description, since both read
 * _SelectItemCode. Using and buying go on in a dialog of their own; this panel changes no amounts
 * itself.
 */
namespace Tavrin;

/// <summary>The player's bag and, on tabs of their own, the items of the store.</summary>
public sealed class Panel_InventoryItem : Panel_Base
{
    public enum TABTYPE { TAB_INVENTORY, TAB_SPEEDUP, TAB_RESOURCE, TAB_BATTLE, TAB_CHEST, TAB_OTHER, TAB_PACKAGE }

    /// <summary>As many as are in sight.</summary>
    const int Places = 35;

    const int BagColumns = 7, StoreColumns = 6, PackageColumns = 3;

    /// <summary>The items of each tab, by their category.</summary>
    static readonly int[] categories = [0, 2, 1, 3, 4, 5, 6];

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] UIScrollView _ScrollView = null!;
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] Node _goNone = null!, _body = null!;
    [FromTemplate("Panel_InventoryDesc")] Panel_InventoryDesc _panelInventoryDesc = null!;

    /// <summary>The item shown beside the list; one that is not there gives way to its neighbour.</summary>
    public int _SelectItemCode;

    /// <summary>
    /// Codes met in the bag since the tab was opened, and those among them that carry the mark for
    /// new.
    /// </summary>
    readonly HashSet<int> seen = [], fresh = [];
    /// <summary>
    /// Index of the selected item in the current list and the length of that list, both set by
    /// Choose.
    /// </summary>
    int place, count;

    TABTYPE _tabType => _tabs.Chosen<TABTYPE>();

    public void SetTabType(TABTYPE tab) => _tabs.Choose(tab);
    public void SetSelectCode(int item_code) => _SelectItemCode = item_code;

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, true, 210, OnClose);
        DataManager.instance!.mNumInventoryInfo.num[0] = 0;
        StartRoutine(coShowChosen());
    }

    /// <summary>
    /// The selection goes back to the first item, so a code set before this runs is lost. The sets
    /// are emptied before the refresh because the refresh fills them again.
    /// </summary>
    void OnTab()
    {
        (_SelectItemCode, place) = (0, 0);
        seen.Clear();
        fresh.Clear();
        OnRefresh();
        _ScrollView.ResetPosition();
    }

    protected override void OnRefresh()
    {
        if (_tabType == TABTYPE.TAB_INVENTORY) ShowBag(DataManager.instance!);
        else ShowStore();
    }

    /// <summary>Whoever was sent here for one item sees it, once the list is laid out.</summary>
    IEnumerator<Wait> coShowChosen()
    {
        yield return Wait.Frame;
        int lines = (count - 1) / _wrapTable.Columns;
        _ScrollView.SetDragAmount(0, lines == 0 ? 0 : (float)(place / _wrapTable.Columns) / lines);
    }

    void ShowBag(DataManager me)
    {
        // Items without a row in the table, or whose row says 0 for use, stay out of the bag.
        List<ITEM_INFO> items = me.mMyInventory.FindAll(static i => i.item_amount > 0 && ScriptManager.GetItem(i.item_code)?.Int("use") is not (null or 0));
        foreach (var item in items) Note(item);
        me.mNumInventoryInfo.num[0] = 0;
        Choose(items, static i => i.item_code);
        ShowNone(items.Count == 0);
        // A bag has room.
        List<ITEM_INFO> places = [.. items, .. Enumerable.Range(1, Math.Max(0, Places - items.Count)).Select(static n => new ITEM_INFO { item_code = -n })];
        _wrapTable.Columns = BagColumns;
        _wrapTable.Show("UIInventory", places, static i => i.item_code, (UIInventory cell, ITEM_INFO i) =>
        {
            // Negative codes stand for empty places. Each has a different one, -1, -2 and so on,
            // so none is mistaken for an item or for another place.
            if (i.item_code < 0)
            {
                cell.SetEmpty();
                return;
            }
            cell.SetInventory(i.item_code, i.item_amount, () => Select(i.item_code), fresh.Contains(i.item_code) ? 1 : 0);
            cell.SelectFrame(i.item_code == _SelectItemCode);
        });
        // With an empty bag the selection is 0, which has no item to describe.
        if (items.Count > 0) _panelInventoryDesc.SetInventoryDesc(_SelectItemCode, me.GetItemAmount(_SelectItemCode), Use, null);
    }

    /// <summary>What is new when it comes into the list keeps its mark until the tab is opened again.</summary>
    void Note(ITEM_INFO item)
    {
        // The state is cleared below at first sight, so later refreshes can only know from the set
        // that the item was new. An item already seen gets no mark, even if its state is set
        // again.
        if (seen.Add(item.item_code) && item.item_state != 0) fresh.Add(item.item_code);
        item.item_state = 0;
    }

    void ShowStore()
    {
        int category = categories[(int)_tabType];
        List<DesignRow> rows = [.. ScriptManager.GetItem().Rows.Where(row => row.Int("category") == category).OrderBy(static row => row.Int("order"))];
        Choose(rows, static row => row.Int("code"));
        ShowNone(false);
        bool packages = _tabType == TABTYPE.TAB_PACKAGE;
        _wrapTable.Columns = packages ? PackageColumns : StoreColumns;
        _wrapTable.Show(packages ? "UIInventoryPackage" : "UIInventorySpeedup", rows, static row => row.Int("code"), (UIInventorySpeedup cell, DesignRow row) =>
        {
            int code = row.Int("code");
            cell.SetInventorySpeedup(code, 1, row.Int("cost"), () => Select(code));
            cell.SelectFrame(code == _SelectItemCode);
        });
        _panelInventoryDesc.SetInventoryDesc(_SelectItemCode, 1, null, Buy);
    }

    void ShowNone(bool none) => (_goNone.Active, _body.Active) = (none, !none);

    /// <summary>
    /// Keeps the selection if its item is still listed. Otherwise the item now at the old place is
    /// taken: when the last of four is used up, place 3 is limited to 2, the new last one. An empty
    /// list gives place 0 and code 0.
    /// </summary>
    void Choose<T>(List<T> items, Func<T, int> code)
    {
        count = items.Count;
        int at = items.FindIndex(item => code(item) == _SelectItemCode);
        place = at >= 0 ? at : Math.Clamp(place, 0, Math.Max(items.Count - 1, 0));
        if (at < 0) _SelectItemCode = items.Count > 0 ? code(items[place]) : 0;
    }

    void Select(int code)
    {
        _SelectItemCode = code;
        OnRefresh();
    }

    void Use()
    {
        // This teleport needs a continent as its target, not an amount.
        if (_SelectItemCode != ItemCode.IntercontinentalTeleport)
            OpenDialog(Common.ITEMPOPUPTYPE.ITEM_USE, DataManager.instance!.GetItemAmount(_SelectItemCode));
        else Stage.Templates.Create("PopUp_SelectContinent", GetInstantPanel());
    }

    void Buy()
    {
        // Items without a price cannot be bought, which also keeps the division from meeting 0.
        // With 1000 gold and a cost of 300 the most is 3; the limit makes the cast to int fit.
        if (ScriptManager.GetItem(_SelectItemCode)?.Int("cost") is > 0 and var cost)
            OpenDialog(Common.ITEMPOPUPTYPE.ITEM_BUY, (int)Math.Min(DataManager.instance!.mMyWealth.gold / cost, int.MaxValue));
    }

    void OpenDialog(Common.ITEMPOPUPTYPE type, int most) =>
        Stage.Templates.Create<Panel_ItemUseNBuyDialog>("Panel_ItemUseNBuyDialog", GetInstantPanel())?.SetItemData(type, _SelectItemCode, most, null);
}
