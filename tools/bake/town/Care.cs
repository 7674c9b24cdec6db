/*
 * Draws the hospital and the statue into the mesh it is handed. Both are reached through the All
 * table with a stage from 1 to 4, and the private helpers draw single props for them. Parts are
 * stacked by hand: each z is the sum of what lies below, so a changed height has to be followed
 * upward. Yards and hedges take numbers from the mesh's random generator, so moving or adding such
 * a call changes the look of later ones.
 */
namespace Bake;

/// <summary>For the wounded and for the memory of the brave.</summary>
public static partial class Buildings
{
    private static void Hospital(Mesh m, int stage)
    {
        Material roof = Palette.RoofGreen, st = Palette.Stone;
        m.Yard(2.1f, 2.1f);
        if (stage == 1)
        {
            m.At(-0.15f, -0.25f, 0, () =>
            {
                m.Tent(1.25f, 1.0f, 0.92f, Palette.ClothCream);
                // The matrices apply from left to right: the sign first leans back by 0.5 rad,
                // about 29 degrees, and only then moves onto the tent's slope. Swapped, the turn
                // would also swing the offset around the x axis.
                m.With(Matrix4x4.CreateRotationX(0.5f) * Matrix4x4.CreateTranslation(0, 0.285f, 0.46f), () => Heart(m, 0.36f));
            });
            Bed(m, 0.62f, 0.55f);
            HerbBed(m, -0.5f, 0.75f);
            return;
        }
        // Wall height above the 0.2 plinth. The roof sits at 0.2 + h, so at 0.82 in stage 2 and at
        // 1.12 from stage 3, which makes room for the upper windows at 0.74.
        float h = stage >= 3 ? 0.92f : 0.62f;
        m.StoneBlock(-0.15f, -0.2f, 0, 1.3f, 1.0f, 0.2f, st, 0.14f);
        m.Block(-0.15f, -0.2f, 0.2f, 1.25f, 0.95f, h, Palette.Plaster, 0.02f, 0.65f);
        if (stage >= 3) m.Block(-0.15f, -0.2f, 0.62f, 1.3f, 1.0f, 0.06f, Palette.Wood);
        m.Gable(-0.15f, -0.2f, 0.2f + h, 1.3f, 1.0f, 0.6f, roof, Palette.Plaster, Palette.Wood);
        m.OnFace(true, 0.48f, -0.2f, 0, () => m.Door(0.32f, 0.55f));
        for (int i = 0; i < 3; i++)
        {
            m.OnFace(false, -0.55f + i * 0.37f, 0.28f, 0.28f, () => m.Window(0.15f, 0.24f, st));
            if (stage >= 3) m.OnFace(false, -0.55f + i * 0.37f, 0.28f, 0.74f, () => m.Window(0.15f, 0.24f, st));
        }
        m.OnFace(true, 0.5f, -0.2f, 0.3f + h * 0.68f, () => Heart(m, 0.34f));
        if (stage >= 3) m.At(0.52f, -0.88f, 0, () =>
        {
            m.StoneBlock(0, 0, 0, 0.46f, 0.46f, 1.25f, Palette.Plaster, 0.2f);
            m.OnFace(true, 0.23f, 0, 0.85f, () => m.Window(0.16f, 0.28f, st));
            m.Hip(0, 0, 1.25f, 0.46f, 0.46f, 0.72f, roof, 0.08f);
        });
        if (stage >= 4)
        {
            // Second wing around the herb garden.
            m.Block(-0.72f, 0.62f, 0, 0.75f, 0.9f, 0.66f, Palette.Plaster, 0.02f, 0.65f);
            // The wing starts at y 0.17, inside the main house that ends near 0.275, so the two
            // join; the last argument turns its ridge along y.
            m.Gable(-0.72f, 0.62f, 0.66f, 0.78f, 0.94f, 0.46f, roof, Palette.Plaster, Palette.Wood, true);
            m.OnFace(false, -0.72f, 1.08f, 0.2f, () => m.Window(0.2f, 0.3f, st));
            Both(s => m.OnFace(true, -0.34f, 0.68f + s * 0.2f, 0.24f, () => m.Window(0.14f, 0.24f, st)));
        }
        Well(m, 0.66f, 0.62f);
        HerbBed(m, 0.05f, 0.72f);
    }

    /// <summary>The hospital's sign, upright before a wall.</summary>
    private static void Heart(Mesh m, float s) => m.With(Matrix4x4.CreateRotationZ(MathF.PI) * Matrix4x4.CreateRotationX(-MathF.PI / 2),
        () => m.Token(Stencils.Heart.Scaled(s), 0.05f, Palette.ClothRed, 0.7f));

