namespace Bake;

/// <summary>
/// Mountains of a few large faces, each lit or in shade as a whole: meadow at the foot, then scree, rock, and snow near the summit.
/// </summary>
public static class Mountains
{
    private static readonly Material s_ridge = new("#413f68", "#77707f", "#c3b8a8") { GrainAmount = 0.3f, Grain = new(2.5f, 2.5f, 6), Variety = 0.6f },
        s_rock = new("#454470", "#837d8a", "#e2d6c0") { GrainAmount = 0.27f, Grain = new(2.5f, 2.5f, 5), Variety = 0.55f },
        s_scree = new("#5c5468", "#988c78", "#cfc09a") { GrainAmount = 0.3f, Grain = new(6), Variety = 0.5f, Melt = 0.12f },
        s_alp = new("#345c40", "#578040", "#84a84a") { GrainAmount = 0.25f, Grain = new(3), Variety = 0.4f, Melt = 0.2f };

    /// <param name="size">Half the width in units; the ground it stands on takes a little less.</param>
    /// <param name="snow">From which part of the height on snow lies.</param>
    public static void Peak(Mesh m, int seed, float height, float size = 1.5f, int detail = 44, int trees = 10, float snow = 0.55f) =>
        Raise(m, new Massif(seed, false), s_rock, height, size, detail, trees, snow, 0.2f);

    /// <param name="green">Up to which part of the height grass grows.</param>
    private static void Raise(Mesh m, Massif massif, Material rock, float height, float size, int detail, int trees, float snow, float green)
    {
        var points = new Vector3[detail + 1, detail + 1];
        for (int i = 0; i <= detail; i++)
            for (int j = 0; j <= detail; j++)
            {
                // Off the grid, so that no edge between rock and snow is a saw.
                Vector2 p = new((i + m.Rng.Jitter(0.36f)) * 2f / detail - 1, (j + m.Rng.Jitter(0.36f)) * 2f / detail - 1);
                points[i, j] = new(p * size, massif.At(p) * height);
            }
        void Face(Vector3 a, Vector3 b, Vector3 c)
        {
            if (a.Z + b.Z + c.Z <= 0) return;
            var middle = (a + b + c) / 3;
            float part = middle.Z / height, flat = MathF.Abs(Vector3.Normalize(Vector3.Cross(b - a, c - a)).Z);
            // Snow and grass reach up and down in streaks.
            float wobble = Noise.Fbm(middle * new Vector3(6, 6, 1) / size + massif.Off);
            float meadow = part - green * (1 + 1.6f * wobble) - 0.25f * (flat - 0.6f);
            var mat = part > snow + 0.6f * wobble - 0.3f * (flat - 0.5f) ? Palette.Snow : meadow < 0 ? s_alp : meadow < 0.05f ? s_scree : rock;
            // So do cracks and ledges in the rock.
            m.Flat(a, b, c, mat, Noise.Value(middle * new Vector3(11, 11, 2) / size + massif.Off));
        }
        for (int i = 0; i < detail; i++)
            for (int j = 0; j < detail; j++)
            {
                Face(points[i, j], points[i + 1, j], points[i + 1, j + 1]);
                Face(points[i, j], points[i + 1, j + 1], points[i, j + 1]);
            }
        for (int i = 0; i < trees; i++)
        {
            float a = m.Rng.Range(-0.7f, 2.3f), r = m.Rng.Range(0.55f, 0.85f);
            Vector2 p = new(r * MathF.Cos(a), r * MathF.Sin(a));
            m.At(0, 0, Math.Max(0, massif.At(p) * height - 0.03f), () => m.Pine(p.X * size, p.Y * size, m.Rng.Range(0.36f, 0.62f)));
        }
    }

    /// <summary>Lower ridges between the peaks of a range, each wider than its cell.</summary>
    public static void Crag(Mesh m, int seed) =>
        Raise(m, new Massif(20 + seed, seed % 2 == 1), s_ridge, 1.4f + 0.14f * seed, 2.05f, 52, 5, seed > 3 ? 0.9f : 2, 0.26f);

