/*
 * Builds meshes of ships, rocks and a lighthouse for open water, a landing stage and a raft, and
 * paints the frames of a gull animation. A caller picks from Sights or calls Landing, Raft or
 * Gulls directly. Boats are put together from Hull, with Wake around those under way, and whatever
 * stands in the water or drifts on it gets its foam from Surf. The water surface is at height 0,
 * and parts are stacked upwards from there by fixed heights that must be changed together.
 */
namespace Bake;

/// <summary>What is seen on open water and along it: ships, cliffs, gulls, and the landing stage of a castle on a bank.</summary>
public static class Seaside
{
    /// <summary>What open water shows here and there.</summary>
    public static readonly Action<Mesh>[] Sights = [m => Cog(m, Palette.ClothRed, 25), m => Cog(m, Palette.ClothBlue, 155), FishingBoat, Stacks, Lighthouse];

    /// <summary>
    /// One full beat of the wings. Frame 8 would equal frame 0, so frames 0 to 7 repeat without a
    /// jump.
    /// </summary>
    public const int GullFrames = 8;

    /// <summary>
    /// Stacks flat boards 0.055 high, each wider and longer than the one below: with five, the
    /// widths are 0.62, 0.715, 0.81, 0.905 and 1 of the full width. It needs at least two boards,
    /// because the steps are divided by boards - 1.
    /// </summary>
    private static void Hull(Mesh m, float length, float width, int boards, Material rim)
    {
        for (int i = 0; i < boards; i++)
        {
            float w = width * (0.62f + 0.38f * i / (boards - 1)), l = length * (0.8f + 0.2f * i / (boards - 1));
            Vector2[] outline = new Vector2[20];
            for (int k = 0; k < outline.Length; k++)
            {
                // Multiplying s by the root of its size keeps the sign but pinches the ends: 0.5
                // becomes 0.35, while 1 stays 1. The last factor runs from 0.85 towards the bow to
                // 1.15 towards the stern.
                float a = k * MathF.Tau / outline.Length, c = MathF.Cos(a), s = MathF.Sin(a);
                // Pointed at both ends, fuller behind.
                outline[k] = new(l * c, w * s * MathF.Sqrt(MathF.Abs(s)) * (1 - 0.15f * c));
            }
            // The shade alternates between 0.35 and 0.7 so that single boards can be told apart;
            // the top one takes the rim's material.
            m.At(0, 0, i * 0.055f, () => m.Plate(outline, 0.055f, i == boards - 1 ? rim : Palette.Wood, 0.35f + i % 2 * 0.35f));
        }
    }

    /// <summary>White water along the hull and behind it.</summary>
    private static void Wake(Mesh m, float length, float width)
    {
        for (int i = 0; i < 34; i++)
        {
            // With u from 0 to 1, the foam runs from just before the bow to a quarter of the
            // length behind the stern. The root spreads it quickly at first, from 0.35 to 1.3 of
            // the width, while the flecks grow thinner.
            float u = i / 33f, x = length * (1.05f - 2.3f * u);
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                m.Ball(new(x, s * (width * (0.35f + 0.95f * MathF.Sqrt(u)) + m.Rng.Jitter(0.015f)), 0.004f),
                    new(m.Rng.Range(0.03f, 0.06f), m.Rng.Range(0.012f, 0.028f) * (1.2f - u), 0.01f), Palette.Snow, 8, 0.9f);
        }
    }

