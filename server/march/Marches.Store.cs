using Tavrin.Packet;

namespace Server;

// The file keeps the records as they travel.
public static partial class Marches
{
    /// <summary>The most that one message tells of: more would not fit into it.</summary>
    internal const int MostShown = 100;

    internal static MARCH_INFO? Find(ulong uid, Turn turn) =>
        turn.Database.Query($"SELECT record FROM march WHERE uid = {uid}", row => Records.Read<MARCH_INFO>(row.GetFieldValue<byte[]>(0))).FirstOrDefault();

    public static List<MARCH_INFO> Of(ulong castle, Turn turn) =>
        turn.Database.Query($"SELECT record FROM march WHERE castle = {castle} ORDER BY uid", row => Records.Read<MARCH_INFO>(row.GetFieldValue<byte[]>(0)));

    /// <summary>Those on their way to a castle, at work there, and on their way back.</summary>
    internal static List<MARCH_INFO> At(ulong target, Turn turn) =>
        turn.Database.Query($"SELECT record FROM march WHERE target = {target} ORDER BY uid", row => Records.Read<MARCH_INFO>(row.GetFieldValue<byte[]>(0)));

    /// <summary>The marches that move across a part of the map, as the asker may see them.</summary>
    internal static List<MARCH_INFO> Across(Field.Part part, Turn turn) =>
        [.. turn.Database.Query($"""
            SELECT record FROM march_way JOIN march USING (uid)
            WHERE west <= {part.Right} AND east >= {part.Left} AND north <= {part.Bottom} AND south >= {part.Top}
            ORDER BY uid LIMIT {MostShown}
            """, row => Records.Read<MARCH_INFO>(row.GetFieldValue<byte[]>(0)))
            .Select(march => Place(march.start_dominion_info!.uid == turn.Uid ? march : Veil(march, Unknown(march)), turn))];

    /// <summary>Moves a record's march to where it is now: players draw it onwards from there.</summary>
    internal static MARCH_INFO Place(MARCH_INFO march, Turn turn)
    {
        if (IsMoving(march)) (march.start_offset, march.last_update_datetime) = (PositionOf(march, turn.Now), turn.Now);
        return march;
    }

    /// <summary>What anybody sees of a column: that soldiers walk in it, but not which, nor how many.</summary>
    private static List<TROOP_INFO> Unknown(MARCH_INFO march) => march.troops!.Count > 0 ? [new()] : [];

    /// <summary>The march as strangers see it: who comes from where, but not with what.</summary>
    internal static MARCH_INFO Seen(MARCH_INFO march, List<TROOP_INFO> troops) => Veil(Records.Copy(march), troops);

    private static MARCH_INFO Veil(MARCH_INFO march, List<TROOP_INFO> troops)
    {
        (march.troops, march.resources, march.capacity) = (troops, new(), 0);
        return march;
    }

    /// <summary>Keeps what has changed of a march, and across which part of the map it moves.</summary>
    internal static void Store(MARCH_INFO march, Turn turn)
    {
        turn.Database.Execute($"""
            INSERT INTO march (uid, castle, target, record)
            VALUES ({march.march_uid}, {march.start_dominion_info!.uid}, {march.target_field_object_uid}, {Records.Write(march)})
            ON CONFLICT (uid) DO UPDATE SET target = excluded.target, record = excluded.record
            """);
        turn.Database.Execute($"DELETE FROM march_way WHERE uid = {march.march_uid}");
        if (!IsMoving(march)) return;
        var (a, b) = (march.start_loc!.Cell(), march.target_loc!.Cell());
        turn.Database.Execute($"""
            INSERT INTO march_way (uid, west, east, north, south)
            VALUES ({march.march_uid}, {Math.Min(a.X, b.X)}, {Math.Max(a.X, b.X)}, {Math.Min(a.Y, b.Y)}, {Math.Max(a.Y, b.Y)})
            """);
    }

    private static void Strike(MARCH_INFO march, Turn turn)
    {
        turn.Database.Execute($"DELETE FROM march WHERE uid = {march.march_uid}");
        turn.Database.Execute($"DELETE FROM march_way WHERE uid = {march.march_uid}");
    }

    /// <summary>Files of earlier builds don't say where marches move.</summary>
    public static void FindWays(ServerStarted started, Turn turn)
    {
        foreach (var march in turn.Database.Query($"SELECT record FROM march WHERE uid NOT IN (SELECT uid FROM march_way)",
            row => Records.Read<MARCH_INFO>(row.GetFieldValue<byte[]>(0))))
            Store(march, turn);
    }
}
