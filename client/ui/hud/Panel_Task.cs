namespace Tavrin;

/// <summary>
/// The side bar: in the castle three rows that are always there (builder, second builder, research) and one for every other
/// task; on the map the marches.
/// </summary>
public sealed partial class Panel_Task : Singleton<Panel_Task>, TavrinEventSystem.Listener
{
    const float Away = 190;
    const int NameOffset = 3;

    [FromTemplate] UILayoutGroup Wraptable = null!, _wrapTable = null!;
    [FromTemplate] UIAnchor _anchor = null!, _anchorField = null!;
    [FromTemplate] UIWidget _goWrapMenu = null!;

    readonly List<ITask> mListTask = [];
    UITask? _taskBasicWork, _taskGoldWork, _taskResearch;

    protected override void OnWake()
    {
        TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.TASK_NOTI, TavrinEventSystem.eMessageType.MENUTOOGLE, TavrinEventSystem.eMessageType.LAYERCHANGE);
        if (GameScenes.IsIn(GameScenes.Map)) TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.TASK_MARCH_NOTI);
        if (!GameScenes.IsIn(GameScenes.Castle)) return;
        _taskBasicWork = AddSlot(TASK_TYPE.TASK_TYPE_BUILD, "UITask1");
        _taskGoldWork = AddSlot(TASK_TYPE.TASK_TYPE_ADVANCED_BUILD, "UITask2");
        _taskGoldWork.SetGoldionHammer();
        _taskResearch = AddSlot(TASK_TYPE.TASK_TYPE_RESEARCH, "UITask3");
        _taskResearch.SetReserach();
    }

    UITask AddSlot(TASK_TYPE type, string name)
    {
        var row = AddRow(name);
        row.Task_Type = (int)type;
        row.SetDefault();
        return row;
    }

    UITask AddRow(string name)
    {
        var row = Stage.Templates.Create<UITask>("UITask", Wraptable.Node)!;
        row.Node.Name = name;
        return row;
    }

    protected override void OnDestroy() => TavrinEventSystem.Handler.RemoveListner(this);

    protected override void OnFixedStep()
    {
        // The profile bar comes after this one.
        if (_anchor.Container != null || Stage.FindFirst<UIProfileBar>() is not { } profile) return;
        foreach (var anchor in (UIAnchor[])[_anchor, _anchorField]) (anchor.Container, anchor.Enabled) = (profile.Node, true);
    }

    public bool OnEvent(TavrinEventSystem.Message msg)
    {
        switch (msg)
        {
            case TavrinEventSystem.TaskMessage task:
                if (!GameScenes.IsIn(GameScenes.Castle)) return false;
                OnTask(task.tasknotitype, task.taskinfo);
                break;
            case TavrinEventSystem.MarchTaskMessage march:
                OnMarch(march.tasknotitype, march.taskinfo);
                break;
            case TavrinEventSystem.MenuToggleMessage menu:
                MoveOut(menu.menuOut);
                break;
            case TavrinEventSystem.LayerChange change:
                Node.SetLayer(change.layer);
                break;
        }
        return true;
    }

    /// <summary>The rows reach further down than the bars slide; what is left of them fades.</summary>
    void MoveOut(bool moveOut)
    {
        Stage.Tweens.MoveLocalY(_goWrapMenu.Node, moveOut ? Away : 0, UIManager.SlideSeconds);
        float from = _goWrapMenu.Alpha, to = moveOut ? 0 : 1;
        Stage.Tweens.Run(_goWrapMenu.Node, UIManager.SlideSeconds, t => _goWrapMenu.Alpha = from + (to - from) * t);
    }

    UITask? SlotOf(TASK_INFO task) => (TASK_TYPE)task.task_type switch
    {
        TASK_TYPE.TASK_TYPE_BUILD => _taskBasicWork,
        TASK_TYPE.TASK_TYPE_ADVANCED_BUILD => _taskGoldWork,
        TASK_TYPE.TASK_TYPE_RESEARCH => _taskResearch,
        _ => null,
    };

    void OnTask(NOTI_TYPE noti, TASK_INFO task)
    {
        var row = mListTask.Find(t => t.GetTaskUID() == task.task_uid) as UITask;
        switch (noti)
        {
            case NOTI_TYPE.NOTI_TYPE_NEW when row == null:
                if (SlotOf(task) is { } slot) slot.SetTaskdata(task);
                else
                {
                    row = AddRow("UITask" + (task.task_type + NameOffset));
                    row.SetTaskdata(task);
                    mListTask.Add(row);
                }
                break;
            case NOTI_TYPE.NOTI_TYPE_UPDATE:
                (row ?? SlotOf(task))?.SetTaskdata(task);
                break;
            case NOTI_TYPE.NOTI_TYPE_FINISH or NOTI_TYPE.NOTI_TYPE_CANCEL:
                if (row == null) SlotOf(task)?.SetDefault();
                else
                {
                    mListTask.Remove(row);
                    row.Node.Destroy();
                }
                break;
        }
        LayOut();
    }

    void LayOut() => Wraptable.RepositionNow = _wrapTable.RepositionNow = true;
}
