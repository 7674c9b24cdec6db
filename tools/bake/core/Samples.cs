namespace Bake;

/// <summary>Everything one ray sample leaves behind for the finishing pass.</summary>
public sealed class Samples(int w, int h)
{
    /// <summary>Depth mark of a sample that gave way to the ground; it makes no outline.</summary>
    public const float Melted = -1;
    public readonly int W = w, H = h;
    public readonly Vector3[] Rgb = new Vector3[w * h];
    public readonly float[] Alpha = new float[w * h], Shadow = new float[w * h], Depth = new float[w * h];
    public readonly float[] Nx = new float[w * h], Ny = new float[w * h];

    /// <summary>Takes over a neighbour's look at another depth.</summary>
    public void Copy(int from, int to, float depth)
    {
        (Rgb[to], Alpha[to], Nx[to], Ny[to]) = (Rgb[from], 1, Nx[from], Ny[from]);
        Depth[to] = depth;
    }
}
