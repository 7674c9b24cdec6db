/*
 * Paints one frame of a looping scene as a square, transparent picture built from small sprites.
 * Scenes maps a name to its streams, each with a sprite, a count, sizes and a path function. Draw
 * turns the frame number into a moment of life u for every thing in a stream, asks the path for
 * its place and paints it there. Streams are painted in the order listed, so later ones lie over
 * earlier ones, and no state is kept between frames.
 */
namespace Bake;

/// <summary>Small scenes that play over buildings at work. Everything in them returns to where it began.</summary>
public static class Work
{
    /// <summary>
    /// Frame 14 would give the same moments as frame 0, so playing 0 to 13 closes the round without
    /// showing a picture twice.
    /// </summary>
    public const int Frames = 14, Edge = 176;

    /// <param name="Count">How many fly at a time, evenly spread over the round.</param>
    /// <param name="Way">Place at a moment of its life from 0 to 1 and for its number, in pixels from the middle, y up.</param>
    private sealed record Stream(string Picture, int Count, float Size, float Grown, Func<float, int, Vector2> Way)
    {
        public float Spin { get; init; }
        public float Alpha { get; init; } = 1;
    }

    /// <summary>
    /// The mask keeps 16 bits, so the result runs from 0 to just under 1; k picks separate values
    /// for the same thing.
    /// </summary>
    private static float Rnd(int i, int k) => (Noise.Hash((uint)(i * 31 + k * 977)) & 0xffff) / 65536f;

    /// <summary>
    /// The climb covers 70 to 100 percent of the span, depending on the number: from -46 toward 62,
    /// a thing ends between 29.6 and 62.
    /// </summary>
    private static Func<float, int, Vector2> Rise(float wide, float low, float high, float sway = 5) =>
        (u, i) => new((Rnd(i, 1) - 0.5f) * wide + MathF.Sin(u * 6 + i) * sway, low + (high - low) * u * (0.7f + 0.3f * Rnd(i, 2)));

    private static Func<float, int, Vector2> Circle(float rx, float ry, float lift) =>
        (u, i) => { float a = (u + i * 0.37f) * MathF.Tau; return new(MathF.Cos(a) * rx, MathF.Sin(a) * ry + lift * u); };

    private static readonly Dictionary<string, Stream[]> Scenes = new()
    {
        ["DUST"] = [new("dust", 9, 26, 66, (u, i) =>
        {
            float a = i * 2.4f;
            return new(MathF.Cos(a) * (26 + 44 * u), MathF.Sin(a) * (10 + 16 * u) - 20 + 34 * u);
        }) { Alpha = 0.9f },
            new("plank", 3, 20, 18, (u, i) => new((i - 1) * 34 * (0.4f + u), 10 + 160 * u * (1 - u))) { Spin = 300 },
            new("chip", 4, 12, 10, (u, i) => new((i - 1.5f) * 40 * u, -8 + 190 * u * (1 - u))) { Spin = 200 }],
        ["HEAL"] = [new("glow", 1, 120, 120, (_, _) => new(0, -12)) { Alpha = 0.16f }, new("cross", 6, 16, 26, Rise(90, -46, 62)),
            new("magic", 6, 10, 18, Rise(110, -40, 74, 9))],
        ["RESEARCH"] = [new("charm", 8, 14, 26, Circle(54, 17, 34)), new("page", 4, 24, 20, Circle(42, 14, 40)) { Spin = 120 },
            new("magic", 5, 10, 20, Rise(60, -10, 76))],
        ["IRON"] = [new("smoke", 6, 22, 58, (u, i) => new(-8 + 26 * u + 6 * MathF.Sin(i + u * 4), -20 + 94 * u)) { Alpha = 0.75f, Spin = 30 },
            new("ember", 7, 10, 4, Rise(44, -34, 60, 10))],
        ["LIGHT"] = [new("glow", 2, 90, 130, (_, _) => default) { Alpha = 0.3f }, new("spark", 5, 10, 22, Rise(80, -40, 50))],
        ["STATUE"] = [new("spark", 9, 8, 28, (u, i) => new((Rnd(i, 3) - 0.5f) * 96, (Rnd(i, 4) - 0.5f) * 130 + 10 * u)) { Spin = 90 }],
        ["RESEARCHCRYSTAL"] = [new("glow", 1, 84, 84, (_, _) => default) { Alpha = 0.22f }, new("magic", 9, 12, 26, Circle(34, 12, 50)),
            new("charm", 4, 10, 20, Rise(50, -40, 60))],
    };

    public static IEnumerable<string> Names => Scenes.Keys;

    public static SKBitmap Draw(string name, int frame)
    {
        var b = new SKBitmap(new SKImageInfo(Edge, Edge, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        c.Translate(Edge / 2f, Edge / 2f);
        foreach (var s in Scenes[name])
        {
            var picture = Motes.Get(s.Picture);
            for (int i = 0; i < s.Count; i++)
            {
                // Things are staggered by i / Count and the remainder wraps a finished life: at
                // frame 7, thing 3 of 6 has 0.5 + 0.5 and is back at 0.
                float u = (frame / (float)Frames + i / (float)s.Count) % 1, size = s.Size + (s.Grown - s.Size) * u;
                // A single thing breathes; a stream appears and fades.
                float alpha = s.Count == 1 ? 0.75f + 0.25f * MathF.Sin(u * MathF.Tau) : MathF.Min(1, u * 5) * MathF.Min(1, (1 - u) * 2.2f);
                // Place and size may jump when u wraps, because a stream has faded to nothing
                // there. A lone thing stays visible at the wrap, so its path and size must not
                // change with u.
                var at = s.Way(u, i);
                using var p = new SKPaint { Color = new(255, 255, 255, (byte)(255 * alpha * s.Alpha)) };
                c.Save();
                c.Translate(at.X, -at.Y);
                c.RotateDegrees(s.Spin * u + i * 40 * MathF.Sign(s.Spin));
                c.DrawImage(picture, SKRect.Create(-size / 2, -size / 2, size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), p);
                c.Restore();
            }
        }
        return b;
    }
}
