using Tavrin.Packet;

namespace Server;

/// <summary>Records of the protocol as bytes, which is how the file keeps those that are many.</summary>
public static class Records
{
    public static byte[] Write(IRecord record)
    {
        var stream = new ByteStream();
        record.Encode(stream);
        return stream.Written.ToArray();
    }

    public static T Read<T>(byte[] bytes) where T : IRecord, new()
    {
        var record = new T();
        record.Decode(bytes, 0);
        return record;
    }

    public static T Copy<T>(T record) where T : IRecord, new() => Read<T>(Write(record));
}
