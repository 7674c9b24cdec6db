/*
 * Paints the two parts of a hollow: a tile of boards that repeats without a seam, and a rim with a
 * clear opening to lay over it. Boards draws with canvas calls alone, placing each board through
 * Plank, whose variation comes from a seeded Rng. Rim bakes a relief first, then cuts the opening
 * and shades its border.
 */
namespace Bake;

using static Relief;

/// <summary>The ground of hollows: dark old boards that repeat at their own size, in a frame that throws its shade on them.</summary>
public static class Planks
{
    /// <summary>
    /// Widget units: the tile is 1000 by 280, or 2000 by 560 pixels. An even number of rows keeps
    /// long and short first boards alternating across the repeat.
    /// </summary>
    private const int Wide = 1000, Board = 70, Rows = 4;

    /// <summary>Boards lie in courses; what leaves the picture on the right comes in again on the left.</summary>
    public static SKBitmap Boards()
    {
        var b = new SKBitmap(new SKImageInfo(Wide * Fine, Rows * Board * Fine, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        c.Scale(Fine);
        for (int row = 0; row < Rows; row++)
        {
            // Joints shift from row to row: starts are 0, 370, 740 and 110. Row 2 has boards from
            // 740 to 1320 and from 1320 to 1740.
            float start = row * 0.37f % 1 * Wide, first = Wide * (row % 2 == 0 ? 0.58f : 0.45f);
            // Each board is drawn at its place and again one tile to the left, which fills the
            // start of the row. Both draws build a new Rng from the same seed; with different
            // seeds the two halves would not match at the seam.
            foreach (var (from, length, seed) in ((float, float, uint)[])[(start, first, 2), (start + first, Wide - first, 3)])
                foreach (float turn in (ReadOnlySpan<float>)[-Wide, 0])
                    Plank(c, from + turn, row * Board, length, new((uint)row * 7 + seed));
        }
        return b;
    }

    private static void Plank(SKCanvas c, float x, float y, float length, Rng r)
    {
        c.Save();
        // Must precede DrawColor, which fills the whole clip, and it also stops grain and knot at
        // the board's border.
        c.ClipRect(SKRect.Create(x, y, length, Board));
        byte Tone(float t) => (byte)Math.Clamp(t, 0, 255);
        float light = r.Range(0.93f, 1.07f);
        c.DrawColor(new(Tone(110 * light), Tone(74 * light), Tone(52 * light)));
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke };
        // The knot is measured from the board's left end, heart from the top of the picture.
        // Adding or moving a draw from r changes everything drawn after it.
        float knot = r.Range(0.2f, 0.8f) * length, heart = y + r.Range(0.3f, 0.7f) * Board;
        for (int i = 0; i < 22; i++)
        {
            float at = y + (i + r.Next()) * Board / 22, wave = r.Jitter(1.6f);
            // The grain runs around the knot.
            float push = (at < heart ? -1 : 1) * 7 * MathF.Exp(-MathF.Abs(at - heart) / 9);
            line.StrokeWidth = r.Range(0.7f, 2.2f);
            line.Color = i % 3 == 0 ? new(206, 150, 104, (byte)r.Range(14, 34)) : new(46, 24, 28, (byte)r.Range(20, 52));
            using var path = new SKPathBuilder();
            path.MoveTo(x, at);
            // Lines bend most at the knot: push is nearly 7 units beside its heart, enough to
            // clear the oval's 3.4, and about 2.6 at a distance of 9.
            path.CubicTo(x + knot * 0.5f, at + wave, knot + x - 34, at, x + knot, at + push);
            path.CubicTo(knot + x + 34, at, x + (knot + length) / 2, at - wave, x + length, at);
            using var drawn = path.Detach();
            c.DrawPath(drawn, line);
        }
        using var dark = new SKPaint { IsAntialias = true, Color = new(52, 28, 30, 120) };
        c.DrawOval(x + knot, heart, 7, 3.4f, dark);
        using var edge = new SKPaint();
        void Edge(float left, float top, float w, float h, SKColor colour) { edge.Color = colour; c.DrawRect(left, top, w, h, edge); }
        // Light catches the upper edge; below lies the groove.
        Edge(x, y, length, 1.5f, new(214, 160, 112, 70));
        Edge(x, y + Board - 5, length, 5, new(44, 24, 30, 60));
        Edge(x, y + Board - 2, length, 2, new(34, 17, 24, 200));
        // Only the right end gets a dark joint; the next board adds none on its left, so joints
        // stay 2 units wide.
        Edge(x + length - 2, y, 2, Board, new(34, 17, 24, 190));
        foreach (float nail in (ReadOnlySpan<float>)[x + 13, x + length - 15])
            foreach (float up in (ReadOnlySpan<float>)[y + 17, y + Board - 19])
            {
                // One paint serves shadow, head and glint in turn, so each colour must be set just
                // before its circle.
                dark.Color = new(34, 17, 24, 150);
                c.DrawCircle(nail + 1, up + 1.2f, 4.2f, dark);
                dark.Color = new(84, 74, 84);
                c.DrawCircle(nail, up, 3.2f, dark);
                dark.Color = new(158, 146, 150, 130);
                c.DrawCircle(nail - 1, up - 1, 1.2f, dark);
            }
        c.Restore();
    }

    /// <summary>A wooden rim around an opening, on which it throws its shade: most from above and from the left, where the sun stands.</summary>
    public static SKBitmap Rim()
    {
        const float w = 108, h = 108, rim = 7, shade = 24;
        var b = Bake(w, h, m => m.Cushion(w, h, 9, Frame, false, 0.6f, (0, 0), (0, 4.5f), (2.2f, 7.5f), (4.5f, 6.7f), (6.7f, 0.7f)), 0.2f);
        using var c = new SKCanvas(b);
        c.Scale(Fine);
        var open = SKRect.Create(Bleed + rim, Bleed + rim, w - 2 * rim, h - 2 * rim);
        using var hole = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Clear };
        // Clear makes the opening fully transparent, removing whatever the bake left there, so
        // that the boards can show through.
        c.DrawRoundRect(open, 4, 4, hole);
        // Keeps the shade drawn below off the wood.
        c.ClipRoundRect(new(open, 4, 4), SKClipOperation.Intersect, true);
        using var soft = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = shade, Color = new(30, 12, 26, 190),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6 * Fine),
        };
        // The ring is pushed outward unevenly: 7 left, 5 above, 10 right and 12 below. With half a
        // stroke of 12 it reaches 5, 7, 2 and 0 units into the opening before blurring.
        c.DrawRoundRect(SKRect.Create(open.Left - 7, open.Top - 5, open.Width + 17, open.Height + 17), 8, 8, soft);
        return b;
    }
}
