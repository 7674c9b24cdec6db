using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Tavrin.Packet;

/// <summary>A growable stream of bytes that messages write themselves to; clear it and use it again.</summary>
public sealed class ByteStream
{
    byte[] bytes = new byte[256];

    public int Length { get; private set; }

    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, Length);

    public void Clear() => Length = 0;

    internal void CutTo(int length) => Length = length;

    internal Span<byte> From(int start) => bytes.AsSpan(start, Length - start);

    /// <summary>Makes room for so many bytes, which the caller writes at once, and returns the first.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal ref byte Take(int count)
    {
        int start = Length;
        if (bytes.Length - start < count) Grow(count);
        Length = start + count;
        return ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(bytes), start);
    }

    internal void Blank(int count) => MemoryMarshal.CreateSpan(ref Take(count), count).Clear();

    internal bool Count(int count)
    {
        if (count > short.MaxValue) return false;
        Wire.Put(ref Take(2), 0, (short)count);
        return true;
    }

    internal bool Text(string? text)
    {
        if (string.IsNullOrEmpty(text)) return Count(0);
        if (text.Length > short.MaxValue) return false;
        int start = Length, room = text.Length * 3;
        ref byte count = ref Take(2 + room);
        int used = Encoding.UTF8.GetBytes(text, MemoryMarshal.CreateSpan(ref Unsafe.Add(ref count, 2), room));
        if (used > short.MaxValue) return false;
        Wire.Put(ref count, 0, (short)used);
        Length = start + 2 + used;
        return true;
    }

    /// <summary>Writes an array of fixed size; one that was replaced by a shorter array is filled up with zeros.</summary>
    internal bool Numbers<T>(T[]? numbers, int size) where T : unmanaged
    {
        var from = MemoryMarshal.AsBytes(numbers.AsSpan());
        int room = size * Unsafe.SizeOf<T>();
        if (from.Length > room) return false;
        var to = MemoryMarshal.CreateSpan(ref Take(room), room);
        from.CopyTo(to);
        to[from.Length..].Clear();
        return true;
    }

    void Grow(int count) => Array.Resize(ref bytes, Math.Max(bytes.Length * 2, checked(Length + count)));
}
