namespace Bake;

using static Sculpt;

/// <summary>Hair as a sculptor makes it: one soft mass, and large locks on it that are combed one way.</summary>
public sealed partial class Locks(HeroLook look)
{
    private static readonly Vector3 Middle = new(0, -0.06f, 0.33f), Skull = new(0.78f, 0.83f, 0.79f);
    /// <summary>How far from the middle hair is parted.</summary>
    private const float Parting = 0.13f, Side = 0.5f;
    private readonly Material _mat = look.HairColour;
    private readonly bool _hooded = look.Hat is Hat.Hood or Hat.Veil, _covered = Headgear.Covers(look.Hat);

    /// <summary>Below 0 lies the face, where no hair starts.</summary>
    private static float Hairline(Vector3 p) => Egg(p, new(0, 0.85f, -0.14f), new(0.66f, 0.75f, 0.76f));

    private bool Falls => look.Hair is Hair.Long or Hair.Parted or Hair.Braid;

    public void Draw(Mesh m)
    {
        if (look.Hair == Hair.Bald) { if (look.Age > 0.4f) Fringe(m); return; }
        Mass(m);
        if (look.Hair == Hair.Curls) { Curls(m); return; }
        if (look is { Hair: Hair.Swept, Woman: false } && !_covered) Solids.Sides(s => FromParting(m, s, Side, 9));
        if (!Falls) FromHairline(m);
        else if (_covered) Solids.Sides(s => FromUnderHat(m, s));
        else Solids.Sides(s => FromParting(m, s, Parting, 21));
        if (look.Hair == Hair.Bun) Bun(m);
        if (look.Hair == Hair.Braid) Solids.Sides(s => Plait(m, s));
    }

    /// <summary>Combed back in long locks, with a few looser ones on them.</summary>
    private void FromHairline(Mesh m)
    {
        for (int row = 0; row < 3; row++)
        {
            int count = (row == 0 ? 25 : 17) + (look.Hair == Hair.Wild ? 6 : 0);
            for (int i = 0; i < count; i++)
            {
                float a = ((i + row * 0.3f) / (count - 0.5f) * 2 - 1) * (2.15f - row * 0.25f) + m.Rng.Jitter(0.05f);
                var root = Edge(a, 0.02f + row * 0.2f);
                if (_hooded || _covered && root.Z > 0.75f) continue;
                // Men wear it short above the ears.
                float sides = look.Woman ? 0 : 0.45f * Math.Clamp(MathF.Abs(a) - 0.9f, 0, 1);
                Lay(m, root, m.Rng.Range(0.08f, look.Hair == Hair.Wild ? 0.13f : 0.16f) * (1 - sides), row > 0);
            }
        }
    }

    /// <summary>Falling to both sides of a parting, which runs from the forehead to the crown.</summary>
    private void FromParting(Mesh m, int s, float aside, int count)
    {
        for (int i = count - 1; i >= 0; i--)
        {
            float back = i / (count - 1f) * 2.1f;
            var d = Vector3.Normalize(new Vector3(aside + s * 0.04f, MathF.Cos(0.62f + back), MathF.Sin(0.62f + back)));
            var root = Middle + d * Skull;
            Lay(m, root, Falls ? m.Rng.Range(0.08f, 0.13f) : m.Rng.Range(0.13f, 0.17f), false);
        }
    }

    /// <summary>What a hat leaves of long hair.</summary>
    private void FromUnderHat(Mesh m, int s)
    {
        const int count = 10;
        for (int i = count - 1; i >= 0; i--)
        {
            // From the temple to the nape.
            float a = 0.92f + i * 0.17f;
            var from = _hooded ? new Vector3(s * 0.6f, 0.5f - i * 0.06f, 0.3f) : Middle + new Vector3(s * MathF.Sin(a), MathF.Cos(a), 0) * Skull * 1.03f;
            m.Lock([from * 0.96f + new Vector3(0, 0, 0.34f), from, .. Hang(m, from)], m.Rng.Range(0.08f, 0.12f), _mat,
                m.Rng.Range(0.2f, 0.8f), 0.7f, 0.4f, roots: 0.5f);
        }
    }

    /// <summary>Where hair begins, seen from the face at an angle from straight up; <paramref name="behind"/> leads further back.</summary>
    private static Vector3 Edge(float angle, float behind)
    {
        Vector3 p = default;
        for (float r = 0.3f; r < 1.2f; r += 0.01f)
        {
            float x = MathF.Sin(angle) * r / Skull.X, z = (MathF.Cos(angle) * r - 0.14f - Middle.Z) / Skull.Z, left = 1 - x * x - z * z;
            if (left < 0.002f) break;
            p = Middle + new Vector3(x, MathF.Sqrt(left), z) * Skull;
            if (Hairline(p) > behind) break;
        }
        return p;
    }

    private void Lay(Mesh m, Vector3 root, float wide, bool loose) =>
        m.Lock(Grow(m, Vector3.Normalize((root - Middle) / Skull), loose), wide, _mat, m.Rng.Range(0.2f, 0.8f), Falls ? 0.7f : 0.45f, 0.4f, roots: 0.5f);

