namespace Engine;

/// <summary>A texture on the graphics card. Zoomed-out pictures read from a half-size copy, which keeps them calm.</summary>
internal sealed unsafe class GlTexture : Texture
{
    private readonly GlCanvas _canvas;
    private readonly bool _halved;
    private bool _gone;

    /// <param name="half">The half-size copy, where it is there already; the driver makes it otherwise.</param>
    public GlTexture(GlCanvas canvas, int width, int height, ReadOnlySpan<byte> rgba, ReadOnlySpan<byte> half, bool repeat)
    {
        (_canvas, Width, Height) = (canvas, width, height);
        var gl = canvas.Gl;
        uint id;
        gl.GenTextures(1, &id);
        Id = id;
        _halved = rgba.Length > 0 && width >= PagePixels.LeastHalved && height >= PagePixels.LeastHalved;
        gl.BindTexture(Gl.Texture2D, id);
        gl.TexParameteri(Gl.Texture2D, Gl.MagFilter, (int)Gl.Linear);
        gl.TexParameteri(Gl.Texture2D, Gl.MinFilter, (int)(_halved ? Gl.LinearNearestLevel : Gl.Linear));
        gl.TexParameteri(Gl.Texture2D, Gl.MaxLevel, _halved ? 1 : 0);
        int wrap = (int)(repeat ? Gl.Repeat : Gl.ClampToEdge);
        gl.TexParameteri(Gl.Texture2D, Gl.WrapS, wrap);
        gl.TexParameteri(Gl.Texture2D, Gl.WrapT, wrap);
        if (rgba.Length > 0 && rgba.Length < width * height * 4) throw new ArgumentException("too few pixels", nameof(rgba));
        fixed (byte* pixels = rgba) gl.TexImage2D(Gl.Texture2D, 0, (int)Gl.Rgba8, width, height, 0, Gl.Rgba, Gl.Byte, pixels);
        if (rgba.IsEmpty) canvas.Clear(this);
        if (half.IsEmpty)
        {
            if (_halved) gl.GenerateMipmap(Gl.Texture2D);
            return;
        }
        fixed (byte* pixels = half) gl.TexImage2D(Gl.Texture2D, 1, (int)Gl.Rgba8, width / 2, height / 2, 0, Gl.Rgba, Gl.Byte, pixels);
    }

    public uint Id { get; }

    public void Update(int x, int y, int width, int height, ReadOnlySpan<byte> rgba)
    {
        if (x < 0 || y < 0 || x + width > Width || y + height > Height || rgba.Length < width * height * 4)
            throw new ArgumentException("the pixels do not fit the texture", nameof(rgba));
        var gl = _canvas.Gl;
        gl.BindTexture(Gl.Texture2D, Id);
        fixed (byte* p = rgba) gl.TexSubImage2D(Gl.Texture2D, 0, x, y, width, height, Gl.Rgba, Gl.Byte, p);
        if (_halved) gl.GenerateMipmap(Gl.Texture2D);
    }

    public override void Dispose()
    {
        if (_gone) return;
        _gone = true;
        _canvas.Delete(this);
    }
}
