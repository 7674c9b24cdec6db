/*
 * Makes the pictures of widgets that are pressed, dragged or filled. All hands out named drawings
 * one by one, each holding a delegate, and draws nothing itself. A delegate stacks cushions in a
 * mesh through Relief.Bake, usually a rim and a face within it, and Button and RankFrame then
 * paint light onto the finished bitmap. Cushion steps pair an inset with a height, so whoever
 * changes a size must keep rim and face meeting.
 */
namespace Bake;

using static Relief;

/// <summary>What is pressed, dragged or filled: buttons, bars, checks, knobs and rank frames.</summary>
public static class Controls
{
    public static IEnumerable<Drawing> All()
    {
        foreach (string c in Colours.Keys)
        {
            yield return Piece($"ui_button_{c}", () => Button(c), 24);
            yield return Piece($"ui_button_{c}_down", () => Button(c, true), 24);
            yield return Piece($"ui_frame_{c}", () => RankFrame(c), 31);
            // The kept edges leave little to stretch upright: a bar is 21 high, and two edges of 9
            // leave 3 units. Its corner radius of 8.4 must stay below that 9.
            if (c is not ("gray" or "purple")) yield return Piece($"ui_bar_{c}", () => Fill(c), 10, 9);
        }
        yield return Piece("ui_bar_back", Groove, 15, 14);
        yield return Still("ui_close", Close);
        yield return Piece("ui_badge", () => Knob("red", 36), 17);
        yield return Still("ui_slider_thumb", () => Knob("blue", 48));
        yield return Piece("ui_scroll_thumb", ScrollThumb, 8);
        yield return Still("ui_check_off", () => Check(false));
        yield return Still("ui_check_on", () => Check(true));
    }

    /// <summary>Cushioned button; a pressed one sits lower and loses its shadow.</summary>
    internal static SKBitmap Button(string colour, bool down = false)
    {
        const float w = 120, h = 66;
        var b = Bake(w, h, m =>
        {
            // Lifts the face but not the rim: raised, the face tops out at 12.9, above the rim's
            // 6.7; pressed, it ends at 5.9, just below it.
            float up = down ? 2 : 9;
            m.Cushion(w, h, 15, colour == "gray" ? Palette.Iron : Palette.Gold, false, 0.3f, (0, 0), (0, 4.5f), (2.2f, 6.7f), (4.5f, 6.7f), (6, 3));
            m.Cushion(w - 10.5f, h - 10.5f, 10.5f, Colours[colour] with { Variety = 0.5f }, true, down ? 0.1f : 0.55f,
                (0, 1.5f), (0.8f, up - 1.5f), (3, up + 1.5f), (7.5f, up + 3.3f), (13.5f, up + 3.9f));
        }, down ? 0.2f : 0.5f);
        if (!down) Sheen(b, h);
        return b;
    }

