/*
 * Reads a price or prize from the screen, makes the deal through the client, and compares the
 * number with the change in gold, items or upkeep. For work that is paid off, Pay resets _gold and
 * _taken, taps, and checks the sum that Hear has gathered from the server's gold news, so Hear
 * must be listening first. Finish brings a running task to a steady point of its price before it
 * hands over to Pay. The other tests compare the state before and after by themselves. The
 * client's state is static, so the class shares the collection of the other journeys.
 */
using System.Globalization;
using Server;
using Tavrin;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What a screen names as price or prize is what the server takes or gives.</summary>
[Collection(OneAtATime)]
public class PriceTests
{
    private const int Militia = 50100101, WeaponDrill = 30102001;

    private static long Gold => Me.mMyWealth.gold;

    /// <summary>
    /// _gold is the balance last heard of and _taken the sum of its falls since Pay last reset the
    /// pair.
    /// </summary>
    private long _gold, _taken;

    /// <summary>What is taken only: a contest may give something back in the same moment.</summary>
    private void Hear(GOLD_UPDATE_NOTI news)
    {
        long now = (long)news.gold;
        // Only falls count. From 1000 to 900, 950 and 930 this adds 100, 0 and 20, so 120 was
        // taken, though the balance is just 70 lower.
        _taken += Math.Max(_gold - now, 0);
        _gold = now;
    }

    /// <summary>
    /// Drops blanks and plus signs at both ends and accepts commas, so "+2,000" gives 2000. A word
    /// or a minus sign throws, which fails the test.
    /// </summary>
    private static long Number(string text) => long.Parse(text.Trim(' ', '+'), NumberStyles.AllowThousands, CultureInfo.InvariantCulture);

    /// <summary>Taps a button with a price, and compares.</summary>
    private void Pay(Journey journey, string what, string price, string button, Func<bool> done)
    {
        journey.Robot.Step(10);
        long shown = Number(journey.Robot.Read(price));
        (_gold, _taken) = (Gold, 0);
        // A price of 0 would match a purchase that took nothing, so it is ruled out before the
        // tap.
        Assert.True(shown > 0, $"{what} is free");
        journey.TakePicture("price " + what);
        journey.Robot.Tap(button);
        journey.WaitFor(what, done);
        // The name stands on both sides only so that a failure tells which deal was wrong.
        Assert.Equal((what, shown), (what, _taken));
        PopUpManager.CloseAllPopUp();
    }

    /// <summary>Pays for the end of work that runs. Half a minute from the next step of the price, a second more or less makes no odds.</summary>
    private void Finish(Journey journey, string what, TASK_TYPE type, Action open)
    {
        var task = journey.WaitForTask(type);
        journey.WaitFor("the screen to close", () => PopUpManager.curPanel == null);
        // The price depends on the time left beyond the free time. If that is 100 seconds, (100 +
        // 30) % 60 = 10 seconds pass and 90 remain, which is half a minute past a full one. The
        // work must reach at least half a minute beyond the free time, or this would run into the
        // free part.
        journey.Pass(TimeSpan.FromSeconds((task.SecondsLeft() - DataManager.GetFreeTaskTime() + 30) % 60));
        // Opened after the time has passed, so that the price read is the one for the time now
        // left.
        open();
        Pay(journey, what, "_lblGoldForUpgrading", "_btnCompleteNow", () => Me.GetTaskType(type) == null);
    }

    [Fact]
    public void Work_is_finished_at_the_price_that_is_shown()
    {
        using var journey = new Journey(HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            // One purse pays for the five deals below. The levels, the wounded and the research
            // give each kind of work something to do.
            castle.Wealth.gold = 100_000;
            castle.Buildings.Find(one => one.building_code == BuildingCode.Academy)!.level = 7;
            castle.Buildings.Find(one => one.building_code == BuildingCode.Barrack)!.level = 7;
            castle.Wounded.Add(new() { troop_code = Militia, amount = 500 });
            castle.Researches.Add(new() { research_code = WeaponDrill, research_level = 5 });
        }).Robot;
        int academy = Town.PlotOf(BuildingCode.Academy);
        // Has to come before the first Pay: without it _taken would stay 0 and never match a
        // price.
        EventManager.instance!.Listen<GOLD_UPDATE_NOTI>(Hear);

        // The barrack stands on plot 12, as the wait for its level to go from 7 to 8 shows.
        journey.Plot(12).OnClickBuildingUpgrade();
        Pay(journey, "upgrade now", "lblGold", "_btnUpgradeNow", () => Me.GetBuildingLevel(BuildingCode.Barrack) == 8);

