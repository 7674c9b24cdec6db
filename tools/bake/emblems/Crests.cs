/*
 * Builds one of six ornaments into a mesh, chosen by number, in the same emblem units times U as
 * the signs on the shield. Draw places flat tokens, cushions, limbs and balls around the rim, and
 * nested At calls give a group its own middle. Crown stands apart because it fits a ready model to
 * a shield by scaling, tilting and moving it, and it can be called with other measures.
 */
namespace Bake;

using static Relief;
using static Solids;

/// <summary>Ornaments around the shield, drawn over the other layers.</summary>
public static class Crests
{
    private static readonly Material Gold = Palette.Gold;

    public static void Draw(Mesh m, int n)
    {
        // EmblemArtist passes 0 to 5 and names the pictures by n + 1, so the order of the cases
        // decides which name shows which ornament; 5 falls to the helm.
        switch (n)
        {
            case 0: Crown(m, 25, 34, 9); break;
            case 1: // ribbon
                foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                    m.At(s * 25 * U, -21 * U, 6 * U,
                        () => m.Token([new(-s * 6 * U, 5 * U), new(-s * 6 * U, -5 * U), new(s * 7 * U, -5 * U), new(s * 3 * U, 0), new(s * 7 * U, 5 * U)],
                        2 * U, Colours["red"], 0.25f, 0.05f));
                // Cushion gets its measures as plain numbers here, while Token and Ball get theirs
                // multiplied by U. The band lies nearer than the two tails and covers their inner
                // ends.
                m.At(0, -24 * U, 9 * U, () => m.Cushion(44, 12, 2, Colours["red"], true, 0.6f, (0, 0), (0, 1.5f), (1.5f, 3)));
                for (int i = -1; i <= 1; i++) m.Ball(new(i * 10 * U, -24 * U, 12 * U), new(2 * U, 2 * U, U), Gold, 12, 0.8f);
                break;
            case 2: // laurel
                Sides(s =>
                {
                    for (int i = 0; i < 8; i++)
                    {
                        // Eight steps climb an ellipse from a = -1.35, near the bottom at about
                        // (6, -30), to 0.61, at about (23, 16); s mirrors the branch.
                        float a = -1.35f + i * 0.28f, x = s * MathF.Cos(a) * 28, y = MathF.Sin(a) * 30 - 1;
                        // A pair of leaves opens 28 degrees to either side of the branch angle,
                        // which 57.3 turns from radians into degrees.
                        foreach (int t in (ReadOnlySpan<int>)[-1, 1])
                            m.At(x * U, y * U, 9 * U, () => m.Token(Stencils.Leaf.Scaled(10 * U), 2 * U, Palette.ClothGreen, t > 0 ? 0.9f : 0.4f, 0.3f),
                                s * (a * 57.3f) + (s > 0 ? 0 : 0) + t * 28 * s);
                    }
                });
                m.Ball(new(0, -30 * U, 10 * U), new(3 * U), Gold, 14, 0.8f);
                break;
            case 3: // wings
                Sides(s =>
                {
                    for (int i = 0; i < 6; i++)
                        m.Limb(new(s * 20 * U, (2 + i * 2) * U, 8 * U), new(s * (31 - i * 0.6f) * U, (-10 + i * 8) * U, 9 * U), 2.6f * U, 1.2f * U,
                            Palette.Silver, 10, 0.4f + i * 0.1f);
                });
                break;
            case 4: // stars
                // The square of i bends the row into an arch: heights are 30, 27.8 and 21.2 from
                // the middle outward.
                for (int i = -2; i <= 2; i++)
                    m.At(i * 12 * U, (30 - i * i * 2.2f) * U, 8 * U, () => m.Token(Stencils.Star(5, 6.5f * U, 3 * U), 2.5f * U, Gold, 0.8f, 0.25f));
                break;
            default: // helm
                // What follows is placed relative to the helm's middle, so moving this one point
                // moves visor, ridge and plume with it.
                m.At(0, 26 * U, 8 * U, () =>
                {
                    m.Ball(default, new(9 * U, 9 * U, 6 * U), Palette.Iron, 22, 0.6f);
                    m.At(0, -4 * U, 5 * U, () => m.Cushion(13, 3, 1, Palette.DarkGap, true, 0.3f, (0, 0), (0, 1)));
                    m.At(0, 0, 6 * U, () => m.Cushion(2.5f, 16, 1, Gold, true, 0.6f, (0, 0), (0, 1.5f)));
                    for (int i = 0; i < 6; i++)
                        m.Ball(new((i - 2.5f) * 1.4f * U, (9 + MathF.Sin(i * 0.6f) * 3) * U, 2 * U), new(2.6f * U, 4 * U, 3 * U),
                            Colours["red"], 12, 0.4f + i % 2 * 0.4f);
                });
                break;
        }
    }

    /// <summary>A crown that a shield wears: one looks a little into it.</summary>
    /// <param name="y">Where its lower edge lies.</param>
    /// <param name="wide">From side to side.</param>
    /// <param name="front">How far it stands out before the shield; its back is behind it.</param>
    public static void Crown(Mesh m, float y, float wide, float front)
    {
        // The order matters: z is first shortened to 0.7, then tilted so that it points mostly up
        // and a little forward, and then moved. The shift back by 0.38 of the width puts the
        // middle behind the front edge: with width 34 and front 9 it lies at 9 - 12.92 = -3.92
        // units.
        float k = wide * U;
        m.With(Matrix4x4.CreateScale(k, k, k * 0.7f) * Matrix4x4.CreateRotationX(-1.25f) * Matrix4x4.CreateTranslation(0, y * U, front * U - 0.38f * k),
            () => Tools.Crown(m, Gold, Colours["red"]));
    }
}
