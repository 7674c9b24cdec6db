namespace Bake;

using static Sculpt;

/// <summary>Hair that grows from the scalp: many short or long tufts, combed one way and weighed down.</summary>
public sealed class Locks(HeroLook look, Face face)
{
    private static readonly Vector3 Middle = new(0, -0.06f, 0.33f), Skull = new(0.79f, 0.83f, 0.81f);
    /// <summary>The back of the head is never seen.</summary>
    private const float Hidden = -0.62f;
    private readonly Material _mat = look.HairColour;
    private readonly bool _hooded = look.Hat is Hat.Hood or Hat.Veil;

    /// <summary>Below 0 lies the face, where no hair starts.</summary>
    private static float Hairline(Vector3 p) => Egg(p, new(0, 0.85f, -0.12f), new(0.66f, 0.75f, 0.72f));

    /// <param name="covered">Only what shows below a hat.</param>
    public void Draw(Mesh m, bool covered)
    {
        if (look.Beard != Beard.None) Beards(m);
        if (look.Hair == Hair.Bald) { Fringe(m); return; }
        // What lies below the locks; long hair has depth behind the neck too.
        float low = look.Hair == Hair.Long ? 1.25f : look is { Hair: Hair.Parted, Woman: true } ? 0.95f : 0;
        m.Skin(p =>
        {
            float d = Carve(Egg(p, Middle, Skull + new Vector3(0.02f)), Hairline(p), 0.05f);
            return low == 0 ? d : Melt(d, Rod(p with { X = p.X * 0.42f }, new(0, -0.32f, 0.1f), new(0, -0.3f, -low), 0.34f, 0.3f), 0.1f);
        }, new(-0.95f, -1.05f, low == 0 ? -0.6f : -1.65f), new(0.95f, 0.95f, 1.25f), 48, _mat, _ => covered ? 0.4f : 0.12f);
        if (look.Hair == Hair.Curls) { Curls(m, covered); return; }
        bool falls = look.Hair is Hair.Long or Hair.Parted or Hair.Braid;
        Gather(m, falls);
        const int roots = 3600;
        for (int i = 0; i < roots; i++)
        {
            Vector3 d = Spread(i, roots, 1.62f), p = Middle + d * Skull;
            if (Hairline(p) < 0.015f || covered && (p.Z > 0.62f || _hooded && p.Y > 0.5f) || !falls && p.Z < -0.2f || d.Y < Hidden) continue;
            Strand(m, d, falls);
        }
        if (look.Hair == Hair.Bun) Bun(m);
        if (look.Hair == Hair.Braid) foreach (int s in (ReadOnlySpan<int>)[-1, 1]) Plait(m, s);
    }

    /// <summary>Which way hair is brushed where it leaves the skull at <paramref name="d"/>.</summary>
    private Vector3 Comb(Vector3 d) => look.Hair switch
    {
        // Off the forehead to one side, and down behind the temples.
        Hair.Short => Vector3.Lerp(new(d.X * 0.2f, -0.55f, -0.85f), new(0.35f, -0.9f, 0.5f), Math.Clamp((d.Z - 0.2f) * 3.5f, 0, 1)),
        Hair.Swept or Hair.Bun => new(d.X * 0.3f, -1, d.Z > 0.2f ? 0.25f : -0.1f),
        Hair.Wild => new(d.X * 1.1f, -0.75f, 0.55f),
        _ => new(d.X >= 0.06f ? 1 : -1, d.Y > 0 ? -0.35f : -0.3f, -0.65f), // parted a little off the middle
    };

    /// <summary>Points along a strand.</summary>
    private const int Bends = 9;
    /// <summary>Strands gather in locks, each around one strand of its own.</summary>
    private const int LockCount = 170;
    private readonly (Vector3 Root, Vector3[] Line, float Tint)[] _locks = new (Vector3, Vector3[], float)[LockCount];

