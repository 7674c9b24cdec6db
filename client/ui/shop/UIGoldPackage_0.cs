/*
 * Fills one low row of the gold shop: SetData writes amounts, bonus, limit and price, and keeps
 * the package with its callback so that a click on the button can hand that same package on.
 */
namespace Tavrin;

/// <summary>A plain amount of gold in the gold shop.</summary>
public sealed class UIGoldPackage_0 : Component
{
    [FromTemplate] UILabel _lblGold = null!, _lblCount = null!, _lblPrice = null!, _lblRate = null!;
    [FromTemplate] UITexture _texPack = null!;
    [FromTemplate] Node rate = null!;
    [FromTemplate] UIExtendButton _btnPurchase = null!;

    GOLD_PACKAGE_INFO? _goldPackage;
    Action<GOLD_PACKAGE_INFO>? _eventPurchase;

    public void SetData(GOLD_PACKAGE_INFO goldPackage, Action<GOLD_PACKAGE_INFO>? eventPurchase)
    {
        (_goldPackage, _eventPurchase) = (goldPackage, eventPurchase);
        _texPack.MainTexture = GameManagerContainer.Instance.ResourceManager.LoadTexturePackage(goldPackage.icon);
        _lblGold.Text = Common.ConvertCommaNumber((long)goldPackage.gold)
            + (goldPackage.bonus_gold != 0 ? $"   [sup]+ {Common.ConvertCommaNumber((long)goldPackage.bonus_gold)}[-]" : "");
        // CountText prefers the daily limit, then the total one; -1 in both gives an empty text.
        _lblCount.Text = UIGoldPackage_1.CountText(goldPackage);
        _lblRate.Text = goldPackage.bonus + "%";
        rate.Active = goldPackage.bonus != 0;
        _lblPrice.Text = Common.Dollars(goldPackage.cash_real);
        // Only the grey look follows the purse; isEnabled is left alone and OnClickPurchase does
        // not ask CanPay.
        _btnPurchase.isGrayEnabled = !DataManager.instance!.CanPay(goldPackage);
    }

    void OnClickPurchase()
    {
        if (_goldPackage != null) _eventPurchase?.Invoke(_goldPackage);
    }
}
