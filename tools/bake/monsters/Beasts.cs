/*
 * Builds four monsters out of parts, each part pairing a drawing action with a name, a role and a
 * joint. Nothing is drawn while a beast is built: the actions run later, for the whole picture and
 * again part by part, so each must stand on its own and draw in the monster's frame, not relative
 * to its joint. Parts are listed from back to front as they lie after the final turn, even where a
 * child then comes before its parent. Parents are given by name, and Motions looks them up by that
 * text.
 */
namespace Bake;

using static Solids;

/// <summary>Monsters on four legs and more.</summary>
public static class Beasts
{
    /// <summary>
    /// The keeper names no parent, so its bone hangs from the ground and, in the die clip, tips and
    /// flattens about its own joint. The cave has the role Ground and gets no keys of its own.
    /// </summary>
    public static Beast Lair()
    {
        return new([
            new("cave", Role.Ground, default, m =>
            {
                for (int i = 0; i < 13; i++)
                {
                    // Steps of 2.4 radians, close to the golden angle, and a radius growing with
                    // the root of i spread the stones evenly over a disc. Stone 0 lies in the
                    // middle, stone 12 at 0.2 * 3.46 = 0.69, where the last factor lowers it to
                    // about 0.58 of the middle height, before chance.
                    float a = 2.2f + i * 2.4f, r = 0.2f * MathF.Sqrt(i), h = 1.1f * m.Rng.Range(0.75f, 1.1f) * (1 - 0.6f * r);
                    m.Boulder(new(-0.3f + r * MathF.Cos(a), r * MathF.Sin(a), h * 0.42f), new(0.27f, 0.25f, h * 0.62f), Palette.DarkStone, 10, 0.3f);
                }
                for (int i = 0; i < 7; i++)
                {
                    // u runs from -1 to 1 over seven teeth. The middle one ends at height 0.95 and
                    // the outer two at 0.6, with tips closer together (0.38) than roots (0.55), so
                    // the row closes into an arch.
                    float u = i / 3f - 1;
                    m.Spike(new(0.1f, u * 0.55f, 0.35f), new(0.42f, u * 0.38f, 0.95f - u * u * 0.35f), 0.09f, Anatomy.Bone, 0.5f);
                }
                m.Ball(new(0.22f, 0, 0.24f), new(0.22f, 0.32f, 0.36f), Palette.DarkGap, 18);
                for (int i = 0; i < 9; i++)
                {
                    // These values come one after another from the mesh's generator, so adding or
                    // reordering a random call shifts what the later ones get.
                    float x = 0.55f + m.Rng.Jitter(0.2f), y = m.Rng.Jitter(0.6f);
                    m.Limb(new(x, y, 0.03f), new(x + 0.14f, y + m.Rng.Jitter(0.15f), 0.03f), 0.026f, 0.026f, Anatomy.Bone, 8, 0.7f);
                }
                m.Flag(0.25f, -0.72f, 0, 0.95f, 0.25f, Palette.ClothRed);
            }),
            new("keeper", Role.Head, new(0.4f, 0, 0.2f), m =>
            {
                m.Ball(new(0.5f, 0, 0.36f), new(0.19f, 0.18f, 0.17f), Anatomy.Bone, 20, 0.7f);
                m.Box(new(0.6f, 0, 0.22f), new(0.16f, 0.2f, 0.1f), Anatomy.Bone, 0.03f, 0.6f);
                Sides(q =>
                {
                    m.Ball(new(0.65f, q * 0.075f, 0.36f), new(0.04f, 0.055f, 0.055f), Palette.DarkGap, 12, 0);
                    // Its centre stands 0.03 further forward than the dark socket's, or the glow
                    // would sink into it.
                    m.Ball(new(0.68f, q * 0.07f, 0.36f), new(0.025f), Palette.Window, 10, 0.9f);
                    m.Chain(0.06f, 0.01f, Palette.Leather, 0.5f, new(0.42f, q * 0.14f, 0.46f), new(0.4f, q * 0.28f, 0.56f), new(0.46f, q * 0.32f, 0.7f));
                });
                for (int i = -2; i <= 2; i++) m.Box(new(0.69f, i * 0.035f, 0.25f), new(0.02f, 0.028f, 0.05f), Palette.Snow, 0.006f);
            }),
        ], 1.35f, 45);
    }

