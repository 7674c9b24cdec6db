/*
 * Leads a new player through the tutorial by touching whatever it points at, and breaks in on it
 * to see that it can still be finished or left. Play does the touching: a test lets it run to the
 * end, or gives it a condition at which to stop, disturbs something, and calls it again to go on
 * from there. Progress is kept in mTutorialStep and mIsTutorial of Journey.Me, which Play reads
 * and the tests assert. AssertFirstStepsOutside looks for the traces of the hunt and the harvest
 * on the client and on the server.
 */
using Server;
using Tavrin;

namespace Tests.Journeys;

[Collection(Journey.OneAtATime)]
public class TutorialTests
{
    /// <summary>
    /// The most passes one call of Play may make. When they run out Play returns without failing,
    /// and mIsTutorial is still true for the test to notice.
    /// </summary>
    private const int Touches = 80;

    [Fact]
    public void A_new_player_is_led_through_town_hunt_and_harvest()
    {
        using var journey = new Journey(Journey.HasViewer, line: "12");
        journey.SignIn(tutorial: true);
        bool researched = Play(journey, Touches);
        var me = Journey.Me;
        Assert.False(me.mIsTutorial);
        Assert.True(GameScenes.IsIn(GameScenes.Castle));
        Assert.Equal(2, me.GetBuildingLevel(BuildingCode.Castle));
        Assert.Equal(1, me.GetBuildingLevel(BuildingCode.Barrack));
        // Play has to report this, because the research task is gone again by the time the
        // tutorial ends.
        Assert.True(researched);
        AssertFirstStepsOutside(journey);
        // No monster is left of it, and it is not begun again.
        journey.OpenMap();
        Assert.Null(GameFieldManager.GetMyTrainingMonster());
        Assert.Null(Panel_Tutorial.Instance);
    }

    /// <summary>What was done already is passed over, whatever state it was left in.</summary>
    /// <param name="left">The step at which both programs are killed.</param>
    [Theory]
    [InlineData(Panel_Tutorial.TYPE.TYPE_CLICK_BUTTON_TK)]
    [InlineData(Panel_Tutorial.TYPE.TYPE_CLICK_TRAINING_MONSTER)]
    [InlineData(Panel_Tutorial.TYPE.TYPE_WAIT_FOR_EQUIPMENT)]
    [InlineData(Panel_Tutorial.TYPE.TYPE_CLICK_RESOURCE)]
    public void Who_left_in_the_middle_goes_on_where_he_was(Panel_Tutorial.TYPE left)
    {
        using var journey = new Journey();
        journey.SignIn(tutorial: true);
        // Play stops before it touches the step, so the step is reached but not yet done.
        Play(journey, Touches, step => (Panel_Tutorial.TYPE)step.Int("type") == left);
        // Shows that Play stopped on the way; had the step never come up, it would have run to the
        // end and the rest would test nothing.
        Assert.True(Journey.Me.mIsTutorial);
        journey.Town.Server.Kill();
        journey.Town.StartAgain();
        journey.Restart();
        journey.SignIn(tutorial: true);
        Play(journey, Touches);
        Assert.False(Journey.Me.mIsTutorial);
        AssertFirstStepsOutside(journey);
    }

    [Theory]
    [InlineData(Panel_Tutorial.TYPE.TYPE_CLICK_TRAINING_MONSTER)]
    [InlineData(Panel_Tutorial.TYPE.TYPE_WAIT_FOR_EQUIPMENT)]
    [InlineData(Panel_Tutorial.TYPE.TYPE_CLICK_RESOURCE)]
    public void A_lost_connection_takes_no_step_away(Panel_Tutorial.TYPE left)
    {
        using var journey = new Journey();
        journey.SignIn(tutorial: true);
        Play(journey, Touches, step => (Panel_Tutorial.TYPE)step.Int("type") == left);
        journey.Town.Server.Kill();
        // The loss must be seen before the server is back. The next wait asks for the same panel
        // to be absent, and would be met at once if it had not yet appeared.
        journey.WaitFor("the loss", () => journey.Stage.FindFirst<Panel_Reconnect>() != null);
        journey.Town.StartAgain();
        journey.WaitFor("the server", () => journey.Stage.FindFirst<Panel_Reconnect>() == null);
        Play(journey, Touches);
        Assert.False(Journey.Me.mIsTutorial);
        AssertFirstStepsOutside(journey);
    }

