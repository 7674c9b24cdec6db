namespace Server;

/// <summary>Who belongs together.</summary>
public static class Guilds
{
    /// <summary>The guild of a castle, null without one.</summary>
    internal static Guild? Of(Castle castle, Turn turn) => castle.Guild is { } badge ? turn.Game.Guilds.Find(badge.Uid) : null;

    /// <summary>Two castles are in the same guild.</summary>
    internal static bool AreTogether(ulong a, ulong b, Turn turn) =>
        turn.Game.Castles.Look(a)?.Guild is { } guild && guild.Uid == turn.Game.Castles.Look(b)?.Guild?.Uid;
}
