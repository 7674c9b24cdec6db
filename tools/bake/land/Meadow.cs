/*
 * Paints areas of grass and earth from a function that tells the soil at each point of one large
 * plane. Paint first samples that function into a Survey, lays a smooth opaque wash from it, and
 * then draws dabs, blades, tufts and flowers over it. Those strokes come from Scatter, which seeds
 * its random numbers by grid cell and not by picture, so two areas that overlap a stroke draw it
 * alike. With a period, cells wrap around and the strokes repeat.
 */
namespace Bake;

/// <summary>How the ground is at one place: light or dark (0 to 1), how much of it is bare earth, and how dry its grass is.</summary>
public readonly record struct Soil(float Tone, float Earth = 0, float Dry = 0);

/// <summary>
/// Paints grass and earth seen from above. Every stroke belongs to a place, not to a picture, so pictures of neighbouring
/// areas meet without a seam, and an area that repeats meets itself.
/// </summary>
public sealed class Meadow(int seed, Func<Vector2, Soil> soil, int period = 0)
{
    /// <summary>
    /// Each ramp runs from dark to light, and Tone picks a place along it. The darkest green also
    /// serves as the shadow under tufts and flowers.
    /// </summary>
    private static readonly Vector3[] Green = Ramp("#47743a", "#5f8f3c", "#79a543", "#92b64b", "#adc659");
    private static readonly Vector3[] Straw = Ramp("#74803a", "#979a44", "#b4ad50", "#cdc062", "#e0d47c");
    private static readonly Vector3[] Brown = Ramp("#7d5a3e", "#9c7549", "#b8915a", "#cfab6e", "#e2c487");
    private static readonly string[] Blossoms = ["#fff4d8", "#ffd75e", "#f29ab0", "#b9a6f0", "#ffffff"];

    private static Vector3[] Ramp(params string[] tones) => [.. tones.Select(t => { var c = SKColor.Parse(t); return new Vector3(c.Red, c.Green, c.Blue); })];

    private static Vector3 Along(Vector3[] ramp, float t)
    {
        // Stopping short of 1 keeps i + 1 inside the ramp. With five tones, t = 1 becomes 3.996,
        // which blends tones 3 and 4.
        t = Math.Clamp(t, 0, 0.999f) * (ramp.Length - 1);
        int i = (int)t;
        return Vector3.Lerp(ramp[i], ramp[i + 1], t - i);
    }

    private static Vector3 Colour(Soil s)
    {
        var grass = s.Dry > 0 ? Vector3.Lerp(Along(Green, s.Tone), Along(Straw, s.Tone), s.Dry) : Along(Green, s.Tone);
        // Earth is mixed in last, so fully bare ground hides how dry the grass is.
        return Vector3.Lerp(grass, Along(Brown, s.Tone), Math.Clamp(s.Earth, 0, 1));
    }

    /// <summary>
    /// Jittered tones and blends are clamped here because a cast to byte would not stop at its
    /// limits.
    /// </summary>
    private static SKColor Ink(Vector3 c, byte alpha = 255) =>
        new((byte)Math.Clamp(c.X, 0, 255), (byte)Math.Clamp(c.Y, 0, 255), (byte)Math.Clamp(c.Z, 0, 255), alpha);

