/*
 * Checks that glyph pages are reused once they are full, but not while the current frame still
 * needs their letters. Paper is a canvas that draws nothing: it makes textures of the size asked
 * for and asserts that each upload lies inside its texture. Its frame number moves only through
 * NextFrame, so the test decides when letters stop being in use.
 */
namespace Tests;

public class GlyphPagesTests
{
    private sealed class Paper : Canvas
    {
        private sealed class Sheet : Texture
        {
            public Sheet(int width, int height) => (Width, Height) = (width, height);
            public override void Dispose() { }
        }

        public override float PixelScale => 1;
        public void NextFrame() => Frame++;
        public override Texture CreateTexture(int width, int height, ReadOnlySpan<byte> rgba, bool repeat = false) => new Sheet(width, height);
        public override void Update(Texture texture, int x, int y, int width, int height, ReadOnlySpan<byte> rgba) =>
            Assert.True(x >= 0 && y >= 0 && x + width <= texture.Width && y + height <= texture.Height);
        public override void Quad(Texture texture, in Corner a, in Corner b, in Corner c, in Corner d, in Tint tint) { }
        public override void Quad(Texture texture, in Rect source, in Rect place, in Tint tint) { }
        public override void PushClip(in Rect place, Vector2 fade = default) { }
        public override void PopClip() { }
    }

    [Fact]
    public void Pages_start_over_when_full_but_never_under_a_frame_that_uses_them()
    {
        var paper = new Paper();
        var pages = new GlyphPages(paper, 128, 2);
        var face = new Fonts().For(Lettering.Plain, 'a');
        Glyph Get(int rune) => pages.Get(face, new(face.Id, rune, 30 * GlyphPages.SizeSteps, 0, 0, 0));

        // No NextFrame runs in this loop, so all 58 letters belong to one frame and the pages have
        // to grow instead of starting over.
        for (int letter = 'A'; letter <= 'z'; letter++) Get(letter);
        int needed = pages.PageCount;
        Assert.True(needed > 2, "one frame needs them all");

        var places = new HashSet<(Texture?, Rect)>();
        for (int letter = 'A'; letter <= 'Z'; letter++) Assert.True(places.Add((Get(letter).Texture, Get(letter).Source)));

        // These 399 new letters each get a frame of their own, so full pages may be cleared.
        // PageCount can only stay the same if they are.
        for (int letter = 0xC0; letter < 0x24F; letter++)
        {
            paper.NextFrame();
            Get(letter);
        }
        Assert.Equal(needed, pages.PageCount);
        Assert.True(pages.GlyphCount < 200, "old letters are forgotten");
    }
}
