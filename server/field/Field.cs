using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What stands on the map of the world. A castle's object has the castle's own uid.</summary>
public static class Field
{
    /// <summary>Everything in the section of the place asked for and in the eight around it, across borders too.</summary>
    public static GET_FIELD_RES View(GET_FIELD_REQ request, Turn turn)
    {
        var cell = Continent.CellOf(request.location);
        int x = Corner(cell.X, WorldMap.SectionWidth), y = Corner(cell.Y, WorldMap.SectionHeight);
        var part = new Part(x - WorldMap.SectionWidth, y - WorldMap.SectionHeight, x + 2 * WorldMap.SectionWidth - 1, y + 2 * WorldMap.SectionHeight - 1);
        return new() { field_objects = [.. In(part, turn), .. TrainingGround.In(part, turn)], marches = Marches.Across(part, turn) };

        static int Corner(int tile, int size) => (int)Math.Floor((double)tile / size) * size;
    }

    public static GET_FIELD_OBJECT_RES Look(GET_FIELD_OBJECT_REQ request, Turn turn)
    {
        var found = SeenAt(Continent.CellOf(request.location), turn) ?? throw new RefusedException(ERRCODE.FAIL_NO_FIELD_OBJECT);
        // A guild mate is told how many soldiers can join the lord's rally, and how many more his castle takes in.
        if (found.object_code == FieldObjectCode.Castle && Guilds.AreTogether(found.field_object_uid, turn.Uid, turn))
            (found.value, found.max_value) =
                ((int)Rallies.RoomWith(found.field_object_uid, turn), (int)Support.RoomIn(turn.CastleOf(found.field_object_uid), turn));
        return new() { field_object = found, occupied_marches = Marches.WorkingAt(found, turn) };
    }

    /// <summary>An empty record for a place where nothing stands.</summary>
    public static CLICK_FIELD_OBJECT_RES Click(CLICK_FIELD_OBJECT_REQ request, Turn turn)
    {
        var place = new LOCATION_INFO { empire_code = request.continent_code, tile_x = request.tile_x, tile_y = request.tile_y };
        return new() { field_object_info = SeenAt(Continent.CellOf(place), turn) ?? new() { location = place } };
    }

    /// <summary>A rectangle of the world's tiles, edges included.</summary>
    internal readonly record struct Part(long Left, long Top, long Right, long Bottom)
    {
        public bool Holds(MapCell cell) => cell.X >= Left && cell.X <= Right && cell.Y >= Top && cell.Y <= Bottom;
    }

    internal static List<FIELD_OBJECT_INFO> In(Part part, Turn turn)
    {
        var objects = turn.Database.Query($"SELECT record FROM field WHERE x BETWEEN {part.Left} AND {part.Right} AND y BETWEEN {part.Top} AND {part.Bottom}",
            row => Records.Read<FIELD_OBJECT_INFO>(row.GetFieldValue<byte[]>(0)));
        foreach (var one in objects) Show(one, turn);
        return objects;
    }

    /// <summary>What stands on a cell, or the castle that covers it.</summary>
    internal static FIELD_OBJECT_INFO? At(MapCell cell, Turn turn)
    {
        var near = Near(cell, turn);
        return near.Find(one => one.location!.Cell() == cell)
            ?? near.Find(one => one.object_code == FieldObjectCode.Castle && one.location!.Cell().Footprint(FieldObjectCode.Castle).Contains(cell));
    }

    /// <summary>What the asker sees there, his own training monster included.</summary>
    internal static FIELD_OBJECT_INFO? SeenAt(MapCell cell, Turn turn) => At(cell, turn) ?? TrainingGround.At(cell, turn);

    /// <summary>What could cover a cell, or a cell of a castle that stood there.</summary>
    internal static List<FIELD_OBJECT_INFO> Near(MapCell cell, Turn turn) => In(new(cell.X - 4, cell.Y - 4, cell.X + 4, cell.Y + 4), turn);

    /// <summary>The cell of a place, counted in the whole world.</summary>
    public static MapCell Cell(this LOCATION_INFO place) => Continent.CellOf(place);

    internal static LOCATION_INFO PlaceOf(MapCell cell) => Continent.PlaceOf(cell) ?? throw new RefusedException(ERRCODE.FAIL_CANNOT_MOVE_THERE);

    internal static void Tell(NOTI_TYPE change, Castle castle, Turn turn) => Tell(change, At(castle.Dominion.location!.Cell(), turn)!, turn);

    internal static void Tell(NOTI_TYPE change, FIELD_OBJECT_INFO one, Turn turn)
    {
        var news = new UPDATE_FIELD_OBJECT_NOTI { noti_type = (int)change, field_obejct = one };
        if (one.object_code == FieldObjectCode.TrainingMonster) turn.Push(one.occupy_dominion_info!.uid, news);
        else turn.PushToAll(news);
    }

    private static void Show(FIELD_OBJECT_INFO one, Turn turn)
    {
        if (one.object_code != FieldObjectCode.Castle)
        {
            // Whoever works there may have risen or joined a guild since.
            if (one.occupy_dominion_info!.uid != 0) one.occupy_dominion_info = turn.CardOf(one.occupy_dominion_info.uid);
            return;
        }
        var castle = turn.Game.Castles.Look(one.field_object_uid)!;
        one.occupy_dominion_info = castle.Card();
        one.level = one.occupy_dominion_info.level;
        one.is_protected = Protection.Covers(castle, turn) ? 1 : 0;
    }

    /// <summary>Null when it is gone.</summary>
    internal static FIELD_OBJECT_INFO? Find(ulong uid, Turn turn) =>
        turn.Database.Query($"SELECT record FROM field WHERE uid = {uid}", row => Records.Read<FIELD_OBJECT_INFO>(row.GetFieldValue<byte[]>(0))) is [var one]
            ? one : null;

    /// <summary>Takes a wild thing off the map.</summary>
    internal static void Remove(FIELD_OBJECT_INFO one, Turn turn)
    {
        turn.Database.Execute($"DELETE FROM field WHERE uid = {one.field_object_uid}");
        one.state = (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_WAIT_FOR_RESPAWN;
        Tell(NOTI_TYPE.NOTI_TYPE_FINISH, one, turn);
    }

    /// <summary>Puts an object on the map, or stores what has changed of it.</summary>
    public static void Place(FIELD_OBJECT_INFO one, Turn turn)
    {
        // Its lord's castle keeps it.
        if (one.object_code == FieldObjectCode.TrainingMonster) return;
        var cell = one.location!.Cell();
        turn.Database.Execute($"""
            INSERT INTO field (uid, x, y, record) VALUES ({one.field_object_uid}, {cell.X}, {cell.Y}, {Records.Write(one)})
            ON CONFLICT (uid) DO UPDATE SET x = excluded.x, y = excluded.y, record = excluded.record
            """);
    }
}
