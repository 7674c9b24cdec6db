namespace Tavrin;

/// <summary>Marks the blinds that lie behind layer pop-ups.</summary>
public interface IPopUpBlind;

/// <summary>Dims the scene behind a layer pop-up; a click beside the pop-up may close it.</summary>
public sealed class UIPopUpBlind : Component, IPopUpBlind
{
    [FromTemplate] UIButton _bg = null!;

    Action? eventClose;

    public void SetCloseEvent(Action? eventClose) => this.eventClose = eventClose;

    public void OnClickEvent() => eventClose?.Invoke();

    protected override void OnStart()
    {
        if (UIBackground.Any) _bg.AlldefaultColor = Colour.White.Fade(0.1f);
    }

    /// <summary>One dusk is enough: who waits for the server has his own.</summary>
    protected override void OnRefresh() => _bg.Node.Get<UISprite>()?.Enabled = !Panel_Reconnect.Any;
}

/// <summary>The blind while the camera shows what the pop-up is about.</summary>
public sealed class UIPopUpBlindWithBuilding : Component, IPopUpBlind;

/// <summary>The back button of a main pop-up.</summary>
public sealed class UIBack : Panel_Base
{
    protected override void OnStart() => ShowPanelWithParent();

    public void OnClickBack() => PopUpManager.GoBack();
}
