namespace Engine;

/// <summary>A world object that can be pressed and clicked. It needs a <see cref="Collider"/>; without one it gets a box around what is drawn.</summary>
public sealed class TouchSprite : Component
{
    private Collider? _collider;

    /// <summary>Pressed and released on it without the camera having been dragged.</summary>
    public UIHandlers Click { get; } = new();
    public UIHandlers Press { get; } = new();
    /// <summary>After every press, wherever the finger leaves.</summary>
    public UIHandlers Release { get; } = new();

    /// <summary>Left out of the bounds, with everything below them.</summary>
    public List<Node> Excluded { get; } = [];
    /// <summary>Added to the bounds.</summary>
    public List<Node> Included { get; } = [];

    public Collider? Collider => _collider.OrNone() ?? (_collider = Node.Get<Collider>());

    protected override void OnStart()
    {
        if (Collider != null) return;
        _collider = Node.Add<BoxCollider>();
        FitCollider();
    }

    /// <summary>Fits the collider around everything drawn below the object, save parts that have a collider of their own.</summary>
    /// <param name="extents">Stretches each drawn thing's box about its middle.</param>
    public void FitCollider(Vector3? extents = null)
    {
        if (Collider is not { } collider) return;
        var box = Measure(Node, extents ?? Vector3.One);
        foreach (var extra in Included) if (extra.Alive()) box = box.With(Measure(extra, extents ?? Vector3.One));
        collider.Fit(box);
    }

    private Bounds Measure(Node tree, Vector3 extents)
    {
        if (!Matrix4x4.Invert(Flat(Node.World), out var toLocal)) return default;
        Bounds box = default;
        void Walk(Node n)
        {
            if (Excluded.Contains(n)) return;
            foreach (var c in n.ComponentList)
            {
                if (c is ParticleSystem or LineStrip || c is not Renderer r) continue;
                var own = r.LocalBounds;
                if (!own.IsEmpty) box = box.With((own with { Size = own.Size * extents }).Transform(n.World * toLocal));
            }
            foreach (var child in n.ChildList) if (child.Get<Collider>() == null) Walk(child);
        }
        Walk(tree);
        return box;
    }

    /// <summary>An object of scale (1, 1, 0) is flat but still has a place to measure from.</summary>
    private static Matrix4x4 Flat(Matrix4x4 m)
    {
        if (m is { M31: 0, M32: 0, M33: 0 }) m.M33 = 1;
        return m;
    }
}
