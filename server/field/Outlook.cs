using Rules;

namespace Server;

/// <summary>What everybody sees of a castle on the map. Turns compare it, so nobody has to say that it has changed.</summary>
internal readonly record struct Outlook(uint Level, string Name, GuildBadge? Guild, int Fire, ulong FireEnd)
{
    public static Outlook Of(Castle castle) => new(
        castle.Buildings.Find(one => one.building_code == BuildingCode.Castle)?.level ?? 1, castle.Dominion.name, castle.Guild, castle.Dominion.fire_type,
        castle.Dominion.fire_end_datetime);
}
