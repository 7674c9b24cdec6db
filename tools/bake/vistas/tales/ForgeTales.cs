/*
 * Draws one scene, a smith at work between his hearth and two finished suits of armour, with a
 * hero waiting. Storybook gets it through Tales, and Smith fills the mesh piece by piece.
 */
namespace Bake;

/// <summary>How heroes come by their arms.</summary>
public sealed class ForgeTales : Storybook
{
    protected override IEnumerable<string> MoreSources => ["vistas/rooms/Furniture.cs", "icons/Arms.cs"];

    protected override IEnumerable<Tale> Tales => [new("smith", Daylight.Noon, Smith, 205)];

    /// <summary>The smith at his fire, armour that is ready, and a hero who has come for it.</summary>
    private static void Smith(Mesh m)
    {
        Outdoors.Stand(m, -1.15f, -0.35f, () =>
        {
            m.StoneBlock(0, 0, 0, 0.95f, 0.6f, 0.42f, Palette.DarkStone, 0.2f);
            // The flames start at 0.42, the top of the hearth.
            m.At(0, 0.05f, 0.42f, () => m.Flames(0.2f, 0.6f));
        }, -45);
        Outdoors.Stand(m, -0.1f, 0.45f, () => m.Anvil(), -45);
        Outdoors.Stand(m, -0.72f, 0.5f, () => m.With(Matrix4x4.CreateScale(1.2f),
            () => Townsfolk.Draw(m, Folk.Smith, new() { Right = new(0.34f, -0.2f, 0.5f), Left = new(0.22f, 0.16f, 0.36f) })), 100);
        // Each suit stands on a plinth 0.16 high. The test against Palette.Gold turns on the last
        // argument of Knight for the second suit alone.
        foreach (var (x, metal) in (ReadOnlySpan<(float, Material)>)[(0.55f, Palette.Silver), (1.95f, Palette.Gold)])
            Outdoors.Stand(m, x, -0.35f, () =>
            {
                m.Cylinder(0.3f, 0.16f, Palette.Stone, 20);
                m.At(0, 0, 0.16f, () => m.Knight(metal, 1, metal == Palette.Gold));
            });
        Outdoors.Stand(m, 1.2f, 0.5f, () => m.With(Matrix4x4.CreateScale(1.2f), () => Soldier.Draw(m, Kit.Of(Job.Hero, 5), new())), 340);
    }
}
