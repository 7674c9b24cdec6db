/*
 * Fills meshes with fields and with small groups of trees, stones or hay, and paints one bitmap, a
 * road. A caller takes a method from Fields or Copses and hands it a mesh; the ploughed and
 * planted fields lay Soil first and set their crop on it. Chance comes from the mesh's own Rng, so
 * one more draw anywhere shifts whatever is placed after it. Road works apart from the meshes,
 * pixel by pixel, and shares its gate constants with GateOf.
 */
namespace Bake;

/// <summary>Fields that lie around castles, each filling one cell of the map, and what stands in the meadows between them.</summary>
public static class Countryside
{
    /// <summary>
    /// A field is centred on the origin and reaches from -0.91 to 0.91 both ways. Soil, the fences
    /// and the crop loops follow Side when it changes; sheep and orchard trees stand at fixed
    /// distances and do not.
    /// </summary>
    private const float Side = 1.82f, Half = Side / 2;

    private static readonly Material Lavender = new("#4a3a86", "#8f74d2", "#d3bcff") { Variety = 0.5f };
    private static readonly Material Sprout = new("#2f6b3a", "#6fae3e", "#cde86a") { Variety = 0.5f };

    private static readonly Material Earth = new("#463230", "#7b5a3e", "#a58055") { GrainAmount = 0.25f, Grain = new(3), Variety = 0.3f };

    public static readonly Action<Mesh>[] Fields = [Wheat, Furrows, m => Rows(m, Sprout, 0.075f), Pasture, m => Rows(m, Lavender, 0.06f), Orchard];

    public static readonly Action<Mesh>[] Copses = [Haystacks, Grove, Oak, Bushes, Pines, Boulders, Ruin, Autumn, StoneCircle, LateOak, Birches];

    /// <summary>Bare earth with grass and bushes growing over its edges.</summary>
    private static void Soil(Mesh m)
    {
        m.Block(0, 0, 0, Side, Side, 0.03f, Earth, 0.02f, 0.4f);
        for (int i = 0; i < 60; i++)
        {
            // The sign of off flips with each i, and the axes swap after each two, so four plants
            // in a row go to four different edges: i = 0 and 1 to y = -0.91 and 0.91, i = 2 and 3
            // to x = -0.91 and 0.91. The first four are bushes, which gives each edge one.
            float along = m.Rng.Jitter(Half), off = (i % 2 * 2 - 1) * (Half + m.Rng.Jitter(0.04f));
            var (x, y) = i % 4 < 2 ? (along, off) : (off, along);
            if (i < 4) m.Bush(x, y, m.Rng.Range(0.06f, 0.12f)); else m.Tuft(x, y, m.Rng.Range(0.09f, 0.16f));
        }
    }

    private static void Wheat(Mesh m)
    {
        Soil(m);
        // The crop is 0.1 smaller than the soil both ways, so that a rim of earth and its tufts
        // stay in sight.
        m.WheatField(0, 0, Side - 0.1f, Side - 0.1f, 0.15f);
    }

    /// <summary>Freshly ploughed, with the first green on every other row.</summary>
    private static void Furrows(Mesh m)
    {
        Soil(m);
        // Rows are counted apart from u, because the green needs a whole number to tell even from
        // odd. With u from -0.81 in steps of 0.15 there are twelve rows, six of them green.
        int row = 0;
        for (float u = -Half + 0.1f; u < Half - 0.05f; u += 0.15f, row++)
        {
            for (float v = -Half + 0.1f; v < Half - 0.1f; v += 0.13f)
                m.Ball(new(u + m.Rng.Jitter(0.01f), v, 0.03f), new(0.045f, 0.085f, 0.035f), Earth, 7, m.Rng.Range(0.45f, 0.9f));
            if (row % 2 == 0) for (float v = -Half + 0.12f; v < Half - 0.1f; v += 0.12f) m.Tuft(u, v, 0.07f, Sprout, 0.05f);
        }
    }

