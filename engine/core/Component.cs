using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// Behaviour of a node. Hooks run on the main thread: wake inside creation, start on the next frame after the creator
/// has configured the component, then steps and frames while it is shown.
/// </summary>
public abstract partial class Component
{
    [Flags]
    internal enum Hook { None = 0, FixedStep = 1, Frame = 2, LateFrame = 4, Animation = 8, Refresh = 16 }

    private static readonly ConcurrentDictionary<Type, Hook> s_hooks = new();

    private bool _awake, _started, _enabled = true, _running, _finishing;

    /// <summary>The object this component sits on.</summary>
    public Node Node { get; private set; } = null!;

    public Stage Stage => Node.Stage;
    public bool Destroyed { get; private set; }
    public bool Started => _started;

    /// <summary>Switches the component off without hiding its object.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (_awake && !Destroyed) SetRunning(value && Node.ActiveInTree);
        }
    }

    /// <summary>Enabled, on a shown object, and awake.</summary>
    public bool Running => _running;

    /// <summary>Once, when the object is first shown: inside the call that creates it.</summary>
    protected virtual void OnWake() { }
    /// <summary>Each time it becomes active.</summary>
    protected virtual void OnEnable() { }
    /// <summary>Once, on the frame after creation, when the creator has set it up.</summary>
    protected virtual void OnStart() { }
    protected virtual void OnFixedStep() { }
    protected virtual void OnFrame() { }
    protected virtual void OnLateFrame() { }
    /// <summary>
    /// Brings all it shows up to date: when it has started, when it is shown again, and in every frame in which
    /// <see cref="Stage.Refresh"/> was called.
    /// </summary>
    protected virtual void OnRefresh() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }
    /// <summary>The machine went to sleep (true) or woke (false).</summary>
    protected virtual void OnPause(bool paused) { }
    protected virtual void OnQuit() { }

    /// <summary>Destroyed: whoever did something for it as long as it lived stops now.</summary>
    public event Action<Component>? Ended;

    internal Hook Hooks { get; private set; }
    internal bool Registered;
    /// <summary>Shown since it last refreshed.</summary>
    internal bool Stale;

    internal void Attach(Node node)
    {
        Node = node;
        Hooks = s_hooks.GetOrAdd(GetType(), FindHooks);
        Stage.Count(this, 1);
    }

    private static Hook FindHooks(Type type)
    {
        Hook Has(string method, Hook hook) =>
            type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component) ? hook : Hook.None;
        return Has(nameof(OnFixedStep), Hook.FixedStep) | Has(nameof(OnFrame), Hook.Frame)
            | Has(nameof(OnLateFrame), Hook.LateFrame) | Has(nameof(OnRefresh), Hook.Refresh)
            | (typeof(IAnimated).IsAssignableFrom(type) ? Hook.Animation : Hook.None);
    }

    /// <summary>Wakes, enables or disables the component as its object is now shown or hidden.</summary>
    internal void FollowNode()
    {
        if (Destroyed) return;
        bool shown = Node.ActiveInTree;
        if (shown && !_awake)
        {
            _awake = true;
            Stage.Guard(this, static c => c.OnWake());
            shown = Node.ActiveInTree;
        }
        SetRunning(_enabled && shown);
    }

    private void SetRunning(bool running)
    {
        if (_running == running || !_awake) return;
        _running = running;
        if (this is Renderer or Camera or Collider) Stage.World.DrawnChanged();
        if (this is UIRect or UITouchArea or UILayoutGroup) Stage.UI.DrawnChanged(this);
        if (running)
        {
            Stage.Register(this);
            if (!_started) Stage.QueueStart(this);
            else Stage.RefreshShown(this);
            Stage.Guard(this, static c => c.OnEnable());
        }
        else
        {
            if (!Node.ActiveInTree) StopAllRoutines();
            Stage.Guard(this, static c => c.OnDisable());
        }
    }

    /// <summary>Runs the start hook when due; an object hidden meanwhile is queued again when it is shown.</summary>
    internal void StartIfRunning()
    {
        if (_started || !_running) return;
        _started = true;
        Stage.RefreshShown(this);
        Stage.Guard(this, static c => c.OnStart());
    }

    internal void RunFixedStep() => OnFixedStep();
    internal void RunFrame() => OnFrame();
    internal void RunLateFrame() => OnLateFrame();

    internal void RunRefresh()
    {
        Stale = false;
        OnRefresh();
    }

    internal void Pause(bool paused) => OnPause(paused);
    internal void Quit() => OnQuit();

    /// <summary>Removes this component alone, at once; the object stays.</summary>
    public void RemoveNow()
    {
        if (_finishing) return;
        FinishDestroy();
        Node.Forget(this);
    }

    /// <summary>Removes this component alone at the end of the frame.</summary>
    public void RemoveLater() => Stage.RemoveAtFrameEnd(this);

    internal void FinishDestroy()
    {
        if (_finishing) return;
        _finishing = true;
        SetRunning(false);
        StopAllRoutines();
        if (_awake) Stage.Guard(this, static c => c.OnDestroy());
        Destroyed = true;
        Stage.Count(this, -1);
        if (Ended is { } ended) Stage.Guard(this, ended);
    }
}
