namespace Bake;

/// <summary>Pieces of wood that fill one cell of the map each, and what grows along their edges and in clearings.</summary>
public static class Woods
{
    /// <summary>Softly drawn, or dark lines would be all that one sees of a forest.</summary>
    public static readonly Shot Shot = new() { Outline = 0.22f, Cavity = 0.4f, SkyReach = 0.7f };

    private static readonly Material s_oak = Leaves("#24523f", "#55903c", "#b9d45c"), s_elm = Leaves("#1f4d46", "#417f42", "#93bd55"),
        s_birch = Leaves("#3d6b3a", "#86ad3f", "#dfe57a"), s_rust = Leaves("#7a3a2c", "#c9702c", "#f3b454"),
        s_fir = Leaves("#173f49", "#2f6b4b", "#84b35c");

    private delegate void Plant(Mesh m, float x, float y, float size);

    private static readonly Plant s_pine = (m, x, y, size) => m.Pine(x, y, size * 1.15f, s_fir), s_green = Tree(s_oak), s_dark = Tree(s_elm),
        s_red = Tree(s_rust), s_gold = Tree(Palette.Autumn);

    /// <summary>Trees of one stand are kin, so that a forest has broad patches and no pattern of cells.</summary>
    private static readonly Plant[][] s_stands =
        [
            [s_pine], [s_pine, s_pine, s_dark], [s_dark], [s_dark, s_green],
            [s_green], [s_green, Birch, Birch], [s_green, s_gold, s_green], [s_gold, s_red, s_gold],
        ],
        s_edges =
        [
            [s_pine], [s_pine, s_dark], [s_dark, s_green], [s_green],
            [Birch, s_green], [s_dark, Birch], [s_gold, s_green], [s_red, s_gold],
        ];

    public static int Stands => s_stands.Length;
    public static int Edges => s_edges.Length;

    private static Material Leaves(string shade, string middle, string light) => new(shade, middle, light) { GrainAmount = 0.1f, Variety = 0.45f };

    private static Plant Tree(Material leaf) => (m, x, y, size) => m.Tree(x, y, size * 1.1f, leaf);

    /// <summary>Trees of several heights that close up with those of the next cells.</summary>
    public static void Stand(Mesh m, int kind) => Fill(m, s_stands[kind - 1], 16, 1.02f);

    /// <summary>Single trees and bushes, where a wood ends or opens.</summary>
    public static void Edge(Mesh m, int kind)
    {
        Fill(m, s_edges[kind - 1], 3 + kind % 4, 0.85f);
        for (int i = 0; i < 6; i++) m.Bush(m.Rng.Jitter(0.95f), m.Rng.Jitter(0.95f), m.Rng.Range(0.08f, 0.17f), i % 3 == 0 ? s_birch : s_oak);
    }

    private static void Fill(Mesh m, Plant[] plants, int count, float reach)
    {
        // Evenly spread, yet in no rows.
        const float golden = 0.7548777f, silver = 0.5698403f;
        float off = m.Rng.Next();
        for (int i = 1; i <= count; i++)
        {
            float x = ((i * golden + off) % 1 * 2 - 1) * reach, y = ((i * silver + off) % 1 * 2 - 1) * reach;
            m.Rng.Pick(plants)(m, x, y, m.Rng.Range(0.78f, 1.4f));
        }
    }

    private static void Birch(Mesh m, float x, float y, float size) => m.At(x, y, 0, () =>
    {
        m.Limb(default, new(0.02f, 0, 0.7f), 0.045f, 0.03f, Palette.ClothCream, 8, 0.8f);
        m.Crown(new(0, 0, 0.85f), new(0.23f, 0.23f, 0.4f), s_birch, 130, 0.085f);
    }, m.Rng.Range(0, 360), size);

    /// <summary>The oldest tree of the world: nobody owns it, everybody wants to stand below it.</summary>
    public static void WorldTree(Mesh m)
    {
        for (int i = 0; i < 11; i++)
        {
            float a = i * 0.571f, r = 0.75f + 0.2f * (i % 2);
            m.Limb(new(0, 0, 0.5f), new(r * 0.5f * MathF.Cos(a), r * 0.5f * MathF.Sin(a), 0.16f), 0.24f, 0.13f, Palette.Wood, 9, 0.6f);
            m.Limb(new(r * 0.5f * MathF.Cos(a), r * 0.5f * MathF.Sin(a), 0.16f), new(r * MathF.Cos(a + 0.2f), r * MathF.Sin(a + 0.2f), -0.02f), 0.13f,
                0.03f, Palette.Wood, 8, 0.5f);
        }
        m.Limb(default, new(0.04f, 0, 1.7f), 0.4f, 0.22f, Palette.Wood, 16, 0.55f);
        for (int i = 0; i < 14; i++)
            m.Limb(new(0.34f * MathF.Cos(i * 0.45f), 0.34f * MathF.Sin(i * 0.45f), 0.1f),
                new(0.24f * MathF.Cos(i * 0.45f + 0.7f), 0.24f * MathF.Sin(i * 0.45f + 0.7f), 1.5f), 0.06f, 0.04f, Palette.Wood, 6, m.Rng.Next());
        for (int i = 0; i < 9; i++)
        {
            float a = i * 0.785f, r = i == 8 ? 0 : 0.95f, z = 1.95f + i % 2 * 0.25f + (i == 8 ? 0.65f : 0);
            m.Limb(new(0, 0, 1.2f), new(r * 0.9f * MathF.Cos(a), r * 0.9f * MathF.Sin(a), z - 0.1f), 0.14f, 0.06f, Palette.Wood);
            m.Crown(new(r * MathF.Cos(a), r * MathF.Sin(a), z), new(0.7f, 0.7f, 0.58f), Palette.Leaf, 460, 0.125f);
        }
        for (int i = 0; i < 26; i++)
        {
            float a = i * 2.4f, r = 0.3f + 0.05f * i;
            m.Ball(new(r * MathF.Cos(a), r * MathF.Sin(a), 0.7f + i % 7 * 0.28f), new(0.035f + 0.02f * (i % 3)), Palette.Magic, 8);
        }
        for (int i = 0; i < 8; i++)
            m.At(0.86f * MathF.Cos(i * 0.785f), 0.86f * MathF.Sin(i * 0.785f), 0, () =>
            {
                m.Block(0, 0, 0, 0.2f, 0.14f, 0.42f + 0.1f * (i % 3), Palette.Stone, 0.03f, 0.6f);
                m.Ball(new(0.1f, 0, 0.28f), new(0.02f, 0.035f, 0.05f), Palette.Magic, 8);
            }, i * 45);
    }
}
