namespace Bake;

/// <summary>The light of an hour of the day.</summary>
/// <param name="Sky">From above down to the mountains.</param>
/// <param name="Sun">The colour of sun or moon.</param>
/// <param name="Air">What distance turns colours into.</param>
/// <param name="Light">What the hour leaves of the land's colours.</param>
public sealed record Daylight(SKColor[] Sky, SKColor Sun, SKColor Air, SKColor Light, bool Stars = false)
{
    public static readonly Daylight Noon = new([new(0x3f, 0x8f, 0xd8), new(0x8c, 0xcc, 0xf0), new(0xff, 0xee, 0xc4)], new(255, 240, 190),
        new(186, 214, 240), SKColors.White);
    public static readonly Daylight Night = new([new(0x1c, 0x1e, 0x56), new(0x5a, 0x3c, 0x92), new(0xd8, 0x82, 0xb0)], new(214, 208, 255),
        new(128, 96, 176), new(126, 138, 230), true);
    public static readonly Daylight Dusk = new([new(0x54, 0x34, 0x74), new(0xd6, 0x64, 0x5c), new(0xff, 0xcc, 0x72)], new(255, 214, 130),
        new(232, 140, 112), new(255, 206, 178));
    public static readonly Daylight Morning = new([new(0x6c, 0xa8, 0xd8), new(0xf4, 0xc8, 0xb4), new(0xff, 0xe6, 0xb0)], new(255, 232, 176),
        new(238, 206, 200), new(255, 240, 222));
}

/// <summary>A meadow before woods, mountains and sky, with people and houses on it: what posters and stories are painted on.</summary>
/// <param name="foot">How far down the picture the middle of the ground lies.</param>
/// <param name="scale">Pixels of a unit of the model.</param>
/// <param name="sun">Where the light comes from.</param>
public sealed class Outdoors(int width, int height, float foot, float scale, Daylight daylight, SKPoint sun)
{
    private static readonly View Eye = new(45, 15, new(-0.62f, 0.42f, 0.5f));
    private static readonly Material Turf = new("#3c5a44", "#7ba53f", "#e2d768") { GrainAmount = 0.2f, Grain = new(2.4f), Variety = 0.35f };

    /// <summary>What lies behind the meadow is painted once for all pictures, around the ground's middle at 150 pixels a unit.</summary>
    private static readonly SKRect Far = new(-1050, -700, 1050, 60);
    private const float FarDetail = 0.6f;

    private static readonly Lazy<SKBitmap>[] s_clouds = [.. Enumerable.Range(0, Clouds.Kinds).Select(static kind =>
        new Lazy<SKBitmap>(() => Clouds.Draw(kind)))];

    private static readonly Lazy<SKBitmap> s_peaks = new(static () => Landscape.Paint(static m =>
    {
        for (int i = -1; i <= 6; i++)
        {
            int n = i;
            m.At(n * -1.6f + 4, n * 1.6f - 4, 0, () => Mountains.Peak(m, n + 5, 1.9f - (n + 3) % 3 * 0.4f, 2.1f, 40, 0));
        }
    }, Eye, Far, 120, 0, -60, FarDetail));

    private static readonly Lazy<SKBitmap> s_wood = new(static () => Landscape.Paint(static m =>
    {
        for (int i = 0; i < 90; i++)
        {
            var p = Landscape.Across((i / 90f * 2 - 1) * 7 + m.Rng.Jitter(0.1f), -4.3f + m.Rng.Next() * 0.5f, 0);
            if (i % 4 == 0) m.Tree(p.X, p.Y, m.Rng.Range(0.35f, 0.5f)); else m.Pine(p.X, p.Y, m.Rng.Range(0.35f, 0.62f));
        }
    }, Eye, Far, 150, 0, 0, FarDetail));

    private readonly SKRect _whole = new(0, 0, width, height);

