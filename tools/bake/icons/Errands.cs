/*
 * Draws the pictures for errands and rewards, each method adding shapes to the mesh it is given
 * and returning nothing. The emblems are laid out in a local xy plane and then turned by Facing,
 * while the basket, wagon and wall are built upright with z as height. At and With nest local
 * frames, so positions inside a lambda are relative to the frame around it. OpenBook and Strike
 * also take a moving value, and successive values give successive poses.
 */
namespace Bake;

/// <summary>Pictures of what people are sent to do, and what they bring home.</summary>
public static partial class Places
{
    /// <summary>A small castle and the way it is to go.</summary>
    public static void Moving(Mesh m)
    {
        Castle(m);
        m.With(Matrix4x4.CreateTranslation(0.55f, 0.75f, 0),
            () => m.Facing(() => m.Token(Stencils.Arrow.Scaled(0.62f), 0.12f, Relief.Colours["green"], 0.7f), 0, 0, -90));
    }

    /// <summary>An arrow that turns back the way it came.</summary>
    public static void Homeward(Mesh m) => m.Facing(() =>
    {
        var mat = Relief.Colours["blue"];
        // Ten limbs approximate a half circle of radius 0.3 about (0.1, 0), from -90 to 90
        // degrees. Each starts where the last ended, so the bend has no gaps, and its lower end
        // (0.1, -0.3) is where the straight shaft begins.
        for (int i = 0; i < 10; i++)
        {
            float a = (i / 10f - 0.5f) * MathF.PI, b = a + MathF.PI / 10;
            m.Limb(new(0.1f + MathF.Cos(a) * 0.3f, MathF.Sin(a) * 0.3f, 0), new(0.1f + MathF.Cos(b) * 0.3f, MathF.Sin(b) * 0.3f, 0), 0.1f, 0.1f, mat, 14, 0.6f);
        }
        m.Limb(new(0.1f, -0.3f, 0), new(-0.3f, -0.3f, 0), 0.1f, 0.1f, mat, 14, 0.6f);
        m.At(-0.14f, 0.3f, 0, () => m.Token([new(-0.34f, 0), new(0.16f, 0.28f), new(0.16f, -0.28f)], 0.22f, mat, 0.7f, 0.15f));
    }, -10, -6);

    public static void Basket(Mesh m)
    {
        for (int i = 0; i < 5; i++)
            m.At(0, 0, i * 0.08f, () =>
            {
                // Tints swap between neighbours and between rows, which reads as a weave. The
                // count of 14 must stay even, or two equal tints would meet where the ring closes.
                for (int k = 0; k < 14; k++)
                    m.At(0, 0, 0, () => m.Ball(new(0.3f + i * 0.025f, 0, 0.05f), new(0.05f, 0.085f, 0.045f), Palette.LightWood, 10,
                        k % 2 == i % 2 ? 0.8f : 0.3f), k * 360 / 14f);
            });
        m.At(0, 0, 0.42f, () => m.Torus(0.42f, 0.05f, Palette.Wood, 0.7f, 28));
        for (int i = 0; i < 9; i++)
        {
            // A step of 2.4 radians, about 137.5 degrees, keeps the fruit from lining up in rows.
            // As the radius grows from 0.1 to 0.324 the height drops a little, which heaps the
            // pile in the middle.
            float a = i * 2.4f, r = 0.1f + i * 0.028f;
            m.Ball(new(MathF.Cos(a) * r, MathF.Sin(a) * r, 0.5f - r * 0.2f), new(0.13f),
                i % 3 == 0 ? Palette.Wheat : i % 3 == 1 ? Palette.ClothRed : Palette.Leaf, 14, 0.6f);
        }
        // The basis stands the handle up: local x runs along the diagonal (-1, 1, 0) and local y
        // becomes height, so the half ellipse below rises 0.45 above the rim.
        m.At(0, 0, 0.42f, () => m.With(Solids.Basis(default, Vector3.Normalize(new(-1, 1, 0)), Vector3.UnitZ, Vector3.Normalize(new(1, 1, 0))), () =>
        {
            for (int i = 0; i < 12; i++)
            {
                float a = i * MathF.PI / 12, b = a + MathF.PI / 12;
                m.Limb(new(MathF.Cos(a) * 0.4f, MathF.Sin(a) * 0.45f, 0), new(MathF.Cos(b) * 0.4f, MathF.Sin(b) * 0.45f, 0), 0.04f,
                    0.04f, Palette.Wood, 10, 0.6f);
            }
        }));
    }

