using System.Collections.Concurrent;

namespace Bake;

/// <summary>Renders one object as an icon that just fills its square, lit and turned like the town.</summary>
public static class Still
{
    private static readonly View Eye = View.Icon;

    // Many rows of the tables share an object and differ only in what is written on it.
    private static readonly ConcurrentDictionary<(Action<Mesh>, int), Lazy<SKBitmap>> s_made = [];

    /// <param name="size">Edge of the picture in pixels.</param>
    public static SKBitmap Life(Action<Mesh> draw, int size) => s_made.GetOrAdd((draw, size), key => new(() => Render(key.Item1, key.Item2))).Value.Copy();

    /// <summary>For pictures of the open land: on the ground, where it throws a shadow.</summary>
    public static SKBitmap Standing(Action<Mesh> draw, int size) => Render(draw, size, true);

    private static SKBitmap Render(Action<Mesh> draw, int size, bool stands = false)
    {
        var m = new Mesh { Rng = new Rng(11) };
        draw(m);
        float x0 = 9, x1 = -9, y0 = 9, y1 = -9;
        foreach (var t in m.Tris)
            foreach (var p in (ReadOnlySpan<Vector3>)[t.A, t.A + t.E1, t.A + t.E2])
            {
                float x = Vector3.Dot(p, Eye.Right), y = Vector3.Dot(p, Eye.Up);
                x0 = Math.Min(x0, x); x1 = Math.Max(x1, x); y0 = Math.Min(y0, y); y1 = Math.Max(y1, y);
            }
        float k = (size - 4) * (stands ? 0.92f : 1) / Math.Max(x1 - x0, y1 - y0);
        // Shade reaches as far on small things as on large ones.
        var sprite = Renderer.Render(m, new Shot
        {
            View = Eye, Scale = k, Super = size > 150 ? 2 : 3, SkyRays = 2, Ground = stands, Cast = 0.5f,
            SkyReach = 0.45f * Math.Max(x1 - x0, y1 - y0), Outline = size > 200 ? 0.5f : 0.8f, Exposure = 0.83f, Line = Math.Clamp(size / 90f, 1, 2),
            Frame = (size, size, size / 2f - (x0 + x1) / 2 * k, size / 2f + (y0 + y1) / 2 * k),
        });
        if (!stands) return sprite.Image;
        // The shadow fades before the picture ends.
        using (var c = new SKCanvas(sprite.Shadow))
        using (var fade = new SKPaint
        {
            BlendMode = SKBlendMode.DstIn, Shader = SKShader.CreateRadialGradient(new(size * 0.45f, size * 0.85f), size * 0.54f,
            [SKColors.Black, SKColors.Black, SKColors.Transparent], [0, 0.55f, 1], SKShaderTileMode.Clamp)
        })
            c.DrawPaint(fade);
        return sprite.Flat();
    }

    /// <summary>A frame that faces the viewer: x to the right, y up, z toward him; turned a little so that its thickness shows.</summary>
    public static void Facing(this Mesh m, Action draw, float turn = -16, float lean = -10, float roll = 0) =>
        m.With(Matrix4x4.CreateRotationZ(Rad(roll)) * Matrix4x4.CreateRotationX(Rad(lean)) * Matrix4x4.CreateRotationY(Rad(turn)) * Solids.Basis(default,
            Eye.Right, Eye.Up, Eye.Back), draw);

    /// <summary>A frame for long things, with z along them: they point to the upper right and show their flat side along y.</summary>
    public static void Leaning(this Mesh m, Action draw, float turn = 25, float roll = -38) =>
        m.Facing(() => m.With(Matrix4x4.CreateRotationZ(Rad(turn)) * Solids.Basis(default, -Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), draw), 0, -12, roll);

    /// <summary>In a leaning frame: draws flat outlines across the thing, x to its right and y along it.</summary>
    public static void Across(this Mesh m, Action draw) => m.With(Solids.Basis(default, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitX), draw);

    private static float Rad(float degrees) => degrees * MathF.PI / 180;
}
