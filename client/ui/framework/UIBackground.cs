namespace Tavrin;

/// <summary>Catches clicks beside a screen. While a blind dims the scene, the newest backdrop keeps it directly below itself.</summary>
public sealed class UIBackground : Component
{
    static readonly Colour nearlyNothing = new(1, 1, 1, 1 / 255f);
    static readonly List<UIBackground> instance = [];
    static int _backupDepth;

    [FromTemplate] UIButton _srpBackground = null!;

    Node? _popupBackground;
    Action? eventClose;

    /// <summary>How many backdrops hold the blind.</summary>
    public static bool Any => instance.Count > 0;

    static bool TutorialRuns => DataManager.instance is { mIsTutorial: true };

    public void SetEvent(Action? eventClose) => this.eventClose = eventClose;

    public void OnClick() => eventClose?.Invoke();

    protected override void OnStart()
    {
        if (TutorialRuns || PopUpManager.instance?.GetPopup() is not { } blind || blind.Get<UIPanel>() is not { } panel) return;
        // That one leaves the building in full light, so this one has to dim the screen.
        if (blind.Get<UIPopUpBlindWithBuilding>() != null) return;
        _srpBackground.AlldefaultColor = nearlyNothing;
        _popupBackground = blind;
        if (instance.Count == 0) _backupDepth = panel.Depth;
        instance.Add(this);
        panel.Depth = Depth - 1;
    }

    int Depth => Node.Get<UIPanel>()?.Depth ?? 0;

    protected override void OnDisable()
    {
        if (!TutorialRuns) _srpBackground.AlldefaultColor = nearlyNothing;
    }

    protected override void OnDestroy()
    {
        if (!instance.Remove(this) || _popupBackground.OrNone()?.Get<UIPanel>() is not { } panel) return;
        panel.Depth = instance.Count > 0 ? instance[^1].Depth - 1 : _backupDepth;
    }
}
