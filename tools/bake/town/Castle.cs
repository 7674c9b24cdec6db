/*
 * Builds the castle mesh for one step of its growth. Build seeds the random generator from the
 * step, then draws either the wooden motte of the first two steps or a stronghold described by a
 * Plan from a table. Stronghold places walls, towers, keep, wings and gatehouse around the origin,
 * and the helpers read their heights, materials and options from the same Plan. To change one
 * step, edit its Plan; to change them all, edit the helpers. The mesh's generator is shared by the
 * drawing calls, so their order affects the random details.
 */
namespace Bake;

/// <summary>
/// The castle in eleven steps, for town and world map alike, on 4 by 4 units. Its stones are small because the town shows
/// it larger than its other buildings.
/// </summary>
public static class Castle
{
    /// <summary>
    /// Two mottes plus the nine entries of Strongholds, so a new entry there needs this number
    /// raised as well.
    /// </summary>
    public const int Steps = 11;
    /// <summary>
    /// Course and Tile are the stone and roof tile sizes handed to the mesh calls. Edge is the
    /// distance from the middle to the centre line of each wall; the gate towers reach to 1.62 +
    /// 0.04 + 0.12 + 0.21 = 1.99, just within the 2 units on that side.
    /// </summary>
    private const float Course = 0.115f, Tile = 0.095f, Edge = 1.62f;
    private static readonly Material Sward = Palette.Grass with { GrainAmount = 0.35f, Grain = new(7), Accent = "#a97c4e", AccentAmount = 0.45f };
    /// <summary>
    /// Must stand above Strongholds: static fields are set in textual order, and the last two plans
    /// would otherwise store null as their stone.
    /// </summary>
    private static readonly Material Marble = Palette.Plaster with { GrainAmount = 0.08f, Variety = 0.3f };

    /// <summary>
    /// Measures and options of one stronghold. Wall, Corner and Keep are heights from which other
    /// parts derive theirs. Without Hats the round towers stay open and carry flags instead of
    /// cones.
    /// </summary>
    private sealed record Plan(float Wall, float Corner, float Keep, Material? Hats = null)
    {
        public Material Stone { get; init; } = Palette.Stone;
        public Material Trim { get; init; } = Palette.Gold;
        public Material Cloth { get; init; } = Palette.ClothRed;
        public float KeepSize { get; init; } = 1.15f;
        /// <summary>Slim towers around the keep.</summary>
        public int Spires { get; init; }
        public bool GreatHall { get; init; }
        public bool Chapel { get; init; }
        public bool TwinGate { get; init; }
        /// <summary>Towers in the middle of the walls.</summary>
        public bool Bastions { get; init; }
        public bool Dome { get; init; }
    }

    /// <summary>
    /// Indexed by step - 3, so the order is the order of growth: all three heights rise from each
    /// entry to the next. Spires may be at most 4, as Keep knows four places for them.
    /// </summary>
    private static readonly Plan[] Strongholds =
    [
        new(0.42f, 0.75f, 0.95f) { Cloth = Palette.ClothGreen },
        new(0.5f, 0.95f, 1.35f) { Cloth = Palette.ClothGreen, KeepSize = 1.2f, GreatHall = true },
        new(0.55f, 1.0f, 1.45f, Palette.RoofRed) { GreatHall = true },
        new(0.6f, 1.1f, 1.8f, Palette.RoofRed) { Spires = 1, GreatHall = true, TwinGate = true },
        new(0.62f, 1.15f, 1.85f, Palette.RoofGreen) { Spires = 2, Chapel = true, TwinGate = true, Cloth = Palette.ClothGreen },
        new(0.66f, 1.2f, 2.1f, Palette.RoofBlue) { Spires = 2, GreatHall = true, TwinGate = true, Bastions = true, Cloth = Palette.ClothBlue },
        new(0.7f, 1.3f, 2.4f, Palette.RoofBlue) { Spires = 3, GreatHall = true, Chapel = true, TwinGate = true, Bastions = true, Cloth = Palette.ClothBlue },
        new(0.74f, 1.35f, 2.6f, Palette.RoofPurple) { Spires = 4, GreatHall = true, Chapel = true, TwinGate = true, Bastions = true,
            Cloth = Palette.ClothPurple, Stone = Marble },
        new(0.78f, 1.45f, 2.75f, Palette.RoofBlue) { Spires = 4, GreatHall = true, Chapel = true, TwinGate = true, Bastions = true, Cloth = Palette.ClothRed,
            Stone = Marble, Dome = true },
    ];

