namespace Engine;

/// <summary>What happens to a text larger than its widget.</summary>
public enum UIOverflow
{
    /// <summary>The letters shrink until it fits.</summary>
    Shrink,
    /// <summary>It is cut off with an ellipsis.</summary>
    Clamp,
    /// <summary>Only the part inside the widget is seen; <see cref="UILabel.Scroll"/> chooses which.</summary>
    Clip,
    /// <summary>The widget takes the text's size.</summary>
    ResizeFreely,
    /// <summary>The width stays; the height follows the lines.</summary>
    ResizeHeight,
}

public enum UIUpright { Top, Centre, Bottom }

/// <summary>
/// Text with colour, strike and superscript tags; <see cref="Tags.Escape"/> shows a player's own text as written.
/// Setting an equal text costs nothing, and sizes are right at once after setting it.
/// </summary>
public class UILabel : UIWidget
{
    private string _text = "";
    private TextLayout? _layout;
    private TextStyle _style = new() { Size = 24, Align = TextAlign.Centre, EffectColour = Colour.Parse("2a1420") };
    private Vector2? _distance;
    private UIOverflow _overflow;
    private int _maxLines, _room, _fontsSeen;
    private bool _tags = true, _stale = true, _measuring;

    /// <summary>None reads as empty.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public string Text
    {
        get => _text;
        set => Change(ref _text, value ?? "");
    }

    public int FontSize
    {
        get => (int)_style.Size;
        set => Restyle(_style with { Size = value });
    }

    public Lettering Font
    {
        get => _style.Lettering;
        set => Restyle(_style with { Lettering = value });
    }

    public TextAlign Align
    {
        get => _style.Align;
        set => Restyle(_style with { Align = value });
    }

    /// <summary>Where a text lower than its widget stands.</summary>
    public UIUpright Upright { get; set; } = UIUpright.Centre;

    /// <summary>Added between letters and between lines.</summary>
    public Vector2 Spacing
    {
        get => _style.Spacing;
        set => Restyle(_style with { Spacing = value });
    }

    public UIOverflow Overflow
    {
        get => _overflow;
        set => Change(ref _overflow, value);
    }

    /// <summary>0 for any number.</summary>
    public int MaxLines
    {
        get => _maxLines;
        set => Change(ref _maxLines, value);
    }

    /// <summary>Off shows every bracket as it is.</summary>
    public bool UsesTags
    {
        get => _tags;
        set => Change(ref _tags, value);
    }

    public TextEffect Effect
    {
        get => _style.Effect;
        set => Restyle(_style with { Effect = value });
    }

    public Colour EffectColour
    {
        get => _style.EffectColour;
        set => Restyle(_style with { EffectColour = value });
    }

    /// <summary>Follows the size of the letters unless set.</summary>
    public Vector2 EffectDistance
    {
        get => _distance ?? (_style.Effect == TextEffect.Outline ? new(MathF.Max(1.5f, FontSize / 11f), FontSize / 16f) : new(0, MathF.Max(1, FontSize / 14f)));
        set
        {
            _distance = value;
            _stale = true;
        }
    }

    public TextGradient? Gradient
    {
        get => _style.Gradient;
        set => Restyle(_style with { Gradient = value });
    }

    public override int Width
    {
        get
        {
            if (_overflow == UIOverflow.ResizeFreely) Measure();
            return base.Width;
        }
        set => base.Width = value;
    }

    public override int Height
    {
        get
        {
            if (_overflow >= UIOverflow.ResizeFreely) Measure();
            return base.Height;
        }
        set => base.Height = value;
    }

    /// <summary>The text as laid out; see also its lines and the size its letters have come to.</summary>
    public TextLayout Layout => Measure();
    public Vector2 TextSize => new(Layout.Width, Layout.Height);
    public int LineCount => Layout.Lines;

    /// <summary>Where a text that takes its own size breaks at the latest; 0 is nowhere.</summary>
    public int Room
    {
        get => _room;
        set
        {
            if (_room == value) return;
            _room = value;
            _stale = true;
        }
    }

    /// <summary>As wide as the text would like to be.</summary>
    internal float NaturalWidth
    {
        get
        {
            if (_overflow == UIOverflow.ResizeFreely) Room = 0;
            return Width;
        }
    }

    /// <summary>How far a clipped text is moved up.</summary>
    public float Scroll { get; set; }

    /// <summary>Moves the drawn text, as on a pressed button.</summary>
    internal float Sink;

    internal bool TakesTextSize => _overflow >= UIOverflow.ResizeFreely;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        TextChanged();
    }

    private void Restyle(in TextStyle style)
    {
        if (_style == style) return;
        _style = style;
        TextChanged();
    }

    private void TextChanged()
    {
        _stale = true;
        if (TakesTextSize) Stage.UI.SizeChanged(this);
    }

    protected override void OnResize()
    {
        if (_measuring) return;
        _stale = true;
        base.OnResize();
    }

    private TextLayout Measure()
    {
        var fonts = Stage.Text.Fonts;
        var layout = _layout ??= new(fonts);
        if (_measuring || (!_stale && _fontsSeen == fonts.Version)) return layout;
        (_stale, _measuring, _fontsSeen) = (false, true, fonts.Version);
        try
        {
            Lay(layout);
        }
        finally
        {
            _measuring = false;
        }
        return layout;
    }

    private void Lay(TextLayout layout)
    {
        int w = base.Width, h = base.Height;
        var box = _overflow switch
        {
            UIOverflow.Shrink => new TextBox(w, h, TextFit.Shrink, _maxLines),
            UIOverflow.Clamp => new TextBox(w, h, TextFit.Ellipsis, _maxLines),
            UIOverflow.Clip => new TextBox(w),
            UIOverflow.ResizeHeight => new TextBox(w, 0, _maxLines > 0 ? TextFit.Ellipsis : TextFit.Grow, _maxLines),
            _ => new TextBox(_room, 0, TextFit.Grow, _maxLines),
        };
        layout.Set(_text, _style with { EffectDistance = EffectDistance }, box, _tags);
        if (_overflow == UIOverflow.ResizeFreely) SetSize((int)MathF.Ceiling(layout.Width), (int)MathF.Ceiling(layout.Height));
        else if (_overflow == UIOverflow.ResizeHeight) SetSize(w, (int)MathF.Ceiling(layout.Height));
    }

    /// <summary>Upper left corner of the text in the widget's units.</summary>
    public Vector2 TextCorner
    {
        get
        {
            var l = Measure();
            var r = LocalRect;
            float across = _style.Align switch { TextAlign.Left => 0, TextAlign.Right => 1, _ => 0.5f };
            float down = Upright switch { UIUpright.Top => 0, UIUpright.Bottom => 1, _ => 0.5f };
            return new(r.X + (r.Width - l.Width) * across, r.Top - (r.Height - l.Height) * down);
        }
    }

    protected internal override void Paint(UIBrush brush)
    {
        if (_text.Length == 0 || Colour.A <= 0) return;
        if (_style.Colour != Colour)
        {
            _style = _style with { Colour = Colour };
            _stale = true;
        }
        bool clips = _overflow == UIOverflow.Clip;
        if (clips) brush.PushClip(LocalRect);
        brush.Text(Measure(), TextCorner + new Vector2(0, Sink + Scroll), Tint.Plain);
        if (clips) brush.PopClip();
    }
}
