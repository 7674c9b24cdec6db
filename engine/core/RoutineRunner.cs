/*
 * Keeps waiting routines and timed calls in two lists and resumes them when due. Stage.Step drives
 * it in a fixed order: BeginFrame, FixedStep for each fixed step, Frame after the frame hooks,
 * FrameEnd after layout. A routine is listed only while it waits: Run takes it out before
 * advancing it, and Park puts it back if it goes on.
 */
namespace Engine;

/// <summary>Advances routines and delayed calls at their points of the frame.</summary>
public sealed class RoutineRunner(Clock clock)
{
    private sealed class DelayedCall(Component owner, Action action, double due, float every)
    {
        public readonly Component Owner = owner;
        public readonly Action Action = action;
        public readonly float Every = every;
        public double Due = due;
        public bool Cancelled;
    }

    private readonly List<Routine> _routines = [];
    private readonly List<DelayedCall> _calls = [];
    private readonly List<Routine> _ready = [];
    private long _frame;

    internal void Start(Routine r)
    {
        if (r.Advance()) Park(r);
    }

    private void Park(Routine r)
    {
        r.Due = r.Waiting.What switch
        {
            Wait.Kind.Seconds => clock.Time + r.Waiting.Time,
            Wait.Kind.RealSeconds => clock.RealTime + r.Waiting.Time,
            _ => 0,
        };
        // Frame resumes only what was parked in an earlier frame: a routine parked in frame 7 goes
        // on in frame 8 at the soonest, even after a wait of zero seconds.
        r.ParkedAt = _frame;
        _routines.Add(r);
    }

    internal void BeginFrame() => _frame++;

    internal void Frame()
    {
        // The count is taken first, so a call added by an action waits for the next frame.
        for (int i = 0, n = _calls.Count; i < n; i++)
        {
            var c = _calls[i];
            if (c.Cancelled || Now < c.Due) continue;
            if (c.Owner.Destroyed || c.Owner.Node.Leaving) { c.Cancelled = true; continue; }
            // Counting from the old due time avoids drift, and Max drops a backlog: due at 1.0,
            // every 0.5, run at 3.0 gives 3.0, not 1.5.
            if (c.Every > 0) c.Due = Math.Max(c.Due + c.Every, clock.Time);
            else c.Cancelled = true;
            c.Owner.Stage.Guard(c.Owner, c.Action);
        }
        _calls.RemoveAll(static c => c.Cancelled || c.Owner.Destroyed);
        Run(static (r, k) => r.ParkedAt < k._frame && r.Waiting.What switch
        {
            Wait.Kind.Frame => true,
            Wait.Kind.Seconds => k.Now >= r.Due,
            Wait.Kind.RealSeconds => k.RealNow >= r.Due,
            Wait.Kind.Until => k.Ask(r),
            _ => false,
        });
    }

    internal void FixedStep() => Run(static (r, _) => r.Waiting.What == Wait.Kind.FixedStep);

    internal void FrameEnd() => Run(static (r, _) => r.Waiting.What == Wait.Kind.FrameEnd);

    // Frame times add up with small errors; a wait of five frames must not take six.
    private const double Tolerance = 1e-4;
    private double Now => clock.Time + Tolerance;
    private double RealNow => clock.RealTime + Tolerance;

    private bool Ask(Routine r)
    {
        try { return r.Waiting.Done!(); }
        catch (Exception e)
        {
            r.Owner.Stage.Report(r.Owner, e);
            r.Stop();
            return false;
        }
    }

    private void Run(Func<Routine, RoutineRunner, bool> due)
    {
        // Picking, removing and advancing are separate passes, because a resumed routine may park
        // again or start others, which adds to this list.
        int n = _routines.Count;
        if (n == 0) return;
        for (int i = 0; i < n; i++)
        {
            var r = _routines[i];
            if (!r.Ended && due(r, this)) { _ready.Add(r); r.Ready = true; }
        }
        _routines.RemoveAll(static r => r.Ended || r.Ready);
        foreach (var r in _ready)
        {
            r.Ready = false;
            if (r.Advance()) Park(r);
        }
        _ready.Clear();
    }

    internal void Call(Component owner, Action action, float first, float every) =>
        _calls.Add(new(owner, action, clock.Time + first, every));

    internal void Cancel(Component owner, Action? action)
    {
        // Only marks, since an action may cancel while Frame goes through the list; null matches
        // every action of the owner.
        foreach (var c in _calls) if (c.Owner == owner && (action == null || c.Action == action)) c.Cancelled = true;
    }
}
