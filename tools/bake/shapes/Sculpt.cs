/*
 * Builds smooth meshes from functions that are negative inside a body and positive outside. Egg
 * and Rod measure single shapes, Melt and Carve combine them, and the resulting function goes to
 * Skin. Skin samples it on a Grid, sets one point in each cell the surface crosses, and joins the
 * points of neighbouring cells into faces.
 */
namespace Bake;

/// <summary>Soft bodies: distance functions that melt into each other, turned into a smooth mesh (surface nets).</summary>
public static class Sculpt
{
    public static float Egg(Vector3 p, Vector3 c, Vector3 r)
    {
        var q = (p - c) / r; float k0 = q.Length(), k1 = (q / r).Length();
        // At the centre k0 and k1 are both zero and the quotient would be undefined, so the depth
        // is given directly.
        return k1 < 1e-6f ? -Math.Min(r.X, Math.Min(r.Y, r.Z)) : k0 * (k0 - 1) / k1;
    }

    /// <summary>
    /// Measures to the nearest point of the axis, less a radius blended from ra to rb. The ends
    /// must differ, as their squared distance is a divisor.
    /// </summary>
    public static float Rod(Vector3 p, Vector3 a, Vector3 b, float ra, float rb)
    {
        Vector3 pa = p - a, ba = b - a; float h = Math.Clamp(Vector3.Dot(pa, ba) / Vector3.Dot(ba, ba), 0, 1);
        return (pa - ba * h).Length() - (ra + (rb - ra) * h);
    }

    /// <summary>
    /// Smooth minimum; k must be above zero. Where a and b differ by k or more it is the plain
    /// minimum; where they are equal it lies k / 4 lower, which fills the seam.
    /// </summary>
    public static float Melt(float a, float b, float k)
    {
        float h = Math.Max(k - MathF.Abs(a - b), 0) / k;
        return Math.Min(a, b) - h * h * k / 4;
    }

    /// <summary>
    /// Takes b out of a: apart from the rounding it is the larger of a and -b.
    /// </summary>
    public static float Carve(float a, float b, float k) => -Melt(-a, b, k);

