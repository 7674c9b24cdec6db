namespace Tavrin;

/// <summary>Objects of the world map, kept for reuse: one pool for each kind of object.</summary>
public sealed class ObjectPools : Singleton<ObjectPools>
{
    readonly Dictionary<int, Pool> pools = [];

    protected override void OnWake()
    {
        foreach (var code in Enum.GetValues<Common.FIELD_OBJECT_CODE>())
        {
            string name = "ObjectPool_" + code;
            pools[(int)code] = new(name, Node.AddChild(name));
        }
    }

    protected override void OnDestroy()
    {
        foreach (var pool in pools.Values) pool.Destroy();
    }

    /// <summary>Makes copies of a template in advance; false when there is none of that name.</summary>
    public bool PreLoadObject(string prefabName, int preloadAmount, int objectCode)
    {
        if (!pools.TryGetValue(objectCode, out var pool) || Node.Stage.Assets.Bundle(ResourceManager.FieldObjects)?.Has(AssetKind.Template, prefabName) != true)
        {
            Log.Once($"PreLoadEffect error(prefabName : {prefabName})");
            return false;
        }
        pool.Add(prefabName, () => Stage.Templates.Create(prefabName), preloadAmount);
        return true;
    }

    /// <summary>An object at a place of the world; none when its template is missing.</summary>
    public Node? SpawnObject(string prefabName, Node? parent, Vector3 position, Vector3 angles, int objectCode)
    {
        if (string.IsNullOrWhiteSpace(prefabName) || !pools.TryGetValue(objectCode, out var pool)) return null;
        return pool.Knows(prefabName) || PreLoadObject(prefabName, 1, objectCode) ? pool.Spawn(prefabName, parent, position, angles) : null;
    }

    public void Despawn(Node? instance, int objectCode) => pools.GetValueOrDefault(objectCode)?.Despawn(instance);

    public void DespawnAll()
    {
        foreach (var pool in pools.Values) pool.DespawnAll();
    }
}
