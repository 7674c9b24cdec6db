namespace Tavrin;

/// <summary>One kind of troops at home and how many of them march; or, without its bar, how many are somewhere.</summary>
public sealed class UIMarchTroop : Component
{
    [FromTemplate] UITexture _sprTroopIcon = null!;
    [FromTemplate] UISprite _sprTier = null!;
    [FromTemplate] UILabel _lblAmount = null!;
    [FromTemplate] Node _sprGoldFrame = null!;
    [FromTemplate] Node _sprDarkFrame = null!;
    [FromTemplate] Node _goSelect = null!, _goTroop = null!;
    [FromTemplate] UIProgressBar _sliderAmount = null!;

    const float FreePlace = 0.45f;

    Action<UIMarchTroop>? eventClickSelectTroop;

    public int TroopCode { get; private set; }
    public int Amount { get; private set; }
    public int MaxAmount { get; private set; }

    /// <summary>Shows troops, with free places after them while they are few.</summary>
    /// <param name="fill">For the rows with troops.</param>
    public static void ShowList(UITable table, IReadOnlyList<TROOP_INFO> troops, int places, Action<UIMarchTroop, TROOP_INFO> fill)
    {
        var free = Enumerable.Range(0, Math.Max(places - troops.Count, 0)).Select(static n => new TROOP_INFO { troop_code = (uint)n });
        table.Show("UIMarchTroop", [.. troops, .. free], static t => t.troop_code, (UIMarchTroop row, TROOP_INFO t) =>
        {
            bool isFree = t.amount == 0;
            row._goTroop.Active = !isFree;
            row.Node.Get<UIWidget>()!.Alpha = isFree ? FreePlace : 1;
            if (!isFree) fill(row, t);
            else (row.eventClickSelectTroop, row._goSelect.Active, row._sprGoldFrame.Active, row._sprDarkFrame.Active) = (null, false, false, false);
        });
    }

    public void SetTroopData(int amount, int maxamount, int troopCode, Action<UIMarchTroop>? eventClickSelectTroop)
    {
        (Amount, MaxAmount, TroopCode, this.eventClickSelectTroop) = (amount, maxamount, troopCode, eventClickSelectTroop);
        _sprTroopIcon.MainTexture = Common.GetTroopTexture(troopCode);
        _sprTier.SpriteName = Common.GetHeroRankSpriteNumber(Common.GetTroopTier(troopCode));
        _sliderAmount.Node.Active = true;
        UpdateData();
    }

    void UpdateData()
    {
        _sprGoldFrame.Active = Amount > 0;
        _sprDarkFrame.Active = Amount < 1;
        _sliderAmount.Value = MaxAmount > 0 ? (float)Amount / MaxAmount : 0;
        _lblAmount.Text = $"{Common.ConvertCommaNumber(Amount)} / {Common.ConvertCommaNumber(MaxAmount)}";
    }

    public void HideSliderAmount(bool active)
    {
        _sliderAmount.Node.Active = active;
        _lblAmount.Text = Common.ConvertCommaNumber(Amount);
    }

    public void Select(bool select) => _goSelect.Active = select;

    public void OnClickSelectTroop() => eventClickSelectTroop?.Invoke(this);
}
