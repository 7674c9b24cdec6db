/*
 * Models plants, rocks and grain from simple solids and loose triangles. Tree and Bush share
 * Crown, which covers a ball with leaf scales, while Pine builds its own tiers of branches.
 * Variation comes from m.Rng, so the result depends on the order of the draws, and inserting one
 * alters what follows. Sizes are in mesh units, and omitted materials fall back to the palette.
 */
namespace Bake;

/// <summary>Trees, rocks, tufts, fields: the scenery shared by town and world map.</summary>
public static class Nature
{
    /// <summary>Round crown of leaf scales; normals follow the crown, so it shades like one soft mass.</summary>
    public static void Crown(this Mesh m, Vector3 c, Vector3 r, Material leaf, int leaves, float size)
    {
        // The ball fills the gaps between the scales, which start at 0.93 of the radius and so
        // stay outside it.
        m.Ball(c, r * 0.9f, leaf, 12, 0.05f);
        for (int i = 0; i < leaves; i++)
        {
            // Scales wind down a spiral in steps of about 137.5 degrees, which spreads them
            // evenly. z goes from near 1 to about -0.75, leaving the underside bare; with 130
            // leaves it runs from 0.993 to -0.743.
            float z = 1 - 1.75f * (i + 0.5f) / leaves, a = i * 2.39996f + m.Rng.Jitter(0.3f), q = MathF.Sqrt(Math.Max(0, 1 - z * z));
            var d = new Vector3(q * MathF.Cos(a), q * MathF.Sin(a), z);
            // A random vector crossed with d gives a random direction along the surface, so the
            // scales don't all face alike.
            var u = Vector3.Normalize(Vector3.Cross(d, new Vector3(m.Rng.Jitter(1), m.Rng.Jitter(1), 0.3f)));
            var w = Vector3.Cross(d, u);
            var n = Vector3.Normalize(d + u * m.Rng.Jitter(0.25f) + w * m.Rng.Jitter(0.25f));
            var p = c + d * r * m.Rng.Range(0.93f, 1.1f);
            float s = size * m.Rng.Range(0.75f, 1.25f), t = Math.Clamp(0.35f + z * 0.3f + m.Rng.Jitter(0.3f), 0, 1);
            Vector3 tip = p - new Vector3(0, 0, s * 0.7f) + d * s * 0.55f, top = p + new Vector3(0, 0, s * 0.5f) - d * s * 0.2f;
            // Two triangles share the fold from top to tip. All corners get n, taken from the
            // crown's direction and not from the triangle's own plane.
            m.Smooth(top, p + u * s * 0.55f, tip, n, n, n, leaf, t);
            m.Smooth(top, tip, p - u * s * 0.55f, n, n, n, leaf, t);
        }
    }

    /// <summary>
    /// The turn is an argument and so is drawn from m.Rng before the body runs. The body is built
    /// at full size and then scaled by s.
    /// </summary>
    public static void Tree(this Mesh m, float x, float y, float s = 1, Material? leaf = null) => m.At(x, y, 0, () =>
    {
        leaf ??= Palette.Leaf;
        m.Limb(default, new(0, 0, 0.42f), 0.07f, 0.045f, Palette.Wood, 8, 0.6f);
        for (int i = 0; i < 3; i++)
            m.Limb(new(0, 0, 0.03f), new(0.12f * MathF.Cos(i * 2.1f), 0.12f * MathF.Sin(i * 2.1f), 0), 0.035f, 0.01f, Palette.Wood, 6, 0.5f);
        Crown(m, new(0, 0, 0.72f), new(0.33f, 0.33f, 0.3f), leaf, 130, 0.1f);
        for (int i = 0; i < 3; i++)
        {
            float a = i * 2.1f + m.Rng.Jitter(0.5f);
            Crown(m, new(0.2f * MathF.Cos(a), 0.2f * MathF.Sin(a), 0.58f + m.Rng.Jitter(0.06f)), new(0.22f, 0.22f, 0.2f), leaf, 70, 0.09f);
        }
    }, m.Rng.Range(0, 360), s);

