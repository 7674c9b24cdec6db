namespace Engine;

/// <summary>
/// The running game: its objects, its clock and the order of one frame. Nothing here is static, so that tests can run
/// several stages side by side.
/// </summary>
public sealed partial class Stage
{
    private List<Component> _starting = [], _due = [];
    private readonly List<Component> _running = [];
    private readonly List<Node> _destroying = [];
    private readonly List<Component> _removing = [];
    private readonly List<Component> _batch = [];
    private bool _changed, _shown;

    internal Walk<Node> Nodes { get; } = new();
    internal Walk<Component> Components { get; } = new();

    /// <param name="canvas">None plays without drawing.</param>
    /// <param name="earlier">A stage that played on the same canvas and has ended; its pictures and letters are taken over.</param>
    public Stage(Canvas? canvas = null, DateTime? startTime = null, Stage? earlier = null)
    {
        Assets = earlier?.Assets ?? new AssetStore(canvas ?? new NoCanvas());
        Text = earlier?.Text ?? new TextPainter(Assets.Canvas, new Fonts());
        Clock = new Clock(startTime);
        Keyboard = new Keyboard(Clipboard);
        Services = new Services(this);
        Routines = new RoutineRunner(Clock);
        Tweens = new Tweens(Clock);
        Scenes = new Scenes(this);
        World = new WorldRenderer(this);
        AddDrawing(0, World.Draw);
        UI = new UISystem(this);
    }

    public Clock Clock { get; }
    public AssetStore Assets { get; }
    public Pointer Pointer { get; } = new();
    public Keyboard Keyboard { get; }
    public Clipboard Clipboard { get; } = new();
    /// <summary>Whether the game fills the screen; null without a window that could.</summary>
    public FullScreen? FullScreen { get; set; }
    public Speaker Speaker { get; } = new();
    public Services Services { get; }
    public RoutineRunner Routines { get; }
    public Tweens Tweens { get; }
    public Scenes Scenes { get; }
    /// <summary>Cameras and everything they draw.</summary>
    public WorldRenderer World { get; }
    public Random Random { get; set; } = new();

    /// <summary>Set before the destroy hooks of a closing game run.</summary>
    public bool Quitting { get; private set; }

    /// <summary>True while a template is being put together: hooks wait until the whole copy stands.</summary>
    internal bool Building { get; set; }

    /// <summary>Work of the platform at the start of a frame: pointer and keys, finished downloads, received data.</summary>
    public event Action? Input;
    /// <summary>Layout requests of widgets; runs after the late hooks and again at the end of the frame.</summary>
    public event Action? Layout;

    /// <summary>Children of this object came, went or changed places; what is drawn is gathered again.</summary>
    internal void AnnounceTree(Node parent)
    {
        World.DrawnChanged();
        if (!Building) UI.TreeChanged(parent);
    }

    /// <summary>
    /// Something that components show may have changed: all that are shown refresh before this frame is drawn, however often
    /// it is called. Every click calls it too.
    /// </summary>
    public void Refresh() => _changed = true;

    /// <summary>Runs one frame without drawing it.</summary>
    public void Step(float seconds)
    {
        int steps = Clock.Advance(seconds);
        Routines.BeginFrame();
        RunMainThreadWork();
        Assets.TakePrepared();
        Services.Notifications.Frame();
        RunStarts();
        Input?.Invoke();
        World.Touches.Frame();
        for (int i = 0; i < steps; i++)
        {
            Run(Component.Hook.FixedStep, static c => c.RunFixedStep());
            Routines.FixedStep();
        }
        Run(Component.Hook.Frame, static c => c.RunFrame());
        Routines.Frame();
        RunRefreshes();
        Tweens.Frame();
        Run(Component.Hook.Animation, static c => ((IAnimated)c).Animate(c.Stage.Clock.Delta));
        Run(Component.Hook.LateFrame, static c => c.RunLateFrame());
        Layout?.Invoke();
        Routines.FrameEnd();
        Layout?.Invoke();
        RunDestroys();
        Scenes.Advance();
        RunDestroys();
        Pointer.EndFrame();
    }

    private void RunStarts()
    {
        if (_starting.Count == 0) return;
        (_starting, _due) = (_due, _starting);
        foreach (var c in _due) c.StartIfRunning();
        _due.Clear();
    }

    /// <summary>A component that comes into sight refreshes alone.</summary>
    internal void RefreshShown(Component c) => _shown |= c.Stale = (c.Hooks & Component.Hook.Refresh) != 0;

    private void RunRefreshes()
    {
        if (!_changed && !_shown) return;
        bool all = _changed;
        _changed = _shown = false;
        Run(Component.Hook.Refresh, all ? static c => c.RunRefresh() : static c => { if (c.Stale) c.RunRefresh(); });
    }

    private void Run(Component.Hook hook, Action<Component> call)
    {
        _batch.Clear();
        foreach (var c in _running) if ((c.Hooks & hook) != 0) _batch.Add(c);
        for (int i = 0; i < _batch.Count; i++)
        {
            var c = _batch[i];
            if (!c.Running || !c.Started || c.Destroyed) continue;
            Guard(c, call);
        }
        _batch.Clear();
        if (hook == Component.Hook.LateFrame)
            _running.RemoveAll(static c => { bool gone = !c.Running || c.Destroyed; if (gone) c.Registered = false; return gone; });
    }

    internal void Register(Component c)
    {
        if (c.Hooks == Component.Hook.None || c.Registered) return;
        c.Registered = true;
        _running.Add(c);
    }

    internal void QueueStart(Component c) => _starting.Add(c);
    internal void DestroyAtFrameEnd(Node n) => _destroying.Add(n);
    internal void RemoveAtFrameEnd(Component c) => _removing.Add(c);

    private void RunDestroys()
    {
        for (int i = 0; i < _removing.Count; i++) _removing[i].RemoveNow();
        _removing.Clear();
        for (int i = 0; i < _destroying.Count; i++) _destroying[i].FinishDestroy();
        _destroying.Clear();
    }

    /// <summary>Runs game code: an exception is logged and ends that call only. False when it failed.</summary>
    public bool Guard(object owner, Action call)
    {
        try
        {
            call();
            return true;
        }
        catch (Exception e)
        {
            Report(owner, e);
            return false;
        }
    }

    /// <summary>The same without making a delegate for each call.</summary>
    public void Guard<T>(object owner, Action<T> call, T given)
    {
        try { call(given); }
        catch (Exception e) { Report(owner, e); }
    }

    internal void Guard(Component c, Action<Component> hook) => Guard(c, hook, c);

    /// <summary>Every exception caught from game code; tests fail on them.</summary>
    public event Action<Exception>? Failed;

    internal void Report(object owner, Exception e)
    {
        string where = owner is Component c ? $"{c.GetType().Name} on {c.Node.Name}" : owner.ToString() ?? "";
        Log.Error($"{where}: {e}");
        Failed?.Invoke(e);
    }

    public void Pause(bool paused)
    {
        foreach (var c in AllComponents()) Guard(c, paused ? static c => c.Pause(true) : static c => c.Pause(false));
    }

    /// <summary>Ends the game: quit hooks, then every destroy hook.</summary>
    public void Quit()
    {
        if (Quitting) return;
        Quitting = true;
        foreach (var c in AllComponents()) Guard(c, static c => c.Quit());
        foreach (var n in _roots.ToArray()) n.DestroyNow();
        RunDestroys();
    }
}
