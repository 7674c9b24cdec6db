namespace Bake;

/// <summary>A feather: a flat tapering strand along a bent line.</summary>
public static class Tufts
{
    /// <param name="line">Points from root to tip.</param>
    /// <param name="outward">The side that lies on top.</param>
    /// <param name="r">Half its width at the root.</param>
    private static void Tuft(this Mesh m, ReadOnlySpan<Vector3> line, Vector3 outward, float r, Material mat, float tint)
    {
        const int sides = 4;
        const float full = 0.35f; // how far along it keeps its width before it runs out into a point
        Span<Vector3> ring = stackalloc Vector3[sides], next = stackalloc Vector3[sides], n0 = stackalloc Vector3[sides], n1 = stackalloc Vector3[sides];
        for (int i = 0; i < line.Length; i++)
        {
            var t = Vector3.Normalize(line[Math.Min(i + 1, line.Length - 1)] - line[Math.Max(i - 1, 0)]);
            var up = outward - t * Vector3.Dot(outward, t);
            up = up.LengthSquared() < 1e-6f ? Vector3.UnitZ : Vector3.Normalize(up);
            var side = Vector3.Cross(t, up);
            float u = i / (line.Length - 1f), left = (1 - u) / (1 - full),
                k = r * MathF.Sqrt(Math.Min(1, 0.1f + u * 6)) * (left < 1 ? MathF.Sqrt(left * (2 - left)) : 1);
            for (int s = 0; s < sides; s++)
            {
                float a = s * MathF.Tau / sides;
                n1[s] = side * (MathF.Cos(a) * 0.6f) + up * MathF.Sin(a);
                next[s] = line[i] + side * (MathF.Cos(a) * k) + up * (MathF.Sin(a) * k * 0.45f);
            }
            if (i > 0)
                for (int s = 0; s < sides; s++)
                {
                    int q = (s + 1) % sides;
                    m.Smooth(ring[s], ring[q], next[q], n0[s], n0[q], n1[q], mat, tint);
                    m.Smooth(ring[s], next[q], next[s], n0[s], n1[q], n1[s], mat, tint);
                }
            next.CopyTo(ring);
            n1.CopyTo(n0);
        }
    }

    /// <summary>A strand that leaves straight, bows by <paramref name="bow"/> and ends at <paramref name="b"/>.</summary>
    public static void Tuft(this Mesh m, Vector3 a, Vector3 b, Vector3 bow, Vector3 outward, float r, Material mat, float tint)
    {
        Span<Vector3> p = stackalloc Vector3[6];
        for (int i = 0; i < 6; i++) { float u = i / 5f; p[i] = Vector3.Lerp(a, b, u) + bow * (4 * u * (1 - u)); }
        m.Tuft(p, outward, r, mat, tint);
    }
}
