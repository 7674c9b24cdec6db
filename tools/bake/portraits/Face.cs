namespace Bake;

using static Sculpt;

/// <summary>Sculpts a face that looks along +y, with eyes, brows and a mouth that show a mood.</summary>
/// <param name="turn">Of the head, in degrees; the eyes look back at the viewer.</param>
public sealed class Face(HeroLook look, float turn)
{
    private readonly float _jaw = look.Woman ? 0.84f : (look.Beard is Beard.None or Beard.Moustache ? 0.94f : 1.02f) + 0.08f * look.Age, _nose = look.Woman ? 0.72f : 1.05f + 0.2f * look.Age;

    private float Shape(Vector3 p)
    {
        var s = p with { X = MathF.Abs(p.X) }; // left and right alike
        float d = Egg(p, new(0, 0, 0.28f), new(0.74f, 0.82f, 0.82f));
        d = Melt(d, Egg(p, new(0, 0.2f, -0.3f), new(0.6f * _jaw, 0.56f, 0.5f)), 0.25f);
        d = Melt(d, Egg(p, new(0, 0.52f, -0.63f), new(0.25f * _jaw, 0.23f, 0.18f)), 0.22f);
        float cheek = 0.2f + (look.Mood is Mood.Merry or Mood.Smile ? 0.025f : 0) - 0.03f * look.Age;
        d = Melt(d, Egg(s, new(0.4f, 0.48f, -0.12f), new(cheek, 0.2f, 0.18f)), 0.2f);
        d = Carve(d, Egg(s, new(0.29f, 0.86f, 0.12f), new(0.2f, 0.17f, 0.145f)), 0.12f);
        if (!look.Woman) d = Melt(d, Rod(s, new(0.1f, 0.74f, 0.32f), new(0.46f, 0.6f, 0.33f), 0.065f, 0.05f), 0.12f);
        d = Melt(d, Rod(p, new(0, 0.75f, 0.14f), new(0, 0.92f, -0.13f), 0.05f, 0.08f * _nose), 0.09f);
        d = Melt(d, Egg(s, new(0.07f * _nose, 0.84f, -0.16f), new(0.06f, 0.07f, 0.05f)), 0.05f);
        d = Melt(d, Egg(p, new(0, 0.68f, -0.38f), new(0.2f, 0.12f, 0.12f)), 0.12f);
        d = Melt(d, Egg(s, new(0.76f, -0.04f, 0.02f), new(0.07f, 0.15f, 0.2f)), 0.05f);
        return Melt(d, Rod(p, new(0, -0.12f, -0.5f), new(0, -0.2f, -1.5f), look.Woman ? 0.29f : 0.38f, look.Woman ? 0.32f : 0.45f), 0.15f);
    }

    /// <summary>Walks in from the front until it meets the face: where lips, brows and beards must lie.</summary>
    public Vector3 On(float x, float z, float lift = 0)
    {
        float y = 1.3f;
        for (int i = 0; i < 60 && Shape(new(x, y, z)) is var d && d > 0.002f; i++) y -= d * 0.8f;
        return new(x, y + lift, z);
    }

    private static float Blush(Vector3 p)
    {
        var s = p with { X = MathF.Abs(p.X) };
        float c = MathF.Exp(-(s - new Vector3(0.42f, 0.6f, -0.14f)).LengthSquared() * 14) + 0.7f * MathF.Exp(-(p - new Vector3(0, 0.95f, -0.15f)).LengthSquared() * 30);
        return 0.62f - 0.55f * Math.Min(1, c);
    }

