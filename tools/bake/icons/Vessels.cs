/*
 * Adds containers to a mesh, one per public method, built from simple solids with the materials
 * that the caller picks. The methods do not call each other; what they share is the mesh, with its
 * current transform and its random numbers. Crate and Chart also take drawing actions for what
 * they hold or show, and run them under a transform of their own. Loose coins in Chest and Bag
 * draw on the random numbers of the mesh, so a changed count moves whatever draws on them
 * afterwards.
 */
namespace Bake;

/// <summary>Things that hold other things: flasks, chests, bags, packages, books, scrolls, letters.</summary>
public static class Vessels
{
    /// <param name="shape">0 round flask, 1 slim phial, 2 jug with ears.</param>
    public static void Potion(Mesh m, Material drink, int shape = 0)
    {
        // The copy leaves the caller's material as it was. A drink that glows more than 0.25 keeps
        // its own glow; a duller one is lifted to 0.25.
        var liquid = drink with { Gloss = 1, Glow = Math.Max(drink.Glow, 0.25f) };
        // The bodies end at 0.65, 0.6 and 0.6, so a neck that starts at 0.58 overlaps each of them
        // and leaves no gap. A new shape has to reach this height too.
        float neck = 0.58f;
        // Larger numbers wrap around, so 3 is the round flask again. A negative remainder matches
        // neither case and gives the jug.
        switch (shape % 3)
        {
            case 0: m.Ball(new(0, 0, 0.32f), new(0.33f), liquid, 26, 0.5f); break;
            case 1: m.Lathe([(0, 0), (0.2f, 0), (0.22f, 0.04f), (0.22f, 0.42f), (0.16f, 0.54f), (0.1f, 0.6f)], liquid, 24, true, 0.55f); break;
            default:
                m.Lathe([(0, 0), (0.14f, 0), (0.34f, 0.26f), (0.32f, 0.42f), (0.12f, 0.6f)], liquid, 24, true, 0.55f);
                foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                    m.At(0, 0, 0.5f, () => m.With(Solids.Basis(new(0, s * 0.26f, 0), Vector3.UnitY, Vector3.UnitZ, Vector3.UnitX),
                        () => m.Torus(0.13f, 0.035f, Palette.Gold)), -45);
                break;
        }
        m.Lathe([(0.12f, neck), (0.1f, 0.78f), (0.15f, 0.8f), (0.15f, 0.86f), (0, 0.86f)], Palette.Silver, 18);
        m.Lathe([(0.09f, 0.86f), (0.1f, 0.98f), (0, 1)], Palette.LightWood, 12);
        m.At(0, 0, neck - 0.02f, () => m.Lathe([(0.14f, 0), (0.16f, 0.03f), (0.14f, 0.06f)], Palette.Gold, 18));
        // The five bubbles climb from 0.22 to 0.5 while x shrinks from 0.3 to 0.18; y cycles
        // through three places and the radius alternates between 0.025 and 0.04.
        for (int i = 0; i < 5; i++) m.Ball(new(0.3f - i * 0.03f, -0.05f + i % 3 * 0.09f, 0.22f + i * 0.07f), new(0.025f + i % 2 * 0.015f), Palette.Snow, 8, 1);
    }

