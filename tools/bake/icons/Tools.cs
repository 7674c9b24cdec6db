/*
 * Models tools, instruments and vessels out of simple solids added to the Mesh handed in;
 * materials come in as parameters where one shape serves several items. The frame decides what the
 * coordinates mean. In Leaning, z runs along the thing, and Across turns that frame so that flat
 * parts can be drawn with y along it. In Facing, x and y span the picture and z comes toward the
 * viewer, while Hourglass, Drum, Tent, Cup and Crown stand upright on z = 0. Parts overlap
 * slightly where they join, so moving one end can open a gap.
 */
namespace Bake;

/// <summary>Tools, instruments and other small things of daily use.</summary>
public static class Tools
{
    public static void Hammer(Mesh m, Material head, Material trim) => m.Leaning(() =>
    {
        m.Limb(new(0, 0, -0.5f), new(0, 0, 0.45f), 0.055f, 0.045f, Palette.LightWood, 12, 0.6f);
        // The head spans z from 0.29 to 0.55, so the handle's end at 0.45 is hidden inside it.
        m.Box(new(0, 0, 0.42f), new(0.26f, 0.54f, 0.26f), head, 0.045f, 0.6f);
        m.Box(new(0, 0, 0.42f), new(0.29f, 0.1f, 0.29f), trim, 0.02f);
        // The grip is 0.01 wider than the thickest part of the handle and so lies around it.
        m.Lathe([(0.065f, -0.5f), (0.065f, -0.22f)], Palette.Leather, 12);
    }, 35);

    public static void Pick(Mesh m, Material head) => m.Leaning(() =>
    {
        m.Limb(new(0, 0, -0.55f), new(0, 0, 0.5f), 0.05f, 0.045f, Palette.LightWood, 12, 0.6f);
        // A parabola: the middle is at z = 0.42 and both tips, 0.52 to the side, hang down to
        // 0.22.
        Vector3 P(float u) => new(0, u * 0.52f, 0.42f - u * u * 0.2f);
        // Neighbouring pieces compute the same radius for their shared end, so the head tapers
        // without steps, from 0.087 in the middle to 0.0245 at the tips.
        for (int i = -5; i < 5; i++)
            m.Limb(P(i / 5f), P((i + 1) / 5f), 0.075f * (1 - MathF.Abs(i) / 6f) + 0.012f, 0.075f * (1 - MathF.Abs(i + 1) / 6f) + 0.012f, head, 10, 0.65f);
        m.Box(new(0, 0, 0.42f), new(0.16f, 0.16f, 0.18f), head, 0.03f, 0.4f);
    }, 20);

    public static void Saw(Mesh m, Material steel) => m.Facing(() =>
    {
        var pts = new List<Vector2> { new(0.52f, 0.1f), new(-0.45f, 0.16f), new(-0.45f, -0.02f) };
        // Each pass adds a tooth's tip at y = -0.12 and the notch after it at -0.04. They run left
        // to right, which carries on the outline from the lower left corner and leads back to the
        // first point.
        for (int i = 0; i < 10; i++) { pts.Add(new(-0.42f + i * 0.094f, -0.12f)); pts.Add(new(-0.37f + i * 0.094f, -0.04f)); }
        m.Token([.. pts], 0.05f, steel, 0.7f, 0.04f);
        // The ring begins at x = 0.41 and so covers the blade's end at 0.52.
        m.At(0.62f, 0.02f, 0, () => m.Torus(0.15f, 0.06f, Palette.Wood, 0.6f, 20));
    }, -12, -10, 32);

