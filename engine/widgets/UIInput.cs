using System.Text;

namespace Engine;

/// <summary>A field the player types in. Selected, it has the keyboard; with its touch area off it can only be read.</summary>
public class UIInput : UIControl
{
    private readonly TextEntry _entry = new();
    private string? _value;
    private UILabel? _label;
    private UICaret? _caret;
    private bool _changing;

    public UIHandlers Change { get; } = new();
    /// <summary>Enter in a field of one line.</summary>
    public UIHandlers Submit { get; } = new();
    public string Placeholder { get; set; } = "";
    public Colour PlaceholderColour { get; set; } = Colour.Parse("8a6848");
    /// <summary>For numbers.</summary>
    public bool OnlyDigits { get; set; }
    /// <summary>What may be typed; none takes everything.</summary>
    public Func<Rune, bool>? Takes { get; set; }
    public bool Password
    {
        get => _entry.Secret;
        set => _entry.Secret = value;
    }

    public bool Multiline
    {
        get => _entry.ManyLines;
        set => _entry.ManyLines = value;
    }

    /// <summary>A touch marks the whole text, so that the first letter typed begins a new one.</summary>
    public bool MarksAll { get; set; }

    /// <summary>Enter leaves the keyboard with the field, for one line after the other.</summary>
    public bool KeepsKeyboard { get; set; }

    /// <summary>Most characters (not bytes); 0 for any number.</summary>
    public int Limit
    {
        get => _entry.Limit;
        set => _entry.Limit = value;
    }

    /// <summary>Shows the text; found among the children unless set.</summary>
    public UILabel? Label
    {
        get => _label.OrNone() ?? (_label = Node.GetInChildren<UILabel>(true));
        set => _label = value;
    }

    /// <summary>The text as it is, never trimmed; none and empty are both possible.</summary>
    public string? Value
    {
        get => _value;
        set => Set(value);
    }

    /// <summary>Handlers may set the text again; they are not called for that.</summary>
    public void Set(string? value, bool notify = true)
    {
        if (_value == value) return;
        _value = value;
        if (_entry.Text != (value ?? "")) _entry.Text = value ?? "";
        if (!notify || _changing) return;
        _changing = true;
        try { Change.Run(Node); }
        finally { _changing = false; }
    }

    public bool IsSelected
    {
        get => Stage.UI.SelectedObject == Node;
        set
        {
            if (value) Stage.UI.SelectedObject = Node;
            else if (IsSelected) Stage.UI.SelectedObject = null;
        }
    }

    protected internal override bool TakesDrag => IsSelected;

    protected override void OnWake()
    {
        _entry.Takes = letter => (!OnlyDigits || letter.Value is >= '0' and <= '9') && Takes?.Invoke(letter) != false;
        _entry.Changed += () => Set(_entry.Text);
        _entry.Submitted += () =>
        {
            Submit.Run(Node);
            if (!Destroyed && !KeepsKeyboard) IsSelected = false;
        };
        _entry.LineMoved += (lines, extend) => _caret?.MoveLines(lines, extend);
    }

    protected override void OnStart()
    {
        if (Label is not { } l) return;
        _caret = l.Node.AddChild("Caret").Add<UICaret>();
        _caret.Follow(this, l, _entry);
    }

    protected override void OnDisable()
    {
        if (Stage.Keyboard.Entry == _entry) Stage.Keyboard.Entry = null;
    }

    protected internal override void OnSelect(bool selected)
    {
        if (selected) Stage.Keyboard.Entry = _entry;
        else if (Stage.Keyboard.Entry == _entry) Stage.Keyboard.Entry = null;
        if (!selected) _entry.Compose("", 0);
        else if (MarksAll) _entry.SelectAll();
    }

    protected internal override void OnPress(bool pressed)
    {
        if (pressed) _caret?.PlaceAtPointer(false);
    }

    protected internal override void OnDrag(Vector2 delta) => _caret?.PlaceAtPointer(true);

    protected internal override void OnDoubleClick()
    {
        // What the second press has marked by dragging stays marked.
        if (_entry.Marked.Length == 0) _entry.SelectWord();
    }

    protected override void OnLateFrame() => _caret?.ShowText();
}
