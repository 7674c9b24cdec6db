/*
 * Makes two ornaments for the map in two different ways: the frame is modelled as a mesh and baked
 * through Relief, the rose is painted flat on a canvas. DrawRose first moves the origin to the
 * middle of the picture, and Ring and Point rely on that. It paints from back to front, so the
 * order of its calls decides what covers what.
 */
namespace Bake;

/// <summary>What a cartographer puts around his work: a frame, and the rose that says where north is.</summary>
public sealed class MapOrnaments : IArtist
{
    /// <summary>
    /// Side of the square picture in pixels. Half of it, 150, must stay above the longest point,
    /// which reaches 140.
    /// </summary>
    private const int Rose = 300;

    public IEnumerable<string> Sources => ["maps/MapOrnaments.cs", "ui/Relief.cs"];

    public IEnumerable<Drawing> Drawings() =>
    [
        Relief.Piece("map_frame", Frame, 60),
        new("resources", "ornaments", "map_rose", DrawRose),
    ];

    /// <summary>Dark wood and gold around an open middle, with an iron-bound corner each.</summary>
    private static SKBitmap Frame()
    {
        const float s = 220;
        return Relief.Bake(s, s, m =>
        {
            m.Cushion(s, s, 12, Relief.Frame, false, 0.5f, (0, 0), (0, 8), (4, 13), (18, 14), (24, 8));
            m.Cushion(s - 44, s - 44, 6, Palette.Gold, false, 0.5f, (0, 8), (2, 13), (5, 13.5f), (8, 2));
            // The inner At moves to one corner, 93 out on both axes, and the outer one turns that
            // by a, giving all four corners. Positions and balls need the factor Relief.U, while
            // Cushion takes plain numbers.
            for (int a = 0; a < 360; a += 90)
                m.At(0, 0, 0, () => m.At((s / 2 - 17) * Relief.U, (s / 2 - 17) * Relief.U, 12 * Relief.U, () =>
                {
                    m.Cushion(40, 40, 12, Palette.Gold, true, 0.6f, (0, 0), (0, 3), (3, 6));
                    m.Ball(new(0, 0, 7 * Relief.U), new(10 * Relief.U, 10 * Relief.U, 6 * Relief.U), Relief.Colours["blue"], 20, 0.6f);
                }), a);
        });
    }

    private static SKBitmap DrawRose()
    {
        var b = new SKBitmap(new SKImageInfo(Rose, Rose, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        c.Translate(Rose / 2f, Rose / 2f);
        SKColor ink = new(0x4a, 0x2c, 0x2a), paper = new(0xf4, 0xe2, 0xb4), gold = new(0xd8, 0x9a, 0x34), red = new(0xb8, 0x38, 0x34),
            blue = new(0x2f, 0x62, 0x9c);
        using (var shade = new SKPaint { IsAntialias = true, Color = new(26, 19, 51, 110), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7) })
            c.DrawCircle(3, 6, 112, shade);
        // Filled discs, each smaller than the last, leave rims: 3 of ink, 9 of gold, 2 of ink,
        // then paper.
        Ring(c, 112, ink, 0);
        Ring(c, 109, gold, 0);
        Ring(c, 100, ink, 0);
        Ring(c, 98, paper, 0);
        using var tick = new SKPaint { IsAntialias = true, Color = ink, StrokeWidth = 1.6f };
        // The canvas turns 5.625 degrees a step and is back upright after 64, which the points
        // below need. Each fourth tick is long, one for each of the 16 winds.
        for (int i = 0; i < 64; i++)
        {
            c.DrawLine(0, -97, 0, i % 4 == 0 ? -86 : -91, tick);
            c.RotateDegrees(360f / 64);
        }
        Ring(c, 70, ink, 1.6f);
        // The lesser winds lie below the greater ones.
        for (int i = 0; i < 8; i++) Point(c, 22.5f + i * 45, 74, 11, gold, paper, ink);
        for (int i = 0; i < 4; i++) Point(c, 45 + i * 90, 98, 16, blue, paper, ink);
        // The first point, north, is longer than the other three.
        for (int i = 0; i < 4; i++) Point(c, i * 90, i == 0 ? 140 : 124, 20, red, paper, ink);
        // The hub covers the spot where all points meet.
        Ring(c, 15, ink, 0);
        Ring(c, 12.5f, gold, 0);
        Ring(c, 5, red, 0);
        return b;
    }

    /// <param name="stroke">0 fills it.</param>
    private static void Ring(SKCanvas c, float r, SKColor colour, float stroke)
    {
        using var p = new SKPaint { IsAntialias = true, Color = colour, Style = stroke > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill, StrokeWidth = stroke };
        c.DrawCircle(0, 0, r, p);
    }

    /// <summary>One ray of the star, its left half dark and its right half light.</summary>
    private static void Point(SKCanvas c, float turn, float length, float width, SKColor dark, SKColor light, SKColor ink)
    {
        // Without saving and restoring, each turn would add to those before it.
        c.Save();
        c.RotateDegrees(turn);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            using var half = new SKPathBuilder();
            half.MoveTo(0, 0);
            // Up is negative, so an unturned ray points north. With a width of 20, this half has
            // its corner at 20 out and 20 up.
            half.LineTo(side * width, -width);
            half.LineTo(0, -length);
            half.Close();
            using var shape = half.Detach();
            using var fill = new SKPaint { IsAntialias = true, Color = side < 0 ? dark : light };
            using var line = new SKPaint { IsAntialias = true, Color = ink, Style = SKPaintStyle.Stroke, StrokeWidth = 1.6f, StrokeJoin = SKStrokeJoin.Round };
            c.DrawPath(shape, fill);
            // Each half gets its own outline, which also inks the ridge between dark and light.
            c.DrawPath(shape, line);
        }
        c.Restore();
    }
}
