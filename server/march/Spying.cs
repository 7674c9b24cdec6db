namespace Server;

/// <summary>Spies in other castles.</summary>
public static class Spying
{
    /// <summary>Whether that player looks into that castle at the moment.</summary>
    internal static bool Runs(ulong spy, ulong target, Turn turn) => false;
}
