namespace Tavrin;

/// <summary>The base of screens, pop-ups and dialogs: how they show, close, step back and wait for answers.</summary>
public partial class Panel_Base : Component
{
    /// <summary>What <c>SetParam</c> left for the screen.</summary>
    protected string mParam = "", mParam2 = "";
    protected DesignRow? mParam3;
    protected Action? callback;
    /// <summary>What waits for an answer of its own.</summary>
    readonly List<Action<byte[]>> questions = [];

    internal static bool TutorialRuns => DataManager.instance is { mIsTutorial: true } && Panel_Tutorial.Instance != null;

    public virtual void SetParam(string param1, string param2, DesignRow? param3, Action? callback) =>
        (mParam, mParam2, mParam3, this.callback) = (param1, param2, param3, callback);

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
        EventManager.StopListening(this);
        goBackground.OrNone()?.DestroyNow();
        LeaveBackStack();
        PopUpManager.Left(Node);
    }

    /// <summary>Hears the answers or pushes of a message class until the screen is destroyed.</summary>
    protected void Listen<T>(FrameListener listener) where T : IKeyed => EventManager.StartListening<T>(this, listener);

    /// <summary>
    /// Hears the answers or pushes of a message class, whoever asked. An answer ends the wait overlay; why something was refused is told elsewhere.
    /// </summary>
    protected void Listen<T>(Action<T> done, Action<T>? refused = null) where T : IProtocol, IKeyed, new() =>
        Listen<T>((_, frame) => Take(frame, done, refused));

    /// <summary>Sends to the player's continent and takes the answer to this very request, not one that another screen asked for.</summary>
    protected void Ask<T>(IProtocol request, Action<T> done, Action<T>? refused = null, bool wait = true) where T : IProtocol, IKeyed, new()
    {
        Action<byte[]> answered = null!;
        answered = frame =>
        {
            questions.Remove(answered);
            if (this.Alive()) Stage.Guard(this, () => Take(frame, done, refused));
        };
        questions.Add(answered);
        if (wait) ShowWaitMessage(true);
        if (Network.instance is { } network) network.Send(request, answered: answered);
        else EventManager.NoteRequest(request, answered);
    }

    void Take<T>(byte[] frame, Action<T> done, Action<T>? refused) where T : IProtocol, new()
    {
        var message = frame.Read<T>();
        if (message is IAnswer) ShowWaitMessage(false);
        if (message is not IAnswer { Err: not 0 }) done(message);
        else refused?.Invoke(message);
    }

    /// <summary>Sends to the player's continent. Without <paramref name="wait"/> no overlay covers the screen until the answer.</summary>
    protected void Send(IProtocol request, bool wait = true)
    {
        if (wait) ShowWaitMessage(true);
        Network.instance?.Send(request);
    }
}
