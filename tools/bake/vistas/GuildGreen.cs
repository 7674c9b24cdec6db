/*
 * Paints two pictures of a guild's hall with soldiers of several jobs and tiers before it, both
 * through Outdoors with a callback that fills the mesh. Company spreads them evenly about the
 * middle, while Paint gathers everything it places on the right.
 */
namespace Bake;

/// <summary>The green before a guild's hall, with members of every kind. On the left is room for the guild's own emblem.</summary>
public sealed class GuildGreen : IArtist
{
    private const int W = 1250, H = 430, Foot = 327, GuildHall = 40100106;

    public IEnumerable<string> Sources => ["vistas/GuildGreen.cs", "vistas/Outdoors.cs", "vistas/Landscape.cs", "shapes", "town", "troops",
        "effects/Clouds.cs", "world/Mountains.cs"];

    public IEnumerable<Drawing> Drawings() =>
        [new("resources", "guild", "guild_green", Paint), new("resources", "guild", "guild_company", Company)];

    /// <summary>All of them side by side, for a low place.</summary>
    private static SKBitmap Company() => new Outdoors(920, 246, 204, 104, Daylight.Noon, new(690, 40)).Paint(m =>
    {
        Outdoors.House(m, GuildHall, 0, -1.1f, 0.45f);
        (Kit Kit, float X)[] soldiers =
            [(Kit.Of(Job.Archer, 4), -3.5f), (Kit.Of(Job.Infantry, 3), -2.75f), (Kit.Of(Job.Mage, 3), -2), (Kit.Of(Job.Infantry, 5), -1.25f),
            (Kit.Of(Job.Hero, 3), 0), (Kit.Of(Job.Mage, 5), 1.25f), (Kit.Of(Job.Archer, 2), 2), (Kit.Of(Job.Infantry, 4), 2.75f), (Kit.Of(Job.Mage, 2), 3.5f)];
        // The line bends: the hero in the middle stands nearest, at 0.65, and the ends at 0.37.
        // Turns go from 76.5 on the left over 45, straight at the viewer, to 13.5 on the right, so
        // both wings look inward.
        foreach (var (kit, x) in soldiers) Outdoors.Stand(m, x, 0.65f - MathF.Abs(x) * 0.08f, () => Soldier.Draw(m, kit, new()), 45 - x * 9);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            Outdoors.Stand(m, s * 2.4f, -0.6f, () => m.Tent(1.1f, 0.95f, 0.8f, s < 0 ? Palette.ClothRed : Palette.ClothBlue), 45 + s * 15);
            Outdoors.Stand(m, s * 1.45f, -0.4f, () => m.Flag(0, 0, 0, 1.3f, 0.38f, s < 0 ? Palette.ClothRed : Palette.ClothBlue));
        }
    }, free: 4.1f, wood: 5);

    private static SKBitmap Paint() => new Outdoors(W, H, Foot, 118, Daylight.Noon, new(W * 0.38f, Foot - 156)).Paint(m =>
    {
        // No x in this scene is below 1.3, which is 153 pixels right of the middle at 118 pixels a
        // unit; anything further left would take the emblem's room.
        Outdoors.House(m, GuildHall, 2.55f, -1.3f, 0.45f);
        // Low windows cut off the right end.
        Outdoors.Stand(m, 4.15f, -1.1f, () => m.Tent(1.1f, 0.95f, 0.95f, Palette.ClothCream), 35);
        Outdoors.Stand(m, 1.3f, -0.4f, () => m.Flag(0, 0, 0, 1.35f, 0.4f, Palette.ClothRed));
        Outdoors.Stand(m, 3.7f, -0.5f, () => m.Flag(0, 0, 0, 1.35f, 0.4f, Palette.ClothBlue));
        (Job Job, int Tier)[] members = [(Job.Archer, 4), (Job.Infantry, 3), (Job.Mage, 3), (Job.Hero, 3), (Job.Infantry, 5), (Job.Mage, 2)];
        for (int i = 0; i < members.Length; i++)
        {
            var (job, tier) = members[i];
            // From 75 down to 25 in steps of 10, so the hero, fourth in the list, gets 45 and
            // faces the viewer.
            int turn = 75 - i * 10;
            Outdoors.Stand(m, 1.5f + i * 0.52f, 0.55f + i % 2 * 0.3f, () => Soldier.Draw(m, Kit.Of(job, tier), new Pose()), turn);
        }
    }, free: 4.6f, wood: 5);
}
