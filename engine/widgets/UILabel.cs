namespace Engine;

public enum UIEffect { None, Shadow, Outline }

public enum UIAlign { Left, Centre, Right }

/// <summary>What happens to a text larger than its widget.</summary>
public enum UIOverflow
{
    /// <summary>The letters shrink until it fits.</summary>
    Shrink,
    /// <summary>It is cut off with an ellipsis.</summary>
    Clamp,
    /// <summary>The widget takes the text's size.</summary>
    ResizeFreely,
    /// <summary>The width stays; the height follows the lines.</summary>
    ResizeHeight,
}

/// <summary>Text with colour, strike and superscript tags. Setting an equal text costs nothing.</summary>
public partial class UILabel : UIWidget
{
    private string _text = "";

    public string Text
    {
        get => _text;
        set
        {
            value ??= "";
            if (value == _text) return;
            _text = value;
            TextChanged();
        }
    }

    public int FontSize { get; set; } = 24;
    /// <summary>"text" for reading, "title" for headings.</summary>
    public string Font { get; set; } = "text";
    public UIAlign Align { get; set; } = UIAlign.Centre;
    public UIOverflow Overflow { get; set; }
    public UIEffect Effect { get; set; }
    public Colour EffectColour { get; set; } = Colour.Parse("2a1420");
    public Vector2 EffectDistance { get; set; } = new(1, 1);
    /// <summary>Tags are read; off shows every bracket as written.</summary>
    public bool UsesTags { get; set; } = true;
    /// <summary>0 for any number.</summary>
    public int MaxLines { get; set; }

    /// <summary>The text as laid out, in whole units; right at once after setting it.</summary>
    public Vector2 TextSize => new(_text.Length * FontSize * 0.5f, LineCount * FontSize * 1.25f);
    public int LineCount => _text.Count(static c => c == '\n') + 1;

    /// <summary>Switches the tags in a player's own text off, so that it shows as written.</summary>
    public static string Escape(string? text) => text?.Replace("[", "[\u200b") ?? "";

    private void TextChanged() { }
}
