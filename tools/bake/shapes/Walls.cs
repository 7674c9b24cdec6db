/*
 * Dresses plain core bodies with separately placed stones, boards or beams. Rectangular walls get
 * these only on their +x and +y faces, while round towers turn the frame about z for each piece.
 * StoneBlock leaves the splitting of a row to Course, and Battlement the spacing to Merlons; both
 * hand positions back through a callback that draws the piece. Sizes, offsets and tints come from
 * m.Rng as the pieces are laid, so a change in the order of drawing alters everything after it.
 */
namespace Bake;

/// <summary>Walls laid from single stones, plaster with timber frames, towers and battlements.</summary>
public static class Walls
{
    /// <summary>Rectangular stone wall centred on (x, y); stones are laid on the two faces the camera sees.</summary>
    public static void StoneBlock(this Mesh m, float x, float y, float z, float sx, float sy, float h, Material mat, float course = 0.17f)
    {
        // The core shows in the joints. Its faces lie 0.015 inside the nominal size and the stones
        // reach about 0.015 outside it, so they stand out by 0.03.
        m.Block(x, y, z, sx - 0.03f, sy - 0.03f, h, mat, 0.01f, 0.05f);
        // Rows are stretched to fill the height: h = 1 with course = 0.17 gives 6 rows of 0.167.
        int rows = Math.Max(1, (int)MathF.Round(h / course));
        float rh = h / rows;
        for (int r = 0; r < rows; r++)
        {
            float cz = z + (r + 0.5f) * rh;
            Course(m, sx, r, rh, (u, w, t, o) => m.Box(new(x + u, y + sy / 2 - 0.03f + o, cz), new(w, 0.09f, rh - 0.012f), mat, 0.022f, t));
            // Passing r + 1 gives this face the other kind of start, so the short first stones
            // alternate round the corner.
            Course(m, sy, r + 1, rh, (u, w, t, o) => m.Box(new(x + sx / 2 - 0.03f + o, y + u, cz), new(0.09f, w, rh - 0.012f), mat, 0.022f, t));
        }
    }

    /// <summary>
    /// Splits a row into stones 1.3 to 2.1 row heights wide and hands each on as middle, width,
    /// tint and offset. Rows with an odd number begin with a shortened stone to stagger the joints.
    /// rh must be above zero, since it moves the loop forward.
    /// </summary>
    private static void Course(Mesh m, float len, int row, float rh, Action<float, float, float, float> stone)
    {
        float at = -len / 2, first = row % 2 == 0 ? 1f : 0.55f;
        while (at < len / 2 - 0.01f)
        {
            float w = rh * m.Rng.Range(1.3f, 2.1f) * first;
            first = 1;
            // If less than 0.6 row heights would remain, this stone takes up the rest. With len =
            // 1, rh = 0.2 and at = 0.1, a width of 0.3 grows to 0.4 and ends the row exactly at
            // 0.5.
            if (at + w > len / 2 - rh * 0.6f) w = len / 2 - at;
            stone(at + w / 2, w - 0.012f, m.Rng.Range(0.2f, 0.85f), m.Rng.Jitter(0.012f));
            at += w;
        }
    }

    /// <summary>Round tower of single stones standing at the origin of the current frame.</summary>
    public static void RoundTower(this Mesh m, float r, float h, Material mat, float course = 0.17f, float flare = 0)
    {
        m.Lathe([(r - 0.03f + flare, 0), (r - 0.03f, h), (0, h)], mat, 24, true, 0.05f);
        int rows = Math.Max(1, (int)MathF.Round(h / course));
        float rh = h / rows;
        for (int row = 0; row < rows; row++)
        {
            float rr = r + flare * (1 - row / (float)rows);
            // Stones are about 1.7 row heights wide: rr = 1 and rh = 0.17 give 21 stones of 0.299
            // each.
            int n = Math.Max(6, (int)(MathF.Tau * rr / (rh * 1.7f)));
            for (int i = 0; i < n; i++)
            {
                float a = (i + (row & 1) * 0.5f) * 360f / n;
                float t = m.Rng.Range(0.2f, 0.85f), o = m.Rng.Jitter(0.01f);
                // Each stone is placed on the x axis of a frame turned by a degrees, so its y size
                // runs along the ring.
                m.At(0, 0, (row + 0.5f) * rh, () => m.Box(new(rr - 0.035f + o, 0, 0), new(0.08f, MathF.Tau * rr / n - 0.014f, rh - 0.012f), mat, 0.022f, t), a);
            }
        }
    }

