namespace Engine;

/// <summary>Hands what is typed to the text being edited. The window fills it; code-driven players call the same methods.</summary>
public sealed class Keyboard(Clipboard clipboard)
{
    /// <summary>The text that has the keyboard; none when no input is open.</summary>
    public TextEntry? Entry { get; set; }

    /// <summary>Where on the canvas the entry is shown; the system places its list of candidates beside it.</summary>
    public Rect Area { get; set; }

    /// <summary>Where the held arrow keys point while nothing is being typed; up and right are positive.</summary>
    public Vector2 Direction { get; set; }

    public void Type(string text) => Entry?.Type(text);
    public void Compose(string text, int mark) => Entry?.Compose(text, mark);

    public void Press(EditKey key, bool extend = false)
    {
        if (Entry is not { } e) return;
        if (key is EditKey.Copy or EditKey.Cut && e.Marked.Length > 0 && !e.Secret) clipboard.Text = e.Marked;
        if (key == EditKey.Cut && e.Marked.Length > 0) e.Press(EditKey.Delete);
        else if (key == EditKey.Paste) e.Type(clipboard.Text);
        else e.Press(key, extend);
    }
}

/// <summary>The clipboard. Without a window it works within the game.</summary>
public sealed class Clipboard
{
    private string _text = "";

    private (Func<string> Read, Action<string> Write)? _system;

    /// <summary>Joins the system's clipboard, once there is a window.</summary>
    public void Connect(Func<string> read, Action<string> write) => _system = (read, write);

    public string Text
    {
        get => _system?.Read() ?? _text;
        set
        {
            _text = value;
            _system?.Write(value);
        }
    }
}