    /// <summary>Valleys and the foot of a range: grass and firs around a knoll, or scree and boulders.</summary>
    public static void Hill(Mesh m, int seed)
    {
        bool knoll = seed % 2 == 0;
        Raise(m, new Massif(40 + seed, true), s_ridge, knoll ? 0.9f : 0.6f, 1.9f, 40, seed switch { 1 => 14, 2 => 5, 3 => 8, _ => 3 }, 2,
            knoll ? 0.45f : 0.75f);
        for (int i = 0; i < 3; i++) m.Rocks(m.Rng.Jitter(0.9f) + 0.4f, m.Rng.Jitter(0.9f) + 0.4f, m.Rng.Range(0.1f, 0.2f), 4);
    }

    /// <summary>A summit with lower ones around it, in a square from -1 to 1.</summary>
    private sealed class Massif
    {
        private readonly record struct Side(Vector2 Way, float Steep);
        private readonly record struct Summit(Vector2 At, float Height, Side[] Sides);

        private static readonly float[] s_ways = [18, 108, 172, 236, 304];

        private readonly Summit[] _summits;
        public readonly Vector3 Off;

        /// <param name="ridge">Summits in a row, nearly alike, instead of one above all.</param>
        public Massif(int seed, bool ridge)
        {
            var rng = new Rng((uint)seed * 7 + 3);
            Off = new(seed * 13.7f, seed * 5.1f, 0);
            _summits = new Summit[4];
            float turn = rng.Next() * MathF.Tau, tilt = rng.Jitter(0.6f);
            for (int i = 0; i < _summits.Length; i++)
            {
                float a = turn + i * 2.1f + rng.Jitter(0.4f), away = i == 0 ? rng.Range(0, 0.1f) : rng.Range(0.3f, 0.46f),
                    high = i == 0 ? 1 : rng.Range(0.42f, 0.72f);
                // Across the view, or no two of them would be seen.
                if (ridge) (a, away, high) = (MathF.PI * 0.75f + tilt, (i - 1.5f) * 0.3f + rng.Jitter(0.09f), rng.Range(0.35f, 1));
                // One face looks to the sun and one away from it; the edge between them runs down towards the viewer.
                _summits[i] = new(new(away * MathF.Cos(a), away * MathF.Sin(a)), high,
                    [.. s_ways.Select(way =>
                    {
                        float turned = (way + rng.Jitter(14)) * MathF.PI / 180;
                        return new Side(new(MathF.Cos(turned), MathF.Sin(turned)), rng.Range(1.15f, 1.5f));
                    })]);
            }
        }

        /// <summary>Part of the full height; below zero outside the foot.</summary>
        public float At(Vector2 p)
        {
            float foot = Math.Clamp((1 - p.Length()) * 2.8f, 0, 1), high = 0;
            if (foot <= 0) return -0.02f;
            foot *= foot * (3 - 2 * foot);
            var q = p + 0.16f * new Vector2(Noise.Fbm(new Vector3(p * 2.6f, 1) + Off), Noise.Fbm(new Vector3(p * 2.6f, 9) + Off));
            foreach (var s in _summits)
            {
                float fall = 0, along = 0;
                for (int i = 0; i < s.Sides.Length; i++)
                {
                    var (way, steep) = s.Sides[i];
                    float f = Vector2.Dot(q - s.At, way) * steep;
                    if (f > fall) (fall, along) = (f, way.X * (q - s.At).Y - way.Y * (q - s.At).X + i * 9);
                }
                // Lower summits are as steep as the highest.
                float t = 1 - fall / MathF.Sqrt(s.Height);
                if (t <= 0) continue;
                // Gullies run down each face.
                float gully = MathF.Abs(2 * Noise.Value(new Vector3(along * 7, t * 1.3f, 4) + Off) - 1);
                high = Math.Max(high, s.Height * (MathF.Pow(t, 1.25f) + 0.22f * (gully - 0.5f) * t * (1.1f - t)));
            }
            return high * foot + 0.05f * foot * Noise.Value(new Vector3(p * 9, 2) + Off) - 0.01f;
        }
    }
}
