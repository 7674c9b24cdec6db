/*
 * Builds weapons and shields from simple solids into a mesh. Those with a shaft are modelled
 * upright along z and handed to Leaning, which poses them; shields lie flat in x and y and go
 * through Facing. Inside a weapon, Across lets a flat outline be written with y along the shaft,
 * so heights there match the z values used outside it. Grades and flags add or swap parts, while
 * the materials passed in tell pieces of the same build apart.
 */
namespace Bake;

/// <summary>Weapons. Metal, fittings and a jewel or cloth colour tell one piece from the next.</summary>
public static class Arms
{
    /// <summary>
    /// The width stretches the blade alone; grip, guard and pommel keep their size.
    /// </summary>
    public static void Sword(Mesh m, Material blade, Material guard, Material jewel, float width = 1) => m.Leaning(() =>
    {
        m.Limb(new(0, 0, -0.32f), new(0, 0, -0.04f), 0.045f, 0.04f, Palette.Leather, 12, 0.5f);
        // Four rings at steps of 0.07 are wider than the grip, so they stand out from the leather
        // as a binding.
        for (int i = 0; i < 4; i++) m.At(0, 0, -0.28f + i * 0.07f, () => m.Lathe([(0.045f, 0), (0.055f, 0.015f), (0.045f, 0.03f)], guard, 12));
        m.Ball(new(0, 0, -0.38f), new(0.075f), guard, 14);
        m.Across(() => m.Token([new(-0.26f, 0.06f), new(-0.24f, -0.03f), new(-0.08f, -0.05f), new(0.08f, -0.05f), new(0.24f, -0.03f), new(0.26f, 0.06f),
            new(0.07f, 0.05f), new(-0.07f, 0.05f)], 0.1f, guard, 0.6f));
        m.Ball(new(-0.05f, 0, 0), new(0.05f), jewel, 12, 0.9f);
        m.Across(() =>
        {
            // The tip has to be the first point, because Blade reads the top height from it.
            float w = 0.1f * width;
            Vector2[] edge = [new(0, 1.02f), new(-w, 0.86f), new(-w * 0.9f, 0.05f), new(w * 0.9f, 0.05f), new(w, 0.86f)];
            m.At(0, 0, 0, () => Blade(m, edge, blade));
        });
    });

    /// <summary>Both faces rise to a ridge along the middle.</summary>
    private static void Blade(Mesh m, Vector2[] edge, Material mat)
    {
        // The lowest point is searched for, but the top is taken from the first one, so an outline
        // must begin at its tip.
        float top = edge[0].Y, low = edge.Min(p => p.Y);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            for (int i = 0; i < edge.Length; i++)
            {
                Vector2 a = edge[i], b = edge[(i + 1) % edge.Length];
                // Moves an outline point to the middle line and lifts it to one face. The ridge
                // stops 0.12 short of the tip, so a tip at 1.02 meets it at 0.90, and the last
                // stretch slopes down to the point.
                Vector3 Ridge(Vector2 p) => new(0, Math.Clamp(p.Y, low, top - 0.12f), side * 0.035f);
                // The half left of the middle is given a brighter value than the right, which
                // makes the ridge readable. On the bottom edge both ridge points coincide, so that
                // quad shrinks to a flat sliver.
                m.Quad(new(a, 0), new(b, 0), Ridge(b), Ridge(a), mat, (a.X + b.X) < 0 ? 0.85f : 0.45f);
            }
    }

    public static void Axe(Mesh m, Material head, Material trim, bool twin = false) => m.Leaning(() =>
    {
        m.Limb(new(0, 0, -0.55f), new(0, 0, 0.5f), 0.05f, 0.042f, Palette.LightWood, 12, 0.5f);
        m.Lathe([(0.058f, -0.55f), (0.06f, -0.28f)], Palette.Leather, 12);
        // The sign s mirrors place and outline together. The inner edge ends up 0.02 from the
        // axis, inside the shaft, so no gap opens between head and wood.
        foreach (int s in twin ? (int[])[-1, 1] : [1])
            m.Across(() => m.At(s * 0.2f, 0.3f, 0, () =>
                m.Token([new(-s * 0.18f, 0.09f), new(s * 0.04f, 0.16f), new(s * 0.16f, 0.32f), new(s * 0.23f, 0.1f), new(s * 0.23f, -0.12f),
                    new(s * 0.15f, -0.32f), new(s * 0.02f, -0.14f), new(-s * 0.18f, -0.09f)], 0.09f, head, 0.65f, 0.2f)));
        // A single axe gets a short butt behind the shaft, in the place where a twin has its
        // second head.
        if (!twin)
            m.Across(() => m.At(-0.12f, 0.3f, 0, () =>
                m.Token([new(0.08f, 0.1f), new(-0.12f, 0.06f), new(-0.12f, -0.06f), new(0.08f, -0.1f)], 0.1f, head, 0.5f)));
        // The collar reaches from 0.17 to 0.43 and wraps the joint between head and shaft.
        m.At(0, 0, 0.3f, () => m.Lathe([(0.07f, -0.13f), (0.08f, -0.1f), (0.08f, 0.1f), (0.07f, 0.13f)], trim, 14));
        m.Ball(new(0, 0, 0.53f), new(0.06f), trim, 12);
    });

