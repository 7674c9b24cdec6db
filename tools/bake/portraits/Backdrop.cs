/*
 * Paints what lies behind a hero and, later, the light that falls over the finished figure. Draw
 * covers the whole canvas with an opaque wall and so has to come before the figure; Light blends
 * over what is already there and has to come after it. Both go by the worth of the look: above 1
 * there are rays, at 3 also the sun and the sparks. The head point is the centre of wall, rays and
 * sun, and the seed settles strokes and sparks.
 */
namespace Bake;

/// <summary>What a hero stands before: a painted wall, for rare ones light from behind, for legends a golden sun of their trade.</summary>
public sealed class Backdrop(HeroLook look, uint seed, SKPoint head, int width, int height)
{
    private static readonly SKColor s_gold = new(255, 214, 110), s_cream = new(255, 240, 205), s_plum = new(24, 10, 36);

    private static SKColor Colour(Vector3 linear) => new(Channel(linear.X), Channel(linear.Y), Channel(linear.Z));
    /// <summary>
    /// From linear light to a screen value: 0.5 becomes 186. The clamp comes first, because a
    /// negative number has no such power and one above 1 would not fit the byte.
    /// </summary>
    private static byte Channel(float v) => (byte)(255 * MathF.Pow(Math.Clamp(v, 0, 1), 1 / 2.2f));

