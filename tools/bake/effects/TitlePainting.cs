/*
 * Paints the title's landscape on one canvas from back to front: sky, clouds, two rows of peaks,
 * mist, hills, castle, more mist, near hills. Grade then tints the whole. Each step covers what
 * came before, so the order of calls in Draw is the depth of the scene. Coordinates are those of a
 * 1920 by 1080 view; the canvas is shifted so that the margins have negative ones. Half cuts the
 * result into the two pictures that are stored.
 */
namespace Bake;

/// <summary>
/// The picture behind the title: the castle on its hill in the last sun, far mountains and a river of mist. It goes on around
/// the screen as far as a window of any shape shows.
/// </summary>
public static class TitlePainting
{
    private const int W = 1920, H = 1080, Beside = 320, Above = 180;
    /// <summary>
    /// Runs from (-320, -180) to (2240, 1260), 2560 by 1440 pixels. Whatever fills the picture must
    /// use this and not W and H, or the margins stay bare.
    /// </summary>
    private static readonly SKRect All = new(-Beside, -Above, W + Beside, H + Above);
    private static readonly View Evening = new(45, 13, new(-0.72f, 0.34f, 0.42f));

    /// <summary>
    /// Where the sun is painted, in canvas pixels. The light on the models comes from Evening
    /// instead, so moving one calls for turning the other.
    /// </summary>
    private static readonly SKPoint Sun = new(400, 380);

    private static readonly Material Turf = new("#3a3a5c", "#7a9440", "#f0d068") { GrainAmount = 0.22f, Grain = new(2.4f), Variety = 0.35f };

