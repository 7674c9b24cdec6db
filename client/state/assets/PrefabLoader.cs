namespace Tavrin;

/// <summary>Templates by name.</summary>
public static class PrefabLoader
{
    /// <summary>The name under which copies are made (<see cref="TemplateStore.Create(string, Node?)"/>); none when there is no such template.</summary>
    public static string? GetPrefab(string name)
    {
        if (Game.Stage.Templates.Has(name)) return name;
        Log.Once($"NO PREFAB ERROR - PLEASE CHECK THE PREFAB FOLDER(resources/prefabs) : {name}");
        return null;
    }
}
