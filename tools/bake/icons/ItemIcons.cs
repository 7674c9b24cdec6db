/*
 * Turns an item code into a Look: a drawing routine plus the text, mark and other hints that go
 * with it. Of is the way in; it asks the cache, then the table of single items, then Find, which
 * works out the whole families of codes by arithmetic and hands the boosts to Boost and BoostOf.
 * Boosts is filled through Of while the class is being initialised. Static fields are set from top
 * to bottom, so all that Of reaches, such as Stock, Single, Up and the cache, must stay above
 * Boosts.
 */
using System.Collections.Concurrent;

namespace Bake;

/// <summary>Pictures of everything a player can own or buy, by item code.</summary>
public static class ItemIcons
{
    /// <summary>
    /// These come first because Sizes and the calls to Crate read them during initialisation; moved
    /// below, they would still be null there. The wrapped routines read them only when something is
    /// drawn.
    /// </summary>
    private static readonly Material Red = Palette.ClothRed, Blue = Palette.ClothBlue, Green = Palette.ClothGreen,
        Purple = Palette.ClothPurple, Cream = Palette.ClothCream,
        Gold = Palette.Gold, Silver = Palette.Silver, Iron = Palette.Iron, Wood = Palette.Wood, Leather = Palette.Leather;

    private static readonly Material Bronze = new("#5a2a1e", "#b8683c", "#f2b080") { Metal = 0.7f, Gloss = 0.6f };

    /// <summary>Planks under a layer of metal; bare metal is too dark for large faces.</summary>
    private static readonly Material Gilded = new("#a4621a", "#eeb434", "#ffea8e") { Grain = new(3) },
        Silvered = new("#6b7a9c", "#b9c8de", "#f6faff") { Grain = new(3) };

    /// <summary>Cloth colours of five sizes of the same thing, in the order of ranks.</summary>
    private static readonly Material[] Sizes = [Relief.Colours["gray"], Green, Blue, Purple, Red];

    /// <summary>
    /// The order is a contract: food, wood, stone, iron, silver, gold. Find and BoostOf index it by
    /// code, the first five also match the rows of Amounts, and OfferPictures pairs all six with
    /// its own list of names.
    /// </summary>
    public static readonly Action<Mesh>[] Stock =
        [Goods.Food, Goods.Wood, Goods.Stone, m => Goods.Ingots(m, Iron), m => Goods.Coins(m, Silver), m => Goods.Coins(m, Gold)];

    /// <summary>
    /// One entry for each code from 10101001 to 10101009, shortest first. Every three neighbours
    /// share an hourglass, so a new time would shift both the codes and the glasses.
    /// </summary>
    private static readonly string[] Times = "1m 5m 15m 30m 1h 3h 8h 1d 3d".Split(' ');
    /// <summary>
    /// One row for each of the first five kinds in Stock, one column for each of five sizes. Gold
    /// has no row, so the code range in Find must end after 25 codes.
    /// </summary>
    private static readonly string[][] Amounts =
        [.. ((string[])["1K 10K 50K 200K 1M", "1K 10K 50K 200K 1M", "500 5K 25K 100K 500K", "300 3K 15K 60K 300K", "200 2K 10K 40K 200K"])
            .Select(a => a.Split(' '))];

