namespace Bake;

/// <summary>Flat marks and flying things of the world map, at the map's own scale of 100 pixels per unit.</summary>
public sealed class MapMarks : IArtist
{
    public IEnumerable<string> Sources => ["icons", "ui"];

    public IEnumerable<Drawing> Drawings()
    {
        yield return Mark("arrow", () => Still.Life(m => m.Facing(() => m.With(Solids.Basis(default, Vector3.UnitZ, Vector3.UnitY, Vector3.UnitX), () => Arms.Shaft(m, 0.5f, Palette.ClothRed)), 0, 0), 56));
        yield return Mark("stone", () => Still.Life(m => m.Boulder(default, new(0.4f), Palette.Rock, 10, 0.2f), 34));
        yield return Mark("ef_00", Bolt);
        yield return Mark("move_green", () => Cell(new(0x7c, 0xe0, 0x50)));
        yield return Mark("move_red.png", () => Cell(new(0xf0, 0x50, 0x40)));
        yield return new("fieldobjects.bndl", "footprint", "footprint texture", Steps) { Repeats = true };
        for (int i = 0; i <= 5; i++) { int n = i; yield return new("resources", "signs", $"{i} circle base", () => Ring(n)) { Density = 100 }; }
    }

    private static Drawing Mark(string name, Func<SKBitmap> draw) => new("resources", "signs", name, draw);

    private static SKBitmap Blank(int w, int h) => new(new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul));

    /// <summary>A ball of magic with a bright heart.</summary>
    private static SKBitmap Bolt()
    {
        var b = Blank(64, 64);
        using var c = new SKCanvas(b);
        using var p = new SKPaint { Shader = SKShader.CreateRadialGradient(new(32, 32), 31, [SKColors.White, new(0xd8, 0xfb, 0xff), new(0x54, 0xc7, 0xf2, 190), new(0x2a, 0x5f, 0xb0, 60), new(0x2a, 0x5f, 0xb0, 0)], [0, 0.22f, 0.45f, 0.75f, 1], SKShaderTileMode.Clamp) };
        c.DrawRect(0, 0, 64, 64, p);
        using var spark = new SKPaint { Color = new(255, 255, 255, 200), IsAntialias = true };
        for (int i = 0; i < 4; i++) { c.Save(); c.Translate(32, 32); c.RotateDegrees(i * 45); c.DrawOval(0, 0, i % 2 == 0 ? 28 : 18, 1.4f, spark); c.Restore(); }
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
        using var p = new SKPaint { IsAntialias = true, Color = colour.WithAlpha(105), PathEffect = SKPathEffect.CreateCorner(18) };
        c.DrawPath(path, p);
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
        var b = Blank(64, 32);
        using var c = new SKCanvas(b);
        using var p = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 2; i++)
            foreach (var (colour, grow) in (ReadOnlySpan<(SKColor, float)>)[(new(42, 20, 32, 150), 1.2f), (SKColors.White, 0)])
            {
                p.Color = colour;
                float x = 16 + i * 32, y = i == 0 ? 10 : 22;
                c.DrawOval(x + 3, y, 7 + grow, 4.2f + grow, p);
                c.DrawOval(x - 7.5f, y, 3.2f + grow, 3 + grow, p);
            }
        return b;
    }

    /// <summary>Dark glass bow behind the round buttons of a building, which stand 45 degrees apart from the upper right; empty without buttons.</summary>
    private static SKBitmap Ring(int buttons)
    {
        var b = Blank(420, 420);
        if (buttons == 0) return b;
        using var c = new SKCanvas(b);
        using var p = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        void Stroke(float width, SKColor colour, float blur = 0)
        {
            p.StrokeWidth = width;
            p.Color = colour;
            p.MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
            c.DrawArc(SKRect.Create(50, 50, 320, 320), -45 - (buttons - 1) * 45, (buttons - 1) * 45 + 0.01f, false, p);
        }
        Stroke(76, new(20, 8, 30, 90), 9);
        Stroke(70, new(0x7f, 0x43, 0x18, 230));
        Stroke(66, new(0xe3, 0xa1, 0x2c, 240));
        Stroke(60, new(0x2d, 0x24, 0x36, 235));
        Stroke(34, new(0x4b, 0x3f, 0x52, 120), 8);
        return b;
    }
}
