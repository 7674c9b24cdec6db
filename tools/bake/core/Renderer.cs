namespace Bake;

/// <summary>Ray-traces a mesh to a sprite: sun with soft shadow, sky occlusion, three-tone materials.</summary>
public static class Renderer
{
    private static readonly Vector3 ShadowRgb = new(0.10f, 0.075f, 0.20f);

    public static Sprite Render(Mesh mesh, Shot shot)
    {
        var v = shot.View;
        float k = shot.Scale;
        int w, h; float ox, oy;
        if (shot.Frame is { } f) (w, h, ox, oy) = f;
        else
        {
            float x0 = float.MaxValue, x1 = float.MinValue, y0 = x0, y1 = x1;
            void Grow(Vector3 p)
            {
                float x = Vector3.Dot(p, v.Right) * k, y = -Vector3.Dot(p, v.Up) * k;
                x0 = Math.Min(x0, x); x1 = Math.Max(x1, x); y0 = Math.Min(y0, y); y1 = Math.Max(y1, y);
            }
            foreach (var t in mesh.Tris)
                foreach (var p in (ReadOnlySpan<Vector3>)[t.A, t.A + t.E1, t.A + t.E2])
                {
                    Grow(p);
                    if (shot.Ground && shot.Cast > 0 && p.Z > 0) Grow(p - v.Sun * (p.Z / v.Sun.Z));
                }
            int pad = shot.Ground ? 4 + (int)(shot.SkyReach * k * 0.25f) : 4;
            ox = MathF.Ceiling(-x0) + pad; oy = MathF.Ceiling(-y0) + pad;
            w = (int)(ox + x1) + pad + 1; h = (int)(oy + y1) + pad + 1;
        }

        int s = shot.Super, W = w * s, H = h * s;
        var buf = new Samples(W, H);
        var bvh = new Bvh(mesh.Tris);
        Parallel.For(0, H, py =>
        {
            for (int px = 0; px < W; px++)
            {
                float sx = ((px + 0.5f) / s - ox) / k, sy = -((py + 0.5f) / s - oy) / k;
                Sample(bvh, shot, v.Right * sx + v.Up * sy + v.Back * 100, px, py, buf);
            }
        });
        var (image, shadow) = Finish.Resolve(buf, shot, w, h);
        return new Sprite(image, shadow, ox, oy);
    }

