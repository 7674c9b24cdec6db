namespace Tavrin;

/// <summary>The items that give one resource, below its number at the top of the screen.</summary>
public sealed class Panel_ItemUse : Panel_ItemsBeside
{
    const int FirstAbility = AbilityCode.Food;

    [FromTemplate] UILabel _lblTitle = null!;

    protected override bool IsBelow => true;

    long need;
    Node? screen;

    /// <param name="ability">The ability of the items that give the resource.</param>
    /// <param name="need">How much of it there should be in the end.</param>
    public void SetItemstore(int ability, Node goPos, long need = 0)
    {
        (_ability, _goPos, this.need) = (ability, goPos, need);
        string name = Common.GetItemName(ItemCode.Food + ability - FirstAbility) ?? "";
        _lblTitle.Text = DataManager.instance!.IsStoreFull(ability - FirstAbility) ? $"{name}: {Game.Text("store_full")}" : name;
        RefreshItems();
    }

    protected override void AddRow(Node table, int itemCode, int owned, int background) =>
        Stage.Templates.Create<UIItemUse>("UIItemUse", table)
            ?.SetItemInfo(itemCode, owned, background, () => need - DataManager.instance!.GetResource(_ability - FirstAbility));

    protected override void OnStart()
    {
        base.OnStart();
        screen = PopUpManager.curPanel;
        Show(false, true, Overlays, null);
    }

    protected override void OnLateFrame()
    {
        // The resources stay in sight above every screen, this list only over the one where it was opened.
        if (PopUpManager.curPanel == screen) base.OnLateFrame();
        else Node.Destroy();
    }
}
