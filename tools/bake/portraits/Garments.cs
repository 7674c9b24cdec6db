/*
 * Dresses a bust by building clothes from layers on its chest. Garments that wrap the body are
 * skins grown a given thickness off it; seams, straps and clasps are laid on points of the chest
 * with a lift that must clear the layers beneath. Outfit picks the routine, then Worth and Quilted
 * choose the parts within it. The side, 1 or -1, names the shoulder that carries the cloak or, on
 * plain leather, the strap. All parts go into the one mesh handed in.
 */
namespace Bake;

/// <summary>What heroes wear on their chest. The rarer the hero, the richer the dress.</summary>
public static class Garments
{
    public static void Draw(Mesh m, Bust b, int side)
    {
        switch (b.Look.Outfit)
        {
            case Outfit.Plate: Plate(m, b, side); break;
            case Outfit.Robe: Robe(m, b); break;
            // Leather also catches any outfit without a case of its own.
            default: Leather(m, b, side); break;
        }
    }

    private static void Plate(Mesh m, Bust b, int side)
    {
        var l = b.Look;
        // Flutes run out from the waist.
        float flutes = l.Worth > 1 ? 0.012f : 0;
        // Folds are added to the distance, so positive values sink and negative ones rise: the
        // ridge stands out by 0.05, while the flutes swing 0.012 both ways.
        b.Cover(m, l.Metal, 0, p => Ridge(p) + flutes * MathF.Cos(26 * MathF.Atan2(p.X, p.Z + 3.6f)));
        if (l.Quilted) Lames(m, b);
        else if (l.Worth == 1) Surcoat(m, b);
        else b.Seam(m, 0.04f, l.Trim, u => ((u * 2 - 1) * 0.72f * b.Wide, -1.56f - 0.34f * MathF.Sin(u * MathF.PI)));
        if (l.Quilted)
            m.Fur(u => new(MathF.Cos(u * MathF.Tau) * (b.Neck + 0.22f), MathF.Sin(u * MathF.Tau) * (b.Neck + 0.2f) - 0.16f,
                -1.42f - 0.09f * MathF.Sin(u * MathF.Tau)), 300);
        else Gorget(m, b);
        // From Worth 2 on a cloak covers one shoulder, and that one goes without its pauldron. At
        // Worth 1 there is no cloak, so both are armoured.
        Solids.Sides(s => { if (l.Worth == 1 || s != side) Pauldron(m, b, s); });
        if (l.Worth > 1) b.Cloak(m, side); else b.Clasp(m, 0, -2, 0.12f, 0.12f);
    }

    /// <summary>Bands that lie over each other, each with a golden edge, and a baldric in the hero's colour.</summary>
    private static void Lames(Mesh m, Bust b)
    {
        // The bands start at -1.78, -2.02, -2.26 and -2.5, and each sags by up to 0.1 toward the
        // middle.
        for (int i = 0; i < 4; i++)
        {
            float low = -1.78f - i * 0.24f;
            b.Seam(m, 0.05f, i % 2 == 0 ? b.Look.Trim : b.Look.Metal, u => ((u * 2 - 1) * 0.86f * b.Wide, low - 0.1f * MathF.Cos((u * 2 - 1) * 1.4f)));
        }
        // Richer heroes wear the cloak, so the baldric is left to Worth 1.
        if (b.Look.Worth > 1) return;
        m.Sheet((u, v) =>
        {
            float x = (0.8f - v * 1.6f) * b.Wide;
            return b.On(x + (u - 0.5f) * 0.16f, -1.55f - v * 1.2f + (u - 0.5f) * 0.22f, 0.13f + 0.025f * MathF.Sin(u * MathF.PI));
        }, 6, 30, b.Look.Cloth);
    }

    /// <summary>Parts the chest in the middle.</summary>
    private static float Ridge(Vector3 p) => -0.05f * MathF.Exp(-p.X * p.X * 60);

