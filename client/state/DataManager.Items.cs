namespace Tavrin;

// The player's items and equipment.
public sealed partial class DataManager
{
    void ListenToItems()
    {
        this.Listen<UPDATE_ITEM_NOTI>(OnUpdateItemNoti);
    }

    void OnUpdateItemNoti(UPDATE_ITEM_NOTI m)
    {
        if (m.uid != mUID) return;
        List<ITEM_INFO> items = m.items ?? [];
        List<EQUIP_INFO> equips = m.equips ?? [];
        // The message tells how many there are now; a chest shows what it gave.
        List<ITEM_INFO> gains = [.. items.Select(i => new ITEM_INFO { item_code = i.item_code, item_amount = i.item_amount - GetItemAmount(i.item_code) })];
        int known = mMyInventory.Count;
        foreach (var item in items)
        {
            // What has been used is no news.
            bool more = item.item_amount > GetItemAmount(item.item_code);
            if (more) mNumInventoryInfo.num[0] = 1;
            if (GeItem(item.item_code) is { } held) (held.item_amount, held.item_state) = (item.item_amount, more ? 1 : held.item_state);
            else
            {
                item.item_state = more ? 1 : 0;
                mMyInventory.Add(item);
            }
        }
        if (mMyInventory.Count > known) SortItems();
        OnUpdateEquipNoti(equips);
        if (m.from_chest == 1) Open<Panel_ChestGet>("Panel_ChestGet")?.SetChest(gains, equips);
    }

    /// <summary>Amounts of equipment are changes, not totals.</summary>
    public void OnUpdateEquipNoti(List<EQUIP_INFO> equips)
    {
        foreach (var e in equips)
        {
            int at = mMyEquipment.FindIndex(own => own.equip_code == e.equip_code);
            if (at < 0)
            {
                if (e.amount > 0) mMyEquipment.Add(e);
            }
            else if ((mMyEquipment[at].amount += e.amount) < 1) mMyEquipment.RemoveAt(at);
        }
    }
}
