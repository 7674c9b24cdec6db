/*
 * Adds furniture, a cat and wall pieces to a Mesh as extension methods, built from blocks, beams,
 * balls and turned profiles. Most place themselves through Mesh.At and then work around their own
 * middle, with x toward the viewer, y along the wall and z up from the piece's foot; Anvil and
 * Books take no place, so their caller has to move them. A block is centred on its x and y but
 * grows upward from its z, which is why heights are stacked by adding. Table and Books draw from
 * the mesh's generator, so the order of calls affects how they look.
 */
namespace Bake;

/// <summary>What stands in the rooms of the town. Long things lie along y, as the wall does.</summary>
public static class Furniture
{
    /// <summary>
    /// Books picks from these by a random index, so a change in their number changes the covers of
    /// existing rooms. Gold is made dull, to look like binding and not like metal.
    /// </summary>
    private static readonly Material[] s_covers = [Palette.ClothRed, Palette.ClothBlue, Palette.ClothGreen, Palette.ClothPurple, Palette.Leather,
        Palette.RoofRed, Palette.Gold with { Metal = 0, Gloss = 0 }, Palette.ClothCream];

    /// <summary>A bed with its pillow at the left, and the blanket hanging over its side.</summary>
    /// <param name="head">Of whoever lies in it, as it sits on a neck; he looks at the viewer.</param>
    public static void Bed(this Mesh m, float x, float y, Material blanket, Action? head = null) => m.At(x, y, 0, () =>
    {
        // The head end at -0.72 is the higher one, 0.66 against 0.44; each knob sits 0.04 above
        // its board.
        foreach (float end in (ReadOnlySpan<float>)[-0.72f, 0.72f])
        {
            m.Block(0, end, 0, 0.62f, 0.09f, end < 0 ? 0.66f : 0.44f, Palette.Wood, 0.03f, 0.6f);
            foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Ball(new(s * 0.26f, end, end < 0 ? 0.7f : 0.48f), new(0.06f), Palette.LightWood, 10, 0.8f);
        }
        m.Block(0, 0, 0.12f, 0.6f, 1.4f, 0.12f, Palette.Wood, 0.02f, 0.5f);
        m.Block(0, 0, 0.24f, 0.56f, 1.36f, 0.1f, Palette.ClothCream, 0.04f, 0.7f);
        m.Ball(new(0, -0.5f, 0.4f), new(0.26f, 0.17f, 0.1f), Palette.Snow, 16, 0.5f);
        // The blanket's top is at 0.3 + 0.08 = 0.38, the height at which something can lie on the
        // bed.
        m.Block(0, 0.24f, 0.3f, 0.66f, 0.86f, 0.08f, blanket, 0.04f, 0.6f);
        // Nine strips hang down the side toward the viewer. The remainder gives lower edges of
        // 0.16, 0.19 and 0.175 in turn, and the height is 0.36 - low, so only the hem is uneven
        // and the tops stay level.
        for (int i = 0; i < 9; i++)
        {
            float low = 0.16f + i * 5 % 3 * 0.015f;
            m.Block(0.325f + i % 2 * 0.014f, -0.142f + i * 0.0955f, low, 0.05f, 0.1f, 0.36f - low, blanket, 0.022f, 0.45f + i % 2 * 0.2f);
        }
        // With nobody in it the bed gets a folded sheet and is done; the body, feet and raised
        // sheet below belong to a sleeper.
        if (head == null)
        {
            m.Block(0, -0.17f, 0.31f, 0.67f, 0.12f, 0.09f, Palette.ClothCream, 0.05f, 0.8f);
            return;
        }
        // The head is tilted first, by 0.8 radians or about 46 degrees along the bed, and then
        // moved to the pillow. In the other order the turn would swing it away from there.
        m.With(Matrix4x4.CreateRotationX(0.8f) * Matrix4x4.CreateTranslation(0.08f, -0.33f, 0.42f), head);
        m.Limb(new(0, -0.12f, 0.38f), new(0, 0.5f, 0.36f), 0.22f, 0.14f, blanket, 18, 0.6f);
        m.Ball(new(0, 0.56f, 0.4f), new(0.15f, 0.08f, 0.12f), blanket, 14, 0.6f);
        m.Ball(new(0, -0.2f, 0.37f), new(0.33f, 0.08f, 0.24f), Palette.ClothCream, 18, 0.8f);
    });

