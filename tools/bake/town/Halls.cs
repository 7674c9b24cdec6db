/*
 * Builds three public buildings into a mesh, taking a stage that decides how grand each is. In
 * Academy, HallOfHeroes and GuildHall, stage 1 is a small model of its own that returns early;
 * later stages share one body that gains height and parts. Coordinates have z up, and doors and
 * windows go on the +x and +y sides, which are the front. Actions passed to At, With and OnFace
 * draw in a local frame, so nested numbers count from the enclosing origin. The smaller methods
 * add towers, clocks and furniture, and random shades come from the mesh's own Rng, so the order
 * of draws affects the look.
 */
namespace Bake;

/// <summary>Where people learn, are honoured and meet.</summary>
public static partial class Buildings
{
    /// <summary>
    /// Stage 1 is a round hut with a telescope beside it. From stage 2 a square hall carries the
    /// observatory; stage 3 adds one turret and stage 4 a second.
    /// </summary>
    private static void Academy(Mesh m, int stage)
    {
        Material roof = Palette.RoofPurple, st = Palette.Stone;
        m.Yard(2.1f, 2.1f);
        if (stage == 1)
        {
            m.At(-0.15f, -0.15f, 0, () =>
            {
                m.RoundTower(0.62f, 0.32f, st, 0.15f);
                m.Lathe([(0.58f, 0.3f), (0.58f, 0.72f)], Palette.Plaster, 28);
                // Nine posts 40 degrees apart close the circle. Their radius of 0.585 is just
                // outside the plaster's 0.58, so they stand out from the wall.
                for (int i = 0; i < 9; i++)
                    m.At(0, 0, 0, () => m.Beam(new(0.585f, 0, 0.3f), new(0.585f, 0, 0.74f), 0.06f, Palette.Wood, m.Rng.Range(0.4f, 0.8f)), i * 40);
                m.At(0, 0, 0, () => m.OnFace(true, 0.6f, 0, 0, () => m.Door(0.28f, 0.52f)), 12);
                // The angles fit the windows between posts: 52 lies between those at 40 and 80,
                // and 95 between 80 and 120. Changing the post count means choosing these again.
                foreach (int a in (ReadOnlySpan<int>)[52, 95]) m.At(0, 0, 0, () => m.OnFace(true, 0.58f, 0, 0.34f, () => m.Window(0.18f, 0.26f)), a);
                m.Cone(0.72f, 0.72f, 1.0f, roof, Palette.Gold);
            });
            Telescope(m, 0.72f, 0.62f, 0.9f);
            m.Bush(-0.8f, 0.7f, 0.14f);
            return;
        }
        m.StoneBlock(0, 0, 0, 1.55f, 1.45f, 0.14f, st, 0.14f);
        m.At(-0.2f, -0.2f, 0.14f, () =>
        {
            m.StoneBlock(0, 0, 0, 1.05f, 1.05f, 0.3f, st, 0.15f);
            m.Block(0, 0, 0.3f, 1.0f, 1.0f, 0.55f, Palette.Plaster);
            for (int a = -1; a <= 1; a++)
            {
                // Posts go at -0.46, 0 and 0.46 along the two front faces only. The openings below
                // sit at 0.23 either side of the middle, halfway between posts.
                m.Block(0.5f, a * 0.46f, 0, 0.12f, 0.12f, 0.86f, st, 0.025f, 0.75f);
                m.Block(a * 0.46f, 0.5f, 0, 0.12f, 0.12f, 0.86f, st, 0.025f, 0.75f);
            }
            m.Block(0, 0, 0.85f, 1.18f, 1.18f, 0.08f, st, 0.025f, 0.8f);
            Both(s => m.OnFace(false, s * 0.23f, 0.5f, 0.3f, () => m.Window(0.19f, 0.42f, st)));
            m.OnFace(true, 0.5f, -0.23f, 0.3f, () => m.Window(0.19f, 0.42f, st));
            m.OnFace(true, 0.52f, 0.23f, 0, () => m.Door(0.26f, 0.52f));
            m.Hip(0, 0, 0.93f, 1.08f, 1.08f, 0.5f, roof, 0.08f);
            // The tower starts at the wall top and grows through the hip roof, which is 0.5 high.
            // At stage 2 its height is 0.42 + 0.52 = 0.94, so its windows, 0.4 below the top,
            // begin at 0.54 and clear the roof's peak.
            m.At(0, 0, 0.93f, () => Observatory(m, stage, 0.42f + 0.26f * stage));
        });
        if (stage >= 3) Turret(m, 0.62f, -0.62f, 0.21f, 0.6f + 0.15f * stage, roof);
        if (stage >= 4) Turret(m, -0.78f, 0.62f, 0.23f, 1.0f, roof);
        m.At(0.78f, 0.6f, 0, () => Crystal(m, stage));
        m.Bush(-0.2f, 0.9f, 0.12f);
        m.Bush(0.1f, 0.95f, 0.1f);
    }

