/*
 * Measures and places a container's children as a row, column, grid or free group. SetWidths,
 * ContentHeight and Arrange build on each other in this order, and reach nested flows through
 * SetWidth, PreferredHeight and SetHeight. They share the lists that Find fills: ContentWidth and
 * SetWidths refresh them, while the height steps rely on the lists and widths they find. Pinned
 * children take no room in the flow and are placed against the whole box, padding included. As y
 * runs up, lines are placed from Top downwards.
 */
namespace Engine;

/// <summary>
/// Widths go first, from the container down, as the height of wrapped text follows from them; then heights from the
/// innermost up; then the places.
/// </summary>
public sealed partial class UIFlow
{
    private readonly List<UIRect> _shown = [];
    private readonly List<UIRect> _pinned = [];

    /// <summary>
    /// Sorts the active children that have a rectangle into flowing and pinned ones; inactive ones
    /// leave no gap.
    /// </summary>
    private void Find()
    {
        Waiting = false;
        _shown.Clear();
        _pinned.Clear();
        foreach (var child in Node.ChildList)
        {
            if (!child.Active || UIRect.Of(child) is not { } r) continue;
            (r.HasSlot && r.Slot.IsPinned ? _pinned : _shown).Add(r);
        }
    }

    private static UIFlow? Of(UIRect r) => r.Node.Get<UIFlow>();

    /// <summary>
    /// A nested flow is measured by its content only if its width is automatic; otherwise it keeps
    /// its present width, like any plain rectangle.
    /// </summary>
    private static float PreferredWidth(UIRect r) =>
        r.AutoWidth && Of(r) is { } flow ? flow.ContentWidth() : r is UILabel l ? l.NaturalWidth : r.LocalRect.Width;

    private static float PreferredHeight(UIRect r) => r.AutoHeight && Of(r) is { } flow ? flow.ContentHeight() : r.LocalRect.Height;

    private float ContentWidth()
    {
        Find();
        // With nothing to measure, a free group keeps the size it has.
        if (Kind == UIFlowKind.Free && _shown.Count == 0) return Box.LocalRect.Width;
        float sum = 0, most = 0;
        foreach (var r in _shown)
        {
            float w = PreferredWidth(r);
            sum += w;
            most = MathF.Max(most, w);
        }
        // Widths of 30 and 50 with a gap of 10 make a row of 90, but 170 in a grid of three
        // columns, since each column is as wide as the widest child and empty columns count too.
        return Padding.Left + Padding.Right + Kind switch
        {
            UIFlowKind.Row => sum + Gap.X * Math.Max(0, _shown.Count - 1),
            UIFlowKind.Grid => most * Columns + Gap.X * (Columns - 1),
            _ => most,
        };
    }

    /// <summary>
    /// The reverse of the grid's sum in ContentWidth: 170 with three columns and a gap of 10 gives
    /// cells of 50. Columns has to be at least 1.
    /// </summary>
    private float CellWidth(float inner) => (inner - Gap.X * (Columns - 1)) / Columns;

    private void SetWidths(float width)
    {
        Find();
        Box.Resize(width, Box.LocalRect.Height);
        float inner = width - Padding.Left - Padding.Right;
        if (Kind == UIFlowKind.Row && !Wraps) SetRowWidths(inner);
        else
        {
            float room = Kind == UIFlowKind.Grid ? CellWidth(inner) : inner;
            foreach (var r in _shown)
            {
                bool stretched = Kind != UIFlowKind.Free && !Wraps && Stretches(r, r.AutoWidth);
                // Only labels are held to the room, as their text can wrap; other children keep
                // their preferred width even if they stick out.
                SetWidth(r, stretched ? room : MathF.Min(PreferredWidth(r), r is UILabel ? room : float.MaxValue));
            }
        }
        foreach (var r in _pinned) SetPinnedWidth(r, width);
    }

    /// <summary>
    /// Growing children share what the gaps and the others leave, whatever their own preferred
    /// width. With 300 inside, a gap of 10, one child of 80 and two that grow by 1 and 3, 200 is
    /// left and they get 50 and 150. When nothing is left they get 0.
    /// </summary>
    private void SetRowWidths(float inner)
    {
        float left = inner - Gap.X * Math.Max(0, _shown.Count - 1), shares = 0;
        foreach (var r in _shown)
        {
            float grow = r.HasSlot ? r.Slot.Grow : 0;
            shares += grow;
            if (grow == 0) left -= PreferredWidth(r);
        }
        foreach (var r in _shown)
        {
            float grow = r.HasSlot ? r.Slot.Grow : 0;
            SetWidth(r, grow > 0 ? MathF.Max(0, left * grow / shares) : PreferredWidth(r));
        }
    }

    private static void SetWidth(UIRect r, float width)
    {
        // A label that sizes itself gets a limit instead of a size, in whole units, and 0 when its
        // text fits without one.
        if (r is UILabel { Overflow: UIOverflow.ResizeFreely } label) label.Room = width < label.NaturalWidth ? (int)width : 0;
        else if (Of(r) is { } flow) flow.SetWidths(width);
        else r.Resize(width, r.LocalRect.Height);
    }

