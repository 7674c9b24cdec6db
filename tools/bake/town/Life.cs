namespace Bake;

/// <summary>
/// What moves in the town: flags, builders, birds; its wall and what stands in its streets; and the round buttons that open over
/// a building. A building's clip "… life" tells where: its first frame holds the chimneys, the others the flags of each colour,
/// as pairs of a place and the point below it at which the cloth ends.
/// </summary>
public sealed class Life : IArtist
{
    private const string Atlas = "life";
    private const int Waves = 8, Blows = 6;
    private const float FlagPixels = 60;
    /// <summary>Flags by colour, in the order of the frames.</summary>
    private static readonly (string Name, Material Cloth)[] s_flags =
        [("red", Palette.ClothRed), ("blue", Palette.ClothBlue), ("green", Palette.ClothGreen), ("purple", Palette.ClothPurple)];
    private static readonly Facing[] s_builders = [Facing.BR, Facing.BL];

    public IEnumerable<string> Sources => ["town", "troops", "icons/Signs.cs", "icons/Still.cs", "ui/Relief.cs"];

    /// <summary>Where smoke and flags belong on a picture of this model.</summary>
    public static Animation Of(Mesh m, string atlas, string picture, float scale)
    {
        Vector2 OnPicture(Vector3 p) => new Vector2(Vector3.Dot(p, View.Iso.Right), Vector3.Dot(p, View.Iso.Up)) * scale;
        Vector2[] Places(Material? cloth) => [.. m.Marks.Where(k => k.Cloth == cloth).SelectMany(k => new[] { OnPicture(k.At), OnPicture(k.At - k.Size) })];
        Vector2[][] points = [Places(null), .. s_flags.Select(f => Places(f.Cloth))];
        return new(TownArtist.Town, atlas, new(picture + " life", 1, true, [.. points.Select(_ => picture)], [], points));
    }

    public IEnumerable<Drawing> Drawings()
    {
        foreach (var (name, cloth) in s_flags)
            for (int i = 0; i < Waves; i++)
            {
                float phase = i / (float)Waves;
                // A cloth of this density is one world unit high; the game makes it as high as its place says.
                yield return Drawing.Model(TownArtist.Town, Atlas, $"flag {name} {i}", () => Fly(cloth, phase)) with { Density = FlagPixels * View.Iso.Up.Z };
            }
        foreach (var facing in s_builders)
            for (int i = 0; i < Blows; i++)
            {
                int step = i;
                yield return TroopArtist.Figure(TownArtist.Town, Atlas, $"Hammer{facing}{i}", 96, facing, m => Townsfolk.Draw(m, Folk.Builder, Swing(step)));
            }
        foreach (string name in StreetThings.All.Keys)
            yield return Standing(name, () => Renderer.Render(StreetThings.Build(name), new() { Scale = TownArtist.Pixels, Cast = 0.45f }));
        for (int i = 1; i <= Buildings.Stages; i++)
        {
            int stage = i;
            // The ground holds their shadows.
            var shot = new Shot { Scale = TownArtist.Pixels, Ground = false };
            foreach (bool high in (bool[])[true, false]) yield return Standing(TowerName(high, stage), () => Renderer.Render(Tower(high, stage), shot));
            foreach (var (name, length, alongX) in ((string, float, bool)[])[("x", Buildings.RunX, true), ("y", Buildings.RunY, false)])
                yield return Standing($"wall_{name}_{stage}", () =>
                {
                    var m = new Mesh { Rng = new((uint)stage * 7) };
                    Buildings.WallRun(m, stage, length, alongX);
                    return Renderer.Render(m, shot);
                });
        }
        for (int i = 0; i < Waves; i++) { float phase = i / (float)Waves; yield return new(TownArtist.Town, Atlas, $"bird {i}", () => Bird(phase)); }
        foreach (string colour in (string[])["blue", "green", "red"])
            yield return new(TownArtist.Town, Atlas, "ring button " + colour,
                () => Still.Life(m => Signs.Medallion(m, Relief.Colours[colour], Palette.Gold, _ => { }), 208))
            { Density = 200 };
    }

    public IEnumerable<Animation> Animations()
    {
        foreach (var (name, _) in s_flags) yield return Clip($"flag {name}", $"flag {name} ", 11, Waves);
        foreach (var facing in s_builders) yield return Clip($"Hammer{facing}", $"Hammer{facing}", 9, Blows);
        for (int stage = 1; stage <= Buildings.Stages; stage++)
            foreach (bool high in (bool[])[true, false]) yield return Of(Tower(high, stage), Atlas, TowerName(high, stage), TownArtist.Pixels);
        yield return Clip("bird", "bird ", 12, Waves);
    }

    private static string TowerName(bool high, int stage) => $"wall_tower_{(high ? "high" : "low")}_{stage}";

    private static Drawing Standing(string name, Func<Sprite> render) =>
        Drawing.Model(TownArtist.Town, Atlas, name, render) with { Density = TownArtist.Pixels / TownArtist.Unit };

    private static Mesh Tower(bool high, int stage)
    {
        var m = new Mesh { Rng = new(8), Lives = true };
        Buildings.WallTower(m, stage, high);
        return m;
    }

    private static Animation Clip(string name, string frame, float rate, int count) =>
        new(TownArtist.Town, Atlas, new(name, rate, true, [.. Enumerable.Range(0, count).Select(i => $"{frame}{i}")], [], []));

    private static Sprite Fly(Material cloth, float phase)
    {
        var m = new Mesh();
        m.Cloth(1, cloth, phase);
        return Renderer.Render(m, new() { Scale = FlagPixels, Ground = false, Outline = 0.7f });
    }

    /// <summary>The arm goes up slowly and comes down at once.</summary>
    private static Pose Swing(int step) => Pose.Strike(Job.Infantry, step switch { 0 => 0, 1 or 2 => 1, 3 => 2, 4 => 3, _ => 4 });

    /// <summary>A gull seen from above, its wings going up and down.</summary>
    private static SKBitmap Bird(float phase)
    {
        var b = new SKBitmap(new SKImageInfo(44, 30, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        float up = MathF.Sin(phase * MathF.Tau) * 6;
        using var pen = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        foreach (var (width, colour) in (ReadOnlySpan<(float, SKColor)>)[(5.4f, new(0x5a, 0x53, 0x75)), (3.2f, new(0xff, 0xf8, 0xe8))])
        {
            pen.StrokeWidth = width;
            pen.Color = colour;
            using var wings = new SKPathBuilder();
            wings.MoveTo(5, 15 - up);
            wings.QuadTo(14, 10 - up * 0.6f, 22, 16);
            wings.QuadTo(30, 10 - up * 0.6f, 39, 15 - up);
            using var path = wings.Detach();
            c.DrawPath(path, pen);
            c.DrawLine(19, 17.5f, 26, 16, pen);
        }
        return b;
    }
}
