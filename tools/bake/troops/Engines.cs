/*
 * Draws one siege engine, chosen by tier, in the pose given by roll and step. The engines face +x,
 * and all but the fortress share a timber bed; the wheels are common to all. Each attack step maps
 * to a fixed angle or offset instead of being worked out from the step before, so steps can be
 * drawn in any order. Whether a missile is still loaded is a separate test on step, which has to
 * agree with the arm's pose.
 */
namespace Bake;

/// <summary>Siege engines of the five tiers: ram, ballista, catapult, trebuchet and a tower that shoots.</summary>
public static class Engines
{
    /// <param name="roll">Turns of the wheels.</param>
    /// <param name="step">Attack steps 0 to 4; -1 when it only rolls.</param>
    public static void Draw(Mesh m, int tier, float roll, int step)
    {
        // Tier 3 has no case of its own: it reaches the catapult through default, as does any tier
        // outside 1 to 5. The titan gets no step, so its pose is the same throughout an attack.
        switch (tier)
        {
            case 1: Ram(m, roll, step); break;
            case 2: Ballista(m, roll, step); break;
            case 4: Trebuchet(m, roll, step); break;
            case 5: Titan(m, roll); break;
            default: Catapult(m, roll, step); break;
        }
    }

    private static void Wheels(Mesh m, float roll, float x, float y, float r = 0.135f, Material? rim = null)
    {
        // Read the matrices from left to right: spin about the axle, stand the wheel up, then move
        // it out with its centre at height r so that it touches the ground. One unit of roll is a
        // quarter turn, after which the crossed spokes look the same, so 0 to 1 makes a seamless
        // loop. A growing roll carries the front of the wheel down, as when driving towards +x.
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            foreach (int e in (ReadOnlySpan<int>)[-1, 1])
                m.With(Matrix4x4.CreateRotationZ(-roll * MathF.PI / 2) * Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(e * x, s * y, r),
                () =>
                {
                    // The profile returns to its first point, which closes the rim into a ring.
                    // The spokes reach 0.8 r and so end inside it.
                    m.At(0, 0, -0.03f, () => m.Lathe([(r * 0.7f, 0), (r, 0), (r, 0.06f), (r * 0.7f, 0.06f), (r * 0.7f, 0)], rim ?? Palette.Iron, 18));
                    m.Box(default, new(r * 1.6f, 0.04f, 0.04f), Palette.Wood, 0.005f, 0.8f);
                    m.Box(default, new(0.04f, r * 1.6f, 0.04f), Palette.Wood, 0.005f, 0.8f);
                    m.Ball(default, new(0.04f, 0.04f, 0.05f), Palette.Gold, 8);
                });
    }

