using Rules;

namespace Server;

/// <summary>
/// In older files castles hide each other, or stand behind mountains. A neighbour steps aside as soon as nobody
/// marches to or from him; players stay where they are.
/// </summary>
internal static class NeighbourPlaces
{
    public static void Mend(Turn turn)
    {
        var castles = turn.Database.Query($"SELECT uid, x, y FROM field WHERE uid IN (SELECT uid FROM castle)",
            row => (Uid: (ulong)row.GetInt64(0), Cell: MapCell.Of(row.GetInt32(1), row.GetInt32(2))))
            .ToDictionary(one => one.Uid, one => one.Cell);
        foreach (ulong uid in turn.Database.Query($"SELECT uid FROM neighbour ORDER BY uid", row => (ulong)row.GetInt64(0)))
        {
            bool hidden = castles.TryGetValue(uid, out var cell)
                && (castles.Any(one => one.Key != uid && CastlePlaces.Crowd(one.Value, cell)) || !turn.Game.Land.HasRoom(cell.X, cell.Y));
            if (!hidden || !IsAtRest(uid, turn)) continue;
            var castle = turn.CastleOf(uid);
            var place = castle.Dominion.location!;
            if (CastlePlaces.FindBySection(Continent.Of(castle), place.tile_x, place.tile_y, turn) is not { } free) continue;
            CastleMoves.SetDown(castle, free, turn);
            castles[uid] = free.Cell();
        }
    }

    private static bool IsAtRest(ulong uid, Turn turn) =>
        turn.Database.Value<long>($"""
            SELECT EXISTS (SELECT 1 FROM march WHERE castle = {uid} OR target = {uid}) OR EXISTS (SELECT 1 FROM rally WHERE doc ->> '$.Target' = {uid})
            """) == 0;
}
