/*
 * Reads a clock that runs on from boot, from the runtime on Windows and from libc's clock_gettime
 * elsewhere, and gives it in whole milliseconds.
 */
using System.Runtime.InteropServices;

namespace Server;

/// <summary>Time since the machine started, sleep included. Setting its clock changes nothing here.</summary>
internal static partial class SteadyTime
{
    private const int LinuxBootTime = 7, MacMonotonic = 6;

    public static long Milliseconds
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return Environment.TickCount64;
            _ = Read(OperatingSystem.IsMacOS() ? MacMonotonic : LinuxBootTime, out var time);
            // Whole seconds and the rest in nanoseconds are joined: 2 s and 345,678,901 ns give
            // 2345.
            return time.Seconds * 1000 + time.Nanoseconds / 1_000_000;
        }
    }

    private struct Time
    {
        public nint Seconds, Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Time time);
}
