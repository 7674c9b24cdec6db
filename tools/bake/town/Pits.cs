/*
 * Builds the quarry and the mine, each as a cliff at the back of the yard with working gear in
 * front. Quarry stacks Terraces and Mine piles up a Crag; both scale the cliff with the stage,
 * then add machines and a house as it rises. Much of the shape and shading is drawn from the
 * mesh's Rng, so adding, removing or reordering a random draw changes what is built after it. The
 * cliffs, the adit and the ore cart are public and take their size or material from the caller.
 */
namespace Bake;

/// <summary>Stone and ore.</summary>
public static partial class Buildings
{
    /// <summary>
    /// Stage 1 has only tools, stage 2 swaps them for a crane, stage 3 adds a house, and stage 4 a
    /// tread wheel and a cart. Cliff levels and loose blocks both grow as 2 + stage.
    /// </summary>
    private static void Quarry(Mesh m, int stage)
    {
        m.Yard(2.2f, 2.2f, Palette.Rock, 0.5f);
        Terraces(m, 2 + stage);
        Blocks(m, 0.85f, 0.35f, 2 + stage);
        if (stage >= 2)
            m.At(0.22f, 0.82f, 0, () => m.Crane(1.15f + 0.16f * stage, () => m.Block(0, 0, -0.14f, 0.26f, 0.22f, 0.15f, Palette.Stone, 0.015f, 0.8f)), 25);
        else Tools(m, 0.35f, 0.85f);
        if (stage >= 3) m.At(-0.7f, 0.82f, 0, () => House(m, 0), 0, 0.72f);
        if (stage >= 4)
        {
            // The wheel is built with its axle along y; the quarter turn puts the axle along x.
            m.At(0.86f, -0.62f, 0, () => TreadWheel(m), -90);
            m.At(0.92f, 0.92f, 0, () => m.Cart(() => m.Block(0, 0, -0.04f, 0.3f, 0.2f, 0.16f, Palette.Stone, 0.02f, 0.8f)), 40);
        }
        else m.Rocks(0.75f, -0.75f, 0.16f, 5);
        m.Bush(-1.05f, 0.25f, 0.13f);
    }

    /// <summary>Cliff cut away block by block; grass and trees still stand on its uncut back.</summary>
    public static void Terraces(Mesh m, int high)
    {
        const int n = 6;
        const float cell = 0.31f, rise = 0.21f;
        for (int i = 0; i < n; i++)
            for (int j = 0; j < n; j++)
            {
                // Height falls with distance from the back corner, plus a random part. With high =
                // 3, cell (0, 0) gets 3.1 to 4.1, cut to 3 or 4 levels, while the far corner drops
                // below zero and stays empty. Cells two or more in from both back edges lose
                // another 0.8, which hollows out the middle.
                int levels = (int)(high * (1 - (i + j) / 7.5f) + m.Rng.Range(0.1f, 1.1f) - (Math.Min(i, j) > 1 ? 0.8f : 0));
                if (levels <= 0) continue;
                float x = -1.0f + i * cell, y = -1.0f + j * cell;
                bool top = i + j < 3;
                for (int k = 0; k < levels; k++)
                    m.Block(x, y, k * rise, cell - 0.008f, cell - 0.008f, rise - 0.006f, (k + i) % 3 == 0 ? Palette.Stone : Palette.Rock,
                        0.022f, m.Rng.Range(0.3f, 0.8f));
                if (top) m.Boulder(new(x, y, levels * rise), new(0.22f, 0.22f, 0.14f), Palette.Grass, 8, 0.25f);
            }
        // The corner column has at least high levels, so the pine never floats; it may be sunk by
        // one block. The bush uses 0.86 because the next column's share is 1 - 1 / 7.5, about
        // 0.87.
        m.At(-0.95f, -0.95f, high * rise, () => m.Pine(0, 0, 0.62f));
        m.At(-0.6f, -1.0f, high * rise * 0.86f, () => m.Bush(0, 0, 0.13f));
    }

