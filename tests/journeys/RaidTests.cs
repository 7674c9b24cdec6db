/*
 * Sends attacks against the player's castle and checks the alarm, the watch tower, the outcome and
 * the damage that stays behind. One test waits for a raid of the server's own with WaitForRaid,
 * raises the tower step by step while the march is under way, and then moves the clock to the
 * battle; FightWhileAway repeats the fight with the player gone. The other lets two lords attack,
 * has one recall his march and loses to the second. The helpers share one pattern: they change the
 * server or its clock and then wait until the game shows the result. The clock may pass the
 * arrival only after everything about the march has been checked.
 */
using Server;
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>A neighbour marches on the player's castle: what the watch tower tells of it, and what is left afterwards.</summary>
[Collection(Journey.OneAtATime)]
public class RaidTests
{
    [Fact]
    public void The_tower_sees_more_with_every_level_and_the_town_shows_what_the_battle_cost()
    {
        using var journey = new Journey(Journey.HasViewer, neighbours: true);
        journey.SignInGrown(castle => castle.Arm(1200));
        WaitForRaid(journey);
        // Signing in again brings the game's clock up to the server's.
        journey.Restart();
        var robot = journey.SignIn().Robot;
        robot.WaitFor("_goAlarm");
        journey.WaitFor("word of the attack", () => IsTold(journey, "hud_alarm"));
        Assert.True(Plays(journey, "bgm_alram"));
        robot.Step(60);
        journey.TakePicture("raid 01 alarm");
        // Each row gives a tower level and whether arrival time, total and kinds of troops are
        // visible there: level 3 shows none of them, 4 the time, 8 also the total, 12 all three.
        // The rows must rise, since the same tower is raised during a single march.
        foreach (var (level, time, total, kinds) in ((uint, bool, bool, bool)[])[(3, false, false, false), (4, true, false, false),
            (8, true, true, false), (12, true, true, true)])
        {
            RaiseTower(journey, level);
            robot.Tap("_goAlarm");
            robot.WaitFor("Panel_WatchTowerUserInfo(Clone)");
            robot.Step(3);
            Assert.Equal((time, total, kinds), (robot.Find("_goTime") != null, robot.Find("_goTotalTroopsLock") == null,
                robot.Find("UIWatchTroopsInfo(Clone)") != null));
            // The ten minutes at the top of this range are also what the clock is moved by after
            // the loop, so that step is enough to bring the march to the walls.
            if (time)
                Assert.InRange(TimeSpan.Parse(robot.Find("_lblArrivalTime")!.Get<UILabel>()!.Text, null), TimeSpan.FromMinutes(5), TimeSpan.FromMinutes(10));
            if (Journey.HasViewer) TakePictures(journey, $"raid 02 tower {level}");
            PopUpManager.CloseAllPopUp();
            robot.Step(30);
        }
        journey.Town.Server.Clock.Advance(TimeSpan.FromMinutes(10));
        WaitForOutcome(journey, "1798", "raid 03 won");
        journey.WaitFor("the music of peace", () => Plays(journey, "bgm_main"));
        // A won battle has its price as well: the hospital and wall panels opened next need
        // wounded soldiers and damage to show.
        Assert.True(Me.mHaveWounded && Me.mWallDamage > 0);
        journey.Open<Panel_Hospital>("Panel_Hospital");
        journey.Robot.WaitFor("UIHospitalTroops(Clone)");
        journey.Robot.Step(60);
        journey.TakePicture("raid 04 hospital");
        PopUpManager.CloseAllPopUp();
        journey.Open<Panel_Wall>("Panel_Wall");
        journey.Robot.WaitFor("UIWall(Clone)");
        journey.Robot.Step(60);
        journey.TakePicture("raid 05 wall");

        FightWhileAway(journey);
        journey.Restart();
        journey.SignIn();
        WaitForOutcome(journey, "1798", "raid 06 told later");
        // The battle was over before this sign-in, so its outcome is told but there is nothing
        // left to warn of.
        Assert.False(IsTold(journey, "hud_alarm"));
    }

    /// <summary>
    /// Stages a second raid that is fought after the player has left. The march must be known in
    /// the game before he quits, and the server must count him as gone before the clock jumps;
    /// otherwise he would still be playing when the battle comes.
    /// </summary>
    private static void FightWhileAway(Journey journey)
    {
        ulong uid = Me.mUID;
        journey.Serve(turn =>
        {
            var castle = turn.CastleOf(uid);
            // The castle's own time and the scheduled event must name the same moment. The clock
            // then moves by one second, which is just enough to reach it.
            castle.NextRaid = turn.Now + 1;
            turn.Schedule(castle.NextRaid, new RaidDue(uid));
        });
        journey.Town.Server.Clock.Advance(TimeSpan.FromSeconds(1));
        journey.WaitFor("the second alarm", () => Me.mAlarmFinishTime != 0);
        journey.Stage.Quit();
        // Asks the server again and again, since quitting the game does not mean that the server
        // has noticed it yet.
        bool plays = true;
        while (plays) journey.Serve(turn => plays = turn.IsPlaying(uid));
        journey.Town.Server.Clock.Advance(TimeSpan.FromHours(9));
    }

