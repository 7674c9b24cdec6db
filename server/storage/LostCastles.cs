using System.Text.Json;
using Microsoft.Data.Sqlite;
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Castles that can no longer be read, in a file of which no copy is left. The others play on: an empty castle stands where
/// each was, as marches, guilds and the map still know it. What is left of its record is kept, and its lord gets no new one.
/// </summary>
internal static class LostCastles
{
    /// <returns>False when no player has a castle left.</returns>
    public static bool SetAside(List<long> uids, Database database)
    {
        database.Begin();
        foreach (long uid in uids)
            database.Execute($"INSERT OR REPLACE INTO lost_castle SELECT uid, doc FROM castle WHERE uid = {uid}");
        if (database.Value<long>($"SELECT EXISTS (SELECT 1 FROM account WHERE uid NOT IN (SELECT uid FROM lost_castle))") == 0)
        {
            database.RollBack();
            return false;
        }
        // To take the old records out of the index of names, they would have to be read.
        database.Execute($"DROP INDEX castle_name");
        foreach (var castle in database.Query($"SELECT doc FROM castle WHERE uid NOT IN (SELECT uid FROM lost_castle)",
            row => JsonSerializer.Deserialize(row.GetString(0), Documents.Default.Castle)!))
        {
            Part(castle, uids);
            Write(castle, database);
        }
        foreach (long uid in uids)
            Write(Empty(uid, database), database);
        database.Execute($"CREATE UNIQUE INDEX castle_name ON castle (doc ->> '$.Dominion.name')");
        database.Commit();
        Console.Error.WriteLine($"{uids.Count} of the castles cannot be read and were set aside.");
        return true;
    }

    /// <summary>Somebody has the key to a castle that is not there any more.</summary>
    public static bool Include(ulong uid, Turn turn) =>
        turn.Game.Castles.Look(uid) == null || turn.Database.Value<long>($"SELECT EXISTS (SELECT 1 FROM lost_castle WHERE uid = {uid})") == 1;

    private static void Write(Castle castle, Database database) =>
        database.Execute($"UPDATE castle SET doc = {JsonSerializer.Serialize(castle, Documents.Default.Castle)} WHERE uid = {castle.Uid}");

    /// <summary>An empty castle knows nothing of friends or captives, so nobody else may count on it: heroes held there are home again.</summary>
    private static void Part(Castle castle, List<long> lost)
    {
        bool IsLost(ulong uid) => lost.Contains((long)uid);
        foreach (ulong uid in castle.Relations.Keys.Where(IsLost).ToList())
            castle.Relations.Remove(uid);
        castle.Captives.RemoveAll(one => IsLost(one.Owner));
        foreach (var hero in castle.Heroes.Where(hero => hero.prisoners is [{ from_dominion: { } captor }, ..] && IsLost(captor.uid)))
            (hero.state, hero.prisoners) = ((int)HERO_STATE.HERO_STATE_LIST, []);
    }

    private static Castle Empty(long uid, Database database)
    {
        var place = database.Query($"SELECT record FROM field WHERE uid = {uid}", row => Records.Read<FIELD_OBJECT_INFO>(row.GetFieldValue<byte[]>(0)).location)
            .FirstOrDefault();
        ulong now =
            (ulong)database.Value<long>($"SELECT max(doc ->> '$.Dominion.last_check_datetime') FROM castle WHERE uid NOT IN (SELECT uid FROM lost_castle)");
        return new()
        {
            Uid = (ulong)uid,
            Founded = now,
            Guild = database.Query($"SELECT doc FROM guild WHERE doc ->> {$"$.Ranks.\"{uid}\""} IS NOT NULL",
                row => JsonSerializer.Deserialize(row.GetString(0), Documents.Default.Guild)!.Badge).FirstOrDefault(),
            IsNeighbour = database.Value<long>($"SELECT EXISTS (SELECT 1 FROM neighbour WHERE uid = {uid})") == 1,
            Dominion = new() { name = $"#{uid}", location = place, last_check_datetime = now, last_spy_check_datetime = now, last_energy_check_datetime = now },
            Buildings = [.. Town.Start.Select(one => new BUILDING_INFO
            {
                position_code = (uint)one.Plot, building_code = (uint)one.Building, level = 1, state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED,
            })],
        };
    }
}
