/*
 * Plays a short tutorial script against a castle of two touchable parts. Begin writes the script
 * into the ScriptManager, opens the dominion scene, builds the castle and clicks on to the step a
 * test wants. The tests then tap with the robot, feed in server messages through Desk.Receive and
 * read the progress from the player's mTutorialStep. Panel_Tutorial is reached through a static
 * Instance, and the class shares the collection Journey.OneAtATime.
 */
using System.Text.Json;
using global::Rules;
using Tavrin;
using Tests.Journeys;

namespace Tests.Ui;

/// <summary>A castle with one plot that can be touched; the rest of the script's world is made of templates.</summary>
public sealed class PlotCastle : BaseDominionManager;

[Collection(Journey.OneAtATime)]
public class TutorialTests
{
    /// <summary>
    /// These are the codes of the script rows, which count from 1, so each equals its row's place
    /// in s_script plus one. Inserting a row means renumbering them.
    /// </summary>
    private const int Castle = 1, Plot = 2, Ring = 3, Upgrade = 4, Gauge = 5, LastTalk = 6;

    /// <summary>
    /// Each row names an object and the part of it that is pointed at. The castle's parts are found
    /// below bd_1, the others in pop-ups and task lines of the interface.
    /// </summary>
    private static readonly (int Type, string Object, string Part)[] s_script =
    [
        (1, "castle", ""), (5, "bd_1", "imgBuilding"), (5, "bd_1", "btnUpgrade"), (3, "UIPopUpBuildOrUpgrade(Clone)", "btnUpgrade"), (3, "UITask1", "gageBg"),
        (1, "end", ""), (99, "", ""),
    ];

    private static Desk Begin(int step)
    {
        var desk = new Desk("before", ("UIPopUpBuildOrUpgrade", "PlainScreen panel fill\n  Button btnUpgrade sprite=x width=200 height=80"));
        (desk.Player.mMyDominion, desk.Player.mFirstLogin, desk.Player.mIsTutorial, desk.Player.mTutorialStep) = (new() { name = "Aldric" }, false, true, step);
        ScriptManager.instance!.mData = new();
        ScriptManager.instance.mData.Add(TableNames.Tutorial, JsonSerializer.SerializeToUtf8Bytes(s_script.Select(static (s, i) =>
            new
            {
                code = i + 1,
                type = s.Type,
                param_1 = s.Object,
                param_2 = s.Part,
                param_3 = 0,
                scene = "dominion",
                next = (i + 2) % (s_script.Length + 1)
            })));
        desk.Open("dominion");
        _ = UIManager.Instance;
        var castle = desk.Stage.NewNode("castle");
        castle.Add<PlotCastle>();
        foreach (var (name, y) in ((string, float)[])[("imgBuilding", 0), ("btnUpgrade", 2)])
        {
            // The first pass creates bd_1 and the second finds it, so both parts hang below the
            // same node.
            var n = (castle.Find("bd_1") ?? castle.AddChild("bd_1")).AddChild(name);
            n.LocalPosition = new(0, y, 0);
            n.Add<BoxCollider>().Size = new(1, 1, 0);
            n.Add<TouchSprite>();
        }
        desk.Step(4);
        // It takes a section up at its beginning.
        for (; desk.Player.mTutorialStep < step; desk.Step(2)) Panel_Tutorial.Instance!.OnClickNext();
        return desk;
    }

    /// <summary>
    /// Pushes news of a task of this player that has 90 of its 100 units of time left. The uid
    /// tells the awaited work from any other.
    /// </summary>
    private static void Tell(Desk desk, NOTI_TYPE noti, ulong uid = 1) => desk.Receive(new UPDATE_TASK_NOTI
    {
        uid = desk.Player.mUID, task_noti_type = (int)noti,
        task_info = new() { task_uid = uid, task_type = 0, task_total_time = 100, task_finish_time = desk.Player.GetDBTimestamp() + 90 },
    });

