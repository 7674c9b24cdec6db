/*
 * Paints three see-through pictures of light: a glowing frame, a wheel of rays and a dusk veil.
 * Drawings pairs each painter with its name and settings, and the painters run independently of
 * one another. Frame and Evening paint a margin around their real size, and the same constant is
 * passed on as Bleed, so margin and Bleed change together. Frame and rays are white, the veil is
 * dark blue.
 */
namespace Bake;

/// <summary>Light around and behind what a player should be proud of. White, so that screens can tint it.</summary>
public sealed class LightArtist : IArtist
{
    public IEnumerable<string> Sources => ["lights"];

    /// <summary>
    /// Room on each side of the frame's body for the outer half of its strokes and their blur.
    /// </summary>
    private const int Reach = 44;

    public IEnumerable<Drawing> Drawings()
    {
        // The light lies outside the frame that it surrounds.
        yield return new("resources", "lights", "light_frame", Frame) { Bleed = Reach, Border = new(30, 30, 30, 30), Density = 200 };
        yield return new("resources", "lights", "light_rays", Rays) { Density = 200 };
        yield return new("resources", "lights", "light_evening", Evening) { Bleed = Beyond };
    }

    /// <summary>Beyond the window's edges, so that none of them is ever seen.</summary>
    private const int Beyond = 8;

    /// <summary>Dusk over the town while something lies in front of it: clear in the middle, blue towards the edges.</summary>
    private static SKBitmap Evening()
    {
        const int width = 480, height = 270;
        const float clear = 0.22f, dusk = 0.52f;
        var b = new SKBitmap(new SKImageInfo(width + 2 * Beyond, height + 2 * Beyond, SKColorType.Rgba8888, SKAlphaType.Premul));
        for (int y = 0; y < b.Height; y++)
            for (int x = 0; x < b.Width; x++)
            {
                // Measured from the middle to pixel centres, with the window's edges at 1. The
                // margin goes slightly past 1, so the veil simply continues there.
                var from = new Vector2(x + 0.5f - b.Width / 2f, y + 0.5f - b.Height / 2f) / new Vector2(width / 2f, height / 2f);
                float far = Math.Clamp((from.Length() - 0.25f) / 1.05f, 0, 1);
                // Eased at both ends, so no ring shows where the fade starts or stops. Alpha is 56
                // in the middle, about 117 halfway along an edge and 132 in the corners.
                b.SetPixel(x, y, new(8, 22, 84, (byte)(255 * (clear + (dusk - clear) * far * far * (3 - 2 * far)))));
            }
        return b;
    }

    private static SKBitmap Frame()
    {
        const int body = 96, size = body + 2 * Reach;
        var b = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        using var p = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, Color = SKColors.White };
        // The wide, faint glow goes down first and the narrow, brighter one over it.
        foreach (var (width, blur, alpha) in (ReadOnlySpan<(float, float, byte)>)[(26, 13, 150), (10, 4, 230)])
        {
            (p.StrokeWidth, p.Color, p.MaskFilter) = (width, SKColors.White.WithAlpha(alpha), SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur));
            // A stroke is centred on its outline, so the light spreads into the body as well as
            // out of it.
            c.DrawRoundRect(Reach, Reach, body, body, 14, 14, p);
        }
        return b;
    }

    private static SKBitmap Rays()
    {
        const int size = 768, count = 14;
        var b = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        const float mid = size / 2f;
        // The gradient has faded to nothing at the radius where the rays end, which hides their
        // straight outer edges.
        using var p = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new(mid, mid), mid,
                [SKColors.White.WithAlpha(200), SKColors.White.WithAlpha(90), SKColors.White.WithAlpha(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3),
        };
        for (int i = 0; i < count; i++)
        {
            // Each ray has a slot of about 25.7 degrees. Wide rays fill 60 percent of it and
            // narrow ones 34; an even count keeps them alternating all the way round.
            float a = i * MathF.Tau / count, half = MathF.Tau / count * (i % 2 == 0 ? 0.3f : 0.17f);
            using var ray = new SKPathBuilder();
            ray.MoveTo(mid, mid);
            ray.LineTo(mid + mid * MathF.Cos(a - half), mid + mid * MathF.Sin(a - half));
            ray.LineTo(mid + mid * MathF.Cos(a + half), mid + mid * MathF.Sin(a + half));
            ray.Close();
            using var path = ray.Detach();
            c.DrawPath(path, p);
        }
        return b;
    }
}
