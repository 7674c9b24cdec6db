/*
 * Draws a shield in two stages: a shaded relief with a gold rim and a cream field, then flat
 * colours multiplied onto the field so that its shading shows through. The number holds two
 * choices, the outline in n % 3 and the division in n / 3, so 10 means outline 1 with division 3.
 * Divide knows nothing of the outline; the clip set in Draw gives its large shapes their edge.
 */
namespace Bake;

using static Relief;

/// <summary>The shields of emblems: three outlines, each in seven divisions of two colours.</summary>
public static class Fields
{
    private static readonly SKColor Red = new(0xc9, 0x3a, 0x31), Blue = new(0x2f, 0x62, 0xb8), Green = new(0x3f, 0x8a, 0x46), Purple = new(0x75, 0x43, 0xab),
        Gold = new(0xec, 0xa9, 0x2c), White = new(0xf6, 0xec, 0xd8), Dark = new(0x4a, 0x3c, 0x58);

    private static readonly Vector2[][] Outlines =
    [
        [.. Stencils.Shield.Select(p => new Vector2(p.X * 60, p.Y * 60 + 1))],
        Stencils.Disc(26, 36),
        [new(0, 27), new(-24, 27), new(-24, -14), new(-12, -27), new(0, -20), new(12, -27), new(24, -14), new(24, 27)],
    ];

    public static SKBitmap Draw(int n)
    {
        var cut = Outlines[n % 3];
        var b = EmblemArtist.Bake(m =>
        {
            m.Token([.. cut.Select(p => p * U)], 5 * U, Palette.Gold, 0.55f, 0.09f);
            // The factor 0.86 also shapes the clip below. The two must stay equal, or colour
            // spills onto the rim or leaves a cream border.
            m.At(0, 0, 2.5f * U, () => m.Token([.. cut.Select(p => p * (0.86f * U))], 3 * U, Palette.ClothCream, 0.6f, 0.12f, 1.5f * U));
        }, 0.4f);
        using var c = new SKCanvas(b);
        c.Translate(b.Width / 2f, b.Height / 2f);
        // Matches the scale at which the relief was baked and turns y upward, so the outline and
        // the divisions share the mesh's units.
        c.Scale(Fine * EmblemArtist.Detail, -Fine * EmblemArtist.Detail);
        using var inside = new SKPathBuilder();
        inside.AddPoly([.. cut.Select(p => new SKPoint(p.X * 0.86f, p.Y * 0.86f))], true);
        using var path = inside.Detach();
        c.ClipPath(path, SKClipOperation.Intersect, true);
        using var dye = new SKPaint { BlendMode = SKBlendMode.Multiply };
        // The colours are painted normally into a layer and multiplied as one when it is restored.
        // Multiplying shape by shape would mix the gold band with the green beneath it.
        c.SaveLayer(dye);
        Divide(c, n / 3);
        c.Restore();
        return b;
    }

    private static void Divide(SKCanvas c, int way)
    {
        void Fill(SKColor colour, params SKPoint[] pts)
        {
            using var p = new SKPaint { IsAntialias = true, Color = colour };
            using var b = new SKPathBuilder();
            b.AddPoly(pts, true);
            using var path = b.Detach();
            c.DrawPath(path, p);
        }
        void Box(SKColor colour, float x0, float y0, float x1, float y1) => Fill(colour, new(x0, y0), new(x1, y0), new(x1, y1), new(x0, y1));
        switch (way)
        {
            case 0: Box(Red, -40, -40, 40, 40); break;
            case 1: Box(Blue, -40, -40, 0, 40); Box(White, 0, -40, 40, 40); break;
            case 2: Box(Green, -40, -40, 40, 40); Box(Gold, -40, -7, 40, 8); break;
            case 3: Box(Purple, -40, 0, 0, 40); Box(Purple, 0, -40, 40, 0); Box(White, 0, 0, 40, 40); Box(White, -40, -40, 0, 0); break;
            case 4: Box(Dark, -40, -40, 40, 40); Fill(Gold, new(-40, -30), new(0, 10), new(40, -30), new(40, -14), new(0, 26), new(-40, -14)); break;
            case 5: Box(Blue, -40, -40, 40, 40); Fill(White, new(-40, 28), new(-28, 40), new(40, -28), new(28, -40)); break;
            // Seven stripes of 8 run from -28 to 28, with red at both ends.
            default: for (int i = 0; i < 7; i++) Box(i % 2 == 0 ? Red : White, -40, -28 + i * 8, 40, -20 + i * 8); break;
        }
    }
}