    public void Draw(SKCanvas c)
    {
        var cloth = look.Cloth;
        // From the head outward: lit cloth with some warmth added, plain cloth about halfway,
        // shaded cloth at the rim and beyond it.
        SKColor[] tones = [Colour(cloth.LightRgb * 0.6f + new Vector3(0.14f, 0.11f, 0.06f)), Colour(cloth.BaseRgb * 0.5f), Colour(cloth.ShadeRgb * 0.42f)];
        using var wall = new SKPaint { Shader = SKShader.CreateRadialGradient(head, height * 0.8f, tones, [0, 0.48f, 1], SKShaderTileMode.Clamp) };
        c.DrawRect(0, 0, width, height, wall);
        Brushwork(c);
        if (look.Worth > 1) Rays(c, look.Worth == 3 ? s_gold : s_cream, look.Worth == 3 ? (byte)120 : (byte)60);
        if (look.Worth == 3) Sun(c);
        // Clear up to 55 percent of the radius, then darkening toward the corners. It comes last
        // so that rays and sun sink into the dark as well.
        using var corners = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(width / 2f, height * 0.45f), height * 0.72f,
            [s_plum.WithAlpha(0), s_plum.WithAlpha(0), s_plum.WithAlpha(150)], [0, 0.55f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(0, 0, width, height, corners);
    }

    /// <summary>Broad soft strokes, lighter toward the sun.</summary>
    private void Brushwork(SKCanvas c)
    {
        var r = new Rng(seed);
        using var q = new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7) };
        for (int i = 0; i < 60; i++)
        {
            float x = r.Next() * width, y = r.Next() * height;
            // The further down and right a stroke lies, the larger the random number it needs to
            // become cream: near the top left nearly any will do, in the middle about half, at the
            // bottom right hardly one.
            q.Color = (r.Next() * (width + height) > x + y ? s_cream : s_plum).WithAlpha(24);
            c.Save();
            // Moving before turning lets each oval spin about its own middle rather than about the
            // corner of the canvas.
            c.Translate(x, y);
            c.RotateDegrees(-38 + r.Jitter(16));
            c.DrawOval(0, 0, width * r.Range(0.08f, 0.26f), width * r.Range(0.012f, 0.045f), q);
            c.Restore();
        }
    }

    private void Rays(SKCanvas c, SKColor colour, byte strength)
    {
        const int rays = 18;
        using var outline = new SKPathBuilder();
        for (int i = 0; i < rays; i++)
        {
            // Eighteen rays stand 20 degrees apart, the 0.2 turning the first by 4 degrees. Broad
            // and narrow ones take turns, which closes evenly round the circle only while their
            // number is even.
            float a = (i + 0.2f) * MathF.Tau / rays, half = i % 2 == 0 ? 0.085f : 0.045f;
            outline.MoveTo(head);
            outline.LineTo(head.X + MathF.Cos(a - half) * height, head.Y + MathF.Sin(a - half) * height);
            outline.LineTo(head.X + MathF.Cos(a + half) * height, head.Y + MathF.Sin(a + half) * height);
            outline.Close();
        }
        // The light is gone at three quarters of the height, before the rays end, so their blunt
        // ends don't show.
        using var fading = SKShader.CreateRadialGradient(head, height * 0.75f, [colour.WithAlpha(strength), colour.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var q = new SKPaint
        {
            IsAntialias = true, BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5), Shader = fading
        };
        using var path = outline.Detach();
        c.DrawPath(path, q);
    }

    /// <summary>A golden ring like the sun on a banner. Around it: flames for fighters, laurel for archers, stars for mages, cogs for engineers.</summary>
    private void Sun(SKCanvas c)
    {
        float r = width * 0.4f;
        // For kind 3 the count has to stay even, or two stars would meet where the circle closes.
        int count = look.Kind == 4 ? 22 : 32;
        using var outline = new SKPathBuilder();
        for (int i = 0; i < count; i++)
        {
            // Turn counts in steps from one ornament to the next, far in radii of the ring: P(0.5,
            // 1.2) lies half a step on and a fifth outside the ring.
            SKPoint P(float turn, float far)
            {
                float a = (i + turn) * MathF.Tau / count; return new(head.X + MathF.Cos(a) * r * far,
                head.Y + MathF.Sin(a) * r * far);
            }
            // Each list is a starting point followed by pairs of bend and end, so its length must
            // be odd: five points give two curves, nine give the four hollow sides of a star.
            SKPoint[] points = look.Kind switch
            {
                2 => [P(-0.6f, 1.03f), P(-0.5f, 1.2f), P(0.5f, 1.27f), P(0.45f, 1.08f), P(-0.6f, 1.03f)],
                3 when i % 2 == 0 =>
                    [P(0, 1.04f), P(0, 1.17f), P(-0.55f, 1.17f), P(0, 1.17f), P(0, 1.34f), P(0, 1.17f), P(0.55f, 1.17f), P(0, 1.17f), P(0, 1.04f)],
                4 => [P(-0.36f, 0.99f), P(-0.3f, 1.1f), P(-0.24f, 1.16f), P(0, 1.17f), P(0.24f, 1.16f), P(0.3f, 1.1f), P(0.36f, 0.99f)],
                _ => [P(-0.4f, 1.05f), P(-0.25f, 1.14f), P(0, i % 2 == 0 ? 1.32f : 1.2f), P(0.25f, 1.14f), P(0.4f, 1.05f)],
            };
            // Odd places of kind 3 get a bead between two stars. They have fallen to the last arm
            // above, and going on here keeps those flame points out of the outline.
            if (look.Kind == 3 && i % 2 == 1) { var bead = P(0, 1.13f); outline.AddCircle(bead.X, bead.Y, r * 0.03f); continue; }
            outline.MoveTo(points[0]);
            for (int k = 2; k < points.Length; k += 2) outline.QuadTo(points[k - 1], points[k]);
            outline.Close();
        }
        outline.AddCircle(head.X, head.Y, r);
        // Running the other way round, the inner circle cuts a hole and leaves a ring a twentieth
        // of the radius wide; in the same direction the whole disc would fill.
        outline.AddCircle(head.X, head.Y, r * 0.95f, SKPathDirection.CounterClockwise);
        using var path = outline.Detach();
        using var glow = new SKPaint
        {
            Color = s_gold.WithAlpha(150), BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 26)
        };
        c.DrawPath(path, glow);
        using var gold = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(head.X - r, head.Y - r), new(head.X + r, head.Y + r),
            [new(255, 240, 170), new(240, 176, 56), new(150, 84, 30)], SKShaderTileMode.Clamp)
        };
        c.DrawPath(path, gold);
    }

    /// <summary>Light from behind along the edges of the figure, and sparks before a legend.</summary>
    /// <param name="flame">Fire in the hero's hand, if there is any.</param>
    public void Light(SKCanvas c, SKBitmap figure, SKPoint? flame)
    {
        var colour = look.Worth == 3 ? s_gold : s_cream;
        using var layer = new SKPaint { BlendMode = SKBlendMode.Screen };
        // Turns the figure into a flat silhouette of the light's colour. Its strength is 135, 180
        // or 225 for a worth of 1, 2 or 3; a worth of 4 would no longer fit the byte.
        using var edge = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(colour.WithAlpha((byte)(90 + 45 * look.Worth)), SKBlendMode.SrcIn) };
        using var body = new SKPaint { BlendMode = SKBlendMode.DstOut, ImageFilter = SKImageFilter.CreateBlur(2, 2) };
        c.Save();
        c.ClipRect(SKRect.Create(width - 16, height)); // where the frame cuts the figure, it has no edge
        // The layer keeps the erasing below to the silhouette; drawn straight on the canvas it
        // would eat into the picture.
        c.SaveLayer(layer);
        c.DrawBitmap(figure, 0, 0, new SKSamplingOptions(), edge);
        // A softened copy, moved 5 left and 3 down, wipes out the silhouette except for a thin rim
        // along right and upper edges.
        c.DrawBitmap(figure, -5, 3, new SKSamplingOptions(), body);
        c.Restore();
        c.Restore();
        // The whole picture is warm where the sun comes from and violet where it goes.
        using var hues = SKShader.CreateLinearGradient(default, new(width, height), [new(255, 226, 160, 120), new(190, 140, 150, 30), new(60, 20, 110, 150)],
            [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var wash = new SKPaint { BlendMode = SKBlendMode.SoftLight, Shader = hues };
        c.DrawRect(0, 0, width, height, wash);
        if (flame is { } at)
        {
            using var warm = SKShader.CreateRadialGradient(at, width * 0.42f, [new(255, 206, 120, 215), new(255, 140, 50, 130), new(255, 110, 30, 0)],
                [0, 0.35f, 1], SKShaderTileMode.Clamp);
            using var glow = new SKPaint { BlendMode = SKBlendMode.Screen, Shader = warm };
            // The circle ends just where the gradient reaches zero, so the glow shows no border.
            c.DrawCircle(at, width * 0.42f, glow);
        }
        if (look.Worth < 3) return;
        // Another seed than the brushwork's, or the sparks would start from the same numbers as
        // the strokes.
        var r = new Rng(seed + 7);
        using var spark = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Plus };
        for (int i = 0; i < 46; i++)
        {
            float x = r.Next() * width, y = r.Next() * height, size = r.Range(1.5f, 5);
            // Position and size are drawn before this test, so a spark left out doesn't shift the
            // ones after it.
            if (MathF.Abs(x - head.X) < width * 0.27f && MathF.Abs(y - head.Y) < width * 0.36f) continue; // not on the face
            spark.Shader = SKShader.CreateRadialGradient(new(x, y), size * 3, [s_cream, s_gold.WithAlpha(110), s_gold.WithAlpha(0)],
                [0, 0.3f, 1], SKShaderTileMode.Clamp);
            c.DrawCircle(x, y, size * 3, spark);
        }
    }
}