    /// <summary>Paints the area; positions are pixels of one large plane, corners multiples of <see cref="Survey.Step"/>.</summary>
    public SKBitmap Paint(SKRectI area)
    {
        // Wash writes red, green, blue and alpha as bytes in this order, so the colour type must
        // stay as it is.
        var b = new SKBitmap(new SKImageInfo(area.Width, area.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var survey = new Survey(soil, area);
        // The wash overwrites pixels directly, so it has to come before anything drawn through the
        // canvas.
        Wash(b, survey);
        using var c = new SKCanvas(b);
        // From here on strokes use positions of the large plane, whatever area is being painted.
        c.Translate(-area.Left, -area.Top);
        Dabs(c, area, survey);
        Blades(c, area, survey);
        Tufts(c, area, survey);
        return b;
    }

    /// <summary>The soil at every fourth pixel of an area and some way around it; it changes slowly.</summary>
    private sealed class Survey
    {
        /// <summary>
        /// The margin is 16 samples, or 64 pixels, on every side, for strokes that start outside
        /// the area.
        /// </summary>
        public const int Step = 4, Margin = 64 / Step;
        private readonly Soil[] _all;
        private readonly int _left, _top, _width;

        public Survey(Func<Vector2, Soil> soil, SKRectI area)
        {
            (_left, _top, _width) = (area.Left / Step - Margin, area.Top / Step - Margin, area.Width / Step + 2 * Margin);
            int height = area.Height / Step + 2 * Margin;
            _all = new Soil[_width * height];
            // Rows are filled in parallel, so the soil function is called from several threads at
            // once and must allow that. Each row writes its own stretch of the array.
            Parallel.For(0, height, y => { for (int x = 0; x < _width; x++) _all[y * _width + x] = soil(new((_left + x) * Step, (_top + y) * Step)); });
        }

        /// <summary>
        /// Counts in samples from the corner of the area, with negative numbers reaching into the
        /// margin. Nothing is clamped here, unlike in At.
        /// </summary>
        public Soil this[int x, int y] => _all[(y + Margin) * _width + x + Margin];

        /// <summary>
        /// Takes a position on the plane and gives the nearest sample; beyond the margin it gives
        /// the one at the edge. With the area starting at 400, _left is 84, and x = 409 rounds to
        /// sample 102, which is column 18.
        /// </summary>
        public Soil At(Vector2 p) =>
            _all[Math.Clamp((int)MathF.Round(p.Y / Step) - _top, 0, _all.Length / _width - 1) * _width
                + Math.Clamp((int)MathF.Round(p.X / Step) - _left, 0, _width - 1)];
    }

    /// <summary>
    /// Fills squares of 4 by 4 pixels by blending the soil colours at their corners. Only whole
    /// squares are painted, so width and height must be multiples of Step. Each parallel row writes
    /// its own four lines of pixels.
    /// </summary>
    private static unsafe void Wash(SKBitmap b, Survey survey)
    {
        byte* px = (byte*)b.GetPixels();
        int stride = b.RowBytes, width = b.Width;
        Parallel.For(0, b.Height / Survey.Step, row =>
        {
            for (int column = 0; column < width / Survey.Step; column++)
            {
                // Neighbouring squares share these corners, so colours run on without a step. The
                // last column and row read one sample into the margin.
                Vector3 a = Colour(survey[column, row]), right = Colour(survey[column + 1, row]), below = Colour(survey[column, row + 1]),
                    far = Colour(survey[column + 1, row + 1]);
                for (int v = 0; v < Survey.Step; v++)
                    for (int u = 0; u < Survey.Step; u++)
                    {
                        float x = u / (float)Survey.Step, y = v / (float)Survey.Step;
                        var c = Vector3.Lerp(Vector3.Lerp(a, right, x), Vector3.Lerp(below, far, x), y);
                        byte* p = px + (row * Survey.Step + v) * stride + (column * Survey.Step + u) * 4;
                        (p[0], p[1], p[2], p[3]) = ((byte)c.X, (byte)c.Y, (byte)c.Z, 255);
                    }
            }
        });
    }

    /// <summary>Visits jittered places of a grid, some way over the edges too.</summary>
    private void Scatter(SKRectI area, int cell, int layer, int reach, Action<Vector2, Rng> draw)
    {
        // Gives 0 without a period, which turns wrapping off. The repeat matches the period
        // exactly if the cell divides it: a period of 4140 with cells of 92 makes 45 cells, and i
        // = -1 wraps to 44.
        int cells = period / cell;
        for (int j = Floor(area.Top - reach, cell); j * cell < area.Bottom + reach; j++)
            for (int i = Floor(area.Left - reach, cell); i * cell < area.Right + reach; i++)
            {
                int a = cells > 0 ? (i % cells + cells) % cells : i, b = cells > 0 ? (j % cells + cells) % cells : j;
                // The seed depends on the wrapped cell, the meadow and the layer, so a cell gets
                // the same strokes in whichever area it is visited. Each kind of stroke needs its
                // own layer number, or their random numbers would be alike.
                var rng = new Rng(Noise.Hash((uint)(a * 73856093) ^ (uint)(b * 19349663) ^ (uint)((seed * 31 + layer) * 83492791)));
                draw(new((i + rng.Next()) * cell, (j + rng.Next()) * cell), rng);
            }
    }

    /// <summary>
    /// Rounds down below zero too: Floor(-1, 15) is -1, where integer division would give 0 and
    /// miss a cell.
    /// </summary>
    private static int Floor(int a, int b) => (int)MathF.Floor(a / (float)b);

    /// <summary>Broad strokes that break the smooth wash like a flat brush.</summary>
    private void Dabs(SKCanvas c, SKRectI area, Survey survey)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // A dab reaches at most 14 pixels from its middle, so a margin of 30 catches those that
        // lean in from outside.
        Scatter(area, 15, 1, 30, (p, rng) =>
        {
            var s = survey.At(p);
            float w = rng.Range(5, 14), turn = rng.Range(-28, 28);
            paint.Color = Ink(Colour(s with { Tone = s.Tone + rng.Jitter(0.2f) }), 62);
            c.Save();
            c.Translate(p.X, p.Y);
            c.RotateDegrees(turn);
            c.DrawOval(0, 0, w, w * 0.45f, paint);
            c.Restore();
        });
    }

    private void Blades(SKCanvas c, SKRectI area, Survey survey)
    {
        using var pen = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, Style = SKPaintStyle.Stroke };
        Scatter(area, 9, 2, 12, (p, rng) =>
        {
            var s = survey.At(p);
            // The limit wavers around 0.4 from cell to cell, which frays the border between grass
            // and earth.
            if (s.Earth > 0.4f + rng.Jitter(0.35f))
            {
                // Crumbs and pebbles.
                if (rng.Next() > 0.5f) return;
                pen.StrokeWidth = rng.Range(1.2f, 3.4f);
                pen.Color = Ink(Colour(s with { Tone = s.Tone + rng.Jitter(0.4f) }), 150);
                c.DrawLine(p.X, p.Y, p.X + rng.Range(0.5f, 2.5f), p.Y, pen);
                return;
            }
            for (int i = 0; i < 2; i++)
            {
                float h = rng.Range(3, 8), lean = rng.Jitter(2.6f), x = p.X + rng.Jitter(4), y = p.Y + rng.Jitter(4);
                // Earth is set to 0 so that a blade stays the colour of grass even on partly bare
                // ground.
                pen.Color = Ink(Colour(new(s.Tone + rng.Jitter(0.22f), 0, s.Dry)), 150);
                pen.StrokeWidth = rng.Range(1.1f, 2.1f);
                c.DrawLine(x, y, x + lean, y - h, pen);
            }
        });
    }

