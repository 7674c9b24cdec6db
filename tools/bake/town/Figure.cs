namespace Bake;

/// <summary>A knight of one material who raises his sword: the statue of the town.</summary>
public static class Figure
{
    /// <summary>About one unit high, looking toward +x and +y.</summary>
    public static void Knight(this Mesh m, Material mat, float scale = 1, bool crown = false) => m.At(0, 0, 0, () =>
    {
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Limb(new(0.02f * s, s * 0.09f, 0.3f), new(0.05f * s, s * 0.12f, 0.05f), 0.07f, 0.055f, mat, 10, 0.5f);
            m.Ball(new(0.05f * s + 0.04f, s * 0.12f, 0.035f), new(0.09f, 0.055f, 0.045f), mat, 10, 0.6f);
            m.Ball(new(0, s * 0.17f, 0.62f), new(0.085f), mat, 12, 0.65f);
        }
        m.Lathe([(0.16f, 0.24f), (0.13f, 0.38f), (0.15f, 0.55f), (0.13f, 0.66f), (0.05f, 0.7f)], mat, 16, true, 0.5f);
        m.Lathe([(0.15f, 0.36f), (0.155f, 0.4f)], mat, 16, true, 0.9f);
        // Cloak behind, head with helmet in front of it.
        for (int i = 0; i < 6; i++)
        {
            float a = -0.17f + i * 0.057f, b = a + 0.057f;
            m.Quad(new(-0.1f, a, 0.64f), new(-0.1f, b, 0.64f), new(-0.2f - 0.03f * (i & 1), b * 1.5f, 0.08f),
                new(-0.2f - 0.03f * (i & 1), a * 1.5f, 0.08f), mat, 0.3f + 0.2f * (i & 1));
        }
        m.Ball(new(0.01f, 0, 0.81f), new(0.115f, 0.11f, 0.125f), mat, 16, 0.6f);
        m.Box(new(0.1f, 0, 0.8f), new(0.05f, 0.15f, 0.03f), Palette.DarkGap, 0.008f);
        if (crown)
            for (int i = 0; i < 8; i++)
                m.At(0.01f, 0, 0.88f, () => m.Box(new(0.1f, 0, 0.03f), new(0.02f, 0.05f, 0.09f), Palette.Gold, 0.01f, 0.7f), i * 45);
        else m.Limb(new(-0.02f, 0, 0.92f), new(-0.14f, 0, 1.0f), 0.04f, 0.012f, mat, 8, 0.7f);
        // Right arm up with the sword, left arm on the shield.
        m.Limb(new(0, 0.17f, 0.62f), new(0.08f, 0.26f, 0.78f), 0.05f, 0.042f, mat);
        m.Limb(new(0.08f, 0.26f, 0.78f), new(0.1f, 0.25f, 0.96f), 0.042f, 0.04f, mat);
        m.Beam(new(0.1f, 0.25f, 0.98f), new(0.1f, 0.25f, 1.42f), 0.035f, mat, 0.9f);
        m.Beam(new(0.1f, 0.17f, 1.02f), new(0.1f, 0.33f, 1.02f), 0.035f, mat, 0.8f);
        m.Limb(new(0, -0.17f, 0.62f), new(0.1f, -0.2f, 0.45f), 0.05f, 0.042f, mat);
        m.At(0.15f, -0.2f, 0.42f, () => m.Shield(0.15f, mat), -90);
    }, 45, scale);
}
