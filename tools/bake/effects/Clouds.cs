using System.Text;

namespace Bake;

/// <summary>The clouds that close over one scene and open over the next.</summary>
public static class Clouds
{
    public const int Kinds = 3;

    public static SKBitmap Draw(int kind, int w = 720, int h = 400)
    {
        var m = new Mesh { Rng = new Rng((uint)kind * 17 + 3) };
        var white = new Material("#8e8cc4", "#e6e8f6", "#fffdf4") { GrainAmount = 0.05f, Grain = new(1.5f) };
        for (int i = 0; i < 34; i++)
        {
            float u = i / 33f * 2 - 1, lift = (1 - u * u) * m.Rng.Range(0.1f, 0.75f);
            m.Ball(new(u * 1.45f + m.Rng.Jitter(0.1f), m.Rng.Jitter(0.3f), lift), new Vector3(1.25f, 1, 0.95f) * (0.22f + 0.24f * (1 - u * u) * m.Rng.Range(0.7f, 1.2f)), white, 26, m.Rng.Range(0.35f, 0.65f));
        }
        using var hard = Renderer.Render(m, new Shot { View = new View(-90, 8), Scale = w / 4.1f, Super = 2, SkyRays = 3, Ground = false, Outline = 0, Cavity = 0.12f, Exposure = 0.95f, Frame = (w, h, w / 2f, h * 0.66f) }).Image;
        var b = new SKBitmap(hard.Info);
        using var c = new SKCanvas(b);
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(3, 3) };
        c.DrawBitmap(hard, 0, 0, new SKSamplingOptions(), soft);
        return b;
    }

    /// <summary>
    /// The figure "cloud": "in" fills a view of 19.2 by 10.8 units from all sides within half a second, "out" clears it in
    /// one. Its middle is the middle of the view.
    /// </summary>
    public static byte[] Figure()
    {
        var s = new StringBuilder("bone sky\n");
        var bank = new List<(float X, float Y, float Scale)>();
        for (int row = 0; row < 5; row++)
            for (int i = 0; i < 5; i++)
                bank.Add((-900 + i * 450 + row % 2 * 160, 470 - row * 255, 1.35f + (row * 3 + i) % 4 * 0.14f));
        for (int i = 0; i < bank.Count; i++) s.Append($"bone c{i} parent=sky x={bank[i].X:0} y={bank[i].Y:0}\n");
        for (int i = 0; i < bank.Count; i++) s.Append($"part cloud_{i * 7 % Kinds + 1} bone=c{i} scale={bank[i].Scale:0.##}\n");
        foreach (var (clip, length) in ((string, float)[])[("in", 0.5f), ("out", 1f)])
        {
            s.Append($"clip {clip} {length:0.#}\n");
            for (int i = 0; i < bank.Count; i++)
            {
                float away = (bank[i].X < 0 ? -1 : 1) * (1500 + i % 3 * 260), drift = (bank[i].Y - 0) * 0.25f, late = length * 0.12f * (i % 3), end = length * (0.76f + 0.12f * (i % 3));
                s.Append(clip == "in" ? $"  c{i} x {late:0.###}:{away:0} {end:0.###}:0\n  c{i} y {late:0.###}:{drift:0} {end:0.###}:0\n  c{i} alpha linear {late:0.###}:0 {late + 0.12f:0.###}:1\n"
                    : $"  c{i} x {late:0.###}:0 {end:0.###}:{away:0}\n  c{i} y {late:0.###}:0 {end:0.###}:{drift:0}\n  c{i} alpha linear {end - 0.2f:0.###}:1 {end:0.###}:0\n");
            }
        }
        return Encoding.UTF8.GetBytes(s.ToString());
    }
}
