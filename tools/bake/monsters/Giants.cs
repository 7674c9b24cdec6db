/*
 * Builds the monsters that stand upright, as lists of parts whose drawing actions run later. Golem
 * and GoblinCamp list their own parts, while Troll and FrostGiant share the body from Brute and
 * pass it a face and a weapon as actions. Everything is drawn in the monster's frame, so a face or
 * weapon has to be placed to fit the shared head joint and right hand. The lists run from the far
 * side to the near one, and parents are found by name.
 */
namespace Bake;

using static Solids;

/// <summary>Monsters on two legs.</summary>
public static class Giants
{
    /// <summary>
    /// The default turn of 35 lets the viewer see a little of the left side, so the right arm comes
    /// before the body and the left arm last. The arms and head hang from "body" and move with its
    /// breathing; the legs have the role Ground and stay still.
    /// </summary>
    public static Beast Golem()
    {
        Material r = Palette.Rock, d = Palette.DarkStone;
        // q mirrors the arm across y alone, so both reach equally far forward. The top stone is
        // centred near the shoulder joint at height 0.82, about which the whole arm turns.
        void Arm(Mesh m, int q)
        {
            m.Boulder(new(0, q * 0.42f, 0.78f), new(0.22f, 0.2f, 0.2f), r);
            m.Boulder(new(0.1f, q * 0.52f, 0.55f), new(0.13f, 0.13f, 0.17f), d);
            m.Boulder(new(0.2f, q * 0.5f, 0.3f), new(0.2f, 0.19f, 0.21f), r, 9);
            m.Tuft(-0.02f, q * 0.42f, 0.09f, Palette.Leaf, 0.95f);
        }
        return new([
            new("legs", Role.Ground, default, m => Sides(q =>
            {
                m.Boulder(new(0.05f, q * 0.2f, 0.1f), new(0.18f, 0.15f, 0.12f), d);
                m.Boulder(new(0, q * 0.18f, 0.27f), new(0.14f, 0.13f, 0.15f), r);
            })),
            new("right", Role.Limb, new(0, -0.42f, 0.82f), m => Arm(m, -1)) { Parent = "body" },
            new("body", Role.Body, new(0, 0, 0.3f), m =>
            {
                m.Boulder(new(0, 0, 0.62f), new(0.31f, 0.37f, 0.33f), r, 12, 0.25f);
                // The profile is pairs of radius and height, turned in six steps into a crystal.
                // Rotating by 1.3 radians about y tips its axis from straight up to nearly
                // straight forward, and the outer At then carries it to the chest; the other way
                // round, the rotation would swing it away from there.
                m.At(0.3f, 0, 0.6f, () => m.With(Matrix4x4.CreateRotationY(1.3f),
                    () => m.Lathe([(0, 0), (0.08f, 0.03f), (0, 0.12f)], Palette.Magic, 6, false)));
                for (int i = 0; i < 9; i++) m.Tuft(-0.1f + m.Rng.Jitter(0.15f), m.Rng.Jitter(0.32f), 0.1f, Palette.Leaf, 0.88f);
            }),
            new("head", Role.Head, new(0.05f, 0, 0.85f), m =>
            {
                m.Boulder(new(0.17f, 0, 0.9f), new(0.2f, 0.19f, 0.17f), d, 10, 0.2f);
                m.Box(new(0.33f, 0, 0.955f), new(0.1f, 0.3f, 0.06f), r, 0.02f, 0.3f);
                Sides(q => m.Ball(new(0.36f, q * 0.075f, 0.89f), new(0.035f, 0.04f, 0.03f), Palette.Window, 8));
                m.Box(new(0.35f, 0, 0.8f), new(0.07f, 0.2f, 0.05f), r, 0.015f, 0.6f);
            }) { Parent = "body" },
            new("left", Role.Limb, new(0, 0.42f, 0.82f), m => Arm(m, 1)) { Parent = "body" },
        ], 1.35f);
    }

