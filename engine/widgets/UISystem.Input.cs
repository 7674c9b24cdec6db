namespace Engine;

/// <summary>
/// Turns touches into what objects are told. A press and its release, in this order: press, select; drag start, drags, drag
/// end; release, click, double click.
/// </summary>
public sealed partial class UISystem
{
    private const float DragStart = 10, ScrollStart = 16, LongPressSeconds = 0.6f, DoubleClickSeconds = 0.35f;

    /// <summary>One finger from its press to its release.</summary>
    private sealed class Held
    {
        public int Finger;
        public Node? Pressed;
        public bool Over, Dragging, ClickLost, LongSent;
        public Vector2 Moved;
        public double Since;
        public UIScrollView? Scrolled;
    }

    private readonly List<Held> _held = [];
    private Node? _hovered, _selected, _clicked;
    private Vector2 _hoverAt;
    private double _clickedAt = double.MinValue;

    /// <summary>
    /// True when a widget is under a finger, or under the mouse while no finger is down. It holds for the whole frame in which
    /// a touch begins or ends, also when the click has destroyed that widget.
    /// </summary>
    public bool IsOverWidget => _stage.Pointer.AnyOnWidget || (_stage.Pointer.Touches.Count == 0 && HoveredObject != null);

    /// <summary>The finger whose events are being delivered.</summary>
    public int CurrentTouch { get; private set; }

    /// <summary>What the mouse is over.</summary>
    public Node? HoveredObject => _hovered is { Leaving: false } ? _hovered : null;

    /// <summary>What was touched last. Setting it tells both objects; an input that is selected has the keyboard.</summary>
    public Node? SelectedObject
    {
        get => _selected is { Leaving: false } ? _selected : null;
        set
        {
            var before = SelectedObject;
            if (before == value) return;
            _selected = value;
            Send(before, static (c, on) => c.OnSelect(on), false);
            Send(value, static (c, on) => c.OnSelect(on), true);
        }
    }

    private void ReadTouches()
    {
        var pointer = _stage.Pointer;
        for (int i = 0; i < pointer.Touches.Count; i++)
        {
            var t = pointer.Touches[i];
            CurrentTouch = t.Finger;
            if (t.Phase == TouchPhase.Began) Press(t);
            else if (_held.Find(h => h.Finger == t.Finger) is { } held) Follow(held, t);
        }
        CurrentTouch = 0;
        Hover(pointer);
    }

    private UITouchArea? Hit(Vector2 screen) => _stage.World.HitWidget(new(screen.X, Canvas.Height - screen.Y));

    /// <summary>Where the current touch (or the mouse) is in an object's own units; none when its camera cannot tell.</summary>
    public Vector2? PointIn(Node n)
    {
        var at = _stage.Pointer.Position;
        foreach (var t in _stage.Pointer.Touches) if (t.Finger == CurrentTouch) at = t.Position;
        return _stage.World.ToLocal(n, new(at.X, Canvas.Height - at.Y));
    }

    private void Press(in Touch t)
    {
        var hit = Hit(t.Position)?.Node;
        if (hit == null)
        {
            SelectedObject = null;
            return;
        }
        _stage.Pointer.TakeForWidget(t.Finger);
        if (!_stage.Pointer.Takes(hit, t.Position, _stage.Clock.RealTime)) return;
        _held.RemoveAll(h => h.Finger == CurrentTouch);
        _held.Add(new Held { Finger = t.Finger, Pressed = hit, Over = true, Since = _stage.Clock.RealTime });
        if (hit.GetInParents<UIScrollView>() is { } view) view.Hold(true);
        Send(hit, static (c, on) => c.OnPress(on), true);
        SelectedObject = hit.Leaving ? null : hit;
    }

