using System.Buffers.Binary;
using System.IO.Compression;

namespace Engine;

/// <summary>
/// An opaque picture at half a byte a pixel, as graphics cards read it (BC1): every 4 by 4 pixels have two colours and mixtures of
/// them. A file of it has a signature, the size, and the packed blocks of the picture and of its half-size copy.
/// </summary>
public sealed record Blocks(int Width, int Height, byte[] Full, byte[] Half)
{
    private const uint Signature = 0x314B4C42; // "BLK1"
    private const int Head = 12, Largest = 16384;

    /// <summary>Bytes of a picture of that size.</summary>
    public static int Size(int width, int height) => (width + 3) / 4 * ((height + 3) / 4) * 8;

    public byte[] Write()
    {
        using var m = new MemoryStream();
        var head = new byte[Head];
        BinaryPrimitives.WriteUInt32LittleEndian(head, Signature);
        BinaryPrimitives.WriteInt32LittleEndian(head.AsSpan(4), Width);
        BinaryPrimitives.WriteInt32LittleEndian(head.AsSpan(8), Height);
        m.Write(head);
        using (var packed = new BrotliStream(m, CompressionLevel.Optimal, true))
        {
            packed.Write(Full);
            packed.Write(Half);
        }
        return m.ToArray();
    }

    /// <summary>None for any other kind of file, and for a damaged one.</summary>
    public static unsafe Blocks? Read(ReadOnlySpan<byte> data)
    {
        if (data.Length < Head || BinaryPrimitives.ReadUInt32LittleEndian(data) != Signature) return null;
        int width = BinaryPrimitives.ReadInt32LittleEndian(data[4..]), height = BinaryPrimitives.ReadInt32LittleEndian(data[8..]);
        if (width is < 2 or > Largest || height is < 2 or > Largest) return null;
        var blocks = new Blocks(width, height, new byte[Size(width, height)], new byte[Size(width / 2, height / 2)]);
        fixed (byte* p = data)
        {
            using var packed = new BrotliStream(new UnmanagedMemoryStream(p + Head, data.Length - Head), CompressionMode.Decompress);
            try
            {
                packed.ReadExactly(blocks.Full);
                packed.ReadExactly(blocks.Half);
            }
            catch (Exception e) when (e is IOException or InvalidDataException or InvalidOperationException) { return null; }
        }
        return blocks;
    }

    /// <summary>For cards that cannot read them.</summary>
    public static byte[] Unpack(byte[] blocks, int width, int height)
    {
        var rgba = new byte[width * height * 4];
        int across = (width + 3) / 4;
        Span<Vector3> colours = stackalloc Vector3[4];
        for (int at = 0; at < blocks.Length; at += 8)
        {
            ulong block = BinaryPrimitives.ReadUInt64LittleEndian(blocks.AsSpan(at));
            Mix((int)(block & 0xFFFF), (int)(block >> 16 & 0xFFFF), colours);
            int left = at / 8 % across * 4, top = at / 8 / across * 4;
            for (int i = 0; i < 16; i++)
            {
                int x = left + i % 4, y = top + i / 4;
                if (x >= width || y >= height) continue;
                var c = colours[(int)(block >> (32 + 2 * i) & 3)] + new Vector3(0.5f);
                int p = (y * width + x) * 4;
                (rgba[p], rgba[p + 1], rgba[p + 2], rgba[p + 3]) = ((byte)c.X, (byte)c.Y, (byte)c.Z, 255);
            }
        }
        return rgba;
    }

    /// <summary>The four colours of a block, from its two of 16 bits.</summary>
    public static void Mix(int a, int b, Span<Vector3> to)
    {
        (to[0], to[1]) = (Colour(a), Colour(b));
        (to[2], to[3]) = ((2 * to[0] + to[1]) / 3, (to[0] + 2 * to[1]) / 3);
    }

    private static Vector3 Colour(int c)
    {
        int r = c >> 11, g = c >> 5 & 63, b = c & 31;
        return new(r << 3 | r >> 2, g << 2 | g >> 4, b << 3 | b >> 2);
    }
}
