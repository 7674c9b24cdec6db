namespace Tests;

/// <summary>What code leaves for the collector.</summary>
internal static class Garbage
{
    /// <summary>Tests that measure run by themselves: while others begin new code all the time, none is ever compiled to its end.</summary>
    public const string Quiet = "Quiet";

    /// <summary>
    /// Bytes that every run of something allocates. The runtime's own work at a bad moment counts once, not always.
    /// </summary>
    /// <param name="enough">What is allowed: less is not looked for.</param>
    public static long Of(Action act, long enough = 0)
    {
        long least = long.MaxValue;
        for (int i = 0; i < 100 && least > enough; i++)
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

[CollectionDefinition(Garbage.Quiet, DisableParallelization = true)]
public sealed class QuietTests;