    /// <summary>Items that only come in one kind.</summary>
    private static readonly Dictionary<int, Look> Single = new()
    {
        [10101049] = new(m => Tools.Hammer(m, Gold, Red)),
        [10101073] = new(m => Vessels.Potion(m, Red, 1), "300"), [10101074] = new(m => Vessels.Potion(m, Red), "1500"),
        [10101080] = new(m => Vessels.Potion(m, Red, 2), "10K"),
        [10101075] = new(m => Vessels.Chest(m, Wood, Bronze)), [10101076] = new(m => Vessels.Chest(m, Silvered, Silver)),
        [10101107] = new(m => Vessels.Chest(m, Gilded, Gold)),
        [10101078] = new(Places.Moving), [10101079] = new(Places.Ship),
        [10101081] = new(Goods.Meal, "+1"), [10101082] = new(Places.Roast, "+5"), [10101083] = new(Places.Feast, "+20"),
        [10101085] = new(m => Vessels.Chart(m, x => x.Token(Stencils.Leaf.Scaled(0.5f), 0.05f, Blue, 0.7f))),
        [10101086] = new(m => Vessels.Chart(m, x => x.Token(Stencils.Shield.Scaled(0.55f), 0.05f, Blue, 0.7f))),
        [10101087] = new(Places.Seal), [10101088] = new(m => Tools.Banner(m, Purple, Stencils.Shield)), [10101097] = new(Places.Painting),
        [10101098] = new(m => Vessels.Chest(m, Palette.LightWood, Leather, true)), [10101099] = new(m => Vessels.Chest(m, Silvered, Silver, true)),
        [10101100] = new(m => Vessels.Chest(m, Gilded, Gold, true)),
        [10101101] = new(m => Vessels.Letter(m, Green)), [10101102] = new(m => Vessels.Letter(m, Blue)), [10101103] = new(m => Vessels.Letter(m, Gold)),
        [10101104] = new(m => Vessels.Gift(m, Blue, Cream)) { Mark = m => Tools.Hourglass(m, Palette.Wheat, Gold) },
        [10101105] = new(m => Vessels.Gift(m, Red, Gold)) { Mark = m => Tools.Banner(m, Blue, Stencils.Star()) },
        [10101106] = new(m => Vessels.Bag(m, Leather, Gold)),
        [10101108] = new(m => Places.Ticket(m, Green)), [10101109] = new(m => Places.Ticket(m, Purple)), [10101110] = new(m => Tools.Wheel(m, Wood)),
        [10101111] = new(m => Tools.Wheel(m, Gold)),
        [10101112] = new(m => Places.Board(m, Green)), [10101113] = new(m => Places.Board(m, Blue)), [10101114] = new(m => Places.Board(m, Purple)),
        [10101120] = Crate(Blue, m => Tools.Hourglass(m, Palette.Wheat, Gold), Goods.Wood, Goods.Food),
        [10101121] = Crate(Green, Goods.Food, Goods.Stone, Goods.Wood),
        [10101122] = Crate(Red, m => Tools.Banner(m, Red, Stencils.Star()), m => Signs.Swords(m, Silver, Gold), m => Garb.Boots(m, Leather, Gold)),
        [10101123] = Crate(Purple, m => Tools.Crown(m, Gold, Red), m => Vessels.Scroll(m, Blue), m => Vessels.Potion(m, Red)),
        [10101124] = Crate(Cream, m => Arms.Shield(m, Blue, Silver, Gold), m => Tools.Tent(m, Green), Places.Barrel),
        [10101125] = Crate(Gold, m => Tools.Hammer(m, Gold, Red), m => Tools.Hourglass(m, Palette.Wheat, Gold), Goods.Wood),
    };

    /// <param name="Text">Amount or time written on it.</param>
    public sealed record Look(Action<Mesh> Draw, string Text = "")
    {
        /// <summary>A small second picture in a right corner: the lower one, or the upper one when something is written below.</summary>
        public Action<Mesh>? Mark { get; init; }
        /// <summary>Shown at twice the size of others.</summary>
        public bool Large { get; init; }
        /// <summary>Only the upper half of a figure, so that its hat and weapon can be told apart.</summary>
        public bool Bust { get; init; }
        /// <summary>1 a little to 5 a great deal of the same thing.</summary>
        public int Much { get; init; }
        /// <summary>Written across the middle.</summary>
        public string Title { get; init; } = "";
    }

    /// <summary>Open, so that one sees what is in it.</summary>
    private static Look Crate(Material bands, params Action<Mesh>[] goods) => new(m => Vessels.Crate(m, bands, goods)) { Large = true };

    /// <summary>
    /// Put on the boosts of the five stocks, to tell them from the plain stock pictures.
    /// </summary>
    private static readonly Action<Mesh> Up = m => Signs.Solid(m, Stencils.Arrow, Relief.Colours["green"]);

    /// <summary>
    /// Wood, iron and gold frames for short, middle and long times, each serving three entries of
    /// Times.
    /// </summary>
    private static readonly Action<Mesh>[] Glasses =
        [m => Tools.Hourglass(m, Palette.Wheat, Wood), m => Tools.Hourglass(m, Palette.Wheat, Iron), m => Tools.Hourglass(m, Palette.Wheat, Gold)];

    /// <summary>
    /// In step with the times written in Find: blue for 8h, green for 24h, purple for 3d and red
    /// for 7d.
    /// </summary>
    private static readonly Material[] Shields = [Palette.ClothBlue, Palette.ClothGreen, Palette.ClothPurple, Palette.ClothRed];

    /// <summary>
    /// Filled on first use and never emptied; codes that end as a parcel are kept too. Several
    /// threads may ask at once: a look might then be built twice, but one is kept and handed to
    /// all. Boosts clears the text with a copy, so the looks in here keep theirs.
    /// </summary>
    private static readonly ConcurrentDictionary<int, Look> s_looks = [];

    /// <summary>A code without a picture of its own gets a parcel, so that new items never show as nothing.</summary>
    public static Look Of(int code) => s_looks.GetOrAdd(code, c => Single.GetValueOrDefault(c) ?? Find(c));

