namespace Tavrin;

/// <summary>The academy: the research tree, what the chosen research needs and gives, and the research that runs.</summary>
public sealed partial class Panel_Academy : Panel_Work
{
    /// <summary>As the codes of researches count them.</summary>
    public enum TABTYPE { TAB_ECONOMY = 1, TAB_TROOPS, TAB_COMMAND, TAB_HEROES }

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] UIExtendButton _btnLearn = null!;
    [FromTemplate] UIExtendButton _btnLearnNow = null!;
    [FromTemplate] UIResearch _curResearch = null!;

    List<RESEARCH_INFO> LearnResarchInfo = [];

    protected override void OnStart()
    {
        _btnLearn.isEnabled = false;
        _goMaster.Active = false;
        Listen<LEARN_RESEARCH_RES>(OnResearchRes, _ => _BoxInfo.Active = true);
        Listen<GET_RESEARCH_RES>(OnAllResearchRes);
        Listen<UPDATE_RESEARCH_NOTI>(OnResearchNoti);
        Send(new GET_RESEARCH_REQ());
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ResearchPool.Instance?.DespawnAll();
    }

    /// <summary>Opens the tab of a research and chooses it as soon as the tree is there.</summary>
    public void DirectConnnectSkill(DesignRow row)
    {
        _QuestData = row;
        _tabs.Choose(TabOf(row));
    }

    static TABTYPE TabOf(DesignRow row) => (TABTYPE)(row.Int("code") / 1000 % 10);

    void OnTab()
    {
        ForgetDefault();
        ChangeResearch(true);
    }

    public void OnClickLearn() => Learn(RESEARCH_TYPE.RESEARCH_TYPE_NORMAL);
    public void OnClickLearnNow() => PayNow(_SelectTableData is { } row ? NeedsOf(row) : [], () => Learn(RESEARCH_TYPE.RESEARCH_TYPE_NOW));

    void Learn(RESEARCH_TYPE type)
    {
        if (_SelectTableData is { } row)
            Send(new LEARN_RESEARCH_REQ { research_code = row.Int("code"), type = (int)type });
    }

    void OnAllResearchRes(GET_RESEARCH_RES m)
    {
        LearnResarchInfo = m.researches ?? [];
        ForgetDefault();
        ChangeResearch(false);
        ShowRunningResearch();
    }

    void OnResearchRes(LEARN_RESEARCH_RES m)
    {
        if (m.type != (int)RESEARCH_TYPE.RESEARCH_TYPE_NORMAL) return;
        // The next step waits for the push of the new work, if that did not come first.
        if (TutorialRuns && DataManager.instance!.GetResearchTaskInfo() == null) Panel_Tutorial.Instance!.NetworkWait = true;
        ShowRunningResearch();
    }

    /// <summary>A research that gained a level stays chosen until its last one.</summary>
    void OnResearchNoti(UPDATE_RESEARCH_NOTI m)
    {
        if (m.research is not { } learned) return;
        ForgetDefault();
        var row = ScriptManager.GetResearch(learned.research_code, learned.research_level);
        var known = Learned(learned.research_code);
        if (known != null) known.research_level = learned.research_level;
        if (row != null && (known == null || learned.research_level < row.Int("maxlevel"))) DirectConnnectSkill(row);
        if (known == null) LearnResarchInfo.Add(learned);
        ChangeResearch(false);
    }

    // The end of the work itself arrives as a push.
    protected override void OnWorkEnded() { }

    RESEARCH_INFO? Learned(int code) => LearnResarchInfo.Find(r => r.research_code == code);

    /// <summary>The rows of the learned and of the next level; both the first while nothing is learned.</summary>
    static (DesignRow? Cur, DesignRow? Next) RowsOf(int code, RESEARCH_INFO? info) =>
        (ScriptManager.GetResearch(code, info?.research_level ?? 0), ScriptManager.GetResearch(code, info == null ? 0 : info.research_level + 1));

    void ShowRunningResearch()
    {
        _curTaskInfo = DataManager.instance!.GetResearchTaskInfo();
        if (_curTaskInfo is not { } task) return;
        var info = Learned(task.task_slot);
        var (cur, next) = RowsOf(task.task_slot, info);
        _curResearch.SetResearchInfo(cur, next ?? cur, info, SelectInPlace);
        _curResearch.SetSprite(cur?.Text("asset") ?? "", true);
    }

    protected override void OnRefresh()
    {
        if (DataManager.instance is not { } me) return;
        bool learnable = _wrapCurLevel.Active && _BoxInfo.Active;
        _btnLearn.isEnabled = learnable && uiResearchRequireList.TrueForAll(r => r.LearnPossible);
        // Gold makes up for resources, never for what must be built or learned first.
        _btnLearnNow.isEnabled = learnable && uiResearchRequireList.TrueForAll(r => r.LearnPossible
            || r.RequireType == UIResearchRequire.eRequireType.REQUIRE_TYPE_RESOURCE);
        _curTaskInfo = me.GetResearchTaskInfo();
        ShowWork();
        // What is paid for is no question any more.
        _goStudy.Active = learnable && IsWorking && _curTaskInfo!.task_slot == _nextResearchCode;
        _goCost.Active = _BoxInfoScrollView.Node.Active = learnable && !_goStudy.Active;
        if (_curTaskInfo != null || _nextResearchCode == 0) return;
        _lblLearnTime.Text = Common.ConvertSecToTimeString(me.GetResearchTime(_nextResearchCode, _nextResearchLevel));
        _lblLearnNowGold.Text = PriceOf(me.GetInstantResearchCost(_nextResearchCode, _nextResearchLevel));
    }
}
