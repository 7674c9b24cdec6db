namespace Tavrin;

public sealed partial class Common
{
    /// <summary>Begins to buy a package: the server first names the purchase, then the store asks for the money.</summary>
    public static void PurchaseGoldPackage(GOLD_PACKAGE_INFO goldPackageInfo) => IAPManager.instance?.Begin(goldPackageInfo);
}