    /// <param name="open">Shows the gold inside.</param>
    public static void Chest(Mesh m, Material wood, Material bands, bool open = false)
    {
        m.PlankBlock(0, 0, 0, 0.55f, 0.85f, 0.36f, wood, 0.11f);
        // Drawn with its rim at height 0, so that the closed chest can simply lift it to 0.38 and
        // the open one can swing it. The places of its bands repeat those of the body below and
        // must stay equal to them.
        void Lid()
        {
            m.Vault(0.29f, -0.43f, 0.43f, wood, 0.6f);
            foreach (float y in (ReadOnlySpan<float>)[-0.42f, -0.16f, 0.16f, 0.42f]) m.Vault(0.315f, y - 0.037f, y + 0.037f, bands, 0.5f);
        }
        foreach (float y in (ReadOnlySpan<float>)[-0.42f, -0.16f, 0.16f, 0.42f]) m.Block(0.3f, y, 0, 0.04f, 0.075f, 0.36f, bands, 0.01f, 0.5f);
        m.Block(0, 0, 0.33f, 0.63f, 0.92f, 0.055f, bands, 0.012f, 0.6f);
        if (open)
        {
            // Thrown back about its rear edge, so that one looks into it.
            m.With(Matrix4x4.CreateTranslation(0.3f, 0, 0) * Matrix4x4.CreateRotationY(-1.85f) * Matrix4x4.CreateTranslation(-0.31f, 0, 0.39f), () =>
            {
                // The transform first shifts the lid by 0.3, which brings its rear edge onto the
                // turning axis, then turns it, then sets that edge at the back of the body.
                // Another order would swing it about its middle.
                Lid();
                // Tipping shows the underside, so the open lid gets a rim and a wooden panel. The
                // panel reaches down to -0.022 and the rim to -0.015, which lets the wood show.
                m.Box(default, new(0.63f, 0.92f, 0.03f), bands, 0.01f, 0.6f);
                m.Box(new(0, 0, -0.012f), new(0.5f, 0.78f, 0.02f), Palette.Wood, 0.004f, 0.1f);
            });
            for (int i = 0; i < 26; i++)
                m.At(m.Rng.Jitter(0.2f), m.Rng.Jitter(0.34f), 0.37f + m.Rng.Next() * 0.12f,
                    () => m.With(Matrix4x4.CreateRotationX(m.Rng.Jitter(0.7f)) * Matrix4x4.CreateRotationY(m.Rng.Jitter(0.7f)),
                    () => m.Cylinder(0.1f, 0.03f, Palette.Gold, 14, 0.7f)));
            m.At(0.05f, 0.16f, 0.42f, () => m.Lathe([(0, 0), (0.1f, 0.1f), (0.06f, 0.16f), (0, 0.16f)], Palette.ClothRed with { Gloss = 1 }, 6, false, 0.8f));
            m.At(0.1f, -0.2f, 0.42f, () => m.Lathe([(0, 0), (0.08f, 0.08f), (0.05f, 0.13f), (0, 0.13f)], Palette.Magic, 6, false, 0.8f));
        }
        else m.At(0, 0, 0.38f, Lid);
        m.Box(new(0.33f, 0, 0.34f), new(0.06f, 0.16f, 0.2f), bands, 0.02f, 0.9f);
        // The face of the lock is at 0.33 + 0.03 = 0.36; the keyhole is centred just in front of
        // it, or the metal would hide it.
        m.Ball(new(0.365f, 0, 0.35f), new(0.015f, 0.03f, 0.04f), Palette.DarkGap, 8);
    }

    /// <summary>Without its lid, full to the brim.</summary>
    /// <param name="goods">The tallest, which stands at the back, the one on the right, and the one on the left.</param>
    public static void Crate(Mesh m, Material bands, Action<Mesh>[] goods)
    {
        const float top = 0.42f;
        m.At(0, 0, 0, () =>
        {
            m.PlankBlock(0, 0, 0, 1, 1, top, Palette.LightWood, 0.165f);
            m.Block(0, 0, top - 0.02f, 0.88f, 0.88f, 0.03f, Palette.Thatch, 0.01f, 0.4f);
            Solids.Sides(s =>
            {
                m.Block(s * 0.49f, 0, top - 0.06f, 0.09f, 1.08f, 0.12f, bands, 0.015f, 0.6f);
                m.Block(0, s * 0.49f, top - 0.06f, 1.08f, 0.09f, 0.12f, bands, 0.015f, 0.6f);
                // Uprights stand on the +x and +y faces alone; the other two faces have none.
                m.Block(0.5f, s * 0.48f, 0, 0.1f, 0.12f, top, bands, 0.015f, 0.5f);
                m.Block(s * 0.48f, 0.5f, 0, 0.12f, 0.1f, top, bands, 0.015f, 0.5f);
            });
        }, 8);
        // The first number picks the entry of goods, so the array needs at least three; further
        // ones are not drawn.
        foreach (var (i, x, y, size) in (ReadOnlySpan<(int, float, float, float)>)
            [(0, -0.2f, -0.2f, 0.88f), (1, -0.16f, 0.26f, 0.68f), (2, 0.26f, -0.14f, 0.68f)])
        {
            // Some things are drawn about their middle.
            var alone = new Mesh { Rng = new Rng(11) };
            // Each action runs twice, first into a spare mesh to be measured and then into the
            // real one. It must therefore bear repeating and reach equally low both times. The
            // spare mesh has its own random numbers, so measuring uses up none of those of m.
            goods[i](alone);
            // A triangle is one corner and two edges, hence the sums for the other corners. Min
            // throws if the action drew nothing.
            float low = alone.Tris.Min(static t => Math.Min(t.A.Z, Math.Min(t.A.Z + t.E1.Z, t.A.Z + t.E2.Z)));
            // Scaling comes first, so the lowest point has to be scaled as well. With low = -0.5
            // and size = 0.68 the move is 0.39 + 0.34 = 0.73, which puts that point at 0.39, a
            // little into the straw.
            m.With(Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(x, y, top - 0.03f - low * size), () => goods[i](m));
        }
    }

