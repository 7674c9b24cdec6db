/*
 * Pairs fixed picture names with drawing routines and offers them to the bake as drawings. Two
 * tables hold the routines, one for menu pictures and one for the small signs, and Drawings walks
 * both, then adds the single treasure picture. Nothing is painted while the list is being made:
 * each drawing carries a function that calls Still.Life with its routine when it is run. The
 * tables are shared, read-only in use, and their keys become the drawing names unchanged.
 */
namespace Bake;

/// <summary>The pictures of menus and small interface signs, by name.</summary>
public sealed class InterfaceIcons : IArtist
{
    public IEnumerable<string> Sources => ["icons", "ui"];

    /// <summary>
    /// A routine that needs no materials is named directly; the others are wrapped to fix theirs.
    /// Entries are set by key, so a repeated name would silently replace the earlier picture
    /// instead of failing.
    /// </summary>
    private static readonly Dictionary<string, Action<Mesh>> Menu = new()
    {
        ["menu_castle"] = Places.Castle,
        ["menu_world"] = Places.Globe,
        ["menu_heroes"] = m => Tools.Crown(m, Palette.Gold, Palette.ClothRed),
        ["menu_items"] = m => Vessels.Bag(m, Palette.Leather),
        ["menu_mail"] = m => Vessels.Letter(m, Palette.ClothRed),
        ["menu_guild"] = m => Arms.Shield(m, Palette.ClothBlue, Palette.Gold, Palette.Gold),
        ["menu_shop"] = m => Vessels.Chest(m, Palette.Wood, Palette.Gold, true),
        ["menu_quest"] = m => Vessels.Scroll(m, Palette.ClothRed),
        ["menu_ranking"] = m => Tools.Cup(m, Palette.Gold),
        ["menu_more"] = m => Signs.Gears(m, Palette.Iron, Palette.Gold),
        ["menu_chat"] = Places.Bubbles,
        ["menu_settings"] = m => Signs.Gears(m, Palette.Iron, Palette.Silver),
        ["menu_research"] = m => Vessels.Book(m, Palette.ClothPurple),
        ["menu_gift"] = m => Vessels.Gift(m, Palette.ClothRed, Palette.Gold),
        ["menu_calendar"] = Places.Calendar,
        ["menu_statue"] = m => Tools.Wheel(m, Palette.Gold),
    };

    /// <summary>
    /// Some signs differ in material alone: ui_icon_star and ui_icon_star_off use the same stencil
    /// in gold and in dark stone, so a change of shape has to be made to both.
    /// </summary>
    private static readonly Dictionary<string, Action<Mesh>> Small = new()
    {
        ["ui_icon_clock"] = Tools.Clock,
        ["ui_icon_hourglass"] = m => Tools.Hourglass(m, Palette.Wheat, Palette.Gold),
        ["ui_icon_hammer"] = m => Tools.Hammer(m, Palette.Iron, Palette.Gold),
        ["ui_icon_info"] = m => Signs.Medallion(m, Relief.Colours["blue"], Palette.Gold, Signs.Info),
        ["ui_icon_alert"] = m => Signs.Medallion(m, Relief.Colours["red"], Palette.Gold, Signs.Exclamation),
        ["ui_icon_more"] = m => Signs.Medallion(m, Relief.Colours["blue"], Palette.Gold, Signs.Dots),
        ["ui_icon_lock"] = Tools.Lock,
        ["ui_icon_cage"] = Tools.Cage,
        ["ui_icon_key"] = m => Tools.Key(m, Palette.Gold, Palette.ClothRed),
        ["ui_icon_star"] = m => Signs.Solid(m, Stencils.Star(), Palette.Gold),
        ["ui_icon_star_off"] = m => Signs.Solid(m, Stencils.Star(), Palette.DarkStone),
        ["ui_icon_heart"] = m => Signs.Heart(m, Palette.ClothRed),
        ["ui_icon_attack"] = m => Signs.Swords(m, Palette.Silver, Palette.Gold),
        ["ui_icon_defence"] = m => Arms.Shield(m, Palette.ClothBlue, Palette.Silver, Palette.Gold, 1),
        ["ui_icon_speed"] = m => Signs.Bolt(m, Palette.Gold),
        ["ui_icon_power"] = m => Arms.Axe(m, Palette.Iron, Palette.Gold, true),
        ["ui_icon_search"] = Tools.Lens,
        ["ui_icon_compass"] = Tools.Compass,
        ["ui_icon_book"] = m => Vessels.Book(m, Palette.ClothGreen),
        ["ui_icon_bookmark"] = Places.Bookmark,
        ["ui_icon_purse"] = m => Vessels.Bag(m, Palette.Leather, Palette.Gold),
        ["ui_icon_gift"] = m => Vessels.Gift(m, Palette.ClothRed, Palette.Gold),
        ["ui_icon_trash"] = Places.Bin,
        ["ui_icon_translate"] = Places.Tongues,
        ["ui_icon_pen"] = m => Goods.Feather(m, Palette.ClothRed),
        ["ui_icon_friends"] = Places.People,
        ["ui_icon_person"] = Places.Person,
        ["ui_icon_sound"] = m => Tools.Horn(m, Palette.Gold),
        ["ui_icon_music"] = Tools.Lute,
        ["ui_icon_refresh"] = Places.Turning,
        ["ui_icon_flag"] = m => Tools.Banner(m, Palette.ClothRed, Stencils.Star()),
        ["ui_icon_up"] = m => Signs.Solid(m, Stencils.Arrow, Relief.Colours["green"]),
    };

    /// <summary>
    /// Runs lazily, so the names come out one at a time as the caller asks for them.
    /// </summary>
    public IEnumerable<Drawing> Drawings()
    {
        // Both loop variables are new in each round, so every stored function keeps its own
        // routine even when it runs after the loop has ended. Menu pictures are asked for at 192,
        // twice the 96 of the small signs.
        foreach (var (name, draw) in Menu) yield return new("resources", "ui", name, () => Still.Life(draw, 192)) { Density = 200 };
        foreach (var (name, draw) in Small) yield return new("resources", "ui", name, () => Still.Life(draw, 96)) { Density = 200 };
        // Goes under "treasure" instead of "ui", and at 720 is by far the largest picture here.
        yield return new("resources", "treasure", "treasure", () => Still.Life(Treasure.Draw, 720)) { Density = 200 };
    }
}
