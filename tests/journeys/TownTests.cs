/*
 * Plays building work in the town through the buttons a player would touch, then checks the
 * client's own data, the nodes on the stage and, in two of the tests, the server. A test signs in,
 * opens a plot and starts work, which is then run out by moving the server's clock, cancelled, or
 * finished early. ChoosePlot and Look bring a plot within reach before it is tapped. Me is static
 * and holds what the client knows of the player, so a wait on it is how a test learns that the
 * server has answered.
 */
using Tavrin;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>
/// xUnit doesn't run classes of one collection side by side. That matters here, because Me and
/// ScriptManager.instance are static and two journeys at once would share them.
/// </summary>
[Collection(Journey.OneAtATime)]
public class TownTests
{
    [Fact]
    public void From_an_empty_town_to_ten_buildings()
    {
        using var journey = new Journey(Journey.HasViewer);
        SignInAgain(journey);
        int first = Me.mMyBuildings!.Count;
        journey.Robot.Step(90);
        journey.TakePicture("town 00 empty");

        (int Plot, int Cell)[] plans = [(103, 0), (104, 1), (105, 2), (106, 3), (12, 0), (13, 1), (14, 2), (107, 0), (15, 0), (108, 1)];
        // Cell is the index of the building among the choices shown for the plot: (104, 1) taps
        // the second one, while (103, 0) keeps the choice that is already made.
        for (int i = 0; i < plans.Length; i++)
        {
            var (plot, cell) = plans[i];
            ChoosePlot(journey, plot, cell);
            if (i == 4) journey.TakePicture("town 05 choosing a barrack");
            // The last plan, plot 108, is built at once, so there is no task to wait for and no
            // clock to move.
            bool now = i == 9;
            journey.Robot.Tap("UIPopUpGround(Clone)/btnSelect");
            if (i == 0) journey.TakePicture("town 01 the first farm");
            journey.Robot.Tap(now ? "UIPopUpBuildOrUpgrade(Clone)/_btnUpgradeNow" : "UIPopUpBuildOrUpgrade(Clone)/btnUpgrade");
            // The task has to be known to the client first, because its total time is read from it
            // two lines on.
            if (!now) journey.WaitFor("the builder", () => Me.GetBuildingTaskInfo(plot) != null);
            if (i is 2 or 6) journey.TakePicture($"town {i + 1:00} at work");
            if (!now) journey.Town.Server.Clock.Advance(TimeSpan.FromSeconds(Me.GetBuildingTaskInfo(plot)!.task_total_time));
            // The new building must be there as well as the task gone. For the plan that is built
            // at once there may be no task from the start, and the first half alone would prove
            // nothing.
            journey.WaitFor("the building", () => Me.GetBuildingTaskInfo(plot) == null && Me.mMyBuildings.Exists(b => b.position_code == plot && b.level == 1));
        }
        Assert.Equal(first + plans.Length, Me.mMyBuildings.Count);
        Assert.All(plans, p => Assert.NotEqual(0, journey.Plot(p.Plot).GetBuildingCode()));
        // While a building was only planned, the ground showed through it.
        Assert.All(plans, p => Assert.Equal(Colour.White, journey.Plot(p.Plot).mBuildingSprite.Colour));
        journey.Robot.Step(60);
        journey.TakePicture("town 10 ten buildings");
        journey.MatchesServer();
    }

    [Fact]
    public void Work_can_be_given_up_and_finished_early()
    {
        using var journey = new Journey();
        SignInAgain(journey);
        int castle = Town.PlotOf(BuildingCode.Castle);

        // Given up: the plot is as it was.
        ChoosePlot(journey, 12, 0);
        journey.Robot.Tap("UIPopUpGround(Clone)/btnSelect");
        journey.Robot.Tap("UIPopUpBuildOrUpgrade(Clone)/btnUpgrade");
        // Seeing the scaffold first gives the later check for its absence a meaning; otherwise
        // that could pass before it was ever put up.
        journey.WaitFor("the scaffold", () => journey.Robot.Find("bd_12/BuildingCubeSmall(Clone)") != null);
        journey.Plot(12).OnClickBuildingUpgrade();
        journey.Robot.Tap("UIPopUpBuildOrUpgrade(Clone)/_btnCancel");
        journey.Robot.Tap("Panel_MessageDialog(Clone)/_btnYes");
        journey.WaitFor("the empty plot", () => journey.Plot(12).GetBuildingCode() == 0 && Me.GetBuildingTaskInfo(12) == null);
        Assert.Null(journey.Robot.Find("bd_12/BuildingCubeSmall(Clone)"));

        // Upgraded by the ring, and finished for gold.
        Look(journey, castle);
        journey.Robot.Tap($"bd_{castle}/imgBuilding");
        journey.Robot.Tap("Panel_KingdomMenu(Clone)/btnUpgrade");
        journey.Robot.Tap("UIPopUpBuildOrUpgrade(Clone)/btnUpgrade");
        journey.WaitFor("the builder", () => Me.GetBuildingTaskInfo(castle) != null);
        var task = Me.GetBuildingTaskInfo(castle)!;
        // Gold is the way only while at least the free time is left. Were the free time 300
        // seconds, 300 left would go to the gold button and 299 to the free one on the plot.
        if (task.SecondsLeft() >= DataManager.GetFreeTaskTime())
        {
            journey.Plot(castle).OnClickBuildingUpgrade();
            journey.Robot.Tap("UIPopUpBuildOrUpgrade(Clone)/_btnCompleteNow");
        }
        else journey.Robot.Tap($"bd_{castle}/btnTaskFree");
        journey.WaitFor("the new level", () => Me.GetBuildingLevel(BuildingCode.Castle) == 2);
        journey.MatchesServer();
    }