    /// <summary>Cloth in the hero's colour over the breastplate.</summary>
    private static void Surcoat(Mesh m, Bust b)
    {
        // The clamp to 0 comes before the power, since a negative number raised to 0.7 is not a
        // number. At z = -2.75 the half width is 0.76 of the bust's.
        float Half(float z) => (0.56f + 0.2f * MathF.Pow(Math.Max(0, -1.75f - z), 0.7f)) * b.Wide;
        float Neckline(float x) => -1.66f - 0.16f * MathF.Cos(x * 2.4f);
        // The larger of the two limits counts, so cloth appears where both are below 0: between
        // the sides and under the neckline. Folds fade in from z = -1.9 downward.
        b.Cover(m, b.Look.Cloth, 0.05f, p => Ridge(p) + 0.012f * MathF.Sin(p.X * 16 + p.Z * 2) * Math.Clamp(-1.9f - p.Z, 0, 1),
            p => Math.Max(MathF.Abs(p.X) - Half(p.Z), p.Z - Neckline(p.X)));
        // Hems reuse the functions that cut the cloth and are lifted by its thickness of 0.05;
        // change either and the edge stays covered as long as both use the same values.
        b.Seam(m, 0.035f, b.Look.Trim, u => ((u * 2 - 1) * Half(-1.7f), Neckline((u * 2 - 1) * Half(-1.7f))), 0.05f);
        Solids.Sides(s => b.Seam(m, 0.03f, b.Look.Trim, u => (s * Half(-1.72f - u), -1.72f - u), 0.05f));
    }

    /// <summary>
    /// The ring is tilted around its own centre and then moved to the neck; with the matrices
    /// swapped the tilt would shift it as well.
    /// </summary>
    private static void Gorget(Mesh m, Bust b) => m.With(Matrix4x4.CreateRotationX(-0.16f) * Matrix4x4.CreateTranslation(0, -0.17f, -1.42f), () =>
    {
        float r = b.Neck;
        m.Lathe([(r + 0.3f, -0.2f), (r + 0.17f, -0.04f), (r + 0.07f, 0.12f), (r + 0.06f, 0.26f)], b.Look.Metal, 44, true, 0.5f);
        m.Lathe([(r + 0.03f, 0.23f), (r + 0.09f, 0.23f), (r + 0.115f, 0.27f), (r + 0.09f, 0.31f), (r + 0.03f, 0.31f)], b.Look.Trim, 44);
    });

    /// <summary>A dome over the shoulder and two lames that follow the arm.</summary>
    private static void Pauldron(Mesh m, Bust b, int s)
    {
        var l = b.Look;
        // One dome is made three times. At Worth 1 the sizes are 0.49, 0.455 and 0.42, each
        // smaller one set 0.2 lower and turned further along the arm.
        for (int i = 2; i >= 0; i--)
        {
            float size = 0.47f + 0.02f * l.Worth - i * 0.035f, rim = i == 0 ? 0.05f : 0.03f;
            m.With(Matrix4x4.CreateScale(1, 1.05f, 1) * Matrix4x4.CreateRotationY(s * (0.3f + i * 0.16f))
                * Matrix4x4.CreateTranslation(s * (1.02f * b.Wide + i * 0.05f), -0.16f, -1.76f - i * 0.2f), () =>
            {
                m.Lathe([(size, 0), (size * 0.97f, 0.12f), (size * 0.86f, 0.25f), (size * 0.66f, 0.35f), (size * 0.36f, 0.41f), (0, 0.43f)], l.Metal, 40, true,
                    0.5f);
                m.Lathe([(size - 0.02f, -rim * 0.6f), (size + rim * 0.6f, -rim * 0.6f), (size + rim, rim * 0.2f), (size + rim * 0.6f, rim),
                    (size - 0.01f, rim * 1.2f)], i == 0 || l.Worth == 3 ? l.Trim : l.Metal, 40, true, 0.6f);
                if (i == 0) for (int k = 0; k < 9; k++) m.At(0, 0, 0, () => m.Ball(new(size * 0.96f, 0, 0.14f), new(0.026f), l.Trim, 10, 0.8f), 20 + k * 17.5f);
            });
        }
    }

