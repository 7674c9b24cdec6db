/*
 * Shows one item with its amount and price, and lights its own frame before it tells the owner of
 * a click.
 */
namespace Tavrin;

/// <summary>An item of the store and its price.</summary>
public sealed class UIInventorySpeedup : Component, IInventorySelect
{
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UILabel _lblAmount = null!, _lblPrice = null!;
    [FromTemplate] UILabel? _lblName;
    [FromTemplate] Node _goSelect = null!;

    Action? eventClickSelect;

    public void SetInventorySpeedup(int itemCode, int amount, int price, Action? eventClickSelect)
    {
        // None given clears the former action, unlike in UIInventory, which keeps it.
        this.eventClickSelect = eventClickSelect;
        _texIcon.MainTexture = Common.GetItemTexture(itemCode);
        // The amount appears from 2 upwards; a single item has an empty label.
        _lblAmount.Text = amount > 1 ? Common.ConvertTimes(amount) : "";
        _lblName?.Text = Common.GetItemName(itemCode) ?? "";
        _lblPrice.Text = Common.ConvertCommaNumber((long)price);
    }

    public void SelectFrame(bool active) => _goSelect.Active = active;

    public void OnClickSelect()
    {
        // Lit first, so whatever the callback does to the frame stands.
        SelectFrame(true);
        eventClickSelect?.Invoke();
    }
}
