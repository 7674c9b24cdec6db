using Tavrin.Packet;

namespace Server;

/// <summary>Ends a request without any change; the asker gets the code.</summary>
/// <param name="notice">Reaches the asker before the refusal; of a refused turn's pushes none do.</param>
public sealed class RefusedException(ERRCODE code, IProtocol? notice = null) : Exception(code.ToString())
{
    public ERRCODE Code { get; } = code;

    public IProtocol? Notice { get; } = notice;
}
