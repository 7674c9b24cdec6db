/*
 * Builds the thing that hovers over a figure's open hand and adds it to the caller's mesh. Draw
 * picks one builder by look.Holds, and each builder works in hand space, with the origin at the
 * hand and z pointing up. The book's cover, the orb and the cog's hub take their material from the
 * look; the other colours are fixed.
 */
namespace Bake;

/// <summary>What floats above the open hand of those who need no staff.</summary>
public sealed class Wonders(HeroLook look)
{
    private static readonly Material s_flame = new("#d8400c", "#ff7a14", "#ffb53c") { GrainAmount = 0.1f, Glow = 0.75f };
    private static readonly Material s_page = new("#a08a80", "#f0e2c4", "#fff8e6") { GrainAmount = 0.03f };

    /// <summary>The hand lies at the origin.</summary>
    public void Draw(Mesh m)
    {
        // A value without a case adds no shapes and raises no error.
        switch (look.Holds)
        {
            case Holds.Fire: Flame(m); break;
            case Holds.Book: Book(m); break;
            case Holds.Star:
                m.With(Solids.Frame(new(0, 0.06f, 0.46f), new(0.15f, 1, 0.1f)),
                    () => m.Token(Stencils.Star(8, 0.34f, 0.13f), 0.14f, Palette.Gold with { Glow = 0.35f }, 0.8f, 0.3f, 0.12f));
                break;
            case Holds.Orb: Orb(m); break;
            case Holds.Leaf: Sprout(m); break;
            case Holds.Cog: m.With(Solids.Frame(new(0, 0.06f, 0.46f), new(-0.3f, 1, 0.15f)), () => Cog(m)); break;
        }
    }

    /// <summary>Tongues of fire around a bright heart.</summary>
    private static void Flame(Mesh m)
    {
        for (int i = 0; i < 9; i++)
        {
            // Steps of 2.4 radians, about 137 degrees, keep neighbouring tongues from lining up,
            // while i % 3 cycles the height through 0.3, 0.43 and 0.56.
            float a = i * 2.4f, high = i % 3 * 0.13f + 0.3f;
            Vector3 away = new(MathF.Cos(a), MathF.Sin(a) * 0.5f, 0), root = new Vector3(0, 0.02f, 0.3f) + away * 0.04f;
            m.Lock([root, root + away * 0.17f + new Vector3(0, 0, high * 0.35f), root + away * 0.2f + new Vector3(0.03f, 0, high * 0.8f),
                root + away * 0.13f + new Vector3(0, 0, high * 1.5f)], 0.085f, s_flame, i % 3 * 0.5f, 0.4f, 0, 0.8f);
        }
        // The profile has radius 0 at both ends, so the heart is a closed drop.
        m.With(Matrix4x4.CreateTranslation(0, 0.2f, 0.45f),
            () => m.Lathe([(0, -0.12f), (0.09f, -0.06f), (0.1f, 0.03f), (0.05f, 0.17f), (0, 0.3f)],
            Palette.Fire with { Glow = 1, Base = "#ffe07a", Light = "#fff6c8" }, 20));
    }

    /// <summary>Open toward its reader, the leaves rising from the spine.</summary>
    private void Book(Mesh m) => m.With(Matrix4x4.CreateRotationX(-0.5f) * Matrix4x4.CreateTranslation(0, 0.1f, 0.2f), () => Solids.Sides(s =>
    {
        // u runs from the spine outward, v up the page, and lift raises a sheet off the cover.
        // Only x is multiplied by s, so the two halves mirror each other.
        Vector3 P(float u, float v, float lift) => new(s * u * 0.52f, (v - 0.5f) * 0.1f + lift * 0.6f, v * 0.66f + 0.16f * MathF.Sin(u * 2.4f) * 0.6f + lift);
        m.Sheet((u, v) => P(u * 1.06f, v * 1.06f - 0.03f, -0.05f), 12, 3, look.Cloth);
        for (int i = 0; i < 4; i++) m.Sheet((u, v) => P(u, v, i * 0.014f), 14, 4, s_page, (u, _) => 0.35f + 0.25f * u);
        // The lines of writing lie at lift 0.052, just above the top page at 3 * 0.014 = 0.042; at
        // the same lift they would sink into the paper.
        for (int i = 0; i < 5; i++) m.Sheet((u, v) => P(0.18f + u * 0.62f, 0.2f + i * 0.14f + v * 0.035f, 0.052f), 8, 1, Palette.Wood, (_, _) => 0.1f);
    }));

    private void Orb(Mesh m)
    {
        var c = new Vector3(0, 0.04f, 0.38f);
        m.Ball(c, new(0.25f), look.Gem with { Glow = 0.35f, Gloss = 1 }, 34, 0.7f);
        for (int ring = 0; ring < 2; ring++)
            for (int i = 0; i < 40; i++)
            {
                Vector3 P(int k)
                {
                    // Point 40 falls on point 0 again, which closes the ring. The radius of 0.34
                    // clears the ball's 0.25, and the cosine term tilts the two rings opposite
                    // ways.
                    float a = k * MathF.Tau / 40; return c + new Vector3(MathF.Cos(a) * 0.34f, MathF.Sin(a) * 0.34f,
                    0.09f * MathF.Sin(a) + MathF.Cos(a) * (ring == 0 ? 0.12f : -0.2f));
                }
                m.Limb(P(i), P(i + 1), 0.016f, 0.016f, Palette.Gold with { Glow = 0.3f }, 6, 0.7f);
            }
    }

    private static void Sprout(Mesh m)
    {
        m.Ball(new(0, 0.05f, 0.16f), new(0.15f, 0.12f, 0.09f), Palette.Soil, 16, 0.3f);
        m.Limb(new(0, 0.05f, 0.18f), new(0.03f, 0.07f, 0.62f), 0.03f, 0.02f, Palette.Leaf, 10);
        for (int i = 0; i < 7; i++)
        {
            // Even leaves go to -x and odd ones to +x, each reaching 0.02 less than the last. Leaf
            // 6 barely reaches sideways and rises 0.3, so it forms the tip.
            float side = i % 2 * 2 - 1, z = 0.3f + i * 0.065f, reach = i == 6 ? 0.04f : 0.3f - i * 0.02f;
            Vector3 a = new(0.02f, 0.07f, z);
            m.Lock([a, a + new Vector3(side * reach * 0.5f, 0.03f, 0.13f), a + new Vector3(side * reach, 0.02f, i == 6 ? 0.3f : 0.1f)], 0.1f,
                Palette.Leaf with { Glow = 0.15f }, 0.5f + i % 3 * 0.2f, 0.5f, 0.1f, 0.25f);
        }
    }

    private void Cog(Mesh m)
    {
        m.Token(Stencils.Gear(9, 0.36f, 0.28f), 0.12f, Palette.Gold, 0.6f, 0.08f);
        m.At(0, 0, 0.04f, () => m.Lathe([(0.15f, 0), (0.16f, 0.05f), (0.1f, 0.06f), (0, 0.05f)], look.Gem, 24));
    }
}
