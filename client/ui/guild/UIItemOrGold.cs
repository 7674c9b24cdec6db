namespace Tavrin;

/// <summary>A button that spends an item, or that item's price in gold when the player has none.</summary>
public sealed class UIItemOrGold : Component
{
    [FromTemplate] UIExtendButton _btnChange = null!, _btnItemChange = null!;
    [FromTemplate] UITexture _texItemIcon = null!;
    [FromTemplate] UILabel _lblGold = null!;

    public void Show(int itemCode, bool enabled)
    {
        bool owned = DataManager.instance!.GetItemAmount(itemCode) > 0;
        (_btnItemChange.Node.Active, _btnChange.Node.Active) = (owned, !owned);
        _btnItemChange.isEnabled = _btnChange.isEnabled = enabled;
        if (owned) _texItemIcon.MainTexture = Common.GetItemTexture(itemCode);
        _lblGold.Text = Common.GetItemCost(itemCode);
    }
}