    /// <summary>A monster's skull that grins rather than threatens.</summary>
    public static void Skull(Mesh m) => m.Facing(() =>
    {
        var bone = Palette.ClothCream with { GrainAmount = 0.05f };
        m.Skin(p =>
        {
            // Folding x onto its positive side lets a single egg carve both eye sockets. The skull
            // and nose use the unfolded point because they sit on the centre line.
            var s = p with { X = MathF.Abs(p.X) };
            float d = Sculpt.Melt(Sculpt.Egg(p, new(0, 0.12f, 0), new(0.42f, 0.38f, 0.36f)),
                Sculpt.Egg(p, new(0, -0.24f, 0.1f), new(0.25f, 0.19f, 0.22f)), 0.14f);
            // Carving comes after the melt, so the soft join of cranium and jaw cannot fill the
            // holes again.
            d = Sculpt.Carve(d, Sculpt.Egg(s, new(0.165f, 0.04f, 0.4f), new(0.115f, 0.13f, 0.2f)), 0.05f);
            return Sculpt.Carve(d, Sculpt.Egg(p, new(0, -0.13f, 0.4f), new(0.045f, 0.06f, 0.14f)), 0.03f);
        }, new(-0.6f), new(0.6f), 60, bone, _ => 0.6f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Ball(new(s * 0.165f, 0.04f, 0.24f), new(0.1f, 0.11f, 0.05f), Palette.DarkGap, 14, 0);
            m.Ball(new(s * 0.165f, 0.04f, 0.29f), new(0.045f), Palette.Window, 12, 0.9f);
            Vector3 P(float u) => new(s * (0.34f + u * 0.3f), 0.34f + u * 0.3f + u * u * 0.1f, u * 0.1f);
            // Dividing by 5.6 rather than 5 leaves the horn's tip about 0.011 wide instead of
            // shrinking it to nothing.
            for (int i = 0; i < 5; i++)
                m.Limb(P(i / 5f), P((i + 1) / 5f), 0.1f * (1 - i / 5.6f), 0.1f * (1 - (i + 1) / 5.6f), Palette.Leather, 12, 0.4f + i % 2 * 0.3f);
        }
        // The teeth follow the curve of the jaw: the outermost sit 0.024 higher and 0.06 further
        // back than the middle one.
        for (int i = -2; i <= 2; i++)
            m.Box(new(i * 0.075f, -0.35f + MathF.Abs(i) * 0.012f, 0.29f - MathF.Abs(i) * 0.03f), new(0.065f, 0.1f, 0.05f), Palette.Snow, 0.015f, 0.7f);
    }, -14, -6);

    public static void Wagon(Mesh m)
    {
        m.Block(0, 0, 0.24f, 0.9f, 0.5f, 0.08f, Palette.Wood, 0.015f, 0.5f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            for (int k = 0; k < 2; k++) m.Block(0, s * 0.25f, 0.34f + k * 0.13f, 0.92f, 0.05f, 0.11f, Palette.LightWood, 0.012f, 0.4f + k * 0.3f);
            // Torus lies flat in xy, so the wheel is first rotated upright and then moved; the
            // other order would swing it away from its place. With radius 0.17 plus 0.04 and its
            // centre at 0.21, it just touches z = 0.
            foreach (float x in (ReadOnlySpan<float>)[-0.28f, 0.28f])
                m.With(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(x, s * 0.33f, 0.21f), () =>
                {
                    m.Torus(0.17f, 0.04f, Palette.Wood, 0.5f, 24);
                    // Three bars through the hub, 60 degrees apart, make six spokes.
                    for (int i = 0; i < 3; i++) m.At(0, 0, 0, () => m.Box(default, new(0.32f, 0.035f, 0.03f), Palette.LightWood, 0.008f), i * 60);
                    m.Ball(default, new(0.055f), Palette.Iron, 10, 0.7f);
                });
        }
        m.At(0, 0, 0.32f, () => { m.Crate(0.2f, 0.02f, 0.26f, 10); m.Sack(-0.22f, -0.08f, 0.13f); m.Sack(-0.12f, 0.12f, 0.12f); m.Sack(-0.34f, 0.1f, 0.11f); });
        m.Beam(new(0.42f, 0, 0.26f), new(0.8f, 0, 0.16f), 0.055f, Palette.Wood, 0.6f);
    }

