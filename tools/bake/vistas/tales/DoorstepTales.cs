/*
 * Draws two quiet scenes, a town gate at noon and a pigeon house at dusk. Tales hands them to
 * Storybook, each with its light, its scale and the method that fills the mesh. Either method
 * builds its main piece in one Stand turned -45, with measures in that piece's own frame, and sets
 * people and animals around it. Pigeon draws one bird at its own origin, so it serves for the
 * ledges and for the ground.
 */
namespace Bake;

/// <summary>At home: a gate that stands open for everybody, and pigeons with nothing to carry.</summary>
public sealed class DoorstepTales : Storybook
{
    private static readonly Material s_white = new("#8a86a4", "#e2e0e6", "#ffffff") { GrainAmount = 0.08f };

    /// <summary>
    /// The pair given for the pigeons marks their campfire as fractions of the picture, so it must
    /// move when the fire does.
    /// </summary>
    protected override IEnumerable<Tale> Tales =>
    [
        new("gate", Daylight.Noon, Gate, 126),
        new("pigeons", Daylight.Dusk, Pigeons, 146, (0.245f, 0.62f)),
    ];

    private static void Gate(Mesh m)
    {
        Outdoors.Stand(m, 0, -0.75f, () =>
        {
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            {
                // The pieces run into one another so that no gap shows: this wall spans 1.25 to
                // 2.95, and the tower, 0.4 around 0.95, reaches 1.35.
                m.At(s * 2.1f, 0, 0, () =>
                {
                    m.StoneBlock(0, 0, 0, 1.7f, 0.35f, 0.95f, Palette.Stone, 0.17f);
                    m.Battlement(0, 0, 0.95f, 1.7f, 0.35f, Palette.Stone);
                });
                m.At(s * 0.95f, 0, 0, () =>
                {
                    m.RoundTower(0.4f, 1.55f, Palette.Stone, 0.17f, 0.05f);
                    m.RoundBattlement(0.4f, 1.55f, Palette.Stone, 0.13f, false);
                    // The cone starts at 1.65 and rises 0.75, which puts its tip at 2.4, where the
                    // flag begins.
                    m.Cone(0.48f, 1.65f, 0.75f, Palette.RoofRed, Palette.Gold);
                    m.Flag(0, 0, 2.4f, 0.4f, 0.22f, Palette.ClothBlue);
                });
                // Both leaves stand wide open.
                m.At(s * 0.52f, 0.42f, 0, () => m.PlankBlock(0, 0, 0, 0.07f, 0.5f, 0.95f, Palette.LightWood, 0.12f), s * -12);
            }
            // Spans -0.65 to 0.65, 0.1 into each tower, and starts at 1.02 to clear the leaves,
            // which are 0.95 high. 1.02 + 0.42 gives the 1.44 of its battlement.
            m.StoneBlock(0, 0, 1.02f, 1.3f, 0.4f, 0.42f, Palette.Stone, 0.17f);
            m.Battlement(0, 0, 1.44f, 1.3f, 0.4f, Palette.Stone, 0.13f);
        }, -45);
        // Flat patches 0.045 apart, far less than their own size, melt into a path from -1.9 near
        // the house to 1.655 before the gate.
        for (int i = 0; i < 80; i++)
        {
            float y = -1.9f + i * 0.045f;
            Outdoors.Stand(m, m.Rng.Jitter(0.34f), y, () => m.Ball(new(0, 0, 0.004f), new(0.13f, 0.11f, 0.012f), Palette.Path, 8, m.Rng.Next()));
        }
        Outdoors.Stand(m, 0, -2.3f, () => m.With(Matrix4x4.CreateScale(1.15f), () => Buildings.House(m, 2)));
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            Outdoors.Stand(m, s * 1.9f, -2.4f, () => m.With(Matrix4x4.CreateScale(1.45f), () => Buildings.House(m, s + 1)));
        Outdoors.Stand(m, 0, 0.15f, () => Townsfolk.Draw(m, Folk.Monk, new Pose { Right = new(0.16f, -0.34f, 0.62f), Left = new(0.16f, 0.34f, 0.62f) }), 45);
        foreach (var (x, y, folk, turn) in (ReadOnlySpan<(float, float, Folk, float)>)
            [(-0.95f, 0.65f, Folk.Carrier, 150), (-1.65f, 0.9f, Folk.Maid, 140), (1.05f, 0.6f, Folk.Builder, 300), (1.7f, 0.85f, Folk.Girl, 305),
                (2.35f, 0.55f, Folk.Smith, 310)])
            Outdoors.Stand(m, x, y, () => Townsfolk.Draw(m, folk, Pose.Walk(x)), turn);
        Outdoors.Stand(m, -2.45f, 0.6f, () => Horse.Draw(m, 0.2f, false), 140);
    }

