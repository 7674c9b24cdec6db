namespace Engine;

/// <summary>A component that is told what fingers do on its object. Derive from it, or listen through <see cref="UIEvents"/>.</summary>
public abstract class UIControl : Component
{
    /// <summary>The mouse came over the object (true) or left it.</summary>
    protected internal virtual void OnHover(bool over) { }
    protected internal virtual void OnPress(bool pressed) { }
    protected internal virtual void OnClick() { }
    protected internal virtual void OnDoubleClick() { }
    protected internal virtual void OnLongPress() { }
    protected internal virtual void OnDragStart() { }
    /// <param name="delta">Screen units since the last call, y up.</param>
    protected internal virtual void OnDrag(Vector2 delta) { }
    protected internal virtual void OnDragEnd() { }
    /// <summary>Dragging it moves no scroll view around it.</summary>
    protected internal virtual bool TakesDrag => false;
    /// <summary>The finger that pressed this object slid back onto it.</summary>
    protected internal virtual void OnDragOver() { }
    protected internal virtual void OnDragOut() { }
    /// <summary>The object was touched last (true), or another one was (false).</summary>
    protected internal virtual void OnSelect(bool selected) { }
    protected internal virtual void OnScroll(float turns) { }
}

/// <summary>Touches of one object as events, for whoever asks; made when missing.</summary>
public sealed class UIEvents : UIControl
{
    public event Action<Node>? Click, DoubleClick, LongPress, DragStart, DragEnd;
    public event Action<Node, bool>? Press, Hover, Select;
    public event Action<Node, Vector2>? Drag;
    public event Action<Node, float>? Scroll;

    internal bool HearsLongPress => LongPress != null;

    /// <summary>Dragging the object moves no scroll view around it.</summary>
    public bool KeepsDrag { get; set; }
    protected internal override bool TakesDrag => KeepsDrag;

    public static UIEvents Of(Node n)
    {
        if (n.Get<UITouchArea>() == null) n.Add<UITouchArea>();
        return n.GetOrAdd<UIEvents>();
    }

    protected internal override void OnHover(bool over) => Hover?.Invoke(Node, over);
    protected internal override void OnPress(bool pressed) => Press?.Invoke(Node, pressed);
    protected internal override void OnClick() => Click?.Invoke(Node);
    protected internal override void OnDoubleClick() => DoubleClick?.Invoke(Node);
    protected internal override void OnLongPress() => LongPress?.Invoke(Node);
    protected internal override void OnDragStart() => DragStart?.Invoke(Node);
    protected internal override void OnDrag(Vector2 delta) => Drag?.Invoke(Node, delta);
    protected internal override void OnDragEnd() => DragEnd?.Invoke(Node);
    protected internal override void OnSelect(bool selected) => Select?.Invoke(Node, selected);
    protected internal override void OnScroll(float turns) => Scroll?.Invoke(Node, turns);
}

/// <summary>The box in which an object takes touches; switched off, touches pass through it.</summary>
public sealed class UITouchArea : Component
{
    /// <summary>Follows the size of the widget on the same object.</summary>
    public bool FollowsWidget { get; set; } = true;

    /// <summary>Setting it or the size ends the following.</summary>
    public Vector2 Centre
    {
        get => _centre;
        set
        {
            FitToWidget();
            _centre = value;
        }
    }

    public Vector2 Size
    {
        get => _size;
        set
        {
            FitToWidget();
            _size = value;
        }
    }

    private Vector2 _centre, _size;

    /// <summary>The box in the object's own units.</summary>
    public Rect Box
    {
        get
        {
            if (FollowsWidget && UIRect.Of(Node) is { } r) return r.LocalRect;
            return new(_centre.X - _size.X / 2, _centre.Y - _size.Y / 2, _size.X, _size.Y);
        }
    }

    /// <summary>Takes the widget's present size and keeps it; set <see cref="FollowsWidget"/> to follow it again.</summary>
    public void FitToWidget()
    {
        if (!FollowsWidget) return;
        FollowsWidget = false;
        if (UIRect.Of(Node) is not { } r) return;
        var box = r.LocalRect;
        (_centre, _size) = (box.Centre, new(box.Width, box.Height));
    }

    internal UIRow? Row;

    /// <summary>Touches find the area of the highest widget first.</summary>
    internal int Depth => Node.Get<UIWidget>()?.Depth ?? 0;

    /// <summary>A fully transparent widget takes no touches; the faintest trace of colour suffices.</summary>
    internal bool IsVisible => Node.Get<UIWidget>() is not { Enabled: true } w || (w.Colour.A > 0 && w.FinalAlpha(Stage.UI.Stamp) > 0);
}
