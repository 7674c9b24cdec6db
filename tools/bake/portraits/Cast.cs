/*
 * Holds the table that turns a hero's code into the look from which the portrait is drawn. The
 * looks are built once, when the class is first used, by two small helpers and a with-expression
 * for whatever sets a hero apart. A lookup checks for the lord's own code first, then counts from
 * the first hero code into the table and wraps around at its end. Position in the table is
 * therefore the one link between a code and a face; the names beside the entries are comments and
 * take no part in it.
 */
namespace Bake;

using static Hat;
using static Mood;
using static Outfit;

/// <summary>The forty heroes in code order, drawn after their names and stories.</summary>
public static class Cast
{
    /// <summary>
    /// Must stay above the table and the lord: static fields are filled in the order they are
    /// written, and both of those read these two materials while they are being built. Moved below,
    /// the materials would still be null when an entry such as Sir Gareth's sets its Metal to
    /// Silver.
    /// </summary>
    private static readonly Material Gold = Palette.Gold, Silver = new("#525c88", "#a6b3cd", "#f0f5ff") { Metal = 0.55f, Gloss = 0.7f, GrainAmount = 0.05f };

    /// <summary>
    /// Takes what each hero must state; the rest is added by a with-expression at the entry, which
    /// copies the look and changes just the named properties. Kind and outfit are passed separately
    /// and nothing here ties them together, but the table keeps a pattern: kind 1 wears Plate, 3
    /// wears Robe, 2 and 4 wear Leather. Keep to it when adding a hero, or change it knowingly.
    /// </summary>
    private static HeroLook Man(int kind, int tone, string dye, Hair hair, Hat hat, Outfit outfit, string colour, Mood mood) =>
        new(false, tone, dye, hair, hat, outfit, colour, mood) { Kind = kind };
    /// <summary>
    /// Differs from the helper above in the first argument alone, yet that flag reaches far: it
    /// changes the skull, jaw, nose, lids, brows and lips as well as the width of shoulders and
    /// neck.
    /// </summary>
    private static HeroLook Woman(int kind, int tone, string dye, Hair hair, Hat hat, Outfit outfit, string colour, Mood mood) =>
        new(true, tone, dye, hair, hat, outfit, colour, mood) { Kind = kind };

