namespace Tavrin;

/// <summary>Covers the screen while an answer is awaited.</summary>
public sealed class Panel_Wait : Component
{
    [FromTemplate] Node spinner = null!;

    public bool ShowsLoading => spinner.Active;

    public void HideLoading() => spinner.Active = false;
}