    public static void Medal(Mesh m, Material metal, Material ribbon) => m.Facing(() =>
    {
        // The two tails mirror each other, 14 degrees to either side, and sit at z -0.08 so that
        // the disc covers their upper ends. The point at (0, -0.2) cuts the notch.
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.At(s * 0.12f, -0.36f, -0.08f, () => m.Token([new(-0.11f, 0.3f), new(-0.11f, -0.3f), new(0, -0.2f), new(0.11f, -0.3f), new(0.11f, 0.3f)],
                0.05f, ribbon, 0.5f, 0.1f), s * 14);
        m.At(0, 0.14f, 0, () =>
        {
            m.Token(Stencils.Star(12, 0.42f, 0.36f), 0.14f, metal, 0.55f, 0.08f);
            m.At(0, 0, 0.07f, () =>
            {
                m.Lathe([(0.31f, 0), (0.3f, 0.05f), (0.26f, 0.05f), (0.25f, 0.01f), (0, 0.02f)], metal, 32, true, 0.75f);
                m.At(0, 0, 0.03f, () => m.Token(Stencils.Star(5, 0.2f, 0.09f), 0.06f, metal, 0.9f, 0.3f, 0.02f));
            });
        });
    }, -8, -4);

    public static void Ticket(Mesh m, Material paper) => m.Facing(() =>
    {
        // The outline is one closed path and the order of points matters: down the left notch,
        // along the bottom, up the right notch, back along the top. Both notches bite inwards,
        // reaching x = -0.41 and x = 0.41 at their middle step; reordering the pieces would make
        // the outline cross itself.
        var cut = new List<Vector2>();
        for (int i = 0; i <= 8; i++) { float a = MathF.PI / 2 - i * MathF.PI / 8; cut.Add(new(-0.52f + MathF.Cos(a) * 0.11f, MathF.Sin(a) * 0.11f)); }
        cut.AddRange([new(-0.52f, -0.3f), new(0.52f, -0.3f)]);
        for (int i = 0; i <= 8; i++) { float a = -MathF.PI / 2 - i * MathF.PI / 8; cut.Add(new(0.52f + MathF.Cos(a) * 0.11f, MathF.Sin(a) * 0.11f)); }
        cut.AddRange([new(0.52f, 0.3f), new(-0.52f, 0.3f)]);
        m.Token([.. cut], 0.06f, paper, 0.6f, 0.05f);
        m.At(0, 0, 0.04f, () =>
        {
            m.Token(Stencils.Rounded(0.72f, 0.44f, 0.03f, 1), 0.02f, Relief.Parchment, 0.9f, 0.03f);
            m.At(0, 0, 0.03f, () => m.Token(Stencils.Star(5, 0.17f, 0.08f), 0.05f, Palette.Gold, 0.8f, 0.25f));
        });
    }, -12, -12, 18);

    public static void GuildRank(Mesh m, int rank, Material mat) => m.Facing(() =>
    {
        // Ranks 1 to 4 show as many chevrons as their number, and rank 5 keeps four and adds the
        // star. Zero or less draws nothing, and ranks above 5 get four chevrons without a star.
        int bars = Math.Min(rank, 4);
        for (int i = 0; i < bars; i++)
            m.At(0, -0.36f + i * 0.2f, 0, () =>
            {
                foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                    m.At(s * 0.2f, 0.06f, 0, () => m.Token([new(-0.21f, -0.07f), new(0.21f, -0.07f), new(0.21f, 0.07f), new(-0.21f, 0.07f)],
                        0.1f, mat, 0.6f, 0.2f), s * -24);
            });
        if (rank == 5) m.At(0, 0.56f, 0, () => m.Token(Stencils.Star(5, 0.24f, 0.11f), 0.12f, Palette.Gold, 0.8f, 0.25f));
    }, -8, -4);

    public static void Wall(Mesh m)
    {
        m.StoneBlock(0, 0, 0, 0.3f, 1, 0.55f, Palette.Stone, 0.14f);
        // Merlon centres run from -0.405 to 0.405, so the outer edges reach 0.49, just inside the
        // wall's half length of 0.5, with gaps of 0.1 between them.
        for (int i = 0; i < 4; i++) m.Block(0, -0.405f + i * 0.27f, 0.55f, 0.32f, 0.17f, 0.17f, Palette.Stone, 0.025f, 0.6f + i % 2 * 0.2f);
    }

