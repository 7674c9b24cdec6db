namespace Tavrin;

/// <summary>The base of screens, pop-ups and dialogs: how they show, close, step back and wait for answers.</summary>
public partial class Panel_Base : Component
{
    /// <summary>The last question that covers the screen, until its own answer comes. None when the answer is one that everybody hears.</summary>
    IProtocol? awaited;

    internal static bool TutorialRuns => DataManager.instance is { mIsTutorial: true } && Panel_Tutorial.Instance != null;

    protected override void OnStart() => JoinBackStack(screenParentMayBeLayer: true);

    /// <summary>Closes the screen. While the tutorial runs the object lasts until the end of the frame.</summary>
    public virtual void OnClose()
    {
        if (TutorialRuns) Node.Destroy();
        else Node.DestroyNow();
    }

    /// <summary>What the player came for is done: all screens close, but for one that has come up over this meanwhile.</summary>
    protected void CloseAll()
    {
        // A list beside a button belongs to the screen with that button.
        var top = instantScreens.FindLast(static p => p.Alive() && !p.Node.Leaving && p is not Panel_ItemsBeside)?.Node ?? PopUpManager.curPanel;
        if (top == null || top.IsBelow(Node) || Node.IsBelow(top)) PopUpManager.CloseAllPopUp();
        else OnClose();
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
        ServerTalk.Listen(this, EndWait(null, done), EndWait(null, refused));

    /// <summary>Sends to the player's continent and takes the answer to this very request, not one that another screen asked for.</summary>
    protected void Ask<T>(IProtocol request, Action<T>? done = null, Action<T>? refused = null, bool wait = true) where T : IProtocol, IKeyed, new()
    {
        if (wait) Cover(request);
        ServerTalk.Ask(this, request, EndWait(request, done), EndWait(request, refused));
    }

    /// <summary>For buttons without an overlay: until the answer is there, another press does nothing.</summary>
    protected void AskOnce<T>(IProtocol request, Action<T>? done = null) where T : IProtocol, IKeyed, new()
    {
        if (!EventManager.IsAsking(this, T.GetKey())) Ask(request, done, wait: false);
    }

    void Cover(IProtocol? question)
    {
        ShowWaitMessage(true);
        awaited = question;
    }

    /// <summary>Whatever was asked before may still be answered first: only what the screen waits for uncovers it.</summary>
    Action<T> EndWait<T>(IProtocol? question, Action<T>? take) => message =>
    {
        if (message is IAnswer && awaited == question) ShowWaitMessage(false);
        take?.Invoke(message);
    };

    /// <summary>Sends to the player's continent. Without <paramref name="wait"/> no overlay covers the screen until the answer.</summary>
    protected void Send(IProtocol request, bool wait = true)
    {
        if (wait) Cover(null);
        Network.instance?.Send(request);
    }
}
