/*
 * Adds two separate pieces of scenery to the mesh it is given, a railed bridge and a waterfall
 * between boulders. Both draw random numbers from that mesh as they go, so adding or reordering
 * such a draw changes the shapes or tones that follow.
 */
namespace Bake;

/// <summary>Bridge and waterfall of the castle ground.</summary>
public static class WaterWorks
{
    /// <summary>Arched wooden bridge along x.</summary>
    public static void Bridge(Mesh m)
    {
        const float half = 1.7f;
        // A parabola: 0.38 high in the middle, 0.1 at both ends. Planks and railings share it, so
        // they bend alike.
        static float Height(float u) => 0.1f + 0.28f * (1 - u * u / (half * half));
        for (float u = -half; u <= half; u += 0.15f) m.Block(u, 0, Height(u), 0.14f, 1.2f, 0.06f, Palette.LightWood, 0.012f, m.Rng.Range(0.2f, 0.9f));
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            const int posts = 6;
            for (int i = 0; i <= posts; i++)
            {
                float u = -half + i * 2 * half / posts, v = u + 2 * half / posts;
                m.Beam(new(u, s * 0.6f, 0), new(u, s * 0.6f, Height(u) + 0.36f), 0.085f, Palette.Wood, 0.7f);
                // The last post has no neighbour to reach, so there is one rail fewer than posts.
                if (i < posts) m.Beam(new(u, s * 0.6f, Height(u) + 0.3f), new(v, s * 0.6f, Height(v) + 0.3f), 0.055f, Palette.Wood, 0.8f);
            }
            // Here s picks an end of the bridge, while above it picks a side.
            m.StoneBlock(s * (half + 0.1f), 0, 0, 0.3f, 1.4f, 0.2f, Palette.Stone, 0.14f);
        }
    }

    /// <summary>Cliffs left and right of a sheet of falling water.</summary>
    public static void Fall(Mesh m)
    {
        const float h = 2.1f;
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            for (int i = 0; i < 9; i++)
            {
                // Left and right on the picture is along (-1, 1).
                float u = s * (0.62f + i % 3 * 0.42f), back = 0.2f + i / 3 * 0.4f, q = h * m.Rng.Range(0.75f, 1.05f);
                // Three columns by three rows: for i = 5 on the side of s = 1, u is 1.46 and back
                // is 0.6.
                m.Boulder(new(-u * 0.707f - back, u * 0.707f - back, q * 0.45f), new(0.38f, 0.36f, q * 0.6f), Palette.Rock, 10, 0.3f);
            }
        for (int i = 0; i < 5; i++) m.Boulder(new(-0.75f - i * 0.12f, -0.75f + i * 0.1f, h * 0.4f), new(0.55f, 0.5f, h * 0.5f), Palette.DarkStone, 10, 0.2f);
        // The sheet bends over the lip and falls in strands.
        const int n = 22;
        Vector3 P(float w, int k)
        {
            float t = k / 8f, bulge = 0.05f * MathF.Sin(w * 31) + 0.03f * MathF.Sin(w * 53 + 1);
            // Step 0 lies back on the lip. From there height drops with t squared, down to 0 at
            // step 8.
            float o = k == 0 ? -0.5f : -0.28f + 0.3f * MathF.Sqrt(t) + bulge, z = k == 0 ? h * 0.82f : h * 0.82f * (1 - t * t);
            float spread = 1 + 0.12f * t;
            return new(-w * spread * 0.707f + o, w * spread * 0.707f + o, z);
        }
        for (int i = 0; i < n; i++)
            for (int k = 0; k < 8; k++)
            {
                float u = (i / (float)n - 0.5f) * 0.9f, v = u + 0.9f / n;
                // Steps share one hash in bands of three while the limit grows, so within a band
                // water can turn to foam but not back.
                bool foam = Noise.Hash01(i, k / 3, 5) < 0.25f + k * 0.05f;
                m.Quad(P(u, k), P(v, k), P(v, k + 1), P(u, k + 1), foam ? Palette.Snow : Palette.Water, foam ? 0.7f : 0.6f + 0.5f * Noise.Hash01(i, 1, 2));
            }
        for (int i = 0; i < 26; i++)
            m.Ball(new(0.12f + m.Rng.Jitter(0.45f), 0.12f + m.Rng.Jitter(0.45f), 0.02f),
                new(m.Rng.Range(0.05f, 0.13f), m.Rng.Range(0.05f, 0.13f), 0.06f), Palette.Snow, 8, 0.9f);
    }
}
