/*
 * Paints a flag either as a flat framed badge, in Draw, or flying from a pole, in Fly. Both get
 * the design from Cloth, which paints in a space of 60 by 40 with y downward and leaves scale,
 * clipping and light to its caller. Draw paints it straight onto its clipped canvas; Fly paints it
 * once into a bitmap of its own and then copies that column by column along a wave. The caller
 * receives a new bitmap from either one.
 */
namespace Bake;

/// <summary>Small waving flags for the languages of the game.</summary>
public static class Flags
{
    /// <summary>
    /// The cloth's own measure, which the designs rely on with plain numbers such as 20 or 30.
    /// Fly's 330 by 220 is 5.5 times this in both directions, so the design is not stretched.
    /// </summary>
    private const float W = 60, H = 40;

    public static SKBitmap Draw(string code)
    {
        // At a scale of 2 the flag takes 120 by 80 pixels, which leaves margins of 6 and 8 for the
        // shadow and the outer half of the rim.
        var b = new SKBitmap(new SKImageInfo(132, 96, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        c.Translate(6, 8);
        c.Scale(2);
        using (var shadow = new SKPaint { Color = new(42, 20, 32, 120), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.5f) })
            c.DrawRoundRect(1, 1.5f, W, H, 4, 4, shadow);
        // The clip rounds the corners of cloth and wave. It is lifted again before the rim is
        // drawn, as the stroke reaches half a unit outside the flag and would be cut.
        c.Save();
        c.ClipRoundRect(new SKRoundRect(new SKRect(0, 0, W, H), 4), antialias: true);
        Cloth(c, code);
        // Alternating dark and light stops, blended softly, give the impression of folds without
        // bending the design.
        using (var wave = new SKPaint
        {
            BlendMode = SKBlendMode.SoftLight,
            Shader = SKShader.CreateLinearGradient(new(0, 4), new(W, -4),
            [new(0, 0, 30, 70), new(255, 255, 240, 150), new(20, 0, 40, 110), new(255, 255, 240, 140), new(20, 0, 40, 120)],
            [0, 0.22f, 0.48f, 0.76f, 1], SKShaderTileMode.Clamp)
        })
            c.DrawRect(0, 0, W, H, wave);
        c.Restore();
        using var rim = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2,
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(W, H),
            [new(0xff, 0xe9, 0x8c), new(0xe3, 0xa1, 0x2c), new(0x7f, 0x43, 0x18)], SKShaderTileMode.Clamp)
        };
        c.DrawRoundRect(0.5f, 0.5f, W - 1, H - 1, 4, 4, rim);
        return b;
    }

    /// <summary>On a pole, in the wind.</summary>
    public static SKBitmap Fly(string code)
    {
        const int wide = 330, high = 220, left = 38, top = 40;
        using var cloth = new SKBitmap(new SKImageInfo(wide, high, SKColorType.Rgba8888, SKAlphaType.Premul));
        // The canvas is closed at the end of this block, before the bitmap is read as an image
        // further down.
        using (var painted = new SKCanvas(cloth))
        {
            painted.Scale(wide / W, high / H);
            Cloth(painted, code);
        }
        var b = new SKBitmap(new SKImageInfo(left + wide + 14, 400, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        // Pole, knob and strips are gathered in one layer, so the shadow falls from their joint
        // outline when the layer is restored. Given to the strips singly, it would darken their
        // neighbours.
        using (var cast = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(3, 6, 4, 4, new(42, 20, 32, 110)) }) c.SaveLayer(cast);
        using (var wood = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(new(left - 14, 0), new(left, 0),
            [new(0xe0, 0xa8, 0x62), new(0x9a, 0x60, 0x36), new(0x54, 0x30, 0x28)], SKShaderTileMode.Clamp)
        })
            c.DrawRoundRect(left - 14, 22, 14, 370, 6, 6, wood);
        using (var knob = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(left - 11, 14), 18,
            [new(0xff, 0xf2, 0xb0), new(0xe8, 0xa8, 0x34), new(0x8a, 0x4c, 0x1a)], SKShaderTileMode.Clamp)
        })
            c.DrawCircle(left - 7, 19, 13, knob);
        using var image = SKImage.FromBitmap(cloth);
        for (int x = 0; x < wide; x++)
        {
            // The root of u holds the cloth still at the pole and lets the swing grow to 15 pixels
            // at the free edge, which also hangs 8 lower. At x = 165, u is 0.5 and way 4.1, so y =
            // 40 - 8.7 + 4, about 35.3.
            float u = x / (float)wide, way = u * 8.2f, y = top + MathF.Sin(way) * 15 * MathF.Sqrt(u) + u * 8;
            var strip = new SKRect(left + x, y, left + x + 1, y + high);
            c.DrawImage(image, new SKRect(x, 0, x + 1, high), strip, new SKSamplingOptions(SKFilterMode.Linear));
            // The cosine follows the slope of the wave, shifted a little, and fades in over the
            // first quarter. Positive values lay a warm light over the strip, negative ones a
            // shade; the minus sign below keeps the alpha from going under zero.
            float light = MathF.Cos(way + 0.5f) * MathF.Min(1, u * 4);
            using var fold = new SKPaint { Color = light > 0 ? new(255, 250, 220, (byte)(light * 70)) : new(30, 10, 50, (byte)(-light * 95)) };
            c.DrawRect(strip, fold);
        }
        c.Restore();
        return b;
    }

    /// <summary>
    /// Colours come as plain RGB, and the helpers add full opacity. A code without a case of its
    /// own gets the last design rather than an error.
    /// </summary>
    private static void Cloth(SKCanvas c, string code)
    {
        void Box(uint colour, float x, float y, float w, float h)
        {
            using var p = new SKPaint { Color = new(0xff000000 | colour), IsAntialias = true };
            c.DrawRect(x, y, w, h, p);
        }
        void Disc(uint colour, float x, float y, float r)
        {
            using var p = new SKPaint { Color = new(0xff000000 | colour), IsAntialias = true };
            c.DrawCircle(x, y, r, p);
        }
        void Line(uint colour, float thick, float x0, float y0, float x1, float y1)
        {
            using var p = new SKPaint { Color = new(0xff000000 | colour), IsAntialias = true, StrokeWidth = thick, Style = SKPaintStyle.Stroke };
            c.DrawLine(x0, y0, x1, y1, p);
        }
        void Star(uint colour, float x, float y, float r, float turn = 0)
        {
            using var p = new SKPaint { Color = new(0xff000000 | colour), IsAntialias = true };
            using var s = new SKPathBuilder();
            // The stencil has y upward and the canvas downward, so y is negated to let the star
            // stand on its feet.
            s.AddPoly([.. Stencils.Star(5, r, r * 0.4f).Select(v => new SKPoint(v.X, -v.Y))], true);
            using var path = s.Detach();
            c.Save(); c.Translate(x, y); c.RotateDegrees(turn); c.DrawPath(path, p); c.Restore();
        }
        switch (code)
        {
            case "fr": Box(0x2b4a9c, 0, 0, 20, H); Box(0xf8f4ea, 20, 0, 20, H); Box(0xd8343c, 40, 0, 20, H); break;
            // Bands are 13.4 high at steps of 13.3, so they overlap by 0.1 and their smoothed
            // edges let no line of background through.
            case "de": Box(0x2c2630, 0, 0, W, 13.4f); Box(0xd0302c, 0, 13.3f, W, 13.4f); Box(0xf4c43c, 0, 26.6f, W, 13.4f); break;
            case "ru": Box(0xf8f4ea, 0, 0, W, 13.4f); Box(0x2f56a8, 0, 13.3f, W, 13.4f); Box(0xd0302c, 0, 26.6f, W, 13.4f); break;
            case "es":
                Box(0xc8282c, 0, 0, W, H);
                Box(0xf4c43c, 0, 10, W, 20);
                Box(0xa8342c, 14, 15, 7, 8);
                // The disc is as wide as the box above it and centred on its lower edge, which
                // rounds the bottom of the shield.
                Disc(0xa8342c, 17.5f, 23, 3.5f);
                Box(0xe08a2c, 14, 13, 7, 2);
                break;
            case "ja": Box(0xf8f4ea, 0, 0, W, H); Disc(0xc8283c, 30, 20, 12); break;
            case "sc":
                Box(0xd4282c, 0, 0, W, H);
                Star(0xf8d040, 11, 11, 7);
                foreach (var (x, y, t) in (ReadOnlySpan<(float, float, float)>)[(21, 4.5f, 20), (25, 9, 40), (25, 15, 0), (21, 19, 20)])
                    Star(0xf8d040, x, y, 2.5f, t);
                break;
            case "tc":
                Box(0xd0282c, 0, 0, W, H);
                for (int i = 0; i < 5; i++)
                {
                    c.Save();
                    c.Translate(30, 20);
                    c.RotateDegrees(i * 72);
                    // Tilts the petal about a point near its own middle, after the turn about the
                    // flag's centre. Save and Restore around a pass keep these turns from adding
                    // up.
                    c.RotateDegrees(12, 0, -7);
                    using (var p = new SKPaint { Color = new(0xfff8f4ea), IsAntialias = true }) c.DrawOval(0, -8, 3.8f, 6.6f, p);
                    Star(0xd0282c, 0, -9, 1.5f);
                    c.Restore();
                }
                break;
            case "en":
                Box(0x2b3f86, 0, 0, W, H);
                // The diagonals come first, white under red, because the upright cross has to
                // cover them where they meet.
                Line(0xf8f4ea, 8, 0, 0, W, H); Line(0xf8f4ea, 8, 0, H, W, 0); Line(0xc8283c, 2.8f, 0, 0, W, H); Line(0xc8283c, 2.8f, 0, H, W, 0);
                Box(0xf8f4ea, 23, 0, 14, H); Box(0xf8f4ea, 0, 13, W, 14); Box(0xc8283c, 26, 0, 8, H); Box(0xc8283c, 0, 16, W, 8);
                break;
            default:
                Box(0xf8f4ea, 0, 0, W, H);
                // 33.7 degrees is the slope of the flag's diagonal, 20 over 30.
                c.Save(); c.Translate(30, 20); c.RotateDegrees(33.7f);
                Disc(0xc8303c, 0, 0, 10);
                // Covers the lower half of the red disc with blue. The two small discs then carry
                // a colour across the dividing line on either side, which bends it into an S.
                using (var p = new SKPaint { Color = new(0xff2b4a9c), IsAntialias = true }) c.DrawArc(new(-10, -10, 10, 10), 0, 180, true, p);
                Disc(0xc8303c, -5, 0, 5); Disc(0x2b4a9c, 5, 0, 5);
                c.Restore();
                // One entry per corner, in the order upper left, upper right, lower left, lower
                // right. Bit i splits bar i, so 0b101 splits the first and last bars and leaves
                // the middle one whole.
                int[] broken = [0b000, 0b101, 0b010, 0b111];
                for (int q = 0; q < 4; q++)
                {
                    c.Save(); c.Translate(q % 2 == 0 ? 12 : 48, q < 2 ? 8.5f : 31.5f); c.RotateDegrees(q is 0 or 3 ? -56 : 56);
                    for (int i = 0; i < 3; i++)
                    {
                        Box(0x2c2630, -5, i * 2.7f - 3.6f, 10, 1.8f);
                        // The patch stands out 0.2 above and below the bar, so no dark edge is
                        // left across the gap.
                        if ((broken[q] >> i & 1) == 1) Box(0xf8f4ea, -0.6f, i * 2.7f - 3.8f, 1.2f, 2.2f);
                    }
                    c.Restore();
                }
                break;
        }
    }
}
