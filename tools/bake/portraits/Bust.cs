namespace Bake;

using static Sculpt;

/// <summary>Chest and shoulders, looking along +y with the neck around the z axis, and what clothes are made of.</summary>
public sealed class Bust(HeroLook look)
{
    public readonly float Wide = look.Woman ? 0.84f : 1.06f, Neck = look.Woman ? 0.36f : 0.49f;

    public HeroLook Look => look;

    private float Shape(Vector3 p)
    {
        var s = p with { X = MathF.Abs(p.X) };
        float d = Egg(p, new(0, -0.2f, -2.2f), new(0.98f * Wide, 0.62f, 1));
        d = Melt(d, Egg(s, new(0.4f * Wide, 0.14f, -2.15f), look.Woman ? new(0.4f, 0.36f, 0.36f) : new(0.5f, 0.3f, 0.42f)), 0.25f);
        d = Melt(d, Rod(s, new(0.1f, -0.3f, -1.25f), new(0.9f * Wide, -0.25f, -1.72f), 0.26f, 0.3f), 0.25f);
        return Melt(d, Rod(s, new(1.02f * Wide, -0.22f, -1.85f), new(1.2f * Wide, -0.2f, -3), 0.33f, 0.29f), 0.12f);
    }

    /// <summary>The point of the chest that is seen at x and z.</summary>
    public Vector3 On(float x, float z, float lift = 0)
    {
        float y = 1.2f;
        for (int i = 0; i < 60 && Shape(new(x, y, z)) is var d && d > 0.001f; i++) y -= d * 0.8f;
        return new(x, Math.Max(y, -0.7f) + lift, z);
    }

    /// <summary>Cloth or plate over the whole chest, or where <paramref name="within"/> is below 0.</summary>
    /// <param name="side">1 or -1 for what lies on one shoulder only, which then comes out finer.</param>
    /// <param name="hang">What it hangs over beside the body.</param>
    public void Cover(Mesh m, Material mat, float thick, Func<Vector3, float> folds, Func<Vector3, float>? within = null, int side = 0,
        Func<Vector3, float>? hang = null)
    {
        float wide = hang == null ? 1.75f : 2.1f;
        m.Skin(p =>
        {
            float d = (hang == null ? Shape(p) : Melt(Shape(p), hang(p), 0.3f)) - thick + folds(p);
            return within == null ? d : Carve(d, -within(p), 0.03f);
        }, new(side > 0 ? -0.1f : -wide, -0.65f, -3.2f), new(side < 0 ? 0.1f : wide, 0.85f, -0.9f), 66, mat, even: true);
    }

    /// <summary>A rounded seam over the chest through points of x and z.</summary>
    public void Seam(Mesh m, float thick, Material mat, Func<float, (float X, float Z)> way, float lift = 0)
    {
        const int steps = 24;
        Vector3 P(int i) { var (x, z) = way(i / (float)steps); return On(x, z, thick * 0.3f + lift); }
        for (int i = 0; i < steps; i++) m.Limb(P(i), P(i + 1), thick, thick, mat, 10, 0.55f);
    }

    /// <summary>A stone in a golden setting.</summary>
    public void Clasp(Mesh m, float x, float z, float size, float lift = 0.02f)
    {
        var p = On(x, z, lift);
        m.Ball(p, new(size, size * 0.5f, size), Palette.Gold, 26, 0.6f);
        if (look.Worth > 1)
            for (int i = 0; i < 8; i++)
                m.Ball(p + new Vector3(MathF.Cos(i * MathF.PI / 4), 0, MathF.Sin(i * MathF.PI / 4)) * (size * 1.08f),
                    new(size * 0.26f), Palette.Gold, 12, 0.8f);
        m.Ball(p + new Vector3(0, size * 0.35f, 0), new(size * 0.6f, size * 0.4f, size * 0.6f), look.Gem, 22, 0.8f);
    }

    /// <summary>A cloak over one shoulder, hemmed and pinned at the neck.</summary>
    public void Cloak(Mesh m, int s)
    {
        float Hem(float z) => 0.06f + MathF.Pow(Math.Max(0, -1.45f - z), 0.8f) * 0.78f * Wide;
        // It hangs from the shoulder instead of clinging to the arm, in pleats that run out from the pin.
        float Hang(Vector3 p) => Rod(p, new(s * 1.05f * Wide, -0.2f, -1.85f), new(s * 1.2f * Wide, -0.15f, -3.4f), 0.36f, 0.42f);
        float Pleat(Vector3 p) => MathF.Sin(42 * MathF.Atan2(s * p.X + 0.2f, -0.9f - p.Z) + 2 * MathF.Sin(p.Z * 2))
            * Math.Clamp(s * p.X - 0.2f, 0, 1) * Math.Clamp((-1.42f - p.Z) * 3.5f, 0, 1);
        Cover(m, look.Cloth, 0.13f, p => 0.06f * Pleat(p),
            p => Math.Max(Hem(p.Z) - s * p.X, p.Z + 1.24f), s, Hang);
        if (look.Worth == 3) m.Fur(u => On(s * Hem(-1.5f - u * 1.4f), -1.5f - u * 1.4f, 0.1f), 150);
        else Seam(m, 0.055f, Palette.Gold, u => (s * Hem(-1.5f - u * 1.3f), -1.5f - u * 1.3f), 0.12f);
        Clasp(m, s * 0.12f, -1.56f, 0.14f, 0.2f);
    }

    /// <summary>Fur around the shoulders, as kings wear it.</summary>
    public void Ermine(Mesh m) => m.Fur(u =>
    {
        float a = (u - 0.5f) * 5;
        return new(MathF.Sin(a) * (Neck + 0.42f * Wide), MathF.Cos(a) * (Neck + 0.12f) - 0.2f, -1.5f - 0.2f * MathF.Max(0, MathF.Cos(a)));
    }, 560);
}
