namespace Bake;

/// <summary>Five kinds of wood, each filling one cell of the map.</summary>
public static class Woods
{
    private const float Step = 0.42f;

    public static void Grove(Mesh m, int kind)
    {
        // Rows reach to the cell's edges, so that woods of several cells close up.
        const int rows = 5;
        for (int i = 0; i < rows * rows; i++)
        {
            float x = (i / rows - 2) * Step + m.Rng.Jitter(0.13f), y = (i % rows - 2) * Step + m.Rng.Jitter(0.13f), s = m.Rng.Range(0.74f, 1.2f);
            switch (kind)
            {
                case 1: m.Pine(x, y, s * 1.1f); break;
                case 2: if (i % 3 == 0) m.Pine(x, y, s * 1.1f); else m.Tree(x, y, s); break;
                case 3: m.Tree(x, y, s * 1.05f); break;
                case 4: if (i % 4 == 1) m.Pine(x, y, s); else m.Tree(x, y, s, i % 4 == 0 ? null : Palette.Autumn); break;
                default:
                    if (i % 2 == 1 || i >= 18) m.Bush(x, y, m.Rng.Range(0.12f, 0.2f));
                    else if (i % 4 == 0) m.Tree(x, y, s * 0.9f);
                    else m.Pine(x, y, s * 0.85f);
                    break;
            }
        }
        for (int i = 0; i < 7; i++) m.Bush(m.Rng.Jitter(0.95f), m.Rng.Jitter(0.95f), m.Rng.Range(0.08f, 0.14f));
        if (kind == 5) { m.Rocks(0.5f, 0.6f, 0.16f); m.Log(new(-0.2f, 0.85f, 0.08f), new(0.35f, 0.95f, 0.08f), 0.085f); }
    }

    /// <summary>The oldest tree of the world: nobody owns it, everybody wants to stand below it.</summary>
    public static void WorldTree(Mesh m)
    {
        for (int i = 0; i < 11; i++)
        {
            float a = i * 0.571f, r = 0.85f + 0.25f * (i % 2);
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
            m.At(1.25f * MathF.Cos(i * 0.785f), 1.25f * MathF.Sin(i * 0.785f), 0, () =>
            {
                m.Block(0, 0, 0, 0.2f, 0.14f, 0.42f + 0.1f * (i % 3), Palette.Stone, 0.03f, 0.6f);
                m.Ball(new(0.1f, 0, 0.28f), new(0.02f, 0.035f, 0.05f), Palette.Magic, 8);
            }, i * 45);
    }
}
