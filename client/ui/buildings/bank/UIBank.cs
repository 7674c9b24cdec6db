/*
 * Offers one deposit term. SetDeposit stores rate, limit and term and has the first amount worked
 * out; OnClickSliderDeposit takes amount and gain from the slider, and OnClickDeposit sends that
 * amount or, with too little gold, calls the handler it was given.
 */
namespace Tavrin;

/// <summary>One term of the bank: its rate, how much to put away, and what comes back.</summary>
public sealed class UIBank : Component
{
    const int _depositMin = 10000;
    const int LockedWidth = 345;

    [FromTemplate] UILabel _lblInterestRate = null!, _lblMyDeposit = null!, _lblGain = null!;
    [FromTemplate] UISlider _sliderDeposit = null!;
    [FromTemplate] Node[] _sprIcon = null!;
    [FromTemplate] Node _goAmount = null!, btnDeposit = null!, _goLock = null!;

    int _depositMax, _depositAmount;
    float rate;
    DEPOSIT_TYPE _depositType;
    Action? eventDeposit;

    public void SetDeposit(string rate, int depositMax, DEPOSIT_TYPE type, bool bLock, Action eventDeposit)
    {
        _lblInterestRate.Text = rate + "%";
        // A rate that cannot be read becomes 0, and the gain with it.
        _ = float.TryParse(rate, out this.rate);
        (_depositMax, _depositType, this.eventDeposit) = (depositMax, type, eventDeposit);
        for (int i = 0; i < _sprIcon.Length; i++) _sprIcon[i].Active = i == (int)type;
        // Needs the rate and the limit stored above.
        OnClickSliderDeposit();
        (_goAmount.Active, btnDeposit.Active, _goLock.Active) = (!bLock, !bLock, bLock);
        if (bLock) Node.Get<UIWidget>()?.Width = LockedWidth;
    }

    public void OnClickSliderDeposit()
    {
        // With a limit of 50000 the slider at 0.5 gives 10000 + 20000 = 30000.
        _depositAmount = _depositMin + (int)Math.Floor((double)_sliderDeposit.Value * (_depositMax - _depositMin));
        string amount = Common.ConvertCommaNumber((long)_depositAmount);
        bool owned = DataManager.instance?.mMyWealth.gold >= _depositAmount;
        _lblMyDeposit.Text =
            Common.OnParchment($"{(owned ? amount : Common.COLOR_RED + amount + Common.COLOR_END)}/{Common.ConvertCommaNumber((long)_depositMax)}");
        // Only the interest: 30000 at a rate of 5 shows +1,500, the deposit itself not counted.
        _lblGain.Text = "+" + Common.ConvertCommaNumber((long)(_depositAmount * (double)rate / 100));
    }

    public void OnClickDeposit()
    {
        // A limit below the minimum lets nothing through: with limit 0 the slider at 0 gives
        // 10000, above the limit, and at 1 gives 0, below the minimum.
        if (_depositAmount < _depositMin || _depositAmount > _depositMax || DataManager.instance is not { } me) return;
        if (me.mMyWealth.gold >= _depositAmount)
            Network.instance?.SendOnce(new DEPOSIT_REQ { type = (int)_depositType, balance = _depositAmount });
        else eventDeposit?.Invoke();
    }
}
