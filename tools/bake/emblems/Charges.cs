/*
 * Builds one of sixteen signs as geometry in a mesh, chosen by number. Shapes are written in small
 * emblem units around the middle, x to the right and y up, and are multiplied by U on their way
 * into the mesh. Cut lays down a flat outline and Rod a round bar, both at depth 6 * U; balls and
 * rings are placed directly and scale themselves. A greater depth lies nearer the viewer, which is
 * how one part comes to cover another.
 */
namespace Bake;

using static Relief;
using static Solids;

/// <summary>The signs on a shield, cut from gold and silver.</summary>
public static class Charges
{
    private static readonly Material Gold = Palette.Gold, Silver = Palette.Silver;

    /// <summary>
    /// Takes place and points in emblem units and multiplies both by U here, so callers must not
    /// scale them beforehand. The turn is in degrees about the shape's own place, not about the
    /// middle of the emblem.
    /// </summary>
    private static void Cut(Mesh m, Material mat, float x, float y, float turn, params Vector2[] pts) =>
        m.At(x * U, y * U, 6 * U, () => m.Token([.. pts.Select(p => p * U)], 3 * U, mat, 0.65f, 0.2f, 0.8f * U), turn);

    /// <summary>
    /// The two radii belong to the two ends, so bars that share an end point and its radius join
    /// without a step.
    /// </summary>
    private static void Rod(Mesh m, Material mat, float x0, float y0, float x1, float y1, float r0, float r1) =>
        m.Limb(new(x0 * U, y0 * U, 6 * U), new(x1 * U, y1 * U, 6 * U), r0 * U, r1 * U, mat, 12, 0.6f);

    /// <summary>
    /// Brings a stencil to emblem units only; Cut still applies U afterwards.
    /// </summary>
    private static Vector2[] Size(Vector2[] pts, float k) => pts.Scaled(k);

