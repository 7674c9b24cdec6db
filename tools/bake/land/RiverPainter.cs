/*
 * Turns the river's course into water in two ways: Paint blends the still water into the pixels of
 * a finished ground, and Glints strokes one moment of the moving light onto a canvas. Both measure
 * width in model units and derive everything from noise or a fixed seed, so no state passes
 * between calls. Paint writes straight into the bitmap's memory from parallel rows, so the picture
 * needs four bytes a pixel, red first, with its first pixel at the area's upper left.
 */
namespace Bake;

/// <summary>Paints running water along a course, and the ripples that move on it.</summary>
public static class RiverPainter
{
    private static readonly Vector3 Shallow = new(150, 226, 226), Middle = new(86, 190, 218), Deep = new(47, 147, 190),
        Wet = new(122, 92, 62), Foam = new(240, 252, 250);

    /// <summary>Colours the pixels of a picture that covers <paramref name="area"/>.</summary>
    public static unsafe void Paint(SKBitmap b, SKRectI area, Vector2[] course, float width)
    {
        byte* px = (byte*)b.GetPixels();
        int stride = b.RowBytes;
        Parallel.For(0, area.Height, y =>
        {
            for (int x = 0; x < area.Width; x++)
            {
                var p = new Vector2(area.Left + x, area.Top + y);
                // 31 pixels are about 0.34 model units, so a run that starts more than one unit
                // beyond the bank cannot touch it. After the jump x++ lands on the next multiple
                // of 32.
                if (x % 32 == 0 && TownPlan.FromLine(p, course).Distance > width + 1) { x += 31; continue; }
                float rough = Loop.Blotches(p, 90, 5) - 0.5f, d = width - TownPlan.FromLine(p, course).Distance + rough * 0.3f;
                if (d < -0.12f) continue;
                byte* q = px + y * stride + x * 4;
                float wave = Loop.Blotches(p, 60, 9) - 0.5f, deep = Math.Clamp(d / width + wave * 0.35f, 0, 1);
                var c = deep < 0.4f ? Vector3.Lerp(Shallow, Middle, deep / 0.4f) : Vector3.Lerp(Middle, Deep, (deep - 0.4f) / 0.6f);
                if (d < 0.07f) c = Vector3.Lerp(c, Foam, Math.Clamp(1 - MathF.Abs(d - 0.035f) / 0.04f, 0, 1) * 0.75f);
                float cover = Math.Clamp(d * 40 + 0.5f, 0, 1);
                if (d < 0) c = Wet;
                var old = new Vector3(q[0], q[1], q[2]);
                // The wet bank fades outward: at d = -0.06 it covers 0.55 * 0.5 = 0.275 of the
                // ground, at -0.12 nothing.
                float alpha = d < 0 ? 0.55f * (1 + d / 0.12f) : cover;
                c = Vector3.Lerp(old, c, Math.Max(alpha, d < 0 ? 0 : 0.5f));
                (q[0], q[1], q[2]) = ((byte)c.X, (byte)c.Y, (byte)c.Z);
            }
        });
    }

    /// <summary>
    /// Glints that drift downstream, for one moment of a loop (0 to 1). Each lives through the whole loop and is invisible
    /// at its ends, so that the last moment leads into the first.
    /// </summary>
    public static void Glints(SKCanvas c, Vector2[] course, float width, Func<Vector2, bool> isShown, float moment)
    {
        using var pen = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        var rng = new Rng(3);
        for (int i = 0; i + 1 < course.Length; i++)
        {
            var d = course[i + 1] - course[i];
            int n = (int)(d.Length() / 9);
            var along = Vector2.Normalize(d);
            // A right angle on the ground, not on the picture, where heights are halved.
            var across = Vector2.Normalize(new Vector2(-d.Y * 2, d.X / 2));
            for (int k = 0; k < n; k++)
            {
                // Drawn before isShown is asked, so that a skipped glint does not shift the
                // numbers of those after it.
                float phase = (moment + rng.Next()) % 1, side = rng.Jitter(0.8f), length = rng.Range(8, 24), wide = rng.Range(1.5f, 3.2f), from = rng.Next();
                var p = course[i] + d * from + across * new Vector2(side, side) * width * 84 + along * (phase - 0.5f) * 46;
                if (!isShown(p)) continue;
                pen.StrokeWidth = wide;
                pen.Color = new(246, 255, 255, (byte)(MathF.Sin(phase * MathF.PI) * 215));
                var e = p + along * length;
                c.DrawLine(p.X, p.Y, e.X, e.Y, pen);
            }
        }
    }
}