    /// <summary>
    /// Gives two parts for one wolf, the head tied to the body by the body's name. At shifts the
    /// drawing but not the joint, so x and y are added to the joints by hand; without them a part
    /// would turn about a point away from its wolf. The name must differ from wolf to wolf, because
    /// bones and drawings are called after it.
    /// </summary>
    private static Part[] Wolf(string name, float x, float y, Material fur) =>
    [
        new(name, Role.Body, new(x, y, 0.2f), m => m.At(x, y, 0, () =>
        {
            // e picks the hind or fore pair, q the side. Chain shares the thickness out along the
            // leg: 0.06 at the top, 0.0475 at the middle point, 0.035 at the foot.
            foreach (int e in (ReadOnlySpan<int>)[-1, 1])
                Sides(q =>
                {
                    m.Chain(0.06f, 0.035f, fur, 0.45f, new(e * 0.17f, q * 0.08f, 0.3f), new(e * 0.17f + 0.02f, q * 0.09f, 0.16f),
                        new(e * 0.18f, q * 0.09f, 0.04f));
                    m.Ball(new(e * 0.18f + 0.03f, q * 0.09f, 0.03f), new(0.055f, 0.04f, 0.03f), fur, 10, 0.7f);
                });
            m.Limb(new(-0.18f, 0, 0.34f), new(0.16f, 0, 0.38f), 0.11f, 0.14f, fur, 16, 0.5f);
            // The remainder deals the tufts to the right, middle and left in turn while i walks
            // them backwards, and also gives the tints 0.3, 0.55 and 0.8, so that neighbours stay
            // distinct.
            for (int i = 0; i < 14; i++)
                m.Spike(new(0.2f - i * 0.03f, (i % 3 - 1) * 0.06f, 0.47f - i * 0.005f), new(0.13f - i * 0.033f, (i % 3 - 1) * 0.08f, 0.5f - i * 0.006f),
                    0.045f, fur, 0.3f + i % 3 * 0.25f);
            m.Chain(0.06f, 0.015f, fur, 0.6f, new(-0.26f, 0, 0.36f), new(-0.4f, 0.02f, 0.42f), new(-0.52f, 0.05f, 0.36f));
        })),
        new(name + " head", Role.Head, new(x + 0.22f, y, 0.46f), m => m.At(x, y, 0, () =>
        {
            m.Limb(new(0.2f, 0, 0.44f), new(0.3f, 0, 0.52f), 0.11f, 0.1f, fur, 14, 0.5f);
            m.Ball(new(0.34f, 0, 0.54f), new(0.12f, 0.12f, 0.11f), fur, 18, 0.6f);
            m.Limb(new(0.42f, 0, 0.51f), new(0.54f, 0, 0.49f), 0.06f, 0.04f, fur, 12, 0.75f);
            m.Ball(new(0.58f, 0, 0.5f), new(0.028f), Palette.DarkGap, 10);
            m.Eyes(new(0.43f, 0, 0.57f), 0.058f, 0.027f, Palette.Window);
            Sides(q =>
            {
                m.Spike(new(0.3f, q * 0.075f, 0.61f), new(0.27f, q * 0.1f, 0.76f), 0.05f, fur, 0.5f);
                m.Spike(new(0.52f, q * 0.03f, 0.47f), new(0.52f, q * 0.03f, 0.41f), 0.014f, Palette.Snow, 0.9f);
            });
        })) { Parent = name },
    ];

    public static Beast Wolves()
    {
        Material grey = new("#3a3c58", "#8088a0", "#ccd4e0") { GrainAmount = 0.12f }, dark = new("#2a2640", "#5a5674", "#9a98b4") { GrainAmount = 0.12f },
            pale = new("#6a6480", "#c0b8bc", "#f8f0e4") { GrainAmount = 0.1f };
        // At a turn of 78 the viewer stands 33 degrees to the wolves' right, so nearness is x *
        // cos 33 - y * sin 33: about -0.48 for the left wolf, 0.07 for the right and 0.23 for the
        // leader. That is the back to front order used here; a new turn or place may call for
        // another.
        return new([.. Wolf("left", -0.3f, 0.42f, dark), .. Wolf("right", -0.22f, -0.46f, pale), .. Wolf("leader", 0.28f, 0, grey)], 1.5f, 78);
    }

