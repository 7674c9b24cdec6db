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

    /// <summary>Plays from the start once more, with no handlers left from before.</summary>
    protected void Restart()
    {
        (_part, _waited, _back) = (0, 0, false);
        Finished.Clear();
        Enabled = true;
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

/// <summary>The part that depends on what is moved.</summary>
public abstract class UITween<T> : UITween
{
    public T From { get; set; } = default!;
    public T To { get; set; } = default!;

    /// <summary>The value on the object now.</summary>
    protected abstract T Value { get; set; }
    protected abstract T Mix(T a, T b, float part);
    protected override void Apply(float part) => Value = Mix(From, To, part);

    internal void Begin(float seconds, T to)
    {
        (Duration, From, To) = (seconds, Value, to);
        Restart();
    }
}

/// <summary>Begins a tween from what an object's value is now; its delay, curve and handlers can then be set.</summary>
public static class UITweens
{
    public static UITweenPosition Move(Node n, float seconds, Vector3 to) => Begin<UITweenPosition, Vector3>(n, seconds, to);
    public static UITweenScale Scale(Node n, float seconds, Vector3 to) => Begin<UITweenScale, Vector3>(n, seconds, to);
    public static UITweenAlpha Fade(Node n, float seconds, float to) => Begin<UITweenAlpha, float>(n, seconds, to);
    public static UITweenSlider Fill(Node n, float seconds, float to) => Begin<UITweenSlider, float>(n, seconds, to);

    private static TTween Begin<TTween, T>(Node n, float seconds, T to) where TTween : UITween<T>, new()
    {
        var t = n.GetOrAdd<TTween>();
        t.Begin(seconds, to);
        return t;
    }
}

public sealed class UITweenPosition : UITween<Vector3>
{
    protected override Vector3 Value { get => Node.LocalPosition; set => Node.LocalPosition = value; }
    protected override Vector3 Mix(Vector3 a, Vector3 b, float part) => a + (b - a) * part;
}

public sealed class UITweenScale : UITween<Vector3>
{
    protected override Vector3 Value { get => Node.LocalScale; set => Node.LocalScale = value; }
    protected override Vector3 Mix(Vector3 a, Vector3 b, float part) => a + (b - a) * part;
}

/// <summary>Fades a widget or panel and all that is below it.</summary>
public sealed class UITweenAlpha : UITween<float>
{
    protected override float Value { get => UIRect.Of(Node)?.Alpha ?? 1; set => UIRect.Of(Node)?.Alpha = value; }
    protected override float Mix(float a, float b, float part) => a + (b - a) * part;
}

/// <summary>Runs a bar from one value to another.</summary>
public sealed class UITweenSlider : UITween<float>
{
    protected override float Value { get => Node.Get<UIProgressBar>()?.Value ?? 0; set => Node.Get<UIProgressBar>()?.Value = value; }
    protected override float Mix(float a, float b, float part) => a + (b - a) * part;
}
