namespace Rules;

/// <summary>Spies come back one by one up to a limit; gold brings all at once.</summary>
public static class Spies
{
    public const int RefillGold = 500;

    /// <param name="period">Seconds per spy; without one no spy comes back.</param>
    public static int Available(int atLastCheck, int limit, int period, ulong lastCheck, ulong now)
    {
        float returned = period > 0 ? PlayerRules.Elapsed(lastCheck, now) / period : 0;
        return (int)Math.Min(atLastCheck + (long)returned, limit);
    }

    /// <summary>When the last of them came back; those still away are counted from there.</summary>
    public static ulong LastReturn(int available, int limit, int period, ulong lastCheck, ulong now) =>
        available >= limit || period <= 0 ? now : now - (ulong)(PlayerRules.Elapsed(lastCheck, now) % period);

    public static long RefillCost(int available, int limit) => (long)Math.Max(limit - available, 0) * RefillGold;
}
