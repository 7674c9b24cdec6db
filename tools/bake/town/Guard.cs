/*
 * Draws the barrack, watchtower, prison and labour camp into a given mesh. The All table leads to
 * each with a stage from 1 to 4. The first three draw a simple stage 1 and leave early, while the
 * labour camp swaps and adds parts by stage tests. Heights are summed from the ground up, so a
 * change to a lower part must be carried to what stands on it. The small helpers draw the towers
 * and props, with slits and barred windows turned toward the +x and +y sides.
 */
namespace Bake;

/// <summary>Soldiers, watchmen and those they keep.</summary>
public static partial class Buildings
{
    private static void Barrack(Mesh m, int stage)
    {
        Material roof = Palette.RoofRed, st = Palette.Stone;
        m.Yard(2.3f, 2.3f, Palette.Soil);
        for (int i = 0; i < 2; i++) m.At(0.35f + i * 0.42f, 0.72f - i * 0.1f, 0, m.Target, -50);
        m.At(-0.55f, 0.68f, 0, m.SpearRack);
        m.Fence(new(1.1f, 1.1f), new(1.1f, 0.4f));
        m.Fence(new(-0.9f, 1.1f), new(0.6f, 1.1f));
        if (stage == 1)
        {
            // A camp first.
            m.At(-0.1f, -0.62f, 0, () => m.Tent(0.95f, 0.72f, 0.7f, Palette.ClothRed));
            m.At(-0.5f, 0.12f, 0, () => m.Tent(0.8f, 0.62f, 0.6f, Palette.ClothCream));
            m.Campfire(0.45f, 0.12f);
            m.Flag(0.85f, -0.85f, 0, 1.15f, 0.3f, Palette.ClothRed);
            return;
        }
        m.StoneBlock(-0.3f, -0.35f, 0, 1.35f, 0.95f, 0.55f, st);
        // Height reached so far: 0.55 on stone alone, 0.97 once stage 3 adds the timbered storey.
        // Roof and chimney start from it, so they must come after that storey.
        float z = 0.55f;
        if (stage >= 3) { m.TimberBlock(-0.3f, -0.35f, z, 1.42f, 1.02f, 0.42f, Palette.Plaster, Palette.Wood, 0.36f); z += 0.42f; }
        m.Gable(-0.3f, -0.35f, z, 1.42f, 1.02f, 0.62f, roof, Palette.Plaster, Palette.Wood);
        m.OnFace(true, 0.39f, -0.35f, 0, () => m.Door(0.34f, 0.48f));
        if (stage >= 3) m.OnFace(true, 0.43f, -0.35f, 0.62f, () => m.Window(0.18f, 0.25f));
        foreach (float u in (ReadOnlySpan<float>)[-0.7f, -0.2f]) m.OnFace(false, u, 0.14f, 0.15f, () => m.Window(0.15f, 0.25f, st));
        // The shields hang 0.27 to either side of the door, which is centred at y -0.35.
        foreach (float u in (ReadOnlySpan<float>)[-0.62f, -0.08f]) m.OnFace(true, 0.4f, u, 0.36f, () => m.Shield(0.11f, Palette.ClothRed));
        m.Chimney(-0.75f, -0.1f, z + 0.1f, 0.62f, st);
        SoldiersTower(m, 0.52f, -0.78f, 0.8f + 0.22f * stage, stage >= 4);
        if (stage >= 4) SoldiersTower(m, -0.98f, 0.3f, 1.3f, true);
        m.Crate(0.85f, -0.1f);
        m.Barrel(0.95f, 0.2f);
    }

    private static void SoldiersTower(Mesh m, float x, float y, float h, bool hat) => m.At(x, y, 0, () =>
    {
        m.RoundTower(0.28f, h, Palette.Stone);
        m.RoundBattlement(0.28f, h, Palette.Stone, 0.12f, !hat);
        if (hat) m.Cone(0.33f, h + 0.1f, 0.75f, Palette.RoofRed, Palette.Gold);
        // With a cone, whose tip is at h + 0.85, the pole starts 0.1 inside it; without one it
        // starts on the tower's top.
        m.Flag(0, 0, h + (hat ? 0.75f : 0), 0.55f, 0.22f, Palette.ClothRed);
        foreach (int a in (ReadOnlySpan<int>)[-60, -10]) m.At(0, 0, 0, () => m.At(0, 0.27f, h * 0.55f, () => m.Slit()), a);
    });

