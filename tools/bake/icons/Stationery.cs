/*
 * Makes the paper, seal, speech tail, inkwell, candle and sealing wax for the letter desk.
 * Drawings pairs each name with a method that runs when its picture is wanted. Paper and Seal are
 * baked from a mesh through Relief, Paper then gets its border painted on top, and Tail is painted
 * flat with no mesh at all. Ink, Candle and Wax fill a mesh with z up, which Thing renders with
 * one shared camera.
 */
namespace Bake;

using static Relief;

/// <summary>What lies on a desk where letters are written: paper, wax seals, ink and a candle.</summary>
public sealed class Stationery : IArtist
{
    private static readonly Material s_paper = new("#c7a06c", "#f6e8c4", "#fffaea") { Grain = new(0.9f), GrainAmount = 0.07f },
        s_wax = new("#5e0f1c", "#c42c2c", "#ff8a6a") { Gloss = 0.7f, GrainAmount = 0.03f }, s_tallow = new("#b08c6a", "#f4e2b8", "#fffbe6") { Glow = 0.15f };

    public IEnumerable<string> Sources => ["icons", "ui", "shapes"];

    public IEnumerable<Drawing> Drawings() =>
    [
        Piece("ui_paper", Paper, 44),
        Relief.Still("ui_seal", Seal), Relief.Still("ui_speech_tail", Tail),
        Thing("desk_ink", Ink), Thing("desk_candle", Candle), Thing("desk_wax", Wax),
    ];