    private static void Bed(Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        m.Block(0, 0, 0.08f, 0.5f, 0.24f, 0.06f, Palette.Wood);
        m.Block(0.03f, 0, 0.13f, 0.42f, 0.22f, 0.05f, Palette.ClothCream, 0.02f, 0.7f);
        m.Block(-0.19f, 0, 0.17f, 0.1f, 0.17f, 0.05f, Palette.ClothCream, 0.02f, 0.9f);
        m.Block(0.09f, 0, 0.165f, 0.28f, 0.235f, 0.03f, Palette.ClothGreen, 0.012f, 0.6f);
    }, 15);

    private static void HerbBed(Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        m.Block(0, 0, 0, 0.56f, 0.3f, 0.06f, Palette.Soil, 0.02f, 0.2f);
        // Integer arithmetic makes two rows of six: i % 6 is the column and i / 6 the row, so i =
        // 7 stands at x -0.132, y 0.07.
        for (int i = 0; i < 12; i++) m.Bush(-0.22f + i % 6 * 0.088f, -0.07f + i / 6 * 0.14f, 0.05f);
    });

    private static void Well(Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        m.RoundTower(0.2f, 0.2f, Palette.Stone, 0.1f);
        m.At(0, 0, 0.205f, () => m.Cylinder(0.14f, 0.01f, Palette.Water, 14));
        Both(s => m.Beam(new(s * 0.18f, 0, 0), new(s * 0.18f, 0, 0.5f), 0.04f, Palette.Wood));
        m.Gable(0, 0, 0.48f, 0.42f, 0.34f, 0.2f, Palette.RoofGreen, Palette.Wood, Palette.Wood, false, 0.03f);
    });

    private static void Statue(Mesh m, int stage)
    {
        Material st = Palette.Stone, metal =
            stage switch { 1 => Palette.Stone, 2 => Palette.Leather with { Metal = 0.35f, Gloss = 0.4f }, 3 => Palette.Silver, _ => Palette.Gold };
        m.Yard(1.5f + 0.15f * stage, 1.5f + 0.15f * stage);
        float z = 0;
        for (int i = 0; i < Math.Min(stage, 3); i++)
        {
            // The top step comes out at 0.92 in each stage, which the 0.52 pedestal needs: stage 4
            // gives 1.32, 1.12 and 0.92, stage 1 just 0.92.
            float s = 0.72f + (Math.Min(stage, 3) - i) * 0.2f;
            m.StoneBlock(0, 0, z, s, s, 0.13f, i % 2 == 0 ? st : Palette.Plaster, 0.13f);
            z += 0.13f;
        }
        float block = 0.26f + 0.1f * stage;
        m.StoneBlock(0, 0, z, 0.52f, 0.52f, block, st, 0.18f);
        m.Block(0, 0, z + block, 0.64f, 0.64f, 0.07f, Palette.Plaster, 0.02f, 0.8f);
        m.OnFace(true, 0.28f, 0, z + block * 0.25f,
            () => m.Block(0, 0, 0, 0.3f, 0.04f, block * 0.5f, stage == 1 ? Palette.DarkStone : Palette.Gold, 0.012f, 0.6f));
        // Moves z from the pedestal's foot to the top of its cap, where the knight stands, so it
        // must follow the plaque, which is measured from the foot. In stage 1 it ends at 0.13 +
        // 0.36 + 0.07 = 0.56.
        z += block + 0.07f;
        m.At(0, 0, z, () => m.Knight(metal, 0.72f + 0.09f * stage, stage >= 4));
        if (stage >= 3)
            foreach (int x in (ReadOnlySpan<int>)[-1, 1]) Both(y =>
            {
                if (stage >= 4)
                {
                    m.Column(x * 0.78f, y * 0.78f, 0, 0.06f, 0.85f, Palette.Plaster);
                    m.Ball(new(x * 0.78f, y * 0.78f, 0.92f), new(0.08f), Palette.Gold, 12);
                }
                else m.Brazier(x * 0.75f, y * 0.75f, 0);
            });
        if (stage >= 2)
        {
            m.Hedge(new(-0.6f, 0.86f), new(0.6f, 0.86f), 0.09f);
            // Two short pieces leave y from -0.3 to 0.3 open toward the front.
            m.Hedge(new(0.86f, -0.6f), new(0.86f, -0.3f), 0.09f);
            m.Hedge(new(0.86f, 0.3f), new(0.86f, 0.6f), 0.09f);
        }
        else { m.Bush(0.62f, 0.5f, 0.12f); m.Bush(-0.5f, 0.66f, 0.12f); }
    }
}
