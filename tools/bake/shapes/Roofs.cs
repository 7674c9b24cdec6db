/*
 * Lays single tiles over plain backing surfaces that close the gaps between them. Gable and Hip
 * work out an eave point, a direction and a run for each flat side, hand them to Slope, then cover
 * the edges with beams. Cone sets its own rings of tiles around a lathed body and shares only
 * TileAt with the flat roofs. Tilt, lift and tint of a tile come from m.Rng, so the order of calls
 * decides how a roof looks.
 */
namespace Bake;

/// <summary>Roofs covered with single round-ended tiles, slightly sagging and never quite straight.</summary>
public static class Roofs
{
    /// <summary>
    /// Wanted tile width and row height in one; Slope stretches both so that whole tiles and rows
    /// fill the surface.
    /// </summary>
    private const float Tile = 0.125f;

    /// <summary>
    /// The vectors u, up and n must have unit length and stand at right angles, because the tile's
    /// own frame is built from them.
    /// </summary>
    private static void TileAt(Mesh m, Vector3 at, Vector3 u, Vector3 up, Vector3 n, float w, float len, Material mat)
    {
        float t = m.Rng.Range(0.1f, 0.95f), h = w / 2 * 0.94f;
        // Lower end lifts off the roof so that every row throws a small shadow.
        var y = Vector3.Normalize(up + n * (-0.16f + m.Rng.Jitter(0.03f)));
        var z = Vector3.Normalize(Vector3.Cross(u, y));
        // Makes the thickness of the plate point outward, whichever way round u and up were given.
        if (Vector3.Dot(z, n) < 0) z = -z;
        // The outline reaches 0.62 len up and 0.5 len down. Callers pass 1.25 row heights as len,
        // so a tile covers 1.4 rows and overlaps the next.
        m.With(Solids.Basis(at + n * (0.022f + m.Rng.Jitter(0.004f)), u, y, z), () =>
            m.Plate([new(-h, len * 0.62f), new(h, len * 0.62f), new(h, -len * 0.28f), new(h * 0.62f, -len * 0.5f), new(-h * 0.62f, -len * 0.5f),
                new(-h, -len * 0.28f)], 0.026f, mat, t, 0.012f));
    }

    /// <summary>Tiles one slope: from the eave centre upward, the half width shrinking from w0 to w1.</summary>
    public static void Slope(this Mesh m, Vector3 eave, Vector3 u, Vector3 up, float run, float w0, float w1, Material mat, float tile = Tile)
    {
        // With up at length 1, run counts along the slope and not along the ground.
        u = Vector3.Normalize(u); up = Vector3.Normalize(up);
        var n = Vector3.Normalize(Vector3.Cross(u, up));
        if (n.Z < 0) n = -n;
        m.Quad(eave - u * w0, eave + u * w0, eave + up * run + u * w1, eave + up * run - u * w1, mat, 0.1f);
        int rows = Math.Max(2, (int)MathF.Round(run / tile));
        float len = run / rows;
        for (int r = 0; r < rows; r++)
        {
            float v = (r + 0.5f) / rows, half = w0 + (w1 - w0) * v;
            int k = Math.Max(1, (int)MathF.Round(half * 2 / tile));
            float w = half * 2 / k;
            // Odd rows start half a tile earlier, with one tile more and both end tiles halved, so
            // that joints are staggered and the edge stays straight. With half = 0.25 and k = 4, w
            // is 0.125, and the first tile of an odd row is 0.0625 wide, centred at -0.21875.
            for (int i = 0; i < k + (r & 1); i++)
            {
                float at = -half + (i + ((r & 1) == 0 ? 0.5f : 0f)) * w, tw = w;
                if ((r & 1) == 1 && (i == 0 || i == k)) { tw = w / 2; at += i == 0 ? w / 4 : -w / 4; }
                TileAt(m, eave + up * (v * run) + u * at, u, up, n, tw, len * 1.25f, mat);
            }
        }
    }

