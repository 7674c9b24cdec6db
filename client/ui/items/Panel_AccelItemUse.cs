namespace Tavrin;

/// <summary>The speed-up items for one task or march.</summary>
public sealed class Panel_AccelItemUse : Panel_ItemsBeside
{
    /// <summary>Where it opens, seen from the button.</summary>
    public enum ACCELPOS { ACCELPOS_LEFT, ACCELPOS_BOTTOM }

    [FromTemplate] UILabel _lblTimeLeft = null!;

    public ulong _task_uid;

    public ACCELPOS AccelPos { get; set; }

    protected override bool IsBelow => AccelPos == ACCELPOS.ACCELPOS_BOTTOM;

    public void SetItemstore(ulong task_uid, int ability, Node goPos)
    {
        (_task_uid, _ability, _goPos) = (task_uid, ability, goPos);
        RefreshItems();
    }

    protected override void AddRow(Node table, int itemCode, int owned, int background) =>
        Stage.Templates.Create<UIAccelItemUse>("UIAccelItemUse", table)?.SetItemInfo(_task_uid, itemCode, owned, background);

    protected override void OnStart()
    {
        base.OnStart();
        // That of other work would look out from behind this one, as if it belonged to it.
        foreach (var other in Stage.FindAll<Panel_AccelItemUse>()) if (other != this) other.OnClickClose();
        Show(true, true, false, null);
    }

    /// <summary>In a window the list may lie over the time that the work still takes.</summary>
    protected override void OnRefresh()
    {
        var task = IsBelow ? DataManager.instance!.mMyTasks.GetValueOrDefault(_task_uid) : null;
        _lblTimeLeft.Node.Active = task != null;
        if (task != null) _lblTimeLeft.Text = Common.ConvertSecToTimeString(task.SecondsLeft());
    }
}
