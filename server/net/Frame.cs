using System.Buffers.Binary;
using System.Text;
using Tavrin.Packet;

namespace Server;

/// <summary>A message as it travels: its length in four bytes, counting themselves, then the key and the fields.</summary>
internal static class Frame
{
    /// <summary>A request with an empty token; nothing shorter is a frame.</summary>
    public const int Shortest = 10;

    /// <exception cref="InvalidOperationException">The message is longer than the client can take.</exception>
    public static byte[] Of(IProtocol message) =>
        Frames.Write(message) is { Length: <= Frames.Longest } frame
            ? frame : throw new InvalidOperationException($"{message.GetType().Name} is too long to be sent.");

    public static uint Key(ReadOnlySpan<byte> frame) => BinaryPrimitives.ReadUInt32LittleEndian(frame[4..]);

    /// <summary>The session token, first field of every request but the sign-in.</summary>
    public static string Token(ReadOnlySpan<byte> frame)
    {
        int length = BinaryPrimitives.ReadInt16LittleEndian(frame[8..]);
        return length > 0 && length <= frame.Length - 10 ? Encoding.UTF8.GetString(frame.Slice(10, length)) : "";
    }

    /// <summary>An answer that holds its error code only; the client leaves the rest at its defaults.</summary>
    public static byte[] Refusal(uint answerKey, ERRCODE code)
    {
        byte[] frame = new byte[12];
        BinaryPrimitives.WriteInt32LittleEndian(frame, frame.Length);
        BinaryPrimitives.WriteUInt32LittleEndian(frame.AsSpan(4), answerKey);
        BinaryPrimitives.WriteInt32LittleEndian(frame.AsSpan(8), (int)code);
        return frame;
    }
}
