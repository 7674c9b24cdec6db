using SkiaSharp;

namespace Engine;

/// <summary>A decoded picture and its half-size copy, made where they hold nobody up.</summary>
public sealed class PagePixels(SKBitmap full) : IDisposable
{
    /// <summary>Smaller pictures are never seen from afar.</summary>
    internal const int LeastHalved = 64;

    public SKBitmap Full => full;
    public SKBitmap? Half { get; } = full.Width >= LeastHalved && full.Height >= LeastHalved ? Halve(full) : null;

    private static SKBitmap Halve(SKBitmap full)
    {
        var half = new SKBitmap(full.Info.WithSize(full.Width / 2, full.Height / 2));
        full.ScalePixels(half, new SKSamplingOptions(SKFilterMode.Linear));
        return half;
    }

    public void Dispose()
    {
        full.Dispose();
        Half?.Dispose();
    }
}
