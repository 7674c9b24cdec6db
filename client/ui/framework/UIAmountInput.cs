namespace Tavrin;

/// <summary>Lets the player type what the picker on the same object chooses; the amount follows every key.</summary>
public sealed class UIAmountInput : Component
{
    [FromTemplate] UIInput input = null!;

    bool wasSelected;

    UIAmountPicker picker => field ??= Node.Get<UIAmountPicker>()!;

    public long Amount => picker.Amount;
    public long Max => picker.Max;

    /// <summary>The player can change the amount.</summary>
    public bool Unlocked
    {
        set
        {
            picker.Unlocked = value;
            foreach (var area in input.Node.GetAllInChildren<UITouchArea>(true)) area.Enabled = value;
        }
    }

    /// <summary>Called when the player changed the amount.</summary>
    public Action? Changed { get; set; }

    public void Set(long amount, long max, long least = 1)
    {
        picker.Least = least;
        picker.Set(amount, max);
        picker.lblAmount.Text = "/ " + Common.ConvertCommaNumber(picker.Max);
        // What comes in meanwhile does not fill an emptied field again.
        if (!input.IsSelected || !string.IsNullOrEmpty(input.Value)) ShowAmount();
    }

    protected override void OnStart() => picker.Changed = () =>
    {
        ShowAmount();
        Changed?.Invoke();
    };

    /// <summary>Separators would be in the way of typing.</summary>
    void ShowAmount() => input.Set(input.IsSelected ? picker.Amount.ToString() : Common.ConvertCommaNumber(picker.Amount), false);

    protected override void OnFrame()
    {
        if (input.IsSelected == wasSelected) return;
        wasSelected = input.IsSelected;
        ShowAmount();
        // The first digit begins a new number.
        if (wasSelected) Stage.Keyboard.Entry?.SelectAll();
    }

    public void OnClickMinus() => picker.Step(-1);
    public void OnClickPlus() => picker.Step(1);
    public void OnChangeSlider() => picker.Follow();

    public void OnChangeInput()
    {
        // An emptied field waits for the next digit.
        if (!input.IsSelected || string.IsNullOrEmpty(input.Value)) return;
        long typed = long.TryParse(input.Value, out long number) ? number : long.MaxValue;
        picker.Set(typed, picker.Max);
        if (picker.Amount != typed) ShowAmount();
        Changed?.Invoke();
        // Costs stand elsewhere on the screen, and typing is no click.
        Stage.Refresh();
    }
}
