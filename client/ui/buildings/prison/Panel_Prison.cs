/*
 * Shows the captives with the free cells beside them, and sends the wishes to release or enslave
 * one. The server's list is kept in prisoners, and OnRefresh draws the rows from it. Neither
 * answer to a release or an enslavement is used to change that list; each leads to a new request
 * for it. A row knows its captive through the actions handed to SetPrisoner, while the places and
 * the countdown come from UICaptive.
 */
namespace Tavrin;

/// <summary>Heroes taken in battle: to be set free, or put to work after a while.</summary>
public sealed class Panel_Prison : Panel_Base
{
    /// <summary>
    /// The number of rows that free cells may fill up to. One captive and five cells give Max(1,
    /// Min(5, 3)) = 3 rows, two of them free; four captives give four rows. With no captive the
    /// table stays empty and _lblNone is shown.
    /// </summary>
    const int CellsInSight = 3;

    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] Node _lblNone = null!;
    [FromTemplate] UILabel _lblCells = null!, _lblCamp = null!;

    /// <summary>None before the server has answered.</summary>
    List<PRISONER_INFO>? prisoners;

    protected override void OnStart()
    {
        Listen<GET_MY_PRISONER_LIST_RES>(answer => prisoners = answer.prisoners ?? []);
        Listen<RELEASE_PRISONER_RES>(_ => OnSendGetMyPrisonerListReq());
        Listen<ENSLAVE_PRISONER_RES>(_ => OnSendGetMyPrisonerListReq());
        // Somebody is brought in, or has gone home.
        Listen<UPDATE_PRISONER_NOTI>(_ => Send(new GET_MY_PRISONER_LIST_REQ(), wait: false));
        OnSendGetMyPrisonerListReq();
    }

    public void OnSendGetMyPrisonerListReq() => Send(new GET_MY_PRISONER_LIST_REQ());
    public void OnSendReleasePrisonerReq(ulong uid) => Send(new RELEASE_PRISONER_REQ { prisoner_uid = uid });
    public void OnSendEnslavePrisonerReq(ulong uid) => Send(new ENSLAVE_PRISONER_REQ { prisoner_uid = uid });

    protected override void OnRefresh()
    {
        // Before the first answer nothing is known, so the note that nobody is held must not
        // appear yet.
        if (prisoners == null) return;
        _lblNone.Active = prisoners.Count == 0;
        int cells = UICaptive.ShowPlaces(_lblCells, prisoners.Count, AbilityCode.PrisonCapacity);
        // Free cells are shown as far as they fill the window.
        _wrapTable.Show("boxPrisoner", [.. Enumerable.Range(0, prisoners.Count == 0 ? 0 : Math.Max(prisoners.Count, Math.Min(cells, CellsInSight)))],
            i => i < prisoners.Count ? prisoners[i].prisoner_uid : (ulong)i, (BoxPrisoner row, int i) =>
            {
                // Rows past the last captive are free cells. The others bind their captive to a
                // local, so that a later click means him and not whoever has moved to that index.
                if (i >= prisoners.Count) row.SetFree();
                else if (prisoners[i] is var one)
                    row.SetPrisoner(one, () => UICaptive.ShowHome(one), () => OnSendReleasePrisonerReq(one.prisoner_uid),
                        () => OnSendEnslavePrisonerReq(one.prisoner_uid));
            });
        UICaptive.ShowPlaces(_lblCamp, DataManager.instance!.mNumSlaves, AbilityCode.LaborCapacity);
    }
}

/// <summary>One captive in the prison.</summary>
public sealed class BoxPrisoner : UICaptive
{
    [FromTemplate] UILabel _lblPrisonTime = null!, _lblHeldUntil = null!;
    [FromTemplate] Node _boxEnslave = null!, _btnEnslave = null!;

    Action? _eventRelease, _eventEnslave;

    public void SetPrisoner(PRISONER_INFO info, Action profile, Action release, Action enslave)
    {
        ShowPlace(true);
        // Has to come before the duration is appended below: it sets the bonus text afresh, and
        // without that a reused row would gather one suffix after another.
        ShowCaptive(info, profile);
        (_eventRelease, _eventEnslave) = (release, enslave);
        _lblPrisonTime.Text = Common.ConverTimeString(info.prison_start_datetime);
        // Without a labour camp nobody works yet.
        if ((long)DataManager.instance!.GetAbility(AbilityCode.LaborBuffDuration, 0) is > 0 and var works)
            _lblBoostDesc.Text += $" ({Common.ConvertSecToTimeStringLast(works)})";
        _lblHeldUntil.Text = Common.ConverTimeString(info.release_able_datetime);
        // The moment itself still counts as waiting: with labor_able_datetime at 1000, the button
        // appears at 1001.
        bool ready = info.labor_able_datetime < DataManager.instance!.GetDBTimestamp();
        (_boxEnslave.Active, _btnEnslave.Active) = (!ready, ready);
        if (!ready) ShowTime(info.prison_start_datetime, info.labor_able_datetime);
    }

    public void SetFree() => ShowPlace(false);

    public void OnClickRelease() => _eventRelease?.Invoke();
    public void OnClickEnslave() => _eventEnslave?.Invoke();
}
