/*
 * Fills the detail box for the research chosen in the tree. OnClickSelectSkill is the way in for
 * clicks on cells, for a rebuilt tree and for the jump to a prerequisite; it goes on to
 * ShowLearned at the highest level and to ShowNext below it. ShowNext builds the requirement rows
 * that OnRefresh asks before it enables the learn buttons, and keeps the code and level for which
 * time and gold price are looked up. Learning sends the row held in _SelectTableData. The layout
 * settles a frame later in coReset, while coResearchCheckLoop pulses the mark.
 */
namespace Tavrin;

/// <summary>The chosen research: what the next level gives, needs, takes and costs.</summary>
public sealed partial class Panel_Academy
{
    const int Costs = 5;

    [FromTemplate] Node _BoxInfo = null!;
    [FromTemplate] UISprite _sprCurSelect = null!;
    [FromTemplate] UILabel _lblCurSkillname = null!;
    [FromTemplate] UILabel _lblCurSkillLevel = null!;
    [FromTemplate] UILabel _lblCurEffect = null!;
    [FromTemplate] UILabel _lblCurLevel = null!;
    [FromTemplate] UILabel _lblNextLevel = null!;
    [FromTemplate] UILabel _lblMasterLevel = null!, _lblMasterEffect = null!;
    [FromTemplate] UILabel _lblRequire = null!;
    [FromTemplate] UILabel _lblLearnTime = null!;
    [FromTemplate] UILabel _lblLearnNowGold = null!;
    [FromTemplate] Node _goMaster = null!, _goMasterLevel = null!, _goCost = null!, _goStudy = null!;
    [FromTemplate] Node _wrapCurLevel = null!;
    [FromTemplate] UITable _WrapTable = null!;
    [FromTemplate] UIScrollView _BoxInfoScrollView = null!;

    /// <summary>
    /// Must be emptied together with the table's nodes; OnRefresh walks it, and an empty list
    /// counts as everything met.
    /// </summary>
    readonly List<UIResearchRequire> uiResearchRequireList = [];
    DesignRow? _SelectTableData;
    /// <summary>
    /// Set by ShowNext alone, so a completed research leaves the former values here; code 0 means
    /// none was shown yet, and OnRefresh then asks for no time or price.
    /// </summary>
    int _nextResearchCode, _nextResearchLevel;
    Node? _goResearchCheck;

    /// <summary>
    /// The cell of the running research stands outside the tree, so a click on it is passed on as
    /// the tree's cell of that code, or as null when another tab is open; Mark then hides the mark.
    /// </summary>
    void SelectInPlace(DesignRow? CurData, DesignRow? NextData, RESEARCH_INFO? info, UIResearch cell) =>
        OnClickSelectSkill(CurData, NextData, info, cell == _curResearch ? dicuiiResearch.GetValueOrDefault(NextData?.Int("code") ?? 0) : cell, false);

    void OnClickSelectSkill(DesignRow? CurData, DesignRow? NextData, RESEARCH_INFO? SelectInfo, UIResearch? uiResearch, bool moveView)
    {
        if (CurData == null || NextData == null) return;
        uiResearchRequireList.Clear();
        _WrapTable.Node.ClearChildren();
        _SelectTableData = NextData;
        _sprCurSelect.Atlas = GameManagerContainer.Instance.ResourceManager.LoadResarchAtlas();
        _sprCurSelect.SpriteName = NextData.Text("asset");
        _lblCurSkillname.Text = Game.Text(NextData.Text("name_code"));
        _lblCurSkillLevel.Text = $"{SelectInfo?.research_level ?? 0}/{NextData.Int("maxlevel")}";

        // The level of an unlearned research is null and never equals the number, so complete also
        // proves that SelectInfo is set. With maxlevel 5, level 5 is complete and 4 is not.
        bool complete = SelectInfo?.research_level == NextData.Int("maxlevel");
        // _wrapCurLevel also tells OnRefresh that something is left to learn; hiding it keeps both
        // buttons disabled.
        foreach (var part in (Node[])[_btnLearn.Node, _btnLearnNow.Node, _lblCurEffect.Node, _wrapCurLevel, _lblLearnTime.Node, _goCost,
            _BoxInfoScrollView.Node])
            part.Active = !complete;
        foreach (var part in (Node[])[_goMaster, _lblRequire.Node, _goMasterLevel]) part.Active = complete;
        if (complete) ShowLearned(SelectInfo!);
        else ShowNext(CurData, NextData, SelectInfo, uiResearch);

        StartRoutine(coReset());
        _WrapTable.RepositionNow = true;
        _BoxInfo.Active = true;
        Mark(uiResearch);
        if (uiResearch != null && moveView) ScrollTo(uiResearch);
    }

    static string EffectOf(DesignRow row) => Game.Text(ScriptManager.GetAbility(row.Int("ability_1"))?.Text("name_code") ?? "");

    void ShowLearned(RESEARCH_INFO info)
    {
        // Reads the row by the learned level, because NextData may be the level-one row once no
        // higher one exists.
        if (ScriptManager.GetResearch(info.research_code, info.research_level) is not { } row) return;
        _lblMasterEffect.Text = EffectOf(row);
        if (ResearchValue.Last(row) is { } value) _lblMasterLevel.Text = value;
    }

