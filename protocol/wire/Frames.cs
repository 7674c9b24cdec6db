using System.Buffers.Binary;

namespace Tavrin.Packet;

/// <summary>Whole frames: a length that counts itself, the message's key and its fields.</summary>
public static partial class Frames
{
    /// <summary>What the client's receive buffer holds.</summary>
    public const int Longest = 163840;

    [ThreadStatic] static ByteStream? scratch;

    public static T Read<T>(this byte[] frame) where T : IProtocol, new()
    {
        var message = new T();
        message.Decode(frame, 0);
        return message;
    }

    /// <summary>The frame that carries a message, or null when one of its texts or lists is too long to travel.</summary>
    public static byte[]? Write(IProtocol message)
    {
        var stream = scratch ??= new ByteStream();
        stream.Clear();
        return Write(message, stream) ? stream.Written.ToArray() : null;
    }

    /// <summary>Appends a message's frame; false, and nothing written, when the message cannot travel.</summary>
    public static bool Write(IProtocol message, ByteStream stream)
    {
        int start = stream.Length;
        stream.Blank(4);
        if (!message.Encode(stream))
        {
            stream.CutTo(start);
            return false;
        }
        var frame = stream.From(start);
        BinaryPrimitives.WriteInt32LittleEndian(frame, frame.Length);
        return true;
    }

    /// <summary>The class name behind a key, for logs.</summary>
    public static partial string NameOf(uint key);
}
