/*
 * Sends a spy into another lord's castle and checks what the client shows of it before, during and
 * after the spying, once in the castle's panel and once in its scene. SendSpy has to come before
 * Observe and EndSpying, for it leaves the one entry in Me.mSpyings that EndSpying reads with
 * Single. March and spying both end because PassUntil moves the journey on to the end time the
 * client was told.
 */
using Server;
using Tavrin;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What the player sees of castles of others, with and without a spy in them.</summary>
[Collection(Journey.OneAtATime)]
public class SpyTests
{
    [Fact]
    public void A_spy_opens_a_castle_until_his_time_is_over()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(HaveSpies).Robot;
        using var other = new OtherLord(journey, "Grimwald", 900);

        Look(journey, other);
        // A stranger's panel offers neither the army tab nor what belongs to the own castle, the
        // settings and the change of name.
        Assert.Equal((null, null, null), (robot.Find("TAB_BATTLE"), robot.Find("_goSetting"), robot.Find("_goChangeName")));
        journey.TakePicture("spy 1 stranger");
        // Without this the next Look could find the old profile at once and not wait for the one
        // the spy opens.
        PopUpManager.CloseAllPopUp();

        SendSpy(journey, other);
        Look(journey, other);
        // The spy opens the tabs for army and production, but not the one for boosts.
        Assert.Null(robot.Find("TAB_BOOST"));
        journey.TakePicture("spy 2 profile");
        robot.Tap("TAB_BATTLE");
        robot.WaitFor("UICastleBattleTroopsItem(Clone)");
        robot.Step(30);
        journey.TakePicture("spy 3 army");
        robot.Tap("TAB_PRODUCTION");
        robot.WaitFor("UICastleProduction(Clone)");
        robot.Step(30);
        journey.TakePicture("spy 4 production");
        // The time runs out while the production tab is open; the dialog has to come unasked, and
        // its OK has to take the castle's panel away.
        EndSpying(journey);
        robot.WaitFor("Panel_MessageDialog(Clone)");
        robot.Step(30);
        journey.TakePicture("spy 5 over");
        robot.Tap("_btnOK");
        journey.WaitFor("the castle to close", () => PopUpManager.curPanel == null);
    }

    [Fact]
    public void A_spied_castle_is_walked_through_until_the_spying_ends()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(HaveSpies).Robot;
        using var other = new OtherLord(journey, "Grimwald", 900);
        SendSpy(journey, other);

        Observe(journey, other);
        Assert.Equal((null, null), (journey.Stage.FindFirst<UIProfileBar>(), journey.Stage.FindFirst<UIMenuBar>()));
        journey.TakePicture("spy 6 observed");
        robot.Tap("btnBack");
        journey.WaitFor("the map", () => GameScenes.IsIn(GameScenes.Map));
        robot.Step(120);
        journey.TakePicture("spy 7 map");
        // So does the back key, however often it is pressed.
        Observe(journey, other);
        robot.Back();
        robot.Step(10);
        // Comes ten frames after the first press, without waiting for the map. It may leave
        // neither a dialog nor the loading clouds behind.
        robot.Back();
        journey.WaitFor("the map again", () => GameScenes.IsIn(GameScenes.Map));
        robot.Step(120);
        Assert.Equal((null, null), (journey.Stage.FindFirst<Panel_MessageDialog>(), journey.Stage.Find("CloudLoadingIn(Clone)")));

        Observe(journey, other);
        robot.Tap("UISpying(Clone)/profile");
        robot.WaitFor("UICastleProfile(Clone)");
        robot.Step(30);
        journey.TakePicture("spy 8 profile over castle");
        EndSpying(journey);
        robot.WaitFor("Panel_MessageDialog(Clone)");
        robot.Step(30);
        journey.TakePicture("spy 9 over");
        // The profile and the castle beneath it are both open when the spying ends, yet only one
        // dialog may tell of it.
        Assert.Single(journey.Stage.FindAll<Panel_MessageDialog>());
        robot.Tap("_btnOK");
        journey.WaitFor("the map", () => GameScenes.IsIn(GameScenes.Map));
        robot.Tap("btnDomi");
        journey.WaitFor("the own castle", () => GameScenes.IsIn(GameScenes.Castle));
        robot.Step(60);
        robot.Tap("UIProfileBar(Clone)/profile");
        robot.WaitFor("_goChangeName");
    }

    /// <summary>Research makes sure that nobody catches them.</summary>
    private static void HaveSpies(Castle castle)
    {
        castle.TrainSpies();
        castle.Dominion.num_spy = 2;
    }

    private static void Look(Journey journey, OtherLord other)
    {
        PopUpManager.CreatePopUp<Panel_Castle>("Panel_Castle", true, 1)!.SetTileInfo(other.Uid);
        journey.Robot.WaitFor("UICastleProfile(Clone)");
        journey.Robot.Step(30);
    }

    private static void SendSpy(Journey journey, OtherLord other)
    {
        var place = other.Place;
        Network.instance!.Send(new START_MARCH_REQ { target = place, march_type = (int)MARCH_TYPE.MARCH_TYPE_SPY, troops = [], wealth = [] });
        // This count, and Single after it, hold only while nothing else of the player's is on the
        // march.
        journey.WaitFor("the spy to leave", () => Me.mMyMarchTasks.Count == 1);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the spy to be there", () => Me.GetSpyingInfo(other.Uid) != null);
        // The notice is known by the name the tests give to OtherLord; with another name this
        // would wait in vain.
        journey.WaitFor("word of him", () => journey.Stage.FindAll<Panel_Notification>()
            .Any(notice => notice.Node.FindDeep("_lblNotificationContents")!.Get<UILabel>()!.Text == "Grimwald"));
    }

    private static void Observe(Journey journey, OtherLord other)
    {
        Network.instance!.Send(new OBSERVE_DOMINION_REQ { target_dominion_uid = other.Uid });
        // The scene alone is not enough, as a test goes on to tap the profile in UISpying.
        journey.WaitFor("the other castle", () => GameScenes.IsIn(GameScenes.OtherCastle) && journey.Stage.FindFirst<UISpying>() != null);
        journey.Robot.Step(120);
    }

    private static void EndSpying(Journey journey) => journey.PassUntil((ulong)Me.mSpyings.Single().end_datetime);
}
