namespace Tavrin;

/// <summary>On the map: the newest marches in sight, the others in a holder that unfolds.</summary>
public sealed partial class Panel_Task
{
    [FromTemplate] UITable marches = null!;

    UITaskArrow? _taskArrow;

    /// <summary>How many marches are always in sight.</summary>
    public int _marchQueueCount { get; set; } = 1;

    void ShowMarches(DataManager me)
    {
        MARCH_INFO[] all = [.. me.mMyMarchTasks.Values.OrderByDescending(static march => march.march_uid)];
        int inSight = Math.Min(all.Length, _marchQueueCount);
        Show(_wrapTable, all[..inSight]);
        if (inSight < all.Length) (_taskArrow ??= Stage.Templates.Create<UITaskArrow>("UITaskArrow", marches.Node))?.Show(all[inSight..]);
        else
        {
            _taskArrow?.Node.Destroy();
            _taskArrow = null;
        }
        marches.RepositionNow = true;
    }

    internal static void Show(UITable table, MARCH_INFO[] marches) =>
        table.Show("UIFieldTask", marches, static march => march.march_uid, static (UIFieldTask row, MARCH_INFO march) => row.SetTaskdata(march));
}
