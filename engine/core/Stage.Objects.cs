using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The objects at the top of the tree, searches over everything, and work handed over by other threads.</summary>
public sealed partial class Stage
{
    private readonly List<Node> _roots = [];
    private readonly ConcurrentQueue<Action> _posted = new();
    private readonly Dictionary<Type, int> _kinds = [];

    public IReadOnlyList<Node> Roots => _roots;

    /// <summary>Creates an empty object at the top of the scene now being built or running.</summary>
    public Node NewNode(string name, Node? parent = null)
    {
        if (parent != null) return parent.AddChild(name);
        var n = new Node(this, name);
        AddRoot(n);
        return n;
    }

    /// <summary>Puts a whole tree together before any of it wakes; then parents wake before their children.</summary>
    public Node Assemble(Func<Node> build)
    {
        if (Building) return build();
        Building = true;
        Node made;
        try { made = build(); }
        finally { Building = false; }
        made.AnnounceActivity();
        return made;
    }

    internal void AddRoot(Node n)
    {
        n.Scene ??= Scenes.Target;
        _roots.Add(n);
    }

    internal void RemoveRoot(Node n) => _roots.Remove(n);

    /// <summary>The first shown object of that name in all loaded scenes.</summary>
    public Node? Find(string name)
    {
        foreach (var r in _roots)
        {
            if (!r.Active) continue;
            if (r.Name == name) return r;
            if (FindShown(r, name) is { } found) return found;
        }
        return null;
    }

    private static Node? FindShown(Node n, string name)
    {
        foreach (var c in n.Children)
        {
            if (!c.Active) continue;
            if (c.Name == name) return c;
            if (FindShown(c, name) is { } found) return found;
        }
        return null;
    }

    public List<Node> FindAllTagged(string tag)
    {
        var found = new List<Node>();
        void Walk(Node n)
        {
            if (!n.Active) return;
            if (n.Tag == tag) found.Add(n);
            foreach (var c in n.Children) Walk(c);
        }
        foreach (var r in _roots) Walk(r);
        return found;
    }

    /// <summary>Keeps count of the components of each type.</summary>
    internal void Count(Component c, int more) => CollectionsMarshal.GetValueRefOrAddDefault(_kinds, c.GetType(), out _) += more;

    /// <summary>The first component of a type (or interface) on a shown object.</summary>
    public T? FindFirst<T>() where T : class
    {
        // Many ask in every frame for something that is seldom there.
        if (typeof(T).IsSealed && _kinds.GetValueOrDefault(typeof(T)) == 0) return null;
        foreach (var r in _roots) if (r.GetInChildren<T>() is { } found) return found;
        return null;
    }

    public List<T> FindAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var r in _roots) r.Collect(found, includeInactive);
        return found;
    }

    private List<Component> AllComponents() => FindAll<Component>();

    /// <summary>Runs at the start of the next frame on the main thread. Any thread may call it.</summary>
    public void Post(Action work) => _posted.Enqueue(work);

    private void RunMainThreadWork()
    {
        for (int n = _posted.Count; n > 0 && _posted.TryDequeue(out var work); n--) Guard(this, work);
    }
}
