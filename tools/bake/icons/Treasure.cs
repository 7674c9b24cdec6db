/*
 * Builds the mesh of an open chest heaped with gold; x runs from the hinges to the lock, y along
 * the width and z upward. Draw lays down the body, its bands and the lock, then calls Lid under a
 * transform that tips it back by 1.85 radians, about 106 degrees, and finally Heap. Body and lid
 * take their size from the same constants, while the numbers in Heap are fitted to them by hand.
 * Coins are placed by the random numbers of the mesh, so adding a draw shifts the later ones.
 */
namespace Bake;

/// <summary>A great chest, thrown open, with more gold in it than it can hold. Seen large, beside what it gave.</summary>
public static class Treasure
{
    private const float Deep = 0.86f, Wide = 1.36f, High = 0.5f;
    private static readonly Material s_boards = Palette.ClothRed with { Grain = new(3), GrainAmount = 0.2f }, s_gold = Palette.Gold;
    /// <summary>
    /// Body and lid both read these places along y, which keeps their bands in line.
    /// </summary>
    private static readonly float[] s_bands = [-0.62f, -0.22f, 0.22f, 0.62f];

    public static void Draw(Mesh m)
    {
        m.PlankBlock(0, 0, 0, Deep, Wide, High, s_boards, 0.125f);
        foreach (float y in s_bands) m.Block(Deep / 2 + 0.01f, y, 0, 0.07f, 0.1f, High, s_gold, 0.015f, 0.5f);
        foreach (float x in (ReadOnlySpan<float>)[-0.36f, 0.38f]) m.Block(x, Wide / 2 + 0.01f, 0, 0.1f, 0.07f, High, s_gold, 0.015f, 0.5f);
        foreach (float z in (ReadOnlySpan<float>)[0, High - 0.05f]) m.Block(0, 0, z, Deep + 0.11f, Wide + 0.11f, 0.075f, s_gold, 0.015f, 0.6f);
        m.Box(new(Deep / 2 + 0.07f, 0, High - 0.08f), new(0.06f, 0.24f, 0.26f), s_gold, 0.025f, 0.9f);
        m.Ball(new(Deep / 2 + 0.1f, 0, High - 0.08f), new(0.02f, 0.035f, 0.055f), Palette.DarkGap, 10);
        // Thrown back over its hinges.
        m.With(Matrix4x4.CreateRotationY(-1.85f) * Matrix4x4.CreateTranslation(-Deep / 2, 0, High + 0.04f), () => Lid(m));
        Heap(m);
    }

    /// <summary>Half a barrel; x runs from the hinges to the lock.</summary>
    private static void Lid(Mesh m)
    {
        const int boards = 9;
        void Arch(float y, float wide, float far, float thick, Material mat)
        {
            for (int i = 0; i < boards; i++)
            {
                float a = (i + 0.5f) * MathF.PI / boards, r = Deep / 2 + far;
                // A flat box is turned about its own middle, then moved onto the arc. With nine
                // boards, a is 10 degrees for the first, 90 for the fifth, which lies level on
                // top, and 170 for the last. The width is the side of a polygon drawn around
                // radius r, plus 0.004 of overlap: r = 0.4 gives about 0.145.
                m.With(Matrix4x4.CreateRotationY(a - MathF.PI / 2) * Matrix4x4.CreateTranslation(Deep / 2 - MathF.Cos(a) * r, y, MathF.Sin(a) * r), () =>
                    m.Box(default, new(2 * r * MathF.Tan(MathF.PI / boards / 2) + 0.004f, wide, thick), mat, 0.01f, i % 2 == 0 ? 0.35f : 0.6f));
            }
        }
        Arch(0, Wide - 0.02f, -0.03f, 0.06f, s_boards);
        foreach (float y in s_bands) Arch(y, 0.1f, 0.015f, 0.05f, s_gold);
        var half = new Vector2[14];
        for (int i = 0; i < half.Length; i++)
        {
            float a = i * MathF.PI / (half.Length - 1);
            // The outline is lowered by 0.15 here and raised again by the 0.15 in the basis below,
            // so the two must change together.
            half[i] = new(-MathF.Cos(a) * (Deep / 2 - 0.03f), MathF.Sin(a) * (Deep / 2 - 0.03f) - 0.15f);
        }
        Solids.Sides(s => m.With(Solids.Basis(new(Deep / 2, s * (Wide / 2 - 0.04f), 0.15f), Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitY),
            () => m.Plate(half, 0.05f, s_boards, 0.5f)));
        m.Block(Deep - 0.02f, 0, -0.02f, 0.08f, Wide + 0.04f, 0.07f, s_gold, 0.015f, 0.6f);
    }

    private static void Heap(Mesh m)
    {
        void Coin(float x, float y, float z, float lean) => m.With(Matrix4x4.CreateRotationX(m.Rng.Jitter(lean)) * Matrix4x4.CreateRotationY(m.Rng.Jitter(lean))
            * Matrix4x4.CreateTranslation(x, y, z), () =>
        {
            m.Cylinder(0.085f, 0.026f, s_gold, 18, 0.6f);
            m.Cylinder(0.06f, 0.034f, s_gold, 16, 0.9f);
        });
        for (int i = 0; i < 230; i++)
        {
            float x = m.Rng.Jitter(0.4f), y = m.Rng.Jitter(0.62f);
            // The heap is a dome: in the middle a coin lies 0.21 to 0.29 above High, while at x =
            // 0.4 the first factor is down to 0.06. Max keeps two negative factors from
            // multiplying into a false peak.
            Coin(x, y, High + 0.03f + 0.26f * MathF.Max(0, 1 - x * x / 0.17f) * MathF.Max(0, 1 - y * y / 0.42f) * (0.7f + 0.3f * m.Rng.Next()), 0.6f);
        }
        // Some have run over the edge.
        for (int i = 0; i < 34; i++) Coin(0.6f + m.Rng.Next() * 0.34f, m.Rng.Jitter(0.66f), i % 4 * 0.022f, 0.12f);
        foreach (var (x, y, z, size, stone) in (ReadOnlySpan<(float, float, float, float, Material)>)
            [(0.22f, 0.36f, 0.66f, 0.12f, Palette.ClothRed), (0.3f, -0.3f, 0.64f, 0.11f, Palette.Magic), (0.02f, 0.08f, 0.8f, 0.1f, Palette.ClothGreen),
                (0.78f, 0.42f, 0.06f, 0.09f, Palette.ClothPurple), (0.86f, -0.26f, 0.06f, 0.09f, Palette.ClothRed)])
            m.At(x, y, z, () => m.Lathe([(0, -size), (size, size * 0.2f), (size * 0.62f, size * 0.75f), (0, size * 0.75f)],
                stone with { Gloss = 1, Glow = 0.25f }, 7,
                false, 0.8f));
        // Scale and tilt come before the move, so the position is in units of the chest and is not
        // shrunk.
        m.With(Matrix4x4.CreateScale(0.42f) * Matrix4x4.CreateRotationX(0.25f) * Matrix4x4.CreateTranslation(0, -0.34f, 0.72f),
            () => Tools.Crown(m, s_gold, Palette.ClothPurple));
        m.With(Matrix4x4.CreateScale(0.4f) * Matrix4x4.CreateRotationX(-0.2f) * Matrix4x4.CreateTranslation(-0.14f, 0.42f, 0.68f),
            () => Tools.Cup(m, s_gold));
    }
}
