/*
 * Builds one raised hand with what it holds, and the gear on the back, into a Mesh; s, 1 or -1,
 * picks the side by multiplying x. Held draws forearm, cuff and hand, then Wonders or Tool draws
 * in the hand's own frame. Carried hangs the tool on the back in another frame, except for
 * archers, who get a quiver. Each tool is therefore modelled along z with its grip at the origin,
 * and the fist is shaped around that axis.
 */
namespace Bake;

using static Sculpt;

/// <summary>The tool of a hero's trade, held up in one hand or carried on the back.</summary>
/// <param name="s">1 for the left of the picture, -1 for its right.</param>
public sealed class HeroArms(HeroLook look, int s)
{
    /// <summary>
    /// Sword, axe and lance share this steel for their blades, whatever look.Metal says.
    /// </summary>
    private static readonly Material s_steel = new("#4a5680", "#a9b8d4", "#f4f9ff") { Metal = 0.5f, Gloss = 0.5f, GrainAmount = 0.02f };

    /// <summary>A bow is held higher, so that all of it is seen; curls stay behind what is held.</summary>
    private Vector3 Hand => look is { Kind: 2, Conjures: false }
        ? new(s * 1.22f, 0.7f, -1.3f) : new(s * 1.08f, look.Hair == Hair.Curls ? 0.95f : 0.62f, -1.72f);
    /// <summary>Where the fire of those who conjure burns.</summary>
    public Vector3 Fire => Hand + new Vector3(0, 0.04f, 0.5f);

    /// <summary>An arm comes up from below; its fist lies around the shaft.</summary>
    public void Held(Mesh m)
    {
        // The elbow stays put while Hand moves, so a higher hand means a longer forearm.
        Vector3 hand = Hand, elbow = new(s * 1.22f, 0, -3.1f);
        var glove = look.Outfit switch { Outfit.Plate => look.Metal, Outfit.Leather => Palette.Leather, _ => look.Skin };
        var sleeve = look.Outfit == Outfit.Plate ? look.Metal : look.Cloth;
        m.Limb(elbow, Vector3.Lerp(elbow, hand, 0.86f), 0.24f, 0.15f, glove, 24);
        // A sword's pommel needs room above the cuff.
        bool sword = look is { Kind: 1, Holds: Holds.Tool };
        // The frame points back to the elbow, so the sleeve widens down the arm. With the hand at
        // its usual place the arm is about 1.52 long: at 0.72 the cuff begins 0.43 from the hand,
        // too near for a pommel that reaches 0.46 down, and at 0.6 it begins 0.61 away.
        m.With(Solids.Frame(Vector3.Lerp(elbow, hand, sword ? 0.6f : 0.72f), elbow - hand), () =>
        {
            m.Lathe([(0.2f, -0.02f), (0.25f, 0), (0.24f, 0.06f), (0.3f, 0.7f)], sleeve, 30, true, 0.5f);
            m.Lathe([(0.12f, 0.02f), (0.21f, -0.03f), (0.27f, -0.02f), (0.285f, 0.03f), (0.25f, 0.08f)], look.Trim, 30, true, 0.6f);
        });
        m.With(Matrix4x4.CreateRotationY(s * 0.05f) * Matrix4x4.CreateTranslation(hand), () =>
        {
            m.Skin(look.Conjures ? Palm : Fist, new(-0.4f, -0.3f, -0.32f), new(0.4f, 0.4f, 0.44f), 42, glove, even: true);
            if (look.Conjures) new Wonders(look).Draw(m); else Tool(m);
        });
    }

    /// <summary>Four fingers and a thumb around the z axis.</summary>
    private float Fist(Vector3 p)
    {
        // Mirroring the point instead of the shape lets one set of numbers serve both hands; p is
        // a copy, so the caller's point doesn't change.
        p.X *= s;
        float d = Egg(p, new(0.03f, -0.07f, 0), new(0.18f, 0.13f, 0.22f));
        for (int i = 0; i < 4; i++)
        {
            // Fingers lie 0.105 apart with radii of about 0.06, so neighbours touch. They bend at
            // y 0.13, which keeps their inner side at 0.07, just clear of a shaft of radius 0.06
            // around the origin.
            float z = 0.155f - i * 0.105f, r = i == 3 ? 0.05f : 0.06f;
            float finger = Math.Min(Rod(p, new(0.17f, -0.02f, z), new(0.12f, 0.13f, z), r, r),
                Rod(p, new(0.12f, 0.13f, z), new(-0.08f, 0.13f, z - 0.01f), r, r * 0.9f));
            d = Melt(d, finger, 0.025f);
        }
        return Melt(d, Math.Min(Rod(p, new(-0.13f, -0.05f, 0.08f), new(-0.13f, 0.1f, 0.18f), 0.07f, 0.065f),
            Rod(p, new(-0.13f, 0.1f, 0.18f), new(0, 0.17f, 0.2f), 0.065f, 0.055f)), 0.02f);
    }