    private static void Blocks(Mesh m, float x, float y, int n)
    {
        // Integer division makes layers of three: blocks 0 to 2 lie on the ground and 3 to 5 start
        // at 0.17, just above the 0.165 height of a block.
        for (int i = 0; i < n; i++)
            m.At(x - i % 2 * 0.03f + m.Rng.Jitter(0.02f), y - 0.26f + i % 3 * 0.25f, i / 3 * 0.17f,
                () => m.Block(0, 0, 0, 0.27f, 0.22f, 0.165f, Palette.Stone, 0.02f, m.Rng.Range(0.3f, 0.9f)), m.Rng.Jitter(7));
    }

    private static void TreadWheel(Mesh m)
    {
        Both(s =>
        {
            m.Beam(new(-0.3f, s * 0.2f, 0), new(0, s * 0.2f, 0.62f), 0.06f, Palette.Wood);
            m.Beam(new(0.3f, s * 0.2f, 0), new(0, s * 0.2f, 0.62f), 0.06f, Palette.Wood);
        });
        // The turn lays the wheel's axis along y, between the two trestles. Its centre at 0.6 and
        // radius of 0.42 leave 0.18 of clearance below.
        m.At(0, 0, 0.6f, () => m.With(Matrix4x4.CreateRotationX(MathF.PI / 2), () =>
        {
            foreach (float z in (ReadOnlySpan<float>)[-0.13f, 0.1f])
                m.Lathe([(0.42f, z), (0.42f, z + 0.03f), (0.37f, z + 0.03f), (0.37f, z)], Palette.LightWood, 22, false, 0.6f);
            for (int i = 0; i < 16; i++) m.At(0, 0, 0, () => m.Box(new(0.39f, 0, 0), new(0.03f, 0.08f, 0.24f), Palette.Wood, 0.006f, m.Rng.Next()), i * 22.5f);
            // Each bar spans the full diameter, so four of them make eight spokes. They sit at one
            // rim only.
            for (int i = 0; i < 4; i++) m.At(0, 0, 0.1f, () => m.Box(default, new(0.78f, 0.035f, 0.03f), Palette.Wood, 0.006f), i * 45);
        }));
    }

    /// <summary>
    /// Crag and scattered ore grow with the stage. A head frame appears at stage 2, a furnace at 3,
    /// and a house with stacked iron bars at 4, when the furnace also gets taller.
    /// </summary>
    private static void Mine(Mesh m, int stage)
    {
        m.Yard(2.2f, 2.2f, Palette.Soil, 0.5f);
        Crag(m, Palette.Rock, 0.72f + 0.16f * stage, 9 + stage * 2);
        m.At(0.3f, 0, 0, () => Adit(m, stage), 12);
        // Adit and cart share the 12-degree turn, and this position lies on the rails. Lifting the
        // cart by 0.05 puts the wheels' lowest point at 0.03 + 0.05 - 0.055 = 0.025, on top of the
        // 0.024 rails.
        m.At(0.82f, 0.12f, 0.05f, () => OreCart(m, Palette.Iron), 12);
        if (stage >= 2) m.At(0.1f, 0.85f, 0, () => HeadFrame(m, 0.8f + 0.16f * stage));
        if (stage >= 3) m.At(0.82f, -0.75f, 0, () => Furnace(m, stage >= 4 ? 1.35f : 1.05f));
        if (stage >= 4)
        {
            m.At(-0.75f, 0.72f, 0, () => House(m, 1), 0, 0.78f);
            for (int i = 0; i < 6; i++)
                m.Box(new(0.68f + i % 2 * 0.13f, 0.8f, 0.035f + i / 2 * 0.055f), new(0.1f, 0.26f, 0.05f), Palette.Iron, 0.015f, m.Rng.Next());
        }
        for (int i = 0; i < 5 + stage * 2; i++)
        {
            // Angles from about -6 to 126 degrees keep the loose ore on the front side of the
            // yard.
            float a = m.Rng.Range(-0.1f, 2.2f), r = m.Rng.Range(0.85f, 1.05f);
            m.Boulder(new(r * MathF.Cos(a), r * MathF.Sin(a), 0.04f), new(m.Rng.Range(0.05f, 0.1f)), Palette.Iron, 7, 0.3f);
        }
    }

