/*
 * Draws one frame of each animated clip for a moment from 0 to 1. Draw looks up the clip's place
 * and picks the painter: the river clips share Stretch, which filters the glints of RiverPainter,
 * both waterfalls use Puffs for spray, and the beacon is a rendered mesh. Each painter starts its
 * random numbers from a fixed seed, so frames differ only through the moment. Motion runs on
 * phases that wrap at 1 or on whole sine turns, which closes the loop.
 */
namespace Bake;

/// <summary>What moves on the castle ground: glints on the river, the falls, and the beacon of the watch post.</summary>
public static class RunningWater
{
    /// <summary>Clips and the places they belong to.</summary>
    public static readonly Dictionary<string, int> Codes = new()
    {
        ["WATER1"] = 1001, ["WATER2"] = 1002, ["WATER3"] = 1003, ["WATER4"] = 1004, ["WATER5"] = 1005, ["WATER6"] = 1006, ["WATER7"] = 1007,
        ["WATERFALL1"] = 1008, ["WATERFALL2"] = 1009, ["WATCH"] = 1010,
    };

    /// <summary>Ground pixels that each stretch of the river covers; drawn at half size, as soft light needs no more.</summary>
    private const int Reach = 640, Half = 2;

    /// <summary>
    /// An unknown clip, or one whose code is missing from places, throws at the lookup, even for
    /// clips that do not use the place itself. Origin of the upper fall is (75, 204), the point
    /// around which Fall spreads its spray.
    /// </summary>
    public static Drawing Draw(string bundle, string atlas, string name, string clip, IReadOnlyDictionary<int, Vector2> places, float moment)
    {
        var at = places[Codes[clip]];
        return clip switch
        {
            "WATCH" => Drawing.Model(bundle, atlas, name, () => WatchPost(moment)) with { Density = 100 },
            "WATERFALL1" => new(bundle, atlas, name, () => Fall(moment)) { Density = 100, Origin = b => new(b.Width / 2f, b.Height - 26) },
            "WATERFALL2" => new(bundle, atlas, name, () => Foam(moment)) { Density = 100 },
            _ => new(bundle, atlas, name, () => Stretch(at, places, moment)) { Density = 100f / Half },
        };
    }

    private static SKBitmap Blank(int w, int h) => new(new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul));

    /// <summary>The glints that lie nearer to this place than to any other of the river.</summary>
    private static SKBitmap Stretch(Vector2 at, IReadOnlyDictionary<int, Vector2> places, float moment)
    {
        var b = Blank(Reach / Half, Reach / Half);
        using var c = new SKCanvas(b);
        // The translation acts on a point first and the scale after it: the place itself goes to
        // 320, 320 and then to pixel 160, 160, the middle of the picture.
        c.Scale(1f / Half);
        c.Translate(Reach / 2f - at.X, Reach / 2f - at.Y);
        var others = places.Where(p => p.Key is >= 1001 and <= 1007 && p.Value != at).Select(p => p.Value).ToArray();
        // Only the start of a glint is tested. It stays 290 pixels from the middle, so a length of
        // up to 24 and the round cap still fit inside 320.
        RiverPainter.Glints(c, TownPlan.River, TownSoil.RiverWidth, p => Math.Abs(p.X - at.X) < Reach / 2 - 30 && Math.Abs(p.Y - at.Y) < Reach / 2 - 30
            && others.All(o => (o - p).LengthSquared() > (at - p).LengthSquared()) && !IsBehindBridge(p), moment);
        return b;
    }

    /// <summary>The bridge is a part of the ground, over which glints are drawn. It rises from its place, away from the viewer.</summary>
    private static bool IsBehindBridge(Vector2 p)
    {
        var from = TownPlan.OnModel(p) - TownPlan.Bridge;
        // Model x and y both shrink up the picture, so the box reaches further to the negative
        // side, where the raised bridge covers the river.
        return from.X is > -2.5f and < 2 && from.Y is > -1.8f and < 0.6f;
    }

    private static SKBitmap Fall(float moment)
    {
        var b = Blank(150, 230);
        using var c = new SKCanvas(b);
        using var pen = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        var rng = new Rng(4);
        for (int i = 0; i < 34; i++)
        {
            // Squaring the phase makes the water speed up: y is 40 at the start, 75 at half time
            // and 180 at the end.
            float phase = (moment + rng.Next()) % 1, x = 75 + rng.Jitter(44), length = rng.Range(14, 34), y = 40 + phase * phase * 140;
            pen.StrokeWidth = rng.Range(1.6f, 3.6f);
            pen.Color = new(245, 255, 255, (byte)(MathF.Sin(phase * MathF.PI) * 200));
            c.DrawLine(x, y, x + (x - 75) * 0.06f, y + length, pen);
        }
        // Puffs goes on with the same generator, so a change in the draws above also moves the
        // spray.
        Puffs(c, rng, 75, 204, 50, 12, moment);
        return b;
    }

    private static SKBitmap Foam(float moment)
    {
        var b = Blank(220, 130);
        using var c = new SKCanvas(b);
        var rng = new Rng(6);
        Puffs(c, rng, 110, 65, 85, 36, moment, 0.55f);
        return b;
    }

    private static void Puffs(SKCanvas c, Rng rng, float x, float y, float wide, float high, float moment, float size = 1)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft };
        for (int i = 0; i < 26; i++)
        {
            // Each puff grows from radius 4 to 13 (times size) while it rises, and its sine alpha
            // is 0 at both ends, which hides the jump back.
            float phase = (moment + rng.Next()) % 1, r = (4 + 9 * phase) * size;
            paint.Color = new(250, 255, 255, (byte)(MathF.Sin(phase * MathF.PI) * 170));
            c.DrawOval(x + rng.Jitter(wide), y + rng.Jitter(high) - phase * 5 * size, r, r * 0.6f, paint);
        }
    }

    private static Sprite WatchPost(float moment)
    {
        // The same seed for every frame keeps the masonry still while the flames move.
        var m = new Mesh { Rng = new(12) };
        m.Yard(1.2f, 1.2f, Palette.Stone, 0.6f);
        m.RoundTower(0.42f, 0.9f, Palette.Stone, 0.17f, 0.05f);
        m.RoundBattlement(0.42f, 0.9f, Palette.Stone, 0.12f);
        m.At(0, 0, 0, () => m.OnFace(true, 0.43f, 0, 0, () => m.Door(0.24f, 0.42f)), 20);
        m.Lathe([(0.1f, 0.95f), (0.2f, 1.16f), (0.17f, 1.16f), (0, 1.1f)], Palette.Iron, 10, false);
        for (int i = 0; i < 7; i++)
        {
            // Each sine makes one whole turn per loop, so moments 0 and 1 match; the offsets by i
            // keep the flames out of step. Tips reach from 1.4 to 1.64 in height.
            float a = i * 0.9f, lick = 0.5f + 0.5f * MathF.Sin(MathF.Tau * (moment + i * 0.37f)), lean = 0.05f * MathF.Sin(MathF.Tau * (moment + i * 0.2f));
            m.Limb(new(0.09f * MathF.Cos(a), 0.09f * MathF.Sin(a), 1.16f), new(0.03f * MathF.Cos(a) - lean, 0.03f * MathF.Sin(a) + lean, 1.4f + 0.24f * lick),
                0.07f, 0.005f, Palette.Fire, 7, 0.3f + 0.5f * lick);
        }
        return Renderer.Render(m, new() { Scale = 90.5f, Cast = 0.45f });
    }
}
