namespace Tavrin;

/// <summary>One level of a building and what it gives, each ability in a column of its own.</summary>
public sealed class UIBuildingInformation : Component
{
    const int ColumnsWidth = 594;

    [FromTemplate] UILabel _lblLevel = null!;
    [FromTemplate] Node _line = null!, _wrapGrid = null!, _goCurrent = null!;

    /// <param name="abilities">What any level of the building gives, in the order of the columns.</param>
    public void SetBuildingInfo(DesignRow row, IReadOnlyList<int> abilities, bool current, bool showLine)
    {
        var gains = Panel_BuildingInformation.RewardsOf(row).ToDictionary(static r => r.Ability);
        foreach (int ability in abilities)
            AddCell(_wrapGrid, "UIBuildingInformationDetail", abilities.Count,
                gains.TryGetValue(ability, out var gain) ? Panel_BuildingInformation.Value(ability, gain.Value, gain.Kind) : "-");
        _lblLevel.Text = row.Text("level");
        _line.Active = showLine;
        _goCurrent.Active = current;
    }

    /// <summary>A label as wide as its share of the columns.</summary>
    internal static void AddCell(Node line, string template, int columns, string text)
    {
        if (line.Stage.Templates.Create(template, line)?.Get<UILabel>() is { } label) (label.Width, label.Text) = (ColumnsWidth / columns, text);
    }
}

/// <summary>What the building's abilities come to now.</summary>
public sealed class UIBuildingInformationTotal : Component
{
    [FromTemplate] UILabel _lblDesc = null!, _lblValue = null!;

    public void SetDetail(int ability, string value) => (_lblDesc.Text, _lblValue.Text) = (Panel_BuildingInformation.NameOf(ability), value);
}
