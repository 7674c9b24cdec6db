using Tavrin.Packet;

namespace Server;

public static partial class Marches
{
    internal static MARCH_INFO? Find(ulong uid, Turn turn) =>
        turn.Database.Query($"SELECT record FROM march WHERE uid = {uid}", row => Read(row.GetFieldValue<byte[]>(0))).FirstOrDefault();

    internal static List<MARCH_INFO> Of(ulong castle, Turn turn) =>
        turn.Database.Query($"SELECT record FROM march WHERE castle = {castle} ORDER BY uid", row => Read(row.GetFieldValue<byte[]>(0)));

    /// <summary>Those to a castle and those that work there.</summary>
    internal static List<MARCH_INFO> At(ulong target, Turn turn) =>
        turn.Database.Query($"SELECT record FROM march WHERE target = {target} ORDER BY uid", row => Read(row.GetFieldValue<byte[]>(0)));

    /// <summary>Keeps what has changed of a march.</summary>
    internal static void Store(MARCH_INFO march, Turn turn)
    {
        var record = new ByteStream();
        march.Encode(record);
        turn.Database.Execute($"""
            INSERT INTO march (uid, castle, target, record)
            VALUES ({march.march_uid}, {march.start_dominion_info!.uid}, {march.target_field_object_uid}, {record.Written.ToArray()})
            ON CONFLICT (uid) DO UPDATE SET record = excluded.record
            """);
    }

    private static MARCH_INFO Read(byte[] record)
    {
        var march = new MARCH_INFO();
        march.Decode(record, 0);
        return march;
    }
}
