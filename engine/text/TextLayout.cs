using System.Text;

namespace Engine;

/// <summary>A letter in its place. X and Y are its start on the baseline, from the text's upper left corner.</summary>
public struct PlacedLetter
{
    public FontFace Face;
    public int Rune;
    /// <summary>Where it begins in the text it came from.</summary>
    public int Index;
    public int Line;
    public float X, Y, Size, Advance;
    /// <summary>None takes the text's own colour.</summary>
    public Colour? Colour;
    public bool Strike;
}

/// <summary>
/// A text broken into lines, with every letter placed. Sizes hold as soon as <see cref="Set"/> returns, with or without a
/// window. Setting what is already there costs a comparison.
/// </summary>
public sealed partial class TextLayout(Fonts fonts)
{
    private const float LineHeight = 1.25f, Baseline = 0.985f, Smallest = 8, LeastForWord = 0.65f;

    private readonly Tags _tags = new();
    private PlacedLetter[] _letters = new PlacedLetter[16];
    private int _count;
    private TextStyle _style = new();
    private TextBox _box;
    private bool _tagged;
    private int _version;
    private string _text = "";

    /// <summary>Tags are those of texts in the world; square brackets are then plain text.</summary>
    public bool AngleTags { get; init; }

    public string Text => _text;
    public ref readonly TextStyle Style => ref _style;
    public float Width { get; private set; }
    public float Height { get; private set; }
    public int Lines { get; private set; }
    /// <summary>The size in use; smaller than the style's when the text was made to fit.</summary>
    public float Size { get; private set; }
    /// <summary>True when part of the text did not fit and is not shown.</summary>
    public bool CutOff { get; private set; }
    public ReadOnlySpan<PlacedLetter> Letters => _letters.AsSpan(0, _count);
    /// <summary>From the top of one line to the top of the next.</summary>
    public float LineStep => Size * LineHeight + _style.Spacing.Y;

    /// <summary>The scale it was last drawn at; see <see cref="TextPainter"/>.</summary>
    internal float DrawnScale;

    /// <summary>True when a word was too long for its line and goes on in the next.</summary>
    internal bool BreaksWord => _brokeWord;

    /// <param name="tagged">False shows every bracket as it is: for what a player is typing.</param>
    /// <returns>True when the letters moved.</returns>
    public bool Set(string? text, in TextStyle style, in TextBox box = default, bool tagged = true)
    {
        text ??= "";
        bool same = text == _text && _style.SameShape(style) && _box == box && _tagged == tagged && _version == fonts.Version;
        _style = style;
        if (same) return false;
        (_text, _box, _tagged, _version) = (text, box, tagged, fonts.Version);
        _wrapAt = box.Width;
        Arrange(style.Size);
        if (box.Fit == TextFit.Shrink) Shrink();
        else if (BreaksWord && tagged) KeepWordsWhole();
        if (box.Fit != TextFit.Grow && !Fits()) Cut();
        else EvenLines();
        Align();
        return true;
    }

    private bool Fits() =>
        (_box.Width <= 0 || Width <= _box.Width + 0.01f) && (_box.Height <= 0 || Height <= _box.Height + 0.01f)
            && (_box.MaxLines <= 0 || Lines <= _box.MaxLines);

    private void Shrink()
    {
        float size = _style.Size;
        while (size > Smallest && (!Fits() || _brokeWord))
        {
            // A single line shrinks in proportion; wrapped text is tried size by size.
            float proportion = _box.MaxLines == 1 && _box.Width > 0 ? _box.Width / Width * size : size;
            size = MathF.Max(Smallest, MathF.Min(size - 0.5f, proportion));
            Arrange(size);
        }
    }

    /// <summary>
    /// A translated word may be a little too long for a column. What is much longer, such as an address in a letter, is better broken
    /// than tiny.
    /// </summary>
    private void KeepWordsWhole()
    {
        for (float size = _style.Size - 1; _brokeWord && size >= _style.Size * LeastForWord; size--) Arrange(size);
        if (_brokeWord) Arrange(_style.Size);
    }

    private void Arrange(float size)
    {
        Size = size;
        CutOff = false;
        _count = 0;
        _tags.Reset();
        BeginLines();
        for (int i = 0; i < _text.Length;)
        {
            if (_tagged && ReadTag(_text.AsSpan(i)) is > 0 and int tag)
            {
                i += tag;
                continue;
            }
            Rune.DecodeFromUtf16(_text.AsSpan(i), out var rune, out int length);
            Take(rune.Value, i);
            i += length;
        }
        EndLines();
    }

    private int ReadTag(ReadOnlySpan<char> text) => text[0] switch
    {
        '[' when !AngleTags => _tags.Read(text),
        '<' when AngleTags => _tags.ReadAngle(text),
        _ => 0,
    };

    private void Take(int rune, int index)
    {
        if (rune == '\n')
        {
            NewLine();
            return;
        }
        if (rune == '\t') rune = ' ';
        if (rune < ' ' || IsInvisible(rune)) return;
        var state = _tags.Now;
        float size = (state.Raised ? Size * 0.7f : Size) * (state.Scale ?? 1);
        var face = fonts.For(_style.Lettering, rune);
        Append(new PlacedLetter
        {
            Face = face, Rune = rune, Index = index, Size = size, Colour = state.Colour, Strike = state.Strike,
            Advance = face.Advance(rune) * size + _style.Spacing.X, Y = state.Raised ? Size * -0.35f : 0,
        });
    }

    private static bool IsInvisible(int rune) =>
        rune is >= 0x200B and <= 0x200F or >= 0x2028 and <= 0x202E or >= 0x2060 and <= 0x2064 or 0xFEFF or >= 0xFE00 and <= 0xFE0F or 0x7F;

    private void Align()
    {
        if (_style.Align == TextAlign.Left) return;
        for (int from = 0; from < _count;)
        {
            int to = from;
            while (to < _count && _letters[to].Line == _letters[from].Line) to++;
            float room = Width - VisibleEnd(from, to), shift = _style.Align == TextAlign.Right ? room : room / 2;
            for (; from < to; from++) _letters[from].X += shift;
        }
    }

    /// <summary>Upper end of the gap before the letter at a place of the text; for the writing mark of an input.</summary>
    public Vector2 GapAt(int index)
    {
        int next = 0;
        while (next < _count && _letters[next].Index < index) next++;
        if (next < _count && _letters[next].Index == index) return new(_letters[next].X, _letters[next].Line * LineStep);
        // At a line's end, or on an empty line, the letter before tells the place.
        var before = next > 0 ? _letters[next - 1] : default;
        int from = next > 0 ? before.Index + 1 : 0, lines = _text.AsSpan(from, Math.Max(0, index - from)).Count('\n');
        return new(lines > 0 ? 0 : before.X + before.Advance, (before.Line + lines) * LineStep);
    }

    /// <summary>The place in the text of the gap nearest to a point.</summary>
    public int IndexAt(Vector2 point)
    {
        int line = Math.Clamp((int)(point.Y / LineStep), 0, Math.Max(0, Lines - 1));
        for (int i = 0; i < _count; i++)
        {
            ref readonly var l = ref _letters[i];
            if (l.Line < line) continue;
            if (l.Line > line) return l.Index > 0 && _text[l.Index - 1] == '\n' ? l.Index - 1 : l.Index;
            if (point.X < l.X + l.Advance / 2) return l.Index;
        }
        return _text.Length;
    }
}
