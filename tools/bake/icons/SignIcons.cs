/*
 * Lists the flat sign pictures together with the bundle, atlas and name each is filed under.
 * Drawings walks two tables and then several numbered series, and passes every entry through Icon.
 * Icon wraps the work in a callback, so nothing is rendered while the list is being read. When the
 * callback runs, it renders the mesh to a bitmap and, where asked, paints text over it.
 */
namespace Bake;

/// <summary>Signs for marches, mail, tasks, ranks, marks and medals.</summary>
public sealed class SignIcons : IArtist
{
    public IEnumerable<string> Sources => ["icons", "ui"];

    private static readonly Material Red = Palette.ClothRed, Blue = Palette.ClothBlue, Green = Palette.ClothGreen, Purple = Palette.ClothPurple,
        Gold = Palette.Gold, Silver = Palette.Silver, Iron = Palette.Iron;

    /// <summary>
    /// Fixes the gold rim and takes the face by colour name. The name is looked up when the picture
    /// is drawn, not when the table is built.
    /// </summary>
    private static void Coin(Mesh m, string colour, Action<Mesh> sign) => Signs.Medallion(m, Relief.Colours[colour], Gold, sign);

    /// <summary>
    /// Keys are passed on unchanged as drawing names, spaces and capitals included, so renaming one
    /// renames the output. With this initializer form a repeated key silently replaces the earlier
    /// entry instead of throwing.
    /// </summary>
    private static readonly Dictionary<string, Action<Mesh>> Pictures = new()
    {
        ["Icon_Done"] = m => Signs.Medallion(m, Relief.Colours["green"], Gold, x => Glyphs.Tick(x, 0.9f, Palette.ClothCream)),
        ["Icon_NotDone"] = m => Signs.Medallion(m, Relief.Colours["red"], Gold, x => Glyphs.Cross(x, 10, 5, Palette.ClothCream)),
        ["Icon_Food"] = Goods.Food, ["Icon_Wood"] = Goods.Wood, ["Icon_Stone"] = Goods.Stone,
        ["Icon_Iron"] = m => Goods.Ingots(m, Iron), ["Icon_Silver2"] = m => Goods.Coins(m, Silver), ["Icon_GoldCoin"] = m => Goods.Coins(m, Gold),
        ["guild_point"] = m => Goods.BigCoin(m, Purple with { Metal = 0.5f, Gloss = 0.5f }, Stencils.Shield),

        ["Profile"] = Places.Person,
        ["exclamation_blue"] = m => Signs.Medallion(m, Relief.Colours["blue"], Gold, Signs.Info),
        ["field object_buff"] = m => Signs.Plated(m, Stencils.Arrow, Relief.Colours["green"], Gold),
        ["field object_dominion"] = Places.Castle,
        ["field object_fastfoward"] = m => Garb.Boots(m, Palette.Leather, Gold, true),
        ["icon_10101078"] = Places.Moving,

        ["march_attack"] = m => Signs.Swords(m, Silver, Gold),
        ["march_gathering"] = Places.Basket,
        ["march_monster"] = Places.Skull,
        ["march_rally"] = m => Tools.Horn(m, Gold),
        ["march_return"] = Places.Homeward,
        ["march_spy"] = Signs.Eye,
        ["march_station"] = m => Tools.Tent(m, Blue),
        ["march_support"] = m => Arms.Shield(m, Green, Gold, Gold, 3),
        ["march_transport"] = Places.Wagon,
        ["mail_normal"] = m => Vessels.Letter(m, Red),
        ["mail_event"] = m => Vessels.Chart(m, x => x.Token(Stencils.Star(5, 0.26f, 0.12f), 0.06f, Gold, 0.8f, 0.25f)),
        ["building_july_gift"] = m => Vessels.Gift(m, Blue, Gold),

        ["mark l"] = m => Signs.Heart(m, Red),
        ["mark e"] = m => Signs.Swords(m, Iron, Red),
        ["me"] = m => Coin(m, "green", x => x.Token(Stencils.Star(5, 0.3f, 0.14f), 0.08f, Gold, 0.8f, 0.25f)),
        ["guild"] = m => Coin(m, "blue", x => x.Token(Stencils.Shield.Scaled(0.6f), 0.08f, Palette.ClothCream, 0.8f, 0.2f)),
        ["other"] = m => Coin(m, "red", x => x.Token(Stencils.Diamond.Scaled(0.6f), 0.08f, Palette.ClothCream, 0.8f, 0.25f)),
        ["place_my"] = m => Tools.Banner(m, Green, Stencils.Star()),
        ["place_guild member"] = m => Tools.Banner(m, Blue, Stencils.Shield),
        ["place_other guilds"] = m => Tools.Banner(m, Red, Stencils.Diamond),

        ["rank 1_1"] = m => Places.Medal(m, Gold, Red), ["rank 2_1"] = m => Places.Medal(m, Silver, Blue),
        ["rank 3_1"] = m => Places.Medal(m, new("#5a2a1e", "#b8683c", "#f2b080") { Metal = 0.8f, Gloss = 0.6f }, Green),
        ["ticket_normal"] = m => Places.Ticket(m, Green), ["ticket_epic"] = m => Places.Ticket(m, Purple),
        ["wall_hp"] = m => Signs.Heart(m, Red), ["wall_atk"] = m => Signs.Swords(m, Silver, Gold), ["wall_def"] = m => Arms.Shield(m, Blue, Silver, Gold, 1),

        ["yellow soldier"] = m => Arms.Sword(m, Gold, Gold, Red, 1.5f), ["yellow range"] = m => Arms.Bow(m, Gold, Gold),
        ["yellow mage"] = m => Arms.Staff(m, Gold, Palette.Magic), ["yellow siege"] = m => Tools.Wheel(m, Gold),
        ["yellow user"] = Places.Person, ["yellow chart"] = Places.Copies, ["yellow search"] = Tools.Lens,
    };

