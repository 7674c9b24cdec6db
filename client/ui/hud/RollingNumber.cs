namespace Tavrin;

/// <summary>A label whose number runs to its new value instead of jumping.</summary>
public sealed class RollingNumber : Component
{
    const float Haste = 7;

    double shown = double.NaN;
    long target;

    /// <summary>How the number is written.</summary>
    public Func<long, string> Format { get; set; } = Common.ConvertCommaNumber;

    public void Set(long value)
    {
        target = value;
        if (!double.IsNaN(shown)) return;
        shown = value;
        Write();
    }

    protected override void OnFrame()
    {
        if (double.IsNaN(shown) || shown == target) return;
        shown += (target - shown) * (1 - Math.Exp(-Haste * Stage.Clock.RealDelta));
        if (Math.Abs(target - shown) < 0.5) shown = target;
        Write();
    }

    void Write() => Node.Get<UILabel>()?.Text = Format((long)Math.Round(shown));
}
