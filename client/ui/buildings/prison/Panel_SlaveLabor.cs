namespace Tavrin;

/// <summary>Captives at work: each gives the castle a bonus for a time. Free places are shown too.</summary>
public sealed class Panel_SlaveLabor : Panel_Base
{
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UILabel _lblCamp = null!;

    /// <summary>None before the server has answered.</summary>
    List<PRISONER_INFO>? workers;

    protected override void OnStart()
    {
        Listen<GET_MY_SLAVE_LIST_RES>(answer => workers = answer.prisoners ?? []);
        // Whose time is over goes home.
        Listen<UPDATE_PRISONER_NOTI>(_ => Send(new GET_MY_SLAVE_LIST_REQ(), wait: false));
        OnSendGetMySlaveListReq();
    }

    public void OnSendGetMySlaveListReq() => Send(new GET_MY_SLAVE_LIST_REQ());

    protected override void OnRefresh()
    {
        if (workers == null) return;
        int places = UICaptive.ShowPlaces(_lblCamp, workers.Count, AbilityCode.LaborCapacity);
        _wrapTable.Show("UISlaveLabor", [.. Enumerable.Range(0, Math.Max(workers.Count, places))], static place => place,
            (UISlaveLabor slot, int place) => slot.SetPrisoner(place < workers.Count ? workers[place] : null));
    }
}

/// <summary>One place in the labour camp.</summary>
public sealed class UISlaveLabor : UICaptive
{
    /// <param name="info">None for a free place.</param>
    public void SetPrisoner(PRISONER_INFO? info)
    {
        ShowPlace(info != null);
        if (info == null) return;
        ShowCaptive(info, () => ShowHome(info));
        ShowTime(info.labor_start_datetime, info.labor_end_datetime);
    }
}
