namespace Bake;

/// <summary>
/// Directions spread evenly over the sphere in every run of neighbours, so that the few rays of one pixel cover the sky
/// better than chance would.
/// </summary>
public static class Sphere
{
    private const int Count = 4096;
    private static readonly (Vector3 Direction, float Reach)[] s_all = [.. Enumerable.Range(0, Count).Select(Make)];

    public static (Vector3 Direction, float Reach) At(int i) => s_all[i & (Count - 1)];

    /// <summary>The first ray of a sample: every pixel begins anywhere, its samples go on from there.</summary>
    public static int Start(int px, int py, Shot shot)
    {
        int s = shot.Super;
        return (int)(Noise.Hash((uint)(px / s * 9781 + py / s * 6271) + 17u) & (Count - 1)) + (py % s * s + px % s) * shot.SkyRays;
    }

    private static (Vector3, float) Make(int i)
    {
        // Multiples of the powers of the plastic number's kin fill three dimensions evenly.
        float u = (float)(i * 0.8191725133961645 % 1), v = (float)(i * 0.6710436067037893 % 1), w = (float)(i * 0.5497004779019703 % 1);
        float z = u * 2 - 1, a = v * MathF.Tau, r = MathF.Sqrt(Math.Max(0, 1 - z * z));
        return (new(r * MathF.Cos(a), r * MathF.Sin(a), z), w);
    }
}
