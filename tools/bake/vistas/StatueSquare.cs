namespace Bake;

/// <summary>The statue on the town's square, between houses and market stalls: its own window shows it so.</summary>
public sealed class StatueSquare : IArtist
{
    private const int W = 700, H = 640, Statue = 40100110;
    private const float Scale = 118;

    public IEnumerable<string> Sources => ["vistas/StatueSquare.cs", "land/Meadow.cs", "shapes", "town", "troops"];

    public IEnumerable<Drawing> Drawings() => [new("buildingic.bndl", "monument", "icon_monument", Paint)];

    private static SKBitmap Paint()
    {
        var b = new Meadow(29, static _ => new(0.5f, 0.85f, 0.1f)).Paint(SKRectI.Create(0, 0, W, H));
        using var c = new SKCanvas(b);
        var far = new Mesh { Rng = new(6) };
        Pave(far);
        Around(far);
        Draw(c, far);
        // The air between takes colour from what stands behind, so that the statue steps forward.
        using (var haze = new SKPaint { Shader = SKShader.CreateLinearGradient(default, new(0, H),
            [new(255, 206, 140, 84), new(250, 190, 130, 20), new(90, 50, 100, 40)], [0, 0.5f, 1], SKShaderTileMode.Clamp) }) c.DrawRect(0, 0, W, H, haze);
        Draw(c, Buildings.Build(Statue, 3), Scale * 1.75f, 0.8f);
        // Late sun from the upper left.
        using (var sun = new SKPaint { BlendMode = SKBlendMode.SoftLight, Shader = SKShader.CreateLinearGradient(default, new(W, H),
            [new(255, 190, 90, 170), new(200, 120, 110, 90), new(70, 30, 110, 190)], SKShaderTileMode.Clamp) }) c.DrawRect(0, 0, W, H, sun);
        using var rim = new SKPaint { Shader = SKShader.CreateRadialGradient(new(W / 2f, H * 0.55f), W * 0.68f,
            [SKColors.Transparent, SKColors.Transparent, new(40, 18, 50, 110)], [0, 0.66f, 1], SKShaderTileMode.Clamp) };
        c.DrawRect(0, 0, W, H, rim);
        return b;
    }

    private static void Draw(SKCanvas c, Mesh m, float scale = Scale, float foot = 0.72f)
    {
        using var all = Renderer.Render(m, new() { Scale = scale, Cast = 0.45f, SunSize = 0.02f, Frame = (W, H, W / 2f, H * foot) }).Flat();
        c.DrawBitmap(all, 0, 0, new SKSamplingOptions());
    }

    /// <summary>To the right of the statue and toward the viewer, in units of the model.</summary>
    private static Vector2 At(float x, float y) => new Vector2(-x + y, x + y) * 0.70711f;

    private static void Pave(Mesh m)
    {
        const float step = 0.24f;
        for (float u = -5; u < 4; u += step)
            for (float v = -5; v < 4; v += step)
            {
                float s = step * m.Rng.Range(0.84f, 0.97f), tint = m.Rng.Range(0.25f, 0.9f);
                if (m.Rng.Next() < 0.05f || MathF.Abs(u - v) > 5) continue;
                m.At(u + m.Rng.Jitter(0.012f), v, 0, () => m.Block(0, 0, -0.02f, s, s, 0.045f, Palette.Path, 0.018f, tint), m.Rng.Jitter(6));
            }
    }

    private static void Around(Mesh m)
    {
        void Put(float x, float y, Action draw, float size = 1) { var p = At(x, y); m.At(p.X, p.Y, 0, draw, 0, size); }
        for (int i = 0; i < 14; i++)
        {
            float size = m.Rng.Range(1.2f, 1.7f);
            Put(-3.3f + i * 0.5f, -5.1f - i % 2 * 0.9f, () => { if (i % 3 == 0) m.Pine(0, 0, size); else m.Tree(0, 0, size,
                i % 5 == 1 ? Palette.Autumn : null); });
        }
        for (int i = 0; i < 5; i++)
        {
            int kind = i;
            Put(-2.8f + i * 1.4f, -3.3f - (i == 2 ? 0.7f : 0), () => Buildings.House(m, kind % 3), 1.5f);
        }
        Put(-2.3f, -1.7f, () => m.Stall(Palette.ClothRed));
        Put(2.4f, -1.7f, () => m.Stall(Palette.ClothBlue));
        foreach (float x in (ReadOnlySpan<float>)[-1.3f, 1.3f]) { var p = At(x, -2.2f); m.Tree(p.X, p.Y, 0.8f); }
        Put(-1.75f, -0.75f, () => Townsfolk.Draw(m, Folk.Maid, new()), 0.8f);
        Put(1.7f, -0.6f, () => Townsfolk.Draw(m, Folk.Carrier, Pose.Walk(0.2f)), 0.8f);
        Put(1.35f, -1.35f, () => Townsfolk.Draw(m, Folk.Girl, new()), 0.7f);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-2.6f, -0.4f), (2.6f, -0.5f)])
        {
            var p = At(x, y);
            m.Barrel(p.X, p.Y);
            m.Crate(p.X + 0.25f, p.Y - 0.1f);
        }
    }
}
