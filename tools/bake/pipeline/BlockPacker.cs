/*
 * Compresses a picture and its halved copy into blocks of 8 bytes, one for every 4 by 4 pixels. A
 * block holds two end colours of 16 bits and a 2-bit pick per pixel among four mixtures of them.
 * For each block a first guess is taken from the line along which its colours spread; then Choose,
 * which picks mixtures for given ends, and Fit, which finds ends for given picks, take turns while
 * the error falls. Alpha is not stored.
 */
using System.Buffers.Binary;
using Engine;

namespace Bake;

/// <summary>Finds for every 4 by 4 pixels the two colours whose mixtures come closest to them.</summary>
public static class BlockPacker
{
    public static Blocks Pack(SKBitmap picture)
    {
        using var half = PagePixels.Halve(picture);
        return new(picture.Width, picture.Height, Pack(picture.GetPixelSpan(), picture.Width, picture.Height),
            Pack(half.GetPixelSpan(), half.Width, half.Height));
    }

    private static byte[] Pack(ReadOnlySpan<byte> rgba, int width, int height)
    {
        // Rounded up, so that a partly filled block at the edge counts: a width of 10 gives 3
        // blocks.
        int across = (width + 3) / 4, down = (height + 3) / 4;
        var to = new byte[across * down * 8];
        Span<Vector3> px = stackalloc Vector3[16];
        for (int by = 0, at = 0; by < down; by++)
            for (int bx = 0; bx < across; bx++, at += 8)
            {
                for (int i = 0; i < 16; i++)
                {
                    // Beyond the right and lower edge the last column or row is repeated. With a
                    // width of 10 the third block reads columns 8, 9, 9, 9, so no foreign colour
                    // spoils its ends.
                    int p = (Math.Min(by * 4 + i / 4, height - 1) * width + Math.Min(bx * 4 + i % 4, width - 1)) * 4;
                    px[i] = new(rgba[p], rgba[p + 1], rgba[p + 2]);
                }
                BinaryPrimitives.WriteUInt64LittleEndian(to.AsSpan(at), Pack(px));
            }
        return to;
    }

    private static ulong Pack(ReadOnlySpan<Vector3> px)
    {
        var mean = Vector3.Zero;
        foreach (var p in px) mean += p / 16;
        // The direction in which the colours differ most.
        Vector3 x = default, y = default, z = default, axis = new(0.9f, 1, 0.7f);
        // Sums the rows of the covariance matrix; its scale does not matter, as only the direction
        // is used.
        foreach (var p in px)
        {
            var d = p - mean;
            (x, y, z) = (x + d * d.X, y + d * d.Y, z + d * d.Z);
        }
        // Power iteration: multiplying by the matrix again and again turns the axis towards the
        // strongest spread. A block of one colour gives length zero, and the fixed axis then
        // avoids a division by zero.
        for (int i = 0; i < 8; i++)
        {
            axis = new(Vector3.Dot(x, axis), Vector3.Dot(y, axis), Vector3.Dot(z, axis));
            float length = axis.Length();
            axis = length < 1e-6f ? Vector3.UnitY : axis / length;
        }
        float least = float.MaxValue, most = float.MinValue;
        foreach (var p in px)
        {
            float t = Vector3.Dot(p - mean, axis);
            (least, most) = (Math.Min(least, t), Math.Max(most, t));
        }
        Vector3 a = mean + axis * most, b = mean + axis * least;
        ulong best = 0;
        float bestError = float.MaxValue;
        // At most four rounds. The first is always kept, and a later one only if its error is
        // smaller, so the result is never worse than the first guess.
        for (int round = 0; round < 4; round++)
        {
            ulong block = Choose(px, To565(a), To565(b), out float error);
            if (error >= bestError) break;
            (best, bestError) = (block, error);
            if (!Fit(px, block, out a, out b)) break;
        }
        return best;
    }

    private static ulong Choose(ReadOnlySpan<Vector3> px, int a, int b, out float error)
    {
        // The larger end must come first for four mixtures. Swapping is harmless here because the
        // picks are only made afterwards.
        if (a < b) (a, b) = (b, a);
        // Equal ends would mean another kind of block.
        if (a == b && b > 0) b--;
        else if (a == b) a++;
        Span<Vector3> colours = stackalloc Vector3[4];
        Blocks.Mix(a, b, colours);
        // The cast to uint comes first: a high b makes the int negative, and widening that
        // directly would fill the pick bits with ones.
        ulong block = (ulong)(uint)(a | b << 16);
        error = 0;
        for (int i = 0; i < 16; i++)
        {
            int nearest = 0;
            float least = float.MaxValue;
            for (int k = 0; k < 4; k++)
            {
                float d = Vector3.DistanceSquared(px[i], colours[k]);
                if (d < least) (least, nearest) = (d, k);
            }
            error += least;
            // Picks start at bit 32, two bits each, so pixel 5 lies in bits 42 and 43.
            block |= (ulong)nearest << (32 + 2 * i);
        }
        return block;
    }

    /// <summary>The two ends that suit the chosen mixtures best.</summary>
    private static bool Fit(ReadOnlySpan<Vector3> px, ulong block, out Vector3 a, out Vector3 b)
    {
        // Sums for least squares, where each pixel should equal s * a + t * b with the weights of
        // its pick.
        float aa = 0, ab = 0, bb = 0;
        Vector3 ax = default, bx = default;
        for (int i = 0; i < 16; i++)
        {
            float s = (block >> (32 + 2 * i) & 3) switch { 0 => 1, 1 => 0, 2 => 2 / 3f, _ => 1 / 3f }, t = 1 - s;
            (aa, ab, bb, ax, bx) = (aa + s * s, ab + s * t, bb + t * t, ax + s * px[i], bx + t * px[i]);
        }
        // The determinant is zero when all pixels have the same pick, as with aa = 16 and ab = bb
        // = 0. Two ends cannot be told from that, so false ends the caller's rounds.
        float whole = aa * bb - ab * ab;
        (a, b) = whole < 1e-4f ? default : ((ax * bb - bx * ab) / whole, (bx * aa - ax * ab) / whole);
        return whole >= 1e-4f;
    }

    private static int To565(Vector3 c)
    {
        // Ends from Fit or from the axis can lie outside 0 to 255 and would spill into the
        // neighbouring bit fields.
        c = Vector3.Clamp(c, Vector3.Zero, new(255));
        return (int)(c.X * 31 / 255 + 0.5f) << 11 | (int)(c.Y * 63 / 255 + 0.5f) << 5 | (int)(c.Z * 31 / 255 + 0.5f);
    }
}
