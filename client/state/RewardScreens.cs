namespace Tavrin;

// What the player state asks of the screens it opens by itself. Their templates bear the names of the screens.

interface IChestReward
{
    void SetChest(List<ITEM_INFO> items, List<EQUIP_INFO> equips);
}

interface IHeroCutIn
{
    void SetData(int heroCode, Action? eventClose);
}
