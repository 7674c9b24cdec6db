/*
 * Drives the screens of the town as a player would and holds what they show against the client's
 * state. SignInGrown takes a callback that shapes the castle on the server before the player sees
 * it, so each test starts from the levels, items or troops it needs. The robot then taps and
 * types, or a request is sent directly, and WaitFor lets the game run until the answer shows in Me
 * or on the screen. Where a test has changed the castle it often ends with MatchesServer, which
 * finds what the client failed to hear.
 */
using System.Globalization;
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>Bank, castle, building information, and the screens that wait for enemies.</summary>
[Collection(Journey.OneAtATime)]
public class TownScreenTests
{
    /// <summary>
    /// Makes two deposits: one is cancelled and has to give back exactly what was put in, the other
    /// runs to its end and has to bring the gain its label promised.
    /// </summary>
    [Fact]
    public void Gold_is_put_away_taken_back_and_collected_with_its_gain()
    {
        const int Gold = 500_000, Least = 10_000;
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            castle.Wealth.gold = Gold;
            castle.Buildings.Find(one => one.building_code == BuildingCode.Bank)!.level = 8;
        }).Robot;
        journey.Open<Panel_Bank>("Panel_Bank");
        // The tap moves the slider off its least amount, but not to its end: between 1 and 489,999
        // gold must be left afterwards.
        robot.Tap("_sliderDeposit");
        robot.Tap("btnDeposit");
        var task = journey.WaitForTask(TASK_TYPE.TASK_TYPE_DEPOSIT);
        journey.WaitFor("the bank to close", () => PopUpManager.curPanel == null);
        Assert.InRange(Me.mMyWealth.gold, 1, Gold - Least - 1);
        // Seven days in seconds, 604,800, for the deposit whose button is found first.
        Assert.Equal(7UL * 86400, task.task_total_time);

        journey.Open<Panel_Bank>("Panel_Bank");
        journey.CancelWork(TASK_TYPE.TASK_TYPE_DEPOSIT);
        journey.WaitFor("the gold", () => Me.mMyWealth.gold == Gold);
        journey.MatchesServer();

        journey.Open<Panel_Bank>("Panel_Bank");
        // The last of the offers. Its slider is not touched, so the least amount goes in and
        // 490,000 gold stay.
        var month = journey.Stage.FindAll<UIBank>()[^1].Node;
        // Read now, because the bank closes with the deposit and the label goes with it.
        string promised = month.FindDeep("_lblGain")!.Get<UILabel>()!.Text;
        robot.Tap(month.FindDeep("btnDeposit")!);
        task = journey.WaitForTask(TASK_TYPE.TASK_TYPE_DEPOSIT);
        Assert.Equal(Gold - Least, Me.mMyWealth.gold);
        journey.WaitFor("the bank to close", () => PopUpManager.curPanel == null);
        journey.Open<Panel_Bank>("Panel_Bank");
        journey.Finish(task);
        // The task's value holds the deposit and its gain together. A value of 12,000 would give
        // 502,000 gold, and the promise would have to read +2,000.
        journey.WaitFor("gold and gain", () => Me.mMyWealth.gold == Gold - Least + task.task_value);
        Assert.Equal(promised, "+" + Common.ConvertCommaNumber((long)task.task_value - Least));
        journey.Robot.Step(30);
        journey.TakePicture("town deposit collected");
        journey.WaitFor("the bank to close", () => PopUpManager.curPanel == null);
    }

    [Fact]
    public void What_cannot_be_raised_yet_looks_so_from_the_first_moment()
    {
        using var journey = new Journey();
        journey.SignInGrown();
        // As high as the castle, which has to grow first.
        journey.Plot(Town.PlotOf(BuildingCode.Academy)).OnClickBuildingUpgrade();
        // Two frames only: a button that turned gray later, perhaps after an answer, would miss
        // the point of the test.
        journey.Robot.Step(2);
        Assert.True(journey.Robot.Find("UIPopUpBuildOrUpgrade(Clone)/btnUpgrade")!.Get<UIExtendButton>()!.isGrayEnabled);
    }

    /// <summary>
    /// Opens the window while work still goes at the usual pace, and makes VIP active only then.
    /// The time it shows must become the one the server sets for the task.
    /// </summary>
    [Fact]
    public void An_open_window_tells_the_time_of_work_anew_when_it_goes_faster()
    {
        const int VipHour = 10101093;
        using var journey = new Journey().SignInGrown(static castle =>
        {
            (castle.Dominion.vip_exp, castle.Dominion.vip_level) = (500_000, VipRules.MaxLevel);
            castle.Items.Add(new() { item_uid = 91, item_code = VipHour, item_amount = 1 });
            castle.Buildings.Find(static one => one.building_code == BuildingCode.Barrack)!.level = 8;
        });
        // Has to come before the item is used; a window opened afterwards would show the right
        // time without ever renewing it.
        journey.Plot(12).OnClickBuildingUpgrade();
        Network.instance!.Send(new USE_ITEM_REQ { item_code = VipHour, item_amount = 1 });
        journey.WaitFor("VIP", static () => Me.IsVIPActive());
        journey.Robot.Step(5);
        // Read before the tap, since the task that tells the true time exists only after it.
        string said = journey.Robot.Read("UIPopUpBuildOrUpgrade(Clone)/lblTime");
        journey.Robot.Tap("btnUpgrade");
        Assert.Equal(Common.ConvertSecToTimeString(journey.WaitForTask(TASK_TYPE.TASK_TYPE_BUILD).task_total_time), said);
    }

    /// <summary>
    /// Goes through the castle's panel from name to face to message, and checks the price where
    /// there is one.
    /// </summary>
    [Fact]
    public void A_lord_takes_a_new_name_face_and_message()
    {
        const int OtherHero = 50200003;
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Heroes.Add(new() { hero_uid = 99, hero_code = OtherHero, level = 1, rank = 1 })).Robot;
        long gold = Me.mMyWealth.gold;
        journey.Open<Panel_Castle>("Panel_Castle");
        robot.Tap("_goChangeName");
        robot.Type("_inputDominionRename", "Rowena");
        // The first name is free.
        robot.Tap("_btnItemUseOk");
        journey.WaitFor("the new name", () => robot.Read("_lblDominionName") == "Rowena" && Me.mMyDominion!.name == "Rowena");
        Assert.Equal(gold, Me.mMyWealth.gold);
        // From the second time on a name costs gold: another button confirms it, and 500 are gone
        // afterwards.
        robot.Tap("_goChangeName");
        robot.Type("_inputDominionRename", "Roswitha");
        robot.Tap("_btnOkGold");
        journey.WaitFor("another name", () => Me.mMyDominion!.name == "Roswitha");
        Assert.Equal(gold - 500, Me.mMyWealth.gold);

        robot.Tap("_boxColliderHero");
        robot.WaitFor("UIHeroesPortrait(Clone)");
        robot.Step(60);
        // The portrait is picked by its hero code, as its place in the list is not known; Single
        // fails if the hero added above is missing or shown twice.
        journey.Stage.FindAll<UIHeroesPortrait>().Single(static face => face.HeroCode == OtherHero).OnClickSelect();
        robot.Tap("_goBtnGold");
        journey.WaitFor("the new face", () => Me.mMyDominion!.face_code == OtherHero);
        robot.Step(30);
        journey.TakePicture("town new face");

        // The player would see the change in his bag, which takes the mark for new items away.
        Me.mNumInventoryInfo.num[0] = 0;
        journey.MatchesServer();

        // No button saves the message. It has to survive the change of tabs and the closing of the
        // panel.
        robot.Type("_input", "Peace");
        robot.Tap("TAB_BATTLE");
        robot.WaitFor("UICastleBattleTroopsInfo(Clone)");
        robot.Tap("TAB_PRODUCTION");
        robot.WaitFor("UICastleProduction(Clone)");
        robot.Tap("TAB_BOOST");
        robot.WaitFor("UICastleBoostItem(Clone)");
        robot.Tap("Panel_Castle(Clone)/btnClose");
        journey.WaitFor("the castle to close", () => PopUpManager.curPanel == null);

        // Opened anew, so that the text comes from what was kept and not from the field it was
        // typed into.
        journey.Open<Panel_Castle>("Panel_Castle");
        robot.WaitFor("UICastleProfile(Clone)");
        Assert.Equal("Peace", robot.Find("_input")!.Get<UIInput>()!.Value);
    }

    [Fact]
    public void Food_shrinks_before_the_players_eyes_when_his_troops_eat_more_than_he_makes()
    {
        using var journey = new Journey();
        var robot = journey.SignInGrown(static castle => castle.Arm(200_000)).Robot;
        journey.Open<Panel_Castle>("Panel_Castle");
        robot.Tap("TAB_PRODUCTION");
        robot.WaitFor("UICastleProduction(Clone)");
        // Reads the label as a number and allows for its separators, so that "1,234" becomes 1234.
        long Shown() => long.Parse(robot.Read("_lblAmount0"), NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
        long before = Shown();
        journey.Pass(TimeSpan.FromHours(1));
        // Gives the label time to follow the hour that has passed. It has to end up lower than
        // before and within 5 of what Me reckons.
        robot.Step(120);
        Assert.True(Shown() < before);
        Assert.InRange(Shown() - Me.GetResource(Resource.Food), -5, 5);
    }

    /// <summary>
    /// The pop-up saves the message when the player leaves the tab or closes it. The test covers
    /// both ways, and two moments when the text could be lost: closing before the profile is here,
    /// and news that arrive during the writing.
    /// </summary>
    [Fact]
    public void The_castle_pop_up_keeps_the_message_and_saves_a_new_one()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Dominion.comment = "Peace").Robot;
        // Gone before the profile came: nothing may be saved.
        PopUpManager.CreatePopUp("UIPopUpCastle", true, 1);
        // A single frame, so that the pop-up closes with its message field not yet filled.
        robot.Step(1);
        PopUpManager.CloseAllPopUp();
        journey.Open<UIPopUpCastle>("UIPopUpCastle");
        // Would wait in vain if the pop-up closed above had saved its empty field.
        journey.WaitFor("the old message", () => robot.Find("boxMessage/boxMessage")?.Get<UIInput>()?.Value == "Peace");

        robot.Tap("boxMessage/boxMessage");
        robot.Press(EditKey.SelectAll);
        // News of the castle come while he writes.
        Ask(new GET_MY_CASTLE_PROFILE_REQ());
        robot.Step(60);
        // Has to replace the selected "Peace". If the answer had touched the field or its
        // selection, something other than "War" would be saved below.
        robot.Type("War");
        // Leaving the profile tab is what saves the message here.
        robot.Tap("TAB_BATTLE");
        journey.WaitFor("the new message", () => Me.mMyDominion!.comment == "War");
        robot.WaitFor("boxBattle");
        robot.Tap("TAB_PRODUCTION");
        robot.WaitFor("boxEconomy");
        Assert.Null(robot.Find("boxBattle"));
        robot.Tap("TAB_PROFILE");
        robot.WaitFor("boxProfile");
        Rewrite(robot, "Trade");
        // This time the pop-up is closed from the profile tab itself, the other way to save.
        robot.Tap("UIPopUpCastle(Clone)/btnClose");
        journey.WaitFor("the last message", () => Me.mMyDominion!.comment == "Trade");
        journey.MatchesServer();
    }

    [Fact]
    public void A_second_farm_is_looked_at_and_pulled_down_the_last_one_stays()
    {
        // A plot among the outer ones, five after the first, where the other farm stands.
        const uint Second = Town.FirstOuterPlot + 5;
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            // The quests go by the better one.
            castle.Buildings.Find(static one => one.building_code == BuildingCode.Farm)!.level = 1;
            castle.Buildings.Add(new()
            {
                position_code = Second, building_code = BuildingCode.Farm, level = 3,
                state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED
            });
        }).Robot;
        // The answer to this request is what opens the panel; nothing is tapped in the town.
        Ask(new GET_BUILDING_INFO_REQ { position_code = Second });
        robot.WaitFor("Panel_BuildingInformation(Clone)");
        Assert.Equal("Lv.3", robot.Read("_lblCurBuildingLevel"));
        robot.Step(30);
        journey.TakePicture("town second farm");
        robot.Tap("_goDemolish");
        robot.Tap("_btnYes");
        // Waiting for the panel to go matters too: the next wait is for a panel of the same name
        // and could otherwise be met by this one.
        journey.WaitFor("the farm to go", () => Me.GetBuildingCount(BuildingCode.Farm) == 1 && PopUpManager.curPanel == null);

        Ask(new GET_BUILDING_INFO_REQ { position_code = Town.FirstOuterPlot });
        robot.WaitFor("Panel_BuildingInformation(Clone)");
        // With one farm left the panel must not even offer to pull it down.
        Assert.Null(robot.Find("_goDemolish"));
        journey.MatchesServer();
    }

    /// <summary>
    /// Asks for two upgrades while there is one builder. The second has to open the panel that
    /// offers another, first for gold packages and later for an item the player already has.
    /// </summary>
    [Fact]
    public void A_second_work_without_a_second_builder_tells_what_he_lacks()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            // Every outer building stands at level 3, so an upgrade leads to level 4, the level
            // whose time the panel is compared with below.
            castle.Buildings.FindAll(one => one.position_code >= Town.FirstOuterPlot).ForEach(one => one.level = 3);
            // Old enough to have saved for any of them.
            castle.Founded = 0;
        }).Robot;
        // Both requests go out without a wait between them. The first takes the only builder, so
        // the second is the one that is turned down.
        foreach (uint plot in (uint[])[Town.FirstOuterPlot, Town.FirstOuterPlot + 1])
            Ask(new UPGRADE_REQ { position_code = plot, type = (int)BUILD_TYPE.BUILD_TYPE_NORMAL });
        robot.WaitFor("Panel_GoldHammer(Clone)");
        Assert.Contains(Common.ConvertSecToTimeString(Me.GetBuildingTime(BuildingCode.LumberMill, 4)),
            robot.Read("_lblRequiredTime"), StringComparison.Ordinal);
        robot.Step(60);
        journey.TakePicture("town second builder");
        robot.Tap("btnHire");
        robot.WaitFor("UIGoldPackage_10(Clone)");
        // Nothing but what hires him.
        Assert.Equal(5, journey.Stage.FindAll<UIGoldPackage_10>().Count);
        Assert.Empty(journey.Stage.FindAll<UIGoldPackage_0>());
        Assert.Empty(journey.Stage.FindAll<UIGoldPackage_1>());
        journey.MatchesServer();

        // One who is paid already only has to begin.
        PopUpManager.CloseAllPopUp();
        Give(journey, ItemCode.AdvancedWorker1);
        // The client has to know of the item before the panel opens again, or the button would
        // lead to the shop once more.
        journey.WaitFor("the item", () => Me.GetItemAmount(ItemCode.AdvancedWorker1) == 1);
        Ask(new UPGRADE_REQ { position_code = Town.FirstOuterPlot + 1, type = (int)BUILD_TYPE.BUILD_TYPE_NORMAL });
        robot.Tap("btnHire");
        robot.Tap("_btnYes");
        // The buff shows that the builder is at work for him; that the item was given is not
        // enough.
        journey.WaitFor("the second builder", () => Me.GetBoostAbilityBuff(AbilityCode.AdvancedWorker) != null);
    }

    /// <summary>
    /// Opens three screens with nobody in them: each has to show its sign for that, and the camp
    /// also one place for each unit of the labor capacity.
    /// </summary>
    [Fact]
    public void In_peace_prison_and_tower_say_so_and_the_camp_shows_its_places()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        journey.Open<Panel_Prison>("Panel_Prison");
        robot.WaitFor("_lblNone");
        PopUpManager.CloseAllPopUp();
        journey.Open<Panel_WatchTower>("Panel_WatchTower");
        robot.WaitFor("_goNone");
        PopUpManager.CloseAllPopUp();
        journey.Open<Panel_SlaveLabor>("Panel_SlaveLabor");
        robot.WaitFor("_goEmpty");
        Assert.Equal((int)Me.GetAbility(AbilityCode.LaborCapacity, 0), journey.Stage.FindAll<UISlaveLabor>().Count);
    }

    /// <summary>
    /// Selects all before typing, so that the message replaces the old one and is not added to it.
    /// Needs the profile tab to be open.
    /// </summary>
    private static void Rewrite(Robot robot, string message)
    {
        robot.Tap("boxMessage/boxMessage");
        robot.Press(EditKey.SelectAll);
        robot.Type(message);
    }

    /// <summary>
    /// Sends and returns at once. The answer comes in a later frame, so the caller has to wait for
    /// what it brings.
    /// </summary>
    private static void Ask(IProtocol request) => Network.instance!.Send(request);

    /// <summary>
    /// Puts one item into the castle on the server's side; the client knows of it only when word
    /// arrives, for which the caller waits.
    /// </summary>
    private static void Give(Journey journey, int item) =>
        journey.Serve(turn => Server.Inventory.Give(turn.CastleOf(Me.mUID), item, 1, turn));
}
