namespace Bake;

/// <summary>Hair that is more than combed: curls, a bun, plaits, and the little that is left to the bald.</summary>
public sealed partial class Locks
{
    /// <summary>Ringlets that spring from the scalp and fall away from the face; a man's are short and close to the head.</summary>
    private void Curls(Mesh m)
    {
        int count = look.Woman ? 270 : 330;
        for (int i = 0; i < count; i++)
        {
            var d = Spread(i, count, look.Woman ? 1.6f : 1.45f);
            var root = Middle + d * Skull;
            // Nobody sees the back of the head.
            if (Hairline(root) < 0.01f || _covered && root.Z > 0.74f || d.Y < (look.Woman ? -0.6f : -0.4f)) continue;
            // A crown or a band holds them down.
            float free = look.Hat == Hat.None ? 1 : Math.Clamp((MathF.Abs(root.Z - 0.7f) - 0.1f) * 3, 0.2f, 1);
            if (look.Woman)
            {
                float length = (0.5f + 0.5f * Math.Max(0, 0.1f - d.Y)) * m.Rng.Range(0.8f, 1.2f) * (look.Hat != Hat.None && d.Z > 0.5f ? 0.35f : 1);
                m.Ringlet(Spring(m, root, d, length, m.Rng.Range(0.12f, 0.24f), free), m.Rng.Range(0.08f, 0.105f), 1 + length * 6, _mat,
                    m.Rng.Range(0.35f, 0.75f), 0.9f);
            }
            else
                m.Ringlet(Spring(m, root, d, m.Rng.Range(0.13f, 0.19f), m.Rng.Range(0.05f, 0.1f), free), m.Rng.Range(0.055f, 0.07f), 2.5f, _mat,
                    m.Rng.Range(0.35f, 0.75f), 0.9f);
        }
        if (look.Woman) Nape(m);
    }

    /// <summary>A ringlet's way: up from the scalp, then aside and down.</summary>
    /// <param name="free">0 where something lies on it, to 1.</param>
    private static Vector3[] Spring(Mesh m, Vector3 root, Vector3 d, float length, float stand, float free)
    {
        float front = Math.Max(0, d.Y), aside = d.X + m.Rng.Jitter(0.3f) >= 0 ? 0.75f * front : -0.75f * front;
        var fall = new Vector3(d.X * 0.35f + aside, d.Y * 0.25f, -0.75f + 0.45f * front);
        // On top they lie every way, and none grows into the head.
        fall += new Vector3(m.Rng.Jitter(1), m.Rng.Jitter(0.8f), 0) * Math.Max(0, d.Z - 0.3f);
        fall -= d * Math.Min(0, Vector3.Dot(fall, d));
        Vector3 At(float u) => root + d * ((stand + 0.1f * MathF.Sin(u * 2.8f)) * free) + fall * (length * u)
            - new Vector3(0, 0, length * 0.3f * u * u * (1 - Math.Max(0, d.Z)));
        return [root, At(0), At(0.33f), At(0.67f), At(1)];
    }

    /// <summary>What of a woman's curls hangs behind her jaw.</summary>
    private void Nape(Mesh m)
    {
        for (int i = 0; i < 20; i++)
        {
            float x = (i - 9.5f) * 0.085f, low = -0.9f + 0.12f * x * x + m.Rng.Jitter(0.07f), y = 0.08f - 0.15f * x * x;
            m.Ringlet([new(x * 0.9f, y - 0.1f, 0), new(x, y, -0.25f), new(x * 1.05f, y + 0.02f, (low - 0.25f) / 2), new(x * 1.02f, y, low)],
                m.Rng.Range(0.08f, 0.1f), 5, _mat, m.Rng.Range(0.2f, 0.5f), 0.5f);
        }
    }

    private void Bun(Mesh m)
    {
        var c = new Vector3(0, -0.34f, 1.24f);
        m.Ball(c, new(0.27f, 0.25f, 0.23f), _mat, 24, 0.3f);
        for (int i = 0; i < 9; i++)
        {
            float a = i * 0.7f;
            Vector3 P(float w) => c + new Vector3(MathF.Cos(a) * MathF.Sin(w), MathF.Sin(a) * MathF.Sin(w), MathF.Cos(w)) * 0.25f
                + new Vector3(-MathF.Sin(a), MathF.Cos(a), 0) * (0.12f * w);
            m.Lock([P(0), P(0.6f), P(1.2f), P(1.8f), P(2.4f)], 0.1f, _mat, 0.3f + i % 3 * 0.2f);
        }
    }

    private void Plait(Mesh m, int s)
    {
        // Two strands cross over and over.
        Vector3 P(float u) => new(s * (0.78f + 0.08f * MathF.Sin(u * 0.3f)), 0.16f + u * 0.05f, -0.05f - u * 0.14f);
        for (int i = 0; i < 11; i++)
            for (int q = -1; q <= 1; q += 2)
                m.Lock(
                    [P(i) + new Vector3(q * 0.11f, 0, 0.06f), P(i + 0.5f) + new Vector3(q * 0.09f, 0.08f, 0), P(i + 1) + new Vector3(q * -0.02f, 0.07f, -0.06f),
                        P(i + 1.4f) + new Vector3(q * -0.06f, 0, -0.07f)],
                    0.105f, _mat, 0.35f + (i + q) % 3 * 0.15f, 0.5f, 0.3f, 0.7f);
        m.With(Solids.Frame(P(11), Vector3.UnitZ), () => m.Lathe([(0.09f, 0), (0.12f, 0.04f), (0.09f, 0.09f)], look.Trim, 20));
    }

    /// <summary>What age leaves: hair at the sides and back.</summary>
    private void Fringe(Mesh m)
    {
        for (int i = 0; i < 40; i++)
        {
            float a = MathF.PI + (i % 20 / 19f) * MathF.PI, z = -0.1f + i / 20 * 0.24f;
            Vector3 d = Vector3.Normalize(new(MathF.Cos(a), MathF.Sin(a) * 0.95f + 0.12f, z)), p = Middle + d * Skull;
            m.Lock([p, p + d * 0.07f + new Vector3(0, -0.06f, -0.06f), p + d * 0.08f + new Vector3(0, -0.12f, -0.2f),
                p + d * 0.02f + new Vector3(0, -0.12f, -0.32f)], 0.09f, _mat, m.Rng.Range(0.3f, 0.7f));
        }
    }

    /// <summary>Even places on a ball from its top down.</summary>
    private static Vector3 Spread(int i, int count, float reach)
    {
        float z = 1 - (i + 0.5f) * reach / count, a = i * 2.39996f, r = MathF.Sqrt(Math.Max(0, 1 - z * z));
        return new(MathF.Cos(a) * r, MathF.Sin(a) * r, z);
    }
}
