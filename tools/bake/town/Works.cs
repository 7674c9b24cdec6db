/*
 * Builds the farm and the lumber mill, stage by stage, from solids added to the given Mesh. Each
 * first fixes its width and roof height from the stage, then hangs walls, roof, door and windows
 * on those values, and last sets out the yard. Props such as the haystack, windmill, cow, log pile
 * and saw table are drawn around their own origin and placed by At, which can also turn and scale
 * them. The windmill is public and can be drawn without a farm.
 */
namespace Bake;

/// <summary>Fields and timber outside the walls.</summary>
public static partial class Buildings
{
    private static void Farm(Mesh m, int stage)
    {
        m.WheatField(0.55f, 0.62f, 0.95f, 0.75f);
        if (stage > 1) m.WheatField(-0.55f, 0.66f, 0.85f, 0.65f, 0.13f);
        m.Fence(new(1.1f, 1.1f), new(1.1f, 0.1f));
        m.Fence(new(-1.05f, 1.1f), new(1.1f, 1.1f));
        // The house widens about its centre x, so its front moves: face is 0.105 at stage 1 and
        // 0.255 at stage 4. Door and upper window use face to stay on the wall. The roof base z is
        // the sum of the wall parts, 0.1 + 0.4 for planks or 0.16 + 0.5 for timber.
        float w = 0.95f + 0.1f * stage, x = -0.42f, y = -0.4f, z = stage == 1 ? 0.5f : 0.66f, face = x + w / 2;
        m.StoneBlock(x, y, 0, w, 0.86f, 0.16f, Palette.DarkStone, 0.14f);
        if (stage == 1) m.PlankBlock(x, y, 0.1f, w - 0.04f, 0.82f, 0.4f, Palette.LightWood);
        else m.TimberBlock(x, y, 0.16f, w - 0.04f, 0.82f, 0.5f, Palette.Plaster, Palette.Wood);
        m.Gable(x, y, z, w, 0.84f, 0.62f, stage == 1 ? Palette.Thatch : Palette.RoofRed, stage == 1 ? Palette.LightWood : Palette.Plaster, Palette.Wood);
        m.OnFace(true, face, y, 0, () => m.Door(0.4f, 0.46f, Palette.Wood));
        if (stage > 1) m.OnFace(true, face + 0.02f, y, z + 0.16f, () => m.Window(0.15f, 0.2f));
        m.OnFace(false, -0.55f, 0.03f, 0.2f, () => m.Window(0.18f, 0.22f, null, true));
        // Stage 2 only, since the windmill takes over this corner from stage 3.
        if (stage == 2) Haystack(m, 0.68f, -0.62f, 1.1f);
        if (stage >= 3) m.At(0.72f, -0.72f, 0, () => Windmill(m), -35, stage == 3 ? 1 : 1.35f);
        if (stage >= 4)
        {
            m.At(-0.98f, 0.3f, 0, () =>
            {
                m.RoundTower(0.28f, 1.15f, Palette.Stone, 0.14f);
                m.Cone(0.32f, 1.15f, 0.6f, Palette.RoofRed, Palette.Gold, 0.11f);
                // The inner At puts the window on the tower's +y side, and the outer one then
                // swings it 45 degrees round the axis towards +x.
                m.At(0, 0, 0, () => m.At(0, 0.27f, 0.7f, () => m.Window(0.12f, 0.18f)), -45);
            });
            Cow(m, 0.3f, 0.02f);
        }
        m.Sack(0.22f, -0.05f);
        m.Sack(0.36f, 0.1f, 0.085f);
        // One bale per stage, up to three. The quarter turn about x lays each cylinder down, and
        // the lift of 0.09 equals its radius, so it rests on the ground.
        for (int i = 0; i < Math.Min(3, stage); i++)
            m.At(-0.15f + i * 0.21f, 0.18f, 0.09f, () =>
                m.With(Matrix4x4.CreateRotationX(MathF.PI / 2), () => m.Cylinder(0.09f, 0.15f, Palette.Thatch, 12, 0.6f)), 20);
        m.Tuft(1.2f, 0.9f);
        m.Bush(-1.1f, 0.1f, 0.14f);
    }

