/*
 * Opens the castle scene with chosen buildings and checks what its plots show after messages from
 * the server, broadcasts, clicks and moves of the camera. Castle fills in the player's data and
 * opens the scene, On fetches the BuildingObject of a plot, and the tests step the desk before
 * they look, as the scene takes up changes over some frames. Each test owns its desk and disposes
 * of it at the end.
 */
using Tavrin;
using Tests.Journeys;
using Tests.Ui;

namespace Tests.Dominion;

/// <summary>
/// Broadcasts and pop-ups go through static members, which tests running side by side would share;
/// xUnit runs the classes of one collection one after the other.
/// </summary>
[Collection(Journey.OneAtATime)]
public class PlotTests
{
    private static Desk Castle(params (int Plot, int Code, int Level, BUILDING_STATE State)[] buildings) => Castle(null, buildings);

    /// <summary>
    /// The player's name and buildings are set before the scene opens, so that it finds them when
    /// it builds the plots. What prepare does comes earlier still, before either.
    /// </summary>
    internal static Desk Castle(Action<Stage>? prepare, (int Plot, int Code, int Level, BUILDING_STATE State)[] buildings)
    {
        var desk = new Desk("before");
        prepare?.Invoke(desk.Stage);
        (desk.Player.mMyDominion, desk.Player.mFirstLogin) = (new() { name = "Aldric" }, false);
        desk.Player.mMyBuildings = [.. buildings.Select(b =>
            new BUILDING_INFO { position_code = (uint)b.Plot, building_code = (uint)b.Code, level = (uint)b.Level, state = (uint)b.State })];
        desk.Open("dominion");
        // The town brings its own.
        desk.Camera.Node.DestroyNow();
        CastleScene.Own(desk.Stage);
        desk.Step(3);
        return desk;
    }

    private const BUILDING_STATE Done = BUILDING_STATE.BUILDING_STATE_FINISHED, Works = BUILDING_STATE.BUILDING_STATE_PROGRESS;

    /// <summary>
    /// A plot that the scene doesn't have ends in a NullReferenceException here, not in a failed
    /// assertion.
    /// </summary>
    internal static BuildingObject On(Desk desk, int plot) => desk.Stage.Find(CastleScene.PlotName(plot))!.GetInChildren<BuildingObject>()!;

    [Fact]
    public void Every_plot_has_its_object_and_shows_its_building()
    {
        using var desk = Castle((1, BuildingCode.Castle, 12, Done), (101, BuildingCode.Farm, 0, Works), (40, BuildingCode.Farm, 3, Done));
        // Plots without a building count as well: only three of the 51 are built on.
        Assert.Equal(51, desk.Stage.FindAll<BuildingObject>().Count);
        // A farm of level 0, still being built, already shows the first picture.
        Assert.Equal(("icon_40100101_6", "icon_40100301_1"), (On(desk, 1).mBuildingSprite.PictureName, On(desk, 101).mBuildingSprite.PictureName));
        Assert.True(On(desk, 101).mBuildingSprite.SortingOrder > On(desk, 1).mBuildingSprite.SortingOrder);
        // Plot 12 is empty: its sprite exists, but is scaled to nothing.
        Assert.Equal(default, On(desk, 12).mBuildingSprite.Scale);
    }

