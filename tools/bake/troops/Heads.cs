/*
 * Draws a figure's head with its origin at the base and the face towards +x. The face goes first,
 * then the job picks the headgear, and the tier decides how rich it is. Each kind of headgear
 * handles tier 1 separately and returns, so the code after that can count on tier 2 or more. The
 * face can also be drawn alone, awake or asleep.
 */
namespace Bake;

/// <summary>Heads and what sits on them.</summary>
public static class Heads
{
    public static void Face(Mesh m, float forward = 0, bool asleep = false)
    {
        m.Ball(new(0.01f, 0, 0.13f), new(0.15f, 0.15f, 0.155f), Palette.Skin, 18, 0.6f);
        // forward shifts eyes and nose but not the skull. Asleep, the eyes become low, wide slits.
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.Ball(new(0.147f + forward, s * 0.055f, asleep ? 0.112f : 0.125f), asleep ? new(0.012f, 0.034f, 0.009f) : new(0.02f, 0.02f, 0.034f),
                Palette.DarkGap, 8);
        m.Ball(new(0.165f + forward, 0, 0.095f), new(0.025f), Palette.Skin, 8, 0.75f);
    }

    public static void Draw(Mesh m, Kit kit)
    {
        // From tier 2 the archer's hood adds a second ball of skin that reaches x = 0.075 + 0.14 =
        // 0.215. Eyes left at 0.147 would be buried in it, so they move out by 0.06.
        Face(m, kit.Job == Job.Archer && kit.Tier > 1 ? 0.06f : 0);
        switch (kit.Job)
        {
            case Job.Archer: Hood(m, kit); break;
            case Job.Mage: Mage(m, kit); break;
            default: Helmet(m, kit); break;
        }
    }

    private static void Helmet(Mesh m, Kit kit)
    {
        // Tested before the job, so a tier 1 hero wears the cap too.
        if (kit.Tier == 1) // a cap is all the militia has
        {
            m.Lathe([(0.165f, 0.17f), (0.16f, 0.22f), (0.1f, 0.3f), (0, 0.32f)], Palette.Leather, 16, true, 0.6f);
            m.Lathe([(0.16f, 0.165f), (0.18f, 0.175f), (0.165f, 0.2f)], Palette.Leather, 16, true, 0.3f);
            return;
        }
        bool gold = kit.Job == Job.Hero || kit.Tier == 5;
        m.Lathe([(0.172f, 0.16f), (0.178f, 0.19f), (0.155f, 0.25f), (0.09f, 0.31f), (0, 0.335f)], kit.Tier > 3 ? Palette.Silver : Palette.Iron, 18, true, 0.6f);
        m.Lathe([(0.172f, 0.16f), (0.188f, 0.17f), (0.188f, 0.2f), (0.172f, 0.21f)], gold ? Palette.Gold : Palette.Silver, 18);
        if (kit.Tier > 2) m.Box(new(0.175f, 0, 0.12f), new(0.025f, 0.03f, 0.1f), gold ? Palette.Gold : Palette.Silver, 0.005f);
        if (kit.Tier > 3) foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.Limb(new(-0.02f, s * 0.148f, 0.17f), new(0.035f, s * 0.13f, 0.03f), 0.045f, 0.018f, Palette.Silver, 10, 0.6f);
        // Tier 2 stops here, with dome and band but no crest.
        if (kit.Tier == 2) return;
        // The height falls with the square of i, so the crest curves down the back: the first ball
        // is at 0.365 and the last at 0.365 - 0.275 = 0.09. Shades alternate between 0.5 and 0.8.
        for (int i = 0; i < 6; i++)
            m.Ball(new(0.07f - i * 0.05f, 0, 0.365f - i * i * 0.011f), new(0.05f, 0.03f, gold ? 0.085f : 0.062f), kit.Cloth, 10, 0.5f + i % 2 * 0.3f);
    }

    private static void Hood(Mesh m, Kit kit)
    {
        if (kit.Tier == 1)
        {
            m.Ball(new(-0.02f, 0, 0.19f), new(0.155f, 0.16f, 0.13f), Palette.Wood, 14, 0.5f);
            m.Lathe([(0.158f, 0.15f), (0.166f, 0.17f), (0.158f, 0.19f)], Palette.ClothRed, 16);
            return;
        }
        m.Lathe([(0.185f, 0.05f), (0.182f, 0.16f), (0.13f, 0.27f), (0, 0.33f)], kit.Cloth, 18, true, 0.5f);
        // Pushes the face out through the hood, whose radius of 0.185 would otherwise cover it.
        m.Ball(new(0.075f, 0, 0.13f), new(0.14f, 0.14f, 0.13f), Palette.Skin, 18, 0.6f);
        m.Limb(new(-0.05f, 0, 0.29f), new(-0.19f, 0, 0.25f), 0.07f, 0.01f, kit.Cloth, 8);
        if (kit.Tier > 3) m.Lathe([(0.17f, 0.2f), (0.182f, 0.21f), (0.155f, 0.25f)], kit.Trim, 18);
        // One feather at tiers 2 and 3, two at 4 and three at 5; the second is cream.
        for (int i = 0; i < (kit.Tier > 2 ? kit.Tier - 2 : 1); i++)
            m.Limb(new(0 - i * 0.03f, 0.15f, 0.22f), new(-0.12f - i * 0.04f, 0.2f, 0.38f + i * 0.02f), 0.025f, 0.006f,
                i == 1 ? Palette.ClothCream : Palette.ClothRed, 6, 0.8f);
    }

    private static void Mage(Mesh m, Kit kit)
    {
        if (kit.Tier == 1) // an apprentice still has hair to show
        {
            m.Ball(new(-0.03f, 0, 0.18f), new(0.16f, 0.165f, 0.14f), Palette.Autumn, 14, 0.4f);
            return;
        }
        m.Lathe([(0.235f, 0.195f), (0.245f, 0.21f), (0.15f, 0.225f), (0.11f, 0.32f), (0.05f, 0.42f)], kit.Cloth, 18, true, 0.55f);
        m.Lathe([(0.157f, 0.218f), (0.143f, 0.255f)], Palette.Gold, 18);
        // The hat's profile ends open at z = 0.42 with radius 0.05. The bent tip starts there at
        // 0.052, wide enough to close it.
        m.Limb(new(0, 0, 0.42f), new(-0.11f, 0, 0.5f), 0.052f, 0.01f, kit.Cloth, 8, 0.6f);
        // The beard lengthens with the tier: its lower end is at -0.125 for tier 3 and -0.175 for
        // tier 5.
        if (kit.Tier > 2) m.Limb(new(0.13f, 0, 0.06f), new(0.14f, 0, -0.05f - kit.Tier * 0.025f), 0.075f, 0.015f, Palette.ClothCream, 10, 0.75f);
        if (kit.Tier == 5) for (int i = 0; i < 5; i++) m.At(0, 0, 0.24f, () => m.Ball(new(0.2f, 0, 0), new(0.02f), Palette.Magic, 8, 0.9f), i * 72);
    }
}
