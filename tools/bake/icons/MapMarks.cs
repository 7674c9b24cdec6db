/*
 * Paints the marks that lie on or fly over the world map. Drawings lists them, each with a
 * function that paints it later; the arrow and the stone are rendered from meshes by Still.Life,
 * while the others are drawn flat on a canvas by the methods below. These methods share only Blank
 * and keep no state, so they can run in any order. Each one returns a new bitmap that belongs to
 * the caller, and releases its canvas, paints and paths itself.
 */
namespace Bake;

/// <summary>Flat marks and flying things of the world map, at the map's own scale of 100 pixels per unit.</summary>
public sealed class MapMarks : IArtist
{
    public IEnumerable<string> Sources => ["icons", "ui"];

    public IEnumerable<Drawing> Drawings()
    {
        yield return Mark("arrow",
            () => Still.Life(m => m.Facing(() => m.With(Solids.Basis(default, Vector3.UnitZ, Vector3.UnitY, Vector3.UnitX),
            () => Arms.Shaft(m, 0.5f, Palette.ClothRed)), 0, 0), 56));
        yield return Mark("stone", () => Still.Life(m => m.Boulder(default, new(0.4f), Palette.Rock, 10, 0.2f), 34));
        yield return Mark("ef_00", Bolt);
        yield return Mark("move_green", () => Cell(new(0x7c, 0xe0, 0x50)));
        // Mark passes the name on as it stands, here with its ending.
        yield return Mark("move_red.png", () => Cell(new(0xf0, 0x50, 0x40)));
        yield return new("fieldobjects.bndl", "footprint", "footprint texture", Steps) { Repeats = true };
        // The origin lies on the middle line at 0.8 of the height, about 170 of 212, a little
        // below the widest line of the bell at 157 and above its front edge at 205.
        yield return new(FieldPlace.Bundle, "marks", "shield_dome", Dome) { Density = 50, Origin = static b => new(b.Width / 2f, b.Height * 0.8f) };
        // The loop has one variable for all rounds, and the functions run later. Without the copy
        // in n they would all see the value left at the end, 6, instead of their own number.
        for (int i = 0; i <= 5; i++) { int n = i; yield return new("resources", "signs", $"{i} circle base", () => Ring(n)) { Density = 100 }; }
    }

    private static Drawing Mark(string name, Func<SKBitmap> draw) => new("resources", "signs", name, draw);

    /// <summary>A glass bell over a protected castle: clear in the middle, bright along the rim, with the sun on its shoulder.</summary>
    private static SKBitmap Dome()
    {
        // The widest line of the bell lies at 212 * 0.74, about 157. The room below it is for the
        // front of the round foot.
        const int w = 248, h = 212;
        const float foot = h * 0.74f;
        var b = Blank(w, h);
        using var c = new SKCanvas(b);
        using var build = new SKPathBuilder();
        build.MoveTo(8, foot);
        // The oval is 2 * foot - 12 high and starts at 6, so its centre falls exactly on foot. Its
        // upper half runs from left to right, and the next arc returns along the lower half of a
        // flat oval, 48 below foot, to the starting point.
        build.ArcTo(SKRect.Create(8, 6, w - 16, foot * 2 - 12), 180, 180, false);
        build.ArcTo(SKRect.Create(8, foot - 48, w - 16, 96), 0, 180, false);
        build.Close();
        using var bell = build.Detach();
        using var p = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new(w / 2f, foot * 0.9f), w * 0.56f,
            [new(0x84, 0xd8, 0xff, 26), new(0x84, 0xd8, 0xff, 44), new(0xb8, 0xf0, 0xff, 130)], [0, 0.7f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawPath(bell, p);
        (p.Shader, p.Style, p.StrokeWidth, p.Color) = (null, SKPaintStyle.Stroke, 2.5f, new(0xe4, 0xfb, 0xff, 170));
        // The same paint is used again, so the shader had to be taken off first; while one is set,
        // it decides the colour of the rim.
        c.DrawPath(bell, p);
        (p.Style, p.Color, p.MaskFilter) = (SKPaintStyle.Fill, new(255, 255, 255, 120), SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7));
        // The oval is drawn around the origin, then moved and tilted by the canvas to follow the
        // left shoulder. Restore undoes both.
        c.Save();
        c.Translate(w * 0.27f, foot * 0.36f);
        c.RotateDegrees(-42);
        c.DrawOval(0, 0, 34, 10, p);
        c.Restore();
        return b;
    }

