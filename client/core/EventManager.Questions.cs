namespace Tavrin;

/// <summary>
/// Gives an answer to whoever asked. A server answers in the order of the requests, so every request is noted, also those whose
/// answer all may hear. What travels to other continents too, such as the map's objects, has no such order.
/// </summary>
public sealed partial class EventManager
{
    sealed class Questions
    {
        /// <summary>In the order of the requests. An answer that nobody waits for any more keeps its place.</summary>
        public readonly List<Listener?> Open = [];
        public Listener? Last;

        public void Forget(Component asker)
        {
            for (int i = 0; i < Open.Count; i++) if (Open[i]?.Owner == asker) Open[i] = null;
            if (Last?.Owner == asker) Last = null;
        }
    }

    /// <summary>By the key of the answer.</summary>
    readonly Dictionary<uint, Questions> questions = [];

    public static void NoteRequest(IProtocol request, Listener? asker)
    {
        if (instance is not { } all || request is not IRequest { AnswerKey: var key }) return;
        if (!all.questions.TryGetValue(key, out var asked)) all.questions[key] = asked = new();
        if (asker?.Owner.Alive() == false) asker = null;
        asked.Open.Add(asker);
        if (asker == null) return;
        asked.Last = asker;
        EndWith(asker.Owner);
    }

    /// <summary>The connection is lost: nobody will answer what was asked.</summary>
    public static void ForgetRequests()
    {
        if (instance is not { } all) return;
        foreach (var asked in all.questions.Values) asked.Open.Clear();
    }

    /// <summary>Somebody has asked the same and has no answer yet.</summary>
    public static bool IsAsked(IProtocol request) =>
        instance is { } all && request is IRequest { AnswerKey: var key } && all.questions.TryGetValue(key, out var asked) && asked.Open.Count > 0;

    public static bool IsAsking(Component asker, uint answer) =>
        instance is { } all && all.questions.TryGetValue(answer, out var asked) && asked.Open.Exists(one => one?.Owner == asker);

    Listener? TakeAsker(uint answer)
    {
        if (!questions.TryGetValue(answer, out var asked)) return null;
        var asker = asked.Open.Count > 0 ? asked.Open[0] : asked.Last;
        if (asked.Open.Count > 0) asked.Open.RemoveAt(0);
        if (asked.Open.Count == 0) asked.Last = null;
        return asker;
    }
}