    /// <param name="grade">1 a studded club, 2 flanged, 3 a morning star, 4 winged, 5 crowned.</param>
    public static void Mace(Mesh m, Material head, Material trim, int grade = 2) => m.Leaning(() =>
    {
        // Grades 1 and 3 are built completely in this branch and leave early; the parts below
        // belong to the others.
        if (grade is 1 or 3)
        {
            // A club thickens toward its end; a morning star is all spikes.
            if (grade == 1) m.Limb(new(0, 0, -0.5f), new(0, 0, 0.42f), 0.05f, 0.17f, Palette.LightWood, 16, 0.5f);
            else { m.Limb(new(0, 0, -0.5f), new(0, 0, 0.3f), 0.05f, 0.045f, Palette.Wood, 12, 0.6f); m.Ball(new(0, 0, 0.42f), new(0.21f), head, 20, 0.5f); }
            for (int i = 0; i < 20; i++)
            {
                // Spreads twenty directions evenly over a sphere: z falls in equal steps from 0.95
                // to -0.95, the angle advances by 2.4 radians, and r keeps the direction at length
                // 1.
                float z = 1 - (i + 0.5f) / 10, a = i * 2.4f, r = MathF.Sqrt(1 - z * z);
                // On the club the studs are squeezed into a band between 0.11 and 0.49 up the
                // wood. On the morning star they start 0.18 from the middle of a ball of 0.21, so
                // their roots are buried.
                Vector3 d = new(MathF.Cos(a) * r, MathF.Sin(a) * r, z), from = grade == 1
                    ? new Vector3(d.X, d.Y, 0) * 0.15f + new Vector3(0, 0, 0.3f + z * 0.2f) : new Vector3(0, 0, 0.42f) + d * 0.18f;
                // Frame turns z along the direction, so the cone, modelled upright, points
                // outward.
                m.With(Solids.Frame(from, d), () => m.Lathe([(0.045f, 0), (0, grade == 1 ? 0.07f : 0.17f)], grade == 1 ? head : trim, 6, false, 0.8f));
            }
            m.Lathe([(0.06f, -0.5f), (0.06f, -0.25f)], Palette.Leather, 12);
            return;
        }
        // Wings come with grade 4 and stay for 5, which adds the crown; both are laid over the
        // flanged mace built below.
        if (grade > 3)
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                m.Across(() => m.At(0, 0.16f, 0, () => m.Token([new(s * 0.03f, 0.05f), new(s * 0.36f, 0.24f), new(s * 0.27f, 0.02f), new(s * 0.03f, -0.06f)],
                    0.06f, trim, 0.7f, 0.2f)));
        if (grade > 4)
            m.At(0, 0, 0.62f, () =>
            {
                m.Lathe([(0.09f, 0), (0.13f, 0.04f), (0.1f, 0.1f)], trim, 16);
                m.Lathe([(0, 0.08f), (0.09f, 0.17f), (0, 0.3f)], Palette.ClothRed with { Glow = 0.5f }, 6, false, 0.8f);
            });
        m.Limb(new(0, 0, -0.5f), new(0, 0, 0.3f), 0.05f, 0.045f, Palette.Wood, 12, 0.6f);
        m.Lathe([(0.06f, -0.5f), (0.06f, -0.25f)], Palette.Leather, 12);
        m.Ball(new(0, 0, -0.53f), new(0.07f), trim, 12);
        m.Ball(new(0, 0, 0.42f), new(0.17f), head, 16, 0.5f);
        // Basis stands the flat outline up, its y along the shaft, and the turn sets eight of them
        // around the head. They reach 0.27 from the axis, 0.1 beyond the ball.
        for (int i = 0; i < 8; i++) m.At(0, 0, 0.42f, () => m.With(Solids.Basis(default, Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitY), () =>
            m.At(0.15f, 0, 0, () => m.Token([new(0.12f, 0), new(0.02f, 0.17f), new(-0.1f, 0.2f), new(-0.1f, -0.2f), new(0.02f, -0.17f)], 0.05f, head, 0.75f))),
            i * 45);
        m.At(0, 0, 0.2f, () => m.Lathe([(0.06f, 0), (0.09f, 0.02f), (0.06f, 0.05f)], trim, 14));
    });

