/*
 * Shows one kind of wounded with its chosen and highest amount, and offers to take all or none of
 * them. The clicks change the amount first and then tell the owner through the callbacks given to
 * SetHealingData, so the owner may still correct it with SetHealingAmount. That method redraws but
 * calls nobody back, which keeps such corrections from going round in circles.
 */
namespace Tavrin;

/// <summary>One kind of wounded troop and how many of them to heal.</summary>
public sealed class UIHospitalTroops : Component
{
    [FromTemplate] UITexture _sprTroopIcon = null!;
    [FromTemplate] UILabel _lblAmount = null!;
    [FromTemplate] Node _sprGoldFrame = null!;
    [FromTemplate] Node _sprDarkFrame = null!;
    [FromTemplate] Node _btnPlus = null!;
    [FromTemplate] Node _btnMinus = null!;
    [FromTemplate] Node _goSelect = null!;

    Action<int>? eventClickSelectTroop;
    Action<int, bool>? eventClickPlus;
    Action<int>? eventClickMinus;

    public int TroopCode { get; private set; }
    public int Amount { get; private set; }
    public int MaxAmount { get; private set; }

    /// <summary>Others are being healed: nobody can be added or left out.</summary>
    public bool Locked
    {
        get;
        set
        {
            // Panel_Hospital sets this at each refresh; an unchanged value needs no redraw.
            if (field == value) return;
            field = value;
            UpdateData();
        }
    }

    public void SetHealingData(int amount, int maxamount, int troopCode, Action<int>? select, Action<int, bool>? plus, Action<int>? minus)
    {
        (Amount, MaxAmount, TroopCode) = (amount, maxamount, troopCode);
        (eventClickSelectTroop, eventClickPlus, eventClickMinus) = (select, plus, minus);
        _sprTroopIcon.MainTexture = Common.GetTroopTexture(troopCode);
        UpdateData();
    }

    public void SetHealingAmount(int amount)
    {
        // Capped at the number of wounded: 40 asked for with 30 wounded gives 30.
        Amount = Math.Min(amount, MaxAmount);
        UpdateData();
    }

    void UpdateData()
    {
        // One of the two buttons is shown at most. A partly filled row, say 3/10, offers minus;
        // plus returns once it is at 0.
        bool some = Amount > 0;
        (_sprGoldFrame.Active, _sprDarkFrame.Active) = (some, !some);
        (_btnMinus.Active, _btnPlus.Active) = (some && !Locked, !some && !Locked);
        _lblAmount.Text = $"{Common.ConvertCommaNumber(Amount)}/{Common.ConvertCommaNumber(MaxAmount)}";
    }

    public void Select(bool select) => _goSelect.Active = select;

    public void OnClickSelectTroop() => eventClickSelectTroop?.Invoke(TroopCode);

    /// <param name="auto">The automatic selection asks, which spends no more than there is.</param>
    public void OnClickPlus(bool auto)
    {
        // Takes all at first. When auto is set, the panel's Fill lowers it during the event, for
        // example from 30 to the 24 that can be paid for.
        SetHealingAmount(MaxAmount);
        eventClickPlus?.Invoke(Amount, auto);
    }

    public void OnClickMinus()
    {
        SetHealingAmount(0);
        eventClickMinus?.Invoke(Amount);
    }
}
