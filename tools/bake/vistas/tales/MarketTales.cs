/*
 * Draws two trading scenes: a market by firelight after the last sale, and a pedlar on his way
 * with an empty cart. Storybook reads them from Tales, where the pair given for the market marks
 * its campfire as fractions of the picture and must follow if the fire moves. Both methods only
 * fill the mesh, placing each piece by x, y and turn.
 */
namespace Bake;

/// <summary>Where things are bought and sold.</summary>
public sealed class MarketTales : Storybook
{
    protected override IEnumerable<Tale> Tales =>
    [
        new("market", Daylight.Dusk, Market, 150, (0.5f, 0.69f)),
        new("pedlar", Daylight.Noon, Pedlar, 165),
    ];

    /// <summary>Everything is sold: the last customers sit by the fire between bare stalls.</summary>
    private static void Market(Mesh m)
    {
        // At -45 a stall faces the viewer squarely. The turns spread evenly around that, by 3 for
        // the inner pair and 17 for the outer, so the row bends inward around the fire.
        foreach (var (x, y, turn, cloth) in (ReadOnlySpan<(float, float, float, Material)>)
            [(-2.1f, -0.3f, -28, Palette.ClothRed), (-0.75f, -0.9f, -42, Palette.ClothBlue), (0.75f, -0.9f, -48, Palette.ClothGreen),
                (2.1f, -0.3f, -62, Palette.ClothPurple)])
            Outdoors.Stand(m, x, y, () => m.With(Matrix4x4.CreateScale(1.35f), () =>
            {
                m.Stall(cloth);
                // A bare board lies where its fruit would.
                m.Block(0, 0.14f, 0.2f, 0.78f, 0.28f, 0.125f, Palette.LightWood, 0.015f, 0.5f);
            }), turn);
        Outdoors.Stand(m, 0, 0.3f, () => m.Campfire(0, 0));
        Outdoors.Stand(m, -1.35f, 0.45f, () => { m.Crate(0, 0, 0.26f); m.Crate(-0.3f, 0.05f, 0.2f); });
        Outdoors.Stand(m, 1.45f, 0.35f, () => { m.Barrel(0, 0, 1.3f); m.Sack(0.26f, 0.1f, 0.13f); });
        foreach (var (x, y, turn, folk) in (ReadOnlySpan<(float, float, float, Folk)>)
            [(-0.6f, 0.3f, 60, Folk.Monk), (0.55f, 0.2f, 250, Folk.Smith), (2.5f, 0.7f, 315, Folk.Maid), (2.95f, 0.4f, 225, Folk.Builder),
                (-2.6f, 0.7f, 135, Folk.Carrier)])
            Outdoors.Stand(m, x, y, () => Townsfolk.Draw(m, folk, Pose.Walk(0.2f)), turn);
    }

    /// <summary>With an empty cart to where there is something to carry home.</summary>
    private static void Pedlar(Mesh m)
    {
        Outdoors.Keep(m, 4, -2.6f, -2.1f, 0.5f);
        // Cart takes a function that draws its load, so an empty one leaves it bare. 315 heads it
        // left, the way the walkers go.
        Outdoors.Stand(m, 0.1f, 0.1f, () => m.With(Matrix4x4.CreateScale(1.9f), () => m.Cart(static () => { })), 315);
        Outdoors.Stand(m, -0.95f, 0.1f, () => Townsfolk.Draw(m, Folk.Carrier, Pose.Walk(0.3f)), 315);
        Outdoors.Stand(m, 1.3f, 0.45f, () => Townsfolk.Draw(m, Folk.Maid, Pose.Walk(0.1f)), 315);
        Outdoors.Stand(m, 1.75f, 0.2f, () => Soldier.Draw(m, Kit.Of(Job.Infantry, 3), Pose.Walk(0.6f)), 315);
        Outdoors.Stand(m, 2.6f, -0.5f, () => m.Barrel(0, 0, 1.2f));
    }
}
