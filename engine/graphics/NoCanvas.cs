/*
 * Meets the Canvas contract without a graphics card: drawing, clipping and updates do nothing, and
 * textures are plain objects that hold a size.
 */
namespace Engine;

/// <summary>Draws nowhere: for servers of tests that only play the game's logic.</summary>
public sealed class NoCanvas : Canvas
{
    private sealed class NoTexture : Texture
    {
        public NoTexture(int width, int height) => (Width, Height) = (width, height);
        public override void Dispose() { }
    }

    public override float PixelScale => 1;
    /// <summary>
    /// Keeps the size alone, so code that measures textures, such as Picture.Whole, still gets true
    /// numbers; the pixels are neither checked nor stored.
    /// </summary>
    public override Texture CreateTexture(int width, int height, ReadOnlySpan<byte> rgba, bool repeat = false) => new NoTexture(width, height);
    public override void Update(Texture texture, int x, int y, int width, int height, ReadOnlySpan<byte> rgba) { }
    public override void Quad(Texture texture, in Corner a, in Corner b, in Corner c, in Corner d, in Tint tint) { }
    public override void Quad(Texture texture, in Rect source, in Rect place, in Tint tint) { }
    public override void PushClip(in Rect place, Vector2 fade = default) { }
    public override void PopClip() { }
}
