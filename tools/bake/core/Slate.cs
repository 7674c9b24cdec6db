using System.Runtime.InteropServices;

namespace Bake;

/// <summary>
/// Memory outside the managed heap for the samples of one picture, hundreds of megabytes at times. It holds whatever was there
/// before.
/// </summary>
internal static unsafe partial class Slate
{
    private const int LargePage = 2 << 20, UseLargePages = 14;

    public static void* Take(nuint size)
    {
        void* slate = NativeMemory.AlignedAlloc(size, LargePage);
        // Unless asked, Linux hands memory out in pages of 4 KB, which takes longer than to draw on them.
        if (OperatingSystem.IsLinux()) _ = Advise(slate, size, UseLargePages);
        return slate;
    }

    public static void GiveBack(void* slate) => NativeMemory.AlignedFree(slate);

    [LibraryImport("libc", EntryPoint = "madvise")]
    private static partial int Advise(void* at, nuint size, int advice);
}