    /// <summary>
    /// Draws a round tower of height h from the current origin. Below stage 4 it ends in a cone; at
    /// stage 4 a dome with instruments takes the cone's place.
    /// </summary>
    private static void Observatory(Mesh m, int stage, float h)
    {
        m.RoundTower(0.33f, h, Palette.Stone, 0.15f);
        m.At(0, 0, h, () => m.Lathe([(0.33f, -0.04f), (0.41f, 0.02f), (0.41f, 0.07f), (0, 0.07f)], Palette.Stone, 24, true, 0.85f));
        // The inner At moves a window out to the wall and the outer one turns it about the tower's
        // axis. With a single At the window would turn on its own foot instead.
        for (int i = 0; i < 4; i++) m.At(0, 0, 0, () => m.At(0, 0.32f, h - 0.4f, () => m.Window(0.14f, 0.27f, Palette.Stone)), -100 + i * 45);
        if (stage < 4)
        {
            m.Cone(0.36f, h + 0.06f, 0.85f, Palette.RoofPurple, Palette.Gold);
            return;
        }
        // The great dome with a slit for its telescope and a golden sphere of the planets on top.
        m.Dome(0.4f, h + 0.07f, Palette.RoofPurple, Palette.Gold, 0.95f);
        m.Limb(new(0.1f, 0.06f, h + 0.25f), new(0.62f, 0.3f, h + 0.68f), 0.075f, 0.1f, Palette.Gold, 12, 0.6f);
        m.Ball(new(0.65f, 0.315f, h + 0.71f), new(0.07f), Palette.Magic, 10);
        m.At(0, 0, h + 0.86f, () =>
        {
            // Three equal rings, each tilted about 60 degrees further than the last, cross around
            // the ball. The profile repeats its first point to close the ring's section.
            for (int i = 0; i < 3; i++)
                m.With(Matrix4x4.CreateRotationX(i * 1.05f) * Matrix4x4.CreateRotationZ(i * 0.9f),
                    () => m.Lathe([(0.2f, -0.014f), (0.225f, -0.014f), (0.225f, 0.014f), (0.2f, 0.014f), (0.2f, -0.014f)], Palette.Gold, 24, false, 0.7f));
            m.Ball(default, new(0.07f), Palette.Magic, 12);
        });
    }

    /// <summary>
    /// The last argument scales the whole instrument, tripod included, about its foot at (x, y).
    /// </summary>
    private static void Telescope(Mesh m, float x, float y, float s) => m.At(x, y, 0, () =>
    {
        // A step of 2.1 radians is about 120 degrees, so three legs spread evenly and meet at
        // height 0.36 under the tube.
        for (int i = 0; i < 3; i++) m.Beam(new(0.16f * MathF.Cos(i * 2.1f), 0.16f * MathF.Sin(i * 2.1f), 0), new(0, 0, 0.36f), 0.03f, Palette.Wood);
        m.Limb(new(-0.2f, 0.05f, 0.28f), new(0.1f, -0.02f, 0.46f), 0.045f, 0.05f, Palette.Gold, 12);
        // This wider tube starts slightly before the gold one ends, at x 0.08 against 0.1, so no
        // gap shows at the joint.
        m.Limb(new(0.08f, -0.02f, 0.45f), new(0.26f, -0.06f, 0.56f), 0.06f, 0.065f, Palette.Iron, 12);
    }, 0, s);

    /// <summary>
    /// The large crystal starts at 0.33 while its pedestal ends at 0.3, so it hovers. From stage 3
    /// three splinters circle it, each 0.05 higher than the one before.
    /// </summary>
    private static void Crystal(Mesh m, int stage)
    {
        m.Lathe([(0.2f, 0), (0.2f, 0.08f), (0.11f, 0.12f), (0.1f, 0.26f), (0.16f, 0.3f), (0, 0.3f)], Palette.Stone, 8, false, 0.7f);
        m.Lathe([(0, 0.33f), (0.1f, 0.5f), (0.075f, 0.62f), (0, 0.82f)], Palette.Magic, 6, false);
        if (stage < 3) return;
        for (int i = 0; i < 3; i++)
            m.At(0.17f * MathF.Cos(i * 2.1f), 0.17f * MathF.Sin(i * 2.1f), 0.42f + i * 0.05f,
                () => m.Lathe([(0, 0), (0.035f, 0.06f), (0, 0.15f)], Palette.Magic, 5, false));
    }

