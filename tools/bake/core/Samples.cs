namespace Bake;

/// <summary>
/// Everything one ray sample leaves behind for the finishing pass. It holds whatever was there before until it is written.
/// </summary>
public sealed unsafe class Samples : IDisposable
{
    /// <summary>Depth mark of a sample that gave way to the ground; it makes no outline.</summary>
    public const float Melted = -1;
    /// <summary>Alpha of a sample of fire, which gets no lines.</summary>
    public const float Burning = 2;
    public readonly int W, H;
    public readonly Vector3* Rgb;
    public readonly float* Alpha, Shadow, Depth, Nx, Ny;

    public Samples(int w, int h)
    {
        (W, H) = (w, h);
        nuint count = (nuint)w * (nuint)h;
        Alpha = (float*)Slate.Take(count * (5 * sizeof(float) + (nuint)sizeof(Vector3)));
        Shadow = Alpha + count;
        Depth = Shadow + count;
        Nx = Depth + count;
        Ny = Nx + count;
        Rgb = (Vector3*)(Ny + count);
    }

    public void Dispose() => Slate.GiveBack(Alpha);

    /// <summary>Takes over a neighbour's look at another depth.</summary>
    public void Copy(int from, int to, float depth)
    {
        (Rgb[to], Alpha[to], Nx[to], Ny[to]) = (Rgb[from], Math.Max(1, Alpha[from]), Nx[from], Ny[from]);
        Depth[to] = depth;
    }
}
