/*
 * Draws six scenes of guild life, from a lesson to a camp of tents. Tales gives Storybook a name,
 * a light and a method for each, and the method fills the mesh it is handed. Turns carry much of
 * the story: a figure at 135 looks right, at 315 left and at 45 out of the picture. People, Mage
 * and Books are helpers that place or draw what scenes need more than once.
 */
namespace Bake;

/// <summary>How the members of a guild learn, build, give and talk together.</summary>
public sealed class GuildTales : Storybook
{
    private const int Academy = 40100102, Bank = 40100107, WatchTower = 40100105, GuildHall = 40100106, Market = 40100202;

    protected override IEnumerable<string> MoreSources => ["monsters"];

    /// <summary>
    /// The two pairs of the notice scene mark its braziers, which stand at x -0.7 and 2.1, as
    /// fractions of the picture; move a brazier and its pair must follow. Hands gives no scale and
    /// takes the default.
    /// </summary>
    protected override IEnumerable<Tale> Tales =>
    [
        new("lesson", Daylight.Morning, Lesson, 136),
        new("hands", Daylight.Dusk, Hands),
        new("gifts", Daylight.Noon, Gifts, 165),
        new("trophy", Daylight.Noon, Hunt, 150),
        new("notice", Daylight.Night, Notice, 170, (0.385f, 0.5f), (0.785f, 0.5f)),
        new("banners", Daylight.Morning, Banners, 125),
    ];

    /// <summary>A mage teaches whoever sits down before him.</summary>
    private static void Lesson(Mesh m)
    {
        Outdoors.House(m, Academy, -2.1f, -1.6f, 0.56f);
        Outdoors.Stand(m, 1.55f, 0.1f, () =>
        {
            m.Cylinder(0.42f, 0.12f, Palette.Stone, 20);
            m.At(0, 0, 0.12f, () => Mage(m, 5, 0.7f));
        }, 10);
        // The scale comes first in the product, so 0.95 does not shrink the lift of 0.62.
        Outdoors.Stand(m, 2.5f, -0.2f, () => m.With(Matrix4x4.CreateScale(0.95f) * Matrix4x4.CreateTranslation(0, 0, 0.62f), () => Places.Globe(m)));
        // The turns grow by 14 from 110 to 166, around the 135 that looks right, to where the mage
        // stands.
        People(m, (Folk.Monk, -0.5f, 0.35f, 110), (Folk.Girl, 0.1f, 0.75f, 124), (Folk.Builder, 0.75f, 1.15f, 138), (Folk.Maid, -0.35f, 1.2f, 152),
            (Folk.Girl, -1.2f, 0.95f, 166));
        Outdoors.Stand(m, 2.45f, 0.9f, () => Books(m, 4), 20);
        Outdoors.Stand(m, -2f, 1.1f, () => Books(m, 3), 60);
    }

    /// <summary>
    /// A lambda cannot capture a span, so the loop takes each entry apart first and the lambda
    /// captures only who.
    /// </summary>
    private static void People(Mesh m, params ReadOnlySpan<(Folk Who, float X, float Y, float Turn)> people)
    {
        foreach (var (who, x, y, turn) in people) Outdoors.Stand(m, x, y, () => Townsfolk.Draw(m, who, new()), turn);
    }

    private static void Mage(Mesh m, int tier, float phase) => Soldier.Draw(m, Kit.Of(Job.Mage, tier), Pose.Walk(phase));

    private static void Books(Mesh m, int high)
    {
        // Four covers, so high may be at most 4; a fifth book would index past the end.
        Material[] covers = [Palette.ClothRed, Palette.ClothBlue, Palette.ClothGreen, Palette.ClothPurple];
        for (int i = 0; i < high; i++)
        {
            // A for loop has one i for all its passes, so n keeps the value this book needs,
            // whenever the lambda runs.
            int n = i;
            m.At(0, 0, i * 0.13f, () => m.With(Matrix4x4.CreateScale(0.45f), () => Vessels.Book(m, covers[n])), i * 33);
        }
    }