    /// <summary>
    /// Counts on SetWidths having run, as it reads the box's width and the child list without
    /// refreshing them.
    /// </summary>
    private float ContentHeight()
    {
        if (Kind == UIFlowKind.Free && _shown.Count == 0) return Box.LocalRect.Height;
        // Where the lines break is known only by going through them, so Wrap runs with an action
        // that places nothing; it does set the children's heights.
        if (Wraps) return Padding.Top + Padding.Bottom + Wrap(Box.LocalRect.Width - Padding.Left - Padding.Right, static (_, _, _) => { });
        // A row and a free group never start a second line here, so their height is that of the
        // tallest child.
        int perLine = Kind switch { UIFlowKind.Column => 1, UIFlowKind.Grid => Columns, _ => int.MaxValue };
        float sum = 0, line = 0;
        for (int i = 0; i < _shown.Count; i++)
        {
            if (i > 0 && i % perLine == 0)
            {
                sum += line + Gap.Y;
                line = 0;
            }
            line = MathF.Max(line, PreferredHeight(_shown[i]));
        }
        return Padding.Top + Padding.Bottom + sum + line;
    }

    /// <summary>
    /// A child is stretched only along an axis whose size is automatic; the caller passes the flag
    /// for its axis.
    /// </summary>
    private bool Stretches(UIRect r, bool auto) => auto && AlignOf(r) == UICross.Stretch;

    /// <summary>
    /// The child's own slot goes before the container's setting, and that before the default of the
    /// kind.
    /// </summary>
    private UICross AlignOf(UIRect r) => (r.HasSlot ? r.Slot.Align : null) ?? Align ?? (Kind == UIFlowKind.Row ? UICross.Centre : UICross.Stretch);

    private void Arrange(float height)
    {
        Box.Resize(Box.LocalRect.Width, height);
        // Read after the resize, so that places are counted from the new edges.
        var outer = Box.LocalRect;
        var inner = new Rect(outer.X + Padding.Left, outer.Y + Padding.Bottom, outer.Width - Padding.Left - Padding.Right,
            outer.Height - Padding.Top - Padding.Bottom);
        switch (Kind)
        {
            case UIFlowKind.Row when Wraps:
                // Wrap counts y down to a child's upper edge, while PutAt gets the lower edge with
                // y up, so the height set just before is taken off as well.
                Wrap(inner.Width, (r, x, y) => r.PutAt(inner.X + x, inner.Top - y - r.LocalRect.Height));
                break;
            case UIFlowKind.Row: ArrangeRow(inner); break;
            case UIFlowKind.Column: ArrangeColumn(inner); break;
            case UIFlowKind.Grid: ArrangeGrid(inner); break;
            default:
                // Free children get their height but stay where they are.
                foreach (var r in _shown) SetHeight(r, PreferredHeight(r));
                break;
        }
        foreach (var r in _pinned) ArrangePinned(r, outer);
    }

    private static void SetHeight(UIRect r, float height)
    {
        // A label that takes its size from its text is left alone, so callers read the real height
        // back from LocalRect.
        if (Of(r) is { } flow) flow.Arrange(height);
        else if (r is not UILabel { TakesTextSize: true }) r.Resize(r.LocalRect.Width, height);
    }

    /// <summary>How far the first child moves in, and what is added between children.</summary>
    private (float Start, float Between) Room(float left) => left <= 0 ? (0, 0) : Spread switch
    {
        UISpread.Centre => (left / 2, 0),
        UISpread.End => (left, 0),
        UISpread.Between when _shown.Count > 1 => (0, left / (_shown.Count - 1)),
        _ => (0, 0),
    };

    /// <summary>
    /// Takes the widths as SetWidths left them; only heights and places are set here.
    /// </summary>
    private void ArrangeRow(in Rect inner)
    {
        float used = Gap.X * Math.Max(0, _shown.Count - 1);
        foreach (var r in _shown) used += r.LocalRect.Width;
        var (start, between) = Room(inner.Width - used);
        float x = inner.X + start;
        foreach (var r in _shown)
        {
            SetHeight(r, Stretches(r, r.AutoHeight) ? inner.Height : PreferredHeight(r));
            var size = r.LocalRect;
            float free = inner.Height - size.Height;
            // The lower edge is placed, so Start, the top, means adding all the free height. A
            // stretched child has none free, and one that can't stretch is centred.
            r.PutAt(x, inner.Y + AlignOf(r) switch { UICross.Start => free, UICross.End => 0, _ => free / 2 });
            x += size.Width + Gap.X + between;
        }
    }