    public static void Pine(this Mesh m, float x, float y, float s = 1, Material? leaf = null) => m.At(x, y, 0, () =>
    {
        leaf ??= Palette.Pine;
        m.Limb(default, new(0, 0, 0.3f), 0.055f, 0.04f, Palette.Wood, 8, 0.5f);
        const int tiers = 5;
        for (int i = 0; i < tiers; i++)
        {
            // The 0.6 keeps the top tier from shrinking to nothing: r falls from 0.33 to about
            // 0.094. Each tier is 0.3 high but starts only 0.2 above the last, so they overlap.
            float z = 0.2f + i * 0.2f, r = 0.33f * (1 - i / (tiers + 0.6f)), h = 0.3f;
            m.Lathe([(r * 0.85f, z + 0.03f), (0.02f, z + h)], leaf, 10, true, 0.05f);
            int n = 11 - i;
            for (int j = 0; j < n; j++)
            {
                // Half a step per tier shifts the branches so they don't stand in columns.
                float a = (j + i * 0.5f + m.Rng.Jitter(0.15f)) * MathF.Tau / n;
                Vector3 o = new(MathF.Cos(a), MathF.Sin(a), 0), u = new(-o.Y, o.X, 0), top = new(0, 0, z + h);
                Vector3 tip = o * r * m.Rng.Range(1f, 1.2f) + new Vector3(0, 0, z - 0.05f), mid = o * r * 0.6f + new Vector3(0, 0, z + 0.1f);
                // w is half a branch's width. At 0.62 of the spacing on the rim, neighbours
                // overlap and hide the cone behind them.
                float w = MathF.Tau * r / n * 0.62f, t = m.Rng.Range(0.2f, 0.9f);
                m.Flat(top, mid + u * w - o * 0.02f, tip, leaf, t);
                m.Flat(top, tip, mid - u * w - o * 0.02f, leaf, t);
            }
        }
    }, m.Rng.Range(0, 360), s);

    public static void Bush(this Mesh m, float x, float y, float s = 0.16f, Material? leaf = null)
    {
        Crown(m, new(x, y, s * 0.6f), new(s, s, s * 0.8f), leaf ?? Palette.Leaf, 60, s * 0.42f);
        if (m.Rng.Next() < 0.5f)
            for (int i = 0; i < 7; i++)
            {
                float a = m.Rng.Range(0, 6.28f), q = m.Rng.Range(0.3f, 0.9f);
                // Places the flower just outside the crown, whose middle is at 0.6 s and whose
                // half height is 0.8 s: q 0.3 gives a height of about 1.41 s.
                m.Ball(new(x + s * q * MathF.Cos(a), y + s * q * MathF.Sin(a), s * (0.6f + 0.85f * MathF.Sqrt(1 - q * q))), new(0.022f),
                    Palette.Flower, 6, m.Rng.Next());
            }
    }

    public static void Tuft(this Mesh m, float x, float y, float s = 0.09f, Material? mat = null, float z = 0)
    {
        for (int i = 0; i < 5; i++)
        {
            float a = m.Rng.Range(0, 6.28f), lean = m.Rng.Range(0.2f, 0.6f) * s, t = m.Rng.Range(0.45f, 1f);
            // The blade's foot runs across the +x +y diagonal, so its broad side faces that way
            // whatever the lean.
            Vector3 b = new(x + m.Rng.Jitter(s * 0.3f), y + m.Rng.Jitter(s * 0.3f), z), u = new(s * 0.13f, -s * 0.13f, 0);
            var tip = b + new Vector3(lean * MathF.Cos(a), lean * MathF.Sin(a), s * m.Rng.Range(0.7f, 1.2f));
            var n = new Vector3(0, 0, 1);
            // Normals point straight up, so blades are shaded like level ground, not by their own
            // slope.
            m.Smooth(b - u, b + u, tip, n, n, n, mat ?? Palette.Grass, t);
        }
    }

    public static void Rocks(this Mesh m, float x, float y, float s, int n = 4, Material? mat = null)
    {
        for (int i = 0; i < n; i++)
        {
            // The first rock is full size and in the middle; the others have 0.3 to 0.65 of its
            // size and lie around it.
            float q = s * (i == 0 ? 1 : m.Rng.Range(0.3f, 0.65f)), a = m.Rng.Range(0, 6.28f), d = i == 0 ? 0 : s * m.Rng.Range(0.8f, 1.3f);
            m.Boulder(new(x + d * MathF.Cos(a), y + d * MathF.Sin(a), q * 0.35f), new(q, q * 0.85f, q * 0.8f), mat ?? Palette.Rock);
        }
    }

    /// <summary>Rows of ripe grain over a rectangle.</summary>
    public static void WheatField(this Mesh m, float x, float y, float sx, float sy, float h = 0.17f)
    {
        m.Block(x, y, 0, sx, sy, 0.03f, Palette.Soil, 0.02f, 0.3f);
        // The margins keep stalks off the edge of the soil. A field of 1 by 1 gets 11 rows of 19,
        // so 209 stalks with a beam and a ball each, and large fields grow costly fast.
        for (float u = -sx / 2 + 0.05f; u < sx / 2 - 0.02f; u += 0.085f)
            for (float v = -sy / 2 + 0.04f; v < sy / 2 - 0.02f; v += 0.05f)
            {
                var b = new Vector3(x + u + m.Rng.Jitter(0.015f), y + v, 0.03f);
                var tip = b + new Vector3(m.Rng.Jitter(0.03f), 0.02f + m.Rng.Jitter(0.02f), h * m.Rng.Range(0.85f, 1.15f));
                m.Beam(b, tip, 0.012f, Palette.Wheat, 0.25f);
                m.Ball(tip, new(0.021f, 0.021f, 0.045f), Palette.Wheat, 6, m.Rng.Range(0.35f, 1f));
            }
    }
}