    /// <summary>Light band over the upper half, as if varnish caught the sky.</summary>
    private static void Sheen(SKBitmap b, float h)
    {
        using var c = new SKCanvas(b);
        c.Scale(Fine);
        // SrcATop keeps the alpha already in the bitmap, so the band cannot widen the button's
        // outline.
        using var p = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.SrcATop };
        p.Shader = SKShader.CreateLinearGradient(new(0, Bleed + 8), new(0, Bleed + h * 0.5f),
            [new(255, 255, 230, 64), new(255, 255, 230, 20)], SKShaderTileMode.Clamp);
        // The bitmap is in pixels and includes the bleed, so both are taken off again: 320 / 2 -
        // 40 - 21 gives a band 99 units wide on a button of 120.
        c.DrawRoundRect(Bleed + 10.5f, Bleed + 9, b.Width / (float)Fine - 2 * Bleed - 21, h * 0.42f, 7.5f, 7.5f, p);
    }

    private static SKBitmap Groove() => Bake(72, 33, m =>
    {
        m.Cushion(72, 33, 13.7f, Palette.Gold, false, 0.25f, (0, 0), (0, 6), (2.2f, 9), (4.5f, 7.5f), (6, 1.5f));
        m.Cushion(61.5f, 22.5f, 10, Dark, true, 0.4f, (0, 1.5f));
    }, 0.3f);

    internal static SKBitmap Fill(string colour) => Bake(48, 21, m =>
    {
        m.Cushion(48, 21, 8.4f, Colours[colour], true, 0.65f, (0, 0), (0.7f, 3), (3, 5.4f), (6.3f, 6.6f));
        // The highlight starts at height 6.7, a hair over the body's top of 6.6; any lower and the
        // body would swallow its foot.
        m.At(0, 3.8f * U, 6.7f * U, () => m.Cushion(39, 5, 2.4f, Colours[colour], true, 1.5f, (0, 0), (0.4f, 0.2f)));
    }, 0, 0.4f);

    /// <summary>Item frame in a rank's colour; the ground glows behind the item.</summary>
    private static SKBitmap RankFrame(string colour)
    {
        const float s = 120;
        var b = Bake(s, s, m =>
        {
            var mat = Colours[colour];
            m.Cushion(s, s, 15, colour == "gold" ? Palette.Gold : mat, false, 0.7f, (0, 0), (0, 7.5f), (3, 12), (7.5f, 12), (10.5f, 6));
            m.Cushion(s - 19.5f, s - 19.5f, 7.5f, mat, true, 0.25f, (0, 3.7f), (4.5f, 3));
            // One stud is placed at the upper right and turned about the middle in quarter turns,
            // which keeps all four corners alike.
            for (int a = 0; a < 360; a += 90)
                m.At(0, 0, 0, () => m.Ball(new((s / 2 - 10.5f) * U, (s / 2 - 10.5f) * U, 12 * U), new(6.3f * U, 6.3f * U, 4.5f * U),
                    colour == "gray" ? Palette.Iron : Palette.Gold, 16, 0.7f), a);
        });
        using var c = new SKCanvas(b);
        // This canvas is not scaled, unlike the one in Sheen, so measures here are pixels: r is
        // (60 - 12) * 2 = 96 around a middle of 160.
        float r = (s / 2 - 12) * Fine, mid = b.Width / 2f;
        using var p = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new(mid, mid * 0.94f), r * 1.35f, [new(255, 250, 220, 120), new(255, 250, 220, 20), new(20, 8, 30, 110)],
                [0, 0.55f, 1], SKShaderTileMode.Clamp),
        };
        c.DrawRoundRect(mid - r, mid - r, 2 * r, 2 * r, 6 * Fine, 6 * Fine, p);
        return b;
    }

    /// <summary>
    /// Kept apart from Knob so that Close can add its cross to the same mesh before baking. The
    /// face has a radius of d / 2 - 6 and its last step lies 0.3 * d in, so d must stay above 30 or
    /// that step would pass the middle.
    /// </summary>
    private static void KnobMesh(Mesh m, string colour, float d)
    {
        m.Cushion(d, d, d / 2, Palette.Gold, false, 0.6f, (0, 0), (0, 6), (3, 9), (5.2f, 9), (6.7f, 6));
        m.Cushion(d - 12, d - 12, d / 2 - 6, Colours[colour], true, 0.6f, (0, 6), (1.5f, 9), (d * 0.16f, 12), (d * 0.3f, 13));
    }

    private static SKBitmap Knob(string colour, float d) => Bake(d, d, m => KnobMesh(m, colour, d));

    private static SKBitmap Close() => Bake(57, 57, m =>
    {
        KnobMesh(m, "red", 57);
        m.At(0, 0, 12 * U, () => Glyphs.Cross(m, 11, 5.2f, Palette.ClothCream));
    });

    private static SKBitmap ScrollThumb() => Bake(18, 42, m =>
        m.Cushion(18, 42, 8.5f, Palette.Gold, true, 0.4f, (0, 0), (0, 3), (2, 6), (6, 7.5f)), 0.3f);

    private static SKBitmap Check(bool on) => Bake(48, 48, m =>
    {
        m.Cushion(48, 48, 9, Frame, false, 0.6f, (0, 0), (0, 4.5f), (2.2f, 7.5f), (4.5f, 6.7f), (6.7f, 0.7f));
        m.Cushion(34.5f, 34.5f, 4.5f, Parchment, true, 1, (0, 0.7f));
        // At scale 1.15 the tick's far end lies 15 * 1.15 = 17.25 from the middle, exactly half
        // the sheet's 34.5; a larger tick would run onto the rim.
        if (on) m.At(0, 0, 3 * U, () => Glyphs.Tick(m, 1.15f, Colours["green"]));
    }, 0.3f);
}
