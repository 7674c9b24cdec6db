namespace Tavrin;

public sealed partial class Common
{
    /// <summary>Begins to buy a package: the server first names the purchase, then the store asks for the money.</summary>
    public static void PurchaseGoldPackage(GOLD_PACKAGE_INFO goldPackageInfo)
    {
        if (DataManager.instance is { mPurse: { } purse } me && !me.CanPay(goldPackageInfo))
            SceneBase.OpenMessage(Notice, Game.Text("purse_light", Dollars(goldPackageInfo.cash_real), PurseText(purse)), Panel_MessageDialog.MessageType.OK);
        else IAPManager.instance?.Begin(goldPackageInfo);
    }

    /// <summary>A price.</summary>
    public static string Dollars(float amount) => "$" + amount.ToString("G7");

    /// <summary>What is in the purse, to the cent.</summary>
    public static string PurseText(float money) => "$" + money.ToString("0.00");
}
