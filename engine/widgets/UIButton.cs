namespace Engine;

/// <summary>Colours a widget by what the finger does, fading from one to the next.</summary>
public class UIButtonColor : UIControl
{
    protected enum State { Normal, Hover, Pressed, Disabled }

    private bool _ready, _hover, _pressed;
    private State _state;
    private Tween? _fade;

    /// <summary>The widget that is coloured; the one on this object unless set.</summary>
    public UIWidget? Target { get; set; }
    public Colour DefaultColour { get; set; } = Colour.White;
    public Colour HoverColour { get; set; } = Colour.White;
    public Colour PressedColour { get; set; } = Colour.White;
    public Colour DisabledColour { get; set; } = Colour.White;
    public float FadeSeconds { get; set; } = 0.1f;

    public virtual bool isEnabled
    {
        get => Enabled;
        set => Enabled = value;
    }

    /// <summary>One colour for normal, hover and pressed; fades to it.</summary>
    public Colour AlldefaultColor
    {
        set
        {
            Init();
            DefaultColour = HoverColour = PressedColour = value;
            Apply(_state, false);
        }
    }

    /// <summary>Runs <see cref="OnInit"/> when that has not happened; every use does.</summary>
    public void Init()
    {
        if (_ready) return;
        _ready = true;
        OnInit();
    }

    protected virtual void OnInit() => Target ??= Node.Get<UIWidget>();

    protected override void OnStart() => Init();

    protected override void OnEnable()
    {
        Init();
        SetState(isEnabled ? State.Normal : State.Disabled, true);
    }

    protected override void OnDisable()
    {
        _hover = _pressed = false;
        SetState(isEnabled ? State.Normal : State.Disabled, true);
    }

    protected internal override void OnHover(bool over) { _hover = over; Refresh(); }
    protected internal override void OnPress(bool pressed) { _pressed = pressed; Refresh(); }
    protected internal override void OnDragOver() { _pressed = true; Refresh(); }
    protected internal override void OnDragOut() { _pressed = false; Refresh(); }

    protected void Refresh() => SetState(!isEnabled ? State.Disabled : _pressed ? State.Pressed : _hover ? State.Hover : State.Normal, false);

    protected virtual void SetState(State state, bool atOnce)
    {
        Init();
        if (_state == state) return;
        _state = state;
        Apply(state, atOnce);
    }

    private void Apply(State state, bool atOnce)
    {
        if (Target is not { Destroyed: false } w) return;
        var to = state switch { State.Hover => HoverColour, State.Pressed => PressedColour, State.Disabled => DisabledColour, _ => DefaultColour };
        _fade?.Cancel();
        if (atOnce || FadeSeconds <= 0 || !Node.ActiveInTree) { w.Colour = to; return; }
        var from = w.Colour;
        _fade = Stage.Tweens.Run(Node, FadeSeconds, t => w.Colour = Colour.Lerp(from, to, t)).RealTime();
    }
}

/// <summary>Calls its handlers when clicked.</summary>
public class UIButton : UIButtonColor
{
    public UIHandlers Click { get; } = new();
    /// <summary>The picture in its normal state; others are optional.</summary>
    public string? NormalSprite { get; set; }
    public string? HoverSprite { get; set; }
    public string? PressedSprite { get; set; }
    public string? DisabledSprite { get; set; }

    protected internal override void OnClick()
    {
        if (Stage.UI.CurrentButton != null || !isEnabled) return;
        var ui = Stage.UI;
        ui.CurrentButton = this;
        try { Click.Run(Node); }
        finally { ui.CurrentButton = null; }
    }
}