    private static Vector3 Spread(int i, int count, float reach)
    {
        float z = 1 - (i + 0.5f) * reach / count, a = i * 2.39996f, r = MathF.Sqrt(Math.Max(0, 1 - z * z));
        return new(MathF.Cos(a) * r, MathF.Sin(a) * r, z);
    }

    private void Gather(Mesh m, bool falls)
    {
        for (int i = 0; i < LockCount; i++)
        {
            var d = Vector3.Normalize(Spread(i, LockCount, 1.7f) + new Vector3(m.Rng.Jitter(0.05f), m.Rng.Jitter(0.05f), m.Rng.Jitter(0.05f)));
            _locks[i] = (d, Grow(m, d, falls, 1), m.Rng.Next());
        }
    }

    private void Strand(Mesh m, Vector3 d, bool falls)
    {
        var line = Grow(m, d, falls, 0.35f);
        // A lock does not reach over the parting.
        var near = _locks.Where(l => !falls || (l.Root.X >= 0.06f) == (d.X >= 0.06f)).MinBy(l => Vector3.DistanceSquared(l.Root, d));
        float close = look.Hair == Hair.Wild ? 0.85f : 0.6f;
        for (int i = 1; i < Bends; i++)
        {
            float u = i / (Bends - 1f);
            line[i] = Vector3.Lerp(line[i], near.Line[i], close * u * u * (1.6f - 0.6f * u));
        }
        if (_hooded) foreach (ref var p in line.AsSpan()) p = new(p.X * 0.8f, p.Y + 0.12f, p.Z);
        // It begins a little before its root: no scalp shows at the parting.
        line[0] += (line[0] - line[1]) * 0.7f;
        m.Tuft(line, Vector3.Normalize((line[Bends / 2] - Middle) / Skull), m.Rng.Range(0.017f, 0.028f), _mat, 0.12f + 0.58f * near.Tint + m.Rng.Next() * 0.3f, 0.6f, 0.5f);
    }

    /// <param name="loose">How far it strays from its neighbours.</param>
    private Vector3[] Grow(Mesh m, Vector3 d, bool falls, float loose)
    {
        // Hair keeps together: neighbours are of one length and wave.
        float lock1 = Noise.Value(d * 5), lock2 = Noise.Value(d * 4 + new Vector3(9));
        float length = look.Hair switch { Hair.Short => 0.5f, Hair.Wild => 0.72f, Hair.Swept => 1.1f, Hair.Bun => 1.1f, _ => 0.66f } * (0.8f + 0.4f * lock2) * (1 + m.Rng.Jitter(0.14f * loose));
        float end = look.Hair switch { Hair.Long => -1.35f, Hair.Parted => look.Woman ? -0.95f : -0.28f, _ => -0.1f } + (lock2 - 0.5f) * 0.5f + m.Rng.Jitter(0.1f * loose);
        var line = new Vector3[Bends];
        var comb = Comb(d) + new Vector3(lock1 - 0.5f, lock2 - 0.5f, 0) * 0.4f + new Vector3(m.Rng.Jitter(0.2f), m.Rng.Jitter(0.2f), m.Rng.Jitter(0.15f)) * loose;
        float lift = 0.03f + lock1 * 0.07f + m.Rng.Next() * 0.03f + (look.Hair == Hair.Short ? 0.16f * Math.Max(0, d.Y) * Math.Max(0, d.Z) : 0);
        line[0] = Middle + d * Skull * 0.98f;
        int free = Bends;
        for (int i = 1; i < Bends; i++)
        {
            float u = i / (Bends - 1f);
            var out1 = Vector3.Normalize((line[i - 1] - Middle) / Skull);
            comb += new Vector3(0, 0, falls ? -0.16f : look.Hair == Hair.Short ? -0.02f : -0.05f);
            var along = comb - out1 * Vector3.Dot(comb, out1);
            var p = line[i - 1] + Vector3.Normalize(along) * (length / (Bends - 1));
            // Hugs the skull, a little higher in the middle of the lock than at its ends.
            float stand = look.Hair == Hair.Wild ? u * u * 0.2f + 0.03f : lift * MathF.Sin(u * 2.6f) + 0.02f;
            line[i] = Middle + Vector3.Normalize((p - Middle) / Skull) * Skull * (1 + stand);
            if (falls && line[i].Z < 0.12f && free == Bends) free = i;
        }
        // From the height of the ears long hair hangs free in waves, down to the shoulders.
        if (falls && free < Bends - 1)
        {
            var from = line[free];
            float drop = end - from.Z, phase = from.Y * 3 + lock1 * 2;
            for (int i = free; i < Bends; i++)
            {
                float u = (i - free) / (Bends - 1f - free), wave = MathF.Sin(phase - drop * u * 5) * 0.06f * Math.Min(1, u * 3);
                line[i] = from + new Vector3(from.X * 0.12f * MathF.Sin(u * 2.6f) + wave, 0.12f * u + wave * 0.4f, drop * u);
            }
        }
        return line;
    }