    private static void Cog(Mesh m, Material stripes, float turn) => m.At(0, 0, 0, () =>
    {
        // The wake is given slightly larger measures than the hull, or more of its foam would
        // vanish inside the boat.
        Wake(m, 0.72f, 0.24f);
        Hull(m, 0.68f, 0.23f, 5, Palette.LightWood);
        // Castles fore and aft, as merchants have them.
        m.Block(-0.46f, 0, 0.26f, 0.28f, 0.3f, 0.14f, Palette.Wood, 0.02f, 0.6f);
        m.Block(-0.46f, 0, 0.4f, 0.32f, 0.34f, 0.035f, Palette.Gold, 0.01f, 0.6f);
        m.Block(0.46f, 0, 0.26f, 0.18f, 0.2f, 0.09f, Palette.Wood, 0.02f, 0.6f);
        m.Beam(new(0.02f, 0, 0.2f), new(0.02f, 0, 1.32f), 0.045f, Palette.Wood, 0.6f);
        m.Beam(new(0.02f, -0.44f, 1.2f), new(0.02f, 0.44f, 1.2f), 0.035f, Palette.Wood, 0.6f);
        // The sail's top at 1.19 hangs just under the yard at 1.2.
        Sail(m, 0.8f, 0.72f, 1.19f, stripes);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Beam(new(0.02f, 0, 1.28f), new(s * 0.62f, 0, 0.32f), 0.01f, Palette.ClothCream);
            m.Beam(new(0.02f, 0, 1.28f), new(-0.1f, s * 0.2f, 0.28f), 0.01f, Palette.ClothCream);
        }
        m.Flag(0.02f, 0, 1.3f, 0.16f, 0.12f, stripes);
    }, turn);

    /// <summary>
    /// Ten columns by six rows of quads, with v running from the top edge down. Neighbours compute
    /// their shared corners from the same P, so the cloth has no gaps.
    /// </summary>
    private static void Sail(Mesh m, float width, float height, float top, Material stripes)
    {
        const int n = 10, rows = 6;
        Vector3 P(int i, float v)
        {
            float u = i / (float)n - 0.5f;
            // The belly is nothing at the side edges, where u is -0.5 or 0.5, and greatest in the
            // middle, about half way down. The width grows from 0.9 at the top to its full value
            // at the foot.
            return new(0.05f + 0.2f * (1 - 4 * u * u) * MathF.Sin(v * MathF.PI * 0.85f + 0.25f), u * width * (0.9f + 0.1f * v), top - v * height);
        }
        for (int i = 0; i < n; i++)
            for (int j = 0; j < rows; j++)
                m.Quad(P(i, j / (float)rows), P(i + 1, j / (float)rows), P(i + 1, (j + 1f) / rows), P(i, (j + 1f) / rows),
                    i / 2 % 2 == 0 ? Palette.ClothCream : stripes, 0.62f);
    }

    private static void FishingBoat(Mesh m) => m.At(0, 0, 0, () =>
    {
        Wake(m, 0.4f, 0.14f);
        Hull(m, 0.38f, 0.14f, 3, Palette.LightWood);
        m.Beam(new(0.04f, 0, 0.12f), new(0.04f, 0, 0.72f), 0.028f, Palette.Wood, 0.6f);
        m.Flat(new(0.05f, 0, 0.7f), new(0.05f, 0.3f, 0.2f), new(0.05f, -0.05f, 0.2f), Palette.ClothCream, 0.75f);
        m.Flat(new(0.03f, 0, 0.7f), new(-0.3f, 0.06f, 0.2f), new(0.03f, 0, 0.2f), Palette.Autumn, 0.6f);
        m.Ball(new(-0.2f, 0, 0.2f), new(0.07f, 0.06f, 0.1f), Palette.ClothBlue, 10, 0.6f);
        m.Ball(new(-0.2f, 0, 0.33f), new(0.055f), Palette.Skin, 10, 0.7f);
    }, -20);

    private static void Surf(Mesh m, float r)
    {
        // A step of 2.39996 radians is the golden angle, which spreads the flecks evenly around
        // the ring without their lining up.
        for (int i = 0; i < 60; i++)
        {
            float a = i * 2.39996f, q = r * m.Rng.Range(0.94f, 1.12f);
            m.Ball(new(q * MathF.Cos(a), q * MathF.Sin(a), 0.004f), new(m.Rng.Range(0.03f, 0.09f), m.Rng.Range(0.02f, 0.06f), 0.012f), Palette.Snow, 8, 0.9f);
        }
    }

    private static void Stacks(Mesh m)
    {
        foreach (var (x, y, r, h) in ((float, float, float, float)[])[(-0.25f, -0.15f, 0.3f, 0.75f), (0.3f, 0.05f, 0.2f, 0.42f), (0, 0.42f, 0.14f, 0.22f)])
        {
            m.At(x, y, 0, () => Surf(m, r * 1.15f));
            // The boulders climb by 0.24 of the height and are 0.3 of it in half height, so each
            // sinks into the next; the radius falls from 1 to 0.52 of r.
            for (int i = 0; i < 4; i++) m.Boulder(new(x + m.Rng.Jitter(0.05f), y + m.Rng.Jitter(0.05f), h * (0.1f + i * 0.24f)),
                new(r * (1 - i * 0.16f), r * (1 - i * 0.16f), h * 0.3f), Palette.Rock, 10, 0.3f);
            m.Ball(new(x, y, h * 1.05f), new(r * 0.5f, r * 0.5f, 0.05f), Palette.Grass, 12, 0.7f);
            m.Tuft(x, y, 0.1f, null, h * 1.05f);
        }
    }

    private static void Lighthouse(Mesh m)
    {
        Surf(m, 0.62f);
        // The factor i % 3 * 0.4 + 0.3 puts the boulders on three rings, at 0.3, 0.7 and 1.1 of
        // 0.38, which fills the middle as well as the rim.
        for (int i = 0; i < 11; i++)
            m.Boulder(new(0.38f * MathF.Cos(i * 2.4f) * (i % 3 * 0.4f + 0.3f), 0.38f * MathF.Sin(i * 2.4f) * (i % 3 * 0.4f + 0.3f), 0.05f),
                new(0.26f, 0.24f, 0.17f), Palette.Rock, 10, 0.3f);
        m.At(0, 0, 0.16f, () =>
        {
            m.Lathe([(0.2f, 0), (0.14f, 0.95f), (0, 0.95f)], Palette.ClothCream, 20, true, 0.75f);
            // The bands must lie just outside the tapering tower or they would be hidden in it. At
            // height 0.2 the wall's radius is about 0.187 and the band's 0.19; change the profile
            // above and these numbers have to follow.
            for (int i = 0; i < 2; i++) m.Lathe([(0.19f - i * 0.025f, 0.2f + i * 0.38f), (0.177f - i * 0.025f, 0.4f + i * 0.38f)], Palette.ClothRed, 20,
                true, 0.6f);
            m.Lathe([(0.14f, 0.94f), (0.2f, 0.96f), (0.2f, 1), (0.12f, 1)], Palette.Wood, 18, false, 0.7f);
            m.Lathe([(0.1f, 1), (0.1f, 1.17f)], Palette.Fire, 12, true, 0.9f);
            m.Cone(0.16f, 1.16f, 0.2f, Palette.RoofRed, Palette.Gold, 0.07f);
        });
    }

    /// <summary>Where water comes up to a castle's gate: planks on posts, and a boat made fast to them. It begins at the gate.</summary>
    public static void Landing(Mesh m)
    {
        const float length = 1.7f, half = 0.3f;
        // Planks 0.09 wide at steps of 0.1 leave narrow gaps between them.
        for (float u = 0; u < length; u += 0.1f)
            m.Block(u, m.Rng.Jitter(0.015f), 0.1f, 0.09f, half * 2 + m.Rng.Jitter(0.03f), 0.04f, Palette.LightWood, 0.008f, m.Rng.Range(0.3f, 0.9f));
        for (int i = 0; i < 4; i++)
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            {
                float x = 0.2f + i * 0.46f;
                // Posts start below the water. The first and last pairs, where i % 3 is 0, rise to
                // 0.36, the others to 0.2, just above the deck at 0.14.
                m.Beam(new(x, s * half, -0.05f), new(x, s * half, i % 3 == 0 ? 0.36f : 0.2f), 0.07f, Palette.Wood, 0.6f);
            }
        m.Barrel(0.5f, -0.17f);
        m.Crate(0.85f, -0.16f, 0.16f, 12, 0.14f);
        m.At(1.05f, 0.62f, 0, () =>
        {
            Hull(m, 0.36f, 0.15f, 3, Palette.LightWood);
            m.Box(new(0.02f, 0, 0.175f), new(0.07f, 0.24f, 0.02f), Palette.Wood, 0.004f, 0.7f);
            m.Beam(new(-0.25f, -0.1f, 0.2f), new(0.25f, 0.12f, 0.21f), 0.02f, Palette.LightWood, 0.9f);
        }, 6);
    }

    /// <summary>What soldiers cross a river on.</summary>
    public static void Raft(Mesh m)
    {
        Surf(m, 0.36f);
        // Logs of radius 0.05 lie 0.1 apart, so they touch. The two lashings below are at 0.08,
        // the top of the logs.
        for (int i = 0; i < 6; i++) m.Log(new(-0.34f, -0.25f + i * 0.1f, 0.03f), new(0.34f + m.Rng.Jitter(0.03f), -0.25f + i * 0.1f, 0.03f), 0.05f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Beam(new(s * 0.22f, -0.3f, 0.08f), new(s * 0.22f, 0.3f, 0.08f), 0.035f, Palette.ClothCream, 0.5f);
    }

    /// <summary>Three gulls, each at another moment of the same beat.</summary>
    public static SKBitmap Gulls(int frame)
    {
        var b = new SKBitmap(new SKImageInfo(150, 110, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        foreach (var (x, y, size, late) in ((float, float, float, float)[])[(48, 34, 17, 0), (104, 52, 14, 0.35f), (64, 82, 12, 0.7f)])
        {
            // From -1 to 1, with late as the part of a beat a gull is ahead. In frame 2 the first
            // is at sin(0.25 of a turn) = 1, wings highest, while the second is at about -0.59.
            float up = MathF.Sin((frame / (float)GullFrames + late) * MathF.Tau);
            // The dark, thinner stroke goes first and 3 pixels lower, so the white wings cover all
            // but its lower edge.
            Wings(c, x, y + 3, size, up, new SKColor(0x3a, 0x46, 0x66), 2.6f);
            Wings(c, x, y, size, up, SKColors.White, 3.2f);
            using var body = new SKPaint { IsAntialias = true, Color = SKColors.White };
            c.DrawOval(x, y + 1, size * 0.16f, size * 0.3f, body);
        }
        return b;
    }

    /// <summary>
    /// Draws one curve per side from the body to the tip. Pixels count downwards, so subtracting
    /// raises: at size 17 the tip is 4.65 above y when up is 1 and 7.25 below it when up is -1.
    /// </summary>
    private static void Wings(SKCanvas c, float x, float y, float size, float up, SKColor colour, float thick)
    {
        using var p = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeWidth = thick, Color = colour };
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            using var wing = new SKPathBuilder();
            wing.MoveTo(x, y);
            wing.QuadTo(x + s * size * 0.45f, y - size * (0.3f + 0.25f * up), x + s * size, y - size * (0.1f + 0.35f * up) + 3);
            using var line = wing.Detach();
            c.DrawPath(line, p);
        }
    }
}