    public static SKBitmap Draw()
    {
        var b = new SKBitmap(new SKImageInfo((int)All.Width, (int)All.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        c.Translate(Beside, Above);
        Sky(c);
        var land = new Landscape(c, Evening, All);
        foreach (var (kind, x, y, scale) in (ReadOnlySpan<(int, float, float, float)>)[(0, 40, 130, 0.48f), (1, 1180, 60, 0.58f), (2, 640, 250, 0.3f)])
            using (var cloud = Clouds.Draw(kind)) land.Put(cloud, (x, y), scale, new(255, 190, 140), 0.42f, 0.75f);
        land.Layer(m =>
        {
            for (int i = -1; i <= 7; i++)
            {
                // Steps of x and y are equal and opposite, which at a yaw of 45 degrees is
                // straight sideways, so the peaks stand in a row at one depth. Adding 3 before the
                // remainder keeps it from going negative at -1; the heights run 1.6, 2.6, 2.1 and
                // repeat.
                int n = i;
                m.At(n * -1.55f + 4.4f, n * 1.55f - 4.4f, 0, () => Mountains.Peak(m, n + 3, 2.6f - (n + 3) % 3 * 0.5f, 2.1f, 40, 0));
            }
        }, 150, 960, 640, new(206, 128, 176), 0.5f, 0.5f);
        land.Layer(m =>
        {
            for (int i = -1; i <= 5; i++)
            {
                // The nearer, lower row takes peak numbers 11 to 17, apart from the far row's 2 to
                // 10.
                int n = i;
                m.At(n * -1.7f + 3.2f, n * 1.7f - 3.2f, 0, () => Mountains.Peak(m, n + 12, 1.5f - (n + 2) % 2 * 0.4f, 2.1f, 40, 0));
            }
        }, 165, 900, 760, new(170, 106, 160), 0.34f, 0.6f);
        land.Mist(700, 210);
        land.Layer(m => Hills(m, 5, 0.9f, 42), 150, 960, 890, new(200, 130, 120), 0.2f);
        land.Layer(Castle, 128, 1180, 800, new(255, 190, 120), 0.05f);
        land.Mist(890, 120);
        land.Layer(m => Hills(m, 21, 0.55f, 26), 210, 900, 1090, new(70, 40, 90), 0.28f);
        Grade(c);
        return b;
    }

    /// <summary>
    /// The canvas clips the shifted whole to one half. The width has to be even, as 2560 is, or the
    /// last column would be lost.
    /// </summary>
    public static SKBitmap Half(SKBitmap whole, bool right)
    {
        var half = new SKBitmap(whole.Info.WithSize(whole.Width / 2, whole.Height));
        using var c = new SKCanvas(half);
        c.DrawBitmap(whole, right ? -half.Width : 0, 0, new SKSamplingOptions());
        return half;
    }

    private static void Sky(SKCanvas c)
    {
        // The gradient ends at y = 778; Clamp extends its end colours into the margins above and
        // below.
        using var p = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, H * 0.72f),
            [new(0x43, 0x4c, 0x96), new(0x9a, 0x74, 0xb4), new(0xf2, 0x9a, 0x86), new(0xff, 0xd8, 0x8c)], [0, 0.4f, 0.74f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(All, p);
        using var sun = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(Sun.X, Sun.Y), 820,
            [new(255, 252, 224, 255), new(255, 232, 150, 190), new(255, 190, 110, 70), new(255, 180, 110, 0)],
            [0.04f, 0.1f, 0.35f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(All, sun);
    }

    /// <summary>A rolling strip of meadow and wood across the whole picture.</summary>
    private static void Hills(Mesh m, int seed, float high, int trees)
    {
        const int n = 112, deep = 22;
        // The seed is the third noise coordinate, so each strip cuts another slice of the same
        // noise. The square term bends the strip down with distance: at y = 6 it takes off 0.72.
        float Rise(float x, float y) => high * (Noise.Value(new Vector3(x * 0.32f, y * 0.5f, seed)) * 1.3f - 0.1f) - y * y * 0.02f;
        Vector3 P(int i, int j)
        {
            float x = (i / (float)n * 2 - 1) * 10, y = j / (float)deep * 7 - 1;
            return Landscape.Across(x, y, Rise(x, y));
        }
        // Neighbouring quads get equal corners because P depends on the indices alone, so the
        // strip has no cracks.
        for (int i = 0; i < n; i++)
            for (int j = 0; j < deep; j++) m.Quad(P(i, j), P(i + 1, j), P(i + 1, j + 1), P(i, j + 1), Turf, 0.4f + 0.3f * Noise.Value(P(i, j) * 2));
        for (int i = 0; i < trees; i++)
        {
            float x = m.Rng.Jitter(7.6f), y = m.Rng.Range(-0.6f, 2.6f);
            // Only the strip with a seed below 10 keeps x from 0.2 to 2.6 free of trees; the near
            // one, seed 21, does not. Skipped trees are not replaced.
            if (MathF.Abs(x - 1.4f) < 1.2f && seed < 10) continue;
            var p = Landscape.Across(x, y, Rise(x, y) - 0.05f);
            m.At(0, 0, p.Z, () =>
            {
                if (i % 3 == 0)
                    m.Tree(p.X, p.Y, m.Rng.Range(0.5f, 0.8f), i % 2 == 0 ? Palette.Autumn : Palette.Leaf);
                else m.Pine(p.X, p.Y, m.Rng.Range(0.5f, 0.95f));
            });
        }
    }

    /// <summary>The castle's hill: level to beyond the towers, then falling away on all sides.</summary>
    private static float Hill(float x, float y)
    {
        // The distance is measured from a square of 1.8 to each side, and the slope starts 0.5
        // beyond it. Up there the ground is level at -0.015, since the noise fades in with the
        // slope as well. At (3.3, 0) down is 1, and the ground lies at -0.27 before noise.
        float off = new Vector2(Math.Max(MathF.Abs(x) - 1.8f, 0), Math.Max(MathF.Abs(y) - 1.8f, 0)).Length(), down = Math.Max(0, off - 0.5f);
        return -0.015f - 0.17f * down * (down + 0.5f) + 0.5f * (Noise.Value(new(x * 0.9f, y * 0.9f, 3)) - 0.5f) * Math.Min(1, down);
    }

    private static void Castle(Mesh m)
    {
        // The function is zero on the ground and negative beneath it. At the corners of the box
        // the hill falls to about -2.7 before noise, so a steeper hill needs a lower floor than
        // -3.6.
        m.Skin(p => p.Z - Hill(p.X, p.Y), new(-4.8f, -4.8f, -3.6f), new(4.8f, 4.8f, 0.4f), 96, Turf, p => 0.4f + 0.4f * Noise.Value(p * 2));
        // The full name is needed because this method hides the class of the same name.
        m.Add(Bake.Castle.Build(Bake.Castle.Steps));
        for (int i = 0; i < 34; i++)
        {
            // Bushes and stones where the walls meet the grass.
            float along = i % 17 * 0.235f - 1.85f, off = 2.08f + i % 3 * 0.07f;
            // The first 17 go along one wall and leave 1.2 units open in its middle; the rest go
            // along the other wall without a gap.
            if (i < 17 && MathF.Abs(along) < 0.6f) continue;
            var (x, y) = i < 17 ? (off, along) : (along, off);
            if (i % 4 == 1) m.Rocks(x, y, m.Rng.Range(0.05f, 0.08f), 3); else m.Bush(x, y, m.Rng.Range(0.08f, 0.15f));
        }
        for (int i = 0; i < 70; i++)
        {
            // Dividing by the fourth root bends the circle into a rounded square that follows the
            // walls: 2.75 straight ahead becomes 3.27 on the diagonal. The widest ring is 4.43,
            // still on the ground modelled above.
            float a = i * 2.4f, c = MathF.Cos(a), s = MathF.Sin(a),
                r = (2.75f + i % 7 * 0.28f) / MathF.Pow(c * c * c * c + s * s * s * s, 0.25f), x = c * r, y = s * r;
            if (x > 0 && MathF.Abs(y) < 0.9f) continue; // the way up to the gate stays open
            // Trees stand a little below the surface, so that no trunk floats on the slope.
            m.At(0, 0, Hill(x, y) - 0.03f, () =>
            {
                if (i % 3 == 0)
                    m.Tree(x, y, m.Rng.Range(0.4f, 0.65f), i % 2 == 0 ? Palette.Autumn : Palette.Leaf);
                else m.Pine(x, y, m.Rng.Range(0.45f, 0.75f));
            });
        }
    }

    /// <summary>Rays of the low sun, then warm light on the left and violet shade toward the corners.</summary>
    private static void Grade(SKCanvas c)
    {
        using var ray = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.SoftLight, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14) };
        for (int i = 0; i < 11; i++)
        {
            using var build = new SKPathBuilder();
            // Angles run from -0.35 to 1.15 radians, which is downward on a canvas, with three
            // widths in turn. At 2300 pixels the rays end outside the picture, whose farthest
            // corner is about 2040 from the sun.
            float a = -0.35f + i * 0.15f, w = 0.012f + i % 3 * 0.012f;
            SKPoint At(float t) => new(Sun.X + MathF.Cos(t) * 2300, Sun.Y + MathF.Sin(t) * 2300);
            build.AddPoly([Sun, At(a - w), At(a + w)], true);
            using var path = build.Detach();
            ray.Color = new(255, 244, 200, (byte)(46 + i % 3 * 20));
            c.DrawPath(path, ray);
        }
        // The sun stands behind the peaks and floods over their edges.
        using var flood = new SKPaint
        {
            BlendMode = SKBlendMode.Screen,
            Shader = SKShader.CreateRadialGradient(Sun, 900, [new(255, 226, 150, 235), new(255, 176, 90, 110), new(250, 130, 80, 22), new(200, 90, 80, 0)],
            [0, 0.2f, 0.55f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(All, flood);
        using var deep = new SKPaint
        {
            BlendMode = SKBlendMode.Multiply,
            Shader = SKShader.CreateLinearGradient(new(0, H * 0.55f), new(0, H), [SKColors.White, new(214, 184, 206)], SKShaderTileMode.Clamp)
        };
        // White leaves a multiplied picture as it is, so only what lies below y = 594 darkens.
        c.DrawRect(All, deep);
        using var warm = new SKPaint
        {
            BlendMode = SKBlendMode.SoftLight,
            Shader = SKShader.CreateLinearGradient(new(0, 200), new(W, H), [new(255, 210, 130, 120), new(255, 200, 150, 30), new(70, 40, 130, 130)],
            [0, 0.5f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(All, warm);
        using var edge = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(W / 2f, H * 0.46f), W * 0.8f,
            [SKColors.Transparent, SKColors.Transparent, new(26, 12, 44, 150)], [0, 0.48f, 1], SKShaderTileMode.Clamp)
        };
        // Clear up to 737 pixels from the centre, then darker outward. It comes last, so the glow
        // and warm light do not brighten the corners again.
        c.DrawRect(All, edge);
    }
}