    /// <summary>An anvil on its block of wood, with iron that still glows.</summary>
    public static void Anvil(this Mesh m)
    {
        // The profile is pairs of radius and height; ending at radius 0 closes the top. Each part
        // above starts where the one below ends: 0.3, 0.42 and 0.54.
        m.Lathe([(0.22f, 0), (0.2f, 0.3f), (0, 0.3f)], Palette.Wood, 14);
        m.Block(0, 0, 0.3f, 0.24f, 0.3f, 0.12f, Palette.Iron, 0.03f, 0.5f);
        m.Block(0, 0.05f, 0.42f, 0.28f, 0.56f, 0.12f, Palette.Iron, 0.04f, 0.7f);
        m.Block(0, 0.02f, 0.54f, 0.05f, 0.42f, 0.035f, Palette.Fire, 0.01f, 0.6f);
    }

    /// <summary>
    /// The boards lie on top of the legs, so things on the table stand at high + 0.06: 0.48 with
    /// the default height.
    /// </summary>
    public static void Table(this Mesh m, float x, float y, float length, float depth = 0.5f, float high = 0.42f) => m.At(x, y, 0, () =>
    {
        foreach (int a in (ReadOnlySpan<int>)[-1, 1])
            foreach (int b in (ReadOnlySpan<int>)[-1, 1])
                m.Beam(new(a * (depth / 2 - 0.06f), b * (length / 2 - 0.09f), 0), new(a * (depth / 2 - 0.06f), b * (length / 2 - 0.09f), high), 0.08f,
                    Palette.Wood, 0.5f);
        for (int i = 0; i < 3; i++)
            m.Block((i - 1) * depth / 3, 0, high, depth / 3 - 0.008f, length, 0.06f, Palette.LightWood, 0.015f, m.Rng.Range(0.4f, 0.8f));
    });

    /// <summary>A board on the wall, with what <paramref name="thing"/> draws standing on it.</summary>
    public static void Shelf(this Mesh m, float y, float z, float length, int things, Action<int> thing) => m.At(0.14f, y, z, () =>
    {
        // The board hangs below the given z, so its upper face is at z and things stand there at
        // height 0.
        m.Block(0, 0, -0.05f, 0.3f, length, 0.05f, Palette.Wood, 0.012f, 0.7f);
        // Each thing gets the middle of an equal share: five on a length of 0.9 stand at -0.36,
        // -0.18, 0, 0.18 and 0.36. With none the board stays bare.
        for (int i = 0; i < things; i++) m.At(0, (i + 0.5f) * length / things - length / 2, 0, () => thing(i));
    });

    /// <summary>Books side by side, some leaning, some lying.</summary>
    public static void Books(this Mesh m, float length, float high)
    {
        // The loop has no step of its own; both the gap and the book must move y on, or it would
        // not end. A book begun just short of the limit can pass length / 2 by up to 0.04, which
        // Bookcase hides in its side post.
        for (float y = -length / 2; y < length / 2 - 0.06f;)
        {
            float wide = m.Rng.Range(0.05f, 0.1f), tall = high * m.Rng.Range(0.68f, 0.96f);
            // A low draw leaves a gap of 0.1 in place of a book. Width and height are already
            // drawn by then, and every draw shifts what the later books get.
            if (m.Rng.Next() < 0.05f) { y += 0.1f; continue; }
            var cover = s_covers[m.Rng.Int(s_covers.Length)];
            float lean = m.Rng.Next() < 0.08f ? 0.14f : 0;
            m.With(Matrix4x4.CreateRotationX(lean) * Matrix4x4.CreateTranslation(0, y + wide / 2, 0), () =>
            {
                m.Block(0, 0, 0, 0.2f, wide - 0.006f, tall, cover, 0.014f, m.Rng.Range(0.3f, 0.8f));
                // The gold bands stand out 0.005 from the spine, whose face is at 0.1.
                foreach (float at in (ReadOnlySpan<float>)[0.16f, 0.78f]) m.Block(0.09f, 0, tall * at, 0.03f, wide - 0.004f, 0.018f, Palette.Gold,
                    0.004f, 0.7f);
            });
            // A leaning book takes up more room, by half of lean times its height.
            y += wide + lean * tall * 0.5f;
        }
    }

