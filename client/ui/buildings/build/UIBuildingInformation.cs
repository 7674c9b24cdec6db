namespace Tavrin;

/// <summary>One level of a building and what it gives.</summary>
public sealed class UIBuildingInformation : Component
{
    [FromTemplate] UILabel _lblLevel = null!;
    [FromTemplate] Node _line = null!, _wrapGrid = null!, _goCurrent = null!;

    public void SetBuildingInfo(DesignRow row, bool current, bool showLine)
    {
        foreach (var (ability, kind, value) in Panel_BuildingInformation.RewardsOf(row))
            Stage.Templates.Create<UIBuildingInformationDetail>("UIBuildingInformationDetail", _wrapGrid)?.SetDetail(
                ability, Panel_BuildingInformation.Value(ability, value, kind));
        _lblLevel.Text = row.Text("level");
        _line.Active = showLine;
        _goCurrent.Active = current;
    }
}

/// <summary>One thing that a level gives, or that the building's abilities come to now.</summary>
public sealed class UIBuildingInformationDetail : Component
{
    [FromTemplate] UILabel _lblDesc = null!, _lblValue = null!;

    public void SetDetail(int ability, string value) => (_lblDesc.Text, _lblValue.Text) = (Game.Text(ScriptManager.GetAbility(ability)?.Text("name_code") ?? ""), value);
}