    /// <summary>Meshes the zero surface of <paramref name="f"/> in a box, <paramref name="n"/> cells along its longest side.</summary>
    /// <param name="even">Whether <paramref name="f"/> grows about as fast as the distance, so that empty room can be crossed in long steps.</param>
    public static void Skin(this Mesh m, Func<Vector3, float> f, Vector3 lo, Vector3 hi, int n, Material mat,
        Func<Vector3, float>? tint = null, bool even = false)
    {
        var size = hi - lo;
        float cell = Math.Max(size.X, Math.Max(size.Y, size.Z)) / n;
        // One sample more than cells, and one for the part cut off by the cast: a box of 2 by 1 by
        // 1 with n = 16 has cells of 0.125 and 18 by 10 by 10 samples.
        var grid = new Grid((int)(size.X / cell) + 2, (int)(size.Y / cell) + 2, (int)(size.Z / cell) + 2);
        // Slices run at the same time. Each writes only its own part of Value, but f must bear
        // being called from several threads.
        Parallel.For(0, grid.Z, z =>
        {
            for (int y = 0; y < grid.Y; y++)
                for (int x = 0; x < grid.X; x++)
                {
                    float d = grid.Value[grid.At(x, y, z)] = f(lo + new Vector3(x, y, z) * cell);
                    // Copies d over the next samples, staying well short of the surface so that no
                    // sign is wrong. With d = 1 and cell = 0.125, two samples are filled without
                    // calling f.
                    for (int far = even ? (int)(MathF.Abs(d) * 0.45f / cell) - 1 : 0; far > 0 && x < grid.X - 1; far--) grid.Value[grid.At(++x, y, z)] = d;
                }
        });

        // One point in every cell that the surface passes through.
        var points = new Dictionary<int, (Vector3 Place, Vector3 Normal)>();
        for (int z = 0; z < grid.Z - 1; z++)
            for (int y = 0; y < grid.Y - 1; y++)
                for (int x = 0; x < grid.X - 1; x++)
                {
                    if (grid.Crossing(x, y, z) is not { } within) continue;
                    var p = lo + (new Vector3(x, y, z) + within) * cell;
                    points[grid.At(x, y, z)] = (p, Slope(f, p, cell * 0.5f));
                }

        void Face(int a, int b, int c, int d)
        {
            if (!points.TryGetValue(a, out var pa) || !points.TryGetValue(b, out var pb) || !points.TryGetValue(c, out var pc)
                || !points.TryGetValue(d, out var pd))
                return;
            float t = tint?.Invoke((pa.Place + pc.Place) / 2) ?? 0.5f;
            m.Smooth(pa.Place, pb.Place, pc.Place, pa.Normal, pb.Normal, pc.Normal, mat, t);
            m.Smooth(pa.Place, pc.Place, pd.Place, pa.Normal, pc.Normal, pd.Normal, mat, t);
        }
        // Four cells around every edge that changes sign make a face.
        for (int z = 1; z < grid.Z - 1; z++)
            for (int y = 1; y < grid.Y - 1; y++)
                for (int x = 1; x < grid.X - 1; x++)
                {
                    // Looks back one cell, hence the loops from 1; the surface should keep at
                    // least a cell away from the low sides of the box or it stays open there.
                    int here = grid.At(x, y, z), left = grid.At(x - 1, y, z), back = grid.At(x, y - 1, z), below = grid.At(x, y, z - 1);
                    bool inside = grid.Value[here] < 0;
                    if (inside != grid.Value[grid.At(x + 1, y, z)] < 0) Face(here, back, grid.At(x, y - 1, z - 1), below);
                    if (inside != grid.Value[grid.At(x, y + 1, z)] < 0) Face(here, left, grid.At(x - 1, y, z - 1), below);
                    if (inside != grid.Value[grid.At(x, y, z + 1)] < 0) Face(here, left, grid.At(x - 1, y - 1, z), back);
                }
    }

    /// <summary>
    /// Central differences, pointing to where f grows, that is outward; the length is left as it
    /// comes.
    /// </summary>
    private static Vector3 Slope(Func<Vector3, float> f, Vector3 p, float h)
    {
        Vector3 x = new(h, 0, 0), y = new(0, h, 0), z = new(0, 0, h);
        return new(f(p + x) - f(p - x), f(p + y) - f(p - y), f(p + z) - f(p - z));
    }

    private sealed record Grid(int X, int Y, int Z)
    {
        public readonly float[] Value = new float[X * Y * Z];

        public int At(int x, int y, int z) => (z * Y + y) * X + x;

        /// <summary>The middle of the places where the surface cuts the cell's twelve edges, if it does.</summary>
        public Vector3? Crossing(int x, int y, int z)
        {
            var sum = Vector3.Zero;
            int count = 0;
            for (int edge = 0; edge < 12; edge++)
            {
                // Numbers the edges by direction and corner: edge 6 gives axis 1, u = 0, v = 1,
                // and runs from (0, 0, 1) to (0, 1, 1).
                int axis = edge / 4, u = edge & 1, v = edge >> 1 & 1;
                Vector3 a = axis == 0 ? new(0, u, v) : axis == 1 ? new(u, 0, v) : new(u, v, 0), b = a;
                b[axis] = 1;
                float from = Value[At(x + (int)a.X, y + (int)a.Y, z + (int)a.Z)], to = Value[At(x + (int)b.X, y + (int)b.Y, z + (int)b.Z)];
                // Zero counts as outside. Past this line the signs differ, so the divisor is not
                // zero: from = -1 and to = 3 cut the edge at 0.25.
                if (from < 0 == to < 0) continue;
                sum += Vector3.Lerp(a, b, from / (from - to));
                count++;
            }
            return count == 0 ? null : sum / count;
        }
    }
}
