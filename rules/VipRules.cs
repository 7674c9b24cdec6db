namespace Rules;

public static class VipRules
{
    public const int MaxLevel = 10;
    public const int MaxLoginDays = 7;

    /// <summary>VIP still counts in the very second it ends.</summary>
    public static bool IsActive(ulong end, ulong now) => end >= now;
}