    /// <summary>What the side bar shows: idle pictures, and frames that play while work goes on.</summary>
    private static readonly Dictionary<string, Action<Mesh>> Tasks = new()
    {
        ["task_building upgrade"] = m => Tools.Hammer(m, Iron, Gold),
        ["task_castle wall"] = Places.Wall,
        ["task_hospital"] = Places.Cross,
        ["task_training"] = m => Signs.Swords(m, Silver, Gold),
    };

    /// <summary>
    /// Runs lazily, one step per item asked for. Callbacks may run after their loop has moved on,
    /// and a for loop shares one i among all its passes. That is why values used inside them are
    /// first copied to locals such as u, swing, rank and level.
    /// </summary>
    public IEnumerable<Drawing> Drawings()
    {
        // The table an entry stands in decides its bundle and atlas: Pictures go to signs, Tasks
        // to tasks.
        foreach (var (name, draw) in Pictures) yield return Icon("resources", "signs", name, draw);
        foreach (var (name, draw) in Tasks) yield return Icon("texture.bndl", "tasks", name, draw);
        for (int i = 1; i <= 6; i++)
        {
            // Runs from 0 to 5/6 over the six frames and never reaches 1.
            float u = (i - 1) / 6f;
            // The first frame carries the bare name, and the numbered ones start at 2.
            yield return Icon("texture.bndl", "tasks", i == 1 ? "task_academy" : $"task_academy_{i}", m => Places.OpenBook(m, u));
        }
        for (int i = 1; i <= 4; i++)
        {
            // Gives 0, -22, -44 and -66 for the four frames.
            float swing = (i - 1) * -22;
            yield return Icon("texture.bndl", "tasks", $"building_high_upgrade_{i}", m => m.With(Matrix4x4.Identity, () => Places.Strike(m, swing)));
        }
        for (int i = 1; i <= 5; i++)
        {
            // Copied because the numeral is chosen inside a callback; with i itself, a late call
            // would read an index beyond the five numerals.
            int rank = i;
            // CardPanels.Ranks is read while listing, so it needs at least five entries or the
            // enumeration stops with an exception. Its Name also becomes part of a drawing's name.
            string colour = CardPanels.Ranks[i - 1].Colour;
            yield return Icon("resources", "signs", $"g_grank{i}", m => Places.GuildRank(m, rank, Relief.Colours[colour]));
            // The plate is drawn with turn 0, facing straight ahead, because the numeral is
            // painted flat on the finished bitmap and would not follow a turned shield.
            yield return Icon("resources", "signs", $"heros_rank{i}_{CardPanels.Ranks[i - 1].Name}",
                m => Signs.Plated(m, Stencils.Shield, Relief.Colours[colour], Gold, 0), (c, s) =>
                Numerals.Write(c, "I II III IV V".Split(' ')[rank - 1], s / 2, s * 0.46f, s * 0.36f));
        }
        for (int i = 1; i <= 20; i++)
        {
            string level = i.ToString();
            // The medallion gets an empty sign because its number is painted afterwards. At 40
            // units s is 80, so the number is placed at 40, 40.
            yield return Icon("resources", "signs", $"flag_{i}", m => Signs.Medallion(m, Relief.Colours["blue"], Gold, _ => { }),
                (c, s) => Numerals.Write(c, level, s / 2, s / 2, s * 0.4f, s * 0.6f), 40);
        }
        // The word selects a pair of materials and is not always the face colour: "gold" means a
        // red face with a gold rim, "gray" a gray face with an iron rim. A foreach variable is new
        // on each pass, so the callbacks can use colour directly.
        foreach (var (name, colour) in ((string, string)[])[("vip_icon1", "gold"), ("vip_icon2", "gray")])
            yield return Icon("resources", "signs", name,
            m => Signs.Plated(m, Stencils.Star(8, 0.5f, 0.4f), Relief.Colours[colour == "gold" ? "red" : "gray"], colour == "gold" ? Gold : Iron, 0), (c, s) =>
                Numerals.Write(c, "VIP", s / 2, s / 2, s * 0.27f, s * 0.6f));
    }

    /// <param name="units">Its own size on the screen.</param>
    private static Drawing Icon(string bundle, string atlas, string name, Action<Mesh> draw, Action<SKCanvas, float>? over = null, int units = 64) =>
        new(bundle, atlas, name, () =>
    {
        // The picture has two pixels per unit, 128 for the usual 64. The same doubled size is
        // handed to over, which places its text as fractions of it and so fits any units.
        var b = Still.Life(draw, units * 2);
        if (over == null) return b;
        // The canvas draws straight into b. It is disposed on return, while the bitmap itself
        // passes to the caller.
        using var c = new SKCanvas(b);
        over(c, units * 2);
        return b;
    })
        { Density = 200 };
}
