/*
 * Builds a hero's hat into a Mesh, in head coordinates where x runs to the side, y out through the
 * face and z up. Draw picks the builders by HeroLook.Hat, and some hats need two: the helmet's
 * shell also carries the crest or the horns, and the goggles sit on a band. Such pairs agree only
 * through repeated numbers, such as the origin (0, -0.04, 0.42) in Helmet and Crest, so moving one
 * part means moving its partner. The class keeps no state of its own.
 */
namespace Bake;

using static Sculpt;

/// <summary>Hats, helmets and crowns.</summary>
public static class Headgear
{
    /// <summary>Hides the hair on top of the head.</summary>
    public static bool Covers(Hat hat) => hat is Hat.Helmet or Hat.Hood or Hat.Feather or Hat.Pointed or Hat.Fur or Hat.Turban or Hat.Veil or Hat.Horns;

    /// <summary>
    /// Hat.None has no case and adds nothing. A new hat needs a case here and, if it hides the top
    /// of the head, an entry in Covers as well.
    /// </summary>
    public static void Draw(Mesh m, HeroLook l)
    {
        switch (l.Hat)
        {
            case Hat.Helmet: Helmet(m, l); Crest(m, l); break;
            case Hat.Horns: Helmet(m, l); Horns(m, l); break;
            case Hat.Hood: Cowl(m, l.Cloth, l.Trim, new(0.72f, 1.05f, 0.88f)); break;
            case Hat.Veil: Cowl(m, Palette.ClothCream with { Variety = 0.3f }, l.Cloth, new(0.66f, 1.05f, 0.8f)); break;
            case Hat.Crown: Crown(m, l, true); break;
            case Hat.Circlet: Crown(m, l, false); break;
            case Hat.Feather: Feather(m, l); break;
            case Hat.Pointed: Pointed(m, l); break;
            case Hat.Fur: Fur(m, l); break;
            case Hat.Turban: Turban(m, l); break;
            case Hat.Band: Band(m, l, l.Cloth); break;
            case Hat.Goggles: Band(m, l, Palette.Leather); Goggles(m); break;
        }
    }

