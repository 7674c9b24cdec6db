/*
 * Shows one requirement of the chosen research and keeps whether it is met. SetRequireInfo stores
 * the data, calls UpdateData at once and picks the picture; after that each fixed step runs
 * UpdateData again, so buildings and resources follow the player's state. UpdateData ends in Met
 * by way of Show or ShowResource, which sets LearnPossible, the done mark and the go button
 * together. The panel reads LearnPossible and RequireType to enable its learn buttons.
 */
namespace Tavrin;

/// <summary>One thing a research needs: a building, another research or a resource, with the way to it while it is missing.</summary>
public sealed class UIResearchRequire : Component
{
    public enum eRequireType { REQUIRE_TYPE_RESOURCE, REQUIRE_TYPE_BUILDING, REQUIRE_TYPE_SKILL }

    public delegate void ClickRequire(DesignRow data, eRequireType kind, int need_code, UIResearch? cell);

    [FromTemplate] UITexture _sprRequire = null!;
    [FromTemplate] UISprite _sprResearch = null!;
    [FromTemplate] Node _sprDone = null!;
    [FromTemplate] UILabel _lblRequire = null!;
    [FromTemplate] UIButton _btnRequireGo = null!;

    /// <summary>
    /// _needValue is the needed level for a research; the building level and the resource amount
    /// are read through the table row instead.
    /// </summary>
    int _needcode, _needValue;
    bool _learnPossible;
    ClickRequire? eventClick;
    DesignRow _tableData = null!;
    /// <summary>
    /// Null means the research is unlearned or below the needed level; the caller decides that
    /// once, so this requirement does not notice later learning by itself.
    /// </summary>
    RESEARCH_INFO? _ResearchRequire;
    eRequireType _requireType;
    UIResearch? _uiResearch;

    public bool LearnPossible => _learnPossible;
    public eRequireType RequireType => _requireType;

    public void SetRequireInfo(DesignRow data, int need_code, int need_value, RESEARCH_INFO? ResearchRequire, eRequireType requireType,
        UIResearch? uiResearch, ClickRequire? eventClick)
    {
        (_tableData, _needcode, _needValue, _ResearchRequire, _requireType, _uiResearch) =
            (data, need_code, need_value, ResearchRequire, requireType, uiResearch);
        // Fills the state now, so that LearnPossible does not wait for the first fixed step.
        UpdateData();
        SetSprite(requireType switch
        {
            eRequireType.REQUIRE_TYPE_SKILL => ScriptManager.GetResearch(need_code, 1)?.Text("asset") ?? "",
            eRequireType.REQUIRE_TYPE_BUILDING => Common.GetBuildingIcon(need_code, need_value),
            _ => "Icon_" + ScriptManager.GetItem(need_code)?.Text("name"),
        }, requireType);
        if (requireType == eRequireType.REQUIRE_TYPE_RESOURCE) _btnRequireGo.Node.Find("Label")?.Get<UILabel>()?.Text = Game.Text("get");
        this.eventClick = eventClick;
    }

    public void SetSprite(string spritename, eRequireType requireType)
    {
        var load = GameManagerContainer.Instance.ResourceManager;
        bool research = requireType == eRequireType.REQUIRE_TYPE_SKILL;
        _sprResearch.Node.Active = research;
        _sprRequire.Node.Active = !research;
        if (research) (_sprResearch.Atlas, _sprResearch.SpriteName) = (load.LoadResarchAtlas(), spritename);
        else
            _sprRequire.MainTexture = requireType == eRequireType.REQUIRE_TYPE_BUILDING ? load.LoadBuildingIcon(spritename) : load.LoadResourceIcon(spritename);
    }

    protected override void OnFixedStep() => UpdateData();

    public void UpdateData()
    {
        // A fixed step may come before SetRequireInfo has stored a row.
        if (_tableData == null || DataManager.instance is not { } me) return;
        switch (_requireType)
        {
            case eRequireType.REQUIRE_TYPE_SKILL:
                string research = Game.Text(ScriptManager.GetResearch(_needcode, _needValue)?.Text("name_code") ?? "");
                Show($"{research} {Common.ConvertLevel(_needValue)}", _ResearchRequire != null);
                break;
            case eRequireType.REQUIRE_TYPE_BUILDING:
                int level = _tableData.Int("buildinglevel_1");
                // The name is taken from the building's level-one row, whatever level is needed.
                string building = Game.Text(ScriptManager.GetBuilding(_tableData.Int("building_1"), 1)?.Text("name_code") ?? "");
                Show($"{building} {Common.ConvertLevel(level)}", me.GetBuildingLevel(_tableData.Int("building_1")) >= level);
                break;
            default:
                // Asked anew each time, so spending or gaining the resource changes the result
                // while it is shown.
                long need = (long)ScriptManager.GetNeedValue(_tableData, _needcode), have = me.GetResource(ItemCode.ResourceOf(_needcode));
                ShowResource(need, have);
                break;
        }
    }

    void Show(string text, bool met)
    {
        _lblRequire.Text = text;
        _lblRequire.Colour = met ? Colour.White : UICostRow.Lacking;
        Met(met);
    }

    void ShowResource(long need, long have)
    {
        // A need of 0 leaves the label as it is, and the requirement still counts as met when have
        // is 0 or more.
        if (need > 0)
            _lblRequire.Text = UICostRow.HaveOf(Common.ConvertResource(have), Common.ConvertResource(need), have < need);
        Met(have >= need);
    }

    /// <summary>
    /// The one place that changes LearnPossible, so the flag, the mark and the button agree.
    /// </summary>
    void Met(bool met)
    {
        _learnPossible = met;
        _sprDone.Active = met;
        _btnRequireGo.Node.Active = !met;
    }

    public void OnClickRequireGo() => eventClick?.Invoke(_tableData, _requireType, _needcode, _uiResearch);
}
