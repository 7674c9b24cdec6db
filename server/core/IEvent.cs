namespace Server;

/// <summary>
/// Something that happens in the game. Any file can react to it with a static method that takes the event and
/// the turn. An event that is due later is stored as JSON, so it holds plain values only.
/// </summary>
public interface IEvent;

/// <summary>The server is up: time to put into the world what it lacks.</summary>
public sealed record ServerStarted : IEvent;

/// <summary>
/// A player who was not there comes into the castle. What changes now is in the answer he waits for, so nothing is
/// pushed to him yet; schedule what he is to hear.
/// </summary>
public sealed record PlayerCame(ulong Uid) : IEvent;

/// <summary>A player's last connection is gone.</summary>
public sealed record PlayerLeft(ulong Uid) : IEvent;
