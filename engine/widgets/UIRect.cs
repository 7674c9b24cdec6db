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

    /// <summary>Moves and sizes the object so that its rectangle becomes this one, in its parent's units.</summary>
    public abstract void Place(in Rect rect);

    /// <summary>Transparency of this and everything below it.</summary>
    public virtual float Alpha
    {
        get => _alpha;
        set => _alpha = Math.Clamp(value, 0, 1);
    }

    /// <summary>The rectangle that lays an object out: its widget's, else its panel's.</summary>
    public static UIRect? Of(Node n) => n.Get<UIWidget>() ?? n.Get<UIRect>();

    /// <summary>Corner 0 is the lower left, 1 the upper left, 2 the upper right, 3 the lower right.</summary>
    public Vector3 WorldCorner(int corner)
    {
        var r = LocalRect;
        return Node.ToWorld(new(corner >= 2 ? r.Right : r.X, corner is 1 or 2 ? r.Top : r.Y, 0));
    }

    public Vector3[] WorldCorners => [WorldCorner(0), WorldCorner(1), WorldCorner(2), WorldCorner(3)];

    /// <summary>The rectangle as its parent sees it.</summary>
    public Rect RectInParent
    {
        get
        {
            var r = LocalRect;
            var (p, s) = (Node.LocalPosition, Node.LocalScale);
            return new(p.X + r.X * s.X, p.Y + r.Y * s.Y, r.Width * s.X, r.Height * s.Y);
        }
    }
}
