/*
 * Draws symbols as thick plates stacked toward the viewer. Most methods wrap their shapes in
 * Facing, where y is up and z comes forward, and so stand alone as pictures. Info, Exclamation and
 * Dots do not: they are small enough to lie on a Medallion, which calls its sign callback inside
 * its own Facing. Because parts hide one another by depth, the z offsets matter as much as the
 * outlines.
 */
namespace Bake;

/// <summary>Symbols cut from thick coloured plate: hearts, stars, arrows, flames, ranks.</summary>
public static class Signs
{
    private static readonly Material Ivory = Palette.ClothCream;

    /// <summary>A sign with a rim in a second material.</summary>
    public static void Plated(Mesh m, Vector2[] cut, Material face, Material rim, float turn = -14) => m.Facing(() =>
    {
        m.Token(cut, 0.16f, rim, 0.55f, 0.08f);
        m.At(0, 0, 0.08f, () => m.Token(cut.Scaled(0.78f), 0.1f, face, 0.6f, 0.3f, 0.04f));
    }, turn);

    public static void Solid(Mesh m, Vector2[] cut, Material face, float swell = 0.08f, float turn = -14, float roll = 0) =>
        m.Facing(() => m.Token(cut, 0.2f, face, 0.6f, 0.16f, swell), turn, -10, roll);

    public static void Heart(Mesh m, Material mat) => m.Facing(() =>
    {
        for (int s = 0; s < 2; s++) m.At(0, 0, 0, () => m.Token(Stencils.Heart, 0.22f, mat, 0.6f, 0.3f, 0.1f));
        // A flat white oval at the upper left, in front of the plate, serves as the gleam.
        m.Ball(new(-0.2f, 0.2f, 0.2f), new(0.07f, 0.05f, 0.02f), Palette.Snow, 10, 1);
    }, -16);

    public static void Bolt(Mesh m, Material mat) => m.Facing(() =>
        m.Token([new(0.13f, 0.56f), new(-0.3f, -0.08f), new(-0.05f, -0.08f), new(-0.16f, -0.56f), new(0.3f, 0.12f), new(0.06f, 0.12f), new(0.28f, 0.56f)],
            0.18f, mat, 0.65f, 0.22f, 0.04f), -16);

    /// <summary>
    /// Three flames at scales 1, 0.68 and 0.36. Each smaller one is moved forward, or the larger
    /// would hide it, and downward, so that the bright core stays near the base.
    /// </summary>
    public static void Flame(Mesh m) => m.Facing(() =>
    {
        m.Token(Stencils.Flame, 0.14f, new Material("#8c1c1c", "#e0492c", "#ff8a3c") { Glow = 0.4f }, 0.6f, 0.25f, 0.05f);
        m.At(0.01f, -0.1f, 0.09f, () => m.Token(Stencils.Flame.Scaled(0.68f), 0.1f,
            new Material("#c25a14", "#f5962c", "#ffd45a") { Glow = 0.6f }, 0.7f, 0.25f, 0.04f));
        m.At(0.01f, -0.19f, 0.16f, () => m.Token(Stencils.Flame.Scaled(0.36f), 0.08f, Palette.Window, 0.9f, 0.25f, 0.03f));
    });

    public static void Swords(Mesh m, Material blade, Material guard) => m.Facing(() =>
    {
        // One upright sword is drawn twice, rolled 42 degrees to either side. The copies lie 0.1
        // apart in z, more than the 0.07 of a blade, so one passes in front of the other.
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.At(0, 0, s * 0.05f, () =>
            {
                m.Token([new(0, 0.62f), new(-0.07f, 0.48f), new(-0.07f, -0.28f), new(0.07f, -0.28f), new(0.07f, 0.48f)], 0.07f, blade, 0.75f, 0.4f, 0.02f);
                m.Box(new(0, -0.3f, 0), new(0.36f, 0.08f, 0.1f), guard, 0.025f, 0.6f);
                m.Limb(new(0, -0.34f, 0), new(0, -0.52f, 0), 0.042f, 0.042f, Palette.Leather, 10, 0.6f);
                m.Ball(new(0, -0.57f, 0), new(0.065f), guard, 12, 0.8f);
            }, s * 42);
    }, -8);

