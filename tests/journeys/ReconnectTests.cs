using System.Net.Sockets;
using Tavrin;

namespace Tests.Journeys;

/// <summary>Servers go and come back while somebody plays.</summary>
[Collection(Journey.OneAtATime)]
public class ReconnectTests
{
    /// <summary>
    /// The name of the enum member is itself the key under which the settings keep the device.
    /// </summary>
    private const string Device = nameof(Common.OPTION_TYPE.OPTION_AUTH_DEVICE);

    private static Network.STATE State => Network.instance!.GetCurrentState();

    /// <summary>
    /// The state alone is not enough: play goes on only when the reconnect window has closed too.
    /// </summary>
    private static void WaitForTown(Journey journey) =>
        journey.WaitFor("the server", () => State == Network.STATE.CONNECTED_CONTINENT_SERVER && journey.Stage.FindFirst<Panel_Reconnect>() == null);

    [Fact]
    public void Play_goes_on_after_the_server_was_killed()
    {
        using var journey = new Journey().SignIn();
        var me = Journey.Me;
        (ulong castle, string token) = (me.mUID, me.mAuthToken);
        // Opened so that there is something to clear away: the check for no current panel after
        // the return would otherwise prove little.
        PopUpManager.CreatePushBackPopUp("Panel_GoldPackage", true);
        journey.Town.Server.Kill();
        journey.WaitFor("the reconnect window", () => journey.Stage.FindFirst<Panel_Reconnect>() != null);
        Assert.Null(journey.Stage.FindFirst<Panel_Wait>());

        // Another contest begins meanwhile.
        journey.Town.Server.Clock.Advance(TimeSpan.FromDays(2));
        journey.Town.StartAgain();
        WaitForTown(journey);
        Assert.Equal((castle, "dominion", null), (me.mUID, journey.Stage.Scenes.Active!.Name, PopUpManager.curPanel));
        // A changed token shows that the player was signed in anew, while the equal castle shows
        // that he is still the same one.
        Assert.NotEqual(token, me.mAuthToken);
        journey.WaitFor("the contest's poster", static () => Panel_BannerEvent.IsShown);
    }

    /// <summary>Else every later question of that kind would wait for ever.</summary>
    [Fact]
    public void What_was_asked_before_the_title_came_back_takes_no_later_answer()
    {
        using var journey = new Journey().SignIn();
        // Too busy to answer before the line is closed.
        _ = journey.Town.Server.Do(static _ => Thread.Sleep(300));
        Network.instance!.Send(new GET_MY_MAIN_QUEST_LIST_REQ());
        // Leaves at once, while the server is still held up for 300 milliseconds, so the question
        // is open when the line closes.
        journey.Stage.Scenes.Load(GameScenes.Title);
        journey.WaitFor("the title", static () => GameScenes.IsIn(GameScenes.Title));
        journey.SignIn();
        bool heard = false;
        // The same kind of question is asked again. Were the old one still waiting, it could take
        // this answer and heard would stay false.
        Journey.Me.Ask<GET_MY_MAIN_QUEST_LIST_RES>(new GET_MY_MAIN_QUEST_LIST_REQ(), _ => heard = true);
        journey.WaitFor("the answer", () => heard, 600);
    }

    /// <summary>Else the server would make up for the night as if he had sat there: with raids that nobody could see coming.</summary>
    [Fact]
    public void Whoever_wakes_his_machine_has_been_away()
    {
        using var journey = new Journey().SignIn();
        ulong uid = Journey.Me.mUID;
        journey.Stage.Pause(true);
        journey.Stage.Step(121);
        journey.Stage.Pause(false);
        // Starts as true and is overwritten by each visit to the server, which may need a while to
        // see the line close; it gets up to twenty seconds of real time.
        bool plays = true;
        Assert.True(SpinWait.SpinUntil(() =>
        {
            journey.Serve(turn => plays = turn.IsPlaying(uid));
            return !plays;
        }, TimeSpan.FromSeconds(20)));
        journey.Robot.Step();
        journey.SignIn();
        Assert.Equal(uid, Journey.Me.mUID);
    }

