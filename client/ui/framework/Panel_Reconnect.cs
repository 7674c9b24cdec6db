namespace Tavrin;

/// <summary>Stands over the game while no server is there, and signs in again until one is.</summary>
public sealed class Panel_Reconnect : Component
{
    bool finished;

    protected override void OnStart() => CallRepeatedly(static () => Network.instance?.TryConnect(), 0, Network.RetryTime);

    protected override void OnFrame()
    {
        if (finished || Network.instance?.GetCurrentState() != Network.STATE.CONNECTED_CONTINENT_SERVER) return;
        finished = true;
        StartRoutine(coClose());
    }

    static IEnumerator<Wait> coClose()
    {
        yield return Wait.FrameEnd;
        UIManager.instance?.ShowReconnectWindow(false);
    }
}