    /// <summary>
    /// Steps run from 1 to 11; step 12 would ask for entry 9 and throw. The seed depends on the
    /// step alone, so a step can be built again with the same random sequence.
    /// </summary>
    public static Mesh Build(int step, bool lives = false)
    {
        var m = new Mesh { Rng = new((uint)step * 31 + 7), Lives = lives };
        if (step <= 2) Motte(m, step);
        else Stronghold(m, Strongholds[step - 3]);
        return m;
    }

    /// <summary>Earth mound with a palisade: how every ruler begins.</summary>
    private static void Motte(Mesh m, int step)
    {
        m.Yard(3.5f, 3.5f, Palette.Soil, 0.25f);
        const float e = 1.45f;
        m.Palisade(new(-e, -e), new(e, -e), 0.55f, 0.1f);
        m.Palisade(new(-e, -e), new(-e, e), 0.55f, 0.1f);
        m.Lathe([(1.1f, 0), (0.85f, 0.28f), (0, 0.3f)], Sward, 24, true, 0.6f);
        for (int i = 0; i < 90; i++)
        {
            // 2.4 rad is close to the golden angle, which spreads the tufts without visible
            // spokes. Since 7 and 30 share no factor, the radius runs through all 30 values from
            // 0.80 to 1.09 before it repeats.
            float a = i * 2.4f, r = 0.8f + i * 7 % 30 / 100f;
            // The height follows the mound's flank, from 0.28 at radius 0.85 down to 0 at 1.1: i =
            // 4 gives r = 1.08 and a height of 0.28 * 0.08 = 0.0224.
            m.Tuft(r * MathF.Cos(a), r * MathF.Sin(a), m.Rng.Range(0.05f, 0.09f), null, 0.28f * Math.Min(1, (1.1f - r) / 0.25f));
        }
        m.At(-0.1f, -0.1f, 0.28f, () =>
        {
            // Top of the lower storey. The upper parts are measured from it, so each branch must
            // set it before they are drawn.
            float z = 0;
            if (step == 2)
            {
                m.StoneBlock(0, 0, 0, 1.0f, 1.0f, 0.6f, Palette.Stone, Course);
                z = 0.6f;
                m.OnFace(true, 0.5f, 0.1f, 0, () => m.Door(0.26f, 0.42f));
            }
            else
            {
                m.PlankBlock(0, 0, 0, 0.9f, 0.9f, 0.55f, Palette.Wood, 0.09f);
                z = 0.55f;
                m.OnFace(true, 0.46f, 0, 0, () => m.Door(0.26f, 0.42f, Palette.Wood));
            }
            m.TimberBlock(0, 0, z, 1.06f, 1.06f, 0.42f, step == 2 ? Palette.Plaster : Palette.LightWood, Palette.Wood, 0.35f);
            m.OnFace(true, 0.54f, 0, z + 0.1f, () => m.Window(0.16f, 0.2f));
            m.OnFace(false, 0, 0.54f, z + 0.1f, () => m.Window(0.16f, 0.2f));
            m.Hip(0, 0, z + 0.42f, 1.06f, 1.06f, 0.7f, step == 2 ? Palette.RoofRed : Palette.Thatch, 0.1f, Tile);
            m.Flag(0, 0, z + 1.05f, 0.5f, 0.24f, Palette.ClothGreen);
        });
        m.At(0.95f, -0.85f, 0, () =>
        {
            m.PlankBlock(0, 0, 0, 0.6f, 0.45f, 0.28f, Palette.LightWood, 0.08f);
            m.Gable(0, 0, 0.28f, 0.62f, 0.48f, 0.28f, Palette.Thatch, Palette.LightWood, Palette.Wood, false, 0.08f, Tile);
        });
        m.At(-0.95f, 0.95f, 0, () =>
        {
            m.PlankBlock(0, 0, 0, 0.55f, 0.45f, 0.28f, Palette.LightWood, 0.08f);
            m.Gable(0, 0, 0.28f, 0.58f, 0.48f, 0.28f, step == 2 ? Palette.RoofRed : Palette.Thatch, Palette.LightWood, Palette.Wood, true, 0.08f, Tile);
        });
        if (step == 2)
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(e, -e), (-e, e), (e, e)])
                m.At(x, y, 0, () =>
                {
                    m.PlankBlock(0, 0, 0, 0.42f, 0.42f, 0.75f, Palette.Wood, 0.09f);
                    m.Hip(0, 0, 0.75f, 0.42f, 0.42f, 0.35f, Palette.Thatch, 0.08f, Tile);
                });
        m.Palisade(new(e, -e), new(e, -0.32f), 0.48f, 0.1f);
        m.Palisade(new(e, 0.32f), new(e, e), 0.48f, 0.1f);
        m.Palisade(new(-e, e), new(e, e), 0.48f, 0.1f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Beam(new(e, s * 0.3f, 0), new(e, s * 0.3f, 0.8f), 0.12f, Palette.Wood, 0.7f);
        m.Beam(new(e, -0.36f, 0.76f), new(e, 0.36f, 0.76f), 0.1f, Palette.LightWood, 0.7f);
    }

    private static void Stronghold(Mesh m, Plan p)
    {
        m.Yard(3.2f, 3.2f);
        RoundTower(m, p, -Edge, -Edge, 0.3f, p.Corner + 0.15f);
        RoundTower(m, p, Edge, -Edge, 0.3f, p.Corner);
        RoundTower(m, p, -Edge, Edge, 0.3f, p.Corner);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            // The runs end at 1.42 while the corner towers begin at about 1.32, so each end is
            // buried in a tower.
            Curtain(m, p, 0, s * Edge, 2 * Edge - 0.4f, 0.2f);
            Curtain(m, p, s * Edge, 0, 0.2f, 2 * Edge - 0.4f);
        }
        if (p.Bastions) RoundTower(m, p, 0.1f, Edge + 0.04f, 0.24f, p.Corner * 0.82f);
        // The slits stand at x -1.1, -0.48, 0.14 and 0.76. The third would fall inside the
        // bastion, which covers x from -0.14 to 0.34, so it is left out when there is one.
        for (int i = 0; i < 4; i++) if (i != 2 || !p.Bastions) m.OnFace(false, -1.1f + i * 0.62f, Edge + 0.1f, p.Wall * 0.45f, () => m.Slit(0.16f, p.Stone));

        Keep(m, p);
        // Both end where the spires of the keep begin.
        if (p.GreatHall) m.At(0.93f, -0.92f, 0, () => Wing(m, p, 0.74f, 0.62f, 0.55f + p.Wall * 0.55f, false));
        if (p.Chapel) m.At(-0.95f, 0.93f, 0, () => { Wing(m, p, 0.74f, 0.58f, 0.5f + p.Wall * 0.5f, true); Spire(m, p, 0.1f, -0.63f, 0.17f, 1.3f); });
        Gatehouse(m, p);
        RoundTower(m, p, Edge, Edge, 0.32f, p.Corner * 0.86f);
    }

    private static void Curtain(Mesh m, Plan p, float x, float y, float sx, float sy)
    {
        m.StoneBlock(x, y, 0, sx, sy, p.Wall, p.Stone, Course);
        m.Battlement(x, y, p.Wall, sx, sy, p.Stone, 0.085f);
    }

    private static void RoundTower(Mesh m, Plan p, float x, float y, float r, float h) => m.At(x, y, 0, () =>
    {
        m.RoundTower(r, h, p.Stone, Course, 0.04f);
        m.RoundBattlement(r, h, p.Stone, 0.095f, p.Hats == null);
        if (p.Hats != null) m.Cone(r * 1.12f, h + 0.08f, r * 2.6f, p.Hats, p.Trim, Tile);
        else m.Flag(0, 0, h, 0.4f, 0.17f, p.Cloth);
        // The inner At moves the slit out to the wall and the outer one turns it around the
        // tower's axis, to +x, the diagonal and +y. A single At would only turn it on the spot.
        for (int i = 0; i < 3; i++) m.At(0, 0, 0, () => m.At(0, r - 0.01f, h * 0.6f, () => m.Slit(0.18f, p.Stone)), -90 + i * 45);
    });

    private static void Spire(Mesh m, Plan p, float x, float y, float r, float h) => m.At(x, y, 0, () =>
    {
        m.RoundTower(r, h, p.Stone, Course);
        m.Lathe([(r, h - 0.08f), (r * 1.25f, h), (r * 1.25f, h + 0.04f), (0, h + 0.04f)], p.Stone, 20, true, 0.85f);
        if (p.Hats != null) m.Cone(r * 1.3f, h + 0.03f, r * 3.6f, p.Hats, p.Trim, 0.08f);
        foreach (int a in (ReadOnlySpan<int>)[-12, -78]) m.At(0, 0, 0, () => m.At(0, r - 0.01f, h - 0.34f, () => m.Window(0.075f, 0.17f, p.Stone)), a);
    });

    /// <summary>
    /// A broad base of 0.62 of the keep's height, a slimmer tower rising through it and up to four
    /// spires. With Keep = 0.95 the base ends at 0.589 and the tower at 1.3.
    /// </summary>
    private static void Keep(Mesh m, Plan p) => m.At(-0.3f, -0.3f, 0, () =>
    {
        float s = p.KeepSize, low = p.Keep * 0.62f;
        m.StoneBlock(0, 0, 0, s + 0.25f, s + 0.25f, low, p.Stone, Course);
        m.Battlement(0, 0, low, s + 0.25f, s + 0.25f, p.Stone, 0.11f);
        float face = (s + 0.25f) / 2;
        for (int i = -1; i <= 1; i++)
        {
            m.OnFace(true, face, i * 0.4f, low - 0.42f, () => m.Window(0.13f, 0.24f, p.Stone));
            m.OnFace(false, i * 0.4f, face, low - 0.42f, () => m.Window(0.13f, 0.24f, p.Stone));
        }
        m.OnFace(true, face + 0.01f, 0, low * 0.5f, () => m.Banner(0.24f, Math.Min(0.5f, low * 0.45f), p.Cloth));
        if (p.Hats != null) m.Hip(0, 0, low + 0.14f, s, s, 0.42f, p.Hats, 0.02f, Tile);
        // The tower proper, set back.
        m.At(-0.12f, -0.12f, 0, () =>
        {
            float w = s * 0.58f, h = p.Keep + 0.35f;
            m.StoneBlock(0, 0, 0, w, w, h, p.Stone, Course);
            m.OnFace(true, w / 2, 0, h - 0.4f, () => m.Window(0.14f, 0.27f, p.Stone));
            m.OnFace(false, 0, w / 2, h - 0.4f, () => m.Window(0.14f, 0.27f, p.Stone));
            m.Battlement(0, 0, h, w, w, p.Stone, 0.1f);
            if (p.Dome) m.At(0, 0, h + 0.1f, () => { m.RoundTower(w * 0.44f, 0.3f, p.Stone, Course); m.Dome(w * 0.5f, 0.3f, p.Trim, p.Trim, 1.1f); });
            else if (p.Hats != null) m.Hip(0, 0, h + 0.12f, w * 0.86f, w * 0.86f, 0.8f, p.Hats, 0.02f, Tile);
            // The pole starts just inside the roof: the hip ends at h + 0.12 + 0.8, so 0.9 hides
            // the joint.
            m.Flag(0, 0, h + (p.Dome ? 1.0f : p.Hats != null ? 0.9f : 0.1f), 0.55f, 0.25f, p.Cloth);
        });
        (float X, float Y)[] at = [(0.62f, -0.5f), (-0.5f, 0.62f), (0.62f, 0.62f), (-0.62f, -0.62f)];
        // The places are laid out for a keep of 1.15 and scale with its size. Each spire loses
        // another 0.09 of the keep's height, but the fourth stands at the back and gets 0.9 more:
        // Keep = 2.75 gives about 2.70, 2.45, 2.20 and 2.85.
        for (int i = 0; i < p.Spires; i++) Spire(m, p, at[i].X * s / 1.15f, at[i].Y * s / 1.15f, 0.19f, p.Keep * (0.98f - i * 0.09f) + (i == 3 ? 0.9f : 0));
    });

    private static void Wing(Mesh m, Plan p, float length, float width, float h, bool alongY)
    {
        // Swaps the sides so that the block agrees with the roof ridge. The windows then go on the
        // long side toward the front: +x for a wing along y, +y otherwise.
        float sx = alongY ? width : length, sy = alongY ? length : width;
        m.StoneBlock(0, 0, 0, sx, sy, h, p.Stone, Course);
        m.Gable(0, 0, h, sx, sy, 0.42f, p.Hats ?? Palette.RoofRed, Palette.Plaster, Palette.Wood, alongY, 0.05f, Tile);
        for (int i = -1; i <= 1; i++)
            if (alongY) m.OnFace(true, sx / 2, i * 0.26f, h * 0.4f, () => m.Window(0.1f, 0.2f, p.Stone));
            else m.OnFace(false, i * 0.28f, sy / 2, h * 0.4f, () => m.Window(0.1f, 0.2f, p.Stone));
    }

    private static void Gatehouse(Mesh m, Plan p) => m.At(Edge + 0.04f, 0, 0, () =>
    {
        float h = p.Wall + 0.32f;
        m.StoneBlock(0, 0, 0, 0.42f, 0.78f, h, p.Stone, Course);
        m.Battlement(0, 0, h, 0.42f, 0.78f, p.Stone, 0.1f);
        m.OnFace(true, 0.22f, 0, 0, () => m.Door(0.34f, 0.5f, Palette.DarkStone));
        if (!p.TwinGate)
        {
            foreach (float u in (ReadOnlySpan<float>)[-0.29f, 0.29f]) m.OnFace(true, 0.22f, u, h * 0.86f, () => m.Banner(0.13f, 0.36f, p.Cloth));
            // Leaves only this lambda; Stronghold still goes on to the front corner tower.
            return;
        }
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) RoundTower(m, p, 0.12f, s * 0.46f, 0.21f, h + 0.16f);
        m.OnFace(true, 0.24f, 0, h * 0.98f, () => m.Banner(0.2f, 0.24f, p.Cloth));
    });
}