    /// <summary>Slim round tower with a pointed hat, a window and, when high enough, a string course.</summary>
    private static void Turret(Mesh m, float x, float y, float r, float h, Material roof, bool flag = false) => m.At(x, y, 0, () =>
    {
        m.RoundTower(r, h, Palette.Stone, 0.14f);
        // The ledge reaches 1.18 r and the hat above it 1.2 r, so both scale with the tower and
        // the hat stays the wider. It is drawn at any height.
        m.Lathe([(r, h - 0.08f), (r * 1.18f, h - 0.02f), (r * 1.18f, h + 0.02f), (0, h + 0.02f)], Palette.Stone, 20, true, 0.8f);
        m.Cone(r * 1.2f, h, r * 2.9f, roof, Palette.Gold, 0.11f);
        // The windows start on the +y side and are turned back by 15 and 75 degrees, which leaves
        // both in the front quarter. They sink 0.01 into the curved wall to avoid a gap.
        foreach (int a in (ReadOnlySpan<int>)[-15, -75]) m.At(0, 0, 0, () => m.At(0, r - 0.01f, h * 0.55f, () => m.Window(0.1f, 0.2f, Palette.Stone)), a);
        if (flag) m.Flag(0, 0, h + r * 2.7f, 0.45f, 0.18f, Palette.ClothBlue);
    });

    /// <summary>
    /// Stage 1 is a thatched longhouse. Later stages are a columned hall on a stone base, with
    /// braziers at stage 2, statues from stage 3 and a dome at stage 4.
    /// </summary>
    private static void HallOfHeroes(Mesh m, int stage)
    {
        Material roof = Palette.RoofRed, st = Palette.Stone;
        m.Yard(2.2f, 2.2f);
        if (stage == 1)
        {
            // Longhouse of the first heroes.
            m.StoneBlock(-0.2f, -0.2f, 0, 1.35f, 0.95f, 0.16f, Palette.DarkStone, 0.14f);
            m.PlankBlock(-0.2f, -0.2f, 0.16f, 1.3f, 0.9f, 0.34f, Palette.Wood);
            m.Gable(-0.2f, -0.2f, 0.5f, 1.3f, 0.92f, 0.72f, Palette.Thatch, Palette.LightWood, Palette.Wood);
            m.OnFace(true, 0.46f, -0.2f, 0, () => m.Door(0.3f, 0.46f, Palette.Wood));
            Both(s => m.Limb(new(0.62f, -0.2f + s * 0.05f, 1.18f), new(0.74f, -0.2f + s * 0.2f, 1.42f), 0.035f, 0.01f, Palette.ClothCream, 8));
            // The action reads the loop's own i, so this relies on OnFace running it before i
            // moves on. The shields come out red, blue, red.
            for (int i = 0; i < 3; i++)
                m.OnFace(false, -0.6f + i * 0.36f, 0.27f, 0.34f, () => m.Shield(0.11f, i % 2 == 0 ? Palette.ClothRed : Palette.ClothBlue));
            m.Campfire(0.75f, 0.7f);
            return;
        }
        // Wall height is 0.78, 0.92 and 1.06 for stages 2 to 4. Columns, side windows, cornice,
        // roof, dome and flag all derive from it, so they rise together.
        float h = 0.5f + 0.14f * stage;
        m.StoneBlock(-0.1f, -0.1f, 0, 1.75f, 1.5f, 0.18f, st, 0.15f);
        m.Steps(0.98f, -0.1f, 0.8f, 3, st);
        // From here z = 0 is the top of the base, 0.18 above the yard.
        m.At(-0.1f, -0.1f, 0.18f, () =>
        {
            m.StoneBlock(-0.16f, 0, 0, 1.15f, 1.15f, h, st);
            // The columns stand at x 0.62 while the wall ends at 0.415, which leaves a porch. At y
            // -0.51, -0.17, 0.17 and 0.51 they keep the middle gap open for the door.
            for (int i = 0; i < 4; i++) m.Column(0.62f, -0.51f + i * 0.34f, 0, 0.075f, h, Palette.Plaster);
            m.OnFace(true, 0.42f, 0, 0, () => m.Door(0.34f, 0.55f, Palette.Gold));
            // Height h - 0.3 stretches the windows with the wall and keeps 0.14 of stone above
            // them.
            for (int i = 0; i < 3; i++) m.OnFace(false, -0.55f + i * 0.38f, 0.57f, 0.16f, () => m.Window(0.16f, h - 0.3f, st));
            m.Block(0, 0, h, 1.55f, 1.3f, 0.09f, st, 0.02f, 0.85f);
            m.Gable(0, 0, h + 0.09f, 1.45f, 1.25f, 0.52f, roof, Palette.Plaster, Palette.Gold, false, 0.07f);
            m.OnFace(true, 0.74f, 0, h + 0.2f, () => m.Shield(0.16f, Palette.ClothRed));
            if (stage >= 4)
            {
                m.At(-0.05f, 0, 0, () =>
                {
                    // The drum rises from the hall floor through the roof. The ridge is at h +
                    // 0.61, so the top 0.14 of the drum stands clear of it.
                    m.RoundTower(0.42f, h + 0.75f, Palette.Plaster, 0.2f);
                    m.Dome(0.46f, h + 0.75f, Palette.Gold, Palette.RoofRed, 0.9f);
                });
                for (int i = 0; i < 5; i++) m.At(-0.05f, 0, 0, () => m.At(0, 0.41f, h + 0.52f, () => m.Window(0.1f, 0.17f, st)), -110 + i * 36);
            }
        });
        if (stage >= 3) Both(s => m.At(0.95f, -0.1f + s * 0.78f, 0, () =>
        {
            m.Block(0, 0, 0, 0.32f, 0.32f, 0.26f, st, 0.03f, 0.7f);
            // Statues are silver at stage 3 and gold at stage 4.
            m.At(0, 0, 0.26f, () => m.Knight(stage >= 4 ? Palette.Gold : Palette.Silver, 0.62f));
        }));
        else Both(s => m.Brazier(1.0f, -0.1f + s * 0.62f, 0, 1.1f));
        // This is outside the raised frame, where the ridge lies at h + 0.79. The pole's foot at h
        // + 0.7 is therefore buried in the roof.
        m.Flag(-0.75f, -0.1f, h + 0.7f, 0.6f, 0.24f, Palette.ClothRed);
    }

