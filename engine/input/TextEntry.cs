using System.Globalization;
using System.Text;

namespace Engine;

public enum EditKey { Left, Right, WordLeft, WordRight, Up, Down, Home, End, Backspace, Delete, WordBackspace, WordDelete, Enter, SelectAll, Copy, Cut, Paste }

/// <summary>
/// A text being edited: its letters, the writing mark, the marked part, and what an input method is still composing.
/// An input widget owns one, draws it, and gives it the keyboard through <see cref="Keyboard.Entry"/>.
/// </summary>
public sealed class TextEntry
{
    private string _text = "";

    /// <summary>Set by code; the changed event runs only for what the player does.</summary>
    public string Text
    {
        get => _text;
        set
        {
            _text = value;
            Mark = Anchor = value.Length;
        }
    }

    /// <summary>Place of the writing mark, and the other end of the marked part.</summary>
    public int Mark { get; private set; }
    public int Anchor { get; private set; }
    public int From => Math.Min(Mark, Anchor);
    public int To => Math.Max(Mark, Anchor);
    public string Marked => _text[From..To];

    /// <summary>Not yet part of the text; shown underlined at the writing mark.</summary>
    public string Composing { get; private set; } = "";
    public int ComposingMark { get; private set; }

    /// <summary>Most characters; 0 is no limit.</summary>
    public int Limit { get; set; }
    public bool ManyLines { get; set; }
    /// <summary>Its text is not to be read, so it cannot be copied either.</summary>
    public bool Secret { get; set; }
    /// <summary>Which letters may be typed or pasted; none takes all.</summary>
    public Func<Rune, bool>? Takes { get; set; }

    public event Action? Changed;
    /// <summary>Enter in a text of one line.</summary>
    public event Action? Submitted;

    /// <summary>One line up (-1) or down (1) was asked for; only who laid the text out knows where that is.</summary>
    public event Action<int, bool>? LineMoved;

    public void Place(int mark, bool extend = false)
    {
        Mark = Math.Clamp(mark, 0, _text.Length);
        if (!extend) Anchor = Mark;
    }

    public void SelectAll() => (Anchor, Mark) = (0, _text.Length);

    /// <summary>Marks the word around the writing mark.</summary>
    public void SelectWord()
    {
        (int from, int to) = Secret ? (0, _text.Length) : (Mark, Mark);
        while (from > 0 && IsWord(_text[from - 1])) from--;
        while (to < _text.Length && IsWord(_text[to])) to++;
        (Anchor, Mark) = (from, to);
    }

    /// <summary>Puts text in the place of the marked part, as far as the limit allows.</summary>
    public void Type(string text)
    {
        Composing = "";
        text = text.Replace("\r\n", "\n").Replace('\r', '\n');
        text = string.Concat(text.EnumerateRunes().Where(r => (r.Value == '\n' ? ManyLines : !Rune.IsControl(r)) && Takes?.Invoke(r) != false));
        if (Limit > 0)
        {
            int room = Math.Clamp(Limit - (_text.Length - (To - From)), 0, text.Length);
            if (room < text.Length && room > 0 && char.IsHighSurrogate(text[room - 1])) room--;
            text = text[..room];
        }
        if (text.Length > 0) Replace(From, To, text);
    }

    public void Compose(string text, int mark)
    {
        Composing = text;
        ComposingMark = Math.Clamp(mark, 0, text.Length);
    }

    /// <param name="extend">Shift is held: the marked part grows.</param>
    public void Press(EditKey key, bool extend = false)
    {
        switch (key)
        {
            case EditKey.Left: Place(!extend && From < To ? From : Before(Mark), extend); break;
            case EditKey.Right: Place(!extend && From < To ? To : After(Mark), extend); break;
            case EditKey.WordLeft: Place(WordBefore(Mark), extend); break;
            case EditKey.WordRight: Place(WordAfter(Mark), extend); break;
            case EditKey.Up: LineMoved?.Invoke(-1, extend); break;
            case EditKey.Down: LineMoved?.Invoke(1, extend); break;
            case EditKey.Home: Place(Mark == 0 ? 0 : _text.LastIndexOf('\n', Mark - 1) + 1, extend); break;
            case EditKey.End: Place(_text.IndexOf('\n', Mark) is >= 0 and int end ? end : _text.Length, extend); break;
            case EditKey.Backspace: Replace(From < To ? From : Before(Mark), To, ""); break;
            case EditKey.Delete: Replace(From, From < To ? To : After(Mark), ""); break;
            case EditKey.WordBackspace: Replace(From < To ? From : WordBefore(Mark), To, ""); break;
            case EditKey.WordDelete: Replace(From, From < To ? To : WordAfter(Mark), ""); break;
            case EditKey.Enter when ManyLines: Type("\n"); break;
            case EditKey.Enter: Submitted?.Invoke(); break;
            case EditKey.SelectAll: SelectAll(); break;
        }
    }

    private void Replace(int from, int to, string text)
    {
        if (from == to && text.Length == 0) return;
        _text = string.Concat(_text.AsSpan(0, from), text, _text.AsSpan(to));
        Mark = Anchor = from + text.Length;
        Changed?.Invoke();
    }

    /// <summary>The places one seen letter away; some are several characters long.</summary>
    private int After(int at) => at >= _text.Length ? at : at + StringInfo.GetNextTextElementLength(_text.AsSpan(at));

    private static bool IsWord(char c) => !char.IsWhiteSpace(c) && !char.IsPunctuation(c);

    /// <summary>Where the word before begins. A secret text is one word.</summary>
    private int WordBefore(int at)
    {
        if (Secret) return 0;
        while (at > 0 && !IsWord(_text[at - 1])) at--;
        while (at > 0 && IsWord(_text[at - 1])) at--;
        return at;
    }

    /// <summary>Behind the next word.</summary>
    private int WordAfter(int at)
    {
        if (Secret) return _text.Length;
        while (at < _text.Length && !IsWord(_text[at])) at++;
        while (at < _text.Length && IsWord(_text[at])) at++;
        return at;
    }

    private int Before(int at)
    {
        int i = Math.Max(0, _text.LastIndexOf('\n', Math.Max(0, at - 1)));
        for (int next; i < at && (next = After(i)) < at;) i = next;
        return i;
    }
}
