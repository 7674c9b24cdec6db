namespace Bake;

/// <summary>Hair that is more than combed: curls, a bun, plaits, and the little that is left to the bald.</summary>
public sealed partial class Locks
{
    private void Curls(Mesh m)
    {
        const int count = 190;
        for (int i = 0; i < count; i++)
        {
            var d = Spread(i, count, look.Woman ? 1.75f : 1.45f);
            var p = Middle + d * Skull;
            if (Hairline(p) < 0.01f || _covered && p.Z > 0.62f || d.Y < -0.7f) continue;
            float stand = look.Woman ? m.Rng.Range(0.1f, 0.26f) : m.Rng.Range(0.03f, 0.09f), wide = look.Woman ? 0.1f : 0.075f, turn = m.Rng.Next() * 6;
            // A crown or a band holds them down.
            if (look.Hat != Hat.None && MathF.Abs(p.Z - 0.68f) < 0.22f) stand *= 0.2f;
            p += d * stand;
            // It springs away, swings to and fro and turns down.
            var across = Vector3.Normalize(Vector3.Cross(d, MathF.Abs(d.Z) > 0.9f ? Vector3.UnitY : Vector3.UnitZ));
            var fall = Vector3.Normalize(d * 0.25f + Vector3.Cross(d, across) * MathF.Cos(turn) * 0.5f
                + across * MathF.Sin(turn) * 0.5f + new Vector3(0, 0, -0.8f));
            float length = look.Woman ? 0.5f : 0.24f, swing = look.Woman ? 0.1f : 0.05f;
            var way = new Vector3[7];
            for (int k = 0; k < way.Length; k++)
            {
                float u = k / 6f;
                way[k] = p + d * (0.09f * MathF.Sin(u * 2.6f)) + fall * (length * (u - 0.35f)) + across * (swing * MathF.Sin(turn + u * 5.2f));
            }
            m.Lock(way, wide * 1.05f, _mat, m.Rng.Range(0.3f, 0.75f), 0.45f, 0.4f, 0.75f);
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
