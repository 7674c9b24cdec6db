namespace Engine;

/// <summary>
/// On or off. Toggles with the same group number in one screen are on one at a time. It takes its first value when it starts
/// and reports it then, which opens the first tab.
/// </summary>
public class UIToggle : UIControl
{
    private bool _value, _reported;

    public UIHandlers Change { get; } = new();
    /// <summary>0 for none.</summary>
    public int Group { get; set; }
    /// <summary>In a group: a click switches the toggle that is on off again.</summary>
    public bool CanBeNone { get; set; }
    /// <summary>Shown while on.</summary>
    public UIWidget? Mark { get; set; }
    /// <summary>Shown while off.</summary>
    public UIWidget? OffMark { get; set; }
    /// <summary>Active while on, such as the page of a tab.</summary>
    public Node? Shows { get; set; }
    /// <summary>Colour of its labels while on, which then lose their rim or shadow.</summary>
    public Colour? OnColour { get; set; }
    /// <summary>The value it starts with.</summary>
    public bool StartsActive { get; set; }

    public bool Value
    {
        get => _reported ? _value : StartsActive;
        set => Set(value);
    }

    /// <param name="notify">False changes it without calling the handlers.</param>
    public void Set(bool value, bool notify = true)
    {
        if (!Started)
        {
            StartsActive = value;
            if (value) SwitchOthersOff(notify);
            return;
        }
        if (_reported && _value == value) return;
        (_value, _reported) = (value, true);
        if (value) SwitchOthersOff(notify);
        if (Mark != null) Mark.Enabled = value;
        if (OffMark != null) OffMark.Enabled = !value;
        if (OnColour is { } colour) ColourLabels(colour);
        if (Shows is { Destroyed: false } pane) pane.Active = value;
        if (notify) Change.Run(Node);
    }

    private (Colour Colour, TextEffect Effect)? _offLook;

    private void ColourLabels(Colour on)
    {
        if (Node.GetInChildren<UILabel>(true) is not { } l) return;
        var off = _offLook ??= (l.Colour, l.Effect);
        (l.Colour, l.Effect) = _value ? (on, TextEffect.None) : off;
    }

    private void SwitchOthersOff(bool notify)
    {
        if (Group == 0) return;
        var screen = Screen();
        foreach (var t in screen.GetAllInChildren<UIToggle>(true))
            if (t != this && t.Group == Group && t.Value) t.Set(false, notify);
    }

    /// <summary>The outermost copy of a template around it, so that screens using the same number do not meet.</summary>
    private Node Screen()
    {
        Node found = Node, top = Node;
        bool copied = false;
        for (var n = Node; n != null; n = n.Parent)
        {
            top = n;
            if (!n.IsCopy) continue;
            (found, copied) = (n, true);
        }
        return copied ? found : top;
    }

    protected override void OnStart() => Set(StartsActive);

    protected internal override void OnClick()
    {
        if (Group != 0 && !CanBeNone && Value) return;
        Stage.UI.AnnounceClick();
        Value = !Value;
    }
}
