/*
 * Lists a named Drawing for each picture of items, equipment, research, skills, boosts, quests and
 * troops, and paints it when asked. Drawings looks up how each row looks and passes it to Icon,
 * which wraps it in a lambda, so listing renders nothing. When the lambda runs, Draw lets Still
 * render the object, places one or more copies on a square, and then adds the mark and the writing
 * on top. Large troop pictures skip Draw and come straight from Still.Standing.
 */
using Bake.Tables;
using Rules;

namespace Bake;

/// <summary>A picture for every row of the design tables that shows one.</summary>
public sealed class TableIcons : IArtist
{
    private const int Edge = 128;
    /// <summary>Items are also looked at one by one.</summary>
    private const int Shown = 192;

    // Which codes exist is read from the tables when drawings are listed; how each looks depends on this source alone.
    public IEnumerable<string> Sources => ["icons", "ui/Relief.cs", "ui/Glyphs.cs", "ui/Numerals.cs", "troops"];

    public IEnumerable<Drawing> Drawings()
    {
        foreach (int code in Items.Codes)
        {
            var look = ItemIcons.Of(code);
            yield return Icon("itemic.bndl", "items", $"icon_{code}", look, look.Large ? 2 * Edge : Shown);
        }
        foreach (int code in Equipment.Codes) yield return Icon("itemic.bndl", "equipment", $"icon_{code}", new(EquipmentIcons.Of(code)));
        foreach (int code in Researches.Codes) yield return Icon("research.bndl", "research", $"icon_{code}", ResearchIcons.Of(code));
        // The sign of effect tells the kind: above 0 is an active skill, and anything else is
        // looked up as passive with the sign removed.
        foreach (var (code, effect) in Skills.Pictures)
            yield return Icon("research.bndl", "skills", $"Icon_{code}", new(effect > 0 ? SkillIcons.OfActive(effect) : SkillIcons.OfPassive(-effect)));

        foreach (var (code, look) in ItemIcons.Boosts) yield return Icon("boostic.bndl", "boosts", $"boost_{code}", look);
        // These names share the boost_ prefix and the atlas with the loop above, so a code in both
        // lists would give two drawings the same name.
        foreach (int code in Boosts.ItemCodes) yield return Icon("boostic.bndl", "boosts", $"boost_{code}", ItemIcons.Of(code));
        foreach (var (kind, draw) in SkillIcons.Quests) yield return Icon("questic.bndl", "quests", $"Icon_{Achievements.FirstIcon + kind}", new(draw));
        // The array counts from 0 and the names from 1.
        for (int i = 0; i < SkillIcons.Daily.Length; i++) yield return Icon("questic.bndl", "quests", $"daily_{i + 1}", new(SkillIcons.Daily[i]));

        for (int type = 1; type <= 4; type++)
            for (int tier = 1; tier <= TroopCode.Tiers; tier++)
            {
                // look is declared inside the loop body, so the lambda below keeps this troop's
                // own look until it runs.
                var look = Troop(type, tier);
                yield return Icon("troopicon.bndl", "troops", $"icon_{TroopCode.Make(type, tier)}_sm", look, 96);
                yield return new("troopicon.bndl", "troops", $"icon_{TroopCode.Make(type, tier)}", () => Still.Standing(look.Draw, 256));
            }
    }

    /// <summary>
    /// The lambda holds the parameters of this one call. Written straight into the loops above it
    /// would hold their shared counters, and by the time it ran they would have moved on.
    /// </summary>
    private static ItemIcons.Look Troop(int type, int tier) => new(m => TroopPictures.Draw(m, type, tier));

    public static Drawing Icon(string bundle, string atlas, string name, ItemIcons.Look look, int edge = Edge) =>
        new(bundle, atlas, name, () => Draw(look, edge));

    /// <summary>How large each piece of a heap is, and where its middle lies; those behind come first.</summary>
    private static readonly (float Size, float X, float Y)[][] s_heaps =
    [
        [(1, 0.5f, 0.5f)], [(0.66f, 0.5f, 0.46f)], [(0.92f, 0.5f, 0.46f)], [(0.68f, 0.34f, 0.36f), (0.68f, 0.66f, 0.5f)],
        [(0.6f, 0.5f, 0.3f), (0.6f, 0.3f, 0.5f), (0.6f, 0.7f, 0.52f)],
        [(0.54f, 0.3f, 0.27f), (0.54f, 0.7f, 0.27f), (0.54f, 0.5f, 0.4f), (0.54f, 0.27f, 0.56f), (0.54f, 0.73f, 0.56f)],
    ];

    /// <summary>
    /// The bust is larger than the square: its top meets the upper edge, and the sides and the
    /// lowest part are cut off.
    /// </summary>
    private static readonly (float Size, float X, float Y)[] s_bust = [(1.36f, 0.5f, 0.68f)], s_large = [(0.9f, 0.5f, 0.5f)];

    private static SKBitmap Draw(ItemIcons.Look look, int edge)
    {
        var b = new SKBitmap(new SKImageInfo(edge, edge, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        // Bust goes before Large, and Large before Much, so a heap is laid out when neither is
        // set.
        foreach (var (size, x, y) in look.Bust ? s_bust : look.Large ? s_large : s_heaps[look.Much])
        {
            // Life hands out a copy of its stored picture, so disposing this one leaves the store
            // intact.
            using var thing = Still.Life(look.Draw, (int)(edge * size));
            // What is low lies higher, so that the writing leaves it free.
            float lift = look.Text == "" || look.Much > 0 ? 0 : Math.Min(Free(thing), edge * 0.16f);
            c.DrawBitmap(thing, edge * x - thing.Width / 2f, edge * y - thing.Height / 2f - lift, new SKSamplingOptions());
        }
        if (look.Mark != null)
        {
            using var mark = Still.Life(look.Mark, edge * 48 / 100);
            // A shadow without offset spreads evenly and so becomes a dark rim that parts the mark
            // from the object behind it.
            using var glow = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(0, 0, edge / 50f, edge / 50f, new(42, 20, 32, 255)) };
            // The mark sits in the lower right corner, or in the upper right one when text needs
            // the bottom.
            c.DrawBitmap(mark, edge - mark.Width, look.Text == "" ? edge - mark.Height : 0, new SKSamplingOptions(), glow);
        }
        if (look.Title != "") Numerals.Write(c, look.Title, edge * 0.5f, edge * 0.42f, edge * 0.24f, edge * 0.6f);
        if (look.Text != "") Numerals.Write(c, look.Text, edge * 0.5f, edge * 0.85f, edge * 0.2f, edge * 0.9f);
        return b;
    }

    /// <summary>Empty rows at the top of a picture.</summary>
    private static int Free(SKBitmap picture)
    {
        var pixels = picture.GetPixelSpan();
        // A fully transparent premultiplied pixel is all zeros, so the first other byte belongs to
        // the topmost row with something in it. At 512 bytes a row, byte 10300 is in row 20, so 20
        // rows are empty; a blank picture counts as 0.
        int first = pixels.IndexOfAnyExcept((byte)0);
        return first < 0 ? 0 : first / picture.RowBytes;
    }
}
