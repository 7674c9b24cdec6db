using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Where a lord would send his own men: full, free, and not far from who asks.</summary>
internal static class GoodPlaces
{
    private const int Reach = 48, Known = 4;

    /// <summary>As players write a place, such as 120:300; null when there is none.</summary>
    public static string? Find(Castle castle, Turn turn)
    {
        var place = castle.Dominion.location!;
        var home = place.Cell();
        FIELD_OBJECT_INFO[] best = [.. Field.In(new(home.X - Reach / 2, home.Y - Reach, home.X + Reach / 2, home.Y + Reach), turn)
            .Where(one => Sites.IsUntouched(one) && one.location!.empire_code == place.empire_code)
            .OrderByDescending(one => one.level).ThenBy(one => home.DistanceTo(one.location!.Cell())).Take(Known)];
        return best.Length > 0 && best[turn.Random.Next(best.Length)].location is { } found ? $"{found.tile_x}:{found.tile_y}" : null;
    }
}
