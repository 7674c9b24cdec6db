namespace Tavrin;

/// <summary>An item that gives a resource.</summary>
public sealed class UIItemUse : UIItemToUse
{
    Func<long> lacks = static () => 0;

    protected override string GainOf(DesignRow item) => "+ " + Common.ConvertResource(item.Long("value_1"));

    protected override long Lack => lacks();

    /// <param name="nbg">1 shades the background.</param>
    /// <param name="lacks">How much of the resource is missing now.</param>
    public void SetItemInfo(int itemCode, int itemAmount, int nbg, Func<long> lacks)
    {
        this.lacks = lacks;
        Fill(itemCode, itemAmount, nbg);
    }
}
