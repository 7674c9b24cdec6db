namespace Bake;

/// <summary>What faces and clothes are dressed with: sheets over two parameters, thick tapering locks, and fur made of them.</summary>
public static class Strands
{
    /// <summary>A smooth sheet over u and v from 0 to 1.</summary>
    public static void Sheet(this Mesh m, Func<float, float, Vector3> at, int across, int along, Material mat, Func<float, float, float>? tint = null)
    {
        var points = new Vector3[across + 1, along + 1];
        for (int i = 0; i <= across; i++)
            for (int k = 0; k <= along; k++) points[i, k] = at(i / (float)across, k / (float)along);
        Vector3 Normal(int i, int k)
        {
            // Where a sheet begins in one point, its neighbours tell which way it faces.
            int wide = k == 0 && points[0, 0] == points[across / 2, 0] ? 1 : k;
            return Vector3.Cross(points[Math.Min(i + 1, across), wide] - points[Math.Max(i - 1, 0), wide],
                points[i, Math.Min(k + 1, along)] - points[i, Math.Max(k - 1, 0)]);
        }
        for (int i = 0; i < across; i++)
            for (int k = 0; k < along; k++)
            {
                Vector3 a = points[i, k], b = points[i + 1, k], c = points[i + 1, k + 1], d = points[i, k + 1];
                Vector3 na = Normal(i, k), nb = Normal(i + 1, k), nc = Normal(i + 1, k + 1), nd = Normal(i, k + 1);
                float t = tint?.Invoke((i + 0.5f) / across, (k + 0.5f) / along) ?? 0.5f;
                m.Smooth(a, b, c, na, nb, nc, mat, t);
                m.Smooth(a, c, d, na, nc, nd, mat, t);
            }
    }

    /// <summary>A lock of hair: a flat strand through <paramref name="way"/>, round at its root and pointed at its end.</summary>
    /// <param name="wide">Half its width where it is widest.</param>
    /// <param name="full">How far along it is widest.</param>
    /// <param name="grooves">How deep the comb has left its marks.</param>
    /// <param name="roots">How much darker it is where it begins.</param>
    public static void Lock(this Mesh m, ReadOnlySpan<Vector3> way, float wide, Material mat, float tint = 0.5f, float full = 0.35f,
        float grooves = 0.3f, float thick = 0.42f, float roots = 0)
    {
        // Small ones need fewer faces, and nobody sees the underside.
        int sides = wide < 0.06f ? 6 : 11, steps = wide < 0.042f ? 4 : wide < 0.06f ? 6 : Math.Max(13, 3 * way.Length);
        float under = thick > 0.6f ? 1.2f : 0.4f;
        var line = new Vector3[steps + 1];
        for (int i = 0; i <= steps; i++) line[i] = Along(way, i / (float)steps);
        Span<Vector3> ring = stackalloc Vector3[sides], next = stackalloc Vector3[sides], n0 = stackalloc Vector3[sides], n1 = stackalloc Vector3[sides];
        for (int i = 0; i <= steps; i++)
        {
            float u = i / (float)steps, k = wide * (u < full
                ? MathF.Sqrt(1 - MathF.Pow(1 - u / full, 2) * 0.85f) : MathF.Pow(1 - MathF.Pow((u - full) / (1 - full), 2), 0.8f));
            var t = Vector3.Normalize(line[Math.Min(i + 1, steps)] - line[Math.Max(i - 1, 0)]);
            var up = Outward(line[i]);
            up = Vector3.Normalize(up - t * Vector3.Dot(up, t));
            var side = Vector3.Cross(t, up);
            for (int s = 0; s < sides; s++)
            {
                float a = s * (MathF.PI + 2 * under) / (sides - 1) - under, turned = a + grooves * MathF.Sin(a * 6 + tint * 9);
                next[s] = line[i] + (side * MathF.Cos(a) + up * (MathF.Sin(a) * thick)) * k;
                n1[s] = side * (MathF.Cos(turned) * thick) + up * MathF.Sin(turned) - t * (0.25f * (0.5f - u));
            }
            float tone = tint - roots * MathF.Pow(1 - u, 2);
            for (int s = 0; i > 0 && s < sides - 1; s++)
            {
                int q = s + 1;
                m.Smooth(ring[s], ring[q], next[q], n0[s], n0[q], n1[q], mat, tone);
                m.Smooth(ring[s], next[q], next[s], n0[s], n1[q], n1[s], mat, tone);
            }
            next.CopyTo(ring);
            n1.CopyTo(n0);
        }
    }