    [Fact]
    public void Work_that_ends_meanwhile_is_done_in_the_town_too()
    {
        using var journey = new Journey().SignInGrown(castle => castle.Buildings.Find(one => one.building_code == BuildingCode.Academy)!.level = 7);
        int academy = Town.PlotOf(BuildingCode.Academy);
        Network.instance!.Send(new UPGRADE_REQ { position_code = (uint)academy, type = (int)BUILD_TYPE.BUILD_TYPE_NORMAL });
        var task = journey.WaitForTask(TASK_TYPE.TASK_TYPE_BUILD);
        string scaffold = CastleScene.PlotName(academy) + "/BuildingCubeSmall(Clone)";
        // The scaffold has to be seen once, or its absence at the end would say nothing.
        journey.WaitFor("the scaffold", () => journey.Robot.Find(scaffold) != null);
        journey.Town.Server.Kill();
        // The game must know of the loss before the clock moves, so that the work ends while
        // nobody can tell it.
        journey.WaitFor("the loss", () => State == Network.STATE.NOT_CONNECTED);
        // The full length of the task is at least as long as what remains of it, so the work is
        // over when the server returns.
        journey.Town.Server.Clock.Advance(TimeSpan.FromSeconds(task.task_total_time));
        journey.Town.StartAgain();
        WaitForTown(journey);
        journey.Robot.Step();
        // The academy began at 7, so the finished work must show as 8 on the plot itself, not only
        // in the player's data.
        Assert.Equal(8, journey.Plot(academy).KnownLevel);
        Assert.Null(journey.Robot.Find(scaffold));
        Assert.True(Panel_Task.Instance!.Node.FindDeep("UITask1")!.FindDeep("goNotWork")!.Active);
    }

    [Fact]
    public void A_server_that_takes_the_call_and_says_nothing_is_given_up()
    {
        using var journey = new Journey().SignIn();
        int port = journey.Town.Server.WorldPort;
        journey.Town.Server.Kill();
        // The block closes the listener before the town starts again, since both use the same
        // port.
        using (var silent = TcpListener.Create(port))
        {
            silent.Start();
            // Held, or the collector would hang up.
            var lines = new List<Socket>();
            // Waits by running the game, because the game has to go on for its call to come in.
            // Result is read only after the call has completed and so does not block.
            void Answer()
            {
                var call = silent.AcceptSocketAsync();
                journey.WaitFor("a call", () => call.IsCompleted);
                lines.Add(call.Result);
            }
            Answer();
            double since = journey.Stage.Clock.Time;
            Answer();
            // Measured on the game's clock from one accepted call to the next. If the first comes
            // at 100 and the second at 131, the game gave up and called again after 31 seconds.
            Assert.InRange(journey.Stage.Clock.Time - since, 29, 34);
            lines.ForEach(line => line.Dispose());
        }
        journey.Town.StartAgain();
        WaitForTown(journey);
    }

    /// <summary>Stops the town's server and lets another answer the next sign-in.</summary>
    private static async Task AnswerInstead(Journey journey, AUTH_RES answer)
    {
        int port = journey.Town.Server.WorldPort;
        journey.Town.Server.Kill();
        using var strict = TcpListener.Create(port);
        strict.Start();
        var call = strict.AcceptSocketAsync();
        journey.WaitFor("a call", () => call.IsCompleted);
        using var line = await call;
        // The answer goes out without reading what the game has sent. The line stays open until
        // the dialog is seen, and is closed with the listener on return.
        line.Send(Frames.Write(answer)!);
        journey.WaitFor("the news", () => journey.Stage.FindFirst<Panel_MessageDialog>() != null);
    }

    /// <summary>
    /// The two refusals differ in what becomes of the device: with the first it stays and leads
    /// back to the same castle, with the second it is replaced and the player comes to another one.
    /// </summary>
    [Theory]
    [InlineData(ERRCODE.FAIL_NO_WORKER, true)]
    [InlineData(ERRCODE.FAIL_NO_ACCOUNT, false)]
    public async Task A_refused_player_may_try_again_and_keeps_his_castle(ERRCODE refusal, bool sameDevice)
    {
        using var journey = new Journey().SignIn();
        (ulong castle, string device) = (Journey.Me.mUID, journey.Settings.Get(Device));
        await AnswerInstead(journey, new() { err = (int)refusal });
        Assert.Equal(sameDevice, journey.Settings.Get(Device) == device);
        // The device that was replaced is not lost but kept under a key of its own.
        if (!sameDevice) Assert.Equal(device, journey.Settings.Get("OPTION_AUTH_DEVICE_GIVEN_UP"));
        journey.Town.StartAgain();
        journey.Robot.Tap("_btnOK");
        WaitForTown(journey);
        Assert.Equal(sameDevice, Journey.Me.mUID == castle);
    }

    [Fact]
    public async Task Maintenance_sends_the_player_back_to_the_title()
    {
        using var journey = new Journey().SignIn();
        await AnswerInstead(journey, new() { maintenance_info = new() { maintenance_uid = 5, remain_time = 30, desc_code = "NEED_DOWNLOAD" } });
        journey.Robot.Step(2);
        Assert.Contains("30", journey.Stage.Find("_lblMessage")!.Get<UILabel>()!.Text);
        journey.Town.StartAgain();
        journey.Robot.Tap("_btnOK");
        // Unlike the refusals above, this OK does not lead straight back to the town, so the test
        // has to sign in once more itself.
        journey.WaitFor("the title", () => GameScenes.IsIn(GameScenes.Title));
        journey.SignIn();
    }
}
