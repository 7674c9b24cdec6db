/*
 * Assembles trading buildings and a cottage by adding simple solids to the Mesh passed in. The
 * stage picks the shape: stage 1 gets its own small layout, and tests such as stage >= 3 then add
 * or swap parts. At, With and OnFace draw their callback in a moved or turned frame, so
 * coordinates inside are local and nested offsets add up. Wall heights, roof bases and door planes
 * are separate numbers that have to agree. Tints and scatter draw on m.Rng, so the order of calls
 * affects the look.
 */
namespace Bake;

/// <summary>Where goods and coins are kept and change hands.</summary>
public static partial class Buildings
{
    private static void Storage(Mesh m, int stage)
    {
        Material roof = Palette.RoofBlue, st = Palette.Stone;
        m.Yard(2.1f, 1.9f, Palette.Soil);
        if (stage == 1)
        {
            m.PlankBlock(-0.2f, -0.2f, 0.12f, 1.05f, 0.8f, 0.45f, Palette.LightWood);
            foreach (int x in (ReadOnlySpan<int>)[-1, 1]) Both(y => m.Block(-0.2f + x * 0.45f, -0.2f + y * 0.33f, 0, 0.14f, 0.14f, 0.14f, st));
            m.Gable(-0.2f, -0.2f, 0.57f, 1.05f, 0.82f, 0.46f, Palette.Thatch, Palette.LightWood, Palette.Wood);
            m.OnFace(true, 0.32f, -0.2f, 0.1f, () => m.Door(0.36f, 0.42f, Palette.Wood));
        }
        else
        {
            // Stone walls rise with the stage: 0.60 at stage 2, 0.72 at 3 and 0.84 at 4.
            float h = 0.36f + 0.12f * stage;
            m.StoneBlock(-0.25f, -0.2f, 0, 1.3f, 1.1f, h, st);
            if (stage >= 3) m.TimberBlock(-0.25f, -0.2f, h, 1.36f, 1.16f, 0.4f, Palette.Plaster, Palette.Wood, 0.4f);
            // The roof starts at z. From stage 3 that has to include the 0.4 of timber storey
            // above the stone, so stage 3 gives 0.72 + 0.4 = 1.12; the hoist is measured from it
            // too.
            float z = stage >= 3 ? h + 0.4f : h;
            if (stage == 2) m.Hip(-0.25f, -0.2f, z, 1.3f, 1.1f, 0.62f, roof);
            else m.Gable(-0.25f, -0.2f, z, 1.36f, 1.16f, 0.66f, roof, Palette.Plaster, Palette.Wood);
            // The door's plane is the block's centre plus half its width, -0.25 + 1.3 / 2 = 0.4.
            // The windows below follow in the same way from -0.2 + 1.1 / 2 = 0.35, so resizing the
            // block means moving both.
            m.OnFace(true, 0.4f, -0.2f, 0, () => m.Door(0.46f, 0.5f, Palette.Wood));
            for (int i = 0; i < 3; i++) m.OnFace(false, -0.7f + i * 0.42f, 0.35f, 0.2f, () => m.Window(0.14f, 0.2f, st));
            if (stage >= 3) Hoist(m, 0.45f, -0.2f, z);
        }
        if (stage >= 4)
            for (int i = 0; i < 2; i++) m.At(0.62f - i * 0.66f, 0.66f + i * 0.03f, 0, () =>
            {
                m.Lathe([(0.3f, 0.12f), (0.31f, 0.85f)], Palette.LightWood, 20, true, 0.5f);
                // Fourteen staves at 25.7 degrees make 359.8, near enough a full circle. Each is
                // 0.11 wide on a pitch of about 0.137, which leaves narrow gaps with the body
                // showing behind.
                for (int k = 0; k < 14; k++)
                    m.At(0, 0, 0.12f, () => m.Box(new(0.305f, 0, 0.37f), new(0.03f, 0.11f, 0.74f), Palette.LightWood, 0.01f, m.Rng.Range(0.2f, 0.9f)),
                        k * 25.7f);
                // The hoop radius of 0.325 just clears the staves, whose outer faces lie at 0.305
                // + 0.03 / 2 = 0.32; a smaller hoop would sink into them.
                foreach (float z in (ReadOnlySpan<float>)[0.25f, 0.65f]) m.At(0, 0, z, () => m.Lathe([(0.325f, 0), (0.325f, 0.05f)], Palette.Iron, 20));
                m.Cylinder(0.33f, 0.13f, st, 20);
                m.Cone(0.34f, 0.85f, 0.5f, roof, Palette.Gold, 0.11f);
            });
        else
        {
            m.Crate(0.72f, 0.35f, 0.24f);
            m.Crate(0.72f, 0.62f, 0.2f, -8);
            // Raised by 0.24, the size of the first crate, so it rests on top of that one.
            m.Crate(0.73f, 0.4f, 0.17f, 30, 0.24f);
            m.Barrel(0.4f, 0.72f, 1.2f);
            m.Barrel(0.18f, 0.66f, 1.2f);
            m.Sack(-0.1f, 0.6f, 0.11f);
            m.Sack(-0.3f, 0.62f);
        }
        m.Crate(0.82f, -0.5f, 0.2f);
        m.Sack(0.86f, -0.2f, 0.1f);
    }

