using System.Buffers.Binary;

namespace Tavrin;

// Who hears what. A listener that comes first runs first, so screens find every message folded in.
public sealed partial class DataManager
{
    /// <summary>Each chapter of the state hears what concerns it.</summary>
    void StartListening()
    {
        ListenToBuildings();
        ListenToCity();
        ListenToContinents();
        ListenToGuild();
        ListenToHeroes();
        ListenToItems();
        ListenToMarches();
        ListenToQuests();
        ListenToSignIn();
        ListenToSocial();
        ListenToStore();
        ListenToTasks();
    }

    void Hear<T>(FrameListener handler) where T : IKeyed => EventManager.StartListening<T>(this, handler);

    /// <summary>Reads a message; false for one that says nothing but that something was refused.</summary>
    static bool Take<T>(byte[] stream, out T message) where T : IProtocol, new()
    {
        message = stream.Read<T>();
        return BinaryPrimitives.ReadInt32LittleEndian(stream.AsSpan(8)) == 0;
    }

    void Ask(IProtocol request) => Network.instance?.Send(request);
}
