namespace Tavrin;

/// <summary>Lines, circles and cells of the research tree, kept for reuse.</summary>
public sealed class ResearchPool : Singleton<ResearchPool>
{
    Pool pool = null!;

    protected override void OnWake() => pool = new("ResearchPools", Node.AddChild("ResearchPools"));

    protected override void OnDestroy() => pool.Destroy();

    /// <summary>Makes copies of a template in advance; false when there is none of that name.</summary>
    public bool PreLoadPrefabObject(string prefabName, int preloadAmount)
    {
        if (!Stage.Templates.Has(prefabName))
        {
            Log.Once($"PreLoadEffect error(prefabName : {prefabName})");
            return false;
        }
        pool.Add(prefabName, () => Stage.Templates.Create(prefabName), preloadAmount);
        return true;
    }

    public Node? SpawnObject(string prefabName, Node? parent)
    {
        if (prefabName.Length == 0 || !(pool.Knows(prefabName) || PreLoadPrefabObject(prefabName, 1))) return null;
        var made = pool.Spawn(prefabName, parent, default, default);
        if (made != null) made.LocalScale = Vector3.One;
        return made;
    }

    public void Despawn(Node? instance) => pool.Despawn(instance);

    public void DespawnAll() => pool.DespawnAll();
}
