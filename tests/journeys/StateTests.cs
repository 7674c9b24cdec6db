using Tavrin;

namespace Tests.Journeys;

[Collection(Journey.OneAtATime)]
public class StateTests
{
    [Fact]
    public void After_building_and_upgrading_the_client_knows_what_the_server_knows()
    {
        using var journey = new Journey();
        journey.SignIn(tutorial: true);
        var player = Journey.Me;
        Network.instance!.Send(new BUILD_REQ { position_code = 110, building_code = 40100301 });
        journey.WaitFor("the worker", () => player.mMyTasks.Count == 1 && player.GetBuildingCount(40100301) == 2);
        journey.MatchesServer();
        journey.Town.Server.Clock.Advance(TimeSpan.FromSeconds(player.GetBuildingTaskInfo(110)!.task_total_time));
        journey.WaitFor("the farm", () => player.mMyTasks.Count == 0 && player.mMyBuildings!.Exists(b => b is { position_code: 110, level: 1 }));
        journey.MatchesServer();
    }
}
