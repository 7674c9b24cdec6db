using Tavrin.Packet;

namespace Server;

/// <summary>What happens when an attack reaches a castle.</summary>
public static class Battles
{
    /// <summary>A battle is decided and its losses are taken; the march has not turned home yet.</summary>
    public sealed record Over(Castle Attacker, Castle Defender, bool AttackerWon, MARCH_INFO March) : IEvent;
}