    /// <summary>
    /// Order matters: entry 0 belongs to the first code, and an entry put in the middle would hand
    /// every later hero a neighbour's face. A property left out keeps the value HeroLook gives it,
    /// as Nala's eyes and age do. Some values work as switches elsewhere: Age above 0.45 brings
    /// wrinkles, so Aldric at 0.5 has them and Rufus at 0.4 does not; Quilted swaps parts of the
    /// dress; and the colour brown with Leather, as for Matteo, gives a cream shirt. A bare None is
    /// the hat, since the hair, beard and mark enums are not imported.
    /// </summary>
    private static readonly HeroLook[] All =
    [
        /* Aldric the Steward */ Man(3, 0, "brown", Hair.Swept, None, Robe, "blue", Smile) with { Beard = Beard.Goatee, Age = 0.5f, Eyes = "blue" },
        /* Corvin the Scribe */ Man(3, 0, "black", Hair.Short, None, Robe, "purple", Smirk)
            with { Eyes = "green", Holds = Holds.Book, Mark = Mark.Spectacles, Quilted = true },
        /* Rufus the Red */ Man(3, 0, "red", Hair.Wild, None, Robe, "red", Merry) with { Beard = Beard.Long, Eyes = "green", Age = 0.4f, Quilted = true },
        /* Samira Starreader */ Woman(3, 2, "black", Hair.Long, Circlet, Robe, "purple", Calm)
            with { Eyes = "amber", Holds = Holds.Star, Mark = Mark.Earrings },
        /* Old Maren */ Woman(2, 1, "white", Hair.Bun, Band, Leather, "green", Smile) with { Age = 1, Eyes = "blue", Quilted = true },
        /* Ysolde of the Lake */ Woman(1, 0, "gold", Hair.Long, Circlet, Plate, "blue", Calm) with { Eyes = "blue", Metal = Silver },
        /* Lady Winterbourne */ Woman(1, 0, "white", Hair.Bun, None, Plate, "blue", Stern)
            with { Eyes = "blue", Metal = Silver, Age = 0.5f, Quilted = true, Mark = Mark.Earrings },
        /* Tariq Sunmane */ Man(2, 2, "gold", Hair.Long, Band, Leather, "red", Smirk) with { Beard = Beard.Goatee, Eyes = "amber", Mark = Mark.Scar },
        /* Nala Quickbow */ Woman(2, 3, "black", Hair.Curls, Band, Leather, "green", Smile) with { Mark = Mark.Paint, Quilted = true },
        /* Brunhild Ironbraid */ Woman(1, 0, "red", Hair.Braid, Horns, Plate, "green", Stern)
            with { Eyes = "green", Holds = Holds.Axe, Mark = Mark.Paint, Quilted = true },
        /* Sir Lambert */ Man(1, 0, "gold", Hair.Swept, None, Plate, "red", Smile) with { Beard = Beard.Moustache, Eyes = "blue", Quilted = true },
        /* Emeric Wavecaller */ Man(3, 0, "grey", Hair.Long, Pointed, Robe, "blue", Stern)
            with { Beard = Beard.Long, Eyes = "blue", Age = 1, Holds = Holds.Orb },
        /* Finn Foxglove */ Man(2, 0, "red", Hair.Wild, Feather, Leather, "green", Merry) with { Eyes = "green", Age = 0, Mark = Mark.Freckles },
        /* Sir Gareth Oakshield */ Man(1, 0, "brown", Hair.Swept, None, Plate, "green", Smile)
            with { Beard = Beard.Full, Metal = Silver, Eyes = "blue", Age = 0.4f },
        /* Zuri Emberleaf */ Woman(3, 3, "red", Hair.Curls, None, Robe, "red", Smile)
            with { Eyes = "amber", Holds = Holds.Fire, Mark = Mark.Spot, Quilted = true },
        /* Robin Ashdown */ Man(2, 0, "brown", Hair.Short, Hood, Leather, "green", Smirk) with { Beard = Beard.Goatee, Eyes = "green", Mark = Mark.Scar },
        /* Kofi Flamehelm */ Man(1, 3, "black", Hair.Short, Helmet, Plate, "red", Merry)
            with { Metal = Gold, Beard = Beard.Full, Holds = Holds.Mace, Quilted = true },
        /* Morwen Nightshade */ Woman(1, 0, "black", Hair.Long, None, Plate, "purple", Smirk) with { Eyes = "violet", Mark = Mark.Spot },
        /* Matteo the Wheelwright */ Man(4, 1, "black", Hair.Wild, Goggles, Leather, "brown", Merry) with { Beard = Beard.Moustache, Holds = Holds.Cog },
        /* Grandfather Tobias */ Man(4, 0, "white", Hair.Bald, Goggles, Leather, "blue", Smile)
            with { Beard = Beard.Full, Eyes = "blue", Age = 1, Quilted = true },
        /* Osric Greymantle */ Man(4, 1, "grey", Hair.Swept, None, Leather, "purple", Calm) with { Beard = Beard.Full, Age = 0.8f, Mark = Mark.Patch },
        /* Anders Saltbeard */ Man(2, 0, "gold", Hair.Short, Hat.Fur, Leather, "blue", Merry)
            with { Beard = Beard.Long, Eyes = "blue", Age = 0.5f, Quilted = true },
        /* Leander the Bold */ Man(2, 1, "brown", Hair.Swept, Feather, Leather, "red", Smirk) with { Beard = Beard.Goatee, Mark = Mark.Scar },
        /* Idris Goldleaf */ Man(3, 3, "black", Hair.Curls, Crown, Robe, "green", Calm) with { Beard = Beard.Full, Eyes = "amber", Holds = Holds.Leaf },
        /* Selene Thistledown */ Woman(2, 0, "white", Hair.Long, Hood, Leather, "purple", Calm) with { Eyes = "violet", Age = 0, Quilted = true },
        /* Leyla Firesong */ Woman(3, 2, "brown", Hair.Long, Circlet, Robe, "red", Merry) with { Eyes = "green", Holds = Holds.Fire, Mark = Mark.Earrings },
        /* Ravenna Swift */ Woman(2, 1, "black", Hair.Bun, Band, Leather, "red", Smirk) with { Eyes = "green", Mark = Mark.Patch },
        /* Mother Agnes */ Woman(3, 0, "grey", Hair.Parted, Veil, Robe, "blue", Stern) with { Age = 0.9f, Holds = Holds.Book, Mark = Mark.Spectacles },
        /* Sir Percy Plumfield */ Man(1, 0, "gold", Hair.Curls, Feather, Plate, "purple", Smirk)
            with { Beard = Beard.Moustache, Metal = Gold, Eyes = "blue", Holds = Holds.Lance },
        /* Duncan Highmoor */ Man(1, 0, "red", Hair.Wild, None, Plate, "green", Stern)
            with { Beard = Beard.Full, Eyes = "blue", Holds = Holds.Axe, Mark = Mark.Paint, Quilted = true },
        /* Malik the Wise */ Man(3, 3, "white", Hair.Short, Turban, Robe, "blue", Smile) with { Beard = Beard.Long, Age = 1, Holds = Holds.Book },
        /* Cassius Vane */ Man(3, 1, "black", Hair.Swept, None, Robe, "purple", Smirk)
            with { Beard = Beard.Goatee, Eyes = "violet", Holds = Holds.Orb, Mark = Mark.Scar, Quilted = true },
        /* Amara Rootwhisper */ Woman(3, 3, "brown", Hair.Curls, Crown, Robe, "green", Calm)
            with { Eyes = "green", Holds = Holds.Leaf, Mark = Mark.Paint, Quilted = true },
        /* Marshal Octavio */ Man(1, 1, "grey", Hair.Short, Crown, Plate, "blue", Stern)
            with { Metal = Gold, Age = 0.8f, Beard = Beard.Moustache, Holds = Holds.Mace, Mark = Mark.Scar },
        /* Gottfried Bellhammer */ Man(4, 0, "red", Hair.Bald, Goggles, Leather, "orange", Merry)
            with { Beard = Beard.Long, Eyes = "blue", Age = 0.5f, Quilted = true },
        /* Dame Rosalind */ Woman(1, 0, "brown", Hair.Parted, Helmet, Plate, "green", Calm)
            with { Metal = Silver, Eyes = "green", Age = 0.6f, Holds = Holds.Lance },
        /* Rashid Longstride */ Man(2, 2, "black", Hair.Short, Turban, Leather, "teal", Smile) with { Beard = Beard.Full, Mark = Mark.Earrings },
        /* Jabari Emberhand */ Man(3, 3, "black", Hair.Bald, None, Robe, "orange", Calm)
            with { Beard = Beard.Goatee, Eyes = "amber", Holds = Holds.Fire, Mark = Mark.Earrings },
        /* Makeda Lionheart */ Woman(1, 3, "honey", Hair.Curls, Crown, Plate, "red", Smirk) with { Metal = Gold, Eyes = "amber" },
        /* Katarina Blackthorn */ Woman(1, 0, "black", Hair.Braid, Hat.Fur, Plate, "purple", Smirk)
            with { Eyes = "green", Metal = Silver, Mark = Mark.Spot, Quilted = true },
    ];

    /// <summary>Every player begins as this lord. His picture is only a face, beside which a sword would be a slab of steel.</summary>
    private static readonly HeroLook Lord = Man(1, 0, "red", Hair.Swept, Crown, Plate, "blue", Smile)
        with
    { Beard = Beard.Full, Metal = Gold, Eyes = "blue", Age = 0.35f, Holds = Holds.Nothing };

    /// <summary>
    /// The code of entry 0. With forty entries 50200001 is Aldric, 50200040 is Katarina, and
    /// 50200041 wraps around to Aldric again. Appending an entry moves that wrap, so borrowed faces
    /// change: with forty-one, 50200042 would show Aldric instead of Corvin. Apart from the lord's,
    /// a code must not lie below this one, because the remainder keeps its minus sign and would
    /// make a negative index.
    /// </summary>
    public const int First = 50200001;

    /// <summary>New heroes borrow a face until they get their own.</summary>
    public static HeroLook Of(int code) => code == Rules.Town.LordFace ? Lord : All[(code - First) % All.Length];
}
