using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Where castles can stand.</summary>
internal static class CastlePlaces
{
    /// <summary>A place with room around it. Players gather in the middle, and the settled land grows with them.</summary>
    /// <exception cref="RefusedException">The continent is full.</exception>
    public static LOCATION_INFO Find(Continent continent, Turn turn)
    {
        for (int tries = 0; tries < 1000; tries++)
        {
            int reach = Math.Min(24 + tries, WorldMap.Width / 2 - 4);
            int x = WorldMap.Width / 2 + turn.Random.Next(-reach, reach);
            int y = WorldMap.Height / 2 + turn.Random.Next(-2 * reach, 2 * reach);
            if (Free(continent, x, y, turn) is { } place) return place;
        }
        throw new RefusedException(ERRCODE.FAIL_NO_CONTINENT);
    }

    /// <summary>A place with room around it within a rectangle of a continent, or null when none was found.</summary>
    public static LOCATION_INFO? FindIn(Continent continent, int x, int y, int width, int height, Turn turn)
    {
        for (int tries = 0; tries < 50; tries++)
        {
            if (Free(continent, x + turn.Random.Next(width), y + turn.Random.Next(height), turn) is { } place) return place;
        }
        return null;
    }

    /// <summary>Whether a castle can be moved to a cell: woods make way for it, rock, water and whatever stands there don't.</summary>
    public static bool CanStand(MapCell cell, Turn turn)
    {
        var covered = cell.Footprint(FieldObjectCode.Castle);
        return Array.TrueForAll(covered, one => turn.Game.Land.CanBeCleared(one) && Continent.PlaceOf(one)?.empire_code == Continent.PlaceOf(cell)?.empire_code)
            && !Field.Near(cell, turn).Exists(one => one.location!.Cell().Footprint(one.object_code).Intersect(covered).Any());
    }

    private static LOCATION_INFO? Free(Continent continent, int x, int y, Turn turn)
    {
        if (!turn.Game.Land.HasRoom(x, y)) return null;
        var cell = continent.InWorld(MapCell.Of(x, y));
        long near = turn.Database.Value<long>($"SELECT count(*) FROM field WHERE x BETWEEN {cell.X - 2} AND {cell.X + 2} AND y BETWEEN {cell.Y - 3} AND {cell.Y + 3}");
        return near == 0 ? Field.PlaceOf(cell) : null;
    }
}
