/*
 * Plays through the quest panel's tabs and the greetings after a sign-in, and checks that claims,
 * progress and contests reach the screen. Most tests shape a castle in SignInGrown, open a tab
 * through Open, change something on the server with Serve or by moving its clock, and wait until
 * the game's own copy in Me or the rows on the stage show it. Time matters for bonus quests and
 * contests, so those tests work out moments in seconds and let the journey pass to them. The order
 * is then fixed: change first, wait for the game to hear of it, and only then tap or compare.
 */
using Server;
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What there is to do: quests, gifts of the day, bonus quests over midnight, and contests.</summary>
[Collection(Journey.OneAtATime)]
public class QuestJourneyTests
{
    /// <summary>
    /// The tab is set after the panel exists, and thirty steps then let it settle, so callers can
    /// tap its buttons straight away.
    /// </summary>
    private static Panel_Quest Open(Journey journey, Panel_Quest.TABTYPE tab)
    {
        var screen = PopUpManager.CreatePopUp<Panel_Quest>("Panel_Quest", true, 1)!;
        screen.SetTabType(tab);
        journey.Robot.Step(30);
        return screen;
    }

    /// <summary>
    /// Points are kept by the number of the two-day span, found by whole division: at second
    /// 1,000,000 that is 1,000,000 / 172,800 = 5. Call it before the contest tab is opened, so that
    /// the rank is there to be read.
    /// </summary>
    private static void Win(Journey journey) => journey.Serve(turn => turn.CastleOf(Me.mUID).ContestPoints[turn.Now / (2 * 86400)] = 9_000_000);

    [Fact]
    public void A_quest_is_claimed_and_the_next_one_leads_to_where_it_is_done()
    {
        using var journey = new Journey(Journey.HasViewer);
        // A castle at level 2 with all else at level 1 is what makes the first recommended quest
        // complete on arrival; the state check below depends on it.
        var robot = journey.SignInGrown(static castle =>
            castle.Buildings.ForEach(static one => one.level = one.building_code == BuildingCode.Castle ? 2u : 1)).Robot;
        Open(journey, Panel_Quest.TABTYPE.TAB_MAIN);
        journey.WaitFor("a quest", static () => Me.mRecommendQuest != null);
        var first = Me.mRecommendQuest!;
        Assert.Equal((int)QUEST_STATE.QUEST_STATE_COMPLETED, first.state);
        long gold = Me.mMyWealth.gold;
        int waiting = Me.mNumQuestInfo.num[0];
        journey.TakePicture("quests 1 to claim");
        robot.Tap("paneMain/_btnClaim");
        journey.WaitFor("the next quest", () => Me.mRecommendQuest!.quest_uid != first.quest_uid);
        Assert.True(Me.mMyWealth.gold > gold);
        Assert.DoesNotContain(Me.mNormalQuests, quest => quest.quest_uid == Me.mRecommendQuest!.quest_uid);
        // Claiming takes one quest from the count, but the one that follows may be complete
        // already and fill the gap. With 3 waiting, both 2 and 3 are right.
        Assert.InRange(Me.mNumQuestInfo.num[0], waiting - 1, waiting);
        // The reward flies to where it is kept.
        journey.WaitFor("the reward to be put away", () => journey.Stage.FindFirst<Panel_ItemGet>() == null);
        robot.Step(5);
        // Upgrade the farm.
        robot.Tap(journey.Stage.FindAll<UIQuestItem>()[2].Node.FindDeep("_btnGo")!);
        // Holds as well when no panel is open at all, since the missing curPanel turns the whole
        // expression into null.
        journey.WaitFor("another screen", () => PopUpManager.curPanel?.Get<Panel_Quest>() == null);
    }

