/*
 * The town's free-standing things are drawn here, one mesh at a time. Build looks a name up in
 * All, gives a new Mesh a random generator seeded from that name, and runs the drawing action on
 * it. The actions put together primitives and props such as Tree, Bush and Gable, and the larger
 * ones are private methods that the table refers to. Some of them draw from m.Rng, so a thing
 * keeps its look as long as the order of its draws stays the same.
 */
namespace Bake;

/// <summary>What stands in the town beside its buildings: trees, lamps, the fountain, a cart. People pass before and behind it.</summary>
public static class StreetThings
{
    private static readonly Material s_pink = new("#a04f6e", "#ee9db0", "#fff0e6") { GrainAmount = 0.1f, Variety = 0.5f };

    /// <summary>
    /// Ordinal order makes a walk through the names independent of the machine's language settings.
    /// </summary>
    public static readonly SortedDictionary<string, Action<Mesh>> All = new(StringComparer.Ordinal)
    {
        ["tree1"] = m => { m.Tree(0, 0, 1.05f); m.Bush(0.25f, 0.08f, 0.11f); },
        ["tree2"] = m => { m.Tree(0, 0, 0.88f); m.Tuft(0.2f, 0.12f, 0.14f); },
        ["tree3"] = m =>
        {
            m.Tree(0, 0, 0.95f, s_pink);
            // Fallen petals: flattened balls lying almost on the ground around the trunk, in the
            // same colour as the crown.
            for (int i = 0; i < 16; i++) m.Ball(new(m.Rng.Jitter(0.42f), m.Rng.Jitter(0.42f), 0.005f), new(0.02f, 0.02f, 0.008f), s_pink, 5, 0.8f);
        },
        ["tree4"] = m => m.Tree(0, 0, 0.92f, Palette.Autumn),
        ["cypress"] = m => m.With(Matrix4x4.CreateScale(0.62f, 0.62f, 1), () => m.Pine(0, 0, 1.05f)),
        ["grove"] = m =>
        {
            m.Tree(-0.3f, 0.3f, 1.15f);
            m.Pine(0.28f, -0.32f, 1.15f);
            m.Tree(0.4f, 0.4f, 0.8f, s_pink);
            m.Bush(0.55f, 0, 0.13f);
            m.Rocks(-0.05f, 0.7f, 0.1f, 3);
        },
        ["lamp"] = Lamp,
        ["fountain"] = Fountain,
        ["crystal"] = Crystal,
        ["cart"] = Cart,
        ["well"] = Well,
    };

    public static Mesh Build(string name)
    {
        // The seed is 17 times the length plus the last character's code: tree1 gives 85 + 49 =
        // 134 and tree2 gives 135, so numbered names differ. An empty name fails here, and an
        // unknown one at the lookup in the next line.
        var m = new Mesh { Rng = new((uint)name.Length * 17 + name[^1]) };
        All[name](m);
        return m;
    }

    private static void Lamp(Mesh m)
    {
        m.Block(0, 0, 0, 0.17f, 0.17f, 0.09f, Palette.Stone, 0.02f, 0.7f);
        m.Beam(new(0, 0, 0.05f), new(0, 0, 0.78f), 0.05f, Palette.Wood, 0.6f);
        m.Beam(new(0, 0, 0.74f), new(0.2f, -0.2f, 0.8f), 0.035f, Palette.Wood, 0.7f);
        m.Beam(new(0, 0, 0.6f), new(0.1f, -0.1f, 0.76f), 0.025f, Palette.Wood, 0.5f);
        // The lantern's cap ends 0.25 above this origin, at 0.79, which is inside the arm's end
        // near 0.8. Move the arm and the lantern together, or it floats.
        m.At(0.19f, -0.19f, 0.54f, () =>
        {
            m.Block(0, 0, 0, 0.1f, 0.1f, 0.15f, Palette.Window, 0.015f, 0.9f);
            m.Block(0, 0, -0.02f, 0.12f, 0.12f, 0.025f, Palette.Iron, 0.006f);
            m.Lathe([(0.1f, 0.15f), (0.03f, 0.21f), (0, 0.25f)], Palette.Iron, 8, false, 0.5f);
        });
    }