    /// <summary>Turned up, the fingers bent a little around what floats above it.</summary>
    private float Palm(Vector3 p)
    {
        p.X *= s;
        float d = Melt(Egg(p, new(0, 0, 0.02f), new(0.2f, 0.17f, 0.1f)), Rod(p, new(0, -0.04f, 0), new(0.02f, -0.1f, -0.3f), 0.13f, 0.14f), 0.1f);
        for (int i = 0; i < 4; i++)
        {
            // The roots are spaced evenly, and the factors 1.35 and 1.5 spread the joints and
            // tips: an outer finger goes from 0.15 to 0.225.
            float x = -0.15f + i * 0.1f, r = i is 0 or 3 ? 0.046f : 0.052f;
            d = Melt(d, Math.Min(Rod(p, new(x, 0.08f, 0.03f), new(x * 1.35f, 0.23f, 0.1f), r, r),
                Rod(p, new(x * 1.35f, 0.23f, 0.1f), new(x * 1.5f, 0.25f, 0.25f), r, r * 0.8f)), 0.03f);
        }
        return Melt(d, Math.Min(Rod(p, new(-0.15f, -0.02f, 0.02f), new(-0.28f, 0.02f, 0.12f), 0.06f, 0.055f),
            Rod(p, new(-0.28f, 0.02f, 0.12f), new(-0.3f, 0.04f, 0.27f), 0.055f, 0.045f)), 0.03f);
    }

    /// <summary>Along z, gripped at the origin.</summary>
    private void Tool(Mesh m)
    {
        // A weapon of the hero's own wins over the trade. Every other value, those from Fire on
        // included, falls through to Kind, so Carried can still show the trade of one who
        // conjures.
        switch (look.Holds)
        {
            case Holds.Axe: Axe(m); return;
            case Holds.Mace: Mace(m); return;
            case Holds.Lance: Lance(m); return;
        }
        switch (look.Kind)
        {
            case 1: Sword(m); break;
            case 2: Bow(m); break;
            case 3: Staff(m); break;
            // Kind 4 ends here, and so does the 0 of a look that never set it.
            default: Hammer(m); break;
        }
    }

    /// <summary>Over the far shoulder.</summary>
    public void Carried(Mesh m)
    {
        // An archer gets the quiver whatever Holds says; its coordinates are already the hero's,
        // so it must stay outside the frame below.
        if (look.Kind == 2) { Quiver(m); return; }
        // Half a turn about y sends the blade down, so the sword's grip starts higher, at -0.75
        // instead of -1.3.
        m.With(Matrix4x4.CreateRotationY(s * 0.2f) * Matrix4x4.CreateTranslation(s * 1.05f, -0.7f, look is { Kind: 1, Holds: Holds.Tool } ? -0.75f : -1.3f),
            () =>
        {
            // A sword hangs in its sheath, point down.
            if (look is { Kind: 1, Holds: Holds.Tool }) m.With(Matrix4x4.CreateRotationY(MathF.PI), () => Sword(m)); else Tool(m);
        });
    }

    private void Sword(Mesh m)
    {
        m.Limb(new(0, 0, -0.26f), new(0, 0, 0.26f), 0.06f, 0.06f, Palette.Leather, 14);
        for (int i = 0; i < 6; i++) m.At(0, 0, -0.22f + i * 0.085f, () => m.Lathe([(0.06f, 0), (0.075f, 0.015f), (0.06f, 0.03f)], look.Trim, 14));
        m.Ball(new(0, 0, -0.35f), new(0.11f), look.Trim, 22, 0.6f);
        m.Ball(new(0, 0.08f, -0.35f), new(0.06f, 0.05f, 0.06f), look.Gem, 16, 0.8f);
        Solids.Sides(q =>
        {
            m.Limb(new(0, 0, 0.32f), new(q * 0.3f, 0, 0.37f), 0.07f, 0.055f, look.Trim, 14, 0.5f);
            m.Ball(new(q * 0.33f, 0, 0.38f), new(0.075f), look.Trim, 16, 0.7f);
        });
        // Four sides with radius 1, squeezed to 0.15 and 0.05, make a flat blade; z keeps its
        // scale, so the heights are real lengths.
        m.With(Matrix4x4.CreateScale(0.15f, 0.05f, 1), () => m.Lathe([(1, 0.34f), (0.85f, 1.62f), (0, 2.05f)], s_steel, 4, false, 0.55f));
    }

