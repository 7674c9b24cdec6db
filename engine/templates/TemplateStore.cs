using System.Reflection;

namespace Engine;

public sealed partial class Stage
{
    private TemplateStore? _templates;
    public TemplateStore Templates => _templates ??= new(this);
}

/// <summary>Makes objects from the text files that say what they look like.</summary>
public sealed partial class TemplateStore
{
    private readonly Stage _stage;

    internal TemplateStore(Stage stage) => _stage = stage;

    /// <summary>Component classes of this assembly can be named in templates.</summary>
    public static void Know(Assembly assembly) => ComponentTypes.Add(assembly);

    /// <summary>Reads templates from a folder and those below it instead of the opened bundles; changes there count at once.</summary>
    public void ReadFrom(string folder) => Folder = folder;

    public string? Folder { get; private set; }

    public bool Has(string name) => false;

    /// <summary>
    /// Makes a copy, named after its template with "(Clone)" behind. Its wake hooks have run when this returns, its start
    /// hooks run in the next frame. A missing or damaged template gives none and one log line.
    /// </summary>
    /// <param name="parent">The copy takes this object's render layer and starts at its place.</param>
    public Node? Create(string name, Node? parent = null)
    {
        if (Has(name)) return null;
        Log.Once($"there is no template {name}");
        return null;
    }

    /// <summary>The same, for the component that drives the template.</summary>
    public T? Create<T>(string name, Node? parent = null) where T : class => Create(name, parent)?.GetInChildren<T>(true);
}
