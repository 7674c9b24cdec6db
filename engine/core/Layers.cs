namespace Engine;

/// <summary>Render layers decide which camera draws an object; sorting layers decide what the world draws first.</summary>
public static class Layers
{
    private static readonly List<string> s_names = ["Default", "UI"];

    /// <summary>The number of a layer; a new name gets the next one.</summary>
    public static int Number(string name)
    {
        lock (s_names)
        {
            int i = s_names.IndexOf(name);
            if (i >= 0) return i;
            s_names.Add(name);
            return s_names.Count - 1;
        }
    }

    public static string Name(int layer) => layer >= 0 && layer < s_names.Count ? s_names[layer] : "";
}