    private static void Robe(Mesh m, Bust b)
    {
        var l = b.Look;
        b.Cover(m, l.Cloth, 0, p => 0.02f * MathF.Sin(p.X * 13 + p.Z * 2) * Math.Clamp(-1.5f - p.Z, 0, 1));
        if (l.Worth > 1) Mantle(m, b);
        if (l.Worth > 2) b.Ermine(m);
        // Robes of Worth 2 and up carry a mantle 0.07 thick, so what lies on the chest is raised
        // to 0.12 to stay above it.
        float lift = l.Worth > 1 ? 0.12f : 0.02f;
        // The shirt below shows in the neckline, between two broad hems.
        float Half(float z) => 0.5f * b.Wide * Math.Clamp((z + 2.25f) / 0.95f, 0, 1);
        // The neckline is a wedge, full width at z = -1.3 and closed at -2.25. It lies 0.006
        // deeper than the hems, which overlap its edges.
        m.Sheet((u, v) =>
        {
            float z = -1.16f - v * 1.06f;
            return b.On((u * 2 - 1) * Half(z), z, lift - 0.006f);
        }, 20, 12, Palette.ClothCream, (u, _) => 0.5f + 0.2f * MathF.Sin(u * 25));
        if (l.Woman) b.Seam(m, 0.045f, l.Trim, u => ((u * 2 - 1) * 1.12f * b.Neck, -1.2f - 0.06f * MathF.Sin(u * MathF.PI)), lift);
        Solids.Sides(s => m.Sheet((u, v) =>
        {
            // The hems run on to -2.8, past the point of the wedge, where its half width is 0 and
            // the two meet along the middle.
            float z = -1.2f - v * 1.6f;
            return b.On(s * (Half(z) + (u - 0.35f) * 0.17f), z, lift + 0.03f * MathF.Sin(u * MathF.PI));
        }, 6, 24, l.Trim));
        // Ermine leaves no room for folds.
        if (l.Quilted) { if (l.Worth < 3) Shawl(m, b); }
        else if (l.Hair != Hair.Long) Collar(m, b); // else nobody would see it
        if (l.Worth == 1 && !l.Quilted) Chain(m, b, lift + 0.04f);
        // Below the folds of a shawl, if there is one.
        bool shawl = l.Quilted && l.Worth < 3;
        // The test for a shawl repeats the one that draws it above; change both together, or the
        // clasp sits at the wrong height.
        b.Clasp(m, 0, shawl ? -2.3f : -2.16f, 0.11f + 0.02f * l.Worth, lift + (shawl ? 0.08f : 0.03f));
    }

    /// <summary>Beads that come from below the collar on both sides.</summary>
    private static void Chain(Mesh m, Bust b, float lift)
    {
        const int beads = 30;
        for (int i = 0; i <= beads; i++)
        {
            float a = (i * 2f / beads - 1) * 1.5f;
            // The ends hang at about -1.36 and the lowest bead at -2.08, just over the clasp at
            // -2.16.
            m.Ball(b.On(MathF.Sin(a) * 0.66f * b.Wide, -1.3f - 0.78f * MathF.Cos(a), lift), new(0.045f), Palette.Gold, 12, 0.5f + i % 2 * 0.3f);
        }
    }

    /// <summary>A hood thrown back lies in heavy folds around the neck.</summary>
    private static void Shawl(Mesh m, Bust b)
    {
        for (int i = 0; i < 5; i++)
        {
            var way = new Vector3[11];
            for (int k = 0; k < way.Length; k++)
            {
                // Both ends are hidden behind the neck.
                float a = k * MathF.Tau / 10, front = Math.Max(0, -MathF.Cos(a)), r = b.Neck + 0.14f + i * 0.085f;
                Vector3 p = new(-MathF.Sin(a) * r * 1.25f, -0.16f - MathF.Cos(a) * r, -1.27f - i * 0.085f - 0.5f * front * front);
                // The search for the chest comes from the front and would pull points behind the
                // neck forward, so those keep their place on the ring. In front the fold drops by
                // 0.5, the outermost to about -2.11.
                way[k] = front > 0.2f ? b.On(p.X, p.Z, 0.1f) : p;
            }
            m.Lock(way, 0.13f, i % 2 == 0 ? b.Look.Cloth : b.Look.Trim with { Metal = 0.1f }, 0.35f + i % 2 * 0.3f, 0.5f, 0.2f, 0.8f);
        }
    }

