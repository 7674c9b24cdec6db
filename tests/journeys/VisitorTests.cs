/*
 * Sends the troops of other lords to a grown castle and checks what the player sees of them, in
 * the castle's panel and in the town. OtherLord plays friend or enemy, and its Visit sends a march
 * of a given type. The test then waits on Me or on nodes of the stage until the visit shows.
 */
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>Friends and enemies at the gates, while the player is in his town.</summary>
[Collection(Journey.OneAtATime)]
public class VisitorTests
{
    [Fact]
    public void Troops_of_friends_are_seen_and_sent_home()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Arm(1200)).Robot;
        using OtherLord friend = new(journey, "Ysolde", 900), another = new(journey, "Berengar", 500);
        OtherLord.Unite(journey, Me.mUID, friend.Uid, another.Uid);
        friend.Visit(MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, 400);
        another.Visit(MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, 300);

        journey.Open<Panel_Castle>("Panel_Castle");
        robot.Tap("TAB_BATTLE");
        robot.WaitFor("UICastleSupportTroops(Clone)");
        robot.Step(30);
        journey.TakePicture("visitors 1 army");
        robot.Drag("UICastleBattleTroopsInfo(Clone)", new(0, 700));
        robot.Step(90);
        journey.TakePicture("visitors 2 guests");
        robot.Tap("UICastleSupportTroops(Clone)/btnReturn");
        // Both guests have a button of the same name, so the first must be gone before the second
        // tap, which could otherwise hit the one that is leaving.
        journey.WaitFor("one to leave", () => journey.Stage.FindAll<UICastleSupportTroops>().Count == 1);
        robot.Step(30);
        journey.TakePicture("visitors 3 one left");
        robot.Tap("UICastleSupportTroops(Clone)/btnReturn");
        journey.WaitFor("the other to leave", () => journey.Stage.FindFirst<UICastleSupportTroops>() == null);
        robot.Step(30);
        Assert.Null(journey.Stage.FindFirst<UILineLabel>());
        journey.TakePicture("visitors 4 none left");
    }

    [Fact]
    public void A_lost_battle_shows_all_over_the_town()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Arm(300)).Robot;
        using OtherLord enemy = new(journey, "Grimwald", 2500), fool = new(journey, "Osric", 40);
        float upkeep = Me.GetTotalUpKeep();
        // Forty against three hundred is the battle to be won, and it comes first, while the
        // garrison is whole; the 2500 that follow are the one to be lost.
        fool.Visit(MARCH_TYPE.MARCH_TYPE_ATTACK, 40);
        enemy.Visit(MARCH_TYPE.MARCH_TYPE_ATTACK, 2500);
        journey.WaitFor("the fire", () => Me.mMyDominion!.fire_type != 0 && robot.Find("fx_FIRE(Clone)") != null);
        journey.WaitFor("the wounded", () => robot.Find($"bd_13/_goHaveWounded") != null);
        Assert.True(Me.GetTroopAmountAll(Neighbourhood.Infantry) < 300 && Me.GetTotalUpKeep() < upkeep);
        robot.Step(120);
        journey.TakePicture("battle 1 town");
        robot.Drag(new Vector2(700, 600), new(1100, 0));
        robot.Step(90);
        journey.TakePicture("battle 3 hospital");

        journey.Open<Panel_Castle>("Panel_Castle");
        robot.WaitFor("UICastleProfile(Clone)");
        robot.Step(30);
        journey.TakePicture("battle 2 profile");
        // One win in two battles gives the 50%.
        Assert.Equal(("1", "1", "50%"), (Text("_lblWin"), Text("_lblLose"), Text("_lblRatio")));
        // More than 40 killed means that some of the second attacker's troops fell too, as the
        // first brought just 40.
        Assert.True(int.Parse(Text("_lblKill")) > 40 && int.Parse(Text("_lblDeath")) > 0);
        journey.MatchesServer();
        // The end is read from the client's own data, so the test holds however long a fire lasts.
        journey.PassUntil((ulong)Me.mMyDominion!.fire_end_datetime);
        journey.WaitFor("the fire to die", () => robot.Find("fx_FIRE(Clone)") == null);

        string Text(string label) => robot.Find(label)!.Get<UILabel>()!.Text;
    }
}
