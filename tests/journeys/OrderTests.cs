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
        var robot = journey.SignInGrown(castle =>
        {
            castle.Arm(900);
            castle.Buffs.Add(new() { buff_item_code = ScriptManager.GetBoostData(BoostCode.Protection)!.Int("1"), end_datetime = ulong.MaxValue / 4 });
        }).Robot;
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
        robot.Type("input", "250");
        Assert.Equal("250/3,000", robot.Read("_lblMarchTotal"));
        robot.Tap("_btnAuto");
        var foretold = TimeSpan.Parse(robot.Read("_lblMarchTime"), null);
        robot.Tap("_btnMarch");
        // Whoever attacks gives his protection up, and is asked before.
        robot.Tap("_btnNo");
        robot.Tap("_btnMarch");
        robot.Tap("_btnYes");
        journey.WaitFor("the march", () => Me.mMyMarchTasks.Count == 1 && PopUpManager.curPanel == null);
        var march = Me.mMyMarchTasks.Values.Single();
        Assert.Equal((900, (ulong)foretold.TotalSeconds), (march.troops!.Sum(one => one.amount), march.end_datetime - march.start_datetime));
        Assert.Equal((0, null), (Me.GetTroopAmountInDominion(Neighbourhood.Infantry), Me.GetBoostBuff(BoostCode.Protection)));

        journey.PassUntil(march.end_datetime);
        journey.WaitFor("the victory", () => Me.mMyMarchTasks.Values.Single().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        (long wood, long loot) = (Me.mMyWealth.wood, Me.mMyMarchTasks.Values.Single().resources!.wood);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the loot", () => Me.mMyMarchTasks.Count == 0);
        Assert.True(loot > 0 && Me.mMyWealth.wood >= wood + loot);

        // The view is back where it was, and can be moved.
        robot.Step(30);
        var view = journey.Stage.World.MainCamera!.Node.Position;
        robot.Drag(new Vector2(960, 400), new(-300, 0));
        Assert.InRange(journey.Stage.World.MainCamera!.Node.Position.X - view.X, 1, 8);
    }

    [Fact]
    public void A_spy_opens_the_way_into_a_castle()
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
        journey.WaitFor("the spy to leave", () => Me.mMyMarchTasks.Count == 1 && PopUpManager.curPanel == null);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the spy to be there", () => Me.GetSpyingInfo(other.Uid) != null);
        journey.Touch(other);
        Assert.Equal(Game.Text("1481"), robot.Find("slot1/caption")!.Get<WorldText>()!.Text);
    }
}
