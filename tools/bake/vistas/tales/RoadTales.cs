/*
 * Lists three road scenes, of which the messenger has a drawing method of his own, while the dusk
 * and night camps share Camp and differ in the colour their lambdas hand to it.
 */
namespace Bake;

/// <summary>On the roads between the castles: who carries letters, and who looks for the way.</summary>
public sealed class RoadTales : Storybook
{
    protected override IEnumerable<Tale> Tales =>
    [
        new("messenger", Daylight.Morning, Messenger),
        new("camp", Daylight.Dusk, m => Camp(m, Palette.ClothBlue), 140, (0.5f, 0.66f)),
        new("foes", Daylight.Night, m => Camp(m, Palette.ClothRed), 140, (0.5f, 0.66f)),
    ];

    private static void Messenger(Mesh m)
    {
        Outdoors.Keep(m, 6, 2.2f, -2.2f, 0.62f);
        Outdoors.Stand(m, -0.7f, 0.6f, () => TroopArtist.Rider(m, Pose.Walk(0.3f), 0.3f, false, Palette.ClothBlue), 135);
    }

    /// <summary>
    /// The first tent is red whatever the side; the second tent and the four soldiers take the
    /// side's colour. Blue therefore gives a camp of two colours, red a camp all in one.
    /// </summary>
    private static void Camp(Mesh m, Material side)
    {
        Outdoors.Stand(m, -1.7f, -0.5f, () => m.Tent(1.2f, 0.9f, 0.9f, Palette.ClothRed), 20);
        Outdoors.Stand(m, 1.7f, -0.6f, () => m.Tent(1.2f, 0.9f, 0.9f, side), -20);
        Outdoors.Stand(m, 0, 0.5f, () => m.Campfire(0, 0));
        foreach (var (x, y, turn) in (ReadOnlySpan<(float, float, float)>)[(-0.9f, 0.5f, 128), (0.9f, 0.45f, 318), (-0.45f, -0.1f, 30), (0.5f, -0.1f, 330)])
            Outdoors.Stand(m, x, y, () => Soldier.Draw(m, Kit.Of(Job.Infantry, 2).In(side), Pose.Walk(0)), turn);
    }
}