    /// <summary>What lies below the locks; long hair has depth behind the neck too.</summary>
    private void Mass(Mesh m)
    {
        float low = look.Hair == Hair.Long ? 1.35f : look.Hair == Hair.Parted ? 0.95f : look is { Hair: Hair.Curls, Woman: true } ? 0.45f : 0;
        m.Skin(p =>
        {
            float d = Carve(Egg(p, Middle, Skull + new Vector3(0.02f)), Hairline(p), 0.05f);
            return low == 0 ? d : Melt(d, Rod(p with { X = p.X * 0.42f }, new(0, -0.32f, 0.1f), new(0, -0.3f, -low), 0.34f, 0.3f), 0.1f);
        }, new(-0.95f, -0.6f, low == 0 ? -0.6f : -1.75f), new(0.95f, 0.95f, 1.25f), 64, _mat, _ => look.Hair == Hair.Curls ? -0.5f : 0.2f, true);
    }

    /// <summary>Which way hair is brushed where it leaves the skull at <paramref name="d"/>.</summary>
    private Vector3 Comb(Vector3 d) => look.Hair switch
    {
        Hair.Bun => new(d.X * -0.2f, -1, 0.2f),
        Hair.Wild => new(d.X * 0.5f - 0.55f * Math.Max(0, d.Z), -0.9f, 0.45f),
        _ when Falls => new(d.X >= Parting ? 1 : -1, 0.1f, -0.3f),
        // From the forehead to one side; close to the head above the ears.
        Hair.Swept when !look.Woman => new((d.X > Side ? 0.9f : -1.5f) * Math.Max(0, d.Z), -0.75f, d.Z > 0.2f ? 0.1f : -0.2f),
        _ => new(-0.75f * Math.Max(0, d.Z), -1, d.Z > 0.2f ? 0.25f : -0.15f),
    };

    /// <summary>A lock's way from its root, along the skull as it is combed.</summary>
    private Vector3[] Grow(Mesh m, Vector3 d, bool loose)
    {
        const int bends = 9;
        float length = look.Hair switch
        {
            Hair.Short => 0.95f,
            Hair.Wild => loose ? 0.6f : 0.9f,
            Hair.Swept or Hair.Bun => 1.45f,
            _ => 1.55f
        } * m.Rng.Range(0.88f, 1.12f);
        float stray = loose ? 0.16f : 0.06f;
        var comb = Comb(d) + new Vector3(m.Rng.Jitter(stray), m.Rng.Jitter(stray), m.Rng.Jitter(stray));
        // A forelock stands higher than the sides.
        float lift = look.Hair is Hair.Short or Hair.Swept ? 0.02f + 0.24f * Math.Max(0, d.Y) * Math.Max(0, d.Z) : 0.04f + m.Rng.Next() * 0.03f;
        float spring = m.Rng.Range(0.5f, 1.4f);
        var line = new Vector3[bends];
        line[0] = Middle + d * Skull * (loose ? 0.93f : 0.99f);
        for (int i = 1; i < bends; i++)
        {
            float u = i / (bends - 1f);
            var away = Vector3.Normalize((line[i - 1] - Middle) / Skull);
            if (Falls) comb.Z -= 0.1f;
            var p = line[i - 1] + Vector3.Normalize(comb - away * Vector3.Dot(comb, away)) * (length / (bends - 1));
            // The face stays free.
            for (int k = 0; k < 20 && Hairline(p) < 0.02f; k++) p += new Vector3(MathF.Sign(p.X) * 0.02f, -0.02f, 0.005f);
            // Hugs the skull, a little higher in the middle of the lock than at its ends.
            float stand = look.Hair == Hair.Wild ? 0.04f + u * u * (loose ? 0.26f : 0.2f) * spring
                : lift * MathF.Sin(u * 2.8f) + (loose ? 0.04f : 0.025f) * (look.Woman || d.Z > 0.3f ? 1 : 0.4f);
            line[i] = Middle + Vector3.Normalize((p - Middle) / Skull) * Skull * (1 + stand);
            // No scalp shows at the parting.
            if (Falls && i == 1) line[0] += (line[0] - line[1]) * 0.5f;
            if (Falls && line[i].Z < 0.3f) return [.. line[..(i + 1)], .. Hang(m, line[i])];
        }
        return line;
    }

    /// <summary>From above the ears long hair hangs in waves, to the jaw or down on the chest.</summary>
    private Vector3[] Hang(Mesh m, Vector3 from)
    {
        float end = (look.Hair == Hair.Long ? -1.5f : look.Hair == Hair.Parted ? -0.8f : -0.2f) + m.Rng.Jitter(0.1f);
        float inward = look.Hair == Hair.Long ? 0 : 0.2f, forward = Math.Max(0, from.Y + 0.2f) * 0.5f;
        var line = new Vector3[6];
        for (int i = 0; i < line.Length; i++)
        {
            float u = (i + 1f) / line.Length, wave = 0.09f * MathF.Sin(from.Y * 3 + (from.Z - end) * u * 4.4f) * u;
            line[i] = new(from.X * (1 + 0.14f * MathF.Sin(u * 2.2f) - inward * u * u) + wave, from.Y + forward * u + wave * 0.5f, from.Z + (end - from.Z) * u);
        }
        return line;
    }
}