    /// <param name="grade">1 bare, 2 bound, 3 with tips that turn out again, 4 winged, 5 with a shining stone too.</param>
    public static void Bow(Mesh m, Material wood, Material trim, int grade = 1) => m.Leaning(() =>
    {
        // Point i of the bow, from -7 to 7 with the grip at 0. The square bends the limbs back;
        // from grade 3 the points beyond 5 swing out again, so the end rises from about -0.17 to
        // 0.05.
        Vector3 B(int i) => new(0, 0.3f - i * i * 0.0095f + (grade > 2 && Math.Abs(i) > 5 ? (Math.Abs(i) - 5) * 0.11f : 0), i * 0.095f);
        foreach (int i in grade > 1 ? (int[])[-5, -3, 3, 5] : []) m.Ball(B(i), new(0.062f), trim, 12, 0.7f);
        foreach (int s in grade > 3 ? (int[])[-1, 1] : [])
            for (int k = 0; k < 3; k++) m.Limb(B(s * (2 + k)), B(s * (2 + k)) + new Vector3(0, 0.17f, s * (0.1f + k * 0.05f)), 0.045f, 0.012f, trim, 10, 0.7f);
        if (grade > 4) m.Ball(B(0) + new Vector3(-0.05f, 0.05f, 0), new(0.1f), Palette.ClothRed with { Glow = 0.5f, Gloss = 1 }, 16, 0.8f);
        // Fourteen pieces share their end points and radii, thinning from 0.05 at the grip to
        // 0.029 at the tips.
        for (int i = -7; i < 7; i++) m.Limb(B(i), B(i + 1), 0.05f - MathF.Abs(i) * 0.003f, 0.05f - MathF.Abs(i + 1) * 0.003f, wood, 10, 0.6f);
        for (int i = -1; i <= 1; i++)
            m.Limb(B(i) - new Vector3(0, 0, 0.03f), B(i) + new Vector3(0, 0, 0.03f), 0.062f, 0.062f, i == 0 ? Palette.Leather : trim, 10);
        // The string is tied to the same end points, so it follows when the grade moves the tips.
        m.Beam(B(-7), B(7), 0.014f, Palette.ClothCream, 0.9f);
        m.With(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(-0.05f, 0.05f, 0), () => Shaft(m, 0.62f, trim));
    }, 0);

    /// <summary>An arrow along z, its point up.</summary>
    public static void Shaft(Mesh m, float half, Material feather)
    {
        // The wood ends at 0.85 of the half length, inside the point that starts at 0.8, so the
        // joint is hidden.
        m.Beam(new(0, 0, -half), new(0, 0, half * 0.85f), 0.03f, Palette.LightWood, 0.7f);
        m.At(0, 0, half * 0.8f, () => m.Lathe([(0.065f, 0), (0, 0.17f)], Palette.Iron, 4, false, 0.8f));
        for (int i = 0; i < 3; i++)
            m.At(0, 0, -half, () => m.Quad(new(0, 0, 0.02f), new(0.09f, 0, -0.04f), new(0.09f, 0, 0.16f), new(0, 0, 0.24f), feather, 0.8f), 30 + i * 120);
    }