    private static void Bed(Mesh m, float half, float y, float z)
    {
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Beam(new(-half, s * y, z), new(half, s * y, z), 0.075f, Palette.LightWood, 0.6f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.Beam(new(s * half * 0.8f, -y - 0.03f, z), new(s * half * 0.8f, y + 0.03f, z), 0.07f, Palette.Wood, 0.6f);
    }

    private static void Catapult(Mesh m, float roll, int step)
    {
        // Angles in radians; larger ones raise the arm, which points to -x. Step 1 dips below
        // rest, 2 swings up, 3 is nearly upright and 4 is falling back. Any other step, such as
        // -1, holds it at 0.1.
        float arm = step switch { 0 => 0, 1 => -0.18f, 2 => 0.8f, 3 => 1.5f, 4 => 0.75f, _ => 0.1f };
        Bed(m, 0.38f, 0.17f, 0.17f);
        Wheels(m, roll, 0.26f, 0.25f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Beam(new(-0.12f, s * 0.17f, 0.17f), new(0.08f, s * 0.15f, 0.52f), 0.06f, Palette.LightWood, 0.7f);
            m.Beam(new(0.28f, s * 0.17f, 0.17f), new(0.08f, s * 0.15f, 0.52f), 0.06f, Palette.LightWood, 0.5f);
        }
        m.Beam(new(0.08f, -0.2f, 0.5f), new(0.08f, 0.2f, 0.5f), 0.07f, Palette.Wood, 0.6f);
        // Turning comes before moving, so the arm swings about its own foot at (0.04, 0, 0.3).
        m.With(Matrix4x4.CreateRotationY(arm) * Matrix4x4.CreateTranslation(0.04f, 0, 0.3f), () =>
        {
            m.Beam(default, new(-0.46f, 0, 0.1f), 0.055f, Palette.LightWood, 0.8f);
            m.Ball(new(-0.48f, 0, 0.11f), new(0.095f, 0.095f, 0.05f), Palette.Leather, 10);
            // The stone stays in the cup through step 2 and is gone from step 3, when the arm is
            // upright. At -1 it is loaded as well.
            if (step < 3) m.Boulder(new(-0.48f, 0, 0.18f), new(0.08f), Palette.Rock, 8, 0.2f);
        });
        m.Limb(new(0.1f, -0.03f, 0.22f), new(0.1f, 0.03f, 0.22f), 0.07f, 0.07f, Palette.ClothCream, 8);
    }

    private static void Ram(Mesh m, float roll, int step)
    {
        Bed(m, 0.4f, 0.19f, 0.17f);
        Wheels(m, roll, 0.26f, 0.26f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            foreach (int e in (ReadOnlySpan<int>)[-1, 1])
                m.Beam(new(e * 0.33f, s * 0.18f, 0.18f), new(e * 0.33f, s * 0.14f, 0.6f), 0.05f, Palette.LightWood, 0.6f);
        // Steps 2 and 3 are the blow. Log and iron head both add push and so move as one, while
        // frame and roof stay put.
        float push = step is 2 or 3 ? 0.14f : 0;
        m.Limb(new(-0.35f + push, 0, 0.34f), new(0.42f + push, 0, 0.34f), 0.08f, 0.09f, Palette.Wood, 12, 0.6f);
        m.With(Solids.Frame(new(0.46f + push, 0, 0.34f), Vector3.UnitX),
            () => m.Lathe([(0.1f, -0.04f), (0.12f, 0), (0.08f, 0.1f), (0, 0.14f)], Palette.Iron, 14));
        // Seven strips per slope, each 0.12 wide on a pitch of 0.126, alternate in material and
        // leave a hairline gap.
        for (int i = 0; i < 7; i++)
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                m.Quad(new(-0.44f + i * 0.126f, 0, 0.78f), new(-0.32f + i * 0.126f, 0, 0.78f), new(-0.32f + i * 0.126f, s * 0.27f, 0.54f),
                    new(-0.44f + i * 0.126f, s * 0.27f, 0.54f), i % 2 == 0 ? Palette.Thatch : Palette.LightWood, 0.5f);
    }

    private static void Ballista(Mesh m, float roll, int step)
    {
        Bed(m, 0.3f, 0.15f, 0.17f);
        Wheels(m, roll, 0.2f, 0.23f);
        m.Beam(new(0, 0, 0.18f), new(0, 0, 0.42f), 0.1f, Palette.Wood, 0.6f);
        m.Beam(new(-0.42f, 0, 0.42f), new(0.4f, 0, 0.52f), 0.08f, Palette.LightWood, 0.7f);
        // The string is drawn back at steps 0 and 1 only. Its middle goes from x = -0.05 to -0.30,
        // and the bow's tips follow by a fifth of that, from 0.14 to 0.09.
        float pull = step is 0 or 1 ? -0.25f : 0;
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Limb(new(0.28f, s * 0.05f, 0.51f), new(0.14f + pull * 0.2f, s * 0.42f, 0.5f), 0.045f, 0.025f, Palette.Iron, 10, 0.7f);
            // Starts from the same expression as the limb's tip, so string and bow stay joined.
            m.Beam(new(0.14f + pull * 0.2f, s * 0.42f, 0.5f), new(-0.05f + pull, 0, 0.49f), 0.014f, Palette.ClothCream);
        }
        // The bolt shows until step 2, and also at -1, where the string is slack. Its direction
        // has a slope of 0.12, close to the stock's 0.1 / 0.82.
        if (step < 2) m.With(Solids.Frame(new(0.1f + pull * 0.5f, 0, 0.53f), new(1, 0, 0.12f)), () => Arms.Shaft(m, 0.4f, Palette.ClothRed));
    }

    private static void Trebuchet(Mesh m, float roll, int step)
    {
        float arm = step switch { 2 => 0.7f, 3 => 1.6f, 4 => 1, _ => 0 };
        Bed(m, 0.42f, 0.2f, 0.15f);
        Wheels(m, roll, 0.3f, 0.28f, 0.12f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            foreach (int e in (ReadOnlySpan<int>)[-1, 1]) m.Beam(new(e * 0.3f, s * 0.2f, 0.16f), new(0.05f, s * 0.14f, 0.78f), 0.065f, Palette.LightWood, 0.6f);
        m.Beam(new(0.05f, -0.18f, 0.76f), new(0.05f, 0.18f, 0.76f), 0.07f, Palette.Iron, 0.6f);
        // The offset of -0.75 is the resting tilt: at arm = 0 the long end hangs at about 0.76 -
        // 0.72 * sin(0.75) = 0.27.
        m.With(Matrix4x4.CreateRotationY(arm - 0.75f) * Matrix4x4.CreateTranslation(0.05f, 0, 0.76f), () =>
        {
            m.Beam(new(0.22f, 0, 0), new(-0.72f, 0, 0), 0.06f, Palette.Wood, 0.8f);
            if (step < 3) m.Boulder(new(-0.74f, 0, -0.09f), new(0.085f), Palette.Rock, 8, 0.2f);
        });
        // Drawn outside the turned frame so that the weight stays level while the beam swings. Its
        // centre repeats the beam's turn by hand and hangs 0.14 below the short end, so the pivot,
        // the 0.22 and the 0.75 have to change in both places.
        m.Box(new(0.05f + 0.22f * MathF.Cos(arm - 0.75f), 0, 0.62f - 0.22f * MathF.Sin(arm - 0.75f)), new(0.22f, 0.22f, 0.2f), Palette.DarkStone, 0.02f, 0.6f);
    }

    /// <summary>A walking fortress with a giant's face and a cannon of crystal.</summary>
    private static void Titan(Mesh m, float roll)
    {
        Wheels(m, roll, 0.28f, 0.32f, 0.16f, Palette.Gold);
        m.Block(0, 0, 0.14f, 0.72f, 0.52f, 0.16f, Palette.Iron, 0.03f, 0.5f);
        m.Block(-0.02f, 0, 0.3f, 0.56f, 0.46f, 0.34f, Palette.Wood, 0.03f, 0.6f);
        for (int i = 0; i < 3; i++) m.Block(-0.02f, 0, 0.34f + i * 0.11f, 0.6f, 0.5f, 0.03f, Palette.Gold, 0.008f, 0.6f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Ball(new(0.27f, s * 0.11f, 0.53f), new(0.03f, 0.06f, 0.05f), Palette.Magic, 12, 0.9f);
        // After the muzzle at 0.3 the profile turns back inside to 0.15, which makes a hollow
        // bore.
        m.With(Solids.Frame(new(0.24f, 0, 0.4f), Vector3.UnitX),
            () => m.Lathe([(0.09f, 0), (0.08f, 0.2f), (0.11f, 0.24f), (0.11f, 0.3f), (0.06f, 0.3f), (0.05f, 0.15f)], Palette.Gold, 18));
        // Sits in the bore, with its front at 0.555 just past the muzzle at 0.24 + 0.3 = 0.54.
        m.Ball(new(0.5f, 0, 0.4f), new(0.055f), Palette.Magic, 12, 0.9f);
        for (int i = 0; i < 4; i++) m.At(0, 0, 0.64f, () => m.Block(0.22f, 0.15f, 0, 0.13f, 0.13f, 0.12f, Palette.Iron, 0.02f, 0.7f), i * 90);
        m.At(-0.02f, 0, 0.64f, () => m.Lathe([(0.16f, 0), (0.16f, 0.12f), (0.2f, 0.13f), (0, 0.38f)], Palette.RoofRed, 12, false, 0.6f));
        m.Flag(-0.02f, 0, 0.98f, 0.2f, 0.12f, Palette.ClothBlue);
    }
}