    /// <summary>With a ring open, with a window open, and while the building goes up.</summary>
    /// <param name="goesOn">The step that is asked for next.</param>
    [Theory]
    [InlineData("connection", 106, 105), InlineData("connection", 126, 125), InlineData("connection", 108, 108)]
    [InlineData("title", 112, 110), InlineData("restart", 113, 113)]
    public void Whatever_breaks_into_a_section_it_is_played_to_its_end(string what, int at, int goesOn)
    {
        using var journey = new Journey();
        journey.SignIn(tutorial: true);
        // A Target is asked for besides the code, so the break comes while the tutorial points at
        // something and not while that is still opening.
        Play(journey, Touches, step => step.Int("code") == at && Panel_Tutorial.Instance?.Target != null);
        // Three depths of trouble: the connections are closed while the server runs on, the title
        // scene is loaded in the running client, or the client is started anew.
        if (what == "connection") Network.instance!.CloseAllConnection();
        else if (what == "title") journey.Stage.Scenes.Load(GameScenes.Title);
        else journey.Restart();
        // Lets the break take hold first; otherwise the wait below could be met by the state from
        // before it.
        journey.Robot.Step(3);
        journey.WaitFor("the next step", () => Network.instance!.GetCurrentState() == Network.STATE.CONNECTED_CONTINENT_SERVER
            && journey.Stage.FindFirst<Panel_Reconnect>() == null && Panel_Tutorial.Instance?.Target != null);
        // Some steps can't be taken up alone and lead back to an earlier one: a break at 106 goes
        // on at 105 and one at 112 at 110, while 108 and 113 are asked for again themselves.
        Assert.Equal(goesOn, Journey.Me.mTutorialStep);
        Play(journey, Touches);
        Assert.Equal((2, 1), (Journey.Me.GetBuildingLevel(BuildingCode.Castle), Journey.Me.GetBuildingLevel(BuildingCode.Barrack)));
        AssertFirstStepsOutside(journey);
    }

    [Fact]
    public void Who_has_nobody_to_send_is_led_home()
    {
        using var journey = new Journey();
        journey.SignIn(tutorial: true);
        Play(journey, Touches, step => (Panel_Tutorial.TYPE)step.Int("type") == Panel_Tutorial.TYPE.TYPE_CLICK_TRAINING_MONSTER);
        SendAllAway(journey);
        // The castle was emptied on the server, and signing in anew brings that to the client.
        journey.Restart();
        journey.SignIn(tutorial: true);
        Play(journey, Touches);
        Assert.False(Journey.Me.mIsTutorial);
        Assert.Empty(Journey.Me.mMyMarchTasks);
    }

    [Fact]
    public void A_window_that_stays_empty_on_a_full_disk_holds_nobody()
    {
        const int OpensAcademy = 120, World = 122;
        using var journey = new Journey();
        journey.SignIn(tutorial: true);
        Play(journey, Touches, static step => step.Int("code") == OpensAcademy);
        Database disk = null!;
        // The database is handed out by the turn and kept, because writing has to be allowed again
        // after this call. Serve must have run the callback by then.
        journey.Serve(turn =>
        {
            disk = turn.Database;
            // SQLite then refuses writes on this connection but still answers reads, which has the
            // effect of a full disk.
            disk.Execute($"PRAGMA query_only = 1");
        });
        // Work that has ended can't be stored, and what comes after it neither.
        journey.Town.Server.Clock.Advance(TimeSpan.FromHours(1));
        // Stops at the first step from World on, so a step that was skipped can't make it run
        // past; the next line then demands World exactly, with no window left open.
        Play(journey, Touches, static step => step.Int("code") >= World);
        Assert.Equal((World, null), (Journey.Me.mTutorialStep, PopUpManager.curPanel));
        disk.Execute($"PRAGMA query_only = 0");
        Play(journey, Touches);
        Assert.False(Journey.Me.mIsTutorial);
    }