    /// <summary>A sheet with a printed border.</summary>
    private static SKBitmap Paper()
    {
        // The sheet has to be square, since the border is made by turning one side about the
        // centre.
        const float s = 150, line = 13, curl = 22;
        var b = Bake(s, s, m => m.Cushion(s, s, 3, s_paper, true, 0.9f, (0, 0), (0.4f, 1.2f)), 0.6f, 0.4f);
        using var c = new SKCanvas(b);
        // Scale comes before Translate so that Bleed counts in sheet units: a point x lands on
        // pixel (x + Bleed) * Fine. After this, 0, 0 is the corner of the sheet and not of the
        // bitmap.
        c.Scale(Fine);
        c.Translate(Bleed, Bleed);
        using (var old = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 16, Color = new(176, 112, 52, 70),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 8)
        })
        {
            c.Save();
            // The blurred stroke is centred on the sheet's edge. Clipping keeps its inner half as
            // a browned margin and stops the blur from spilling into the bleed; Restore lifts the
            // clip again.
            c.ClipRect(new(0, 0, s, s));
            c.DrawRect(0, 0, s, s, old);
            c.Restore();
        }
        using var pen = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.8f, Color = new(164, 84, 46, 170),
            StrokeCap = SKStrokeCap.Round
        };
        using var fine = new SKPaint { IsAntialias = true, StrokeWidth = 1, Color = pen.Color.WithAlpha(110) };
        using var dot = new SKPaint { IsAntialias = true, Color = pen.Color };
        // Each pass draws one side and one corner, then turns the canvas by 90 degrees; four
        // passes make the full frame.
        for (int i = 0; i < 4; i++)
        {
            // Runs from 13 + 22 = 35 to 150 - 35 = 115, leaving room for the corner arcs.
            c.DrawLine(line + curl, line, s - line - curl, line, pen);
            c.DrawLine(line + curl, line + 5, s - line - curl, line + 5, fine);
            // Centred on the border's corner with radius 22, the quarter arc goes from 35, 13 to
            // 13, 35. Those are the ends of two neighbouring sides, so the frame has no breaks.
            c.DrawArc(SKRect.Create(line - curl, line - curl, curl * 2, curl * 2), 0, 90, false, pen);
            c.DrawCircle(line + 5, line + 5, 3.4f, dot);
            c.RotateDegrees(90, s / 2, s / 2);
        }
        return b;
    }

    /// <summary>Wax that ran a little when the stamp came down; the middle stays free for a letter or a sign.</summary>
    private static SKBitmap Seal() => Bake(72, 72, m =>
    {
        var run = new Vector2[40];
        for (int i = 0; i < run.Length; i++)
        {
            float a = i * MathF.Tau / run.Length;
            // The radius swings around 31 by at most 2.6 + 1.8, so it stays between 26.6 and 35.4.
            // That fits the half size of 36 and remains outside the stamped ring at 25. Whole wave
            // counts of 3 and 7 make the outline meet itself after a full turn.
            run[i] = new Vector2(MathF.Cos(a), MathF.Sin(a)) * (31 + 2.6f * MathF.Sin(a * 3 + 1) + 1.8f * MathF.Sin(a * 7)) * U;
        }
        m.Token(run, 9 * U, s_wax, 0.45f, 0.14f);
        // The ring rises to 3.4 at radius 21.5 and falls to a flat floor of 0.6 from radius 20
        // inward.
        m.At(0, 0, 4 * U, () => m.Lathe([(25 * U, 0), (24 * U, 3 * U), (21.5f * U, 3.4f * U), (20 * U, 0.6f * U), (0, 0.6f * U)], s_wax, 44, true, 0.6f));
    }, 0.5f, 0.6f);

    /// <summary>Leads from a card with words to the face on its left that says them; its right edge covers the card's rim.</summary>
    private static SKBitmap Tail()
    {
        const float w = 30, h = 36, rim = 6;
        // The cast covers just the sum; the whole-number size is then multiplied by Fine.
        var b = new SKBitmap(new SKImageInfo((int)(w + 2 * Bleed) * Fine, (int)(h + 2 * Bleed) * Fine, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        c.Scale(Fine);
        c.Translate(Bleed, Bleed);
        // Both curves meet in a tip at the left, and the right side is a straight edge. A larger
        // inset narrows the shape and pulls the tip in by 1.6 times the inset: at 4.8 it moves to
        // x = 7.68.
        void Wedge(float inset, SKColor colour)
        {
            using var way = new SKPathBuilder();
            way.MoveTo(w, inset);
            way.QuadTo(w * 0.5f, h * 0.34f, inset * 1.6f, h * 0.36f);
            way.QuadTo(w * 0.5f, h * 0.72f, w, h - inset);
            way.Close();
            using var drawn = way.Detach();
            using var ink = new SKPaint { IsAntialias = true, Color = colour };
            c.DrawPath(drawn, ink);
        }
        c.Save();
        // The dark wedge stops at x = 24, while the lighter, smaller one drawn over it runs on to
        // 30. So the dark outline shows along the curves, and the last 6 units hold the light
        // colour alone. The order matters, as the dark wedge would otherwise cover the light one.
        c.ClipRect(new(0, 0, w - rim, h));
        Wedge(0, new(0x6f, 0x3f, 0x27));
        c.Restore();
        Wedge(rim * 0.8f, new(0xf0, 0xda, 0xac));
        return b;
    }

    private static Drawing Thing(string name, Action<Mesh> draw) => new("resources", "ui", name, () =>
    {
        // Every object gets a fresh mesh with the same seed, so random variation repeats from one
        // bake to the next.
        var m = new Mesh { Rng = new(5) };
        draw(m);
        return Renderer.Render(m, new Shot { View = new(45, 38), Scale = 300, Cast = 0.6f, SkyReach = 0.5f, Outline = 0.8f, Line = 2 }).Flat();
    })
    { Density = 200 };

    private static void Ink(Mesh m)
    {
        // The outline goes up the outside, over the lip at 0.42 and back in to a flat surface at
        // 0.34, so the pot looks filled to just below its lip.
        m.Lathe([(0.2f, 0), (0.26f, 0.05f), (0.25f, 0.2f), (0.13f, 0.3f), (0.12f, 0.36f), (0.16f, 0.38f), (0.16f, 0.42f), (0.1f, 0.41f),
            (0.09f, 0.34f), (0, 0.34f)],
            Colours["blue"] with { Gloss = 0.9f }, 28, true, 0.5f);
        m.At(0, 0, 0.31f, () => m.Torus(0.135f, 0.02f, Palette.Gold));
        // The quill leans to the upper right.
        Vector3 foot = new(0, 0, 0.36f), way = Vector3.Normalize(new(-0.42f, 0.3f, 1)), side = Vector3.Normalize(new(-1, 1, 0.1f));
        m.Limb(foot, foot + way * 0.98f, 0.016f, 0.006f, Palette.ClothCream, 8, 0.9f);
        for (int i = 0; i < 20; i++)
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            {
                // Dividing by 19 lets u reach exactly 1 on the last barb. The width starts near
                // 0.05, swells to about 0.13 a little before the middle and shrinks to 0.0375 at
                // the end, which gives the feather its shape.
                float u = i / 19f, wide = 0.15f * MathF.Sin(MathF.Min(1, u * 1.7f + 0.22f) * MathF.PI * 0.5f) * (1 - u * u * 0.75f);
                var root = foot + way * (0.26f + u * 0.66f);
                // Adding part of way sweeps each barb toward the tip. Barbs 6 and 7 are cream and
                // form a pale band.
                m.Limb(root, root + side * (s * wide) + way * 0.13f, 0.026f, 0.01f, i is 6 or 7 ? Palette.ClothCream : Palette.ClothRed, 8,
                    0.4f + i % 3 * 0.2f);
            }
    }

    private static void Candle(Mesh m)
    {
        m.Lathe([(0.3f, 0), (0.33f, 0.04f), (0.3f, 0.06f), (0.12f, 0.05f), (0.1f, 0.16f), (0.16f, 0.18f), (0.16f, 0.22f), (0, 0.22f)], Palette.Gold,
            28, true, 0.5f);
        // Starts at 0.2, below the holder's floor at 0.22, so no gap shows. The top dips from 0.72
        // to 0.69 as a melted pool.
        m.Lathe([(0.1f, 0.2f), (0.1f, 0.68f), (0.085f, 0.72f), (0.05f, 0.69f), (0, 0.69f)], s_tallow, 20, true, 0.7f);
        // Each drip starts near the candle's rim and runs down to its own low; uneven angles and
        // lengths keep the drips from looking regular.
        foreach (var (turn, low) in (ReadOnlySpan<(float, float)>)[(20, 0.42f), (75, 0.52f), (300, 0.36f)])
            m.At(0, 0, 0, () => m.Limb(new(0.1f, 0, 0.7f), new(0.105f, 0, low), 0.02f, 0.03f, s_tallow, 8, 0.8f), turn);
        m.Limb(new(0, 0, 0.69f), new(0, 0, 0.77f), 0.01f, 0.01f, Palette.DarkGap, 6);
        // The flame begins at 0.74, below the wick's end at 0.77, so the wick stands inside it.
        m.Lathe([(0, 0.74f), (0.045f, 0.79f), (0.05f, 0.84f), (0.028f, 0.94f), (0, 1.04f)], Palette.Fire, 14, true, 0.8f);
        m.Lathe([(0, 0.75f), (0.024f, 0.79f), (0, 0.88f)], Palette.Window, 10, true, 1);
    }

    private static void Wax(Mesh m)
    {
        // With a radius of 0.055 at height 0.06, the stick lies just above the ground.
        m.At(0, 0, 0.06f, () => m.Limb(new(-0.3f, -0.1f, 0), new(0.32f, -0.16f, 0), 0.055f, 0.055f, s_wax, 12, 0.6f));
        m.At(0.1f, 0.3f, 0, () =>
        {
            m.Lathe([(0.14f, 0), (0.15f, 0.03f), (0.13f, 0.07f), (0.05f, 0.1f)], Palette.Gold, 20, true, 0.6f);
            // The handle starts at 0.09, inside the metal foot that ends at 0.1, so the two join
            // without a gap.
            m.Lathe([(0.05f, 0.09f), (0.04f, 0.2f), (0.075f, 0.3f), (0.06f, 0.4f), (0, 0.43f)], Palette.Wood with { Gloss = 0.4f }, 16, true, 0.6f);
        });
    }
}
