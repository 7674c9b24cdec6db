/*
 * Composes several rendered things into pictures for the shop and for events. Three tables say
 * which things belong together; Drawings walks them and gives each name a function that later
 * calls Group, for things on a clear ground, or Banner, for things before a coloured ground with
 * rays and sparks. Single things go through TableIcons.Icon instead. In both composers the order
 * within a table entry matters, since the position in the array decides size, place and what
 * stands in front.
 */
namespace Bake;

/// <summary>Broad pictures of offers and events: things on a shining ground, without any writing.</summary>
public sealed class OfferPictures : IArtist
{
    public IEnumerable<string> Sources => ["icons", "ui/Relief.cs"];

    private static readonly Material Red = Palette.ClothRed, Blue = Palette.ClothBlue, Green = Palette.ClothGreen, Purple = Palette.ClothPurple,
        Gold = Palette.Gold, Iron = Palette.Iron, Silver = Palette.Silver;

    /// <summary>
    /// Ground must be a key of Relief.Colours. Each entry needs three things, for Banner reads all
    /// three places, and the second one also serves alone as the quest icon.
    /// </summary>
    private static readonly (string Ground, Action<Mesh>[] Things)[] Events =
    [
        ("gold", [m => Tools.Hammer(m, Iron, Gold), Places.Castle, Goods.Wood]),
        ("purple", [m => Vessels.Book(m, Blue), m => Tools.Hourglass(m, Palette.Wheat, Gold), m => Vessels.Potion(m, Green)]),
        ("red", [m => Arms.Shield(m, Blue, Silver, Gold), m => Signs.Swords(m, Silver, Gold), m => Garb.Helmet(m, Iron, Gold, Red)]),
    ];

    /// <summary>
    /// Read side by side with Events by the same counter, so both need at least three entries.
    /// Group and Banner both use these things, which again makes three the right number.
    /// </summary>
    private static readonly (string Ground, Action<Mesh>[] Things)[] Packages =
    [
        ("gold", [m => Goods.Coins(m, Gold, 4), m => Vessels.Chest(m, Palette.Wood, Gold, true), m => Goods.Coins(m, Gold)]),
        ("green", [m => Goods.Coins(m, Gold), m => Vessels.Gift(m, Red, Gold), m => Tools.Hourglass(m, Palette.Wheat, Gold)]),
        ("blue", [Goods.Wood, m => Tools.Hammer(m, Gold, Blue), Goods.Stone]),
    ];

    /// <summary>What each offer is known by: the tall thing in the middle stands in front of the two others.</summary>
    private static readonly (string Code, Action<Mesh>[] Things)[] Packs =
    [
        ("gold_1", [m => Goods.Coins(m, Gold, 1)]),
        ("gold_2", [m => Vessels.Bag(m, Palette.Leather, Gold)]),
        ("gold_3", [m => Goods.Coins(m, Gold), m => Vessels.Bag(m, Red, Gold)]),
        ("gold_4", [m => Goods.Coins(m, Gold), m => Goods.Coins(m, Gold, 4), m => Vessels.Bag(m, Green, Gold)]),
        ("gold_5", [m => Goods.Coins(m, Gold), m => Vessels.Chest(m, Palette.Wood, Iron, true)]),
        ("gold_6", [m => Vessels.Bag(m, Red, Gold), m => Vessels.Chest(m, Blue, Silver, true), m => Goods.Coins(m, Gold, 4)]),
        ("gold_7", [m => Tools.Cup(m, Gold), m => Vessels.Chest(m, Red, Gold, true), m => Goods.Coins(m, Gold, 4)]),
        ("gold_8", [m => Tools.Crown(m, Gold, Purple), m => Vessels.Chest(m, Purple, Gold, true), m => Vessels.Bag(m, Purple, Gold)]),
        ("starter", [m => Tools.Hourglass(m, Palette.Wheat, Gold), m => Arms.Shield(m, Blue, Gold, Gold), Goods.Food]),
        ("builder", [Goods.Wood, m => Tools.Hammer(m, Gold, Blue), Goods.Stone]),
        ("scholar", [m => Vessels.Potion(m, Green), m => Vessels.Book(m, Purple), m => Tools.Hourglass(m, Palette.Wheat, Gold)]),
        ("warlord", [m => Signs.Swords(m, Silver, Gold), m => Garb.Helmet(m, Gold, Silver, Red), m => Tools.Drum(m, Red)]),
        ("crown", [m => Vessels.Chest(m, Purple, Gold, true), m => Tools.Crown(m, Gold, Red), m => Tools.Cup(m, Gold)]),
        ("worker_1", [m => Tools.Hammer(m, Iron, Palette.Leather)]),
        ("worker_3", [m => Tools.Hammer(m, Iron, Palette.Leather), m => Tools.Saw(m, Silver)]),
        ("worker_7", [m => Tools.Pick(m, Iron), m => Tools.Hammer(m, Silver, Blue), Goods.Wood]),
        ("worker_15", [m => Tools.Pick(m, Silver), m => Tools.Hammer(m, Gold, Blue), Places.Box]),
        ("worker_30", [m => Tools.Hammer(m, Gold, Red), Places.Castle, m => Tools.Pick(m, Gold)]),
    ];

