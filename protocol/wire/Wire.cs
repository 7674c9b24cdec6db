using System.Runtime.CompilerServices;

namespace Tavrin.Packet;

/// <summary>Numbers as they travel: little-endian, which is also how every supported machine keeps them.</summary>
static class Wire
{
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static void Put<T>(ref byte start, int offset, T value) where T : unmanaged =>
        Unsafe.WriteUnaligned(ref Unsafe.Add(ref start, offset), value);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static T Get<T>(ref byte start, int offset) where T : unmanaged =>
        Unsafe.ReadUnaligned<T>(ref Unsafe.Add(ref start, offset));
}
