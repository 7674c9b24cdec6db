namespace Bake;

/// <summary>Measures how far each pixel of a map lies from the shore.</summary>
public static class Shores
{
    private const float Straight = 1, Aslant = 1.4142f, Nowhere = 1e6f;

    /// <summary>Two sweeps over the picture, each taking the shortest way from the neighbours that are done.</summary>
    /// <param name="water">Above a half is water.</param>
    /// <returns>In pixels: on water above 0, on land below.</returns>
    public static float[] Far(float[] water, int size)
    {
        float[] wet = new float[water.Length], dry = new float[water.Length];
        for (int i = 0; i < water.Length; i++) (wet[i], dry[i]) = water[i] > 0.5f ? (Nowhere, 0f) : (0f, Nowhere);
        Parallel.Invoke(() => Sweep(wet, size), () => Sweep(dry, size));
        for (int i = 0; i < wet.Length; i++) wet[i] -= dry[i];
        return wet;
    }

    private static void Sweep(float[] far, int size)
    {
        for (int y = 1; y < size; y++)
            for (int x = 1; x < size - 1; x++)
            {
                int i = y * size + x;
                far[i] = Math.Min(Math.Min(far[i], Math.Min(far[i - 1], far[i - size]) + Straight), Math.Min(far[i - size - 1], far[i - size + 1]) + Aslant);
            }
        for (int y = size - 2; y >= 0; y--)
            for (int x = size - 2; x > 0; x--)
            {
                int i = y * size + x;
                far[i] = Math.Min(Math.Min(far[i], Math.Min(far[i + 1], far[i + size]) + Straight), Math.Min(far[i + size - 1], far[i + size + 1]) + Aslant);
            }
    }
}
