/*
 * Cuts a drawing down to its visible pixels, remembers where they lay, and packs the result into
 * bytes and back. From measures and crops; Write and Read are a pair that must agree on the order
 * and type of every field. A Trimmed owns its bitmap, so whoever gets one from From or Read has to
 * dispose it.
 */
using System.IO.Compression;
using System.Text;

namespace Bake;

/// <summary>A drawn picture without its transparent edges, and where its parts lie.</summary>
/// <param name="Size">Of the visible body, see <see cref="Drawing.Bleed"/>.</param>
/// <param name="Offset">Of the pixels against the body.</param>
public sealed record Trimmed(SKBitmap Pixels, SKSizeI Size, SKPointI Offset, SKPoint Origin) : IDisposable
{
    public void Dispose() => Pixels.Dispose();

    public static Trimmed From(Drawing d)
    {
        using var all = d.Draw();
        // Bleed lies on all four sides: a drawing 120 by 80 with a bleed of 10 has a body of 100
        // by 60. If its pixels begin at column 4, the offset across is 4 - 10 = -6.
        var size = new SKSizeI(all.Width - 2 * d.Bleed, all.Height - 2 * d.Bleed);
        // The finder works in coordinates of the whole drawing, so the bleed comes off its answer;
        // without a finder the origin is the middle of the body.
        var origin = d.Origin is { } find ? find(all) - new SKPoint(d.Bleed, d.Bleed) : new SKPoint(size.Width / 2f, size.Height / 2f);
        // A repeating picture keeps its transparent edges, since cutting them would change the
        // distance at which it repeats.
        var used = d.Repeats ? all.Info.Rect : Visible(all);
        var part = new SKBitmap(new SKImageInfo(used.Width, used.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var c = new SKCanvas(part)) c.DrawBitmap(all, -used.Left, -used.Top, new SKSamplingOptions());
        return new(part, size, new(used.Left - d.Bleed, used.Top - d.Bleed), origin);
    }

    private static SKRectI Visible(SKBitmap b)
    {
        var px = b.GetPixelSpan();
        // The bounds start inside out, so the first visible pixel sets all four; if x1 is still -1
        // at the end, the picture was empty and one pixel stands for it.
        int x0 = b.Width, x1 = -1, y0 = b.Height, y1 = -1;
        for (int y = 0; y < b.Height; y++)
            for (int x = 0; x < b.Width; x++)
            {
                // What is fainter than this no eye sees, but it would make most pictures twice as large.
                if (px[y * b.RowBytes + x * 4 + 3] < 3) continue;
                x0 = Math.Min(x0, x); x1 = Math.Max(x1, x);
                y0 = Math.Min(y0, y); y1 = Math.Max(y1, y);
            }
        return x1 < 0 ? new(0, 0, 1, 1) : new(x0, y0, x1 + 1, y1 + 1);
    }

    public byte[] Write()
    {
        using var m = new MemoryStream();
        // The inner block must close before ToArray, or the last compressed bytes would still be
        // waiting in the stream.
        using (var z = new DeflateStream(m, CompressionLevel.Fastest))
        using (var w = new BinaryWriter(z, Encoding.UTF8))
        {
            foreach (int i in (ReadOnlySpan<int>)[Pixels.Width, Pixels.Height, Size.Width, Size.Height, Offset.X, Offset.Y]) w.Write(i);
            w.Write(Origin.X);
            w.Write(Origin.Y);
            w.Write(Pixels.GetPixelSpan());
        }
        return m.ToArray();
    }

    public static Trimmed Read(byte[] data)
    {
        using var r = new BinaryReader(new DeflateStream(new MemoryStream(data), CompressionMode.Decompress));
        // Arguments are evaluated from left to right, which is what keeps these reads in the order
        // of Write.
        var pixels = new SKBitmap(new SKImageInfo(r.ReadInt32(), r.ReadInt32(), SKColorType.Rgba8888, SKAlphaType.Premul));
        var t = new Trimmed(pixels, new(r.ReadInt32(), r.ReadInt32()), new(r.ReadInt32(), r.ReadInt32()), new(r.ReadSingle(), r.ReadSingle()));
        byte[] bytes = r.ReadBytes(pixels.ByteCount);
        System.Runtime.InteropServices.Marshal.Copy(bytes, 0, pixels.GetPixels(), bytes.Length);
        return t;
    }
}
