/*
 * Turns a buffer of samples, several per pixel, into a finished picture and a separate ground
 * shadow. Resolve first gets the shadow from GroundShadow, then shades and outlines the samples of
 * each pixel, averages them and writes both bitmaps through Store. Rows run in parallel, which
 * works because the samples are only read and a row writes only its own pixels.
 */
namespace Bake;

/// <summary>Screen-space painting: lit edges, dark grooves, soft outline, then down-sampling to pixels.</summary>
public static class Finish
{
    private static readonly Vector3 Ink = new(0.16f, 0.09f, 0.16f);

    /// <summary>
    /// The buffer must hold at least w * Super by h * Super samples. Both bitmaps pass to the
    /// caller, who disposes of them.
    /// </summary>
    public static unsafe (SKBitmap Image, SKBitmap Shadow) Resolve(Samples b, Shot shot, int w, int h)
    {
        // r is how far, in samples, a neighbour is looked for; it is at least 1, since at 0 a
        // sample would be compared with itself.
        int s = shot.Super, W = b.W, H = b.H, r = Math.Max(1, (int)(s * shot.Line));
        var info = new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul);
        SKBitmap bmp = new(info), under = new(info);
        byte* low = (byte*)under.GetPixels();
        byte* dst = (byte*)bmp.GetPixels();
        // Serves both bitmaps, as they share one info.
        int stride = bmp.RowBytes;
        float gap = 7f / shot.Scale; // a depth step this deep draws an inner line

        var ground = shot.Ground ? GroundShadow(b, s, w, h) : new float[w * h];
        Parallel.For(0, h, y =>
        {
            for (int x = 0; x < w; x++)
            {
                Vector3 sum = default; float alpha = 0;
                for (int j = 0; j < s; j++)
                    for (int i = 0; i < s; i++)
                    {
                        int px = x * s + i, py = y * s + j, at = py * W + px;
                        if (b.Alpha[at] == 0) continue;
                        // These samples keep their colour as it is, without edge light, groove or
                        // line.
                        if (b.Alpha[at] == Samples.Burning)
                        {
                            sum += b.Rgb[at];
                            alpha++;
                            continue;
                        }
                        // Clamped to the buffer, so the picture's border is not taken for an
                        // outline.
                        int l = py * W + Math.Max(0, px - r), rt = py * W + Math.Min(W - 1, px + r);
                        int u = Math.Max(0, py - r) * W + px, d = Math.Min(H - 1, py + r) * W + px;
                        var c = b.Rgb[at];
                        float z = b.Depth[at], curve = 0;
                        bool near(int o) => b.Alpha[o] > 0 && MathF.Abs(b.Depth[o] - z) < gap;
                        // Normals that spread apart mean a ridge, and ones that lean together a
                        // groove. Both neighbours must lie on about the same depth, or a step
                        // between two surfaces would count as a curve.
                        if (near(l) && near(rt)) curve += b.Nx[rt] - b.Nx[l];
                        if (near(u) && near(d)) curve += b.Ny[u] - b.Ny[d];
                        curve = Math.Clamp(curve, -1, 1) * shot.Cavity;
                        // Ridges move towards a warm white, less so on dark colours; grooves lose
                        // up to half their light when Cavity is 1.
                        c = curve > 0 ? c + (new Vector3(1, 0.96f, 0.84f) - c) * (curve * 0.42f) * c.Length() : c * (1 + curve * 0.5f);

                        float line = 0;
                        // The strongest line wins instead of adding up: full strength beside an
                        // empty sample, 0.6 of it at a step in depth.
                        foreach (int o in (ReadOnlySpan<int>)[l, rt, u, d])
                            if (b.Depth[o] == Samples.Melted) continue;
                            else if (b.Alpha[o] == 0) line = Math.Max(line, shot.Outline);
                            else if (b.Depth[o] < z - gap) line = Math.Max(line, shot.Outline * 0.6f);
                        sum += Vector3.Lerp(c, c * 0.3f + Ink * 0.45f, line);
                        alpha++;
                    }
                // Empty samples add no colour, so dividing by n gives premultiplied values: 8 of
                // 16 samples at 0.8 give colour 0.4 and alpha 0.5.
                float n = s * s, a = alpha / n, sh = ground[y * w + x];
                Store(dst + y * stride + x * 4, sum / n, a);
                Store(low + y * stride + x * 4, Renderer.ShadowColour * sh, sh);
            }
        });
        return (bmp, under);
    }

    private static unsafe void Store(byte* p, Vector3 rgb, float a)
    {
        // Premultiplied colour may not exceed its alpha, so brighter values are capped: 0.7 at
        // alpha 0.5 is stored as 128.
        p[0] = (byte)(Math.Min(rgb.X, a) * 255 + 0.5f); p[1] = (byte)(Math.Min(rgb.Y, a) * 255 + 0.5f);
        p[2] = (byte)(Math.Min(rgb.Z, a) * 255 + 0.5f); p[3] = (byte)(Math.Min(a, 1) * 255 + 0.5f);
    }

    /// <summary>Shadow per pixel, smoothed over its neighbours so that few rays are enough.</summary>
    private static unsafe float[] GroundShadow(Samples b, int s, int w, int h)
    {
        var sum = new float[w * h]; var known = new float[w * h]; var res = new float[w * h];
        Parallel.For(0, h, y =>
        {
            for (int x = 0; x < w; x++)
                for (int j = 0; j < s; j++)
                    for (int i = 0; i < s; i++)
                    {
                        int at = (y * s + j) * b.W + x * s + i;
                        // Only uncovered samples with a known shadow count; NaN marks one without.
                        if (b.Alpha[at] > 0 || float.IsNaN(b.Shadow[at])) continue;
                        sum[y * w + x] += b.Shadow[at]; known[y * w + x]++;
                    }
        });
        // Reads rows above and below, so it can start only when the first pass has ended.
        Parallel.For(0, h, y =>
        {
            for (int x = 0; x < w; x++)
            {
                // The tiny start value of k avoids 0 / 0 where nothing is known nearby, giving 0.
                float a = 0, k = 1e-6f;
                for (int j = Math.Max(0, y - 2); j <= Math.Min(h - 1, y + 2); j++)
                    for (int i = Math.Max(0, x - 2); i <= Math.Min(w - 1, x + 2); i++) { a += sum[j * w + i]; k += known[j * w + i]; }
                // Dividing the sums weighs pixels by their known samples. A total of 6 over 20
                // samples gives 0.3 - 0.03 = 0.27, while means below 0.03 vanish.
                res[y * w + x] = Math.Max(0, a / k - 0.03f);
            }
        });
        return res;
    }
}
