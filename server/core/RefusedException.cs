using Tavrin.Packet;

namespace Server;

/// <summary>Ends a request without any change; the asker gets the code.</summary>
public sealed class RefusedException(ERRCODE code) : Exception(code.ToString())
{
    public ERRCODE Code { get; } = code;
}
