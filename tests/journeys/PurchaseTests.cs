/*
 * Buys gold through the in-game store and checks that the balance rises by exactly the package,
 * whichever side ends on the way. Each test signs a Journey in, lets FillPurse age the castle,
 * starts a purchase and then waits on two things: Gold, read from the player signed in at that
 * moment, and the receipt that Billing still owns. The receipts lie in a settings file in the
 * town's folder, which tests read or write directly to stage a receipt that comes back or was
 * never issued.
 */
using Tavrin;

namespace Tests.Journeys;

[Collection(Journey.OneAtATime)]
public class PurchaseTests
{
    private const string Product = "orvane_4.99_1", Record = "store.json";

    public enum Mishap { None, GameEndsAfterPaying, ServerEndsAfterPaying, GameEndsBeforeConsuming }

    /// <summary>
    /// Set by the listener for the refused verification. xUnit builds a new instance for each test,
    /// so it starts out false.
    /// </summary>
    private bool _refused;

    private static long Gold => Journey.Me.mMyWealth.gold;

    /// <summary>A castle as old as this one has saved enough.</summary>
    private static void FillPurse(Journey journey)
    {
        ulong uid = Journey.Me.mUID;
        journey.Serve(turn => turn.CastleOf(uid).Founded = 0);
        journey.Restart();
        journey.SignIn();
    }

    [Theory]
    [InlineData(Mishap.None), InlineData(Mishap.GameEndsAfterPaying), InlineData(Mishap.ServerEndsAfterPaying), InlineData(Mishap.GameEndsBeforeConsuming)]
    public void What_is_paid_arrives_once(Mishap mishap)
    {
        using var journey = new Journey().SignIn();
        FillPurse(journey);
        var package = Journey.Me.GetGoldPackage("gold_3")!;
        // With 500 before, a package of 1000 and a bonus of 100, after is 1600. Both waits and the
        // last check use this one sum, so gold given twice would miss it.
        long before = Gold, after = before + package.gold + package.bonus_gold;
        Common.PurchaseGoldPackage(package);
        journey.WaitFor("the store", () => journey.Stage.FindFirst<Panel_MessageDialog>() != null);
        Assert.Null(journey.Stage.Services.Billing.Owned(Product));
        journey.Stage.FindFirst<Panel_MessageDialog>()!.Click_OK();
        // Read straight after the OK, before any step or wait lets the game go on, so it holds the
        // store as it stood before the gold came.
        string record = File.ReadAllText(Path.Combine(journey.Town.Folder, Record));
        if (mishap == Mishap.ServerEndsAfterPaying)
        {
            // The receipt is on its way when the server goes.
            journey.Robot.Step(2);
            journey.Town.Server.Kill();
            journey.Robot.Step(60);
            journey.Town.StartAgain();
        }
        if (mishap == Mishap.GameEndsAfterPaying) journey.Restart();
        // After a restart there may be no player yet. The pattern is tested first, so Gold is read
        // only once the dominion has been entered.
        journey.WaitFor("the gold", () => DataManager.instance is { mEnterDominion: true } && Gold == after
            && journey.Stage.Services.Billing.Owned(Product) == null);

        // Puts the paid receipt back although the gold has already arrived. The restart makes the
        // game meet it again, and the last check shows that verifying it a second time adds
        // nothing.
        if (mishap == Mishap.GameEndsBeforeConsuming) File.WriteAllText(Path.Combine(journey.Town.Folder, Record), record);
        journey.Restart();
        journey.SignIn().WaitFor("nothing left to verify", () => journey.Stage.Services.Billing.Owned(Product) == null);
        Assert.Equal(after, Gold);
    }

    [Fact]
    public void Cancelled_purchases_and_unknown_receipts_give_nothing_and_block_nothing()
    {
        using var journey = new Journey().SignIn();
        FillPurse(journey);
        long before = Gold;
        Common.PurchaseGoldPackage(Journey.Me.GetGoldPackage("gold_3")!);
        journey.WaitFor("the store", () => journey.Stage.FindFirst<Panel_MessageDialog>() != null);
        journey.Robot.Step(3);
        // The back key says no as well as the button does.
        Assert.True(PopUpManager.GoBack());
        journey.WaitFor("the store to end", () => !IAPManager.instance!.isPayment);

        var store = new Settings(Path.Combine(journey.Town.Folder, Record));
        // With two dollar signs only the doubled braces are filled in; the single ones stay as
        // JSON.
        store.Set(Product, $$"""{"productId":"{{Product}}","developerPayload":"made up"}""");
        store.Flush();
        journey.Restart();
        journey.Robot.Step(3);
        // Listens after the restart, on the manager of the running game, and before the sign-in,
        // so that the refusal cannot slip past.
        EventManager.instance!.Listen<VERIFY_AND_CLAIM_BILLING_RES>(refused: _ => _refused = true);
        journey.SignIn().WaitFor("the refusal", () => _refused);
        // The server will never know it, so it is given up and keeps nobody from buying.
        journey.WaitFor("the store to forget it", () => journey.Stage.Services.Billing.Owned(Product) == null);
        Assert.Equal(before, Gold);
    }

    [Fact]
    public void Where_there_is_no_store_the_buyer_is_told()
    {
        using var journey = new Journey(prepare: static stage => stage.Services.Billing = new NoBilling(stage)).SignIn();
        Common.PurchaseGoldPackage(Journey.Me.mGoldPackages[0]);
        journey.WaitFor("a word about it", () => journey.Stage.FindFirst<Panel_MessageDialog>() != null);
        Assert.False(IAPManager.instance!.isPayment);
    }
}
