namespace Bake;

/// <summary>How a room is built and lit.</summary>
/// <param name="Wall">What the wall behind is made of.</param>
/// <param name="Masonry">Blocks of stone; without them the wall is plastered between beams.</param>
/// <param name="Light">Its light, from the upper left to the lower right corner.</param>
/// <param name="Boards">A floor of boards instead of flagstones.</param>
public sealed record Room(Material Wall, SKColor[] Light, bool Masonry = true, bool Boards = false)
{
    private static readonly Material s_warm = new("#8a6a6c", "#dcb987", "#ffe9bb") { GrainAmount = 0.16f, Grain = new(2.4f) };
    private static readonly Material s_hewn = new("#4e3c62", "#94807e", "#e6c49c") { GrainAmount = 0.14f, Variety = 0.4f };

    /// <summary>Plaster between beams in the sun.</summary>
    public static readonly Room Homely = new(s_warm, [new(236, 170, 110, 150), new(150, 90, 100, 110), new(70, 30, 96, 190)], false, true);
    public static readonly Room Keep = new(s_hewn, [new(240, 176, 100, 170), new(150, 96, 116, 110), new(50, 26, 96, 205)]);
    public static readonly Room Cellar = new(Palette.DarkStone, [new(140, 130, 190, 160), new(110, 70, 120, 110), new(34, 20, 70, 200)]);
}

/// <summary>
/// A room of the town with its front wall taken away. In its frame x is toward the viewer from the wall behind, y to the right of
/// the middle, and a figure that isn't turned looks at the viewer.
/// </summary>
/// <param name="foot">How far down the picture the floor begins.</param>
/// <param name="scale">Pixels of a unit of the model.</param>
public sealed class Indoors(int width, int height, float foot, float scale, Room room)
{
    private static readonly View Eye = new(45, 15, new(-0.5f, 0.4f, 0.72f));
    private readonly SKRect _whole = new(0, 0, width, height);

    /// <param name="lamps">Places of the picture that shine by themselves, each with its reach in pixels.</param>
    public SKBitmap Paint(Action<Mesh> furnish, params ReadOnlySpan<(float X, float Y, float Reach)> lamps)
    {
        var m = new Mesh { Rng = new(5) };
        m.At(0, 0, 0, () => { Shell(m); furnish(m); }, 45);
        var b = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        c.Clear(new(46, 30, 44));
        using (var all = Renderer.Render(m, new()
        {
            View = Eye, Scale = scale, Super = 2, SkyRays = 2, SkyReach = 0.8f, Ground = false, Outline = 0.35f, SunSize = 0.014f,
            Frame = (width, height, width / 2f, foot),
        }).Image) c.DrawBitmap(all, 0, 0, new SKSamplingOptions());
        using (var light = new SKPaint
        {
            BlendMode = SKBlendMode.SoftLight,
            Shader = SKShader.CreateLinearGradient(default, new(width, height), room.Light, [0, 0.45f, 1],
                SKShaderTileMode.Clamp)
        }) c.DrawRect(_whole, light);
        foreach (var (x, y, reach) in lamps)
        {
            using var glow = new SKPaint
            {
                BlendMode = SKBlendMode.Screen,
                Shader = SKShader.CreateRadialGradient(new(x * width, y * height), reach,
                    [new(255, 206, 120, 120), new(255, 150, 70, 44), new(255, 130, 60, 0)],
                [0, 0.35f, 1], SKShaderTileMode.Clamp)
            };
            c.DrawRect(_whole, glow);
        }
        return b;
    }

    private void Shell(Mesh m)
    {
        float half = width / scale / 2 + 0.1f, high = foot / scale + 0.1f, deep = (height - foot) / scale / 0.24f;
        if (room.Masonry) m.StoneBlock(-0.15f, 0, 0, 0.3f, half * 2, high, room.Wall, 0.26f);
        else
        {
            m.Block(-0.15f, 0, 0, 0.3f, half * 2, high, room.Wall, 0);
            m.Block(0.03f, 0, 0, 0.08f, half * 2, 0.1f, Palette.Wood, 0.02f, 0.5f);
            for (float y = -half + 0.3f; y < half; y += 1.9f) m.Block(0.02f, y, 0, 0.1f, 0.13f, high, Palette.Wood, 0.02f, m.Rng.Range(0.4f, 0.7f));
        }
        // Below the joints.
        m.Block(deep / 2, 0, -0.09f, deep + 1, half * 2, 0.05f, room.Boards ? Palette.Wood : Palette.Path, 0, 0);
        float step = room.Boards ? 0.26f : 0.42f;
        for (float x = step / 2; x < deep + step; x += step)
            for (float y = -half - m.Rng.Next(); y < half + 0.5f;)
            {
                float wide = room.Boards ? m.Rng.Range(1.2f, 2) : m.Rng.Range(0.4f, 0.62f);
                m.Block(x, y + wide / 2, -0.05f, step - 0.014f, wide - 0.005f, 0.05f, room.Boards ? Palette.LightWood : Palette.Path, 0.012f,
                    m.Rng.Range(0.2f, 0.75f));
                y += wide;
            }
    }

    /// <summary>What the icons show, so that it faces the viewer as it does there.</summary>
    public static void Hang(Mesh m, float x, float y, float z, float size, Action draw) => m.At(x, y, z, draw, -45, size);

    /// <summary>A window, a door or bars in the wall behind.</summary>
    public static void InWall(Mesh m, float y, float z, Action draw, float size = 1) => m.At(0, y, z, draw, -90, size);
}
