namespace Engine;

/// <summary>On or off; toggles of one group are on one at a time.</summary>
public class UIToggle : UIControl
{
    private bool _value, _startsActive, _reported;

    public UIHandlers Change { get; } = new();
    /// <summary>0 for none; otherwise only one toggle of that number is on.</summary>
    public int Group { get; set; }
    /// <summary>In a group: a click switches the toggle that is on off again.</summary>
    public bool CanBeNone { get; set; }
    /// <summary>Shown while on.</summary>
    public UIWidget? Mark { get; set; }
    /// <summary>Shown while off.</summary>
    public UIWidget? OffMark { get; set; }
    /// <summary>Active while on, such as the page of a tab.</summary>
    public Node? Shows { get; set; }

    /// <summary>Taken as the value when the toggle starts; reported then.</summary>
    public bool StartsActive
    {
        get => _startsActive;
        set => _startsActive = value;
    }

    public bool Value
    {
        get => Started ? _value : _startsActive;
        set => Set(value);
    }

    /// <param name="notify">False changes it without calling the handlers.</param>
    public void Set(bool value, bool notify = true)
    {
        if (!Started) { _startsActive = value; return; }
        if (_value == value && _reported) return;
        _value = value;
        _reported = true;
        if (value && Group != 0)
            foreach (var t in Stage.FindAll<UIToggle>()) if (t != this && t.Group == Group && t._value) t.Set(false, notify);
        Show();
        if (notify) Change.Run(Node);
    }

    private void Show()
    {
        if (Mark != null) Mark.Enabled = _value;
        if (OffMark != null) OffMark.Enabled = !_value;
        if (Shows is { Destroyed: false } pane) pane.Active = _value;
    }

    protected override void OnStart() => Set(_startsActive);

    protected internal override void OnClick()
    {
        if (Enabled && (Group == 0 || CanBeNone || !_value)) Value = !_value;
    }
}
