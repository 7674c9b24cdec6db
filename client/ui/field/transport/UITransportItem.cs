/*
 * Draws one row of the transport list from values its caller passes in, and hands a click back
 * through the stored callback; it keeps no amounts itself.
 */
namespace Tavrin;

/// <summary>One resource of a transport: how much of it goes, and how much there is.</summary>
public sealed class UITransportItem : Component
{
    [FromTemplate] UITexture _texItem = null!;
    [FromTemplate] UILabel _lblAmount = null!;
    [FromTemplate] UILabel _lblStock = null!;
    [FromTemplate] UIProgressBar _barAmount = null!;
    [FromTemplate] Node _goSelect = null!;

    Action? eventSelect;

    public void SetTransportItem(int itemCode, long amount, long stock, long limit, bool selected, Action eventSelect)
    {
        this.eventSelect = eventSelect;
        _texItem.MainTexture = Common.GetItemTexture(itemCode);
        _lblAmount.Text = Common.ConvertCommaNumber(amount);
        _lblStock.Text = Game.Text("items_owned", Common.ConvertCommaNumber(stock));
        // Measures against the limit, not the stock: 250 of a limit of 1000 gives 0.25. A limit of
        // 0 leaves the bar empty.
        _barAmount.Value = limit > 0 ? (float)((double)amount / limit) : 0;
        _goSelect.Active = selected;
    }

    public void OnClickSelect() => eventSelect?.Invoke();
}
