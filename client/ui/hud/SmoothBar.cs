namespace Tavrin;

/// <summary>Lets the bar on the same object glide to its value.</summary>
public sealed class SmoothBar : Component
{
    const float Haste = 3;

    UIProgressBar? bar;
    float shown = float.NaN;

    /// <summary>The next value shows at once, as when the bar begins to tell of something else.</summary>
    public void Jump() => shown = float.NaN;

    protected override void OnLateFrame()
    {
        bar ??= Node.Get<UIProgressBar>()!;
        if (bar.Foreground is not UISprite { Destroyed: false } fill) return;
        shown = float.IsNaN(shown) ? bar.Value : shown + (bar.Value - shown) * (1 - MathF.Exp(-Haste * Stage.Clock.RealDelta));
        fill.FillAmount = shown;
    }
}