    private static void Haystack(Mesh m, float x, float y, float s) => m.At(x, y, 0, () =>
    {
        m.Lathe([(0.2f, 0), (0.27f, 0.12f), (0.25f, 0.28f), (0.1f, 0.48f), (0, 0.55f)], Palette.Thatch, 16, true, 0.45f);
        for (int i = 0; i < 60; i++)
        {
            // Steps of 2.4 radians, close to the golden angle, keep straws from lining up as they
            // climb. The ring is 0.25 wide up to z = 0.28 and then narrows: i = 40 gives z = 0.32
            // and r = 0.217. The last straw has z = 0.4625, short of the 0.58 where r would reach
            // zero.
            float a = i * 2.4f, z = 0.02f + i * 0.0075f, r = z < 0.28f ? 0.25f : 0.25f * (1 - (z - 0.28f) / 0.3f);
            // Each straw slopes outwards and down. The first ends at z = 0, so none goes below the
            // ground.
            m.Beam(new(r * MathF.Cos(a), r * MathF.Sin(a), z + 0.08f), new((r + 0.045f) * MathF.Cos(a + 0.1f), (r + 0.045f) * MathF.Sin(a + 0.1f), z - 0.02f),
                0.018f, Palette.Thatch, m.Rng.Next());
        }
        m.Beam(new(0, 0, 0.4f), new(0, 0, 0.68f), 0.025f, Palette.Wood);
    }, 0, s);

    public static void Windmill(Mesh m)
    {
        m.Lathe([(0.3f, 0), (0.2f, 1.0f), (0, 1)], Palette.Plaster, 18);
        m.RoundTower(0.31f, 0.3f, Palette.Stone, 0.1f);
        m.Cone(0.25f, 1.0f, 0.42f, Palette.RoofRed, Palette.Gold, 0.1f);
        m.At(0, 0.24f, 0.4f, () => m.Window(0.12f, 0.2f));
        // The origin moves to the hub, just outside the tower wall, so that the sails can turn
        // about the local y axis.
        m.At(0, 0.235f, 0.98f, () =>
        {
            m.Beam(new(0, -0.1f, 0), new(0, 0.12f, 0), 0.07f, Palette.Wood);
            for (int i = 0; i < 4; i++)
                m.With(Matrix4x4.CreateRotationY(0.4f + i * MathF.PI / 2), () =>
                {
                    m.Beam(new(0, 0.1f, 0), new(0, 0.1f, 0.66f), 0.03f, Palette.Wood, 0.6f);
                    m.Box(new(0.075f, 0.1f, 0.4f), new(0.13f, 0.015f, 0.46f), Palette.ClothCream, 0.004f, 0.7f);
                    // The laths' backs and the cloth's front meet at y = 0.1075, so the laths lie
                    // on the sail.
                    for (int j = 0; j < 4; j++) m.Box(new(0.07f, 0.115f, 0.2f + j * 0.14f), new(0.15f, 0.015f, 0.02f), Palette.Wood, 0.002f);
                });
        });
    }

