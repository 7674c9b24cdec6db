/*
 * Draws the horse in one pose of its trot, or standing with a foreleg raised. One unit of phase is
 * a full stride, and phase enters only through sines and cosines, so 0 and 1 match and the walk
 * loops. Legs are worked out one by one; neck, head, mane and reins hang on one nodding point.
 */
namespace Bake;

/// <summary>The hero's horse; it looks along +x like the figures.</summary>
public static class Horse
{
    /// <summary>How high a rider's hip sits.</summary>
    public const float Seat = 0.62f;

    private static readonly Material Coat = new("#6e6a80", "#d8d0c8", "#fffaf0") { GrainAmount = 0.05f }, Mane = Palette.ClothCream;

    public static void Draw(Mesh m, float phase, bool standing)
    {
        float w = phase * MathF.Tau;
        m.Limb(new(-0.2f, 0, 0.47f), new(0.19f, 0, 0.49f), 0.15f, 0.145f, Coat, 14, 0.55f);
        // A trot: diagonal legs move together.
        foreach (int e in (ReadOnlySpan<int>)[-1, 1])
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            {
                // Legs with e * s > 0 share a phase and the other pair is half a stride behind.
                // Lift is the positive part of the cosine, the rate at which the sine grows, so a
                // hoof is raised only while it swings forward and stays down as it goes back.
                float a = w + (e * s > 0 ? 0 : MathF.PI), swing = standing ? (e > 0 && s > 0 ? 0.5f : 0) : MathF.Sin(a),
                    lift = standing ? (e > 0 && s > 0 ? 0.6f : 0) : Math.Max(0, MathF.Cos(a));
                Vector3 hip = new(e * 0.2f, s * 0.085f, 0.42f), hoof = new(e * 0.21f + swing * 0.13f, s * 0.085f, 0.04f + lift * 0.12f),
                    knee = (hip + hoof) / 2 + new Vector3(e > 0 ? 0.03f + lift * 0.05f : -0.03f, 0, 0);
                m.Limb(hip, knee, 0.07f, 0.045f, Coat, 10, 0.5f);
                m.Limb(knee, hoof, 0.042f, 0.035f, Coat, 10, 0.6f);
                m.Ball(hoof, new(0.05f, 0.045f, 0.04f), Palette.Leather, 10, 0.3f);
            }
        // Two nods per stride, one for each diagonal pair.
        float nod = standing ? 0 : 0.02f * MathF.Sin(2 * w);
        Vector3 neck = new(0.42f, 0, 0.8f + nod);
        m.Limb(new(0.22f, 0, 0.55f), neck, 0.11f, 0.08f, Coat, 12, 0.6f);
        m.Limb(neck, new(0.58f, 0, 0.7f + nod), 0.08f, 0.052f, Coat, 12, 0.65f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Limb(neck + new Vector3(-0.01f, s * 0.045f, 0.05f), neck + new Vector3(0, s * 0.06f, 0.14f), 0.025f, 0.008f, Coat, 8);
            m.Ball(neck + new Vector3(0.07f, s * 0.062f, 0), new(0.018f), Palette.DarkGap, 8);
        }
        // Dividing by 6f keeps the fraction; seven balls run from 0 to 1 inclusive.
        for (int i = 0; i < 7; i++)
            m.Ball(Vector3.Lerp(new(0.16f, 0, 0.66f), neck + new Vector3(0, 0, 0.1f), i / 6f), new(0.055f, 0.035f, 0.07f), Mane, 8, 0.3f + i % 2 * 0.4f);
        // Each piece ends with the sideways offset at which the next begins, w + i + 1, so the
        // tail stays joined as it waves. It uses w even when standing.
        for (int i = 0; i < 5; i++)
            m.Limb(new(-0.33f - i * 0.025f, 0.02f * MathF.Sin(w + i), 0.54f - i * 0.075f),
                new(-0.36f - i * 0.025f, 0.02f * MathF.Sin(w + i + 1), 0.46f - i * 0.075f), 0.05f, 0.045f - i * 0.006f, Mane, 8, 0.3f + i % 2 * 0.4f);
        // Cloth, saddle and reins.
        m.With(Matrix4x4.CreateScale(1, 1.1f, 1.1f) * Matrix4x4.CreateTranslation(-0.02f, 0, 0.478f),
            () => m.With(Solids.Frame(new(-0.13f, 0, 0), Vector3.UnitX),
            () => m.Lathe([(0.15f, 0), (0.155f, 0.02f), (0.155f, 0.24f), (0.15f, 0.26f)], Palette.ClothRed, 18, true, 0.6f)));
        m.Ball(new(-0.01f, 0, 0.65f), new(0.12f, 0.09f, 0.045f), Palette.Leather, 12, 0.6f);
        // The front end follows the nod, while the rear end stays fixed near the saddle.
        m.Limb(new(0.57f, 0, 0.71f + nod), new(0.15f, -0.06f, 0.66f), 0.012f, 0.012f, Palette.Gold, 6);
    }
}
