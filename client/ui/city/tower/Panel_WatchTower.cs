/*
 * Keeps one row for each march reported against the castle, with the details of the selected one
 * in a second window. OnStart subscribes to the list answer and to the pushes, then asks for the
 * list; both handlers end in Put, which adds or updates a row by march_uid, and pushes can also
 * lead to Remove. Put and Remove hand the choice to SelectMarch, which keeps the frame, the
 * details, the empty notice and the window position in step. Each UIWatchTower row fills its
 * labels once and then runs its own countdown from MarchInfo.
 */
namespace Tavrin;

/// <summary>Who marches on the castle. The higher the tower, the more it sees.</summary>
public sealed class Panel_WatchTower : Panel_Base
{
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] Node _transWindow = null!, _goNone = null!;

    readonly List<UIWatchTower> _listUIWatchTower = [];
    MARCH_INFO? _selectMarchInfo;
    UISelectFrame? _selectFrame;
    Panel_WatchTowerUserInfo? _userInfo;
    Vector3 _LocalPosition;

    internal static int Level => DataManager.instance!.GetBuildingLevel(BuildingCode.WatchTower);

    protected override void OnStart()
    {
        Listen<GET_ALARM_LIST_RES>(OnGetAlarmListRes);
        Listen<UPDATE_ALARM_NOTI>(OnUpdateAlarmNoti);
        // The template's position has to be read before PlaceWindow(false) sets X to 0, or the
        // place beside the details would be lost.
        _LocalPosition = _transWindow.LocalPosition;
        PlaceWindow(false);
        Send(new GET_ALARM_LIST_REQ());
    }

    void PlaceWindow(bool beside) => _transWindow.LocalPosition = beside ? _LocalPosition : _LocalPosition with { X = 0 };

    void OnGetAlarmListRes(uint cmd, byte[] stream)
    {
        ShowWaitMessage(false);
        var answer = stream.Read<GET_ALARM_LIST_RES>();
        if (answer.err != 0) return;
        foreach (var march in answer.marches ?? []) Put(march);
        // An empty list never reaches SelectMarch through Put, so the notice has to be set here as
        // well.
        _goNone.Active = _selectMarchInfo == null;
        _wrapTable.RepositionNow = true;
    }

    void OnUpdateAlarmNoti(uint cmd, byte[] stream)
    {
        var push = stream.Read<UPDATE_ALARM_NOTI>();
        if (push.err != 0) return;
        foreach (var march in push.marches ?? [])
        {
            // A returning march is no longer a threat and loses its row. RowOf gives null for a
            // march that was never listed, which Remove ignores.
            if (march.march_state == (int)MARCH_STATE.MARCH_STATE_RETURN) Remove(RowOf(march));
            else Put(march);
        }
        _wrapTable.RepositionNow = true;
    }

    UIWatchTower? RowOf(MARCH_INFO march) => _listUIWatchTower.Find(r => r.MarchUID == march.march_uid);

    /// <summary>A march may be announced before the list that holds it arrives.</summary>
    void Put(MARCH_INFO march)
    {
        if (RowOf(march) is { } known)
        {
            // The countdown reads MarchInfo at each step, so changed times take effect without
            // making a new row.
            known.MarchInfo = march;
            return;
        }
        if (Stage.Templates.Create<UIWatchTower>("UIWatchTower", _wrapTable.Node) is not { } row) return;
        // The click reads row.MarchInfo when it happens instead of keeping march, so after an
        // update it passes the newer data.
        row.SetWatchTower(march, () => SelectMarch(row.MarchInfo, row));
        _listUIWatchTower.Add(row);
        // The first march to arrive selects itself; later ones leave the choice alone.
        if (_selectMarchInfo == null) SelectMarch(march, row);
    }

    void Remove(UIWatchTower? row)
    {
        if (row == null) return;
        _listUIWatchTower.Remove(row);
        row.Node.DestroyNow();
        // The row has already left the list and cannot be chosen again. When it was the last, both
        // arguments are null and SelectMarch closes the details.
        SelectMarch(_listUIWatchTower.FirstOrDefault()?.MarchInfo, _listUIWatchTower.FirstOrDefault());
    }

    /// <summary>
    /// The frame is made anew for each choice, while the details window is kept and only given
    /// another march. A null march clears both and moves the list window back to X 0.
    /// </summary>
    void SelectMarch(MARCH_INFO? march, UIWatchTower? row)
    {
        _selectMarchInfo = march;
        _selectFrame.OrNone()?.Node.DestroyNow();
        _selectFrame = null;
        _goNone.Active = march == null;
        PlaceWindow(march != null);
        if (march == null || row == null)
        {
            _userInfo.OrNone()?.Node.DestroyNow();
            _userInfo = null;
            return;
        }
        _selectFrame = Stage.Templates.Create<UISelectFrame>("UISelectFrame", Node);
        _selectFrame?.Set(row.Node, true, true);
        _userInfo = _userInfo.OrNone() ?? Stage.Templates.Create<Panel_WatchTowerUserInfo>("Panel_WatchTowerUserInfo", Node);
        _userInfo?.SetWatchInfo(march);
    }
}

/// <summary>One march on its way here.</summary>
public sealed class UIWatchTower : Component
{
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate] UILabel _lblName = null!, _lblPower = null!, _lblLocation = null!, _lblArrivalTime = null!, _lblunlockLevel = null!;
    [FromTemplate] UIProgressBar _progressBar = null!;
    [FromTemplate] Node _goTime = null!, _goLock = null!;

    Action? eventSelect;

    public MARCH_INFO MarchInfo { get; set; } = new();
    public ulong MarchUID => MarchInfo.march_uid;

    public void SetWatchTower(MARCH_INFO march, Action eventSelect)
    {
        (MarchInfo, this.eventSelect) = (march, eventSelect);
        var from = march.start_dominion_info ?? new();
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(from.face_code);
        _lblName.Text = Common.GetDominionName(from);
        _lblPower.Text = Common.ConvertCommaNumber(from.power);
        _lblLocation.Text = Common.ConvertLocation(march.start_loc ?? new());
        _lblunlockLevel.Text = Game.Text("1231", Common.Const.ALRAM_TIME_LIMIT_LEVEL);
        // The tower's level is compared once, when the row is filled, and reaching the limit
        // exactly is enough. Either the time or the lock is visible, never both.
        bool sees = Panel_WatchTower.Level >= Common.Const.ALRAM_TIME_LIMIT_LEVEL;
        (_goTime.Active, _goLock.Active) = (sees, !sees);
    }

    protected override void OnFixedStep()
    {
        // The visibility of _goTime doubles as the flag that this tower may see arrival times.
        if (!_goTime.Active) return;
        ulong now = DataManager.instance!.GetDBTimestamp();
        var (start, end) = (MarchInfo.start_datetime, MarchInfo.end_datetime);
        // Both times are unsigned; without the casts a march past its end would wrap to a huge
        // number instead of going below zero.
        _lblArrivalTime.Text = Common.ConvertSecToTimeString3((long)end - (long)now);
        // With start 1000, end 1100 and now 1025 the bar stands at 0.25. The clamp covers a clock
        // outside the span, and an end not after the start gives a full bar instead of a division
        // by zero.
        _progressBar.Value = end > start ? Math.Clamp((float)((double)now - start) / (end - start), 0, 1) : 1;
    }

    public void OnClickSelect() => eventSelect?.Invoke();
}
