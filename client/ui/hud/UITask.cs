/*
 * Displays one work slot of the castle, busy or idle. The owner calls Show with the slot's type
 * and its current task; a new type dresses the row, a new task fills in name and picture, and
 * WorkingTask then updates time, progress and buttons. _TaskInfo holds the task shown, and null
 * means idle. SetDefault returns the row to idle and also closes an open speed-up panel.
 */
namespace Tavrin;

/// <summary>A row of the side bar: a castle's task, or a march.</summary>
public interface ITask
{
    ulong GetTaskUID();
}

/// <summary>What one work slot of the castle is busy with; idle, it leads to what fills the slot.</summary>
public sealed partial class UITask : Component, ITask
{
    [FromTemplate] UILabel lbtime = null!, _lblName = null!, _lblIdle = null!;
    [FromTemplate] UISprite spriteWorkState = null!, _sprNotWorkFrame = null!, _sprWorkFrame = null!;
    [FromTemplate] UIProgressBar barTask = null!;
    [FromTemplate] Node _goFree = null!, _goTimeBg = null!, _goWorkFrame = null!;
    [FromTemplate("goNotWork")] Node _goNotWorkFrame = null!;
    [FromTemplate] UIButton _btnSpeedUP = null!;
    [FromTemplate] UITexture _texWork = null!;
    [FromTemplate] UISpriteAnimation _notWorkAni = null!;

    TASK_INFO? _TaskInfo;
    /// <summary>
    /// Starts at -1, so that the first Show sees a new type and dresses the row.
    /// </summary>
    int _task_Type = -1;

    public ulong Task_UID { get; set; }

    public ulong GetTaskUID() => Task_UID;
    /// <summary>Finishes the work without gold; none while too much of it is left.</summary>
    public UIButton? FreeButton => _goFree.Active ? _goFree.Get<UIButton>() : null;

    public Node GetBtnSpeedUP() => _btnSpeedUP.Node;

    /// <summary>The work goes on; only while a task is shown.</summary>
    public bool GetFreeActiveSelf() => _TaskInfo!.SecondsLeft() > 0;

    /// <param name="task">None while the slot is idle.</param>
    public void Show(TASK_TYPE type, TASK_INFO? task)
    {
        // The type is stored before SetDefault runs, because the idle text is chosen by it.
        // SetDefault also forgets the task, so the comparison below fills in a given one again.
        if (_task_Type != (int)type)
        {
            _task_Type = (int)type;
            if (type == TASK_TYPE.TASK_TYPE_ADVANCED_BUILD) SetGoldionHammer();
            else if (type == TASK_TYPE.TASK_TYPE_RESEARCH) SetReserach();
            SetDefault();
        }
        // Name and picture are set when the task object changes, not on each call.
        if (task != _TaskInfo)
        {
            if (task == null) SetDefault();
            else SetTaskdata(task);
        }
        // Runs on every Show, since time and progress move on while the task stays the same.
        WorkingTask();
    }

    public void SetTaskdata(TASK_INFO task)
    {
        // Compared before the field is overwritten. A different task makes the bar jump rather
        // than glide from the old task's progress; a new object with the same uid keeps it smooth.
        if (_TaskInfo?.task_uid != task.task_uid) barTask.Node.Get<SmoothBar>()?.Jump();
        (_TaskInfo, Task_UID) = (task, task.task_uid);
        _goTimeBg.Active = _goWorkFrame.Active = true;
        _goNotWorkFrame.Active = false;
        _lblName.Text = NameOf(task);
        // The level comes from task_param: "7" gives the picture for level 7, text that is no
        // number gives level 1. Types without a picture yield null.
        var picture = (TASK_TYPE)task.task_type switch
        {
            TASK_TYPE.TASK_TYPE_BUILD or TASK_TYPE.TASK_TYPE_ADVANCED_BUILD =>
                Common.GetBuildingTexture(task.task_value, int.TryParse(task.task_param, out int level) ? level : 1),
            TASK_TYPE.TASK_TYPE_RESEARCH => Common.GetTexture(task.task_slot),
            _ => null,
        };
        // Picture and state icon exclude each other; the icon stands in when there is no picture.
        _texWork.MainTexture = picture;
        (_texWork.Node.Active, spriteWorkState.Node.Active) = (picture != null, picture == null);
        // An unknown type leaves the sprite name as it was.
        if (StateIcon((TASK_TYPE)task.task_type) is { } icon) spriteWorkState.SpriteName = icon;
        (barTask.Foreground as UISprite)?.SpriteName = task.BarPicture();
    }

