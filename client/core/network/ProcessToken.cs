namespace Tavrin;

/// <summary>One received frame that waits for its delivery.</summary>
public readonly record struct ProcessToken(uint cmd, int err, byte[] stream);
