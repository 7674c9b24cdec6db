using System.Runtime.InteropServices;

namespace Bake;

/// <summary>Lights every sample of one picture.</summary>
internal sealed unsafe class Painter(List<Tri> tris, Shot shot, int width, int height, float originX, float originY) : IDisposable
{
    private const int Tones = 16383;
    private static readonly float[] s_gamma = [.. Enumerable.Range(0, Tones + 1).Select(i => MathF.Pow(i / (float)Tones, 1 / 2.2f))];

    private readonly View _view = shot.View;
    private readonly Bvh _solid = new(tris);
    private readonly Raster _seen = new(tris, shot, width, height, originX, originY);
    private readonly Samples _to = new(width, height);

    public void Dispose() => _seen.Dispose();

    public Samples Paint()
    {
        Parallel.For(0, height, y =>
        {
            var all = CollectionsMarshal.AsSpan(tris);
            var before = new Stops { Sun = -1, Sky = -1 };
            int last = -1;
            for (int x = 0; x < width; x++)
            {
                int i = y * width + x, hit = _seen.At(i, out float depth);
                if (hit >= 0 && hit == last)
                {
                    // Two neighbours on one face look alike; the edges keep every sample.
                    _to.Copy(i - 1, i, depth);
                    last = -1;
                    continue;
                }
                var o = _view.Right * (((x + 0.5f) / shot.Super - originX) / shot.Scale)
                    + _view.Up * (-((y + 0.5f) / shot.Super - originY) / shot.Scale) + _view.Back * Raster.Camera;
                if (hit < 0) Ground(i, x, y, ref before, _view.Back.Z > 0 ? o - _view.Back * (o.Z / _view.Back.Z) : o);
                last = hit >= 0 && Face(i, in all[hit], ref before, o - _view.Back * depth, depth, x, y) ? hit : -1;
            }
        });
        return _to;
    }

    /// <summary>What stopped the last rays of a row.</summary>
    private struct Stops
    {
        public int Sun, Sky;
    }

    private void Ground(int i, int x, int y, ref Stops before, Vector3 p)
    {
        (_to.Alpha[i], _to.Depth[i], _to.Shadow[i]) = (0, 0, float.NaN);
        // The shadow is smoothed later, so the diagonal of each pixel's samples is enough.
        if (!shot.Ground || _view.Back.Z < 0.05f || x % shot.Super != y % shot.Super) return;
        int ray = Sphere.Start(x, y, shot);
        float dark = shot.Cast == 0 ? 0 : shot.Cast * (1 - Sun(p, ray, ref before.Sun)), closed = 1 - Sky(p, Vector3.UnitZ, ray, ref before.Sky);
        _to.Shadow[i] = 1 - (1 - dark) * (1 - 0.55f * closed);
    }

    /// <returns>False where earth gives way to the ground below, so that the next sample may not be like this one.</returns>
    private bool Face(int i, in Tri t, ref Stops before, Vector3 p, float depth, int x, int y)
    {
        var v = _view;
        var m = t.Mat;
        float melted = m.Melt * 0.55f, melts = m.Melt == 0 ? 0 : m.Melt * (0.15f + 0.6f * Noise.Value(p * 5));
        if (m.Melt > 0 && p.Z < melts + melted * Rank(x, y))
        {
            // What has melted away must not shade the ground in its place.
            Ground(i, x, y, ref before, p with { Z = m.Melt });
            _to.Depth[i] = Samples.Melted;
            return false;
        }
        var (n, face) = Normals(t, p);
        // Smooth surfaces start their rays further out, or their own facets would shade them.
        float bend = MathF.Sqrt(Math.Max(0, 1 - Vector3.Dot(n, face) * Vector3.Dot(n, face)));
        var from = p + face * 2e-3f + n * (bend * 0.1f);
        int ray = Sphere.Start(x, y, shot);
        float turn = Vector3.Dot(n, v.Sun), sun = turn > 0 && Vector3.Dot(face, v.Sun) > -0.2f ? turn * Math.Max(m.Clear, Sun(from, ray, ref before.Sun)) : 0,
            sky = Sky(from, n, ray, ref before.Sky);
        float fill = Math.Max(0, Vector3.Dot(n, v.Back) * 0.6f + Vector3.Dot(n, v.Right) * 0.5f);
        float light = (0.80f * sun + sky * (0.12f + 0.20f * (0.5f + 0.5f * n.Z) + 0.13f * fill)) * shot.Exposure;
        // Brush variation: piece tint, then two sizes of stroke.
        light += (t.Tint - 0.5f) * m.Variety * (0.35f + light) + Noise.Fbm(p * m.Grain) * m.GrainAmount * (0.6f + light);

        var rgb = Colour(m, t.Tint, p, n, light, sun, sky);
        _to.Rgb[i] = new(Gamma(rgb.X), Gamma(rgb.Y), Gamma(rgb.Z));
        (_to.Alpha[i], _to.Depth[i], _to.Nx[i], _to.Ny[i]) = (m.Burns ? Samples.Burning : 1, depth, Vector3.Dot(n, v.Right), Vector3.Dot(n, v.Up));
        // Where earth thins out, each sample decides for itself.
        return m.Melt == 0 || p.Z > melts + melted;
    }

