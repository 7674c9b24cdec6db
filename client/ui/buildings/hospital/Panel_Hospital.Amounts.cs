/*
 * Adds up what healing the chosen wounded takes in resources, time and gold, and fills rows
 * automatically as far as the stores reach. A row reports a click through the callbacks that
 * AddTroop gave it, which end in Fill or Empty; OnRefresh recounts with Total and sets texts and
 * buttons from the result. _NeedValue is shared: Affordable subtracts it from the stores, so Total
 * has to run after each automatically filled row, before the next one asks.
 */
namespace Tavrin;

/// <summary>What the chosen wounded take together, and the choice that spends what is there on the best first.</summary>
public sealed partial class Panel_Hospital
{
    /// <summary>
    /// Slot i holds the need for item ItemCode.Food + i, as of the last Total.
    /// </summary>
    readonly float[] _NeedValue = new float[Resource.Count];
    float _NeedTime;
    int _Amount, _MaxAmount, _autoAmount;
    bool _Possibility, _isAutoState;

    void Fill(UIHospitalTroops row, bool auto)
    {
        if (auto) row.SetHealingAmount(Affordable(row));
        FollowRow(row);
        // The next row's Affordable must see what this one spends. After a click by hand the
        // recount is left to OnRefresh.
        if (auto) Total();
    }

    /// <summary>How many of a kind the stores can still pay for, next to those chosen before.</summary>
    int Affordable(UIHospitalTroops row)
    {
        // The scarcest resource decides. With 1000 in store, 400 already needed and 25 each,
        // floor(600 / 25) allows 24, even if 30 are wounded. A need above the store gives a
        // negative number, which ends as 0.
        double amount = row.MaxAmount;
        if (ScriptManager.GetUnit(row.TroopCode) is not { } unit) return 0;
        for (int i = 0; i < Resource.Count; i++)
        {
            float each = ScriptManager.GetHealNeedValue(unit, ItemCode.Food + i);
            if (each > 0) amount = Math.Min(amount, Math.Floor((DataManager.instance!.GetResource(i) - (double)_NeedValue[i]) / each));
        }
        return (int)Math.Max(amount, 0);
    }

    void Empty(UIHospitalTroops row) => FollowRow(row);

    void FollowRow(UIHospitalTroops row)
    {
        // The picker mirrors the selected row alone; a change in another row must not overwrite
        // it.
        if (row == _SelectTropps) picker.Set(row.Amount, row.MaxAmount);
    }

    public void OnClickAuto()
    {
        // Emptied and recounted first, so that old choices do not count against the stores when
        // the rows are filled anew.
        foreach (var row in _HealingUIList.Values) row.SetHealingAmount(0);
        Total();
        if (_isAutoState)
        {
            _isAutoState = false;
            _autoAmount = 0;
            picker.Set(0, picker.Max);
            return;
        }
        foreach (var row in _HealingUIList.Values) row.OnClickPlus(true);
        _isAutoState = true;
        _autoAmount = _Amount;
    }

    void Total()
    {
        var me = DataManager.instance!;
        Array.Clear(_NeedValue);
        (_NeedTime, _Amount) = (0, 0);
        long gold = 0;
        foreach (var row in _HealingUIList.Values)
        {
            if (row.Amount == 0 || ScriptManager.GetUnit(row.TroopCode) is not { } unit) continue;
            _NeedTime += (float)unit.Real("healing time") * row.Amount;
            _Amount += row.Amount;
            for (int i = 0; i < Resource.Count; i++)
            {
                float need = ScriptManager.GetHealNeedValue(unit, ItemCode.Food + i) * row.Amount;
                _NeedValue[i] += need;
                // Rounded up per kind and resource: a need of 1.5 is priced as 2, while _NeedValue
                // keeps 1.5.
                gold += me.GetInstantResourceCost(ItemCode.Food + i, (long)MathF.Ceiling(need));
            }
        }
        gold += me.GetInstantFinishCost((int)_NeedTime);
        _lblGold.Text = PriceOf(gold);
        _lblTime.Text = Common.ConvertSecToTimeString((long)_NeedTime);
    }

    protected override void OnRefresh()
    {
        if (DataManager.instance is not { } me) return;
        Total();
        // A sum other than the remembered one means the choice was changed by hand; the next click
        // on auto then fills again instead of emptying.
        if (_isAutoState && _Amount != _autoAmount) (_isAutoState, _autoAmount) = (false, _Amount);
        // Has to come before ShowCounts, which colours by _Possibility, and before the healing
        // buttons are set.
        _Possibility = _lblHealingResourceCost.Show(_NeedValue);
        ShowCounts();
        _curTaskInfo = me.GetHealingTaskType();
        bool free = _HealingUIList.Count > 0 && !(_DuringHealing && IsWorking);
        _btnAuto.isEnabled = picker.Unlocked = _lblNote.Enabled = free;
        foreach (var row in _HealingUIList.Values) row.Locked = !free;
        _btnHealing.isEnabled = _btnHealingNow.isEnabled = free && _Possibility && _Amount > 0;
        // Also while the list is locked: the work at hand can always be ended here.
        ShowWork();
        _btnInfo.Active = !IsWorking;
        // Those who are being healed are not on the list, but in the beds.
        _goFreeBeds.Active = !IsWorking;
    }

    void ShowCounts()
    {
        string all = Common.ConvertCommaNumber(_Amount), most = Common.ConvertCommaNumber(_MaxAmount);
        picker.lblAmount.Text = CountOf(picker, _Possibility);
        _lblTotalCount.Text = Common.OnParchment(_Possibility ? $"{all}/{most}" : $"{Common.COLOR_RED}{all}{Common.COLOR_END}/{most}");
    }
}
