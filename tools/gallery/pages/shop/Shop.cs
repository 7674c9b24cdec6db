/*
 * Brings the shop, account and connection screens into view with made-up server replies. The shop
 * pages open their panel, step the stage by one frame and then hand SampleGame.Receive a package
 * list, taken from Offers or left empty. The remaining pages create their screen through Open, and
 * some set its data by hand.
 */
using Engine;
using Rules;
using Server;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The gold shop by its tabs, one package alone, the account screens and the window of a lost connection.</summary>
public sealed class Shop : IPageSet
{
    private const string Alone = "warlord";

    public IEnumerable<IPage> Pages =>
    [
        Page("gold_shop", _ => OpenShop()),
        Page("gold_shop_packs", r =>
        {
            OpenShop();
            r.Tap("TAB_PACKAGE");
        }),
        Page("gold_shop_hire", _ =>
        {
            DataManager.instance!.mPurse = 7.5f;
            // The filter is filled before the reply, so that it already holds the Workers codes
            // when the packages arrive.
            Panel_GoldPackage.Open()!.mFilterItemCode.AddRange(UIGoldPackage_10.Workers);
            Game.Stage.Step(1 / 60f);
            SampleGame.Receive(new GET_GOLD_PACKAGES_RES { gold_packages = Offers() });
        }),
        Page("gold_shop_none", _ =>
        {
            Panel_GoldPackage.Open();
            Game.Stage.Step(1 / 60f);
            SampleGame.Receive(new GET_GOLD_PACKAGES_RES { gold_packages = [] });
        }),
        Page("gold_package", _ =>
        {
            // No reply is played here: the list goes straight into DataManager, and must do so
            // first, because the lookup of Alone below has to find its package there.
            DataManager.instance!.SetGoldPackageList(Offers());
            var offer = Open<UIGoldPackage_1>("Panel_GoldPackageFull");
            offer.SetData(DataManager.instance!.GetGoldPackage(Alone)!, true, null);
            offer.AddPupList();
        }),
        Page("account_bind", _ => Open<Panel_AccountBind>("Panel_AccountBind").SetAccountBind(true, false)),
        Page("account_change", _ => Open<Panel_AccountChange>("Panel_AccountChange")),
        Page("account_conflict", _ => Open<Panel_AccountConflict>("Panel_AccountConflict")
            .SetData(ACCOUNT_TYPE.ACCOUNT_TYPE_FB, new() { name = "Berta", level = 9, power = 88_412, face_code = 50200009 })),
        Page("reconnect_over_dialog", r =>
        {
            PopUpManager.CreatePopUp("Panel_Bank", true, 1);
            SceneBase.OpenMessage(Game.Text("942"), Game.Text("1397"), Panel_MessageDialog.MessageType.YESNO, null, null);
            // Forty steps pass with the bank and the question open before the reconnect screen is
            // created on top of them.
            r.Step(40);
            Open<Panel_Reconnect>("Panel_Reconnect");
        }),
        Page("reconnect", _ => Open<Panel_Reconnect>("Panel_Reconnect")),
    ];

    private static GamePage Page(string name, Action<Robot> open) => new(name, "dominion", open);

    private static T Open<T>(string screen) where T : Component => Game.Stage.Templates.Create<T>(screen, SceneBase.FindInstantPanel())!;

    private static void OpenShop()
    {
        DataManager.instance!.mPurse = 7.5f;
        PopUpManager.CreatePushBackPopUp("Panel_GoldPackage", true);
        Game.Stage.Step(1 / 60f);
        SampleGame.Receive(new GET_GOLD_PACKAGES_RES { gold_packages = Offers() });
    }

    /// <summary>
    /// Reads the baked tables by a path relative to the working directory, so the content must be
    /// baked and the process must run at the root of the sources. Each row of the GoldPackage table
    /// becomes one offer.
    /// </summary>
    private static List<GOLD_PACKAGE_INFO> Offers() =>
        [.. DesignTables.Load(static t => File.ReadAllBytes($"artifacts/content/tables/{t}.json"),
            forServer: true)[ServerTables.GoldPackage].Rows.Select(GoldShop.Offer)];
}