    private void Curls(Mesh m, bool covered)
    {
        Span<Vector3> line = stackalloc Vector3[14];
        for (int i = 0; i < 560; i++)
        {
            float z = 1 - (i + 0.5f) * (look.Woman ? 1.75f : 1.45f) / 560, a = i * 2.39996f, r = MathF.Sqrt(Math.Max(0, 1 - z * z));
            Vector3 d = new(MathF.Cos(a) * r, MathF.Sin(a) * r, z), p = Middle + d * Skull;
            if (Hairline(p) < 0.01f || covered && p.Z > 0.62f || d.Y < Hidden) continue;
            float stand = look.Woman ? m.Rng.Range(0.1f, 0.34f) : m.Rng.Range(0.02f, 0.12f), k = look.Woman ? 0.062f : 0.05f;
            // A crown or a band holds them down.
            if (look.Hat != Hat.None && MathF.Abs(p.Z - 0.68f) < 0.22f) stand *= 0.2f;
            p += d * stand;
            // A spring that hangs down.
            var (x, y) = Across(d);
            float t = m.Rng.Next() * 6;
            for (int q = 0; q < line.Length; q++) { float w = t + q * 0.62f; line[q] = p + (x * MathF.Cos(w) + y * MathF.Sin(w)) * k + (d * 0.3f - Vector3.UnitZ) * ((q - 5) * 0.017f); }
            m.Tuft(line, d, k * 0.75f, _mat, m.Rng.Range(0.1f, 0.95f), 0.7f);
        }
    }