    private static void WatchTower(Mesh m, int stage)
    {
        Material st = Palette.Stone;
        m.Yard(1.5f, 1.5f);
        // Height of the lookout's floor, from which everything above is measured: 1.35 on stilts
        // in stage 1, 2.25 in stage 4.
        float h = 1.05f + stage * 0.3f;
        if (stage == 1)
        {
            // Lookout on stilts.
            foreach (int x in (ReadOnlySpan<int>)[-1, 1])
                Both(y => m.Beam(new(x * 0.36f, y * 0.36f, 0), new(x * 0.28f, y * 0.28f, h), 0.08f, Palette.Wood, 0.6f));
            for (int i = 0; i < 3; i++)
            {
                // The posts lean inward from 0.36 at the ground to 0.28 at the floor, so q shrinks
                // with each pair of braces to keep their ends on the posts. The third pair climbs
                // from 0.96 to 1.30 and stays below the floor at 1.35.
                float z = 0.2f + i * 0.38f, q = 0.35f - i * 0.025f;
                m.Beam(new(q, -q, z), new(q, q, z + 0.34f), 0.045f, Palette.LightWood, 0.6f);
                m.Beam(new(-q, q, z), new(q, q, z + 0.34f), 0.045f, Palette.LightWood, 0.5f);
            }
            m.Block(0, 0, h, 0.82f, 0.82f, 0.06f, Palette.LightWood);
            m.PlankBlock(0, 0, h + 0.06f, 0.76f, 0.76f, 0.22f, Palette.Wood, 0.1f);
            foreach (int x in (ReadOnlySpan<int>)[-1, 1])
                Both(y => m.Beam(new(x * 0.34f, y * 0.34f, h), new(x * 0.34f, y * 0.34f, h + 0.55f), 0.05f, Palette.Wood));
            m.Hip(0, 0, h + 0.52f, 0.74f, 0.74f, 0.4f, Palette.Thatch, 0.1f);
            Ladder(m, 0.42f, 0.1f, h);
            return;
        }
        m.StoneBlock(0, 0, 0, 0.84f, 0.84f, 0.25f, Palette.DarkStone);
        // h counts from the ground, so the plinth's 0.25 comes off here and the shaft ends exactly
        // at h, where the timbered storey begins.
        m.StoneBlock(0, 0, 0.25f, 0.68f, 0.68f, h - 0.25f, st);
        m.OnFace(true, 0.35f, 0, 0, () => m.Door(0.26f, 0.5f));
        m.OnFace(false, 0, 0.35f, h * 0.5f, () => m.Slit());
        m.OnFace(true, 0.35f, 0.05f, h * 0.62f, () => m.Slit());
        for (int i = -1; i <= 1; i++)
        {
            // Brackets lead from inside the shaft, whose wall is at 0.34, out to the rim of the
            // wider storey at 0.45.
            m.Beam(new(0.32f, i * 0.3f, h - 0.2f), new(0.46f, i * 0.3f, h), 0.05f, Palette.Wood);
            m.Beam(new(i * 0.3f, 0.32f, h - 0.2f), new(i * 0.3f, 0.46f, h), 0.05f, Palette.Wood);
        }
        m.TimberBlock(0, 0, h, 0.9f, 0.9f, 0.4f, Palette.Plaster, Palette.Wood, 0.3f);
        m.OnFace(true, 0.46f, 0, h + 0.1f, () => m.Window(0.2f, 0.2f));
        m.OnFace(false, 0, 0.46f, h + 0.1f, () => m.Window(0.2f, 0.2f));
        if (stage == 2) { m.Hip(0, 0, h + 0.4f, 0.9f, 0.9f, 0.62f, Palette.RoofRed, 0.1f); m.Flag(0, 0, h + 0.98f, 0.4f, 0.18f, Palette.ClothBlue); }
        else
        {
            // An open gallery with a beacon that the whole valley sees.
            m.Battlement(0, 0, h + 0.4f, 0.9f, 0.9f, st, 0.13f);
            m.Brazier(0, 0, h + 0.45f, stage >= 4 ? 1.5f : 1.15f);
            if (stage >= 4)
            {
                foreach (int x in (ReadOnlySpan<int>)[-1, 1])
                    Both(y => m.Beam(new(x * 0.38f, y * 0.38f, h + 0.5f), new(x * 0.38f, y * 0.38f, h + 1.3f), 0.06f, Palette.Wood, 0.7f));
                // The roof starts just below the post tops at h + 1.3, and the flag just below the
                // roof's tip at h + 1.88, which hides both joints.
                m.Hip(0, 0, h + 1.28f, 0.78f, 0.78f, 0.6f, Palette.RoofRed, 0.1f);
                m.Flag(0, 0, h + 1.85f, 0.45f, 0.2f, Palette.ClothBlue);
            }
        }
        if (stage >= 3) Turret(m, -0.62f, 0.5f, 0.22f, 0.7f + 0.2f * stage, Palette.RoofRed);
        m.Barrel(0.66f, 0.45f);
        m.Crate(0.68f, -0.42f);
    }

