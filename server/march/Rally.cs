using Tavrin.Packet;

namespace Server;

/// <summary>A joint attack of a guild: its members gather at their leader's castle and set out together. Kept as one document.</summary>
public sealed class Rally
{
    public ulong Uid { get; set; }
    public ulong Guild { get; set; }
    public ulong Leader { get; set; }
    public ulong Target { get; set; }
    public LOCATION_INFO Place { get; set; } = new();
    /// <summary>Where the target stands when the rally is called.</summary>
    public LOCATION_INFO Goal { get; set; } = new();
    public int TimeType { get; set; }
    /// <summary>Start of the present phase, when it sets out, and when it arrives.</summary>
    public ulong Since { get; set; }
    public ulong SetsOut { get; set; }
    public ulong Ends { get; set; }
    /// <summary>The leader's first.</summary>
    public List<ulong> Marches { get; set; } = [];

    public bool Gathers => Ends == 0;
}

/// <summary>A rally may be about to set out; it has not waited for this if its leader was impatient.</summary>
public sealed record RallyDue(ulong Rally) : IEvent;