    /// <summary>Up to three things in one picture, each in the shade of the one before it.</summary>
    private static SKBitmap Group(Action<Mesh>[] things)
    {
        // Sizes and corners below are shares of this edge, so the layout scales with it. In a
        // group of three the front thing is 0.7 * 288, about 201 wide, and its corner lies at 43,
        // 81. Each share of size plus offset stays below 1, which keeps the things inside the
        // picture.
        const int size = 288;
        var b = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        using var shade = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(5, 6, 5, 5, new(30, 10, 40, 150)) };
        // Size, and where the left upper corner lies.
        (float Size, float X, float Y)[] places = things.Length switch
        {
            1 => [(0.94f, 0.03f, 0.03f)],
            2 => [(0.6f, 0, 0), (0.76f, 0.22f, 0.22f)],
            _ => [(0.56f, 0, 0.03f), (0.7f, 0.15f, 0.28f), (0.56f, 0.43f, 0.03f)]
        };
        // Later things cover earlier ones. With three, the middle one is moved to the end so that
        // it comes out in front; one or two are drawn as listed. There are places for three at
        // most, so a fourth thing would run past them.
        foreach (int i in things.Length == 3 ? (int[])[0, 2, 1] : [.. Enumerable.Range(0, things.Length)])
        {
            // Still.Life hands over a bitmap that is ours to release, and it is no longer needed
            // once it is on the canvas.
            using var thing = Still.Life(things[i], (int)(size * places[i].Size));
            c.DrawBitmap(thing, size * places[i].X, size * places[i].Y, new SKSamplingOptions(), shade);
        }
        return b;
    }

    public IEnumerable<Drawing> Drawings()
    {
        for (int i = 0; i < 3; i++)
        {
            // Taken apart inside the loop, so the functions below keep the values of their own
            // round. The counter itself is used only in names, which are built at once.
            var (ground, things) = Events[i];
            yield return TableIcons.Icon("questic.bndl", "quests", $"event_{i + 1}", new(things[1]));
            // The picture has no writing, so both languages get the same one under different
            // bundles.
            foreach (string language in (string[])["ko", "en"])
                yield return new($"event_{language}.bndl", "banners", $"event_banner_{i + 1}", () => Banner(ground, things, 480, 200));
            var (field, goods) = Packages[i];
            yield return new("package.bndl", "packages", $"gp_icon_{i + 1}", () => Group(goods)) { Density = 200 };
            // An empty list gives the bare ground, with its light in the centre.
            yield return new("package.bndl", "packages", $"gp_bg_1_{i + 1}", () => Banner(field, [], 720, 420));
            yield return new("package.bndl", "packages", $"gp_banner_1_{i + 1}", () => Banner(field, goods, 720, 260));
        }
        foreach (var (code, goods) in Packs) yield return new("package.bndl", "packs", $"gp_{code}", () => Group(goods)) { Density = 200 };
        // Stock and Stocks are matched by position alone.
        for (int i = 0; i < 6; i++) { var stock = ItemIcons.Stock[i]; yield return TableIcons.Icon("resourceic.bndl", "stock", Stocks[i], new(stock)); }
    }

    /// <summary>
    /// Must keep the order of ItemIcons.Stock, or a picture would be baked under the name of
    /// another resource.
    /// </summary>
    private static readonly string[] Stocks = ["Icon_Food", "Icon_Wood", "Icon_Stone", "Icon_Iron", "Icon_Silver2", "Icon_GoldCoin"];

    /// <summary>
    /// Brightens the colour parts with a gamma of 2.2 before they become bytes: 0.5 turns into 186,
    /// not 127. Parts must lie between 0 and 1 to fit a byte, and fractions are cut off, not
    /// rounded.
    /// </summary>
    private static SKColor Rgb(Vector3 v) =>
        new((byte)(255 * MathF.Pow(v.X, 1 / 2.2f)), (byte)(255 * MathF.Pow(v.Y, 1 / 2.2f)), (byte)(255 * MathF.Pow(v.Z, 1 / 2.2f)));

    /// <summary>
    /// Takes either no things or three; the drawing order below reads places 0, 1 and 2. Everything
    /// is painted from back to front: ground, rays, sparks, things.
    /// </summary>
    private static SKBitmap Banner(string colour, Action<Mesh>[] things, int w, int h)
    {
        var b = new SKBitmap(new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        var mat = Relief.Colours[colour];
        // With things, the light and the group move right of the centre, to 288 in a banner 480
        // wide, which leaves more free ground on the left.
        float mid = things.Length > 0 ? w * 0.6f : w * 0.5f;
        using (var ground = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(mid, h * 0.55f), w * 0.6f,
            [Rgb(mat.LightRgb), Rgb(mat.BaseRgb), Rgb(mat.ShadeRgb)], [0, 0.4f, 1], SKShaderTileMode.Clamp)
        })
            c.DrawRect(0, 0, w, h, ground);
        using var ray = new SKPaint { IsAntialias = true, Color = new(255, 250, 220, 26) };
        // Twelve wedges, 30 degrees apart and turned by 8 so that none lies level. Each is as long
        // as the banner is wide, enough to pass the far edge, and about 10 degrees broad, so the
        // gaps are wider than the rays.
        for (int i = 0; i < 12; i++)
        {
            c.Save();
            c.Translate(mid, h * 0.55f);
            c.RotateDegrees(i * 30 + 8);
            using var build = new SKPathBuilder();
            build.AddPoly([new(0, 0), new(w, -w * 0.09f), new(w, w * 0.09f)], true);
            using var path = build.Detach();
            c.DrawPath(path, ray);
            c.Restore();
        }
        // The seed comes only from the size and the length of the colour name, not from the clock:
        // 480 * 7 + 200 + 4 = 3564 for "gold". Names of equal length, such as "gold" and "blue",
        // share a seed at the same size.
        var rng = new Rng((uint)(w * 7 + h + colour.Length));
        using var spark = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 26; i++)
        {
            // The numbers are drawn in a fixed order: strength, place, radius. Changing that
            // order, or adding a draw, moves every spark after it.
            spark.Color = new(255, 252, 230, (byte)(60 + rng.Int(130)));
            c.DrawCircle(rng.Next() * w, rng.Next() * h, rng.Range(0.8f, 3.2f), spark);
        }
        using var shade = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(6, 8, 6, 6, new(30, 10, 40, 150)) };
        // The one in the middle is the largest and stands in front.
        foreach (int i in things.Length > 0 ? (int[])[0, 2, 1] : [])
        {
            // At a height of 200 the middle thing is 184 and the others 132, set 124 to either
            // side. The right one then ends at 288 + 124 + 66 = 478, just within 480. Taking the
            // size off 0.97 of the height puts all three on one bottom line.
            int size = (int)(h * (i == 1 ? 0.92f : 0.66f));
            using var thing = Still.Life(things[i], size);
            c.DrawBitmap(thing, mid + (i - 1) * h * 0.62f - size / 2f, h * 0.97f - size, new SKSamplingOptions(), shade);
        }
        return b;
    }
}
