namespace Bake;

using static Sculpt;

/// <summary>Shoulders, clothes and the weapon that looks over them.</summary>
public static class Bust
{
    public static void Draw(Mesh m, HeroLook l)
    {
        float w = l.Woman ? 0.85f : 1.06f;
        var coat = l.Outfit switch { Outfit.Plate => l.Metal, Outfit.Robe => l.Cloth, _ => Palette.Leather };
        m.Skin(p =>
        {
            var s = p with { X = MathF.Abs(p.X) };
            return Melt(Egg(p, new(0, -0.2f, -2.1f), new(1.1f * w, 0.72f, 0.95f)), Egg(s, new(0.95f * w, -0.22f, -1.72f), new(0.42f, 0.42f, 0.38f)), 0.25f);
        }, new(-1.7f, -1.2f, -3), new(1.7f, 0.9f, -1), 50, coat, p => l.Outfit == Outfit.Robe ? 0.5f + 0.3f * MathF.Sin(p.X * 9 + p.Z * 3) : 0.55f);
        var collar = l.Outfit == Outfit.Plate ? l.Metal : l.Cloth;
        m.With(Matrix4x4.CreateScale(1.1f, 1, 1) * Matrix4x4.CreateTranslation(0, -0.16f, l.Outfit == Outfit.Plate ? -1.33f : -1.36f), () =>
        {
            m.Lathe([(0.66f, -0.1f), (0.52f, 0.08f), (0.48f, 0.24f), (0.54f, 0.28f)], collar, 34, true, 0.5f);
            m.Lathe([(0.52f, 0.22f), (0.565f, 0.26f), (0.52f, 0.31f)], l.Trim, 34);
        });
        Weapon(m, l);
        switch (l.Outfit)
        {
            case Outfit.Robe: Collar(m, w); break;
            case Outfit.Leather: Straps(m, l, w); break;
            default: Plates(m, l, w); Cloak(m, l, w); break;
        }
    }

    /// <summary>Fur of short tufts, and a chain on it.</summary>
    private static void Collar(Mesh m, float w)
    {
        for (int i = 0; i < 1900; i++)
        {
            float a = i * 2.39996f, q = 0.5f + 0.5f * (i * 0.618034f % 1);
            Vector3 o = new(MathF.Cos(a) * 1.28f * w, MathF.Sin(a) * 0.9f, 0), p = o * q * 0.82f + new Vector3(0, -0.1f, -1.05f - q * q * 0.42f);
            if (p.Y < -0.62f) continue;
            var d = Vector3.Normalize(o * 0.6f + new Vector3(m.Rng.Jitter(0.45f), m.Rng.Jitter(0.3f), 0.15f + m.Rng.Jitter(0.3f)));
            m.Tuft(p, p + d * m.Rng.Range(0.1f, 0.24f) - new Vector3(0, 0, 0.07f), new(0, 0, 0.03f), Vector3.UnitZ + Vector3.UnitY, 0.03f, Palette.ClothCream, m.Rng.Range(0.3f, 0.9f));
        }
        for (int i = 0; i < 17; i++)
        {
            float u = i / 8f - 1;
            m.Ball(new(u * 0.66f, 0.84f - u * u * 0.2f, -1.9f + u * u * 0.46f), new(0.065f), Palette.Gold, 12, 0.4f + i % 2 * 0.4f);
        }
        m.Ball(new(0, 0.9f, -2), new(0.16f, 0.07f, 0.18f), Palette.Gold, 20, 0.7f);
        m.Ball(new(0, 0.96f, -2), new(0.09f, 0.05f, 0.1f), Palette.ClothRed with { Gloss = 1 }, 16, 0.8f);
    }

    private static void Plates(Mesh m, HeroLook l, float w)
    {
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            for (int i = 0; i < 3; i++)
                m.With(Matrix4x4.CreateRotationY(s * (0.45f + i * 0.3f)) * Matrix4x4.CreateTranslation(s * (0.98f + i * 0.13f) * w, -0.15f, -1.5f - i * 0.2f), () =>
                {
                    m.Ball(default, new(0.46f, 0.5f, 0.22f), i == 0 ? l.Trim : l.Metal, 24, 0.6f);
                    m.With(Matrix4x4.CreateScale(0.46f, 0.5f, 0.22f), () => m.Lathe([(1, -0.12f), (1.04f, 0), (0.99f, 0.12f)], l.Trim, 30, true, 0.7f));
                });
    }

    /// <summary>Pinned over the far shoulder.</summary>
    private static void Cloak(Mesh m, HeroLook l, float w)
    {
        for (int i = 0; i < 30; i++)
        {
            float u = i / 2.8f;
            m.Tuft(new(-0.62f + u * 0.05f, 0.28f + u * 0.022f, -1.28f - u * 0.02f), new(1.05f * w + u * 0.03f, 0.2f + u * 0.035f, -1.55f - u * 0.14f), new(0, 0.24f, -0.2f + m.Rng.Jitter(0.03f)), Vector3.UnitY, 0.12f, l.Cloth, m.Rng.Range(0.2f, 0.85f));
        }
        m.Ball(new(-0.55f, 0.42f, -1.36f), new(0.16f, 0.09f, 0.16f), Palette.Gold, 22, 0.7f);
        m.Ball(new(-0.55f, 0.5f, -1.36f), new(0.075f, 0.05f, 0.075f), l.Cloth with { Gloss = 1 }, 14, 0.9f);
    }

