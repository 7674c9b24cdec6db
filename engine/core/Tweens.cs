/*
 * Changes values over time through a callback that gets the eased share of the way. Tweens.Run
 * lists a new Tween, the caller chains its settings, and Stage.Step calls Tweens.Frame once a
 * frame to hand each tween the game or real time. Ending and cancelling only set flags; ended
 * tweens leave the list after the loop.
 */
namespace Engine;

/// <summary>A value moved over time. Ends with its object; cancelling runs no completion.</summary>
public sealed class Tween
{
    internal Node Owner = null!;
    internal Action<float> Apply = null!;
    /// <summary>
    /// On the clock the tween runs on; NaN after a switch to real time, until the first frame fills
    /// it in.
    /// </summary>
    internal double Begin;
    internal float Duration;
    internal bool Cancelled;

    private Easing _ease = Engine.Ease.Linear;
    private float _delay;
    private bool _destroy;
    private Action? _done;
    private Action<float>? _step;

    internal bool Real { get; private set; }
    public bool Ended { get; private set; }

    public Tween Ease(Easing ease) { _ease = ease; return this; }
    public Tween Delay(float seconds) { _delay = seconds; return this; }
    /// <summary>Runs on real time instead of game time.</summary>
    public Tween RealTime() { Real = true; Begin = double.NaN; return this; }
    /// <summary>
    /// Gets the share before easing. A second call replaces the first, while OnDone adds up.
    /// </summary>
    public Tween OnStep(Action<float> step) { _step = step; return this; }
    /// <summary>Called once at the end; it may destroy the object.</summary>
    public Tween OnDone(Action done) { _done += done; return this; }
    public Tween DestroyWhenDone() { _destroy = true; return this; }
    public void Cancel() => Cancelled = Ended = true;

    internal void Frame(double now)
    {
        if (double.IsNaN(Begin)) Begin = now;
        double t = now - Begin - _delay;
        if (t < 0) return;
        // Begun at 10 with a delay of 0.5 and a duration of 2, at 11.5 this is 1 / 2 = 0.5. No
        // duration means the end at once, without dividing by zero.
        float part = Duration <= 0 ? 1 : (float)Math.Min(1, t / Duration);
        Apply(_ease(part));
        _step?.Invoke(part);
        // Checked after both callbacks, since either may cancel, even in the last frame.
        if (part < 1 || Cancelled) return;
        Ended = true;
        _done?.Invoke();
        if (_destroy && !Owner.Destroyed) Owner.Destroy();
    }
}

/// <summary>All running tweens of a stage.</summary>
public sealed class Tweens(Clock clock)
{
    private readonly List<Tween> _all = [];

    public Tween Run(Node owner, float seconds, Action<float> apply)
    {
        var t = new Tween { Owner = owner, Apply = apply, Duration = seconds, Begin = clock.Time };
        _all.Add(t);
        return t;
    }

    public Tween MoveLocal(Node n, Vector3 to, float seconds)
    {
        // Read when first applied, so after a delay the move begins where the object is by then.
        Vector3? from = null;
        return Run(n, seconds, t => n.LocalPosition = Mix(from ??= n.LocalPosition, to, t));
    }

    public Tween Move(Node n, Vector3 to, float seconds)
    {
        Vector3? from = null;
        return Run(n, seconds, t => n.Position = Mix(from ??= n.Position, to, t));
    }

    public Tween MoveLocalX(Node n, float x, float seconds)
    {
        float? from = null;
        // The other axes are read anew each time, so tweens of X and Y can run together. From 2 to
        // 6 at 0.25 gives 3.
        return Run(n, seconds, t => n.LocalPosition = n.LocalPosition with { X = (from ??= n.LocalPosition.X) + (x - from.Value) * t });
    }

    public Tween MoveLocalY(Node n, float y, float seconds)
    {
        float? from = null;
        return Run(n, seconds, t => n.LocalPosition = n.LocalPosition with { Y = (from ??= n.LocalPosition.Y) + (y - from.Value) * t });
    }

    public Tween Scale(Node n, Vector3 to, float seconds)
    {
        Vector3? from = null;
        return Run(n, seconds, t => n.LocalScale = Mix(from ??= n.LocalScale, to, t));
    }

    /// <summary>Along a curve through a start, two pulling points and an end, in world places.</summary>
    /// <param name="turn">Turns the object's right side along the path.</param>
    public Tween MoveBezier(Node n, Vector3 a, Vector3 b, Vector3 c, Vector3 d, float seconds, bool turn = false) => Run(n, seconds, t =>
    {
        float u = 1 - t;
        var p = u * u * u * a + 3 * u * u * t * b + 3 * u * t * t * c + t * t * t * d;
        // The slope of the curve at t, which gives the direction of travel.
        var way = 3 * u * u * (b - a) + 6 * u * t * (c - b) + 3 * t * t * (d - c);
        n.Position = p;
        // Degrees about Z: a way straight up (0, 1) gives 90. Without a direction, as at the start
        // when a equals b, the angles stay.
        if (turn && way.LengthSquared() > 0) n.Angles = new(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
    });

    /// <summary>
    /// The share is not clamped: an easing that returns 1.1 goes a tenth past b.
    /// </summary>
    private static Vector3 Mix(Vector3 a, Vector3 b, float t) => a + (b - a) * t;

    public void CancelAll(Node owner)
    {
        foreach (var t in _all) if (t.Owner == owner) t.Cancel();
    }

    public void CancelAll()
    {
        foreach (var t in _all) t.Cancel();
    }

    internal void Frame()
    {
        // Tweens added by a callback are past this count and first run in the next frame.
        for (int i = 0, n = _all.Count; i < n; i++)
        {
            var t = _all[i];
            if (t.Ended) continue;
            if (t.Owner.Leaving)
            {
                t.Cancel();
                continue;
            }
            try { t.Frame(t.Real ? clock.RealTime : clock.Time); }
            catch (Exception e)
            {
                // Ends the tween, so a failing callback is reported once and not in every frame.
                t.Cancel();
                t.Owner.Stage.Report(t.Owner, e);
            }
        }
        _all.RemoveAll(static t => t.Ended);
    }
}
