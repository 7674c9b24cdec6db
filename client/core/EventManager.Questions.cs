namespace Tavrin;

/// <summary>
/// Gives an answer to whoever asked. A server answers in the order of the requests, so every request is noted, also those whose
/// answer all may hear. What travels to other continents too, such as the map's objects, has no such order.
/// </summary>
public sealed partial class EventManager
{
    sealed class Questions
    {
        public readonly Queue<WeakReference<Action<byte[]>>?> Open = [];
        public WeakReference<Action<byte[]>>? Last;
    }

    static readonly Dictionary<Type, uint> answerKeys = [];
    readonly Dictionary<uint, Questions> questions = [];

    /// <param name="answered">Held weakly: it must last as long as whoever asks, and no longer.</param>
    public static void NoteRequest(IProtocol request, Action<byte[]>? answered)
    {
        if (instance is not { } all) return;
        if (!answerKeys.TryGetValue(request.GetType(), out uint key))
            answerKeys[request.GetType()] = key = AnswerKey(request.GetType().Name);
        if (!all.questions.TryGetValue(key, out var asked)) all.questions[key] = asked = new();
        var asker = answered == null ? null : new WeakReference<Action<byte[]>>(answered);
        asked.Open.Enqueue(asker);
        if (asker != null) asked.Last = asker;
    }

    /// <summary>A name can hold the ending twice, as that of a request about join requests.</summary>
    static uint AnswerKey(string request)
    {
        int ending = request.LastIndexOf("_REQ", StringComparison.Ordinal);
        return $"{request[..ending]}_RES{request[(ending + 4)..]}".Aggregate(5381u, static (hash, letter) => unchecked(hash * 33 + letter));
    }

    /// <summary>The connection is lost: nobody will answer what was asked.</summary>
    public static void ForgetRequests()
    {
        if (instance is not { } all) return;
        foreach (var asked in all.questions.Values) asked.Open.Clear();
    }

    void Answer(uint cmd, byte[] stream)
    {
        if (!questions.TryGetValue(cmd, out var asked)) return;
        var asker = asked.Open.TryDequeue(out var first) ? first : asked.Last;
        if (asked.Open.Count == 0) asked.Last = null;
        if (asker?.TryGetTarget(out var listener) == true) listener(stream);
    }
}