    private static void Rows(Mesh m, Material crop, float size)
    {
        // Ten rows of fifteen plants. Each ball is centred 0.06 above the ground, so both crop
        // sizes reach down to the earth or close to it, and only the height varies, by a fifth
        // either way.
        Soil(m);
        for (float u = -Half + 0.09f; u < Half - 0.03f; u += 0.18f)
            for (float v = -Half + 0.07f; v < Half - 0.03f; v += 0.115f)
                m.Ball(new(u + m.Rng.Jitter(0.012f), v + m.Rng.Jitter(0.015f), 0.06f), new(size, size, size * m.Rng.Range(0.8f, 1.2f)),
                    crop, 7, m.Rng.Range(0.2f, 1));
    }

    /// <summary>Sheep behind a fence.</summary>
    private static void Pasture(Mesh m)
    {
        // The fence follows three edges; the one at x = -Half, on the far side from the viewer,
        // has none. No soil is laid, so the sheep stand on the meadow itself.
        m.Fence(new(Half, -Half), new(Half, Half));
        m.Fence(new(-Half, Half), new(Half, Half));
        m.Fence(new(-Half, -Half), new(Half, -Half));
        for (int i = 0; i < 5; i++)
            m.At(m.Rng.Jitter(0.6f), m.Rng.Jitter(0.6f), 0, () =>
            {
                m.Ball(new(0, 0, 0.12f), new(0.12f, 0.08f, 0.08f), Palette.Snow, 10, 0.7f);
                m.Ball(new(0.12f, 0, 0.15f), new(0.045f, 0.035f, 0.04f), Palette.Leather, 8, 0.3f);
                // Both terms are -1 or 1 and together give the four corners: k = 0 to 3 yields
                // (-,-), (+,-), (-,+), (+,+). The second relies on whole-number division, k / 2
                // before the doubling.
                for (int k = 0; k < 4; k++)
                    m.Beam(new(0.06f * (k % 2 * 2 - 1), 0.04f * (k / 2 * 2 - 1), 0), new(0.06f * (k % 2 * 2 - 1), 0.04f * (k / 2 * 2 - 1), 0.08f),
                        0.02f, Palette.Leather, 0.2f);
            }, m.Rng.Range(0, 360));
        for (int i = 0; i < 9; i++) m.Tuft(m.Rng.Jitter(0.8f), m.Rng.Jitter(0.8f), 0.1f);
    }

    private static void Orchard(Mesh m)
    {
        for (int i = 0; i < 9; i++)
        {
            // Column and row of a three by three grid around the origin: i = 5 gives x = 0.58, y =
            // 0. The fruit below is shifted by 0.06 on both axes, towards the viewer, or more of
            // it would hide behind the crown.
            float x = (i % 3 - 1) * 0.58f, y = (i / 3 - 1) * 0.58f;
            m.Tree(x, y, 0.52f);
            for (int k = 0; k < 7; k++)
                m.Ball(new(x + m.Rng.Jitter(0.17f) + 0.06f, y + m.Rng.Jitter(0.17f) + 0.06f, m.Rng.Range(0.3f, 0.46f)), new(0.028f), Palette.RoofRed, 6, 0.9f);
        }
    }

    private static void Haystacks(Mesh m)
    {
        foreach (var (x, y, s) in ((float, float, float)[])[(-0.3f, -0.25f, 1), (0.35f, 0.1f, 0.8f), (-0.15f, 0.5f, 0.65f)])
            m.At(x, y, 0, () =>
            {
                // The profile is pairs of radius and height from the ground up. It closes at 0.47,
                // so the pole, which begins inside at 0.4, shows only its upper part.
                m.Lathe([(0.22f, 0), (0.26f, 0.12f), (0.2f, 0.3f), (0.05f, 0.46f), (0, 0.47f)], Palette.Thatch, 16, true, 0.6f);
                m.Beam(new(0, 0, 0.4f), new(0, 0, 0.6f), 0.03f, Palette.Wood);
            }, 0, s);
        for (int i = 0; i < 6; i++) m.Tuft(m.Rng.Jitter(0.7f), m.Rng.Jitter(0.7f), 0.13f, Palette.Wheat);
    }