    /// <summary>A short cape with points, in the shade of the robe.</summary>
    private static void Mantle(Mesh m, Bust b)
    {
        float Edge(float x) => -2.06f + 0.1f * MathF.Abs(MathF.Sin(x * 4.4f));
        var cloth = b.Look.Cloth;
        // Every shade moves one step down: the robe's shadow becomes the base and its base the
        // light.
        b.Cover(m, cloth with { Base = cloth.Shade, Light = cloth.Base }, 0.07f, _ => 0, p => Edge(p.X) - p.Z);
        Solids.Sides(s => b.Seam(m, 0.032f, Palette.Gold, u => { float x = s * (0.1f + u * 1.2f * b.Wide); return (x, Edge(x)); }, 0.06f));
    }

    /// <summary>Rises behind the neck and opens to the front.</summary>
    private static void Collar(Mesh m, Bust b)
    {
        float high = 0.3f + 0.12f * b.Look.Worth;
        Vector3 P(float u, float v, float r)
        {
            // An angle of 0 lies behind the neck. The ends stop at 2.25 to either side, short of
            // half a turn, which leaves the front open; there the collar has about three quarters
            // of its full rise.
            float a = (u - 0.5f) * 4.5f, rise = high * (0.55f + 0.45f * MathF.Cos(a * 0.5f));
            return new(MathF.Sin(a) * (b.Neck + 0.12f + r + v * 0.2f), -0.2f - MathF.Cos(a) * (b.Neck + 0.05f + r + v * 0.16f), -1.42f + v * (rise + 0.2f));
        }
        m.Sheet((u, v) => P(u, v, 0), 40, 8, b.Look.Trim with { Metal = 0.2f }, (_, _) => 0.4f);
        m.Sheet((u, v) => P(u, v, 0.05f), 40, 8, b.Look.Cloth);
        // The golden edge runs midway between lining and outer cloth, which are 0.05 apart, and
        // closes the gap between them.
        for (int i = 0; i < 40; i++) m.Limb(P(i / 40f, 1, 0.025f), P((i + 1) / 40f, 1, 0.025f), 0.035f, 0.035f, Palette.Gold, 8, 0.6f);
    }

    private static void Leather(Mesh m, Bust b, int side)
    {
        var l = b.Look;
        var shirt = l.Colour == "brown" ? Palette.ClothCream : l.Cloth;
        b.Cover(m, shirt, 0, p => 0.015f * MathF.Sin(p.Z * 14 + p.X * 5) * Math.Clamp(MathF.Abs(p.X) - 0.7f, 0, 1));
        // The padded coat takes the place of jerkin, shoulder pads, strap and scarf, hence the
        // early return.
        if (l.Quilted) { Gambeson(m, b, shirt); if (l.Worth > 1) b.Cloak(m, side); return; }
        // A jerkin, laced in front.
        float Half(float z) => (0.78f - 0.1f * MathF.Sin((z + 1.6f) * 2)) * b.Wide;
        // The narrow groove down the middle is where the laces cross.
        b.Cover(m, Palette.Leather, 0.05f, p => 0.02f * MathF.Exp(-p.X * p.X * 900), p => MathF.Abs(p.X) - Half(p.Z));
        Solids.Sides(s => b.Seam(m, 0.028f, Palette.Wood, u => (s * Half(-1.6f - u * 1.2f), -1.6f - u * 1.2f), 0.05f));
        for (int i = 0; i < 6; i++)
            b.Seam(m, 0.018f, Palette.ClothCream, u => ((u * 2 - 1) * 0.09f, -1.9f - i * 0.13f + (i % 2 * 2 - 1) * (u - 0.5f) * 0.09f), 0.06f);
        Solids.Sides(s => { if (l.Worth == 1 || s != side) Pad(m, b, s); });
        if (l.Worth > 1) b.Cloak(m, side);
        else
        {
            m.Sheet((u, v) =>
            {
                // The strap starts on the given side and crosses to the other; the slant of its
                // width is mirrored along with it.
                float x = side * (0.85f - v * 1.7f) * b.Wide;
                return b.On(x + (u - 0.5f) * 0.12f, -1.6f - v * 1.2f + side * (u - 0.5f) * 0.16f, 0.07f + 0.025f * MathF.Sin(u * MathF.PI));
            }, 6, 30, Palette.Wood);
            b.Clasp(m, side * 0.1f, -2.13f, 0.1f, 0.08f);
        }
        Scarf(m, b);
    }

