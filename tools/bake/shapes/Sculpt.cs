namespace Bake;

/// <summary>Soft bodies: distance functions that melt into each other, turned into a smooth mesh (surface nets).</summary>
public static class Sculpt
{
    public static float Egg(Vector3 p, Vector3 c, Vector3 r)
    {
        var q = (p - c) / r; float k0 = q.Length(), k1 = (q / r).Length();
        return k1 < 1e-6f ? -Math.Min(r.X, Math.Min(r.Y, r.Z)) : k0 * (k0 - 1) / k1;
    }

    public static float Rod(Vector3 p, Vector3 a, Vector3 b, float ra, float rb)
    {
        Vector3 pa = p - a, ba = b - a; float h = Math.Clamp(Vector3.Dot(pa, ba) / Vector3.Dot(ba, ba), 0, 1);
        return (pa - ba * h).Length() - (ra + (rb - ra) * h);
    }

    public static float Melt(float a, float b, float k)
    {
        float h = Math.Max(k - MathF.Abs(a - b), 0) / k;
        return Math.Min(a, b) - h * h * k / 4;
    }

    public static float Carve(float a, float b, float k) => -Melt(-a, b, k);

    /// <summary>Meshes the zero surface of <paramref name="f"/> in a box, <paramref name="n"/> cells along its longest side.</summary>
    public static void Skin(this Mesh m, Func<Vector3, float> f, Vector3 lo, Vector3 hi, int n, Material mat, Func<Vector3, float>? tint = null)
    {
        var size = hi - lo; float cell = Math.Max(size.X, Math.Max(size.Y, size.Z)) / n;
        int nx = (int)(size.X / cell) + 2, ny = (int)(size.Y / cell) + 2, nz = (int)(size.Z / cell) + 2;
        var d = new float[nx * ny * nz];
        int Id(int x, int y, int z) => (z * ny + y) * nx + x;
        Parallel.For(0, nz, z => { for (int y = 0; y < ny; y++) for (int x = 0; x < nx; x++) d[Id(x, y, z)] = f(lo + new Vector3(x, y, z) * cell); });
        var pos = new Dictionary<int, (Vector3 P, Vector3 N)>();
        for (int z = 0; z < nz - 1; z++)
            for (int y = 0; y < ny - 1; y++)
                for (int x = 0; x < nx - 1; x++)
                {
                    Vector3 sum = default; int cnt = 0;
                    for (int e = 0; e < 12; e++)
                    {
                        int ax = e / 4, b1 = e & 1, b2 = e >> 1 & 1;
                        var a = ax == 0 ? (0, b1, b2) : ax == 1 ? (b1, 0, b2) : (b1, b2, 0); var b = ax == 0 ? (1, b1, b2) : ax == 1 ? (b1, 1, b2) : (b1, b2, 1);
                        float da = d[Id(x + a.Item1, y + a.Item2, z + a.Item3)], db = d[Id(x + b.Item1, y + b.Item2, z + b.Item3)];
                        if (da < 0 == db < 0) continue;
                        float t = da / (da - db); var va = new Vector3(a.Item1, a.Item2, a.Item3); var vb = new Vector3(b.Item1, b.Item2, b.Item3);
                        sum += va + (vb - va) * t; cnt++;
                    }
                    if (cnt == 0) continue;
                    var p = lo + (new Vector3(x, y, z) + sum / cnt) * cell; float h = cell * 0.5f;
                    var g = new Vector3(f(p + new Vector3(h, 0, 0)) - f(p - new Vector3(h, 0, 0)), f(p + new Vector3(0, h, 0)) - f(p - new Vector3(0, h, 0)), f(p + new Vector3(0, 0, h)) - f(p - new Vector3(0, 0, h)));
                    pos[Id(x, y, z)] = (p, g);
                }
        void Face(int a, int b, int c, int e)
        {
            if (!pos.TryGetValue(a, out var A) || !pos.TryGetValue(b, out var B) || !pos.TryGetValue(c, out var C) || !pos.TryGetValue(e, out var E)) return;
            float t = tint?.Invoke((A.P + C.P) / 2) ?? 0.5f;
            m.Smooth(A.P, B.P, C.P, A.N, B.N, C.N, mat, t); m.Smooth(A.P, C.P, E.P, A.N, C.N, E.N, mat, t);
        }
        for (int z = 1; z < nz - 1; z++)
            for (int y = 1; y < ny - 1; y++)
                for (int x = 1; x < nx - 1; x++)
                {
                    bool s = d[Id(x, y, z)] < 0;
                    if (s != d[Id(x + 1, y, z)] < 0) Face(Id(x, y, z), Id(x, y - 1, z), Id(x, y - 1, z - 1), Id(x, y, z - 1));
                    if (s != d[Id(x, y + 1, z)] < 0) Face(Id(x, y, z), Id(x - 1, y, z), Id(x - 1, y, z - 1), Id(x, y, z - 1));
                    if (s != d[Id(x, y, z + 1)] < 0) Face(Id(x, y, z), Id(x - 1, y, z), Id(x - 1, y - 1, z), Id(x, y - 1, z));
                }
    }
}
