namespace Tests;

/// <summary>What code leaves for the collector.</summary>
internal static class Garbage
{
    /// <summary>
    /// Bytes that every run of something allocates. The runtime's own work at a bad moment counts once, not always.
    /// </summary>
    public static long Of(Action act)
    {
        long least = long.MaxValue;
        for (int i = 0; i < 100 && least > 0; i++)
        {
            // Half-compiled code can box what finished code doesn't: let the compiler finish.
            if (i > 3) Thread.Sleep(50);
            long before = GC.GetAllocatedBytesForCurrentThread();
            act();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
