/*
 * Turns the trimmed pictures of one atlas into encoded pages and a list that says where each lies.
 * Make lets Packer place the pictures that do not repeat, gives each repeating one a page of its
 * own, then draws and encodes the pages in parallel. Drawings and parts are matched by index, so
 * both must have the same order. The parts still belong to the caller; the page bitmaps made here
 * are disposed of in Encode.
 */
using Engine;

namespace Bake;

/// <summary>Puts the pictures of one atlas on pages and writes the list that goes with them.</summary>
public static class AtlasMaker
{
    /// <summary>Pixels of the smallest picture that counts as a painting.</summary>
    private const int Painting = 1 << 17;

    public static (AssetKind, string, byte[])[] Make(string name, IReadOnlyList<Drawing> drawings, IReadOnlyList<Trimmed> parts, IEnumerable<AtlasClip> clips)
    {
        // Both lists hold indexes into parts. If only part 2 of four repeats, packed is 0, 1, 3
        // and the third place from Packer belongs to part 3.
        var packed = Enumerable.Range(0, parts.Count).Where(i => !drawings[i].Repeats).ToArray();
        var alone = Enumerable.Range(0, parts.Count).Where(i => drawings[i].Repeats).ToArray();
        var (places, sizes) = Packer.Pack([.. packed.Select(i => parts[i].Pixels.Info.Size)]);
        var at = new (int Page, SKPointI At)[parts.Count];
        for (int k = 0; k < packed.Length; k++) at[packed[k]] = places[k];
        // Pages of repeating pictures follow the packed ones, so this has to run before sizes is
        // extended in the next step.
        for (int k = 0; k < alone.Length; k++) at[alone[k]] = (sizes.Length + k, default);
        sizes = [.. sizes, .. alone.Select(i => parts[i].Pixels.Info.Size)];

        var pages = new byte[sizes.Length][];
        // Each run writes only its own slot of pages, so no lock is needed.
        Parallel.For(0, sizes.Length, p =>
        {
            (SKBitmap Pixels, SKPointI At)[] on = [.. Enumerable.Range(0, parts.Count).Where(i => at[i].Page == p).Select(i => (parts[i].Pixels, at[i].At))];
            // The first drawing decides for the whole atlas whether it is ground. One picture
            // under the limit is enough to make a page not large; 512 by 256 just reaches it.
            pages[p] = Encode(Draw(sizes[p], on), drawings[0].IsGround, on.All(static part => part.Pixels.Width * part.Pixels.Height >= Painting));
        });

        // Only drawings with an origin of their own get an outline; the others store an empty one.
        var pictures = parts.Select((t, i) => new AtlasPicture(drawings[i].Name, at[i].Page,
            new(at[i].At.X, at[i].At.Y, t.Pixels.Width, t.Pixels.Height), new(t.Size.Width, t.Size.Height), new(t.Offset.X, t.Offset.Y),
            new(t.Origin.X, t.Origin.Y), drawings[i].Border, drawings[i].Density, drawings[i].Repeats)
        { Outline = drawings[i].Origin != null ? Outline.Of(t.Pixels.GetPixelSpan(), t.Pixels.Width, t.Pixels.Height) : [] });
        var list = new AtlasFile(name, pages.Length, [.. pictures], [.. clips]);
        // The number after # is the page index that the list refers to; ContactSheet builds the
        // same name to find a page again.
        return [(AssetKind.Atlas, name, list.Write()), .. pages.Select((data, p) => (AssetKind.Image, $"{name}#{p}", data))];
    }

    private static SKBitmap Draw(SKSizeI size, (SKBitmap Pixels, SKPointI At)[] parts)
    {
        var page = new SKBitmap(new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(page);
        if (parts.All(p => IsOpaque(p.Pixels)))
        {
            // Paintings keep their edges though the page is stored with loss: each runs on a little into the gap.
            c.Clear(SKColors.Black);
            foreach (var (dx, dy) in (ReadOnlySpan<(int, int)>)[(-2, 0), (2, 0), (0, -2), (0, 2)])
                foreach (var (pixels, at) in parts) c.DrawBitmap(pixels, at.X + dx, at.Y + dy, new SKSamplingOptions());
        }
        // The true pictures come last, so that they cover whatever a neighbour's shifted copies
        // left on them.
        foreach (var (pixels, at) in parts) c.DrawBitmap(pixels, at.X, at.Y, new SKSamplingOptions());
        return page;
    }

    /// <summary>Large pictures and opaque ones are paintings, where fine loss does not show, but for their outline; all others keep every pixel.</summary>
    private static byte[] Encode(SKBitmap page, bool ground, bool large)
    {
        if (ground) using (page) return BlockPacker.Pack(page).Write();
        // For lossless WebP the number is the effort spent on packing, not a quality.
        var how = large || IsOpaque(page) ? new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, 94) : new(SKWebpEncoderCompression.Lossless, 20);
        using (page)
        using (var pixels = page.PeekPixels())
        using (var data = pixels?.Encode(how) ?? throw new InvalidDataException("a page could not be written"))
            return data.ToArray();
    }

    /// <summary>
    /// Alpha is the fourth byte of a pixel, so the loop starts at 3, and it stops at the first
    /// value below 255.
    /// </summary>
    private static bool IsOpaque(SKBitmap b)
    {
        var px = b.GetPixelSpan();
        for (int i = 3; i < px.Length; i += 4) if (px[i] != 255) return false;
        return true;
    }
}
