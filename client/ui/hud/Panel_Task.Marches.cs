namespace Tavrin;

/// <summary>On the map: the newest marches in sight, the others in a holder that unfolds.</summary>
public sealed partial class Panel_Task
{
    readonly List<ITask> mExListTask = [];
    UITaskArrow? _taskArrow;

    /// <summary>How many marches are always in sight.</summary>
    public int _marchQueueCount { get; set; } = 1;

    void OnMarch(NOTI_TYPE noti, MARCH_INFO march)
    {
        var shown = Find(mListTask, march);
        var row = shown ?? Find(mExListTask, march);
        if (noti is NOTI_TYPE.NOTI_TYPE_FINISH or NOTI_TYPE.NOTI_TYPE_CANCEL)
        {
            if (row != null) Remove(row, shown != null);
        }
        else if (noti is NOTI_TYPE.NOTI_TYPE_NEW or NOTI_TYPE.NOTI_TYPE_UPDATE)
        {
            if (row == null) Add(march);
            else
            {
                if (row.MarchState != march.march_state) row.AccelCheck();
                row.SetTaskdata(march);
            }
        }
        _wrapTable.RepositionNow = true;
    }

    static UIFieldTask? Find(List<ITask> rows, MARCH_INFO march) => rows.Find(t => t.GetTaskUID() == march.march_uid) as UIFieldTask;

    void Add(MARCH_INFO march)
    {
        bool full = mListTask.Count >= _marchQueueCount;
        if (full && mListTask.Count > 0)
        {
            _taskArrow ??= Stage.Templates.Create<UITaskArrow>("UITaskArrow", _wrapTable.Node)!;
            var last = (UIFieldTask)mListTask[^1];
            _taskArrow.AddTask(last);
            mExListTask.Add(last);
            mListTask.RemoveAt(mListTask.Count - 1);
        }
        var row = Stage.Templates.Create<UIFieldTask>("UIFieldTask", _wrapTable.Node)!;
        row.SetTaskdata(march);
        mListTask.Add(row);
        if (full) row.Node.Index = 0;
    }

    void Remove(UIFieldTask row, bool shown)
    {
        if (shown && mExListTask is [.., UIFieldTask next])
        {
            next.Node.SetParent(_wrapTable.Node, true);
            (next.Node.LocalScale, next.Node.Index) = (Vector3.One, 0);
            mListTask.Add(next);
            mExListTask.Remove(next);
        }
        mListTask.Remove(row);
        mExListTask.Remove(row);
        row.Node.Destroy();
        _taskArrow?.ResetTable();
        if (_taskArrow is not { childCount: 0 }) return;
        _taskArrow.Node.Destroy();
        _taskArrow = null;
    }
}
