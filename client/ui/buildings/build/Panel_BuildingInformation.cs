/*
 * Lists what a building gives at present and, below that, a table with a line for each level.
 * SetBuildingInfo fills it all from the design rows: totals, column names, then the lines,
 * remembering the one for the building's own level so that onReposition can centre it. RewardsOf,
 * NameOf and Value are shared with the lines and with the build window, so a reward reads the same
 * in each. Demolishing is offered only when MayGo allows it, and needs a yes first.
 */
namespace Tavrin;

/// <summary>What a building gives now, and at each of its levels.</summary>
public sealed class Panel_BuildingInformation : Panel_Base
{
    /// <summary>
    /// How many numbered reward columns RewardsOf reads from a row.
    /// </summary>
    const int Rewards = 5;

    [FromTemplate("_lblTitle")] UILabel _lblCurBuildingTitle = null!;
    [FromTemplate] UILabel _lblCurBuildingLevel = null!, _lblBuildingDesc = null!;
    [FromTemplate] UITexture _texBuilding = null!;
    [FromTemplate] UITable _wrapGrid = null!, _WrapBuildingTable = null!;
    [FromTemplate] UIScrollView _ScrollView = null!;
    [FromTemplate] Node _goDemolish = null!, _columnNames = null!;

    int _PositionCode;
    UIBuildingInformation? _uiCurrent;

    protected override void OnStart()
    {
        // The scroll view's panel is put one above this one, so that its content is drawn over the
        // window's own.
        if (Node.Get<UIPanel>() is { } own && _ScrollView.Node.Get<UIPanel>() is { } panel) panel.Depth = own.Depth + 1;
    }

    public void SetBuildingInfo(BUILDING_INFO info)
    {
        int code = (int)info.building_code, level = (int)info.level;
        _PositionCode = (int)info.position_code;
        var row = ScriptManager.GetBuilding(code, level);
        _lblCurBuildingTitle.Text = Game.Text(row?.Text("name_code") ?? "");
        _lblCurBuildingLevel.Text = Common.ConvertLevel(level);
        _lblBuildingDesc.Text = Game.Text(row?.Text("desc_code") ?? "");
        _texBuilding.MainTexture = Common.GetBuildingPortrait(code, level);
        foreach (var (ability, kind, _) in RewardsOf(row))
            Stage.Templates.Create<UIBuildingInformationTotal>("UIBuildingInformationTotal", _wrapGrid.Node)?.SetDetail(ability, Current(ability, kind));
        int top = ScriptManager.GetTopLevel(code);
        // Finds the highest value of each ability over all levels: 5, 10 and 20 give 20. An
        // ability that only begins at a later level gets a column too. Names and cells are both
        // made by walking this dictionary, which keeps them in line with each other.
        var most = Enumerable.Range(1, top).SelectMany(l => RewardsOf(ScriptManager.GetBuilding(code, l)))
            .GroupBy(static r => r.Ability, static r => r.Value).ToDictionary(static g => g.Key, static g => g.Max());
        foreach (int ability in most.Keys)
            if (UIBuildingInformation.AddCell<UILabel>(_columnNames, "UIBuildingInformationName", most.Count) is { } name) name.Text = NameOf(ability);
        for (int l = 1; l <= top; l++)
        {
            // A level without a row, or a line that could not be made, is left out and the rest go
            // on.
            if (ScriptManager.GetBuilding(code, l) is not { } step
                || Stage.Templates.Create<UIBuildingInformation>("UIBuildingInformation", _WrapBuildingTable.Node) is not { } line)
                continue;
            line.SetBuildingInfo(step, most, level);
            if (l == level) _uiCurrent = line;
        }
        // Hooked up before the layout is asked for, so that onReposition hears of it; the line has
        // its place only after that.
        _WrapBuildingTable.Repositioned.Add(onReposition);
        _wrapGrid.RepositionNow = _WrapBuildingTable.RepositionNow = true;
        _goDemolish.Active = MayGo(code);
    }

    bool MayGo(int code)
    {
        var me = DataManager.instance!;
        // A plot with work going on is ruled out here; Town.MayGo judges the rest from how many
        // such buildings there are and whether troops are being trained or healed.
        return me.GetBuildingTaskInfo(_PositionCode) == null
            && Town.MayGo(code, me.GetBuildingCount(code), me.GetTrainingTroopTaskInfo() != null, me.GetHealingTaskType() != null);
    }

    internal static string NameOf(int ability) => Game.Text(ScriptManager.GetAbility(ability)?.Text("name_code") ?? "");

    /// <summary>The abilities a level gives, with how and how much.</summary>
    internal static IEnumerable<(int Ability, int Kind, double Value)> RewardsOf(DesignRow? row)
    {
        // Columns count from 1. An empty one is skipped rather than ending the list, so codes in
        // columns 1 and 3 give two rewards. A missing row gives none.
        for (int i = 1; row != null && i <= Rewards; i++)
            if (row.Int("reward_code_", i) >= 1) yield return (row.Int("reward_code_", i), row.Int("reward_type_", i), row.Real("reward_value_", i));
    }

    /// <summary>What the player has now. Speeds have a basic value of 1; where levels add percents, those are shown.</summary>
    static string Current(int ability, int kind)
    {
        IAbilities me = DataManager.instance!;
        // Percents are tried first; otherwise ShownValue gives the number along with the kind to
        // write it as.
        if (kind == AbilityType.Percent && me.TryGet(AbilityType.Percent, ability, out float percent)) return Value(ability, percent, kind);
        float value = me.ShownValue(ability, out int shown);
        return Value(ability, value, shown);
    }

    /// <summary>A duration, a percentage or a number, as the ability asks.</summary>
    internal static string Value(int ability, double value, int kind) => ScriptManager.GetAbility(ability)?.Int("type") switch
    {
        1 => Common.ConvertSecToTimeString3((long)value),
        2 => Common.ConvertCommaNumber(value) + "%",
        _ => kind == AbilityType.Percent ? Common.ConvertCommaNumber(value) + "%" : Common.ConvertCommaNumber((long)value),
    };

    void onReposition()
    {
        // If no line matches the building's level, the list stays where it is.
        if (_uiCurrent.OrNone() is { } current) _ScrollView.SetCenterChild(current.Node);
    }

    /// <summary>
    /// The request goes out only after a yes, and the windows close once the answer is there.
    /// </summary>
    public void OnClickDemolish() => ShowMessage(Game.Text("1202"), Game.Text("1503"), Panel_MessageDialog.MessageType.YESNO, () =>
        Ask<DEMOLISH_BUILDING_RES>(new DEMOLISH_BUILDING_REQ { position_code = _PositionCode }, _ => CloseAll()));
}
