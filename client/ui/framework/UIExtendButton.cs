namespace Tavrin;

/// <summary>A button that greys everything on it while disabled, and can repeat while it is held.</summary>
public sealed class UIExtendButton : UIButton
{
    public enum Trigger { OnClick, OnPress }

    const float FirstGap = 0.3f, GapShrinks = 0.5f;
    const float Surprise = 0.8f;

    readonly List<Colour> _basicColors = [];
    List<UISprite> _sprChild = [];
    List<UILabel> _lblChild = [];
    bool _press, _hover, _grayEnabled, ready;
    string? coloured;
    double quietUntil;

    public Trigger triggerType { get; set; }

    /// <summary>A player who wants to be asked before gold is spent is asked.</summary>
    public bool SpendsGold { get; set; }

    /// <summary>Says how much gold that is.</summary>
    public UILabel? Price { get; set; }

    /// <summary>Called at the press and then ever faster while it is held.</summary>
    public UIHandlers onContinuePress { get; } = new();

    protected override void OnInit()
    {
        base.OnInit();
        _sprChild = Node.GetAllInChildren<UISprite>(true);
        _lblChild = Node.GetAllInChildren<UILabel>(true);
        foreach (var l in _lblChild) _basicColors.Add(l.Colour);
        ready = true;
    }

    public override bool isEnabled
    {
        get => base.isEnabled;
        set
        {
            if (!ready) Init();
            if (value == base.isEnabled) return;
            base.isEnabled = value;
            Look();
        }
    }

    /// <summary>Looks grey but still takes clicks.</summary>
    public bool isGrayEnabled
    {
        get => _grayEnabled;
        set
        {
            if (!ready) Init();
            if (value == _grayEnabled) return;
            _grayEnabled = value;
            // Green and gold would fade to different greys.
            if (value) (coloured, NormalSprite) = (NormalSprite, DisabledSprite ?? NormalSprite);
            else NormalSprite = coloured;
            Look();
        }
    }

    public bool Bright
    {
        set
        {
            foreach (var s in _sprChild) s.Bright(value);
        }
    }

    void Look()
    {
        bool gray = !isEnabled || _grayEnabled;
        foreach (var s in _sprChild) s.GrayScale(gray);
        for (int i = 0; i < _lblChild.Count; i++) _lblChild[i].Colour = gray ? Common.Faded(_basicColors[i]) : _basicColors[i];
    }

    /// <summary>
    /// Takes the place of another button: for a moment it ignores touches, so that who taps quickly through his items does not
    /// pay for the one he no longer has.
    /// </summary>
    public void Replace(Node other)
    {
        if (other.Active) quietUntil = Stage.Clock.Time + Surprise;
        (other.Active, Node.Active) = (false, true);
    }

    protected override void OnClick()
    {
        if (Stage.Clock.Time < quietUntil) return;
        if (!SpendsGold || Common.instance.GOLDCHECK != 1 || !isEnabled) base.OnClick();
        else if (Stage.UI.CurrentButton == null) SceneBase.AskForGold(Tags.Strip(Price!.Text), () =>
        {
            if (this.Alive() && isEnabled) Click.Run(Node);
        });
    }

    protected override void OnPress(bool pressed)
    {
        base.OnPress(pressed);
        if (triggerType != Trigger.OnPress) return;
        _press = _hover = pressed;
        if (pressed) StartRoutine(coPress());
        else StopRoutine(nameof(coPress));
    }

    protected override void OnDragOver()
    {
        base.OnDragOver();
        _hover = true;
    }

    protected override void OnDragOut()
    {
        base.OnDragOut();
        _hover = false;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        StopRoutine(nameof(coPress));
    }

    IEnumerator<Wait> coPress()
    {
        float interval = FirstGap;
        while (_press)
        {
            if (_hover)
            {
                OnContinuePress();
                interval = Math.Max(0, interval - GapShrinks * Stage.Clock.Delta);
            }
            yield return Wait.Seconds(interval);
        }
    }

    void OnContinuePress()
    {
        if (Stage.UI.CurrentButton != null || !isEnabled) return;
        Stage.UI.CurrentButton = this;
        try { onContinuePress.Run(Node); }
        finally { Stage.UI.CurrentButton = null; }
    }
}
