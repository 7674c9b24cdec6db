/*
 * Moves between town, map and title and checks that each change of scene does its work once. The
 * first test asks for a place and then for a building, waits for the scene to change and uses an
 * Ear to count the messages that follow. The second loads the title again and compares the
 * managers and the player's token before and after.
 */
using Tavrin;

namespace Tests.Journeys;

[Collection(Journey.OneAtATime)]
public class SceneTests
{
    /// <summary>
    /// Keeps each building code it hears, repeats included, so a message sent twice shows as a
    /// second entry. The cast holds because it is registered for building upgrades only.
    /// </summary>
    private sealed class Ear : TavrinEventSystem.Listener
    {
        public readonly List<int> Buildings = [];

        public bool OnEvent(TavrinEventSystem.Message msg)
        {
            Buildings.Add(((TavrinEventSystem.BuildingUpgradeMessage)msg).buildingcode);
            return true;
        }
    }

    [Fact]
    public void Hops_lead_to_a_place_on_the_map_and_back_to_a_building_once()
    {
        const int castle = BuildingCode.Castle;
        using var journey = new Journey().SignIn();
        var place = new LOCATION_INFO { empire_code = Journey.Me.mMyDominion!.location!.empire_code, tile_x = 7, tile_y = 9 };
        GameManagerContainer.GoLocation(place);
        journey.Robot.Step();
        Assert.NotNull(journey.Stage.FindFirst<Panel_Wait>());
        journey.WaitFor("the map", () => journey.Stage.Scenes.Active!.Name == "field");
        journey.WaitFor("the place", () => GameFieldManager.Instance is { mCurrentX: 7 or 6, mCurrentY: 9 });
        // The goal must be used up on arrival, or the next visit to the map could lead there
        // again.
        Assert.Null(GameManagerContainer.GetNextLocation());

        // Registered before the hop, since the message may come as soon as the town is entered.
        var ear = new Ear();
        TavrinEventSystem.Handler.RegListner(ear, TavrinEventSystem.eMessageType.BUILDING_UPGRADE);
        GameManagerContainer.GoBuilding(castle);
        journey.WaitFor("the town", () => GameScenes.IsIn(GameScenes.Castle) && ear.Buildings.Count > 0);
        journey.Robot.Step(60);
        // Code 0 must add nothing: the list compared below still holds the castle alone.
        GameManagerContainer.GoBuilding(0);
        TavrinEventSystem.Handler.RemoveListner(ear);
        Assert.Equal([castle], ear.Buildings);
    }

    [Fact]
    public void A_reloaded_title_leaves_one_of_each_manager_and_signs_in_again()
    {
        using var journey = new Journey().SignIn();
        var (player, network) = (DataManager.instance, Network.instance);
        string token = player!.mAuthToken;
        journey.Stage.Scenes.Load("title");
        journey.WaitFor("the title", () => journey.Stage.Scenes.Active!.Name == "title");
        journey.SignIn();
        foreach (var kind in (Type[])[typeof(EventManager), typeof(PopUpManager), typeof(GPGManager), typeof(ScriptManager), typeof(DataManager),
            typeof(TavrinNotificationManager), typeof(Network), typeof(IAPManager)])
            Assert.Single(journey.Stage.FindAll<Component>(), c => c.GetType() == kind);
        // The managers are the same objects as before, yet the token is new: the title was loaded
        // again around them and the sign-in was a real one.
        Assert.Same(player, DataManager.instance);
        Assert.Same(network, Network.instance);
        Assert.NotEqual(token, player.mAuthToken);
    }
}
