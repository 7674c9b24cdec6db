namespace Bake;

/// <summary>A town printed in brown ink and coloured by hand at the foot of windows that have room left: hatched where it is dark, fading into the
/// parchment.</summary>
public sealed class Etching : IArtist
{
    private const int W = 1180, H = 300;
    private const float Wash = 0.62f;
    private static readonly SKColor s_ink = new(112, 66, 36);

    public IEnumerable<string> Sources => ["vistas", "shapes", "town"];

    public IEnumerable<Drawing> Drawings() => [new("resources", "etching", "etching_town", Print)];

    private static SKBitmap Print()
    {
        var m = new Mesh { Rng = new(6) };
        var view = new View(45, 15);
        // In units of the model, to the right of the middle and toward the viewer.
        void Stand(float x, float y, Action draw) { var p = new Vector2(-x + y, x + y) * 0.70711f; m.At(p.X, p.Y, 0, draw); }
        Stand(0, -1.2f, () => m.Add(Castle.Build(9)));
        (float X, float Y, int Code, int Stage)[] houses =
            [(-3.6f, 0.4f, 40100102, 3), (3.5f, 0.3f, 40100107, 3), (-6, 0.2f, 40100203, 3), (5.9f, 0.2f, 40100105, 3),
                (-8.1f, 0.5f, 40100301, 3), (8.1f, 0.5f, 40100301, 2)];
        foreach (var (x, y, code, stage) in houses) if (Buildings.All.ContainsKey(code)) Stand(x, y, () => m.Add(Buildings.Build(code, stage)));
        for (int i = 0; i < 44; i++)
        {
            float x = -10.5f + i * 0.49f, y = -2.6f - m.Rng.Next() * 1.2f;
            Stand(x, y, () => { if (i % 3 == 0) m.Tree(0, 0, 1.1f); else m.Pine(0, 0, m.Rng.Range(1.1f, 1.6f)); });
        }
        using var painted =
            Renderer.Render(m, new() { View = view, Scale = 58, Super = 2, Cast = 0.4f, Outline = 0.9f, Frame = (W, H, W / 2f, H * 0.8f) }).Flat();
        var b = new SKBitmap(painted.Info);
        for (int y = 0; y < H; y++)
            for (int x = 0; x < W; x++)
            {
                var c = painted.GetPixel(x, y);
                float there = c.Alpha / 255f, dark = (1 - (0.3f * c.Red + 0.59f * c.Green + 0.11f * c.Blue) / 255) * there;
                // Two hatchings cross in the deepest shade.
                float ink = Math.Max(Line(x + y, dark * 1.15f - 0.2f), Math.Max(Line(x - y, dark * 1.3f - 0.75f), Math.Clamp(dark * 3 - 2, 0, 1))) * 0.34f;
                float edge = Math.Min(1, Math.Min(Math.Min(x, W - 1 - x) / 220f, Math.Min(y / 70f, (H - 1 - y) / 50f)));
                // Coloured by hand, with thin paint.
                b.SetPixel(x, y, Mix(c.WithAlpha(255), s_ink, ink).WithAlpha((byte)(Math.Max(there * Wash, ink) * edge * 255)));
            }
        return b;
    }

    private static SKColor Mix(SKColor a, SKColor b, float t) =>
        new((byte)(a.Red + (b.Red - a.Red) * t), (byte)(a.Green + (b.Green - a.Green) * t), (byte)(a.Blue + (b.Blue - a.Blue) * t));

    /// <summary>How much ink a place has when lines cover <paramref name="share"/> of the paper.</summary>
    private static float Line(int at, float share) =>
        Math.Clamp((share - MathF.Abs((at % 5 + 5) % 5 / 5f - 0.4f) * 1.6f) * 2.5f + 0.4f, 0, 1) * (share > 0.02f ? 1 : 0);
}
