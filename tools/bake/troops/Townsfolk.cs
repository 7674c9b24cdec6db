namespace Bake;

/// <summary>People who stroll through the town.</summary>
public static class Townsfolk
{
    /// <param name="kind">0 a man with a sack, 1 a woman with a basket, 2 a monk, 3 a builder with a hammer.</param>
    public static void Draw(Mesh m, int kind, Pose pose)
    {
        var coat = kind switch { 0 => Palette.LightWood with { Grain = new(5) }, 1 => Palette.ClothRed, 3 => Palette.ClothCream, _ => Palette.Leather };
        float hip = 0.27f + pose.Bob;
        for (int i = 0; i < 2; i++)
        {
            m.Limb(new(0, (i * 2 - 1) * 0.075f, hip), pose.Feet[i], 0.07f, 0.06f, kind == 0 ? Palette.ClothBlue : Palette.Leather, 8, 0.4f);
            m.Ball(pose.Feet[i] + new Vector3(0.03f, 0, -0.005f), new(0.08f, 0.056f, 0.048f), Palette.Leather, 10, 0.4f);
        }
        Soldier.Above(m, hip, pose, () =>
        {
            if (kind is 0 or 3) m.Lathe([(0.17f, 0.2f), (0.16f, 0.32f), (0.165f, 0.46f), (0.08f, 0.56f)], coat, 16, true, 0.5f);
            else m.Lathe([(0.22f, 0.09f), (0.16f, 0.3f), (0.145f, 0.46f), (0.07f, 0.56f)], coat, 16, true, 0.5f);
            m.At(0, 0, 0.3f, () => m.Lathe([(0.16f, 0), (0.168f, 0.02f), (0.15f, 0.05f)], kind == 1 ? Palette.ClothCream : Palette.Wood, 16));
            Vector3 right = kind == 0 ? new(0.06f, -0.2f, 0.56f) : kind == 2 ? new(0.17f, -0.05f, 0.37f) : pose.Right, left = kind == 2 ? new(0.17f, 0.05f, 0.37f) : pose.Left;
            m.Limb(new(0, -0.16f, 0.48f), right, 0.06f, 0.05f, coat, 8);
            m.Limb(new(0, 0.16f, 0.48f), left, 0.06f, 0.05f, coat, 8);
            m.Ball(right, new(0.052f), Palette.Skin, 8);
            m.Ball(left, new(0.052f), Palette.Skin, 8);
            if (kind == 0)
            {
                m.Ball(new(-0.17f, -0.1f, 0.56f), new(0.14f, 0.15f, 0.17f), Palette.ClothCream, 14, 0.4f);
                m.Ball(new(-0.05f, -0.15f, 0.63f), new(0.06f), Palette.ClothCream, 8, 0.7f);
            }
            if (kind == 1)
                m.At(left.X + 0.02f, left.Y + 0.06f, left.Z - 0.12f, () =>
                {
                    m.Lathe([(0.07f, 0), (0.1f, 0.08f), (0.08f, 0.08f)], Palette.LightWood, 12);
                    for (int i = 0; i < 4; i++)
                        m.Ball(new(MathF.Cos(i * 1.6f) * 0.045f, MathF.Sin(i * 1.6f) * 0.045f, 0.09f), new(0.035f), i % 2 == 0 ? Palette.ClothRed : Palette.Leaf, 8, 0.7f);
                });
            if (kind == 3)
                Hammer(m, right);
            m.With(Matrix4x4.CreateRotationZ(-pose.Twist) * Matrix4x4.CreateTranslation(0, 0, 0.56f), () =>
            {
                Heads.Face(m);
                switch (kind)
                {
                    case 0: m.Lathe([(0.24f, 0.2f), (0.245f, 0.215f), (0.15f, 0.225f), (0.12f, 0.31f), (0, 0.33f)], Palette.Thatch, 18, true, 0.6f); break;
                    case 1: m.Ball(new(-0.035f, 0, 0.17f), new(0.165f, 0.17f, 0.16f), Palette.ClothCream, 16, 0.7f); break;
                    case 3: m.Lathe([(0.165f, 0.17f), (0.165f, 0.2f), (0.12f, 0.29f), (0, 0.31f)], Palette.RoofRed, 16, true, 0.6f); break;
                    default: m.Ball(new(-0.03f, 0, 0.16f), new(0.16f, 0.165f, 0.12f), Palette.Wood, 14, 0.4f); m.Ball(new(-0.01f, 0, 0.24f), new(0.1f, 0.1f, 0.06f), Palette.Skin, 12, 0.8f); break;
                }
            });
        });
    }

    /// <summary>Longer the higher the hand: it swings about the wrist.</summary>
    private static void Hammer(Mesh m, Vector3 hand)
    {
        var way = Vector3.Normalize(new(0.6f, 0, (hand.Z - 0.45f) * 4));
        var head = hand + way * 0.24f;
        m.Beam(hand - way * 0.06f, head, 0.032f, Palette.LightWood, 0.8f);
        var across = Vector3.Normalize(new Vector3(-way.Z, 0, way.X)) * 0.08f;
        m.Beam(head - across, head + across, 0.09f, Palette.Iron, 0.8f);
    }
}