    private static void Grove(Mesh m)
    {
        m.Tree(-0.35f, -0.25f, 1.05f);
        m.Tree(0.3f, -0.3f, 0.8f);
        m.Tree(0, 0.35f, 0.9f);
        m.Bush(0.5f, 0.25f, 0.15f);
        m.Bush(-0.45f, 0.4f, 0.12f);
    }

    private static void Oak(Mesh m)
    {
        m.Tree(0, 0, 1.55f);
        m.Bush(0.42f, 0.3f, 0.13f);
        m.Rocks(-0.35f, 0.4f, 0.1f, 3);
    }

    private static void Bushes(Mesh m)
    {
        for (int i = 0; i < 7; i++) m.Bush(m.Rng.Jitter(0.6f), m.Rng.Jitter(0.6f), m.Rng.Range(0.12f, 0.24f));
        m.Tree(-0.3f, -0.4f, 0.6f);
    }

    private static void Pines(Mesh m)
    {
        m.Pine(-0.3f, -0.2f, 1.15f);
        m.Pine(0.25f, -0.35f, 0.85f);
        m.Pine(0.15f, 0.3f, 0.65f);
        m.Rocks(-0.3f, 0.35f, 0.14f, 3);
    }

    private static void Boulders(Mesh m)
    {
        m.Rocks(-0.15f, -0.1f, 0.3f, 5);
        m.Rocks(0.45f, 0.3f, 0.16f, 4);
        m.Pine(-0.5f, -0.35f, 0.7f);
        for (int i = 0; i < 6; i++) m.Tuft(m.Rng.Jitter(0.7f), m.Rng.Jitter(0.7f), 0.14f);
    }

    /// <summary>What is left of a watch tower.</summary>
    private static void Ruin(Mesh m)
    {
        m.RoundTower(0.36f, 0.5f, Palette.Stone);
        for (int i = 0; i < 7; i++)
        {
            // The stones stand on the wall from 2.2 to 5.2 radians, which is its far side, so the
            // viewer looks in over the low front. They rise from 0.08 at both ends to 0.35 at i =
            // 3.
            float a = 2.2f + i * 0.5f;
            // The stones start at 0.48, a little below the tower's top at 0.5, so no gap shows.
            // The lambda reads the loop's i, so it must run before the loop moves on; 57.3 turns
            // radians into degrees.
            m.At(0.36f * MathF.Cos(a), 0.36f * MathF.Sin(a), 0.48f,
                () => m.Block(0, 0, 0, 0.17f, 0.15f, 0.08f + 0.09f * (3 - Math.Abs(i - 3)), Palette.Stone, 0.02f, m.Rng.Next()), a * 57.3f);
        }
        for (int i = 0; i < 6; i++) m.Bush(0.4f * MathF.Cos(i), 0.4f * MathF.Sin(i), m.Rng.Range(0.08f, 0.15f));
        m.Rocks(0.55f, 0.35f, 0.12f, 5, Palette.Stone);
        m.Tree(-0.5f, -0.45f, 0.85f);
    }

    private static void Autumn(Mesh m)
    {
        m.Tree(-0.3f, -0.2f, 1.1f, Palette.Autumn);
        m.Tree(0.3f, 0, 0.8f, Palette.Autumn);
        m.Pine(-0.05f, 0.35f, 0.6f);
        m.Bush(0.4f, 0.42f, 0.13f, Palette.Autumn);
    }

    private static void LateOak(Mesh m)
    {
        m.Tree(0.05f, -0.1f, 1.4f, Palette.Autumn);
        m.Rocks(-0.4f, 0.35f, 0.11f, 3);
        for (int i = 0; i < 7; i++) m.Tuft(m.Rng.Jitter(0.6f), m.Rng.Jitter(0.6f), 0.12f);
    }

    /// <summary>Young trees in a loose row, one still green.</summary>
    private static void Birches(Mesh m)
    {
        m.Tree(-0.55f, 0.3f, 0.7f, Palette.Autumn);
        m.Tree(-0.05f, -0.1f, 0.85f);
        m.Tree(0.5f, -0.45f, 0.95f, Palette.Autumn);
        m.Bush(0.45f, 0.3f, 0.14f);
        m.Bush(0.1f, 0.5f, 0.1f, Palette.Autumn);
    }