    public void Draw(Mesh m)
    {
        m.Skin(Shape, new(-1.05f, -1.0f, -1.5f), new(1.05f, 1.15f, 1.2f), 84, look.Skin, Blush);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) { Eye(m, s); Brow(m, s); }
        Mouth(m);
    }

    private static readonly Material s_white = new("#8f8398", "#e6dcd8", "#fffaf0") { GrainAmount = 0.01f };

    private void Eye(Mesh m, int s)
    {
        Vector3 e = new(s * 0.285f, 0.66f, 0.1f);
        float big = look.Woman ? 1.12f : 1.03f;
        // How far the upper lid is raised, in radians.
        float open = look.Mood switch { Mood.Merry => 0.72f, Mood.Smirk => 0.6f, Mood.Stern => 0.58f, _ => 0.7f } - 0.07f * look.Age;
        m.Ball(e, new(0.158f * big, 0.12f, 0.135f * big), s_white, 26, 0.5f);
        float gaze = MathF.Sin(turn * MathF.PI / 180) * 0.07f + s * 0.01f;
        m.Ball(e + new Vector3(gaze, 0.056f, 0.006f), new Vector3(0.11f, 0.066f, 0.106f) * big, look.Eye, 22, 0.9f);
        m.Ball(e + new Vector3(gaze * 1.3f, 0.088f, 0), new Vector3(0.055f, 0.047f, 0.06f) * big, Palette.DarkGap, 16, 0);
        m.Ball(e + new Vector3(gaze * 1.3f + 0.034f, 0.13f, 0.042f), new(0.031f, 0.012f, 0.032f), Palette.Snow with { Glow = 1 }, 10, 1);
        // The lower lid rises with a smile.
        m.With(Matrix4x4.CreateRotationX(open) * Matrix4x4.CreateTranslation(e), () => Lid(m, new(0.185f * big, 0.163f, 0.158f * big)));
        if (look.Mood is Mood.Merry or Mood.Smile)
            m.With(Matrix4x4.CreateRotationX(MathF.PI - 0.42f) * Matrix4x4.CreateTranslation(e), () => Lid(m, new(0.18f * big, 0.143f, 0.153f * big)));
        // Lashes run along the edge of the lid.
        float lash = look.Woman ? 0.022f : 0.013f;
        Vector3 P(int i)
        {
            float a = (i / 6f - 0.5f) * 2.5f;
            return e + new Vector3(MathF.Sin(a) * 0.187f * big, MathF.Cos(a) * 0.166f * MathF.Cos(open), MathF.Cos(a) * 0.166f * MathF.Sin(open));
        }
        for (int i = 0; i < 6; i++) m.Limb(P(i), P(i + 1), lash, lash, Palette.DarkGap, 6, 0);
        if (look.Woman) m.Limb(P(s > 0 ? 6 : 0), P(s > 0 ? 6 : 0) + new Vector3(s * 0.05f, -0.01f, 0.035f), 0.02f, 0.005f, Palette.DarkGap, 6, 0);
    }

    private void Lid(Mesh m, Vector3 r)
    {
        for (int i = 0; i < 7; i++)
            for (int k = 0; k < 24; k++)
            {
                Vector3 D(int a, int b)
                {
                    float t = a * 0.5f * MathF.PI / 7, q = b * MathF.Tau / 24;
                    return new(MathF.Sin(t) * MathF.Cos(q), MathF.Sin(t) * MathF.Sin(q), MathF.Cos(t));
                }
                Vector3 a = D(i, k), b = D(i + 1, k), c = D(i + 1, k + 1), d = D(i, k + 1);
                m.Smooth(a * r, b * r, c * r, a / r, b / r, c / r, look.Skin, 0.3f);
                m.Smooth(a * r, c * r, d * r, a / r, c / r, d / r, look.Skin, 0.3f);
            }
    }

    private void Brow(Mesh m, int s)
    {
        // Height of the inner end, the arch and the outer end.
        var (inner, arch, outer) = look.Mood switch
        {
            Mood.Stern => (-0.05f, 0.045f, 0f), Mood.Smirk => s > 0 ? (0.02f, 0.1f, 0.03f) : (-0.03f, 0.03f, -0.02f),
            Mood.Merry => (0.015f, 0.1f, 0.01f), Mood.Smile => (0.01f, 0.07f, 0), _ => (0.01f, 0.05f, -0.02f),
        };
        float z = look.Woman ? 0.345f : 0.33f, thick = look.Woman ? 0.034f : 0.052f + 0.012f * look.Age;
        ReadOnlySpan<Vector3> line = [On(s * 0.11f, z + inner, 0.012f), On(s * 0.2f, z + (inner + arch) * 0.62f, 0.014f), On(s * 0.31f, z + arch, 0.014f), On(s * 0.4f, z + (arch + outer) * 0.5f, 0.012f), On(s * 0.49f, z + outer - 0.02f, 0.008f)];
        m.Tuft(line, Vector3.UnitY, thick * 0.75f, look.HairColour, 0.1f, 0.3f);
        // Fine hairs, upright at the nose and lying down toward the temple.
        for (int i = 0; i < 22; i++)
        {
            float u = i / 22f * 4;
            var a = Vector3.Lerp(line[(int)u], line[(int)u + 1], u % 1) + new Vector3(0, 0.008f, m.Rng.Jitter(thick * 0.35f) - thick * 0.2f);
            m.Tuft(a, a + new Vector3(s * (0.03f + u * 0.015f), 0.012f, 0.065f - u * 0.016f), default, Vector3.UnitY, thick * 0.3f, look.HairColour, m.Rng.Range(0.1f, 0.8f));
        }
    }

    private void Mouth(Mesh m)
    {
        var lip = look.Woman ? new Material("#8c2f3c", "#cf5a58", "#f5a08c") { GrainAmount = 0.02f } : new Material("#7a3a36", "#b46a58", "#dc9c80") { GrainAmount = 0.02f };
        if (look.Tone == 3) lip = new("#4c1e28", "#8c4440", "#c87c68") { GrainAmount = 0.02f };
        float wide = (look.Woman ? 0.18f : 0.21f) + (look.Mood is Mood.Merry or Mood.Smile ? 0.035f : 0), fat = look.Woman ? 0.042f : 0.03f, z = -0.39f;
        float Curl(float u, int s) => look.Mood switch { Mood.Merry => 0.075f, Mood.Smile => 0.055f, Mood.Smirk => s > 0 ? 0.065f : -0.005f, Mood.Stern => -0.02f, _ => 0.012f } * u * u;
        bool laughs = look.Mood == Mood.Merry;
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            for (int i = 0; i < 4; i++)
            {
                float u = i / 4f, v = (i + 1) / 4f, gap = laughs ? 0.03f : 0;
                Vector3 Upper(float t) => On(s * wide * t, z + 0.03f * (1 - t * t) + Curl(t, s) + gap * (1 - t), -0.01f);
                Vector3 Lower(float t) => On(s * wide * t * 0.95f, z - 0.038f * (1 - t * t) + Curl(t, s) - gap * (1 - t * t), -0.008f);
                Vector3 Line(float t) => On(s * wide * t * 1.05f, z + Curl(t, s), laughs ? 0.004f : 0.018f);
                m.Limb(Upper(u), Upper(v), fat * (1 - u * 0.6f), fat * (1 - v * 0.6f), lip, 10, 0.2f);
                m.Limb(Lower(u), Lower(v), fat * 1.2f * (1 - u * 0.65f), fat * 1.2f * (1 - v * 0.65f), lip, 10, 0.7f);
                float dark = laughs ? 0.04f : 0.011f;
                float end = laughs ? 0.95f : 0.5f;
                m.Limb(Line(u * (laughs ? 0.8f : 1)), Line(v * (laughs ? 0.8f : 1)), dark * (1 - u * end), dark * (1 - v * end), laughs ? Palette.Snow : Palette.DarkGap, 8, laughs ? 0.7f : 0);
            }
    }
}