    private static void Sample(Bvh bvh, Shot shot, Vector3 o, int px, int py, Samples buf)
    {
        var v = shot.View;
        int i = py * buf.W + px;
        float far = 1000;
        int hit = bvh.Hit(o, -v.Back, ref far, out float a, out float b);
        uint seed = Noise.Hash((uint)(px * 9781 + py * 6271) + 17u);
        if (hit < 0)
        {
            buf.Shadow[i] = float.NaN;
            // The shadow is smoothed later, so the diagonal of each pixel's samples is enough.
            if (!shot.Ground || v.Back.Z < 0.05f || px % shot.Super != py % shot.Super) return;
            var g = o - v.Back * (o.Z / v.Back.Z);
            float dark = shot.Cast == 0 ? 0 : shot.Cast * (1 - Sun(bvh, g, v.Sun, seed));
            float occ = 1 - Sky(bvh, shot, g, Vector3.UnitZ, seed);
            buf.Shadow[i] = 1 - (1 - dark) * (1 - 0.55f * occ);
            return;
        }
        ref readonly Tri t = ref bvh.Tris[hit];
        var p = o - v.Back * far;
        var n = Vector3.Normalize(t.Na * (1 - a - b) + t.Nb * a + t.Nc * b);
        var face = Vector3.Normalize(Vector3.Cross(t.E1, t.E2));
        if (Vector3.Dot(face, v.Back) < 0) face = -face;
        if (Vector3.Dot(n, face) < 0) n = -n;
        // Smooth surfaces start their rays further out, or their own facets would shade them.
        float bend = MathF.Sqrt(Math.Max(0, 1 - Vector3.Dot(n, face) * Vector3.Dot(n, face)));
        var q = p + face * 2e-3f + n * (bend * 0.1f);
        if (t.Mat.Melt > 0 && p.Z < t.Mat.Melt * (0.15f + 0.55f * ((seed >> 9 & 255) / 255f) + 0.6f * Noise.Value(p * 5)))
        {
            buf.Depth[i] = Samples.Melted;
            buf.Shadow[i] = float.NaN;
            return;
        }

        var m = t.Mat;
        float ndl = Vector3.Dot(n, v.Sun);
        float sun = ndl > 0 && Vector3.Dot(face, v.Sun) > -0.2f ? ndl * Sun(bvh, q, v.Sun, seed) : 0;
        float sky = Sky(bvh, shot, q, n, seed);
        float up = 0.5f + 0.5f * n.Z;
        float fill = Math.Max(0, Vector3.Dot(n, v.Back) * 0.6f + Vector3.Dot(n, v.Right) * 0.5f);
        float light = 0.80f * sun + sky * (0.12f + 0.20f * up + 0.13f * fill);

        light *= shot.Exposure;
        // Brush variation: piece tint, then two sizes of stroke.
        var grain = p * m.Grain;
        light += (t.Tint - 0.5f) * m.Variety * (0.35f + light) + Noise.Fbm(grain) * m.GrainAmount * (0.6f + light);
        var rgb = m.Tone(light);
        if (m.Accent != null)
        {
            float mix = Math.Clamp((Noise.Fbm(p * 0.9f + new Vector3(31)) + 0.08f) * 4f, 0, 1) * m.AccentAmount;
            rgb = Vector3.Lerp(rgb, m.AccentRgb * (0.25f + 1.0f * light), mix);
        }
        if (m.Metal > 0)
        {
            var r = Vector3.Reflect(-v.Back, n);
            float band = Vector3.Dot(r, v.Up) * 0.5f + 0.5f + Vector3.Dot(r, v.Right) * -0.25f;
            float e = Math.Clamp((band - 0.35f) * 2.2f, 0, 1); e = e * e * (3 - 2 * e);
            rgb = Vector3.Lerp(rgb, Vector3.Lerp(m.ShadeRgb * 0.7f, m.LightRgb, e), m.Metal * 0.75f * (0.4f + 0.6f * sky));
        }
        if (m.Gloss > 0)
        {
            var half = Vector3.Normalize(v.Sun + v.Back);
            rgb += new Vector3(1, 0.95f, 0.85f) * (MathF.Pow(Math.Max(0, Vector3.Dot(n, half)), 48) * m.Gloss * (sun > 0 ? 0.9f : 0.15f));
        }
        // Warm rim along edges that turn toward the sun.
        float rim = MathF.Pow(1 - Math.Clamp(Vector3.Dot(n, v.Back), 0, 1), 3) * Math.Max(0, Vector3.Dot(n, v.Up) - Vector3.Dot(n, v.Right) * 0.6f);
        rgb += m.LightRgb * (rim * 0.35f * sky);
        if (m.Glow > 0) rgb = Vector3.Lerp(rgb, Vector3.Lerp(m.BaseRgb, m.LightRgb, 0.5f + Noise.Fbm(p * 3)), m.Glow);

        buf.Rgb[i] = new(Gamma(rgb.X), Gamma(rgb.Y), Gamma(rgb.Z));
        buf.Alpha[i] = 1;
        buf.Depth[i] = far;
        buf.Nx[i] = Vector3.Dot(n, v.Right);
        buf.Ny[i] = Vector3.Dot(n, v.Up);
    }

    private static float Gamma(float x) => MathF.Pow(Math.Clamp(x, 0, 1), 1 / 2.2f);

    private static float Sun(Bvh bvh, Vector3 p, Vector3 sun, uint seed)
    {
        var d = Vector3.Normalize(sun + Ball(seed) * 0.05f);
        float far = 60;
        return bvh.Hit(p, d, ref far, out _, out _, any: true) < 0 ? 1 : 0;
    }

    private static float Sky(Bvh bvh, Shot shot, Vector3 p, Vector3 n, uint seed)
    {
        float open = 0;
        for (int r = 0; r < shot.SkyRays; r++)
        {
            seed = Noise.Hash(seed + 0x51ed27u);
            var d = Vector3.Normalize(n + Ball(seed) * 0.98f);
            float reach = shot.SkyReach * (0.08f + 0.92f * ((seed >> 8 & 255) / 255f));
            if (shot.Ground && d.Z < 0 && p.Z / -d.Z < reach) { open += 0.35f; continue; }
            if (bvh.Hit(p, d, ref reach, out _, out _, any: true) < 0) open += 1;
        }
        return open / shot.SkyRays;
    }

    private static Vector3 Ball(uint s)
    {
        float z = (s & 0xffff) / 32768f - 1, a = (s >> 16) / 65536f * MathF.Tau, r = MathF.Sqrt(Math.Max(0, 1 - z * z));
        return new(r * MathF.Cos(a), r * MathF.Sin(a), z);
    }

    public static Vector3 ShadowColour => ShadowRgb;
}

/// <summary>Everything one ray sample leaves behind for the finishing pass.</summary>
public sealed class Samples(int w, int h)
{
    /// <summary>Depth mark of a sample that gave way to the ground; it makes no outline.</summary>
    public const float Melted = -1;
    public readonly int W = w, H = h;
    public readonly Vector3[] Rgb = new Vector3[w * h];
    public readonly float[] Alpha = new float[w * h], Shadow = new float[w * h], Depth = new float[w * h];
    public readonly float[] Nx = new float[w * h], Ny = new float[w * h];
}
