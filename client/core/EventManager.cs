using System.Runtime.CompilerServices;

namespace Tavrin;

/// <summary>A handler of received frames; it decodes the frame itself.</summary>
public delegate void FrameListener(uint cmd, byte[] stream);

/// <summary>
/// Delivers received frames by event name ("net_" and the message key) to whoever registered, in order of registration.
/// Listeners are held weakly and compared by object and method: register the handler method itself, never a lambda.
/// </summary>
public sealed partial class EventManager : Manager<EventManager>
{
    public sealed class NetworkEvent
    {
        // A delegate kept alive by its receiver: it lasts as long as the receiver does, and no longer.
        static readonly ConditionalWeakTable<object, List<FrameListener>> kept = [];

        readonly List<WeakReference<FrameListener>> listeners = [];

        public int Count => listeners.Count;

        public void Add(FrameListener listener)
        {
            if (listener.Target is { } target) kept.GetOrCreateValue(target).Add(listener);
            listeners.Add(new(listener));
        }

        public void Remove(FrameListener listener)
        {
            listeners.RemoveAll(w => !w.TryGetTarget(out var l) || l == listener);
            if (listener.Target is { } target && kept.TryGetValue(target, out var own)) own.Remove(listener);
        }

        public void Invoke(uint cmd, byte[] stream)
        {
            foreach (var w in listeners.ToArray())
                if (w.TryGetTarget(out var l) && l.Target.Alive())
                    instance!.Stage.Guard(l.Target, () => l(cmd, stream));
        }
    }

    readonly Dictionary<string, NetworkEvent> eventDictionary = [];
    readonly Dictionary<object, Dictionary<string, FrameListener>> eventDictionary2 = [];

    /// <summary>How many are registered for any event.</summary>
    public int Listeners => eventDictionary.Values.Sum(static e => e.Count);

    public static string NameOf(uint key) => "net_" + key;

    public static void StartListening(string eventName, FrameListener listener)
    {
        if (instance is not { } all) return;
        if (!all.eventDictionary.TryGetValue(eventName, out var e)) all.eventDictionary[eventName] = e = new();
        e.Add(listener);
    }

    /// <param name="behaviour">The owner; it holds at most one listener per event.</param>
    public static void StartListening(object behaviour, string eventName, FrameListener listener)
    {
        if (instance is not { } all) return;
        if (!all.eventDictionary2.TryGetValue(behaviour, out var own)) all.eventDictionary2[behaviour] = own = [];
        if (own.TryAdd(eventName, listener)) StartListening(eventName, listener);
    }

    /// <summary>Listens to the answers or pushes of one message class.</summary>
    public static void StartListening<T>(object behaviour, FrameListener listener) where T : IKeyed =>
        StartListening(behaviour, NameOf(T.GetKey()), listener);

    public static void StopListening(string eventName, FrameListener listener)
    {
        if (instance is { } all && all.eventDictionary.TryGetValue(eventName, out var e)) e.Remove(listener);
    }

    public static void StopListening(object behaviour)
    {
        if (instance is not { } all || !all.eventDictionary2.Remove(behaviour, out var own)) return;
        foreach (var (name, listener) in own) StopListening(name, listener);
    }

    /// <summary>Asked before the listeners run; the tutorial releases a step that waits for this message.</summary>
    public static Action<uint, byte[]>? BeforeDelivery { get; set; }

    public static void TriggerEvent(string eventName, uint cmd, byte[] stream)
    {
        BeforeDelivery?.Invoke(cmd, stream);
        if (instance is not { } all) return;
        if (all.eventDictionary.TryGetValue(eventName, out var e)) e.Invoke(cmd, stream);
        all.Answer(cmd, stream);
        // Whatever it has changed is on the screen with this frame.
        all.Stage.Refresh();
    }
}
