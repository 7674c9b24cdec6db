using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Tavrin.Packet;

/// <summary>Reads one frame and never past its end: a read that returns false ends the message.</summary>
ref struct FrameReader
{
    readonly ref byte first;
    readonly int end;
    int at;

    internal FrameReader(byte[] frame, int startOffset, int header)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)startOffset, (uint)frame.Length, nameof(startOffset));
        first = ref MemoryMarshal.GetArrayDataReference(frame);
        end = frame.Length;
        at = startOffset + header;
    }

    internal readonly int At => at;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal readonly bool Has(int count) => end - at >= count;

    /// <summary>Steps over bytes that <see cref="Has"/> confirmed and returns the first.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal ref byte Take(int count)
    {
        ref byte start = ref Unsafe.Add(ref first, at);
        at += count;
        return ref start;
    }

    internal bool Number<T>(ref T number) where T : unmanaged
    {
        if (!Has(Unsafe.SizeOf<T>())) return false;
        number = Wire.Get<T>(ref Take(Unsafe.SizeOf<T>()), 0);
        return true;
    }

    internal bool Numbers<T>(ref T[] numbers, int size) where T : unmanaged
    {
        if (numbers?.Length != size) numbers = new T[size];
        int whole = Math.Min(size, Math.Max(0, end - at) / Unsafe.SizeOf<T>());
        if (whole == 0) return false;
        int count = whole * Unsafe.SizeOf<T>();
        MemoryMarshal.CreateReadOnlySpan(ref Take(count), count).CopyTo(MemoryMarshal.AsBytes(numbers.AsSpan()));
        return whole == size;
    }

    internal bool Text(ref string text)
    {
        text = "";
        if (!Count(out int count) || count < 0 || !Has(count)) return false;
        if (count > 0) text = Encoding.UTF8.GetString(MemoryMarshal.CreateReadOnlySpan(ref Take(count), count));
        return true;
    }

    internal bool Count(out int count)
    {
        count = 0;
        if (!Has(2)) return false;
        count = Wire.Get<short>(ref Take(2), 0);
        return true;
    }

    /// <summary>
    /// Makes a list with a place for each announced element, but no more than the rest of the frame can hold:
    /// a false count reserves nothing. A negative count leaves an empty list and ends the message.
    /// </summary>
    internal bool List<T>([NotNullWhen(true)] ref List<T>? list, int least, out Span<T> places, out bool suffice)
    {
        places = default;
        suffice = false;
        if (!Count(out int count)) return false;
        int room = Math.Clamp(count, 0, (end - at) / least);
        suffice = room == count;
        list = new List<T>(room);
        CollectionsMarshal.SetCount(list, room);
        places = CollectionsMarshal.AsSpan(list);
        return true;
    }

    /// <summary>Ends the message inside a list, which keeps its whole elements.</summary>
    internal bool Cut<T>(List<T> list, int whole, int start)
    {
        CollectionsMarshal.SetCount(list, whole);
        return BackTo(start);
    }

    internal bool BackTo(int start)
    {
        at = start;
        return false;
    }
}
