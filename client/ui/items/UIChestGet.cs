/*
 * Fills one row with an item's picture, amount and name, looked up by the item's code.
 */
namespace Tavrin;

/// <summary>One line of what a chest or package holds.</summary>
public sealed class UIChestGet : Component
{
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UILabel _lblName = null!, _lblAmount = null!;

    public void SetChest(int itemCode, int itemAmount)
    {
        _texIcon.MainTexture = Common.GetItemTexture(itemCode);
        _lblAmount.Text = Common.ConvertTimes(itemAmount);
        // An item without a name leaves the label as it was.
        if (Common.GetItemName(itemCode) is { } name) _lblName.Text = name;
    }
}
