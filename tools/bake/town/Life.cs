using Engine;

namespace Bake;

/// <summary>
/// What moves in the town: flags, builders and their scaffolds, birds. A building's clip "… life" tells where: its first frame
/// holds the chimneys, the others the flags of each colour, as pairs of a place and the point below it at which the cloth ends.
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

    public IEnumerable<string> Sources => ["town", "troops"];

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
            for (int i = 0; i < Blows; i++) { int step = i; yield return TroopArtist.Figure(TownArtist.Town, Atlas, $"Hammer{facing}{i}", 96, facing, m => Townsfolk.Draw(m, 3, Swing(step))); }
        yield return Scaffold("small", 2.2f, 2.2f, 1.75f, 1);
        yield return Scaffold("castle", 3.5f, 3.5f, 2.1f, TownArtist.CastleScale);
        yield return Scaffold("wall", 0.7f, 4.4f, 1.5f, 1);
        for (int i = 0; i < Waves; i++) { float phase = i / (float)Waves; yield return new(TownArtist.Town, Atlas, $"bird {i}", () => Bird(phase)); }
    }

    public IEnumerable<Animation> Animations()
    {
        foreach (var (name, _) in s_flags) yield return Clip($"flag {name}", $"flag {name} ", 11, Waves);
        foreach (var facing in s_builders) yield return Clip($"Hammer{facing}", $"Hammer{facing}", 9, Blows);
        yield return Clip("bird", "bird ", 12, Waves);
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

    /// <summary>Stands before the two sides of a building that are seen.</summary>
    private static Drawing Scaffold(string name, float sx, float sy, float h, float size) =>
        Drawing.Model(TownArtist.Town, Atlas, "scaffold " + name, () =>
        {
            var m = new Mesh { Rng = new(21) };
            m.Scaffold(sx, sy, h / size);
            float x = sx / 2 + 0.14f, y = sy / 2 + 0.14f;
            // A ladder, and a beam with a rope that lifts stones.
            foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Beam(new(x + 0.24f, y * 0.55f + s * 0.08f, 0), new(x + 0.05f, y * 0.55f + s * 0.08f, 1), 0.032f, Palette.Wood, 0.7f);
            for (float z = 0.1f; z < 0.95f; z += 0.14f) m.Beam(new(x + 0.24f - z * 0.19f, y * 0.55f - 0.08f, z), new(x + 0.24f - z * 0.19f, y * 0.55f + 0.08f, z), 0.026f, Palette.LightWood, 0.8f);
            m.Beam(new(x, -y, 0.3f), new(x, -y, h / size + 0.35f), 0.05f, Palette.Wood, 0.5f);
            m.Beam(new(x - 0.15f, -y, h / size + 0.3f), new(x + 0.5f, -y, h / size + 0.36f), 0.05f, Palette.Wood, 0.8f);
            m.Beam(new(x + 0.46f, -y, h / size + 0.34f), new(x + 0.46f, -y, 0.72f), 0.014f, Palette.ClothCream, 0.5f);
            m.Block(x + 0.46f, -y, 0.56f, 0.17f, 0.17f, 0.16f, Palette.Stone, 0.02f, 0.7f);
            m.At(x + 0.3f, -y * 0.2f, 0, () => { m.Block(0, 0, 0, 0.2f, 0.26f, 0.12f, Palette.Stone, 0.02f, 0.5f); m.Block(0.02f, 0.03f, 0.12f, 0.18f, 0.2f, 0.1f, Palette.Stone, 0.02f, 0.8f); }, 14);
            for (int i = 0; i < 4; i++) m.Beam(new(x * 0.2f - i * 0.05f, y + 0.3f, 0.03f + i % 2 * 0.05f), new(x * 0.9f, y + 0.26f + i * 0.03f, 0.03f + i % 2 * 0.05f), 0.045f, Palette.LightWood, 0.4f + i * 0.12f);
            return Renderer.Render(m, new() { Scale = TownArtist.Pixels, Cast = 0.3f });
        }) with { Density = TownArtist.Pixels / TownArtist.Unit / size };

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
