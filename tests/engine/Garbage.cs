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
        for (int i = 0; i < 5 && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            act();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