    public static void Bookcase(this Mesh m, float y, float length, int rows, float row = 0.44f) => m.At(0.18f, y, 0, () =>
    {
        // Nine rows of 0.44 make 4.06, two make 0.98. A shelf's upper face is at i * row + 0.08,
        // where its books start; they get at most row - 0.07, while the next shelf begins row -
        // 0.05 above them.
        float high = rows * row + 0.1f;
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Block(0, s * length / 2, 0, 0.36f, 0.09f, high, Palette.Wood, 0.02f, 0.7f);
        m.Block(-0.12f, 0, 0, 0.05f, length, high, Palette.DarkGap, 0, 0.8f);
        for (int i = 0; i <= rows; i++) m.Block(0.01f, 0, i * row + 0.03f, 0.34f, length, 0.05f, Palette.Wood, 0.012f, 0.6f);
        for (int i = 0; i < rows; i++) m.At(0.02f, 0, i * row + 0.08f, () => m.Books(length - 0.12f, row - 0.07f));
        m.Block(0.02f, 0, high, 0.44f, length + 0.16f, 0.08f, Palette.LightWood, 0.03f, 0.6f);
    });

    /// <summary>A high chair with a cushion, for somebody of rank.</summary>
    public static void Throne(this Mesh m, float x, float y, Material cloth, float turn = 0) => m.At(x, y, 0, () =>
    {
        m.StoneBlock(0, 0, 0, 0.8f, 0.9f, 0.12f, Palette.Plaster, 0.12f);
        // All but the stone step is lifted by its height of 0.12; the turn at the end applies to
        // step and chair together.
        m.At(0, 0, 0.12f, () =>
        {
            m.Block(0, 0, 0.06f, 0.52f, 0.56f, 0.3f, Palette.Wood, 0.03f, 0.6f);
            m.Block(0.02f, 0, 0.36f, 0.48f, 0.5f, 0.09f, cloth, 0.045f, 0.6f);
            m.Block(-0.24f, 0, 0, 0.1f, 0.64f, 0.96f, Palette.Wood, 0.03f, 0.7f);
            m.Block(-0.18f, 0, 0.5f, 0.05f, 0.44f, 0.38f, cloth, 0.03f, 0.7f);
            m.Block(-0.24f, 0, 0.94f, 0.14f, 0.72f, 0.08f, Palette.Gold, 0.03f, 0.6f);
            m.Ball(new(-0.22f, 0, 1.07f), new(0.09f), Palette.Gold, 14, 0.7f);
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            {
                m.Ball(new(-0.22f, s * 0.31f, 1.06f), new(0.06f), Palette.Gold, 12, 0.7f);
                m.Beam(new(0.2f, s * 0.3f, 0), new(0.2f, s * 0.3f, 0.6f), 0.08f, Palette.Wood, 0.6f);
                m.Beam(new(-0.24f, s * 0.3f, 0.6f), new(0.26f, s * 0.3f, 0.6f), 0.09f, Palette.Gold, 0.6f);
            }
        });
    }, turn);