    private static void Cow(Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        m.Ball(new(0, 0, 0.17f), new(0.17f, 0.095f, 0.09f), Palette.ClothCream, 14, 0.8f);
        m.Ball(new(0.05f, 0.05f, 0.19f), new(0.07f, 0.055f, 0.065f), Palette.Leather, 10);
        m.Ball(new(-0.09f, 0.04f, 0.2f), new(0.06f, 0.055f, 0.055f), Palette.Leather, 10);
        m.Ball(new(0.2f, 0, 0.23f), new(0.07f, 0.05f, 0.05f), Palette.ClothCream, 10, 0.8f);
        m.Ball(new(0.26f, 0, 0.215f), new(0.03f, 0.035f, 0.03f), Palette.Skin, 8);
        Both(s =>
        {
            m.Limb(new(0.18f, s * 0.04f, 0.26f), new(0.19f, s * 0.075f, 0.31f), 0.012f, 0.004f, Palette.ClothCream, 6);
            // Legs start at 0.13, inside the body whose underside is at 0.08, which hides the
            // joint.
            m.Limb(new(0.11f, s * 0.05f, 0.13f), new(0.11f, s * 0.05f, 0), 0.024f, 0.02f, Palette.ClothCream, 6);
            m.Limb(new(-0.11f, s * 0.05f, 0.13f), new(-0.11f, s * 0.05f, 0), 0.024f, 0.02f, Palette.Leather, 6);
        });
    }, 40, 1.15f);

    private static void LumberMill(Mesh m, int stage)
    {
        m.Yard(2.1f, 1.9f, Palette.Soil);
        float w = 1.0f + 0.08f * stage, z = 0.7f;
        if (stage == 1)
        {
            // Open shed over the first logs.
            foreach (int x in (ReadOnlySpan<int>)[-1, 1])
                Both(y => m.Beam(new(-0.35f + x * 0.48f, -0.35f + y * 0.38f, 0),
                    new(-0.35f + x * 0.48f, -0.35f + y * 0.38f, 0.62f), 0.07f, Palette.Wood, 0.6f));
            m.At(-0.35f, -0.35f, 0, () => LogPile(m, 3));
            m.Gable(-0.35f, -0.35f, 0.6f, 1.05f, 0.85f, 0.42f, Palette.Thatch, Palette.Wood, Palette.Wood);
        }
        else
        {
            m.StoneBlock(-0.35f, -0.35f, 0, w, 0.9f, 0.2f, Palette.DarkStone, 0.13f);
            m.PlankBlock(-0.35f, -0.35f, 0.2f, w - 0.05f, 0.85f, 0.5f, Palette.Wood);
            // Draws the extra storey at the old z before raising it. Roof and chimney below read
            // the new value, so this has to stay ahead of them.
            if (stage >= 4) { m.PlankBlock(-0.35f, -0.35f, z, w, 0.9f, 0.4f, Palette.LightWood); z += 0.4f; }
            m.Gable(-0.35f, -0.35f, z, w, 0.88f, 0.55f, Palette.RoofGreen, Palette.LightWood, Palette.Wood);
            m.OnFace(true, -0.35f + w / 2, -0.35f, 0.02f, () => m.Door(0.42f, 0.6f, Palette.Wood));
            m.OnFace(false, -0.6f, 0.1f, 0.34f, () => m.Window(0.2f, 0.24f));
            if (stage >= 4) Both(s => m.OnFace(false, -0.4f + s * 0.26f, 0.12f, 0.8f, () => m.Window(0.17f, 0.2f)));
            m.Chimney(-0.7f, -0.6f, z + 0.15f, 0.6f, Palette.Stone);
        }
        SawTable(m, -0.05f, 0.55f);
        for (int p = 0; p < Math.Min(2, stage); p++) m.At(0.74f, -0.55f + p * 0.72f, 0, () => LogPile(m, 3));
        // Boards 0.035 thick on a pitch of 0.04 leave a thin gap between layers; stage 4 stacks
        // seven, up to 0.275.
        for (int i = 0; i < 3 + stage; i++) m.Block(0.55f, 0.88f, i * 0.04f, 0.55f, 0.2f, 0.035f, Palette.LightWood, 0.008f, m.Rng.Range(0.3f, 0.95f));
        // The log's centre is 0.07 below the load's origin and its radius is 0.075, so its top
        // just reaches that origin.
        if (stage >= 3) m.At(0.28f, 0.2f, 0, () => m.Crane(1.25f + 0.12f * stage, () => m.Log(new(0, -0.3f, -0.07f), new(0, 0.3f, -0.07f), 0.075f)), -12);
        m.Pine(-1.0f, 0.5f, 0.72f);
        if (stage <= 2) m.Pine(-1.0f, -0.95f, 0.95f);
    }

    private static void LogPile(Mesh m, int width)
    {
        // Each row has one log fewer than the one below, so width 3 gives 3 + 2 + 1 = 6 logs, and
        // width 0 gives none.
        for (int r = 0; r < width; r++)
            for (int i = 0; i < width - r; i++)
            {
                // Half a pitch, 0.085, shifts each row into the hollows of the row below. The
                // fixed start of -0.17 centres the pile for width 3; another width would need
                // another start.
                float y = -0.17f + i * 0.17f + r * 0.085f, z = 0.085f + r * 0.145f;
                m.Log(new(-0.26f + m.Rng.Jitter(0.03f), y, z), new(0.26f + m.Rng.Jitter(0.03f), y, z), 0.082f);
            }
    }

    private static void SawTable(Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        Both(s =>
        {
            m.Beam(new(s * 0.35f, -0.1f, 0), new(s * 0.35f, 0, 0.24f), 0.045f, Palette.LightWood);
            m.Beam(new(s * 0.35f, 0.1f, 0), new(s * 0.35f, 0, 0.24f), 0.045f, Palette.LightWood);
        });
        m.Log(new(-0.5f, 0, 0.3f), new(0.42f, 0, 0.3f), 0.08f);
        var teeth = new Vector2[28];
        for (int i = 0; i < 28; i++)
        {
            // Outer and inner radius alternate, so 28 points make 14 teeth. The count has to stay
            // even, or two outer points would meet where the outline closes.
            float a = i * MathF.Tau / 28, r = (i & 1) == 0 ? 0.22f : 0.185f;
            teeth[i] = new(r * MathF.Cos(a), r * MathF.Sin(a));
        }
        // Stands the flat outline up in the y-z plane with its thickness along x, so the blade
        // crosses the log, which runs along x.
        m.With(Solids.Basis(new(0.08f, 0, 0.32f), Vector3.UnitY, Vector3.UnitZ, Vector3.UnitX), () => m.Plate(teeth, 0.018f, Palette.Iron, 0.7f));
    });
}
