/*
 * Plays the bag, the store, the gold shop, boosts and VIP through their panels, against a server
 * that keeps its own count. Small helpers put items into the castle, open the store and order an
 * amount in the dialog, and the tests build on these. Client data changes only after the server
 * has answered, so actions are followed by a wait before amounts are compared. Several panels use
 * the same button names, which is why some taps look inside one particular panel.
 */
using Server;
using Tavrin;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>Bag, store, gold shop, boosts and VIP as a player goes through them.</summary>
[Collection(OneAtATime)]
public class ItemTests
{
    /// <summary>
    /// ChestPrice is in gold for one chest, so three of them cost 450.
    /// </summary>
    private const int Chest = 10101098, ChestPrice = 150, AttackBanner = 10101042, VipPoints = 10101090, VipDay = 10101094;
    /// <summary>
    /// What a chest can give. The tests add up all five, since it isn't known beforehand which of
    /// them come out.
    /// </summary>
    private static readonly int[] s_inChest = [10101012, 10101017, 10101022, 10101027, 10101032];

    /// <summary>
    /// The item code also serves as the uid, so give each item only once per castle, with its whole
    /// amount.
    /// </summary>
    private static void Give(Castle castle, int item, int amount) => castle.Items.Add(new() { item_uid = (ulong)item, item_code = item, item_amount = amount });

    /// <summary>
    /// Opens the bag on the chest tab with the chest selected, then lets 30 frames pass before
    /// anything is tapped. The panel is returned so that a test can check later that it is still
    /// open.
    /// </summary>
    private static Panel_InventoryItem OpenStore(Journey journey)
    {
        var bag = PopUpManager.CreatePushBackPopUp2("Panel_InventoryItem")!.Get<Panel_InventoryItem>()!;
        bag.SetTabType(Panel_InventoryItem.TABTYPE.TAB_CHEST);
        bag.SetSelectCode(Chest);
        journey.Robot.Step(30);
        return bag;
    }

    /// <summary>
    /// The button that opens the dialog and the one that confirms it have the same name. The second
    /// tap therefore searches inside the dialog, or it could hit the button underneath.
    /// </summary>
    private static void Order(Journey journey, string amount, string button)
    {
        journey.Robot.Tap(button);
        journey.WaitFor("the dialog", () => journey.Stage.FindFirst<Panel_ItemUseNBuyDialog>() != null);
        journey.Robot.Step(20);
        journey.Robot.Type("input", amount);
        journey.Robot.Tap(journey.Stage.FindFirst<Panel_ItemUseNBuyDialog>()!.Node.FindDeep(button)!);
    }

