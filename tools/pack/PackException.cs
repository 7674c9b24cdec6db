namespace Pack;

/// <summary>Why there is no pack, in words for whoever asked for it.</summary>
public sealed class PackException(string message) : Exception(message);