    /// <summary>Neighbours raise a tower.</summary>
    private static void Hands(Mesh m)
    {
        Outdoors.House(m, WatchTower, 1.5f, -0.9f, 0.74f, 2);
        // Shares the tower's 1.5 and -0.9, so the two must be moved together.
        Outdoors.Stand(m, 1.5f, -0.9f, () => m.Scaffold(1.6f, 1.6f, 1.5f));
        Outdoors.Stand(m, -0.2f, -0.5f, () => m.Crane(1.9f, () => m.Block(0, 0, -0.16f, 0.3f, 0.26f, 0.16f, Palette.Stone, 0.02f, 0.8f)), 120);
        Outdoors.Stand(m, -2.3f, 0.1f,
            () => m.With(Matrix4x4.CreateScale(1.7f), () => m.Cart(() => m.Block(0, 0, 0, 0.3f, 0.2f, 0.16f, Palette.Stone, 0.02f))), 150);
        for (int i = 0; i < 5; i++)
        {
            int n = i;
            Outdoors.Stand(m, -1.5f + i * 0.62f, 0.75f + i % 2 * 0.22f,
                () => Townsfolk.Draw(m, n % 2 == 0 ? Folk.Carrier : Folk.Smith, Pose.Walk(n * 0.27f)), 125);
        }
        // Logs in two layers.
        Outdoors.Stand(m, 2.6f, 0.7f, () =>
        {
            for (int i = 0; i < 5; i++)
            {
                // Whole-number division makes i / 3 the layer. Logs 0 to 2 lie at y 0, 0.2 and
                // 0.4, on the ground as z is their radius of 0.09; logs 3 and 4 lie over the
                // hollows at 0.1 and 0.3, raised to 0.25. A sixth would hang over the edge at 0.5.
                float y = (i % 3 + i / 3 * 0.5f) * 0.2f, z = 0.09f + i / 3 * 0.16f;
                m.Log(new(-0.6f, y, z), new(0.6f, y, z), 0.09f);
            }
        }, 100);
    }

    /// <summary>A chest has come, with something for everybody.</summary>
    private static void Gifts(Mesh m)
    {
        Outdoors.House(m, Market, -2.2f, -1.4f, 0.78f);
        Outdoors.House(m, Bank, 2.2f, -1.6f, 0.72f);
        Outdoors.Stand(m, 0, 0.25f, () => m.With(Matrix4x4.CreateScale(1.25f), () => Vessels.Chest(m, Palette.LightWood, Palette.Gold, true)), 45);
        (float X, float Y, Material Paper, Material Ribbon, float Size)[] parcels =
            [(-0.9f, 0.55f, Palette.ClothRed, Palette.Gold, 0.6f), (0.95f, 0.5f, Palette.ClothBlue, Palette.ClothCream, 0.62f),
                (0.72f, 0.95f, Palette.ClothGreen, Palette.Gold, 0.42f), (-0.55f, 1, Palette.ClothPurple, Palette.Gold, 0.4f)];
        foreach (var (x, y, paper, ribbon, size) in parcels)
            Outdoors.Stand(m, x, y, () => m.With(Matrix4x4.CreateScale(size), () => Vessels.Gift(m, paper, ribbon)), x * 40);
        People(m, (Folk.Girl, -1.75f, 0.5f, 120), (Folk.Carrier, -2.35f, 0.85f, 125), (Folk.Maid, 1.7f, 0.45f, 330), (Folk.Girl, 2.3f, 0.9f, 325));
        Outdoors.Stand(m, 0, -0.75f, () => Soldier.Draw(m, Kit.Of(Job.Hero), new Pose()), 45);
    }