    private static (Vector3, Vector3) Across(Vector3 d)
    {
        var x = Vector3.Normalize(Vector3.Cross(MathF.Abs(d.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ, d));
        return (x, Vector3.Cross(d, x));
    }

    private void Bun(Mesh m)
    {
        var c = new Vector3(0, -0.34f, 1.2f);
        m.Ball(c, new(0.26f, 0.24f, 0.22f), _mat, 16, 0.15f);
        for (int i = 0; i < 46; i++)
        {
            float a = i * 0.42f, t = 0.3f + i % 5 * 0.5f;
            Vector3 P(float w) => c + new Vector3(MathF.Cos(w) * MathF.Sin(t), MathF.Sin(w) * MathF.Sin(t) * 0.95f, MathF.Cos(t) * 0.9f) * 0.27f;
            m.Tuft([P(a), P(a + 0.4f), P(a + 0.8f), P(a + 1.2f), P(a + 1.6f)], P(a + 0.8f) - c, 0.05f, _mat, m.Rng.Range(0.15f, 0.95f));
        }
    }

    private void Plait(Mesh m, int s)
    {
        for (int i = 0; i < 11; i++)
        {
            Vector3 P(float u) => new(s * (0.78f + 0.1f * MathF.Sin(u * 0.3f)), 0.12f + u * 0.045f, -0.05f - u * 0.13f);
            foreach (int q in (ReadOnlySpan<int>)[-1, 1])
                m.Tuft([P(i) + new Vector3(q * 0.1f, 0, 0.06f), P(i + 0.5f) + new Vector3(q * 0.08f, 0.07f, 0), P(i + 1) + new Vector3(q * -0.02f, 0.06f, -0.05f), P(i + 1.3f) + new Vector3(q * -0.05f, 0, -0.06f)], Vector3.UnitY, 0.1f, _mat, 0.3f + (i + q) % 3 * 0.25f);
        }
        m.With(Solids.Frame(new(s * 0.78f, 0.62f, -1.52f), Vector3.UnitZ), () => m.Lathe([(0.09f, 0), (0.12f, 0.04f), (0.09f, 0.09f)], look.Trim, 14));
    }

    /// <summary>What age leaves: hair at the sides and back.</summary>
    private void Fringe(Mesh m)
    {
        for (int i = 0; i < 150; i++)
        {
            float a = MathF.PI + (i % 50 / 49f) * MathF.PI + m.Rng.Jitter(0.05f), z = -0.2f + i / 50 * 0.17f;
            Vector3 d = Vector3.Normalize(new(MathF.Cos(a), MathF.Sin(a) * 0.95f + 0.12f, z)), p = Middle + d * Skull;
            m.Tuft(p, p + d * 0.09f + new Vector3(0, -0.04f, -0.22f), d * 0.06f, d, 0.065f, _mat, m.Rng.Range(0.2f, 0.95f));
        }
    }

    private void Beards(Mesh m)
    {
        if (look.Beard != Beard.Moustache)
        {
            bool small = look.Beard == Beard.Goatee;
            for (int row = 0; row < (small ? 8 : 14); row++)
                for (int i = 0; i < (small ? 13 : 37); i++)
                {
                    // Rows run from temple to temple around the mouth, the lowest first.
                    float u = (i / (small ? 12f : 36f) * 2 - 1) + m.Rng.Jitter(0.03f), v = row / (small ? 7f : 13f);
                    float x = u * (small ? 0.2f : 0.64f + 0.07f * u * u * v), z = small ? -0.72f + v * 0.2f : -0.78f + v * 0.3f + u * u * u * u * (0.35f + 0.24f * v);
                    if (MathF.Abs(x) < 0.24f && z > -0.5f) continue;
                    float drop = (look.Beard == Beard.Long ? 0.72f * (1 - u * u * 0.75f) : small ? 0.24f : 0.3f * (1 - u * u * 0.4f)) * (1 - 0.45f * v * u * u) * m.Rng.Range(0.8f, 1.15f);
                    var p = face.On(x, Math.Max(z, -0.78f), -0.02f);
                    if (p.Y < -0.1f || p.Z > -0.15f && look.Hair == Hair.Bald) continue; // beside the jaw, or with no hair to meet
                    m.Tuft(p, p + new Vector3(-x * 0.28f + m.Rng.Jitter(0.03f), 0.07f - u * u * 0.03f, -drop - 0.04f), new(x * 0.06f, 0.05f, 0), Vector3.UnitY, 0.036f - 0.008f * v, _mat, m.Rng.Range(0.2f, 0.85f));
                }
        }
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            for (int i = 0; i < 18; i++)
            {
                float u = i / 17f, curl = look.Beard == Beard.Moustache ? 0.1f : -0.06f;
                var p = face.On(s * (0.03f + u * 0.1f), -0.27f - u * 0.02f, 0.01f);
                m.Tuft(p, face.On(s * (0.2f + u * 0.12f), -0.36f + curl * u + m.Rng.Jitter(0.015f), 0.05f), new(0, 0.03f, -0.02f), Vector3.UnitY, 0.034f, _mat, m.Rng.Range(0.2f, 0.95f));
            }
    }
}
