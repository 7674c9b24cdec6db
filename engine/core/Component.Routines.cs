using System.Collections.Concurrent;

namespace Engine;

/// <summary>Timed routines and delayed calls. They end with the object, and when it is hidden.</summary>
public abstract partial class Component
{
    private List<Routine>? _routines;

    /// <summary>Starts a routine; its first stretch runs inside this call. Its name is the method's name.</summary>
    public Routine? StartRoutine(IEnumerator<Wait> steps)
    {
        if (Destroyed || !Node.ActiveInTree)
        {
            Log.Warning($"{GetType().Name} on {Node.Name}: no routine is started on a hidden object");
            return null;
        }
        var r = new Routine(this, steps);
        (_routines ??= []).Add(r);
        Stage.Routines.Start(r);
        return r;
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>Stops every running instance of the method of that name on this component.</summary>
    public void StopRoutine(string name)
    {
        if (_routines == null) return;
        foreach (var r in _routines.ToArray()) if (r.Name == name) r.Stop();
    }

    public void StopAllRoutines()
    {
        if (_routines == null) return;
        foreach (var r in _routines.ToArray()) r.Stop();
    }

    internal void Forget(Routine r) => _routines?.Remove(r);

    /// <summary>Calls once after a time; cancelled with <see cref="CancelCalls"/> and when destroyed, not when hidden.</summary>
    public void CallLater(Action action, float seconds) => Stage.Routines.Call(this, action, seconds, 0);

    /// <summary>Calls after a first delay and then again and again.</summary>
    public void CallRepeatedly(Action action, float first, float every) => Stage.Routines.Call(this, action, first, every);

    /// <param name="action">None cancels all of this component's calls.</param>
    public void CancelCalls(Action? action = null) => Stage.Routines.Cancel(this, action);
}

/// <summary>What a routine waits for before it goes on.</summary>
public readonly struct Wait
{
    internal enum Kind { Frame, FrameEnd, FixedStep, Seconds, RealSeconds, Until }

    internal readonly Kind What;
    internal readonly float Time;
    internal readonly Func<bool>? Done;

    private Wait(Kind what, float time = 0, Func<bool>? done = null) => (What, Time, Done) = (what, time, done);

    public static Wait Frame => default;
    public static Wait FrameEnd => new(Kind.FrameEnd);
    public static Wait FixedStep => new(Kind.FixedStep);
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);
    public static Wait RealSeconds(float seconds) => new(Kind.RealSeconds, seconds);
    /// <summary>Looked at once a frame.</summary>
    public static Wait Until(Func<bool> done) => new(Kind.Until, 0, done);

    public static implicit operator Wait(Routine? routine) => Until(() => routine == null || routine.Ended);
    public static implicit operator Wait(Operation operation) => Until(() => operation.Done);
}

/// <summary>A running timed routine.</summary>
public sealed class Routine
{
    private static readonly ConcurrentDictionary<Type, string> s_names = new();
    private readonly IEnumerator<Wait> _steps;
    private bool _inside;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        _steps = steps;
        Name = s_names.GetOrAdd(steps.GetType(), static t => MethodName(t.Name));
    }

    /// <summary>The compiler names the class of an iterator &lt;Method&gt;d__N.</summary>
    private static string MethodName(string type)
    {
        int end = type.IndexOf('>');
        return type.StartsWith('<') && end > 1 ? type[1..end] : type;
    }

    public Component Owner { get; }
    public string Name { get; }
    public bool Ended { get; private set; }
    internal Wait Waiting;
    internal double Due;
    internal long ParkedAt;
    internal bool Ready;

    internal bool Advance()
    {
        if (Ended) return false;
        bool more = false;
        _inside = true;
        try { more = _steps.MoveNext(); }
        catch (Exception e) { Owner.Stage.Report(Owner, e); }
        _inside = false;
        if (Ended) _steps.Dispose();
        else if (!more) Stop();
        else Waiting = _steps.Current;
        return !Ended;
    }

    public void Stop()
    {
        if (Ended) return;
        Ended = true;
        Owner.Forget(this);
        // One that stops itself runs on to its next wait first.
        if (!_inside) _steps.Dispose();
    }
}

/// <summary>Something that takes several frames, such as a scene load or a download.</summary>
public class Operation
{
    public bool Done { get; protected internal set; }
    public float Progress { get; protected internal set; }
    public string? Error { get; protected internal set; }
}
