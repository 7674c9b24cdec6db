namespace Tavrin;

/// <summary>An item to choose in a pop-up that uses one at a time.</summary>
public sealed class UIHeroItemUse : Component
{
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UILabel _lblOwned = null!;
    [FromTemplate] Node _goSelect = null!;

    Action<int>? eventSelect;
    int _itemCode;

    public void SetItem(int itemCode, int owned, bool selected, Action<int>? eventSelect)
    {
        (_itemCode, this.eventSelect) = (itemCode, eventSelect);
        _texIcon.MainTexture = Common.GetItemTexture(itemCode);
        _texIcon.Alpha = owned > 0 ? 1 : NotOwned;
        _lblOwned.Text = owned > 0 ? Common.ConvertCommaNumber((long)owned) : "";
        _goSelect.Active = selected;
    }

    const float NotOwned = 0.55f;

    public void OnClickItem()
    {
        _goSelect.Active = true;
        eventSelect?.Invoke(_itemCode);
    }
}
