namespace Tavrin;

/// <summary>Stands over the game while no server is there, and signs in again until one is.</summary>
public sealed class Panel_Reconnect : Component
{
    static Panel_Reconnect? newest;

    public static bool Any => newest.Alive();

    bool finished;
    /// <summary>What was being asked when the server went; nobody can answer that now.</summary>
    List<Panel_MessageDialog> unanswered = [];

    protected override void OnWake() => newest = this;

    protected override void OnStart()
    {
        unanswered = Stage.FindAll<Panel_MessageDialog>();
        // Nothing may look as if it could still be pressed; they go when the connection is back.
        foreach (var dialog in unanswered) dialog.Node.Active = false;
        CallRepeatedly(static () => Network.instance?.TryConnect(), 0, Network.RetryTime);
    }

    protected override void OnFrame()
    {
        // A dialog that comes later says why the server lets nobody in.
        Node.Get<UIPanel>()!.Depth = Stage.FindAll<Panel_MessageDialog>().Exists(d => !unanswered.Contains(d)) ? Depths.Blind : Depths.Reconnect;
        if (finished || Network.instance?.GetCurrentState() != Network.STATE.CONNECTED_CONTINENT_SERVER) return;
        finished = true;
        StartRoutine(coClose());
    }

    IEnumerator<Wait> coClose()
    {
        yield return Wait.FrameEnd;
        foreach (var dialog in unanswered.Where(static d => d.Alive())) dialog.Node.Active = true;
        UIManager.instance?.ShowReconnectWindow(false);
    }
}
