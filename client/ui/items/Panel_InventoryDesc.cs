/*
 * Describes the item selected in the bag or store. The owner calls SetInventoryDesc on every
 * refresh and passes the actions that are possible there; these decide which buttons appear and
 * are kept for the clicks. Amount, buttons and place are set on each call, while picture, texts
 * and contents are rebuilt only when the item code changes.
 */
namespace Tavrin;

/// <summary>What the chosen item is, what is in it, and the buttons to use or buy it.</summary>
public sealed class Panel_InventoryDesc : Component
{
    enum ITEM_KIND { Chest = 3, Package = 4 }

    [FromTemplate] Node boxContents = null!, boxPicture = null!, boxIcon = null!, _btnUse = null!, _btnBuy = null!;
    [FromTemplate] UITexture _texIcon = null!, _texPicture = null!;
    [FromTemplate] UILabel _lblName = null!, _lblAmount = null!, _lblDesc = null!, _lblCost = null!, _lblPlace = null!, _lblContents = null!;
    [FromTemplate] UIScrollView _ScrollView = null!;
    [FromTemplate] UITable _wrapTable = null!;

    Action? eventClickUse, eventClickBuy;
    /// <summary>
    /// The code whose picture, texts and contents are on display; 0 until the first call.
    /// </summary>
    int shown;

    /// <param name="eventClickUse">None for an item that cannot be used here; so with the other.</param>
    public void SetInventoryDesc(int itemCode, int amount, Action? eventClickUse, Action? eventClickBuy)
    {
        (this.eventClickUse, this.eventClickBuy) = (eventClickUse, eventClickBuy);
        var item = ScriptManager.GetItem(itemCode)!;
        // Two conditions: the owner must offer the use, and the item's own row must allow it.
        _btnUse.Active = eventClickUse != null && item.Int("canuse") != 0;
        _btnBuy.Active = eventClickBuy != null;
        // Only the bag passes a use action, so in the store no hint appears even for an item that
        // cannot be used from the bag.
        _lblPlace.Text = eventClickUse != null && !_btnUse.Active ? Game.Text(PlaceOf(item)) : "";
        _lblPlace.Node.Active = _lblPlace.Text.Length > 0;
        _lblAmount.Text = amount > 1 ? Common.ConvertTimes(amount) : "";
        // A refresh with the same item ends here, which keeps the contents list scrolled where the
        // player left it. Whatever can change while the item stays selected has to be set above
        // this line.
        if (shown == itemCode) return;
        shown = itemCode;
        _texIcon.MainTexture = _texPicture.MainTexture = Common.GetItemTexture(itemCode);
        _lblName.Text = Game.Text(item.Text("name_code"));
        _lblDesc.Text = Game.Text(item.Text("desc_code"));
        _lblCost.Text = Common.GetItemCost(itemCode);
        ShowContents((ITEM_KIND)item.Int("item_type"), itemCode.ToString());
    }

    /// <summary>Says where an item is used that the bag has no button for; empty for one that is used up by itself.</summary>
    static string PlaceOf(DesignRow item) => item.Int("code") switch
    {
        ItemCode.AdvancedTeleport => "items_at_land",
        ItemCode.ChangeDominionName or ItemCode.ChangeDominionFace => "items_at_profile",
        ItemCode.GuildNameChange or ItemCode.GuildTagChange or ItemCode.GuildEmblemChange => "items_at_guild",
        ItemCode.NormalWheelTicket or ItemCode.EpicWheelTicket => "items_at_statue",
        ItemCode.DailyBonusRefresh or ItemCode.GuildBonusRefresh or ItemCode.VipBonusRefresh => "items_at_quests",
        _ => item.Int("ability_1") switch
        {
            AbilityCode.SpeedUp => "items_at_work",
            AbilityCode.MarchSpeedUp => "items_at_march",
            AbilityCode.AddHeroXp or AbilityCode.RestoreHeroHp => "items_at_hero",
            _ => "",
        },
    };

    /// <summary>
    /// Chests and packages get the small icon and a list, other kinds the large picture alone. A
    /// chest's lines come from the random box table and a package's from the package table, both
    /// looked up by the item code as text.
    /// </summary>
    void ShowContents(ITEM_KIND kind, string code)
    {
        // What is in it needs the room of the large picture.
        boxContents.Active = boxIcon.Active = kind is ITEM_KIND.Chest or ITEM_KIND.Package;
        boxPicture.Active = !boxContents.Active;
        if (!boxContents.Active) return;
        _lblContents.Text = Game.Text(kind == ITEM_KIND.Chest ? "items_one_of" : "items_all_of");
        var contents = kind == ITEM_KIND.Chest ? ScriptManager.GetRandomBox(code) : ScriptManager.GetItemPackage(code);
        _wrapTable.Show("UIItemPackage", contents, static line => line.item_code,
            static (UIChestGet row, ITEM_BRIEF_INFO line) => row.SetChest(line.item_code, line.item_amount));
        // The list may still be scrolled from the item before.
        _ScrollView.ResetPosition();
    }

    public void OnClickUse() => eventClickUse?.Invoke();
    public void OnClickBuy() => eventClickBuy?.Invoke();
}
