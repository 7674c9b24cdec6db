namespace Bake;

/// <summary>What the server shows players of a contest when they sign in: a view of those who take part, without any writing.</summary>
public static class ContestPosters
{
    private const int W = Rules.ContestPoster.Width, H = Rules.ContestPoster.Height;
    /// <summary>How far down the middle of the ground lies; the title covers some sky.</summary>
    private const float Foot = 604;
    private static readonly SKRect Whole = new(0, 0, W, H);
    private static readonly View Eye = new(45, 15, new(-0.62f, 0.42f, 0.5f));
    private static readonly Material Turf = new("#3c5a44", "#7ba53f", "#e2d768") { GrainAmount = 0.2f, Grain = new(2.4f), Variety = 0.35f };
    private const int Academy = 40100102, Barrack = 40100201, Castle = 6;

    /// <param name="Sky">From above down to the mountains.</param>
    /// <param name="Sun">Where the light comes from, and its colour.</param>
    /// <param name="Light">What the hour leaves of the land's colours.</param>
    private sealed record Scene(SKColor[] Sky, (SKPoint At, SKColor Colour) Sun, SKColor Air, Action<Mesh> Draw, SKColor Light, bool Stars = false);

    private static readonly Scene[] s_scenes =
    [
        new([new(0x3f, 0x8f, 0xd8), new(0x8c, 0xcc, 0xf0), new(0xff, 0xee, 0xc4)], (new(300, 190), new(255, 240, 190)),
            new(186, 214, 240), Builders, SKColors.White),
        new([new(0x1c, 0x1e, 0x56), new(0x5a, 0x3c, 0x92), new(0xd8, 0x82, 0xb0)], (new(1130, 150), new(214, 208, 255)), new(128, 96, 176),
            Scholars, new(178, 164, 236), true),
        new([new(0x54, 0x34, 0x74), new(0xd6, 0x64, 0x5c), new(0xff, 0xcc, 0x72)], (new(340, 270), new(255, 214, 130)), new(232, 140, 112),
            Warriors, new(255, 206, 178)),
    ];

    /// <summary>Files of the asset server by name.</summary>
    public static IEnumerable<(string Name, byte[] Picture)> All(Store store, Repository repo)
    {
        string print = repo.Print(((string[])["core", "shapes", "town", "troops", "effects/Clouds.cs", "world/Mountains.cs", "vistas"])
            .Select(static s => "tools/bake/" + s));
        return s_scenes.Select((scene, i) => (Rules.ContestPoster.FileOf(i + 1), store.Get(Repository.Hash($"{print} poster {i}"), () =>
        {
            using var picture = Draw(scene);
            using var data = picture.Encode(SKEncodedImageFormat.Webp, 92);
            return data.ToArray();
        })));
    }

    private static SKBitmap Draw(Scene scene)
    {
        var b = new SKBitmap(new SKImageInfo(W, H, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        using (var sky = new SKPaint { Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, H * 0.7f), scene.Sky, [0, 0.5f, 1], SKShaderTileMode.Clamp) })
            c.DrawRect(Whole, sky);
        if (scene.Stars) Stars(c);
        Glow(c, scene.Sun.At, scene.Sun.Colour, 460, SKBlendMode.SrcOver);
        var land = new Landscape(c, Eye, Whole);
        foreach (var (kind, x, y, scale) in (ReadOnlySpan<(int, float, float, float)>)[(0, -60, 60, 0.4f), (1, 900, 20, 0.5f), (2, 480, 130, 0.28f)])
            using (var cloud = Clouds.Draw(kind)) land.Put(cloud, (x, y), scale, scene.Air, scene.Stars ? 0.75f : 0.25f, 0.8f);
        land.Layer(m =>
        {
            for (int i = -1; i <= 6; i++)
            {
                int n = i;
                m.At(n * -1.6f + 4, n * 1.6f - 4, 0, () => Mountains.Peak(m, n + 5, 1.9f - (n + 3) % 3 * 0.4f, 2.1f, 40, 0));
            }
        }, 120, W / 2f, Foot - 60, scene.Air, 0.55f, 0.6f);
        c.SaveLayer();
        land.Layer(m => { Ground(m); scene.Draw(m); }, 150, W / 2f, Foot, scene.Air, 0.03f);
        using (var hour = new SKPaint { BlendMode = SKBlendMode.Modulate, Color = scene.Light }) c.DrawRect(Whole, hour);
        if (scene.Stars) foreach (int x in (ReadOnlySpan<int>)[-285, 285]) Glow(c, new(W / 2f + x, Foot - 118), new(255, 186, 96), 300, SKBlendMode.SrcATop);
        c.Restore();
        Glow(c, scene.Sun.At, scene.Sun.Colour, 620, SKBlendMode.SoftLight);
        using var edge = new SKPaint { Shader = SKShader.CreateRadialGradient(new(W / 2f, H * 0.48f), W * 0.66f,
            [SKColors.Transparent, SKColors.Transparent, new(26, 12, 44, 150)], [0, 0.55f, 1], SKShaderTileMode.Clamp) };
        c.DrawRect(Whole, edge);
        return b;
    }

