namespace Bake;

/// <summary>
/// A cell of water in three layers: beach, shallows and the deep. Each is drawn for all cells before the next; their edges
/// are so soft that neighbours flow together into lakes and rivers. The deep has moving ripples.
/// </summary>
public static class Waters
{
    public const int Frames = 8, Width = 448, Height = 224;
    private const float Across = 128; // pixels from the middle to a cell's corner
    private static readonly SKColor Deep = new(0x3a, 0xa9, 0xc2), Glint = new(0xa8, 0xec, 0xe6);

    /// <summary>An oval with a wavy rim, full inside <paramref name="from"/> and gone at <paramref name="to"/>.</summary>
    private static unsafe SKBitmap Pool(int kind, SKColor colour, float from, float to, float strength = 1)
    {
        var b = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        byte* px = (byte*)b.GetPixels();
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                Vector2 p = new((x + 0.5f - Width / 2f) / Across, (y + 0.5f - Height / 2f) / Across * 2);
                float wave = 0.18f * (Noise.Value(new(p * 1.6f, kind * 7)) - 0.5f) + 0.1f * (Noise.Value(new(p * 5, kind * 3)) - 0.5f);
                float t = Math.Clamp((to - p.Length() - wave) / (to - from), 0, 1), a = t * t * (3 - 2 * t) * strength;
                byte* q = px + y * b.RowBytes + x * 4;
                (q[0], q[1], q[2], q[3]) = ((byte)(colour.Red * a), (byte)(colour.Green * a), (byte)(colour.Blue * a), (byte)(255 * a));
            }
        return b;
    }

    private static void Lay(SKCanvas c, SKBitmap layer)
    {
        using (layer) c.DrawBitmap(layer, 0, 0, new SKSamplingOptions());
    }

    /// <summary>Damp grass, then sand with pebbles; other cells' water hides them wherever it is not the lake's edge.</summary>
    public static SKBitmap Beach(int kind)
    {
        var b = Pool(kind, new(0x74, 0x84, 0x3c), 1.2f, 1.62f, 0.55f);
        using var c = new SKCanvas(b);
        Lay(c, Pool(kind, new(0xe6, 0xcb, 0x8e), 1.24f, 1.42f, 0.95f));
        // Wet where waves have been.
        Lay(c, Pool(kind, new(0xb4, 0x92, 0x62), 1.12f, 1.24f, 0.8f));
        var rng = new Rng((uint)kind + 5);
        using var paint = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 60; i++)
        {
            float a = i * 2.39996f, r = rng.Range(1.1f, 1.34f), x = Width / 2f + MathF.Cos(a) * r * Across,
                y = Height / 2f + MathF.Sin(a) * r * Across / 2, w = rng.Range(1, 3.2f);
            paint.Color = new(0x6a, 0x5a, 0x58, 130);
            c.DrawOval(x + 0.6f, y + 1, w, w * 0.6f, paint);
            paint.Color = i % 3 == 0 ? new(0xf2, 0xe4, 0xc0) : new(0xae, 0xa0, 0x94);
            c.DrawOval(x, y, w, w * 0.6f, paint);
        }
        // Foam lies below all shallows, or it would swim where cells meet.
        Lay(c, Pool(kind, new(0xf6, 0xff, 0xf8), 1.09f, 1.135f, 0.95f));
        return b;
    }

    public static SKBitmap Shallows(int kind) => Pool(kind, new(0x84, 0xe0, 0xd4), 1.02f, 1.09f, 0.95f);

    /// <summary>A veil of dark water, so wide and soft that a lake sinks towards its middle.</summary>
    public static SKBitmap Depth()
    {
        var b = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        c.Clear(SKColors.Transparent);
        c.Scale(1, 0.5f);
        SKColor dark = new(0x12, 0x4f, 0x88);
        using var p = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(Width / 2f, Height), Width / 2f,
            [dark.WithAlpha(104), dark.WithAlpha(70), dark.WithAlpha(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(0, 0, Width, Height * 2, p);
        return b;
    }

    /// <summary>One moment of the surface; the last leads into the first.</summary>
    public static SKBitmap Top(int kind, int frame)
    {
        var b = Pool(kind, Deep, 0.78f, 1.05f, 0.95f);
        using var c = new SKCanvas(b);
        var rng = new Rng((uint)kind + 11);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        for (int i = 0; i < 34; i++)
        {
            float a = rng.Next() * MathF.Tau, r = MathF.Sqrt(rng.Next()) * 0.84f, phase = (frame / (float)Frames + rng.Next()) % 1,
                life = MathF.Sin(phase * MathF.PI);
            float x = Width / 2f + MathF.Cos(a) * r * Across * 1.1f + (phase - 0.5f) * 10, y = Height / 2f + MathF.Sin(a) * r * Across * 0.55f,
                w = rng.Range(6, 19) * (0.6f + 0.4f * life);
            bool bright = i % 5 == 0, swell = i >= 30;
            if (swell) w *= 2;
            paint.StrokeWidth = rng.Range(1.2f, 2.4f) * (swell ? 2 : 1);
            paint.Color = (bright ? SKColors.White : Glint).WithAlpha((byte)(life * (bright ? 170 : 120)));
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
        for (int i = 0; i < 7; i++)
            m.At(m.Rng.Jitter(0.6f), m.Rng.Jitter(0.6f), 0.005f, () =>
            {
                m.Cylinder(m.Rng.Range(0.06f, 0.1f), 0.01f, Palette.Leaf, 10, 0.8f);
                if (i % 3 == 0) m.Ball(new(0, 0, 0.03f), new(0.035f, 0.035f, 0.03f), Palette.Flower, 8, 0.9f);
            });
        for (int i = 0; i < 9; i++) m.Tuft(-0.7f + m.Rng.Jitter(0.2f), 0.1f + m.Rng.Jitter(0.4f), 0.32f, Palette.Grass);
        m.Rocks(0.55f, -0.5f, 0.12f, 3);
    }
}
