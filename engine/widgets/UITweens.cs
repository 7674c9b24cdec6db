namespace Engine;

public enum UIRepeat { Once, Loop, PingPong }

/// <summary>Moves a value of its object between two ends, in game time; switched on and off as a component of templates.</summary>
public abstract class UITween : Component
{
    private float _part, _waited;
    private bool _back;

    public float Duration { get; set; } = 1;
    public float Delay { get; set; }
    public Easing Curve { get; set; } = Ease.Linear;
    public UIRepeat Repeat { get; set; }
    public UIHandlers Finished { get; } = new();

    public void PlayForward() => Play(false);
    public void PlayReverse() => Play(true);

    private void Play(bool back)
    {
        _back = back;
        _waited = 0;
        Enabled = true;
    }

    /// <summary>Back to the first end, without playing.</summary>
    public void ResetToBeginning()
    {
        (_part, _waited, _back) = (0, 0, false);
        Apply(Curve(0));
    }

    protected abstract void Apply(float part);

    /// <summary>Takes what is now as the first end.</summary>
    protected abstract void TakeStart();

    protected static T Begin<T>(Node n, float duration) where T : UITween, new()
    {
        var t = n.GetOrAdd<T>();
        t.Duration = duration;
        t.TakeStart();
        (t._part, t._waited, t._back) = (0, 0, false);
        t.Finished.Clear();
        t.Enabled = true;
        return t;
    }

    protected override void OnFrame()
    {
        float seconds = Stage.Clock.Delta;
        if (_waited < Delay)
        {
            _waited += seconds;
            if (_waited < Delay) return;
            seconds = _waited - Delay;
        }
        float step = Duration > 0 ? seconds / Duration : 1;
        _part = Math.Clamp(_part + (_back ? -step : step), 0, 1);
        Apply(Curve(_part));
        if (_back ? _part > 0 : _part < 1) return;
        if (Repeat == UIRepeat.Loop) _part = _back ? 1 : 0;
        else if (Repeat == UIRepeat.PingPong) _back = !_back;
        else
        {
            Enabled = false;
            Finished.Run(Node);
        }
    }
}

public sealed class UITweenPosition : UITween
{
    public Vector3 From { get; set; }
    public Vector3 To { get; set; }

    public static UITweenPosition Begin(Node n, float duration, Vector3 to)
    {
        var t = Begin<UITweenPosition>(n, duration);
        t.To = to;
        return t;
    }

    protected override void TakeStart() => From = Node.LocalPosition;
    protected override void Apply(float part) => Node.LocalPosition = From + (To - From) * part;
}

public sealed class UITweenScale : UITween
{
    public Vector3 From { get; set; } = Vector3.One;
    public Vector3 To { get; set; } = Vector3.One;

    public static UITweenScale Begin(Node n, float duration, Vector3 to)
    {
        var t = Begin<UITweenScale>(n, duration);
        t.To = to;
        return t;
    }

    protected override void TakeStart() => From = Node.LocalScale;
    protected override void Apply(float part) => Node.LocalScale = From + (To - From) * part;
}

/// <summary>Fades a widget or panel and all that is below it.</summary>
public sealed class UITweenAlpha : UITween
{
    public float From { get; set; } = 1;
    public float To { get; set; } = 1;

    public static UITweenAlpha Begin(Node n, float duration, float to)
    {
        var t = Begin<UITweenAlpha>(n, duration);
        t.To = to;
        return t;
    }

    protected override void TakeStart() => From = UIRect.Of(Node)?.Alpha ?? 1;
    protected override void Apply(float part) => UIRect.Of(Node)?.Alpha = From + (To - From) * part;
}

/// <summary>Runs a bar from one value to another.</summary>
public sealed class UITweenSlider : UITween
{
    public float From { get; set; }
    public float To { get; set; } = 1;

    public static UITweenSlider Begin(Node n, float duration, float to)
    {
        var t = Begin<UITweenSlider>(n, duration);
        t.To = to;
        return t;
    }

    protected override void TakeStart() => From = Node.Get<UIProgressBar>()?.Value ?? 0;
    protected override void Apply(float part) => Node.Get<UIProgressBar>()?.Value = From + (To - From) * part;
}

/// <summary>Plays all tweens of an object (and of those below it) together.</summary>
public sealed class UIPlayTween : Component
{
    /// <summary>None is this object.</summary>
    public Node? Target { get; set; }
    public bool IncludesChildren { get; set; }

    public void Play(bool forward = true)
    {
        var n = Target ?? Node;
        foreach (var t in IncludesChildren ? n.GetAllInChildren<UITween>(true) : n.Components.OfType<UITween>().ToList())
        {
            if (forward) t.PlayForward();
            else t.PlayReverse();
        }
    }
}