    static string? StateIcon(TASK_TYPE type) => type switch
    {
        TASK_TYPE.TASK_TYPE_BUILD or TASK_TYPE.TASK_TYPE_ADVANCED_BUILD => "task_building upgrade",
        TASK_TYPE.TASK_TYPE_RESEARCH => "task_academy",
        TASK_TYPE.TASK_TYPE_TRAINING_TROOPS => "task_training",
        TASK_TYPE.TASK_TYPE_REPAIR_WALL => "task_castle wall",
        TASK_TYPE.TASK_TYPE_HEAL_TROOPS => "task_hospital",
        _ => null,
    };

    /// <summary>
    /// A building's name is read from its level 1 row and followed by task_param, so a parameter of
    /// 4 gives the name and then 4. If a building or research row is missing, an empty key is
    /// looked up instead.
    /// </summary>
    static string NameOf(TASK_INFO task) => (TASK_TYPE)task.task_type switch
    {
        TASK_TYPE.TASK_TYPE_BUILD or TASK_TYPE.TASK_TYPE_ADVANCED_BUILD =>
            $"{Game.Text(ScriptManager.GetBuilding(task.task_value, 1)?.Text("name_code") ?? "")} {task.task_param}",
        TASK_TYPE.TASK_TYPE_RESEARCH => Game.Text(ScriptManager.GetResearch(task.task_slot, task.task_value)?.Text("name_code") ?? ""),
        TASK_TYPE.TASK_TYPE_REPAIR_WALL => Game.Text("1782"),
        _ => Common.GetTaskString(task),
    };

    public void SetDefault()
    {
        // The time goes off here as well; for a hired second builder WorkingTask turns it on
        // again.
        _goTimeBg.Active = _goFree.Active = _goWorkFrame.Active = _btnSpeedUP.Node.Active = false;
        _goNotWorkFrame.Active = true;
        _lblIdle.Text = Game.Text((TASK_TYPE)_task_Type switch
        {
            TASK_TYPE.TASK_TYPE_ADVANCED_BUILD => "hud_hire_builder",
            TASK_TYPE.TASK_TYPE_RESEARCH => "hud_idle_academy",
            _ => "hud_idle_builder",
        });
        _TaskInfo = null;
        barTask.Value = 0;
        // A speed-up panel belongs to the task just dropped and must not outlast it.
        CloseSpeedUp();
    }

    /// <summary>Dresses the row of the second builder.</summary>
    public void SetGoldionHammer()
    {
        (_sprNotWorkFrame.SpriteName, _sprWorkFrame.SpriteName) = ("icon_frame_gold", "side icon box1_gold");
        // Overwrites the frames at 0 to 3 with pictures numbered 1 to 4, so the animation must
        // already hold at least four frames.
        for (int i = 0; i < 4; i++) _notWorkAni.Frames[i] = $"building_high_upgrade_{i + 1}";
    }

    public void SetReserach()
    {
        // Six frames replace whatever number the template had, hence the list is emptied rather
        // than overwritten in place.
        _notWorkAni.Frames.Clear();
        _notWorkAni.Frames.AddRange(["task_academy", "task_academy_2", "task_academy_3", "task_academy_4", "task_academy_5", "task_academy_6"]);
    }

    public void WorkingTask()
    {
        if (_TaskInfo is { } task)
        {
            bool free = task.IsFree();
            // When the remaining time becomes free while the item panel is open, the panel closes,
            // so no item is spent on it.
            if (free) CloseSpeedUp();
            (_goFree.Active, _btnSpeedUP.Node.Active) = (free, !free);
            barTask.Value = task.Progress();
            lbtime.Text = Common.ConvertSecToTimeString3(task.SecondsLeft());
            return;
        }
        _goFree.Active = false;
        // The other idle slots keep the text from SetDefault; the second builder's depends on a
        // boost that can begin or end while the slot is idle.
        if (_task_Type != (int)TASK_TYPE.TASK_TYPE_ADVANCED_BUILD) return;
        // How long the second builder is still there.
        var me = DataManager.instance;
        var hired = me?.GetBoostAbilityBuff(AbilityCode.AdvancedWorker);
        _goTimeBg.Active = hired != null;
        // The label moves up to make room for the remaining time, and returns to the centre when
        // there is none.
        _lblIdle.Upright = hired != null ? UIUpright.Top : UIUpright.Centre;
        _lblIdle.Text = Game.Text(hired != null ? "hud_second_builder" : "hud_hire_builder");
        // A non-null boost implies that DataManager was there, which is why me is used without a
        // check.
        if (hired != null) lbtime.Text = Common.ConvertSecToTimeString((long)(hired.end_datetime - me!.GetDBTimestamp()));
    }
}
