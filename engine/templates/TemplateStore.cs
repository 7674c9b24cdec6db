using System.Reflection;
using System.Text;

namespace Engine;

public sealed partial class Stage
{
    private TemplateStore? _templates;
    public TemplateStore Templates => _templates ??= new(this);
}

/// <summary>Makes objects from the text files that say what they look like. Each file is read and worked out once.</summary>
public sealed class TemplateStore
{
    /// <summary>The template file that holds nothing but the styles of all others.</summary>
    public const string StylesName = "styles";

    private readonly Stage _stage;
    private readonly Dictionary<string, TemplatePlan?> _plans = [];
    private readonly Dictionary<string, string> _files = [];
    private readonly Dictionary<string, DateTime> _read = [];
    private TemplateStyles? _styles;

    internal TemplateStore(Stage stage) => _stage = stage;

    /// <summary>Component classes of this assembly can be named in templates.</summary>
    public static void Know(Assembly assembly) => ComponentTypes.Add(assembly);

    /// <summary>Reads templates from a folder and those below it before looking into the opened bundles.</summary>
    public void ReadFrom(string folder)
    {
        foreach (string path in Directory.EnumerateFiles(folder, "*.ui", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            _files.TryAdd(Path.GetFileNameWithoutExtension(path), path);
        Forget();
    }

    /// <summary>Names of the templates in folders that were read.</summary>
    public IEnumerable<string> Names => _files.Keys.Where(static n => n != StylesName);

    /// <summary>Names of the templates that were worked out so far.</summary>
    public IEnumerable<string> Made => _plans.Keys;

    /// <summary>Works everything out again from the files when one of those in use has changed; true then.</summary>
    public bool ReloadChanged()
    {
        foreach (var (path, time) in _read)
        {
            if (File.Exists(path) && File.GetLastWriteTimeUtc(path) == time) continue;
            Forget();
            return true;
        }
        return false;
    }

    private void Forget()
    {
        _plans.Clear();
        _read.Clear();
        _styles = null;
    }

    internal (string File, string Text)? Find(string name)
    {
        if (_files.TryGetValue(name, out string? path))
        {
            try
            {
                _read[path] = File.GetLastWriteTimeUtc(path);
                return (Path.GetFileName(path), File.ReadAllText(path));
            }
            catch (IOException) { return null; }
        }
        return _stage.Assets.Data(AssetKind.Template, name) is { } data ? (name + ".ui", Encoding.UTF8.GetString(data.Span)) : null;
    }

    public bool Has(string name) => _files.ContainsKey(name) || _stage.Assets.Data(AssetKind.Template, name) != null;

    internal TemplateStyles Styles(List<TemplateError> errors)
    {
        if (_styles != null) return _styles;
        _styles = new();
        if (Find(StylesName) is not var (file, text)) return _styles;
        foreach (var line in TemplateText.Read(file, text, errors))
            if (!_styles.Take(line, errors)) errors.Add(line.Error("only styles and colours stand here"));
        return _styles;
    }

    /// <summary>Has parameters: it is there to be included, and only whole where it is.</summary>
    internal bool IsPart(string name) => Find(name) is var (_, text)
        && text.Split('\n').Any(static line => line.TrimEnd() == "param" || line.StartsWith("param ", StringComparison.Ordinal));

    internal TemplatePlan? Compile(string name, List<TemplateError> errors, TemplateUses? uses = null)
    {
        var root = new TemplateExpander(Find, Styles(errors), errors).Load(name);
        return root == null ? null : new TemplateCompiler(errors, uses).Compile(root);
    }

    /// <summary>Works a template out before it is needed; false when that was done already.</summary>
    public bool Prepare(string name)
    {
        if (_plans.ContainsKey(name)) return false;
        Plan(name);
        return true;
    }

    private TemplatePlan? Plan(string name)
    {
        if (_plans.TryGetValue(name, out var known)) return known;
        var errors = new List<TemplateError>();
        var plan = Compile(name, errors);
        if (plan == null) Log.Once(errors.Count > 0 ? errors[0].ToString() : $"there is no template {name}");
        else if (errors.Count > 0) Log.Once(errors[0].ToString());
        return _plans[name] = plan;
    }

    /// <summary>
    /// Makes a copy, named after its template with "(Clone)" behind. Its wake hooks have run when this returns, its start
    /// hooks run in the next frame. A missing or damaged template gives none and one log line.
    /// </summary>
    /// <param name="parent">The copy takes this object's render layer; its place and scale are the template's own.</param>
    public Node? Create(string name, Node? parent = null)
    {
        if (Plan(name) is not { } plan) return null;
        var made = plan.Make(_stage, parent, name + "(Clone)");
        _stage.UI.PlaceCopy(made);
        return made;
    }

    /// <summary>The same, for the component that drives the template.</summary>
    public T? Create<T>(string name, Node? parent = null) where T : class => Create(name, parent)?.GetInChildren<T>(true);
}
