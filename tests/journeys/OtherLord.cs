using Server;
using Tavrin;
using Tests.ServerSide;

namespace Tests.Journeys;

/// <summary>Another lord on the player's continent, who acts over sockets of his own.</summary>
internal sealed class OtherLord : IDisposable
{
    private readonly Journey _journey;
    private readonly string _name;

    public OtherLord(Journey journey, string name, long soldiers)
    {
        (_journey, _name) = (journey, name);
        Player = Player.SignIn(journey.Town.Server, name).Result;
        Change(castle =>
        {
            castle.Dominion.name = name;
            castle.TutorialDone = true;
            castle.Arm(soldiers);
            foreach (var building in castle.Buildings) building.level = 10;
        });
        Player.Enter().Wait();
    }

    public Player Player { get; private set; }

    public ulong Uid => Player.Session.uid;

    /// <summary>After the server was started anew.</summary>
    public void SignInAgain()
    {
        Player.Dispose();
        Player = Player.SignIn(_journey.Town.Server, _name).Result;
        Player.Enter().Wait();
    }

    /// <summary>Where his castle stands.</summary>
    public LOCATION_INFO Place
    {
        get
        {
            LOCATION_INFO place = null!;
            Change(castle => place = castle.Dominion.location!);
            return place;
        }
    }

    public void Change(Action<Castle> change) => _journey.Serve(turn => change(turn.CastleOf(Uid)));

    public T Ask<T>(IProtocol request) where T : IProtocol, IKeyed, new() => Player.Ask<T>(request).Result;

    public T WaitFor<T>() where T : IProtocol, IKeyed, new() => Player.WaitFor<T>().Result;

    /// <summary>Sends soldiers to the player's castle, or to another place.</summary>
    public MARCH_INFO March(MARCH_TYPE type, long soldiers, LOCATION_INFO? place = null)
    {
        Assert.Equal(0, Neighbourhood.March(Player, place ?? Journey.Me.mMylocation!, type, soldiers).Result);
        return Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ()).marches!.Last();
    }

    /// <summary>The same, and lets the time pass until they are there.</summary>
    public void Visit(MARCH_TYPE type, long soldiers) => _journey.PassUntil(March(type, soldiers).end_datetime);

    /// <summary>Puts castles into one guild.</summary>
    public static void Unite(Journey journey, params ulong[] castles) => journey.Serve(turn =>
    {
        foreach (ulong uid in castles) turn.CastleOf(uid).Guild = new(77, "Oak", "OAK", "010101");
    });

    /// <inheritdoc cref="Player.FoundGuild"/>
    public ulong FoundGuild(string name = "Oakwood", string tag = "OAK") => Player.FoundGuild(name, tag).Result;

    public void Dispose() => Player.Dispose();
}
