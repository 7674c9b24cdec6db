namespace Tavrin;

/// <summary>Something that a monster may leave behind.</summary>
public sealed class UIMonsterDropItem : Component
{
    [FromTemplate] UITexture _texItem = null!;

    public void SetDropItem(int itemCode) => _texItem.MainTexture = Common.GetItemTexture(itemCode);
}
