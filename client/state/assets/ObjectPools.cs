namespace Tavrin;

/// <summary>Objects of the world map, kept for reuse: one pool for each kind of object.</summary>
public sealed class ObjectPools : Singleton<ObjectPools>
{
    /// <summary>Each time so many new objects stay, memory is tidied: later, with all of them at once, it would hold up a frame.</summary>
    const int Portion = 200;

    readonly Dictionary<int, Pool> pools = [];
    readonly HashSet<string> missing = [];
    int made;

    Pool PoolOf(int objectCode)
    {
        if (pools.TryGetValue(objectCode, out var pool)) return pool;
        string name = $"ObjectPool_{objectCode}";
        return pools[objectCode] = new(name, Node.AddChild(name));
    }

    protected override void OnDestroy()
    {
        foreach (var pool in pools.Values) pool.Destroy();
    }

    /// <summary>Makes copies of a template in advance; false when there is none of that name.</summary>
    public bool PreLoadObject(string prefabName, int preloadAmount, int objectCode)
    {
        if (!Stage.Templates.Has(prefabName))
        {
            if (missing.Add(prefabName)) Log.Error($"PreLoadEffect error(prefabName : {prefabName})");
            return false;
        }
        PoolOf(objectCode).Add(prefabName, () => Make(prefabName), preloadAmount);
        return true;
    }

    Node? Make(string prefabName)
    {
        made++;
        return Stage.Templates.Create(prefabName);
    }

    void Tidy()
    {
        if (made < Portion) return;
        made = 0;
        GC.Collect(1);
    }

    /// <summary>An object at a place of the world; none when its template is missing.</summary>
    public Node? SpawnObject(string prefabName, Node? parent, Vector3 position, Vector3 angles, int objectCode)
    {
        if (string.IsNullOrWhiteSpace(prefabName)) return null;
        Tidy();
        var pool = PoolOf(objectCode);
        return pool.Knows(prefabName) || PreLoadObject(prefabName, 1, objectCode) ? pool.Spawn(prefabName, parent, position, angles) : null;
    }

    public void Despawn(Node? instance, int objectCode) => pools.GetValueOrDefault(objectCode)?.Despawn(instance);

    public void DespawnAll()
    {
        foreach (var pool in pools.Values) pool.DespawnAll();
    }
}
