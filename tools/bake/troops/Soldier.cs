/*
 * Builds a foot soldier in a mesh from limbs, balls and lathed shells. Draw sets the legs in the
 * frame of the ground, then runs Torso inside Above, which leans and turns the chest about the
 * hip. Torso lays coat, belt, armour, cape and arms in that frame, lets Weapons.Hold add what the
 * hands carry there too, and draws the head last in a frame that takes the twist out again.
 * Townsfolk also uses Above, so a change to it moves both kinds of figure.
 */
namespace Bake;

/// <summary>A short-legged, big-headed figure with jointed limbs, dressed by its kit.</summary>
public static class Soldier
{
    public static void Draw(Mesh m, Kit kit, Pose pose)
    {
        float hip = 0.27f + pose.Bob;
        for (int i = 0; i < 2; i++) Leg(m, new(0, (i * 2 - 1) * 0.075f, hip), pose.Feet[i], kit.Boots);
        // Chest parts are written for a hip at 0.27. Above takes that height off, turns, leans,
        // then lifts to the real hip, so with a Bob of 0.04 a point at 0.27 lands at 0.31.
        Above(m, hip, pose, () => Torso(m, kit, pose));
    }

    /// <summary>The frame of the chest: leaning and turned about the hip.</summary>
    public static void Above(Mesh m, float hip, Pose pose, Action draw) =>
        m.With(Matrix4x4.CreateTranslation(0, 0, -0.27f) * Matrix4x4.CreateRotationZ(pose.Twist) * Matrix4x4.CreateRotationY(pose.Lean)
            * Matrix4x4.CreateTranslation(0, 0, hip), draw);

    private static void Leg(Mesh m, Vector3 hip, Vector3 foot, Material boots)
    {
        // Halfway between hip and foot, pushed forward so the knee bends along +x; the leg's
        // length follows the foot.
        var knee = (hip + foot) / 2 + new Vector3(0.035f, 0, 0);
        m.Limb(hip, knee, 0.072f, 0.066f, boots, 8, 0.4f);
        m.Limb(knee, foot, 0.066f, 0.06f, boots, 8, 0.4f);
        m.Ball(foot + new Vector3(0.035f, 0, -0.005f), new(0.088f, 0.06f, 0.05f), boots, 10, 0.6f);
    }

    private static void Torso(Mesh m, Kit kit, Pose pose)
    {
        bool armour = kit.Job is Job.Infantry or Job.Hero;
        if (kit.Job == Job.Mage)
            m.Lathe([(0.21f + 0.02f * MathF.Abs(MathF.Sin(pose.Phase * MathF.Tau)), 0.06f), (0.16f, 0.3f), (0.14f, 0.46f), (0.07f, 0.56f)], kit.Coat, 16);
        else m.Lathe([(0.17f, 0.19f), (0.15f, 0.32f), (0.165f, 0.46f), (0.08f, 0.56f)], kit.Coat, 16);
        m.At(0, 0, 0.3f, () => m.Lathe([(0.16f, 0), (0.168f, 0.02f), (0.165f, 0.045f), (0.15f, 0.05f)],
            kit.Job == Job.Mage ? kit.Trim : Palette.Leather, 16, true, 0.6f));
        m.Ball(new(0.155f, 0, 0.325f), new(0.03f), Palette.Gold, 8);
        if (armour || kit is { Job: Job.Archer, Tier: > 3 })
        {
            m.Lathe([(0.165f, 0.36f), (0.178f, 0.46f), (0.09f, 0.565f)], kit.Trim, 16, true, 0.6f);
            // One plate a shoulder at tiers 2 and 3, two from tier 4, the second gold, lower and
            // further out. Archers stop at the breastplate.
            if (armour && kit.Tier > 1)
                foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                    for (int i = 0; i < (kit.Tier > 3 ? 2 : 1); i++)
                        m.Ball(new(0, s * (0.17f + i * 0.03f), 0.5f - i * 0.05f), new(0.088f, 0.082f, 0.065f), i == 1 ? Palette.Gold : kit.Trim, 12, 0.7f);
        }
        if (kit.Job == Job.Hero || kit.Tier == 5 && kit.Job != Job.Mage) Cape(m, kit.Cloth, pose.Phase);
        for (int i = 0; i < 2; i++)
        {
            Vector3 shoulder = new(0, (i * 2 - 1) * 0.17f, 0.48f), hand = i == 0 ? pose.Right : pose.Left;
            var elbow = (shoulder + hand) / 2 + new Vector3(-0.03f, (i * 2 - 1) * 0.035f, -0.02f);
            m.Limb(shoulder, elbow, 0.063f, 0.056f, kit.Coat, 8, 0.5f);
            m.Limb(elbow, hand, 0.056f, 0.05f, kit.Tier > 2 && armour ? kit.Trim : kit.Coat, 8, 0.5f);
            m.Ball(hand, new(0.054f), Palette.Skin, 10, 0.6f);
        }
        Weapons.Hold(m, kit, pose);
        // The head looks ahead whatever the shoulders do.
        m.With(Matrix4x4.CreateRotationZ(-pose.Twist) * Matrix4x4.CreateRotationY(-pose.Lean * 0.6f) * Matrix4x4.CreateTranslation(0, 0, 0.56f),
            () => Heads.Draw(m, kit));
    }

    private static void Cape(Mesh m, Material cloth, float phase)
    {
        Vector3 P(int i, float v)
        {
            // The wave grows with v, so the top edge stays fixed at the shoulders while the hem
            // swings.
            float a = -0.17f + i * 0.0425f, flap = 0.05f * MathF.Sin(phase * MathF.Tau + i * 0.7f + v * 3) * v;
            return new(-0.12f - v * 0.2f - flap, a * (1 + 0.45f * v), 0.54f - v * 0.43f);
        }
        for (int i = 0; i < 8; i++)
            for (int j = 0; j < 4; j++) m.Quad(P(i, j / 4f), P(i + 1, j / 4f), P(i + 1, (j + 1) / 4f), P(i, (j + 1) / 4f), cloth, 0.45f + i % 2 * 0.2f);
    }
}
