/*
 * Lists the wall's strengths as rows and lets the player pick how much to repair, at once or over
 * time. OnStart asks the server for the wall, and OnWallRes rebuilds the rows and picks the first
 * one, which sets the range of the picker. From then on OnRefresh works out time, resources and
 * gold from the picked amount and the needs per point read in OnStart. Repair sends that amount.
 * The list is asked for again when a battle changes an unharmed wall or a repair task disappears.
 */
namespace Tavrin;

/// <summary>The castle wall: how strong it is, and repairing it.</summary>
public sealed class Panel_Wall : Panel_Work
{
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UIAmountPicker picker = null!;
    [FromTemplate("CostList")] UICostList _lblWallResourceCost = null!;
    [FromTemplate] UITexture _texWall = null!;
    [FromTemplate] UILabel _lblTime = null!;
    [FromTemplate] UILabel _lblGold = null!;
    [FromTemplate] UIExtendButton _btnRepair = null!;
    [FromTemplate] UIExtendButton _btnRepairNow = null!;

    readonly Dictionary<int, UIWall> _WallUIList = [];
    /// <summary>
    /// Needed per repaired point, one entry per resource; like _NeedTime it stays 0 when there is
    /// no repair row for the wall's level.
    /// </summary>
    readonly float[] _NeedValue = new float[Resource.Count];
    UIWall? _SelectWall;
    float _NeedTime;
    /// <summary>A strength on the list is being repaired already.</summary>
    bool _DuringRepairing;

    protected override void OnStart()
    {
        base.OnStart();
        var me = DataManager.instance!;
        // A new answer rebuilds the rows and resets the picker, so it is asked for only while the
        // picker has no range.
        Listen<GET_DOMINION_WALL_RES>(OnWallRes);
        // A battle breaks it. What the player chooses at a broken wall stays as it is.
        Listen<UPDATE_WALL_NOTI>(_ => { if (picker.Max == 0) AskForWall(); });
        // The whole wall is shown until the answer tells whether it is breached.
        Show(breached: false);
        AskForWall();
        if (ScriptManager.GetWallRepair(me.GetBuildingLevel(BuildingCode.Wall)) is not { } row) return;
        _NeedTime = (float)row.Real("time");
        // The columns count from 1, so index 0 reads need_value_1.
        for (int i = 0; i < Resource.Count; i++) _NeedValue[i] = (float)row.Real("need_value_", i + 1);
    }

    void AskForWall() => Send(new GET_DOMINION_WALL_REQ(), wait: false);

    protected override string WorkName(TASK_INFO task) => Game.Text("wall_repairing", Common.ConvertCommaNumber(task.task_value));

    void OnWallRes(GET_DOMINION_WALL_RES m)
    {
        _wrapTable.Node.ClearChildren();
        // Cleared before the loop, so that the first new row gets selected and no removed row is
        // told to deselect.
        _SelectWall = null;
        picker.Set(0, 0);
        _WallUIList.Clear();
        _DuringRepairing = false;
        foreach (var wall in m.walls ?? [])
        {
            // Done before the row is created, so a running repair blocks the buttons even if the
            // row can't be made.
            _DuringRepairing |= DataManager.instance!.GetRepairingTaskType(wall.wall_ability_code) != null;
            if (Stage.Templates.Create<UIWall>("UIWall", _wrapTable.Node) is not { } row) continue;
            row.SetWallData(wall.value, wall.max_value, wall.wall_ability_code, _ => SelectWall(row));
            if (_SelectWall == null) SelectWall(row);
            // If a code comes twice, the first row is kept.
            _WallUIList.TryAdd(wall.wall_ability_code, row);
        }
        // Compares the unrounded values, and only durability decides the picture.
        Show(breached: _WallUIList.TryGetValue(AbilityCode.WallDurability, out var strength) && strength.Amount < strength.MaxAmount);
        _wrapTable.RepositionNow = true;
    }

    void Show(bool breached) =>
        _texWall.MainTexture = Common.GetWallPortrait(Math.Max(1, DataManager.instance!.GetBuildingLevel(BuildingCode.Wall)), breached);

    void SelectWall(UIWall row)
    {
        _SelectWall?.Select(false);
        _SelectWall = row;
        // Each value is rounded down before subtracting, as in the row's durability text: 1000 and
        // 750.6 give 1000 - 750 = 250.
        long missing = (long)MathF.Floor(row.MaxAmount) - (long)MathF.Floor(row.Amount);
        // Starts at the full repair; the player can go down from there.
        picker.Set(missing, missing);
        row.Select(true);
    }

    public void OnClickMinus() => picker.Step(-1);
    public void OnClickPlus() => picker.Step(1);
    public void OnChangeTroopAmount() => picker.Follow();

    protected override void OnRefresh()
    {
        if (DataManager.instance is not { } me) return;
        // Remembers whether a task ran at the last refresh, so it must be read before _curTaskInfo
        // is replaced. The list is then asked for just once when the task ends.
        bool possible = ShowCosts(me), worked = _curTaskInfo != null;
        _curTaskInfo = me.GetTaskType(TASK_TYPE.TASK_TYPE_REPAIR_WALL);
        // Speed-ups can bring the work to its end while the player looks on.
        if (worked && _curTaskInfo == null) AskForWall();
        // False until rows have come, and while any listed strength is under repair.
        bool free = _WallUIList.Count > 0 && !_DuringRepairing;
        picker.Unlocked = free;
        _btnRepair.isEnabled = free && possible && picker.Amount > 0;
        // Gold also pays for resources that are missing.
        _btnRepairNow.isEnabled = free && picker.Amount > 0;
        ShowWork();
    }

    bool ShowCosts(DataManager me)
    {
        bool possible = _lblWallResourceCost.Show(_NeedValue, picker.Amount);
        // Each resource is rounded up by itself before it is priced: 0.3 a point for 5 points is
        // 1.5, so 2. Adding i to ItemCode.Food relies on the item codes following the order of
        // _NeedValue.
        long gold = Enumerable.Range(0, Resource.Count)
            .Sum(i => me.GetInstantResourceCost(ItemCode.Food + i, (long)MathF.Ceiling(_NeedValue[i] * picker.Amount)));
        // Part of a second counts as a whole one: 0.5 a point for 3 points is 1.5, so 2.
        int seconds = (int)MathF.Ceiling(_NeedTime * picker.Amount);
        _lblTime.Text = Common.ConvertSecToTimeString(seconds);
        _lblGold.Text = PriceOf(gold + me.GetInstantFinishCost(seconds));
        picker.lblAmount.Text = CountOf(picker, possible);
        return possible;
    }

    public void OnClickRepair() => Repair(REPAIR_TYPE.REPAIR_TYPE_NORMAL);
    public void OnClickRepairNow() => Repair(REPAIR_TYPE.REPAIR_TYPE_NOW);

    void Repair(REPAIR_TYPE type)
    {
        // Without a chosen row or with an amount of 0 nothing is sent. Both buttons send the same
        // amount and differ only in the type.
        if (_SelectWall != null && picker.Amount > 0)
            Ask<REPAIR_WALL_RES>(new REPAIR_WALL_REQ { repair_type = (int)type, repair_value = (int)picker.Amount }, _ => OnWorkEnded());
    }
}