    public static void Hourglass(Mesh m, Material sand, Material frame)
    {
        foreach (float z in (ReadOnlySpan<float>)[0, 0.86f])
            m.At(0, 0, z, () => m.Lathe([(0, 0), (0.33f, 0), (0.35f, 0.03f), (0.33f, 0.1f), (0, 0.1f)], frame, 26, true, 0.55f));
        // The glass narrows from 0.24 to a neck of 0.05 at z = 0.48, halfway between the two
        // plates.
        m.Lathe([(0.24f, 0.1f), (0.24f, 0.28f), (0.05f, 0.48f), (0.24f, 0.68f), (0.24f, 0.86f)],
            Palette.Magic with { Glow = 0.35f, Gloss = 1 }, 24, true, 0.8f);
        // Three posts 120 degrees apart; each starts and ends inside the plates.
        for (int i = 0; i < 3; i++) m.At(0, 0, 0, () => m.Beam(new(0.3f, 0, 0.08f), new(0.3f, 0, 0.88f), 0.055f, frame, 0.7f), 105 + i * 120);
        // At 0.245 the sand is a little wider than the glass at 0.24, so the glass does not cover
        // it.
        m.Lathe([(0.245f, 0.1f), (0.245f, 0.22f), (0.1f, 0.36f)], sand, 24, true, 0.8f);
        m.Lathe([(0.17f, 0.6f), (0.245f, 0.69f), (0.245f, 0.74f)], sand, 24, true, 0.8f);
    }

    public static void Clock(Mesh m) => m.Facing(() =>
    {
        m.Lathe([(0, -0.08f), (0.46f, -0.08f), (0.5f, -0.02f), (0.48f, 0.06f), (0.42f, 0.07f), (0.4f, 0.02f)], Palette.Gold, 40, true, 0.6f);
        // The dial reaches 0.41, past the rim's inner edge at 0.4, so no gap shows between them.
        m.Lathe([(0.41f, 0.02f), (0, 0.03f)], Palette.ClothCream, 40, true, 0.9f);
        // Twelve marks at 30 degrees each; every third one is twice as long.
        for (int i = 0; i < 12; i++)
            m.At(0, 0, 0, () => m.Box(new(0.33f, 0, 0.035f), new(i % 3 == 0 ? 0.1f : 0.05f, 0.035f, 0.02f), Palette.Leather, 0), i * 30);
        // The long hand points straight up and the short one to the lower right, close to four
        // o'clock.
        m.Limb(new(0, 0, 0.06f), new(0, 0.27f, 0.06f), 0.035f, 0.02f, Palette.DarkGap, 8, 0.8f);
        m.Limb(new(0, 0, 0.06f), new(0.18f, -0.09f, 0.06f), 0.038f, 0.025f, Palette.DarkGap, 8, 0.8f);
        m.Ball(new(0, 0, 0.07f), new(0.05f), Palette.ClothRed, 12, 0.8f);
    }, 14);

    public static void Lock(Mesh m) => m.Facing(() =>
    {
        m.Token(Stencils.Rounded(0.68f, 0.56f, 0.1f), 0.22f, Palette.Gold, 0.55f, 0.1f);
        m.At(0, 0.26f, 0, () =>
        {
            for (int i = 0; i < 12; i++)
            {
                // Twelve chords of 15 degrees make the upper half circle of the shackle.
                float a = i * MathF.PI / 12, b = a + MathF.PI / 12;
                m.Limb(new(MathF.Cos(a) * 0.2f, 0.1f + MathF.Sin(a) * 0.2f, 0), new(MathF.Cos(b) * 0.2f, 0.1f + MathF.Sin(b) * 0.2f, 0), 0.06f,
                    0.06f, Palette.Iron, 12, 0.6f);
            }
            // The legs go down to y = 0.21, while the body's top is at 0.28, so they end inside
            // it.
            foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Limb(new(s * 0.2f, -0.05f, 0), new(s * 0.2f, 0.1f, 0), 0.06f, 0.06f, Palette.Iron, 12, 0.6f);
        });
        m.Ball(new(0, 0.04f, 0.11f), new(0.075f, 0.075f, 0.02f), Palette.DarkGap, 14, 0);
        // At a thickness of 0.25 the slot's face lies at 0.125, just in front of the body's at
        // 0.11. With bevel 0 the face keeps the full outline.
        m.Token([new(0.03f, 0.04f), new(-0.03f, 0.04f), new(-0.055f, -0.14f), new(0.055f, -0.14f)], 0.25f, Palette.DarkGap, 0, 0);
    }, 16);

