namespace Bake;

/// <summary>A picture in the lords' storybook.</summary>
/// <param name="Draw">Places people and things with <see cref="Outdoors.Stand"/>.</param>
/// <param name="Scale">Pixels of a unit of the model: the larger, the nearer.</param>
/// <param name="Lamps">Fires and lamps, as parts of the picture's width and height.</param>
public sealed record Tale(string Name, Daylight Daylight, Action<Mesh> Draw, float Scale = 140, params (float X, float Y)[] Lamps)
{
    public int Width { get; init; } = 1200;
    public int Height { get; init; } = 500;

    /// <summary>How far from the middle the grass begins to grow in tufts.</summary>
    public float Bare { get; init; }
}

/// <summary>
/// Small painted scenes for windows that have little to show. They are painted straight onto the parchment: the colour thins out
/// toward the edges and ends in strokes of a dry brush.
/// </summary>
public abstract class Storybook : IArtist
{
    protected abstract IEnumerable<Tale> Tales { get; }

    /// <summary>What these pictures show beyond people and houses.</summary>
    protected virtual IEnumerable<string> MoreSources => [];

    public IEnumerable<string> Sources =>
        [$"vistas/tales/{GetType().Name}.cs", "vistas/Storybook.cs", "vistas/Outdoors.cs", "vistas/Landscape.cs", "shapes", "town", "troops",
            "icons/Places.cs", "icons/Vessels.cs", "icons/Still.cs", "icons/Stencils.cs", "effects/Clouds.cs", "world/Mountains.cs", .. MoreSources];

    public IEnumerable<Drawing> Drawings() => Tales.Select(static t => new Drawing("resources", "tales", "tale_" + t.Name, () => Paint(t)));

    private static SKBitmap Paint(Tale t)
    {
        // The moon stands above the trees.
        var light = new SKPoint(t.Width * 0.24f, t.Height * (t.Daylight.Stars ? 0.19f : 0.26f));
        var b = new Outdoors(t.Width, t.Height, t.Height * 0.7f, t.Scale, t.Daylight, light).Paint(t.Draw,
            [.. t.Lamps.Select(l => new SKPoint(l.X * t.Width, l.Y * t.Height))], Math.Min(2.9f, t.Width * 0.37f / t.Scale),
            (uint)t.Name.Sum(static c => c), t.Bare);
        Fray(b);
        return b;
    }

    private static unsafe void Fray(SKBitmap b)
    {
        byte* px = (byte*)b.GetPixels();
        int width = b.Width, height = b.Height;
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                // A round sheet with a wavy edge; the brush drew from side to side.
                float u = MathF.Abs(x / (width / 2f) - 1), v = MathF.Abs(y / (height / 2f) - 1);
                float inside = 1 - MathF.Pow(MathF.Pow(u, 6) + MathF.Pow(v, 5), 1 / 5.5f);
                float wave = Noise.Value(new(x / 80f, y / 50f, 3)) * 0.08f, stroke = Noise.Value(new(x / 60f + y / 90f, y / 9f, 8)) * 0.07f;
                float ink = Math.Clamp((inside - wave - stroke) / 0.045f, 0, 1);
                ink *= ink * (3 - 2 * ink);
                byte* p = px + (long)y * b.RowBytes + x * 4;
                for (int i = 0; i < 4; i++) p[i] = (byte)(p[i] * ink);
            }
        });
    }
}
