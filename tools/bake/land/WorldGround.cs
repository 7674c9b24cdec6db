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
        Cells(c);
        return b;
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
        return new(tone, own * Math.Clamp((patch - 0.7f) * 6, 0, 0.8f), Math.Clamp((dry + 0.25f * (fine - 0.5f) - 0.5f) * 3.2f, 0, 0.85f));
    }

    private static float Wrap(float x) => (x % Size + Size) % Size;
}
