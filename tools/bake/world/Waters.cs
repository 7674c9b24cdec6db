namespace Bake;

/// <summary>
/// A cell of water in two layers, bank and surface. Drawn bank first for all cells and then all surfaces, neighbours flow
/// together into lakes and rivers. The surface has moving ripples.
/// </summary>
public static class Waters
{
    public const int Frames = 8, Width = 400, Height = 200;
    private const float Across = 128; // pixels from the middle to a cell's corner
    private static readonly SKColor Surface = new(0x56, 0xb8, 0xd6), Light = new(0x8c, 0xdd, 0xe6);

    private static SKPath Outline(float size, int kind)
    {
        using var b = new SKPathBuilder();
        const int n = 60;
        for (int i = 0; i < n; i++)
        {
            // Between a diamond and an ellipse, with a rough edge.
            float a = i * MathF.Tau / n, c = MathF.Cos(a), s = MathF.Sin(a), diamond = 1 / (MathF.Abs(c) + MathF.Abs(s)), r = (diamond * 0.4f + 0.66f) * size;
            r *= 1 + 0.14f * (Noise.Value(new(c * 2.2f + kind * 5, s * 2.2f, kind)) - 0.5f);
            var p = new SKPoint(Width / 2f + c * r * Across, Height / 2f + s * r * Across / 2);
            if (i == 0) b.MoveTo(p); else b.LineTo(p);
        }
        b.Close();
        return b.Detach();
    }

    private static SKBitmap Blank() => new(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));

    public static SKBitmap Bank(int kind)
    {
        var b = Blank();
        using var c = new SKCanvas(b);
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var (size, blur, colour) in (ReadOnlySpan<(float, float, SKColor)>)[(1.36f, 7, new(0x6f, 0x84, 0x40, 150)), (1.27f, 3, new(0xb8, 0x97, 0x5e, 235)), (1.2f, 1.2f, new(0xe0, 0xc8, 0x8e)), (1.15f, 1, new(0xf2, 0xfb, 0xf4))])
        {
            using var shape = Outline(size, kind);
            using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
            paint.MaskFilter = soft;
            paint.Color = colour;
            c.DrawPath(shape, paint);
        }
        return b;
    }

    /// <summary>One moment of the surface; the last leads into the first.</summary>
    public static SKBitmap Top(int kind, int frame)
    {
        var b = Blank();
        using var c = new SKCanvas(b);
        using var shape = Outline(1.13f, kind);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.2f);
        using var paint = new SKPaint { IsAntialias = true, Color = Surface, MaskFilter = soft };
        c.DrawPath(shape, paint);
        var rng = new Rng((uint)kind + 11);
        paint.MaskFilter = null;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeCap = SKStrokeCap.Round;
        for (int i = 0; i < 34; i++)
        {
            float a = rng.Next() * MathF.Tau, r = MathF.Sqrt(rng.Next()) * 0.78f, phase = (frame / (float)Frames + rng.Next()) % 1, life = MathF.Sin(phase * MathF.PI);
            float x = Width / 2f + MathF.Cos(a) * r * Across * 1.1f + (phase - 0.5f) * 10, y = Height / 2f + MathF.Sin(a) * r * Across * 0.55f, w = rng.Range(7, 20) * (0.6f + 0.4f * life);
            bool bright = i % 3 == 0;
            paint.StrokeWidth = rng.Range(1.4f, 2.6f);
            paint.Color = (bright ? SKColors.White : Light).WithAlpha((byte)(life * (bright ? 190 : 150)));
            using var wave = new SKPathBuilder();
            wave.MoveTo(x - w, y);
            wave.QuadTo(x - w / 2, y - 2.6f, x, y);
            wave.QuadTo(x + w / 2, y + 2.6f, x + w, y);
            using var line = wave.Detach();
            c.DrawPath(line, paint);
        }
        return b;
    }

    /// <summary>Reeds, lilies and stones that stand in some cells.</summary>
    public static void Reeds(Mesh m)
    {
        for (int i = 0; i < 7; i++) m.At(m.Rng.Jitter(0.6f), m.Rng.Jitter(0.6f), 0.005f, () => { m.Cylinder(m.Rng.Range(0.06f, 0.1f), 0.01f, Palette.Leaf, 10, 0.8f); if (i % 3 == 0) m.Ball(new(0, 0, 0.03f), new(0.035f, 0.035f, 0.03f), Palette.Flower, 8, 0.9f); });
        for (int i = 0; i < 9; i++) m.Tuft(-0.7f + m.Rng.Jitter(0.2f), 0.1f + m.Rng.Jitter(0.4f), 0.32f, Palette.Grass);
        m.Rocks(0.55f, -0.5f, 0.12f, 3);
    }
}