    public static Beast Spider()
    {
        Material hair = new("#2c2040", "#5c4478", "#a484c0") { GrainAmount = 0.14f };
        // Draws two neighbouring legs on side q. From 0 they are the hind pair (u = -1.5 and
        // -0.5), from 2 the fore pair (0.5 and 1.5), so the feet fan out further than the hips.
        void Legs(Mesh m, int q, int from)
        {
            for (int i = from; i < from + 2; i++)
            {
                float u = i - 1.5f, x = u * 0.12f, far = u * 0.34f;
                m.Chain(0.055f, 0.045f, hair, 0.5f, new(x, q * 0.12f, 0.36f), new(far * 0.7f, q * 0.42f, 0.66f));
                // Starts at the very point and thickness where the thigh ends; move the knee in
                // one call and it must move in the other and in the ball below.
                m.Chain(0.045f, 0.012f, hair, 0.6f, new(far * 0.7f, q * 0.42f, 0.66f), new(far, q * 0.66f, 0.3f), new(far * 1.12f, q * 0.74f, 0));
                m.Ball(new(far * 0.7f, q * 0.42f, 0.66f), new(0.055f), Palette.ClothGreen, 10, 0.7f);
            }
        }
        // The right legs come first and the left last, since a turn of 38 shows a little more of
        // the left side. The legs have no parent, so the breathing of "head", which carries the
        // belly, leaves the feet where they are.
        return new([
            new("back right", Role.Limb, new(0, -0.12f, 0.36f), m => Legs(m, -1, 0)), new("front right", Role.Limb, new(0, -0.12f, 0.36f), m => Legs(m, -1, 2)),
            new("belly", Role.Tail, new(-0.1f, 0, 0.38f), m =>
            {
                m.Ball(new(-0.38f, 0, 0.48f), new(0.36f, 0.32f, 0.3f), hair, 26, 0.5f);
                for (int i = 0; i < 4; i++)
                    m.Ball(new(-0.2f - i * 0.12f, 0, 0.74f - i * i * 0.016f), new(0.07f, 0.1f - i * 0.012f, 0.035f),
                        Palette.ClothGreen with { Glow = 0.3f }, 14, 0.8f);
                for (int i = 0; i < 60; i++)
                {
                    // Equal steps in z cover equal areas of a sphere, so with the 2.4 radian turn
                    // the hairs are spread evenly over the upper half. z stays below 1, and the
                    // root is never taken of a negative number.
                    float a = i * 2.4f, z = i / 60f, r = MathF.Sqrt(1 - z * z);
                    // The roots lie on a shape 0.01 smaller each way than the belly, which keeps
                    // them sunk in it.
                    Vector3 d = new(MathF.Cos(a) * r, MathF.Sin(a) * r, z), p = new Vector3(-0.38f, 0, 0.48f) + d * new Vector3(0.35f, 0.31f, 0.29f);
                    m.Spike(p, p + d * 0.07f, 0.018f, hair, 0.8f);
                }
            }) { Parent = "head" },
            new("head", Role.Body, new(0, 0, 0.1f), m =>
            {
                m.Ball(new(0.06f, 0, 0.38f), new(0.24f, 0.21f, 0.18f), hair, 22, 0.65f);
                m.Eyes(new(0.25f, 0, 0.45f), 0.075f, 0.05f, Palette.ClothRed with { Glow = 0.6f });
                m.Eyes(new(0.2f, 0, 0.52f), 0.13f, 0.03f, Palette.ClothRed with { Glow = 0.6f });
                Sides(q =>
                {
                    m.Limb(new(0.25f, q * 0.06f, 0.34f), new(0.33f, q * 0.07f, 0.28f), 0.05f, 0.04f, hair, 12, 0.7f);
                    m.Spike(new(0.33f, q * 0.07f, 0.28f), new(0.34f, q * 0.03f, 0.17f), 0.03f, Anatomy.Bone);
                });
            }),
            new("back left", Role.Limb, new(0, 0.12f, 0.36f), m => Legs(m, 1, 0)), new("front left", Role.Limb, new(0, 0.12f, 0.36f), m => Legs(m, 1, 2)),
        ], 1.3f, 38);
    }