        journey.Plot(academy).OnClickBuildingUpgrade();
        robot.Tap("btnUpgrade");
        Finish(journey, "building", TASK_TYPE.TASK_TYPE_BUILD, () => journey.Plot(academy).OnClickBuildingUpgrade());

        journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops");
        robot.Tap("_btnTrain");
        Finish(journey, "training", TASK_TYPE.TASK_TYPE_TRAINING_TROOPS, () => journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops"));

        // The research is started by a plain request; the academy's screen is needed only to read
        // the price and finish the work.
        Network.instance!.Send(new LEARN_RESEARCH_REQ { research_code = WeaponDrill });
        Finish(journey, "research", TASK_TYPE.TASK_TYPE_RESEARCH, () => journey.Open<Panel_Academy>("Panel_Academy"));

        journey.Open<Panel_Hospital>("Panel_Hospital");
        robot.WaitFor("UIHospitalTroops(Clone)");
        robot.Tap("_btnHealing");
        Finish(journey, "healing", TASK_TYPE.TASK_TYPE_HEAL_TROOPS, () => journey.Open<Panel_Hospital>("Panel_Hospital"));
    }

    [Fact]
    public void Goods_vip_and_gifts_are_what_they_are_said_to_be()
    {
        const int Chests = 4;
        using var journey = new Journey(HasViewer);
        var robot = journey.SignInGrown().Robot;
        var bag = PopUpManager.CreatePushBackPopUp2("Panel_InventoryItem")!.Get<Panel_InventoryItem>()!;
        bag.SetTabType(Panel_InventoryItem.TABTYPE.TAB_CHEST);
        robot.Step(30);
        // Looks for the chest with the lowest order, the one expected to be described when the tab
        // opens; 0 means none found yet. With orders 7, 3 and 5 the second one is kept.
        int chest = 0;
        foreach (var row in ScriptManager.GetItem().Rows)
            if (row.Int("category") == Chests && (chest == 0 || row.Int("order") < ScriptManager.GetItem(chest)!.Int("order"))) chest = row.Int("code");
        long shown = Number(robot.Read("Panel_InventoryDesc/_lblCost")), before = Gold;
        robot.Tap("_btnBuy");
        robot.Step(20);
        // The bag behind has a _btnBuy too, so the button is looked up inside the dialog.
        robot.Tap(journey.Stage.FindFirst<Panel_ItemUseNBuyDialog>()!.Node.FindDeep("_btnBuy")!);
        journey.WaitFor("the chest", () => Me.GetItemAmount(chest) == 1);
        Assert.Equal(shown, before - Gold);
        PopUpManager.CloseAllPopUp();

        journey.Open<Panel_Vip>("Panel_Vip");
        robot.Tap("btnPoint");
        robot.Step(20);
        int points = Me.mMyDominion!.vip_exp;
        (shown, before) = (Number(robot.Read("_lblGold")), Gold);
        robot.Tap("_goBtnBuy");
        // The purchase must bring exactly 10 points, while its cost is checked against the label
        // read before the tap.
        journey.WaitFor("VIP points", () => Me.mMyDominion!.vip_exp == points + 10);
        Assert.Equal(shown, before - Gold);
        robot.Back();
        PopUpManager.CloseAllPopUp();

        PopUpManager.CreatePopUp<Panel_StatueWheel>("Panel_StatueWheel", true, 1)!.SetTabType(Panel_StatueWheel.TABTYPE.TAB_DAILY_GIFT);
        robot.WaitFor("boxDailyGift(Clone)");
        robot.Step(20);
        journey.TakePicture("price gift");
        // Today's gift comes from the server's own table, so the screen is compared with something
        // other than itself.
        var today = Table(journey).Find(gift => gift.today == 1)!;
        int owned = Me.GetItemAmount(today.item_brief_info!.item_code);
        // Days count from 1 and the list from 0, so day 3 is at index 2. This relies on the cells
        // being found in the order of the days.
        var cell = journey.Stage.FindAll<boxDailyGift>()[today.day - 1].Node;
        // The blank before the amount keeps a 5 from being found at the end of "x 15".
        Assert.Contains(cell.GetAllInChildren<UILabel>(), label => label.Text.EndsWith($" {today.item_brief_info.item_amount}", StringComparison.Ordinal));
        robot.Tap("_btnClaimDailyGift");
        journey.WaitFor("the gift", () => !Me.mHaveDailyGift);
        Assert.Equal(owned + today.item_brief_info.item_amount, Me.GetItemAmount(today.item_brief_info!.item_code));
    }

