namespace Bake;

/// <summary>Ridged height fields: grass at the foot, rock above, snow on slopes that can hold it.</summary>
public static class Mountains
{
    /// <param name="size">Half the width in units; the ground it stands on takes a little less.</param>
    public static void Peak(Mesh m, int seed, float height, float size = 1.5f, int detail = 44, int trees = 10, float snow = 0.46f)
    {
        var off = new Vector3(seed * 13.7f, seed * 5.1f, 0);
        var heights = new float[detail + 1, detail + 1];
        for (int i = 0; i <= detail; i++)
            for (int j = 0; j <= detail; j++) heights[i, j] = Height(i / (float)detail * 2 - 1, j / (float)detail * 2 - 1, off) * height;
        Vector3 P(int i, int j) => new((i / (float)detail * 2 - 1) * size, (j / (float)detail * 2 - 1) * size, heights[i, j]);
        // Measured over a few faces: snow and grass lie in patches, not on single stones.
        int reach = Math.Max(1, detail / 24);
        float Flat(int i, int j)
        {
            float across = 2 * size / detail * (Math.Min(i + reach, detail) - Math.Max(i - reach, 0)),
                along = 2 * size / detail * (Math.Min(j + reach, detail) - Math.Max(j - reach, 0));
            float x = (heights[Math.Min(i + reach, detail), j] - heights[Math.Max(i - reach, 0), j]) / across,
                y = (heights[i, Math.Min(j + reach, detail)] - heights[i, Math.Max(j - reach, 0)]) / along;
            return 1 / MathF.Sqrt(1 + x * x + y * y);
        }
        void Face(Vector3 a, Vector3 b, Vector3 c, float flat)
        {
            float z = (a.Z + b.Z + c.Z) / 3, wobble = Noise.Value(a * 3 / size) * 0.25f;
            var mat = z > height * (snow + wobble) && flat > 0.3f ? Palette.Snow : z > 0.12f * size && z < 0.3f * size && flat > 0.62f + wobble
                ? Palette.Grass : Palette.Foothill;
            m.Flat(a, b, c, mat, 0.3f + 0.4f * Noise.Value(a * 6 / size));
        }
        for (int i = 0; i < detail; i++)
            for (int j = 0; j < detail; j++)
            {
                Vector3 a = P(i, j), b = P(i + 1, j), c = P(i + 1, j + 1), d = P(i, j + 1);
                if (Math.Max(Math.Max(a.Z, b.Z), Math.Max(c.Z, d.Z)) <= 0) continue;
                float flat = Flat(i, j);
                Face(a, b, c, flat);
                Face(a, c, d, flat);
            }
        for (int i = 0; i < trees; i++)
        {
            float a = m.Rng.Range(-0.6f, 2.2f), r = m.Rng.Range(0.7f, 0.88f) * size;
            m.Pine(r * MathF.Cos(a), r * MathF.Sin(a), m.Rng.Range(0.42f, 0.66f));
        }
    }

    /// <summary>Broken rock between the peaks of a range: it fills its cell and more, so that a range has no gaps.</summary>
    public static void Crag(Mesh m, int seed) => Peak(m, 20 + seed, 1.25f + 0.22f * (seed % 3), 1.95f, 52, 2, 0.62f);

    /// <summary>The foot of a range: low, grassy, with pines and boulders.</summary>
    public static void Hill(Mesh m, int seed)
    {
        Peak(m, 40 + seed, 0.62f + 0.1f * (seed % 3), 1.55f, 40, 7, 2);
        for (int i = 0; i < 5; i++) m.Pine(m.Rng.Jitter(0.8f), m.Rng.Jitter(0.8f), m.Rng.Range(0.5f, 0.85f));
        m.Rocks(0.7f, 0.4f, 0.16f, 4);
        m.Rocks(-0.3f, 0.95f, 0.12f, 3);
    }

    /// <summary>Part of the full height at a place from -1 to 1; below zero outside the foot.</summary>
    private static float Height(float x, float y, Vector3 off)
    {
        var p = new Vector3(x, y, 0) * 1.5f + off;
        float ridge = 1 - MathF.Abs(Noise.Value(p * 1.7f) * 2 - 1), fine = 1 - MathF.Abs(Noise.Value(p * 4.1f) * 2 - 1), crag = Noise.Value(p * 9);
        float r = MathF.Sqrt(x * x + y * y) + (Noise.Value(p * 1.3f) - 0.5f) * 0.35f, cone = Math.Clamp(1.02f - r, 0, 1);
        return cone <= 0 ? -0.02f : MathF.Pow(cone, 1.2f) * (0.35f + 0.75f * ridge + 0.3f * fine * ridge + 0.1f * crag);
    }
}