    public static void Candle(this Mesh m, float x, float y, float z, float size = 1) => m.At(x, y, z, () =>
    {
        m.Lathe([(0.09f, 0), (0.09f, 0.02f), (0.03f, 0.03f), (0.03f, 0.08f)], Palette.Gold, 12);
        m.Lathe([(0.03f, 0.06f), (0.028f, 0.22f), (0, 0.22f)], Palette.Snow, 10, true, 0.8f);
        // The flame's round end fills the small space above the wax, which stops at 0.22. This is
        // only the shape: a room that wants light from it lists that separately.
        m.Limb(new(0, 0, 0.24f), new(0, 0, 0.33f), 0.024f, 0.003f, Palette.Fire, 8, 0.9f);
    }, 0, size);

    /// <summary>A cat that sits and looks at the viewer.</summary>
    public static void Cat(this Mesh m, float x, float y, float z, Material fur, float turn = 0) => m.At(x, y, z, () =>
    {
        m.Ball(new(-0.04f, 0, 0.1f), new(0.11f, 0.09f, 0.11f), fur, 14, 0.5f);
        m.Ball(new(0.02f, 0, 0.16f), new(0.07f, 0.065f, 0.12f), fur, 12, 0.6f);
        m.Ball(new(0.05f, 0, 0.3f), new(0.075f, 0.085f, 0.07f), fur, 14, 0.6f);
        // Ears, forelegs and eyes come in mirrored pairs. The face is toward x, so a turn of 0
        // looks straight out of the wall.
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Limb(new(0.04f, s * 0.05f, 0.34f), new(0.035f, s * 0.065f, 0.42f), 0.03f, 0.004f, fur, 6, 0.6f);
            m.Limb(new(0.07f, s * 0.035f, 0.14f), new(0.09f, s * 0.035f, 0.015f), 0.025f, 0.028f, fur, 8, 0.7f);
            m.Ball(new(0.115f, s * 0.032f, 0.315f), new(0.014f), Palette.DarkGap, 8);
        }
        m.Ball(new(0.122f, 0, 0.285f), new(0.014f), Palette.Skin, 6);
        m.Limb(new(-0.1f, 0.03f, 0.04f), new(0.02f, 0.17f, 0.03f), 0.03f, 0.02f, fur, 8, 0.4f);
    }, turn);

    /// <summary>Cloth with a gold edge that hangs from a rod on the wall.</summary>
    public static void Hanging(this Mesh m, float y, float z, float wide, float high, Material cloth, Action? sign = null) => m.At(0.08f, y, z, () =>
    {
        m.Beam(new(0, -wide / 2 - 0.08f, 0), new(0, wide / 2 + 0.08f, 0), 0.045f, Palette.Gold, 0.6f);
        const int folds = 10;
        for (int i = 0; i < folds; i++)
        {
            float a = -wide / 2 + i * wide / folds, b = a + wide / folds;
            // The lower edge falls to a point: with 0.78 wide and 0.95 high it is at -0.95 at the
            // sides and about -1.2 in the middle. Max keeps rounding at the sides from lifting it
            // above -high.
            float Low(float u) => -high - MathF.Max(0, 1 - MathF.Abs(u) / (wide / 2)) * wide * 0.32f;
            // Odd edges stand 0.022 further out. Strip i ends at Out(i + 1), where the next
            // begins, so the folds join.
            float Out(int k) => 0.02f + k % 2 * 0.022f;
            m.Quad(new(Out(i), a, 0), new(Out(i + 1), b, 0), new(Out(i + 1), b, Low(b)), new(Out(i), a, Low(a)), cloth, 0.4f + i % 2 * 0.25f);
            m.Beam(new(Out(i) + 0.01f, a, Low(a)), new(Out(i + 1) + 0.01f, b, Low(b)), 0.035f, Palette.Gold, 0.7f);
        }
        // At 0.07 the sign clears the foremost fold, at 0.042.
        if (sign != null) m.At(0.07f, 0, -high * 0.52f, sign, -45);
    });
}
