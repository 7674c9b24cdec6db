/*
 * Writes short texts onto a canvas from a table of stroked shapes. Write measures the text, finds
 * a scale that fits both height and room, and moves the canvas so that the text is centred. Pass
 * then runs three times over the whole text, twice for the dark edge and once for the ink.
 */
namespace Bake;

/// <summary>Our own figures and a few letters, drawn as round strokes, so that pictures need no typeface.</summary>
public static class Numerals
{
    /// <summary>
    /// Shapes are SVG path data on a grid 10 high with y pointing down; Width is the advance
    /// without the stroke's thickness. A character missing here makes Write throw, so add it before
    /// using it in a text.
    /// </summary>
    private static readonly Dictionary<char, (float Width, string Path)> Strokes = new()
    {
        ['0'] = (6, "M3 0C5 0 6 2 6 5C6 8 5 10 3 10C1 10 0 8 0 5C0 2 1 0 3 0Z"),
        ['1'] = (3, "M0 2.2L2.6 0L2.6 10"),
        ['2'] = (6, "M.2 2.7C.3 1 1.4 0 3 0C4.7 0 5.8 1 5.8 2.7C5.8 5.2 1.8 7 .2 10L6 10"),
        ['3'] = (6, "M.4 0L5.6 0L2.8 3.8C5 3.8 6 5.2 6 6.9C6 8.8 4.7 10 2.9 10C1.4 10 .4 9.2 0 8"),
        ['4'] = (6.2f, "M4.5 10L4.5 0L0 7L6.2 7"),
        ['5'] = (6, "M5.5 0L1 0L.6 4.6C1.2 4 2 3.7 3 3.7C4.8 3.7 6 5 6 6.8C6 8.8 4.7 10 2.9 10C1.5 10 .5 9.3 0 8.2"),
        ['6'] = (6, "M5 .2C2 1 0 3.6 0 6.8C0 8.7 1.2 10 3 10C4.8 10 6 8.7 6 6.9C6 5.1 4.8 3.9 3.1 3.9C1.5 3.9 .2 5 0 6.8"),
        ['7'] = (6, "M0 0L6 0L2.2 10"),
        ['8'] = (6, "M3 4.7C1.5 4.7 .5 3.8 .5 2.4C.5 1 1.5 0 3 0C4.5 0 5.5 1 5.5 2.4C5.5 3.8 4.5 4.7 3 4.7"
            + "C1.2 4.7 0 5.8 0 7.3C0 9 1.2 10 3 10C4.8 10 6 9 6 7.3C6 5.8 4.8 4.7 3 4.7Z"),
        ['9'] = (6, "M1 9.8C4 9 6 6.4 6 3.2C6 1.3 4.8 0 3 0C1.2 0 0 1.3 0 3.1C0 4.9 1.2 6.1 2.9 6.1C4.5 6.1 5.8 5 6 3.2"),
        ['I'] = (1, "M.5 0L.5 10"), ['V'] = (6.4f, "M0 0L3.2 10L6.4 0"), ['P'] = (5.8f, "M0 10L0 0L3 0C5 0 5.8 1.2 5.8 2.8C5.8 4.6 5 5.6 3 5.6L0 5.6"),
        ['K'] = (6, "M0 0L0 10M5.6 0L.4 5.6M2 4.2L6 10"), ['M'] = (7.2f, "M0 10L.4 0L3.6 6L6.8 0L7.2 10"),
        ['m'] = (6.6f, "M0 4L0 10M0 6.4C.4 4.4 3.3 3.4 3.3 6.4L3.3 10M3.3 6.4C3.8 4.4 6.6 3.4 6.6 6.4L6.6 10"),
        ['h'] = (4.6f, "M0 0L0 10M0 6.4C.6 4.2 4.6 3.4 4.6 6.6L4.6 10"),
        ['d'] = (4.8f, "M4.8 0L4.8 10M4.8 7C4.8 5 4 4 2.5 4C.9 4 0 5.2 0 7C0 8.8 .9 10 2.5 10C4 10 4.8 9 4.8 7"),
        ['x'] = (4.6f, "M0 4L4.6 10M4.6 4L0 10"), ['+'] = (5.6f, "M2.8 2.8L2.8 8.8M0 5.8L5.6 5.8"),
        ['%'] = (6, "M5.4 0L.6 10M1.3 .4C2.4 .4 2.4 3 1.3 3C.2 3 .2 .4 1.3 .4M4.7 7C5.8 7 5.8 9.6 4.7 9.6C3.6 9.6 3.6 7 4.7 7"),
        [' '] = (2, ""),
    };

    /// <summary>
    /// Gap between shapes, in grid units. The ink overhangs 1.05 on each side, which leaves 0.9
    /// clear between neighbours.
    /// </summary>
    private const float Space = 3f;

    /// <summary>Writes with the middle at (x, y); a dark edge lets it stand on any ground.</summary>
    /// <param name="height">Of the figures.</param>
    /// <param name="room">Widest it may become.</param>
    public static void Write(SKCanvas c, string text, float x, float y, float height, float room = float.MaxValue, SKColor? ink = null, SKColor? edge = null)
    {
        // For "10" the width is 3 + 3 + 6 = 12. At height 20 and room 22.5, k is the smaller of 2
        // and 22.5 / 15, so 1.5. Empty text gives width -3 and a float division by zero, so with
        // positive room k stays height / 10 and nothing is drawn.
        float width = text.Sum(t => Strokes[t].Width) + Space * (text.Length - 1), k = Math.Min(height / 10, room / (width + 3));
        c.Save();
        c.Translate(x - width * k / 2, y - 5 * k);
        c.Scale(k);
        // The edge of the whole text must come before any ink: an edge reaches 2.3 to the left and
        // the previous ink 1.05 to the right, more than the gap of 3, so drawing shape by shape
        // would cut into the ink.
        Pass(c, text, 0, 4.6f, edge ?? new(42, 20, 32));
        Pass(c, text, 0.5f, 4.6f, edge ?? new(42, 20, 32));
        Pass(c, text, 0, 2.1f, ink ?? new(255, 244, 216));
        c.Restore();
    }

    private static void Pass(SKCanvas c, string text, float drop, float thick, SKColor colour)
    {
        using var p = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
            StrokeWidth = thick, Color = colour
        };
        // The shifts below add up along the text; without this save the next pass would start
        // where this one ended.
        c.Save();
        c.Translate(0, drop);
        foreach (char t in text)
        {
            var (w, d) = Strokes[t];
            using (var glyph = SKPath.ParseSvgPathData(d)) c.DrawPath(glyph, p);
            c.Translate(w + Space, 0);
        }
        c.Restore();
    }
}
