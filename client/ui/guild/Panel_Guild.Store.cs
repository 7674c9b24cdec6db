/*
 * Sells items for the player's guild points. ShowStore draws a cell for each row of the store's
 * script with the points of the moment, and a touch leads to Buy, which opens a dialog for the
 * amount and sends the purchase.
 */
namespace Tavrin;

/// <summary>What the player's guild points buy.</summary>
public sealed partial class Panel_Guild
{
    [FromTemplate] UITable _wrapStoreTable = null!;
    [FromTemplate] UILabel _lblGP = null!;

    void ShowStore()
    {
        ulong points = Me.mMyDominion!.guild_point;
        _lblGP.Text = Common.ConvertCommaNumber(points);
        _wrapStoreTable.Show("UIGuildStore", ScriptManager.GetGuildStore().Rows, static row => row.Int("code"),
            (UIGuildStore cell, DesignRow row) => cell.SetGuildStore(row.Int("code"), row.Int("guild_point"), points,
                () => Buy(row.Int("code"), row.Int("guild_point"))));
    }

    void Buy(int itemCode, int price)
    {
        // The division rounds down, so 250 points at a price of 100 allow 2. The limit comes
        // before the cast, as a larger number would not fit an int. The price must be above 0. The
        // points are read afresh, since they may have changed after the cell was drawn.
        int most = (int)Math.Min(Me.mMyDominion!.guild_point / (ulong)price, int.MaxValue);
        if (most == 0 || Stage.Templates.Create<Panel_ItemUseNBuyDialog>("Panel_ItemUseNBuyDialog", GetInstantPanel()) is not { } dialog) return;
        dialog.SetItemData(Common.ITEMPOPUPTYPE.GUILDSTORE_BUY, itemCode, most, amount =>
        {
            // The dialog closes as soon as the request is sent; the item is shown when the answer
            // comes.
            Ask<BUY_ITEM_IN_GUILD_STORE_RES>(new BUY_ITEM_IN_GUILD_STORE_REQ { item_code = itemCode, item_amount = amount },
                _ => Panel_ItemGet.Show(itemCode, amount));
            dialog.OnClose();
        });
    }
}

/// <summary>One item and its price; grey while the player lacks the points.</summary>
public sealed class UIGuildStore : Component
{
    [FromTemplate] UITexture _texItemIcon = null!;
    [FromTemplate] UILabel _lblGP = null!, _lblName = null!;
    [FromTemplate] UIExtendButton _btnBuy = null!;

    int shown;
    Action? eventClick;

    public void SetGuildStore(int itemCode, int GP, ulong points, Action eventClick)
    {
        this.eventClick = eventClick;
        // The material is fetched again when the cell gets another item, but the grey below is set
        // each time, because the points change while the item stays.
        if (shown != itemCode) _texItemIcon.Material = Common.GetItemMaterial(shown = itemCode);
        _lblName.Text = Common.GetItemName(itemCode) ?? "";
        _lblGP.Text = Common.ConvertCommaNumber(GP);
        _btnBuy.isEnabled = points >= (ulong)GP;
        Common.SetGray(_texItemIcon.Material, points < (ulong)GP);
    }

    public void OnClickGuildStore() => eventClick?.Invoke();
}
