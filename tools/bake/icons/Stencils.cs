/*
 * Builds closed outlines as arrays of corners around the origin and turns them into solid plates
 * on a Mesh. Disc, Star and Gear go through Polar, which walks once round the circle and asks a
 * function for each radius, while the fixed shapes are made once, when the class is initialised.
 * Token joins the last corner to the first, so an outline need not repeat its start. The fixed
 * arrays are shared by their users, so whoever wants another size takes a copy through Scaled.
 */
namespace Bake;

/// <summary>Flat outlines, star-shaped about the origin, and the bevelled plates cut from them.</summary>
public static class Stencils
{
    /// <summary>Cuts an outline from sheet: straight sides, then a bevel up to a smaller face that may swell.</summary>
    public static void Token(this Mesh m, ReadOnlySpan<Vector2> pts, float thick, Material mat, float tint = 0.5f, float bevel = 0.14f, float swell = 0)
    {
        int n = pts.Length;
        // A flat face of metal would throw back one single light all over.
        var face = mat.Metal > 0 ? mat with { Metal = 0.1f, Gloss = 0.1f, Grain = new(2.2f), GrainAmount = 0.3f } : mat;
        float faceTint = mat.Metal > 0 ? tint - 0.9f : tint;
        for (int i = 0; i < n; i++)
        {
            // Each edge yields its own wall, bevel and two triangles that meet on the z axis,
            // which is why an outline has to lie around the origin.
            Vector2 a = pts[i], b = pts[(i + 1) % n];
            Vector3 At(Vector2 p, float k, float z) => new(p * k, z);
            // With thick 0.1 the wall runs from -0.05 to 0.02 and the bevel takes the last 0.03.
            // The bevel is a share of the distance from the origin: at 0.14 a corner 0.5 out moves
            // in by 0.07.
            float half = thick / 2, step = thick * 0.3f;
            m.Quad(At(a, 1, -half), At(b, 1, -half), At(b, 1, half - step), At(a, 1, half - step), mat, tint);
            m.Quad(At(a, 1, half - step), At(b, 1, half - step), At(b, 1 - bevel, half), At(a, 1 - bevel, half), mat, tint);
            m.Flat(At(a, 1 - bevel, half), At(b, 1 - bevel, half), new(0, 0, half + swell), face, faceTint);
            m.Flat(At(a, 1, -half), At(b, 1, -half), new(0, 0, -half), mat, tint);
        }
    }

    /// <summary>
    /// A ky of 0 means the same factor as k, so a height of zero cannot be asked for.
    /// </summary>
    public static Vector2[] Scaled(this Vector2[] pts, float k, float ky = 0) => [.. pts.Select(p => new Vector2(p.X * k, p.Y * (ky == 0 ? k : ky)))];

    /// <summary>
    /// Starts at the top and turns counter-clockwise; radius is given the share of the turn done,
    /// from 0 up to but not including 1.
    /// </summary>
    private static Vector2[] Polar(int n, Func<float, float> radius, float start = MathF.PI / 2)
    {
        var p = new Vector2[n];
        for (int i = 0; i < n; i++) { float a = start + i * MathF.Tau / n; p[i] = new Vector2(MathF.Cos(a), MathF.Sin(a)) * radius(i / (float)n); }
        return p;
    }

    public static Vector2[] Disc(float r = 0.5f, int n = 28) => Polar(n, _ => r);
    /// <summary>
    /// Share times corner count gives the index back, and rounding absorbs the float error before
    /// the parity test. Five points make ten corners, 36 degrees apart.
    /// </summary>
    public static Vector2[] Star(int points = 5, float r = 0.5f, float inner = 0.24f) =>
        Polar(points * 2, u => (int)MathF.Round(u * points * 2) % 2 == 0 ? r : inner);

    /// <summary>
    /// Four corners make a tooth: 0 and 1 lie on r, 2 and 3 on root.
    /// </summary>
    public static Vector2[] Gear(int teeth = 8, float r = 0.5f, float root = 0.39f) =>
        Polar(teeth * 4, u => ((int)MathF.Round(u * teeth * 4) & 3) is 0 or 1 ? r : root);

    public static readonly Vector2[] Heart = [.. Enumerable.Range(0, 32).Select(i =>
    {
        float a = i * MathF.Tau / 32, s = MathF.Sin(a);
        return new Vector2(s * s * s * 0.5f, (13 * MathF.Cos(a) - 5 * MathF.Cos(2 * a) - 2 * MathF.Cos(3 * a) - MathF.Cos(4 * a)) / 32 + 0.04f);
    })];

    public static readonly Vector2[] Drop = [.. Enumerable.Range(0, 28).Select(i =>
    {
        // a / 2 stays below pi, so Pow gets no negative base. The factor is 0 at the top, which
        // makes the point there.
        float a = i * MathF.Tau / 28, k = MathF.Pow(MathF.Sin(a / 2), 1.4f);
        return new Vector2(-MathF.Sin(a) * k * 0.36f, MathF.Cos(a) * 0.5f - 0.06f);
    })];

    public static readonly Vector2[] Flame = [new(0.02f, 0.56f), new(-0.07f, 0.32f), new(-0.2f, 0.2f), new(-0.23f, 0.33f), new(-0.34f, 0.04f),
        new(-0.33f, -0.2f), new(-0.18f, -0.4f), new(0, -0.45f),
        new(0.19f, -0.39f), new(0.33f, -0.2f), new(0.32f, 0.02f), new(0.24f, 0.24f), new(0.17f, 0.14f), new(0.11f, 0.36f)];

    public static readonly Vector2[] Shield =
        [new(0, 0.46f), new(-0.2f, 0.4f), new(-0.4f, 0.42f), new(-0.42f, 0.1f), new(-0.36f, -0.16f), new(-0.2f, -0.38f), new(0, -0.52f),
        new(0.2f, -0.38f), new(0.36f, -0.16f), new(0.42f, 0.1f), new(0.4f, 0.42f), new(0.2f, 0.4f)];

    public static readonly Vector2[] Leaf = [new(0, 0.55f), new(-0.14f, 0.36f), new(-0.24f, 0.1f), new(-0.22f, -0.16f), new(-0.1f, -0.4f), new(0, -0.5f),
        new(0.1f, -0.4f), new(0.22f, -0.16f), new(0.24f, 0.1f), new(0.14f, 0.36f)];

    /// <summary>A thick arrow that points up.</summary>
    public static readonly Vector2[] Arrow =
        [new(0, 0.5f), new(-0.42f, 0.06f), new(-0.19f, 0.06f), new(-0.19f, -0.45f), new(0.19f, -0.45f), new(0.19f, 0.06f), new(0.42f, 0.06f)];

    public static readonly Vector2[] Diamond = [new(0, 0.5f), new(-0.36f, 0), new(0, -0.5f), new(0.36f, 0)];

    public static Vector2[] Rounded(float w, float h, float r, int n = 4)
    {
        var p = new List<Vector2>();
        for (int q = 0; q < 4; q++)
            for (int i = 0; i <= n; i++)
            {
                // Each corner is a quarter circle of n + 1 points, and the straight sides arise
                // between one quarter's last point and the next one's first. n must be at least 1,
                // and r at most half the shorter side, or the centres cross over.
                float a = (q + i / (float)n) * MathF.PI / 2;
                p.Add(new((q is 0 or 3 ? 1 : -1) * (w / 2 - r) + MathF.Cos(a) * r, (q is 0 or 1 ? 1 : -1) * (h / 2 - r) + MathF.Sin(a) * r));
            }
        return [.. p];
    }
}