    /// <summary>
    /// The shared body. The weapon is drawn within the right arm's part and therefore swings with
    /// that arm; the face is the whole drawing of the head part, so it must supply the skull as
    /// well. Both actions get the mesh in the monster's frame: the right hand is centred at (0.23,
    /// -0.48, 0.33) and the head turns about (0.04, 0, 0.86).
    /// </summary>
    private static Beast Brute(Material skin, Material cloth, Action<Mesh> face, Action<Mesh> weapon, float size) => new([
        new("legs", Role.Ground, default, m => Sides(q =>
        {
            m.Limb(new(0, q * 0.16f, 0.34f), new(0.04f, q * 0.2f, 0.09f), 0.13f, 0.1f, skin, 14, 0.4f);
            m.Ball(new(0.1f, q * 0.2f, 0.06f), new(0.18f, 0.12f, 0.07f), skin, 14, 0.5f);
            m.Claws(new(0.2f, q * 0.2f, 0.05f), 0.07f, Anatomy.Bone);
        })),
        new("right", Role.Limb, new(0, -0.32f, 0.78f), m =>
        {
            // Two stretches, so the thickness goes 0.14 at the shoulder, 0.125 at the elbow and
            // 0.11 at the wrist, and the hand's ball covers the open end.
            m.Chain(0.14f, 0.11f, skin, 0.5f, new(0, -0.34f, 0.8f), new(0.04f, -0.5f, 0.55f), new(0.2f, -0.48f, 0.36f));
            m.Ball(new(0.23f, -0.48f, 0.33f), new(0.12f), skin, 14, 0.6f);
            weapon(m);
        }) { Parent = "body" },
        new("body", Role.Body, new(0, 0, 0.3f), m =>
        {
            m.Ball(new(0.05f, 0, 0.52f), new(0.33f, 0.34f, 0.32f), skin, 26, 0.6f);
            m.Ball(new(-0.02f, 0, 0.78f), new(0.26f, 0.36f, 0.2f), skin, 24, 0.5f);
            // A belt as radius and height pairs: it bulges from 0.33 to 0.37 and back to 0.35
            // between heights 0.24 and 0.40.
            m.At(0.02f, 0, 0.24f, () => m.Lathe([(0.33f, 0), (0.37f, 0.08f), (0.35f, 0.16f)], cloth, 24, true, 0.5f));
            m.Limb(new(0.1f, -0.3f, 0.86f), new(0.2f, 0.3f, 0.46f), 0.05f, 0.05f, Palette.Leather, 10, 0.5f);
            m.Ball(new(0.36f, 0.02f, 0.66f), new(0.05f, 0.08f, 0.08f), Palette.Gold, 14, 0.7f);
        }),
        new("left", Role.Limb, new(0, 0.32f, 0.78f), m =>
        {
            // Written out instead of mirrored, because this empty hand hangs 0.03 lower and is
            // slightly bigger than the one with the weapon.
            m.Chain(0.14f, 0.11f, skin, 0.5f, new(0, 0.34f, 0.8f), new(0.05f, 0.5f, 0.55f), new(0.2f, 0.48f, 0.33f));
            m.Ball(new(0.23f, 0.48f, 0.3f), new(0.13f), skin, 14, 0.6f);
        }) { Parent = "body" },
        new("head", Role.Head, new(0.04f, 0, 0.86f), face) { Parent = "body" },
    ], size);

    public static Beast Troll()
    {
        Material skin = new("#2c4a44", "#6f9a58", "#bcd67c") { GrainAmount = 0.12f };
        return Brute(skin, Palette.Leather, m =>
        {
            m.Ball(new(0.16f, 0, 1.02f), new(0.21f, 0.22f, 0.2f), skin, 22, 0.6f);
            m.Ball(new(0.36f, 0, 1), new(0.09f, 0.075f, 0.1f), skin, 16, 0.85f);
            m.Eyes(new(0.31f, 0, 1.09f), 0.09f, 0.052f, Palette.Wheat);
            Sides(q =>
            {
                m.Spike(new(0.33f, q * 0.08f, 0.88f), new(0.4f, q * 0.09f, 1.0f), 0.03f, Anatomy.Bone);
                m.Limb(new(0.1f, q * 0.2f, 1.06f), new(0.02f, q * 0.4f, 1.14f), 0.06f, 0.015f, skin, 10, 0.6f);
            });
            m.Ball(new(0.27f, 0, 0.9f), new(0.12f, 0.15f, 0.07f), skin, 16, 0.4f);
            // i / 4 is a whole division and gives the rows 0 to 3, which less 1.5 lie evenly about
            // the middle; i % 4 steps backwards within a row. Fourteen tufts leave the last row
            // with two. The tips spread wider than the roots and end at 1.34, 1.30 or 1.26.
            for (int i = 0; i < 14; i++)
                m.Spike(new(0.06f - i % 4 * 0.05f, (i / 4 - 1.5f) * 0.08f, 1.18f), new(-0.04f - i % 4 * 0.08f, (i / 4 - 1.5f) * 0.13f, 1.34f - i % 3 * 0.04f),
                    0.035f, Palette.ClothRed, 0.3f + i % 3 * 0.25f);
        }, m =>
        {
            // Held away from the face.
            m.With(Matrix4x4.CreateTranslation(-0.23f, 0, -0.33f) * Matrix4x4.CreateRotationY(0.5f) * Matrix4x4.CreateTranslation(0.23f, 0, 0.33f), () =>
            {
                // Written as if upright; the matrix above turns it by 0.5 radians about the hand's
                // height and depth. Its top so goes from x 0.42, z 0.98 to about x 0.71, z 0.81,
                // while the grip stays in the fist. Move the hand in Brute and both translations
                // must follow.
                m.Limb(new(0.2f, -0.5f, 0.18f), new(0.42f, -0.46f, 0.98f), 0.05f, 0.13f, Palette.Wood, 14, 0.5f);
                for (int i = 0; i < 7; i++)
                {
                    // Seven nails at 0.9 radian steps reach 5.4, just short of a full turn, so
                    // none stands over another. They climb 0.045 each, and tips 0.2 out clear the
                    // club, which is 0.10 to 0.13 thick there.
                    float a = i * 0.9f;
                    m.Spike(new(0.38f + i * 0.008f, -0.46f, 0.7f + i * 0.045f), new Vector3(0.38f, -0.46f, 0.72f + i * 0.045f)
                        + new Vector3(MathF.Cos(a), MathF.Sin(a), 0.1f) * 0.2f, 0.03f, Palette.Iron, 0.8f);
                }
            });
        }, 1.3f);
    }

