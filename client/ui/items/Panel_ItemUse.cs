namespace Tavrin;

/// <summary>The items that give one resource, below its number at the top of the screen.</summary>
public sealed class Panel_ItemUse : Panel_ItemsBeside
{
    const int FirstAbility = AbilityCode.Food;

    [FromTemplate] UILabel _lblTitle = null!;

    protected override bool IsBelow => true;

    /// <param name="ability">The ability of the items that give the resource.</param>
    public void SetItemstore(int ability, Node goPos)
    {
        (_ability, _goPos) = (ability, goPos);
        _lblTitle.Text = Common.GetItemName(ItemCode.Food + ability - FirstAbility) ?? "";
        RefreshItems();
    }

    protected override void AddRow(Node table, int itemCode, int owned, int background) =>
        Stage.Templates.Create<UIItemUse>("UIItemUse", table)?.SetItemInfo(itemCode, owned, background);

    protected override void OnStart()
    {
        base.OnStart();
        Show(false, true, Overlays, null);
    }
}
