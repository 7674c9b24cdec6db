namespace Bake;

/// <summary>Large eyes between two lids, and the brows above them: most of what a face says.</summary>
public sealed class Eyes(HeroLook look)
{
    private const float Ball = 0.205f, Corner = 0.98f;
    private static readonly Material s_white = new("#a596a8", "#efe6e2", "#fffcf6") { GrainAmount = 0 };
    private static readonly Material s_lash = new("#180d16", "#2a1820", "#4a3038") { GrainAmount = 0 };
    private static readonly Material s_spark = new("#ffffff", "#ffffff", "#ffffff") { GrainAmount = 0, Glow = 1 };

    /// <param name="viewer">Where the painter stands, seen from the head; the eyes meet him.</param>
    public void Draw(Mesh m, Face face, Vector3 viewer) => Solids.Sides(s => { Eye(m, s, viewer); Brow(m, s, face); });

    /// <summary>A point on the ball; <paramref name="a"/> runs outward across the eye, <paramref name="b"/> upward.</summary>
    private static Vector3 On(int s, float a, float b, float r = 1) =>
        new Vector3(s * 0.3f, 0.625f, 0.085f) + new Vector3(s * MathF.Sin(a) * MathF.Cos(b), MathF.Cos(a) * MathF.Cos(b), MathF.Sin(b)) * (Ball * r);

    /// <summary>A calm lid rests on the iris; a smile lifts the lower one.</summary>
    private float Raised => (look.Mood switch { Mood.Merry => 0.49f, Mood.Smirk => 0.41f, Mood.Stern => 0.41f, Mood.Calm => 0.43f, _ => 0.47f }
        + (look.Woman ? 0.04f : 0)) * (1 - 0.1f * look.Age + 0.09f * look.Own.Lids);
    private float Lowered => look.Mood switch { Mood.Merry => 0.3f, Mood.Smile => 0.36f, Mood.Smirk => 0.36f, _ => 0.44f };

    /// <summary>The upper lid's edge, highest a little inside the middle; the outer corner lies higher than the inner one.</summary>
    private float Upper(float a) => Tilt(a) + Raised * MathF.Pow(Math.Max(0, 1 - MathF.Pow(a / Corner, 2)), 0.62f) * (1 - 0.12f * a);
    private float Lower(float a) => Tilt(a) - Lowered * MathF.Pow(Math.Max(0, 1 - MathF.Pow(a / Corner, 2)), 0.7f) * (1 + 0.15f * a);
    private float Tilt(float a) => (look.Woman ? 0.1f : 0.03f) * a - 0.02f;

    /// <summary>Below 0 between the lids: there the skin gives way to the ball.</summary>
    /// <param name="p">In the head, on its positive side.</param>
    public float Opening(Vector3 p)
    {
        var d = (p - On(1, 0, 0, 0)) / Ball;
        if (d.Y < 0.1f || d.LengthSquared() > 3) return 1;
        float a = MathF.Atan2(d.X, d.Y), b = MathF.Atan2(d.Z, MathF.Sqrt(d.X * d.X + d.Y * d.Y));
        return Math.Max(Math.Max(b - Upper(a), Lower(a) - b) - 0.05f, Math.Max(MathF.Abs(a) - Corner, d.Length() - 1.35f)) * Ball;
    }

    /// <summary>The ball with the flesh of the lids on it.</summary>
    public static float Lids(Vector3 p) => (p - On(1, 0, 0, 0)).Length() - Ball * 0.97f;