    private void Bow(Mesh m) => m.With(Matrix4x4.CreateRotationY(s * 0.13f), () =>
    {
        Solids.Sides(q =>
        {
            // Bent toward the archer, its tips turned out again.
            Vector3 P(float u) => new(s * (-0.48f * u * u + 0.2f * MathF.Pow(u, 5)), 0, q * u * 1.02f);
            for (int i = 0; i < 18; i++) m.Limb(P(i / 18f), P((i + 1) / 18f), 0.1f - i * 0.0035f, 0.0965f - i * 0.0035f, Palette.LightWood, 12, 0.5f);
            // Each half draws the string from near its tip straight to z 0, where the two meet,
            // about 0.28 to the side of the grip.
            m.Limb(P(0.93f), P(0.93f) with { Z = 0 }, 0.014f, 0.014f, Palette.ClothCream, 6, 0.9f);
            foreach (float u in (ReadOnlySpan<float>)[0.2f, 0.88f])
                m.With(Solids.Frame(P(u), P(u + 0.05f) - P(u)), () => m.Lathe([(0.07f, 0), (0.12f, 0.02f), (0.12f, 0.08f), (0.07f, 0.1f)], look.Trim, 16));
        });
    });

    private void Staff(Mesh m)
    {
        m.Limb(new(0, 0, -1.5f), new(0, 0, 1.35f), 0.062f, 0.062f, Palette.Wood, 14);
        m.At(0, 0, 1.28f, () => m.Lathe([(0.06f, 0), (0.11f, 0.03f), (0.1f, 0.1f), (0.06f, 0.12f)], Palette.Gold, 20));
        // The claws bow out to 0.24 and close to 0.1 again, which leaves room for the crystal,
        // 0.15 at its widest.
        for (int i = 0; i < 4; i++)
            m.At(0, 0, 1.38f, () => m.Lock([new(0.03f, 0, 0), new(0.2f, 0, 0.1f), new(0.24f, 0, 0.3f), new(0.1f, 0, 0.5f)], 0.06f, Palette.Gold,
                0.6f, 0.3f, 0, 0.8f), i * 90 + 45);
        m.At(0, 0, 1.46f, () => m.Lathe([(0, 0), (0.15f, 0.2f), (0.13f, 0.32f), (0, 0.58f)],
            look.Worth == 3 ? look.Gem with { Glow = 0.5f } : Palette.Magic, 6, false, 0.7f));
    }

    private void Axe(Mesh m)
    {
        m.Limb(new(0, 0, -1), new(0, 0, 1.35f), 0.065f, 0.06f, Palette.Wood, 14);
        Vector2[] blade = [new(0.05f, 0.14f), new(0.2f, 0.2f), new(0.42f, 0.42f), new(0.5f, 0.2f), new(0.53f, 0), new(0.5f, -0.22f), new(0.4f, -0.46f),
            new(0.2f, -0.17f), new(0.05f, -0.14f)];
        // Its edge looks away from the face.
        m.With(Solids.Basis(new(0, 0, 1.05f), new(s, 0, 0), Vector3.UnitZ, Vector3.UnitY), () => m.Plate(blade, 0.05f, s_steel, 0.6f, 0.07f));
        // Shortened axes scale the outline, so the same blade serves as a smaller one on the other
        // side: its reach of 0.53 becomes about 0.29.
        m.With(Solids.Basis(new(0, 0, 1.05f), new(-s * 0.55f, 0, 0), Vector3.UnitZ * 0.6f, Vector3.UnitY), () => m.Plate(blade, 0.05f, s_steel, 0.6f, 0.07f));
        m.At(0, 0, 0.9f, () => m.Lathe([(0.07f, 0), (0.12f, 0.03f), (0.12f, 0.27f), (0.07f, 0.3f)], look.Trim, 18));
        m.Ball(new(0, 0, 1.38f), new(0.08f), look.Trim, 14, 0.7f);
    }

