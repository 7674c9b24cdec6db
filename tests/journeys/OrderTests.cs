/*
 * Follows a spy and then an attack from the tap on a castle to the troops' return, comparing the
 * numbers on the march panel with the march the server makes of them. LookIn goes first and leaves
 * the player on the map with no march open, which the attack builds on. Time is skipped to each
 * march's end_datetime, and Me is read again after every leg.
 */
using Server;
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What a lord orders on the map, and whether it comes as the screen said.</summary>
[Collection(Journey.OneAtATime)]
public class OrderTests
{
    private const int EightHoursOfPeace = 10101038;

    [Fact]
    public void A_spy_looks_into_a_castle_and_troops_bring_home_what_the_screen_foretold()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            castle.Arm(900);
            castle.Dominion.num_spy = 2;
            castle.TrainSpies();
            castle.Items.Add(new() { item_uid = 1, item_code = EightHoursOfPeace, item_amount = 1 });
        }).Robot;
        using var other = new OtherLord(journey, "Grimwald", 10);
        LookIn(journey, other);
        // Spying is hostile, and peace comes only some time after that.
        journey.Pass(TimeSpan.FromMinutes(30));
        Network.instance!.Send(new USE_ITEM_REQ { item_code = EightHoursOfPeace, item_amount = 1 });
        journey.WaitFor("peace", () => Me.GetBoostBuff(BoostCode.Protection) != null);

        journey.Touch(other);
        robot.Step(60);
        journey.TakePicture("order 0 ring");
        robot.Tap("slot2");
        robot.WaitFor("_btnMarch");
        robot.Step(30);
        journey.TakePicture("order 1 attack");
        // All 900 armed troops are chosen at the start. The auto button clears a full choice, and
        // from a partial one such as 250 it fills up to 900 again.
        Assert.Equal("900/3,000", robot.Read("_lblMarchTotal"));
        robot.Tap("_btnAuto");
        Assert.Equal("0/3,000", robot.Read("_lblMarchTotal"));
        robot.Type("input", "250");
        Assert.Equal("250/3,000", robot.Read("_lblMarchTotal"));
        robot.Tap("_btnAuto");
        // Read only after the last change of troops, as the label speaks for the present choice. A
        // label of 00:12:30 would mean 750 seconds between start and end.
        var foretold = TimeSpan.Parse(robot.Read("_lblMarchTime"), null);
        robot.Tap("_btnMarch");
        // Whoever attacks gives his protection up, and is asked before.
        robot.Tap("_btnNo");
        robot.Tap("_btnMarch");
        robot.Tap("_btnYes");
        journey.WaitFor("the march", () => Armies.Any() && PopUpManager.curPanel == null);
        var march = Armies.Single();
        // The march must carry all 900 and last exactly as long as the panel said.
        Assert.Equal((900, (ulong)foretold.TotalSeconds), (march.troops!.Sum(one => one.amount), march.end_datetime - march.start_datetime));
        Assert.Equal((0, null), (Me.GetTroopAmountInDominion(Neighbourhood.Infantry), Me.GetBoostBuff(BoostCode.Protection)));

        journey.PassUntil(march.end_datetime);
        journey.WaitFor("the victory", () => Armies.Single().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        (long wood, long loot) = (Me.mMyWealth.wood, Armies.Single().resources!.wood);
        // Reads end_datetime afresh, because it now belongs to the way home.
        journey.PassUntil(Armies.Single().end_datetime);
        journey.WaitFor("the loot", () => !Armies.Any());
        // At least the loot must be added; wood gained otherwise in the meantime does no harm.
        Assert.True(loot > 0 && Me.mMyWealth.wood >= wood + loot);

        // The view is back where it was, and can be moved.
        robot.Step(30);
        var view = journey.Stage.World.MainCamera!.Node.Position;
        robot.Drag(new Vector2(960, 400), new(-300, 0));
        // Dragging 300 to the left moves the camera right. Less than 1 would mean a view that is
        // stuck.
        Assert.InRange(journey.Stage.World.MainCamera!.Node.Position.X - view.X, 1, 8);
    }

    /// <summary>
    /// Evaluated anew at each use, so it follows the server's news; spies' marches are left out.
    /// </summary>
    private static IEnumerable<MARCH_INFO> Armies => Me.mMyMarchTasks.Values.Where(march => march.march_type == (int)MARCH_TYPE.MARCH_TYPE_ATTACK);

    /// <summary>
    /// Needs a player without marches, as it waits for exactly one. The same slot1 first sends the
    /// spy and, once his report is in and the caption has changed, opens the castle.
    /// </summary>
    private static void LookIn(Journey journey, OtherLord other)
    {
        var robot = journey.Robot;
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
        robot.Tap("slot1");
        journey.WaitFor("the other castle", () => GameScenes.IsIn(GameScenes.OtherCastle) && journey.Stage.FindFirst<UISpying>() != null);
        robot.Step(120);
        robot.Tap("btnBack");
        journey.WaitFor("the map", () => GameScenes.IsIn(GameScenes.Map));
        robot.Step(120);
    }
}
