/*
 * Packs a small painted bitmap with BlockPacker, decodes it through AssetStore, and allows only a
 * small loss of colour.
 */
using Bake;
using SkiaSharp;

namespace Tests.Content;

public class BlockTests
{
    [Fact]
    public void Painted_ground_looks_the_same_after_it_was_kept_in_blocks()
    {
        // Neither side is a multiple of four, so a size rounded up to 72 by 68 would fail the
        // check below.
        using var painted = new SKBitmap(new SKImageInfo(70, 66, SKColorType.Rgba8888, SKAlphaType.Opaque));
        for (int y = 0; y < painted.Height; y++)
            for (int x = 0; x < painted.Width; x++) painted.SetPixel(x, y, new((byte)(90 + x), (byte)(120 + y + x % 3 * 6), (byte)(60 + (x + y) / 4)));
        byte[] file = BlockPacker.Pack(painted).Write();
        using var seen = AssetStore.Decode(file)!;
        Assert.Equal((painted.Width, painted.Height), (seen.Width, seen.Height));
        var (before, after) = (painted.GetPixelSpan().ToArray(), seen.GetPixelSpan().ToArray());
        Assert.InRange(before.Zip(after, (a, b) => Math.Abs(a - b)).Average(), 0, 2.5);
        Assert.Null(AssetStore.Decode(file.AsSpan(0, file.Length / 2)));
    }
}