    /// <summary>
    /// Stage 1 is a striped tent. Later stages are a gabled hall, which gains a timber storey and a
    /// clock tower at stage 3, then a turret and battlements at stage 4.
    /// </summary>
    private static void GuildHall(Mesh m, int stage)
    {
        Material roof = Palette.RoofBlue, st = Palette.Stone;
        m.Yard(2.2f, 2.1f, null, stage == 1 ? 0.5f : 1);
        if (stage == 1)
        {
            // A big pavilion with the banners of the founders.
            m.At(-0.2f, -0.2f, 0, () =>
            {
                // Each pass draws one 30-degree slice from wall to tip. The count must stay even,
                // or two slices of the same colour would meet where the circle closes.
                for (int i = 0; i < 12; i++)
                {
                    float a = i * MathF.Tau / 12, b = (i + 1) * MathF.Tau / 12;
                    var cloth = i % 2 == 0 ? Palette.ClothBlue : Palette.ClothCream;
                    Vector3 P(float t, float r, float z) => new(r * MathF.Cos(t), r * MathF.Sin(t), z);
                    m.Quad(P(a, 0.74f, 0), P(b, 0.74f, 0), P(b, 0.66f, 0.55f), P(a, 0.66f, 0.55f), cloth, 0.5f);
                    // The roof cloth begins at 0.5, below the wall's top edge at 0.55 and further
                    // out, so it overhangs and covers the seam.
                    m.Quad(P(a, 0.78f, 0.5f), P(b, 0.78f, 0.5f), P(b, 0.3f, 0.95f), P(a, 0.3f, 0.95f), cloth, 0.6f);
                    m.Flat(P(a, 0.3f, 0.95f), P(b, 0.3f, 0.95f), new(0, 0, 1.4f), cloth, 0.6f);
                }
                // A dark block stands in for the entrance; the cloth itself is not cut.
                m.OnFace(true, 0.71f, 0.1f, 0, () => m.Block(0, 0, 0, 0.3f, 0.06f, 0.46f, Palette.DarkGap, 0.01f));
                m.Flag(0, 0, 1.36f, 0.4f, 0.22f, Palette.ClothRed);
            });
            m.Flag(0.85f, -0.75f, 0, 1.1f, 0.3f, Palette.ClothGreen);
            m.Flag(-0.85f, 0.8f, 0, 1.0f, 0.3f, Palette.ClothPurple);
            RoundTable(m, 0.62f, 0.62f);
            return;
        }
        // Holds the height of the wall top: 0.5 at stage 2, 0.92 once the timber storey is added.
        // Roof, gable window, banners and chimney use it, so the storey must be added first.
        float z = 0.5f;
        m.StoneBlock(-0.25f, -0.25f, 0, 1.45f, 1.1f, z, st);
        if (stage >= 3) { m.TimberBlock(-0.25f, -0.25f, z, 1.52f, 1.16f, 0.42f, Palette.Plaster, Palette.Wood, 0.38f); z += 0.42f; }
        m.Gable(-0.25f, -0.25f, z, 1.52f, 1.16f, 0.74f, roof, Palette.Plaster, Palette.Wood);
        m.OnFace(true, 0.48f, -0.25f, 0, () => m.Door(0.42f, 0.5f));
        m.OnFace(true, 0.53f, -0.25f, z + 0.14f, () => m.Window(0.26f, 0.3f));
        for (int i = 0; i < 3; i++)
        {
            m.OnFace(false, -0.75f + i * 0.42f, 0.3f, 0.12f, () => m.Window(0.17f, 0.28f, st));
            // The upper storey juts out 0.03 past the stone, hence y 0.34 here against 0.3 below.
            // The banners step forward for the same reason.
            if (stage >= 3) m.OnFace(false, -0.75f + i * 0.42f, 0.34f, 0.58f, () => m.Window(0.15f, 0.22f));
        }
        Both(s => m.OnFace(true, 0.5f + (stage >= 3 ? 0.04f : 0), -0.25f + s * 0.42f, z - 0.02f,
            () => m.Banner(0.18f, 0.48f, s < 0 ? Palette.ClothRed : Palette.ClothGreen)));
        if (stage >= 3) m.At(0.52f, 0.5f, 0, () =>
        {
            float h = 0.95f + 0.2f * stage;
            m.StoneBlock(0, 0, 0, 0.56f, 0.56f, h, st);
            m.OnFace(true, 0.28f, 0, h - 0.44f, () => Clock(m));
            m.OnFace(false, 0, 0.28f, h - 0.44f, () => Clock(m));
            if (stage >= 4)
            {
                m.Battlement(0, 0, h, 0.56f, 0.56f, st, 0.12f);
                // The roof is narrower than the 0.56 tower so that it stands inside the
                // battlements. Stage 3 has no battlements and its roof covers the full width.
                m.Hip(0, 0, h + 0.16f, 0.46f, 0.46f, 0.75f, roof, 0.03f);
                m.Flag(0, 0, h + 0.85f, 0.45f, 0.2f, Palette.ClothBlue);
            }
            else m.Hip(0, 0, h, 0.56f, 0.56f, 0.6f, roof, 0.08f);
        });
        else RoundTable(m, 0.72f, 0.66f);
        if (stage >= 4) Turret(m, -0.95f, 0.42f, 0.24f, 1.25f, roof);
        m.Chimney(-0.7f, -0.5f, z + 0.3f, 0.55f, st);
    }