    /// <param name="at">In a talk, with a window open, and on the map.</param>
    [Theory]
    [InlineData(104, false), InlineData(112, false), InlineData(125, false), InlineData(112, true)]
    public void Who_only_looks_into_a_new_castle_can_leave_it_at_any_step(int at, bool restarts)
    {
        using var journey = new Journey(Journey.HasViewer);
        journey.SignIn();
        ulong first = Journey.Me.mUID;
        Assert.False(DataManager.HasEarlierDevice);
        // From here on the next sign-in gets another castle, as the differing uid shows below.
        Journey.Me.InitAccount();
        journey.Stage.Scenes.Load(GameScenes.Title);
        journey.Robot.Step(10);
        journey.SignIn(tutorial: true);
        Assert.NotEqual(first, Journey.Me.mUID);
        Play(journey, Touches, step => step.Int("code") == at);
        if (restarts)
        {
            journey.Restart();
            journey.SignIn(tutorial: true);
        }
        Assert.True(Journey.Me.mIsTutorial);
        // Asked twice on purpose: the first question is closed with Back, which must leave the
        // tutorial and its button in place, and the second is answered with yes.
        journey.Robot.Tap("Panel_Tutorial(Clone)/earlier");
        journey.Robot.WaitFor("Panel_MessageDialog(Clone)/_btnYes");
        journey.Robot.Back();
        journey.WaitFor("the question to close", () => journey.Stage.FindFirst<Panel_MessageDialog>() == null);
        journey.Robot.Tap("Panel_Tutorial(Clone)/earlier");
        journey.Robot.Tap("Panel_MessageDialog(Clone)/_btnYes");
        journey.Robot.Step(10);
        journey.SignIn();
        Assert.Equal(first, Journey.Me.mUID);
    }

    /// <summary>
    /// Empties the castle on the server alone, so the caller restarts the client afterwards. Party,
    /// tasks and both lists of troops are cleared, which leaves nobody to send.
    /// </summary>
    private static void SendAllAway(Journey journey) => journey.Serve(turn =>
    {
        var castle = turn.CastleOf(Journey.Me.mUID);
        castle.Party.Clear();
        castle.Tasks.Clear();
        castle.Troops.Clear();
        castle.TroopsAtHome.Clear();
    });

    /// <summary>
    /// The client must own one piece of equipment. On the server there must be one monster caught
    /// and a single march, for gathering, which is still out when the tutorial ends.
    /// </summary>
    private static void AssertFirstStepsOutside(Journey journey)
    {
        var me = Journey.Me;
        Assert.Single(me.mMyEquipment);
        journey.Serve(turn =>
        {
            var castle = turn.CastleOf(me.mUID);
            Assert.Equal(1, castle.Deeds[QuestKind.MonstersCaught]);
            Assert.Equal((int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, Assert.Single(Marches.Of(castle.Uid, turn)).march_type);
        });
    }

    /// <summary>Touches what the tutorial points at.</summary>
    /// <param name="until">The step at which to stop.</param>
    /// <returns>Whether something was researched on the way; the first research is over in seconds.</returns>
    private static bool Play(Journey journey, int touches, Func<DesignRow, bool>? until = null)
    {
        var me = Journey.Me;
        // The order matters: an open message is answered before the tutorial's own target, and the
        // talk's next buttons come last.
        Node? Asked() => journey.Robot.Find("Panel_MessageDialog(Clone)/_btnOK") ?? Panel_Tutorial.Instance?.Target ?? journey.Robot.Find("_goContainer0/next")
            ?? journey.Robot.Find("_goContainer1/next");
        bool researched = false;
        // False without a condition, and also when the current step has no row in the design
        // tables.
        bool IsThere() => until != null && ScriptManager.GetTutorial(me.mTutorialStep) is { } step && until(step);
        // Works and marches take seconds: both clocks must agree on when they end.
        double told = journey.Stage.Clock.Time;
        // Polled by WaitFor, and more than a question: each call also notes a running research and
        // carries the server's clock along. It ends the wait when the tutorial is over, something
        // can be touched, or the stopping step is reached.
        bool IsAsking()
        {
            researched |= me.GetResearchTaskInfo() != null;
            // The server follows in portions of at least a second. With told at 10.0, a stage time
            // of 10.4 does nothing, and 11.2 moves the server by 1.2 and sets told to 11.2, so no
            // fraction is lost.
            if (journey.Stage.Clock.Time - told >= 1)
            {
                journey.Town.Server.Clock.Advance(TimeSpan.FromSeconds(journey.Stage.Clock.Time - told));
                told = journey.Stage.Clock.Time;
            }
            // What comes in is seen before anybody talks on.
            if (journey.Stage.FindFirst<Panel_ItemGet>() != null) Assert.Null(Asked());
            return !me.mIsTutorial || Asked() != null || IsThere();
        }
        for (int i = 0; i < touches && me.mIsTutorial; i++)
        {
            journey.WaitFor($"step {me.mTutorialStep} to ask for something", IsAsking, 10_000);
            if (IsThere()) break;
            // Work that ends by itself is asked for no longer.
            journey.Robot.Step(20);
            journey.TakePicture($"tutorial {me.mTutorialStep}");
            // Looked up again, since the target may have changed during the steps above. If
            // nothing is left, the pass still counts as one of the touches.
            if (Asked() is { } what) journey.Robot.Tap(what);
        }
        return researched;
    }
}
