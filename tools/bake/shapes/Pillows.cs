namespace Bake;

/// <summary>Rounded rectangles with a turned profile: the stuff of panels, buttons, bars and frames.</summary>
public static class Pillows
{
    /// <summary>
    /// Sweeps (inset, height) steps around a rounded rectangle centred on the origin and closes the top.
    /// Falling heights make a groove, rising heights a cushion.
    /// </summary>
    public static void Pillow(this Mesh m, float w, float h, float r, ReadOnlySpan<(float In, float Z)> prof, Material mat, bool cap = true,
        float tint = 0.5f, int seg = 8)
    {
        int n = 4 * (seg + 1);
        Vector3 P(int i, float inset, float z, out Vector2 dir)
        {
            i %= n;
            int q = i / (seg + 1); float a = (q + i % (seg + 1) / (float)seg) * MathF.PI / 2;
            dir = new(MathF.Cos(a), MathF.Sin(a));
            float rr = Math.Max(0.001f, r - inset), ex = w / 2 - Math.Max(r, inset), ey = h / 2 - Math.Max(r, inset);
            float sx = q is 0 or 3 ? 1 : -1, sy = q is 0 or 1 ? 1 : -1;
            return new(sx * ex + dir.X * rr, sy * ey + dir.Y * rr, z);
        }
        for (int k = 0; k + 1 < prof.Length; k++)
            for (int i = 0; i < n; i++)
            {
                var (i0, z0) = prof[k]; var (i1, z1) = prof[k + 1];
                Vector3 a = P(i, i0, z0, out var da), b = P(i + 1, i0, z0, out var db), c = P(i + 1, i1, z1, out _), d = P(i, i1, z1, out _);
                Vector3 na = new(da * (z1 - z0), i1 - i0), nb = new(db * (z1 - z0), i1 - i0);
                m.Smooth(a, b, c, na, nb, nb, mat, tint); m.Smooth(a, c, d, na, nb, na, mat, tint);
            }
        if (!cap) return;
        // Corner fans, side strips and one large quad: slivers from the centre to each corner would show as lines.
        var (ie, ze) = prof[^1];
        Vector3 Mid(int q) => new((q % 4 is 0 or 3 ? 1 : -1) * (w / 2 - Math.Max(r, ie)), (q % 4 is 0 or 1 ? 1 : -1) * (h / 2 - Math.Max(r, ie)), ze);
        for (int q = 0; q < 4; q++)
        {
            int first = q * (seg + 1), last = first + seg;
            for (int i = first; i < last; i++) m.Flat(Mid(q), P(i, ie, ze, out _), P(i + 1, ie, ze, out _), mat, tint);
            m.Quad(Mid(q), P(last, ie, ze, out _), P(last + 1, ie, ze, out _), Mid(q + 1), mat, tint);
        }
        m.Quad(Mid(0), Mid(1), Mid(2), Mid(3), mat, tint);
    }
}
