/*
 * Describes the head as a distance field, above 0 outside and below 0 within, which blends simple
 * solids into one surface. Drawing cuts the eye openings out of that field, turns it into
 * triangles, tints them by place and then adds eyes and mouth. Whatever lies on the face finds its
 * depth by walking toward the same field, so a change to the shape carries lips and brows along.
 */
namespace Bake;

using static Sculpt;

/// <summary>Sculpts a head that looks along +y. Lips lie on it as sheets of their own, so that their edges are clean.</summary>
public sealed class Face(HeroLook look)
{
    private readonly Eyes _eyes = new(look);

    /// <summary>Nobody sees what lies further behind.</summary>
    private const float Back = -0.4f;

    public float Shape(Vector3 p)
    {
        // Paired parts are measured from the folded point and so written once, for positive x;
        // parts on the middle line use the point itself.
        var s = p with { X = MathF.Abs(p.X) }; // left and right alike
        float stout = 1 + (look.Woman ? 0.08f : 0.13f) * look.Build;
        float d = Egg(p, new(0, -0.02f, 0.3f), new(0.74f, 0.8f, 0.76f));
        d = Melt(d, Egg(p, new(0, 0.18f, -0.2f), look.Woman ? new(0.55f * stout, 0.57f, 0.45f) : new(0.61f * stout, 0.58f, 0.5f)), 0.28f);
        d = Melt(d, Egg(p, new(0, 0.5f, -0.61f), look.Woman ? new(0.17f * stout, 0.19f, 0.13f) : new(0.24f * stout, 0.22f, 0.15f)), look.Woman ? 0.28f : 0.22f);
        if (!look.Woman) d = Melt(d, Rod(s, new(0.5f, 0.05f, -0.3f), new(0.22f, 0.45f, -0.6f), 0.1f, 0.1f), 0.2f);
        d = Melt(d, Egg(s, new(0.38f, 0.5f, -0.13f), new Vector3(0.2f, 0.2f, 0.16f)), 0.25f);
        // Features and ears exclude each other at y = 0.2, which spares each point the other's
        // cost. The neck is melted in last because it must join both halves.
        return Melt(p.Y > 0.2f ? Features(d, p, s) : Melt(d, Ear(s), 0.04f),
            Rod(p, new(0, -0.2f, -0.4f), new(0, -0.26f, -1.7f), look.Woman ? 0.25f : 0.35f, look.Woman ? 0.3f : 0.44f), 0.1f);
    }

    /// <summary>What only the front of the head has.</summary>
    private float Features(float d, Vector3 p, Vector3 s)
    {
        // The sockets are hollowed before the lids are melted in; the other way round the hollow
        // would eat into the lids.
        d = Carve(d, Egg(s, new(0.3f, 0.97f, 0.1f), new(0.22f, 0.2f, 0.17f)), 0.16f);
        if (!look.Woman) d = Melt(d, Rod(s, new(0.1f, 0.72f, 0.33f), new(0.46f, 0.58f, 0.35f), 0.06f, 0.05f), 0.14f);
        d = Melt(d, Eyes.Lids(s), 0.1f);
        d = Melt(d, Nose(p, s), 0.1f);
        d = Melt(d, Egg(p, new(0, 0.64f, -0.4f), new(0.2f, 0.13f, 0.13f)), 0.14f);
        // Adding to the distance sinks the surface, so wrinkles are grooves. They set in just
        // above 0.45 at nearly half strength, not from nothing.
        return look.Age > 0.45f ? d + Wrinkles(p, s) * look.Age : d;
    }

    private float Nose(Vector3 p, Vector3 s)
    {
        float big = (look.Woman ? 0.8f : 1.08f) + 0.15f * look.Age + look.Nose;
        float d = Rod(p, new(0, 0.76f, 0.2f), new(0, look.Woman ? 0.9f : 0.93f, -0.13f), 0.05f, 0.075f * big);
        return Melt(d, Egg(s, new(0.075f * big, 0.85f, -0.16f), new Vector3(0.06f, 0.075f, 0.05f) * big), 0.06f);
    }

    /// <summary>Laughter has left its lines beside the nose, thought its own on the forehead.</summary>
    private static float Wrinkles(Vector3 p, Vector3 s)
    {
        // A groove with soft flanks: 0.022 deep on the line, about 0.008 at a distance of 0.028.
        float Line(Vector3 a, Vector3 b) => 0.022f * MathF.Exp(-MathF.Pow(Rod(s, a, b, 0, 0) / 0.028f, 2));
        float brow = Math.Clamp((p.Z - 0.46f) * 8, 0, 1) * Math.Clamp((0.82f - p.Z) * 8, 0, 1) * Math.Clamp((0.42f - s.X) * 6, 0, 1);
        return Line(new(0.14f, 0.86f, -0.17f), new(0.29f, 0.68f, -0.4f)) + Line(new(0.17f, 0.82f, -0.06f), new(0.36f, 0.77f, -0.12f)) * 0.7f
            + 0.009f * brow * MathF.Sin(p.Z * 62 + 2 * s.X * s.X);
    }

    private static float Ear(Vector3 s) =>
        Carve(Egg(s, new(0.77f, -0.06f, 0), new(0.08f, 0.15f, 0.2f)), Egg(s, new(0.87f, 0.02f, 0.02f), new(0.07f, 0.09f, 0.12f)), 0.04f);

