/*
 * Models the things a hero wears, with the materials supplied by the caller so that one shape
 * serves several grades. Helmet, mail, boots, circlet and robe stand on the z axis with their
 * front toward +x, and an outer At turns the whole piece. Ring and Amulet are laid out in the xy
 * plane and turned by Facing instead. Round parts are mostly Lathe profiles, written as pairs of
 * radius and height. Torus, at the end, builds its triangles directly and is an extension that
 * other icons use too.
 */
namespace Bake;

/// <summary>What a hero wears: helmet, mail, gloves, boots, ring, amulet, cloak, belt.</summary>
public static class Garb
{
    public static void Helmet(Mesh m, Material metal, Material trim, Material plume, int style = 0) => m.At(0, 0, 0, () =>
    {
        m.Lathe([(0.4f, 0), (0.4f, 0.3f), (0.34f, 0.52f), (0.2f, 0.67f), (0, 0.72f)], metal, 32, true, 0.6f);
        m.Lathe([(0.4f, 0.24f), (0.435f, 0.26f), (0.435f, 0.33f), (0.4f, 0.35f)], trim, 32);
        // This dark ball reaches x = 0.43 and breaks through the shell of radius 0.4 at the front,
        // which makes the face opening without cutting a hole. The nose guard has to stand further
        // out, at 0.45, to be seen before it.
        m.Ball(new(0.14f, 0, 0.13f), new(0.29f, 0.25f, 0.15f), Palette.DarkGap, 18);
        m.Box(new(0.42f, 0, 0.16f), new(0.06f, 0.09f, 0.34f), trim, 0.015f);
        // Remainder 0 gives a crest, 1 gives horns, and whatever is left gets a spike.
        switch (style % 3)
        {
            case 0:
                // The crest runs from front to back and is highest around the third and fourth
                // balls. After i = 5 an extra 0.06 per step makes the tail hang: the last ball
                // sits at about 0.37.
                for (int i = 0; i < 9; i++)
                    m.Ball(new(0.24f - i * 0.085f, 0, 0.74f - MathF.Abs(i - 2.5f) * 0.035f - (i > 5 ? (i - 5) * 0.06f : 0)), new(0.09f, 0.06f, 0.15f), plume,
                        12, 0.4f + i % 2 * 0.4f); break;
            case 1:
                foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                {
                    m.Limb(new(0, s * 0.34f, 0.42f), new(0, s * 0.62f, 0.56f), 0.09f, 0.065f, Palette.ClothCream, 12, 0.6f);
                    m.Limb(new(0, s * 0.62f, 0.56f), new(0.05f, s * 0.68f, 0.86f), 0.065f, 0.012f, Palette.ClothCream, 12, 0.8f);
                }
                break;
            default: m.At(0, 0, 0.7f, () => m.Lathe([(0.1f, 0), (0.05f, 0.05f), (0.07f, 0.09f), (0, 0.26f)], trim, 16)); break;
        }
    }, 18);

    public static void Mail(Mesh m, Material metal, Material trim, Material jewel) => m.At(0, 0, 0, () =>
    {
        // The squeeze along x makes the chest shallower than it is wide. Shoulders and jewel are
        // drawn outside it and keep their own proportions, so their x positions must allow for the
        // factor 0.75.
        m.With(Matrix4x4.CreateScale(0.75f, 1, 1), () =>
        {
            m.Lathe([(0.34f, 0), (0.29f, 0.14f), (0.27f, 0.22f), (0.37f, 0.5f), (0.34f, 0.68f), (0.17f, 0.78f)], metal, 32, true, 0.6f);
            m.Lathe([(0.28f, 0.17f), (0.31f, 0.19f), (0.31f, 0.25f), (0.28f, 0.27f)], trim, 32);
            m.Lathe([(0.17f, 0.76f), (0.2f, 0.78f), (0.2f, 0.85f), (0.17f, 0.87f)], trim, 24);
        });
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            for (int i = 0; i < 3; i++) m.Ball(new(0, s * (0.4f + i * 0.045f), 0.68f - i * 0.1f), new(0.17f, 0.15f, 0.11f), i == 0 ? trim : metal, 16, 0.7f);
        // Frame aims the lathe's axis along +x. The chest surface here is at about 0.37 * 0.75 =
        // 0.28, so the gem's base at 0.25 is buried and its tip at 0.31 shows.
        m.With(Solids.Frame(new(0.25f, 0, 0.5f), Vector3.UnitX), () => m.Lathe([(0.11f, 0), (0.08f, 0.04f), (0, 0.06f)], jewel, 6, false, 0.8f));
    }, 30);