    /// <summary>
    /// Needs 30 and a half packs of food. Thirty are used at once, which leaves 20 of the 50 and
    /// half a pack still missing.
    /// </summary>
    [Fact]
    public void What_is_missing_comes_out_of_many_small_packs_at_once()
    {
        const int Pack = 10101012, Owned = 50;
        using var journey = new Journey(HasViewer);
        var robot = journey.SignInGrown(castle => Give(castle, Pack, Owned)).Robot;
        long size = ScriptManager.GetItem(Pack)!.Long("value_1"), food = Me.GetResource(Resource.Food);
        // The message carries the whole amount that is needed, not the part that is missing, so
        // what he owns is added in.
        TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.ResourceBuyOpenMessage(Resource.Food, food + 30 * size + size / 2));
        robot.WaitFor("_btnMany");
        robot.Tap("_btnMany");
        journey.WaitFor("the food", () => Me.GetResource(Resource.Food) >= food + 30 * size);
        Assert.Equal(Owned - 30, Me.GetItemAmount(Pack));
        robot.Step(5);
        // What is still missing is less than one pack, so there is no longer a reason to offer
        // many.
        Assert.Null(robot.Find("_btnMany"));
    }

    [Fact]
    public void Chests_are_bought_by_typing_and_opened_with_the_bag_in_sight()
    {
        const int Owned = 50;
        using var journey = new Journey(HasViewer);
        var robot = journey.SignInGrown(castle => Array.ForEach(s_inChest, item => Give(castle, item, Owned))).Robot;
        long gold = Me.mMyWealth.gold;
        OpenStore(journey);
        Order(journey, "3", "_btnBuy");
        // Waits for the dialog to go as well, so that the next tap reaches the bag.
        journey.WaitFor("the chests", () => Me.GetItemAmount(Chest) == 3 && journey.Stage.FindFirst<Panel_ItemUseNBuyDialog>() == null);
        Assert.Equal(gold - 3 * ChestPrice, Me.mMyWealth.gold);

        robot.Tap("TAB_INVENTORY");
        // Single also checks that the three chests share one cell.
        robot.Tap(journey.Stage.FindAll<UIInventory>().Single(cell => cell.GetItemCode() == Chest).Node);
        Order(journey, "2", "_btnUse");
        journey.WaitFor("what was in them", () => journey.Stage.FindFirst<Panel_ChestGet>() != null);
        robot.Step(30);
        journey.TakePicture("items chest opened");
        var lines = journey.Stage.FindFirst<Panel_ChestGet>()!.Node.GetAllInChildren<UIChestGet>();
        // The first two characters of the label are cut off to leave the number. Two chests must
        // give four items in all.
        Assert.Equal(4, lines.Sum(line => int.Parse(line.Node.Find("_lblAmount")!.Get<UILabel>()!.Text[2..])));
        robot.Tap("btnOk");
        robot.Step(5);
        Assert.Equal("", robot.Read("Panel_InventoryDesc/boxItem/head/name/_lblAmount"));
        // One chest of three is left, and 5 times 50 items plus the 4 new ones make 254. The
        // counter of new items is 0 with the bag open, so the comparison below needs no clearing.
        Assert.Equal((1, 5 * Owned + 4, 0), (Me.GetItemAmount(Chest), s_inChest.Sum(Me.GetItemAmount), Me.mNumInventoryInfo.num[0]));
        journey.MatchesServer();
    }

    /// <summary>
    /// The slow line keeps the first answer on its way while the other key presses arrive. Only one
    /// of the three banners may be gone at the end.
    /// </summary>
    [Fact]
    public void Impatient_keys_use_one_item()
    {
        using var journey = new Journey(line: "12");
        var robot = journey.SignInGrown(castle => Give(castle, AttackBanner, 3)).Robot;
        PopUpManager.CreatePushBackPopUp2("Panel_InventoryItem")!.Get<Panel_InventoryItem>()!.SetSelectCode(AttackBanner);
        robot.Tap("_btnUse");
        robot.WaitFor("Panel_ItemUseNBuyDialog(Clone)");
        robot.Step(20);
        for (int i = 0; i < 3; i++) robot.Confirm();
        journey.WaitFor("the boost", () => Me.GetBoostBuff(BoostCode.TroopsAttack) != null);
        // Further requests, if any had been sent, get time to show in the amount before it is
        // checked.
        robot.Step(30);
        Assert.Equal(2, Me.GetItemAmount(AttackBanner));
    }

    /// <summary>
    /// With 10 gold a chest for 150 is out of reach, so the order leads to the gold shop.
    /// Afterwards the bag and its dialog must still be there to finish the purchase.
    /// </summary>
    [Fact]
    public void Who_lacks_gold_pays_once_and_goes_on_where_he_was()
    {
        using var journey = new Journey(HasViewer);
        journey.SignInGrown(castle => (castle.Founded, castle.Wealth.gold) = (0, 10));
        var bag = OpenStore(journey);
        Order(journey, "1", "_btnBuy");
        journey.WaitFor("the gold shop", () => journey.Stage.FindFirst<UIGoldPackage_0>() != null);
        var package = Me.GetGoldPackage("gold_3")!;
        // Two quick taps.
        Common.PurchaseGoldPackage(package);
        Common.PurchaseGoldPackage(package);
        journey.WaitFor("the store", () => journey.Stage.FindFirst<Panel_MessageDialog>() != null);
        journey.Robot.Step(30);
        // Both calls have been made by now, and there may still be only one question.
        Assert.Single(journey.Stage.FindAll<Panel_MessageDialog>());
        journey.Stage.FindFirst<Panel_MessageDialog>()!.Click_OK();
        // The exact sum for one payment. The wait below asks for equality, so being credited twice
        // would not satisfy it.
        long paid = 10 + package.gold + package.bonus_gold;
        journey.WaitFor("the gold, and the shop to close", () => Me.mMyWealth.gold == paid && journey.Stage.FindFirst<Panel_GoldPackage>() == null);
        journey.Robot.Step(60);
        journey.TakePicture("items back from the gold shop");
        Assert.True(bag.Alive());
        // The dialog has stayed open with its amount, so nothing is typed again before buying.
        journey.Robot.Tap(journey.Stage.FindFirst<Panel_ItemUseNBuyDialog>()!.Node.FindDeep("_btnBuy")!);
        journey.WaitFor("the chest", () => Me.GetItemAmount(Chest) == 1);
        Assert.Equal(paid - ChestPrice, Me.mMyWealth.gold);
    }

    /// <summary>
    /// Uses two banners one after the other, then raises the VIP level by points and switches VIP
    /// on. The food value and the boost's end are read in between to show what each step adds.
    /// </summary>
    [Fact]
    public void Boosts_last_longer_and_vip_rises_and_works()
    {
        using var journey = new Journey(HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            Give(castle, AttackBanner, 2);
            Give(castle, VipPoints, 2);
            Give(castle, VipDay, 1);
        }).Robot;
        journey.Open<Panel_ActivityItem>("Panel_ActivityItem");
        // Opens the item panel from the second row, which is the attack boost, and confirms there.
        void Use()
        {
            robot.Tap(journey.Stage.FindAll<UIActivityItem>()[1].Node.FindDeep("_btnUse")!);
            robot.Step(20);
            robot.Tap("_goBtnUse");
        }
        // Gives 0 when there is no such boost, so the same call tells whether it is running.
        static ulong End() => Me.GetBoostBuff(BoostCode.TroopsAttack)?.end_datetime ?? 0;
        Use();
        // The item panel has to be gone before Use is called again, since it starts from the list
        // below.
        journey.WaitFor("the boost", () => End() != 0 && journey.Stage.FindFirst<Panel_ActivityItemUse>() == null);
        ulong end = End();
        Use();
        journey.WaitFor("the question", () => journey.Stage.FindFirst<Panel_MessageDialog>() != null);
        journey.Stage.FindFirst<Panel_MessageDialog>()!.Click_OK();
        // The second banner adds 4 hours, 14400 seconds, to the old end and doesn't start again
        // from now.
        journey.WaitFor("more time", () => End() == end + 4 * 3600);
        // Lets a little time run off the 8 hours, so the label reads 07:59 and some seconds.
        robot.Step(70);
        Assert.StartsWith("07:59", journey.Stage.FindAll<UIActivityItem>()[1].Node.FindDeep("_lblTime")!.Get<UILabel>()!.Text);
        journey.TakePicture("items boosts");

        // Read before VIP is on, as the level by itself is not yet expected to raise production.
        float food = Me.GetAbilityValue(AbilityCode.FoodProduction, out _);
        journey.Open<Panel_Vip>("Panel_Vip");
        robot.Tap("btnPoint");
        robot.Step(20);
        robot.Tap(journey.Stage.FindAll<UIHeroItemUse>()[1].Node);
        robot.Tap("_goBtnUse");
        // The first use has to be settled before the same button is tapped for the second.
        journey.WaitFor("the first", () => Me.GetItemAmount(VipPoints) == 1);
        robot.Tap("_goBtnUse");
        journey.WaitFor("a higher level", () => Me.GetVIPLevel() == 2);
        robot.Back();
        robot.Tap("btnActivate");
        robot.Step(20);
        robot.Tap(journey.Stage.FindAll<UIHeroItemUse>()[1].Node);
        robot.Tap("_goBtnUse");
        journey.WaitFor("VIP to work", () => Me.IsVIPActive() && Me.GetAbilityValue(AbilityCode.FoodProduction, out _) > food);
        // A list that isn't there yet gives null, and the comparison is then false, so the wait
        // goes on.
        journey.WaitFor("its bonus quests", () => Me.mMyBonus[(int)BONUS_TYPE.BONUS_TYPE_VIP]?.Count > 0);
        robot.Back();
        robot.Step(60);
        journey.TakePicture("items vip");
    }

    /// <summary>
    /// The test starts a bonus quest and lets its time pass, but sends no request to claim it. The
    /// reward has to arrive without one.
    /// </summary>
    [Fact]
    public void From_vip_five_on_bonus_quests_bring_their_rewards_by_themselves()
    {
        using var journey = new Journey();
        // The end of VIP lies far ahead, yet at a quarter of the range it leaves room to add to it
        // without overflow.
        journey.SignInGrown(castle => (castle.Dominion.vip_exp, castle.Dominion.vip_level, castle.Dominion.vip_end_datetime) = (8000, 5, ulong.MaxValue / 4));
        // The shortest quest is taken, so the least time has to pass.
        var bonus = Me.mMyBonus[0]!.MinBy(one => one.time)!;
        // Chooses a reward that is no resource, because the check at the end counts items in the
        // bag.
        var haste = bonus.rewards!.Find(reward => ItemCode.ResourceOf(reward.item_code) < 0)!;
        int owned = Me.GetItemAmount(haste.item_code);
        Network.instance!.Send(new START_BONUS_REQ { bonus_uid = bonus.bonus_uid });
        Network.instance!.Send(new GET_MY_BONUS_LIST_REQ());
        // Searches the client's list on each call, so it also sees the state after the list has
        // been renewed.
        BONUS_STATE State() => (BONUS_STATE)Me.mMyBonus[0]!.Find(one => one.bonus_uid == bonus.bonus_uid)!.state;
        journey.WaitFor("its beginning", () => State() == BONUS_STATE.BONUS_STATE_PROGRESS);
        // Five seconds beyond the quest's length, to be past its end for certain.
        journey.Pass(TimeSpan.FromSeconds(bonus.time + 5));
        journey.WaitFor("its reward", () => State() == BONUS_STATE.BONUS_STATE_CLAIMED);
        Assert.Equal(owned + haste.item_amount, Me.GetItemAmount(haste.item_code));
    }
}