    private static void Fountain(Mesh m)
    {
        m.Lathe([(0.78f, 0), (0.78f, 0.2f), (0.68f, 0.2f), (0.68f, 0.1f), (0, 0.1f)], Palette.Stone, 12, false, 0.7f);
        // The water is 0.01 wider than the basin's inner wall so that no ring of floor shows, and
        // its surface at 0.15 stays below the rim at 0.2. The upper bowl is filled the same way.
        m.At(0, 0, 0.14f, () => m.Cylinder(0.69f, 0.01f, Palette.Water, 24, 0.8f));
        m.Lathe([(0.13f, 0.1f), (0.1f, 0.3f), (0.34f, 0.36f), (0.34f, 0.42f), (0.28f, 0.38f), (0, 0.36f)], Palette.Stone, 14, true, 0.7f);
        m.At(0, 0, 0.385f, () => m.Cylinder(0.29f, 0.01f, Palette.Water, 20, 0.9f));
        // A jet leaves just outside the upper bowl's rim of 0.34 and comes down at 0.14, where the
        // lower water lies. Eight turns of 45 degrees close the circle.
        for (int i = 0; i < 8; i++) m.At(0, 0, 0, () => m.Limb(new(0.35f, 0, 0.39f), new(0.5f, 0, 0.14f), 0.018f, 0.026f, Palette.Snow, 6), i * 45);
        m.At(0, 0, 0.37f, () => m.Knight(Palette.Gold, 0.5f, true));
    }

    private static void Crystal(Mesh m)
    {
        m.Lathe([(0.85f, 0), (0.85f, 0.07f), (0.6f, 0.07f), (0.6f, 0.13f), (0, 0.13f)], Palette.Stone, 8, false, 0.7f);
        m.At(0, 0, 0.13f, () =>
        {
            m.Lathe([(0.3f, 0), (0.36f, 0.12f), (0, 0.12f)], Palette.Stone, 8, false, 0.6f);
            // Starts at 0.12, the top of the pedestal drawn before it. The low segment counts here
            // and in the shards below give flat facets.
            m.Lathe([(0.14f, 0.12f), (0.21f, 0.3f), (0.13f, 0.5f), (0, 0.78f)], Palette.Magic, 6, false);
        });
        // 1.05 is about a sixth of a turn in radians. At 0.48 from the middle the shards stand on
        // the upper step, which is 0.6 wide and 0.13 high.
        for (int i = 0; i < 6; i++)
            m.At(0.48f * MathF.Cos(i * 1.05f), 0.48f * MathF.Sin(i * 1.05f), 0.13f,
                () => m.Lathe([(0.05f, 0), (0.07f, 0.1f), (0, 0.26f)], Palette.Magic, 5, false));
    }

    private static void Cart(Mesh m) => m.At(0, 0, 0, () =>
    {
        m.PlankBlock(0, 0, 0.17f, 0.62f, 0.34f, 0.13f, Palette.LightWood, 0.09f);
        for (int i = 0; i < 9; i++) m.Ball(new(m.Rng.Jitter(0.22f), m.Rng.Jitter(0.1f), 0.32f), new(0.09f, 0.08f, 0.07f), Palette.Wheat, 8, m.Rng.Next());
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            // The basis lays the wheel's axis along the cart's y. The rim is profiled from -0.02
            // to 0.02 about its middle, so both sides use the same offset, and the axle's height
            // equals the radius of 0.16.
            m.With(Solids.Basis(new(-0.08f, s * 0.22f, 0.16f), Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), () =>
            {
                // The profile returns to its first point, which closes the ring on its inner side
                // too.
                m.Lathe([(0.16f, -0.02f), (0.16f, 0.02f), (0.12f, 0.02f), (0.12f, -0.02f), (0.16f, -0.02f)], Palette.Wood, 14, false, 0.7f);
                for (int k = 0; k < 3; k++) m.At(0, 0, 0, () => m.Box(default, new(0.28f, 0.025f, 0.02f), Palette.LightWood, 0.005f, 0.6f), k * 60);
            });
            m.Beam(new(0.28f, s * 0.13f, 0.2f), new(0.72f, s * 0.11f, 0.06f), 0.035f, Palette.Wood, 0.6f);
        }
    }, 25);

    private static void Well(Mesh m)
    {
        m.RoundTower(0.27f, 0.24f, Palette.Stone, 0.12f);
        // The tower's top is at 0.24; the dark disc lies 0.005 above it and passes for the shaft.
        m.At(0, 0, 0.245f, () => m.Cylinder(0.2f, 0.005f, Palette.DarkGap));
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Beam(new(0, s * 0.25f, 0.1f), new(0, s * 0.25f, 0.66f), 0.05f, Palette.Wood, 0.6f);
        m.Beam(new(0, -0.28f, 0.5f), new(0, 0.28f, 0.5f), 0.045f, Palette.LightWood, 0.7f);
        m.Gable(0, 0, 0.62f, 0.36f, 0.6f, 0.2f, Palette.RoofRed, Palette.LightWood, Palette.Wood, true, 0.05f, 0.09f);
        m.Lathe([(0.05f, 0.3f), (0.065f, 0.4f), (0, 0.4f)], Palette.LightWood, 8);
        // The rope ends at 0.39, just inside the bucket's top at 0.4, and hangs from the roller at
        // 0.5.
        m.Beam(new(0, 0, 0.39f), new(0, 0, 0.5f), 0.018f, Palette.Wheat, 0.4f);
    }
}
