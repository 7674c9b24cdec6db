namespace Engine;

/// <summary>Objects kept for reuse, by template name, under a group of their own. There is no limit to how many are out.</summary>
public sealed class Pool
{
    private sealed class Shelf
    {
        public required Func<Node?> Make;
        public readonly Stack<Node> Free = [];
    }

    private readonly Dictionary<string, Shelf> _shelves = [];
    private readonly Dictionary<Node, Shelf> _out = [];

    /// <param name="group">Holds the free objects. It is created by the caller so that it lives as long as he wants.</param>
    public Pool(string name, Node group)
    {
        Name = name;
        Group = group;
    }

    public string Name { get; }
    public Node Group { get; }
    public bool Knows(string template) => _shelves.ContainsKey(template);
    public int Out => _out.Count;

    /// <summary>Makes a template known and creates its first copies.</summary>
    public void Add(string template, Func<Node?> make, int preload = 0)
    {
        var shelf = _shelves[template] = new() { Make = make };
        for (int i = 0; i < preload; i++) if (Create(shelf) is { } n) shelf.Free.Push(n);
    }

    private Node? Create(Shelf shelf)
    {
        if (shelf.Make() is not { } n) return null;
        Store(n);
        return n;
    }

    private void Store(Node n)
    {
        n.Active = false;
        n.SetParent(Group, false);
    }

    /// <summary>Hands out a free or new copy; none for an unknown template.</summary>
    /// <param name="late">True hands it out hidden: the caller shows it when it is set up.</param>
    public Node? Spawn(string template, Node? parent, Vector3 position, Vector3 angles, bool late = false)
    {
        if (!_shelves.TryGetValue(template, out var shelf)) return null;
        Node? n = null;
        while (n == null && shelf.Free.TryPop(out var free)) if (!free.Leaving) n = free;
        n ??= Create(shelf);
        if (n == null) return null;
        _out[n] = shelf;
        n.SetParent(parent, false);
        n.Position = position;
        n.Angles = angles;
        if (!late) n.Active = true;
        return n;
    }

    /// <summary>Takes an object back. False when it is not one of this pool's that are out.</summary>
    public bool Despawn(Node? n)
    {
        if (n == null || !_out.Remove(n, out var shelf)) return false;
        if (n.Leaving) return true;
        Store(n);
        shelf.Free.Push(n);
        return true;
    }

    public void DespawnAll()
    {
        foreach (var n in _out.Keys.ToArray()) Despawn(n);
    }

    /// <summary>Destroys every object of the pool, also those that are out, and its group.</summary>
    public void Destroy()
    {
        DespawnAll();
        _shelves.Clear();
        if (!Group.Leaving) Group.DestroyNow();
    }
}

/// <summary>Pools by name.</summary>
public sealed class Pools
{
    private readonly Dictionary<string, Pool> _pools = [];

    /// <summary>A new pool with a group object below the given one. An older pool of that name is destroyed.</summary>
    public Pool Create(string name, Node below)
    {
        Destroy(name);
        return _pools[name] = new(name, below.AddChild(name));
    }

    public Pool? Find(string name) => _pools.TryGetValue(name, out var p) && !p.Group.Leaving ? p : null;

    public void Destroy(string name)
    {
        if (_pools.Remove(name, out var old)) old.Destroy();
    }
}
