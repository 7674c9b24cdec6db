using System.Buffers.Binary;

namespace Tavrin;

/// <summary>
/// Delivers what the server says to whoever listens for it, in order of registration. A message is decoded once and belongs to
/// all who hear it.
/// </summary>
public sealed partial class EventManager : Manager<EventManager>
{
    /// <summary>By message key. An array is never changed, so that a delivery goes through those who were there when it began.</summary>
    readonly Dictionary<uint, Listener[]> eventDictionary = [];

    /// <summary>How many are registered for any message.</summary>
    public int Listeners => eventDictionary.Values.Sum(static all => all.Length);

    /// <summary>Hears the answers or pushes of a message class, whoever asked, until the owner is destroyed.</summary>
    /// <param name="behaviour">The owner; of each class it hears once.</param>
    /// <param name="refused">Takes an answer that only says why something was refused, which the player is told elsewhere.</param>
    public static void StartListening<T>(Component behaviour, Action<T>? done, Action<T>? refused = null) where T : IProtocol, IKeyed, new()
    {
        if (instance is not { } all) return;
        var others = all.eventDictionary.GetValueOrDefault(T.GetKey(), []);
        if (Array.Exists(others, one => one.Owner == behaviour)) return;
        all.eventDictionary[T.GetKey()] = [.. others, new Listener<T>(behaviour, done, refused)];
        EndWith(behaviour);
    }

    static void EndWith(Component owner)
    {
        owner.Ended -= StopListening;
        owner.Ended += StopListening;
    }

    public static void StopListening(Component behaviour)
    {
        if (instance is not { } all) return;
        foreach (var (key, listeners) in all.eventDictionary)
            if (Array.Exists(listeners, one => one.Owner == behaviour)) all.eventDictionary[key] = Array.FindAll(listeners, one => one.Owner != behaviour);
        foreach (var asked in all.questions.Values) asked.Forget(behaviour);
    }

    /// <summary>Asked before the listeners run; the tutorial releases a step that waits for this message.</summary>
    public static Action<uint>? BeforeDelivery { get; set; }

    /// <param name="cmd">The key of the message in the frame.</param>
    public static void TriggerEvent(uint cmd, byte[] stream)
    {
        BeforeDelivery?.Invoke(cmd);
        if (instance is not { } all) return;
        var listeners = all.eventDictionary.GetValueOrDefault(cmd, []);
        var asker = all.TakeAsker(cmd);
        if ((listeners.Length > 0 ? listeners[0] : asker)?.Read(stream) is { } message)
        {
            bool granted = BinaryPrimitives.ReadInt32LittleEndian(stream.AsSpan(8)) == 0;
            foreach (var one in listeners) one.Hear(message, granted);
            asker?.Hear(message, granted);
        }
        // Whatever it has changed is on the screen with this frame.
        all.Stage.Refresh();
    }

    /// <summary>Somebody who hears messages of one class as long as he lives.</summary>
    public abstract class Listener(Component owner)
    {
        public Component Owner => owner;

        internal abstract IProtocol Read(byte[] stream);
        internal abstract void Hear(IProtocol message, bool granted);
    }

    internal sealed class Listener<T>(Component owner, Action<T>? done, Action<T>? refused) : Listener(owner) where T : IProtocol, new()
    {
        internal override IProtocol Read(byte[] stream) => stream.Read<T>();

        internal override void Hear(IProtocol message, bool granted)
        {
            if ((granted ? done : refused) is { } take && Owner.Alive()) Owner.Stage.Guard(Owner, take, (T)message);
        }
    }
}