    private static void Pigeons(Mesh m)
    {
        Outdoors.Stand(m, 0, -0.1f, () =>
        {
            m.Beam(default, new(0, 0, 0.6f), 0.14f, Palette.Wood, 0.6f);
            foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Beam(new(0, 0, 0.25f), new(s * 0.45f, 0, 0.6f), 0.07f, Palette.Wood, 0.6f);
            // The box starts at the post's top, 0.6, and ends at 0.6 + 0.82 = 1.42, where the roof
            // begins; a new height here must be carried into the roof.
            m.PlankBlock(0, 0, 0.6f, 1.35f, 0.5f, 0.82f, Palette.Plaster, 0.14f);
            m.Gable(0, 0, 1.42f, 1.4f, 0.5f, 0.17f, Palette.RoofRed, Palette.Plaster, Palette.Wood, over: 0.06f);
            for (int row = 0; row < 2; row++)
            {
                float z = 0.68f + row * 0.39f;
                m.Block(0, 0.33f, z - 0.05f, 1.4f, 0.2f, 0.035f, Palette.LightWood, 0.008f, 0.7f);
                for (int i = 0; i < 4; i++)
                {
                    float x = (i - 1.5f) * 0.32f;
                    m.Ball(new(x, 0.25f, z + 0.13f), new(0.1f, 0.06f, 0.13f), Palette.DarkGap, 16);
                    // Leaves some holes empty: the lower row lacks its second bird, the upper its
                    // first and last, so five sit here.
                    if ((i + row) % 3 != 1) m.At(x, 0.34f, z - 0.01f, () => Pigeon(m), i * 50 - 60);
                }
            }
        }, -45);
        // Who would carry the letters has nothing to do either.
        Outdoors.Stand(m, -1.45f, 0.45f, () => Townsfolk.Draw(m, Folk.Monk, new()), 20);
        Outdoors.Stand(m, -2.75f, 0.55f, () => Townsfolk.Draw(m, Folk.Girl, new()), 110);
        Outdoors.Stand(m, -2.15f, 0.3f, () => m.With(Matrix4x4.CreateScale(1.2f), () => m.Campfire(0, 0)));
        Outdoors.Stand(m, 1.75f, 0.25f, () => Horse.Draw(m, 0, false), 320);
        for (int i = 0; i < 4; i++) Outdoors.Stand(m, -0.5f + i * 0.42f, 0.85f + i % 2 * 0.16f, () => Pigeon(m), i * 80);
    }

    /// <summary>Asleep, its head between its feathers.</summary>
    private static void Pigeon(Mesh m)
    {
        m.Ball(new(0, 0, 0.075f), new(0.1f, 0.07f, 0.07f), s_white, 14, 0.7f);
        m.Limb(new(-0.06f, 0, 0.08f), new(-0.18f, 0, 0.06f), 0.045f, 0.015f, Palette.Silver, 8, 0.4f);
        m.Ball(new(0.06f, 0, 0.135f), new(0.047f), s_white, 12, 0.8f);
        m.Limb(new(0.095f, 0, 0.13f), new(0.135f, 0, 0.115f), 0.014f, 0.004f, Palette.Gold, 6);
    }
}