    public static Beast FrostGiant()
    {
        Material skin = new("#3c4a86", "#7fa8d4", "#d8f0fa") { GrainAmount = 0.1f }, ice = new("#3a78c0", "#9adcf6", "#f4ffff") { Gloss = 1, Glow = 0.25f };
        return Brute(skin, Palette.ClothCream, m =>
        {
            m.Ball(new(0.14f, 0, 1.02f), new(0.2f, 0.21f, 0.2f), skin, 22, 0.6f);
            m.Ball(new(0.35f, 0, 1), new(0.07f, 0.06f, 0.07f), skin, 14, 0.8f);
            m.Eyes(new(0.3f, 0, 1.07f), 0.085f, 0.045f, Palette.Magic);
            for (int i = 0; i < 15; i++)
            {
                // The beard: u goes from -1 to 1 over 15 strands. The middle one hangs down to
                // 0.58 and the outer ones to 0.74, and u * u also draws the sides back round the
                // face.
                float u = i / 7f - 1;
                m.Limb(new(0.28f - u * u * 0.12f, u * 0.17f, 0.94f), new(0.36f - u * u * 0.1f, u * 0.12f, 0.58f + u * u * 0.16f), 0.055f, 0.012f,
                    Palette.Snow, 8, 0.3f + i % 3 * 0.3f);
            }
            for (int i = 0; i < 7; i++)
            {
                // The crown of ice: the middle spike ends at 1.46, the outer two at 1.26, and the
                // tips lean outwards from the roots.
                float u = i / 3f - 1;
                m.Spike(new(0.1f, u * 0.18f, 1.16f - u * u * 0.05f), new(0.06f, u * 0.25f, 1.46f - u * u * 0.2f), 0.055f, ice, 0.7f);
            }
        }, m =>
        {
            m.Limb(new(0.2f, -0.5f, 0.05f), new(0.34f, -0.47f, 1.15f), 0.04f, 0.04f, Palette.Wood, 12, 0.5f);
            // Stands the flat axe head up at a point on the shaft: its x stays forward and its y
            // becomes up. The third axis is -y because x cross z gives -y; plain y would make the
            // frame left-handed and mirror the shape.
            m.With(Solids.Basis(new(0.32f, -0.47f, 1.0f), Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitY), () =>
            {
                // s mirrors one blade into two. The narrow end lies at 0.16 - 0.14 = 0.02 from the
                // shaft's middle, within its thickness of 0.04, so no gap shows.
                foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                    m.At(s * 0.16f, 0, 0,
                        () => m.Token([new(-s * 0.14f, 0.08f), new(s * 0.1f, 0.22f), new(s * 0.17f, 0), new(s * 0.1f, -0.22f), new(-s * 0.14f, -0.08f)], 0.09f,
                        ice, 0.7f, 0.2f));
            });
        }, 1.42f);
    }

