namespace Bake;

/// <summary>
/// Grass of the world map in pictures that all meet each other at their edges; inside, each has patches of its own, so that
/// laid in changing order they show no repeat.
/// </summary>
public static class WorldGround
{
    public const int Kinds = 4, Size = 2048;

    private const int CellHeight = 128;

    public static SKBitmap Paint(int kind)
    {
        var b = new Meadow(17, p => At(p, kind), Size).Paint(SKRectI.Create(0, 0, Size, Size));
        using var c = new SKCanvas(b);
        foreach (var (x, y, size, colours) in s_flowers[kind - 1]) Flowers(c, new(x, y), size, colours, new((uint)(kind * 100 + x)));
        Cells(c);
        return b;
    }

    /// <summary>Meadows in bloom, off the edges: place, half the width, and what blooms there.</summary>
    private static readonly (int X, int Y, int Size, string[] Colours)[][] s_flowers =
    [
        [(560, 620, 250, ["#fff4d8", "#ffd75e"]), (1480, 1700, 190, ["#f29ab0", "#fff4d8"])],
        [(1420, 560, 280, ["#d9463a", "#f07a52", "#fff4d8"]), (480, 1740, 170, ["#b9a6f0", "#ffffff"])],
        [(640, 1720, 250, ["#8d7fe0", "#b9a6f0", "#fff4d8"])],
        [(1500, 1660, 230, ["#ffd75e", "#f7b23a"]), (520, 480, 200, ["#ffffff", "#f29ab0"])],
    ];

    /// <summary>Hundreds of blossoms, dense in the middle and lost in the grass around.</summary>
    private static void Flowers(SKCanvas c, Vector2 middle, float size, string[] colours, Rng rng)
    {
        using var dot = new SKPaint { IsAntialias = true };
        SKColor leaf = new(0x3f, 0x6c, 0x36, 130);
        int count = (int)(size * size / 95);
        for (int i = 0; i < count; i++)
        {
            float a = rng.Next() * MathF.Tau, r = MathF.Sqrt(rng.Next()) * (0.55f + 0.45f * rng.Next());
            var p = middle + new Vector2(MathF.Cos(a) * r * size, MathF.Sin(a) * r * size * 0.5f);
            if (Loop.Blotches(p, 90, 61) < 0.4f) continue;
            float s = rng.Range(1.7f, 3.1f);
            dot.Color = leaf;
            c.DrawOval(p.X, p.Y + s, s * 1.5f, s, dot);
            dot.Color = SKColor.Parse(colours[(int)(Loop.Blotches(p, 140, 77) * 1.4f * colours.Length) % colours.Length]);
            c.DrawCircle(p.X, p.Y, s, dot);
            dot.Color = new(255, 252, 230, 170);
            c.DrawCircle(p.X - s * 0.3f, p.Y - s * 0.35f, s * 0.35f, dot);
        }
    }

    /// <summary>How far a place lies on the cart road that crosses every picture from left to right, each in its own bends.</summary>
    private static float RoadAt(Vector2 p, int kind)
    {
        const float half = 25;
        float turn = p.X / Size * MathF.Tau, swell = (1 - MathF.Cos(turn)) / 2;
        float y = Size * 0.55f + swell * (kind switch { 1 => -170, 2 => 150, 3 => -60, _ => 230 }) + swell * MathF.Sin(turn * 2) * (kind % 2 == 0 ? 60 : -75);
        return Math.Clamp((half - MathF.Abs(p.Y - y) + 22 * (Loop.Blotches(p, 64, 41, Size) - 0.5f)) / half, 0, 1);
    }

    /// <summary>A breath of a line between the cells. The picture's lower left corner is a corner of the cells' grid, half a row below their middle.</summary>
    private static void Cells(SKCanvas c)
    {
        using var pen = new SKPaint { IsAntialias = true, StrokeWidth = 2, Color = new(255, 255, 215, 24) };
        for (int y = -Size / 2; y < Size * 2; y += CellHeight)
        {
            int at = y - CellHeight / 4;
            c.DrawLine(0, at, Size, at - Size / 2, pen);
            c.DrawLine(0, at - Size / 2, Size, at, pen);
        }
    }

    private static Soil At(Vector2 p, int kind)
    {
        p = new(Wrap(p.X), Wrap(p.Y));
        float edge = Math.Min(Math.Min(p.X, Size - p.X), Math.Min(p.Y, Size - p.Y)), own = Math.Clamp(edge / 420, 0, 1);
        own = own * own * (3 - 2 * own);
        float fine = Loop.Blotches(p, 128, 3, Size), common = Loop.Blotches(p, 512, 1, Size), broad = Loop.Blotches(p, 700, 100 + kind * 10);
        float tone = 0.42f + 0.4f * (fine - 0.5f) + 1.45f * (Noise.Mix(common, broad, own) - 0.5f);
        float patch = Loop.Blotches(p, 330, 200 + kind * 10), dry = Noise.Mix(Loop.Blotches(p, 512, 5, Size), Loop.Blotches(p, 800, 300 + kind * 10), own);
        float road = RoadAt(p, kind);
        // Two ruts with grass between them.
        float worn = Math.Clamp(road * 3, 0, 1) * (road > 0.8f ? 0.4f : 0.78f);
        return new(tone + worn * 0.1f, Math.Max(worn, own * Math.Clamp((patch - 0.7f) * 6, 0, 0.8f)),
            Math.Clamp((dry + 0.25f * (fine - 0.5f) - 0.5f) * 3.2f, 0, 0.85f));
    }

    private static float Wrap(float x) => (x % Size + Size) % Size;
}