    /// <summary>Overhanging parapet with merlons around a rectangle.</summary>
    public static void Battlement(this Mesh m, float x, float y, float z, float sx, float sy, Material mat, float size = 0.16f)
    {
        float o = size * 0.45f, w = sx + 2 * o, d = sy + 2 * o;
        // Corbels, on the +y and +x sides only. They end 0.2 size above z, inside the slab, so no
        // gap shows.
        for (float u = -sx / 2 + size * 0.4f; u < sx / 2; u += size * 1.25f)
            m.Block(x + u, y + sy / 2 + o * 0.4f, z - size * 0.8f, size * 0.45f, o * 2, size, mat, 0.015f, 0.3f);
        for (float u = -sy / 2 + size * 0.4f; u < sy / 2; u += size * 1.25f)
            m.Block(x + sx / 2 + o * 0.4f, y + u, z - size * 0.8f, o * 2, size * 0.45f, size, mat, 0.015f, 0.3f);
        m.Block(x, y, z, w, d, size * 0.55f, mat, 0.02f, 0.6f);
        float t = z + size * 0.55f;
        // Four parapet walls and, on them, the merlons.
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Block(x, y + s * (d - size * 0.7f) / 2, t, w, size * 0.7f, size * 0.5f, mat, 0.015f, 0.5f);
            m.Block(x + s * (w - size * 0.7f) / 2, y, t, size * 0.7f, d, size * 0.5f, mat, 0.015f, 0.5f);
            // Starting 0.05 size below the parapet's top sinks the merlons in. The tint is drawn
            // inside the callback, once for each merlon.
            Merlons(m, w, size, u => m.Block(x + u, y + s * (d - size * 0.7f) / 2, t + size * 0.45f, size, size * 0.75f, size, mat,
                0.014f, m.Rng.Range(0.45f, 0.8f)));
            Merlons(m, d, size, u => m.Block(x + s * (w - size * 0.7f) / 2, y + u, t + size * 0.45f, size * 0.75f, size, size, mat,
                0.014f, m.Rng.Range(0.45f, 0.8f)));
        }
    }

    private static void Merlons(Mesh m, float len, float size, Action<float> put)
    {
        // The first and last merlon sit flush with the ends, and at least two are needed because n
        // - 1 is a divisor. len = 2 and size = 0.16 give 7 merlons 0.307 apart, the first at
        // -0.92.
        int n = Math.Max(2, (int)MathF.Round((len - size) / (size * 1.9f)) + 1);
        for (int i = 0; i < n; i++) put(-len / 2 + size / 2 + i * (len - size) / (n - 1));
    }

    /// <summary>Ring of corbels, parapet and merlons for a round tower.</summary>
    public static void RoundBattlement(this Mesh m, float r, float z, Material mat, float size = 0.16f, bool merlons = true)
    {
        float R = r + size * 0.45f;
        int n = Math.Max(6, (int)(MathF.Tau * R / (size * 1.9f)));
        m.At(0, 0, z, () =>
        {
            // Runs up the outside, over the rim, down the inside and in to the centre, which makes
            // a walkway floor at 0.4 size.
            m.Lathe([(r - 0.02f, -size), (R, -size * 0.1f), (R, size), (R - size * 0.7f, size), (R - size * 0.7f, size * 0.4f), (0, size * 0.4f)], mat, 28,
                true, 0.55f);
            for (int i = 0; i < n; i++)
            {
                // Drawn even when merlons is false, so the switch doesn't shift later random
                // numbers.
                float t = m.Rng.Range(0.45f, 0.8f);
                if (merlons) m.At(0, 0, 0, () => m.Block(R - size * 0.36f, 0, size * 0.95f, size * 0.74f, size, size, mat, 0.014f, t), i * 360f / n);
                m.At(0, 0, 0, () => m.Block(r, 0, -size * 0.95f, size * 0.7f, size * 0.4f, size, mat, 0.015f, 0.3f), (i + 0.5f) * 360f / n);
            }
        });
    }

    /// <summary>Plaster wall with a timber frame: posts, rails and a diagonal brace in every second bay.</summary>
    public static void TimberBlock(this Mesh m, float x, float y, float z, float sx, float sy, float h, Material fill, Material wood, float bay = 0.5f)
    {
        m.Block(x, y, z, sx, sy, h, fill, 0.01f, m.Rng.Range(0.45f, 0.6f));
        const float t = 0.075f;
        // The callback at maps a place along the wall and a height to a point, so one routine
        // frames both faces.
        void Face(float len, Func<float, float, Vector3> at)
        {
            // A length of 1.6 with bay = 0.5 gives 3 bays, 4 posts, and braces in the first and
            // third; a wall of one bay gets none.
            int n = Math.Max(1, (int)MathF.Round(len / bay));
            for (int i = 0; i <= n; i++)
            {
                float u = -len / 2 + i * len / n;
                m.Beam(at(u, 0), at(u, h), t, wood, m.Rng.Range(0.3f, 0.7f));
                if (i < n && (i & 1) == 0 && n > 1) m.Beam(at(u, 0.03f), at(u + len / n, h - 0.03f), t * 0.75f, wood, m.Rng.Range(0.3f, 0.7f));
            }
            m.Beam(at(-len / 2 - 0.03f, h - t / 2), at(len / 2 + 0.03f, h - t / 2), t, wood, 0.6f);
            m.Beam(at(-len / 2 - 0.03f, t / 2), at(len / 2 + 0.03f, t / 2), t, wood, 0.4f);
        }
        Face(sx, (u, v) => new(x + u, y + sy / 2 + 0.01f, z + v));
        Face(sy, (u, v) => new(x + sx / 2 + 0.01f, y + u, z + v));
    }

    /// <summary>Wall of upright or lying boards.</summary>
    public static void PlankBlock(this Mesh m, float x, float y, float z, float sx, float sy, float h, Material mat, float board = 0.11f)
    {
        m.Block(x, y, z, sx - 0.02f, sy - 0.02f, h, mat, 0.01f, 0.1f);
        // Boards keep their width and are not fitted to the wall: sx = 1 takes nine of 0.11, the
        // last ending at 0.49. board must be above zero, as it is the step of the loop.
        for (float u = -sx / 2 + board / 2; u < sx / 2; u += board)
            m.Block(x + u, y + sy / 2, z, board - 0.012f, 0.04f, h + m.Rng.Jitter(0.01f), mat, 0.012f, m.Rng.Range(0.2f, 0.85f));
        for (float u = -sy / 2 + board / 2; u < sy / 2; u += board)
            m.Block(x + sx / 2, y + u, z, 0.04f, board - 0.012f, h + m.Rng.Jitter(0.01f), mat, 0.012f, m.Rng.Range(0.2f, 0.85f));
    }
}