    void ShowNext(DesignRow CurData, DesignRow NextData, RESEARCH_INFO? info, UIResearch? cell)
    {
        // The 0 goes only to the icon lookup; the requirement reads the needed level from
        // buildinglevel_1 itself.
        AddRequire(NextData, NextData.Int("building_1"), 0, null, UIResearchRequire.eRequireType.REQUIRE_TYPE_BUILDING, cell, GoToBuilding);
        for (int k = 1; k <= Prerequisites; k++)
        {
            int need = NextData.Int("pre_", k), level = NextData.Int($"pre_{k}_level");
            if (level <= 0) continue;
            // Null stands for not met: with level 3 needed, a known level 2 gives null and a known
            // level 4 passes its info on.
            var found = Learned(need) is { } known && known.research_level >= level ? known : null;
            AddRequire(NextData, need, level, found, UIResearchRequire.eRequireType.REQUIRE_TYPE_SKILL, cell, GoToResearch);
        }
        for (int i = 1; i <= Costs; i++)
            if (NextData.Int("need_code_", i) is > 0 and var code)
                AddRequire(NextData, code, NextData.Int("need_value_", i), null, UIResearchRequire.eRequireType.REQUIRE_TYPE_RESOURCE, cell, GoToResource);

        _lblCurEffect.Text = EffectOf(CurData);
        if (ResearchValue.Current(CurData, info != null) is { } now) _lblCurLevel.Text = now;
        if (ResearchValue.Next(CurData, NextData) is { } next) _lblNextLevel.Text = next;
        (_nextResearchCode, _nextResearchLevel) = (NextData.Int("code"), NextData.Int("level"));
    }

    void AddRequire(DesignRow row, int code, int value, RESEARCH_INFO? met, UIResearchRequire.eRequireType kind, UIResearch? cell,
        UIResearchRequire.ClickRequire go)
    {
        if (Stage.Templates.Create<UIResearchRequire>("UIResearchRequire", _WrapTable.Node) is not { } require) return;
        require.SetRequireInfo(row, code, value, met, kind, cell, go);
        uiResearchRequireList.Add(require);
    }

    void GoToBuilding(DesignRow data, UIResearchRequire.eRequireType kind, int need_code, UIResearch? cell) => GameManagerContainer.GoBuilding(need_code);

    void GoToResource(DesignRow data, UIResearchRequire.eRequireType kind, int need_code, UIResearch? cell) =>
        TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.ResourceBuyOpenMessage(ItemCode.ResourceOf(need_code),
            (long)ScriptManager.GetNeedValue(data, need_code)));

    void GoToResearch(DesignRow data, UIResearchRequire.eRequireType kind, int need_code, UIResearch? cell)
    {
        // Only cells of the open tab are in the dictionary, so a prerequisite from another tab
        // changes nothing here.
        if (!dicuiiResearch.TryGetValue(need_code, out var to)) return;
        var info = Learned(need_code);
        var (cur, next) = RowsOf(need_code, info);
        OnClickSelectSkill(cur, next ?? ScriptManager.GetResearch(need_code, 1), info, to, true);
    }

    void Mark(UIResearch? cell)
    {
        _goResearchCheck = _goResearchCheck.OrNone() ?? Stage.Templates.Create("UIResearchCheck", _ScrollView.Node);
        if (cell != null) _goResearchCheck?.LocalPosition = cell.Node.LocalPosition;
        _goResearchCheck?.Active = cell != null;
        StopRoutine(nameof(coResearchCheckLoop));
        StartRoutine(coResearchCheckLoop());
    }

    /// <summary>Brings a cell to the left edge of the tree, as far as the tree goes.</summary>
    void ScrollTo(UIResearch cell)
    {
        var (all, clip) = (_ScrollView.ContentBounds, _ScrollView.Panel.LocalRect);
        // With content 1000 wide, a view of 600 and a cell 300 from the content's left edge after
        // taking off its own width, the drag is 300 / 400 = 0.75. Content that fits the view gives
        // 0 without dividing.
        float way = all.Width - clip.Width, from = cell.Node.LocalPosition.X - cell.Node.Get<UIWidget>()!.Width - all.X;
        _ScrollView.SetDragAmount(way > 0 ? Math.Clamp(from / way, 0, 1) : 0, 0);
    }

    /// <summary>Shows the detail from its top once its rows stand.</summary>
    IEnumerator<Wait> coReset()
    {
        yield return Wait.Frame;
        _WrapTable.Reposition();
        _BoxInfoScrollView.ResetPosition();
    }

    /// <summary>The mark fades out and in every two seconds.</summary>
    IEnumerator<Wait> coResearchCheckLoop()
    {
        if (_goResearchCheck?.Get<UISprite>() is not { } mark) yield break;
        float a = 1, direction = -1;
        while (mark.Alive())
        {
            mark.Colour = Colour.White with { A = a };
            yield return Wait.Frame;
            // The clamp makes the value land exactly on 0 or 1, which the test below needs: 0.01
            // less 0.02 becomes 0 and the fade turns.
            a = Math.Clamp(a + Stage.Clock.Delta * direction, 0, 1);
            if (a is 0 or 1) direction = -direction;
        }
    }
}