    private void Follow(Held h, in Touch t)
    {
        if (h.Pressed is { Leaving: true }) h.Pressed = null;
        if (t.Phase == TouchPhase.Moved && t.Delta != default) Drag(h, t);
        if (t.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
        {
            _held.Remove(h);
            Release(h, t.Phase == TouchPhase.Ended && !h.ClickLost && h.Pressed != null && Hit(t.Position)?.Node == h.Pressed, t.Position);
        }
        else if (h is { LongSent: false, Dragging: false, Over: true } && _stage.Clock.RealTime - h.Since >= LongPressSeconds)
        {
            h.LongSent = true;
            // Whoever acts on a long press does not want the click that ends it as well.
            h.ClickLost = h.Pressed?.Get<UIEvents>() is { HearsLongPress: true };
            Send(h.Pressed, static (c, _) => c.OnLongPress(), 0);
        }
    }

    private void Drag(Held h, in Touch t)
    {
        h.Moved += t.Delta;
        bool over = h.Pressed != null && Hit(t.Position)?.Node == h.Pressed;
        if (over != h.Over && h.Scrolled == null)
        {
            if (over) Send(h.Pressed, static (c, _) => c.OnDragOver(), 0);
            else Send(h.Pressed, static (c, _) => c.OnDragOut(), 0);
        }
        h.Over = over;
        if (!h.Dragging)
        {
            var view = ScrollViewFor(h.Pressed, h.Moved);
            // A finger that trembles on a row still presses it, as it does in the castle and on the map.
            if (view == null ? h.Moved.Length() < DragStart : view.Follows(h.Moved) < ScrollStart) return;
            h.Dragging = true;
            Send(h.Pressed, static (c, _) => c.OnDragStart(), 0);
            if (view != null)
            {
                (h.Scrolled, h.ClickLost) = (view, true);
                if (h.Over) Send(h.Pressed, static (c, _) => c.OnDragOut(), 0);
            }
        }
        // Without the way to here: caught up at once, it would fling the list.
        Send(h.Pressed, static (c, by) => c.OnDrag(by), t.Delta);
        if (h.Scrolled is { Destroyed: false } scrolled) scrolled.Drag(t.Delta);
    }

    /// <summary>The innermost view around the object that can move the way the finger does.</summary>
    private static UIScrollView? ScrollViewFor(Node? n, Vector2 way)
    {
        UIScrollView? first = null;
        bool sideways = MathF.Abs(way.X) > MathF.Abs(way.Y);
        for (; n != null; n = n.Parent)
        {
            foreach (var c in n.ComponentList)
            {
                if (c is UIControl { TakesDrag: true, Running: true }) return null;
                if (c is not UIScrollView { Running: true } view) continue;
                if (sideways ? view.CanMoveHorizontally : view.CanMoveVertically) return view;
                first ??= view;
            }
        }
        return first;
    }

    private void Release(Held h, bool click, Vector2 at)
    {
        var n = h.Pressed;
        if (h.Dragging) Send(n, static (c, _) => c.OnDragEnd(), 0);
        if (h.Scrolled is { Destroyed: false } view) view.Hold(false);
        else if (n?.GetInParents<UIScrollView>() is { } around) around.Hold(false);
        Send(n, static (c, on) => c.OnPress(on), false);
        if (!click || n == null || n.Leaving) return;
        double now = _stage.Clock.RealTime;
        bool twice = _clicked == n && now - _clickedAt <= DoubleClickSeconds;
        (_clicked, _clickedAt) = (twice ? null : n, now);
        _stage.Pointer.NoteClick(n, at, now);
        Send(n, static (c, _) => c.OnClick(), 0);
        _stage.Refresh();
        if (twice) Send(n, static (c, _) => c.OnDoubleClick(), 0);
    }

    private void Hover(Pointer pointer)
    {
        // What moves under a resting mouse is noticed a few frames later.
        if (_held.Count == 0 && (pointer.Position != _hoverAt || pointer.Wheel != 0 || _stage.Clock.Frame % 8 == 0))
        {
            _hoverAt = pointer.Position;
            var over = Hit(pointer.Position)?.Node;
            if (over != _hovered)
            {
                Send(HoveredObject, static (c, on) => c.OnHover(on), false);
                _hovered = over;
                Send(over, static (c, on) => c.OnHover(on), true);
            }
        }
        if (pointer.Wheel == 0 || HoveredObject is not { } n) return;
        Send(n, static (c, turns) => c.OnScroll(turns), pointer.Wheel);
        n.GetInParents<UIScrollView>()?.Turn(pointer.Wheel);
        pointer.Wheel = 0;
    }

    /// <summary>Tells all controls of an object, also when one of them destroys it.</summary>
    private void Send<T>(Node? n, Action<UIControl, T> tell, T value)
    {
        if (n == null || n.Leaving) return;
        UIControl? first = null;
        List<UIControl>? more = null;
        foreach (var c in n.ComponentList)
        {
            if (c is not UIControl { Running: true } control) continue;
            if (first == null) first = control;
            else (more ??= []).Add(control);
        }
        if (first != null) Tell(first, tell, value);
        if (more != null) foreach (var c in more) Tell(c, tell, value);
    }

    private void Tell<T>(UIControl c, Action<UIControl, T> tell, T value)
    {
        try { tell(c, value); }
        catch (Exception e) { _stage.Report(c, e); }
    }
}
