/*
 * Drives the client's screens for training, research, healing, wall repair and upgrading with a
 * robot that taps nodes by name. A test first shapes the castle through SignInGrown, which changes
 * it on the server and signs in again so that the client loads it. It then starts work, waits
 * until the task shows in Me, and ends it by cancelling, by moving the clock, or with gold or an
 * item. An order for training, healing or repair closes its screen, so NothingOpen is often
 * awaited before the next one is opened. Me and PopUpManager are static, and the shared collection
 * keeps these tests from running side by side.
 */
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>The screens that start timed work: start it, give it up, wait for it, and pay for it.</summary>
[Collection(Journey.OneAtATime)]
public class CityWorkTests
{
    /// <summary>
    /// The first number separates slingers from the two foot soldiers, the second separates
    /// spearmen from militia. Tasks carry these codes in task_slot.
    /// </summary>
    private static readonly int s_militia = Common.MakeTroopCode(1, 1), s_slingers = Common.MakeTroopCode(2, 1), s_spearmen = Common.MakeTroopCode(1, 2);

    /// <summary>
    /// Handed to WaitFor as a condition, so it reads curPanel anew at each check.
    /// </summary>
    private static bool NothingOpen() => PopUpManager.curPanel == null;

    /// <summary>Gold would also pay for the food that is missing in the stores.</summary>
    [Fact]
    public void Gold_for_what_lies_in_the_bag_is_spent_after_a_question()
    {
        const int Food1000 = 10101011;
        using var journey = new Journey();
        var robot = journey.SignInGrown(castle =>
        {
            // The change runs after SignInGrown has filled the stores, so this zero replaces the
            // 2,000,000 food while the 5000 gold stay to pay with.
            castle.Wealth.food = 0;
            castle.Items.Add(new() { item_code = Food1000, item_amount = 1 });
        }).Robot;
        journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops");
        robot.Tap("btnPlus");
        robot.Tap("_btnTrainNow");
        // The tap may only raise the question. Militia standing here already would mean that gold
        // was spent before the OK below.
        Assert.Equal(0, Me.GetTroopAmountInDominion(s_militia));
        journey.Stage.FindFirst<Panel_MessageDialog>()!.Click_OK();
        journey.WaitFor("the militia", () => Me.GetTroopAmountInDominion(s_militia) > 0);
    }

