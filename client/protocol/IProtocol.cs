namespace Tavrin.Packet;

/// <summary>A message of the game's protocol: a request, an answer or a push.</summary>
public abstract class IProtocol
{
}