    private void Mace(Mesh m)
    {
        m.Limb(new(0, 0, -0.5f), new(0, 0, 0.95f), 0.06f, 0.06f, look.Trim, 14);
        m.Ball(new(0, 0, 1.12f), new(0.2f, 0.2f, 0.22f), look.Metal, 26, 0.6f);
        for (int i = 0; i < 8; i++)
            m.At(0, 0, 1.12f, () => m.With(Solids.Basis(default, Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), () =>
                m.Plate([new(0.1f, 0.26f), new(0.33f, 0.08f), new(0.33f, -0.08f), new(0.1f, -0.26f)], 0.04f, look.Trim, 0.6f)), i * 45 + 12);
        m.Ball(new(0, 0, 1.42f), new(0.07f, 0.07f, 0.1f), look.Gem, 16, 0.8f);
    }

    /// <summary>With a pennon in the hero's colour.</summary>
    private void Lance(Mesh m)
    {
        m.Limb(new(0, 0, -1.2f), new(0, 0, 1.9f), 0.06f, 0.05f, Palette.LightWood, 14);
        m.With(Matrix4x4.CreateScale(0.11f, 0.05f, 1), () => m.Lathe([(0.3f, 1.85f), (1, 2.05f), (0, 2.5f)], s_steel, 4, false, 0.6f));
        // u runs from the shaft to the loose end and v downward. The height shrinks from 0.5 to
        // 0.225, and the first edge at 0.04 lies inside the shaft, so the cloth looks attached.
        m.Sheet((u, v) => new(s * (0.04f + u * 0.5f), 0.09f * MathF.Sin(u * 6), 1.8f - v * 0.5f * (1 - u * 0.55f) - 0.14f * u - 0.05f * MathF.Sin(u * 5)), 26,
            8, look.Cloth, (_, v) => v is > 0.4f and < 0.6f ? 1.6f : 0.5f);
    }

    private void Hammer(Mesh m)
    {
        m.Limb(new(0, 0, -0.9f), new(0, 0, 1.1f), 0.07f, 0.065f, Palette.LightWood, 14);
        m.Box(new(0, 0, 1.15f), new(0.66f, 0.3f, 0.32f), look.Metal, 0.06f, 0.55f);
        // The straps are 0.06 larger than the head in y and z; with equal sizes their faces would
        // coincide with the head's.
        m.Box(new(0, 0, 1.15f), new(0.14f, 0.36f, 0.38f), look.Trim, 0.03f, 0.6f);
        Solids.Sides(q => m.Box(new(q * 0.34f, 0, 1.15f), new(0.08f, 0.36f, 0.38f), look.Trim, 0.03f, 0.6f));
    }

    private void Quiver(Mesh m)
    {
        Vector3 low = new(s * 0.85f, -0.65f, -1.7f), rim = low + new Vector3(s * 0.22f, 0, 1);
        m.Limb(low, rim, 0.19f, 0.21f, Palette.Leather, 22);
        m.With(Solids.Frame(rim, rim - low), () => m.Lathe([(0.19f, -0.04f), (0.24f, -0.02f), (0.24f, 0.07f), (0.19f, 0.09f)], look.Trim, 24));
        for (int i = 0; i < 5; i++)
        {
            // Arrows start 0.1 below the rim, inside the quiver, and i % 3 varies how far they
            // rise from there: 0.5, 0.57 or 0.64.
            Vector3 a = low + new Vector3(s * (0.12f + i * 0.06f), i % 2 * 0.1f, 0.9f), b = a + new Vector3(s * 0.12f, 0, 0.5f + i % 3 * 0.07f);
            m.Limb(a, b, 0.024f, 0.024f, Palette.LightWood, 8, 0.8f);
            Solids.Sides(q => m.Lock([b - new Vector3(0, 0, 0.16f), b + new Vector3(q * 0.07f, 0.01f, -0.05f), b + new Vector3(q * 0.06f, 0, 0.14f)], 0.055f,
                i % 2 == 0 ? look.Cloth : Palette.ClothCream, 0.7f, 0.5f, 0.2f));
        }
    }
}