    [Fact]
    public void The_castle_grows_step_by_step()
    {
        using var desk = Begin(Castle);
        int At() => desk.Player.mTutorialStep;
        desk.Robot.Tap("_goContainer0/next");
        Assert.Equal(Plot, At());
        // Only the building can be touched, and it is as it was once its step is over.
        var building = desk.Stage.Find("imgBuilding")!;
        // The building itself has already been moved to another layer by the running step, so its
        // usual layer is read from its parent.
        int layer = building.Parent!.Layer;
        Assert.NotEqual(layer, building.Layer);
        Assert.True(Panel_Tutorial.CanTouch(building));
        Assert.False(Panel_Tutorial.CanTouch(desk.Stage.Find("btnUpgrade")!));
        // A question stands before it.
        var question = desk.Stage.Templates.Create<Panel_MessageDialog>("Panel_MessageDialog", desk.Layer)!;
        question.SetMessage("", "Leave?", Panel_MessageDialog.MessageType.YESNO, null, null);
        desk.Step(20);
        Assert.False(desk.Robot.CanTap(building));
        question.OnClose();
        // With the question gone, a tap beside the building must still not move the script on.
        desk.Robot.Tap(new Vector2(20, 20));
        Assert.Equal(Plot, At());
        desk.Robot.Tap("imgBuilding");
        // Passing the step puts the layer back and empties the click list, so no handler of the
        // tutorial stays on the building.
        Assert.Equal((Ring, layer, true), (At(), building.Layer, building.Get<TouchSprite>()!.Click.IsEmpty));
        desk.Robot.Tap("bd_1/btnUpgrade");
        Assert.Equal(Upgrade, At());

        // The test opens the pop-up itself, as the next step points at a button inside it.
        var popUp = PopUpManager.CreatePopUp("UIPopUpBuildOrUpgrade", true, 1)!;
        desk.Step(3);
        desk.Robot.Tap("UIPopUpBuildOrUpgrade(Clone)/btnUpgrade");
        Assert.Equal(Gauge, At());
        PopUpManager.CloseAllPopUp();
        // The button must not keep a panel of its own from the time it was pointed at. A button
        // that is gone with its pop-up passes as well.
        Assert.Null(popUp.Find("btnUpgrade")?.Get<UIPanel>());
        // The next step waits for the push of the new work, whatever else comes.
        Tell(desk, NOTI_TYPE.NOTI_TYPE_UPDATE, 9);
        desk.Step(5);
        // The push about task 9 is not the one awaited, so the panel goes on waiting.
        Assert.True(Panel_Tutorial.Instance!.NetworkWait);
        Tell(desk, NOTI_TYPE.NOTI_TYPE_NEW);
        desk.Step(3);
        // The push of the new work gives the gauge to point at, but does not itself pass the step.
        Assert.Equal(Gauge, At());
        desk.Robot.Tap("UITask1/gageBg");
        Tell(desk, NOTI_TYPE.NOTI_TYPE_FINISH);
        desk.Step(3);
        Assert.Equal(LastTalk, At());
        desk.Robot.Tap("_goContainer0/next");
        desk.Step(3);
        // The end of the script clears the player's flag and removes the panel, and the click tip
        // is shown again.
        Assert.Equal((false, null), (desk.Player.mIsTutorial, Panel_Tutorial.Instance));
        Assert.True(desk.Layer.FindDeep("_goClickTip")!.Active);
    }

    /// <summary>Under the counters and at either edge of the screen.</summary>
    [Theory]
    [InlineData(0, 4.4f)]
    [InlineData(-7.6f, 0)]
    [InlineData(7.6f, 0)]
    [InlineData(0, 0)]
    public void The_pointer_is_seen_wherever_it_points(float x, float y)
    {
        using var desk = Begin(Ring);
        var button = desk.Stage.Find("btnUpgrade")!;
        button.LocalPosition = new(x, y, 0);
        desk.Step(3);
        var eye = desk.Stage.UI.Root!.Camera!;
        var arrow = desk.Stage.Find("_uiArrow")!.Find("arrow")!.Get<UISprite>()!;
        // The arrow belongs to the interface and the button to the world, so each is projected
        // with its own camera before the two are compared on the screen.
        Vector3[] corners = [.. Enumerable.Range(0, 4).Select(i => eye.WorldToScreen(arrow.WorldCorner(i)))];
        var target = desk.Stage.World.MainCamera!.WorldToScreen(button.Position);
        var bars = UIManager.Instance!.Covered();
        // All four corners must lie inside the window and outside the bars. The middle may be at
        // most one arrow width from the target, so an arrow pushed inwards still stands beside it.
        Assert.All(corners, c => Assert.True(desk.Stage.Canvas.Window.Contains(new(c.X, c.Y)) && !bars.Exists(bar => bar.Contains(new(c.X, c.Y)))));
        Assert.InRange(Vector2.Distance(new(target.X, target.Y), new(corners.Average(c => c.X), corners.Average(c => c.Y))), 0, arrow.Width);
    }

    [Fact]
    public void A_refused_upgrade_is_tried_again_from_the_building()
    {
        using var desk = Begin(Upgrade);
        PopUpManager.CreatePopUp("UIPopUpBuildOrUpgrade", true, 1);
        desk.Step(3);
        desk.Robot.Tap("UIPopUpBuildOrUpgrade(Clone)/btnUpgrade");
        // The tap has already moved the script to Gauge. The pop-up is gone when the refusal
        // comes, so the script returns from step 5 to step 2, where the building can be touched
        // again.
        PopUpManager.CloseAllPopUp();
        desk.Step();
        desk.Receive(new UPGRADE_RES { err = 3 });
        desk.Step(2);
        Assert.Equal(Plot, desk.Player.mTutorialStep);
        Assert.True(Panel_Tutorial.CanTouch(desk.Stage.Find("imgBuilding")!));
    }

    [Fact]
    public void Without_a_tutorial_everything_can_be_touched()
    {
        // No tutorial panel exists here, so even the root node must count as touchable.
        using var desk = new Desk();
        Assert.True(Panel_Tutorial.CanTouch(desk.Root));
    }
}