    public static void Draw(Mesh m, int n)
    {
        // EmblemArtist passes 0 to 15 and names the pictures by n + 1, so changing the order of
        // the cases changes which sign a name shows. Numbers without a case of their own, 15 among
        // them, give the rose.
        switch (n)
        {
            case 0: Cut(m, Gold, 0, 0, 0, Stencils.Star(5, 17, 8)); break;
            case 1: // sword
                Cut(m, Silver, 0, 4, 0, new(0, 17), new(-3.5f, 12), new(-3.5f, -10), new(3.5f, -10), new(3.5f, 12));
                Cut(m, Gold, 0, -7, 0, new(-9, 1.8f), new(-9, -1.8f), new(9, -1.8f), new(9, 1.8f));
                Rod(m, Gold, 0, -9, 0, -15, 1.6f, 2.4f);
                break;
            case 2: // axes
                // The axe is built upright and then turned 33 degrees about the emblem's middle,
                // so shaft and blade lean together and the two shafts cross there.
                Sides(s => m.At(0, 0, 0, () =>
                {
                    Rod(m, Palette.LightWood, 0, -15, 0, 14, 1.6f, 1.6f);
                    Cut(m, Silver, s * 4, 9, 0, new(-s * 4, 3), new(s * 2, 5.5f), new(s * 5, 7), new(s * 5, -7), new(s * 2, -5.5f), new(-s * 4, -3));
                }, s * -33));
                break;
            case 3: // tower
                Cut(m, Silver, 0, -3, 0, new(-9, 11), new(-10, -12), new(10, -12), new(9, 11));
                // Battlements 6 wide at steps of 8 leave gaps of 2. Their feet reach down to 7
                // while the wall ends at 8, so they overlap it and no slit shows.
                for (int i = -1; i <= 1; i++) Cut(m, Silver, i * 8, 11, 0, new(-3, 3.5f), new(-3, -4), new(3, -4), new(3, 3.5f));
                Cut(m, Palette.DarkGap, 0, -9, 0, new(-3.5f, 3), new(-3.5f, -6), new(3.5f, -6), new(3.5f, 3), new(0, 6));
                break;
            case 4: // oak
                Rod(m, Palette.LightWood, 0, -15, 0, 2, 3, 2);
                // The leaves sit one unit nearer than the trunk and hide its upper end.
                foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(0, 10, 8), (-9, 3, 7), (9, 3, 7), (0, 2, 7.5f)])
                    m.Ball(new(x * U, y * U, 7 * U), new(r * U, r * U, 4 * U), Palette.ClothGreen, 16, 0.8f);
                break;
            case 5: // sun
                Cut(m, Gold, 0, 0, 0, Stencils.Star(12, 18, 11));
                m.Ball(new(0, 0, 8 * U), new(9 * U, 9 * U, 4 * U), Gold, 22, 0.9f);
                break;
            case 6: // moon
                for (int i = 0; i < 14; i++)
                {
                    // The crescent swells from 1.2 at its tips to 5.8 at k = 7, halfway.
                    // Neighbouring bars use the same P and R at their joint, which keeps the
                    // outline unbroken, and the arc from 0.9 to 5.38 radians leaves the right side
                    // open for the star.
                    float R(int k) => 1.2f + 4.6f * MathF.Sin(k * MathF.PI / 14);
                    Vector2 P(int k) { float a = 0.9f + k * 0.32f; return new(MathF.Cos(a) * 12 + 2, MathF.Sin(a) * 12); }
                    Rod(m, Silver, P(i).X, P(i).Y, P(i + 1).X, P(i + 1).Y, R(i), R(i + 1));
                }
                Cut(m, Gold, 7, 1, 0, Stencils.Star(5, 5.5f, 2.6f));
                break;
            case 7: // lily
                Cut(m, Gold, 0, 5, 0, new(0, 14), new(-5.5f, 4), new(-3, -6), new(3, -6), new(5.5f, 4));
                Sides(s =>
                {
                    Rod(m, Gold, s * 3, -3, s * 9, 7, 2, 3.4f);
                    Rod(m, Gold, s * 9, 7, s * 14, 4, 3.4f, 1.4f);
                    Cut(m, Gold, s * 4, -10, s * 24, new(0, 5), new(-2.4f, 0), new(0, -5), new(2.4f, 0));
                });
                Rod(m, Silver, -8, -4, 8, -4, 2, 2);
                break;
            case 8: // key
                m.At(0, 10 * U, 6 * U, () => m.Torus(6 * U, 2 * U, Gold));
                // The shaft starts at 4, where the ring's centre line is lowest: 10 - 6.
                Rod(m, Gold, 0, 4, 0, -16, 2, 2);
                foreach (float y in (ReadOnlySpan<float>)[-14, -9]) Rod(m, Gold, 0, y, 7, y, 1.8f, 1.8f);
                break;
            case 9: // anchor
                m.At(0, 14 * U, 6 * U, () => m.Torus(3.4f * U, 1.5f * U, Silver));
                Rod(m, Silver, 0, 11, 0, -14, 2, 2.3f);
                Rod(m, Silver, -7, 6, 7, 6, 1.7f, 1.7f);
                Sides(s =>
                {
                    // Six bars follow a circle of radius 14 from the foot of the stem, (0, -14),
                    // out to about (13.6, -3.5) on the right. The radius falls by 0.1 a bar, and a
                    // bar's end equals the next one's start.
                    for (int i = 0; i < 6; i++)
                    {
                        float a = i * 0.22f, b = a + 0.22f;
                        Rod(m, Silver, s * MathF.Sin(a) * 14, -MathF.Cos(a) * 14, s * MathF.Sin(b) * 14, -MathF.Cos(b) * 14, 2.3f - i * 0.1f, 2.2f - i * 0.1f);
                    }
                    Cut(m, Silver, s * 14, -2, s * -14, new(0, 5), new(-4, -2), new(4, -2));
                });
                break;
            case 10: // eagle
                // Wing roots lie close together, 1.2 apart, while the tips drop by 6.5 a feather,
                // from 13 down to -13, so the wing fans out.
                Sides(s => { for (int i = 0; i < 5; i++) Rod(m, Gold, s * 3, 5 - i * 1.2f, s * (17 - i * 1.2f), 13 - i * 6.5f, 2.6f, 1.5f); });
                m.Ball(new(0, 0, 7 * U), new(5 * U, 9 * U, 4 * U), Gold, 18, 0.7f);
                m.Ball(new(0, 10 * U, 8 * U), new(4 * U), Gold, 16, 0.8f);
                Cut(m, Palette.ClothRed, 5, 10, 0, new(3.5f, -1), new(-1.5f, 2), new(-1.5f, -2));
                for (int i = -1; i <= 1; i++) Rod(m, Gold, 0, -7, i * 5, -16, 2, 1.6f);
                break;
            case 11: // paw
                m.Ball(new(0, -5 * U, 6 * U), new(9 * U, 7.5f * U, 4 * U), Silver, 20, 0.7f);
                for (int i = 0; i < 4; i++)
                {
                    // The toes form an arch: the outer ones stand at x = 10.8 and y = 2 to either
                    // side, the inner ones at 3.6 and 6.
                    float x = (i - 1.5f) * 7.2f, y = 8 - MathF.Abs(i - 1.5f) * 4;
                    m.Ball(new(x * U, y * U, 6 * U), new(3.3f * U, 4.4f * U, 3 * U), Silver, 14, 0.7f);
                    Rod(m, Gold, x, y + 3, x * 1.1f, y + 8, 1.5f, 0.4f);
                }
                break;
            case 12: // wheel
                m.At(0, 0, 6 * U, () => m.Torus(14 * U, 2.6f * U, Gold));
                for (int i = 0; i < 4; i++)
                {
                    // A bar runs through the hub from rim to rim, so four bars at steps of 45
                    // degrees make eight spokes.
                    float a = i * MathF.PI / 4;
                    Rod(m, Gold, MathF.Cos(a) * 14, MathF.Sin(a) * 14, -MathF.Cos(a) * 14, -MathF.Sin(a) * 14, 1.5f, 1.5f);
                }
                m.Ball(new(0, 0, 7 * U), new(4.5f * U), Palette.ClothRed, 16, 0.8f);
                break;
            case 13: // flame
                Cut(m, Palette.ClothRed, 0, 0, 0, Size(Stencils.Flame, 34));
                // Cut adds its own 6 * U to this 2.5 * U, which brings the gold flame in front of
                // the red one instead of level with it.
                m.At(0, 0, 2.5f * U, () => Cut(m, Gold, 0, -4, 0, Size(Stencils.Flame, 21)));
                break;
            case 14: // antlers
                Sides(s =>
                {
                    Rod(m, Gold, s * 2, -9, s * 9, 2, 2.4f, 2);
                    Rod(m, Gold, s * 9, 2, s * 8, 15, 2, 0.9f);
                    Rod(m, Gold, s * 6, -2, s * 15, 0, 1.7f, 0.8f);
                    Rod(m, Gold, s * 9, 5, s * 15, 10, 1.6f, 0.7f);
                    Rod(m, Gold, s * 5, -4, s * 3, 8, 1.6f, 0.8f);
                });
                // The skull lies over the roots of both antlers and hides where they start.
                m.Ball(new(0, -11 * U, 7 * U), new(5.5f * U, 6 * U, 4 * U), Palette.LightWood, 16, 0.6f);
                break;
            default: // rose
                for (int i = 0; i < 5; i++)
                    m.At(0, 0, 0, () => m.Ball(new(0, 9 * U, 6 * U), new(6.4f * U, 6.4f * U, 3 * U), Palette.ClothRed, 16, 0.7f), i * 72);
                // The inner petals are turned by half a step, 36 degrees, to fall between the
                // outer ones, and lie nearer so that they overlap them.
                for (int i = 0; i < 5; i++)
                    m.At(0, 0, 0, () => m.Ball(new(0, 4.5f * U, 8.5f * U), new(3.6f * U, 3.6f * U, 2.4f * U), Palette.ClothCream, 14, 0.7f), i * 72 + 36);
                m.Ball(new(0, 0, 10 * U), new(3.4f * U), Gold, 14, 0.8f);
                break;
        }
    }
}
