/*
 * The wall is built here from straight runs, towers and the gate, in four stages. The stage picks
 * a height from s_heights and a thickness; stage 1 is wood and returns early from its own branch,
 * while later stages share the stone code and add to it. WallRun and WallTower draw single pieces,
 * and Gate joins short runs to itself when it is drawn alone. Breached starts a fresh mesh and has
 * Gate replace one of those runs by Breach, which fills the gap with rubble. Tints, ivy and rubble
 * come from m.Rng, so their look depends on the order of the draws.
 */
namespace Bake;

/// <summary>
/// The town's wall, which grows with its gate: palisade, low stone, battlements with roofed towers, and at last a tall wall with
/// pale coping and banners. Runs of one stage fit end to end.
/// </summary>
public static partial class Buildings
{
    /// <summary>Lengths of the runs along x and along y; four and five of them make a side.</summary>
    public const float RunX = 5.725f, RunY = 5.4f;
    private const float Course = 0.17f;
    /// <summary>
    /// Indexed by stage - 1; a stage outside 1 to 4 fails with an index error. Stages 1 and 2 are
    /// equally high.
    /// </summary>
    private static readonly float[] s_heights = [0.62f, 0.62f, 0.78f, 0.98f];
    private static readonly Material s_coping = Palette.Plaster with { GrainAmount = 0.1f };

    private static float Thickness(int stage) => stage == 1 ? 0.14f : 0.4f;

    /// <summary>A run of wall along x or y, centred on the origin; long ones are overgrown in one place, or bear a banner.</summary>
    public static void WallRun(Mesh m, int stage, float length, bool alongX)
    {
        float h = s_heights[stage - 1], thick = Thickness(stage);
        if (stage == 1)
        {
            Vector2 end = alongX ? new(length / 2, 0) : new(0, length / 2);
            // The stakes stop 0.06 short of the end, about half their 0.125 spacing, which leaves
            // room for the first stake of the next run. The length must be above zero, since
            // Normalize has no direction for a zero vector.
            m.Palisade(-end, end - Vector2.Normalize(end) * 0.06f, h, 0.125f);
            var side = alongX ? new Vector2(0, 0.08f) : new Vector2(0.08f, 0);
            m.Beam(new(side - end, h * 0.62f), new(side + end, h * 0.62f), 0.06f, Palette.LightWood, 0.6f);
            return;
        }
        float sx = alongX ? length : thick, sy = alongX ? thick : length;
        m.StoneBlock(0, 0, 0, sx, sy, h, Palette.Stone, Course);
        Parapet(m, stage, h, length, alongX);
        // The short pieces beside the gate end here, without ivy or banner. A full run along y has
        // exactly this length and goes on, so the test must stay a strict one.
        if (length < RunY) return;
        // A run along x is decorated on its +y face and a run along y on its +x face, a quarter of
        // the length past the middle and 0.01 in front of the stone.
        m.OnFace(!alongX, alongX ? length / 4 : thick / 2 + 0.01f, alongX ? thick / 2 + 0.01f : length / 4, 0, () =>
        {
            if (stage == 4) m.At(0, 0.03f, h * 0.93f, () => m.Banner(0.26f, 0.6f, Palette.ClothBlue));
            else
                for (int i = 0; i < 26; i++)
                {
                    // The product of two draws is mostly small, so leaves gather at the foot. The
                    // spread shrinks as they climb, from 0.45 at the ground to 0.36 at up 0.2 and
                    // nothing at the top, which gives a pointed patch.
                    float up = m.Rng.Next() * m.Rng.Next();
                    m.Ball(new(m.Rng.Jitter(0.45f * (1 - up)) + 0.2f, 0.02f, up * h * 0.95f), new(0.05f, 0.03f, 0.05f), Palette.Leaf, 6, m.Rng.Next());
                }
        });
    }

