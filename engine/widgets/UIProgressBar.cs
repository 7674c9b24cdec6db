namespace Engine;

/// <summary>Shows a part from 0 to 1 by the width of its foreground.</summary>
public class UIProgressBar : UIControl
{
    private float _value = 1;

    public UIWidget? Foreground { get; set; }
    public UIHandlers Change { get; } = new();
    public bool Vertical { get; set; }
    /// <summary>0 for any value; else the number of values it snaps to.</summary>
    public int Steps { get; set; }

    /// <summary>Above 1 shows full; no number counts as 0. Setting a new value calls the handlers.</summary>
    public float Value
    {
        get => Steps > 1 ? MathF.Round(_value * (Steps - 1)) / (Steps - 1) : _value;
        set => Set(value);
    }

    public void Set(float value, bool notify = true)
    {
        value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
        if (value == _value) return;
        float before = Value;
        _value = value;
        Show();
        if (notify && Started && Value != before) Change.Run(Node);
    }

    protected virtual void Show() { }

    protected override void OnStart() => Show();
}

/// <summary>A bar the player drags. It reports its value once when it starts.</summary>
public class UISlider : UIProgressBar
{
    public Node? Thumb { get; set; }

    protected override void OnStart()
    {
        base.OnStart();
        Change.Run(Node);
    }
}
