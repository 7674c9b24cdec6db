/*
 * Keeps a table from a name to a pixel size and a function that draws at that size. Pictures hands
 * the functions out, and Get draws a picture once and shares the result as an image. Some entries
 * are painted flat with gradients and paths, as in Ball, Spark, Ring and Fire; the others are
 * built as small meshes and rendered. A new entry in the table shows up in both ways without
 * further code.
 */
namespace Bake;

/// <summary>The small pictures that particles and working buildings are made of.</summary>
public static class Motes
{
    private static readonly Dictionary<string, (int Size, Func<int, SKBitmap> Draw)> All = new()
    {
        ["smoke"] = (128, s => Puff(s, 3, new("#5a5470", "#a8a2ac", "#e8e0dc"))),
        ["dust"] = (128, s => Puff(s, 5, new("#8a6a58", "#cfae84", "#f8e6c0"))),
        ["fire"] = (96, Fire),
        ["glow"] = (96, s => Ball(s, new(255, 255, 255), new(255, 255, 255, 90))),
        // A spark that is seen by day, too.
        ["bead"] = (48, s => Ball(s, new(255, 255, 255), new(255, 255, 255, 225))),
        ["ember"] = (32, s => Ball(s, new(255, 244, 190), new(255, 130, 40, 150))),
        ["spark"] = (64, s => Spark(s, new(255, 250, 220), new(255, 205, 90))),
        ["magic"] = (64, s => Spark(s, new(240, 255, 255), new(84, 199, 242))),
        ["charm"] = (64, s => Spark(s, new(255, 240, 255), new(190, 120, 245))),
        ["ring"] = (160, Ring),
        ["star"] = (64, s => Still.Life(m => Signs.Solid(m, Stencils.Star(), Palette.Gold), s)),
        // Takes on any colour.
        ["pale star"] = (64, s => Still.Life(m => Signs.Solid(m, Stencils.Star(), Palette.Snow), s)),
        ["cross"] = (64, s => Still.Life(m => m.Facing(() => m.Token(Cross(0.16f, 0.45f), 0.16f, Relief.Colours["green"], 0.8f, 0.12f)), s)),
        ["chip"] = (40, s => Still.Life(m => m.Boulder(default, new(0.4f, 0.3f, 0.3f), Palette.Rock, 8, 0.3f), s)),
        ["plank"] = (48, s => Still.Life(m => m.Leaning(() => m.Box(default, new(0.08f, 0.2f, 1), Palette.LightWood, 0.02f, 0.6f)), s)),
        ["page"] = (56, s => Still.Life(m => m.Facing(() =>
        {
            m.Box(default, new(0.7f, 0.9f, 0.02f), Relief.Parchment, 0, 0.9f);
            // The four bars lie at heights 0.24, 0.08, -0.08 and -0.24, even about the middle of
            // the sheet.
            for (int i = 0; i < 4; i++) m.Box(new(0, 0.24f - i * 0.16f, 0.02f), new(0.5f, 0.04f, 0.02f), Palette.Leather, 0);
        }, 30), s)),
    };

    /// <summary>
    /// GetOrAdd may run its factory twice when threads race, but only one Lazy is stored and
    /// evaluated, so each picture is drawn once. The images stay here for later callers, who must
    /// not dispose them. An unknown name throws, and the Lazy keeps throwing for it.
    /// </summary>
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<string, Lazy<SKImage>> s_made = [];

    /// <summary>
    /// Each call of such a function draws anew and leaves the store behind Get alone.
    /// </summary>
    public static IEnumerable<(string Name, Func<SKBitmap> Draw)> Pictures => All.Select(p => (p.Key, (Func<SKBitmap>)(() => p.Value.Draw(p.Value.Size))));

    /// <summary>A picture to stamp into larger ones; made once.</summary>
    public static SKImage Get(string name) => s_made.GetOrAdd(name, n => new(() =>
    {
        using var b = All[n].Draw(All[n].Size);
        return SKImage.FromBitmap(b);
    })).Value;

    private static SKBitmap Blank(int s) => new(new SKImageInfo(s, s, SKColorType.Rgba8888, SKAlphaType.Premul));