    [Fact]
    public void New_soldiers_eat_what_the_barrack_says()
    {
        const int FieldKitchens = 30103009;
        using var journey = new Journey().SignInGrown(castle => castle.Researches.Add(new() { research_code = FieldKitchens, research_level = 10 }));
        journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops");
        // Read before the training starts, while the label still speaks of the soldiers about to
        // be trained.
        string said = journey.Robot.Read("_lblGainUpkeep");
        // Nobody eats yet, so the total after the training is the upkeep of the new soldiers
        // alone.
        Assert.Equal(0, Me.mMyTotalUpKeep);
        journey.Robot.Tap("_btnTrainNow");
        journey.WaitFor("the soldiers", () => Me.mMyTotalUpKeep > 0);
        Assert.Equal(Common.ConvertCommaNumber((double)Me.mMyTotalUpKeep), said);
    }

    /// <summary>
    /// Signs in to the same account over a connection of its own, asks the server directly, and
    /// closes the connection on return.
    /// </summary>
    private static List<DAILY_GIFT_INFO> Table(Journey journey)
    {
        using var look = ServerSide.Player.SignIn(journey.Town.Server, Me.auth_id).Result;
        return look.Ask<GET_DAILY_GIFT_TABLE_RES>(new GET_DAILY_GIFT_TABLE_REQ()).Result.daily_gifts!;
    }

    [Fact]
    public void A_package_brings_what_its_card_lists_and_then_leaves_every_place()
    {
        using var journey = new Journey(HasViewer);
        var robot = journey.SignIn().Robot;
        var package = Me.GetGoldPackage("starter")!;
        // The banner must hold the very same object, since the card opened below is the one for
        // banner 1.
        Assert.Same(package, Me.mBanner[1]);
        float purse = Me.mPurse!.Value;
        Common.PopBanner(1);
        robot.Step(60);
        journey.TakePicture("price package");
        Assert.Equal("$" + package.cash_real, robot.Read("_lblPrice"));
        // Takes what follows the first plus sign: "+1,200" splits into an empty part and "1,200".
        long gold = Gold, shown = Number(robot.Read("Panel_GoldPackageFull(Clone)/_lblGold").Split('+')[1]);
        // ConvertAll runs at once, so the amounts are today's stock plus what the card promises. A
        // lazy query would count the stock after the purchase and add the promise twice.
        var items = package.items!.ConvertAll(item => (item.item_code, Amount: Me.GetItemAmount(item.item_code) + item.item_amount));
        UIRect Part(string name) => UIRect.Of(robot.Find($"Panel_GoldPackageFull(Clone)/{name}")!)!;
        // Corner 1 is the upper left and corner 0 the lower left, so the top edge of the picture
        // must lie below the bottom edge of the words.
        Assert.True(Part("_texPack").WorldCorner(1).Y < Part("_lblDesc").WorldCorner(0).Y, "the picture covers the words");
        robot.Tap("Panel_GoldPackageFull(Clone)/_btnPurchase");
        journey.WaitFor("the store", () => journey.Stage.FindFirst<Panel_MessageDialog>() != null);
        robot.Step(30);
        journey.Stage.FindFirst<Panel_MessageDialog>()!.Click_OK();
        journey.WaitFor("the gold", () => Gold == gold + shown);
        // The gold can arrive while the purchase is still running, so its end is awaited before
        // items, purse and offers are compared.
        journey.WaitFor("the end of the purchase", () => !IAPManager.instance!.isPayment);
        Assert.All(items, item => Assert.Equal(item.Amount, Me.GetItemAmount(item.item_code)));
        Assert.Equal(purse - package.cash_real, Me.mPurse!.Value, 3);
        // OfType passes over banners that are empty or show something other than a package.
        Assert.DoesNotContain("starter", Me.mGoldPackages.Concat(Me.mRecommendGoldPackages).Concat(Me.mBanner.OfType<GOLD_PACKAGE_INFO>())
            .Select(one => one.gold_package_code));

        // All others are to be seen; who taps a price beyond his purse hears so, and nothing begins.
        PopUpManager.CloseAllPopUp();
        PopUpManager.CreatePushBackPopUp("Panel_GoldPackage", true);
        robot.WaitFor("UIGoldPackage_0(Clone)");
        robot.Step(30);
        journey.TakePicture("price light purse");
        robot.Tap("UIGoldPackage_0(Clone)/_btnPurchase");
        robot.WaitFor("_btnOK");
        Assert.False(IAPManager.instance!.isPayment);
    }

