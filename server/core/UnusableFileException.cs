namespace Server;

/// <summary>The castles cannot be opened.</summary>
/// <param name="spare">When the last whole copy was made; null when there is none.</param>
public sealed class UnusableFileException(string reason, DateTime? spare) : Exception($"The file of the castles is {reason}.")
{
    public const string InUse = "busy", Damaged = "damaged";

    public string Reason { get; } = reason;

    public DateTime? Spare { get; } = spare;
}
