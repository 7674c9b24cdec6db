namespace Tavrin;

/// <summary>A march of the player's in the side bar of the map.</summary>
public sealed class UIFieldTask : UI_Base, ITask
{
    [FromTemplate] UILabel _lblTime = null!;

    MARCH_INFO march = new();

    public ulong GetTaskUID() => march.march_uid;
    public int MarchState => march.march_state;

    public void SetTaskdata(MARCH_INFO march) => this.march = march;

    /// <summary>Closes the row's list of what speeds it up.</summary>
    public void AccelCheck() { }

    protected override void OnFixedStep() => _lblTime.Text = Common.ConvertSecToTimeString3((long)(march.end_datetime - (DataManager.instance?.GetDBTimestamp() ?? 0)));
}
