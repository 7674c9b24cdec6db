namespace Tavrin;

/// <summary>An item that gives a resource.</summary>
public sealed class UIItemUse : UIItemToUse
{
    protected override string GainOf(DesignRow item) => "+ " + Common.ConvertResource(item.Long("value_1"));

    /// <param name="nbg">1 makes the background pale.</param>
    public void SetItemInfo(int itemCode, int itemAmount, int nbg) => Fill(itemCode, itemAmount, nbg);
}