    public static void Eye(Mesh m) => m.Facing(() =>
    {
        // Each ball reaches a little further forward than the last: white to 0.12, iris to 0.16,
        // pupil to 0.18 and gleam to 0.185. A change to one depth can bury the next.
        m.Ball(default, new(0.5f, 0.3f, 0.12f), Ivory, 28, 0.8f);
        m.Ball(new(0, 0, 0.08f), new(0.19f, 0.19f, 0.08f), Palette.ClothBlue with { Gloss = 1 }, 22, 0.8f);
        m.Ball(new(0, 0, 0.12f), new(0.09f, 0.09f, 0.06f), Palette.DarkGap, 16, 0);
        m.Ball(new(-0.06f, 0.07f, 0.17f), new(0.035f, 0.035f, 0.015f), Palette.Snow, 8, 1);
        for (int i = 0; i < 16; i++)
        {
            // Sixteen steps cover half a turn and s mirrors them below, so 32 short pieces close
            // the ellipse. It runs 0.02 outside the white of the eye.
            float a = i * MathF.PI / 16, b = a + MathF.PI / 16;
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                m.Limb(new(MathF.Cos(a) * 0.52f, s * MathF.Sin(a) * 0.32f, 0.04f), new(MathF.Cos(b) * 0.52f, s * MathF.Sin(b) * 0.32f, 0.04f), 0.045f,
                    0.045f, Palette.Gold, 10, 0.6f);
        }
    });

    public static void Gears(Mesh m, Material a, Material b) => m.Facing(() =>
    {
        // The hub is a raised collar whose outline dips back to -0.02 in the middle, which reads
        // as a hole.
        void One(float x, float y, float r, Material mat, float turn) => m.At(x, y, 0, () =>
        {
            m.Token(Stencils.Gear(8, r, r * 0.78f), 0.14f, mat, 0.6f, 0.1f);
            m.At(0, 0, 0.07f, () => m.Lathe([(r * 0.48f, 0), (r * 0.42f, 0.05f), (r * 0.2f, 0.05f), (r * 0.18f, -0.02f), (0, -0.02f)], mat, 22, true, 0.35f));
        }, turn);
        One(-0.14f, 0.1f, 0.36f, a, 0);
        // The centres are about 0.54 apart, less than the radii's sum of 0.61, so the teeth reach
        // into each other. The turn of 14 sets this gear's teeth off from the first.
        One(0.3f, -0.22f, 0.25f, b, 14);
    });

    /// <summary>An upright letter or stroke sign on a round plate.</summary>
    public static void Medallion(Mesh m, Material face, Material rim, Action<Mesh> sign) => m.Facing(() =>
    {
        // The rim's outline closes the back and ends at radius 0.41, open in front. The face
        // starts at 0.42, so the two overlap without a slit.
        m.Lathe([(0, -0.06f), (0.48f, -0.06f), (0.52f, 0), (0.49f, 0.07f), (0.43f, 0.08f), (0.41f, 0.04f)], rim, 40, true, 0.6f);
        m.Lathe([(0.42f, 0.04f), (0.3f, 0.07f), (0, 0.08f)], face, 40, true, 0.6f);
        // Lies just above the face's highest point of 0.08. A sign should stay within a radius of
        // about 0.4 to keep off the rim.
        m.At(0, 0, 0.1f, () => sign(m));
    }, 0, 0);

    public static void Info(Mesh m)
    {
        m.Token(Stencils.Rounded(0.13f, 0.34f, 0.05f), 0.07f, Ivory, 0.8f, 0.2f);
        m.Ball(new(0, 0.27f, 0), new(0.085f, 0.085f, 0.04f), Ivory, 16, 0.9f);
    }

    public static void Exclamation(Mesh m)
    {
        // The bar ends at y = -0.1 and the dot's top is at -0.165, which leaves a clear gap
        // between them.
        m.At(0, 0.08f, 0, () => m.Token([new(0.09f, 0.23f), new(-0.09f, 0.23f), new(-0.05f, -0.18f), new(0.05f, -0.18f)], 0.07f, Ivory, 0.8f, 0.2f));
        m.Ball(new(0, -0.24f, 0), new(0.075f, 0.075f, 0.04f), Ivory, 16, 0.9f);
    }

    public static void Dots(Mesh m) { for (int i = -1; i <= 1; i++) m.Ball(new(i * 0.24f, 0, 0), new(0.085f, 0.085f, 0.05f), Ivory, 16, 0.9f); }
}