    /// <summary>Lit lumps whose edge melts away.</summary>
    private static SKBitmap Puff(int s, uint seed, Material mat)
    {
        var m = new Mesh { Rng = new Rng(seed) };
        for (int i = 0; i < 9; i++)
        {
            // The first lump sits in the middle, the other eight 0.3 units around it. Steps of 2.4
            // radians, near the golden angle, keep them from lining up: lump 1 lands at about
            // (-0.22, 0.20).
            float a = i * 2.4f, r = i == 0 ? 0 : 0.3f;
            m.Ball(new(MathF.Cos(a) * r, MathF.Sin(a) * r, MathF.Sin(i * 1.7f) * 0.16f), new(m.Rng.Range(0.2f, 0.3f)),
                mat with { GrainAmount = 0.05f }, 22, 0.5f);
        }
        // The fixed frame puts the model's origin at the centre of an s by s picture, so it can be
        // drawn at 0, 0 below. For s = 128 a unit is 92 pixels, which leaves room for the blur.
        var hard = Renderer.Render(m, new Shot
        {
            View = View.Flat, Scale = s * 0.72f, Super = 2, SkyRays = 3, Ground = false, Outline = 0, Cavity = 0.1f,
            Exposure = 0.72f, Frame = (s, s, s / 2f, s / 2f)
        }).Image;
        var b = Blank(s);
        using var c = new SKCanvas(b);
        using (hard)
        using (var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(s * 0.045f, s * 0.045f) })
            c.DrawBitmap(hard, 0, 0, new SKSamplingOptions(), soft);
        // DstIn multiplies what is there by this paint's alpha; its colour does not count. The
        // puff keeps 92% in the middle, 78% at 0.6 of the radius and nothing at the border, so no
        // square edge shows.
        using var fade = new SKPaint
        {
            BlendMode = SKBlendMode.DstIn,
            Shader = SKShader.CreateRadialGradient(new(s / 2f, s / 2f), s / 2f, [new(0, 0, 0, 235), new(0, 0, 0, 200), new(0, 0, 0, 0)],
            [0, 0.6f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawPaint(fade);
        return b;
    }

    /// <summary>
    /// The rim's alpha decides how solid the ball looks. The last stop is the rim's own colour at
    /// alpha 0, so the fade does not turn toward black.
    /// </summary>
    private static SKBitmap Ball(int s, SKColor heart, SKColor rim)
    {
        var b = Blank(s);
        using var c = new SKCanvas(b);
        using var p = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(s / 2f, s / 2f), s / 2f, [heart, rim, rim.WithAlpha(0)],
            [0, 0.4f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawPaint(p);
        return b;
    }

    private static SKBitmap Fire(int s)
    {
        var b = Blank(s);
        using var c = new SKCanvas(b);
        c.Translate(s / 2f, s * 0.55f);
        // Widest and reddest first, as each smaller, hotter flame must lie on top of the one
        // before.
        foreach (var (k, colour, blur) in (ReadOnlySpan<(float, SKColor, float)>)[(0.84f, new(214, 58, 34, 190), 0.05f),
            (0.62f, new(250, 140, 40, 230), 0.035f), (0.36f, new(255, 236, 150, 255), 0.03f)])
        {
            using var build = new SKPathBuilder();
            // The minus turns the stencil's upward y into the canvas's downward one. The last term
            // lowers small flames so that they sit near the foot: at s = 96 the core moves down 11
            // pixels, the outer flame under 3.
            build.AddPoly([.. Stencils.Flame.Select(v => new SKPoint(v.X * s * k, -v.Y * s * k + (1 - k) * s * 0.18f))], true);
            using var path = build.Detach();
            using var p = new SKPaint
            {
                IsAntialias = true, Color = colour, PathEffect = SKPathEffect.CreateCorner(s * 0.12f),
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, s * blur)
            };
            c.DrawPath(path, p);
        }
        return b;
    }

    private static SKBitmap Spark(int s, SKColor heart, SKColor rim)
    {
        // The rim colour serves for both stops and gives a faint halo; the star in the heart
        // colour goes over it.
        var b = Ball(s, rim.WithAlpha(120), rim.WithAlpha(40));
        using var c = new SKCanvas(b);
        c.Translate(s / 2f, s / 2f);
        using var build = new SKPathBuilder();
        build.AddPoly([.. Stencils.Star(4, s * 0.48f, s * 0.07f).Select(v => new SKPoint(v.X, v.Y))], true);
        using var path = build.Detach();
        using var p = new SKPaint { IsAntialias = true, Color = heart };
        c.DrawPath(path, p);
        return b;
    }

    private static SKBitmap Ring(int s)
    {
        var b = Blank(s);
        using var c = new SKCanvas(b);
        // Clamp carries the transparent first stop inward, which leaves the hole. At s = 160 the
        // hole ends 44 pixels from the centre and the band is brightest at 69.
        using var p = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new(s / 2f, s / 2f), s / 2f,
            [SKColors.Transparent, new(255, 240, 190, 30), new(255, 250, 225, 235), new(255, 225, 150, 0)], [0.55f, 0.74f, 0.86f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawPaint(p);
        return b;
    }

    /// <param name="half">Of a beam's width.</param>
    private static Vector2[] Cross(float half, float length) =>
    [
        new(half, length), new(-half, length), new(-half, half), new(-length, half), new(-length, -half), new(-half, -half),
        new(-half, -length), new(half, -length), new(half, -half), new(length, -half), new(length, half), new(half, half),
    ];
}
