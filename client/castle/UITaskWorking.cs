namespace Tavrin;

/// <summary>What a building is busy with: the work, the time left, and for construction the button that finishes it free.</summary>
public sealed class UITaskWorking : Component
{
    [FromTemplate] UILabel _lblLevel = null!;
    [FromTemplate] UILabel _lblTimeCount = null!;
    [FromTemplate] UIProgressBar _lblSlider = null!;
    /// <summary>Icons by task type.</summary>
    [FromTemplate] Node[] Tasks = null!;
    [FromTemplate] UISpriteAnimation _sprAnim = null!;
    [FromTemplate("btnTaskFree")] Node _goFreeTask = null!;

    Action? eventDestory;

    /// <summary>Replaced when the same task gets another end.</summary>
    public TASK_INFO TaskInfo { get; set; } = new();

    /// <param name="eventDestory">Runs when the bar goes, which is when the work ends.</param>
    public void SetTaskdata(TASK_INFO taskInfo, Action? eventDestory)
    {
        (TaskInfo, this.eventDestory) = (taskInfo, eventDestory);
        _lblLevel.Text = Common.GetTaskString(taskInfo);
        _goFreeTask.Active = taskInfo.IsFree();
    }

    protected override void OnStart()
    {
        Tasks.ElementAtOrDefault(TaskInfo.IsConstruction() ? 0 : TaskInfo.task_type)?.Active = true;
        (_lblSlider.Foreground as UISprite)?.SpriteName = TaskInfo.BarPicture();
        SetPlayWork(false);
    }

    protected override void OnRefresh()
    {
        _goFreeTask.Active = TaskInfo.IsFree();
        _lblSlider.Value = TaskInfo.Progress();
        _lblTimeCount.Text = Common.ConvertSecToTimeString3(TaskInfo.SecondsLeft());
    }

    public void SetPlayWork(bool work)
    {
        if (work) _sprAnim.Play();
        else _sprAnim.Pause();
    }

    public void OnClickFreeTask()
    {
        if (_goFreeTask.Active) TaskInfo.FinishFree();
    }

    protected override void OnDestroy()
    {
        if (!Stage.Quitting) eventDestory?.Invoke();
    }
}
