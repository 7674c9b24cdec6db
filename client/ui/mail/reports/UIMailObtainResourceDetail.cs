/*
 * Shows the resources and items a gathering march brought; SetResourceAmount returns the component
 * so that SetItemAmount can follow, which hides the item block for a null or empty list.
 */
namespace Tavrin;

/// <summary>What a gathering march has brought home.</summary>
public sealed class UIMailObtainResourceDetail : Component
{
    [FromTemplate] UIReportWealth wealth = null!;
    [FromTemplate] UITable _wrapItemTable = null!;
    [FromTemplate] Node _goItem = null!;

    public UIMailObtainResourceDetail SetResourceAmount(WEALTH_INFO amounts)
    {
        wealth.Set(amounts, withGold: true);
        return this;
    }

    public void SetItemAmount(List<ITEM_BRIEF_INFO>? items)
    {
        _goItem.Active = items is { Count: > 0 };
        _wrapItemTable.SetItems(items);
    }
}