    public static void Bag(Mesh m, Material cloth, Material? spill = null)
    {
        m.Ball(new(0, 0, 0.3f), new(0.4f, 0.4f, 0.32f), cloth, 24, 0.6f);
        // The last point turns inward and down again, which gives the mouth of the bag a folded
        // lip.
        m.Lathe([(0.3f, 0.46f), (0.13f, 0.62f), (0.24f, 0.8f), (0.18f, 0.78f)], cloth, 14, true, 0.7f);
        m.At(0, 0, 0.6f, () => m.Lathe([(0.14f, 0), (0.17f, 0.03f), (0.14f, 0.06f)], Palette.Gold, 16));
        // Without spilled goods a gold badge goes on the front and nothing lies beside the bag.
        if (spill == null) { m.Ball(new(0.36f, 0.1f, 0.32f), new(0.05f, 0.12f, 0.12f), Palette.Gold, 14); return; }
        // The goods lie in three layers 0.04 apart, more than their thickness of 0.035, so that
        // layers do not cut into each other.
        for (int i = 0; i < 9; i++)
            m.At(0.3f + m.Rng.Jitter(0.16f), 0.24f + m.Rng.Jitter(0.2f), i % 3 * 0.04f, () => m.Cylinder(0.09f, 0.035f, spill, 14, 0.7f));
    }