    private void Eye(Mesh m, int s, Vector3 viewer)
    {
        // The white reaches a little below both lids.
        float Across(float u) => (u * 2 - 1) * (Corner + 0.06f);
        m.Sheet((u, v) => On(s, Across(u), Lower(Across(u)) - 0.1f + v * (Upper(Across(u)) - Lower(Across(u)) + 0.2f)), 24, 12, s_white,
            (_, v) => 0.3f + 0.3f * (1 - v));
        Iris(m, s, viewer);
        // Lids have a thick edge that sinks into the face.
        float Rim(float v) => v == 0 ? 0.98f : 1.1f - 0.13f * v * v;
        m.Sheet((u, v) => On(s, Across(u), Upper(Across(u)) + Math.Max(0, v - 0.15f) * 0.45f, Rim(v)), 30, 7, look.Skin, (_, v) => 0.2f + 0.2f * v);
        m.Sheet((u, v) => On(s, Across(u), Lower(Across(u)) - Math.Max(0, v - 0.15f) * 0.3f, Rim(v)), 30, 7, look.Skin, (_, v) => 0.45f + 0.1f * v);
        // Lashes thicken outward and end in a small wing.
        float lash = look.Woman ? 0.2f : 0.11f, wing = look.Woman ? 1.22f : 1.05f;
        m.Sheet((u, v) =>
        {
            float a = -Corner + u * (Corner + wing), thick = lash * (0.35f + 0.75f * u) * MathF.Sqrt(Math.Min(1, (1 - u) * 5));
            return On(s, a, Upper(Math.Min(a, Corner)) + Math.Max(0, a - Corner) * 0.8f + thick * (v - 0.35f), 1.13f + (look.Woman ? 0.05f : 0.015f) * (1 - v));
        }, 30, 3, s_lash, (_, _) => -0.5f);
    }

    private void Iris(Mesh m, int s, Vector3 viewer)
    {
        var middle = On(s, 0, 0, 0);
        var ahead = Vector3.Normalize(Vector3.Lerp(Vector3.UnitY, viewer, 0.85f) + new Vector3(-s * 0.03f, 0, 0.02f));
        var right = Vector3.Normalize(Vector3.Cross(ahead, Vector3.UnitZ));
        var up = Vector3.Cross(right, ahead);
        // A ring around where the eye looks to; radii are angles.
        void Disc(float from, float to, Material mat, float lift, Func<float, float, float> tint, float x = 0, float z = 0) => m.Sheet((u, v) =>
        {
            float t = u * MathF.Tau, r = from + (to - from) * v;
            var d = ahead + right * (x + MathF.Cos(t) * r) + up * (z + MathF.Sin(t) * r);
            return middle + Vector3.Normalize(d) * (Ball * lift);
        }, 40, 3, mat, tint);
        const float iris = 0.6f;
        Disc(iris * 0.8f, iris, look.Eye, 1.008f, (_, _) => -0.8f);
        // Light falls through the eye and leaves it below.
        Disc(0.18f, iris * 0.86f, look.Eye, 1.012f, (u, v) => 0.55f - 0.75f * MathF.Sin(u * MathF.Tau) + 0.12f * MathF.Sin(u * 90));
        Disc(0, 0.25f, s_lash, 1.016f, (_, _) => 0);
        Disc(0, 0.115f, s_spark, 1.03f, (_, _) => 1, -0.19f, 0.2f);
        Disc(0, 0.05f, s_spark, 1.03f, (_, _) => 1, 0.2f, -0.2f);
    }

    private void Brow(Mesh m, int s, Face face)
    {
        // Height of the inner end, the arch and the outer end.
        var (inner, arch, outer) = look.Mood switch
        {
            Mood.Stern => (-0.06f, 0.05f, 0.03f),
            Mood.Smirk => s > 0 ? (0.02f, 0.13f, 0.05f) : (-0.045f, 0.015f, -0.01f),
            Mood.Merry => (0.05f, 0.12f, 0.02f),
            Mood.Smile => (0.02f, 0.08f, 0.01f),
            _ => (0.01f, 0.055f, 0),
        };
        float z = (look.Woman ? 0.365f : 0.355f) + 0.03f * look.Own.Brows,
            thick = (look.Woman ? 0.034f : 0.056f + 0.012f * look.Age) * (1 - 0.25f * look.Own.Lids);
        m.Lock([face.On(s * 0.1f, z + inner), face.On(s * 0.22f, z + inner * 0.4f + arch * 0.6f), face.On(s * 0.36f, z + arch),
            face.On(s * 0.47f, z + arch * 0.4f + outer * 0.6f - 0.01f), face.On(s * 0.55f, z + outer - 0.05f)],
            thick, look.HairColour, look.Tone == 3 ? -0.8f : -0.1f, 0.22f, 0.25f, 0.6f);
    }
}
