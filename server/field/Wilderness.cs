using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Resource fields and monsters, spread evenly over the continent when the world is new.</summary>
public static class Wilderness
{
    private const int ObjectsPerSection = 8;

    public static void Grow(ServerStarted started, Turn turn)
    {
        foreach (var continent in Continent.All.Where(one => !HasAny(one, turn)))
        {
            for (int section = 1; section <= WorldMap.Sections; section++)
            {
                MapCell[] cells = [.. WorldMap.CellsOf(section).Where(turn.Game.Land.IsOpen)];
                turn.Random.Shuffle(cells);
                foreach (var cell in cells.Take(ObjectsPerSection)) Field.Place(Grown(continent.InWorld(cell), turn), turn);
            }
        }
    }

    private static bool HasAny(Continent continent, Turn turn)
    {
        var corner = continent.InWorld(default);
        return turn.Database.Value<long>($"SELECT count(*) FROM field WHERE x BETWEEN {2 * corner.Column} AND {2 * corner.Column + WorldMap.Width - 1} AND y BETWEEN {corner.Row} AND {corner.Row + WorldMap.Height - 1}") > 0;
    }

    /// <summary>
    /// In older files wild things can lie where nobody reaches them: on scenery, on each other, or under a castle.
    /// Those move within their section; castles never do.
    /// </summary>
    public static void Mend(ServerStarted started, Turn turn)
    {
        var castles = turn.Database.Query($"SELECT x, y FROM field WHERE uid IN (SELECT uid FROM castle)", row => MapCell.Of(row.GetInt32(0), row.GetInt32(1)));
        var taken = castles.SelectMany(cell => cell.Footprint(FieldObjectCode.Castle)).ToHashSet();
        var wild = turn.Database.Query($"SELECT uid, x, y FROM field WHERE uid NOT IN (SELECT uid FROM castle) ORDER BY uid", row => (Uid: row.GetInt64(0), Cell: MapCell.Of(row.GetInt32(1), row.GetInt32(2))));
        var lost = wild.FindAll(one => !turn.Game.Land.IsOpen(one.Cell) || !taken.Add(one.Cell));
        foreach (var (uid, cell) in lost)
        {
            MapCell[] free = [.. WorldMap.CellsOf(cell.Section).Where(one => turn.Game.Land.IsOpen(one) && !taken.Contains(one))];
            if (free.Length == 0)
            {
                turn.Database.Execute($"DELETE FROM field WHERE uid = {uid}");
                continue;
            }
            var place = free[turn.Random.Next(free.Length)];
            taken.Add(place);
            var thing = turn.Database.Query($"SELECT record FROM field WHERE uid = {uid}", row => Records.Read<FIELD_OBJECT_INFO>(row.GetFieldValue<byte[]>(0)))[0];
            thing.location = Field.PlaceOf(place);
            Field.Place(thing, turn);
        }
    }

    private static FIELD_OBJECT_INFO Grown(MapCell cell, Turn turn) => new()
    {
        field_object_uid = turn.NewUid(),
        object_code = turn.Random.Next(2) == 0
            ? turn.Random.Next(FieldObjectCode.FirstResource, FieldObjectCode.GoldMine + 1)
            : turn.Random.Next(FieldObjectCode.FirstMonster, FieldObjectCode.LastMonster + 1),
        level = turn.Random.Next(1, 6),
        location = Field.PlaceOf(cell),
        create_datetime = turn.Now,
        state = (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL,
    };
}
