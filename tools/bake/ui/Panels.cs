/*
 * Supplies the surfaces that other widgets lie on. All lists the drawings with their kept edges,
 * and takes the well and the boards from Planks. Most pictures are a rim with a sheet inside,
 * whose first step starts at or just under the rim's last one so that no gap shows. Window alone
 * is also painted after baking, by Aged.
 */
namespace Bake;

using static Relief;

/// <summary>Windows, cards, wells and plates: what other things lie on.</summary>
public static class Panels
{
    public static IEnumerable<Drawing> All() =>
    [
        Piece("ui_window", Window, 72),
        Piece("ui_title", Title, 66, 30),
        Piece("ui_card", () => Card(Frame, Parchment, 0.9f), 18),
        Piece("ui_scene_card", () => Card(Dark, Dark, 0.5f), 18),
        Piece("ui_well", Planks.Rim, 36),
        new("resources", "planks", "ui_planks", Planks.Boards) { Density = 100 * Fine, Repeats = true },
        Piece("ui_slot", Slot, 21),
        Piece("ui_input", Input, 20),
        Piece("ui_pill", Pill, 22),
        Piece("ui_divider", Divider, 36, 2),
    ];

    /// <summary>Wooden frame, gold bead, parchment sheet and riveted corner irons.</summary>
    private static SKBitmap Window()
    {
        const float s = 260;
        return Aged(Bake(s, s, m =>
        {
            // Insets from the outer edge chain the three layers: wood runs to 22.5, gold from 21
            // to 28.5, parchment from 27. Moving one without its neighbour opens a gap.
            m.Cushion(s, s, 18, Frame, false, 0.5f, (0, 0), (0, 7.5f), (3, 12), (18, 13.5f), (22.5f, 9));
            m.Cushion(s - 42, s - 42, 7.5f, Palette.Gold, false, 0.45f, (0, 7.5f), (1.5f, 12.7f), (4.5f, 13.5f), (7.5f, 4.5f));
            m.Cushion(s - 54, s - 54, 4.5f, Parchment, true, 0.72f, (0, 4.5f));
            // The inner At moves to the corner and the outer one turns about the middle. A single
            // At would turn the iron on its own spot, as the diamonds of Divider do.
            for (int a = 0; a < 360; a += 90) m.At(0, 0, 0, () => m.At(s / 2 * U, s / 2 * U, 0, () => Corner(m)), a);
        }), 28);
    }