    [Fact]
    public void An_upgrade_asked_for_elsewhere_ends_on_the_highest_building_the_one_at_work_among_equals()
    {
        using var desk = Castle((101, BuildingCode.Farm, 3, Done), (102, BuildingCode.Farm, 5, Done), (103, BuildingCode.Farm, 5, Works));
        // The message also carries the answer: whoever handles it writes the level found into
        // buildingLevel, which is read below.
        var asked = new TavrinEventSystem.BuildingUpgradeMessage(BuildingCode.Farm);
        TavrinEventSystem.Handler.Broadcast(asked);
        desk.Step(20);
        Assert.Equal(5, asked.buildingLevel);
        Assert.Single(desk.Stage.FindAll<UIPopUpBuildOrUpgrade>());

        // Without such a building the first free plot of the right kind takes it, with the building chosen.
        TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.BuildingUpgradeMessage(BuildingCode.Quarry));
        desk.Step(3);
        // Farms hold 101 to 103, so 104 is the first free one. The quarry there is only a preview,
        // and closing the pop-up takes it away again.
        Assert.Equal("icon_40100303_1", On(desk, 104).mBuildingSprite.PictureName);
        PopUpManager.CloseAllPopUp();
        Assert.Equal(default, On(desk, 104).mBuildingSprite.Scale);
    }

    [Fact]
    public void Work_puts_up_a_scaffold_until_it_ends()
    {
        using var desk = Castle((1, BuildingCode.Castle, 2, Works), (2, BuildingCode.Academy, 1, Done));
        // The time left is counted from the player's own clock, out of a total of 3600 seconds.
        TASK_INFO Task(ulong uid, TASK_TYPE type, int slot, ulong left) =>
            new()
            {
                task_uid = uid, task_type = (int)type, task_slot = slot, task_param = "3", task_total_time = 3600,
                task_finish_time = desk.Player.GetDBTimestamp() + left
            };
        void Tell(TASK_INFO task, NOTI_TYPE change)
        {
            desk.Receive(new UPDATE_TASK_NOTI { uid = desk.Player.mUID, task_noti_type = (int)change, task_info = task });
            desk.Step(3);
        }
        Tell(Task(1, TASK_TYPE.TASK_TYPE_BUILD, 1, 900), NOTI_TYPE.NOTI_TYPE_NEW);
        // A second task on the same slot, to show that the scaffold depends on all the work there
        // and not on the last message.
        Tell(Task(2, TASK_TYPE.TASK_TYPE_BUILD, 1, 900), NOTI_TYPE.NOTI_TYPE_NEW);
        Tell(Task(3, TASK_TYPE.TASK_TYPE_RESEARCH, 7, 900), NOTI_TYPE.NOTI_TYPE_NEW);
        Assert.NotNull(desk.Robot.Find("bd_1/BuildingCubeCastle(Clone)"));
        // Three tasks make two signs, as the two building tasks share slot 1.
        Assert.Equal(2, desk.Stage.FindAll<UITaskWorking>().Count);
        // With 900 of 3600 seconds left, three quarters are done.
        Assert.Equal(0.75f, On(desk, 1).Node.GetInChildren<UIProgressBar>()!.Value, 2);
        Tell(Task(2, TASK_TYPE.TASK_TYPE_BUILD, 1, 0), NOTI_TYPE.NOTI_TYPE_FINISH);
        // Task 2 has ended, but task 1 still runs on this plot, so the scaffold has to stay.
        Assert.NotNull(desk.Robot.Find("bd_1/BuildingCubeCastle(Clone)"));
        Tell(Task(1, TASK_TYPE.TASK_TYPE_BUILD, 1, 0), NOTI_TYPE.NOTI_TYPE_FINISH);
        Assert.Null(desk.Robot.Find("bd_1/BuildingCubeCastle(Clone)"));
    }

    [Fact]
    public void The_servers_word_grows_empties_and_ignores_others_castles()
    {
        using var desk = Castle((101, BuildingCode.Farm, 4, Works));
        // Makes uid 7 the player's own castle; a message for uid 8 then speaks of somebody else's.
        desk.Player.mUID = 7;
        void Say(ulong uid, uint code, uint level)
        {
            desk.Receive(new BUILDING_UPDATE_NOTI
            {
                uid = uid,
                building = new() { position_code = 101, building_code = code, level = level, state = (uint)Done }
            });
            desk.Step();
        }
        Say(8, BuildingCode.Farm, 9);
        // Level 9 was told of castle 8, so this farm keeps its level 4.
        Assert.Equal(4, On(desk, 101).KnownLevel);
        Say(7, BuildingCode.Farm, 5);
        Assert.Equal((5, "icon_40100301_2"), (On(desk, 101).KnownLevel, On(desk, 101).mBuildingSprite.PictureName));
        Assert.NotNull(desk.Robot.Find("bd_101/fx_BUILDINGCOMPLATE(Clone)"));
        Say(7, 0, 0);
        // Building code 0 clears the plot and also takes the entry out of the player's list, which
        // held this one building.
        Assert.Equal((0, 0), (On(desk, 101).GetBuildingCode(), desk.Player.mMyBuildings!.Count));

        // What waits in one building is no matter of the next.
        Say(7, BuildingCode.Hospital, 1);
        // The new hospital puts up a sign of its state. The barrack then replaces it on the same
        // plot, and the sign must go with it.
        Assert.Single(desk.Stage.FindAll<UIBuildingState>());
        Say(7, BuildingCode.Barrack, 1);
        Assert.Empty(desk.Stage.FindAll<UIBuildingState>());
    }

    /// <summary>Also while its work is shown, which the name of the building leaves in sight.</summary>
    [Theory]
    [InlineData(6.8f, false), InlineData(10, false), InlineData(6.8f, true), InlineData(10, true), InlineData(20, true)]
    public void From_near_by_the_ring_of_a_large_building_still_fits_the_screen(float distance, bool works)
    {
        using var desk = Castle((1, BuildingCode.Castle, 10, Done));
        // A picture of 900 by 900 makes the building large, whatever size its own picture has.
        On(desk, 1).mBuildingSprite.Picture = Picture.Whole("castle", desk.Canvas.CreateTexture(900, 900, []));
        desk.Camera.Zoom = distance;
        if (works) desk.Player.mMyTasks[1] = new() { task_uid = 1, task_slot = 1, task_total_time = 100, task_finish_time = desk.Player.GetDBTimestamp() + 90 };
        desk.Step(30);
        On(desk, 1).OnClickBuilding();
        // The view and the ring need these steps to come to rest before the buttons can be tried.
        desk.Step(90);
        Assert.All(On(desk, 1).Ring!.Node.GetAllInChildren<TouchSprite>(), button => Assert.True(desk.Robot.CanTap(button.Node), button.Node.Name));
        if (!works) return;
        UIWidget name = On(desk, 1).Ring!.NamePlate[0].GetInChildren<UISprite>()!, time = On(desk, 1).WorkPlate!;
        // Only heights are compared: the name has to end below the time or begin above it, so
        // standing side by side would not pass.
        Assert.True(name.WorldCorner(1).Y < time.WorldCorner(0).Y || name.WorldCorner(0).Y > time.WorldCorner(1).Y, "its name covers the time");
    }

    /// <summary>From far away the view can't follow to the town's edge.</summary>
    [Fact]
    public void At_the_edge_of_the_town_the_ring_comes_into_the_window()
    {
        using var desk = Castle((116, BuildingCode.Farm, 5, Done));
        // Turning back by 12 at the middle of the screen takes the view far out.
        desk.Robot.Turn(new(960, 540), -12);
        desk.Step(60);
        On(desk, 116).OnClickBuilding();
        desk.Step(90);
        Assert.All(On(desk, 116).Ring!.Node.GetAllInChildren<TouchSprite>(), button => Assert.True(desk.Robot.CanTap(button.Node), button.Node.Name));
    }

    [Fact]
    public void A_buildings_signs_give_way_to_the_bars_of_the_screen()
    {
        using var desk = Castle((1, BuildingCode.Castle, 5, Done));
        var castle = On(desk, 1);
        var flag = castle.Node.Find("_goFlag")!;
        var camera = desk.Stage.World.MainCamera!;
        // Puts the camera right over the flag but keeps its own Z, so that the flag is in the
        // middle of the view.
        camera.Node.Position = flag.Position with { Z = camera.Node.Position.Z };
        var middle = camera.WorldToScreen(flag.Position);
        // This bar reaches 30 pixels above and below the flag's middle and hides it. The next one
        // starts 170 pixels away, so the flag must come back.
        castle.KeepSignsFree(camera, [new(middle.X - 200, middle.Y - 30, 400, 60)], false);
        Assert.False(flag.Active);
        castle.KeepSignsFree(camera, [new(middle.X - 200, middle.Y + 170, 400, 60)], false);
        Assert.True(flag.Active);
    }
}
