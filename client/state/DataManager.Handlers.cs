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

    void Ask(IProtocol request) => Network.instance?.Send(request);
}
