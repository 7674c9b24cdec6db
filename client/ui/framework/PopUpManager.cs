namespace Tavrin;

/// <summary>What the player has opened, and the way back from it.</summary>
public sealed class PopUpManager : Component
{
    static PopUpManager? instance;

    public static PopUpManager? popupManager => instance.OrNone();

    protected override void OnWake()
    {
        if (instance.Alive())
        {
            Node.DestroyNow();
            return;
        }
        Node.Survives = true;
        instance = this;
    }

    /// <summary>Closes what lies on top; true when there was something.</summary>
    public bool GoBack(Action? eventQuit = null)
    {
        if (Stage.FindAll<Panel_MessageDialog>() is { Count: > 0 } open)
        {
            open[^1].Node.DestroyNow();
            return true;
        }
        eventQuit?.Invoke();
        return false;
    }

    public static void CloseAllPopUp()
    {
        while (popupManager?.GoBack() == true) { }
    }
}
