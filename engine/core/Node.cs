namespace Engine;

/// <summary>One object of the running game: a name, a place in the tree, and the components that give it behaviour.</summary>
public sealed partial class Node
{
    private readonly List<Component> _components = [];
    private bool _active = true, _finishing, _survives;

    internal Node(Stage stage, string name)
    {
        Stage = stage;
        Name = name;
    }

    public Stage Stage { get; }
    public string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>The render layer; see <see cref="Layers"/>. Set on a whole tree with <see cref="SetLayer"/>.</summary>
    public int Layer { get; set; }

    /// <summary>True from the moment its destruction was asked for; it is then gone for searches, layout and input.</summary>
    public bool Leaving { get; private set; }

    /// <summary>True once its destroy hooks have run. Ask through <see cref="Life.Alive"/>, which also takes none.</summary>
    public bool Destroyed { get; private set; }

    /// <summary>Set for managers that live across scene loads, with their children. They then stand at the top of the tree.</summary>
    public bool Survives
    {
        get => _survives;
        set
        {
            _survives = value;
            if (value && Parent != null) SetParent(null, true);
        }
    }

    internal Scene? Scene { get; set; }
    /// <summary>The top of something made from a template.</summary>
    internal bool IsCopy { get; set; }

    public IReadOnlyList<Component> Components => _components;
    internal List<Component> ComponentList => _components;

    /// <summary>The object's own switch. Whether it really runs also depends on its parents: <see cref="ActiveInTree"/>.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || Leaving) return;
            bool before = ActiveInTree;
            _active = value;
            if (ActiveInTree != before) AnnounceActivity();
        }
    }

    public bool ActiveInTree
    {
        get
        {
            for (var n = this; n != null; n = n.Parent) if (!n._active || n.Leaving) return false;
            return true;
        }
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>Attaches a component made elsewhere (templates make theirs by name) and wakes it if the object is shown.</summary>
    public Component Add(Component component)
    {
        component.Attach(this);
        _components.Add(component);
        if (!Stage.Building) component.FollowNode();
        return component;
    }

    internal void Forget(Component component) => _components.Remove(component);

    public T? Get<T>() where T : class
    {
        foreach (var c in _components) if (c is T t && !c.Destroyed) return t;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public void SetLayer(int layer)
    {
        Layer = layer;
        foreach (var child in _children) child.SetLayer(layer);
    }

    /// <summary>Wakes, enables or disables everything below after an activity change, parents first.</summary>
    internal void AnnounceActivity()
    {
        if (Stage.Building) return;
        // Hooks may add, remove and hide: each component looks up anew whether it is shown.
        Stage.Components.Through(_components, static c => c.FollowNode());
        Stage.Nodes.Through(_children, static n => { if (n._active) n.AnnounceActivity(); });
    }

    /// <summary>Destroys at once: when the call returns, the destroy hooks of the whole tree have run.</summary>
    public void DestroyNow()
    {
        Leave();
        FinishDestroy();
    }

    /// <summary>Takes the object out of the tree now and runs its destroy hooks at the end of the frame.</summary>
    public void Destroy()
    {
        if (Leaving) return;
        Leave();
        Stage.DestroyAtFrameEnd(this);
    }

    private void Leave()
    {
        if (Leaving) return;
        bool shown = ActiveInTree;
        MarkLeaving();
        Unlist();
        if (shown) AnnounceActivity();
    }

    private void MarkLeaving()
    {
        Leaving = true;
        foreach (var child in _children) child.MarkLeaving();
    }

    internal void FinishDestroy()
    {
        if (_finishing) return;
        _finishing = true;
        Stage.Nodes.Through(_children, static n => n.FinishDestroy());
        Stage.Components.Through(_components, static c => c.FinishDestroy());
        Destroyed = true;
        _components.Clear();
        _children.Clear();
        Parent = null;
    }

    public override string ToString() => Name;
}

public static class Life
{
    /// <summary>True for an object or component that exists and has not been destroyed, whatever type the reference has.</summary>
    public static bool Alive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this object? o) => o switch
    {
        null => false,
        Component c => !c.Destroyed,
        Node n => !n.Destroyed,
        _ => true,
    };

    /// <summary>The reference itself while alive, none after; for chains with <c>?.</c>.</summary>
    public static T? OrNone<T>(this T? o) where T : class => o.Alive() ? o : null;
}
