/*
 * Models food, furniture and scenes by adding simple solids to the Mesh handed in; nothing is
 * returned and no state is kept. Things that stand on the ground use z as height, while flat ones
 * are drawn inside Still.Facing, where y is up and z points at the viewer. Larger scenes reuse
 * smaller models through At or With, as Feast does with Roast. Still later scales the whole mesh
 * to its picture, so proportions count and absolute size does not.
 */
namespace Bake;

/// <summary>Food, furniture and odd things among the items.</summary>
public static partial class Places
{
    public static void Roast(Mesh m)
    {
        // Lathe profiles are pairs of radius and height: this one goes out along the underside,
        // over the rim at 0.56 and back to the middle.
        m.Lathe([(0, 0), (0.5f, 0.02f), (0.56f, 0.07f), (0.5f, 0.06f), (0, 0.04f)], Palette.Silver, 32, true, 0.6f);
        m.Ball(new(-0.03f, -0.05f, 0.24f), new(0.3f, 0.36f, 0.22f), Palette.LightWood with { Gloss = 0.5f }, 24, 0.35f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Limb(new(0.12f, s * 0.2f, 0.2f), new(0.34f, s * 0.24f, 0.32f), 0.13f, 0.06f, Palette.LightWood with { Gloss = 0.5f }, 14, 0.35f);
            m.Limb(new(0.34f, s * 0.24f, 0.32f), new(0.46f, s * 0.26f, 0.39f), 0.035f, 0.03f, Palette.ClothCream, 10, 0.8f);
            m.Ball(new(0.48f, s * 0.265f, 0.4f), new(0.055f), Palette.ClothCream, 10, 0.9f);
        }
        // Nine pieces 40 degrees apart close the ring, and 1, 4 and 7 are red. The lambda reads
        // the loop's own i, which all passes share, so this relies on At running it before it
        // returns.
        for (int i = 0; i < 9; i++)
            m.At(0, 0, 0.06f, () => m.Ball(new(0.43f, 0, 0.02f), new(0.08f, 0.1f, 0.045f), i % 3 == 1 ? Palette.ClothRed : Palette.Leaf, 10,
                0.5f + i % 2 * 0.3f), i * 40);
    }

    public static void Feast(Mesh m)
    {
        m.Lathe([(0, 0), (0.62f, 0), (0.64f, 0.05f), (0, 0.06f)], Palette.Wood, 34, true, 0.6f);
        // The board's top is about 0.06 high, so what stands on it starts there. At 0.72 the
        // plate's radius shrinks from 0.56 to 0.4 and leaves room for the cup and the fruit.
        m.At(-0.1f, -0.12f, 0.06f, () => Roast(m), 0, 0.72f);
        m.At(0.12f, 0.38f, 0.06f, () => Tools.Cup(m, Palette.Gold), 0, 0.42f);
        m.Ball(new(0.42f, 0.12f, 0.15f), new(0.1f), Palette.ClothRed, 14, 0.7f);
        m.Ball(new(0.48f, -0.08f, 0.13f), new(0.08f), Palette.Wheat, 14, 0.7f);
        m.Ball(new(0.36f, 0.3f, 0.13f), new(0.07f), Palette.ClothPurple, 14, 0.7f);
    }

