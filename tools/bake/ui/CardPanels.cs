/*
 * Lists the frames, grounds, rows and strips of the interface, pairing a picture name with the
 * function that bakes it. All yields the pieces, and the small makers below turn a material and a
 * few sizes into a bitmap through Relief's Bake. Hollow leaves the middle open so it can lie over
 * a picture, Ground fills it with a lit colour, and Row sets a ground inside a rim. Tabs and
 * buttons come from Panels and Controls.
 */
namespace Bake;

using static Relief;

/// <summary>Frames, grounds and strips of cards, rows and portraits.</summary>
public static class CardPanels
{
    /// <summary>Ranks 1 to 5 as they stand in the names of pictures, and their colours.</summary>
    public static readonly (string Name, string Colour)[] Ranks =
        [("gray", "gray"), ("green", "green"), ("blue", "blue"), ("purple", "purple"), ("yellow", "gold")];

    public static IEnumerable<Drawing> All()
    {
        foreach (var (rank, colour) in Ranks)
        {
            // The purple names carry a trailing space that is part of the name, so trimming it
            // would rename the pictures.
            string blank = rank == "purple" ? " " : "";
            yield return Piece($"160160_{rank}{blank}", () => Hollow(Rim(colour), true), 24);
            // Purple also gets the plain name here, so both "160160_purple " and "160160_purple"
            // exist.
            if (blank != "") yield return Piece($"160160_{rank}", () => Hollow(Rim(colour), true), 24);
            yield return Piece($"heros_frame_{rank}{blank}", () => Hollow(Rim(colour), false), 21);
            yield return Piece($"heros_frame_{rank}2", () => Hollow(Rim(colour), true), 24);
            yield return Piece($"heros_frame_bg_{rank}{blank}", () => Ground(Colours[colour]), 21);
        }
        yield return Piece("120120frame_copper", () => Hollow(Copper, true), 24);
        yield return Piece("120120frame_silver", () => Hollow(Palette.Silver, true), 24);
        yield return Piece("120120frame_gold", () => Hollow(Palette.Gold, true), 24);
        yield return Piece("120x120 white", () => Hollow(Palette.ClothCream, false), 21);
        yield return Piece("quest frame", () => Hollow(Frame, true), 24);
        yield return Piece("quest icon", () => Ground(Colours["blue"]), 21);
        yield return Piece("icon_frame_gold", () => Hollow(Palette.Gold, false), 21);
        yield return Piece("80x80_icon_frame_victory", () => Hollow(Colours["green"], true), 24);
        yield return Piece("80x80_icon_frame_defeat", () => Hollow(Colours["red"], true), 24);

        yield return Piece("frame3", () => Row(Frame, Parchment, 0.85f), 20);
        yield return Piece("selection_frame2", () => Row(Palette.Gold, Parchment, 1.1f), 20);
        yield return Piece("side icon box1_gold", () => Row(Palette.Gold, Dark, 0.5f), 20);
        yield return Piece("Box_HorizontalList_0", () => Row(Palette.Gold, Parchment, 1.05f), 20);
        yield return Piece("Box_HorizontalList_1", () => Row(Frame, Well, 0.5f), 20);
        yield return Piece("p_horizontal light", () => Strip(0.95f), 6);
        yield return Piece("p_horizontal light2", () => Strip(0.55f), 6);
        yield return Piece("tab_click", () => Panels.Tab(true, Colours["blue"]), 24, 20);
        yield return Piece("tab_unclick", () => Panels.Tab(false), 24, 20);
        yield return Piece("button blue", () => Controls.Button("blue"), 24);
        yield return Piece("button_menu_grey", () => Panels.Tab(false), 24, 20);
        yield return Piece("gauge_middle2", () => Controls.Fill("blue"), 10, 9);
    }

    private static readonly Material Copper = new("#5a2a1e", "#b8683c", "#f2b080") { Metal = 0.8f, Gloss = 0.6f };

    /// <summary>
    /// Gold rims use the metal of the palette and not Colours["gold"]. Hollow compares against that
    /// same material to choose the colour of its studs.
    /// </summary>
    private static Material Rim(string colour) => colour == "gold" ? Palette.Gold : Colours[colour];

    /// <summary>A frame to lay over a picture; nothing inside.</summary>
    private static SKBitmap Hollow(Material mat, bool studs)
    {
        const float s = 60;
        return Bake(s, s, m =>
        {
            // The pairs run from the outer edge at height 0, up to 11, and down to 0 again at 11
            // in from the edge, which closes the rim and leaves the middle empty.
            m.Cushion(s, s, 13.5f, mat, false, 0.65f, (0, 0), (0, 7), (3, 11), (8, 11), (11, 5), (11, 0));
            if (!studs) return;
            // One corner is built and turned about the centre in steps of 90 degrees, which gives
            // four studs.
            for (int a = 0; a < 360; a += 90)
                m.At(0, 0, 0, () =>
                {
                    // The plate starts at height 9 and rises 4, so its top is at 13, where the
                    // centre of the stud's ball is set.
                    m.At((s / 2 - 9) * U, (s / 2 - 9) * U, 9 * U, () => m.Cushion(17, 17, 6, mat, true, 0.4f, (0, 0), (0, 2), (2, 4)));
                    m.Ball(new((s / 2 - 9) * U, (s / 2 - 9) * U, 13 * U), new(5.2f * U, 5.2f * U, 3.6f * U),
                        mat == Palette.Gold ? Colours["red"] : Palette.Gold, 14, 0.8f);
                }, a);
        }, 0.3f);
    }

    /// <summary>Coloured ground with a glow in the middle, for what lies on it.</summary>
    private static SKBitmap Ground(Material mat)
    {
        const float s = 96;
        var b = Bake(s, s, m => m.Cushion(s, s, 11, mat, true, 0.2f, (0, 0), (0.5f, 1), (2, 1.5f)), 0, 0.5f);
        using var c = new SKCanvas(b);
        float mid = b.Width / 2f;
        // SrcATop paints only where the panel already has pixels, so the clear area outside its
        // rounded corners stays clear. The light is a cream glow that thins out by 55% of the
        // radius and then turns to a dark edge. Its centre is a little above the middle.
        using var p = new SKPaint
        {
            BlendMode = SKBlendMode.SrcATop,
            Shader = SKShader.CreateRadialGradient(new(mid, mid * 0.95f), s * 0.95f, [new(255, 250, 220, 110), new(255, 250, 220, 15), new(20, 8, 30, 120)],
                [0, 0.55f, 1], SKShaderTileMode.Clamp),
        };
        c.DrawPaint(p);
        // The canvas drew straight into b, which goes to the caller and so isn't disposed here.
        return b;
    }

    private static SKBitmap Row(Material rim, Material ground, float tint) => Bake(84, 66, m =>
    {
        m.Cushion(84, 66, 10.5f, rim, false, 0.6f, (0, 0), (0, 3.5f), (2.2f, 6), (5, 6), (7, 3));
        // The ground is 13 smaller than the rim piece both ways, 6.5 a side, while the rim reaches
        // 7 inwards. The overlap of 0.5, at the same height of 3, leaves no gap between them.
        m.Cushion(71, 53, 5, ground, true, tint, (0, 3));
    }, 0.25f, 0.5f);

    private static SKBitmap Strip(float tint) =>
        Bake(48, 40, m => m.Cushion(48, 40, 3, Parchment with { Variety = 0.5f }, true, tint, (0, 0), (0.5f, 0.6f)), 0, 0.15f);
}
