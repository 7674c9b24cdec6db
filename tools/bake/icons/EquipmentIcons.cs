/*
 * Turns a numeric equipment code into an action that draws the item on a mesh. Of splits the code
 * into a grade and a piece number and returns a closure, so nothing is drawn until the caller runs
 * it. Grade 9 leads to Metal, which draws raw metals; other grades pick a row of Grades, and Piece
 * hands its materials to the shape methods in Arms and Garb.
 */
namespace Bake;

/// <summary>Twelve pieces of equipment in five grades, and the metals they are made of.</summary>
public static class EquipmentIcons
{
    private sealed record Grade(Material Main, Material Trim, Material Jewel, Material Cloth, Material Hide);

    /// <summary>
    /// Static fields are initialised in textual order and Grades reads these three, so they must
    /// stay above it or its rows would pick up unset values.
    /// </summary>
    private static readonly Material Steel = new("#33384f", "#8d9ab4", "#eaf2fa") { Metal = 0.8f, Gloss = 0.8f, GrainAmount = 0.06f },
        Star = new("#3a4a9a", "#8ac4f4", "#f4ffff") { Metal = 0.5f, Gloss = 1, Glow = 0.25f, GrainAmount = 0.05f },
        Copper = new("#5a2a1e", "#b8683c", "#f2b080") { Metal = 0.7f, Gloss = 0.6f, GrainAmount = 0.08f };

    // Plain iron, copper fittings, steel and silver, gold, and star metal that shines by itself.
    private static readonly Grade[] Grades =
    [
        new(Palette.DarkStone with { GrainAmount = 0.08f }, Palette.Iron, Palette.Leather, Palette.LightWood, Palette.Leather),
        new(Palette.Iron, Copper, Palette.ClothGreen, Palette.ClothGreen, Palette.Wood),
        new(Steel, Palette.Silver, Palette.ClothBlue, Palette.ClothBlue, Palette.ClothBlue),
        new(Palette.Silver, Palette.Gold, Palette.ClothPurple, Palette.ClothPurple, Palette.ClothPurple),
        new(Star, Palette.Gold, Palette.ClothRed with { Glow = 0.4f }, Palette.ClothRed, Palette.ClothRed),
    ];

    public static Action<Mesh> Of(int code)
    {
        // The hundreds digit is the grade and the last two digits the piece: 304 gives grade 3,
        // piece 4, a steel mace. Higher digits drop out, so 1304 gives the same.
        int grade = code / 100 % 10, piece = code % 100;
        // The clamp guards just the table lookup. Piece still gets the raw grade, so 704 uses the
        // fifth row's materials but passes on 7.
        return grade == 9 ? m => Metal(m, piece) : m => Piece(m, Grades[Math.Clamp(grade, 1, 5) - 1], grade, piece);
    }

    private static void Piece(Mesh m, Grade g, int grade, int piece)
    {
        switch (piece)
        {
            case 1: Arms.Sword(m, g.Main, g.Trim, g.Jewel, 0.9f + grade * 0.14f); break;
            case 2: Arms.Bow(m, grade > 3 ? g.Trim : grade == 3 ? Palette.Wood : Palette.LightWood, g.Trim, grade); break;
            case 3:
                Arms.Staff(m, grade > 3 ? g.Trim : Palette.Wood,
                    grade switch
                    {
                        1 => Palette.Rock,
                        2 => Palette.ClothGreen with { Glow = 0.4f },
                        3 => Palette.Magic,
                        4 => Palette.ClothPurple with { Glow = 0.5f },
                        _ => Palette.Window
                    }, grade);
                break;
            case 4: Arms.Mace(m, g.Main, g.Trim, grade); break;
            case 5: Garb.Helmet(m, g.Main, g.Trim, g.Cloth, grade switch { 1 => 2, 2 => 1, _ => 0 }); break;
            case 6: Garb.Circlet(m, g.Trim, g.Jewel, grade); break;
            case 7: Garb.Mail(m, g.Main, g.Trim, g.Jewel); break;
            case 8: Garb.Robe(m, g.Cloth, g.Trim, g.Jewel); break;
            case 9: if (grade < 3) Arms.Round(m, grade == 1 ? Palette.LightWood : g.Cloth, g.Trim); else Arms.Shield(m, g.Cloth, g.Main, g.Trim, grade); break;
            case 10: Garb.Boots(m, g.Hide, g.Trim, grade == 5); break;
            case 11: Garb.Ring(m, g.Trim, g.Jewel); break;
            // Piece 12 and any number without its own case end here. Amulet takes the grade modulo
            // 3 as its shape, so grades 1 and 4 share a star, 2 and 5 a heart.
            default: Garb.Amulet(m, g.Trim, g.Jewel, grade); break;
        }
    }

    private static void Metal(Mesh m, int kind)
    {
        switch (kind)
        {
            case 1: Goods.Ingots(m, Steel); break;
            case 2: Goods.Ingots(m, Palette.Silver); break;
            case 3: Goods.Ingots(m, Star); break;
            default: Goods.Ore(m, Palette.ClothGreen with { Gloss = 1, Metal = 0.4f }); break;
        }
    }
}
