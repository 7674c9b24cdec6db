/*
 * Paints one wide picture, work_contest: the podium on the day before a contest, with stalls,
 * helpers, a crane and a cart of stone. Drawings hands out a function, so nothing is painted until
 * that is called; it then sets up an Outdoors and gives it Prepare, which fills the mesh. The
 * podium itself comes from ContestTales.Steps, so a change there shows here too.
 */
namespace Bake;

/// <summary>The ground of a contest on the day before: the cup stands ready, and everybody lends a hand.</summary>
public sealed class ContestGround : IArtist
{
    private const int W = 1440, H = 640;

    public IEnumerable<string> Sources =>
        ["vistas/tales/ContestGround.cs", "vistas/tales/ContestTales.cs", "vistas/Storybook.cs", "vistas/Outdoors.cs", "vistas/Landscape.cs", "shapes", "town",
            "troops", "vistas/rooms/Furniture.cs", "icons/Tools.cs", "icons/Stencils.cs", "effects/Clouds.cs", "world/Mountains.cs"];

    public IEnumerable<Drawing> Drawings() =>
    [
        new("resources", "work", "work_contest",
            () => new Outdoors(W, H, 481, 172, Daylight.Morning, new(W * 0.24f, H * 0.2f)).Paint(Prepare, free: 4.4f)),
    ];

    private static void Prepare(Mesh m)
    {
        Outdoors.Keep(m, 8, 0, -3.2f, 0.5f);
        ContestTales.Steps(m, 1.62f, 0);
        // 1.14 is the top of the middle step: its block ends at 1.05 and the slab adds 0.09. A new
        // height in Steps must be carried over to here, or the cup floats or sinks.
        Outdoors.Stand(m, 0, 0, () => m.At(0, 0, 1.14f, () => Tools.Cup(m, Palette.Gold), -45, 0.85f));
        // The third step waits for its last stone.
        Outdoors.Stand(m, 2.72f, -0.35f, () => m.Crane(1.9f, () => m.Block(0, 0, -0.2f, 0.32f, 0.28f, 0.2f, Palette.Stone, 0.02f, 0.8f)), 315);
        foreach (var (x, cloth) in (ReadOnlySpan<(float, Material)>)[(-3.6f, Palette.ClothRed), (-2.75f, Palette.ClothGreen), (3.75f, Palette.ClothBlue)])
            Outdoors.Stand(m, x, -0.7f, () => m.With(Matrix4x4.CreateScale(1.25f), () => m.Stall(cloth)), -45);
        Outdoors.Stand(m, -2.25f, 0.35f,
            () => m.With(Matrix4x4.CreateScale(1.7f), () => m.Cart(() => m.Block(0, 0, 0, 0.3f, 0.2f, 0.16f, Palette.Stone, 0.02f))), -45);
        // Taking the pose from x gives each walker another moment of the stride, from -0.915 to
        // 0.945.
        foreach (var (x, y, folk, turn) in (ReadOnlySpan<(float, float, Folk, float)>)
            [(-3.05f, 0.5f, Folk.Carrier, 135), (-0.85f, 0.62f, Folk.Maid, 100), (0.82f, 0.62f, Folk.Girl, 350), (3.15f, 0.45f, Folk.Monk, 330)])
            Outdoors.Stand(m, x, y, () => Townsfolk.Draw(m, folk, Pose.Walk(x * 0.3f)), turn);
        Outdoors.Stand(m, 2.55f, 0.5f, () => Townsfolk.Draw(m, Folk.Builder, Pose.Strike(Job.Infantry, 1)), 315);
        Outdoors.Stand(m, 0.05f, 0.68f, () => m.Cat(0, 0, 0, Palette.Autumn), 45);
    }
}