    public static void Ship(Mesh m) => m.At(0, 0, 0, () =>
    {
        for (int i = 0; i < 4; i++)
        {
            // Each layer is wider and longer than the one below, from a half width of 0.13 to
            // 0.235, so the sides flare. The step of 0.08 equals the plates' thickness, which
            // leaves no gap between layers.
            float z = i * 0.08f, w = 0.13f + i * 0.035f, l = 0.34f + i * 0.05f;
            Vector2[] hull = [new(l + 0.1f, 0), new(l * 0.5f, w), new(-l * 0.8f, w), new(-l, 0), new(-l * 0.8f, -w), new(l * 0.5f, -w)];
            m.At(0, 0, z, () => m.Plate(hull, 0.08f, i == 3 ? Palette.Gold : Palette.Wood, 0.4f + i % 2 * 0.3f));
        }
        m.Beam(new(0, 0, 0.3f), new(0, 0, 1.05f), 0.045f, Palette.Wood, 0.6f);
        const int n = 8;
        Vector3 P(int i, float v)
        {
            // u runs from -0.5 to 0.5 across the sail and v from 0 at the top to 1 at the foot.
            // The belly is nothing at the side edges and 0.17 deep near the middle; the width
            // grows from 0.63 to 0.74 downwards.
            float u = i / (float)n - 0.5f;
            return new(0.05f + 0.17f * (1 - 4 * u * u) * MathF.Sin(v * MathF.PI * 0.9f + 0.2f), u * 0.74f * (0.85f + 0.15f * v), 0.98f - v * 0.56f);
        }
        for (int i = 0; i < n; i++)
            for (int j = 0; j < 6; j++)
                m.Quad(P(i, j / 6f), P(i + 1, j / 6f), P(i + 1, (j + 1) / 6f), P(i, (j + 1) / 6f), i % 2 == 0 ? Palette.ClothCream : Palette.ClothRed, 0.6f);
        m.Flag(0, 0, 1, 0.16f, 0.1f, Palette.ClothBlue);
        // The water's top reaches 0.03, so the lowest layer of the hull stands in it.
        m.Ball(new(0, 0, -0.02f), new(0.62f, 0.42f, 0.05f), Palette.Water, 22, 0.6f);
    }, 18);

    public static void Seal(Mesh m)
    {
        m.Lathe([(0, 0), (0.34f, 0), (0.38f, 0.04f), (0.35f, 0.1f), (0, 0.12f)], Palette.ClothRed with { Gloss = 0.6f }, 14, true, 0.6f);
        // CreateRotationX takes radians, unlike the degrees of Facing: -0.35 tips the stamp by
        // about 20 degrees.
        m.At(-0.05f, 0.02f, 0.16f, () => m.With(Matrix4x4.CreateRotationX(-0.35f), () =>
        {
            m.Lathe([(0, 0), (0.2f, 0), (0.21f, 0.08f), (0.07f, 0.15f), (0.06f, 0.3f)], Palette.Gold, 22, true, 0.6f);
            m.Lathe([(0.07f, 0.3f), (0.12f, 0.42f), (0.11f, 0.56f), (0, 0.64f)], Palette.Wood, 20, true, 0.6f);
        }));
    }

    public static void Painting(Mesh m) => m.Facing(() =>
    {
        m.Token(Stencils.Rounded(0.86f, 1.02f, 0.05f, 2), 0.1f, Palette.Gold, 0.6f, 0.1f);
        // The frame's face lies at 0.05 and the canvas reaches 0.07, so it is not buried; 0.1 of
        // the frame stays visible on each side.
        m.Box(new(0, 0, 0.04f), new(0.66f, 0.82f, 0.06f), Palette.ClothGreen, 0.01f, 0.3f);
        // Squeezing z to a quarter flattens the bust into a relief that stays close to the canvas.
        m.At(0, -0.06f, 0.08f, () => m.With(Matrix4x4.CreateScale(0.8f, 0.8f, 0.25f), () => Bust(m, Palette.ClothRed, Palette.Wood)));
    }, -16, -8);

    public static void Board(Mesh m, Material ribbon) => m.Facing(() =>
    {
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Limb(new(s * 0.42f, -0.62f, 0), new(s * 0.42f, 0.42f, 0), 0.05f, 0.05f, Palette.Wood, 10, 0.5f);
        // Planks 0.16 high at steps of 0.17 leave a narrow gap between them. Their front lies at
        // 0.05, and the notes hang at 0.07 to stay clear of it.
        for (int i = 0; i < 4; i++) m.Box(new(0, 0.26f - i * 0.17f, 0.02f), new(1, 0.16f, 0.06f), Palette.LightWood, 0.015f, 0.35f + i % 2 * 0.3f);
        m.Box(new(0, 0.44f, 0.02f), new(1.14f, 0.1f, 0.16f), ribbon, 0.02f, 0.6f);
        foreach (var (x, y, t) in (ReadOnlySpan<(float, float, float)>)[(-0.24f, 0.08f, 6), (0.2f, 0.14f, -7), (0.1f, -0.19f, 4)])
            m.At(x, y, 0.07f, () =>
            {
                m.Box(default, new(0.32f, 0.28f, 0.015f), Relief.Parchment, 0.004f, 0.9f);
                for (int i = 0; i < 3; i++) m.Box(new(0, 0.04f - i * 0.06f, 0.01f), new(0.22f, 0.02f, 0.012f), Palette.Leather, 0);
                m.Ball(new(0, 0.1f, 0.02f), new(0.03f), ribbon, 8, 0.9f);
            }, t);
    }, -14, -6);