    public static void Cross(Mesh m) => m.Facing(() =>
    {
        m.Token(Stencils.Rounded(0.9f, 0.9f, 0.22f), 0.14f, Relief.Colours["green"], 0.6f, 0.08f);
        m.At(0, 0, 0.09f,
            () => m.Token([new(0.11f, 0.3f), new(-0.11f, 0.3f), new(-0.11f, 0.11f), new(-0.3f, 0.11f), new(-0.3f, -0.11f), new(-0.11f, -0.11f),
            new(-0.11f, -0.3f), new(0.11f, -0.3f), new(0.11f, -0.11f), new(0.3f, -0.11f), new(0.3f, 0.11f), new(0.11f, 0.11f)], 0.1f,
            Palette.ClothCream, 0.8f, 0.12f));
    }, -14);

    /// <summary>A book whose leaf turns; <paramref name="u"/> runs from right to left.</summary>
    public static void OpenBook(Mesh m, float u) => m.Facing(() =>
    {
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.With(Matrix4x4.CreateRotationY(s * -0.18f) * Matrix4x4.CreateTranslation(s * 0.28f, 0, -0.03f), () =>
            {
                m.Box(new(0, 0, -0.05f), new(0.6f, 0.78f, 0.05f), Palette.ClothPurple, 0.015f, 0.6f);
                m.Box(new(0, 0, 0.01f), new(0.54f, 0.7f, 0.09f), Relief.Parchment, 0.015f, 0.8f);
            });
            // The fifth line of writing is shorter, like the end of a paragraph. Its shift of
            // -0.08 keeps the left edge at -0.2, level with the others.
            for (int i = 0; i < 5; i++)
                m.With(Matrix4x4.CreateRotationY(s * -0.18f) * Matrix4x4.CreateTranslation(s * 0.28f, 0.24f - i * 0.11f, 0.035f),
                    () => m.Box(new(i == 4 ? -0.08f : 0, 0, 0), new(i == 4 ? 0.24f : 0.4f, 0.025f, 0.02f), Palette.Leather, 0, 0.4f));
        }
        // The first translation puts the leaf's inner edge on the y axis, so the rotation hinges
        // it at the spine; the last one lifts it clear of the pages. The angle runs from -0.25 at
        // u = 0, lying right, through nearly upright at 0.5, to -2.85 at 1, lying left.
        m.With(Matrix4x4.CreateTranslation(0.26f, 0, 0) * Matrix4x4.CreateRotationY(-0.25f - u * 2.6f) * Matrix4x4.CreateTranslation(0, 0, 0.06f),
            () => m.Box(default, new(0.52f, 0.68f, 0.015f), Relief.Parchment, 0, 1));
        m.At(0, 0, 0.35f, () =>
        {
            for (int i = 0; i < 3; i++)
            {
                // A whole turn over u brings the stars back to their starting places at u = 1, so
                // they loop without a jump.
                float a = u * MathF.Tau + i * 2.1f;
                m.At(MathF.Cos(a) * 0.3f, MathF.Sin(a) * 0.22f + 0.1f, 0, () => m.Token(Stencils.Star(4, 0.1f, 0.035f), 0.03f, Palette.Magic, 0.8f, 0.3f));
            }
        });
    }, 0, -34);

    /// <summary>A gold hammer over an anvil, turned by <paramref name="swing"/> degrees.</summary>
    public static void Strike(Mesh m, float swing) => m.Facing(() =>
    {
        var iron = Palette.DarkStone with { GrainAmount = 0.05f };
        m.Box(new(0, -0.42f, 0), new(0.5f, 0.12f, 0.34f), iron, 0.03f, 0.4f);
        m.Box(new(0, -0.3f, 0), new(0.28f, 0.16f, 0.22f), iron, 0.02f, 0.3f);
        m.Token([new(0.34f, -0.1f), new(-0.6f, -0.1f), new(-0.3f, -0.24f), new(0.34f, -0.24f)], 0.3f, iron, 0.6f, 0.08f);
        // The outer At puts the origin at the handle's end and the inner one turns about it, so
        // the two must stay separate steps. At swing 4 the turn is zero and the head's underside
        // lies at y -0.05, a little above the anvil's face at -0.1.
        m.At(0.5f, 0.05f, 0, () => m.At(0, 0, 0, () =>
        {
            m.Limb(default, new(-0.5f, 0.1f, 0), 0.045f, 0.04f, Palette.LightWood, 10, 0.6f);
            m.Box(new(-0.52f, 0.1f, 0), new(0.18f, 0.4f, 0.2f), Palette.Gold, 0.03f, 0.7f);
        }, swing - 4));
    }, -10, -8);
}
