using Server;
using Tavrin;

namespace Tests.Journeys;

/// <summary>A town that has grown for a while, and what a player does with its screens.</summary>
internal static class GrownTown
{
    /// <summary>Signs in to a castle with barracks, hospital and full stores, changed further as the test needs it.</summary>
    public static Journey SignInGrown(this Journey journey, Action<Castle>? change = null)
    {
        journey.SignIn();
        ulong uid = Journey.Me.mUID;
        journey.Serve(turn =>
        {
            var castle = turn.CastleOf(uid);
            foreach (var building in castle.Buildings) building.level = 10;
            foreach (var (plot, code) in ((uint, int)[])[(12, BuildingCode.Barrack), (13, BuildingCode.Hospital)])
                castle.Buildings.Add(new()
                {
                    position_code = plot, building_code = (uint)code, level = 10,
                    state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED
                });
            castle.Wealth = new() { food = 2_000_000, wood = 2_000_000, stone = 1_000_000, iron = 1_000_000, silver = 500_000, gold = 5000 };
            castle.TutorialDone = true;
            change?.Invoke(castle);
        });
        journey.Restart();
        return journey.SignIn();
    }

    /// <summary>Hardly anybody catches the spies of such a castle.</summary>
    public static void TrainSpies(this Castle castle)
    {
        castle.Buildings.Find(one => one.building_code == BuildingCode.WatchTower)!.level = BuildingCode.MaxLevel;
        castle.Researches.Add(new() { research_code = 30104009, research_level = 10 });
    }

    public static T Open<T>(this Journey journey, string screen) where T : class
    {
        var opened = PopUpManager.CreatePopUp<T>(screen, true, 1)!;
        journey.Robot.Step(3);
        return opened;
    }

    public static BuildingObject Plot(this Journey journey, int plot) => journey.Stage.Find(CastleScene.PlotName(plot))!.GetInChildren<BuildingObject>()!;

    /// <summary>Waits for a sign over a building and brings it into sight; returns where the robot finds it.</summary>
    public static string ShowSign(this Journey journey, int building, string sign)
    {
        string plot = CastleScene.PlotName(Town.PlotOf(building));
        journey.WaitFor(sign, () => journey.Robot.Find($"{plot}/{sign}") != null);
        Common.CameraMove(journey.Stage.Find(plot)!.Position);
        journey.Robot.Step(20);
        return $"{plot}/{sign}";
    }

    public static TASK_INFO WaitForTask(this Journey journey, TASK_TYPE type)
    {
        journey.WaitFor($"{type}", () => Journey.Me.GetTaskType(type) != null);
        return Journey.Me.GetTaskType(type)!;
    }

    /// <summary>Cancels the running work on the screen that is open and says yes.</summary>
    public static void CancelWork(this Journey journey, TASK_TYPE type)
    {
        journey.Robot.Step(30);
        journey.TakePicture($"work {type}");
        journey.Robot.Tap("_btnCancel");
        journey.Robot.Tap("_btnYes");
        journey.WaitFor("the work to be given up", () => Journey.Me.GetTaskType(type) == null);
        // The answer comes after the news; the academy alone stays open then.
        if (type != TASK_TYPE.TASK_TYPE_RESEARCH) journey.WaitFor("the screen to close", () => PopUpManager.curPanel == null);
    }

    /// <summary>Lets time pass for the server and for the player, who looks on.</summary>
    public static void Pass(this Journey journey, TimeSpan time)
    {
        journey.Town.Server.Clock.Advance(time);
        Journey.Me.mDBTime += (ulong)time.TotalSeconds;
    }

    public static void PassUntil(this Journey journey, ulong time) => journey.Pass(TimeSpan.FromSeconds(time - journey.Town.Server.Clock.Now));

    /// <summary>Lets the time pass that a task still needs.</summary>
    public static void Finish(this Journey journey, TASK_INFO task)
    {
        journey.Town.Server.Clock.Advance(TimeSpan.FromSeconds(task.task_total_time));
        journey.WaitFor("the work to be done", () => !Journey.Me.mMyTasks.ContainsKey(task.task_uid));
    }

    public static GameFieldManager OpenMap(this Journey journey)
    {
        if (GameScenes.IsIn(GameScenes.Map)) return GameFieldManager.Instance!;
        SceneBase.Instance!.ShowScene(GameScenes.Map);
        journey.WaitFor("the map", () => GameFieldManager.Instance is { IsLaying: false, mListKingdom.Count: > 0 });
        // The clouds take the touches until they have passed.
        journey.Robot.Step(120);
        return GameFieldManager.Instance!;
    }

    /// <summary>Goes to a tile of the world map and touches what stands there.</summary>
    public static void TouchTile(this Journey journey, int x, int y)
    {
        var map = journey.OpenMap();
        // A screen that has closed lets the view fly back to where it was.
        journey.Robot.Step(20);
        map.CenterTile(x, y);
        journey.Robot.Step(2);
        journey.WaitFor("what stands there", () => map is { IsLaying: false } && map.GetFieldObjectInfo(x, y) != null);
        var at = journey.Stage.World.MainCamera!.WorldToScreen(map.GetTilePosition(x, y));
        journey.Robot.Tap(new Vector2(at.X, at.Y));
        journey.Robot.WaitFor("slot0");
        journey.Robot.Step(30);
    }

    /// <summary>Goes to a lord's castle on the map and touches it.</summary>
    public static void Touch(this Journey journey, OtherLord lord)
    {
        var place = lord.Place;
        journey.TouchTile(place.tile_x, place.tile_y);
    }

    /// <summary>What a label on the screen says.</summary>
    public static string Read(this Robot robot, string label) => robot.Find(label)?.Get<UILabel>()?.Text ?? "";
}
