/*
 * Lists three scenes, each with a name, a time of day and a method that fills a mesh. Tales passes
 * every entry through Upright, which changes the picture's size and nothing else. The scene
 * methods share no state: each sets its props and people on the ground through Outdoors, handing
 * over the drawing as a callback.
 */
namespace Bake;

/// <summary>Upright scenes for narrow lists: people who have done their day's work.</summary>
public sealed class QuietTales : Storybook
{
    private const int HallOfHeroes = 40100104;

    protected override IEnumerable<Tale> Tales =>
    [
        Upright(new("errand", Daylight.Noon, Errand, 150)),
        Upright(new("comrades", Daylight.Dusk, Comrades, 150, (0.5f, 0.75f))),
        Upright(new("guest", Daylight.Night, Guest, 150, (0.12f, 0.47f), (0.88f, 0.47f)) { Bare = 0.7f }),
    ];

    /// <summary>
    /// The copy keeps everything but the size, so a width or height given in the list above would
    /// be lost here.
    /// </summary>
    private static Tale Upright(Tale t) => t with { Width = 440, Height = 480 };

    private static void Errand(Mesh m)
    {
        Outdoors.Stand(m, 0.1f, -1.2f, () => m.With(Matrix4x4.CreateScale(1.9f), () => m.Add(StreetThings.Build("well"))));
        Outdoors.Stand(m, -0.55f, 0.35f, () => Townsfolk.Draw(m, Folk.Carrier, new()), 80);
        Outdoors.Stand(m, 0.55f, 0.35f, () => Townsfolk.Draw(m, Folk.Maid, new()), 350);
        Outdoors.Stand(m, 0.95f, -0.3f, () => m.Barrel(0, 0, 1.8f));
    }

    private static void Comrades(Mesh m)
    {
        Outdoors.Stand(m, 0, -1.3f, () => { m.Tent(1.4f, 1.3f, 1.15f, Palette.ClothBlue); m.Flag(-0.5f, -0.6f, 0, 1.45f, 0.4f, Palette.ClothRed); }, 45);
        Outdoors.Stand(m, 0, 0.8f, () => m.With(Matrix4x4.CreateScale(1.5f), () => m.Campfire(0, 0)));
        Outdoors.Stand(m, -0.7f, 0.4f, () => Soldier.Draw(m, Kit.Of(Job.Infantry, 4), new()), 85);
        Outdoors.Stand(m, 0.7f, 0.4f, () => Soldier.Draw(m, Kit.Of(Job.Archer, 4), new()), 5);
    }

    private static void Guest(Mesh m)
    {
        Outdoors.House(m, HallOfHeroes, 0, -1.6f, 0.62f);
        // The carpet comes toward the viewer and out of the picture.
        Outdoors.Stand(m, 0, -0.85f, () => m.Plate([new(-0.28f, 0), new(0.28f, 0), new(0.58f, 4.5f), new(-0.58f, 4.5f)], 0.03f, Palette.ClothRed), -45);
        Outdoors.Stand(m, 0, 0.6f, () => Soldier.Draw(m, Kit.Of(Job.Hero), new()), 45);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            Outdoors.Stand(m, s * 1.12f, -0.9f, () => m.Brazier(0, 0, 0, 1.7f));
            // The guards turn 25 degrees to either side of the hero's 45: 70 for s = -1 and 20 for
            // s = 1.
            Outdoors.Stand(m, s * 0.8f, 0.15f, () => Soldier.Draw(m, Kit.Of(Job.Infantry, 5), new()), 45 - s * 25);
        }
    }
}