    /// <summary>The bars in front of a captive, apart where his face is.</summary>
    public static void Cage(Mesh m) => m.Facing(() =>
    {
        // The middle gap is 0.68 wide between the bars' centres, against 0.28 at the sides.
        foreach (float x in (ReadOnlySpan<float>)[-0.62f, -0.34f, 0.34f, 0.62f])
            m.Limb(new(x, -0.74f, 0), new(x, 0.74f, 0), 0.042f, 0.042f, Palette.Iron, 12, 0.6f);
        foreach (float y in (ReadOnlySpan<float>)[-0.62f, 0.62f])
            m.Limb(new(-0.74f, y, 0.04f), new(0.74f, y, 0.04f), 0.05f, 0.05f, Palette.DarkStone, 12, 0.5f);
    }, 0);

    public static void Key(Mesh m, Material metal, Material jewel) => m.Leaning(() =>
    {
        m.Across(() =>
        {
            // Across makes y run along the key, so -0.4 puts the ring at the lower end, where the
            // shank begins inside it.
            m.At(0, -0.4f, 0, () => m.Torus(0.17f, 0.055f, metal, 0.6f, 26));
            m.At(0, -0.4f, 0, () => m.Ball(default, new(0.08f, 0.08f, 0.05f), jewel, 14, 0.8f));
        });
        m.Limb(new(0, 0, -0.2f), new(0, 0, 0.55f), 0.05f, 0.045f, metal, 12, 0.5f);
        // The bits start at y = 0.02, inside the shank, and reach w further; the longer one is
        // nearer the tip.
        foreach (var (z, w) in (ReadOnlySpan<(float, float)>)[(0.5f, 0.2f), (0.37f, 0.15f)])
            m.Box(new(0, w / 2 + 0.02f, z), new(0.05f, w, 0.08f), metal, 0.012f, 0.7f);
    });

    public static void Lens(Mesh m) => m.Leaning(() => m.Across(() =>
    {
        m.At(0, 0.28f, 0, () =>
        {
            m.Torus(0.29f, 0.055f, Palette.Gold, 0.6f);
            m.Ball(default, new(0.28f, 0.28f, 0.05f), Palette.Magic with { Glow = 0.4f, Gloss = 1 }, 24, 0.7f);
        });
        // The handle's top at -0.06 just meets the lowest point of the ring at -0.065. Across is
        // still in force, so it runs along y.
        m.Limb(new(0, -0.06f, 0), new(0, -0.5f, 0), 0.055f, 0.075f, Palette.Wood, 12, 0.6f);
    }));

    public static void Compass(Mesh m) => m.Facing(() =>
    {
        m.Lathe([(0, -0.08f), (0.48f, -0.08f), (0.5f, 0), (0.46f, 0.06f), (0.4f, 0.02f)], Palette.Gold, 40, true, 0.6f);
        m.Lathe([(0.41f, 0.02f), (0, 0.03f)], Relief.Parchment, 40, true, 0.9f);
        // A bevel of 0.5 halves the face, so most of the star's rays are slopes that catch the
        // light differently.
        m.At(0, 0, 0.04f, () => m.Token(Stencils.Star(4, 0.36f, 0.09f), 0.03f, Palette.ClothBlue, 0.5f, 0.5f));
        m.At(0, 0, 0.07f, () =>
        {
            // Both halves of the needle have their base on y = 0. Token shrinks faces toward the
            // origin, so the bevel does not pull them apart there.
            m.Token([new(0, 0.33f), new(-0.075f, 0), new(0.075f, 0)], 0.04f, Palette.ClothRed, 0.8f);
            m.Token([new(0, -0.33f), new(-0.075f, 0), new(0.075f, 0)], 0.04f, Palette.Silver, 0.8f);
        }, 28);
        m.At(0, 0.54f, 0, () => m.Torus(0.07f, 0.025f, Palette.Gold, 0.6f, 16));
    }, 16, -20);

