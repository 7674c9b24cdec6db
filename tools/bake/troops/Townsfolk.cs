/*
 * Builds the strolling townspeople from the same kinds of parts as the soldiers, but simpler, with
 * straight arms and legs. Draw picks coat and skirt by folk, sets the legs on the ground, and
 * places the rest inside Soldier.Above, so heights here also count from a hip at 0.27. Goods are
 * hung from the hand positions, which come from the pose unless the folk's load fixes them. Head
 * adds hair and headgear over the shared face and can be called without a body.
 */
namespace Bake;

/// <summary>A man with a sack, a woman with a basket, a monk, a builder with a hammer, a girl with a jug, a smith.</summary>
public enum Folk { Carrier, Maid, Monk, Builder, Girl, Smith }

/// <summary>People who stroll through the town.</summary>
public static class Townsfolk
{
    private static readonly Material s_brown = new("#3a1a1c", "#7a3d22", "#c47a3c"), s_gold = new("#8a5424", "#dba243", "#ffe48e");

    public static void Draw(Mesh m, Folk folk, Pose pose)
    {
        bool skirt = folk is Folk.Maid or Folk.Girl or Folk.Monk;
        var coat = folk switch
        {
            Folk.Carrier => Palette.LightWood with { Grain = new(5) },
            Folk.Maid => Palette.ClothRed,
            Folk.Girl => Palette.ClothBlue,
            Folk.Monk => Palette.Leather,
            _ => Palette.ClothCream
        };
        float hip = 0.27f + pose.Bob;
        for (int i = 0; i < 2; i++)
        {
            // One limb from hip to foot with no knee; the foot positions come straight from the
            // pose, outside the chest frame.
            m.Limb(new(0, (i * 2 - 1) * 0.075f, hip), pose.Feet[i], 0.07f, 0.06f, folk == Folk.Carrier ? Palette.ClothBlue : Palette.Leather, 8, 0.4f);
            m.Ball(pose.Feet[i] + new Vector3(0.03f, 0, -0.005f), new(0.08f, 0.056f, 0.048f), Palette.Leather, 10, 0.4f);
        }
        Soldier.Above(m, hip, pose, () =>
        {
            if (skirt) m.Lathe([(0.22f, 0.09f), (0.16f, 0.3f), (0.145f, 0.46f), (0.07f, 0.56f)], coat, 16, true, 0.5f);
            else m.Lathe([(0.17f, 0.2f), (0.16f, 0.32f), (0.165f, 0.46f), (0.08f, 0.56f)], coat, 16, true, 0.5f);
            m.At(0, 0, 0.3f, () => m.Lathe([(0.16f, 0), (0.168f, 0.02f), (0.15f, 0.05f)],
                folk is Folk.Maid or Folk.Girl ? Palette.ClothCream : Palette.Wood, 16));
            if (folk is Folk.Maid or Folk.Smith) Apron(m, folk == Folk.Maid ? Palette.ClothCream : Palette.Leather);
            // The carrier's right hand stays up at the sack and the monk's hands stay together in
            // front, so the walk doesn't swing them. Other hands follow the pose, and the goods
            // below must use these values rather than pose.Right and pose.Left.
            Vector3 right = folk switch { Folk.Carrier => new(0.06f, -0.2f, 0.56f), Folk.Monk => new(0.17f, -0.05f, 0.37f), _ => pose.Right },
                left = folk == Folk.Monk ? new(0.17f, 0.05f, 0.37f) : pose.Left;
            m.Limb(new(0, -0.16f, 0.48f), right, 0.06f, 0.05f, coat, 8);
            m.Limb(new(0, 0.16f, 0.48f), left, 0.06f, 0.05f, coat, 8);
            m.Ball(right, new(0.052f), Palette.Skin, 8);
            m.Ball(left, new(0.052f), Palette.Skin, 8);
            // The monk has no case here and carries nothing.
            switch (folk)
            {
                case Folk.Carrier:
                    m.Ball(new(-0.17f, -0.1f, 0.56f), new(0.14f, 0.15f, 0.17f), Palette.ClothCream, 14, 0.4f);
                    m.Ball(new(-0.05f, -0.15f, 0.63f), new(0.06f), Palette.ClothCream, 8, 0.7f);
                    break;
                case Folk.Maid: Basket(m, left); break;
                case Folk.Girl:
                    // The jug is 0.18 tall and starts 0.13 below the hand, so the hand is level
                    // with its neck.
                    m.At(left.X + 0.03f, left.Y + 0.05f, left.Z - 0.13f,
                        () => m.Lathe([(0.04f, 0), (0.085f, 0.06f), (0.04f, 0.15f), (0.055f, 0.18f), (0, 0.17f)], Palette.RoofRed, 12, true, 0.7f));
                    break;
                case Folk.Builder or Folk.Smith: Hammer(m, right); break;
            }
            // Only the twist is undone, so the head faces ahead but keeps the full lean of the
            // chest; a soldier's head takes back part of the lean as well.
            m.With(Matrix4x4.CreateRotationZ(-pose.Twist) * Matrix4x4.CreateTranslation(0, 0, 0.56f), () => Head(m, folk));
        });
    }

