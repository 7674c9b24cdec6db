using SkiaSharp;

namespace Engine;

/// <summary>A letter as drawn: which face, how large in real pixels, how far between two pixels, and how it is painted.</summary>
/// <param name="Gradient">From <see cref="GlyphPages.Number"/>; 0 is plain white.</param>
public readonly record struct GlyphKey(int Face, int Rune, int Size, int Phase, int Rim, int Gradient)
{
    /// <summary>All of it in one number: every drawn letter is looked up by it.</summary>
    internal ulong Packed =>
        (ulong)(uint)Rune | (ulong)(Face & 0xFF) << 21 | (ulong)Math.Min(Size, 0x3FFF) << 29
        | (ulong)Phase << 43 | (ulong)Math.Min(Rim, 0xFF) << 45 | (ulong)Gradient << 53;
}

/// <summary>A letter's pixels on a page, and where they lie around its start on the baseline.</summary>
public sealed record Glyph(Texture? Texture, Rect Source, int Left, int Top);

/// <summary>
/// White pictures of letters on texture pages. Pages are added as needed; past the limit the page that was not used for
/// longest starts over, but never one that this frame draws from. Small pages, as a new one comes while somebody plays.
/// </summary>
public sealed class GlyphPages(Canvas canvas, int pageSize = 1024, int mostPages = 16)
{
    /// <summary>Sizes are kept in eighths of a pixel, places between pixels in quarters, rims in quarters.</summary>
    public const int SizeSteps = 8, PhaseSteps = 4, RimSteps = 4;

    private sealed class Page(Texture texture)
    {
        public readonly Texture Texture = texture;
        public readonly List<ulong> Keys = [];
        public int X, Y, RowHeight;
        public long Used;
    }

    private const int MostGradients = 2047;

    private readonly Dictionary<ulong, (Glyph Glyph, Page? Page)> _glyphs = [];
    private readonly List<TextGradient> _gradients = [];
    private readonly List<Page> _pages = [];
    private readonly SKPaint _fill = new() { IsAntialias = true, Color = SKColors.White };
    private readonly SKPaint _rim = new() { IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round };

    public int PageCount => _pages.Count;
    public int GlyphCount => _glyphs.Count;

    /// <summary>The number of a gradient, for the keys of letters painted with it.</summary>
    public int Number(TextGradient? gradient)
    {
        if (gradient is not { } g) return 0;
        int i = _gradients.IndexOf(g);
        if (i >= 0) return i + 1;
        if (_gradients.Count == MostGradients) return MostGradients;
        _gradients.Add(g);
        return _gradients.Count;
    }

    public Glyph Get(FontFace face, in GlyphKey key)
    {
        ulong packed = key.Packed;
        if (!_glyphs.TryGetValue(packed, out var found)) _glyphs[packed] = found = Draw(face, key);
        if (found.Page != null) found.Page.Used = canvas.Frame;
        return found.Glyph;
    }

    private (Glyph, Page?) Draw(FontFace face, in GlyphKey key)
    {
        float size = (float)key.Size / SizeSteps, rim = (float)key.Rim / RimSteps, phase = (float)key.Phase / PhaseSteps;
        using var font = new SKFont(face.Typeface, size) { Edging = SKFontEdging.Antialias, Subpixel = true, Hinting = SKFontHinting.None };
        string letter = char.ConvertFromUtf32(key.Rune);
        font.MeasureText(letter, out var bounds);
        int pad = (int)MathF.Ceiling(rim) + 1;
        int left = (int)MathF.Floor(bounds.Left + phase) - pad, top = (int)MathF.Floor(bounds.Top) - pad;
        int width = (int)MathF.Ceiling(bounds.Right + phase) + pad - left, height = (int)MathF.Ceiling(bounds.Bottom) + pad - top;
        if (bounds.Width <= 0 || bounds.Height <= 0 || width > pageSize / 2 || height > pageSize / 2) return (new(null, default, 0, 0), null);

        using var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        picture.Erase(SKColors.Transparent);
        using (var c = new SKCanvas(picture))
        {
            var paint = rim > 0 ? _rim : _fill;
            _rim.StrokeWidth = rim * 2;
            using var shader = key.Gradient > 0 ? Shade(_gradients[key.Gradient - 1], -top, size) : null;
            paint.Shader = shader;
            c.DrawText(letter, phase - left, -top, SKTextAlign.Left, font, paint);
            paint.Shader = null;
        }
        var page = Reserve(width, height, out int x, out int y);
        canvas.Update(page.Texture, x, y, width, height, picture.GetPixelSpan());
        page.Keys.Add(key.Packed);
        return (new(page.Texture, new(x, y, width, height), left, top), page);
    }

    /// <summary>From the top of the capitals to just below the baseline.</summary>
    private static SKShader Shade(TextGradient g, float baseline, float size) =>
        SKShader.CreateLinearGradient(new(0, baseline - size * 0.75f), new(0, baseline + size * 0.08f),
            [Paint(g.Top), Paint(g.Bottom)], SKShaderTileMode.Clamp);

    private static SKColor Paint(Colour c) => new((byte)(c.R * 255 + 0.5f), (byte)(c.G * 255 + 0.5f), (byte)(c.B * 255 + 0.5f), (byte)(c.A * 255 + 0.5f));

    private Page Reserve(int width, int height, out int x, out int y)
    {
        Page? page = null;
        for (int i = _pages.Count - 1; i >= 0 && page == null; i--) if (Place(_pages[i], width, height)) page = _pages[i];
        if (page == null)
        {
            page = _pages.Count < mostPages ? null : _pages.Where(p => p.Used < canvas.Frame).MinBy(p => p.Used);
            if (page != null) Clear(page);
            else _pages.Add(page = new(canvas.CreateTexture(pageSize, pageSize, [])));
            Place(page, width, height);
        }
        x = page.X;
        y = page.Y;
        page.X += width;
        page.RowHeight = Math.Max(page.RowHeight, height);
        return page;
    }

    private static bool Place(Page p, int width, int height)
    {
        int size = p.Texture.Width;
        if (p.X + width > size)
        {
            if (p.Y + p.RowHeight + height > size) return false;
            p.X = 0;
            p.Y += p.RowHeight;
            p.RowHeight = 0;
        }
        return p.Y + height <= size;
    }

    private void Clear(Page p)
    {
        foreach (var key in p.Keys) _glyphs.Remove(key);
        p.Keys.Clear();
        p.X = p.Y = p.RowHeight = 0;
    }
}
