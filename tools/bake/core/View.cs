namespace Bake;

/// <summary>A parallel camera. The town and world use <see cref="Iso"/>; icons and portraits use their own angles.</summary>
public sealed class View
{
    public readonly Vector3 Right, Up, Back, Sun;

    /// <param name="yaw">Degrees about z; 45 is the game's isometric angle.</param>
    /// <param name="pitch">Degrees above the horizon; 30 gives tiles twice as wide as high.</param>
    public View(float yaw, float pitch, Vector3? sun = null)
    {
        float y = yaw * MathF.PI / 180, p = pitch * MathF.PI / 180;
        Back = new(MathF.Cos(p) * MathF.Cos(y), MathF.Cos(p) * MathF.Sin(y), MathF.Sin(p));
        Right = new(-MathF.Sin(y), MathF.Cos(y), 0);
        Up = Vector3.Cross(Back, Right);
        // The sun always stands upper left of the picture, a little in front of it.
        var s = sun ?? new Vector3(-0.48f, 0.46f, 0.74f);
        Sun = Vector3.Normalize(Right * s.X + Up * s.Y + Back * s.Z);
    }

    public static readonly View Iso = new(45, 30);
    /// <summary>Figures are seen from a little lower, so that faces show under hats.</summary>
    public static readonly View Figure = new(45, 20);
    /// <summary>Looking straight down on the xy plane: panels and buttons.</summary>
    public static readonly View Flat = new(-90, 90, new(-0.42f, 0.62f, 0.66f));
    public static readonly View Icon = new(45, 24);
    /// <summary>The sun stands further in front, which flatters faces.</summary>
    public static readonly View Portrait = new(90, 4, new(-0.46f, 0.42f, 0.80f));
}

public sealed record Shot
{
    public View View { get; init; } = View.Iso;
    public float Scale { get; init; } = 64;          // pixels per model unit
    public int Super { get; init; } = 3;             // samples per pixel edge
    public int SkyRays { get; init; } = 3;           // ambient-occlusion rays per sample
    public float SkyReach { get; init; } = 1.1f;     // how far occlusion reaches, model units
    public bool Ground { get; init; } = true;        // cast a shadow on z = 0
    public float Cast { get; init; } = 0.55f;        // darkness of the cast shadow; 0 leaves only contact shade
    public float SunSize { get; init; } = 0.05f;     // how soon cast shadows get soft; large pictures show its grain
    public float Exposure { get; init; } = 1;        // below 1 for flat pieces that face the sun fully
    public float Outline { get; init; } = 0.55f;
    public float Line { get; init; } = 1;            // width of outline and lit edges in pixels
    public float Cavity { get; init; } = 0.5f;       // light on convex edges, dark in grooves
    public (int W, int H, float X, float Y)? Frame { get; init; }  // fixed canvas and origin; otherwise cropped
}

/// <summary>
/// A baked picture, its ground shadow, and the pixel of its model origin. Scenes draw all shadows first,
/// then the pictures from back to front; a shadow inside the picture would darken what stands behind it.
/// </summary>
public sealed record Sprite(SKBitmap Image, SKBitmap Shadow, float X, float Y)
{
    public SKBitmap Flat()
    {
        var b = Shadow.Copy();
        using var c = new SKCanvas(b);
        c.DrawBitmap(Image, 0, 0, new SKSamplingOptions());
        return b;
    }
}