    private static void Straps(Mesh m, HeroLook l, float w)
    {
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.With(Matrix4x4.CreateRotationY(s * 0.5f) * Matrix4x4.CreateTranslation(s * 0.98f * w, -0.15f, -1.55f), () =>
            {
                m.Ball(default, new(0.42f, 0.46f, 0.2f), Palette.Leather, 22, 0.8f);
                for (int i = 0; i < 7; i++) m.At(0, 0, 0, () => m.Ball(new(0.38f, 0, 0.06f), new(0.035f), l.Metal, 10, 0.8f), i * 51);
            });
            // Scarf ends cross on the chest.
            for (int i = 0; i < 12; i++)
                m.Tuft(new(s * 0.55f, 0.1f + i * 0.03f, -1.22f - i * 0.012f), new(s * -0.3f, 0.66f, -1.95f - i * 0.03f), new(s * 0.05f, 0.16f, 0.05f), Vector3.UnitY, 0.09f, l.Cloth, m.Rng.Range(0.2f, 0.9f));
        }
        Vector3 P(float u) => new(1.0f * w - u * 1.75f * w, 0.4f + 0.42f * MathF.Sin(u * MathF.PI), -1.35f - u * 1.1f);
        for (int i = 0; i < 10; i++) m.Limb(P(i / 10f), P((i + 1) / 10f), 0.085f, 0.085f, Palette.Wood, 10, 0.5f);
        m.Ball(P(0.45f) + new Vector3(0, 0.08f, 0), new(0.13f, 0.05f, 0.13f), l.Trim, 16, 0.7f);
    }

    private static void Weapon(Mesh m, HeroLook l)
    {
        Vector3 low = new(0.85f, -0.65f, -1.7f), high = new(1.22f, -0.62f, -0.1f);
        switch (l.Kind)
        {
            case 1:
                m.Limb(high - new Vector3(0.1f, 0, 0.42f), high, 0.055f, 0.05f, Palette.Leather, 12, 0.5f);
                m.Ball(high + new Vector3(0.02f, 0, 0.08f), new(0.1f), l.Trim, 16, 0.7f);
                m.With(Solids.Frame(high - new Vector3(0.11f, 0, 0.46f), high - low), () => m.Box(default, new(0.1f, 0.56f, 0.1f), l.Trim, 0.03f, 0.6f));
                m.Limb(low, high - new Vector3(0.13f, 0, 0.52f), 0.1f, 0.09f, Palette.Wood, 12, 0.3f);
                break;
            case 2:
                m.Limb(low, low + new Vector3(0.22f, 0, 1), 0.19f, 0.2f, Palette.Leather, 18, 0.5f);
                for (int i = 0; i < 5; i++)
                {
                    Vector3 a = low + new Vector3(0.16f + i * 0.05f, i % 2 * 0.1f, 0.9f), b = a + new Vector3(0.12f, 0, 0.55f + i % 3 * 0.06f);
                    m.Limb(a, b, 0.022f, 0.022f, Palette.LightWood, 8, 0.8f);
                    for (int k = 0; k < 2; k++)
                        m.Tuft(b - new Vector3(0.03f, 0, 0.14f), b + new Vector3(k * 0.14f - 0.05f, 0, 0.08f), default, Vector3.UnitY, 0.06f, i % 2 == 0 ? l.Cloth : Palette.ClothCream, 0.8f);
                }
                break;
            case 3:
                m.Limb(new(1.15f, -0.4f, -3), new(1.2f, -0.4f, 0.05f), 0.06f, 0.055f, Palette.Wood, 12, 0.5f);
                for (int i = 0; i < 4; i++)
                    m.At(1.2f, -0.4f, 0, () =>
                    {
                        m.Limb(default, new(0.14f, 0, 0.14f), 0.045f, 0.035f, Palette.Gold, 10);
                        m.Limb(new(0.14f, 0, 0.14f), new(0.08f, 0, 0.36f), 0.035f, 0.012f, Palette.Gold, 10);
                    }, i * 90 + 45);
                m.At(1.2f, -0.4f, 0.05f, () => m.Lathe([(0, 0), (0.12f, 0.16f), (0.1f, 0.26f), (0, 0.44f)], Palette.Magic, 6, false, 0.7f));
                break;
            default:
                m.Limb(low, high, 0.06f, 0.055f, Palette.LightWood, 12, 0.6f);
                m.With(Solids.Frame(high, high - low), () =>
                {
                    m.Box(default, new(0.3f, 0.62f, 0.3f), l.Metal, 0.05f, 0.6f);
                    m.Box(default, new(0.34f, 0.12f, 0.34f), Palette.Gold, 0.02f);
                });
                break;
        }
    }
}