    private static void Helmet(Mesh m, HeroLook l) => m.At(0, -0.04f, 0.42f, () =>
    {
        m.With(Matrix4x4.CreateScale(0.95f, 1, 1), () =>
        {
            m.Lathe([(0.93f, 0.02f), (0.93f, 0.2f), (0.88f, 0.4f), (0.78f, 0.58f), (0.62f, 0.73f), (0.42f, 0.84f), (0.2f, 0.9f), (0, 0.92f)], l.Metal, 44, true,
                0.55f);
            m.Lathe([(0.92f, 0), (0.98f, 0.03f), (0.98f, 0.15f), (0.92f, 0.18f)], l.Trim, 44);
        });
        m.Limb(new(0, 0.95f, 0.12f), new(0, 1.02f, -0.36f), 0.055f, 0.07f, l.Trim, 12);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            // Long hair hides the cheeks of a helmet.
            if (!l.Woman) m.With(Matrix4x4.CreateRotationZ(s * 0.1f) * Matrix4x4.CreateTranslation(s * 0.82f, 0.16f, -0.35f),
                () => m.Ball(default, new(0.09f, 0.24f, 0.43f), l.Metal, 20, 0.5f));
            for (int i = 0; i < 5; i++)
            {
                float a = 0.35f + i * 0.5f;
                m.Ball(new(s * MathF.Cos(a) * 0.93f, MathF.Sin(a) * 0.98f, 0.09f), new(0.035f), l.Metal, 10, 0.9f);
            }
        }
    });

    /// <summary>A brush of horsehair from the brow to the nape.</summary>
    private static void Crest(Mesh m, HeroLook l)
    {
        for (int i = 0; i < 72; i++)
        {
            // The angle a starts above the brow at 0.4, passes the top at 1.57 and ends low at the
            // back at 2.45; i % 3 spreads the locks over three rows, at -0.07, 0 and 0.07.
            float u = i / 71f, a = 0.4f + u * 2.05f, side = (i % 3 - 1) * 0.07f;
            Vector3 up = new(side, MathF.Cos(a), MathF.Sin(a)), root = new Vector3(0, -0.04f, 0.42f) + up * 0.88f, back = new(0, -0.06f, 0.06f);
            m.Lock([root, root + up * 0.14f + back * 0.3f, root + up * 0.27f + back, root + up * (0.34f + m.Rng.Jitter(0.03f)) + back * 2], 0.055f, l.Cloth,
                m.Rng.Range(0.3f, 0.8f), 0.5f);
        }
    }

    private static void Horns(Mesh m, HeroLook l)
    {
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            // z grows with the square of u, so a horn leaves the helmet sideways and then turns
            // up: from x 0.85, z 0.75 at the root to x 1.19, z 1.37 at the tip.
            Vector3 P(float u) => new(s * (0.85f + u * 0.42f - u * u * 0.08f), -0.05f + u * 0.1f, 0.75f + u * u * 0.62f);
            for (int i = 0; i < 10; i++)
                m.Limb(P(i / 10f), P((i + 1) / 10f), 0.16f * (1 - i / 11f), 0.16f * (1 - (i + 1) / 11f), Palette.ClothCream, 16, 0.35f + i % 2 * 0.15f);
            m.With(Solids.Frame(P(0), P(0.1f) - P(0)), () => m.Lathe([(0.17f, -0.04f), (0.21f, 0), (0.17f, 0.09f)], l.Trim, 18));
        }
    }

    /// <summary>
    /// Models the cloth as a distance field, joining head, peak and shoulders with Melt before
    /// Carve cuts the face out; opening holds the half-axes of that cut, and On uses them again to
    /// lay the hem.
    /// </summary>
    private static void Cowl(Mesh m, Material cloth, Material hem, Vector3 opening)
    {
        Vector3 middle = new(0, -0.1f, 0.2f), room = new(0.93f, 0.98f, 1.02f), face = new(0, 0.9f, -0.1f);
        m.Skin(p =>
        {
            // Folds run back from the face and deepen toward the shoulders.
            float fold = MathF.Sin(MathF.Atan2(p.Z - 0.1f, MathF.Abs(p.X)) * 8 + p.Y * 4 + 3 * Noise.Value(p * 1.5f))
                * (0.025f + 0.03f * Math.Clamp(0.4f - p.Z, 0, 1));
            float d = Egg(p, middle, room);
            d = Melt(d, Rod(p, new(0, -0.3f, 0.95f), new(0, -0.85f, 1.22f), 0.34f, 0.1f), 0.3f);
            d = Melt(d, Rod(p with { Y = p.Y * 1.25f }, new(0, -0.2f, -0.3f), new(0, -0.2f, -1.15f), 0.74f, 1.1f), 0.25f);
            return Carve(d + fold, Egg(p, face, opening), 0.06f);
        }, new(-1.25f, -1.25f, -1.3f), new(1.25f, 1.05f, 1.45f), 78, cloth, p => 0.45f + 0.35f * MathF.Sin(p.Z * 7 + p.X * 4 + p.Y * 5));
        // The hem lies where the opening cuts the cloth.
        Vector3 On(float angle)
        {
            // Finds the point shared by the opening and the hood by turns: y gives the opening's
            // width there, and the resulting x and z give a new y on the hood. For the hood at
            // angle 0, y 0.55 gives x 0.68, which gives y 0.50 after the first round.
            var p = new Vector3(0, 0.55f, 0);
            for (int i = 0; i < 6; i++)
            {
                // The floors here and below keep the square roots from NaN where a guess falls
                // outside either egg.
                float wide = MathF.Sqrt(Math.Max(0.1f, 1 - MathF.Pow((p.Y - face.Y) / opening.Y, 2)));
                p.X = MathF.Cos(angle) * opening.X * wide;
                p.Z = face.Z + MathF.Sin(angle) * opening.Z * wide;
                float left = 1 - MathF.Pow(p.X / room.X, 2) - MathF.Pow((p.Z - middle.Z) / room.Z, 2);
                p.Y = middle.Y + room.Y * MathF.Sqrt(Math.Max(0.02f, left));
            }
            return p;
        }
        const int stitches = 46;
        const float Down = 0.42f;
        for (int i = 0; i < stitches; i++)
        {
            // The hem runs from 0.42 radians below one side, over the brow, to 0.42 below the
            // other, and stays open under the chin.
            float From(int n) => -Down + n * (MathF.PI + 2 * Down) / stitches;
            m.Limb(On(From(i)), On(From(i + 1)), 0.05f, 0.05f, hem, 10, 0.55f);
        }
    }

    private static void Crown(Mesh m, HeroLook l, bool high) => m.At(0, -0.02f, high ? 0.68f : 0.6f, () =>
    {
        float r = high ? 0.84f : 0.81f, band = high ? 0.15f : 0.07f;
        m.Lathe([(r, 0), (r + 0.05f, 0.02f), (r + 0.05f, band), (r, band + 0.03f)], Palette.Gold, 44, true, 0.55f);
        // Turns are in degrees, and starting at 90 puts the first, tall point of the crown in the
        // middle of the front; the rest follow 30 apart, short and tall by turns.
        for (int i = 0; i < 12; i++) m.At(0, 0, 0, () =>
        {
            // The plate is drawn in x and y, so the basis stands it up on the band: its x goes
            // along the rim, its y up and slightly outward, its thickness along the radius.
            if (high)
                m.With(Solids.Basis(new(r + 0.015f, 0, 0.14f), Vector3.UnitY, Vector3.Normalize(new(0.12f, 0, 1)), Vector3.UnitX), () =>
                {
                    m.Plate([new(-0.15f, 0), new(0.15f, 0), new(0, i % 2 == 0 ? 0.4f : 0.24f)], 0.03f, Palette.Gold, 0.6f);
                    m.Ball(new(0, i % 2 == 0 ? 0.42f : 0.26f, 0.015f), new(0.04f), Palette.Gold, 10, 0.8f);
                });
            if (high) m.Ball(new(r + 0.06f, 0, band * 0.6f), new(0.05f), i % 2 == 0 ? l.Cloth : Palette.Magic, 12, 0.8f);
        }, 90 + i * 30);
        if (!high)
        {
            m.Ball(new(0, r + 0.08f, -0.03f), new(0.09f, 0.05f, 0.13f), Palette.Gold, 16, 0.6f);
            m.Ball(new(0, r + 0.12f, -0.03f), new(0.055f, 0.03f, 0.085f), l.Cloth, 14, 0.9f);
        }
    });

    private static void Feather(Mesh m, HeroLook l) => m.With(Matrix4x4.CreateRotationY(0.16f) * Matrix4x4.CreateTranslation(0, -0.06f, 0.72f), () =>
    {
        m.With(Matrix4x4.CreateScale(1, 1.02f, 1), () =>
        {
            m.Lathe([(0.84f, 0.03f), (1.22f, 0.1f), (1.24f, 0.14f), (0.85f, 0.09f)], l.Cloth, 44, true, 0.45f);
            m.Lathe([(0.85f, 0.08f), (0.84f, 0.3f), (0.8f, 0.42f), (0.7f, 0.52f), (0.55f, 0.58f), (0.35f, 0.61f), (0, 0.62f)], l.Cloth, 44, true, 0.6f);
            m.Lathe([(0.86f, 0.09f), (0.89f, 0.11f), (0.87f, 0.23f), (0.84f, 0.24f)], Palette.Leather, 44);
        });
        Vector3 P(float u) => new(-0.78f - u * 0.28f, 0.3f - u * 0.9f, 0.2f + MathF.Sin(u * 2) * 0.55f);
        for (int i = 0; i < 26; i++)
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            {
                float u = i / 26f;
                var tip = P(u + 0.12f) + new Vector3(s * 0.03f, -0.05f, s * 0.2f * MathF.Sin(MathF.Min(1, u * 2 + 0.3f) * 1.6f));
                // A red hat gets a cream plume, since a red one would be lost against the same
                // cloth.
                m.Lock([P(u), Vector3.Lerp(P(u + 0.03f), tip, 0.5f), tip], 0.05f,
                    l.Colour == "red" ? Palette.ClothCream : Palette.ClothRed, 0.4f + i % 3 * 0.15f);
            }
        m.Ball(new(-0.82f, 0.3f, 0.17f), new(0.07f), Palette.Gold, 14, 0.8f);
    });

    private static void Pointed(Mesh m, HeroLook l) => m.At(0, -0.06f, 0.66f, () =>
    {
        // The brim hangs a little over the ears.
        Vector3 Brim(float u, float way, float thick)
        {
            // way goes from 0 at the head to 1 at the edge, where cos(2a) lowers the sides by 0.14
            // and lifts front and back by as much. The gap between the two sheets shrinks from
            // 0.08 to 0.024.
            float a = u * MathF.Tau, r = 0.84f + 0.44f * way;
            return new(MathF.Cos(a) * r, MathF.Sin(a) * r, 0.05f - 0.14f * way * way * MathF.Cos(2 * a) + thick * (1 - 0.7f * way));
        }
        m.Sheet((u, v) => Brim(u, v, -0.03f), 44, 5, l.Cloth, (_, _) => 0.45f);
        m.Sheet((u, v) => Brim(u, v, 0.05f), 44, 5, l.Cloth, (_, _) => 0.55f);
        m.Sheet((u, v) =>
        {
            // Upright as far as the stars; from there, at 0, it gets thinner and nods to the side.
            float a = u * MathF.Tau, up = v * 1.83f - 0.83f, nod = Math.Max(0, up), bend = 1.5f * nod * nod;
            // Both branches give 0.06 at up 0, so the outline has no step there, and at up 1 the
            // width is 0 and the tip closes.
            float wide = 0.5f * (1 - up) + (up < 0 ? 0.06f - 0.18f * up * up : 0.06f * MathF.Sqrt(Math.Max(0, 1 - up * up)));
            var across = new Vector3(MathF.Cos(bend), 0, -MathF.Sin(bend));
            return new Vector3(0.42f * nod * nod, -0.1f * nod, 0.66f + 0.72f * up - 0.2f * nod * nod * nod)
                + (across * MathF.Cos(a) + Vector3.UnitY * MathF.Sin(a)) * wide;
        }, 40, 36, l.Cloth, (_, _) => 0.6f);
        m.Lathe([(0.86f, 0.07f), (0.88f, 0.1f), (0.83f, 0.22f), (0.8f, 0.22f)], Palette.Gold, 44);
        for (int i = 0; i < 7; i++)
        {
            float a = 0.5f + i * 0.36f;
            m.With(Solids.Frame(new(MathF.Cos(a) * 0.74f, MathF.Sin(a) * 0.74f, 0.36f + i % 2 * 0.12f), new(MathF.Cos(a), MathF.Sin(a), 0.35f)),
                () => m.Token(Stencils.Star(5, 0.075f, 0.035f), 0.04f, Palette.Gold, 0.8f));
        }
    });

    private static void Fur(Mesh m, HeroLook l)
    {
        m.At(0, -0.06f, 0.62f,
            () => m.Lathe([(0.86f, 0), (0.88f, 0.2f), (0.85f, 0.36f), (0.77f, 0.5f), (0.62f, 0.61f), (0.42f, 0.68f), (0.2f, 0.72f), (0, 0.73f)], l.Cloth, 40,
            true, 0.6f));
        // This is placed outside the At above, so it repeats the -0.06 shift and counts z from the
        // head: 0.74 is 0.12 above the cap's lower edge.
        m.Fur(u => new(MathF.Cos(u * MathF.Tau) * 0.93f, MathF.Sin(u * MathF.Tau) * 0.93f - 0.06f, 0.74f), 480);
    }

    private static void Turban(Mesh m, HeroLook l)
    {
        m.Ball(new(0, -0.08f, 0.72f), new(0.88f, 0.9f, 0.6f), l.Cloth, 32, 0.4f);
        for (int i = 0; i < 9; i++)
        {
            // The wraps climb from z 0.52 to 1.12 and narrow from 0.9 to 0.5, while tilt goes from
            // -0.5 to 0.5, so the lowest and the highest lean opposite ways.
            float tilt = -0.5f + i * 0.125f, z = 0.52f + i * 0.075f, r = 0.9f - i * i * 0.0062f;
            Vector3 P(int k) { float a = k * MathF.PI / 26; return new(MathF.Cos(a) * r, MathF.Sin(a) * r - 0.06f, z + MathF.Cos(a) * tilt * 0.35f); }
            // 26 steps make half a turn, so only the front is wound; the ball fills the rest.
            for (int k = 0; k <= 26; k++) m.Limb(P(k), P(k + 1), 0.09f, 0.09f, l.Cloth, 8, 0.35f + i % 2 * 0.35f);
        }
        m.Ball(new(0, 0.9f, 0.68f), new(0.13f, 0.07f, 0.16f), Palette.Gold, 18, 0.6f);
        m.Ball(new(0, 0.96f, 0.68f), new(0.075f, 0.04f, 0.1f), Palette.Magic, 16, 0.9f);
        for (int i = 0; i < 14; i++)
        {
            float x = (i - 6.5f) * 0.04f;
            m.Lock([new(0, 0.9f, 0.78f), new(x * 0.6f, 0.92f, 1.1f), new(x, 0.78f, 1.42f - MathF.Abs(x) * 0.6f)], 0.05f,
                Palette.ClothCream, 0.4f + i % 3 * 0.2f, 0.7f);
        }
    }

    private static void Band(Mesh m, HeroLook l, Material cloth)
    {
        // The band grows with the hair beneath it, and the shift by hair * 0.4 puts more of that
        // growth behind: for 0.13 the front lies at y 0.85, the back at -0.95.
        float hair = l.Hair switch { Hair.Bald => 0, Hair.Wild => 0.2f, _ => 0.13f };
        for (int k = 0; k < 40; k++)
        {
            Vector3 P(int q)
            {
                float a = q * MathF.Tau / 40; return new(MathF.Cos(a) * (0.71f + hair), MathF.Sin(a) * (0.77f + hair) - hair * 0.4f,
                0.6f - 0.05f * MathF.Cos(a * 2));
            }
            m.Limb(P(k), P(k + 1), 0.065f, 0.065f, cloth, 8, 0.5f);
        }
    }

    private static void Goggles(Mesh m)
    {
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.With(Solids.Frame(new(s * 0.27f, 0.78f, 0.62f), new(s * 0.22f, 1, 0.35f)), () =>
            {
                m.Lathe([(0.2f, -0.06f), (0.25f, 0), (0.25f, 0.1f), (0.19f, 0.12f), (0.18f, 0.05f)], Palette.Gold, 26, true, 0.6f);
                // The flat lens lies at 0.05, where the rim's profile comes back to 0.18, just
                // inside the lens's 0.185, so no gap shows between them.
                m.Ball(new(0, 0, 0.05f), new(0.185f, 0.185f, 0.05f), Palette.Magic with { Glow = 0.3f, Gloss = 1 }, 22, 0.6f);
            });
        m.Limb(new(-0.09f, 0.88f, 0.64f), new(0.09f, 0.88f, 0.64f), 0.045f, 0.045f, Palette.Leather, 10);
    }
}
