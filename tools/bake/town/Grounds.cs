/*
 * Extends Mesh with the ground and borders that buildings stand in. The methods keep no state of
 * their own but draw sizes and shades from the mesh's random generator, so the number and order of
 * calls shape what comes after them.
 */
namespace Bake;

/// <summary>What lies around a building: trodden earth, flagstones, steps, palisades.</summary>
public static class Grounds
{
    private static readonly Material Trodden = Palette.Soil with { Melt = 0.013f };

    /// <summary>Trodden earth that melts into any ground, and on it irregular flagstones.</summary>
    public static void Yard(this Mesh m, float sx, float sy, Material? stones = null, float cover = 1)
    {
        const int n = 40;
        Vector3 P(int i, float k, float z)
        {
            float a = i * MathF.Tau / n, c = MathF.Cos(a), s = MathF.Sin(a);
            // The fourth powers make a rounded square: the factor is 1 on the axes and about 1.19
            // on the diagonals. The noise is read from c and s, not from the angle, so the outline
            // closes without a seam.
            float q = MathF.Pow(c * c * c * c + s * s * s * s, -0.25f) * k * (0.94f + 0.16f * Noise.Value(new(c * 3 + 9, s * 3, 0)));
            return new(c * q * sx / 2, s * q * sy / 2, z);
        }
        for (int i = 0; i < n; i++)
        {
            m.Quad(P(i, 1.16f, 0), P(i + 1, 1.16f, 0), P(i + 1, 0.9f, 0.016f), P(i, 0.9f, 0.016f), Trodden);
            m.Flat(new(0, 0, 0.016f), P(i, 0.9f, 0.016f), P(i + 1, 0.9f, 0.016f), Trodden);
        }
        for (float u = -sx / 2; u <= sx / 2; u += 0.19f)
            for (float v = -sy / 2; v <= sy / 2; v += 0.19f)
            {
                float edge = Math.Max(MathF.Abs(u) / sx, MathF.Abs(v) / sy) * 2;
                // Up to edge 0.72 the first test drops no stone; at the rim, edge 1, its threshold
                // is 0.616, so the paving frays outward. The second test thins the whole yard by
                // cover.
                if (m.Rng.Next() < (edge - 0.72f) * 2.2f || m.Rng.Next() > cover) continue;
                float s = m.Rng.Range(0.15f, 0.2f), t = m.Rng.Range(0.25f, 0.9f), h = m.Rng.Range(0.018f, 0.032f);
                m.At(u + m.Rng.Jitter(0.015f), v + m.Rng.Jitter(0.015f), 0,
                    () => m.Block(0, 0, -0.02f, s, s * 0.95f, h + 0.02f, stones ?? Palette.Path, 0.014f, t), m.Rng.Jitter(9));
            }
    }

    /// <summary>Broad steps that climb toward -x (use inside At to turn them).</summary>
    public static void Steps(this Mesh m, float x, float y, float width, int count, Material mat, float rise = 0.06f)
    {
        for (int i = 0; i < count; i++)
            m.Block(x - i * 0.1f, y, 0, 0.12f, width, rise * (i + 1), mat, 0.012f, m.Rng.Range(0.5f, 0.85f));
    }

    /// <summary>Sharpened logs side by side.</summary>
    public static void Palisade(this Mesh m, Vector2 a, Vector2 b, float h = 0.5f, float thick = 0.09f)
    {
        // At least one interval, so that i / n below is never 0 / 0 when both ends coincide. A
        // length of 2.9 with logs of 0.1 gives 30 intervals and 31 logs.
        int n = Math.Max(1, (int)((b - a).Length() / (thick * 0.95f)));
        for (int i = 0; i <= n; i++)
        {
            var p = Vector2.Lerp(a, b, i / (float)n);
            float top = h + m.Rng.Jitter(0.03f), t = m.Rng.Range(0.25f, 0.85f);
            m.At(p.X, p.Y, 0, () => m.Lathe([(thick * 0.52f, 0), (thick * 0.5f, top), (0.004f, top + thick * 1.1f)], Palette.Wood, 8, true, t));
        }
    }

    /// <summary>Low hedge or flower bed along a line.</summary>
    public static void Hedge(this Mesh m, Vector2 a, Vector2 b, float s = 0.1f)
    {
        int n = Math.Max(1, (int)((b - a).Length() / (s * 1.4f)));
        for (int i = 0; i <= n; i++)
        {
            var p = Vector2.Lerp(a, b, i / (float)n);
            m.Bush(p.X, p.Y, s * m.Rng.Range(0.9f, 1.15f));
        }
    }
}
