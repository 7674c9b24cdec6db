/*
 * Wraps one OpenGL texture with level 0 at full size and, where wanted, level 1 at half size. Both
 * public constructors go through the private one, which creates and binds the texture, so the Fill
 * calls after it land in the right place. A texture made from PagePixels bitmaps starts with
 * storage only, and Take then copies the rows in, while pixels or blocks given to a constructor
 * are sent at once. Later calls bind Id again before they touch the texture.
 */
using SkiaSharp;

namespace Engine;

/// <summary>A texture on the graphics card. Zoomed-out pictures read from a half-size copy, which keeps them calm.</summary>
internal sealed unsafe class GlTexture : Texture
{
    private readonly GlCanvas _canvas;
    /// <summary>
    /// Tells whether level 1 exists. It travels with Id in Exchange, because Update decides by it
    /// whether to rebuild that level.
    /// </summary>
    private bool _halved;
    private bool _gone;

    public GlTexture(GlCanvas canvas, int width, int height, ReadOnlySpan<byte> rgba, bool repeat)
        : this(canvas, width, height, rgba.Length > 0 && width >= PagePixels.LeastHalved && height >= PagePixels.LeastHalved, repeat)
    {
        if (rgba.Length > 0 && rgba.Length < width * height * 4) throw new ArgumentException("too few pixels", nameof(rgba));
        fixed (byte* pixels = rgba) Fill(0, width, height, pixels);
        // An empty span pins as a null pointer, so Fill only reserved storage with undefined
        // contents; clearing makes them definite.
        if (rgba.IsEmpty) canvas.Clear(this);
        if (_halved) canvas.Gl.GenerateMipmap(Gl.Texture2D);
    }

    /// <summary>Has room for a page and its half-size copy, or all of one that is kept in blocks.</summary>
    public GlTexture(GlCanvas canvas, PagePixels pixels, bool repeat)
        : this(canvas, pixels.Width, pixels.Height, pixels.Half != null || pixels.Blocks != null, repeat)
    {
        if (pixels.Blocks is { } blocks)
        {
            Fill(0, Width, Height, blocks.Full);
            Fill(1, Width / 2, Height / 2, blocks.Half);
            return;
        }
        // Null reserves the level without sending pixels; both levels stay undefined until Take
        // has covered their rows.
        Fill(0, Width, Height, (byte*)null);
        if (pixels.Half is { } half) Fill(1, half.Width, half.Height, (byte*)null);
    }

    private GlTexture(GlCanvas canvas, int width, int height, bool halved, bool repeat)
    {
        (_canvas, Width, Height, _halved, Repeats) = (canvas, width, height, halved, repeat);
        var gl = canvas.Gl;
        uint id;
        gl.GenTextures(1, &id);
        Id = id;
        gl.BindTexture(Gl.Texture2D, id);
        gl.TexParameteri(Gl.Texture2D, Gl.MagFilter, (int)Gl.Linear);
        gl.TexParameteri(Gl.Texture2D, Gl.MinFilter, (int)(_halved ? Gl.LinearNearestLevel : Gl.Linear));
        // Without this cap OpenGL would expect a full chain of levels down to one pixel; it also
        // makes GenerateMipmap stop at level 1.
        gl.TexParameteri(Gl.Texture2D, Gl.MaxLevel, _halved ? 1 : 0);
        int wrap = (int)(repeat ? Gl.Repeat : Gl.ClampToEdge);
        gl.TexParameteri(Gl.Texture2D, Gl.WrapS, wrap);
        gl.TexParameteri(Gl.Texture2D, Gl.WrapT, wrap);
    }

    private void Fill(int level, int width, int height, byte* pixels) =>
        _canvas.Gl.TexImage2D(Gl.Texture2D, level, (int)Gl.Rgba8, width, height, 0, Gl.Rgba, Gl.Byte, pixels);

    private void Fill(int level, int width, int height, byte[] blocks)
    {
        // Where the canvas cannot read blocks, they are unpacked here and sent as plain RGBA,
        // which takes more memory on the card.
        if (_canvas.ReadsBlocks)
            fixed (byte* p = blocks) _canvas.Gl.CompressedTexImage2D(Gl.Texture2D, level, Gl.OpaqueBlocks, width, height, 0, blocks.Length, p);
        else fixed (byte* p = Blocks.Unpack(blocks, width, height)) Fill(level, width, height, p);
    }

    public uint Id { get; private set; }
    public bool Repeats { get; }

    /// <summary>Reads the half-size copy back.</summary>
    public SKBitmap Half()
    {
        var half = new SKBitmap(new SKImageInfo(Width / 2, Height / 2, SKColorType.Rgba8888, SKAlphaType.Premul));
        // Level 1 must exist. The bitmap returned is not kept here, so the caller disposes of it.
        _canvas.Gl.BindTexture(Gl.Texture2D, Id);
        _canvas.Gl.GetTexImage(Gl.Texture2D, 1, Gl.Rgba, Gl.Byte, (void*)half.GetPixels());
        return half;
    }

    /// <summary>Takes the pixels of another one, of whatever size, and leaves it its own.</summary>
    public void Exchange(GlTexture other) => (Id, other.Id, _halved, other._halved) = (other.Id, Id, other._halved, _halved);

    public void Update(int x, int y, int width, int height, ReadOnlySpan<byte> rgba)
    {
        if (x < 0 || y < 0 || x + width > Width || y + height > Height || rgba.Length < width * height * 4)
            throw new ArgumentException("the pixels do not fit the texture", nameof(rgba));
        var gl = _canvas.Gl;
        gl.BindTexture(Gl.Texture2D, Id);
        fixed (byte* p = rgba) gl.TexSubImage2D(Gl.Texture2D, 0, x, y, width, height, Gl.Rgba, Gl.Byte, p);
        if (_halved) gl.GenerateMipmap(Gl.Texture2D);
    }

    /// <summary>Some rows of a page, and those of its half-size copy that belong to them.</summary>
    public void Take(PagePixels pixels, int row, int rows)
    {
        _canvas.Gl.BindTexture(Gl.Texture2D, Id);
        TakeRows(0, pixels.Full!, row, rows);
        // Both ends are halved rounding down, so successive strips meet without gap or overlap:
        // rows 5 to 8 fill half rows 2 and 3, and a strip from row 9 goes on at half row 4.
        if (pixels.Half is { } half) TakeRows(1, half, row / 2, Math.Min(half.Height, (row + rows) / 2) - row / 2);
    }

    private void TakeRows(int level, SKBitmap from, int row, int rows) =>
        _canvas.Gl.TexSubImage2D(Gl.Texture2D, level, 0, row, from.Width, rows, Gl.Rgba, Gl.Byte, (byte*)from.GetPixels() + (long)row * from.RowBytes);

    public override void Dispose()
    {
        if (_gone) return;
        // Set before the deletion, so a second Dispose returns early.
        _gone = true;
        _canvas.Delete(this);
    }
}