    public static void Boots(Mesh m, Material hide, Material trim, bool wings = false) => m.At(0, 0, 0, () =>
    {
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.At(s * -0.06f, s * 0.19f, 0, () =>
            {
                // The profile turns inwards at 0.58 and goes back down to 0.45, which gives the
                // shaft a thick lip and a hollow top.
                m.Lathe([(0.12f, 0.1f), (0.13f, 0.3f), (0.17f, 0.58f), (0.14f, 0.58f), (0.12f, 0.45f)], hide, 20, true, 0.5f);
                m.Lathe([(0.165f, 0.5f), (0.2f, 0.53f), (0.2f, 0.6f), (0.165f, 0.62f)], trim, 20);
                m.Limb(new(-0.02f, 0, 0.11f), new(0.24f, 0, 0.09f), 0.125f, 0.1f, hide, 16, 0.6f);
                m.Ball(new(0.1f, 0, 0.01f), new(0.27f, 0.135f, 0.035f), Palette.Leather, 16, 0.15f);
                m.At(0, 0, 0.2f, () => m.Lathe([(0.13f, 0), (0.145f, 0.02f), (0.13f, 0.05f)], trim, 20));
                // Wings grow on the boot at positive y alone, from its outer side.
                if (wings && s > 0)
                    for (int i = 0; i < 4; i++)
                        m.Limb(new(0, 0.14f, 0.3f + i * 0.03f), new(-0.3f + i * 0.05f, 0.3f, 0.42f + i * 0.1f), 0.05f, 0.02f,
                            Palette.Snow, 10, 0.9f - i % 2 * 0.3f);
            });
    }, 38);

    public static void Ring(Mesh m, Material metal, Material stone) => m.Facing(() =>
    {
        m.Torus(0.33f, 0.075f, metal, 0.55f);
        // The basis maps the lathe's axis to +y, so the setting stands on top of the band. The
        // collar starts 0.06 below this origin, inside the band, and leaves no gap.
        m.At(0, 0.37f, 0, () => m.With(Solids.Basis(default, Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY), () =>
        {
            m.Lathe([(0.07f, -0.06f), (0.15f, 0.02f), (0.16f, 0.06f)], metal, 12);
            m.Lathe([(0.14f, 0.05f), (0.17f, 0.12f), (0.1f, 0.2f), (0, 0.2f)], stone, 8, false, 0.7f);
        }));
    }, 35, -18);

    public static void Amulet(Mesh m, Material metal, Material stone, int shape = 0) => m.Facing(() =>
    {
        for (int i = 0; i < 22; i++)
        {
            // The angle runs from -0.18 to 1.18 of a half turn, leaving the chain open at the
            // bottom for the pendant. Dividing by 21 puts the first and last of the 22 beads
            // exactly on those ends.
            float a = MathF.PI * (i / 21f * 1.36f - 0.18f);
            m.Ball(new(MathF.Cos(a) * 0.36f, 0.1f + MathF.Sin(a) * 0.42f, 0), new(0.034f), metal, 8, 0.4f + i % 2 * 0.4f);
        }
        var cut = (shape % 3) switch { 0 => Stencils.Drop, 1 => Stencils.Star(8, 0.5f, 0.34f), _ => Stencils.Heart };
        m.At(0, -0.28f, 0, () =>
        {
            // The same outline is used at two scales, so the metal shows as a border round the
            // smaller stone.
            m.Token(cut.Scaled(0.62f), 0.1f, metal, 0.6f);
            m.At(0, 0, 0.07f, () => m.Token(cut.Scaled(0.42f), 0.09f, stone, 0.7f, 0.35f, 0.03f));
        });
    }, -10);

