using System.Text;

namespace Bake;

/// <summary>The clouds that close over one scene and open over the next.</summary>
public static class Clouds
{
    public const int Kinds = 3;

    /// <summary>Picture pixels per world unit: clouds are shown large.</summary>
    public const int Density = 200;

    private static readonly SKColor[] Tones =
        [new(0x8f, 0x84, 0xc4), new(0xb4, 0xa8, 0xde), new(0xdc, 0xd2, 0xf0), new(0xfa, 0xee, 0xec), new(0xff, 0xf9, 0xe6)];

    /// <summary>Heaps on a level foot, the tall ones behind; each is covered with lobes, those in shade first.</summary>
    public static SKBitmap Draw(int kind)
    {
        const int w = 1440, h = 800, heaps = 16;
        var b = new SKBitmap(new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        var rng = new Rng((uint)kind * 17 + 3);
        for (int i = 0; i < heaps; i++)
        {
            float front = i / (heaps - 1f), side = (i * 0.618034f + kind * 0.3f) % 1 * 2 - 1,
                r = (1 - side * side * 0.5f) * (215 - 70 * front) * rng.Range(0.85f, 1.1f);
            Heap(c, rng, new(w / 2f + side * (w / 2f - r - 40), 330 + 190 * front + side * side * 80), r, 0.12f * front);
        }
        return b;
    }

    private static void Heap(SKCanvas c, Rng rng, Vector2 at, float r, float shade)
    {
        Lobe(c, at, r * 0.9f, 0.5f - shade);
        var lobes = new List<(Vector2 At, float R, float Light)>();
        for (int i = 0; i < 44; i++)
        {
            float a = i * 2.39996f, q = MathF.Sqrt((i + 0.5f) / 44);
            var n = new Vector2(MathF.Cos(a), MathF.Sin(a) * 0.86f) * q;
            // Small ones sit on the rim and make it curl.
            lobes.Add((at + n * r * 0.92f, r * rng.Range(0.2f, 0.5f) * (1.3f - 0.75f * q), 0.5f - shade - 0.2f * n.X - 0.55f * n.Y + rng.Jitter(0.1f)));
        }
        foreach (var (place, size, light) in lobes.OrderBy(l => l.Light)) Lobe(c, place, size, light);
    }

    /// <param name="light">0 to 1; the lobe's own upper left is a little lighter, its foot darker.</param>
    private static void Lobe(SKCanvas c, Vector2 at, float r, float light)
    {
        SKPoint middle = new(at.X, at.Y), lit = new(at.X - r * 0.25f, at.Y - r * 0.45f);
        SKColor edge = Tone(light - 0.06f);
        using var p = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateTwoPointConicalGradient(lit, 0, middle, r, [Tone(light + 0.1f), Tone(light + 0.03f), edge, edge.WithAlpha(0)],
            [0, 0.4f, 0.74f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawCircle(middle, r, p);
    }

    private static SKColor Tone(float t)
    {
        t = Math.Clamp(t, 0, 0.999f) * (Tones.Length - 1);
        SKColor a = Tones[(int)t], b = Tones[(int)t + 1];
        byte Mix(byte x, byte y) => (byte)(x + (y - x) * (t - (int)t));
        return new(Mix(a.Red, b.Red), Mix(a.Green, b.Green), Mix(a.Blue, b.Blue));
    }

    /// <summary>
    /// The figure "cloud": "in" fills a view of 19.2 by 10.8 units from all sides within half a second, "out" clears it in
    /// one. Its middle is the middle of the view.
    /// </summary>
    public static byte[] Figure()
    {
        var s = new StringBuilder("bone sky\n");
        var bank = new List<(float X, float Y, float Scale)>();
        for (int row = 0; row < 6; row++)
            for (int i = 0; i < 5; i++)
                bank.Add((-900 + i * 450 + row % 2 * 160, 480 - row * 205, 1.35f + (row * 3 + i) % 4 * 0.14f));
        for (int i = 0; i < bank.Count; i++) s.Append($"bone c{i} parent=sky x={bank[i].X:0} y={bank[i].Y:0}\n");
        for (int i = 0; i < bank.Count; i++)
            s.Append($"part cloud_{i * 7 % Kinds + 1} bone=c{i} scale={bank[i].Scale:0.##}{(i % 2 == 0 ? "" : " scalex=-1")}\n");
        foreach (var (clip, length) in ((string, float)[])[("in", 0.5f), ("out", 1f)])
        {
            s.Append($"clip {clip} {length:0.#}\n");
            for (int i = 0; i < bank.Count; i++)
            {
                float away = (bank[i].X < 0 ? -1 : 1) * (1500 + i % 3 * 260), drift = (bank[i].Y - 0) * 0.25f, late = length * 0.12f * (i % 3),
                    end = length * (0.76f + 0.12f * (i % 3));
                bool comes = clip == "in";
                void Move(string what, float far) =>
                    s.Append($"  c{i} {what} {late:0.###}:{(comes ? far : 0):0} {end:0.###}:{(comes ? 0 : far):0}\n");
                Move("x", away);
                Move("y", drift);
                s.Append(comes ? $"  c{i} alpha linear {late:0.###}:0 {late + 0.12f:0.###}:1\n"
                    : $"  c{i} alpha linear {end - 0.2f:0.###}:1 {end:0.###}:0\n");
            }
        }
        return Encoding.UTF8.GetBytes(s.ToString());
    }
}