    public static void Head(Mesh m, Folk folk, bool asleep = false)
    {
        Heads.Face(m, 0, asleep);
        // A ball set a little behind the face so the front stays clear; low raises or lowers it to
        // suit the hat or beard that goes with it.
        void Hair(Material mat, float low = 0.16f) => m.Ball(new(-0.035f, 0, low + 0.02f), new(0.155f, 0.168f, 0.15f), mat, 16, 0.5f);
        switch (folk)
        {
            case Folk.Carrier:
                Hair(s_brown, 0.13f);
                m.Lathe([(0.24f, 0.2f), (0.245f, 0.215f), (0.15f, 0.225f), (0.12f, 0.31f), (0, 0.33f)], Palette.Thatch, 18, true, 0.6f);
                break;
            case Folk.Maid:
                Hair(s_brown);
                // A kerchief tied at the back.
                m.Ball(new(-0.075f, 0, 0.205f), new(0.145f, 0.172f, 0.145f), Palette.ClothCream, 16, 0.75f);
                m.Ball(new(-0.2f, 0, 0.08f), new(0.05f, 0.06f, 0.06f), Palette.ClothCream, 8, 0.6f);
                break;
            case Folk.Girl:
                Hair(s_gold);
                m.Ball(new(-0.13f, 0, 0.3f), new(0.075f), s_gold, 12, 0.7f);
                foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                    m.Limb(new(-0.02f, s * 0.15f, 0.14f), new(0.0f, s * 0.165f, -0.06f), 0.045f, 0.022f, s_gold, 8, 0.6f);
                break;
            case Folk.Smith:
                Hair(s_brown, 0.17f);
                m.Ball(new(0.07f, 0, 0.03f), new(0.095f, 0.115f, 0.085f), s_brown, 14, 0.6f);
                break;
            case Folk.Builder: m.Lathe([(0.165f, 0.17f), (0.165f, 0.2f), (0.12f, 0.29f), (0, 0.31f)], Palette.RoofRed, 16, true, 0.6f); break;
            // The monk: a wide brown ball with a smaller skin-coloured one on top leaves a ring of
            // hair round a bare crown.
            default:
                m.Ball(new(-0.03f, 0, 0.16f), new(0.16f, 0.165f, 0.12f), Palette.Wood, 14, 0.4f);
                m.Ball(new(-0.01f, 0, 0.24f), new(0.1f, 0.1f, 0.06f), Palette.Skin, 12, 0.8f);
                break;
        }
    }

    private static void Apron(Mesh m, Material cloth) => m.Ball(new(0.015f, 0, 0.2f), new(0.222f, 0.15f, 0.165f), cloth, 18, 0.7f);

    private static void Basket(Mesh m, Vector3 hand) => m.At(hand.X + 0.02f, hand.Y + 0.06f, hand.Z - 0.12f, () =>
    {
        m.Lathe([(0.07f, 0), (0.1f, 0.08f), (0.08f, 0.08f)], Palette.LightWood, 12);
        // A step of 1.6 radians is just over a quarter turn, so the four pieces spread round the
        // basket, red and green by turns.
        for (int i = 0; i < 4; i++)
            m.Ball(new(MathF.Cos(i * 1.6f) * 0.045f, MathF.Sin(i * 1.6f) * 0.045f, 0.09f), new(0.035f), i % 2 == 0 ? Palette.ClothRed : Palette.Leaf, 8, 0.7f);
    });

    /// <summary>Longer the higher the hand: it swings about the wrist.</summary>
    private static void Hammer(Mesh m, Vector3 hand)
    {
        // The hand's height sets the tilt: level at 0.45, 45 degrees up at 0.6, downwards below
        // 0.45. The fixed 0.6 forward keeps the vector from being zero, which Normalize couldn't
        // handle. The handle is 0.3 long at any tilt.
        var way = Vector3.Normalize(new(0.6f, 0, (hand.Z - 0.45f) * 4));
        var head = hand + way * 0.24f;
        m.Beam(hand - way * 0.06f, head, 0.032f, Palette.LightWood, 0.8f);
        // Swapping x and z and negating one gives a direction square to the handle, so the iron
        // head sits across it.
        var across = Vector3.Normalize(new Vector3(-way.Z, 0, way.X)) * 0.08f;
        m.Beam(head - across, head + across, 0.09f, Palette.Iron, 0.8f);
    }
}