    private static readonly Material Scales = new("#7a1c24", "#dc5028", "#ffb04c") { GrainAmount = 0.14f, Variety = 0.4f };

    /// <summary>
    /// Tail and fire stand before their parent "body" because the list is in layer order; Motions
    /// sorts the bones itself.
    /// </summary>
    public static Beast Salamander() => new([
        new("tail", Role.Tail, new(-0.35f, 0, 0.22f), m =>
        {
            m.Chain(0.14f, 0.02f, Scales, 0.5f, new(-0.35f, 0, 0.24f), new(-0.62f, 0.12f, 0.2f), new(-0.82f, 0.38f, 0.2f),
                new(-0.74f, 0.66f, 0.3f), new(-0.55f, 0.74f, 0.42f));
            // Belongs to the tail and so sways with its tip; it has no flicker of its own, unlike
            // the part with the role Flame.
            m.At(-0.5f, 0.75f, 0.55f, () => m.At(0, 0, 0, () => Signs.Flame(m), 0, 0.3f));
        }) { Parent = "body" },
        new("fire", Role.Flame, new(-0.1f, 0, 0.36f), m =>
        {
            // The sizes are 0.33, 0.40, 0.37 and 0.30 from front to back, highest near the second
            // flame.
            for (int i = 0; i < 4; i++) m.At(0.14f - i * 0.17f, 0, 0.52f - i * 0.02f, () => Signs.Flame(m), 0, 0.42f - MathF.Abs(i - 1.3f) * 0.07f);
        }) { Parent = "body" },
        new("body", Role.Body, new(0, 0, 0.1f), m =>
        {
            foreach (int e in (ReadOnlySpan<int>)[-1, 1])
                Sides(q =>
                {
                    m.Chain(0.08f, 0.055f, Scales, 0.45f, new(e * 0.24f, q * 0.14f, 0.22f), new(e * 0.26f + 0.04f, q * 0.34f, 0.2f),
                        new(e * 0.28f + 0.06f, q * 0.36f, 0.05f));
                    m.Claws(new(e * 0.28f + 0.08f, q * 0.36f, 0.04f), 0.08f, Anatomy.Bone);
                });
            m.Limb(new(-0.34f, 0, 0.24f), new(0.26f, 0, 0.28f), 0.16f, 0.18f, Scales, 20, 0.6f);
            m.Ball(new(0, 0, 0.18f), new(0.36f, 0.15f, 0.12f), Palette.Wheat, 18, 0.7f);
            // i % 2 * 2 - 1 is -1 for even and 1 for odd i, which sets the spots in a zigzag along
            // the back.
            for (int i = 0; i < 12; i++) m.Ball(new(-0.3f + i * 0.052f, (i % 2 * 2 - 1) * 0.11f, 0.37f), new(0.045f, 0.045f, 0.025f), Palette.Window, 10, 0.7f);
        }),
        new("head", Role.Head, new(0.28f, 0, 0.32f), m =>
        {
            m.Limb(new(0.28f, 0, 0.32f), new(0.42f, 0, 0.38f), 0.15f, 0.14f, Scales, 16, 0.6f);
            m.Ball(new(0.5f, 0, 0.4f), new(0.2f, 0.19f, 0.13f), Scales, 22, 0.6f);
            m.Ball(new(0.6f, 0, 0.33f), new(0.16f, 0.15f, 0.06f), Palette.Wheat, 18, 0.7f);
            m.Eyes(new(0.57f, 0, 0.5f), 0.115f, 0.055f, Palette.Window);
            Sides(q =>
            {
                m.Spike(new(0.4f, q * 0.12f, 0.48f), new(0.26f, q * 0.24f, 0.62f), 0.05f, Scales, 0.8f);
                m.Ball(new(0.69f, q * 0.05f, 0.43f), new(0.015f), Palette.DarkGap, 8);
            });
        }) { Parent = "body" },
    ], 1.35f, 28);
}
