/*
 * Models the title's plate, crest and wings as three separate relief pictures, and writes the text
 * that moves them. Each picture hangs on a bone of its own, so the clips can drop the crest,
 * unfold the wings and grow the plate at different times. The names in Parts must equal those in
 * the part lines of Figure.
 */
using System.Text;

namespace Bake;

using static Relief;

/// <summary>The plate that carries the game's name, its crest, and how they arrive.</summary>
public static class TitleCrest
{
    public static IEnumerable<(string Name, Func<SKBitmap> Draw)> Parts =>
    [
        ("title_plate", () => Bake(620, 190, Plate)),
        ("title_crest", () => Bake(200, 230, Crest)),
        ("title_wings", () => Bake(520, 330, Wings)),
    ];

    /// <summary>
    /// The two red tails are one outline, mirrored by s so that the notch faces outward. They span
    /// 210 to 308 from the middle: the inner ends overlap the 500 wide cushion and the tips stay
    /// inside half of the 620 given to Bake.
    /// </summary>
    private static void Plate(Mesh m)
    {
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.At(s * 256 * U, -18 * U, 0,
                () => m.Plate([new(-s * 46 * U, -62 * U), new(s * 52 * U, -62 * U), new(s * 24 * U, 0), new(s * 52 * U, 62 * U), new(-s * 46 * U, 62 * U)],
                6 * U, Colours["red"], 0.1f));
        m.Cushion(500, 160, 26, Palette.Gold, false, 0.55f, (0, 0), (0, 12), (5, 20), (12, 20), (17, 11));
        m.Cushion(464, 124, 14, Colours["red"], true, 0.4f, (0, 11), (7, 17), (22, 21));
        // The index becomes two signs: 0 to 3 give (-1, -1), (1, -1), (-1, 1) and (1, 1), one stud
        // for each corner.
        for (int i = 0; i < 4; i++)
            m.Ball(new((i % 2 * 2 - 1) * 234 * U, (i / 2 * 2 - 1) * 64 * U, 21 * U), new(9 * U, 9 * U, 6 * U), Colours["blue"] with { Gloss = 1 }, 18, 0.8f);
    }

    /// <summary>
    /// Nested At calls add up, so each layer rises from the one below: the smaller blue shield
    /// leaves a gold rim, and the sword lies on top. The crown is placed outside them and does not
    /// take part in the shift of -16.
    /// </summary>
    private static void Crest(Mesh m)
    {
        m.At(0, -16 * U, 0, () =>
        {
            m.Token(Stencils.Shield.Scaled(190 * U), 18 * U, Palette.Gold, 0.55f, 0.08f);
            m.At(0, 0, 10 * U, () => m.Token(Stencils.Shield.Scaled(158 * U), 10 * U, Colours["blue"], 0.55f, 0.16f, 5 * U));
            m.At(0, 2 * U, 18 * U, () =>
            {
                m.Token([new(0, 62 * U), new(-8 * U, 48 * U), new(-8 * U, -34 * U), new(8 * U, -34 * U), new(8 * U, 48 * U)],
                    7 * U, Palette.Silver, 0.7f, 0.35f);
                m.At(0, -30 * U, 0, () => m.Cushion(58, 11, 5, Palette.Gold, true, 0.6f, (0, 0), (0, 3), (3, 7)));
                m.Limb(new(0, -34 * U, 0), new(0, -52 * U, 0), 5 * U, 5 * U, Palette.Leather, 12, 0.6f);
                m.Ball(new(0, -58 * U, 0), new(9 * U), Palette.Gold, 18, 0.8f);
            });
        });
        Crests.Crown(m, 74, 116, 30);
    }

    private static void Wings(Mesh m)
    {
        // Three rows of feathers, the shortest on top.
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            for (int row = 0; row < 3; row++)
                for (int i = 0; i < 9 - row; i++)
                {
                    // Feathers fan out from -28 degrees in steps of 11.5. The sine makes the
                    // fourth the longest at 214 in the first row, while the ninth has 62% of that.
                    // The longest tip ends about 259 from the middle, just within half of the 520
                    // given to Bake, so longer feathers need a wider picture.
                    float a = (-28 + i * 11.5f + row * 4) * MathF.PI / 180, length = (214 - row * 58) * (0.62f + 0.38f * MathF.Sin((i + 2) / 10f * MathF.PI));
                    Vector3 root = new(s * (46 + row * 4) * U, (-18 + i * 5) * U, (5 + row * 6) * U),
                        tip = root + new Vector3(s * MathF.Cos(a), MathF.Sin(a), 0) * (length * U);
                    m.Tuft(root, tip, new Vector3(0, 12 * U, 3 * U), Vector3.UnitZ, (17 - row * 2) * U,
                        row == 1 ? Palette.Gold : Palette.Snow, 0.35f + i % 3 * 0.2f);
                }
    }

    /// <summary>The figure "title": the crest drops in, the wings unfold behind it and the plate comes to rest below.</summary>
    public static byte[] Figure() => Encoding.UTF8.GetBytes(new StringBuilder()
        .Append("bone all\nbone wings parent=all y=86\nbone crest parent=all y=112\nbone plate parent=all y=-62\n")
        .Append("part title_wings bone=wings\npart title_crest bone=crest\npart title_plate bone=plate\n")
        .Append("clip title 1.6\n  crest y 0:520 0.45:-14 0.62:10 0.8:0\n  crest alpha linear 0:0 0.15:1\n")
        .Append("  wings scalex 0:0.1 0.45:0.1 0.9:1.08 1.1:1\n  wings alpha linear 0.4:0 0.55:1\n")
        .Append("  plate scale 0.5:0.3 0.85:1.08 1.05:1\n  plate alpha linear 0.5:0 0.65:1\n  all angle 0.45:0 0.55:1.2 0.7:-0.6 0.85:0\n")
        .Append("clip idle 3\n  crest y 0:0 1.5:5 3:0\n  wings angle 0:0 0.75:0.8 2.25:-0.8 3:0\n").ToString());
}
