namespace Engine;

/// <summary>What may be typed.</summary>
public enum UIValidation { None, Alphanumeric, Username, Integer }

/// <summary>A field the player types in.</summary>
public class UIInput : UIControl
{
    private string? _value;

    public UILabel? Label { get; set; }
    public string Placeholder { get; set; } = "";
    public UIHandlers Change { get; } = new();
    public UIHandlers Submit { get; } = new();
    public UIValidation Validation { get; set; }
    public bool Password { get; set; }
    public bool Multiline { get; set; }
    /// <summary>Most characters (not bytes); 0 for any number.</summary>
    public int Limit { get; set; }
    public bool IsSelected { get; set; }

    public string? Value
    {
        get => _value;
        set => Set(value);
    }

    public void Set(string? value, bool notify = true)
    {
        if (_value == value) return;
        _value = value;
        if (notify) Change.Run(Node);
    }
}