    /// <summary>Walkway and merlons that run on into the next stretch.</summary>
    private static void Parapet(Mesh m, int stage, float z, float length, bool alongX)
    {
        float half = Thickness(stage) / 2 + 0.05f, size = stage == 2 ? 0.15f : 0.13f;
        var merlon = stage == 4 ? s_coping : Palette.Stone;
        // Takes u along the wall and v across it and swaps them for runs along y, so the layout
        // below is written once.
        void Piece(float u, float v, float at, float along, float across, float high, Material mat, float tint) =>
            m.Block(alongX ? u : v, alongX ? v : u, at, alongX ? along : across, alongX ? across : along, high, mat, 0.014f, tint);
        Piece(0, 0, z, length, half * 2, 0.07f, stage == 4 ? s_coping : Palette.Stone, 0.6f);
        // Rounding fits whole merlons into the length: 5.725 / 0.345 gives 17 at stage 2. The stub
        // of 0.17 beyond a breach gets none at stage 2 and one at stage 3.
        int n = (int)MathF.Round(length / (size * (stage == 2 ? 2.3f : 1.9f)));
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            float v = s * (half - size * 0.35f);
            Piece(0, v, z + 0.07f, length, size * 0.7f, size * 0.5f, Palette.Stone, 0.5f);
            for (int i = 0; i < n; i++)
            {
                // A merlon stands in the middle of its cell, so half a gap is left at both ends
                // and two runs that meet keep the rhythm across the joint.
                float u = ((i + 0.5f) / n - 0.5f) * length;
                Piece(u, v, z + 0.07f + size * 0.45f, size, size * 0.75f, size, merlon, m.Rng.Range(0.45f, 0.8f));
                // Brackets under the walkway, from stage 3 on, and on the positive side alone, the
                // same side that bears the ivy or banner.
                if (s > 0 && stage > 2) Piece(u, half, z - size * 0.7f, size * 0.45f, size * 0.5f, size * 0.75f, Palette.Stone, 0.3f);
            }
        }
    }

    /// <summary>Towers in the corners and the middle of the sides.</summary>
    /// <param name="high">Those that stand further back look out over the town.</param>
    public static void WallTower(Mesh m, int stage, bool high)
    {
        float h = s_heights[stage - 1] + (high ? 0.72f : 0.3f);
        if (stage == 1)
        {
            m.PlankBlock(0, 0, 0, 0.72f, 0.72f, h, Palette.Wood, 0.11f);
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                foreach (int t in (ReadOnlySpan<int>)[-1, 1])
                    m.Beam(new(s * 0.38f, t * 0.38f, 0), new(s * 0.38f, t * 0.38f, h + 0.42f), 0.09f, Palette.Wood, 0.6f);
            m.Block(0, 0, h, 0.92f, 0.92f, 0.07f, Palette.LightWood, 0.015f, 0.6f);
            m.PlankBlock(0, 0, h + 0.07f, 0.84f, 0.84f, 0.16f, Palette.LightWood, 0.1f);
            m.Hip(0, 0, h + 0.42f, 0.8f, 0.8f, 0.5f, Palette.Thatch, 0.14f);
            m.Flag(0, 0, h + 0.86f, 0.4f, 0.2f, Palette.ClothGreen);
            return;
        }
        float r = stage == 4 ? 0.54f : 0.5f;
        m.RoundTower(r, h, Palette.Stone, Course, 0.06f);
        m.RoundBattlement(r, h, stage == 4 ? s_coping : Palette.Stone, 0.13f, stage == 2);
        // The inner At moves the slit out to the tower's face and the outer one turns it about the
        // axis. The turns of -90, -45 and 0 make the slits face +x, the diagonal and +y.
        for (int i = 0; i < 3; i++) m.At(0, 0, 0, () => m.At(0, r - 0.01f, h * 0.6f, () => m.Slit()), -90 + i * 45);
        if (stage == 2)
        {
            m.Flag(0, 0, h, 0.62f, 0.24f, Palette.ClothRed);
            return;
        }
        float hat = stage == 4 ? 1.3f : 1.05f;
        m.Cone(r * 1.12f, h + 0.12f, hat, Palette.RoofBlue, Palette.Gold);
        // The cone's tip is at h + hat + 0.12; the pole starts 0.07 below it and so grows out of
        // the roof.
        m.Flag(0, 0, h + hat + 0.05f, 0.4f, stage == 4 ? 0.26f : 0.2f, stage == 4 ? Palette.ClothRed : Palette.ClothBlue);
    }

    /// <summary>The gate and its pieces of wall after an attack: one of them has a gap, and lies before it.</summary>
    public static Mesh Breached(int stage)
    {
        // Seeding by stage lets the rubble fall the same way each time. Lives is not set here:
        // Gate adds the wall pieces, and with them the breach, when it is false.
        var m = new Mesh { Rng = new((uint)stage) };
        Gate(m, stage, true);
        return m;
    }

    private static void Breach(Mesh m, int stage)
    {
        // An unbroken piece is centred on 1.25 with a length of 1.4, so it covers 0.55 to 1.95.
        // The two stubs keep those outer ends and leave a gap of 0.42 between them.
        const float from = 1.36f, to = 1.78f, end = 1.95f;
        m.At(0, (0.55f + from) / 2, 0, () => WallRun(m, stage, from - 0.55f, false));
        m.At(0, (to + end) / 2, 0, () => WallRun(m, stage, end - to, false));
        float thick = Thickness(stage), high = s_heights[stage - 1];
        for (int i = 0; i < 60; i++)
        {
            // What is left between the ends, lowest in the middle, and what has rolled out before it.
            bool stands = i < 22;
            // The first 22 pieces fill the gap. Their height limit is 0.75 of the wall at the ends
            // (u 0 or 1) and zero at u 0.5, a V shape. The other 38 lie in front, mostly near the
            // wall because two draws are multiplied, and their heap slopes down to nothing 0.44
            // from the face.
            float u = m.Rng.Next(), y = from + u * (to - from), x = stands ? m.Rng.Jitter(thick * 0.4f) : thick / 2 + 0.75f * m.Rng.Next() * m.Rng.Next(),
                z = stands ? m.Rng.Next() * high * 0.75f * MathF.Abs(u * 2 - 1) : Math.Max(0, 0.22f - (x - thick / 2) * 0.5f) * m.Rng.Next();
            if (!stands) y += m.Rng.Jitter(0.25f);
            // The turn comes before the move, so a piece tilts about its own middle and not about
            // the mesh's origin.
            var lie = Matrix4x4.CreateFromYawPitchRoll(m.Rng.Jitter(0.5f), m.Rng.Jitter(0.5f), m.Rng.Range(0, 3))
                * Matrix4x4.CreateTranslation(x, y, z + 0.04f);
            m.With(lie, () =>
            {
                if (stage == 1) m.Limb(new(-0.16f, 0, 0), new(0.16f, 0, 0), 0.045f, 0.03f, Palette.Wood, 7, m.Rng.Range(0.3f, 0.8f));
                else m.Block(0, 0, -0.05f, m.Rng.Range(0.12f, 0.17f), m.Rng.Range(0.16f, 0.24f), 0.12f, Palette.Stone, 0.02f, m.Rng.Range(0.3f, 0.9f));
            });
        }
    }

    private static void Gate(Mesh m, int stage) => Gate(m, stage, false);

    /// <summary>Town gate. In the town it stands before the wall; alone it brings a piece of it on both sides.</summary>
    private static void Gate(Mesh m, int stage, bool breached)
    {
        // The living figure in the town leaves these out, as the real runs are there. Of the two
        // sides the positive one is breached.
        if (!m.Lives)
            Both(s =>
            {
                if (breached && s > 0) Breach(m, stage);
                else m.At(0, s * 1.25f, 0, () => WallRun(m, stage, 1.4f, false));
            });
        // Keeps the gate above the wall by a margin that grows with the stage: 1.06, 1.14, 1.38
        // and 1.66.
        float h = s_heights[stage - 1] + 0.36f + 0.08f * stage;
        if (stage == 1)
        {
            Both(s => m.At(0, s * 0.62f, 0, () =>
            {
                m.PlankBlock(0, 0, 0, 0.5f, 0.4f, h, Palette.Wood, 0.1f);
                m.Hip(0, 0, h, 0.5f, 0.4f, 0.3f, Palette.Thatch, 0.1f);
            }));
            m.Block(0, 0, 0, 0.12f, 0.9f, 0.72f, Palette.DarkGap);
            m.Beam(new(0.1f, -0.5f, 0.8f), new(0.1f, 0.5f, 0.8f), 0.13f, Palette.LightWood, 0.7f);
            // The leaves are 0.42 wide and centred on 0.22, so a slit of 0.02 stays between them
            // and shows the dark block behind.
            Both(s => m.PlankBlock(0.1f, s * 0.22f, 0, 0.08f, 0.42f, 0.72f, Palette.LightWood, 0.12f));
            return;
        }
        var rim = stage == 4 ? s_coping : Palette.Stone;
        m.StoneBlock(0, 0, 0, 0.8f, 1.3f, h, Palette.Stone, 0.18f);
        m.Battlement(0, 0, h, 0.8f, 1.3f, rim, 0.14f);
        // The stone's face is at x 0.4; doors, banners and shield are set 0.01 or 0.02 before it
        // so that it does not swallow them.
        m.OnFace(true, 0.41f, 0, 0, () => m.Door(0.62f, 0.82f, Palette.DarkStone));
        Both(s => m.OnFace(true, 0.42f, s * 0.47f, h - 0.1f, () => m.Banner(0.2f, 0.55f, stage >= 4 ? Palette.ClothRed : Palette.ClothBlue)));
        if (stage < 3) return;
        // At 0.92 with radius 0.36 the towers reach from 0.56 to 1.28, so they cover both the
        // block's edge at 0.65 and the start of the wall pieces.
        Both(s => m.At(0.1f, s * 0.92f, 0, () =>
        {
            m.RoundTower(0.36f, h + 0.4f, Palette.Stone, Course, 0.05f);
            m.RoundBattlement(0.36f, h + 0.4f, rim, 0.13f, stage < 4);
            if (stage >= 4) m.Cone(0.42f, h + 0.5f, 0.95f, Palette.RoofBlue, Palette.Gold);
            // At stage 4 the cone's tip is at h + 1.45 and the pole starts just inside it; at
            // stage 3 it stands on the open top at h + 0.4.
            m.Flag(0, 0, h + (stage >= 4 ? 1.4f : 0.4f), 0.45f, 0.2f, Palette.ClothBlue);
            m.At(0, 0, 0, () => m.At(0, 0.35f, h * 0.65f, () => m.Slit()), -90);
        }));
        if (stage < 4) return;
        m.Hip(0, 0, h + 0.2f, 0.7f, 1.05f, 0.55f, Palette.RoofBlue, 0.04f);
        m.OnFace(true, 0.42f, 0, h - 0.12f, () => m.Shield(0.17f, Palette.ClothBlue));
    }
}