    /// <summary>A month's days on a sheet that hangs from rings.</summary>
    public static void Calendar(Mesh m) => m.Facing(() =>
    {
        m.Token(Stencils.Rounded(1.06f, 1.06f, 0.07f, 3), 0.1f, Palette.Wood, 0.6f, 0.05f);
        m.Box(new(0, -0.03f, 0.06f), new(0.92f, 0.92f, 0.06f), Relief.Parchment, 0.02f, 0.9f);
        m.Box(new(0, 0.33f, 0.09f), new(0.92f, 0.22f, 0.05f), Palette.ClothRed, 0.02f, 0.6f);
        // The red strip's front is at 0.115, which is just where the back of this star lies.
        m.At(0, 0.33f, 0.13f, () => m.Token(Stencils.Star(5, 0.09f, 0.042f), 0.03f, Palette.Gold, 0.8f));
        foreach (float x in (ReadOnlySpan<float>)[-0.28f, 0.28f]) m.Limb(new(x, 0.42f, 0.12f), new(x, 0.6f, 0.06f), 0.035f, 0.035f, Palette.Gold, 10, 0.8f);
        // Column is i % 5 and row is i / 5 in whole numbers, so i = 7 lands at x = 0, y = -0.03.
        // The last column is red, and i * 3 % 4 varies the tint without a visible run.
        for (int i = 0; i < 20; i++)
            m.Box(new((i % 5 - 2) * 0.165f, 0.12f - i / 5 * 0.15f, 0.1f), new(0.115f, 0.1f, 0.025f), i % 5 == 4 ? Palette.ClothRed : Palette.LightWood, 0.01f,
                0.5f + i * 3 % 4 * 0.08f);
    }, -14, -8);

    /// <summary>A written sheet before another: what is written is copied.</summary>
    public static void Copies(Mesh m) => m.Facing(() =>
    {
        // s = -1 puts the gold sheet up, left and behind; s = 1 puts the parchment down, right and
        // in front.
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.At(s * 0.15f, -s * 0.13f, s * 0.08f, () =>
            {
                m.Token(Stencils.Rounded(0.62f, 0.8f, 0.05f, 2), 0.05f, s < 0 ? Palette.Gold : Relief.Parchment, 0.8f, 0.04f);
                for (int i = 0; i < 3; i++) m.Box(new(0, 0.24f - i * 0.16f, 0.04f), new(0.42f, 0.05f, 0.03f), Palette.Leather, 0);
                // The last line is shorter, but its left end is at -0.21 like that of the lines
                // above.
                m.Box(new(-0.08f, -0.24f, 0.04f), new(0.26f, 0.05f, 0.03f), Palette.Leather, 0);
            });
    }, -10, -8);

    /// <summary>A castle behind a shield: nobody may attack it.</summary>
    public static void Guarded(Mesh m) => Guarded(m, Palette.ClothBlue);

    /// <param name="shield">Its colour tells how long.</param>
    public static void Guarded(Mesh m, Material shield)
    {
        Castle(m);
        // Back moves the shield toward the viewer, in front of the castle, and hardly matters for
        // its place in the picture; Right and the height set that.
        var before = View.Icon.Back * 1.3f + View.Icon.Right * 0.36f + new Vector3(0, 0, 0.62f);
        // The scale comes first in the product, so the offset itself is not shrunk.
        m.With(Matrix4x4.CreateScale(0.95f) * Matrix4x4.CreateTranslation(before), () => Arms.Shield(m, shield, Palette.Gold, Palette.Snow));
    }

    public static void Box(Mesh m) => m.At(0, 0, 0, () => m.Crate(0, 0, 1, 0), 8);
}
