namespace Engine;

/// <summary>
/// Shows on a widget what the finger does. Without colours of its own a picture gets lighter under the mouse and darker when
/// pressed, and its labels sink a little.
/// </summary>
public class UIButtonColor : UIControl
{
    protected enum State { Normal, Hover, Pressed, Disabled }

    private const float HoverLight = 1.14f, PressedLight = 0.8f, Sink = 2;

    private bool _ready, _over, _pressed;
    private State _state;
    private Colour? _default;
    private Tween? _fade;

    /// <summary>The widget that shows it; the one on this object unless set.</summary>
    public UIWidget? Target { get; set; }

    /// <summary>The target's own colour unless set.</summary>
    public Colour DefaultColour
    {
        get => _default ?? Target?.Colour ?? Colour.White;
        set
        {
            _default = value;
            if (_ready && _state == State.Normal) Apply(false);
        }
    }

    /// <summary>None is the default colour.</summary>
    public Colour? HoverColour { get; set; }
    public Colour? PressedColour { get; set; }
    public Colour? DisabledColour { get; set; }
    public float FadeSeconds { get; set; } = 0.1f;

    public virtual bool isEnabled
    {
        get => Enabled;
        set => Enabled = value;
    }

    /// <summary>One colour for normal, hover and pressed; the widget fades to it.</summary>
    public Colour AlldefaultColor
    {
        set
        {
            Init();
            HoverColour = PressedColour = _default = value;
            Apply(false);
        }
    }

    /// <summary>Runs <see cref="OnInit"/> once, before the first use.</summary>
    public void Init()
    {
        if (_ready) return;
        _ready = true;
        OnInit();
    }

    protected virtual void OnInit()
    {
        Target ??= Node.Get<UIWidget>();
        _default ??= Target?.Colour;
    }

    /// <summary>One that is switched off in its template never gets enabled.</summary>
    protected override void OnWake()
    {
        if (!isEnabled) SetState(State.Disabled, true);
    }

    protected override void OnEnable()
    {
        Init();
        SetState(State.Normal, true);
    }

    protected override void OnDisable()
    {
        _over = _pressed = false;
        SetState(isEnabled ? State.Normal : State.Disabled, true);
    }

    protected internal override void OnHover(bool over) { _over = over; Follow(); }
    protected internal override void OnPress(bool pressed) { _pressed = pressed; Follow(); }
    protected internal override void OnDragOver() { _pressed = true; Follow(); }
    protected internal override void OnDragOut() { _pressed = false; Follow(); }

    private void Follow() => SetState(_pressed ? State.Pressed : _over ? State.Hover : State.Normal, false);

    protected virtual void SetState(State state, bool atOnce)
    {
        Init();
        if (_state == state) return;
        _state = state;
        Apply(atOnce);
    }

    private void Apply(bool atOnce)
    {
        if (Target is not { Destroyed: false } w) return;
        var to = _state switch { State.Hover => HoverColour, State.Pressed => PressedColour, State.Disabled => DisabledColour, _ => null } ?? DefaultColour;
        ShowPress(w);
        _fade?.Cancel();
        if (w.Colour == to) return;
        if (atOnce || FadeSeconds <= 0 || !Node.ActiveInTree)
        {
            w.Colour = to;
            return;
        }
        var from = w.Colour;
        _fade = Stage.Tweens.Run(Node, FadeSeconds, t => w.Colour = Colour.Lerp(from, to, t)).RealTime();
    }

    private protected virtual bool HasPicture(State state) => false;

    private void ShowPress(UIWidget w)
    {
        bool plain = HoverColour == null && PressedColour == null;
        if (w is UISprite s) s.Light = !plain || HasPicture(_state) ? 1 : _state switch { State.Hover => HoverLight, State.Pressed => PressedLight, _ => 1 };
        float sink = plain && _state == State.Pressed ? -Sink : 0;
        foreach (var c in w.Node.ChildList) c.Get<UILabel>()?.Sink = sink;
    }
}