    /// <summary>Whoever beats such a one brings something home for everybody.</summary>
    private static void Hunt(Mesh m)
    {
        Outdoors.Stand(m, 1.45f, -0.3f, () => m.At(0, 0, 0, () => Giants.Troll().Draw(m), -60, 1.1f));
        Outdoors.Stand(m, -1.75f, -0.15f, () => TroopArtist.Rider(m, Pose.Strike(Job.Hero, 1), 0.2f, true, Palette.ClothBlue), 135);
        foreach (var (x, y, job, tier, step) in (ReadOnlySpan<(float, float, Job, int, int)>)
            [(-0.45f, 0.5f, Job.Infantry, 4, 2), (-1.2f, 0.95f, Job.Archer, 4, 1), (-2.45f, 0.75f, Job.Mage, 3, 2)])
            Outdoors.Stand(m, x, y, () => Soldier.Draw(m, Kit.Of(job, tier), Pose.Strike(job, step)), 135);
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(2.5f, -0.5f, 0.32f), (0.5f, -1.4f, 0.35f), (2.3f, 0.8f, 0.2f)])
            Outdoors.Stand(m, x, y, () => m.Rocks(0, 0, size, 5));
    }

    /// <summary>The guild's board is still bare, and nobody wants to begin.</summary>
    private static void Notice(Mesh m)
    {
        Outdoors.House(m, GuildHall, -2f, -1.7f, 0.72f);
        Outdoors.Stand(m, 0.7f, 0.1f, () =>
        {
            foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Beam(new(s * 0.75f, 0, 0), new(s * 0.75f, 0, 1.2f), 0.09f, Palette.Wood, 0.7f);
            // The board is 1.5 wide and so ends at the posts' middles, 0.75 either side. Its top,
            // 0.45 + 0.66 = 1.11, stays just under the roof at 1.16.
            m.PlankBlock(0, 0, 0.45f, 1.5f, 0.07f, 0.66f, Palette.LightWood, 0.11f);
            m.Gable(0, 0, 1.16f, 1.75f, 0.34f, 0.2f, Palette.RoofBlue, Palette.Wood, Palette.Wood);
        }, -45);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) Outdoors.Stand(m, 0.7f + s * 1.4f, 0.3f, () => m.Brazier(0, 0, 0, 1.7f));
        // 225 looks straight away from the viewer, so 210 here and 240 for the archer turn both to
        // the board.
        Outdoors.Stand(m, 0.3f, 0.9f, () => Townsfolk.Draw(m, Folk.Girl, new Pose()), 210);
        Outdoors.Stand(m, 1.15f, 0.95f, () => Soldier.Draw(m, Kit.Of(Job.Archer, 4), new Pose()), 240);
        Outdoors.Stand(m, 2.7f, 0.7f, () => Townsfolk.Draw(m, Folk.Monk, Pose.Walk(0.2f)), 310);
        Outdoors.Stand(m, -1.7f, 0.8f, () => Mage(m, 3, 0.6f), 130);
    }

    /// <summary>Guilds from everywhere have pitched their tents side by side.</summary>
    private static void Banners(Mesh m)
    {
        Material[] colours = [Palette.ClothRed, Palette.ClothBlue, Palette.ClothGreen, Palette.ClothPurple, Palette.RoofRed];
        for (int i = 0; i < 5; i++)
        {
            int n = i;
            // A shallow arc, open to the viewer: the middle tent is at y -0.8, and the outer ones,
            // at x -2.7 and 2.7, come forward to -0.3.
            float x = (i - 2) * 1.35f, y = MathF.Abs(i - 2) * 0.25f - 0.8f;
            Outdoors.Stand(m, x, y, () =>
            {
                // Even tents wear their guild's colour and odd ones cream, but each flag takes
                // colours[n], so the list needs an entry for every tent.
                m.Tent(1.1f, 0.95f, 0.95f, n % 2 == 0 ? colours[n] : Palette.ClothCream);
                m.Flag(-0.5f, -0.5f, 0, 1.9f, 0.42f, colours[n]);
            }, 45 + (i - 2) * 10);
            var kit = Kit.Of(n % 2 == 0 ? Job.Infantry : n == 1 ? Job.Archer : Job.Mage, 4).In(colours[n]);
            Outdoors.Stand(m, x + 0.1f, y + 1.3f, () => Soldier.Draw(m, kit, new()), 45 - (i - 2) * 15);
        }
    }
}
