namespace Tavrin;

/// <summary>A cell of an item list that can be marked as the chosen one.</summary>
public interface IInventorySelect
{
    void SelectFrame(bool active);
}

/// <summary>One item as a small square: its picture, how many there are, and whether it is new.</summary>
public sealed class UIInventory : Component, IInventorySelect
{
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UILabel? _lblAmount, _lblName;
    [FromTemplate] Node _goSelect = null!;
    [FromTemplate] Node? _goNew;
    [FromTemplate] UISprite? _sprSlot;

    /// <summary>An empty place is only a shadow on the parchment.</summary>
    const float Free = 0.16f;

    Action? eventClickSelect;
    int _itemCode;

    public int GetItemCode() => _itemCode;

    /// <param name="eventClickSelect">None keeps the action given before.</param>
    /// <param name="state">Other than 0 marks the item as new.</param>
    public void SetInventory(int itemCode, int amount, Action? eventClickSelect, int state)
    {
        _itemCode = itemCode;
        this.eventClickSelect = eventClickSelect ?? this.eventClickSelect;
        _texIcon.MainTexture = Common.GetItemTexture(itemCode);
        _lblAmount?.Text = amount > 1 ? Common.ConvertTimes(amount) : "";
        _lblName?.Text = Common.GetItemName(itemCode) ?? "";
        _goNew?.Active = state != 0;
        _sprSlot?.Alpha = 1;
    }

    /// <summary>A place for an item.</summary>
    public void SetEmpty()
    {
        (_itemCode, eventClickSelect, _texIcon.MainTexture) = (0, null, null);
        _lblAmount?.Text = "";
        _lblName?.Text = "";
        _goNew?.Active = false;
        _sprSlot?.Alpha = Free;
        SelectFrame(false);
    }

    public void SelectFrame(bool active) => _goSelect.Active = active;

    public void OnClickSelect()
    {
        if (eventClickSelect == null) return;
        SelectFrame(true);
        eventClickSelect();
    }
}
