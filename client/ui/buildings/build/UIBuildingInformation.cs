namespace Tavrin;

/// <summary>One level of a building: how it looks from then on, and a bar for each thing it gives.</summary>
public sealed class UIBuildingInformation : Component
{
    const int ColumnsWidth = 596, Gap = 10;
    /// <summary>More columns than that have no room for numbers so long.</summary>
    const int Wide = 3, Long = 1_000_000;
    /// <summary>Less than that of a bar would only be a spot at its end, and so would all of a narrow bar.</summary>
    const float Sliver = 0.04f;
    /// <summary>How strong the levels look that are still to come.</summary>
    const float Later = 0.5f;
    /// <summary>White numbers drown in the usual bright green.</summary>
    static readonly Colour behindNumbers = new(0.84f, 0.88f, 0.86f);

    [FromTemplate] UISprite _sprLevel = null!;
    [FromTemplate] UITexture _texLook = null!;
    [FromTemplate] Node _wrapGrid = null!, _goCurrent = null!;

    /// <param name="most">The highest that any level gives of each ability, in the order of the columns.</param>
    /// <param name="current">The level at which the building stands.</param>
    internal void SetBuildingInfo(DesignRow row, IReadOnlyDictionary<int, double> most, int current)
    {
        int code = row.Int("building_code"), level = row.Int("level");
        var gains = Panel_BuildingInformation.RewardsOf(row).ToDictionary(static r => r.Ability);
        foreach (var (ability, full) in most)
        {
            if (AddCell<UIProgressBar>(_wrapGrid, "UIBuildingInformationDetail", most.Count) is not { } bar) continue;
            bool given = gains.TryGetValue(ability, out var gain);
            bar.Label?.Text = !given ? "-" : most.Count > Wide && full >= Long ? Common.ConvertResource((long)gain.Value)
                : Panel_BuildingInformation.Value(ability, gain.Value, gain.Kind);
            // Percents are drawn as such; of the rest the highest level fills the bar.
            double whole = (bar.Label?.Text?.EndsWith('%') ?? false) && full <= 100 ? 100 : full;
            float part = given && whole > 0 ? (float)(gain.Value / whole) : 0;
            bar.Value = part < Sliver || most.Count > Wide ? 0 : part;
            bar.Foreground?.Colour = behindNumbers;
            if (level == current) (bar.Foreground as UISprite)?.SpriteName = "ui_bar_gold";
            if (level > current) bar.Foreground?.Alpha = Later;
        }
        _sprLevel.SpriteName = $"flag_{level}";
        // Each look once: at the player's own level, or where it begins.
        string look = Common.GetBuildingIcon(code, level);
        bool shown = look == Common.GetBuildingIcon(code, current) ? level == current : level == 1 || look != Common.GetBuildingIcon(code, level - 1);
        _texLook.MainTexture = shown ? Common.GetBuildingTexture(code, level) : null;
        _goCurrent.Active = level == current;
        if (level > current) _sprLevel.Alpha = _texLook.Alpha = Later;
    }

    /// <summary>A cell as wide as its share of the columns.</summary>
    internal static T? AddCell<T>(Node line, string template, int columns) where T : Component
    {
        var cell = line.Stage.Templates.Create(template, line);
        cell?.Get<UIWidget>()?.Width = (ColumnsWidth - Gap * (columns - 1)) / columns;
        return cell?.Get<T>();
    }
}

/// <summary>What the building's abilities come to now.</summary>
public sealed class UIBuildingInformationTotal : Component
{
    [FromTemplate] UILabel _lblDesc = null!, _lblValue = null!;

    public void SetDetail(int ability, string value) => (_lblDesc.Text, _lblValue.Text) = (Panel_BuildingInformation.NameOf(ability), value);
}