    /// <param name="grade">The higher, the more there is around its crystal: a ring, a crescent, a sun.</param>
    public static void Staff(Mesh m, Material rod, Material crystal, int grade = 1) => m.Leaning(() =>
    {
        // The collar stays from grade 2 upward, but ring, crescent and sun replace one another,
        // since 3 and 4 are tested for equality.
        if (grade > 1) m.At(0, 0, 0.1f, () => m.Lathe([(0.05f, 0), (0.09f, 0.03f), (0.09f, 0.1f), (0.05f, 0.13f)], Palette.Gold, 16));
        if (grade == 3) m.Across(() => m.At(0, 0.56f, 0, () => m.Torus(0.25f, 0.035f, Palette.Gold)));
        if (grade == 4)
            for (int i = 0; i < 12; i++)
            {
                // The angle runs from -2.52 to 2.52, evenly about the lowest point, so the
                // crescent opens upward around the crystal. Thick swells from 0.012 at the horns
                // to 0.062 in the middle.
                Vector3 P(int k) { float a = -2.5f + k * 0.42f - 0.02f; return new(0, MathF.Sin(a) * 0.3f, 0.6f - MathF.Cos(a) * 0.3f); }
                float Thick(int k) => 0.012f + 0.05f * MathF.Sin(k * MathF.PI / 12);
                m.Limb(P(i), P(i + 1), Thick(i), Thick(i + 1), Palette.Gold, 10, 0.6f);
            }
        if (grade > 4) m.Across(() => m.At(0, 0.58f, -0.04f, () => m.Token(Stencils.Star(9, 0.4f, 0.22f), 0.06f, Palette.Gold, 0.7f, 0.2f)));
        // A piece starts where the one before ended, as both ends use the same remainders. The
        // small shifts in x and y make the rod look grown rather than turned.
        for (int i = 0; i < 6; i++)
            m.Limb(new(i % 2 * 0.015f, i % 3 * 0.012f, -0.7f + i * 0.18f), new((i + 1) % 2 * 0.015f, (i + 1) % 3 * 0.012f, -0.52f + i * 0.18f), 0.045f, 0.045f,
                rod, 10, 0.4f + i % 2 * 0.2f);
        // Four claws bend outward to 0.12 and back in to 0.07, and so close around the crystal,
        // which is 0.1 at its widest.
        for (int i = 0; i < 4; i++)
            m.At(0, 0, 0.36f, () =>
            {
                m.Limb(default, new(0.12f, 0, 0.1f), 0.035f, 0.03f, Palette.Gold, 10);
                m.Limb(new(0.12f, 0, 0.1f), new(0.07f, 0, 0.27f), 0.03f, 0.012f, Palette.Gold, 10);
            }, i * 90 + 45);
        m.At(0, 0, 0.42f, () => m.Lathe([(0, 0), (0.1f, 0.13f), (0.08f, 0.22f), (0, 0.36f)], crystal, 6, false, 0.7f));
    });

    public static void Shield(Mesh m, Material face, Material rim, Material charge, int device = 0) => m.Facing(() =>
    {
        m.Token(Stencils.Shield, 0.12f, rim, 0.6f, 0.1f);
        // The face is the same outline at 0.84, set forward, so the rest of the rim shows as a
        // border; the charge lies further forward still.
        m.At(0, 0, 0.05f, () => m.Token(Stencils.Shield.Scaled(0.84f), 0.08f, face, 0.55f, 0.2f, 0.05f));
        // Devices repeat after four, so 5 gives the diamond again.
        m.At(0, 0.02f, 0.12f,
            () => m.Token((device % 4) switch
            {
                0 => Stencils.Star(5, 0.2f, 0.09f),
                1 => Stencils.Diamond.Scaled(0.42f),
                2 => Stencils.Flame.Scaled(0.42f),
                _ => Stencils.Leaf.Scaled(0.45f)
            }, 0.07f, charge, 0.7f, 0.3f));
        foreach (var p in (ReadOnlySpan<Vector2>)[new(-0.35f, 0.36f), new(0.35f, 0.36f), new(0, -0.46f)]) m.Ball(new(p, 0.07f), new(0.032f), charge, 10, 0.8f);
    });

    public static void Round(Mesh m, Material face, Material rim) => m.Facing(() =>
    {
        m.Lathe([(0, -0.02f), (0.5f, -0.02f), (0.52f, 0.03f), (0.46f, 0.07f), (0.43f, 0.04f)], rim, 32, true, 0.6f);
        // The face begins at radius 0.44, just outside the rim's inner end at 0.43, and the boss
        // starts at 0.15, outside the face's end at 0.13. These overlaps keep the three turned
        // parts from showing gaps.
        m.Lathe([(0.44f, 0.04f), (0.3f, 0.1f), (0.13f, 0.13f)], face, 32, true, 0.55f);
        m.Lathe([(0.15f, 0.11f), (0.13f, 0.19f), (0, 0.24f)], rim, 20, true, 0.7f);
        for (int i = 0; i < 8; i++) m.At(0, 0, 0, () => m.Ball(new(0.48f, 0, 0.06f), new(0.024f), rim, 8, 0.9f), i * 45 + 22);
    }, 22, -14);
}
