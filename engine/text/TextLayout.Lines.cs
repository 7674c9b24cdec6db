/*
 * Places letters from left to right and moves the tail of a line down as soon as it runs past
 * _wrapAt. One pass, driven by Arrange, is BeginLines, then Append or NewLine for what the text
 * holds, then EndLines, which settles heights and sizes. _wrapAt outlives a pass: EvenLines and
 * KeepCompany change it and arrange the text again to try another width. Cut trims a finished
 * pass, so no Arrange may follow it. All this measures lines from X = 0 and has to run before
 * Align.
 */
namespace Engine;

/// <summary>Line breaking: after blanks, and on either side of Han and kana letters.</summary>
public sealed partial class TextLayout
{
    /// <summary>
    /// Asked only beside East Asian letters; elsewhere a break needs a blank, '-' or '/' before it.
    /// </summary>
    private const string NeverFirst = "、。，．！？；：」』）】》〉〕…・ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.!?;:)]}%";
    private const string NeverFirstAfterBlank = "?!:;»…–—";
    private const string NeverLast = "「『（【《〈〔([{";

    /// <summary>So much of the longest line is too little for the last one.</summary>
    private const float Scrap = 0.2f;

    private float _x, _wrapAt;
    /// <summary>
    /// _lineStart and _breakAt are places in _letters, not in the text. When they are equal, the
    /// line has no good break yet.
    /// </summary>
    private int _line, _lineStart, _breakAt;
    private bool _brokeWord, _wrapped;

    private bool Wraps => _box.Width > 0 && _box.MaxLines != 1;

    private void BeginLines()
    {
        _x = 0;
        _line = _lineStart = _breakAt = 0;
        _brokeWord = _wrapped = false;
    }

    /// <summary>Centred lines become about as long as each other, so that no last word stands alone.</summary>
    private void EvenLines()
    {
        if (!Wraps || Lines < 2 || _brokeWord) return;
        if (_style.Align != TextAlign.Centre)
        {
            KeepCompany();
            return;
        }
        int lines = Lines;
        float narrow = Width / 2, wide = Width;
        while (wide - narrow > Size / 2)
        {
            _wrapAt = (narrow + wide) / 2;
            Arrange(Size);
            // wide stays at a width that keeps the line count without breaking a word, narrow at
            // one taken as too small. From 150 and 300 at size 20, four passes bring them within
            // 10.
            if (Lines == lines && !_brokeWord) wide = _wrapAt;
            else narrow = _wrapAt;
        }
        // The last try may have failed, so the letters are laid out again at the width that held.
        _wrapAt = wide;
        Arrange(Size);
    }

    /// <summary>Where others would leave a last word alone, some from the line before join it.</summary>
    private void KeepCompany()
    {
        int lines = Lines;
        float wide = _wrapAt;
        for (float least = Width / 2; EndsInScrap() && _wrapAt > least;)
        {
            // Starting from the longest line skips slack: with a limit of 400 and a longest line
            // of 310, the next try is 309.
            _wrapAt = MathF.Min(_wrapAt, Width) - 1;
            Arrange(Size);
            if (Lines == lines && !_brokeWord) continue;
            _wrapAt = wide;
            Arrange(Size);
            return;
        }
    }

    private bool EndsInScrap()
    {
        int from = _count;
        while (from > 0 && _letters[from - 1].Line == Lines - 1) from--;
        return _tagged && from < _count && VisibleEnd(from, _count) < Width * Scrap && !_text.Contains('\n');
    }

    private void NewLine()
    {
        _line++;
        _wrapped = false;
        _x = 0;
        _lineStart = _breakAt = _count;
    }

    private void Append(in PlacedLetter letter)
    {
        if (_count == _letters.Length) Array.Resize(ref _letters, _count * 2);
        if (_count > _lineStart && MayBreak(_letters[_count - 1].Rune, letter.Rune)) _breakAt = _count;
        ref var l = ref _letters[_count++];
        l = letter;
        l.X = _x;
        l.Line = _line;
        _x += l.Advance;
        // Blanks may hang over the edge, and the spacing after the last letter does not count. A
        // line's first letter stays however wide it is, or Wrap would leave an empty line behind.
        if (Wraps && l.Rune != ' ' && _x - _style.Spacing.X > _wrapAt + 0.01f && _count - 1 > _lineStart) Wrap();
    }

    /// <summary>Moves what stands after the last good place for a break to the next line.</summary>
    private void Wrap()
    {
        // Without a good break only the letter just added moves down, and that counts as a broken
        // word.
        int from = _breakAt > _lineStart ? _breakAt : _count - 1;
        _brokeWord |= from != _breakAt;
        float left = _letters[from].X;
        _line++;
        _wrapped = true;
        _lineStart = _breakAt = from;
        for (int i = from; i < _count; i++)
        {
            _letters[i].X -= left;
            _letters[i].Line = _line;
        }
        _x -= left;
    }