    /// <summary>
    /// The turn lays the dial against a wall: local z points outward and local -y points up. The
    /// long hand, offset to -y, therefore points upward and the short one sideways.
    /// </summary>
    private static void Clock(Mesh m) => m.With(Matrix4x4.CreateRotationX(-MathF.PI / 2), () =>
    {
        m.Lathe([(0.17f, 0), (0.17f, 0.05f), (0.135f, 0.05f)], Palette.Gold, 20, false, 0.7f);
        m.Cylinder(0.14f, 0.035f, Palette.ClothCream, 20, 0.8f);
        // The hands' undersides are at 0.0375, just above the dial's 0.035, so they are not
        // swallowed by it.
        m.Box(new(0, -0.04f, 0.045f), new(0.02f, 0.1f, 0.015f), Palette.DarkGap, 0.002f);
        m.Box(new(0.035f, 0, 0.045f), new(0.08f, 0.02f, 0.015f), Palette.DarkGap, 0.002f);
    });

    /// <summary>
    /// Six stools stand about 60 degrees apart. The cups start at 0.225, exactly the top of the
    /// board (0.19 + 0.035).
    /// </summary>
    private static void RoundTable(Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        m.Cylinder(0.06f, 0.2f, Palette.Wood, 8);
        m.At(0, 0, 0.19f, () => m.Cylinder(0.27f, 0.035f, Palette.LightWood, 18, 0.7f));
        for (int i = 0; i < 6; i++) m.At(0.38f * MathF.Cos(i * 1.05f), 0.38f * MathF.Sin(i * 1.05f), 0, () => m.Cylinder(0.07f, 0.12f, Palette.Wood, 8, 0.6f));
        for (int i = 0; i < 4; i++) m.At(0.14f * MathF.Cos(i * 1.6f), 0.14f * MathF.Sin(i * 1.6f), 0.225f, () => m.Cylinder(0.025f, 0.05f, Palette.Gold, 8));
    });
}
