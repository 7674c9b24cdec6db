/*
 * Builds simple solids out of the mesh's flat, smooth and four-sided faces. Block and Beam end in
 * Box, while Cylinder and Limb end in Lathe. Beam and Limb make their piece along z and let Frame
 * turn it into place, and Frame relies on Basis for the matrix. Vault, Ball, Plate and Boulder lay
 * their own triangles. Boulder also draws from m.Rng, so adding one changes the random numbers of
 * whatever is drawn after it.
 */
namespace Bake;

/// <summary>Basic solids. All of them take a material and a tint (0..1) so that repeated pieces differ a little.</summary>
public static class Solids
{
    /// <summary>Draws twice: with -1 for the right side and with 1 for the left.</summary>
    public static void Sides(Action<int> draw)
    {
        draw(-1);
        draw(1);
    }

    /// <summary>Box with chamfered edges around <paramref name="c"/>; the chamfer catches light like worn paint.</summary>
    public static void Box(this Mesh m, Vector3 c, Vector3 size, Material mat, float bevel = 0.02f, float tint = 0.5f)
    {
        var h = size / 2;
        // Keeps the chamfers of opposite edges from meeting: a side of 0.02 allows a bevel of
        // 0.009 and leaves 0.002 flat.
        bevel = Math.Min(bevel, 0.45f * Math.Min(size.X, Math.Min(size.Y, size.Z)));
        // Gives the corner with signs sx, sy, sz as it lies on the face across axis: full extent
        // along that axis, pulled in by the bevel along the other two. With size 1 and bevel 0.1,
        // V(1, 1, 1, 0) is (0.5, 0.4, 0.4) from the centre. So each corner of the box has three
        // points, one for each face.
        Vector3 V(int sx, int sy, int sz, int axis)
        {
            var e = new Vector3(h.X - bevel, h.Y - bevel, h.Z - bevel);
            e[axis] = h[axis];
            return c + new Vector3(sx * e.X, sy * e.Y, sz * e.Z);
        }
        ReadOnlySpan<int> sg = [-1, 1];
        foreach (int s in sg)
        {
            m.Quad(V(s, -1, -1, 0), V(s, 1, -1, 0), V(s, 1, 1, 0), V(s, -1, 1, 0), mat, tint);
            m.Quad(V(-1, s, -1, 1), V(1, s, -1, 1), V(1, s, 1, 1), V(-1, s, 1, 1), mat, tint);
            m.Quad(V(-1, -1, s, 2), V(1, -1, s, 2), V(1, 1, s, 2), V(-1, 1, s, 2), mat, tint);
            // Without a bevel the three points of a corner coincide, and the strips and corner
            // triangles would have no area.
            if (bevel <= 0) continue;
            foreach (int t in sg)
            {
                // Three strips for each pair of signs make the twelve edges; the innermost loop
                // closes the eight corners.
                m.Quad(V(s, t, -1, 0), V(s, t, 1, 0), V(s, t, 1, 1), V(s, t, -1, 1), mat, tint);
                m.Quad(V(s, -1, t, 0), V(s, 1, t, 0), V(s, 1, t, 2), V(s, -1, t, 2), mat, tint);
                m.Quad(V(-1, s, t, 1), V(1, s, t, 1), V(1, s, t, 2), V(-1, s, t, 2), mat, tint);
                foreach (int r in sg) m.Flat(V(s, t, r, 0), V(s, t, r, 1), V(s, t, r, 2), mat, tint);
            }
        }
    }

    /// <summary>Box standing on z = <paramref name="z"/>.</summary>
    public static void Block(this Mesh m, float x, float y, float z, float sx, float sy, float sz, Material mat, float bevel = 0.02f, float tint = 0.5f) =>
        m.Box(new(x, y, z + sz / 2), new(sx, sy, sz), mat, bevel, tint);

    /// <summary>Beam of square section between two points.</summary>
    public static void Beam(this Mesh m, Vector3 a, Vector3 b, float thick, Material mat, float tint = 0.5f)
    {
        // The points must differ, since Frame brings d to length 1. The box is centred halfway and
        // ends exactly at a and b.
        var d = b - a;
        m.With(Frame(a + d / 2, d), () => m.Box(default, new(thick, thick, d.Length()), mat, thick * 0.18f, tint));
    }

    /// <summary>A frame whose z axis runs along <paramref name="dir"/>.</summary>
    public static Matrix4x4 Frame(Vector3 origin, Vector3 dir)
    {
        var z = Vector3.Normalize(dir);
        // The cross product vanishes when both vectors are parallel, so directions within about 18
        // degrees of vertical use y as reference. For others x stays level, which keeps beams from
        // rolling about their length.
        var x = Vector3.Normalize(Vector3.Cross(MathF.Abs(z.Z) > 0.95f ? Vector3.UnitY : Vector3.UnitZ, z));
        return Basis(origin, x, Vector3.Cross(z, x), z);
    }

