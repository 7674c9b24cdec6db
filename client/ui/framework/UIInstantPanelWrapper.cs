namespace Tavrin;

/// <summary>Marks the object of a scene under which dialogs, overlays and pop-ups stand.</summary>
public sealed class UIInstantPanelWrapper : Component
{
    static UIInstantPanelWrapper? instance;

    public static UIInstantPanelWrapper? Instance => Singletons.Find(ref instance);

    protected override void OnWake() => Node.Name = "InstantPanelWrapper";

    protected override void OnStart()
    {
        if (DataManager.instance is { mIsTutorial: true }) Stage.Templates.Create("Panel_Tutorial", Node);
    }
}