    [Fact]
    public void Deeds_of_the_day_open_its_gifts()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Daily.Done[DailyQuest.Train] = 200).Robot;
        journey.WaitFor("the badge", () => Me.mNumQuestInfo.num[1] == 1);
        Open(journey, Panel_Quest.TABTYPE.TAB_DAILY);
        journey.TakePicture("quests 2 gift");
        robot.Tap("paneDaily/_btnClaim");
        // The list pattern asks for exactly one claimed level, and that it is 1; a second claim
        // would fail it.
        journey.WaitFor("the gift to be opened", () => Me.mDailyQuestPoint.claimed_level is [1] && Me.mNumQuestInfo.num[1] == 0);
        // The new sign-in has to bring the claim back from the server, so a mark kept only in the
        // running game would not pass.
        journey.Restart();
        journey.SignIn();
        Open(journey, Panel_Quest.TABTYPE.TAB_DAILY);
        journey.WaitFor("the gift that was opened", () => Me.mDailyQuestPoint.claimed_level is [1]);
        Assert.Equal(0, Me.mNumQuestInfo.num[1]);
    }

    [Fact]
    public void What_is_done_meanwhile_shows_in_the_open_lists()
    {
        using var journey = new Journey();
        var robot = journey.SignInGrown(static castle =>
        {
            castle.Buildings.ForEach(static one => one.level = 4);
            castle.Daily.Done[DailyQuest.Heal] = 10;
        }).Robot;
        Open(journey, Panel_Quest.TABTYPE.TAB_ACHIEVEMENT);
        // Counts the rows anew at each call, taking a row as reached when its claim button is
        // active.
        int Reached() => journey.Stage.FindAll<UIQuestItem>().Count(static row => row.Node.FindDeep("_btnClaim")!.Active);
        journey.WaitFor("what the tutorial has brought", () => Reached() == 1);
        // The panel stays open and is not built again, so the second reached row can come only
        // from news that arrives while it is shown.
        journey.Serve(static turn => turn.Raise(new Army.Trained(turn.CastleOf(Me.mUID), 0, 500)));
        journey.WaitFor("what the soldiers bring", () => Reached() == 2);

        robot.Tap("TAB_DAILY");
        // Compares the whole label, so progress must match to the digit: 10 healed at the start
        // and 20 more raised below make 30/50.
        bool Shows(string healed) => journey.Stage.FindAll<BoxDailyQuest>().Exists(row => row.Node.GetInChildren<UIProgressBar>()!.Label!.Text == healed);
        journey.WaitFor("the healing that was begun", () => Shows("10/50"));
        journey.Serve(static turn => turn.Raise(new Hospital.Healed(turn.CastleOf(Me.mUID), 20)));
        journey.WaitFor("some more of it", () => Shows("30/50"));
    }

    [Fact]
    public void One_bonus_quest_of_a_kind_runs_and_midnight_brings_new_ones()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        Open(journey, Panel_Quest.TABTYPE.TAB_BONUS);
        // Looks the quest up afresh each time and gives null when none is in progress. Waits can
        // therefore ask for it before it has started.
        BONUS_INFO? Running() => Me.mMyBonus[0]!.Find(static b => b.state == (int)BONUS_STATE.BONUS_STATE_PROGRESS);
        robot.Tap("_btnStart");
        journey.WaitFor("the quest to run", () => Running() != null);
        robot.Step(10);
        journey.TakePicture("quests 3 bonus");
        robot.Step(2);
        // A second one of its kind is not offered.
        Assert.DoesNotContain(journey.Stage.FindFirst<UIBonusList>()!.Node.GetAllInChildren<UIExtendButton>(),
            static b => b.Node.Name == "_btnStart" && b.isEnabled);
        // Kept now, because Running() no longer finds the quest once it has left the progress
        // state.
        ulong uid = Running()!.bonus_uid;
        // One second beyond the end, so that the quest is surely over when the claim button is
        // tapped.
        journey.PassUntil(Running()!.end_datetime + 1);
        robot.Tap("_btnClaim");
        // True when the quest has reached the claimed state and also when it has gone from the
        // list, since a null never matches the inner pattern.
        journey.WaitFor("the reward", () => Me.mMyBonus[0]!.Find(b => b.bonus_uid == uid) is not { state: < (int)BONUS_STATE.BONUS_STATE_CLAIMED });

        var before = Me.mMyBonus[0]!.ConvertAll(static b => b.bonus_uid);
        // Whole days so far, plus one, give the next midnight; two seconds more step past it. At
        // 200,000 that is (2 + 1) * 86,400 + 2 = 259,202.
        journey.PassUntil((journey.Town.Server.Clock.Now / 86400 + 1) * 86400 + 2);
        journey.WaitFor("the quests of the new day", () => !Me.mMyBonus[0]!.Exists(b => before.Contains(b.bonus_uid)));
        robot.Step(10);
        robot.Tap("_btnStart");
        journey.WaitFor("one of them to run", () => Running() != null);

        // Whoever stays on hears of every contest.
        PopUpManager.CloseAllPopUp();
        // Five days cross the border between two-day contests at least twice. The end time is
        // compared too, so that a contest that is over but still marked as running does not count.
        for (int day = 0; day < 5; day++)
        {
            journey.Pass(TimeSpan.FromDays(1));
            journey.WaitFor("the contest of the day", () =>
                Me.mEvents.Exists(static one => one.state == (int)EVENT_STATE.EVENT_STATE_PROGRESS && one.end_datetime > Me.GetDBTimestamp()));
        }
    }

    [Fact]
    public void The_gift_of_the_day_and_the_news_of_a_contest_greet_one_after_the_other()
    {
        using var journey = new Journey(Journey.HasViewer);
        journey.SignIn();
        journey.Restart();
        var robot = journey.SignIn(tutorial: true).Robot;
        robot.WaitFor("Panel_StatueWheel(Clone)");
        // The banner has to wait its turn: it may appear only after the back step has closed the
        // wheel.
        Assert.Null(journey.Stage.FindFirst<Panel_BannerEvent>());
        robot.Back();
        robot.WaitFor("Panel_BannerEvent(Clone)");
        robot.Tap("btnContest");
        robot.WaitFor("Panel_Quest(Clone)");
        Assert.Null(journey.Stage.FindFirst<Panel_BannerEvent>());
        PopUpManager.CloseAllPopUp();

        // One that comes alone is followed by what it kept back, also after a back step.
        bool followed = false;
        Common.PopBannerEvent(new() { linkURL = "", clickWidth = 400, clickHeight = 200 }, () => followed = true);
        robot.Step(30);
        Assert.True(robot.CanTap(robot.Find("btnClose")!));
        // The callback must have run by the time Back returns, as no step is taken before the
        // check.
        robot.Back();
        Assert.True(followed);
    }

    [Fact]
    public void A_contest_shows_the_players_place_among_his_rivals()
    {
        using var journey = new Journey(Journey.HasViewer, neighbours: true);
        var robot = journey.SignInGrown().Robot;
        Win(journey);
        Open(journey, Panel_Quest.TABTYPE.TAB_EVENT);
        journey.WaitFor("the player's place", () => robot.Read("_lblRank") == "1");
        robot.Step(10);
        journey.TakePicture("quests 4 contest");
        robot.Tap("ranking");
        robot.WaitFor("UIQuestEventRanking(Clone)");
        robot.Step(30);
        journey.TakePicture("quests 5 ranking");
        Assert.Equal("1", robot.Read("_lblMyRanking"));
        // Choosing a row has to open a castle and also take the ranking panel away, which the
        // empty list confirms.
        journey.Stage.FindAll<UIQuestEventRanking>()[1].OnClick();
        robot.WaitFor("Panel_Castle(Clone)");
        Assert.Empty(journey.Stage.FindAll<Panel_QuestEventRanking>());
    }
}
