namespace Engine;

/// <summary>
/// Draws laid-out texts. Letters are made at the size they really have on the window, so they stay sharp; while a text is
/// growing or shrinking it borrows letters of a nearby size and gets its own once it rests.
/// </summary>
public sealed class TextPainter(Canvas canvas, Fonts fonts)
{
    private readonly GlyphPages _pages = new(canvas);

    public Fonts Fonts => fonts;

    /// <param name="corner">Upper left corner of the text on the canvas, y down.</param>
    public void Draw(TextLayout text, Vector2 corner, in Tint tint) => Draw(text, Matrix3x2.CreateTranslation(corner), tint);

    public void Draw(TextLayout text, Vector2 corner, float alpha = 1) => Draw(text, corner, new Tint(Colour.White.Fade(alpha)));

    /// <param name="place">From the text's own units (origin upper left, y down) to the canvas: moved, scaled or turned.</param>
    public void Draw(TextLayout text, in Matrix3x2 place, in Tint tint)
    {
        if (canvas is NoCanvas || text.Letters.IsEmpty || tint.Colour.A <= 0) return;
        float scale = MathF.Sqrt(MathF.Abs(place.GetDeterminant())) * canvas.PixelScale;
        if (scale <= 0) return;
        float drawn = text.DrawnScale == 0 || MathF.Abs(text.DrawnScale - scale) < scale * 0.001f ? scale : Nearby(scale);
        text.DrawnScale = scale;
        var pen = new Pen(place, drawn, canvas.PixelScale);
        ref readonly var style = ref text.Style;
        if (style.Effect != TextEffect.None && style.EffectColour.A > 0) DrawEffect(text, pen, tint);
        int gradient = _pages.Number(style.Gradient);
        foreach (ref readonly var l in text.Letters)
        {
            var colour = l.Colour is { } own ? own with { A = own.A * style.Colour.A } : style.Colour;
            Draw(l, pen, default, 0, l.Colour == null ? gradient : 0, tint with { Colour = tint.Colour * colour });
        }
        DrawStrikes(text, place, tint);
    }

    private void DrawEffect(TextLayout text, in Pen pen, in Tint tint)
    {
        ref readonly var style = ref text.Style;
        bool outline = style.Effect == TextEffect.Outline;
        var shift = outline ? new Vector2(0, style.EffectDistance.Y) : style.EffectDistance;
        float rim = outline ? style.EffectDistance.X : 0;
        var colour = style.EffectColour * tint.Colour;
        colour = colour with { A = colour.A * style.Colour.A };
        foreach (ref readonly var l in text.Letters) Draw(l, pen, shift, rim, 0, tint with { Colour = colour });
    }

    /// <summary>Sizes a third of an octave apart, rounded up.</summary>
    private static float Nearby(float scale) => MathF.Pow(2, MathF.Ceiling(MathF.Log2(scale) * 3) / 3);

    /// <param name="Scale">Pixels per text unit that the letters are made for.</param>
    private readonly record struct Pen(Matrix3x2 Place, float Scale, float PixelScale)
    {
        public bool Upright => Place.M12 == 0 && Place.M21 == 0 && Place.M11 > 0 && Place.M22 > 0;
        public bool Exact => Upright && MathF.Abs(Place.M11 * PixelScale - Scale) < Scale * 0.002f && MathF.Abs(Place.M22 - Place.M11) < 0.002f * Place.M11;
    }

    private void Draw(in PlacedLetter l, in Pen pen, Vector2 shift, float rim, int gradient, in Tint tint)
    {
        if (l.Rune == ' ') return;
        var at = new Vector2(l.X, l.Y) + shift;
        int size = Math.Max(1, (int)(l.Size * pen.Scale * GlyphPages.SizeSteps + 0.5f));
        int rimSize = rim <= 0 ? 0 : Math.Max(1, (int)(rim * pen.Scale * GlyphPages.RimSteps + 0.5f));
        if (pen.Exact)
        {
            // Whole pixels on the window; small letters also come moved by quarters of one, so that gaps stay even.
            var p = Vector2.Transform(at, pen.Place) * pen.PixelScale;
            float steps = l.Size * pen.Scale < 40 ? GlyphPages.PhaseSteps : 1;
            float x = MathF.Floor(p.X * steps + 0.5f) / steps, whole = MathF.Floor(x), y = MathF.Floor(p.Y + 0.5f);
            var g = _pages.Get(l.Face, new(l.Face.Id, l.Rune, size, (int)((x - whole) * GlyphPages.PhaseSteps), rimSize, gradient));
            if (g.Texture == null) return;
            float k = 1 / pen.PixelScale;
            canvas.Quad(g.Texture, g.Source, new((whole + g.Left) * k, (y + g.Top) * k, g.Source.Width * k, g.Source.Height * k), tint);
            return;
        }
        var glyph = _pages.Get(l.Face, new(l.Face.Id, l.Rune, size, 0, rimSize, gradient));
        if (glyph.Texture == null) return;
        var from = at + new Vector2(glyph.Left, glyph.Top) / pen.Scale;
        Quad(glyph.Texture, glyph.Source, from, new Vector2(glyph.Source.Width, glyph.Source.Height) / pen.Scale, pen.Place, tint);
    }

    private void DrawStrikes(TextLayout text, in Matrix3x2 place, in Tint tint)
    {
        foreach (ref readonly var l in text.Letters)
            if (l.Strike)
                Quad(canvas.White, new(0, 0, 1, 1), new(l.X, l.Y - l.Size * 0.3f), new(l.Advance, MathF.Max(1, l.Size / 14)), place,
                    tint with { Colour = tint.Colour * (l.Colour ?? text.Style.Colour) });
    }

    private void Quad(Texture texture, in Rect source, Vector2 start, Vector2 size, in Matrix3x2 place, in Tint tint)
    {
        float u0 = source.X / texture.Width, v0 = source.Y / texture.Height, u1 = source.Right / texture.Width, v1 = source.Top / texture.Height;
        var a = Vector2.Transform(start, place);
        var b = Vector2.Transform(start with { Y = start.Y + size.Y }, place);
        var c = Vector2.Transform(start with { X = start.X + size.X }, place);
        var d = Vector2.Transform(start + size, place);
        canvas.Quad(texture, new(a.X, a.Y, u0, v0), new(b.X, b.Y, u0, v1), new(c.X, c.Y, u1, v0), new(d.X, d.Y, u1, v1), tint);
    }
}