    /// <summary>Beam under the gable that lifts sacks to the loft.</summary>
    private static void Hoist(Mesh m, float x, float y, float z)
    {
        m.OnFace(true, x, y, z + 0.06f, () => m.Door(0.24f, 0.3f, Palette.Wood));
        m.Beam(new(x - 0.1f, y, z + 0.5f), new(x + 0.42f, y, z + 0.5f), 0.07f, Palette.LightWood, 0.7f);
        m.Beam(new(x + 0.36f, y, z + 0.5f), new(x + 0.36f, y, z - 0.1f), 0.016f, Palette.ClothCream);
        // Sack gets only a place and a size here, so At supplies the height. The x + 0.36 has to
        // match the rope above.
        m.At(0, 0, z - 0.28f, () => m.Sack(x + 0.36f, y, 0.1f));
    }

    private static void Bank(Mesh m, int stage)
    {
        Material roof = Palette.RoofBlue, st = Palette.Stone;
        m.Yard(2, 2);
        // Stage 1 returns early, so the podium, columns, coins and bushes further down belong to
        // stage 2 and up.
        if (stage == 1)
        {
            // A strongroom with an iron door.
            m.StoneBlock(-0.15f, -0.15f, 0, 1.0f, 0.9f, 0.62f, Palette.DarkStone, 0.2f);
            m.Hip(-0.15f, -0.15f, 0.62f, 1.0f, 0.9f, 0.5f, roof);
            m.OnFace(true, 0.36f, -0.15f, 0, () => IronDoor(m, 0.34f, 0.46f));
            m.OnFace(false, -0.2f, 0.31f, 0.26f, () => m.Bars());
            Chest(m, 0.72f, 0.45f);
            return;
        }
        float h = 0.52f + 0.1f * stage;
        m.StoneBlock(-0.05f, -0.05f, 0, 1.65f, 1.5f, 0.16f, st, 0.15f);
        m.Steps(0.95f, -0.05f, 0.85f, 3, Palette.Plaster, 0.05f);
        // Lifts the building by 0.16, the podium's height. Heights inside count from the podium's
        // top: at stage 4, h is 0.92 and the tower's h + 0.6 ends 1.68 above the yard.
        m.At(-0.05f, -0.05f, 0.16f, () =>
        {
            m.StoneBlock(-0.14f, -0.06f, 0, 1.2f, 1.1f, h, st, 0.2f);
            // These stand at x = 0.6, in front of the wall at -0.14 + 1.2 / 2 = 0.46 and under the
            // slab, which reaches x = 0.75.
            for (int i = 0; i < 4; i++) m.Column(0.6f, -0.53f + i * 0.33f, 0, 0.07f, h, Palette.Plaster);
            m.OnFace(true, 0.46f, -0.04f, 0, () => IronDoor(m, 0.34f, 0.5f));
            for (int i = 0; i < 3; i++) m.OnFace(false, -0.55f + i * 0.38f, 0.49f, 0.22f, () => m.Window(0.16f, 0.26f, st));
            m.Block(0, -0.04f, h, 1.5f, 1.28f, 0.1f, Palette.Plaster, 0.02f, 0.8f);
            if (stage == 2) m.Hip(0, -0.04f, h + 0.1f, 1.4f, 1.2f, 0.42f, roof, 0.04f);
            else m.Gable(0, -0.04f, h + 0.1f, 1.42f, 1.2f, 0.42f, roof, Palette.Plaster, Palette.Gold, false, 0.05f);
            if (stage == 3) m.OnFace(true, 0.74f, -0.04f, h + 0.24f, () => GreatCoin(m, 0.13f));
            if (stage >= 4)
            {
                // The tower starts at floor level and passes through the gable, which is still
                // drawn at this stage. Its wall ends at h + 0.6, above the roof's top at h + 0.52,
                // so the dome stands clear.
                m.At(-0.1f, -0.04f, 0, () => { m.RoundTower(0.4f, h + 0.6f, Palette.Plaster, 0.2f); m.Dome(0.44f, h + 0.6f, Palette.Gold, Palette.Gold); });
                // The coin faces local +y, so the inner At turns it by -90 degrees to look along
                // +x.
                m.At(0.58f, -0.04f, h + 0.6f, () => m.At(0, 0, 0, () => GreatCoin(m, 0.26f), -90));
            }
        });
        if (stage >= 3) { m.Coins(0.85f, 0.72f, 0.06f, 6); Chest(m, 0.55f, 0.84f); }
        if (stage >= 4)
            Both(s => m.At(1.0f, -0.05f + s * 0.62f, 0, () =>
            {
                m.Block(0, 0, 0, 0.22f, 0.22f, 0.3f, st, 0.03f, 0.7f);
                m.Ball(new(0, 0, 0.4f), new(0.11f), Palette.Gold, 14);
            }));
        m.Bush(-0.6f, 0.82f, 0.12f);
        m.Bush(-0.25f, 0.88f, 0.1f);
    }

