namespace Tavrin;

/// <summary>Chooses a whole number up to a maximum. What was set stays exact; only the player's hand on the slider rounds.</summary>
public sealed class UIAmountPicker : Component
{
    [FromTemplate] public UISlider slider = null!;
    [FromTemplate] public UILabel lblAmount = null!;
    [FromTemplate] public UIButton btnMinus = null!;
    [FromTemplate] public UIButton btnPlus = null!;

    float placed;

    /// <summary>Called when the player changed the amount.</summary>
    public Action? Changed { get; set; }

    public long Amount { get; private set; }
    public long Max { get; private set; }

    /// <summary>The player can change the amount.</summary>
    public bool Unlocked
    {
        set
        {
            btnMinus.isEnabled = btnPlus.isEnabled = value;
            foreach (var area in slider.Node.GetAllInChildren<UITouchArea>(true)) area.Enabled = value;
        }
    }

    public void Set(long amount, long max)
    {
        Max = Math.Max(max, 0);
        Amount = Math.Clamp(amount, 0, Max);
        placed = Max == 0 ? 0 : (float)((double)Amount / Max);
        slider.Set(placed, false);
    }

    public void Step(int by)
    {
        Set(Amount + by, Max);
        Changed?.Invoke();
    }

    /// <summary>To be called when the slider reports: takes over where the player has moved it.</summary>
    public void Follow()
    {
        if (slider.Value == placed) return;
        placed = slider.Value;
        Amount = (long)Math.Floor((double)placed * Max);
        Changed?.Invoke();
    }
}
