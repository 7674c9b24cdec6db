namespace Engine;

/// <summary>The tree: parents, children and the searches over them. Objects that are leaving are never found.</summary>
public sealed partial class Node
{
    private readonly List<Node> _children = [];

    public Node? Parent { get; private set; }

    public IReadOnlyList<Node> Children => _children;
    internal List<Node> ChildList => _children;

    /// <summary>Position among its parent's children; lists lay out and equal depths draw in this order.</summary>
    public int Index
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Stage.AnnounceTree(Parent);
        }
    }

    /// <summary>Creates an empty object below this one.</summary>
    public Node AddChild(string name)
    {
        var n = new Node(Stage, name) { Parent = this, Layer = Layer };
        _children.Add(n);
        return n;
    }

    /// <param name="parent">None puts the object at the top of the current scene.</param>
    /// <param name="keepWorldPlace">True keeps where it stands in the world, false keeps its local numbers.</param>
    public void SetParent(Node? parent, bool keepWorldPlace)
    {
        if (Leaving || parent == Parent) return;
        bool before = ActiveInTree;
        var (position, rotation) = keepWorldPlace ? (Position, Rotation) : default;
        var scale = keepWorldPlace ? WorldScale : default;
        var left = Parent;
        Unlist();
        Parent = parent;
        if (parent != null) parent._children.Add(this);
        else Stage.AddRoot(this);
        MovedInTree();
        if (keepWorldPlace)
        {
            Position = position;
            Rotation = rotation;
            var s = Parent?.WorldScale ?? Vector3.One;
            LocalScale = new(Ratio(scale.X, s.X), Ratio(scale.Y, s.Y), Ratio(scale.Z, s.Z));
        }
        if (ActiveInTree != before) AnnounceActivity();
        if (left != null) Stage.AnnounceTree(left);
        Stage.AnnounceTree(this);
    }

    private static float Ratio(float a, float b) => b == 0 ? a : a / b;

    /// <summary>Takes it off its parent's list. A leaving object still knows its parent, so that its destroy hooks see its world place.</summary>
    private void Unlist()
    {
        if (Parent != null) Parent._children.Remove(this);
        else Stage.RemoveRoot(this);
    }

    public bool IsBelow(Node other)
    {
        for (var n = this; n != null; n = n.Parent) if (n == other) return true;
        return false;
    }

    /// <summary>A direct child by its exact name; a path "a/b" goes down step by step.</summary>
    public Node? Find(string name)
    {
        foreach (var c in _children) if (c.Name == name) return c;
        int slash = name.IndexOf('/');
        return slash < 0 ? null : Find(name[..slash])?.Find(name[(slash + 1)..]);
    }

    /// <summary>The first object of that name below this one, depth first in child order.</summary>
    public Node? FindDeep(string name)
    {
        foreach (var c in _children)
        {
            if (c.Name == name) return c;
            if (c.FindDeep(name) is { } found) return found;
        }
        return null;
    }

    /// <summary>The nearest component of a type on this object or above it.</summary>
    public T? GetInParents<T>(bool includeInactive = true) where T : class
    {
        for (var n = this; n != null; n = n.Parent)
            if ((includeInactive || n.ActiveInTree) && n.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first component of a type on this object or below it.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInTree) return null;
        return FirstBelow<T>(includeInactive);
    }

    private T? FirstBelow<T>(bool includeInactive) where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var c in _children)
            if ((includeInactive || c._active) && c.FirstBelow<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>All components of a type on this object and below it, in hierarchy order.</summary>
    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    public void Collect<T>(List<T> found, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInTree) return;
        CollectShown(found, includeInactive);
    }

    private void CollectShown<T>(List<T> found, bool includeInactive) where T : class
    {
        if (!includeInactive && !_active) return;
        foreach (var c in _components) if (c is T t) found.Add(t);
        foreach (var c in _children) c.CollectShown(found, includeInactive);
    }

    /// <summary>Destroys every child. Lists do this before they are filled again.</summary>
    public void ClearChildren(bool atOnce = true)
    {
        foreach (var c in _children.ToArray())
        {
            if (atOnce) c.DestroyNow();
            else c.Destroy();
        }
    }
}