    /// <summary>Gabled roof; the ridge runs along x, or along y when <paramref name="alongY"/>.</summary>
    public static void Gable(this Mesh m, float x, float y, float z, float sx, float sy, float h, Material tiles, Material wall, Material wood,
        bool alongY = false, float over = 0.12f, float tile = Tile)
    {
        // In a frame turned by 90 degrees the two sides swap places; passing false ends the
        // recursion after one step.
        if (alongY) { m.At(x, y, 0, () => m.Gable(0, 0, z, sy, sx, h, tiles, wall, wood, false, over, tile), 90); return; }
        // Running on past the wall by over at the same pitch lowers the eave by drop: sy = 2, h =
        // 1 and over = 0.12 give 0.12.
        float half = sy / 2, drop = over * h / half;
        var slopeUp = new Vector3(0, half, h);
        float run = MathF.Sqrt((half + over) * (half + over) + (h + drop) * (h + drop));
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Slope(new(x, y + s * (half + over), z - drop), Vector3.UnitX, slopeUp with { Y = -s * half }, run, sx / 2 + over, sx / 2 + over, tiles, tile);
            // Gable wall, barge boards and a king post.
            float gx = x + s * sx / 2;
            m.Flat(new(gx, y - half, z), new(gx, y + half, z), new(gx, y, z + h), wall, 0.55f);
            float bx = x + s * (sx / 2 + over);
            foreach (int q in (ReadOnlySpan<int>)[-1, 1])
                m.Beam(new(bx, y + q * (half + over + 0.02f), z - drop - 0.02f), new(bx, y, z + h + 0.015f), 0.07f, wood, 0.75f);
            m.Beam(new(gx + s * 0.02f, y, z), new(gx + s * 0.02f, y, z + h), 0.06f, wood, 0.5f);
            m.Beam(new(gx + s * 0.02f, y - half, z + 0.02f), new(gx + s * 0.02f, y + half, z + 0.02f), 0.07f, wood, 0.5f);
        }
        int caps = Math.Max(1, (int)MathF.Round((sx + 2 * over) / 0.15f));
        float cap = (sx + 2 * over) / caps;
        for (int i = 0; i < caps; i++)
        {
            float u = x - sx / 2 - over + i * cap;
            m.Beam(new(u, y, z + h + 0.03f), new(u + cap - 0.01f, y, z + h + 0.035f), 0.085f, tiles, m.Rng.Range(0.5f, 0.9f));
        }
    }

    /// <summary>Hipped roof, or a pyramid when both sides are equal.</summary>
    public static void Hip(this Mesh m, float x, float y, float z, float sx, float sy, float h, Material tiles, float over = 0.12f, float tile = Tile)
    {
        // At most one of ridge and ridgeY is above zero, so dx and dy both equal the shorter half
        // side and all four slopes get the same pitch. With sx = 3, sy = 2 and over = 0.12, hx is
        // 1.62, hy 1.12 and ridge 0.5.
        float hx = sx / 2 + over, hy = sy / 2 + over, ridge = Math.Max(0, hx - hy), ridgeY = Math.Max(0, hy - hx);
        float dx = hx - ridge, dy = hy - ridgeY;
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Slope(new(x, y + s * hy, z), Vector3.UnitX, new(0, -s * dy, h), MathF.Sqrt(dy * dy + h * h), hx, ridge, tiles, tile);
            m.Slope(new(x + s * hx, y, z), Vector3.UnitY, new(-s * dx, 0, h), MathF.Sqrt(dx * dx + h * h), hy, ridgeY, tiles, tile);
            foreach (int q in (ReadOnlySpan<int>)[-1, 1])
                m.Beam(new(x + s * hx, y + q * hy, z + 0.02f), new(x + s * ridge, y + q * ridgeY, z + h + 0.03f), 0.07f, tiles, 0.8f);
        }
        if (ridge + ridgeY > 0) m.Beam(new(x - ridge, y - ridgeY, z + h + 0.03f), new(x + ridge, y + ridgeY, z + h + 0.03f), 0.08f, tiles, 0.8f);
    }

    /// <summary>Witch-hat roof with a flared eave, standing at the origin of the current frame.</summary>
    public static void Cone(this Mesh m, float r, float z, float h, Material tiles, Material? knob = null, float tile = Tile)
    {
        (float R, float Z)[] prof = [(r * 1.12f, 0), (r * 0.78f, h * 0.22f), (r * 0.36f, h * 0.62f), (0.015f, h)];
        m.At(0, 0, z, () =>
        {
            m.Lathe(prof, tiles, 24, true, 0.3f);
            m.Lathe([(0, 0.01f), (r * 1.1f, 0.01f)], Palette.Wood, 24, true, 0.1f);
            // Each straight piece of the profile has its own slant, so rows are fitted to it
            // separately.
            for (int p = 0; p < 3; p++)
            {
                var (r0, z0) = prof[p]; var (r1, z1) = prof[p + 1];
                float run = MathF.Sqrt((r0 - r1) * (r0 - r1) + (z1 - z0) * (z1 - z0));
                int rows = Math.Max(1, (int)MathF.Round(run / tile));
                for (int i = 0; i < rows; i++)
                {
                    float v = (i + 0.5f) / rows, rr = r0 + (r1 - r0) * v, zz = z0 + (z1 - z0) * v;
                    int n = Math.Max(5, (int)(MathF.Tau * rr / tile));
                    for (int j = 0; j < n; j++)
                    {
                        float a = (j + (i + p) % 2 * 0.5f) * MathF.Tau / n;
                        Vector3 outw = new(MathF.Cos(a), MathF.Sin(a), 0), u = new(-outw.Y, outw.X, 0);
                        var up = Vector3.Normalize(new Vector3(0, 0, z1 - z0) - outw * (r0 - r1));
                        // TileAt keeps 0.94 of the width it is given, so the factor 1.04 leaves
                        // gaps of only about 2 percent.
                        TileAt(m, outw * rr + new Vector3(0, 0, zz), u, up, Vector3.Normalize(outw * (z1 - z0) + new Vector3(0, 0, r0 - r1)),
                            MathF.Tau * rr / n * 1.04f, run / rows * 1.25f, tiles);
                    }
                }
            }
            if (knob != null)
            {
                m.Ball(new(0, 0, h + 0.03f), new(0.045f), knob, 10);
                m.Beam(new(0, 0, h), new(0, 0, h + 0.18f), 0.02f, knob, 0.7f);
            }
        });
    }
}