    /// <summary>Cliff made of standing chunks, highest at the back.</summary>
    public static void Crag(Mesh m, Material mat, float h, int n = 13)
    {
        for (int i = 0; i < n; i++)
        {
            // Steps of 2.4 radians, close to the golden angle, with a radius growing as the root
            // of i spread the chunks evenly for any n. No chunk lines up behind another as rows
            // would.
            float a = 2.2f + i * 2.4f, r = 0.2f * MathF.Sqrt(i), x = -0.32f + r * MathF.Cos(a), y = -0.32f + r * MathF.Sin(a);
            // Chunks get lower away from the centre: at i = 12, r is about 0.69 and the factor
            // about 0.57.
            float q = h * m.Rng.Range(0.75f, 1.1f) * (1 - 0.62f * r);
            m.At(x, y, 0, () => m.Boulder(new(0, 0, q * 0.42f), new(0.27f, 0.25f, q * 0.62f), mat, 10, 0.3f), m.Rng.Range(0, 360));
        }
        for (int i = 0; i < 5; i++)
        {
            // This range, about 115 to 286 degrees, keeps bushes off the front, where the adit
            // opens.
            float a = m.Rng.Range(2, 5);
            m.Bush(-0.3f + 0.8f * MathF.Cos(a), -0.3f + 0.8f * MathF.Sin(a), 0.12f);
        }
        m.Pine(-0.95f, 0, 0.7f);
        m.Pine(0.05f, -1.0f, 0.6f);
    }

    /// <summary>Mouth of a gallery with timber frame and rails.</summary>
    public static void Adit(Mesh m, int stage)
    {
        // The dark block gives the look of a tunnel without cutting the rock. Its front at x 0.08
        // stays behind the face of the frame.
        m.Block(-0.12f, 0, 0, 0.4f, 0.5f, 0.52f, Palette.DarkGap, 0.02f);
        if (stage >= 4)
        {
            Both(s => m.StoneBlock(0.1f, s * 0.3f, 0, 0.2f, 0.16f, 0.6f, Palette.Stone, 0.13f));
            m.StoneBlock(0.1f, 0, 0.55f, 0.24f, 0.8f, 0.16f, Palette.Stone, 0.16f);
            m.OnFace(true, 0.23f, 0, 0.72f, () => m.Shield(0.12f, Palette.ClothBlue));
        }
        else
        {
            Both(s => m.Beam(new(0.12f, s * 0.25f, 0), new(0.1f, s * 0.21f, 0.56f), 0.085f, Palette.LightWood, 0.7f));
            m.Beam(new(0.12f, -0.32f, 0.56f), new(0.12f, 0.32f, 0.56f), 0.1f, Palette.LightWood, 0.8f);
        }
        // Rails reach 0.024 high and the sleepers only 0.012, so the rails show on top.
        Both(s => m.Beam(new(0, s * 0.1f, 0.012f), new(0.75f, s * 0.1f, 0.012f), 0.024f, Palette.Iron));
        for (int i = 0; i < 6; i++) m.Block(0.15f + i * 0.12f, 0, 0, 0.05f, 0.32f, 0.012f, Palette.Wood);
    }

