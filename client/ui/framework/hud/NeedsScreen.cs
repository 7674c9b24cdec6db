namespace Tavrin;

/// <summary>Switches the button on its object off while the screen it opens is not there.</summary>
public sealed class NeedsScreen : Component
{
    public string Screen { get; set; } = "";

    protected override void OnStart()
    {
        if (Screen.Length > 0 && !Stage.Templates.Has(Screen)) Node.Get<UIButton>()?.isEnabled = false;
    }
}