    private static SKBitmap Blank(int w, int h) => new(new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul));

    /// <summary>A ball of magic with a bright heart.</summary>
    private static SKBitmap Bolt()
    {
        // The gradient fades to nothing at radius 31, just inside the half width of 32, so the
        // square that carries it leaves no visible edge.
        var b = Blank(64, 64);
        using var c = new SKCanvas(b);
        using var p = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(32, 32), 31,
            [SKColors.White, new(0xd8, 0xfb, 0xff), new(0x54, 0xc7, 0xf2, 190), new(0x2a, 0x5f, 0xb0, 60), new(0x2a, 0x5f, 0xb0, 0)],
            [0, 0.22f, 0.45f, 0.75f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(0, 0, 64, 64, p);
        using var spark = new SKPaint { Color = new(255, 255, 255, 200), IsAntialias = true };
        // Each oval reaches both ways from the middle, so four of them make eight rays: long ones
        // of 28 upright and level, short ones of 18 between them.
        for (int i = 0; i < 4; i++)
        {
            c.Save();
            c.Translate(32, 32);
            c.RotateDegrees(i * 45);
            c.DrawOval(0, 0, i % 2 == 0 ? 28 : 18, 1.4f, spark);
            c.Restore();
        }
        return b;
    }

    /// <summary>One cell of the map, twice as wide as high.</summary>
    private static SKBitmap Cell(SKColor colour)
    {
        var b = Blank(256, 128);
        using var c = new SKCanvas(b);
        using var build = new SKPathBuilder();
        build.AddPoly([new(128, 6), new(246, 64), new(128, 122), new(10, 64)], true);
        using var path = build.Detach();
        // The effect that rounds the corners stays on the paint, so the fill and both outlines
        // follow the same rounded shape.
        using var p = new SKPaint { IsAntialias = true, Color = colour.WithAlpha(150), PathEffect = SKPathEffect.CreateCorner(18) };
        c.DrawPath(path, p);
        // The dark line of 7 goes under the coloured one of 4, which leaves 1.5 of dark showing on
        // either side.
        p.Style = SKPaintStyle.Stroke;
        p.StrokeWidth = 7;
        p.Color = new(42, 20, 32, 130);
        c.DrawPath(path, p);
        p.StrokeWidth = 4;
        p.Color = colour;
        c.DrawPath(path, p);
        return b;
    }

    /// <summary>Two boot prints; repeats along the way a march takes, which runs to the right.</summary>
    private static SKBitmap Steps()
    {
        // The prints sit at 16 and 48, and the next copy begins its first at 80, so the stride
        // stays 32 across the seam. Nothing touches the left or right end.
        var b = Blank(64, 32);
        using var c = new SKCanvas(b);
        using var p = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 2; i++)
            foreach (var (colour, grow) in (ReadOnlySpan<(SKColor, float)>)[(new(42, 20, 32, 150), 1.2f), (SKColors.White, 0)])
            {
                p.Color = colour;
                float x = 16 + i * 32, y = i == 0 ? 10 : 22;
                // The long sole lies ahead of the small heel, so the toes point right. The dark
                // pass is 1.2 larger and comes first, which leaves it as an outline around the
                // white.
                c.DrawOval(x + 3, y, 7 + grow, 4.2f + grow, p);
                c.DrawOval(x - 7.5f, y, 3.2f + grow, 3 + grow, p);
            }
        return b;
    }

    /// <summary>Dark glass bow behind the round buttons of a building, which stand 45 degrees apart from the upper right; empty without buttons.</summary>
    private static SKBitmap Ring(int buttons)
    {
        var b = Blank(420, 420);
        // Must come before the arc is worked out: zero buttons would give a sweep of about -45
        // degrees and so still draw a bow.
        if (buttons == 0) return b;
        using var c = new SKCanvas(b);
        using var p = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        // Sets width, colour and blur anew on the shared paint, so no blur is left over from the
        // call before. Angles run clockwise from the right: three buttons start at -135 and sweep
        // 90 to end at -45. For one button the sweep would be zero and draw nothing; the extra
        // 0.01 lets the round caps make a dot.
        void Stroke(float width, SKColor colour, float blur = 0)
        {
            p.StrokeWidth = width;
            p.Color = colour;
            p.MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
            c.DrawArc(SKRect.Create(50, 50, 320, 320), -45 - (buttons - 1) * 45, (buttons - 1) * 45 + 0.01f, false, p);
        }
        // From wide to narrow, each stroke covering the middle of the last. What stays visible is
        // a soft shadow, a brown edge of 2, a gold one of 3 and the dark glass with a faint light
        // along it.
        Stroke(76, new(20, 8, 30, 90), 9);
        Stroke(70, new(0x7f, 0x43, 0x18, 230));
        Stroke(66, new(0xe3, 0xa1, 0x2c, 240));
        Stroke(60, new(0x2d, 0x24, 0x36, 235));
        Stroke(34, new(0x4b, 0x3f, 0x52, 120), 8);
        return b;
    }
}
