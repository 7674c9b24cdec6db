/*
 * Shows one item with either its owned count or its price, and passes its code to the owner's
 * callback when clicked.
 */
namespace Tavrin;

/// <summary>An item to choose in a pop-up that uses one at a time.</summary>
public sealed class UIHeroItemUse : Component
{
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UILabel _lblOwned = null!, _lblPrice = null!;
    [FromTemplate] Node _goPrice = null!;
    [FromTemplate] Node _goSelect = null!;

    Action<int>? eventSelect;
    int _itemCode;

    public void SetItem(int itemCode, int owned, bool selected, Action<int>? eventSelect)
    {
        (_itemCode, this.eventSelect) = (itemCode, eventSelect);
        _texIcon.MainTexture = Common.GetItemTexture(itemCode);
        (_lblOwned.Node.Active, _goPrice.Active) = (owned > 0, owned <= 0);
        // Both labels are filled, but only one is visible: 3 owned shows the count, 0 the price.
        _lblOwned.Text = Common.ConvertTimes(owned);
        _lblPrice.Text = Common.GetItemCost(itemCode);
        _goSelect.Active = selected;
    }

    public void OnClickItem()
    {
        // A click only lights the frame; SetItem with selected false puts it out.
        _goSelect.Active = true;
        eventSelect?.Invoke(_itemCode);
    }
}
