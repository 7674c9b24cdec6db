namespace Tavrin;

/// <summary>
/// The side bar: in the castle three rows that are there also without work (builder, second builder, research) and one for every
/// other task; on the map the marches.
/// </summary>
public sealed partial class Panel_Task : Singleton<Panel_Task>, TavrinEventSystem.Listener
{
    const float Away = 190;
    const int NameOffset = 3;

    [FromTemplate] UITable Wraptable = null!, _wrapTable = null!;
    [FromTemplate] UIAnchor _anchor = null!, _anchorField = null!;
    [FromTemplate] UIWidget _goWrapMenu = null!;

    /// <summary>The rows that are there with and without work, from above.</summary>
    static readonly TASK_TYPE[] always = [TASK_TYPE.TASK_TYPE_BUILD, TASK_TYPE.TASK_TYPE_ADVANCED_BUILD, TASK_TYPE.TASK_TYPE_RESEARCH];

    readonly List<(TASK_TYPE Type, TASK_INFO? Task)> work = [];

    protected override void OnWake() => TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.MENUTOOGLE);

    protected override void OnRefresh()
    {
        if (DataManager.instance is not { } me) return;
        if (GameScenes.IsIn(GameScenes.Castle)) ShowWork(me);
        else if (GameScenes.IsIn(GameScenes.Map)) ShowMarches(me);
    }

    void ShowWork(DataManager me)
    {
        work.Clear();
        // Where nothing is left to build, no builder waits for work.
        bool builds = me.GetRaisable().Any() || me.GetEmptyPlots().Any();
        foreach (var type in always)
            if (me.GetTaskType(type) is var task && (task != null || builds || type == TASK_TYPE.TASK_TYPE_RESEARCH)) work.Add((type, task));
        foreach (var task in me.mMyTasks.Values)
            if ((TASK_TYPE)task.task_type is not TASK_TYPE.TASK_TYPE_DEPOSIT and var type && !always.Contains(type)) work.Add((type, task));
        Wraptable.Show("UITask", work, static w => (w.Type, always.Contains(w.Type) ? 0 : w.Task!.task_uid),
            static (UITask row, (TASK_TYPE Type, TASK_INFO? Task) w) =>
            {
                row.Node.Name = $"UITask{NumberOf(w.Type)}";
                row.Show(w.Type, w.Task);
            });
    }

    static int NumberOf(TASK_TYPE type) => Array.IndexOf(always, type) is >= 0 and var place ? place + 1 : (int)type + NameOffset;

    protected override void OnDestroy() => TavrinEventSystem.Handler.RemoveListner(this);

    protected override void OnFixedStep()
    {
        // The profile bar comes after this one.
        if (_anchor.Container != null || Stage.FindFirst<UIProfileBar>() is not { } profile) return;
        foreach (var anchor in (UIAnchor[])[_anchor, _anchorField]) (anchor.Container, anchor.Enabled) = (profile.Node, true);
    }

    public bool OnEvent(TavrinEventSystem.Message msg)
    {
        if (msg is TavrinEventSystem.MenuToggleMessage menu) MoveOut(menu.menuOut);
        return true;
    }

    /// <summary>The rows reach further down than the bars slide; what is left of them fades.</summary>
    void MoveOut(bool moveOut)
    {
        Stage.Tweens.MoveLocalY(_goWrapMenu.Node, moveOut ? Away : 0, UIManager.SlideSeconds);
        float from = _goWrapMenu.Alpha, to = moveOut ? 0 : 1;
        Stage.Tweens.Run(_goWrapMenu.Node, UIManager.SlideSeconds, t => _goWrapMenu.Alpha = from + (to - from) * t);
    }
}
