namespace Tavrin;

/// <summary>While the screen that the button on its object opens is not there, the button looks grey and says so when it is clicked.</summary>
public sealed class NeedsScreen : Component
{
    public string Screen { get; set; } = "";

    protected override void OnStart()
    {
        if (Screen.Length == 0 || Stage.Templates.Has(Screen)) return;
        foreach (var picture in Node.GetAllInChildren<WorldSprite>(true)) picture.Grey = 1;
        if (Node.Get<UIButton>() is not { } button) return;
        (button as UIExtendButton)?.isGrayEnabled = true;
        button.Click.Set(PopUpManager.TellNotOpen);
    }
}
