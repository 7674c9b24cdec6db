/*
 * Fills a mesh with one small scene of life in open country. A caller picks a method from All;
 * each sets ready-made buildings, tents, trees and props around the origin, with At moving,
 * turning and scaling whatever its callback draws. Well and Stag are helpers that build one object
 * from simple shapes, and the scenes share nothing but the deer's material.
 */
namespace Bake;

/// <summary>What a traveller remembers of a stretch of open land: people who live there, and game.</summary>
public static class Landmarks
{
    public static readonly Action<Mesh>[] All = [Hamlet, Mill, Camp, Deer, Farmstead];

    private static readonly Material s_deer = new("#5a2f22", "#a8683a", "#e0a868") { GrainAmount = 0.08f };

    private static void Hamlet(Mesh m)
    {
        m.At(-0.4f, -0.35f, 0, () => Buildings.House(m, 1), 0, 0.72f);
        m.At(0.42f, -0.5f, 0, () => Buildings.House(m, 2), 0, 0.6f);
        m.At(-0.5f, 0.52f, 0, () => Buildings.House(m, 4), 0, 0.58f);
        Well(m, 0.3f, 0.25f);
        m.Fence(new(0.75f, 0.7f), new(0.1f, 0.75f));
        m.Tree(-0.95f, 0.1f, 0.75f);
        m.Bush(0.78f, -0.1f, 0.12f);
        m.Bush(-0.05f, 0.8f, 0.1f);
    }

    /// <summary>
    /// Each part reaches a little into the next so that no gap shows: the posts start at 0.1 inside
    /// a wall 0.12 high and end at 0.34, above the roof's lower edge at 0.32.
    /// </summary>
    private static void Well(Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        m.RoundTower(0.12f, 0.12f, Palette.Stone, 0.06f);
        m.Beam(new(-0.1f, 0, 0.1f), new(-0.1f, 0, 0.34f), 0.025f, Palette.Wood, 0.6f);
        m.Beam(new(0.1f, 0, 0.1f), new(0.1f, 0, 0.34f), 0.025f, Palette.Wood, 0.6f);
        m.Cone(0.19f, 0.32f, 0.13f, Palette.RoofRed, null, 0.06f);
    });

    private static void Mill(Mesh m)
    {
        m.At(-0.1f, -0.2f, 0, () => Buildings.Windmill(m), -35, 1.2f);
        m.WheatField(0.35f, 0.5f, 0.95f, 0.55f, 0.13f);
        m.Sack(0.4f, -0.2f, 0.1f);
        m.Sack(0.52f, -0.12f, 0.08f);
        m.Bush(-0.6f, 0.2f, 0.13f);
        m.Tree(-0.75f, -0.5f, 0.7f);
    }

    /// <summary>Hunters by their fire.</summary>
    private static void Camp(Mesh m)
    {
        m.At(-0.4f, -0.1f, 0, () => m.Tent(0.62f, 0.5f, 0.42f, Palette.ClothCream), 20);
        m.At(0.15f, -0.6f, 0, () => m.Tent(0.5f, 0.42f, 0.36f, Palette.ClothRed), 60);
        m.Campfire(0.3f, 0.15f);
        // With a radius of 0.055 and its axis at 0.06, the log lies practically on the ground.
        m.Log(new(0.1f, 0.55f, 0.06f), new(0.55f, 0.5f, 0.06f), 0.055f);
        m.Pine(-0.75f, -0.7f, 0.95f);
        m.Pine(-0.4f, -0.85f, 0.75f);
        m.Barrel(-0.1f, 0.45f);
    }

    private static void Deer(Mesh m)
    {
        // Size also decides the antlers: only the first animal, at 1, passes the test for more
        // than 0.9.
        foreach (var (x, y, turn, size) in ((float, float, float, float)[])[(-0.35f, -0.1f, 30, 1), (0.3f, 0.25f, -70, 0.85f), (0.15f, -0.45f, 140, 0.7f)])
            m.At(x, y, 0, () => Stag(m, size > 0.9f), turn, size);
        for (int i = 0; i < 12; i++) m.Tuft(m.Rng.Jitter(0.8f), m.Rng.Jitter(0.8f), m.Rng.Range(0.09f, 0.15f));
        m.Bush(-0.7f, 0.45f, 0.14f);
        m.Tree(-0.7f, -0.6f, 0.9f);
    }

    private static void Stag(Mesh m, bool antlers)
    {
        m.Limb(new(-0.13f, 0, 0.24f), new(0.12f, 0, 0.25f), 0.075f, 0.07f, s_deer, 12, 0.6f);
        // Here e picks the hind or front pair and s the side. The legs begin at 0.22, inside the
        // body, and spread slightly on their way down to the ground.
        foreach (int e in (ReadOnlySpan<int>)[-1, 1])
            foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Limb(new(e * 0.13f, s * 0.04f, 0.22f), new(e * 0.14f, s * 0.045f, 0), 0.028f, 0.016f, s_deer, 8,
                0.4f);
        m.Limb(new(0.14f, 0, 0.28f), new(0.22f, 0, 0.43f), 0.05f, 0.036f, s_deer, 10, 0.6f);
        m.Limb(new(0.21f, 0, 0.44f), new(0.31f, 0, 0.4f), 0.042f, 0.024f, s_deer, 10, 0.7f);
        m.Ball(new(-0.2f, 0, 0.27f), new(0.03f, 0.03f, 0.035f), Palette.ClothCream, 8, 0.9f);
        // Antlers come last, so an animal without them is complete at this point.
        if (!antlers) return;
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Limb(new(0.2f, s * 0.02f, 0.47f), new(0.15f, s * 0.12f, 0.62f), 0.014f, 0.008f, Palette.LightWood, 6, 0.8f);
            // The tine starts about 60 percent of the way up the main branch drawn above, so
            // moving one means moving the other.
            m.Limb(new(0.17f, s * 0.08f, 0.55f), new(0.25f, s * 0.11f, 0.62f), 0.011f, 0.006f, Palette.LightWood, 6, 0.8f);
        }
    }

    private static void Farmstead(Mesh m)
    {
        m.At(-0.3f, -0.4f, 0, () => Buildings.House(m, 2), 0, 0.85f);
        m.WheatField(0.3f, 0.5f, 1.15f, 0.6f, 0.14f);
        m.At(0.55f, -0.35f, 0, () => m.Lathe([(0.16f, 0), (0.2f, 0.1f), (0.15f, 0.24f), (0, 0.38f)], Palette.Thatch, 16, true, 0.6f));
        // The fence runs just beyond the wheat, whose edge is at 0.5 + 0.6 / 2 = 0.8.
        m.Fence(new(0.95f, 0.85f), new(-0.35f, 0.88f));
        m.Tree(-0.85f, 0.2f, 0.85f);
        m.Tree(-0.8f, 0.65f, 0.6f);
    }
}