    /// <summary>0 to 1, spread evenly over the samples of each pixel: thin earth is as clear as it is thin, without grain.</summary>
    private float Rank(int x, int y)
    {
        int s = shot.Super;
        float shift = (Noise.Hash((uint)(x / s * 9781 + y / s * 6271) + 17u) >> 9 & 255) / 256f;
        return (y % s * s + x % s + shift) / (s * s);
    }

    /// <summary>The smooth and the true normal, both toward the viewer.</summary>
    private (Vector3 Smooth, Vector3 Face) Normals(in Tri t, Vector3 p)
    {
        var cross = Vector3.Cross(t.E1, t.E2);
        float area = cross.LengthSquared();
        float a = Vector3.Dot(Vector3.Cross(p - t.A, t.E2), cross) / area, b = Vector3.Dot(Vector3.Cross(t.E1, p - t.A), cross) / area;
        var n = Vector3.Normalize(t.Na * (1 - a - b) + t.Nb * a + t.Nc * b);
        var face = cross / MathF.Sqrt(area);
        if (Vector3.Dot(face, _view.Back) < 0) face = -face;
        return (Vector3.Dot(n, face) < 0 ? -n : n, face);
    }

    private Vector3 Colour(Material m, float tint, Vector3 p, Vector3 n, float light, float sun, float sky)
    {
        var v = _view;
        var rgb = m.Tone(light);
        if (m.Accent != null)
        {
            float mix = Math.Clamp((Noise.Fbm(p * 0.9f + new Vector3(31)) + 0.08f) * 4f, 0, 1) * m.AccentAmount;
            rgb = Vector3.Lerp(rgb, m.AccentRgb * (0.25f + 1.0f * light), mix);
        }
        if (m.Metal > 0)
        {
            var r = Vector3.Reflect(-v.Back, n);
            float band = Vector3.Dot(r, v.Up) * 0.5f + 0.5f + Vector3.Dot(r, v.Right) * -0.25f, e = Math.Clamp((band - 0.35f) * 2.2f, 0, 1);
            rgb = Vector3.Lerp(rgb, Vector3.Lerp(m.ShadeRgb * 0.7f, m.LightRgb, e * e * (3 - 2 * e)), m.Metal * 0.75f * (0.4f + 0.6f * sky));
        }
        if (m.Gloss > 0)
        {
            var half = Vector3.Normalize(v.Sun + v.Back);
            rgb += new Vector3(1, 0.95f, 0.85f) * (MathF.Pow(Math.Max(0, Vector3.Dot(n, half)), 48) * m.Gloss * (sun > 0 ? 0.9f : 0.15f));
        }
        // Warm rim along edges that turn toward the sun.
        float turned = 1 - Math.Clamp(Vector3.Dot(n, v.Back), 0, 1);
        float rim = turned * turned * turned * Math.Max(0, Vector3.Dot(n, v.Up) - Vector3.Dot(n, v.Right) * 0.6f);
        rgb += m.LightRgb * (rim * 0.35f * sky);
        float heat = m.Burns ? tint + 0.2f * Noise.Fbm(p * 3) : 0.5f + Noise.Fbm(p * 3);
        return m.Glow > 0 ? Vector3.Lerp(rgb, Vector3.Lerp(m.BaseRgb, m.LightRgb, heat), m.Glow) : rgb;
    }

    private static float Gamma(float x) => s_gamma[(int)(Math.Clamp(x, 0, 1) * Tones + 0.5f)];

    private float Sun(Vector3 p, int ray, ref int last) =>
        _solid.Blocks(p, Vector3.Normalize(_view.Sun + Sphere.At(ray).Direction * shot.SunSize), 60, ref last) ? 0 : 1;

    private float Sky(Vector3 p, Vector3 n, int ray, ref int last)
    {
        float open = 0;
        for (int r = 0; r < shot.SkyRays; r++)
        {
            var (way, far) = Sphere.At(ray + r);
            var d = Vector3.Normalize(n + way * 0.98f);
            float reach = shot.SkyReach * (0.08f + 0.92f * far);
            if (shot.Ground && d.Z < 0 && p.Z / -d.Z < reach) { open += 0.35f; continue; }
            if (!_solid.Blocks(p, d, reach, ref last)) open += 1;
        }
        return shot.SkyRays == 0 ? 1 : open / shot.SkyRays;
    }
}
