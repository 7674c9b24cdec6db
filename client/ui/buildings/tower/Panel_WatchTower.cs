/*
 * Keeps the list of marches on the castle and shows one of them in detail. The answer to the
 * request and the pushes both go through Take, which merges them by march_uid. OnRefresh drops
 * marches that are past, settles which one is chosen, and then draws rows, window and detail panel
 * from that. A click on a row just stores the uid in chosen; the mark and the details follow with
 * the next refresh.
 */
namespace Tavrin;

/// <summary>Who marches on the castle. The higher the tower, the more it sees.</summary>
public sealed class Panel_WatchTower : Panel_Base
{
    /// <summary>Seconds that a march stays on the list after its arrival.</summary>
    const ulong Lingers = 5;
    /// <summary>Marches that the window shows at once, and beside how many the tower still has room.</summary>
    const int MostInSight = 4, BesideLand = 2;
    /// <summary>
    /// The list is one to four rows high: two marches give 2 * 162 + 8 = 332, and six give 4 * 162
    /// + 8 = 656.
    /// </summary>
    const int RowHeight = 162, Edges = 8;

    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] Node _transWindow = null!, _goNone = null!, _list = null!, _land = null!;

    /// <summary>None before the server has answered.</summary>
    List<MARCH_INFO>? marches;
    /// <summary>
    /// The march_uid of the march shown in detail; 0 when there is none.
    /// </summary>
    ulong chosen;
    Panel_WatchTowerUserInfo? _userInfo;
    Vector3 _LocalPosition;

    /// <summary>
    /// Read anew at each call, so rows and detail panel follow an upgrade of the tower.
    /// </summary>
    internal static int Level => DataManager.instance!.GetBuildingLevel(BuildingCode.WatchTower);

    protected override void OnStart()
    {
        Listen<GET_ALARM_LIST_RES>(answer => Take(answer.marches));
        Listen<UPDATE_ALARM_NOTI>(push => Take(push.marches));
        // The place from the template has to be kept before OnRefresh moves the window for the
        // first time.
        _LocalPosition = _transWindow.LocalPosition;
        Send(new GET_ALARM_LIST_REQ());
    }

    /// <summary>A march may be announced before the list that holds it arrives.</summary>
    void Take(List<MARCH_INFO>? news)
    {
        // From here on the list counts as known, even if the news is empty; OnRefresh can then say
        // that nobody is coming.
        marches ??= [];
        foreach (var march in news ?? [])
        {
            int known = marches.FindIndex(m => m.march_uid == march.march_uid);
            if (march.march_state != (int)MARCH_STATE.MARCH_STATE_RETURN)
            {
                // A known march is replaced where it stands, so the rows keep their order.
                if (known < 0) marches.Add(march);
                else marches[known] = march;
            }
            else if (known >= 0)
            {
                marches.RemoveAt(known);
                chosen = 0;
            }
        }
    }

    protected override void OnRefresh()
    {
        // Who was beaten at the gate has no way left that a push could tell of.
        ulong now = DataManager.instance!.GetDBTimestamp();
        // An arrival at 100 stays up to and including 105 and is gone at 106.
        marches?.RemoveAll(m => m.end_datetime + Lingers < now);
        // Looked up after the removal above, so that a chosen march which has gone gives way to
        // the first one left.
        var shown = marches?.Find(m => m.march_uid == chosen) ?? marches?.FirstOrDefault();
        chosen = shown?.march_uid ?? 0;
        _wrapTable.Show("UIWatchTower", marches ?? [], static march => march.march_uid,
            (UIWatchTower row, MARCH_INFO march) => row.SetWatchTower(march, march == shown, () => chosen = march.march_uid));
        int count = marches?.Count ?? 0;
        _list.Active = count > 0;
        _list.Get<UIWidget>()!.Height = Math.Clamp(count, 1, MostInSight) * RowHeight + Edges;
        _land.Active = count <= BesideLand;
        // Stays hidden while marches is null, as nothing is known yet.
        _goNone.Active = marches is { Count: 0 };
        // With nobody to show in detail, the window moves to X = 0; otherwise it stands where the
        // template put it.
        _transWindow.LocalPosition = shown != null ? _LocalPosition : _LocalPosition with { X = 0 };
        if (shown == null) _userInfo.OrNone()?.Node.Destroy();
        else (_userInfo = _userInfo.OrNone() ?? Stage.Templates.Create<Panel_WatchTowerUserInfo>("Panel_WatchTowerUserInfo", Node))?.SetWatchInfo(shown);
    }
}

/// <summary>One march on its way here.</summary>
public sealed class UIWatchTower : Component
{
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate] UILabel _lblName = null!, _lblPower = null!, _lblLocation = null!, _lblArrivalTime = null!, _lblunlockLevel = null!;
    [FromTemplate] UIProgressBar _progressBar = null!;
    [FromTemplate] Node _goTime = null!, _goLock = null!, _goSelect = null!;

    Action? eventSelect;

    public MARCH_INFO MarchInfo { get; private set; } = new();

    public void SetWatchTower(MARCH_INFO march, bool chosen, Action eventSelect)
    {
        (MarchInfo, this.eventSelect, _goSelect.Active) = (march, eventSelect, chosen);
        var from = march.start_dominion_info ?? new();
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(from.face_code);
        _lblName.Text = Common.GetDominionName(from);
        _lblPower.Text = Common.ConvertCommaNumber(from.power);
        _lblLocation.Text = Common.ConvertLocation(march.start_loc ?? new());
        _lblunlockLevel.Text = Game.Text("1231", Common.Const.ALRAM_TIME_LIMIT_LEVEL);
        bool sees = Panel_WatchTower.Level >= Common.Const.ALRAM_TIME_LIMIT_LEVEL;
        (_goTime.Active, _goLock.Active) = (sees, !sees);
        ulong now = DataManager.instance!.GetDBTimestamp();
        var (start, end) = (march.start_datetime, march.end_datetime);
        // Signed, as a march stays listed after its arrival: end 100 and now 103 give -3, where
        // unsigned numbers would wrap to a huge one.
        _lblArrivalTime.Text = Common.ConvertSecToTimeString3((long)end - (long)now);
        // From 100 to 300, at 150, the bar stands at 0.25. The subtraction is done in double, so a
        // clock before the start gives a negative number that is clamped to 0. A march without
        // duration counts as complete, which also avoids dividing by zero.
        _progressBar.Value = end > start ? Math.Clamp((float)((double)now - start) / (end - start), 0, 1) : 1;
    }

    public void OnClickSelect() => eventSelect?.Invoke();
}