    /// <summary>
    /// With 1 in the purse the link leads to the shop, where the hammer is bought for gold and put
    /// away. With 100 it leads to the list of packages, and the test ends there.
    /// </summary>
    [Theory]
    [InlineData(1, "Panel_InventoryItem(Clone)")]
    [InlineData(100, "Panel_GoldPackage_List(Clone)")]
    public void A_hammer_is_sold_for_gold_to_whoever_has_no_money_for_a_package(float purse, string shop)
    {
        using var journey = new Journey(HasViewer);
        var robot = journey.SignInGrown(static castle =>
        {
            castle.Wealth.gold = 6000;
            foreach (var building in castle.Buildings) building.level = 15;
        }).Robot;
        Me.mPurse = purse;
        journey.Plot(Town.PlotOf(BuildingCode.Castle)).OnClickBuildingUpgrade();
        robot.Step(20);
        string? hammer = Common.GetItemName(ItemCode.MasterHammer);
        robot.Tap(journey.Stage.FindAll<UIBuildlRequire>().First(row => row.Named == hammer).Node.FindDeep("_btnLink")!);
        robot.WaitFor(shop);
        robot.Step(30);
        journey.TakePicture($"price hammer {purse}");
        if (purse > 1) return;
        robot.Tap("_btnBuy");
        robot.Step(20);
        // A click on its paper doesn't close it.
        robot.Tap("Panel_ItemUseNBuyDialog(Clone)/paper");
        robot.Tap("Panel_ItemUseNBuyDialog(Clone)/_btnBuy");
        journey.WaitFor("the hammer", () => Me.GetItemAmount(ItemCode.MasterHammer) == 1);
        // Both windows must be gone, so that the back key closes the shop and not one of them.
        journey.WaitFor("it to be put away",
            () => journey.Stage.FindFirst<Panel_ItemUseNBuyDialog>() == null && journey.Stage.FindFirst<Panel_ItemGet>() == null);
        robot.Back();
        robot.Step(30);
        // The row must count as met in the upgrade screen that was open all along.
        Assert.True(journey.Stage.FindAll<UIBuildlRequire>().First(row => row.Named == hammer).IsPossible());
    }

    [Fact]
    public void A_refusal_frees_the_screen_however_long_it_takes()
    {
        using var journey = new Journey().SignIn();
        IAPManager.instance!.Begin(new() { gold_package_code = "gone", items = [] });
        // Collects garbage while the purchase waits for its answer. Whatever handles the refusal
        // must still be alive then, or isPayment would stay set and the waiting panel would stay
        // up.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        journey.WaitFor("the refusal", () => !IAPManager.instance.isPayment);
        Assert.Empty(journey.Stage.FindAll<Panel_Wait>());
    }

    [Fact]
    public void What_is_missing_is_named_before_a_builder_is_sold()
    {
        using var journey = new Journey(HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            castle.Buildings.FindAll(one => one.position_code >= Town.FirstOuterPlot).ForEach(one => one.level = 1);
            castle.Buildings.Find(one => one.building_code == BuildingCode.Academy)!.level = 9;
            castle.Wealth.stone = 0;
        }).Robot;
        // Gives the builder work, so that the academy's upgrade lacks both stone and a builder.
        // The message must then name the stone.
        Network.instance!.Send(new UPGRADE_REQ { position_code = Town.FirstOuterPlot, type = (int)BUILD_TYPE.BUILD_TYPE_NORMAL });
        journey.WaitForTask(TASK_TYPE.TASK_TYPE_BUILD);
        journey.Plot(Town.PlotOf(BuildingCode.Academy)).OnClickBuildingUpgrade();
        robot.Step(30);
        robot.Tap("btnUpgrade");
        robot.WaitFor("_btnOK");
        robot.Step(30);
        journey.TakePicture("price missing");
        Assert.Contains("Stone", string.Join('|', journey.Stage.FindFirst<Panel_MessageDialog>()!.Node.GetAllInChildren<UILabel>().Select(label => label.Text)),
            StringComparison.Ordinal);
        robot.Tap("_btnOK");
        Assert.NotNull(robot.Find("UIPopUpBuildOrUpgrade(Clone)"));
        PopUpManager.CloseAllPopUp();

        // What is done at once and free needs no builder either.
        uint small = Town.FirstOuterPlot + 1;
        journey.Plot((int)small).OnClickBuildingUpgrade();
        robot.Step(20);
        Assert.Equal("Free", robot.Read("lblGold"));
        robot.Tap("btnUpgrade");
        // The builder is still busy on the first outer plot, yet this upgrade must go through at
        // once, and no panel offering a builder may appear.
        journey.WaitFor("the next level", () => Me.GetBuildingOn((int)small)!.level == 2);
        Assert.Null(journey.Stage.FindFirst<Panel_GoldHammer>());
    }
}
