namespace Tavrin;

/// <summary>Where a piece of equipment comes from: a monster of one level, or a chest.</summary>
public readonly record struct ItemSource(int Monster, int Level, int Chest);

/// <summary>One such place; a touch leads there.</summary>
public sealed class UIHeroesItemFind : Component
{
    [FromTemplate] UILabel _lblDesc = null!;
    [FromTemplate] UITexture _texItemIcon = null!;

    Action? eventClick;

    public void Set(ItemSource source, Action eventClick)
    {
        this.eventClick = eventClick;
        bool chest = source.Chest != 0;
        _texItemIcon.MainTexture = chest ? Common.GetItemTexture(source.Chest) : Common.GetMonsterTexture(source.Monster);
        _lblDesc.Text = chest ? Common.GetItemName(source.Chest)
            : $"{Common.ConvertLevel(source.Level)} {Game.Text(ScriptManager.GetFieldMonster(source.Monster, source.Level)?.Text("name_code") ?? "")}";
    }

    public void OnClick() => eventClick?.Invoke();
}
