namespace Bake;

/// <summary>What stands over a building while it goes up: poles and planks one can see it through, and the builders' things.</summary>
public static class Scaffolding
{
    public static readonly (string Name, Action<Mesh> Draw)[] All =
    [
        ("scaffold_small", m => { m.Scaffold(1.9f, 1.9f, 1.6f); Yard(m, 1.25f, 1.25f); }),
        ("scaffold_castle", m =>
        {
            // Around the corner by the gate; the rest of the castle is lived in meanwhile.
            m.At(1.75f, 1.75f, 0, () => m.Scaffold(2.6f, 2.6f, 2.2f));
            Yard(m, 3.5f, 1.2f);
            Yard(m, 1, 3.5f);
            m.At(3.7f, 0.6f, 0, () => m.Crane(3.4f, () => m.Block(0, 0, -0.16f, 0.36f, 0.3f, 0.18f, Palette.Stone, 0.02f, 0.8f)), -30);
        }),
        ("scaffold_wall", m => { m.Scaffold(0.7f, 5.6f, 1.6f); Yard(m, 0.95f, 2.2f); }),
    ];

    private static void Yard(Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        for (int i = 0; i < 6; i++) m.Block(i % 3 * 0.14f - 0.1f, 0.08f, i / 3 * 0.1f, 0.13f, 0.2f, 0.095f, Palette.Stone, 0.014f, m.Rng.Range(0.3f, 0.9f));
        for (int i = 0; i < 4; i++) m.Block(-0.38f, -0.05f, i * 0.035f, 0.16f, 0.6f, 0.03f, Palette.LightWood, 0.008f, m.Rng.Range(0.3f, 0.95f));
        m.Barrel(0.34f, -0.1f, 0.9f);
        m.Beam(new(0.1f, -0.3f, 0), new(0.02f, -0.1f, 0.34f), 0.026f, Palette.Wood, 0.8f);
        m.Box(new(0.01f, -0.09f, 0.35f), new(0.13f, 0.06f, 0.06f), Palette.Iron, 0.01f);
    });
}
