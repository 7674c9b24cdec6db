/*
 * Draws one kind of troops as a row, either as a choice out of a maximum or as a plain count.
 * SetTroopData stores the values and draws the first form; a caller that wants the second calls
 * HideSliderAmount(false) afterwards. Clicks go to the handler given with the data, which receives
 * the row and can read its TroopCode.
 */
namespace Tavrin;

/// <summary>One kind of troops at home and how many of them march; or, without its bar, how many are somewhere.</summary>
public sealed class UIMarchTroop : Component
{
    [FromTemplate] UITexture _sprTroopIcon = null!;
    [FromTemplate] UISprite _sprTier = null!;
    [FromTemplate] UILabel _lblAmount = null!;
    [FromTemplate] Node _sprGoldFrame = null!;
    [FromTemplate] Node _sprDarkFrame = null!;
    [FromTemplate] Node _goSelect = null!;
    [FromTemplate] UIProgressBar _sliderAmount = null!;

    Action<UIMarchTroop>? eventClickSelectTroop;

    public int TroopCode { get; private set; }
    public int Amount { get; private set; }
    public int MaxAmount { get; private set; }

    public static void ShowList(UITable table, IReadOnlyList<TROOP_INFO> troops, Action<UIMarchTroop, TROOP_INFO> fill) =>
        table.Show("UIMarchTroop", troops, static t => t.troop_code, fill);

    public void SetTroopData(int amount, int maxamount, int troopCode, Action<UIMarchTroop>? eventClickSelectTroop)
    {
        (Amount, MaxAmount, TroopCode, this.eventClickSelectTroop) = (amount, maxamount, troopCode, eventClickSelectTroop);
        _sprTroopIcon.MainTexture = Common.GetTroopTexture(troopCode);
        _sprTier.SpriteName = Common.GetHeroRankSpriteNumber(Common.GetTroopTier(troopCode));
        // Undoes an earlier HideSliderAmount(false) in case the row is filled again.
        _sliderAmount.Node.Active = true;
        UpdateData();
    }

    void UpdateData()
    {
        _sprGoldFrame.Active = Amount > 0;
        _sprDarkFrame.Active = Amount < 1;
        // The cast comes before the division, which would otherwise drop the fraction: 30 of 120
        // gives 0.25, not 0.
        _sliderAmount.Value = MaxAmount > 0 ? (float)Amount / MaxAmount : 0;
        _lblAmount.Text = $"{Common.ConvertCommaNumber(Amount)} / {Common.ConvertCommaNumber(MaxAmount)}";
    }

    /// <summary>
    /// The argument is the bar's new active state, so false hides it. Either value reduces the
    /// label to the bare amount.
    /// </summary>
    public void HideSliderAmount(bool active)
    {
        _sliderAmount.Node.Active = active;
        _lblAmount.Text = Common.ConvertCommaNumber(Amount);
    }

    public void Select(bool select) => _goSelect.Active = select;

    public void OnClickSelectTroop() => eventClickSelectTroop?.Invoke(this);
}
