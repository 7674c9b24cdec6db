/*
 * Follows two captured heroes through the player's prison: one is put to work in the labour camp
 * until his time is over, the other is released. Capture() arranges the start directly on the
 * server, since no battle is fought here. After that the robot works the panels, journey.Pass
 * moves the time on, and the counts in Me show what has reached the client.
 */
using Server;
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>Captured heroes from the cell to the labour camp, and home.</summary>
[Collection(Journey.OneAtATime)]
public class CaptiveJourneyTests
{
    [Fact]
    public void A_captive_is_put_to_work_another_is_set_free()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        // Archers, who fell trees.
        Capture(journey, 50200005, 50200008);
        journey.WaitFor("both captives", () => Me.mNumPrisoners == 2);

        robot.Tap(journey.ShowSign(BuildingCode.Prison, "_goHavePrisoner"));
        robot.WaitFor("_boxEnslave");
        // No captive can be put to work yet; the button comes only after the four hours passed
        // below.
        Assert.Null(robot.Find("_btnEnslave"));
        Assert.Equal("2/4", robot.Read("_lblCells"));
        robot.Step(30);
        journey.TakePicture("captives 1 prison");
        robot.Tap("btnHome");
        robot.WaitFor("Panel_Castle(Clone)");
        // The name was given to the other castle in Capture(), so it proves that the right home
        // was opened.
        journey.WaitFor("the captive's home", () => robot.Read("_lblDominionName") == "Grimwald");
        robot.Tap("Panel_Castle(Clone)/btnClose");

        // Two seconds more than the four hours, so that the moment is surely past on both sides.
        journey.Pass(TimeSpan.FromHours(4) + TimeSpan.FromSeconds(2));
        robot.Tap("_btnEnslave");
        journey.WaitFor("one at work", () => (Me.mNumPrisoners, Me.mNumSlaves) == (1, 1));
        // The counts can change before the panel does. Waiting for a single filled row keeps the
        // release below from hitting a row of the old list.
        journey.WaitFor("the new list", () => journey.Stage.FindAll<BoxPrisoner>().Count(static row => row.Node.Find("_goHave") is { Active: true }) == 1);
        Assert.Equal("1/3", robot.Read("_lblCamp"));
        robot.Step(3);
        journey.TakePicture("captives 2 one at work");
        robot.Tap("btnRelease");
        robot.WaitFor("_lblNone");
        Assert.Equal((0, 1), (Me.mNumPrisoners, Me.mNumSlaves));
        journey.MatchesServer();
        PopUpManager.CloseAllPopUp();

        robot.Tap(journey.ShowSign(BuildingCode.LaborCamp, "_goHaveSlave"));
        robot.WaitFor("_goHave");
        // Three places, as in the 1/3 above, whether or not they are taken.
        Assert.Equal(3, journey.Stage.FindAll<UISlaveLabor>().Count);
        robot.Step(30);
        journey.TakePicture("captives 3 camp");
        Assert.Contains("production", robot.Read("_lblBoostDesc"), StringComparison.Ordinal);
        // Measured while he works, to be compared with the value after his time is over. The gain
        // must vanish with him.
        float withHim = Wood();
        journey.Pass(TimeSpan.FromHours(14));
        journey.WaitFor("the end of his work", () => Me.mNumSlaves == 0);
        Assert.True(Wood() < withHim);
    }

    /// <summary>
    /// The production abilities are numbered in the order of the resources, so adding the resource
    /// to the first code gives the one for wood.
    /// </summary>
    private static float Wood() => Me.GetAbility(AbilityCode.FoodProduction + Resource.Wood, 0);

    /// <summary>Another lord founds a castle and loses heroes of these codes to the player.</summary>
    private static void Capture(Journey journey, params int[] heroes)
    {
        // The sign-in founds the castle. The connection closes at the end of the method, but the
        // castle stays on the server.
        using var other = Player.SignIn(journey.Town.Server, "grimwald").Result;
        // The changes are made within a turn of the server, which also gives the new uids.
        journey.Serve(turn =>
        {
            var owner = turn.CastleOf(other.Session.uid);
            owner.Dominion.name = "Grimwald";
            foreach (int code in heroes)
            {
                var hero = new HERO_INFO { hero_uid = turn.NewUid(), hero_code = code, level = 14, rank = 2 };
                owner.Heroes.Add(hero);
                // The hero belongs to his lord before he is captured, as one lost in battle would.
                Prisoners.Capture(turn.CastleOf(Me.mUID), owner, hero, turn);
            }
        });
    }
}
