namespace Tavrin;

/// <summary>
/// Gives an answer to whoever asked. A server answers in the order of the requests, so every request is noted, also those whose
/// answer all may hear. What travels to other continents too, such as the map's objects, has no such order.
/// </summary>
public sealed partial class EventManager
{
    sealed class Questions
    {
        public Queue<Listener?> Open = [];
        public Listener? Last;
    }

    /// <summary>By the key of the answer.</summary>
    readonly Dictionary<uint, Questions> questions = [];

    public static void NoteRequest(IProtocol request, Listener? asker)
    {
        if (instance is not { } all || request is not IRequest { AnswerKey: var key }) return;
        if (!all.questions.TryGetValue(key, out var asked)) all.questions[key] = asked = new();
        // Whoever has gone is not kept for an answer that may be long in coming; his place in the order is.
        if (asked.Open.Any(static one => one != null && !one.Owner.Alive())) asked.Open = new(asked.Open.Select(static one => one?.Owner.Alive() == true ? one : null));
        asked.Open.Enqueue(asker);
        if (asker == null) return;
        asked.Last = asker;
        asker.Owner.Ended -= LeaveUnheard;
        asker.Owner.Ended += LeaveUnheard;
    }

    /// <summary>Answers to somebody who is gone keep their place in the order, and nothing of him.</summary>
    static void LeaveUnheard(Component asker)
    {
        if (instance is not { } all) return;
        foreach (var asked in all.questions.Values)
        {
            if (asked.Open.Any(one => one?.Owner == asker)) asked.Open = new(asked.Open.Select(one => one?.Owner == asker ? null : one));
            if (asked.Last?.Owner == asker) asked.Last = null;
        }
    }

    /// <summary>The connection is lost: nobody will answer what was asked.</summary>
    public static void ForgetRequests()
    {
        if (instance is not { } all) return;
        foreach (var asked in all.questions.Values) asked.Open.Clear();
    }

    Listener? TakeAsker(uint answer)
    {
        if (!questions.TryGetValue(answer, out var asked)) return null;
        var asker = asked.Open.TryDequeue(out var first) ? first : asked.Last;
        if (asked.Open.Count == 0) asked.Last = null;
        return asker;
    }
}
