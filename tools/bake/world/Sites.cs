/*
 * Builds the six gathering sites of the map as meshes, one painter for each entry of All. Wheat,
 * Timber and StonePit each have their own layout, while the three ore sites share Vein and differ
 * only in the material they hand it. WorldArtist walks All by index and makes the picture name
 * from that index. Every painter places its parts on the mesh it is given and keeps nothing
 * between calls.
 */
namespace Bake;

/// <summary>Places where troops gather food, wood, stone and metals.</summary>
public static class Sites
{
    /// <summary>
    /// The order fixes the names: WorldArtist calls entry i fo_{301 + i}, so Wheat is fo_301 and
    /// gold fo_306. Add new sites at the end.
    /// </summary>
    public static readonly Action<Mesh>[] All = [Wheat, Timber, StonePit, m => Vein(m, Palette.Iron), m => Vein(m, Palette.Silver), m => Vein(m, Palette.Gold)];

    private static void Wheat(Mesh m)
    {
        m.WheatField(0.28f, 0.42f, 1.2f, 0.85f);
        m.WheatField(-0.42f, -0.62f, 0.85f, 0.55f, 0.14f);
        m.At(0.52f, -0.55f, 0, () => Buildings.House(m, 1), 0, 0.75f);
        m.Fence(new(0.95f, 0.95f), new(0.95f, 0));
        m.Fence(new(-0.4f, 0.95f), new(0.95f, 0.95f));
        m.Sack(-0.55f, 0.1f, 0.12f);
        m.Sack(-0.7f, 0.25f);
        m.Tree(-0.85f, 0.45f, 0.75f);
    }

    private static void Timber(Mesh m)
    {
        m.Pine(-0.75f, -0.6f, 1.15f);
        m.Pine(-0.3f, -0.85f, 1.0f);
        m.Pine(-0.9f, 0.05f, 0.95f);
        m.Pine(0.25f, -0.85f, 0.8f);
        // Rows of 4, 3 and 2 logs. Each row moves half the 0.2 spacing sideways, so its logs lie
        // over the gaps below.
        for (int r = 0; r < 3; r++)
            for (int i = 0; i < 4 - r; i++)
                m.Log(new(-0.15f, -0.25f + i * 0.2f + r * 0.1f, 0.1f + r * 0.17f), new(0.6f, -0.25f + i * 0.2f + r * 0.1f, 0.1f + r * 0.17f), 0.096f);
        for (int i = 0; i < 4; i++)
            m.At(-0.5f + i * 0.35f, 0.75f - i % 2 * 0.12f, 0, () => m.Lathe([(0.11f, 0), (0.085f, 0.13f), (0, 0.13f)], Palette.LightWood, 10, true, 0.5f));
        m.At(0.85f, 0.15f, 0, () =>
        {
            m.Cylinder(0.12f, 0.14f, Palette.LightWood, 12, 0.6f);
            m.Beam(new(0, 0, 0.16f), new(0.16f, 0.1f, 0.42f), 0.026f, Palette.Wood);
            m.Box(new(0.02f, 0.02f, 0.18f), new(0.13f, 0.035f, 0.08f), Palette.Iron, 0.01f);
        });
        m.Tuft(0.8f, 0.5f, 0.14f);
    }

    private static void StonePit(Mesh m)
    {
        Buildings.Terraces(m, 4);
        // Whole-number division stacks the blocks: 0 to 2 stand on the ground, 3 and 4 at 0.17
        // above the first two.
        for (int i = 0; i < 5; i++)
            m.At(0.72f, -0.3f + i % 3 * 0.3f, i / 3 * 0.17f,
                () => m.Block(0, 0, 0, 0.26f, 0.24f, 0.165f, Palette.Stone, 0.02f, m.Rng.Range(0.4f, 0.9f)), m.Rng.Jitter(8));
        m.At(0.2f, 0.78f, 0, () => m.Cart(() => m.Block(0, 0, -0.04f, 0.28f, 0.2f, 0.16f, Palette.Stone, 0.02f, 0.8f)), 20);
    }

    /// <summary>Gallery into a rock whose veins show what it holds.</summary>
    private static void Vein(Mesh m, Material ore)
    {
        Buildings.Crag(m, Palette.Rock, 1.05f);
        m.At(0.3f, 0, 0, () => Buildings.Adit(m, 1), 12);
        m.At(0.74f, 0.1f, 0.05f, () => Buildings.OreCart(m, ore), 12);
        for (int i = 0; i < 12; i++)
        {
            float a = m.Rng.Range(-0.3f, 2.4f), r = m.Rng.Range(0.75f, 1f);
            m.Boulder(new(r * MathF.Cos(a), r * MathF.Sin(a), 0.04f), new(m.Rng.Range(0.06f, 0.13f)), ore, 7, 0.3f);
        }
        for (int i = 0; i < 18; i++)
        {
            float a = m.Rng.Range(-0.5f, 2.1f), e = m.Rng.Range(0.1f, 0.95f);
            // A unit vector from bearing a and elevation e, stretched below on each axis, so the
            // ore sits on an oval shell around the rock.
            var d = new Vector3(MathF.Cos(a) * MathF.Cos(e), MathF.Sin(a) * MathF.Cos(e), MathF.Sin(e));
            m.Boulder(new Vector3(-0.35f, -0.35f, 0.2f) + d * new Vector3(0.76f, 0.7f, 0.76f), new(0.075f), ore, 6, 0.3f);
        }
    }
}