    [Fact]
    public void Soldiers_are_trained_given_up_and_paid_at_once()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Items.Add(SpeedUp(60))).Robot;
        // Taken before the first order, this is the mark for both checks: less after training
        // starts, at least as much again after it is given up.
        long food = Me.GetResource(Resource.Food);

        journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops");
        robot.Type("UIPopUpTrainTroops(Clone)/input", "1");
        Assert.Equal(Common.ConvertSecToTimeString(Me.GetTrainingTime(s_militia, 1)), robot.Read("lblTime"));
        robot.Tap("TROOP_TYPE_RANGED");
        // The screen is expected to begin at the largest number, so one tap on minus orders one
        // less: if 200 can be trained, the task must hold 199.
        int most = Me.GetTrainingAmount(s_slingers);
        robot.Tap("btnMinus");
        robot.Tap("_btnTrain");
        var task = journey.WaitForTask(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS);
        Assert.Equal((s_slingers, most - 1), (task.task_slot, task.task_value));
        journey.WaitFor("the screen to close", NothingOpen);
        Assert.True(Me.GetResource(Resource.Food) < food);

        journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops");
        journey.CancelWork(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS);
        // At least, not exactly: stores that hold more than before the order also pass.
        journey.WaitFor("the food", () => Me.GetResource(Resource.Food) >= food);

        journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops");
        robot.Tap("_btnTrain");
        journey.Finish(journey.WaitForTask(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS));
        // The screen was left untouched above, so it ordered its largest number. That number is
        // read only now and must still be the same after the food was spent.
        int militia = Me.GetTrainingAmount(s_militia);
        journey.WaitFor("the militia", () => Me.GetTroopAmountInDominion(s_militia) == militia);

        long gold = Me.mMyWealth.gold;
        journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops");
        robot.Tap("_btnTrainNow");
        // The second batch is as large as the first, so 100 militia must become 200. An exact
        // count also catches a batch that is added twice.
        journey.WaitFor("more militia", () => Me.GetTroopAmountInDominion(s_militia) == 2 * militia);
        Assert.True(Me.mMyWealth.gold < gold);
        journey.MatchesServer();

        journey.WaitFor("the screen to close", NothingOpen);
        journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops");
        robot.Tap("_btnTrain");
        task = journey.WaitForTask(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS);
        journey.WaitFor("the screen to close", NothingOpen);
        journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops");
        robot.Tap("_btnSpeedUp");
        robot.Tap("_btnUse");
        // The item takes 60 seconds off, so an end at 1000 moves to 940. The variable still holds
        // the task from before, and the entry is looked up again by its uid; were that same object
        // changed in place, both sides would move together and the wait could not end.
        journey.WaitFor("a minute less", () => Me.mMyTasks[task.task_uid].task_finish_time == task.task_finish_time - 60);

        robot.Tap("TroopsTable/boxTroop(Clone)/btnInfo");
        robot.WaitFor("Panel_TroopInfo(Clone)");
        robot.Step(60);
        robot.Tap("Panel_TroopInfo(Clone)/_btnPlus");
        journey.TakePicture("work troop information");
        robot.Tap("_btnDimiss");
        // The shortened training must still be running here, because its end would add a third
        // batch to the count.
        journey.WaitFor("one less", () => Me.GetTroopAmountInDominion(s_militia) == 2 * militia - 1);
        journey.TakePicture("work troops trained");
    }

    /// <summary>
    /// Looks the item up by its effect instead of by a fixed code. First throws when no row has
    /// exactly this number of seconds, so only lengths that stand in the item table can be asked
    /// for.
    /// </summary>
    private static ITEM_INFO SpeedUp(int seconds) => new()
    {
        item_code = TestServer.Tables[TableNames.Item].Rows.First(item => item.Int("ability_1") == AbilityCode.SpeedUp && item.Int("value_1") == seconds)
            .Int("code"), item_amount = 1,
    };

    [Fact]
    public void A_locked_soldier_leads_to_his_research_which_opens_him()
    {
        using var journey = new Journey(Journey.HasViewer);
        // Weapon drill, which spearmen need.
        var robot = journey.SignInGrown(castle => castle.Researches.Add(new() { research_code = 30102001, research_level = 9 })).Robot;
        journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops");
        // The box is picked by its troop code because the boxes share one node name, and a tap by
        // name could not tell the spearmen apart.
        journey.Stage.FindAll<BoxTroop>().First(b => b.GetTroopCode() == s_spearmen).OnClick();
        robot.Tap("_btnYes");
        robot.WaitFor("Panel_Academy(Clone)");
        journey.WaitFor("the research of spearmen", () => robot.Find("_lblCurSkillname")?.Get<UILabel>()?.Text == "Spearmen");
        robot.Tap("_btnLearn");
        var task = journey.WaitForTask(TASK_TYPE.TASK_TYPE_RESEARCH);
        // For research, task_slot holds the research code, where training puts the troop code.
        Assert.Equal(30102005, task.task_slot);

        // CancelWork does not wait for the academy to close, since it stays open, and so the next
        // tap needs no new Open.
        journey.CancelWork(TASK_TYPE.TASK_TYPE_RESEARCH);
        robot.Tap("_btnLearn");
        journey.Finish(journey.WaitForTask(TASK_TYPE.TASK_TYPE_RESEARCH));
        // Finish only waits until the task is gone from Me. That the soldier is open to the player
        // is a result of its own and is awaited separately.
        journey.WaitFor("spearmen", () => Me.IsUnLockTroop(s_spearmen));
        robot.WaitFor("_goMaster");
        journey.TakePicture("work research learned");

        // Weapon drill stands first; after its last level the first research that is not complete is chosen.
        robot.Tap("UIResearch(Clone)");
        // The drill was given at level 9, so this one purchase completes it and makes the screen
        // move on.
        robot.Tap("_btnLearnNow");
        journey.WaitFor("the next research", () => robot.Find("_lblCurSkillname")?.Get<UILabel>()?.Text == "Archery Range");
        journey.MatchesServer();
    }

    [Fact]
    public void The_wounded_are_chosen_healed_and_sent_away()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            // 7 and 41 make the 48 in the labels below. The two amounts differ so that the final
            // count shows which kind lost a soldier.
            castle.Wounded.AddRange([new() { troop_code = (uint)s_militia, amount = 7 }, new() { troop_code = (uint)s_spearmen, amount = 41 }]);
            castle.Items.Add(SpeedUp(300));
        }).Robot;
        journey.Open<Panel_Hospital>("Panel_Hospital");
        robot.WaitFor("UIHospitalTroops(Clone)");
        // The better soldier comes first; all are chosen, and the list can be emptied and filled again.
        Assert.Equal("48/48", Text("_lblTotalCount"));
        robot.Tap("_btnAuto");
        Assert.Equal("0/48", Text("_lblTotalCount"));
        robot.Tap("picker/_btnPlus");
        Assert.Equal("1/48", Text("_lblTotalCount"));
        robot.Tap("_btnAuto");
        robot.Tap("_btnHealing");
        journey.WaitForTask(TASK_TYPE.TASK_TYPE_HEAL_TROOPS);
        journey.WaitFor("the screen to close", NothingOpen);

        journey.Open<Panel_Hospital>("Panel_Hospital");
        robot.WaitFor("_lblWoundedNO");
        Assert.DoesNotContain(journey.Stage.FindAll<UISprite>(), picture => picture.SpriteName == "room_ward_free");
        journey.CancelWork(TASK_TYPE.TASK_TYPE_HEAL_TROOPS);

        journey.Open<Panel_Hospital>("Panel_Hospital");
        robot.WaitFor("UIHospitalTroops(Clone)");
        // This opens the spearmen, who stand first in the list. The one sent away is theirs, which
        // leaves 40 of 41 and a total of 47.
        robot.Tap("_btnInfo");
        robot.WaitFor("Panel_TroopInfo(Clone)");
        robot.Step(60);
        robot.Tap("Panel_TroopInfo(Clone)/_btnPlus");
        robot.Tap("_btnDimiss");
        // Only the total is compared, as the number chosen after a dismissal does not matter here.
        journey.WaitFor("one less", () => Text("_lblTotalCount").EndsWith("/47", StringComparison.Ordinal));
        journey.TakePicture("work wounded chosen");
        // A tap on the slider chooses a part of the wounded, and how many depends on where it
        // lands. The check after the healing therefore takes a range; fewer than 40 spearmen at
        // home proves that some are left for the last round.
        robot.Tap("_sliderHealing");
        robot.Tap("_btnHealing");
        journey.Finish(journey.WaitForTask(TASK_TYPE.TASK_TYPE_HEAL_TROOPS));
        journey.WaitFor("some to come home", () => Me.GetTroopAmountInDominion(s_spearmen) is > 0 and < 40);
        journey.MatchesServer();

        // The rest, sped up to the end while the player looks on.
        journey.Open<Panel_Hospital>("Panel_Hospital");
        robot.Tap("_btnHealing");
        journey.WaitForTask(TASK_TYPE.TASK_TYPE_HEAL_TROOPS);
        journey.WaitFor("the screen to close", NothingOpen);
        journey.Open<Panel_Hospital>("Panel_Hospital");
        // The bag holds one item of 300 seconds, which has to cover all that the remaining healing
        // needs.
        SpeedUpWork(robot);
        journey.WaitFor("all to come home", () => (Me.GetTroopAmountInDominion(s_militia), Me.GetTroopAmountInDominion(s_spearmen)) == (7, 40));

        // Throws when the label is not on the screen, unlike Read, which gives an empty text. Call
        // it only after the hospital's rows have been awaited.
        string Text(string label) => robot.Find(label)!.Get<UILabel>()!.Text;
    }

    [Fact]
    public void A_broken_wall_is_repaired_in_its_time_and_for_gold()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            castle.WallDamage = 500;
            castle.Items.Add(SpeedUp(300));
        }).Robot;
        journey.Open<Panel_Wall>("Panel_Wall");
        robot.WaitFor("UIWall(Clone)");
        // Comparing whole sequences checks the count too: apart from durability there must be
        // exactly two rows, each with a maximum of 20.
        Assert.Equal([20, 20], journey.Stage.FindAll<UIWall>().Where(wall => wall.WallCode != AbilityCode.WallDurability).Select(wall => wall.MaxAmount));
        for (int i = 0; i < 3; i++) robot.Tap("_btnMinus");
        robot.Tap("_btnRepair");
        // The amount starts at the full damage, and three taps on minus leave 500 - 3 = 497.
        Assert.Equal(497, journey.WaitForTask(TASK_TYPE.TASK_TYPE_REPAIR_WALL).task_value);
        journey.WaitFor("the screen to close", NothingOpen);

        journey.Open<Panel_Wall>("Panel_Wall");
        robot.WaitFor("UIWall(Clone)");
        journey.CancelWork(TASK_TYPE.TASK_TYPE_REPAIR_WALL);

        journey.Open<Panel_Wall>("Panel_Wall");
        robot.WaitFor("UIWall(Clone)");
        // Chooses only a part of the damage, so that some is left to repair after the gold has
        // been spent.
        robot.Tap("_sliderWall");
        robot.Tap("_btnRepair");
        journey.WaitForTask(TASK_TYPE.TASK_TYPE_REPAIR_WALL);
        journey.WaitFor("the screen to close", NothingOpen);
        journey.Open<Panel_Wall>("Panel_Wall");
        robot.Tap("_btnCompleteNow");
        // The damage stays at 500 until the repair counts, so less than 500 shows that it did, and
        // more than 0 that the next repair has work to do. The task must be gone as well.
        journey.WaitFor("a better wall", () => Me.GetTaskType(TASK_TYPE.TASK_TYPE_REPAIR_WALL) == null && Me.mWallDamage is > 0 and < 500);
        journey.MatchesServer();

        journey.WaitFor("the screen to close", NothingOpen);
        journey.Open<Panel_Wall>("Panel_Wall");
        robot.WaitFor("UIWall(Clone)");
        robot.Tap("_btnRepair");
        journey.WaitForTask(TASK_TYPE.TASK_TYPE_REPAIR_WALL);
        journey.WaitFor("the screen to close", NothingOpen);
        journey.Open<Panel_Wall>("Panel_Wall");
        SpeedUpWork(robot);
        // A row that cannot be found counts as not yet, so the wait goes on until the screen shows
        // one at its maximum.
        journey.WaitFor("the wall as it is now", () => journey.Stage.FindFirst<UIWall>() is { } wall && wall.Amount == wall.MaxAmount);
        journey.TakePicture("work wall repaired");
    }

    [Fact]
    public void A_wall_that_is_hit_while_the_player_looks_on_can_be_repaired()
    {
        using var journey = new Journey();
        var robot = journey.SignInGrown().Robot;
        journey.Open<Panel_Wall>("Panel_Wall");
        robot.WaitFor("UIWall(Clone)");
        // The castle on the server and the message must carry the same damage. Without the push,
        // the screen that is already open would not hear of the change.
        journey.Serve(static turn =>
        {
            turn.CastleOf(Me.mUID).WallDamage = 500;
            turn.Push(Me.mUID, new UPDATE_WALL_NOTI { wall_dmg = 500 });
        });
        journey.WaitFor("the repair", () => robot.Find("_btnRepair")?.Get<UIExtendButton>()?.isEnabled == true);
    }

    [Fact]
    public void The_window_of_an_upgrade_goes_when_an_item_ends_the_work()
    {
        const int Quarter = 900;
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            castle.Items.Add(SpeedUp(Quarter));
            // SignInGrown has set every building to 10. At 7 the academy has room to rise, and the
            // end of the work must show 8.
            castle.Buildings.Find(one => one.building_code == BuildingCode.Academy)!.level = 7;
        }).Robot;
        int academy = Town.PlotOf(BuildingCode.Academy);
        Network.instance!.Send(new UPGRADE_REQ { position_code = (uint)academy, type = (int)BUILD_TYPE.BUILD_TYPE_NORMAL });
        var task = journey.WaitForTask(TASK_TYPE.TASK_TYPE_BUILD);
        // Leaves 450 seconds of work, less than the 900 the item takes off, so a single use is
        // sure to end it while the window is open.
        journey.PassUntil(task.task_finish_time - Quarter / 2);
        journey.Plot(academy).OnClickBuildingUpgrade();
        robot.Step(30);
        journey.TakePicture("work upgrade");
        robot.Tap("_btnSpeedUp");
        robot.Tap("_btnUse");
        journey.WaitFor("the window to close", NothingOpen);
        // Checks the level twice, in the player's data and in the building object on the plot,
        // which keeps its own.
        Assert.Equal((8, 8), (Me.GetBuildingLevel(BuildingCode.Academy), journey.Plot(academy).KnownLevel));
    }

    /// <summary>Uses the item the player has, which ends the work; the screen is ready for more.</summary>
    private static void SpeedUpWork(Robot robot)
    {
        // The screen must already be open on running work, and the bag must hold an item long
        // enough to end it.
        robot.Tap("_btnSpeedUp");
        robot.Tap("_btnUse");
        robot.WaitFor("_boxAction");
    }
}