    public static void Horn(Mesh m, Material trim) => m.Facing(() =>
    {
        // The curve runs from the mouthpiece at (0.5, -0.34) to the bell at (-0.45, 0.38) and
        // steepens on the way.
        Vector3 P(float u) => new(0.5f - u * 0.95f, -0.34f + u * u * 0.72f, 0);
        for (int i = 0; i < 12; i++)
        {
            float u = i / 12f, v = (i + 1) / 12f;
            // The radius grows with the square of u, from 0.045 to 0.215, and each piece ends with
            // the radius the next begins with.
            m.Limb(P(u), P(v), 0.045f + u * u * 0.17f, 0.045f + v * v * 0.17f, Palette.ClothCream, 16, 0.45f + i % 2 * 0.12f);
        }
        // The difference of two near points on the curve gives its direction at the end, so the
        // rim sits square on the bell.
        m.With(Solids.Frame(P(1), P(1) - P(0.92f)), () =>
        {
            m.Lathe([(0.2f, -0.04f), (0.25f, 0.02f), (0.27f, 0.1f), (0.2f, 0.12f)], trim, 22, true, 0.6f);
            // The dark cone falls from the rim back into the bell and makes it look hollow.
            m.Lathe([(0.21f, 0.1f), (0, 0.02f)], Palette.DarkGap, 22);
        });
        // The points at 0.4 and 0.5 lie evenly about 0.45, so their difference gives the curve's
        // true direction there. The horn is about 0.08 thick at that place, and the ring swells to
        // 0.1.
        m.With(Solids.Frame(P(0.45f), P(0.5f) - P(0.4f)), () => m.Lathe([(0.075f, -0.04f), (0.1f, 0), (0.085f, 0.05f)], trim, 18));
        m.Ball(P(0), new(0.065f), trim, 12, 0.8f);
    });

    public static void Lute(Mesh m) => m.Facing(() => LuteBody(m), -18, -8, -40);

    /// <summary>Its strings toward z, its neck along y.</summary>
    public static void LuteBody(Mesh m)
    {
        m.Ball(new(0, -0.28f, -0.03f), new(0.33f, 0.38f, 0.16f), Palette.Leather, 26, 0.6f);
        // The disc becomes an oval of 0.31 by 0.36, slightly smaller than the body, whose edge
        // stays visible around it.
        m.At(0, -0.28f, 0.09f, () => m.Token([.. Stencils.Disc().Select(static p => new Vector2(p.X * 0.62f, p.Y * 0.72f))], 0.06f, Palette.LightWood,
            0.75f, 0.08f));
        m.At(0, -0.2f, 0.13f, () => m.Token(Stencils.Disc(0.095f), 0.02f, Palette.DarkGap, 0.5f));
        m.Box(new(0, 0.36f, 0.07f), new(0.1f, 0.66f, 0.09f), Palette.Wood, 0.02f, 0.6f);
        m.Box(new(0, -0.48f, 0.14f), new(0.26f, 0.05f, 0.04f), Palette.Wood, 0.01f, 0.5f);
        m.Box(new(0, 0.74f, 0.02f), new(0.15f, 0.2f, 0.08f), Palette.Leather, 0.02f, 0.7f);
        for (int i = 0; i < 3; i++)
        {
            float x = (i - 1) * 0.028f;
            // The strings lie 0.045 apart at the bridge and 0.028 at the head. At z = 0.17 they
            // rest on the bridge, whose top is at 0.16.
            m.Limb(new(x * 1.6f, -0.48f, 0.17f), new(x, 0.66f, 0.13f), 0.009f, 0.009f, Palette.Gold, 5, 0.9f);
            // Each pass also sets a pair of pegs, one on either side of the head and 0.06 above
            // the last pair.
            foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Ball(new(s * 0.1f, 0.68f + i * 0.06f, 0.02f), new(0.03f), Palette.Gold, 8, 0.8f);
        }
    }

