using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What stands on the continent's map. A castle's object has the castle's own uid.</summary>
public static class Field
{
    // Far enough to fill the sections next to the one asked for.
    private const int ViewWidth = 24;
    private const int ViewHeight = 48;

    public static GET_FIELD_RES View(GET_FIELD_REQ request, Turn turn)
    {
        var centre = request.location!;
        turn.Require(centre.empire_code == Continent.Code, ERRCODE.FAIL_NO_CONTINENT);
        return new() { field_objects = Around(centre.tile_x, centre.tile_y, ViewWidth, ViewHeight, turn), marches = Marches.Across(centre.tile_x, centre.tile_y, ViewWidth, ViewHeight, turn) };
    }

    internal static List<FIELD_OBJECT_INFO> Around(int x, int y, int width, int height, Turn turn)
    {
        var objects = turn.Database.Query(
            $"SELECT record FROM field WHERE x BETWEEN {(long)x - width} AND {(long)x + width} AND y BETWEEN {(long)y - height} AND {(long)y + height}",
            row => Records.Read<FIELD_OBJECT_INFO>(row.GetFieldValue<byte[]>(0)));
        foreach (var castle in objects.Where(one => one.object_code == FieldObjectCode.Castle))
            Show(castle, turn);
        return objects;
    }

    /// <summary>What stands on a cell, or the castle that covers it.</summary>
    internal static FIELD_OBJECT_INFO? At(MapCell cell, Turn turn)
    {
        var near = Around(cell.X, cell.Y, 2, 2, turn);
        return near.Find(one => one.location!.Cell() == cell)
            ?? near.Find(one => one.object_code == FieldObjectCode.Castle && one.location!.Cell().Footprint(FieldObjectCode.Castle).Contains(cell));
    }

    public static MapCell Cell(this LOCATION_INFO place) => MapCell.Of(place.tile_x, place.tile_y);

    /// <summary>A castle looks different from outside now.</summary>
    internal static void Tell(Castle castle, Turn turn)
    {
        var place = castle.Dominion.location!;
        turn.PushToAll(new UPDATE_FIELD_OBJECT_NOTI { noti_type = (int)NOTI_TYPE.NOTI_TYPE_UPDATE, field_obejct = At(place.Cell(), turn) });
    }

    private static void Show(FIELD_OBJECT_INFO one, Turn turn)
    {
        var castle = turn.Game.Castles.Look(one.field_object_uid)!;
        one.occupy_dominion_info = castle.Card();
        one.level = one.occupy_dominion_info.level;
        one.is_protected = Protection.Covers(castle, turn) ? 1 : 0;
    }

    /// <summary>Puts an object on the map, or stores what has changed of it.</summary>
    internal static void Place(FIELD_OBJECT_INFO one, Turn turn)
    {
        turn.Database.Execute($"""
            INSERT INTO field (uid, x, y, record) VALUES ({one.field_object_uid}, {one.location!.tile_x}, {one.location.tile_y}, {Records.Write(one)})
            ON CONFLICT (uid) DO UPDATE SET x = excluded.x, y = excluded.y, record = excluded.record
            """);
    }

    /// <summary>A tile with room for a castle. Players gather in the middle, and the settled land grows with them.</summary>
    /// <exception cref="RefusedException">The continent is full.</exception>
    internal static LOCATION_INFO FreePlace(Turn turn)
    {
        for (int tries = 0; tries < 1000; tries++)
        {
            int reach = Math.Min(24 + tries, WorldMap.Width / 2 - 4);
            int x = WorldMap.Width / 2 + turn.Random.Next(-reach, reach);
            int y = WorldMap.Height / 2 + turn.Random.Next(-2 * reach, 2 * reach);
            if (turn.Game.Land.HasRoom(x, y) && IsFree(x, y, turn))
                return PlaceOf(MapCell.Of(x, y));
        }
        throw new RefusedException(ERRCODE.FAIL_NO_CONTINENT);
    }

    /// <summary>A tile with room for a castle within a rectangle, or null when none was found.</summary>
    internal static LOCATION_INFO? FreePlaceIn(int x, int y, int width, int height, Turn turn)
    {
        for (int tries = 0; tries < 50; tries++)
        {
            var (atX, atY) = (x + turn.Random.Next(width), y + turn.Random.Next(height));
            if (turn.Game.Land.HasRoom(atX, atY) && IsFree(atX, atY, turn))
                return PlaceOf(MapCell.Of(atX, atY));
        }
        return null;
    }

    internal static LOCATION_INFO PlaceOf(MapCell cell) => new() { empire_code = Continent.Code, tile_x = cell.X, tile_y = cell.Y };

    private static bool IsFree(int x, int y, Turn turn) =>
        turn.Database.Value<long>($"SELECT count(*) FROM field WHERE x BETWEEN {x - 2} AND {x + 2} AND y BETWEEN {y - 3} AND {y + 3}") == 0;
}
