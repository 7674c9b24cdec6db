namespace Engine;

/// <summary>One edge that follows an edge of another object: 0 is its left or bottom, 1 its right or top, plus whole units.</summary>
public sealed class UIEdge
{
    public Node? Target { get; set; }
    public float Relative { get; set; }
    public int Absolute { get; set; }

    public void Set(Node? target, float relative, int absolute) => (Target, Relative, Absolute) = (target, relative, absolute);
}

/// <summary>What widgets and panels share: a rectangle, transparency handed down to what is below, and edges that follow others.</summary>
public abstract partial class UIRect : Component
{
    private float _alpha = 1;

    /// <summary>The rectangle in the object's own units, from its lower left corner.</summary>
    public abstract Rect LocalRect { get; }

    /// <summary>Sets the size in whole units.</summary>
    internal abstract void Resize(float width, float height);

    /// <summary>Moves the object so that the lower left corner of its rectangle lies there, in its parent's units.</summary>
    public void PutAt(float x, float y)
    {
        var r = LocalRect;
        Node.LocalPosition = new(x - r.X, y - r.Y, Node.LocalPosition.Z);
    }

    /// <summary>Without a width of its own it takes its content's, or is stretched by the flow around it.</summary>
    public bool AutoWidth { get; set; }
    public bool AutoHeight { get; set; }

    private UISlot? _slot;
    /// <summary>Its wishes to the flow around it.</summary>
    public UISlot Slot => _slot ??= new();
    public bool HasSlot => _slot != null;

    /// <summary>Transparency of this and everything below it; the colour's own alpha counts for one widget alone.</summary>
    public float Alpha
    {
        get => _alpha;
        set => _alpha = Math.Clamp(value, 0, 1);
    }

    /// <summary>The nearest rectangle around this one; known to the panel that draws it.</summary>
    internal UIRect? Above;
    private long _alphaAt = long.MinValue;
    private float _final;

    /// <summary>With the transparency of everything above; worked out once for each stamp.</summary>
    internal float FinalAlpha(long stamp)
    {
        if (_alphaAt == stamp) return _final;
        _alphaAt = stamp;
        return _final = _alpha <= 0 ? 0 : _alpha * (Above is { Destroyed: false } a ? a.FinalAlpha(stamp) : 1);
    }

    /// <summary>The rectangle that lays an object out: its widget's, else its panel's.</summary>
    public static UIRect? Of(Node n) => n.Get<UIWidget>() ?? n.Get<UIRect>();

    /// <summary>Corner 0 is the lower left, 1 the upper left, 2 the upper right, 3 the lower right.</summary>
    public Vector3 WorldCorner(int corner)
    {
        var r = LocalRect;
        return Node.ToWorld(new(corner >= 2 ? r.Right : r.X, corner is 1 or 2 ? r.Top : r.Y, 0));
    }

    /// <summary>The rectangle as its parent sees it, without the object's own scale.</summary>
    public Rect RectInParent
    {
        get
        {
            var r = LocalRect;
            return r with { X = Node.LocalPosition.X + r.X, Y = Node.LocalPosition.Y + r.Y };
        }
    }
}
