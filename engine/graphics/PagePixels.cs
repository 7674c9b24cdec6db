using SkiaSharp;

namespace Engine;

/// <summary>A decoded picture and its half-size copy, made where they hold nobody up.</summary>
public sealed class PagePixels : IDisposable
{
    /// <summary>Smaller pictures are never seen from afar.</summary>
    internal const int LeastHalved = 64;

    public PagePixels(SKBitmap full)
    {
        (Full, Width, Height) = (full, full.Width, full.Height);
        if (Width >= LeastHalved && Height >= LeastHalved) Half = Halve(full);
    }

    public PagePixels(Blocks blocks) => (Blocks, Width, Height) = (blocks, blocks.Width, blocks.Height);

    public int Width { get; }
    public int Height { get; }
    public SKBitmap? Full { get; }
    public SKBitmap? Half { get; }
    /// <summary>In place of the others where a picture is kept in blocks. They are few bytes, sent at once.</summary>
    public Blocks? Blocks { get; }

    public static SKBitmap Halve(SKBitmap full)
    {
        var half = new SKBitmap(full.Info.WithSize(full.Width / 2, full.Height / 2));
        full.ScalePixels(half, new SKSamplingOptions(SKFilterMode.Linear));
        return half;
    }

    public void Dispose()
    {
        Full?.Dispose();
        Half?.Dispose();
    }
}
