namespace Engine;

/// <summary>Shows a part from 0 to 1 by how far its foreground is filled.</summary>
public class UIProgressBar : UIControl
{
    private float _value;
    private UIWidget? _foreground;
    private UILabel? _label;

    public UIHandlers Change { get; } = new();
    public bool Vertical { get; set; }
    /// <summary>0 for any value; else the number of values it snaps to.</summary>
    public int Steps { get; set; }

    public UIWidget? Foreground
    {
        get => _foreground;
        set
        {
            _foreground = value;
            Show();
        }
    }

    /// <summary>The text on the bar, found among its children.</summary>
    public UILabel? Label => _label.OrNone() ?? (_label = Node.GetInChildren<UILabel>(true));

    /// <summary>Above 1 shows full; no number counts as 0. A new value calls the handlers inside the setting call.</summary>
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
        if (notify && Value != before) Change.Run(Node);
    }

    protected virtual void Show()
    {
        if (_foreground is not UISprite { Destroyed: false } s) return;
        s.Fill = Vertical ? UIFill.Vertical : UIFill.Horizontal;
        s.FillAmount = Value;
    }

    protected override void OnStart() => Show();
}