    public static void OreCart(Mesh m, Material ore)
    {
        m.PlankBlock(0, 0, 0.05f, 0.3f, 0.26f, 0.2f, Palette.Wood, 0.08f);
        for (int i = 0; i < 9; i++) m.Boulder(new(m.Rng.Jitter(0.1f), m.Rng.Jitter(0.09f), 0.27f + m.Rng.Next() * 0.06f), new(0.065f), ore, 6, 0.3f);
        // Wheels are drawn on the +y side only. The rotation comes first in the product, so the
        // offset that follows stays in the cart's own axes.
        Both(s => m.With(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(s * 0.09f, 0.17f, 0.03f),
            () => m.Cylinder(0.055f, 0.03f, Palette.Iron, 10)));
    }

    private static void HeadFrame(Mesh m, float h)
    {
        foreach (int x in (ReadOnlySpan<int>)[-1, 1]) Both(y => m.Beam(new(x * 0.24f, y * 0.2f, 0), new(x * 0.09f, y * 0.08f, h), 0.055f, Palette.Wood, 0.6f));
        foreach (float k in (ReadOnlySpan<float>)[0.35f, 0.7f])
        {
            // Gives how far the leaning legs have closed in at height k: at 1 it is 0.38, which
            // takes 0.24 to the top's 0.09. The cross beams thus end on the legs, and only the two
            // front sides get them.
            float q = 1 - 0.62f * k;
            m.Beam(new(0.24f * q, -0.2f * q, h * k), new(0.24f * q, 0.2f * q, h * k), 0.04f, Palette.LightWood);
            m.Beam(new(-0.24f * q, 0.2f * q, h * k), new(0.24f * q, 0.2f * q, h * k), 0.04f, Palette.LightWood);
        }
        m.At(0, 0.02f, h + 0.02f, () => m.With(Matrix4x4.CreateRotationX(MathF.PI / 2), () =>
        {
            m.Lathe([(0.2f, -0.02f), (0.2f, 0.03f), (0.165f, 0.03f), (0.165f, -0.02f)], Palette.Iron, 18, false, 0.7f);
            for (int i = 0; i < 3; i++) m.At(0, 0, 0, () => m.Box(default, new(0.36f, 0.025f, 0.025f), Palette.Wood, 0.005f), i * 60);
        }));
        // The rope hangs near the wheel's edge and ends at 0.2, exactly the top of the box below
        // (0.05 + 0.15).
        m.Beam(new(0.18f, 0.02f, h), new(0.18f, 0.02f, 0.2f), 0.014f, Palette.ClothCream);
        m.At(0.18f, 0.02f, 0.05f, () => m.PlankBlock(0, 0, 0, 0.17f, 0.17f, 0.15f, Palette.LightWood, 0.06f));
    }

    /// <summary>
    /// h is the total height including the 0.46 base, so it must be greater than that; at 1.05 the
    /// chimney gets 0.59.
    /// </summary>
    private static void Furnace(Mesh m, float h)
    {
        m.StoneBlock(0, 0, 0, 0.55f, 0.55f, 0.46f, Palette.DarkStone, 0.15f);
        m.OnFace(true, 0.28f, 0, 0.04f, () =>
        {
            m.Block(0, 0.01f, 0, 0.3f, 0.05f, 0.26f, Palette.Stone, 0.02f);
            // The glowing panel reaches 0.05 out and its stone surround 0.035, so the glow is not
            // hidden.
            m.Block(0, 0.03f, 0.02f, 0.2f, 0.04f, 0.18f, Palette.Window, 0.02f);
        });
        m.At(0, 0, 0.46f, () =>
        {
            m.RoundTower(0.16f, h - 0.46f, Palette.Stone, 0.13f, 0.05f);
            // The profile turns inward and back down at radius 0.1, which gives the chimney a
            // hollow mouth.
            m.At(0, 0, h - 0.46f, () => m.Lathe([(0.16f, -0.03f), (0.2f, 0.01f), (0.2f, 0.05f), (0.1f, 0.05f), (0.1f, 0)], Palette.Stone, 16, true, 0.7f));
        });
    }
}