    private static void Ladder(Mesh m, float x, float y, float h)
    {
        Both(s => m.Beam(new(x + 0.22f, y + s * 0.08f, 0), new(x, y + s * 0.08f, h), 0.03f, Palette.LightWood, 0.8f));
        // Each rung moves out by 0.22 * (1 - z / h) to stay on the leaning rails: with h = 1.35
        // the first, at z 0.1, lies about 0.204 beyond x. At h of 0.1 or less the loop does not
        // start, so there is no division by zero.
        for (float z = 0.1f; z < h; z += 0.13f)
            m.Beam(new(x + 0.22f * (1 - z / h), y - 0.09f, z), new(x + 0.22f * (1 - z / h), y + 0.09f, z), 0.025f, Palette.LightWood, 0.6f);
    }

    private static void Prison(Mesh m, int stage)
    {
        Material dark = Palette.DarkStone;
        m.Yard(2.1f, 2.1f, dark);
        if (stage == 1)
        {
            Cage(m, 0.45f, 0.35f, 0.62f);
            m.PlankBlock(-0.45f, -0.45f, 0, 0.85f, 0.75f, 0.5f, Palette.Wood);
            m.Gable(-0.45f, -0.45f, 0.5f, 0.88f, 0.78f, 0.36f, Palette.Thatch, Palette.Wood, Palette.Wood);
            m.OnFace(true, -0.02f, -0.45f, 0, () => m.Door(0.26f, 0.42f, Palette.Wood));
            Stocks(m, -0.5f, 0.65f);
            return;
        }
        // Gives 0.90, 1.14 and 1.38 for stages 2 to 4. The upper row of bars starts at 0.72 and
        // needs the height of stage 3, hence its test below.
        float h = 0.42f + 0.24f * stage;
        m.StoneBlock(-0.15f, -0.15f, 0, 1.35f, 1.25f, h, dark, 0.2f);
        m.Battlement(-0.15f, -0.15f, h, 1.35f, 1.25f, dark, 0.15f);
        m.OnFace(true, 0.54f, -0.15f, 0, () => IronDoor(m, 0.4f, 0.56f));
        Both(s => m.OnFace(true, 0.53f, -0.15f + s * 0.42f, 0.34f, () => m.Bars()));
        for (int i = 0; i < 3; i++) m.OnFace(false, -0.6f + i * 0.42f, 0.48f, 0.26f, () => m.Bars());
        if (stage >= 3) for (int i = 0; i < 3; i++) m.OnFace(false, -0.6f + i * 0.42f, 0.48f, 0.72f, () => m.Bars());
        if (stage >= 3) m.At(-0.68f, -0.68f, 0, () => Keep(m, h + 0.55f, stage >= 4));
        // The two front towers, 0.35 lower than the one at the back corner, replace the cage,
        // which the else keeps for stages 2 and 3.
        if (stage >= 4) { m.At(0.5f, -0.85f, 0, () => Keep(m, h + 0.2f, true)); m.At(-0.85f, 0.5f, 0, () => Keep(m, h + 0.2f, true)); }
        else Cage(m, 0.85f, 0.62f, 0.5f);
        Stocks(m, -0.35f, 0.85f);
    }

    private static void Keep(Mesh m, float h, bool hat)
    {
        m.RoundTower(0.32f, h, Palette.DarkStone, 0.19f);
        m.RoundBattlement(0.32f, h, Palette.DarkStone, 0.13f, !hat);
        if (hat) m.Cone(0.36f, h + 0.1f, 0.72f, Palette.RoofPurple, Palette.Iron);
        foreach (int a in (ReadOnlySpan<int>)[-15, -75]) m.At(0, 0, 0, () => m.At(0, 0.32f, h * 0.62f, () => m.Bars(0.12f, 0.16f)), a);
    }

    private static void Cage(Mesh m, float x, float y, float s) => m.At(x, y, 0, () =>
    {
        m.Block(0, 0, 0, s, s, 0.06f, Palette.Wood);
        for (int i = 0; i < 6; i++)
        {
            // Six bars from corner to corner, set in by 0.03: s = 0.62 puts them from -0.28 to
            // 0.28, 0.112 apart. Both then repeats each bar on the opposite side.
            float u = -s / 2 + 0.03f + i * (s - 0.06f) / 5;
            Both(q =>
            {
                m.Beam(new(u, q * (s / 2 - 0.03f), 0), new(u, q * (s / 2 - 0.03f), s), 0.028f, Palette.Iron);
                m.Beam(new(q * (s / 2 - 0.03f), u, 0), new(q * (s / 2 - 0.03f), u, s), 0.028f, Palette.Iron);
            });
        }
        m.Block(0, 0, s, s + 0.06f, s + 0.06f, 0.06f, Palette.Wood, 0.02f, 0.8f);
    }, 8);