    public static void Circlet(Mesh m, Material metal, Material jewel, int grade) => m.At(0, 0, 0, () =>
    {
        m.With(Matrix4x4.CreateScale(0.9f, 1, 1), () =>
            m.Lathe([(0.45f, 0), (0.48f, 0.03f), (0.48f, 0.1f), (0.45f, 0.13f), (0.43f, 0.1f), (0.43f, 0.03f), (0.45f, 0)], metal, 40, true, 0.6f));
        // This gives 2 * grade + 1 points, three at grade 1 and eleven at grade 5, where the
        // outermost stand at 85 degrees and still face forward. The height falls 0.03 per step
        // from the centre and would drop below zero at step 9, so larger grades need another
        // slope.
        for (int i = -grade; i <= grade; i++)
        {
            float high = 0.26f - MathF.Abs(i) * 0.03f;
            m.At(0, 0, 0, () =>
            {
                m.With(Solids.Basis(new(0.43f, 0, 0.1f), Vector3.UnitY, Vector3.UnitZ, Vector3.UnitX),
                    () => m.Token([new(0, high), new(-0.055f, 0), new(0.055f, 0)], 0.05f, metal, 0.7f));
                m.Ball(new(0.45f, 0, 0.07f), new(0.035f), jewel, 10, 0.8f);
            }, i * 17);
        }
        m.Ball(new(0.46f, 0, 0.2f), new(0.05f, 0.07f, 0.09f), jewel, 14, 0.9f);
    }, 45);

    public static void Robe(Mesh m, Material cloth, Material trim, Material jewel) => m.At(0, 0, 0, () =>
    {
        m.With(Matrix4x4.CreateScale(0.7f, 1, 1), () =>
        {
            // Sixteen slanted limbs at 22.5 degrees close the skirt, and alternating tints read as
            // folds. An even count keeps the alternation unbroken all round.
            for (int i = 0; i < 16; i++)
                m.At(0, 0, 0, () => m.Limb(new(0.17f, 0, 0.42f), new(0.36f, 0, 0.02f), 0.07f, 0.085f, cloth, 10, 0.3f + i % 2 * 0.4f), i * 22.5f);
            m.Lathe([(0.22f, 0.36f), (0.3f, 0.7f), (0.26f, 0.84f), (0.13f, 0.92f)], cloth, 26, true, 0.55f);
            m.Lathe([(0.23f, 0.36f), (0.26f, 0.38f), (0.26f, 0.45f), (0.23f, 0.47f)], trim, 26);
            m.Lathe([(0.13f, 0.89f), (0.19f, 0.93f), (0.15f, 1)], trim, 20);
        });
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Limb(new(0, s * 0.25f, 0.78f), new(0.06f, s * 0.5f, 0.42f), 0.1f, 0.14f, cloth, 14, 0.5f);
            m.Ball(new(0.065f, s * 0.515f, 0.37f), new(0.15f, 0.15f, 0.06f), trim, 14, 0.6f);
        }
        m.Ball(new(0.21f, 0, 0.7f), new(0.04f, 0.07f, 0.08f), jewel, 14, 0.9f);
        m.Limb(new(0.2f, 0, 0.36f), new(0.26f, 0, 0.06f), 0.035f, 0.05f, trim, 8, 0.7f);
    }, 40);

    /// <summary>A ring of round section in the xy plane.</summary>
    public static void Torus(this Mesh m, float r, float thick, Material mat, float tint = 0.5f, int segs = 36)
    {
        // Gives the surface point and outward normal for step i round the ring and step j round
        // its section. The point is the centre circle plus the normal times thick, so thick is the
        // section's radius: Ring's 0.33 and 0.075 reach 0.405 from the middle.
        Vector3 D(int i, int j, out Vector3 n)
        {
            float a = i * MathF.Tau / segs, b = j * MathF.Tau / 12;
            n = new(MathF.Cos(a) * MathF.Cos(b), MathF.Sin(a) * MathF.Cos(b), MathF.Sin(b));
            return new Vector3(MathF.Cos(a), MathF.Sin(a), 0) * r + n * thick;
        }
        for (int i = 0; i < segs; i++)
            for (int j = 0; j < 12; j++)
            {
                // Steps i + 1 and j + 1 may pass the last index, and the periodic sine and cosine
                // bring them back to the start, which closes the ring without a modulo. Both
                // triangles share the diagonal a to c and are wound counterclockwise seen from
                // outside; swapping corners would turn the faces inwards.
                Vector3 a = D(i, j, out var na), b = D(i + 1, j, out var nb), c = D(i + 1, j + 1, out var nc), d = D(i, j + 1, out var nd);
                m.Smooth(a, b, c, na, nb, nc, mat, tint);
                m.Smooth(a, c, d, na, nc, nd, mat, tint);
            }
    }
}
