namespace Engine;

/// <summary>What the world draws first: layers by name, back to front.</summary>
public static class SortingLayers
{
    public const string Standard = "Default";
    private static readonly string[] s_backToFront = ["LevelBackGround", Standard, "tkui", "menu"];

    /// <summary>An unknown name counts as the standard layer.</summary>
    public static int Number(string name)
    {
        int i = Array.IndexOf(s_backToFront, name);
        if (i >= 0) return i;
        Log.Once($"no sorting layer is called {name}");
        return Array.IndexOf(s_backToFront, Standard);
    }

    public static string Name(int number) => s_backToFront[number];
}