    /// <summary>A padded coat, stitched in diamonds and buttoned, with a collar of fur.</summary>
    private static void Gambeson(Mesh m, Bust b, Material cloth)
    {
        static float Wave(float x) => MathF.Pow(MathF.Abs(MathF.Sin(x)), 0.5f);
        // The square root keeps the wave high except close to its zeros, so the stitching is a
        // thin groove. Taking the smaller of two diagonal waves sinks both sets of lines, up to
        // 0.045 deep, and leaves diamonds between them.
        b.Cover(m, cloth with { Base = cloth.Shade, Light = cloth.Base }, 0.1f, p => 0.045f * (1 - Math.Min(Wave((p.X + p.Z) * 7), Wave((p.X - p.Z) * 7))),
            p => MathF.Abs(p.X) - 0.95f * b.Wide);
        m.Sheet((u, v) => b.On((u - 0.5f) * 0.26f, -1.5f - v * 1.4f, 0.11f + 0.02f * MathF.Sin(u * MathF.PI)), 6, 20, Palette.Leather, (_, _) => 0.7f);
        for (int i = 0; i < 5; i++) m.Ball(b.On(0, -1.82f - i * 0.19f, 0.14f), new(0.055f, 0.03f, 0.055f), Palette.Gold, 16, 0.7f);
        m.Fur(u => new(MathF.Cos(u * MathF.Tau) * (b.Neck + 0.2f), MathF.Sin(u * MathF.Tau) * (b.Neck + 0.18f) - 0.16f,
            -1.38f - 0.09f * MathF.Sin(u * MathF.Tau)), 300);
    }

    private static void Pad(Mesh m, Bust b, int s) =>
        m.With(Matrix4x4.CreateRotationY(s * 0.5f) * Matrix4x4.CreateTranslation(s * 0.98f * b.Wide, -0.18f, -1.74f), () =>
    {
        m.Lathe([(0.45f, -0.03f), (0.48f, 0.01f), (0.46f, 0.05f), (0.42f, 0.18f), (0.28f, 0.28f), (0, 0.33f)], Palette.Leather, 36, true, 0.8f);
        for (int i = 0; i < 14; i++) m.At(0, 0, 0, () => m.Ball(new(0.45f, 0, 0.09f), new(0.03f), b.Look.Metal, 10, 0.8f), i * 26);
    });

    /// <summary>Wound around the neck in thick folds, its ends on the chest.</summary>
    private static void Scarf(Mesh m, Bust b)
    {
        // The cloak from Worth 2 on has the hero's colour, so the scarf there is cream.
        var cloth = b.Look.Worth > 1 ? Palette.ClothCream : b.Look.Cloth;
        for (int i = 0; i < 4; i++)
        {
            var way = new Vector3[12];
            for (int k = 0; k < way.Length; k++)
            {
                // Eleven steps of 0.62 come to 6.82, a little more than a full turn, so each loop
                // overlaps its own start. The offset of 1.7 keeps the ends of the loops apart.
                float a = i * 1.7f + k * 0.62f, r = b.Neck + 0.12f + i % 2 * 0.07f;
                way[k] = new(MathF.Sin(a) * r * 1.1f, -0.18f + MathF.Cos(a) * r, -1.34f + i * 0.06f - 0.1f * MathF.Cos(a));
            }
            m.Lock(way, 0.15f, cloth, 0.35f + i % 2 * 0.3f, 0.5f, 0.35f, 0.8f);
        }
        // Both ends begin at the neck among the loops; the first hangs to -2.35, the second to
        // -2.2 and further out.
        for (int i = 0; i < 2; i++)
            m.Lock([new(-0.12f, b.Neck, -1.42f), b.On(-0.2f - i * 0.14f, -1.65f, 0.13f), b.On(-0.22f - i * 0.2f, -1.95f, 0.11f),
                b.On(-0.2f - i * 0.28f, -2.35f + i * 0.15f, 0.08f)], 0.15f, cloth, 0.4f + i * 0.25f, 0.75f, 0.35f, 0.4f);
    }
}
