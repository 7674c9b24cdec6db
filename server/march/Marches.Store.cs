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
            SELECT march.record FROM march JOIN field AS home ON home.uid = march.castle LEFT JOIN field AS goal ON goal.uid = march.target
            WHERE min(home.x, ifnull(goal.x, home.x)) <= {part.Right} AND max(home.x, ifnull(goal.x, home.x)) >= {part.Left}
                AND min(home.y, ifnull(goal.y, home.y)) <= {part.Bottom} AND max(home.y, ifnull(goal.y, home.y)) >= {part.Top}
            ORDER BY march.uid
            """, row => Records.Read<MARCH_INFO>(row.GetFieldValue<byte[]>(0))).Where(IsMoving).Take(MostShown)
            .Select(march => Place(march.start_dominion_info!.uid == turn.Uid ? march : Veil(march, []), turn))];

    /// <summary>Moves a record's march to where it is now: players draw it onwards from there.</summary>
    internal static MARCH_INFO Place(MARCH_INFO march, Turn turn)
    {
        march.start_offset = PositionOf(march, turn.Now);
        return march;
    }

    /// <summary>The march as strangers see it: who comes from where, but not with what.</summary>
    internal static MARCH_INFO Seen(MARCH_INFO march, List<TROOP_INFO> troops) => Veil(Records.Copy(march), troops);

    private static MARCH_INFO Veil(MARCH_INFO march, List<TROOP_INFO> troops)
    {
        (march.troops, march.resources, march.capacity) = (troops, new(), 0);
        return march;
    }

    /// <summary>Keeps what has changed of a march.</summary>
    internal static void Store(MARCH_INFO march, Turn turn) => turn.Database.Execute($"""
        INSERT INTO march (uid, castle, target, record)
        VALUES ({march.march_uid}, {march.start_dominion_info!.uid}, {march.target_field_object_uid}, {Records.Write(march)})
        ON CONFLICT (uid) DO UPDATE SET target = excluded.target, record = excluded.record
        """);
}