    /// <summary>Whatever the next quest is about: soldiers, a reward that waits, or a building.</summary>
    [Theory]
    [InlineData(QUEST_TYPE.QUEST_TYPE_TROOPS_TRAINING, QUEST_STATE.QUEST_STATE_NORMAL, BuildingCode.Castle)]
    [InlineData(QUEST_TYPE.QUEST_TYPE_BUILDING, QUEST_STATE.QUEST_STATE_COMPLETED, BuildingCode.Castle)]
    [InlineData(QUEST_TYPE.QUEST_TYPE_BUILDING, QUEST_STATE.QUEST_STATE_NORMAL, BuildingCode.Storage)]
    public void An_idle_builder_gets_work_until_the_town_is_finished(QUEST_TYPE about, QUEST_STATE state, int raised)
    {
        using var journey = new Journey();
        var robot = journey.SignInGrown(castle =>
        {
            castle.Buildings.Add(new() { position_code = 14, building_code = BuildingCode.Market, level = 10 });
            // One level short of the ten that the quest chosen below names, so in the third case
            // raising the storage once is the work that is expected.
            castle.Buildings.Find(one => one.building_code == BuildingCode.Storage)!.level = 9;
        }).Robot;
        // && binds tighter than ||, so a building quest must match both object and value, while a
        // training quest is taken by its type alone.
        var quest = ScriptManager.instance!.mData[TableNames.Quest].Rows.First(row => row.Int("type") == (int)about
            && (about != QUEST_TYPE.QUEST_TYPE_BUILDING || row.Int("object") == BuildingCode.Storage && row.Int("value") == 10));
        // Set on the client directly, so that the case doesn't depend on which quest the server
        // would recommend.
        Me.mRecommendQuest = new() { quest_uid = 1, quest_code = (uint)quest.Int("code"), state = (int)state };
        robot.Tap("UITask1/gageBg");
        robot.Tap("UIPopUpBuildOrUpgrade(Clone)/btnUpgrade");
        var work = journey.WaitForTask(TASK_TYPE.TASK_TYPE_BUILD);
        Assert.Equal(raised, work.task_value);
        journey.Finish(work);

        Assert.NotNull(robot.Find("UITask2"));
        // The loop walks the list of plots and not the list of buildings it adds to, so adding on
        // the way doesn't upset it.
        foreach (int plot in Town.FreePlots.Where(static plot => Me.GetBuildingOn(plot) == null))
            Me.mMyBuildings!.Add(new() { position_code = (uint)plot, building_code = BuildingCode.Farm });
        // With no plot free and each building at its own top level, nothing is left to build or
        // raise. This is changed in the client's memory alone, so this test doesn't compare with
        // the server.
        foreach (var building in Me.mMyBuildings!) building.level = (uint)ScriptManager.GetTopLevel((int)building.building_code);
        journey.Stage.Refresh();
        robot.Step(3);
        Assert.Equal((null, null, true), (robot.Find("UITask1"), robot.Find("UITask2"), robot.Find("UITask3") != null));
    }

    /// <summary>The quest for the tutorial, which was ended on the server alone, reaches the player with the next sign-in.</summary>
    private static void SignInAgain(Journey journey)
    {
        journey.SignIn().Restart();
        journey.SignIn();
    }

    /// <summary>Brings a plot to the middle of the screen, once no screen holds the camera.</summary>
    private static void Look(Journey journey, int plot)
    {
        // The pattern also fails while there is no camera controller, so the wait covers a scene
        // that is still loading.
        journey.Robot.WaitFor("the camera to be free", () => journey.Stage.FindFirst<CameraController>() is { PanAndZoom: true });
        journey.Robot.Step(15);
        Common.CameraMove(journey.Stage.Find(CastleScene.PlotName(plot))!.Position);
        journey.Robot.Step(2);
    }

    /// <summary>
    /// Leaves the window for choosing a building open with the cell chosen; the caller confirms it
    /// with btnSelect.
    /// </summary>
    private static void ChoosePlot(Journey journey, int plot, int cell)
    {
        Look(journey, plot);
        journey.Robot.Tap($"bd_{plot}/imgBuilding");
        journey.Robot.WaitFor("UIPopUpGround(Clone)");
        journey.Robot.Step(20);
        var cells = journey.Stage.FindAll<BoxBuilding>();
        if (cell > 0) journey.Robot.Tap(CellName(cells[cell]));
    }

    /// <summary>
    /// The assignment is also the value returned. The robot taps by name, so the node gets a name
    /// of its own before it is looked for.
    /// </summary>
    private static string CellName(BoxBuilding cell) => cell.Node.Name = $"cell {cell.GetBuildingCode()}";
}
