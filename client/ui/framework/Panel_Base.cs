namespace Tavrin;

/// <summary>The base of screens, pop-ups and dialogs: how they show, close, step back and wait for answers.</summary>
public partial class Panel_Base : Component
{
    internal static bool TutorialRuns => DataManager.instance is { mIsTutorial: true } && Panel_Tutorial.Instance != null;

    protected override void OnStart() => JoinBackStack(screenParentMayBeLayer: true);

    /// <summary>Closes the screen. While the tutorial runs the object lasts until the end of the frame.</summary>
    public virtual void OnClose()
    {
        if (TutorialRuns) Node.Destroy();
        else Node.DestroyNow();
    }

    /// <summary>A back step landed inside this screen. A screen with an item history takes one entry off.</summary>
    public virtual void OnEventBack() { }

    /// <summary>This sub-view came to the front again.</summary>
    public virtual void OnEventForeground() { }

    protected override void OnDestroy()
    {
        goBackground.OrNone()?.DestroyNow();
        LeaveBackStack();
        PopUpManager.Left(Node);
    }

    /// <summary>
    /// Hears the answers or pushes of a message class, whoever asked. An answer ends the wait overlay; why something was refused is told elsewhere.
    /// </summary>
    protected void Listen<T>(Action<T>? done = null, Action<T>? refused = null) where T : IProtocol, IKeyed, new() =>
        ServerTalk.Listen(this, EndWait(done), EndWait(refused));

    /// <summary>Sends to the player's continent and takes the answer to this very request, not one that another screen asked for.</summary>
    protected void Ask<T>(IProtocol request, Action<T>? done = null, Action<T>? refused = null, bool wait = true) where T : IProtocol, IKeyed, new()
    {
        if (wait) ShowWaitMessage(true);
        ServerTalk.Ask(this, request, EndWait(done), EndWait(refused));
    }

    Action<T> EndWait<T>(Action<T>? take) => message =>
    {
        if (message is IAnswer) ShowWaitMessage(false);
        take?.Invoke(message);
    };

    /// <summary>Sends to the player's continent. Without <paramref name="wait"/> no overlay covers the screen until the answer.</summary>
    protected void Send(IProtocol request, bool wait = true)
    {
        if (wait) ShowWaitMessage(true);
        Network.instance?.Send(request);
    }
}