    /// <summary>Walks in from the front until it meets the face: where lips, brows and beards must lie.</summary>
    public Vector3 On(float x, float z, float lift = 0)
    {
        float y = 1.3f;
        // Steps are cut to 0.8 of the distance because blended and carved fields are not exact and
        // a full step might overshoot. Choose x and z over the head: beside it nothing but the
        // count of 60 ends the walk.
        for (int i = 0; i < 60 && Shape(new(x, y, z)) is var d && d > 0.001f; i++) y -= d * 0.8f;
        return new(x, y + lift, z);
    }

    /// <summary>How rosy the skin is: most on cheeks, nose and ears.</summary>
    private static float Blush(Vector3 p)
    {
        var s = p with { X = MathF.Abs(p.X) };
        float Near(Vector3 from, Vector3 at, float wide) => MathF.Exp(-Vector3.DistanceSquared(from, at) / (wide * wide));
        return Math.Min(1, Near(s, new(0.43f, 0.62f, -0.14f), 0.2f) + 0.8f * Near(p, new(0, 0.98f, -0.15f), 0.13f) + 0.8f * Near(s, new(0.82f, 0, 0), 0.22f));
    }

    /// <param name="viewer">Where the painter stands, seen from the head; the eyes meet him.</param>
    public void Draw(Mesh m, Vector3 viewer)
    {
        var skin = new Mesh();
        skin.Skin(p => Carve(Shape(p), _eyes.Opening(p with { X = MathF.Abs(p.X) }), 0.01f), new(-0.95f, Back, -1.32f),
            new(0.95f, 1.12f, 1.12f), 94, look.Skin, even: true);
        var rosy = look.Rosy;
        // Writes through a reference into the list's own storage, so the list must not grow
        // meanwhile. Blush stays within 0 to 1: with five shades, 0.6 picks index 2. Working on a
        // separate mesh keeps the tint off everything drawn before.
        foreach (ref var t in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(skin.Tris)) t.Mat = rosy[(int)(Blush(t.A) * (rosy.Length - 1))];
        m.Add(skin);
        _eyes.Draw(m, this, viewer);
        Mouth(m);
    }

    private void Mouth(Mesh m)
    {
        var lip = look.Lips;
        bool open = look.Mood == Mood.Merry;
        var own = look.Own;
        float wide = (look.Woman ? 0.2f : 0.225f) * (1 + 0.17f * own.Wide) + (look.Mood is Mood.Merry or Mood.Smile ? 0.045f : 0),
            full = (look.Woman ? 1 : 0.66f) * (1 + 0.3f * own.Full);
        float Corner(float x) => look.Mood switch
        {
            Mood.Merry => 0.1f,
            Mood.Smile => 0.085f,
            Mood.Smirk => x > 0 ? 0.1f : 0.015f,
            Mood.Stern => 0.005f,
            _ => 0.045f + 0.02f * own.Wide
        };
        float X(float u) => u * 2 - 1;
        // The line where the lips meet, and how far they part.
        float Line(float x) => -0.41f + Corner(x) * x * x + 0.022f * own.Askew * x;
        float Gap(float x) => open ? 0.062f * MathF.Sqrt(Math.Max(0, 1 - x * x)) : 0;
        // The narrow dip lowers the middle to 0.8 while x = 0.3 keeps about 0.91, which makes the
        // two peaks of the upper lip.
        float Bow(float x) => MathF.Pow(Math.Max(0, 1 - x * x), 0.95f) - 0.2f * MathF.Exp(-x * x * 40);
        // Here x runs from -1 to 1 and is scaled to the mouth's width. The swelling falls to 0 at
        // the outer edge and at the corners, so the lip ends flush with the skin.
        Vector3 Lip(float x, float edge, float outer, float v, float fat) =>
            On(x * wide, edge + (outer - edge) * v, 0.004f
                + fat * MathF.Sin(MathF.PI * Math.Clamp(0.12f + v * 0.88f, 0, 1)) * MathF.Sqrt(Math.Max(0, 1 - x * x)));
        if (open)
        {
            // The dark sheet fills the gap down to the lower lip. The teeth stop at 0.35 of the
            // gap below the line and are lifted 0.004 further, so they lie in front of the dark.
            m.Sheet((u, v) => On(X(u) * wide * 0.97f, Line(X(u)) + Gap(X(u)) * (0.5f - 1.5f * v), 0.002f), 20, 6, Palette.DarkGap, (_, _) => 0.1f);
            m.Sheet((u, v) => On(X(u) * wide * 0.86f, Line(X(u)) + Gap(X(u)) * (0.5f - 0.85f * v), 0.006f), 20, 4, Palette.Snow, (_, _) => 0.6f);
        }
        m.Sheet((u, v) => Lip(X(u), Line(X(u)) + Gap(X(u)) * 0.4f, Line(X(u)) + Gap(X(u)) * 0.4f + 0.062f * full * Bow(X(u)), v, 0.016f * full), 28, 7, lip,
            (_, _) => 0.25f);
        m.Sheet((u, v) => Lip(X(u) * 0.95f, Line(X(u)) - Gap(X(u)), Line(X(u)) - Gap(X(u)) - 0.078f * full * MathF.Pow(Math.Max(0, 1 - X(u) * X(u)), 0.8f), v,
            0.027f * full), 28, 7, lip, (_, _) => 0.6f);
        // A moustache hides the corners.
        float ends = look.Beard == Beard.None ? 1.12f : 1;
        if (!open)
            m.Sheet((u, v) => On(X(u) * wide * ends, Line(X(u) * ends) + (v - 0.5f) * 0.02f * (1.15f - X(u) * X(u)), 0.012f), 28, 2, lip, (_, _) => -0.6f);
    }
}