    private static bool MayBreak(int before, int after)
    {
        if (after == ' ') return false;
        if (before == ' ') return !NeverFirstAfterBlank.Contains((char)after);
        // "1/2" and "-5" stay whole, while "and/or" may break after the slash.
        if (before is '-' or '/') return after > '9';
        return (IsEastAsian(before) || IsEastAsian(after)) && !NeverFirst.Contains((char)after) && !NeverLast.Contains((char)before);
    }

    private static bool IsEastAsian(int r) => r is >= 0x2E80 and <= 0xA4CF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFF60 or >= 0x20000 and <= 0x3FFFF;

    /// <summary>A unit does not stand alone below its number: "by 1 / minute". A break that the writer made stays.</summary>
    private void KeepUnit()
    {
        int unit = _lineStart;
        if (!_wrapped || _letters[unit - 1] is not { Rune: ' ' } before) return;
        for (int i = unit; i < _count; i++) if (_letters[i].Rune == ' ') return;
        int number = unit - 1;
        while (number > 0 && _letters[number - 1] is var l && l.Line == before.Line && l.Rune != ' ') number--;
        // The word before must start with a digit and not open its line, which would be left
        // empty: in "costs 20 gold", "20" joins "gold".
        if (_letters[number].Rune is < '0' or > '9' || number == 0 || _letters[number - 1].Line != before.Line) return;
        float left = _letters[number].X, room = before.X + before.Advance - left;
        if (_x + room - _style.Spacing.X > _wrapAt) return;
        for (int i = number; i < _count; i++)
        {
            _letters[i].X += i < unit ? -left : room;
            _letters[i].Line = _line;
        }
        _lineStart = number;
    }

    private void EndLines()
    {
        // Has to come first: it changes line numbers, from which Y and Width follow.
        KeepUnit();
        Lines = _text.Length == 0 ? 0 : _line + 1;
        Height = Lines == 0 ? 0 : Lines * LineStep - _style.Spacing.Y;
        Width = 0;
        for (int from = 0; from < _count;)
        {
            int to = from, line = _letters[from].Line;
            for (; to < _count && _letters[to].Line == line; to++) _letters[to].Y += line * LineStep + Size * Baseline;
            Width = MathF.Max(Width, VisibleEnd(from, to));
            from = to;
        }
    }

    /// <summary>Where a line ends for the eye: blanks that hang over do not count.</summary>
    private float VisibleEnd(int from, int to)
    {
        while (to > from + 1 && _letters[to - 1].Rune == ' ') to--;
        return to == from ? 0 : _letters[to - 1].X + _letters[to - 1].Advance - _style.Spacing.X;
    }

    /// <summary>Takes letters off the end until the rest and "…" fit.</summary>
    private void Cut()
    {
        CutOff = true;
        int lines = _box.MaxLines > 0 ? _box.MaxLines : int.MaxValue;
        // The last line needs no gap below it, so one spacing is added to the height. Without
        // spacing, 60 at a step of 25 gives 2 lines; even a tiny box keeps one.
        if (_box.Height > 0) lines = Math.Min(lines, Math.Max(1, (int)((_box.Height + _style.Spacing.Y + 0.01f) / LineStep)));
        while (_count > 0 && _letters[_count - 1].Line >= lines) _count--;
        var face = fonts.For(_style.Lettering, '…');
        float dots = face.Advance('…') * Size, room = _box.Width > 0 ? _box.Width : float.PositiveInfinity;
        int line = _count > 0 ? _letters[_count - 1].Line : 0;
        while (_count > 0 && _letters[_count - 1].Line == line
            && (_letters[_count - 1].Rune == ' ' || _letters[_count - 1].X + _letters[_count - 1].Advance + dots > room))
            _count--;
        // False when making room for the dots emptied the whole line; they then stand alone at its
        // start.
        bool follows = _count > 0 && _letters[_count - 1].Line == line;
        if (_count == _letters.Length) Array.Resize(ref _letters, _count * 2);
        var last = follows ? _letters[_count - 1] : default;
        _letters[_count++] = new PlacedLetter
        {
            Face = face, Rune = '…', Index = _text.Length, Line = line, Size = Size, Advance = dots, Colour = last.Colour,
            X = follows ? last.X + last.Advance : 0, Y = line * LineStep + Size * Baseline,
        };
        Lines = line + 1;
        Height = Lines * LineStep - _style.Spacing.Y;
        Width = 0;
        for (int i = 0; i < _count; i++) if (_letters[i].Rune != ' ') Width = MathF.Max(Width, _letters[i].X + _letters[i].Advance - _style.Spacing.X);
    }
}
