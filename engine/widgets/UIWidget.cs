namespace Engine;

/// <summary>The point of a widget that stands on its object's place.</summary>
public enum UIPivot { BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Centre }

/// <summary>A rectangle on a panel. By itself it draws nothing and serves as a box to lay out, anchor to or touch.</summary>
public partial class UIWidget : UIRect
{
    private int _depth, _width = 100, _height = 100;
    private Colour _colour = Colour.White;
    private UIPivot _pivot = UIPivot.Centre;

    /// <summary>Higher is in front, among the widgets of one panel; equal depths draw in the order of the tree.</summary>
    public int Depth
    {
        get => _depth;
        set
        {
            if (_depth == value) return;
            _depth = value;
            if (Running) Panel?.Redraw();
        }
    }

    public virtual int Width
    {
        get => _width;
        set
        {
            AutoWidth = false;
            SetSize(value, _height);
        }
    }

    public virtual int Height
    {
        get => _height;
        set
        {
            AutoHeight = false;
            SetSize(_width, value);
        }
    }

    /// <summary>Keeps height = width / ratio when one of them is set; 0 leaves both free.</summary>
    public float AspectRatio { get; set; }

    public virtual Colour Colour
    {
        get => _colour;
        set => _colour = value;
    }

    public UIPivot Pivot
    {
        get => _pivot;
        set => _pivot = value;
    }

    /// <summary>The panel that draws this widget: the nearest one above it.</summary>
    public UIPanel? Panel => UISystem.PanelOver(Node);

    internal UIRow? Row;

    /// <summary>Called whenever the widget is drawn, with the render queue that particles need to be drawn with it.</summary>
    public Action<int>? Drawn { get; set; }

    public override Rect LocalRect
    {
        get
        {
            var p = PivotPart(_pivot);
            int w = Width, h = Height;
            return new(-w * p.X, -h * p.Y, w, h);
        }
    }

    /// <summary>Where a pivot lies in its rectangle, from (0, 0) lower left to (1, 1) upper right.</summary>
    public static Vector2 PivotPart(UIPivot pivot) => pivot switch
    {
        UIPivot.BottomLeft => new(0, 0),
        UIPivot.Left => new(0, 0.5f),
        UIPivot.TopLeft => new(0, 1),
        UIPivot.Top => new(0.5f, 1),
        UIPivot.TopRight => new(1, 1),
        UIPivot.Right => new(1, 0.5f),
        UIPivot.BottomRight => new(1, 0),
        UIPivot.Bottom => new(0.5f, 0),
        _ => new(0.5f, 0.5f),
    };

    public void SetSize(int width, int height)
    {
        (width, height) = (Math.Max(0, width), Math.Max(0, height));
        if (AspectRatio > 0)
        {
            if (width != _width) height = (int)MathF.Round(width / AspectRatio);
            else if (height != _height) width = (int)MathF.Round(height * AspectRatio);
        }
        if (width == _width && height == _height) return;
        (_width, _height) = (width, height);
        OnResize();
    }

    internal override void Resize(float width, float height) => SetSize((int)MathF.Round(width), (int)MathF.Round(height));

    protected virtual void OnResize() => Stage.UI.SizeChanged(this);

    protected internal virtual void Paint(UIBrush brush) { }

    /// <summary>True when any of it, shadows included, can lie in what is seen; both on the canvas.</summary>
    internal bool Reaches(in Rect place, in Rect seen)
    {
        const float shadow = 40;
        return place.X - shadow < seen.Right && place.Right + shadow > seen.X && place.Y - shadow < seen.Top && place.Top + shadow > seen.Y;
    }
}
