namespace Server;

/// <summary>What can take the place of damaged castles.</summary>
/// <param name="Name">By which its owner agrees to it: the ending of a copy's name, or <see cref="Anew"/>.</param>
/// <param name="Time">To which a copy goes back.</param>
public sealed record Remedy(string Name, DateTimeOffset? Time)
{
    /// <summary>A new world.</summary>
    public const string Anew = "anew";

    public override string ToString() => Time is { } time ? $"{Name} {time.ToUnixTimeSeconds()}" : Name;
}