    /// <param name="lamps">Places of the picture that shine by themselves at night.</param>
    /// <param name="free">How far from the middle the trees begin.</param>
    /// <param name="wood">Another number, another wood.</param>
    /// <param name="bare">How far from the middle the grass begins to grow in tufts.</param>
    public SKBitmap Paint(Action<Mesh> draw, ReadOnlySpan<SKPoint> lamps = default, float free = 2.9f, uint wood = 9, float bare = 0)
    {
        float k = scale / 150;
        var b = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        using (var sky = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, height * 0.7f), daylight.Sky, [0, 0.5f, 1],
            SKShaderTileMode.Clamp)
        })
            c.DrawRect(_whole, sky);
        if (daylight.Stars)
        {
            Stars(c);
            Glow(c, sun, daylight.Sun, 460 * k, SKBlendMode.SrcOver, daylight.Sun.WithAlpha(90));
            Moon(c, 36 * k);
        }
        else Glow(c, sun, daylight.Sun, 460 * k, SKBlendMode.SrcOver);
        var land = new Landscape(c, Eye, _whole);
        void Behind(Lazy<SKBitmap> painted, float x, float y, float size, float haze, float alpha = 1)
        {
            using var own = painted.Value.Copy();
            land.Put(own, (x, y), size, daylight.Air, haze, alpha);
        }
        foreach (var (kind, x, y, size) in (ReadOnlySpan<(int, float, float, float)>)[(0, -0.04f, 0.07f, 0.4f), (1, 0.63f, 0.02f, 0.5f),
            (2, 0.33f, 0.16f, 0.28f)])
        {
            var cloud = SKRect.Create(x * width, y * height, s_clouds[kind].Value.Width * size * k, s_clouds[kind].Value.Height * size * k);
            if (daylight.Stars && cloud.Contains(sun)) continue; // the moon stays free
            Behind(s_clouds[kind], cloud.Left, cloud.Top, size * k, daylight.Stars ? 0.75f : 0.25f, 0.8f);
        }
        Behind(s_peaks, width / 2f + Far.Left * k, foot + Far.Top * k, k / FarDetail, 0.55f);
        Behind(s_wood, width / 2f + Far.Left * k, foot + Far.Top * k, k / FarDetail, 0.42f);
        c.SaveLayer();
        land.Layer(m => { m.Rng = new(wood); Ground(m, free, bare); draw(m); }, scale, width / 2f, foot, daylight.Air, 0.03f);
        using (var light = new SKPaint { BlendMode = SKBlendMode.Modulate }) c.SaveLayer(light);
        c.Clear(daylight.Light);
        // Lamps give the things around them their colours back.
        foreach (var lamp in lamps) Glow(c, lamp, new(255, 214, 150), 420 * k, SKBlendMode.SrcOver, new(255, 226, 176));
        c.Restore();
        foreach (var lamp in lamps) Glow(c, lamp, new(255, 170, 80), 110 * k, SKBlendMode.Screen, new(255, 200, 110, 170));
        c.Restore();
        Glow(c, sun, daylight.Sun, 620 * k, SKBlendMode.SoftLight, daylight.Stars ? daylight.Sun.WithAlpha(110) : null);
        return b;
    }

    private void Glow(SKCanvas c, SKPoint at, SKColor colour, float reach, SKBlendMode blend, SKColor? core = null)
    {
        using var p = new SKPaint
        {
            BlendMode = blend,
            Shader = SKShader.CreateRadialGradient(at, reach, [core ?? SKColors.White, core ?? colour.WithAlpha(200), colour.WithAlpha(60),
                colour.WithAlpha(0)],
            [0.05f, 0.12f, 0.4f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(_whole, p);
    }

    private void Stars(SKCanvas c)
    {
        var r = new Rng(4);
        using var p = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 130; i++)
        {
            float y = r.Next() * height * 0.5f;
            p.Color = new(255, 250, 226, (byte)((1 - y / height * 1.8f) * r.Range(90, 250)));
            c.DrawCircle(r.Next() * width, y, r.Range(0.7f, 2.2f), p);
        }
    }

    /// <summary>Nearly full, with its seas and a few craters.</summary>
    private void Moon(SKCanvas c, float r)
    {
        using var round = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(sun.X - r * 0.35f, sun.Y - r * 0.35f), r * 1.7f,
            [new(255, 250, 226), new(240, 226, 206), new(176, 158, 190)], [0, 0.55f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawCircle(sun, r, round);
        using var sea = new SKPaint { IsAntialias = true, Color = new(150, 132, 170, 84) };
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-0.3f, -0.25f, 0.27f), (0.02f, -0.42f, 0.16f), (0.36f, 0.04f, 0.24f),
            (-0.14f, 0.4f, 0.19f), (-0.55f, 0.2f, 0.1f), (0.3f, 0.55f, 0.1f), (0.5f, -0.42f, 0.09f)])
            c.DrawOval(sun.X + x * r, sun.Y + y * r, size * r, size * r * 0.86f, sea);
    }

    private static float Rise(float x, float y) =>
        0.24f * (Noise.Value(new(x * 0.5f, y * 0.5f, 7)) - 0.5f) * Math.Clamp(MathF.Abs(x) - 2.4f, 0, 1) * 2 - 0.004f;

    private static void Ground(Mesh m, float free, float bare)
    {
        const int n = 90, deep = 34;
        Vector3 P(int i, int j)
        {
            float x = (i / (float)n * 2 - 1) * 6.4f, y = j / (float)deep * 9 - 4.4f;
            return Landscape.Across(x, y, Rise(x, y));
        }
        Vector3 Up(int i, int j) => Vector3.Normalize(Vector3.Cross(P(i, j + 1) - P(i, j - 1), P(i + 1, j) - P(i - 1, j)));
        for (int i = 0; i < n; i++)
            for (int j = 0; j < deep; j++)
            {
                float tint = 0.4f + 0.3f * Noise.Value(P(i, j) * 2);
                m.Smooth(P(i, j), P(i + 1, j), P(i + 1, j + 1), Up(i, j), Up(i + 1, j), Up(i + 1, j + 1), Turf, tint);
                m.Smooth(P(i, j), P(i + 1, j + 1), P(i, j + 1), Up(i, j), Up(i + 1, j + 1), Up(i, j + 1), Turf, tint);
            }
        for (int i = 0; i < 60; i++)
        {
            float side = i % 2 * 2 - 1, x = side * m.Rng.Range(free, 5.4f), y = m.Rng.Range(-4, 0.4f);
            Stand(m, x, y, () => { if (i % 3 == 0) m.Tree(0, 0, m.Rng.Range(0.7f, 1.1f)); else m.Pine(0, 0, m.Rng.Range(0.8f, 1.3f)); });
        }
        for (int i = 0; i < 90; i++)
        {
            float x = m.Rng.Jitter(5), y = m.Rng.Range(1.3f, 3.6f);
            if (MathF.Abs(x) >= bare) Stand(m, x, y, () => m.Tuft(0, 0, m.Rng.Range(0.05f, 0.1f)));
        }
    }

    /// <summary>Draws something on the ground: x to the right of the picture's middle, y toward the viewer, in units of the model.</summary>
    public static void Stand(Mesh m, float x, float y, Action draw, float turn = 0)
    {
        var p = Landscape.Across(x, y, Rise(x, y));
        m.At(p.X, p.Y, p.Z, draw, turn);
    }

    /// <summary>A building of the town; its yard ends in the grass.</summary>
    public static void House(Mesh m, int code, float x = 0, float y = -0.9f, float size = 1, int stage = Buildings.Stages) =>
        Sunk(m, x, y, size, Buildings.Build(code, stage));

    /// <summary>A castle of one of its eleven steps.</summary>
    public static void Keep(Mesh m, int step, float x, float y, float size) => Sunk(m, x, y, size, Castle.Build(step));

    private static void Sunk(Mesh m, float x, float y, float size, Mesh building) =>
        Stand(m, x, y, () => m.With(Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(0, 0, -0.035f), () => m.Add(building)));
}
