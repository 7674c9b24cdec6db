namespace Tavrin;

/// <summary>How state, scenes and screens talk with the server. All of it ends with the component.</summary>
public static class ServerTalk
{
    /// <inheritdoc cref="EventManager.StartListening{T}"/>
    public static void Listen<T>(this Component owner, Action<T>? done = null, Action<T>? refused = null) where T : IProtocol, IKeyed, new() =>
        EventManager.StartListening(owner, done, refused);

    /// <summary>Sends to the player's continent and takes the answer to this very request, not one that somebody else asked for.</summary>
    public static void Ask<T>(this Component asker, IProtocol request, Action<T>? done = null, Action<T>? refused = null) where T : IProtocol, IKeyed, new()
    {
        var answered = new EventManager.Listener<T>(asker, done, refused);
        if (Network.instance is { } network) network.Send(request, answered: answered);
        else EventManager.NoteRequest(request, answered);
    }
}
