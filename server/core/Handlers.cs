/*
 * Fills two tables by reflection in the constructor and only reads them afterwards: requests by
 * protocol key, event listeners by event type. The protocol's request types go in first, without
 * an answer, and the methods of this assembly are then bound to them. Game finds a frame's entry
 * through Find and calls its Answer inside a turn, while Raise calls the listeners of an event
 * with the turn it is given.
 */
using System.Reflection;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Finds who answers what. Every public static method whose parameters are a request and a <see cref="Turn"/>
/// answers that request with what it returns; every one that takes an event and a turn hears that event.
/// </summary>
internal sealed class Handlers
{
    private readonly Dictionary<uint, Request> _requests = [];
    private readonly Dictionary<Type, Action<IEvent, Turn>> _events = [];

    public Handlers()
    {
        foreach (var type in typeof(IProtocol).Assembly.GetTypes())
        {
            // Add throws when two request types share a key, so a clash ends the construction.
            if (type.Name.EndsWith("_REQ", StringComparison.Ordinal) || type.Name.EndsWith("_REQ_V2", StringComparison.Ordinal))
                _requests.Add(KeyOf(type), new(type.Name, AnswerKeyOf(type), null));
        }
        foreach (var method in typeof(Handlers).Assembly.GetTypes().SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Static)))
        {
            var parameters = method.GetParameters();
            if (parameters.Length != 2 || parameters[1].ParameterType != typeof(Turn))
                continue;
            var subject = parameters[0].ParameterType;
            if (subject.IsSubclassOf(typeof(IProtocol)))
                AddRequest(method, subject);
            else if (subject.IsAssignableTo(typeof(IEvent)))
                AddEvent(method, subject);
        }
    }

    /// <summary>What is known of the request with that key, or null when the protocol has none.</summary>
    public Request? Find(uint key) => _requests.GetValueOrDefault(key);

    /// <summary>
    /// Looked up by the exact runtime type: a method that takes IEvent itself is not called for a
    /// PlayerLeft. Without listeners nothing happens; an exception from one keeps the later ones
    /// from hearing the event.
    /// </summary>
    public void Raise(IEvent happened, Turn turn) => _events.GetValueOrDefault(happened.GetType())?.Invoke(happened, turn);

    /// <param name="AnswerKey">Key of the answer, 0 when the request has none.</param>
    /// <param name="Answer">Null while nobody answers the request.</param>
    internal sealed record Request(string Name, uint AnswerKey, Func<byte[], Turn, IProtocol?>? Answer);

    private static uint KeyOf(Type message) => (uint)message.GetMethod("GetKey")!.Invoke(null, null)!;

    private static uint AnswerKeyOf(Type request) => Activator.CreateInstance(request) is IRequest { AnswerKey: var key } ? key : 0;

    private void AddRequest(MethodInfo method, Type subject)
    {
        uint key = KeyOf(subject);
        // Throws for a packet whose name has neither of the request endings, since the constructor
        // entered no such key.
        var known = _requests[key];
        if (known.Answer != null)
            throw new InvalidOperationException($"{subject.Name} is answered twice, the second time by {method.DeclaringType}.{method.Name}.");
        string bind = method.ReturnType == typeof(void) ? nameof(BindSilent) : nameof(BindAnswer);
        _requests[key] = known with { Answer = Bind<Func<byte[], Turn, IProtocol?>>(bind, method, subject) };
    }

    private void AddEvent(MethodInfo method, Type subject)
    {
        _events.TryGetValue(subject, out var others);
        // Adding to null gives the new delegate alone, so the first listener needs no case of its
        // own. Listeners run in the order reflection found them.
        _events[subject] = others + Bind<Action<IEvent, Turn>>(nameof(BindEvent), method, subject);
    }

    /// <summary>
    /// Finds the binder by name among the private static methods, so a binder made public would no
    /// longer be found.
    /// </summary>
    private static T Bind<T>(string binder, MethodInfo method, Type subject) =>
        (T)typeof(Handlers).GetMethod(binder, BindingFlags.NonPublic | BindingFlags.Static)!.MakeGenericMethod(subject).Invoke(null, [method])!;

    private static Func<byte[], Turn, IProtocol?> BindAnswer<T>(MethodInfo method) where T : IProtocol, new()
    {
        // A method may declare its own packet type as the result, because delegates accept a more
        // derived return type.
        var answer = method.CreateDelegate<Func<T, Turn, IProtocol>>();
        return (frame, turn) => answer(Read<T>(frame), turn);
    }

    private static Func<byte[], Turn, IProtocol?> BindSilent<T>(MethodInfo method) where T : IProtocol, new()
    {
        var act = method.CreateDelegate<Action<T, Turn>>();
        return (frame, turn) =>
        {
            act(Read<T>(frame), turn);
            return null;
        };
    }

    private static Action<IEvent, Turn> BindEvent<T>(MethodInfo method) where T : IEvent
    {
        var hear = method.CreateDelegate<Action<T, Turn>>();
        return (happened, turn) => hear((T)happened, turn);
    }

    private static T Read<T>(byte[] frame) where T : IProtocol, new()
    {
        var request = new T();
        // Decode must use up the whole frame: 36 bytes read of 40 throws, and Game.Answer then
        // returns false.
        return request.Decode(frame, 0) == frame.Length ? request : throw new InvalidDataException($"{typeof(T).Name} is damaged.");
    }
}
