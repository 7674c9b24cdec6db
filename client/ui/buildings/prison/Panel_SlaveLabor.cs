namespace Tavrin;

/// <summary>Captives at work: each gives the castle a bonus for a time. Free places are shown too.</summary>
public sealed class Panel_SlaveLabor : Panel_Base
{
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UILabel _lblCamp = null!;

    protected override void OnStart()
    {
        Listen<GET_MY_SLAVE_LIST_RES>(OnGetMySlaveListRes);
        OnSendGetMySlaveListReq();
    }

    public void OnSendGetMySlaveListReq() => Send(new GET_MY_SLAVE_LIST_REQ());

    void OnGetMySlaveListRes(uint cmd, byte[] stream)
    {
        ShowWaitMessage(false);
        var answer = stream.Read<GET_MY_SLAVE_LIST_RES>();
        if (answer.err != 0) return;
        _wrapTable.Node.ClearChildren();
        var workers = answer.prisoners ?? [];
        int places = UICaptive.ShowPlaces(_lblCamp, workers.Count, Common.ABILITY_CODE.ABILITY_CODE_LABOR_CAPACITY);
        for (int i = 0; i < Math.Max(workers.Count, places); i++)
        {
            var slot = Stage.Templates.Create<UISlaveLabor>("UISlaveLabor", _wrapTable.Node);
            if (i < workers.Count) slot?.SetPrisoner(workers[i]);
        }
        _wrapTable.RepositionNow = true;
    }
}

/// <summary>One place in the labour camp.</summary>
public sealed class UISlaveLabor : UICaptive
{
    [FromTemplate] Node _goHave = null!, _goEmpty = null!;

    public void SetPrisoner(PRISONER_INFO info)
    {
        ShowCaptive(info, () => ShowHome(info));
        (_goHave.Active, _goEmpty.Active) = (true, false);
    }

    protected override void OnFixedStep()
    {
        if (_prisonerInfo is { } info) ShowTime(info.labor_start_datetime, info.labor_end_datetime);
    }
}
