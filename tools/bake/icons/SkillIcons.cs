/*
 * Holds the pictures for skills, quests and daily tasks as drawing callbacks, so a lookup builds
 * no mesh. Skills go through OfPassive and OfActive, which turn a number counted from 1 into a
 * table position and wrap past the end. Quests and Daily are handed out as they are, and callers
 * index them directly.
 */
namespace Bake;

/// <summary>Skills of heroes, quests and daily tasks.</summary>
public static class SkillIcons
{
    private static readonly Material Red = Palette.ClothRed, Blue = Palette.ClothBlue, Green = Palette.ClothGreen, Gold = Palette.Gold, Silver = Palette.Silver,
        Iron = Palette.Iron;

    /// <summary>
    /// The order assigns the pictures: entry n - 1 belongs to skill n. A new entry also changes the
    /// length and with it the picture of every number that wraps.
    /// </summary>
    private static readonly Action<Mesh>[] Passive =
    [
        m => Tools.Horn(m, Red), m => Arms.Round(m, Blue, Iron), Places.Cross, m => Garb.Boots(m, Palette.Leather, Iron), m => Vessels.Bag(m, Palette.Leather),
        m => Arms.Axe(m, Silver, Gold, true),
        m => m.Boulder(default, new(0.5f), Palette.Rock, 14, 0.22f), m => Garb.Boots(m, Red, Gold, true), m => Places.Medal(m, Silver, Green),
        m => Tools.Crown(m, Gold, Blue), m => Vessels.Book(m, Palette.ClothPurple), m => Tools.Hammer(m, Iron, Gold),
    ];

    private static readonly Action<Mesh>[] Active =
    [
        m => Signs.Swords(m, Silver, Gold), m => Arms.Shield(m, Blue, Silver, Gold), m => Signs.Heart(m, Red), m => Signs.Bolt(m, Gold), Places.Basket,
        Places.Wagon, Goods.Food, Goods.Wood,
        m => Signs.Solid(m, Stencils.Star(8, 0.5f, 0.22f), Gold with { Glow = 0.4f }), m => Tools.Hammer(m, Gold, Red),
        m => Tools.Drum(m, Blue), Places.Feast, Goods.Meal,
    ];

    /// <summary>
    /// With twelve entries, number 13 gives index 12 % 12 = 0 and shows the first again. Number 0
    /// gives index -1 and throws.
    /// </summary>
    public static Action<Mesh> OfPassive(int number) => Passive[(number - 1) % Passive.Length];
    /// <summary>
    /// Wraps after thirteen entries, so number 14 shows the first picture.
    /// </summary>
    public static Action<Mesh> OfActive(int number) => Active[(number - 1) % Active.Length];

    /// <summary>What a quest or achievement counts, by kind.</summary>
    public static readonly Dictionary<int, Action<Mesh>> Quests = new()
    {
        [101] = Places.Castle, [102] = m => Vessels.Book(m, Palette.ClothPurple), [201] = m => Goods.Coins(m, Gold, 4), [202] = Places.Basket,
        [203] = m => Signs.Swords(m, Silver, Gold),
        [204] = m => Vessels.Book(m, Blue), [205] = m => Vessels.Scroll(m, Red), [206] = Places.Skull, [207] = Places.Cross,
        [208] = m => Garb.Helmet(m, Iron, Gold, Red), [209] = Signs.Eye,
        [210] = m => Tools.Crown(m, Gold, Red), [211] = m => Vessels.Gift(m, Red, Gold),
    };

    /// <summary>
    /// Twelve entries counted from 0, with no wrapping: an index of 12 or more throws.
    /// </summary>
    public static readonly Action<Mesh>[] Daily =
    [
        m => Tools.Hammer(m, Iron, Gold), m => Vessels.Book(m, Palette.ClothPurple), m => Signs.Swords(m, Silver, Gold), Places.Skull, Places.Basket,
        m => Tools.Hourglass(m, Palette.Wheat, Gold),
        m => Arms.Shield(m, Blue, Gold, Gold), m => Vessels.Scroll(m, Green), m => Tools.Wheel(m, Gold), m => Vessels.Gift(m, Blue, Gold),
        m => Garb.Helmet(m, Iron, Gold, Red), Places.Cross,
    ];
}
