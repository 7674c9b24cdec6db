namespace Server;

/// <summary>One captivity, kept with the castle that holds the hero. His record stays with his own lord.</summary>
public sealed class Captive
{
    public ulong Uid { get; set; }
    public ulong Owner { get; set; }
    public ulong CaughtAt { get; set; }
    /// <summary>From then on he may be put to work.</summary>
    public ulong WorkableAt { get; set; }
    /// <summary>From then on his lord may have him back.</summary>
    public ulong FreeAt { get; set; }
    public ulong WorkStart { get; set; }
    /// <summary>0 while he sits in the prison.</summary>
    public ulong WorkEnd { get; set; }
    /// <summary>What his work adds to the castle, in percent.</summary>
    public int BoostCode { get; set; }
    public float BoostValue { get; set; }

    internal bool Works => WorkEnd != 0;
}