    [Fact]
    public void An_attack_called_off_leaves_the_tower_and_a_lost_castle_burns()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        // Both lords are held until the test ends; each brings a march of his own, which makes the
        // two rows awaited below.
        using var first = Attacker(journey, "first");
        using var second = Attacker(journey, "second");
        journey.WaitFor("the alarm", () => Me.mAlarmFinishTime != 0);
        journey.Open<Panel_WatchTower>("Panel_WatchTower");
        journey.WaitFor("two marches", () => journey.Stage.FindAll<UIWatchTower>().Count == 2);
        robot.Step(60);
        journey.TakePicture("raid 07 two marches");

        var way = first.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ()).marches![0];
        Assert.Equal(0, first.Ask<RECALL_MARCH_RES>(new RECALL_MARCH_REQ { march_uid = way.march_uid }).err);
        journey.WaitFor("one to turn back", () => journey.Stage.FindAll<UIWatchTower>().Count == 1);
        // Checks which march is left and not only how many: it has to be the one that was not
        // recalled.
        Assert.Equal(second.Uid, journey.Stage.FindFirst<UIWatchTower>()!.MarchInfo.start_dominion_info!.uid);
        // 1798 is awaited where the castle holds and 1799 where it falls. A recalled march may
        // bring neither.
        Assert.False(IsTold(journey, "1798") || IsTold(journey, "1799"));
        robot.Step(60);
        journey.TakePicture("raid 08 one turned back");

        journey.Town.Server.Clock.Advance(TimeSpan.FromMinutes(10));
        robot.WaitFor("_goNone");
        WaitForOutcome(journey, "1799", "raid 09 none left");
        PopUpManager.CloseAllPopUp();
        robot.Step(120);
        journey.TakePicture("raid 10 burning");
        Assert.NotNull(robot.Find("fx_FIRE(Clone)"));
        journey.MatchesServer();
    }

    /// <summary>
    /// The rank is given before the march sets out and lasts a day, 86,400 seconds, which is well
    /// beyond the recall. The caller owns the lord and must dispose of him.
    /// </summary>
    private static OtherLord Attacker(Journey journey, string name)
    {
        var lord = new OtherLord(journey, name, 100);
        // Only guests of honour may call a march back.
        lord.Change(castle => (castle.Dominion.vip_level, castle.Dominion.vip_end_datetime) = (2, journey.Town.Server.Clock.Now + 86400));
        lord.March(MARCH_TYPE.MARCH_TYPE_ATTACK, 100);
        return lord;
    }

    /// <summary>
    /// Compares with the text as Game.Text gives it for this key, so a notice is found by its
    /// displayed title.
    /// </summary>
    private static bool IsTold(Journey journey, string text) =>
        journey.Stage.FindAll<Panel_Notification>().Any(notice => notice.Node.FindDeep("_lblNotificationTitle")!.Get<UILabel>()!.Text == Game.Text(text));

    /// <summary>
    /// The picture's name also serves as the name of the wait, so a timeout tells which outcome was
    /// missing.
    /// </summary>
    private static void WaitForOutcome(Journey journey, string text, string picture)
    {
        journey.WaitFor(picture, () => IsTold(journey, text));
        journey.Robot.Step(50);
        journey.TakePicture(picture);
    }

    /// <summary>
    /// Setting the level on the server's castle is followed by a pushed notice, which carries the
    /// new building to the game. The wait then ends only when the game's own level agrees, so
    /// callers can open the panel at once.
    /// </summary>
    private static void RaiseTower(Journey journey, uint level)
    {
        journey.Serve(turn =>
        {
            var tower = turn.CastleOf(Me.mUID).Buildings.Find(one => one.building_code == BuildingCode.WatchTower)!;
            tower.level = level;
            turn.Push(Me.mUID, new BUILDING_UPDATE_NOTI { uid = Me.mUID, building = tower });
        });
        journey.WaitFor("the tower", () => Me.GetBuildingLevel(BuildingCode.WatchTower) == level);
    }

    private static void TakePictures(Journey journey, string name)
    {
        // The panel is closed and opened again for each language, so its texts are built in that
        // language. English comes last and stays in force afterwards.
        foreach (string language in (string[])["ko", "de", "en"])
        {
            journey.Stage.Localisation.Language = journey.Stage.Text.Fonts.Language = language;
            PopUpManager.CloseAllPopUp();
            journey.Open<Panel_WatchTower>("Panel_WatchTower");
            journey.Robot.Step(60);
            journey.TakePicture($"{name} {language}");
        }
    }

    /// <summary>
    /// The pattern rules out a clip that could not be loaded. Without it, a null would equal the
    /// clip of every source that has none.
    /// </summary>
    private static bool Plays(Journey journey, string music) =>
        GameManagerContainer.Instance.ResourceManager.LoadAudioClip(music) is { } clip
            && journey.Stage.FindAll<AudioSource>().Any(source => source.Clip == clip);

    /// <summary>
    /// Moves the clock a minute at a time, at most 31 times, and stops at the first alarm, which
    /// shows as a finish time other than 0. Small moves keep most of the march still ahead; one big
    /// jump could pass over the battle.
    /// </summary>
    private static void WaitForRaid(Journey journey)
    {
        for (int minute = 0; minute < 31 && Me.mAlarmFinishTime == 0; minute++)
        {
            journey.Town.Server.Clock.Advance(TimeSpan.FromMinutes(1));
            journey.Robot.Step(20);
        }
        Assert.NotEqual(0UL, Me.mAlarmFinishTime);
    }
}