    /// <summary>Gives each child its place from the top left corner.</summary>
    /// <returns>The height of all lines.</returns>
    private float Wrap(float width, Action<UIRect, float, float> put)
    {
        float x = 0, y = 0, line = 0;
        foreach (var r in _shown)
        {
            SetHeight(r, PreferredHeight(r));
            var size = r.LocalRect;
            // With a width of 100 and a gap of 10, children of 40 and 50 fill a line exactly and a
            // third of 30 starts the next. The test for x lets a child wider than the line stay
            // first in it instead of leaving an empty line above.
            if (x > 0 && x + size.Width > width) (x, y, line) = (0, y + line + Gap.Y, 0);
            put(r, x, y);
            x += size.Width + Gap.X;
            line = MathF.Max(line, size.Height);
        }
        return y + line;
    }

    /// <summary>
    /// Unlike in a row, growing adds to the preferred height, and too little room takes away from
    /// it. If 90 is left after the gaps for children of 80 and 40 and only the second grows, it
    /// shrinks to 10.
    /// </summary>
    private void ArrangeColumn(in Rect inner)
    {
        float left = inner.Height - Gap.Y * Math.Max(0, _shown.Count - 1), shares = 0;
        foreach (var r in _shown)
        {
            left -= PreferredHeight(r);
            if (r.HasSlot) shares += r.Slot.Grow;
        }
        // Growing children use up the free height, so Spread has no say then.
        var (start, between) = shares > 0 ? (0, 0) : Room(left);
        float y = inner.Top - start;
        foreach (var r in _shown)
        {
            float more = r.HasSlot && r.Slot.Grow > 0 ? left * r.Slot.Grow / shares : 0;
            SetHeight(r, MathF.Max(0, PreferredHeight(r) + more));
            // The real height counts, as a label may have kept its own.
            y -= r.LocalRect.Height;
            r.PutAt(Across(r, inner.X, inner.Width), y);
            y -= Gap.Y + between;
        }
    }

    private void ArrangeGrid(in Rect inner)
    {
        float cell = CellWidth(inner.Width), top = inner.Top;
        for (int i = 0; i < _shown.Count; i += Columns)
        {
            float line = 0;
            int end = Math.Min(i + Columns, _shown.Count);
            // Only an unfilled last line has cells to spare. Five children in three columns leave
            // one, so with Centre that line moves in by half a cell and half a gap; the cells keep
            // their usual gap.
            var (start, _) = Room((i + Columns - end) * (cell + Gap.X));
            for (int k = i; k < end; k++) line = MathF.Max(line, PreferredHeight(_shown[k]));
            for (int k = i; k < end; k++)
            {
                var r = _shown[k];
                SetHeight(r, r.AutoHeight ? line : PreferredHeight(r));
                // Children lower than their line are centred in it.
                r.PutAt(Across(r, inner.X + start + (k - i) * (cell + Gap.X), cell), top - line + (line - r.LocalRect.Height) / 2);
            }
            top -= line + Gap.Y;
        }
    }

    /// <summary>A text without a width of its own stands where its lines are aligned to.</summary>
    private float Across(UIRect r, float x, float room)
    {
        // A child that fills the room leaves nothing free, so its alignment no longer matters.
        float free = room - r.LocalRect.Width;
        var align = AlignOf(r);
        if (align == UICross.Stretch && r is UILabel l)
            align = l.Align switch { TextAlign.Left => UICross.Start, TextAlign.Right => UICross.End, _ => UICross.Centre };
        return x + align switch { UICross.Start => 0, UICross.End => free, _ => free / 2 };
    }

    /// <summary>
    /// Held at both sides, a child spans what lies between: 400 with 20 left and 30 right gives
    /// 350.
    /// </summary>
    private static void SetPinnedWidth(UIRect r, float outer) =>
        SetWidth(r, r.Slot is { Left: { } left, Right: { } right } ? outer - left - right : PreferredWidth(r));

    /// <summary>Places a pinned rectangle in a container that has no flow of its own, once.</summary>
    internal static void Pin(UIRect r, in Rect outer)
    {
        // The width has to come first, as heights follow from it and a nested flow gets its child
        // list in this step.
        SetPinnedWidth(r, outer.Width);
        ArrangePinned(r, outer);
    }

    private static void ArrangePinned(UIRect r, in Rect outer)
    {
        var s = r.Slot;
        SetHeight(r, s is { Top: { } t, Bottom: { } b } ? outer.Height - t - b : PreferredHeight(r));
        var size = r.LocalRect;
        // Left goes before Right, and below Bottom before Top, which matters when a label held at
        // both sides keeps its own size. Without either edge the child is centred.
        float x = s.Left is { } left ? outer.X + left : s.Right is { } right ? outer.Right - right - size.Width : outer.Centre.X - size.Width / 2;
        float y = s.Bottom is { } bottom ? outer.Y + bottom : s.Top is { } top ? outer.Top - top - size.Height : outer.Centre.Y - size.Height / 2;
        // The offset comes on top of any of these places; a positive Y raises the child.
        r.PutAt(x + s.Offset.X, y + s.Offset.Y);
    }
}
