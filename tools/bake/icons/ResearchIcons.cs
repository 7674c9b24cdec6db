/*
 * Chooses the picture for a research code. Of splits the code into tree and number, sends the
 * troop tiers of tree 2 to TroopPictures, and takes everything else from one of four tables by
 * position. A Look pairs a main drawing with an optional Mark, and the drawings are callbacks, so
 * choosing one builds no mesh.
 */
namespace Bake;

/// <summary>What the trees of research show, by tree and number. Tiers of troops show the troops themselves.</summary>
public static class ResearchIcons
{
    private static readonly Material Red = Palette.ClothRed, Blue = Palette.ClothBlue, Green = Palette.ClothGreen, Purple = Palette.ClothPurple,
        Cream = Palette.ClothCream, Gold = Palette.Gold, Silver = Palette.Silver, Iron = Palette.Iron;

    /// <summary>
    /// These must stay above the tables. Static fields are set in the order they are written, and
    /// the tables copy these delegates at once; declared later, they would be copied as null. The
    /// materials are read inside lambdas, when drawing starts.
    /// </summary>
    private static readonly Action<Mesh> Up = m => Signs.Solid(m, Stencils.Arrow, Relief.Colours["green"]),
        Swift = m => Signs.Bolt(m, Gold), Cart = m => Tools.Wheel(m, Palette.Wood);

    private static ItemIcons.Look Two(Action<Mesh> draw, Action<Mesh> mark) => new(draw) { Mark = mark };

    /// <summary>
    /// Position is meaning here: entry n - 1 belongs to number n, so inserting an entry shifts the
    /// pictures of all later numbers.
    /// </summary>
    private static readonly ItemIcons.Look[] Economy =
    [
        Two(Goods.Food, Up), new(m => Tools.Saw(m, Iron)), new(m => Tools.Hammer(m, Iron, Gold)), Two(Goods.Food, Cart), Two(Goods.Stone, Up),
        new(m => Vessels.Book(m, Blue)), Two(Goods.Wood, Cart), new(m => Tools.Pick(m, Iron)),
        new(Places.Barrel), Two(Goods.Stone, Cart), Two(m => Goods.Coins(m, Silver), Up), Two(m => Vessels.Chest(m, Palette.Wood, Iron), Tools.Lock),
        Two(m => Goods.Ingots(m, Iron), Cart),
        new(m => Vessels.Chart(m, x => x.Token(Stencils.Diamond.Scaled(0.5f), 0.05f, Gold, 0.7f))),
        Two(m => Vessels.Chest(m, Palette.Wood, Gold, true), Tools.Lens),
    ];

    /// <summary>
    /// The four default entries stand for numbers 5 to 8, which Of answers before it reaches the
    /// table. They keep numbers 9 to 12 in their places.
    /// </summary>
    private static readonly ItemIcons.Look[] Troops =
    [
        Two(m => Arms.Sword(m, Silver, Gold, Red), Up), Two(m => Arms.Bow(m, Palette.LightWood, Red), Up),
        Two(m => Arms.Staff(m, Palette.Wood, Palette.Magic), Up), Two(m => m.Boulder(default, new(0.5f), Palette.Rock, 12, 0.2f), Up),
        default!, default!, default!, default!,
        new(m => Arms.Round(m, Blue, Iron)), new(m => Garb.Mail(m, Palette.Leather, Palette.Wood, Green)),
        new(m => Vessels.Chart(m, x => x.Token(Stencils.Star(6, 0.26f, 0.15f), 0.05f, Palette.Magic, 0.7f))), new(m => Signs.Gears(m, Iron, Gold)),
    ];

    /// <summary>
    /// Numbers 14 to 17 show sword, bow, staff and wheel with the same bolt as mark; there Cart
    /// serves as the main picture, while Economy uses it as a mark.
    /// </summary>
    private static readonly ItemIcons.Look[] Command =
    [
        new(m => Tools.Drum(m, Red)), Two(Places.People, Up), new(m => Vessels.Bag(m, Palette.Leather)), new(m => Tools.Banner(m, Blue, Stencils.Star())),
        new(m => Vessels.Chart(m, x => x.At(0, 0, 0.02f, () => Glyphs.Cross(x, 12, 4, Red)))),
        new(Places.Basket), new(m => Tools.Horn(m, Gold)), new(m => Garb.Mail(m, Iron, Gold, Red)), new(Places.Roast), new(m => Tools.Tent(m, Green)),
        new(m => Vessels.Potion(m, Green)),
        Two(m => Arms.Sword(m, Iron, Palette.Leather, Red), m => Tools.Hourglass(m, Palette.Wheat, Gold)), Two(Places.Person, m => Vessels.Letter(m, Red)),
        Two(m => Arms.Sword(m, Silver, Gold, Red), Swift), Two(m => Arms.Bow(m, Palette.LightWood, Red), Swift),
        Two(m => Arms.Staff(m, Palette.Wood, Palette.Magic), Swift), Two(Cart, Swift),
        Two(Places.Person, m => Goods.Coins(m, Silver)),
    ];

    private static readonly ItemIcons.Look[] Heroes =
    [
        new(m => Signs.Swords(m, Silver, Gold)), Two(Places.Wall, Up), Two(m => Vessels.Book(m, Green), Places.Skull),
        new(m => Garb.Helmet(m, Iron, Gold, Red)), new(Places.Cross), new(m => Goods.Fang(m, Cream)),
        new(Goods.Meal), new(Signs.Flame), new(m => Goods.Feather(m, Blue)), Two(Places.Skull, m => Arms.Axe(m, Iron, Gold)),
        new(m => Vessels.Scroll(m, Purple)), Two(Places.Wall, m => Arms.Shield(m, Blue, Silver, Gold)),
        new(m => Tools.Key(m, Gold, Red)), Two(m => Vessels.Book(m, Red), Signs.Flame), new(m => Garb.Boots(m, Palette.Leather, Gold, true)), new(Signs.Eye),
        Two(Signs.Flame, m => Tools.Hourglass(m, Palette.Wheat, Gold)),
    ];

    /// <summary>
    /// Digits above the thousands are ignored: 12005 gives tree 2 and number 5. The number must be
    /// at least 1, since 0 leads to index -1 and an exception.
    /// </summary>
    public static ItemIcons.Look Of(int code)
    {
        int tree = code / 1000 % 10, number = code % 1000;
        // The whole range pattern belongs to number, so both ranges apply to tree 2 alone.
        if (tree == 2 && number is >= 5 and <= 8 or >= 13 and <= 24)
        {
            // Types repeat in fours. Numbers 5 to 8 are tier 2, and from 13 on the tier is (number
            // - 1) / 4: 13 gives type 1 of tier 3, and 24 gives type 4 of tier 5.
            int type = (number - 1) % 4 + 1, tier = number <= 8 ? 2 : (number - 1) / 4;
            return new(m => TroopPictures.Draw(m, type, tier)) { Bust = type < 4 };
        }
        var list = tree switch { 1 => Economy, 2 => Troops, 3 => Command, _ => Heroes };
        // Numbers past the end wrap round: 1016 asks for number 16 of 15 Economy entries and gets
        // the first.
        return list[(number - 1) % list.Length];
    }
}