    private static void Stocks(Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        Both(s => m.Beam(new(s * 0.22f, 0, 0), new(s * 0.22f, 0, 0.4f), 0.06f, Palette.Wood, 0.7f));
        m.Block(0, 0, 0.2f, 0.46f, 0.05f, 0.16f, Palette.LightWood, 0.01f, 0.6f);
        // The middle hole is larger, 0.042 against 0.025. The dark balls are flattened and centred
        // on the plank's front face at y 0.025, so they read as openings.
        for (int i = -1; i <= 1; i++)
            m.Ball(new(i * 0.12f, 0.025f, 0.28f), new(i == 0 ? 0.042f : 0.025f, 0.012f, i == 0 ? 0.042f : 0.025f), Palette.DarkGap, 10);
    }, -12);

    private static void LabourCamp(Mesh m, int stage)
    {
        m.Yard(2.2f, 2.2f, Palette.Soil, 0.6f);
        m.At(-0.45f, -0.5f, 0, () =>
        {
            if (stage <= 2) m.Tent(1.0f, 0.8f, 0.72f, Palette.ClothCream);
            else
            {
                m.PlankBlock(0, 0, 0, 1.2f, 0.85f, 0.52f, Palette.LightWood);
                float z = 0.52f;
                // The second storey lifts z from 0.52 to 0.94, which carries roof and chimney up
                // with it.
                if (stage >= 4) { m.PlankBlock(0, 0, z, 1.26f, 0.9f, 0.42f, Palette.Wood); z += 0.42f; }
                m.Gable(0, 0, z, 1.26f, 0.9f, 0.46f, stage >= 4 ? Palette.RoofRed : Palette.Thatch, Palette.LightWood, Palette.Wood);
                m.OnFace(true, 0.61f, 0, 0, () => m.Door(0.34f, 0.46f, Palette.Wood));
                Both(s => m.OnFace(false, s * 0.3f, 0.44f, 0.24f, () => m.Window(0.16f, 0.18f)));
                m.Chimney(-0.4f, 0.12f, z + 0.1f, 0.5f, Palette.Stone);
            }
        });
        if (stage >= 2) m.At(-0.6f, 0.45f, 0, () => m.Tent(0.72f, 0.6f, 0.55f, Palette.ClothGreen), 10);
        m.Campfire(0.62f, -0.35f);
        // The cart takes its load as a lambda, so the boulders are placed relative to the cart and
        // turn with it.
        m.At(0.55f, 0.65f, 0, () => m.Cart(() =>
        {
            for (int i = 0; i < 8; i++) m.Boulder(new(m.Rng.Jitter(0.16f), m.Rng.Jitter(0.08f), 0.03f), new(0.075f), Palette.Rock, 7);
        }), -25);
        // The crane also takes its load as a lambda. The stone starts at -0.14 and is 0.15 high,
        // so it hangs below the load's origin and just touches past it.
        if (stage >= 3) m.At(0.1f, 0.7f, 0, () => m.Crane(1.35f + 0.15f * stage, () => m.Block(0, 0, -0.14f, 0.24f, 0.2f, 0.15f, Palette.Stone)), 15);
        else Tools(m, 0.05f, 0.85f);
        // Closes only the -y and -x sides, so the camp stays open toward the front.
        if (stage >= 2) { m.Palisade(new(-1.05f, -1.0f), new(0.55f, -1.0f), 0.5f); m.Palisade(new(-1.05f, -1.0f), new(-1.05f, 0.9f), 0.5f); }
        if (stage >= 4)
        {
            m.Palisade(new(1.02f, -1.0f), new(1.02f, -0.1f), 0.55f);
            m.At(0.95f, -0.95f, 0, () =>
            {
                Both(s => m.Beam(new(s * 0.13f, 0, 0), new(s * 0.1f, 0, 1.25f), 0.06f, Palette.Wood));
                m.PlankBlock(0, 0, 0.95f, 0.5f, 0.46f, 0.26f, Palette.Wood);
                m.Hip(0, 0, 1.42f, 0.5f, 0.46f, 0.3f, Palette.Thatch, 0.06f);
            });
        }
    }

    private static void Tools(Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        m.Boulder(new(0, 0, 0.1f), new(0.2f, 0.17f, 0.17f), Palette.Rock, 9);
        m.Beam(new(0.22f, 0.1f, 0), new(0.04f, 0.05f, 0.42f), 0.028f, Palette.Wood, 0.8f);
        // The two iron limbs meet just above the handle's end and taper from 0.024 to 0.008 at the
        // tips. Handle and limbs share that point, so move all three together.
        m.Limb(new(-0.1f, -0.02f, 0.36f), new(0.04f, 0.05f, 0.43f), 0.008f, 0.024f, Palette.Iron, 6);
        m.Limb(new(0.04f, 0.05f, 0.43f), new(0.18f, 0.12f, 0.38f), 0.024f, 0.008f, Palette.Iron, 6);
    });
}
