/*
 * Turns whole-number coordinates or a seed into repeatable pseudo-random numbers. Value blends the
 * hashes of the eight lattice corners around a point, and Fbm sums three scaled copies of it for
 * brush strokes and soft patches. Rng takes its first state from the same Hash and then steps it,
 * so each draw depends on how many came before.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Bake;

/// <summary>Deterministic hashing and value noise; the only source of randomness in the kit.</summary>
public static class Noise
{
    public static uint Hash(uint x)
    {
        x ^= x >> 16; x *= 0x7feb352d; x ^= x >> 15; x *= 0x846ca68b; x ^= x >> 16;
        return x;
    }

    /// <summary>
    /// Keeps 24 bits, which a float holds exactly, so the result stays below 1.
    /// </summary>
    public static float Hash01(int x, int y, int z) =>
        (Hash((uint)x * 73856093u ^ (uint)y * 19349663u ^ (uint)z * 83492791u) & 0xffffff) / 16777216f;

    [SkipLocalsInit]
    public static unsafe float Value(Vector3 p)
    {
        // Floor, not a plain cast, which would round -0.5 to 0 and break the lattice at zero.
        int x = (int)MathF.Floor(p.X), y = (int)MathF.Floor(p.Y), z = (int)MathF.Floor(p.Z);
        float fx = Fade(p.X - x), fy = Fade(p.Y - y), fz = Fade(p.Z - z);
        // The eight corners at once; each gets what Hash01 gives.
        uint x0 = (uint)x * 73856093u, x1 = x0 + 73856093u, y0 = (uint)y * 19349663u, y1 = y0 + 19349663u, z0 = (uint)z * 83492791u, z1 = z0 + 83492791u;
        // Lane order is x fastest, then y, then z; the nested Mix calls below rely on it.
        var h = Vector256.Create(x0, x1, x0, x1, x0, x1, x0, x1) ^ Vector256.Create(y0, y0, y1, y1, y0, y0, y1,
            y1) ^ Vector256.Create(z0, z0, z0, z0, z1, z1, z1, z1);
        h ^= h >> 16; h *= 0x7feb352d; h ^= h >> 15; h *= 0x846ca68b; h ^= h >> 16;
        float* v = stackalloc float[8];
        (Vector256.ConvertToSingle((h & Vector256.Create(0xffffffu)).AsInt32()) / 16777216f).Store(v);
        return Mix(Mix(Mix(v[0], v[1], fx), Mix(v[2], v[3], fx), fy), Mix(Mix(v[4], v[5], fx), Mix(v[6], v[7], fx), fy), fz);
    }

    /// <summary>Three octaves, centred on zero, about -0.5..0.5.</summary>
    public static float Fbm(Vector3 p) =>
        (Value(p) * 0.55f + Value(p * 2.1f + new Vector3(7.3f)) * 0.3f + Value(p * 4.3f + new Vector3(3.1f)) * 0.15f) - 0.5f;

    public static float Mix(float a, float b, float t) => a + (b - a) * t;
    private static float Fade(float t) => t * t * (3 - 2 * t);
}

/// <summary>Small seeded generator: same seed, same picture, on every machine.</summary>
public sealed class Rng(uint seed)
{
    /// <summary>
    /// The lowest bit is set because a state of zero would stay zero under the shifts in Next.
    /// </summary>
    private uint _s = Noise.Hash(seed + 0x9e3779b9u) | 1;

    public float Next() { _s ^= _s << 13; _s ^= _s >> 17; _s ^= _s << 5; return (_s & 0xffffff) / 16777216f; }
    public float Range(float a, float b) => a + (b - a) * Next();
    public float Jitter(float amount) => (Next() * 2 - 1) * amount;
    /// <summary>
    /// For n of at least 1. Next stays below 1, but the float product can round up to n, hence the
    /// Min.
    /// </summary>
    public int Int(int n) => Math.Min(n - 1, (int)(Next() * n));
    public T Pick<T>(params T[] items) => items[Int(items.Length)];
}
