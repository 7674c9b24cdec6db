namespace Tavrin;

/// <summary>Chooses a whole number up to a maximum. What was set stays exact; only the player's hand on the slider rounds.</summary>
public sealed class UIAmountPicker : Component
{
    const double Rounding = 1e-4;

    [FromTemplate] public UISlider slider = null!;
    [FromTemplate] public UILabel lblAmount = null!;
    [FromTemplate] public UIButton btnMinus = null!;
    [FromTemplate] public UIButton btnPlus = null!;

    float placed;

    /// <summary>Called when the player changed the amount.</summary>
    public Action? Changed { get; set; }

    public long Amount { get; private set; }
    public long Max { get; private set; }
    /// <summary>There is no choosing fewer, even when the maximum is less.</summary>
    public long Least { get; set; }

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
        Amount = Math.Max(Math.Min(amount, Max), Least);
        placed = Max == 0 ? 0 : Math.Min((float)((double)Amount / Max), 1);
        slider.Set(placed, false);
    }

    public void Step(int by)
    {
        Set(Amount + by, Max);
        Tell();
    }

    /// <summary>To be called when the slider reports: takes over where the player has moved it.</summary>
    public void Follow()
    {
        if (slider.Value == placed) return;
        placed = slider.Value;
        double chosen = (double)placed * Max;
        // Where at least one is taken the player never loses a part of one.
        Amount = Math.Max((long)(Least > 0 ? Math.Ceiling(chosen - Rounding) : Math.Floor(chosen)), Least);
        Tell();
    }

    void Tell()
    {
        Changed?.Invoke();
        // Costs stand elsewhere on the screen, and a hand on the slider is no click.
        Stage.Refresh();
    }
}
