namespace Engine;

/// <summary>A loaded scene. Its objects die with it unless they survive scene loads.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;
}

/// <summary>Loads scenes by name, alone or on top of others. Loads are queued and run in order, one a frame.</summary>
public sealed class Scenes
{
    private readonly Stage _stage;
    private readonly Dictionary<string, (string Name, Action<Stage> Build)> _known = new(StringComparer.OrdinalIgnoreCase);
    private readonly Queue<(string Name, bool Additive, Operation Load)> _queue = new();
    private readonly List<Scene> _loaded = [];

    internal Scenes(Stage stage) => _stage = stage;

    /// <summary>The scene last loaded alone; scenes on top never take its place.</summary>
    public Scene? Active { get; private set; }
    /// <summary>Where new objects belong: the scene being built, else the active one.</summary>
    internal Scene? Target { get; private set; }

    public event Action<Scene>? Opened;

    /// <summary>Names a scene and the code that fills it. Everything it creates wakes before any of it starts.</summary>
    public void Define(string name, Action<Stage> build) => _known[name] = (name, build);

    /// <summary>Replaces every loaded scene, or with <paramref name="additive"/> comes on top of them.</summary>
    public Operation Load(string name, bool additive = false)
    {
        var load = new Operation();
        _queue.Enqueue((name, additive, load));
        return load;
    }

    private const int FramesToSettle = 3;
    private int _settling;

    /// <summary>A scene has just opened and its objects have not started or found their places yet: nothing to show.</summary>
    public bool Settling => _settling > 0;

    internal void Advance()
    {
        if (_settling > 0) _settling--;
        if (!_queue.TryDequeue(out var next)) return;
        do Open(next.Name, next.Additive, next.Load);
        while (_queue.TryPeek(out var more) && more.Additive && _queue.TryDequeue(out next));
    }

    private void Open(string name, bool additive, Operation load)
    {
        if (!_known.TryGetValue(name, out var scene))
        {
            Log.Error($"no scene is called {name}");
            load.Error = "unknown scene";
            load.Done = true;
            return;
        }
        if (!additive)
        {
            foreach (var n in _stage.Roots.ToArray()) if (!n.Survives) n.DestroyNow();
            _loaded.Clear();
        }
        var opened = new Scene(scene.Name);
        _loaded.Add(opened);
        if (!additive) Active = opened;
        Target = opened;
        _stage.Guard(this, () => scene.Build(_stage));
        Target = Active;
        _settling = FramesToSettle;
        load.Progress = 1;
        load.Done = true;
        Log.Detail($"scene : {scene.Name}");
        Opened?.Invoke(opened);
    }

    /// <summary>Takes a scene that was loaded on top away again.</summary>
    public void Unload(string name)
    {
        foreach (var s in _loaded.Where(s => s.Name == name && s != Active).ToArray())
        {
            foreach (var n in _stage.Roots.Where(n => n.Scene == s && !n.Survives).ToArray()) n.Destroy();
            _loaded.Remove(s);
        }
    }
}
