namespace Rules;

/// <summary>The ranks of a guild's members. Whoever may do something may do it to lower ranks only.</summary>
public static class GuildRank
{
    public const int Lowest = 1;
    public const int Recruiter = 3;
    public const int Officer = 4;
    /// <summary>Every guild has exactly one.</summary>
    public const int Leader = 5;
}
