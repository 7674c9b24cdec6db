/*
 * Keeps a running average of the frame time and draws it as milliseconds and frames per second
 * while the FRAMETIME option is not 0.
 */
namespace Tavrin;

/// <summary>How long frames take, for whoever reports a slow machine. A setting shows it.</summary>
public sealed class FPSDisplay : Manager<FPSDisplay>
{
    const float Smoothing = 0.1f, Top = 500;

    static readonly TextStyle style = new() { Size = Canvas.Height * 4 / 100, Effect = TextEffect.Outline, EffectDistance = new(2, 1) };

    float deltaTime;
    TextLayout? text;

    protected override void Begin() => Stage.AddDrawing(int.MaxValue, Draw);

    protected override void OnFrame()
    {
        // Each frame moves the average a tenth of the way: from 0.020 a frame of 0.120 gives
        // 0.030. This runs before the option is checked, so the average is current when the
        // display is switched on.
        deltaTime += (Stage.Clock.RealDelta - deltaTime) * Smoothing;
        if (Common.instance.FRAMETIME == 0) return;
        text ??= new(Stage.Text.Fonts);
        text.Set($"{deltaTime * 1000:0.0} ms ({1 / Math.Max(deltaTime, 0.0001f):0} fps)", style);
    }

    void Draw(Canvas canvas)
    {
        if (text != null && Common.instance.FRAMETIME != 0) Stage.Text.Draw(text, new(0, Top));
    }

    protected override void OnDestroy()
    {
        if (IsFirst) Stage.RemoveDrawing(Draw);
    }
}
