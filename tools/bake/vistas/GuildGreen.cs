namespace Bake;

/// <summary>The green before a guild's hall, with members of every kind. On the left is room for the guild's own emblem.</summary>
public sealed class GuildGreen : IArtist
{
    private const int W = 1250, H = 430, Foot = 327, GuildHall = 40100106;

    public IEnumerable<string> Sources => ["vistas/GuildGreen.cs", "vistas/Outdoors.cs", "vistas/Landscape.cs", "shapes", "town", "troops",
        "effects/Clouds.cs", "world/Mountains.cs"];

    public IEnumerable<Drawing> Drawings() => [new("resources", "guild", "guild_green", Paint)];

    private static SKBitmap Paint() => new Outdoors(W, H, Foot, 118, Daylight.Noon, new(W * 0.38f, Foot - 156)).Paint(m =>
    {
        Outdoors.House(m, GuildHall, 2.2f, -1.8f, 0.6f);
        Outdoors.Stand(m, 4.5f, -0.9f, () => m.Tent(1.1f, 0.95f, 0.95f, Palette.ClothBlue), 35);
        Outdoors.Stand(m, 0.95f, -0.4f, () => m.Flag(0, 0, 0, 1.35f, 0.4f, Palette.ClothRed));
        Outdoors.Stand(m, 3.55f, -0.5f, () => m.Flag(0, 0, 0, 1.35f, 0.4f, Palette.ClothBlue));
        (Job Job, int Tier)[] members = [(Job.Archer, 4), (Job.Infantry, 3), (Job.Mage, 3), (Job.Hero, 3), (Job.Infantry, 5), (Job.Mage, 2)];
        for (int i = 0; i < members.Length; i++)
        {
            var (job, tier) = members[i];
            int turn = 75 - i * 10;
            Outdoors.Stand(m, 1.3f + i * 0.58f, 0.55f + i % 2 * 0.3f, () => Soldier.Draw(m, Kit.Of(job, tier), new Pose()), turn);
        }
        Outdoors.Stand(m, 4.8f, 0.6f, () => Townsfolk.Draw(m, Folk.Girl, Pose.Walk(0.3f)), 315);
    }, free: 4.6f, wood: 5);
}