    public static void Gift(Mesh m, Material paper, Material ribbon) => m.At(0, 0, 0, () =>
    {
        m.Box(new(0, 0, 0.25f), new(0.72f, 0.72f, 0.5f), paper, 0.03f, 0.5f);
        m.Box(new(0, 0, 0.56f), new(0.8f, 0.8f, 0.16f), paper, 0.03f, 0.8f);
        // The ribbons stand 0.015 out from the sides of the lid and 0.01 above its top at 0.64.
        // With equal sizes the surfaces would coincide.
        m.Box(new(0, 0, 0.32f), new(0.15f, 0.83f, 0.66f), ribbon, 0.015f, 0.7f);
        m.Box(new(0, 0, 0.32f), new(0.83f, 0.15f, 0.66f), ribbon, 0.015f, 0.7f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.With(Matrix4x4.CreateRotationY(s * -0.5f) * Matrix4x4.CreateRotationZ(-0.785f) * Matrix4x4.CreateTranslation(-s * 0.13f, s * 0.13f, 0.78f), () =>
                m.With(Solids.Basis(default, Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), () => m.Torus(0.13f, 0.05f, ribbon, 0.6f, 20)));
        m.Ball(new(0, 0, 0.7f), new(0.08f), ribbon, 12, 0.9f);
    });

    public static void Book(Mesh m, Material cover, Vector2[]? device = null) => m.At(0, 0, 0, () =>
    {
        m.Box(new(0, 0, 0.14f), new(0.6f, 0.8f, 0.2f), Palette.ClothCream, 0.01f, 0.7f);
        foreach (float z in (ReadOnlySpan<float>)[0.02f, 0.27f]) m.Box(new(0, 0, z), new(0.68f, 0.86f, 0.05f), cover, 0.015f, 0.6f);
        // A device is expected at about the size of the default star, since both are shrunk by
        // 0.42 to fit the cover.
        m.At(0, 0, 0.31f, () => m.Token((device ?? Stencils.Star(6, 0.5f, 0.3f)).Scaled(0.42f), 0.05f, Palette.Gold, 0.8f, 0.2f), 90);
        foreach (int a in (ReadOnlySpan<int>)[-1, 1])
            foreach (int b in (ReadOnlySpan<int>)[-1, 1]) m.Box(new(a * 0.3f, b * 0.39f, 0.28f), new(0.1f, 0.1f, 0.06f), Palette.Gold, 0.015f);
    }, 10);

    public static void Scroll(Mesh m, Material band) => m.With(Solids.Frame(default, new Vector3(-0.8f, 0.8f, 0.6f)), () =>
    {
        // Modelled around its own z axis and centred on the origin, so the frame tilts it about
        // its middle. The profile starts and ends at radius 0, which closes both ends.
        m.Lathe([(0, -0.5f), (0.19f, -0.5f), (0.2f, -0.46f), (0.2f, 0.46f), (0.19f, 0.5f), (0, 0.5f)], Relief.Parchment, 24, true, 0.7f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.At(0, 0, s * 0.5f, () => m.Lathe([(0.07f, -0.06f), (0.07f, 0.06f), (0, 0.06f)], Palette.Wood, 12));
            m.Ball(new(0, 0, s * 0.6f), new(0.09f), Palette.Gold, 12);
        }
        m.Lathe([(0.2f, -0.09f), (0.226f, -0.08f), (0.226f, 0.08f), (0.2f, 0.09f)], band, 24, true, 0.6f);
        m.Ball(new(0.17f, 0.12f, 0), new(0.09f, 0.06f, 0.09f), band, 14, 0.9f);
    });

    /// <summary>An open sheet between two rods, with a sign on it.</summary>
    public static void Chart(Mesh m, Action<Mesh> sign) => m.Facing(() =>
    {
        m.Token(Stencils.Rounded(0.86f, 0.74f, 0.02f, 1), 0.03f, Relief.Parchment, 0.8f, 0.04f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            // The sheet ends at 0.37 and the rolls are centred at 0.39 with a radius of 0.07, so
            // they hide its edges.
            m.Limb(new(-0.43f, s * 0.39f, 0.03f), new(0.43f, s * 0.39f, 0.03f), 0.07f, 0.07f, Relief.Parchment, 14, 0.6f);
            foreach (int e in (ReadOnlySpan<int>)[-1, 1]) m.Ball(new(e * 0.52f, s * 0.39f, 0.03f), new(0.055f), Palette.Wood, 12, 0.8f);
        }
        // The sign is drawn in the plane of the sheet, with the origin at its middle and just
        // above its surface.
        m.At(0, 0, 0.04f, () => sign(m));
    }, -14, -14);

    public static void Letter(Mesh m, Material seal) => m.Facing(() =>
    {
        m.Box(default, new(0.95f, 0.64f, 0.06f), Relief.Parchment, 0.02f, 0.8f);
        m.At(0, 0, 0.03f, () => m.Plate([new(-0.46f, 0.31f), new(0.46f, 0.31f), new(0, -0.08f)], 0.03f, Relief.Parchment, 0.95f));
        // The tip of the flap is at y = -0.08. The seal covers -0.18 to 0.08 and so sits over it.
        m.At(0, -0.05f, 0.05f, () => m.Lathe([(0.13f, 0), (0.13f, 0.03f), (0.1f, 0.05f), (0.085f, 0.04f), (0, 0.04f)], seal, 18, true, 0.7f));
    }, 0, -8, 6);
}
