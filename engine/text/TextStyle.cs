namespace Engine;

public enum Lettering { Plain, Title }
public enum TextAlign { Left, Centre, Right }

/// <summary>What stands behind the letters: a copy moved aside, or a rim all around them.</summary>
public enum TextEffect { None, Shadow, Outline }

/// <summary>What happens to a text that is larger than its box.</summary>
public enum TextFit
{
    /// <summary>It takes the room it needs; only its lines end at the box's width.</summary>
    Grow,
    /// <summary>It gets smaller until it fits.</summary>
    Shrink,
    /// <summary>It ends in "…".</summary>
    Ellipsis,
}

/// <summary>Colours from the top of a line to its foot; the text's own colour is multiplied in.</summary>
public readonly record struct TextGradient(Colour Top, Colour Bottom);

/// <summary>How a text looks. Sizes are screen units.</summary>
public readonly record struct TextStyle()
{
    public float Size { get; init; } = 20;
    public Lettering Lettering { get; init; }
    public Colour Colour { get; init; } = Colour.White;
    public TextGradient? Gradient { get; init; }
    public TextEffect Effect { get; init; }
    public Colour EffectColour { get; init; } = Colour.Black;
    /// <summary>A shadow's way to the right and down; for an outline its thickness and how far it hangs lower.</summary>
    public Vector2 EffectDistance { get; init; } = Vector2.One;
    /// <summary>Added between letters and between lines.</summary>
    public Vector2 Spacing { get; init; }
    public TextAlign Align { get; init; }

    internal bool SameShape(in TextStyle o) =>
        Size == o.Size && Lettering == o.Lettering && Spacing == o.Spacing && Align == o.Align;
}

/// <summary>The room a text has; 0 is no limit. With one line at most, words never wrap.</summary>
public readonly record struct TextBox(float Width = 0, float Height = 0, TextFit Fit = TextFit.Grow, int MaxLines = 0);
