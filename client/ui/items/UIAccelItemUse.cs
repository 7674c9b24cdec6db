namespace Tavrin;

/// <summary>A speed-up item for one task or march.</summary>
public sealed class UIAccelItemUse : UIItemToUse
{
    ulong _task_uid;

    protected override ulong UsedOn => _task_uid;

    protected override long Lack => DataManager.instance!.mMyTasks.TryGetValue(_task_uid, out var task) ? task.SecondsLeft() : 0;

    protected override string GainOf(DesignRow item) => Game.Text(item.Text("amount_name_code"));

    /// <param name="nbg">1 shades the background.</param>
    public void SetItemInfo(ulong task_uid, int itemCode, int itemAmount, int nbg)
    {
        _task_uid = task_uid;
        Fill(itemCode, itemAmount, nbg);
    }
}