    /// <summary>
    /// Row-vector layout as System.Numerics uses it: the axes fill the first three rows and the
    /// origin the last. The axes are taken as given, neither checked nor normalized.
    /// </summary>
    public static Matrix4x4 Basis(Vector3 o, Vector3 x, Vector3 y, Vector3 z) =>
        new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, o.X, o.Y, o.Z, 1);

    /// <summary>Solid of revolution about z from (radius, height) pairs.</summary>
    public static void Lathe(this Mesh m, ReadOnlySpan<(float R, float Z)> prof, Material mat, int segs = 16, bool smooth = true, float tint = 0.5f)
    {
        // Profile normals, shared between steps that meet at a blunt angle so that domes look round and rims stay crisp.
        var step = new Vector2[prof.Length - 1];
        for (int i = 0; i < step.Length; i++)
        {
            // The step turned by a right angle. It points outward when the profile climbs along
            // the outside: (r, 0) to (r, h) gives (1, 0). A profile listed the other way round
            // gets normals that point inward.
            var d = new Vector2(prof[i + 1].Z - prof[i].Z, prof[i].R - prof[i + 1].R);
            // Two equal points have no direction; the zero marks the step, and the loop below
            // leaves it out.
            step[i] = d.LengthSquared() > 1e-12f ? Vector2.Normalize(d) : default;
        }
        // A dot product of 0.7 is an angle of about 45 degrees. Steps that turn less share the
        // mean of their normals; at sharper turns, and at both ends of the profile, a step keeps
        // its own.
        Vector2 Blend(int i, int j) => j >= 0 && j < step.Length && Vector2.Dot(step[i], step[j]) > 0.7f ? Vector2.Normalize(step[i] + step[j]) : step[i];
        for (int i = 0; i < step.Length; i++)
        {
            var (r0, z0) = prof[i]; var (r1, z1) = prof[i + 1];
            Vector2 n0 = Blend(i, i - 1), n1 = Blend(i, i + 1);
            if (step[i] == default) continue;
            for (int s = 0; s < segs; s++)
            {
                float a = s * MathF.Tau / segs, b = (s + 1) * MathF.Tau / segs;
                Vector3 P(float r, float z, float t) => new(r * MathF.Cos(t), r * MathF.Sin(t), z);
                Vector3 N(Vector2 n, float t) => new(n.X * MathF.Cos(t), n.X * MathF.Sin(t), n.Y);
                if (!smooth) { m.Quad(P(r0, z0, a), P(r0, z0, b), P(r1, z1, b), P(r1, z1, a), mat, tint); continue; }
                m.Smooth(P(r0, z0, a), P(r0, z0, b), P(r1, z1, b), N(n0, a), N(n0, b), N(n1, b), mat, tint);
                m.Smooth(P(r0, z0, a), P(r1, z1, b), P(r1, z1, a), N(n0, a), N(n1, b), N(n1, a), mat, tint);
            }
        }
    }

    /// <summary>The upper half of a cylinder that lies along y.</summary>
    public static void Vault(this Mesh m, float r, float from, float to, Material mat, float tint = 0.5f)
    {
        const int steps = 12;
        // Unit direction from the axis, which also serves as the normal: i = 0 is +x, 6 is
        // straight up, 12 is -x.
        static Vector3 Out(int i) => new(MathF.Cos(i * MathF.PI / steps), 0, MathF.Sin(i * MathF.PI / steps));
        Vector3 a = new(0, from, 0), b = new(0, to, 0);
        for (int i = 0; i < steps; i++)
        {
            Vector3 p = Out(i), q = Out(i + 1);
            m.Smooth(a + p * r, b + p * r, b + q * r, p, p, q, mat, tint);
            m.Smooth(a + p * r, b + q * r, a + q * r, p, q, q, mat, tint);
            // Fans from the axis close both ends, and the quad after the loop closes the
            // underside.
            m.Flat(a, a + p * r, a + q * r, mat, tint);
            m.Flat(b, b + p * r, b + q * r, mat, tint);
        }
        m.Quad(a - Vector3.UnitX * r, a + Vector3.UnitX * r, b + Vector3.UnitX * r, b - Vector3.UnitX * r, mat, tint);
    }

    /// <summary>
    /// Stands on z = 0. The profile runs from the centre of the base outward, up and back in, so
    /// normals point out; its right angles keep the rims crisp.
    /// </summary>
    public static void Cylinder(this Mesh m, float r, float h, Material mat, int segs = 16, float tint = 0.5f) =>
        m.Lathe([(0, 0), (r, 0), (r, h), (0, h)], mat, segs, true, tint);

    /// <summary>
    /// With unequal radii this is an ellipsoid, and its normal is the direction divided by r, not
    /// the direction itself. For r = (2, 1, 1), direction (0.71, 0.71, 0) gives (0.35, 0.71, 0),
    /// turned toward the short axis. No radius may be zero.
    /// </summary>
    public static void Ball(this Mesh m, Vector3 c, Vector3 r, Material mat, int segs = 14, float tint = 0.5f)
    {
        int rings = Math.Max(4, segs / 2);
        Vector3 D(int i, int j)
        {
            float a = i * MathF.PI / rings, b = j * MathF.Tau / segs;
            return new(MathF.Sin(a) * MathF.Cos(b), MathF.Sin(a) * MathF.Sin(b), MathF.Cos(a));
        }
        for (int i = 0; i < rings; i++)
            for (int j = 0; j < segs; j++)
            {
                Vector3 a = D(i, j), b = D(i + 1, j), e = D(i + 1, j + 1), f = D(i, j + 1);
                m.Smooth(c + a * r, c + b * r, c + e * r, a / r, b / r, e / r, mat, tint);
                m.Smooth(c + a * r, c + e * r, c + f * r, a / r, e / r, f / r, mat, tint);
            }
    }

    /// <summary>Tapered limb with round ends.</summary>
    public static void Limb(this Mesh m, Vector3 a, Vector3 b, float ra, float rb, Material mat, int segs = 10, float tint = 0.5f)
    {
        float len = (b - a).Length();
        // Without length there is no direction for Frame to follow, so nothing is drawn.
        if (len < 1e-4f) return;
        var prof = new List<(float, float)>();
        // A quarter circle from (0, -ra) out to (ra, 0); the next loop goes from (rb, len) in to
        // (0, len + rb). The straight step between them forms the taper, and the whole limb
        // measures len + ra + rb.
        for (int i = 0; i <= 4; i++) { float t = i * MathF.PI / 8; prof.Add((ra * MathF.Sin(t), -ra * MathF.Cos(t))); }
        for (int i = 0; i <= 4; i++) { float t = i * MathF.PI / 8; prof.Add((rb * MathF.Cos(t), len + rb * MathF.Sin(t))); }
        // The lambda below can capture an array but not a span.
        var p = prof.ToArray();
        m.With(Frame(a, b - a), () => m.Lathe(p, mat, segs, true, tint));
    }

    /// <summary>Flat outline (star-shaped about its centre) in the xy plane, extruded along z.</summary>
    public static void Plate(this Mesh m, ReadOnlySpan<Vector2> pts, float thick, Material mat, float tint = 0.5f, float bulge = 0)
    {
        Vector2 mid = default;
        foreach (var p in pts) mid += p / pts.Length;
        var c = new Vector3(mid, 0);
        for (int i = 0; i < pts.Length; i++)
        {
            // The plate fills z = 0 to thick, and bulge lifts the middle of both faces outward:
            // thick 0.026 with bulge 0.012 measures 0.05 at the centre.
            Vector3 a = new(pts[i], 0), b = new(pts[(i + 1) % pts.Length], 0), t = new(0, 0, thick), u = new(0, 0, bulge);
            m.Flat(a + t, b + t, c + t + u, mat, tint);
            m.Flat(a, b, c - u, mat, tint);
            m.Quad(a, b, b + t, a + t, mat, tint);
        }
    }

    /// <summary>Lumpy stone: a ball pushed in and out by noise, flat shaded.</summary>
    public static void Boulder(this Mesh m, Vector3 c, Vector3 r, Material mat, int segs = 8, float rough = 0.35f)
    {
        int rings = Math.Max(3, segs / 2 + 1);
        var off = new Vector3(m.Rng.Next(), m.Rng.Next(), m.Rng.Next()) * 50;
        Vector3 P(int i, int j)
        {
            // Wrapping j makes the last column reuse the very points of the first, so the noise
            // opens no crack at the seam. Odd rings are turned by half a step.
            float a = i * MathF.PI / rings, b = (j % segs + (i & 1) * 0.5f) * MathF.Tau / segs;
            var d = new Vector3(MathF.Sin(a) * MathF.Cos(b), MathF.Sin(a) * MathF.Sin(b), MathF.Cos(a));
            return c + d * r * (1 + rough * 2 * Noise.Fbm(d * 1.7f + off));
        }
        for (int i = 0; i < rings; i++)
            for (int j = 0; j < segs; j++)
            {
                float t = m.Rng.Range(0.25f, 0.75f);
                m.Flat(P(i, j), P(i + 1, j), P(i + 1, j + 1), mat, t);
                m.Flat(P(i, j), P(i + 1, j + 1), P(i, j + 1), mat, t);
            }
    }
}