    private static void Glow(SKCanvas c, SKPoint at, SKColor colour, float reach, SKBlendMode blend)
    {
        using var p = new SKPaint { BlendMode = blend,
            Shader = SKShader.CreateRadialGradient(at, reach, [SKColors.White, colour.WithAlpha(200), colour.WithAlpha(60), colour.WithAlpha(0)],
            [0.05f, 0.12f, 0.4f, 1], SKShaderTileMode.Clamp) };
        c.DrawRect(Whole, p);
    }

    private static void Stars(SKCanvas c)
    {
        var r = new Rng(4);
        using var p = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 130; i++)
        {
            float y = r.Next() * H * 0.5f;
            p.Color = new(255, 250, 226, (byte)((1 - y / H * 1.8f) * r.Range(90, 250)));
            c.DrawCircle(r.Next() * W, y, r.Range(0.7f, 2.2f), p);
        }
    }

    private static float Rise(float x, float y) =>
        0.24f * (Noise.Value(new(x * 0.5f, y * 0.5f, 7)) - 0.5f) * Math.Clamp(MathF.Abs(x) - 2.4f, 0, 1) * 2 - 0.004f;

    private static void Ground(Mesh m)
    {
        const int n = 90, deep = 34;
        Vector3 P(int i, int j)
        {
            float x = (i / (float)n * 2 - 1) * 6.4f, y = j / (float)deep * 9 - 4.4f;
            return Landscape.Across(x, y, Rise(x, y));
        }
        for (int i = 0; i < n; i++)
            for (int j = 0; j < deep; j++) m.Quad(P(i, j), P(i + 1, j), P(i + 1, j + 1), P(i, j + 1), Turf, 0.4f + 0.3f * Noise.Value(P(i, j) * 2));
        for (int i = 0; i < 60; i++)
        {
            float side = i % 2 * 2 - 1, x = side * m.Rng.Range(2.9f, 5.4f), y = m.Rng.Range(-4, 0.4f);
            Stand(m, x, y, () => { if (i % 3 == 0) m.Tree(0, 0, m.Rng.Range(0.7f, 1.1f)); else m.Pine(0, 0, m.Rng.Range(0.8f, 1.3f)); });
        }
        for (int i = 0; i < 90; i++) Stand(m, m.Rng.Jitter(5), m.Rng.Range(1.3f, 3.6f), () => m.Tuft(0, 0, m.Rng.Range(0.05f, 0.1f)));
    }

    private static void Stand(Mesh m, float x, float y, Action draw, float turn = 0)
    {
        var p = Landscape.Across(x, y, Rise(x, y));
        m.At(p.X, p.Y, p.Z, draw, turn);
    }

    /// <summary>Its yard ends in the grass.</summary>
    private static void Hall(Mesh m, int code, float scale) =>
        Stand(m, 0, -0.9f, () => m.With(Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(0, 0, -0.035f),
            () => m.Add(Buildings.Build(code, Buildings.Stages))));

    private static void Builders(Mesh m)
    {
        Stand(m, 0, -1.6f, () =>
        {
            m.Add(Bake.Castle.Build(Castle));
            m.Scaffold(4.4f, 4.4f, 1.5f);
        });
        Stand(m, 2.5f, 0.4f, () => m.Crane(2.4f, () => m.Block(0, 0, -0.16f, 0.3f, 0.26f, 0.16f, Palette.Stone, 0.02f, 0.8f)), -30);
        Stand(m, -2.6f, 0.9f, () => m.Cart(() => { }), 200);
        for (int i = 0; i < 5; i++)
        {
            int n = i;
            Stand(m, -1.5f + i * 0.75f, 1 + i % 2 * 0.35f,
                () => Townsfolk.Draw(m, n % 2 == 0 ? Folk.Smith : Folk.Carrier, Pose.Walk(n * 0.23f)), n % 2 == 0 ? 20 : 110);
        }
    }

    private static void Scholars(Mesh m)
    {
        Hall(m, Academy, 1);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1]) Stand(m, side * 1.9f, 0.8f, () => m.Brazier(0, 0, 0, 1.6f));
        for (int i = 0; i < 4; i++)
        {
            int n = i;
            Stand(m, -1.2f + i * 0.8f, 1.2f + i % 2 * 0.3f, () => Townsfolk.Draw(m, n == 2 ? Folk.Girl : Folk.Monk, Pose.Walk(n * 0.3f)), n % 2 == 0 ? 20 : 70);
        }
    }

    private static void Warriors(Mesh m)
    {
        Hall(m, Barrack, 1.32f);
        for (int row = 0; row < 3; row++)
            for (int i = 0; i < 9; i++)
            {
                int kind = 1 + row, tier = 1 + (i + row) % 5;
                Stand(m, (i - 4) * 0.62f + row % 2 * 0.3f, 1.5f - row * 0.55f, () => TroopPictures.Draw(m, kind, tier), 10);
            }
    }
}
