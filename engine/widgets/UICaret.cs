/*
 * Paints the text of an input in place of its label, scrolled so that the writing mark stays in
 * the box. Follow has to come first, as it takes over the input, label and entry and makes the
 * layout that painting and placing read. ShowText lays the text out anew and sets the scroll, so
 * it has to run after a change of text, mark or selection; Paint only draws from that state.
 * PlaceAtPointer and MoveLines go the other way, from a place in the layout to an index in the
 * entry.
 */
namespace Engine;

/// <summary>Shows the part of an input's text that fits its label, with the writing mark and the marked letters.</summary>
internal sealed class UICaret : UIWidget
{
    private static readonly Colour s_marked = Colour.Parse("4a90d880");

    private UIInput _input = null!;
    private UILabel _label = null!;
    private TextEntry _entry = null!;
    private TextLayout _whole = null!;
    private TextStyle _style;
    private Colour _colour;
    private string _shown = "";
    /// <summary>
    /// How far the text is pushed left and up; KeepMarkInView lets neither part fall below 0.
    /// </summary>
    private Vector2 _scroll;
    private double _movedAt;
    private int _mark;

    /// <summary>
    /// The label's colour is read before ShowText replaces it with the placeholder's, and the
    /// letters are painted in it from then on.
    /// </summary>
    public void Follow(UIInput input, UILabel label, TextEntry entry)
    {
        (_input, _label, _entry, _colour) = (input, label, entry, label.Colour);
        _whole = new(Stage.Text.Fonts);
        // The letters are drawn here, cut off at the field's edges; the label gives their place and look.
        Depth = label.Depth;
        _style = new TextStyle { Size = label.FontSize, Lettering = label.Font, Align = TextAlign.Left };
        label.UsesTags = false;
        ShowText();
    }

    /// <summary>
    /// The mark's index in the text as laid out: composing letters are inserted at the entry's
    /// mark, so a Mark of 3 with a ComposingMark of 2 gives 5.
    /// </summary>
    private int Mark => _entry.Mark + (_entry.Composing.Length > 0 ? _entry.ComposingMark : 0);

    public void ShowText()
    {
        if (_label.Destroyed) return;
        bool empty = _entry.Text.Length == 0 && _entry.Composing.Length == 0;
        string text = _entry.Composing.Length > 0 ? _entry.Text.Insert(_entry.Mark, _entry.Composing) : _entry.Text;
        // One dot for each char keeps the layout's indexes equal to the entry's. A row of dots
        // that already has the right length is used again.
        if (_input.Password) text = text.Length == _shown.Length && _shown.All(static c => c == '•') ? _shown : new string('•', text.Length);
        _shown = text;
        // Without a placeholder to show the label is emptied, or its letters would appear under
        // those painted here.
        _label.Text = empty && !_input.IsSelected ? _input.Placeholder : "";
        _label.Colour = _input.PlaceholderColour;
        var box = _label.LocalRect;
        Resize(box.Width, box.Height);
        _whole.Set(text, _style, new TextBox(_input.Multiline ? box.Width : 0), false);
        // Restarts the blinking, so the mark is visible as soon as it has moved.
        if (_mark != Mark) (_mark, _movedAt) = (Mark, Stage.Clock.RealTime);
        KeepMarkInView(box);
        if (_input.IsSelected) Stage.Keyboard.Area = Stage.World.ToCanvas(Node, LocalRect);
    }

    private void KeepMarkInView(in Rect box)
    {
        var at = _whole.GapAt(Mark);
        var room = new Vector2(MathF.Max(0, _whole.Width + 3 - box.Width), MathF.Max(0, _whole.Height - box.Height));
        // Without the selection the text goes back to its beginning.
        if (!_input.IsSelected) at = default;
        // Scrolls no further than needed. In a box 100 wide with the mark at 120, a scroll of 0
        // becomes 23, which puts the mark at 97 and leaves room for its width of 2. The outer
        // clamp then stops at the text's ends.
        _scroll = Vector2.Clamp(Vector2.Clamp(_scroll, at - new Vector2(box.Width - 3, box.Height - _whole.LineStep), at), default, room);
    }

    /// <summary>Upper left of the whole text in this widget's units.</summary>
    private Vector2 Corner
    {
        get
        {
            var r = LocalRect;
            float down = _input.Multiline ? 0 : (r.Height - _whole.Height) / 2;
            // Alignment counts only while the line is narrower than the box; a longer one has no
            // free room and is moved by the scroll alone.
            float free = _input.Multiline ? 0 : MathF.Max(0, r.Width - _whole.Width);
            float aside = _label.Align switch { TextAlign.Centre => free / 2, TextAlign.Right => free, _ => 0 };
            return new(r.X + aside - _scroll.X, r.Top - down + _scroll.Y);
        }
    }

    public void PlaceAtPointer(bool extend)
    {
        if (Stage.UI.PointIn(Node) is not { } p) return;
        var at = p - Corner;
        // The layout counts y downwards, hence the changed sign. It can also hold composing
        // letters that the entry's text lacks, so the index is capped.
        _entry.Place(Math.Min(_whole.IndexAt(new(at.X, -at.Y)), _entry.Text.Length), extend);
    }

    public void MoveLines(int lines, bool extend)
    {
        var at = _whole.GapAt(_entry.Mark);
        // The half aims at the middle of the wanted line, away from the border between two. Above
        // the first line the mark goes to the start, below the last to the end.
        at.Y += (lines + 0.5f) * _whole.LineStep;
        if (at.Y >= 0) _entry.Place(at.Y >= _whole.Height ? _entry.Text.Length : _whole.IndexAt(at), extend);
        else _entry.Place(0, extend);
    }

    protected internal override void Paint(UIBrush brush)
    {
        if (_whole == null) return;
        var corner = Corner;
        brush.PushClip(LocalRect);
        // Painted before the text, so that the letters stand on the band.
        if (_entry.From < _entry.To && _input.IsSelected) PaintRange(brush, corner, _entry.From, _entry.To, 0, _whole.LineStep, s_marked);
        brush.Text(_whole, corner, new Tint(_colour));
        if (_entry.Composing.Length > 0)
            PaintRange(brush, corner, _entry.Mark, _entry.Mark + _entry.Composing.Length, _whole.LineStep - 2, 2, _colour);
        // Shown for the first 0.55 of each second, counted from the last move.
        if (_input.IsSelected && (Stage.Clock.RealTime - _movedAt) % 1 < 0.55)
        {
            var at = _whole.GapAt(Mark);
            brush.Fill(new(corner.X + at.X, corner.Y - at.Y - _whole.LineStep, 2, _whole.LineStep), _colour);
        }
        brush.PopClip();
    }

    /// <summary>A band over each line of a part of the text.</summary>
    private void PaintRange(UIBrush brush, Vector2 corner, int from, int to, float down, float height, Colour colour)
    {
        // Going letter by letter needs no special case for a range over several lines; the letter
        // at the end index is left out.
        foreach (ref readonly var l in _whole.Letters)
            if (l.Index >= from && l.Index < to)
                brush.Fill(new(corner.X + l.X, corner.Y - l.Line * _whole.LineStep - down - height, l.Advance, height), colour);
    }
}