    public static void Drum(Mesh m, Material cloth)
    {
        m.Lathe([(0.38f, 0.05f), (0.4f, 0.25f), (0.38f, 0.45f)], cloth, 28, true, 0.5f);
        foreach (float z in (ReadOnlySpan<float>)[0, 0.42f])
            m.At(0, 0, z, () => m.Lathe([(0.39f, 0), (0.43f, 0.02f), (0.43f, 0.07f), (0.39f, 0.09f)], Palette.Gold, 28));
        // The skin lies at 0.48, below the upper hoop's edge at 0.51, so the hoop frames it.
        m.Lathe([(0.4f, 0.48f), (0, 0.49f)], Palette.ClothCream, 28, true, 0.9f);
        // Each pass draws a V from one point on the lower hoop. Its arms spread about 16 degrees
        // to each side, just over half the step of 30, so neighbours meet at the top and form a
        // zigzag.
        for (int i = 0; i < 12; i++)
            m.At(0, 0, 0, () =>
            {
                m.Beam(new(0.41f, 0, 0.08f), new(0.39f, 0.11f, 0.43f), 0.022f, Palette.ClothCream, 0.9f);
                m.Beam(new(0.41f, 0, 0.08f), new(0.39f, -0.11f, 0.43f), 0.022f, Palette.ClothCream, 0.9f);
            }, i * 30);
        m.Limb(new(0.25f, -0.3f, 0.53f), new(-0.3f, 0.15f, 0.62f), 0.03f, 0.03f, Palette.Wood, 10, 0.7f);
        m.Ball(new(-0.32f, 0.17f, 0.62f), new(0.06f), Palette.Leather, 12, 0.8f);
    }

    public static void Banner(Mesh m, Material cloth, Vector2[] device) => m.Facing(() =>
    {
        m.Limb(new(-0.4f, -0.62f, 0), new(-0.4f, 0.58f, 0), 0.035f, 0.03f, Palette.Wood, 10, 0.7f);
        m.Ball(new(-0.4f, 0.63f, 0), new(0.055f), Palette.Gold, 12, 0.8f);
        const int n = 12;
        Vector3 P(int i, float v)
        {
            float u = i / (float)n;
            // The last column alone is pulled in, by 0.22 at half height and by nothing at top and
            // bottom, which cuts the swallowtail. An even number of rows is needed for a corner to
            // fall on the notch at v = 0.5.
            return new(-0.38f + u * (0.9f - (i == n ? 0.22f * (1 - MathF.Abs(v * 2 - 1)) : 0)),
                0.5f - v * 0.62f + 0.03f * MathF.Sin(u * 6), 0.07f * MathF.Sin(u * 7));
        }
        for (int i = 0; i < n; i++)
            for (int j = 0; j < 4; j++)
                m.Quad(P(i, j / 4f), P(i + 1, j / 4f), P(i + 1, (j + 1) / 4f), P(i, (j + 1) / 4f), cloth, 0.5f + 0.2f * MathF.Cos(i * 1.1f));
        // The cloth waves up to 0.07 toward the viewer, and the device's face at 0.105 stays in
        // front of it. Scaled makes a new array, so the outline passed in is not changed.
        m.At(0, 0.2f, 0.08f, () => m.Token(device.Scaled(0.36f), 0.05f, Palette.Gold, 0.8f, 0.2f));
    }, 12, -4);

    public static void Tent(Mesh m, Material cloth)
    {
        for (int i = 0; i < 12; i++)
            m.At(0, 0, 0, () =>
            {
                // Half of one side's 30 degrees, so each side spans the angles from -a to a and
                // meets its neighbours.
                float a = MathF.PI / 12, r = 0.5f;
                m.Quad(new(r * MathF.Cos(a), -r * MathF.Sin(a), 0), new(r * MathF.Cos(a), r * MathF.Sin(a), 0),
                    new(0.46f * MathF.Cos(a), 0.46f * MathF.Sin(a), 0.36f), new(0.46f * MathF.Cos(a), -0.46f * MathF.Sin(a), 0.36f),
                    i % 2 == 0 ? cloth : Palette.ClothCream, 0.6f);
                // The eaves lie further out and lower than the wall's top, 0.54 at 0.33 against
                // 0.46 at 0.36, so the roof hangs over the wall.
                m.Flat(new(0.54f * MathF.Cos(a), -0.54f * MathF.Sin(a), 0.33f), new(0.54f * MathF.Cos(a), 0.54f * MathF.Sin(a), 0.33f), new(0, 0, 0.92f),
                    i % 2 == 0 ? cloth : Palette.ClothCream, 0.6f);
            }, i * 30 + 15);
        // Side 1 is centred on 45 degrees, so the door sits in the middle of a cream side. The
        // wall's middle is 0.483 from the axis at the ground, and the door reaches 0.5 to stand
        // out from it.
        m.At(0, 0, 0, () => m.Plate([new(0.47f, -0.1f), new(0.5f, -0.1f), new(0.5f, 0.1f), new(0.47f, 0.1f)], 0.34f, Palette.DarkGap, 0.3f), 45);
        m.Flag(0, 0, 0.86f, 0.34f, 0.17f, cloth);
    }

