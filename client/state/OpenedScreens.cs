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

interface IItemReward
{
    void SetItem(List<ITEM_BRIEF_INFO> items);
}

interface IReviewPrompt
{
    void SetReview(string msg, Action eventGoReview, Action eventNotGood, Action eventLater);
    void SetQA(string msg, Action eventGoQA, Action eventLater);
}

/// <summary>The running tutorial.</summary>
interface ITutorial
{
    /// <summary>The step waits for the server.</summary>
    bool NetworkWait { set; }
}