    private static void StoneCircle(Mesh m)
    {
        // Seven steps of 0.9 radians make 6.3, just about a full circle. The turn repeats the same
        // angle as 51.6 degrees and adds 90, which sets the broad side of each stone along the
        // ring.
        for (int i = 0; i < 7; i++)
            m.At(0.6f * MathF.Cos(i * 0.9f), 0.6f * MathF.Sin(i * 0.9f), 0,
                () => m.Block(0, 0, 0, 0.2f, 0.12f, m.Rng.Range(0.34f, 0.56f), Palette.Rock, 0.04f, m.Rng.Range(0.3f, 0.9f)), i * 51.6f + 90);
        m.Rocks(0, 0, 0.1f, 3);
        for (int i = 0; i < 8; i++) m.Tuft(m.Rng.Jitter(0.75f), m.Rng.Jitter(0.75f), 0.12f);
    }

    /// <summary>The worn way from a castle's gate into the land. Its first point is the gate.</summary>
    public static unsafe SKBitmap Road()
    {
        // The caller owns the bitmap. Its pixels are premultiplied, which is why the colour below
        // is multiplied by the opacity before it is stored.
        var b = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        byte* px = (byte*)b.GetPixels();
        Vector3 dark = new(150, 110, 70), light = new(214, 180, 122);
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                // Along the way and across it, on the ground: the view halves what runs up the screen.
                Vector2 p = new(Width - Gate - x, 2 * (y - Gate / 2));
                // Both are 0 at the gate's pixel (420, 30), and the way runs from there down to
                // the left. Pixel (220, 130) gives p = (200, 200), so along is about 283 and off
                // is only the bend, about 4.
                float along = (p.X + p.Y) * 0.7071f, off = (p.Y - p.X) * 0.7071f + 26 * MathF.Sin(along / 95);
                // The half width shrinks from 44 at the gate to 30 at 120 along. The same rough
                // value frays the sides and the far end.
                float rough = Loop.Blotches(new(x, y), 40, 3) - 0.5f, half = 30 + 14 * Math.Clamp(1 - along / 120, 0, 1);
                // Three fades multiplied: 14 units at the sides, the last 170 before Length, and
                // 24 around the gate, where the way is at half strength. The factor 0.85 keeps
                // grass showing through everywhere.
                float a = Math.Clamp((half + 30 * rough - MathF.Abs(off)) / 14, 0, 1) * Math.Clamp((Length - along + 90 * rough) / 170, 0, 1)
                    * Math.Clamp((along + 12) / 24, 0, 1) * 0.85f;
                // Grass between the ruts.
                a *= 1 - 0.45f * Math.Clamp(1 - MathF.Abs(off) / 9, 0, 1) * Math.Clamp(along / 150, 0, 1);
                var c = Vector3.Lerp(dark, light, Math.Clamp(Loop.Blotches(new(x, y), 22, 8) * 1.3f - 0.1f, 0, 1)) * a;
                // Rows are stepped by RowBytes, since a bitmap row may be longer than its pixels;
                // the four bytes follow the order of Rgba8888.
                byte* q = px + y * b.RowBytes + x * 4;
                (q[0], q[1], q[2], q[3]) = ((byte)c.X, (byte)c.Y, (byte)c.Z, (byte)(255 * a));
            }
        return b;
    }

    /// <summary>
    /// Gate is the distance from the right edge, and half of it the distance from the top. Keep it
    /// even: Road halves it as a whole number and GateOf as a fraction, and the two must name the
    /// same point.
    /// </summary>
    private const int Width = 480, Height = 260, Gate = 60, Length = 520;

    /// <summary>
    /// Reads the width from the bitmap, so it holds for what Road returns: (420, 30).
    /// </summary>
    public static SKPoint GateOf(SKBitmap road) => new(road.Width - Gate, Gate / 2f);
}
