/*
 * Checks guild life between the player's client and other members: a second lord moved by
 * requests, or the neighbours that the server plays. Tests shape castles before the second
 * sign-in, join a guild, and then act through screens or by sending requests directly. Server work
 * runs in journey.Serve, while results are awaited in the static Me or on the stage. In
 * Me.mNumGuildInfo.num, entry 0 counts work that waits for help and entry 2 gifts not yet opened.
 */
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What the members of a guild do for each other: help, gifts, and company for who plays alone.</summary>
[Collection(Journey.OneAtATime)]
public class GuildMateTests
{
    [Fact]
    public void Guild_members_help_each_other_from_the_guild_hall()
    {
        using var journey = new Journey(Journey.HasViewer);
        journey.SignInGrown(castle => castle.Buildings[0].level++);
        using var mate = new OtherLord(journey, "Oswin", 100);
        mate.Change(castle =>
        {
            castle.Buildings[0].level++;
            castle.Wealth = new() { food = 2_000_000, wood = 2_000_000, stone = 1_000_000, iron = 1_000_000, silver = 500_000 };
        });
        ulong guild = mate.FoundGuild();
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = guild });
        journey.WaitFor("the guild", () => Me.mMyGuild.guild_uid == guild);

        int hall = Town.PlotOf(BuildingCode.HallOfGuild);
        // The mate's work shows over the guild hall; one touch helps.
        Assert.Equal(0, mate.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = (uint)hall }).err);
        string sign = journey.ShowSign(BuildingCode.HallOfGuild, "_goHaveAllHelp");
        journey.TakePicture("guild help");
        journey.Robot.Tap(sign);
        // The count and the sign are separate results of the touch: one comes with the player's
        // data, the other is what the town shows.
        journey.WaitFor("the sign to go", () => Me.mNumGuildInfo.num[0] == 0 && journey.Robot.Find(sign) == null);

        var helped = mate.WaitFor<UPDATE_HELP_NOTI>();
        // The news must name the player as the helper and count one help, which shows that a
        // single touch helped once.
        Assert.Equal((Me.mUID, 1), (helped.from_uid, helped.help!.num_help));

        // And the other way round.
        Network.instance.Send(new UPGRADE_REQ { position_code = (uint)hall });
        var task = journey.WaitForTask(TASK_TYPE.TASK_TYPE_BUILD);
        ulong end = task.task_finish_time;
        // Helping all others leaves the player's own work open, and him curious who helps.
        Network.instance.Send(new HELP_ALL_REQ());
        journey.Robot.Step(30);
        Assert.Equal(0, mate.Ask<HELP_RES>(new HELP_REQ { task_uid = task.task_uid }).err);
        journey.WaitFor("the help", () => Me.GetTaskType(TASK_TYPE.TASK_TYPE_BUILD)?.task_finish_time < end);
        // An entry that has not arrived gives null, which is not 1, so the wait simply goes on.
        journey.WaitFor("the count", () => Me.mMyHelps.Find(help => help.dominion_uid == Me.mUID)?.num_help == 1);
        Assert.Equal(0, Me.mNumGuildInfo.num.Sum());
        journey.Robot.Step(10);
        journey.TakePicture("guild helped");
    }

    [Fact]
    public void A_mate_s_purchase_brings_a_gift_that_is_opened_once()
    {
        using var journey = new Journey(Journey.HasViewer);
        // The points are set for the purchase at the end: 200 less a price of 60 must leave 140.
        var robot = journey.SignInGrown(castle => castle.Dominion.guild_point = 200).Robot;
        using var mate = new OtherLord(journey, "Oswin", 100);
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = mate.FoundGuild("Ravens", "RAV") });
        journey.WaitFor("the guild", () => Me.mMyGuild.guild_uid != 0);
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Tap("TAB_GIFT");
        robot.Step(20);
        mate.Change(castle => { });
        // Raises the sale on the server in the mate's name, so no shop is needed. The player gets
        // a gift as another member of the guild.
        void Buy() => journey.Serve(turn => turn.Raise(new Server.GoldShop.Sold(turn.CastleOf(mate.Uid), 4.99)));
        // Two more than one screenful, so the list has to go beyond its first load.
        for (int i = 0; i < 22; i++) Buy();
        // The screen holds twenty; the others follow.
        journey.WaitFor("the gifts", () => Me.mNumGuildInfo.num[2] == 22 && robot.Find("_goClaim") != null);
        // Adds up amounts instead of counting entries, since a gift may only enlarge a stack that
        // is already in the bag.
        int before = Me.mMyInventory.Sum(item => item.item_amount);
        robot.Tap("_goClaim");
        journey.WaitFor("what was in it", () => Me.mNumGuildInfo.num[2] == 21 && Me.mMyInventory.Sum(item => item.item_amount) > before);
        journey.TakePicture("guild gift");
        robot.Tap("_btnClearGifts");
        journey.WaitFor("the old one to go", () => robot.Find("_btnClearGifts") == null);
        // Clearing takes away the opened gift alone; the 21 that are still closed must remain.
        Assert.Equal(21, Me.mNumGuildInfo.num[2]);

        robot.Tap("TAB_STORE");
        robot.Step(20);
        robot.Tap("UIGuildStore(Clone)");
        robot.Step(40);
        robot.Tap("_btnBuy");
        journey.WaitFor("the purchase", () => Me.mMyDominion!.guild_point == 140);
    }

    [Fact]
    public void What_the_disk_refuses_is_told_once()
    {
        using var journey = new Journey();
        var robot = journey.SignInGrown().Robot;
        Network.instance!.Send(Player.Founding("Wolves", "WLF"));
        journey.WaitFor("the guild", () => Me.mMyGuild.guild_uid != 0);
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Step(60);
        // Filled in by the first Serve below, because the database is reached through a turn.
        Server.Database disk = null!;
        // What is due is written before any answer.
        journey.Serve(turn =>
        {
            disk = turn.Database;
            turn.Schedule(turn.Now + 2, new Server.RallyDue(1));
        });
        // From here on SQLite refuses writes on this connection but still reads. It is switched in
        // a turn of its own, after the one that schedules the work.
        journey.Serve(_ => disk.Execute($"PRAGMA query_only = 1"));
        // Five seconds are more than the two of the schedule, so the work is due when the next tap
        // asks the server for something, and its write fails.
        journey.Pass(TimeSpan.FromSeconds(5));
        robot.Tap("TAB_GIFT");
        robot.WaitFor("Panel_MessageDialog(Clone)");
        // Gives a second message time to appear before they are counted.
        robot.Step(60);
        Assert.Single(journey.Stage.FindAll<Panel_MessageDialog>());
        // The setting lasts as long as the connection, so it must be taken back before anything
        // can be written again.
        disk.Execute($"PRAGMA query_only = 0");
    }

    [Fact]
    public void Screens_opened_from_one_another_are_left_one_by_one_each_as_it_was()
    {
        using var journey = new Journey(Journey.HasViewer);
        // Different words for the two lords let Lord() tell whose profile is on the screen.
        var robot = journey.SignInGrown(castle => castle.Dominion.comment = "Peace").Robot;
        using var mate = new OtherLord(journey, "Oswin", 100);
        mate.Change(castle => castle.Dominion.comment = "War");
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = mate.FoundGuild("Ravens", "RAV") });
        journey.WaitFor("the guild", () => Me.mMyGuild.guild_uid != 0);
        // Joins the names of all visible pop-ups, so a screen left open beneath another makes the
        // comparison in Back fail: it would read two names where one is expected.
        string Seen() => string.Join(", ", journey.Stage.FindAll<Panel_Base>().Where(screen => screen.Node.ActiveInTree && PopUpManager.ContainsPopup(screen.Node))
            .Select(screen => screen.Node.Name));
        string Lord() => $"{robot.Find("_lblDominionName")?.Get<UILabel>()?.Text} says {robot.Find("_input")?.Get<UIInput>()?.Value}";
        void Back(string to)
        {
            robot.Back();
            robot.Step(30);
            Assert.Equal(to + "(Clone)", Seen());
        }

        journey.Open<Panel_Castle>("Panel_Castle");
        robot.WaitFor("UICastleProfile(Clone)");
        // Remembered for the last check. The mate's profile is shown in between, and the castle
        // screen must not keep his name or words.
        string own = Lord();
        robot.Tap("_lblGuildName");
        robot.Tap("TAB_MEMBER");
        journey.WaitFor("the mate", () => journey.Stage.FindAll<UIGuildMember>().Count == 2);
        // The icon is taken from the row that carries the mate's name, since a tap by node name
        // could hit the player's own row.
        robot.Tap(journey.Stage.FindAll<UIGuildMember>().Single(static row => row.Node.FindDeep("_lblName")!.Get<UILabel>()!.Text == "Oswin")
            .Node.FindDeep("_texHeroIcon")!);
        robot.WaitFor("UICastleProfile(Clone)");
        Assert.EndsWith("Oswin says War", Lord(), StringComparison.Ordinal);
        Back("Panel_Guild");
        robot.Tap("TAB_RESEARCH");
        robot.Tap("academy");
        robot.WaitFor("Panel_Academy(Clone)");
        Back("Panel_Guild");
        Back("Panel_Castle");
        Assert.Equal(own, Lord());
    }

    [Fact]
    public void Alone_with_neighbours_a_lord_finds_a_guild_that_lives()
    {
        using var journey = new Journey(Journey.HasViewer, neighbours: true);
        var robot = journey.SignInGrown(castle => castle.Buildings[0].level++).Robot;
        robot.Tap("guild/press");
        robot.Step(30);
        journey.TakePicture("guild neighbours");
        robot.Type("_inputSearch", "rvn");
        robot.Tap("_btnSearch");
        journey.WaitFor("the one", () => journey.Stage.FindAll<UIGuildList>().Count == 1);
        robot.Tap("UIGuildList(Clone)");
        robot.Tap("_goButton");
        journey.WaitFor("the guild", () => PopUpManager.curPanel?.Get<Panel_Guild>() != null);

        // The lords work and can be helped, and they help.
        Network.instance!.Send(new UPGRADE_REQ { position_code = (uint)Town.PlotOf(BuildingCode.HallOfGuild) });
        var task = journey.WaitForTask(TASK_TYPE.TASK_TYPE_BUILD);
        while (!MatesWork(journey, Me.mUID)) journey.Pass(TimeSpan.FromMinutes(1));
        // The loop above looks only at the server. This waits until the news of the work has
        // reached the client as well.
        journey.WaitFor("somebody at work", () => Me.mNumGuildInfo.num[0] > 0);
        robot.Tap("TAB_HELP");
        robot.Step(30);
        journey.TakePicture("guild neighbours work");
        ulong points = Me.mMyDominion!.guild_point;
        robot.Tap("_goBtnThelp");
        journey.WaitFor("thanks", () => Me.mMyDominion.guild_point > points);
        journey.Pass(TimeSpan.FromMinutes(4));
        // Either result will do: with help and four minutes gone the upgrade may already be
        // finished, and then there is no task left to show a help on.
        journey.WaitFor("help", () => !Me.mMyTasks.ContainsKey(task.task_uid) || Me.mMyHelps.Exists(h => h.dominion_uid == Me.mUID && h.num_help > 0));

        robot.Tap("TAB_BOARD");
        robot.Type("_inputBoard", "Good evening!");
        robot.Press(EditKey.Enter);
        journey.WaitFor("the post", () => journey.Stage.FindAll<UIGuildBoardMember>()
            .Any(post => post.Node.FindDeep("_Contents")!.Get<UILabel>()!.Text == "Good evening!"));
        robot.Step(30);
        journey.TakePicture("guild neighbours board");
        robot.Tap("TAB_MANAGEMENT");
        robot.Tap("history");
        journey.WaitFor("the history", () => journey.Stage.FindAll<UIGuildHistory>().Count > 5);
        robot.Tap("TAB_RESEARCH");
        robot.Tap("academy");
        journey.WaitFor("the academy", () => PopUpManager.curPanel?.Get<Panel_Academy>() != null);
    }

    private static bool MatesWork(Journey journey, ulong lord)
    {
        // Carries the answer out of the turn, so it relies on Serve having run the callback before
        // it returns. The lord must be in a guild.
        bool work = false;
        // The lord himself is left out, because his own upgrade is running and would make the
        // answer true at once.
        journey.Serve(turn => work = Server.Guilds.Of(turn.CastleOf(lord), turn)!.Ranks.Keys.Any(mate => mate != lord
            && turn.CastleOf(mate).Tasks.Count > 0));
        return work;
    }
}