    public static Beast GoblinCamp()
    {
        Material skin = new("#2f5a34", "#74b04a", "#c4e878") { GrainAmount = 0.08f };
        // Draws one goblin with its feet at x, y. The parts below repeat that place as their
        // joint, at height 0, so that the breathing stretches it up from the ground; change both
        // together.
        void Goblin(Mesh m, float x, float y, Material cloth, bool spear) => m.At(x, y, 0, () =>
        {
            Sides(q =>
            {
                m.Limb(new(0, q * 0.06f, 0.17f), new(0.02f, q * 0.07f, 0.04f), 0.045f, 0.04f, skin, 10);
                m.Ball(new(0.05f, q * 0.07f, 0.03f), new(0.07f, 0.04f, 0.03f), Palette.Leather, 10);
            });
            m.Lathe([(0.12f, 0.13f), (0.1f, 0.24f), (0.1f, 0.33f), (0.05f, 0.38f)], cloth, 14);
            m.Limb(new(0, 0.1f, 0.32f), new(0.12f, 0.16f, 0.24f), 0.04f, 0.035f, skin, 10);
            m.Limb(new(0, -0.1f, 0.32f), new(0.14f, -0.15f, 0.3f), 0.04f, 0.035f, skin, 10);
            if (spear)
            {
                m.Limb(new(0.14f, -0.16f, 0), new(0.15f, -0.16f, 0.68f), 0.016f, 0.016f, Palette.LightWood, 8);
                // The tip begins at 0.66, a little below the shaft's end at 0.68, so the two
                // overlap. Four steps round make it a square point.
                m.At(0.15f, -0.16f, 0.66f, () => m.Lathe([(0.045f, 0), (0, 0.13f)], Palette.Iron, 4, false, 0.8f));
            }
            m.Ball(new(0.03f, 0, 0.47f), new(0.125f, 0.135f, 0.12f), skin, 18, 0.6f);
            m.Eyes(new(0.12f, 0, 0.5f), 0.055f, 0.036f, Palette.Wheat);
            m.Spike(new(0.14f, 0, 0.45f), new(0.25f, 0, 0.42f), 0.035f, skin, 0.8f);
            Sides(q => m.Limb(new(0, q * 0.11f, 0.49f), new(-0.06f, q * 0.32f, 0.56f), 0.05f, 0.008f, skin, 10, 0.5f));
        }, 8);
        return new([
            new("tent", Role.Ground, default, m =>
            {
                m.At(-0.4f, 0.02f, 0, () =>
                {
                    for (int i = 0; i < 10; i++)
                    {
                        // Ten strips, 36 degrees apart, lean from a ring of 0.44 to almost a
                        // point. Leather falls on 0, 3, 6 and 9, and as 9 and 0 are neighbours two
                        // leather strips meet at the front, where the door is.
                        float a = i * MathF.Tau / 10;
                        m.Limb(new(MathF.Cos(a) * 0.44f, MathF.Sin(a) * 0.44f, 0), new(MathF.Cos(a) * 0.02f, MathF.Sin(a) * 0.02f, 0.85f), 0.13f, 0.04f,
                            i % 3 == 0 ? Palette.Leather : Palette.LightWood with { Grain = new(4) }, 10, 0.3f + i % 2 * 0.3f);
                        // The signs are reversed because each pole has crossed the middle at the
                        // top and comes out on the opposite side.
                        m.Beam(new(0, 0, 0.8f), new(-MathF.Cos(a) * 0.1f, -MathF.Sin(a) * 0.1f, 1.02f), 0.03f, Palette.Wood);
                    }
                    m.Ball(new(0.42f, 0, 0.14f), new(0.1f, 0.13f, 0.24f), Palette.DarkGap, 14);
                });
                // Five logs, 360 / 5 = 72 degrees apart, each reaching slightly past the middle so
                // that they cross. They belong to the tent's part and lie still while the flame, a
                // part of its own, flickers.
                for (int i = 0; i < 5; i++)
                    m.At(0.42f, 0, 0, () => m.Limb(new(0.14f, 0, 0.03f), new(-0.05f, 0, 0.12f), 0.03f, 0.025f, Palette.Wood, 8, 0.5f), i * 72);
                m.Crate(-0.25f, 0.55f, 0.2f, 20);
                m.Flag(-0.55f, -0.5f, 0, 0.85f, 0.2f, Palette.ClothRed);
            }),
            new("one", Role.Body, new(0.2f, -0.42f, 0), m => Goblin(m, 0.2f, -0.42f, Palette.ClothRed, true)),
            new("fire", Role.Flame, new(0.42f, 0, 0.06f), m => m.At(0.42f, 0, 0.24f, () => m.At(0, 0, 0, () => Signs.Flame(m), 0, 0.42f))),
            new("two", Role.Body, new(0.3f, 0.46f, 0), m => Goblin(m, 0.3f, 0.46f, Palette.ClothPurple, false)),
        ], 1.3f, 45);
    }
}