    /// <summary>
    /// Reached only for codes that Single lacks, so 10101049 gets its hammer there although it lies
    /// inside the boost range. Within a family the offset from the first code picks the parts. For
    /// 10101023 the offset is 12: 12 / 5 = 2 gives stone, 12 % 5 = 2 gives "25K", and Much becomes
    /// 3. Each range must be no longer than the lists it indexes, or the lookup throws. Gaps such
    /// as 10101077 fall through to the parcel.
    /// </summary>
    private static Look Find(int code) => code switch
    {
        >= 10100001 and <= 10100006 => new(Stock[code - 10100001]),
        >= 10101001 and <= 10101009 => new(Glasses[(code - 10101001) / 3], Times[code - 10101001]),
        >= 10101011 and <= 10101035 => new(Stock[(code - 10101011) / 5], Amounts[(code - 10101011) / 5][(code - 10101011) % 5])
        { Much = (code - 10101011) % 5 + 1 },
        10101036 or 10101037 => new(m => Garb.Boots(m, code == 10101036 ? Leather : Red, Gold, true), code == 10101036 ? "25%" : "50%"),
        >= 10101038 and <= 10101041 => new(m => Places.Guarded(m, Shields[code - 10101038]), "8h 24h 3d 7d".Split(' ')[code - 10101038]),
        >= 10101042 and <= 10101067 => Boost(code),
        >= 10101068 and <= 10101072 => new(m => Vessels.Scroll(m, Sizes[code - 10101068]), "100 500 2K 10K 50K".Split(' ')[code - 10101068]),
        >= 10101089 and <= 10101092 =>
            new(m => Signs.Plated(m, Stencils.Star(8, 0.5f, 0.4f), Red, Gold), "10 100 1K 5K".Split(' ')[code - 10101089]) { Title = "VIP" },
        >= 10101093 and <= 10101096 => new(m => Tools.Hourglass(m, Purple, Gold),
            "1h 1d 7d 30d".Split(' ')[code - 10101093])
        { Mark = m => Signs.Plated(m, Stencils.Star(8, 0.5f, 0.4f), Red, Gold) },
        >= 10101138 and <= 10101142 => new(m => Tools.Hammer(m, Gold, Blue), "1d 3d 7d 15d 30d".Split(' ')[code - 10101138]),
        _ => new(m => Vessels.Gift(m, Blue, Gold)),
    };

    // Each comes for a short and a long time.
    private static Look Boost(int code)
    {
        // Whole-number division drops the odd one of each pair, so both codes share a picture:
        // 10101055 has offset 13, 13 / 2 * 2 = 12, which leads to 10101054.
        var (draw, mark) = BoostOf((code - 10101042) / 2 * 2 + 10101042);
        // The pairs start on even codes, so even means the short time. That is 4h below 10101052
        // and 8h from there on; the long time is 24h for both.
        string time = code is >= 10101052 ? (code % 2 == 0 ? "8h" : "24h") : code % 2 == 0 ? "4h" : "24h";
        return new(draw, time) { Mark = mark };
    }

    /// <summary>
    /// Expects the first, even code of a pair, as Boost passes it. The five stock boosts step by
    /// two: 10101058 gives (58 - 54) / 2 = 2, stone with the green arrow. 10101066 has no arm of
    /// its own and gets the pick from the last one.
    /// </summary>
    private static (Action<Mesh>, Action<Mesh>?) BoostOf(int first) => first switch
    {
        10101042 => (m => Tools.Banner(m, Red, Stencils.Flame), null),
        10101044 => (m => Tools.Banner(m, Blue, Stencils.Shield), null),
        10101046 => (m => Garb.Boots(m, Leather, Gold), null),
        10101050 => (m => Tools.Horn(m, Gold), null),
        10101052 => (Signs.Eye, m => Signs.Medallion(m, Relief.Colours["red"], Gold, x => Glyphs.Cross(x, 10, 5, Cream))),
        >= 10101054 and <= 10101062 => (Stock[(first - 10101054) / 2], Up),
        10101064 => (Places.Roast, null),
        _ => (m => Tools.Pick(m, Iron), null),
    };

    /// <summary>Codes of the boosts themselves and what shows for them.</summary>
    public static readonly Dictionary<int, Look> Boosts = new()
    {
        [101] = new(Places.Guarded), [102] = Of(10101042) with { Text = "" }, [103] = Of(10101044) with { Text = "" }, [104] = Of(10101046) with { Text = "" },
        [105] = Of(10101050) with { Text = "" },
        [106] = Of(10101052) with { Text = "" }, [107] = Of(10101054) with { Text = "" }, [108] = Of(10101056) with { Text = "" },
        [109] = Of(10101058) with { Text = "" }, [110] = Of(10101060) with { Text = "" },
        [111] = Of(10101062) with { Text = "" }, [112] = Of(10101064) with { Text = "" }, [113] = Of(10101066) with { Text = "" },
    };
}