    /// <summary>
    /// The origin is the window's outer corner, so negative values lead inward. The arms reach 57
    /// units in, which must stay under the kept edge of 72 or stretching would distort them.
    /// </summary>
    private static void Corner(Mesh m)
    {
        void Arm(float x, float y, float w, float h) =>
            m.At(x * U, y * U, 12 * U, () => m.Cushion(w, h, 4.5f, Palette.Gold, true, 0.5f, (0, 0), (0, 3), (2.2f, 5.2f)));
        Arm(-27, -10.5f, 60, 22.5f);
        Arm(-10.5f, -27, 22.5f, 60);
        m.At(-13.5f * U, -13.5f * U, 15 * U, () => m.Cushion(30, 30, 10.5f, Palette.Gold, true, 0.65f, (0, 0), (0, 3), (3, 6)));
        m.Ball(new(-13.5f * U, -13.5f * U, 20 * U), new(8.2f * U, 8.2f * U, 5.2f * U), Colours["red"], 20, 0.6f);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-48, -10.5f), (-10.5f, -48)])
            m.Ball(new(x * U, y * U, 17 * U), new(3.6f * U), Palette.Iron, 12, 0.7f);
    }

    /// <summary>Sheet edges darken toward the frame, as on old paper.</summary>
    private static SKBitmap Aged(SKBitmap b, float inset)
    {
        using var c = new SKCanvas(b);
        using var p = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 34 * Fine, Color = new(122, 66, 30, 95),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 13 * Fine),
        };
        // Measured in pixels, with the width standing for the height too, so the bitmap must be
        // square. For the window a is (20 + 28) * 2 = 96 and w is 600 - 192 = 408.
        float a = (Bleed + inset) * Fine, w = b.Width - 2 * a;
        // The sheet begins 27 units in and the clip 28, which keeps the stain off the gold bead.
        c.ClipRect(new(a, a, a + w, a + w));
        // The stroke's middle lies 6 units outside the clip, so of its half width of 17 only 11
        // reach the sheet before blurring, darkest at the edge.
        c.DrawRect(a - 6 * Fine, a - 6 * Fine, w + 12 * Fine, w + 12 * Fine, p);
        return b;
    }

    private static SKBitmap Card(Material rim, Material ground, float tint) => Bake(84, 84, m =>
    {
        m.Cushion(84, 84, 10.5f, rim, false, 0.8f, (0, 0), (0, 2.2f), (2.2f, 4.5f), (4.5f, 4.5f), (6, 3));
        m.Cushion(73.5f, 73.5f, 6, ground, true, tint, (0, 2.7f));
    }, 0.25f, 0.35f);

    /// <summary>A hollow with a rounded rim, to write in.</summary>
    private static SKBitmap Input() => Bake(84, 57, m =>
    {
        m.Cushion(84, 57, 9, Frame, false, 0.6f, (0, 0), (0, 4.5f), (2.2f, 7.5f), (4.5f, 6.7f), (6.7f, 0.7f));
        m.Cushion(70.5f, 43.5f, 4.5f, Parchment, true, 1, (0, 0.7f));
    }, 0.2f);

    /// <summary>Empty place for an item: a dark hollow in an iron rim.</summary>
    private static SKBitmap Slot() => Bake(96, 96, m =>
    {
        // The rim's last step (9, 1) and the floor, which starts 9 units in at height 1, meet at
        // the same point; change them together.
        m.Cushion(96, 96, 13, Palette.Iron, false, 0.35f, (0, 0), (0, 6), (3, 9), (6, 8), (9, 1));
        m.Cushion(78, 78, 7, Dark, true, 0.75f, (0, 1));
    }, 0.3f);

    /// <summary>Dark lozenge behind numbers that stand over the scene.</summary>
    private static SKBitmap Pill() => Bake(96, 45, m =>
    {
        // Two kept edges of 22 leave a single unit of the 45 to stretch upright.
        m.Cushion(96, 45, 18, Palette.Gold, false, 0.3f, (0, 0), (0, 4.5f), (1.5f, 6.7f), (3, 6.7f), (4.5f, 4.5f));
        m.Cushion(88.5f, 37.5f, 15, Dark, true, 0.55f, (0, 4.5f), (4.5f, 5.2f));
    }, 0.35f);

    /// <summary>Red cloth in a golden frame with pointed tails.</summary>
    private static SKBitmap Title() => Bake(260, 78, m =>
    {
        // The sign mirrors one tail to both sides. Each spans 82 to 130 from the middle, and the
        // body covers it up to 106, so only the notched half shows.
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.At(s * 106 * U, -7 * U, 0,
                () => m.Plate([new(-s * 24 * U, -30 * U), new(s * 24 * U, -30 * U), new(s * 10 * U, 0), new(s * 24 * U, 30 * U), new(-s * 24 * U, 30 * U)],
                4.5f * U, Colours["red"], 0.1f));
        m.Cushion(212, 72, 12, Palette.Gold, false, 0.5f, (0, 0), (0, 9), (3, 13.5f), (6, 13.5f), (8.2f, 9));
        m.Cushion(197, 57, 6, Colours["red"], true, 0.5f, (0, 9), (4.5f, 12.7f), (12, 15));
    });

    /// <summary>
    /// A given sheet replaces the ground and sets its tint to 0.5 whether or not the tab is active;
    /// the rim still follows active.
    /// </summary>
    internal static SKBitmap Tab(bool active, Material? sheet = null) => Bake(120, 66, m =>
    {
        m.Cushion(120, 66, 13.5f, active ? Palette.Gold : Frame, false, 0.5f, (0, 0), (0, 6), (3, 9), (6, 9), (7.5f, 6));
        m.Cushion(106.5f, 52.5f, 7.5f, sheet ?? (active ? Parchment : Well), true, sheet != null ? 0.5f : active ? 0.9f : 0.25f, (0, 6), (4.5f, 7.5f));
    }, 0.35f);

    /// <summary>A carved line with a diamond at either end.</summary>
    private static SKBitmap Divider() => Bake(120, 12, m =>
    {
        // The line ends 48 from the middle. A diamond centred at 52 reaches 5.7 either way once
        // turned, so it covers the line's end.
        m.Cushion(96, 3, 1.5f, Frame, true, 0.7f, (0, 0), (0, 1.5f), (1, 2.2f));
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.At(s * 52 * U, 0, 0, () => m.Cushion(8, 8, 1, Palette.Gold, true, 0.6f, (0, 0), (1, 2), (3.5f, 4)), 45);
    }, 0.15f, 0.5f);
}