    /// <summary>
    /// A lathe shape grows along z. The quarter turn about x lays that axis along +y, the outward
    /// direction inside an OnFace callback.
    /// </summary>
    private static void GreatCoin(Mesh m, float r) => m.With(Matrix4x4.CreateRotationX(-MathF.PI / 2), () =>
    {
        m.Lathe([(r, 0), (r, 0.06f), (r * 0.84f, 0.06f), (r * 0.8f, 0.04f), (0, 0.04f)], Palette.Gold, 24, false, 0.6f);
        // With five segments the raised middle comes out five-sided; it starts at 0.04, the height
        // of the sunken field inside the rim.
        m.Lathe([(r * 0.45f, 0.04f), (r * 0.2f, 0.07f), (0, 0.08f)], Palette.Gold, 5, false, 0.9f);
    });

    private static void IronDoor(Mesh m, float w, float h)
    {
        m.Block(0, 0.03f, 0, w + 0.12f, 0.07f, h + 0.06f, Palette.Stone, 0.02f, 0.8f);
        m.Block(0, 0.06f, 0, w, 0.05f, h, Palette.Iron, 0.015f, 0.35f);
        Both(s => { for (int i = 0; i < 4; i++) m.Ball(new(s * w * 0.4f, 0.09f, h * (0.14f + i * 0.24f)), new(0.02f), Palette.Gold, 6); });
        // The front of the iron slab is at 0.06 + 0.05 / 2 = 0.085. The ring's profile can stay
        // open at the back because that side lies on the slab.
        m.At(0, 0.085f, h * 0.5f, () => m.With(Matrix4x4.CreateRotationX(-MathF.PI / 2),
            () => m.Lathe([(0.085f, 0), (0.085f, 0.03f), (0.06f, 0.03f), (0.06f, 0)], Palette.Gold, 14, false, 0.7f)));
    }

