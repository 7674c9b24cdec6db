using Engine;
using Rules;
using Server;
using Tavrin;
using Tavrin.Packet;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What a lord orders on the map, and whether it comes as the screen said.</summary>
[Collection(Journey.OneAtATime)]
public class OrderTests
{
    [Fact]
    public void Troops_leave_for_a_castle_as_the_screen_foretold()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Arm(900)).Robot;
        using var other = new OtherLord(journey, "Grimwald", 10);

        journey.Touch(other);
        robot.Step(60);
        journey.TakePicture("order 0 ring");
        robot.Tap("slot2");
        robot.WaitFor("_btnMarch");
        robot.Step(30);
        journey.TakePicture("order 1 attack");
        Assert.Equal("900/3,000", robot.Read("_lblMarchTotal"));
        robot.Tap("_btnAuto");
        Assert.Equal("0/3,000", robot.Read("_lblMarchTotal"));
        robot.Tap("_btnPlus");
        robot.Tap("_btnAuto");
        var foretold = TimeSpan.Parse(robot.Read("_lblMarchTime"), null);
        robot.Tap("_btnMarch");
        // A castle under protection gives it up.
        if (Me.GetBoostBuff(BoostCode.Protection) != null) robot.Tap("_btnYes");
        journey.WaitFor("the march", () => Me.mMyMarchTasks.Count == 1 && PopUpManager.curPanel == null);
        var march = Me.mMyMarchTasks.Values.Single();
        Assert.Equal((900, (ulong)foretold.TotalSeconds), (march.troops!.Sum(one => one.amount), march.end_datetime - march.start_datetime));
        Assert.Equal(0, Me.GetTroopAmountInDominion(Neighbourhood.Infantry));
    }

    [Fact]
    public void A_guild_mate_is_reinforced_and_an_enemy_spied_on()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            castle.Arm(500);
            castle.Dominion.num_spy = 2;
            castle.Researches.Add(new() { research_code = 30104009, research_level = 10 });
        }).Robot;
        using var other = new OtherLord(journey, "Grimwald", 10);

        journey.Touch(other);
        robot.Tap("slot1");
        robot.WaitFor("Panel_Spy(Clone)");
        robot.Step(30);
        journey.TakePicture("order 2 spy");
        robot.Tap("_btnMarch");
        if (Me.GetBoostBuff(BoostCode.Protection) != null) robot.Tap("_btnYes");
        journey.WaitFor("the spy to leave", () => Me.mMyMarchTasks.Count == 1 && PopUpManager.curPanel == null);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the spy to be there", () => Me.GetSpyingInfo(other.Uid) != null);
        journey.Touch(other);
        Assert.Equal(Game.Text("1481"), robot.Find("slot1/caption")!.Get<WorldText>()!.Text);
    }
}