    /// <summary>Tufts with a dark foot, and flowers in small families.</summary>
    private void Tufts(SKCanvas c, SKRectI area, Survey survey)
    {
        using var pen = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, Style = SKPaintStyle.Stroke };
        using var dot = new SKPaint { IsAntialias = true };
        Scatter(area, 92, 3, 40, (p, rng) =>
        {
            var s = survey.At(p);
            if (s.Earth > 0.3f) return;
            float h = rng.Range(8, 13);
            pen.StrokeWidth = 4.5f;
            // The foot is drawn first so that the blades stand on top of it.
            pen.Color = Ink(Green[0], 90);
            c.DrawLine(p.X - 5, p.Y, p.X + 5, p.Y, pen);
            pen.StrokeWidth = 2.2f;
            for (int i = -2; i <= 2; i++)
            {
                pen.Color = Ink(Colour(new(s.Tone + 0.12f + rng.Next() * 0.25f, 0, s.Dry)));
                // Blades fan out from a narrow foot, the middle one tallest: with h = 10 they rise
                // 7, 9, 11, 9 and 7.
                c.DrawLine(p.X + i * 1.6f, p.Y, p.X + i * 3.6f, p.Y - h * (1.1f - Math.Abs(i) * 0.2f), pen);
            }
        });
        Scatter(area, 230, 4, 60, (p, rng) =>
        {
            var blossom = SKColor.Parse(rng.Pick(Blossoms));
            int n = 4 + rng.Int(6);
            for (int i = 0; i < n; i++)
            {
                Vector2 at = p + new Vector2(rng.Jitter(26), rng.Jitter(14));
                // Each flower asks for the soil at its own place, so a family thins out along a
                // path. Its position is drawn before the test, so a skipped flower does not move
                // the others.
                if (survey.At(at).Earth > 0.2f) continue;
                // Shadow, petals and highlight are painted in this order, each partly covering the
                // one before.
                dot.Color = Ink(Green[0], 120);
                c.DrawCircle(at.X, at.Y + 2.4f, 2.7f, dot);
                dot.Color = blossom;
                c.DrawCircle(at.X, at.Y, 2.4f, dot);
                dot.Color = new(255, 250, 220, 190);
                c.DrawCircle(at.X - 0.6f, at.Y - 0.7f, 0.9f, dot);
            }
        });
    }
}