    /// <summary>A lock that winds around its own way like a spring and grows thin toward its end.</summary>
    /// <param name="wide">How far it reaches from its way.</param>
    public static void Ringlet(this Mesh m, ReadOnlySpan<Vector3> way, float wide, float turns, Material mat, float tint, float roots)
    {
        const int sides = 6, each = 6;
        int steps = (int)(turns * each);
        Span<Vector3> ring = stackalloc Vector3[sides + 1], next = stackalloc Vector3[sides + 1], n0 = stackalloc Vector3[sides + 1],
            n1 = stackalloc Vector3[sides + 1];
        for (int i = 0; i <= steps; i++)
        {
            float u = i / (float)steps, k = wide * MathF.Min(1, 0.5f + u * 3) * MathF.Pow(1 - u * u * u, 0.6f), wound = tint * 40 + i * MathF.Tau / each;
            var p = Along(way, u);
            var t = Vector3.Normalize(Along(way, Math.Min(1, u + 0.05f)) - Along(way, Math.Max(0, u - 0.05f)));
            var side = Vector3.Normalize(Vector3.Cross(t, Outward(p)));
            var up = Vector3.Cross(side, t);
            p += (side * MathF.Cos(wound) + up * MathF.Sin(wound)) * (k * 0.42f);
            for (int s = 0; s <= sides; s++)
            {
                float a = s * MathF.Tau / sides;
                n1[s] = side * MathF.Cos(a) + up * MathF.Sin(a);
                next[s] = p + n1[s] * (k * 0.62f);
                // Its bends catch the light one by one.
                n1[s] -= t * (0.75f * MathF.Sin(wound - a));
            }
            float tone = tint - roots * MathF.Pow(1 - u, 2);
            for (int s = 0; i > 0 && s < sides; s++)
            {
                m.Smooth(ring[s], ring[s + 1], next[s + 1], n0[s], n0[s + 1], n1[s + 1], mat, tone);
                m.Smooth(ring[s], next[s + 1], next[s], n0[s], n1[s + 1], n1[s], mat, tone);
            }
            next.CopyTo(ring);
            n1.CopyTo(n0);
        }
    }

    private static readonly Material s_white = new("#b8a8b2", "#efe4d8", "#fffbf2") { GrainAmount = 0.02f };

    /// <summary>A soft white roll of tufts that lean out and down, with a few black tails among them.</summary>
    public static void Fur(this Mesh m, Func<float, Vector3> way, int tufts)
    {
        tufts = tufts * 8 / 5;
        for (int i = 0; i < tufts; i++)
        {
            float around = (i / (float)tufts * 2 - 0.9f) * 1.5f;
            var ring = way(i * 0.618034f % 1);
            var away = Vector3.Normalize(new Vector3(ring.X, ring.Y + 0.2f, 0));
            var up = away * MathF.Cos(around) + new Vector3(0, 0, MathF.Sin(around));
            var p = ring + up * 0.13f;
            var lean = away * 0.1f + new Vector3(m.Rng.Jitter(0.04f), m.Rng.Jitter(0.03f), -0.12f);
            bool tail = i % 43 == 13;
            m.Lock([p, p + up * 0.05f + lean * 0.5f, p + up * 0.05f + lean * 1.2f, p + lean * (tail ? 2.4f : 1.9f)],
                tail ? 0.05f : m.Rng.Range(0.031f, 0.041f), tail ? Palette.DarkGap : s_white, m.Rng.Range(0.55f, 0.85f), 0.35f, 0.2f, 0.6f);
        }
    }

    /// <summary>Away from the middle of the skull, and below it from the axis of the neck.</summary>
    private static Vector3 Outward(Vector3 p) => p - new Vector3(0, -0.05f, Math.Min(p.Z, 0.3f));

    /// <summary>A smooth curve through all points.</summary>
    private static Vector3 Along(ReadOnlySpan<Vector3> way, float u)
    {
        float at = u * (way.Length - 1);
        int i = Math.Min((int)at, way.Length - 2);
        float t = at - i;
        Vector3 b = way[i], c = way[i + 1], a = i > 0 ? way[i - 1] : b * 2 - c, d = i + 2 < way.Length ? way[i + 2] : c * 2 - b;
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
    }
}