    private static void Chest(Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        m.PlankBlock(0, 0, 0, 0.34f, 0.22f, 0.15f, Palette.Wood, 0.06f);
        m.Block(0, 0, 0.13f, 0.28f, 0.17f, 0.05f, Palette.Gold, 0.02f, 0.8f);
        for (int i = 0; i < 9; i++) m.Ball(new(m.Rng.Jitter(0.12f), m.Rng.Jitter(0.07f), 0.19f), new(0.035f, 0.035f, 0.02f), Palette.Gold, 8, m.Rng.Next());
        // System.Numerics applies the left matrix first: the lid tilts 0.9 radians about its own
        // centre and then moves into place. Swapping the factors would turn the offset as well.
        m.With(Matrix4x4.CreateRotationX(0.9f) * Matrix4x4.CreateTranslation(0, -0.16f, 0.2f),
            () => m.Box(default, new(0.35f, 0.2f, 0.07f), Palette.Wood, 0.03f, 0.7f));
        Both(s => m.Block(s * 0.11f, 0, 0, 0.04f, 0.245f, 0.16f, Palette.Iron, 0.008f));
    }, 20);

    /// <summary>Half-timbered cottage, also used as scenery.</summary>
    public static void House(Mesh m, int kind)
    {
        // Roof and gable flag follow separate remainders, so the looks repeat after six kinds: of
        // 0 to 5, kinds 2 and 5 are thatched, and 0, 2 and 4 pass true to Gable.
        var roof = kind % 3 == 2 ? Palette.Thatch : Palette.RoofRed;
        m.StoneBlock(0, 0, 0, 0.8f, 0.72f, 0.14f, Palette.Stone, 0.13f);
        m.TimberBlock(0, 0, 0.14f, 0.76f, 0.68f, 0.42f, Palette.Plaster, Palette.Wood, 0.34f);
        m.Gable(0, 0, 0.56f, 0.78f, 0.7f, 0.5f, roof, Palette.Plaster, Palette.Wood, kind % 2 == 0);
        m.OnFace(true, 0.39f, 0.12f, 0, () => m.Door(0.22f, 0.42f, Palette.Wood));
        m.OnFace(false, 0, 0.35f, 0.26f, () => m.Window(0.16f, 0.2f, null, true));
        m.Chimney(-0.22f, 0.12f, 0.72f, 0.42f, Palette.Stone);
    }

    private static void Market(Mesh m, int stage)
    {
        m.Yard(2.2f, 2.2f);
        void Stand(float x, float y, Material cloth, float turn) => m.At(x, y, 0, () => m.Stall(cloth), turn);
        Stand(0.6f, 0.45f, Palette.ClothRed, -90);
        Stand(-0.4f, 0.75f, Palette.ClothBlue, 0);
        if (stage == 1)
        {
            m.At(-0.35f, -0.45f, 0, () => m.Cart(() =>
            {
                for (int i = 0; i < 9; i++) m.Ball(new(m.Rng.Jitter(0.17f), m.Rng.Jitter(0.09f), 0.02f), new(0.06f), Palette.Autumn, 8, m.Rng.Next());
            }), 30, 1.3f);
            m.Tree(-0.85f, -0.75f, 0.9f);
        }
        // The cottage stands only at stages 2 and 3; from stage 4 the hall takes its corner.
        if (stage is 2 or 3) m.At(-0.45f, -0.45f, 0, () => House(m, 1), 0, stage == 2 ? 1.2f : 1.35f);
        if (stage >= 3) Stand(0.72f, -0.55f, Palette.ClothGreen, -90);
        if (stage >= 4)
        {
            // Covered hall: goods below, the merchants' room above.
            m.At(-0.4f, -0.45f, 0, () =>
            {
                // One counter serves two rows, four columns along the +x side and four along the
                // +y side; the last of each meet near the corner at (0.55, 0.5).
                for (int i = 0; i < 4; i++)
                {
                    m.Column(0.55f, -0.48f + i * 0.32f, 0, 0.06f, 0.6f, Palette.Stone);
                    m.Column(-0.5f + i * 0.35f, 0.5f, 0, 0.06f, 0.6f, Palette.Stone);
                }
                m.Block(-0.05f, -0.05f, 0, 0.95f, 0.85f, 0.6f, Palette.Plaster, 0.02f, 0.3f);
                m.TimberBlock(0, 0, 0.6f, 1.25f, 1.12f, 0.42f, Palette.Plaster, Palette.Wood, 0.36f);
                for (int i = 0; i < 3; i++)
                {
                    m.OnFace(false, -0.4f + i * 0.4f, 0.57f, 0.7f, () => m.Window(0.15f, 0.2f));
                    m.OnFace(true, 0.64f, -0.36f + i * 0.36f, 0.7f, () => m.Window(0.15f, 0.2f));
                }
                m.Hip(0, 0, 1.02f, 1.25f, 1.12f, 0.62f, Palette.RoofRed);
                // Starts at 1.45, below the hip's peak at 1.02 + 0.62 = 1.64, so the turret grows
                // out of the roof without a gap.
                m.At(0, 0, 1.45f, () =>
                {
                    m.Block(0, 0, 0, 0.3f, 0.3f, 0.3f, Palette.Plaster);
                    m.Hip(0, 0, 0.3f, 0.3f, 0.3f, 0.42f, Palette.RoofBlue, 0.07f);
                });
                m.Flag(0, 0, 2.1f, 0.4f, 0.18f, Palette.ClothBlue);
            });
        }
        m.Crate(0.1f, 0.9f);
        m.Crate(0.13f, 0.88f, 0.14f, 30, 0.2f);
        m.Barrel(0.98f, 1.0f);
        m.Sack(0.24f, 0.5f);
    }
}