    public static void Wheel(Mesh m, Material rim) => m.Facing(() =>
    {
        m.Torus(0.42f, 0.07f, rim, 0.6f, 40);
        m.Torus(0.42f, 0.075f, rim, 0.3f, 10);
        for (int i = 0; i < 8; i++)
            m.At(0, 0, 0, () => m.Limb(new(0.05f, 0, 0), new(0.42f, 0, 0), 0.035f, 0.03f, Palette.LightWood, 10, 0.5f + i % 2 * 0.3f), i * 45);
        m.Ball(default, new(0.12f, 0.12f, 0.1f), Palette.Gold, 18, 0.8f);
    }, 28);

    public static void Cup(Mesh m, Material metal)
    {
        // The profile climbs the outside from foot to lip and then goes down the inside to the
        // axis at 0.5, which leaves the bowl hollow.
        m.Lathe([(0, 0), (0.24f, 0), (0.26f, 0.05f), (0.1f, 0.12f), (0.06f, 0.26f), (0.1f, 0.34f), (0.28f, 0.46f), (0.34f, 0.66f), (0.36f, 0.86f),
            (0.31f, 0.86f), (0.28f, 0.62f), (0, 0.5f)], metal, 30, true, 0.6f);
        m.At(0, 0, 0, () =>
        {
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                m.With(Solids.Basis(new(0, s * 0.36f, 0.65f), Vector3.UnitY, Vector3.UnitZ, Vector3.UnitX), () => m.Torus(0.14f, 0.04f, metal, 0.7f, 22));
        }, 45);
        // Under the same turn of 45 degrees the star sits on x and the handles on y, so it lies
        // midway between them and faces outward.
        m.At(0, 0, 0, () => m.With(Solids.Basis(new(0.35f, 0, 0.68f), Vector3.UnitY, Vector3.UnitZ, Vector3.UnitX),
            () => m.Token(Stencils.Star(5, 0.13f, 0.06f), 0.06f, Palette.ClothRed, 0.8f, 0.25f)), 45);
    }

    public static void Crown(Mesh m, Material metal, Material lining)
    {
        m.Lathe([(0.36f, 0), (0.39f, 0.03f), (0.37f, 0.16f), (0.4f, 0.2f)], metal, 32, true, 0.6f);
        m.Lathe([(0.33f, 0.05f), (0.3f, 0.35f), (0, 0.42f)], lining, 22);
        for (int i = 0; i < 8; i++) m.At(0, 0, 0, () =>
        {
            // The spike's up direction leans outward by 0.2 to 1; normalising it keeps the height
            // at 0.32. The tip then comes to about (0.448, 0, 0.474), which is where the ball
            // below covers it.
            m.With(Solids.Basis(new(0.385f, 0, 0.16f), Vector3.UnitY, Vector3.Normalize(new(0.2f, 0, 1)), Vector3.UnitX),
                () => m.Plate([new(-0.13f, 0), new(0.13f, 0), new(0, 0.32f)], 0.03f, metal, 0.6f));
            m.Ball(new(0.47f, 0, 0.5f), new(0.05f), metal, 10, 0.9f);
            m.Ball(new(0.4f, 0, 0.1f), new(0.04f), i % 2 == 0 ? Palette.ClothBlue : Palette.ClothRed, 10, 0.9f);
        }, i * 45);
    }
}
